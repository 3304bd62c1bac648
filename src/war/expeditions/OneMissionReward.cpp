/*
 * Keeps one gift icon, created once at size 0.75, and fills it again whenever setup is given
 * another reward.
 */
#include "war/expeditions/OneMissionReward.h"

#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"

COMPONENT(OneMissionReward)

void OneMissionReward::OninitDo() {
  constexpr float size = 0.75f;
  if (!bItem) bItem = ButtonGiftItem::create(object(), size);
}

void OneMissionReward::setup(const Vector3L& reward) {
  gData = reward;
  GiftRelatedStaticFunc::universial_setGiftIcon(reward.x, reward.y, reward.z, bItem, true, false, false);
}
