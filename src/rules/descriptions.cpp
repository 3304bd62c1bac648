// Texts, icons and colours for the codes that master data holds.
#include "core/texts/Localize.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/math/vector.h"
#include "engine/text/format.h"
#include "rules/formulas.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"

#include <array>

namespace Common {
namespace {

// The text of a battle bonus condition, and what fills it: a number, or the key of a name.
struct BonusText {
  const char* key;
  // A format that receives the condition's value. When it is empty, the text is shown without a
  // filling; when its result starts with a bracket, that result is itself a key.
  const char* argument;
};
// Indexed by the condition's code, so the order must not change. The first entry merely fills
// place 0, which the lookup refuses.
constexpr std::array<BonusText, 14> bonusTexts{{{"", ""},
                                                {"[00051]", "{0}"},
                                                {"[00052]", "{0}"},
                                                {"[00053]", "{0}"},
                                                {"[00054]", ""},
                                                {"[00055]", ""},
                                                {"[00056]", "{0}"},
                                                {"[00057]", "{0}%"},
                                                {"[00058]", "[WC{0:0000}]"},
                                                {"[00059]", "[WC{0:0000}]"},
                                                {"[00060]", "[RC{0:0000}]"},
                                                {"[00061]", "[RC{0:0000}]"},
                                                {"[00062]", "[PR{0:0000}]"},
                                                {"[00063]", "[N{0:0000}]"}}};

// The entry of that number; an empty one outside the table.
template <size_t size>
std::string entry(const std::array<const char*, size>& table, int32_t index) {
  return index >= 0 && static_cast<size_t>(index) < size ? table[index] : "";
}

}  // namespace

std::string GetBattleBonusConditionStr(int32_t bType, int32_t bValue) {
  if (bType <= 0 || static_cast<size_t>(bType) >= bonusTexts.size()) return "";
  const BonusText& text = bonusTexts[bType];
  // Code 7 with value 20 gives "20%", used as it is. Code 8 with value 12 gives "[WC0012]", which
  // has to be looked up first; the name found then fills "[00058]".
  std::string argument = engine::formatText(text.argument, bValue);
  if (argument.empty()) return Localize::Get(text.key);
  if (argument.front() == '[') argument = Localize::Get(argument);
  return Localize::Get(text.key, argument);
}

std::string GetPilotQuestConditionStr(int32_t cType, int32_t cValue) {
  // `cValue` is a level here, but the id of a quest for the other condition.
  if (cType == PilotQuestConditionType::PilotLevel) return Localize::Get("[10227]", cValue);
  if (cType != PilotQuestConditionType::ConditionlQuest) return "";
  auto store = DataManager::instance();
  Text name;
  // The id is sought in both lists. If both have it, the name from the second stands; if neither
  // has, the name stays empty and the sentence is still built.
  if (auto quest = store->GetPilotQuestDataList().first(&PilotQuestDSData::ID, cValue)) name = quest->Name;
  if (auto quest = store->GetQuestDataList().first(&QuestDSData::ID, cValue)) name = quest->Name;
  return Localize::Get("[10228]", name);
}

int32_t GetRobotCategory(int32_t weigth) {
  if (weigth <= 0) return 0;
  // The bounds are inclusive: a robot of exactly ROBOT_CAT_Light is still light. The results 1, 2
  // and 3 serve as indexes for the icons and the skill keys below.
  return weigth <= ROBOT_CAT_Light ? 1 : weigth <= ROBOT_CAT_MIDDLE ? 2 : 3;
}

std::string GetRobotCategoryIcon(int32_t robotCategory) {
  // Category 0, a robot without weight, gives an empty name just as a number outside the table
  // does.
  return entry(std::array{"", "ms_type_light", "ms_type_medium", "ms_type_heavy"}, robotCategory);
}

std::string GetRobotLandformIcon(int32_t robotLandform) {
  return entry(std::array{"", "ms_type_army", "ms_type_airforce", "ms_type_navy"}, robotLandform);
}

std::string GetWeaponIcon(int32_t weaponGroup) {
  // The icon's name comes from the configuration: group 7 is sought as "[WeaponGroup_Name0007]".
  // Without an entry a general icon steps in, so the result is not empty.
  std::string icon =
      ConfigData::Instance()->Get(engine::formatText("[WeaponGroup_Name{0:0000}]", weaponGroup));
  return icon.empty() ? "weapon_unknow" : icon;
}

engine::Color GetWeaponDamageTypeColor(int32_t damageType) {
  // Components run from 0 to 1, so 0.24705882 is 63 of 255. A code that matches no case gets
  // white.
  switch (DamageType{damageType}) {
    case DamageType::CutOff:
      return {0.24705882f, 0.5647059f, 1, 1};
    case DamageType::Penetration:
      return {0.69411767f, 1, 0.5411765f, 1};
    case DamageType::Blast:
      return {1, 0.35686275f, 0.35686275f, 1};
    default:
      return {1, 1, 1, 1};
  }
}

std::string getRobotLoadSkill_TP(int32_t type) {
  // The order must match the numbers of GetRobotCategory: light, medium, heavy. Anything outside 1
  // to 3 falls back to the key for none.
  static constexpr std::array keys{GvariablesType_None, GvariablesType_RobotLightSkillID,
                                   GvariablesType_RobotMediumSkillID, GvariablesType_RobotHeavySkillID};
  return type > 0 && type <= 3 ? keys[type] : GvariablesType_None;
}

// A weight of 0 or less becomes category 0 and so ends at the key for none.
std::string getRobotLoadSkill(int32_t var) { return getRobotLoadSkill_TP(GetRobotCategory(var)); }

}  // namespace Common
