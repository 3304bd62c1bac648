/*
 * Carries one fight or one replay from the request to the arena's return, and tells what a fight
 * has brought. Starting either clears what the last one left; the record then opens the replay
 * scene, and the way home leads to the page noted in pageAfter. The result and the return home may
 * come in either order, so both call tell(), which waits until it has the two.
 */
#include "events/arena/ArenaFight.h"

#include "battle/sync/result/LevelUpEffect.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "events/arena/ArenaPanel.h"
#include "events/arena/ArenaRanks.h"
#include "home/HomeMenu.h"
#include "home/HomeSceneLink.h"
#include "net/NetworkManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/scenes/SceneTrip.h"
#include "wire/battle/arena.h"
#include "wire/battle/replays.h"
#include "wire/player/account.h"

COMPONENT(ArenaFight)

namespace {

int32_t gradeNow() {
  const auto limits = DataManager::instance()->accountCalcAttri();
  return limits ? limits->PvpRank : 0;
}

// OnFinish runs whether or not the grade has risen, so the result is told either way. From 3 to 4
// the effect plays for 4 and is handed OnFinish; from 4 to 4 OnFinish runs at once.
void PlayGradeUp(int32_t prePVPRank, const std::function<void()>& OnFinish) {
  const int32_t grade = gradeNow();
  if (grade <= prePVPRank) return OnFinish();
  Debug::Log("rank  up:", grade);
  LevelUpEffect::Playeff(1, grade, LevelUpEffect::STYLE::RANK_UP, OnFinish);
}

// With the arena open, the next step becomes its returnAction before it is removed, so the step
// follows the closing. Without it the step runs at once.
void askForRating() {
  HomeSceneLink::CheckNeedRatingPopUp([](const HomeSceneLink::Action& next) {
    if (!ArenaPanel::instance) return next();
    ArenaPanel::instance->returnAction = next;
    ArenaPanel::RemovePanel();
  });
}

}  // namespace

// The store goes with the account.
Ref<ArenaFight> ArenaFight::instance() { return GetOrAddComponent<ArenaFight>(*DataManager::instance()); }

void ArenaFight::onCreated() {
  NetworkManager::RequestPvpFightResultEvent.add(this, &ArenaFight::onPVPFightResult);
}

void ArenaFight::startFightArena(const PvpRankInfo& opponent) {
  // A second click while the first is under way would overwrite pageAfter and the stored grade.
  if (replay.isWaiting()) return;
  // Read before the request goes out, since tell() compares it with the grade after the fight.
  storedPVPRank = gradeNow();
  setOut("Battle");
  replay.ask(make<RequestPvpFight>({.acctID = opponent.UID}));
}

void ArenaFight::watch(const BattleRecordSlim& record) {
  if (replay.isWaiting()) return;
  setOut("Record");
  replay.watch(record.UID);
}

void ArenaFight::setOut(const char* page) {
  pageAfter = page;
  // A result not told yet would otherwise pass for that of the new fight. After watch() it stays
  // null, as no fight is asked for, and tell() keeps silent.
  outcome = nullptr;
  isBack = false;
}

void ArenaFight::leaveForReplay() {
  if (pageAfter == "Battle") ArenaRanks::instance()->pastInfo.clear();  // his rank may be another one now
  HomeMenu::PassThoughOnly = true;
  SceneTrip::begin({.through = {SceneTrip::Scenes::Replay}, .home = [] {
                      const auto fight = instance();
                      ScreenManager::instance()->showLoadingTransation_Tips(
                          HomeMenu::LoadingTime, [page = fight->pageAfter] { HomeSceneLink::gotoPVP(page); },
                          true);
                      // The loading screen is given LoadingTime and the result twice that, so that
                      // the message does not come up beneath it.
                      HelpDelayer::Instance()->SafeDelayDo(fight, 2 * HomeMenu::LoadingTime, [fight] {
                        fight->isBack = true;
                        fight->tell();
                      });
                    }});
}

void ArenaFight::onPVPFightResult(Ptr<ResponsePvpFightResult> result) {
  outcome = std::move(result);
  tell();
}

void ArenaFight::tell() {
  if (!outcome || !isBack || !screens::home()) return;
  // Taken out before anything is shown, so another call of tell() does not repeat the message.
  const auto told = std::exchange(outcome, nullptr);
  const std::string text = Localize::Get("[20469]", Localize::Get(told->win ? "[20467]" : "[20468]"),
                                         told->pvpPoint, told->pvpExp, "");
  PlayGradeUp(storedPVPRank, [text, hasWon = told->win] {
    const auto box = SimpleMessageBoxPanel::Create(text, SimpleMessageBoxPanel::OK_ONLY);
    if (hasWon) box->setOKDo(&askForRating);
  });
}
