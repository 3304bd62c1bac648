// Offers to refill the action points that a quest needs.
#pragma once

#include "core/prelude.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

#include <functional>

class RefillAPPanel : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Mission/RefillAP Panel";
  static inline Ref<RefillAPPanel> instance;

  Ref<engine::Button> ButtonConfirm, ButtonCancel;
  Ref<engine::Label> TitleLabel, ContentLabel;
  Ref<engine::TweenScale> scaleTweener;

  // What is done once the shop for action points has closed, whatever was bought there.
  static Ref<RefillAPPanel> Create(Object& parent, int32_t ap, std::function<void()> cbAction);
  static void HidePanel();

  void onFirstActive() override;

 private:
  void onConfirm();

  std::function<void()> returnAction;
  int32_t needAP = 0;
};
