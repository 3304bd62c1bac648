/*
 * Shows one skill as an icon and opens its details while it is held. Setup() looks up the skill
 * and keeps the row, the level and the text on what unlocks it; pressing hands these to the one
 * SkillDetailPanel that all icons share. Letting go, or being disabled while held, hides that
 * panel again.
 */
#include "pilots/ButtonSkillIcon.h"

#include "assets/SoundManager.h"
#include "core/Common.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "pilots/SkillDetailPanel.h"
#include "ui/widgets/skillSign.h"
#include "wire/master/skills.h"

COMPONENT(ButtonSkillIcon, spriteBG, Icon_1, Icon_2, LvLabel)

Ref<ButtonSkillIcon> ButtonSkillIcon::Create(Object& parent) {
  const auto made = engine::Engine::get().templates.instantiate(prefabPath, &parent);
  // Sits at the parent's origin in its plain size, whatever the template has stored.
  made->setLocalPosition({0, 0, 0});
  made->setLocalScale({1, 1, 1});
  return GetOrAddComponent<ButtonSkillIcon>(*made);
}

void ButtonSkillIcon::Setup(int32_t s_id, int32_t Lv, bool Unlocked, int32_t unlockedLV,
                            const std::string& unlockQuest) {
  const auto row = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, s_id);
  if (!row) return;
  object().setActive(true);
  dsData = row;
  skillID = row->ID;
  skillLv = Lv;
  if (!Unlocked) {
    unlockCondition = Localize::Get("[10233]");
    // A level of 0 or an empty quest leaves out its part: level 20 without a quest gives [10233],
    // then [10234] with 20, then the line break.
    if (unlockedLV != 0) unlockCondition += Localize::Get("[10234]", unlockedLV);
    if (!unlockQuest.empty()) unlockCondition += Localize::Get("[10235]", unlockQuest);
    unlockCondition += "\n";
  }
  // Reads dsData and skillLv, so it must come after both are set.
  UpdateIcon();
  const engine::Color open(1, 1, 1, 1), closed(0.2f, 0.2f, 0.2f, 1), closedGround(0.35f, 0.4f, 0.45f, 1);
  Icon_1->color = Icon_2->color = Unlocked ? open : closed;
  spriteBG->color = Unlocked ? open : closedGround;  // the signs are dark anyway
}

void ButtonSkillIcon::UpdateIcon() {
  showSign({spriteBG, Icon_1, Icon_2}, Common::SKILL_ICON_SELF, dsData->IconID, dsData->IconID2);
  LvLabel->object().setActive(skillLv >= 2);
  LvLabel->text = std::to_string(skillLv);
}

void ButtonSkillIcon::onPress(bool isPressed) {
  // Sounds on pressing and on letting go, as both arrive here.
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  isHeld_ = isPressed;
  ShowDetail(isPressed);
}

// Another finger has left the page.
void ButtonSkillIcon::onDisabled() {
  // Only an icon that is held hides the panel; otherwise disabling any icon would close the
  // details that another one has opened. The exchange clears the flag, so a second call does
  // nothing.
  if (std::exchange(isHeld_, false)) ShowDetail(false);
}

void ButtonSkillIcon::ShowDetail(bool b) const {
  if (!b) {
    // Hiding does not create a panel just to close it.
    if (SkillDetailPanel::instance) SkillDetailPanel::instance->Hide();
    return;
  }
  if (!dsData) return;
  // Has to precede the use of instance, which may be null until then.
  SkillDetailPanel::tryCreateFor(object());
  SkillDetailPanel::instance->Show(*dsData, object().position(), unlockCondition);
}
