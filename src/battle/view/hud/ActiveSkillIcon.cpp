/*
 * Builds rows of skill icons that fade and rise into place one after another. CreateRow makes all
 * eight hidden; a user then calls Setup to choose the pictures and Show to play the tweens. Reset
 * rewinds and hides an icon, so that the same row can serve the next fight.
 */
#include "battle/view/hud/ActiveSkillIcon.h"

#include "core/Common.h"
#include "core/async/GetOrAddComponent.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"
#include "ui/widgets/skillSign.h"
#include "wire/master/skills.h"

COMPONENT(ActiveSkillIcon, container, spriteBG, spriteIcon, spriteIcon2)

using engine::Vec3;

std::vector<Ref<ActiveSkillIcon>> ActiveSkillIcon::CreateRow(Object& parent, bool isAttacker) {
  constexpr int32_t MAX_SKILL_ICON_NUM = 8;
  constexpr Vec3 ICON_START_POS{35, 0, 0}, ICON_INTERVAL{60, 0, 0};
  std::vector<Ref<ActiveSkillIcon>> icons;
  for (int32_t i = 0; i < MAX_SKILL_ICON_NUM; ++i) {
    // The icon with i = 3 stands at 35 + 3 * 60 = 215, or at -215 on the defender's side.
    const Vec3 place = ICON_START_POS + ICON_INTERVAL * static_cast<float>(i);
    icons.push_back(Create(parent, isAttacker ? place : -place, i));
  }
  return icons;
}

Ref<ActiveSkillIcon> ActiveSkillIcon::Create(Object& parent, Vec3 position, int32_t idx) {
  const auto made =
      engine::Engine::get().templates.instantiate("prefabs/UI/Attack Detail/Active Skill Icon", &parent);
  made->setLocalPosition(position);
  const auto icon = GetOrAddComponent<ActiveSkillIcon>(*made);
  icon->Init(idx);
  return icon;
}

void ActiveSkillIcon::Init(int32_t idx) {
  const auto fade = container->add<engine::TweenAlpha>();
  fade->from = 0;
  fade->to = 1;
  const auto rise = container->add<engine::TweenPosition>();
  rise->from = origPos;
  tweeners = {fade, rise};
  for (const auto& tween : tweeners) {
    tween->duration = 0.1f;
    // The index sets the stagger: icon 0 starts at once, icon 7 after 7 * 0.05 = 0.35.
    tween->delay = static_cast<float>(idx) * delay;
    tween->gameTime = true;
  }
  // A new icon starts hidden, with its tweens stopped at their beginning.
  Reset();
}

void ActiveSkillIcon::Setup(int32_t skillID, Common::Owner owner) {
  const auto row = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skillID);
  if (!row) return;
  showSign({spriteBG, spriteIcon, spriteIcon2},
           owner == Common::Owner::Enemy ? Common::SKILL_ICON_ENEMY : Common::SKILL_ICON_SELF, row->IconID,
           row->IconID2);
}

void ActiveSkillIcon::Show() {
  container->setActive(true);
  for (const auto& tween : tweeners) tween->playForward();
}

void ActiveSkillIcon::Reset() {
  for (const auto& tween : tweeners) {
    tween->setEnabled(false);
    // Going back to factor 0 makes the next Show run from the start and not from where the last
    // one ended.
    tween->setFactor(0);
  }
  container->setActive(false);
}
