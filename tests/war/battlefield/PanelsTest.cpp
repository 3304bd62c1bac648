// The battlefield's panels as they are drawn, over a store that the server fills.
#include "engine/fields/json.h"
#include "engine/system/files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/view/Screen.h"
#include "net/NetworkManager.h"
#include "social/chat/OneChat.h"
#include "tests/war/battlefield/MapController.h"
#include "tests/war/battlefield/WarStoreTest.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "war/battlefield/bar/BFControlPanel.h"
#include "war/battlefield/bar/BFControlTeamPanel.h"
#include "war/battlefield/bar/BFInfoPanel.h"
#include "war/battlefield/bar/BFTeamControlButton.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/Battlefield.h"
#include "war/battlefield/panels/BFChatPanel.h"
#include "war/battlefield/panels/BFStrongholdControlPanel.h"
#include "war/battlefield/panels/BFStrongholdPlayerList.h"
#include "war/battlefield/popups/BFFightResultPanel.h"
#include "war/battlefield/popups/BFRankingPanel.h"
#include "wire/battle/strongholdResults.h"
#include "wire/master/DSStuff.h"
#include "wire/master/war.h"
#include "wire/player/guild.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

using BattlefieldCommon::ClientTeamStatus;
using BattlefieldCommon::ServerTeamStatus;

namespace {

constexpr float oneFrame = 1.0f / 50;

// Teams 1 and 2 have leaders, 3 and 4 have none.
class PanelsTest : public WarStoreTest {
 protected:
  // Sets the tables, a pilot and two team slots before any panel exists. Both slots name pilot 70,
  // which is what gives teams 1 and 2 a leader.
  PanelsTest() {
    engine::module<engine::Screen>().resize(1136, 640);
    auto tables = make<DSStuff>();
    engine::fromJson(engine::readFile("devserver/world/warStrongholdList.json").value(),
                     tables->warStrongholdList);
    store->UpdateStuffData(tables);
    store->UpdatePilotInsList(ownUID, {make<PilotInstance>({.UID = 70, .pilotID = 7})});
    store->UpdateTeamSlotList(ownUID, {make<TeamSlot>({.UID = 1, .teamNumber = 1, .pilotUID = 70}),
                                       make<TeamSlot>({.UID = 2, .teamNumber = 2, .pilotUID = 70})});
  }
  // Brings up the map and the drawn panels, then lets them start on what the server has told. The
  // panels and the records must be there before the Init calls, which read both. Stronghold 1
  // begins at 60 points with teams of both countries in it.
  void open(bool preview = false) {
    const auto map = engine.scenes.load("BattlefieldRidge", engine::Scenes::Mode::added);
    while (!map.done()) engine.step(oneFrame);
    ui = engine.templates.instantiate("ui/Root");
    engine.templates.instantiate("battlefield/Camera");
    for (const char* panel :
         {"InfoBar", "ControlBar", "TeamOptions", "Stronghold", "Chat", "FightResult", "Ranking"})
      engine.templates.instantiate(std::string("battlefield/") + panel, ui.get());
    main = Object::make("Controller")->add<MapController>();
    main->prepare(1);
    main->step();
    store->UpdateNationWarFullMapData({region(1, {unit(8, 2), unit(9, 1)})}, {player(8, USH), player(9, PKU)},
                                      {area(1, PKU, 60), area(12, USH, 0)});
    Battlefield::instance->Init(preview);
    BFControlPanel::instance->Init(preview);
    BFInfoPanel::instance->Init(preview);
    steps(0.4f);
  }
  // The records move first and the panels after them, so what is drawn in a frame belongs to the
  // same moment. The controller's own fixed step is empty, so without step() no timer of the
  // records would run.
  void steps(float seconds) {
    for (float passed = 0; passed < seconds; passed += oneFrame) {
      main->step();
      engine.step(oneFrame);
    }
  }

  // Slots are counted from 1 and the buttons from 0; at() makes a wrong slot fail loudly.
  static BFTeamControlButton& button(size_t slot) {
    return *BFControlPanel::instance->teamButtons.at(slot - 1);
  }
  static void tap(const Ref<engine::Button>& button) { button->click(); }
  static void tapTeam(size_t slot) { tap(button(slot).buttonTeam); }
  static bool offersOrders() { return BFControlTeamPanel::instance->isActive(); }

  Ref<Object> ui;
  Ref<MapController> main;
};

TEST_F(PanelsTest, ATeamsCardTellsWhatItDoes) {
  open();
  struct Case {
    ServerTeamStatus status;
    const char *ground, *word;
    bool answers;
  };
  // Of the three, a team under repair alone answers a tap. With 61 seconds to go the card says
  // 01:00, and a strength of 40 fills 0.4 of the bar.
  for (const Case& it : {Case{ServerTeamStatus::Moving, "status_move", "Bar_move", false},
                         Case{ServerTeamStatus::Fighting, "status_attack", "Bar_attack", false},
                         Case{ServerTeamStatus::Repairing, "status_repair", "Bar_repair", true}}) {
    SCOPED_TRACE(it.ground);
    pushTeam(1, it.status, 1, 61, 40);
    steps(oneFrame);
    EXPECT_EQ(*button(1).spriteButtonBG->sprite, it.ground);
    EXPECT_EQ(*button(1).spriteTeamStatus->sprite, it.word);
    EXPECT_EQ(button(1).buttonTeam->isEnabled(), it.answers);
    EXPECT_EQ(*button(1).labelTime->text, "01:00") << "the running second is taken off";
    EXPECT_FLOAT_EQ(button(1).sliderTeamHP->value, 0.4f);
  }
  EXPECT_EQ(*button(2).spriteButtonBG->sprite, "status_ready");
  EXPECT_FALSE(button(3).buttonTeam->isEnabled()) << "nobody leads it";
}

TEST_F(PanelsTest, ASlotThatGainsATeamShowsItsStrength) {
  open();
  EXPECT_FALSE(button(3).sliderTeamHP->isActive());
  // The slot has no leader, so its bar was hidden. The server's word that a team marches is enough
  // to bring it up, without waiting for a frame.
  pushTeam(3, ServerTeamStatus::Moving, 1, 10);
  EXPECT_TRUE(button(3).sliderTeamHP->isActive());
}

TEST_F(PanelsTest, ARepairedTeamIsWhole) {
  open();
  pushTeam(1, ServerTeamStatus::Repairing, 1, 1, 0);
  steps(oneFrame);
  EXPECT_FLOAT_EQ(button(1).sliderTeamHP->value, 0);
  // No new message arrives here: the card has to conclude from the clock alone that the repair is
  // done, although the last report still says 0.
  clock.advance(engine::TimeSpan(0, 0, 2));
  steps(oneFrame);
  EXPECT_TRUE(button(1).canSelected());
  EXPECT_FLOAT_EQ(button(1).sliderTeamHP->value, 1);
}

TEST_F(PanelsTest, OrdersFitWhereTheTeamStands) {
  open();
  const auto& orders = *BFControlTeamPanel::instance;
  EXPECT_TRUE(offersOrders()) << "the first team is chosen at the start";
  EXPECT_TRUE(orders.setDeploy->isActive());
  EXPECT_FALSE(orders.setOrders->isActive());
  // The time of this fight is already over, so the team stands in stronghold 1 and waits. It gets
  // the orders for a team on the field, where team 1, not sent out yet, can only be deployed.
  pushTeam(2, ServerTeamStatus::Fighting, 1, -1);
  tapTeam(2);
  EXPECT_FALSE(orders.setDeploy->isActive());
  EXPECT_TRUE(orders.setOrders->isActive());
  EXPECT_FALSE(button(1).selectedGO->isActive()) << "one at a time";
}

TEST_F(PanelsTest, OrdersWaitForTheBattle) {
  // The stages are set before the panels open, so they start in the time of preparation and have
  // to notice its end by themselves.
  setStages(now + 5);
  open();
  tapTeam(1);
  const auto& deploy = BFControlTeamPanel::instance->buttonDeploy;
  EXPECT_FALSE(deploy->isEnabled());
  EXPECT_EQ(*BFInfoPanel::instance->labelTime->text, "00:04");
  EXPECT_TRUE(BFInfoPanel::instance->setPrepare->isActive());
  // The clock jumps past the start without frames in between; the two frames after it are all the
  // panels get to catch up.
  clock.advance(engine::TimeSpan(0, 0, 6));
  steps(2 * oneFrame);
  EXPECT_TRUE(deploy->isEnabled());
  EXPECT_TRUE(BFInfoPanel::instance->setBattle->isActive());
}

TEST_F(PanelsTest, ASecondTapEndsTheChoiceOfATargetAndElseNothing) {
  open();
  // The first team is chosen from the start, so this is a second tap on it. It changes nothing as
  // long as no target is being chosen.
  tapTeam(1);
  EXPECT_TRUE(offersOrders()) << "it was chosen already";
  tap(BFControlTeamPanel::instance->buttonDeploy);
  EXPECT_TRUE(main->isChoosingTarget());
  EXPECT_TRUE(BFControlTeamPanel::instance->setHint->isActive()) << "what to touch now";
  // Now the same tap gives up both the choice of a target and the choice of the team.
  tapTeam(1);
  EXPECT_FALSE(main->isChoosingTarget());
  EXPECT_FALSE(offersOrders());
}

TEST_F(PanelsTest, ABeatenTeamTakesNoMoreOrders) {
  open();
  pushTeam(1, ServerTeamStatus::Fighting, 1, -1);
  EXPECT_TRUE(offersOrders());
  // The change from fighting to repairing takes the selection away, while the news of the fight
  // before it left the selection alone.
  pushTeam(1, ServerTeamStatus::Repairing, 1, 100, 0);
  EXPECT_FALSE(offersOrders());
  EXPECT_FALSE(button(1).selectedGO->isActive());
}

TEST_F(PanelsTest, AutoModeEndsWhenTheTeamCannotGoOn) {
  open();
  pushTeam(1, ServerTeamStatus::Fighting, 1, -1);
  // Team 2 is chosen in between so that the tap in begin() really selects team 1 and is not a
  // repeated one.
  tapTeam(2);
  const auto& sign = *button(1).setAuto;
  const auto begin = [&] {
    tapTeam(1);
    tap(BFControlTeamPanel::instance->buttonAuto);
    EXPECT_TRUE(sign.isActive());
  };
  using Reply = CBHandleWorldWarFunctionResult::ReplyType;
  // The reply names the kind of request and a code but no team, so each team in auto mode has to
  // tell from its own state whether it is meant.
  const auto answer = [](int32_t code) {
    NetworkManager::RequestWorldWarActionReplyEvent(Reply::StartStrongholdBattle, code);
  };
  begin();
  answer(5);
  EXPECT_TRUE(sign.isActive()) << "somebody else's order was refused";
  // A refusal counts for this team once it has sent an attack of its own. Before that, code 5
  // leaves auto mode on; after an attack the same code ends it, while code 9 lets it go on to the
  // next try.
  steps(0.6f);  // by then it has attacked
  answer(9);
  EXPECT_TRUE(sign.isActive()) << "it still fights, and will try again";
  steps(0.6f);
  answer(5);
  EXPECT_FALSE(sign.isActive());
  begin();
  // The other ways out follow, each after a new begin(): a beaten team, the player's own button,
  // and a fault of the server while an order is out.
  pushTeam(1, ServerTeamStatus::Repairing, 1, 100, 0);
  EXPECT_FALSE(sign.isActive());
  pushTeam(1, ServerTeamStatus::Fighting, 1, -1);
  begin();
  tap(button(1).buttonCancelAuto);
  EXPECT_FALSE(sign.isActive());
  begin();
  steps(0.6f);
  NetworkManager::errorReplyEvent(1, "The server has a fault.");
  EXPECT_FALSE(sign.isActive()) << "the player sees that it waits for him";
}

TEST_F(PanelsTest, WhoOnlyLooksOnHasNoTeamsAndNoFigures) {
  open(true);
  EXPECT_FALSE(BFControlPanel::instance->setTeamContorl->isActive());
  EXPECT_FALSE(BFControlPanel::instance->setChatControl->isActive());
  EXPECT_TRUE(BFControlPanel::instance->buttonBack->isActive());
  EXPECT_EQ(*BFInfoPanel::instance->labelTime->text, "--:--");
  EXPECT_EQ(*BFInfoPanel::instance->labelPKUNum->text, "---");
  // The five are 1, 2, 3, 4 and 6, which the table gives to PKU. Teams and time stay hidden in a
  // preview even though the store knows them.
  EXPECT_EQ(*BFInfoPanel::instance->labelPKUOwn->text, "5") << "whose strongholds they are can be seen";
}

// --- a stronghold ---

class StrongholdPanelTest : public PanelsTest {
 protected:
  // Opens the panel over a stronghold, which sits in the map's list one place before its number,
  // and counts how often the panel reports that it has closed.
  void openStronghold(int32_t id) {
    open();
    panel().Show(false, Battlefield::instance->strongholds.at(static_cast<size_t>(id - 1)),
                 [this] { ++closed; });
    steps(0.4f);
  }
  static BFStrongholdControlPanel& panel() { return *BFStrongholdControlPanel::instance; }
  static size_t listed(const Ref<BFStrongholdPlayerList>& list) { return list->contents().size(); }

  int closed = 0;
};

TEST_F(StrongholdPanelTest, TheBarShowsWhoHoldsMost) {
  openStronghold(1);
  struct Case {
    int32_t points;
    const char *end, *glow;
  };
  // The limits from both sides: 70 is red and 69 is neutral, 30 is neutral and 29 is blue. An
  // empty glow in the table means that the glow must be hidden.
  for (const Case& it : {Case{70, "Top_light_red", "Top_light_glow_red"}, Case{69, "Top_light", ""},
                         Case{30, "Top_light", ""}, Case{29, "Top_light_blue", "Top_light_glow_blue"}}) {
    SCOPED_TRACE(it.points);
    store->UpdateStrongholdAreaDataList({area(1, PKU, it.points)});
    EXPECT_EQ(*panel().spriteBarTop->sprite, it.end);
    EXPECT_EQ(panel().spriteTopGlow->isActive(), *it.glow != 0);
    EXPECT_FLOAT_EQ(panel().sliderPoint->value, static_cast<float>(it.points) / 100);
  }
  // The panel was opened at 60 points and 29 have remained, a gain for USH, so the blue side glows
  // for about ten seconds.
  EXPECT_TRUE(panel().setBlueBallGlow->isActive()) << "fewer than when it was opened";
  steps(10.1f);
  EXPECT_FALSE(panel().setBlueBallGlow->isActive());
}

TEST_F(StrongholdPanelTest, ItsPagesLeadBackAndOut) {
  openStronghold(1);
  tap(panel().buttonDeploy);
  // A tap during the change of pages must neither close the panel nor turn it back, or the new
  // page would arrive in a panel that has gone.
  tap(panel().buttonBG);
  EXPECT_EQ(closed, 0) << "the page is still on its way";
  steps(1);
  EXPECT_TRUE(panel().setTeam->isActive());
  EXPECT_TRUE(panel().teamButtons[0]->buttonTeam->isEnabled());
  EXPECT_FALSE(panel().teamButtons[2]->buttonTeam->isEnabled()) << "nobody leads it";
  pushTeam(1, ServerTeamStatus::Moving, 1, 10);
  EXPECT_FALSE(panel().teamButtons[0]->buttonTeam->isEnabled()) << "it is on its way there";
  // Searched among inactive objects as well, so the label is found whatever the page shows at the
  // time.
  const auto question = panel().setDeploy->componentInChildren<engine::Label>(true);
  EXPECT_EQ(*question->text, Localize::Get("[BF_DEPLOY]"));
  // Now both teams that have a leader are on their way to this stronghold and none is left to
  // send, so the question gives way to an explanation.
  pushTeam(2, ServerTeamStatus::Moving, 1, 10);
  EXPECT_EQ(*question->text, Localize::Get("[BF_DEPLOY_NONE]")) << "he learns why all cards are covered";
  // The way out goes through the pages: the first tap leads back to the control page, and the
  // second one closes the panel and calls back once.
  tap(panel().buttonBG);
  steps(1);
  EXPECT_TRUE(panel().setControl->isActive());
  EXPECT_FALSE(panel().setTeam->isActive());
  tap(panel().buttonBG);
  steps(1);
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(panel().isShow);
}

TEST_F(StrongholdPanelTest, PlayersStandWithTheirNationUntilTheyLeave) {
  openStronghold(1);
  EXPECT_EQ(listed(panel().listRed), 1u);
  EXPECT_EQ(listed(panel().listBlue), 1u);
  EXPECT_EQ(panel().listBlue->contents().front().teamNum, 2);
  // Player 8 has no team left here and one leaving for 2. Those on their way out do not count, so
  // he drops from the list while 9 stays.
  store->UpdateStrongholdPopulationList({region(1, {unit(9, 1), unit(8, 0, 2)})});
  EXPECT_EQ(listed(panel().listBlue), 0u);
  EXPECT_EQ(listed(panel().listRed), 1u);
}

TEST_F(StrongholdPanelTest, TheWarMayEndWhileAPageOpens) {
  openStronghold(1);
  // Moments before, during and after the change of pages. The panel is hidden at each, and a step
  // of the change that was still to come must not switch the team page on afterwards.
  for (const float moment : {0.02f, 0.1f, 0.16f, 0.2f, 0.26f, 0.4f}) {
    SCOPED_TRACE(moment);
    panel().Show(false, Battlefield::instance->strongholds.front(), nullptr);
    steps(0.4f);
    tap(panel().buttonDeploy);
    steps(moment);
    // What counts is the page's own switch at the moment of hiding. It may be on or off by then,
    // but it has to stay as it was.
    const bool isThere = panel().setTeam->isActiveSelf();
    panel().Hide();
    steps(1);
    EXPECT_FALSE(panel().isShow);
    EXPECT_EQ(panel().setTeam->isActiveSelf(), isThere) << "no page for a stronghold that is gone";
  }
}

TEST_F(StrongholdPanelTest, ATeamThatWasRepairedMeanwhileIsWholeHereToo) {
  open();
  pushTeam(1, ServerTeamStatus::Repairing, 1, 1, 0);
  // The repair ends while this panel is closed, so it cannot have seen it happen. On opening it
  // must not fall back on the 0 of the last report.
  clock.advance(engine::TimeSpan(0, 0, 2));
  steps(oneFrame);
  panel().Show(false, Battlefield::instance->strongholds.front(), nullptr);
  EXPECT_FLOAT_EQ(panel().teamButtons.front()->sliderTeamHP->value, 1);
}

TEST_F(StrongholdPanelTest, TheStartOfTheBattleDoesNotInterruptIt) {
  setStages(now + 5);
  openStronghold(1);
  // Drops the team that was chosen at the start. Otherwise its orders could be on show for that
  // reason, and the last check would say nothing about the start of the battle.
  main->CancelTeamControl();
  EXPECT_FALSE(panel().buttonDeploy->isEnabled());
  clock.advance(engine::TimeSpan(0, 0, 6));
  steps(2 * oneFrame);
  EXPECT_TRUE(panel().buttonDeploy->isEnabled());
  EXPECT_FALSE(offersOrders()) << "over the stronghold";
}

// --- results ---

TEST_F(PanelsTest, AResultIsToldOnceWhetherSkippedOrNot) {
  open();
  const auto report = make<StrongholdSingleBattleReport>({.attackerName = "I", .defenderName = "He"});
  // The callback is what lets the caller go on, so it must come once on either way: after about
  // three seconds when left alone, and well under one after a tap.
  auto& result = *BFFightResultPanel::instance;
  int told = 0;
  for (const bool skips : {false, true}) {
    result.Show(!skips, 10, report, [&] { ++told; });
    EXPECT_EQ(result.setWin->isActive(), !skips);
    if (skips) {
      tap(result.FullScreenBtn);
      steps(0.1f);
      tap(result.FullScreenBtn);  // does not begin the end anew
      steps(0.6f);
    } else {
      steps(2.5f);
      EXPECT_EQ(told, 0);
      steps(1);
    }
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(result.isShowing);
    told = 0;
  }
}

TEST_F(PanelsTest, TheRankingGoesByScore) {
  open();
  auto& ranking = *BFRankingPanel::instance;
  const auto places = [&] { return ranking.gridRanking->Data().size(); };
  ranking.Show(false);
  // Without a ranking from the server the player is told that he is beyond the places listed.
  EXPECT_EQ(*ranking.labelSelfRanking->text, "30+");
  EXPECT_EQ(*ranking.spriteRedResult->sprite, "") << "nobody has won yet";
  store->UpdateStrongholdPlayerInfoList({player(ownUID, PKU)});
  // The lists arrive unsorted and belong together by index. Player 5 leads with 99 but is unknown
  // to the store, so he is dropped before places are given: 8 with 30 is first, the player with 20
  // second and 9 with 10 third.
  store->UpdateStrongholdRanking(
      make<ResponseSHCB_Ranking>({.acctIDList = {ownUID, 8, 5, 9}, .scoreList = {20, 30, 99, 10}}));
  store->UpdateStrongholdBattleResult(make<StrongholdBattleResult>({.instance = 2, .winner = USH}));
  ranking.Show(true);
  EXPECT_EQ(*ranking.labelSelfRanking->text, "2.") << "whoever has left has no place";
  EXPECT_EQ(places(), 3);
  EXPECT_EQ(*ranking.spriteRedResult->sprite, "battle_lose");
  EXPECT_EQ(*ranking.spriteBlueResult->sprite, "battle_win");
}

// --- the chat ---

TEST_F(PanelsTest, LinesCountUntilThePlayerHasSeenThem) {
  open();
  const auto say = [&](const char* words) {
    store->UpdateStrongholdMsgData(make<ChannelMsg>({.channelMsgList = {make<ChatMsg>({"He", words})}}));
  };
  const auto& bar = *BFControlPanel::instance;
  say("one");
  say("two");
  EXPECT_EQ(*bar.labelUnReadedNum->text, "2");
  tap(bar.buttonChatRoom);
  // Said while the chat is opening. It joins the two earlier lines in the list, which were kept
  // although the chat was closed, and does not count as unread.
  say("three");
  EXPECT_EQ(BFChatPanel::instance->dragChat->Data().size(), 3);
  steps(0.5f);
  tap(BFChatPanel::instance->ButtonClose);
  steps(0.5f);
  EXPECT_TRUE(bar.buttonChatRoom->isActive());
  EXPECT_EQ(*bar.labelUnReadedNum->text, "");
}

TEST_F(PanelsTest, TheChatTellsOfThePlayersFights) {
  open();
  const auto& chat = *BFChatPanel::instance;
  const auto shown = [&] { return chat.dragRecord->object().componentsInChildren<OneChat>().size(); };
  const auto fight = make<ResponseSHCB_LocalAreaBattleResult>({.bWin = true, .team = 1, .areaID = 3});
  // The first fight is reported before the chat has been opened and must be kept until the page of
  // records is shown. The defence arrives with the page open and has to appear at once.
  NetworkManager::RequestLocalAreaBattleResultEvent(fight);
  tap(BFControlPanel::instance->buttonChatRoom);
  tap(chat.buttonRecord);
  EXPECT_EQ(shown(), 1);
  NetworkManager::LocalAreaDefendResultEvent(fight);
  EXPECT_EQ(shown(), 2);
}

}  // namespace
