/*
 * Shows one box of a blueprint, with either the sure item or a placeholder in it, and reports a
 * tap on the box or on its item through the same event.
 */
#include "robots/workshop/PartBox.h"

#include "assets/ButtonAddSound.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/widgets/captions.h"
#include "wire/battle/battle.h"

COMPONENT(PartBox, ground, Placeholder, NameLabel, selected, Item)

void PartBox::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(object().component<engine::Button>())->clicked.add(this, [this] {
    tapped();
  });
  Item->onClickCB = [this] { tapped(); };
}

void PartBox::show(const std::string& name, const char* placeholder, const Ptr<DropItem>& sure) {
  // A drop with id 0 counts as unknown, just like a missing one.
  const bool isKnown = sure && sure->dropItemID != 0;
  object().setActive(true);
  writeOn(NameLabel, name);
  Placeholder->sprite = placeholder;
  // Exactly one of placeholder and item is visible.
  Placeholder->object().setActive(!isKnown);
  Item->object().setActive(isKnown);
  if (isKnown) Item->SetIcon(sure->dropItemType, sure->dropItemID, sure->dropCount, true, false);
}

void PartBox::select(bool isChosen) const {
  ground->sprite = isChosen ? "RowLit" : "Row";
  selected->setActive(isChosen);
}
