/*
 * Builds the text of the status popup and shows it at an icon. The two public overloads with a
 * status or a row prepare the content, and the private show writes name, icon, colour and text
 * before placing the panel. A bare row has only its description, while a status in battle adds its
 * owner, its causes and the time left.
 */
#include "battle/view/details/StatusDetailPanel.h"

#include "battle/combat/IStatusOwner.h"
#include "battle/combat/Status.h"
#include "battle/flow/BattleCommon.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/boxes.h"
#include "wire/master/skills.h"

COMPONENT(StatusDetailPanel, spriteBG, spriteIconBG, spriteIcon1, spriteIcon2, labelName, labelContent,
          panelMain)

namespace {

// The divisor is a float, as an integer division would turn 186 / 255 into 0.
constexpr engine::Color buffColor{0, 186 / 255.0f, 1, 1}, debuffColor{1, 0, 0, 1};

bool isDebuff(const StatusDSData& row) {
  return row.Type == static_cast<int32_t>(Common::StatusType::Debuff);
}

// Only these three kinds have a count worth telling; for the others causesOf ends after the
// causes.
bool isTimed(const Status& status) {
  using Time = Common::StatusTime;
  return status.Time() == Time::Turn_Base || status.Time() == Time::Action_Base ||
         status.Time() == Time::Fight_Many_Base;
}

// Each cause on a line of its own, then how long it still lasts, if not as long as the battle.
std::string causesOf(const Status& status) {
  std::string text = "\n\n" + Localize::Get("[00073]") + "\n";
  // Each line is the quoted name, then the kind of cause in brackets, followed by a colon and the
  // reason if there is one.
  for (const auto& causer : status.causers)
    text += quoted(causer->name) + "(" + Localize::Get(engine::formatText("[SCT{0:0000}]", causer->type)) +
            (causer->reason.empty() ? "" : ": " + causer->reason) + ")\n";
  if (!isTimed(status)) return text;
  // The three time types are merged into one mask, which the text for the duration takes as its
  // second argument.
  const int32_t moments =
      BattleCommon::covertTypeToMask(status.TimeType(), status.TimeTypeBattle(), status.TimeTypeHeal());
  const int32_t left = std::max(status.timeValue, 0);  // below, where the server lets it stay
  const std::string duration = Localize::Get("[00075FBDES]", status.Time(), moments, left);
  // An empty translation adds no line at all.
  return duration.empty() ? text : text + duration + "\n";
}

}  // namespace

const char* StatusDetailPanel::ground(const StatusDSData& row) {
  return isDebuff(row) ? Common::STATUS_DEBUFF_ICON_BG : Common::STATUS_BUFF_ICON_BG;
}

void StatusDetailPanel::onCreated() {
  OnePerScene::onCreated();
  SetActive(false);
}

// Opens the panel again without touching its text, so one of the other overloads must have filled
// it before.
void StatusDetailPanel::Show(engine::Vec3 position) {
  SetActive(true);
  place(position, PANEL_OFFSET);
}

// A row belongs to nobody, so it is shown as applying, without owner or causes.
void StatusDetailPanel::Show(const StatusDSData& row, engine::Vec3 position) {
  show(row, row.Description, position, true);
}

// The status must have its srcData, which is read unchecked; StatusIcon keeps no status without
// it. The owner may be null and leaves the name empty.
void StatusDetailPanel::Show(const Status& status, engine::Vec3 position, bool enabled) {
  const std::string owner = status.owner ? quoted(status.owner->Get_name()) : "";
  show(*status.srcData,
       status.srcData->Description + "\n\n" + Localize::Get("[00150]") + " " + owner +
           (status.causers.empty() ? "\n" : causesOf(status)),
       position, enabled);
}

void StatusDetailPanel::show(const StatusDSData& row, const std::string& content, engine::Vec3 position,
                             bool enabled) {
  // For a status that does not apply, name and content each pass through the same text template;
  // otherwise they stay as they are.
  const auto wrapped = [enabled](const std::string& text) {
    return enabled ? text : Localize::Get("[00072A]", text);
  };
  SetActive(true);
  labelName->text = wrapped(row.Name);
  showIcon(ground(row), row.IconID, row.IconID2);
  spriteBG->color = isDebuff(row) ? debuffColor : buffColor;
  showText(wrapped(content));
  place(position, PANEL_OFFSET);
}
