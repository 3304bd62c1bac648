/*
 * Shows a skill's icon and has the shared SkillDetailPanel tell of it. Both Setups end in show,
 * which finds the row and draws it; ShowDetail later uses the SkillInfo if there is one, else the
 * row alone. ShowDetail and onDisabled share isTold, which says whether this icon has asked for
 * the panel.
 */
#include "pilots/SkillIcon.h"

#include "core/Common.h"
#include "core/async/GetOrAddComponent.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "pilots/SkillDetailPanel.h"
#include "pilots/SkillInfo.h"
#include "ui/widgets/skillSign.h"
#include "wire/master/skills.h"

COMPONENT(SkillIcon, spriteBG, spriteIcon1, spriteIcon2)

Ref<SkillIcon> SkillIcon::Create(Object& parent) {
  return GetOrAddComponent<SkillIcon>(
      *engine::Engine::get().templates.instantiate("prefabs/UI/Skill Icon", &parent));
}

void SkillIcon::onCreated() {
  // The template's depths are kept so that offsets do not add up: a depth of 5 with an offset of
  // 10 gives 15, however often Setup runs.
  for (const auto& sprite : {spriteBG, spriteIcon1, spriteIcon2}) depths.push_back(sprite->depth);
}

void SkillIcon::Setup(Ptr<SkillInfo> info, int32_t depthOffset) {
  // The info must not be null, as its id is read at once.
  skillInfo = std::move(info);
  show(skillInfo->id, depthOffset);
}

void SkillIcon::Setup(int32_t skillID, int32_t depthOffset) { show(skillID, depthOffset); }

void SkillIcon::show(int32_t skillID, int32_t depthOffset) {
  const auto found = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skillID);
  // With an unknown ID the icon stays as it was; after a Reset that means hidden.
  if (!found) return;
  dsData = found;
  object().setActive(true);
  const std::array sprites{spriteBG, spriteIcon1, spriteIcon2};
  for (size_t i = 0; i < sprites.size(); ++i) sprites[i]->depth = depths[i] + depthOffset;
  showSign(sprites, Common::SKILL_ICON_SELF, dsData->IconID, dsData->IconID2);
}

void SkillIcon::Reset() {
  dsData = nullptr;
  skillInfo = nullptr;
  object().setActive(false);
}

void SkillIcon::showAll(const std::vector<Ref<SkillIcon>>& icons, const std::vector<int32_t>& skillIDs) {
  for (size_t i = 0; i < icons.size(); ++i) {
    // Reset comes first for filled icons too: Setup by ID leaves an earlier skillInfo in place,
    // and ShowDetail would prefer it. Icons without an ID stay hidden, and IDs beyond the last
    // icon are not shown.
    icons[i]->Reset();
    if (i < skillIDs.size()) icons[i]->Setup(skillIDs[i], 0);
  }
}

// It can go while the mouse lies on it, and hears of no release then.
void SkillIcon::onDisabled() {
  // The panel is shared, so an icon that did not ask for it must not close it for another.
  if (isTold) ShowDetail(false);
}

void SkillIcon::ShowDetail(bool b) {
  isTold = b;
  if (!b) {
    if (SkillDetailPanel::instance) SkillDetailPanel::instance->Hide();
    return;
  }
  // An icon without a skill has nothing to tell, and the panel is left alone.
  if (!dsData) return;
  // Makes sure of the instance that both calls below use without a test.
  SkillDetailPanel::tryCreateFor(object());
  if (skillInfo)
    SkillDetailPanel::instance->Show(*skillInfo, object().position());
  else
    SkillDetailPanel::instance->Show(*dsData, object().position(), "");
}
