/*
 * Fills one dropped item's tile in stages: first the placeholder, then the marks if the item is
 * known, then its picture. Setup holds the fade at its start, so the tile stays unrevealed until
 * one of the two Show methods runs it or jumps to its end.
 */
#include "battle/sync/result/ResultRewardIcon.h"

#include "data/store/BattleResultInfo.h"
#include "engine/core/Engine.h"
#include "engine/ui/Picture.h"
#include "engine/ui/widgetTweens.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"

COMPONENT(ResultRewardIcon, newSpriteGO, alphaTweener)

Ref<ResultRewardIcon> ResultRewardIcon::Create(Object& parent) {
  return engine::Engine::get()
      .templates.instantiate("prefabs/UI/Result Reward Icon", &parent)
      ->component<ResultRewardIcon>();
}

Task ResultRewardIcon::Setup(BattleDropItem item) {
  const RewardLook look = RewardLook::of(item.type, item.id);
  rewind();
  showUnknown();
  newSpriteGO->setActive(item.isNew);
  // Pilots and blueprints go without a number; for the rest, a count of 1 stays hidden and 2 shows
  // as "x2".
  if (item.type != GiftRelatedStaticFunc::Pilot && !look.isBlueprint) showCount(item.count, 1);
  if (!look.isKnown) co_return;
  showMarks(look);
  co_await fetchPicture(look);
  // With a null answer the placeholder stays, within the marks already set.
  if (!picture) co_return;
  textureIcon->part = look.square;
  textureIcon->texture = picture;
}

void ResultRewardIcon::Show(float delay) {
  object().setActive(true);
  alphaTweener->delay = delay;
  alphaTweener->restart(true);
}

void ResultRewardIcon::Show() {
  object().setActive(true);
  // Stopped first, so that a fade still waiting for its delay does not run on from here.
  alphaTweener->setEnabled(false);
  alphaTweener->setFactor(1);
}

void ResultRewardIcon::Reset() {
  rewind();
  object().setActive(false);
}

void ResultRewardIcon::rewind() {
  alphaTweener->setEnabled(false);
  alphaTweener->setFactor(0);
}
