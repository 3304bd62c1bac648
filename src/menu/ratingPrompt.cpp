/*
 * Decides on a return home from a story or a result whether the player has reached one of the
 * configured quests, and if so hands clearScreenThen() to the rating check, which may use it to
 * make room for the prompt.
 */
#include "menu/ratingPrompt.h"

#include "data/persist/ConfigData.h"
#include "data/store/BattleResultInfo.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "home/HomeBG.h"
#include "home/HomeSceneLink.h"
#include "menu/MenuPanel.h"
#include "ui/panels/screens.h"
#include "wire/master/quests.h"
#include "wire/player/quests.h"

#include <algorithm>

using Scenes = GameManager::Scenes;

namespace {

bool isListed(const char* key, int64_t quest) {
  return std::ranges::any_of(ConfigData::Instance()->GetStringList(key, '|'), [quest](const std::string& id) {
    // An entry that is not a number counts as 0 and so matches no quest with another id.
    return engine::toNumber<int64_t>(id).value_or(0) == quest;
  });
}

bool hasPlayedEnough() {
  const auto store = DataManager::instance();
  const auto result = store->resultData();
  if (result && result->questData && isListed("[Rating_Quest]", result->questData->ID)) return true;
  const auto isMilestone = [](const QuestHistory& row) {
    return isListed("[Rating_Quest_History]", row.questID);
  };
  return static_cast<bool>(store->GetQuestHistoryList().first(isMilestone));
}

// The prompt comes in the place of whatever the player would see next.
void clearScreenThen(std::function<void()> prompt) {
  if (screens::shown("MissionPanel")) {
    // The hook is set before the panel closes, as closing is what brings the menu back. It sets
    // the background and mask itself, just as comeBack() does.
    MenuPanel::PreShowPanelHook = [prompt] {
      HomeBG::instance->changeBG("main_bg");
      HomeBG::instance->setMask(true);
      prompt();
      return true;
    };
    screens::close("MissionPanel");
  } else {
    MenuPanel::HidePanel(prompt);
  }
}

}  // namespace

void ratingPrompt::onSceneChange(Scenes from, Scenes to) {
  if (to == Scenes::Home && (from == Scenes::Novel || from == Scenes::Result) && hasPlayedEnough())
    HomeSceneLink::CheckNeedRatingPopUp(&clearScreenThen);
}
