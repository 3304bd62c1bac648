/*
 * Fills the celebration, shows it, and gives control back through a callback when the player
 * closes it. Playeff makes a fresh instance beside home's menu and destroys it after closing,
 * while an instance that already sits in a scene is given Show directly and is only hidden again.
 * Show locks the button, so HideEffect can be reached by a click only after the animation has
 * called EnableExit.
 */
#include "battle/sync/result/LevelUpEffect.h"

#include "assets/SoundManager.h"
#include "core/async/HelpDelayer.h"
#include "core/sprites.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "home/HomeMenu.h"
#include "rules/levelGains.h"

COMPONENT(LevelUpEffect, button, labelLevel, labelAPLimit, labelFriendLimit, panelContent, panelRank,
          LevelUPSSprite, LevelUPGSprite, LevelUPBSprite, RankTex, ShowDetail, EnableExit)

namespace {

// By style.
constexpr std::array LEVEL_TEXT{"Level_up_Animateion_0003s_0003_LEVEL_UP_020",
                                "Rank_up_Animateion_0003s_0003_LEVEL-UP_020",
                                "Grade_up_Animateion_0003s_0003_LEVEL_UP_020"};
constexpr std::array LEVEL_GLOW{"Level_up_Animateion_0003s_0011s_0002_LEVEL_UP",
                                "Rank_up_Animateion_0003s_0011s_0002_LEVEL_UP",
                                "Grade_up_Animateion_0003s_0011s_0002_LEVEL_UP"};
constexpr std::array LEVEL_BG{"Level_up_Animateion_0003s_0006_Group_2",
                              "Rank_up_Animateion_0003s_0006_Group_2",
                              "Grade_up_Animateion_0003s_0006_Group_2 copy"};
constexpr const auto& WarRankTex = Common::PVPWarRatingsIcon;

// The gain is passed along only when there is one: from 20 to 23 the text gets 23 and 3, from 20
// to 20 just 20.
void showGrowth(engine::Label& label, int32_t before, int32_t now) {
  label.text = now > before ? Localize::Get("[00111]", now, now - before) : Localize::Get("[00110]", now);
}

}  // namespace

void LevelUpEffect::onCreated() {
  OnePerScene::onCreated();
  button->clicked.add(this, &LevelUpEffect::HideEffect);
  object().setActive(false);
}

Ref<LevelUpEffect> LevelUpEffect::Create(Object& parent) {
  return engine::Engine::get()
      .templates.instantiate("prefabs/UI/Level Up Effect", &parent)
      ->component<LevelUpEffect>();
}

// HomeMenu::instance must exist, since its parent object becomes the parent here. The effect is
// returned before Show has run, which follows 0.1 seconds later. The object is destroyed before
// `cb` runs, so `cb` must not use the effect.
Ref<LevelUpEffect> LevelUpEffect::Playeff(int32_t origLv, int32_t newLv, STYLE style, OnEffectShown cb) {
  const Ref<LevelUpEffect> effect = Create(*HomeMenu::instance->object().parent())->changeStyle(style);
  HelpDelayer::Instance()->SafeDelayDo(effect, 0.1f, [=] {
    effect->Show(origLv, newLv, [effect, cb] {
      effect->object().destroy();
      if (cb) cb();
    });
  });
  return effect;
}

// The value of `style` is the index into the three name tables, so their order has to follow
// STYLE. Each of the three sprites may be missing from the prefab and is then skipped.
Ref<LevelUpEffect> LevelUpEffect::changeStyle(STYLE style) {
  const bool isLevel = style == STYLE::LEVEL_UP;
  panelContent->object().setActive(isLevel);
  panelRank->object().setActive(!isLevel);
  const auto index = static_cast<size_t>(style);
  if (LevelUPSSprite) LevelUPSSprite->sprite = LEVEL_TEXT.at(index);
  if (LevelUPGSprite) LevelUPGSprite->sprite = LEVEL_GLOW.at(index);
  if (LevelUPBSprite) LevelUPBSprite->sprite = LEVEL_BG.at(index);
  return this;
}

void LevelUpEffect::Show(int32_t origLv, int32_t newLv, OnEffectShown cb) {
  button->setEnabled(false);
  // Stays invisible until the animation calls ShowDetail, which fades it in.
  panelContent->setAlpha(0);
  callback = std::move(cb);
  labelLevel->text = Localize::Get("[00111]", newLv, newLv - origLv);
  showGrowth(*labelAPLimit, Common::actionPointsAt(origLv), Common::actionPointsAt(newLv));
  showGrowth(*labelFriendLimit, Common::friendsAt(origLv), Common::friendsAt(newLv));
  // The new level is itself the index of the badge. One outside the table hides the badge instead
  // of making at() throw.
  const bool hasBadge = newLv >= 0 && static_cast<size_t>(newLv) < WarRankTex.size();
  if (hasBadge) RankTex->sprite = WarRankTex.at(static_cast<size_t>(newLv));
  RankTex->object().setActive(hasBadge);
  object().setActive(true);
  SoundManager::PlaySE(SoundDefine::SE_LEVEL_UP);
}

void LevelUpEffect::HideEffect() {
  object().setActive(false);
  // Moved into a local first, because the function given by Playeff destroys this object while it
  // runs. A second call finds the member empty and does nothing more.
  if (const OnEffectShown closed = std::exchange(callback, nullptr)) closed();
}

void LevelUpEffect::ShowDetail() {
  panelContent->setAlpha(0);
  engine::runValue(panelContent, 0, 1, {.seconds = 0.3f},
                   [panel = panelContent](float alpha) { panel->setAlpha(alpha); });
}

void LevelUpEffect::EnableExit() { button->setEnabled(true); }
