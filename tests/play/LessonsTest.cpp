// A beginner's first two battles. He does what is lit, but also all that he should not.
#include "devserver/lessons.h"
#include "engine/ui/Button.h"
#include "engine/view/Collider.h"
#include "tests/battle/setHP.h"
#include "tests/play/BattleByTouch.h"
#include "tutorial/BattleTutorialHelper.h"
#include "tutorial/BattleTutorialIndicator.h"
#include "tutorial/OneTutorialBattle.h"
#include "tutorial/TutorialBattleData.h"
#include "tutorial/TutorialBattleStep.h"
#include "tutorial/TutorialManager.h"
#include "winQuest.h"
#include "wire/player/account.h"
#include "wire/player/quests.h"

#include <numeric>

namespace {

class Lessons : public BattleByTouch {
 protected:
  Lessons() {
    server.accounts.greet = [this, greet = server.accounts.greet](devserver::Player& player) {
      greet(player);
      devserver::beginLessons(player);
      player.account->newbieStep = firstStep;
    };
  }

  void arrive() {
    reach(Scenes::Battle);
    until([] { return !isCovered() && MapNav::instance; }, "the battle's preparation");
    rows.clear();
    TutorialBattleStep::instance->OnStepChange.removeAll(&ears);
    TutorialBattleStep::instance->OnStepChange.add(&ears, [this](int32_t row, int32_t count) {
      rows.push_back(row);
      rowCount = count;
    });
  }
  static int32_t step() { return account() ? account()->newbieStep : -1; }
  static bool isLesson() { return !TutorialManager::Instance()->IsBattleTutorialFinished() && !isOver(); }

  Ref<engine::Button> next() {  // of the text box that is open
    for (const auto& box : engine->world.findComponents<OneTutorialBattle>())
      if (box->isActive() && box->buttonNext) return box->buttonNext;
    return nullptr;
  }
  static Ref<TileNode> markedTile() {
    const auto& pointers = BattleTutorialHelper::instance->indicators;
    return pointers.empty() ? nullptr : pointers.front()->linkedObj->component<TileNode>();
  }
  static Ref<engine::Button> openButton() {  // of the battle
    for (const auto& area : BattleTutorialHelper::instance->colliderButtons)
      if (area->isActive() && area->component<engine::Button>()) return area->component<engine::Button>();
    return nullptr;
  }
  static bool isInSight(const TileNode& tile) {
    const auto at = CameraControl::mainCamera()->worldToViewport(tile.object().position());
    return at.x > 0 && at.x < 1 && at.y > 0.45f && at.y < 0.9f;  // above the text
  }
  // Whether anything was lit. He taps twice, as people do.
  bool obey() {
    if (const auto button = next()) {
      const size_t before = rows.size();
      for (int taps = 0; taps < 2; ++taps) KilnInternalAuto::simButtonTrigger(&button->object());
      EXPECT_LE(rows.size(), before + 1) << "a sentence that nobody could read";
      return rows.size() > before;
    }
    if (const auto tile = markedTile()) {
      if (!isMyTurn() || !isInSight(*tile)) return false;
      touch(*tile);
      tap(*tile);
      return true;
    }
    const auto button = openButton();
    if (!button || !KilnInternalAuto::simButtonTrigger(&button->object())) return false;
    KilnInternalAuto::simButtonTrigger(&button->object());
    return true;
  }
  void tap(const TileNode& tile) {  // unless something lies over it
    auto& input = engine::module<engine::Input>();
    const engine::Vec2 at(CameraControl::mainCamera()->worldToScreen(tile.object().position()));
    if (input.objectAt(at)) return;
    input.press(engine::Input::mouse, at);
    pass(0.06f);
    input.release(engine::Input::mouse);
    pass(0.06f);
  }
  void drag(engine::Vec2 way) {
    auto& input = engine::module<engine::Input>();
    input.press(engine::Input::mouse, {568, 330});
    for (int i = 1; i <= 10; ++i) {
      frame();
      input.move(engine::Input::mouse, engine::Vec2(568, 330) + way * (static_cast<float>(i) / 10));
    }
    frame();
    input.release(engine::Input::mouse);
    pass(0.1f);
  }
  // Whatever is not lit: buttons, tiles, the map itself.
  void meddle() {
    pass(1);  // the map may be on its way back
    const size_t before = rows.size();
    const auto lit = next() ? next() : openButton();
    for (const auto& button : engine->world.findComponents<engine::Button>())
      if (button != lit) KilnInternalAuto::simButtonTrigger(&button->object());
    for (const int32_t index : {0, 11, 27, 38, 55})
      if (const auto tile = (*MapNav::instance)[index]; tile && tile != markedTile()) tap(*tile);
    for (int i = 0; i < 3; ++i) drag({-400, -200});  // as far as it goes
    EXPECT_EQ(rows.size(), before) << "row " << (rows.empty() ? -1 : rows.back());
  }
  // Up to this row, or to the end of the lesson.
  void learn(int32_t last = 1000) {
    until([&] { return !rows.empty(); }, "the first row");
    while (isLesson() && rows.back() < last && !HasFailure()) {
      if (isMyTurn() || openButton()) meddle();
      until([&] { return obey() || !isLesson(); }, "something lit after row " + std::to_string(rows.back()));
    }
    std::vector<int32_t> all(rows.size());
    std::iota(all.begin(), all.end(), 0);
    EXPECT_EQ(rows, all) << "player and script have lost each other";
  }
  // The client notices by a heartbeat, and the player lets it log in again.
  void breakConnection() {
    server.faults.push_back({.request = "RequestHeartbeat", .kind = devserver::Fault::cut});
    until(
        [] {
          NetClient::instance()->SendMsg(make<RequestHeartbeat>());
          return GameMain::logining == GameMain::loginStatus::None;
        },
        "the failure");
    answerBox();
  }
  void fight() {
    for (int actions = 0; actions < 60 && !isOver() && !HasFailure(); ++actions) {
      until([] { return isMyTurn() || isOver(); }, "the next turn");
      if (!isOver()) act();
      pass(0.2f);
    }
  }
  void leaveBattle() {
    until([] { return endButton(); }, "the end of the battle");
    EXPECT_TRUE(battle()->isWin);
    until([] { return KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object()); },
          "the way out");
  }

  int32_t firstStep = 1;
  std::vector<int32_t> rows;
  int32_t rowCount = 0;
  struct : engine::Tracked {
  } ears;
};

TEST_F(Lessons, LeadABeginnerThroughTwoBattles) {
  agreeAndLogIn();
  arrive();
  learn();
  leaveBattle();
  until([] { return step() == 2; }, "the second step");

  arrive();
  learn();
  EXPECT_EQ(rows.size(), static_cast<size_t>(rowCount));
  fight();
  leaveBattle();
  until([] { return step() == 3; }, "the third step");
  reach(Scenes::Home);
}

// In the middle of a battle the client is killed, and in the next one the connection breaks.
TEST_F(Lessons, BeginAnewWhenTheyWereCutOff) {
  firstStep = 2;
  agreeAndLogIn();
  arrive();
  learn(5);
  restart();
  press(title + "buttonTouch");
  arrive();
  learn(5);
  EXPECT_EQ(rows.front(), 0);
  breakConnection();
  learn();
  fight();
  leaveBattle();
}

// Scripts and battles come from different tables, which may not fit.
TEST_F(Lessons, LetGoOfWhomTheyHaveLost) {
  firstStep = 2;
  agreeAndLogIn();
  arrive();
  until(isMyTurn, "the first turn");
  for (const char* row : {"move,55", "selectenemy,", "click,6", "block,", "enemyturn,", "nonsense,"}) {
    TutorialBattleData::Instance()->Reset();
    TutorialBattleData::Instance()->ReadCSV("BATTLE,INDEX,TYPE,ARGS\n1,-1," + std::string(row) +
                                            "\n1,-1,end,\n");
    TutorialBattleStep::instance->Show(1);
    TutorialBattleStep::instance->NextStep();
    until([] { return !isLesson() && isMyTurn(); }, row);
  }
  fight();
  leaveBattle();
}

// The enemy wins before the script is through. Its banner can be touched, and nothing is left of the lesson.
TEST_F(Lessons, EndWithTheBattle) {
  agreeAndLogIn();
  arrive();
  learn(8);  // he has attacked
  setHP(*battle()->activeUnit, 1);
  engine::Random::game().script = [] { return 0.005; };  // nobody misses
  until([] { return endButton(); }, "the defeat");
  engine::Random::game().script = nullptr;
  EXPECT_FALSE(battle()->isWin);
  EXPECT_FALSE(TutorialBattleStep::instance->isActive());
  EXPECT_TRUE(KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object()));
  until([] { return step() == 2; }, "the second step");
  arrive();
  until([&] { return next() != nullptr; }, "the first words of the second lesson");
}

// Whatever happens to the requests about his battles, he fights both and comes home.
TEST_F(Lessons, GoOnWhenAnswersAreMissing) {
  using devserver::Fault;
  for (const char* request : {"RequestStartQuest", "RequestEndQuest", "RequestNewbieStepInc"})
    for (const Fault::Kind kind : {Fault::cut, Fault::lose})
      server.faults.push_back({.request = request, .kind = kind});
  server.faults.push_back({.request = "RequestEndQuest", .kind = Fault::refuse, .refusal = {806, "No."}});
  agreeAndLogIn();
  Ptr<ResponseStartQuest> won;
  for (const int32_t next : {2, 3})
    until(
        [&] {
          const auto& box = MessageBoxPanel::instance;
          if (box) KilnInternalAuto::simButtonTrigger(&box->ButtonConfirm->object());
          const auto quest = DataManager::instance()->battleData();
          if (quest && quest != won && isMyTurn()) winQuest(1), won = quest;
          return step() >= next;
        },
        "step " + std::to_string(next));
  reach(Scenes::Home);
  EXPECT_TRUE(server.faults.empty());
}

// Without his battle he would stay in an empty scene.
TEST_F(Lessons, LeaveWhoMayNotFightAtHome) {
  server.faults.push_back(
      {.request = "RequestStartQuest", .kind = devserver::Fault::refuse, .refusal = {1, "Not today."}});
  agreeAndLogIn();
  answerBox();
  reach(Scenes::Home);
  EXPECT_TRUE(TutorialManager::Instance()->isFinished);
}

}  // namespace
