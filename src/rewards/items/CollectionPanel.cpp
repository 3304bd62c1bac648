/*
 * Wires the collection's menu to its catalogues. The entries share open, which hides this menu,
 * changes the home background and lets a callback create the catalogue beside it. Leaving through
 * the back button or the home menu event goes through RemovePanel, and noretActionDo brings the
 * main menu back.
 */
#include "rewards/items/CollectionPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/HelpDelayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "rewards/items/ListShowItemPanel.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/widgets/captions.h"

COMPONENT(CollectionPanel, PartButton, StoryButton, WeaponButton, PilotButton, ItemButton, BackButton,
          captionLabel)
SCREEN(CollectionPanel)

void CollectionPanel::OninitDo() {
  caption(captionLabel, "[20236]");
  caption(PartButton, "[20237]");
  caption(StoryButton, "[20238]");
  caption(WeaponButton, "[20239]");
  caption(PilotButton, "[20240]");
  caption(ItemButton, "[20241]");
}

void CollectionPanel::onFirstActive() {
  using Kind = ListShowItemPanel::LISTSHOW_TYPE;
  for (const auto& [button, kind] : {std::pair(PartButton, Kind::PARTS),
                                     {WeaponButton, Kind::WEAPON},
                                     {PilotButton, Kind::PILOT},
                                     {ItemButton, Kind::ITEM}})
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(
        this, [this, kind] { open([kind](Object& host) { ListShowItemPanel::Create(host, kind); }); });
  ButtonAddSound::addNormalBtnSound(StoryButton)->clicked.add(this, [this] {
    // This catalogue is known by name only, so the tap does nothing where no such screen is
    // registered.
    if (screens::has("StoryCollectionPanel"))
      open([](Object& host) { screens::open("StoryCollectionPanel", host); });
  });
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, [] { RemovePanel(); });
  HomeStatus::MenuEvent.add(this, &CollectionPanel::HidePanelM);
}

void CollectionPanel::open(const std::function<void(Object& host)>& catalogue) {
  // The blocker covers the change of panels and background; it is lifted half a second later.
  BlockerScripts::showDarkBlocker();
  HidePanel();
  if (HomeBG::instance) {
    HomeBG::instance->changeBG("main_bg_Full blur");
    HomeBG::instance->setMask(false);
  }
  HelpDelayer::Instance()->DelayDo(0.5f, &BlockerScripts::hideBlocker);
  // The catalogue becomes a sibling of this panel, not a child, so hiding the menu does not hide
  // it too.
  catalogue(*object().parent());
}

// Without a closing tween: the main menu slides in at once.
void CollectionPanel::RemovePanel() {
  if (instance) instance->object().setActive(false);
  BaseUIPanel::RemovePanel();
}

void CollectionPanel::noretActionDo() { HomeMenu::ShowPanel(); }
