/*
 * Keeps a reward masked until it may be seen. Setup fetches its picture behind the mask and
 * unveils at once what the player had before; what is new waits for Show. A reward not yet won
 * stays masked.
 */
#include "battle/sync/result/ResultBonusRewardIcon.h"

#include "engine/ui/Picture.h"
#include "rewards/model/GiftRelatedStaticFunc.h"

COMPONENT(ResultBonusRewardIcon, getSpriteGO, effectItemGotGO)

Task ResultBonusRewardIcon::Setup(int32_t rType, int32_t rID, int32_t rCount, bool got, bool isNew) {
  showUnknown();
  rewardType = rType;
  rewardCount = rCount;
  newReward = isNew;
  getSpriteGO->setActive(got && !isNew);
  effectItemGotGO->setActive(false);
  look = RewardLook::of(rType, rID);
  // There is no picture to fetch, and UpdateIconDisplay leaves such a reward masked too.
  if (!look.isKnown) co_return;
  co_await fetchPicture(look);
  if (got && !isNew) UpdateIconDisplay();
}

void ResultBonusRewardIcon::UpdateIconDisplay() {
  if (!look.isKnown) return;
  showMarks(look);
  textureIcon->setEnabled(picture != nullptr);
  textureIcon->part = look.square;
  textureIcon->texture = picture;
  // Pilots are shown without a count.
  if (rewardType != GiftRelatedStaticFunc::Pilot) showCount(rewardCount, 0);
}

void ResultBonusRewardIcon::Show() {
  effectItemGotGO->setActive(newReward);
  if (!newReward) return;
  UpdateIconDisplay();
  getSpriteGO->setActive(true);
}
