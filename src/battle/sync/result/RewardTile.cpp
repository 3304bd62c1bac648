/*
 * Draws what the tiles share and gets the picture for them. A subclass calls showUnknown first,
 * then lays marks and count over it, and copies the picture to the icon itself once fetchPicture
 * is done.
 */
#include "battle/sync/result/RewardTile.h"

#include "core/sprites.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rewards/model/RewardLook.h"

COMPONENT(RewardTile, spriteIconRare, spriteRareText, spriteAddition, textureIcon, labelCount)

void RewardTile::showUnknown() {
  spriteIconRare->sprite = Common::RareFrame[1];
  spriteRareText->sprite = spriteAddition->sprite = "";
  labelCount->object().setActive(false);
  textureIcon->setEnabled(true);
  // Back to the whole picture, as an earlier item may have left its own cut-out.
  textureIcon->part = engine::Rect(0, 0, 1, 1);
  textureIcon->texture = engine::loadPicture("Textures/UnknownIcon/Unknown_any");
}

void RewardTile::showMarks(const RewardLook& look) {
  spriteIconRare->sprite = look.frame;
  spriteRareText->sprite = look.letters;
  spriteAddition->sprite = look.blueprintMark;
}

void RewardTile::showCount(int32_t count, int32_t above) {
  labelCount->object().setActive(count > above);
  labelCount->text = "x" + std::to_string(count);
}

Task RewardTile::fetchPicture(RewardLook look) {
  // Cleared before asking: an answer given within the call would otherwise be wiped out, and the
  // wait below would not end.
  isReady = false;
  look.picture([self = Ref<RewardTile>(this)](engine::TexturePtr texture) {
    // The tile may be gone by the time the answer comes.
    if (!self) return;
    self->isReady = true;
    self->picture = std::move(texture);
  });
  const auto hasAnswered = [this] { return isReady; };
  co_await engine::until(hasAnswered);
}
