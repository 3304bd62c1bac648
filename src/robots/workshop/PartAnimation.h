// The card that plays when something was enhanced or built: it shows what there was, and then what has become
// of it.
//
// The template's clip calls `setResult` at the reveal and `EndAni` at its end.
#pragma once

#include "core/async/LinkCallBack.h"
#include "engine/ui/Button.h"
#include "robots/workshop/EquipmentView.h"

struct ItemInstance;
struct ResponseCreatePartsOrWeapon;
struct ResponseEnhacePartsOrWeapon;

class PartAnimation : public EquipmentView {
 public:
  static constexpr auto prefabPath = "prefabs/UI_energize/UI_energize";
  static inline Event<> onSkipClick;  // the player wants to see no further cards

  Ref<engine::Button> SkipButton, FullScreenSkipButton;  // skips the cards that follow, too; only this one

  // The first one is for an enhancement. Of several built items each gets a card; the continuation fires at
  // its end.
  static Ref<PartAnimation> Create(Object& parent, const ResponseEnhacePartsOrWeapon& reply,
                                   const Equipment& before);
  static LCB CreateAndPlayANI(Object& parent, const ResponseCreatePartsOrWeapon& reply, const Equipment& made,
                              bool isLast);

  void setResult();
  void EndAni();

  void onFirstActive() override;

 private:
  static Ref<PartAnimation> make(Object& parent);
  void setAni(const ResponseEnhacePartsOrWeapon& reply, const Equipment& before);
  void setAni(const ResponseCreatePartsOrWeapon& reply, const Equipment& made);
  void showBlueprint(Ptr<ItemInstance> blueprint) const;
  void reveal();

  std::optional<Equipment> result_;
  int32_t levelBefore_ = 0;
  uint8_t outcome_ = 0;  // a PartsResultPanel::Result
  LCB EndLCB;
};
