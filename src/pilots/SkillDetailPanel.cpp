/*
 * Keeps the one popup for skills and fills it from a skill's row or from a SkillInfo, which adds
 * the owners. One of the tryCreate calls has to come first, as it leaves a usable, hidden
 * instance; a Show then activates, writes and places it.
 */
#include "pilots/SkillDetailPanel.h"

#include "core/Common.h"
#include "core/texts/Localize.h"
#include "engine/text/format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "pilots/SkillInfo.h"
#include "ui/panels/boxes.h"
#include "wire/master/skills.h"

COMPONENT(SkillDetailPanel, spriteBG, spriteIconBG, spriteIcon1, spriteIcon2, labelName, labelContent,
          panelMain)

void SkillDetailPanel::tryCreate(Object& parent) {
  // Switching it on tests its surroundings: if it is still inactive, something above it is hidden,
  // and a new one is made under the given parent.
  if (instance) instance->SetActive(true);
  if (!instance || !instance->object().isActive()) Create(parent);
  instance->SetActive(false);
}

void SkillDetailPanel::tryCreateFor(const Object& icon) {
  Object* host = icon.parent();
  // Climbs to the nearest ancestor that has a panel without soft clipping and no scroll view, or
  // else to the root. The icon must have a parent, and that parent itself is passed over without a
  // test.
  while (host->parent()) {
    host = host->parent();
    const auto* panel = host->existing<engine::Panel>();
    if (panel && panel->clipping != engine::Panel::Clipping::soft && !host->existing<engine::ScrollView>())
      break;
  }
  tryCreate(*host);
}

void SkillDetailPanel::Show(const SkillDSData& dsData, engine::Vec3 p, const std::string& unlockCondition) {
  SetActive(true);
  SetupBasic(dsData);
  showText(unlockCondition + dsData.Description + "\n");
  UpdatePosition(p);
}

void SkillDetailPanel::Show(const SkillInfo& src, engine::Vec3 p) {
  std::string owners;
  // Both lists run in parallel, so nameList needs a name for each owner. An owner of 2 takes its
  // word from "[SOT0002]".
  for (size_t i = 0; i < src.ownerList.size(); ++i)
    owners += quoted(src.nameList[i]) + "(" +
              Localize::Get(engine::formatText("[SOT{0:0000}]", static_cast<int32_t>(src.ownerList[i]))) +
              ")\n";
  SetActive(true);
  SetupBasic(*src.dsData);
  // The heading for the owners is left out when there are none.
  showText(src.dsData->Description +
           (owners.empty() ? "\n" : "\n\n" + Localize::Get("[00073]") + "\n" + owners));
  UpdatePosition(p);
}

void SkillDetailPanel::Show(engine::Vec3 p) {
  SetActive(true);
  // Only the place changes; name, icon and text are those of the last Show.
  UpdatePosition(p);
}

void SkillDetailPanel::SetupBasic(const SkillDSData& row) {
  labelName->text = row.Name;
  showIcon(Common::SKILL_ICON_SELF, row.IconID, row.IconID2);
}
