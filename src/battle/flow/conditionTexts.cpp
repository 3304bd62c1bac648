/*
 * Looks up the localized text of each condition by its four-digit number, such as
 * [WinLoseCondition0003] for 3, and joins the texts with line breaks.
 */
#include "battle/flow/conditionTexts.h"

#include "core/texts/Localize.h"

std::string conditionTexts(const BattleCommon::WinLoseConditions& conditions, int32_t turns) {
  std::string text;
  for (const auto id : conditions) {
    if (!text.empty()) text += "\n";
    text += Localize::Get(engine::formatText("[WinLoseCondition{0:0000}]", static_cast<int32_t>(id)), turns);
  }
  return text;
}
