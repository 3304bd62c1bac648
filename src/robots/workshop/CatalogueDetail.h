// What shows a row of the catalogue inside a screen of its own template. Whoever holds it says which row, and
// fills it with `init`. Closed, it leads back to the catalogue, unless `returnAction` says otherwise.
#pragma once

#include "assets/ButtonAddSound.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "rewards/items/ListShowItemPanel.h"
#include "ui/panels/PanelExit.h"
#include "ui/panels/Returning.h"

template <class T>
class CatalogueDetail : public Component, public Returning {
 public:
  static inline Ref<T> instance;  // the one filled last

  Ref<engine::Button> BackButton;
  Ref<engine::Label> nameLabel;
  Ref<engine::Sprite> rankSprite;

  static void HidePanel() {
    if (const Ref<T> closing = std::exchange(instance, nullptr))
      PanelExit::close(closing->object(), [detail = closing.get()] { detail->goBack(); });
  }
  static void HidePanelM() {  // home comes, and no catalogue
    if (instance && !instance->returnAction) instance->returnAction = [] {};
    HidePanel();
  }
  void noretActionDo() override { ListShowItemPanel::ShowPanel(); }
  void onFirstActive() override {
    ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &CatalogueDetail::HidePanel);
    HomeStatus::MenuEvent.add(this, &CatalogueDetail::HidePanelM);
  }
};
