// What the screens of expeditions tell of them.
#include "battle/view/banners/BannerFrame.h"
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "engine/system/files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "net/JSONPacketRouter.h"
#include "rewards/items/ItemDetailPanel.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/war/ExpeditionCommon.h"
#include "rules/war/NationWarCommon.h"
#include "tests/quests/HubTest.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "war/expeditions/ExpedNorDetail.h"
#include "war/expeditions/ExpedWarDetail.h"
#include "war/expeditions/ExpeditionEndEffect.h"
#include "war/expeditions/ExpeditionPanel.h"
#include "war/expeditions/ExpeditionResult.h"
#include "war/expeditions/ExpeditionResultPanel.h"
#include "war/expeditions/HomeReports.h"
#include "war/expeditions/NorExpeditionResultPanel.h"
#include "war/expeditions/OneExpediMission.h"
#include "war/nation/map/AreaSelectedPanel.h"
#include "war/nation/map/OneAreaSelect.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/war.h"
#include "wire/master/expeditions.h"
#include "wire/master/parts.h"
#include "wire/master/shop.h"

#include <gmock/gmock.h>

namespace {

using Rules = NationWarCommon;

// Gives each test a camera, the real Japanese texts and a player of PKU whose war has region 6
// open. Tests change the store first and create the screen afterwards, then run frames so that it
// can catch up.
class ExpeditionScreens : public HubTest {
 protected:
  // Taken once, so that finish times in a test are measured from the same moment even after the
  // clock was advanced.
  const int64_t now = engine::utcNow().toUnixSeconds();
  Object& camera = *root->find("Camera");
  // Points at the row in the store's table, so a change to that table's row may show here too.
  const Ptr<WarExpedition> raid = store->GetWarExpeditionDSList().first(&WarExpedition::ID, 4);  // 5 battles

  ExpeditionScreens() {
    Object::make("texts")->add<Localize>();
    Localization::LoadCSV(*engine::readFile(CONTENT_DIR "/tables/CSVJP/Localization.csv"));
    store->UpdateWarParticipantList(make<WarParticipantList>({.country = Rules::PKU}));
    store->UpdateWarWorldInfo(make<WarWorldInfo>({.warRegionList = {6}}));
  }
  // The texts are static and would otherwise still be loaded in the next test.
  ~ExpeditionScreens() override { Localization::Clear(); }

  static std::string text(const Ref<engine::Label>& label) { return *label->text; }
};

// Uses one row twice, first for a raid and then for a normal expedition, since rows of a list are
// reused and must not keep the labels of their former content.
TEST_F(ExpeditionScreens, ARowForgetsWhatItHasShownBefore) {
  store->UpdateExpeditionDataList(make<ExpeditionDataList>({{make<ExpeditionData>(
      {.UID = 1, .expeditionID = 4, .pendingPVPCount = 5, .teamslotNumber = 3, .finishTime = now})}}));
  store->UpdateNormalSaveList(
      ownUID, List<NormalExpeditionData>{make<NormalExpeditionData>(
                  {.UID = 2, .ExpeditionID = 1, .FinishTime = now + 60, .TeamID = 2, .Status = 1})});
  const auto row = OneExpediMission::Create(camera);
  row->Setup(make<Expedition>({raid, nullptr}));
  // The finish time is already now, so the 9000 seconds shown come from the five pending battles,
  // 1800 for each.
  EXPECT_EQ(text(row->BattleTimeLabel2), "02:30:00");
  const auto walk = store->GetExpeditionDSList().first(&ExpeditionDS::ID, 1);
  row->Setup(make<Expedition>({nullptr, walk}));
  EXPECT_EQ(text(row->BattleTimeLabel2), "00:01:00");
  EXPECT_EQ(text(row->BattleTimeCation2), "Team 2 is away");
  // The walk was to finish at now + 60, and this minute brings the clock there. The frame lets the
  // row notice it.
  clock.advance(engine::TimeSpan(0, 1, 0));
  frames(1);
  // Joining both labels checks two things at once: the time is back to dashes and the caption is
  // empty.
  EXPECT_EQ(text(row->BattleTimeLabel2) + text(row->BattleTimeCation2), "--:--:--");
}

TEST_F(ExpeditionScreens, RequirementsThatATeamFailsAreRed) {
  // Only the leader's level is set. The condition for power stays at its default, which is why it
  // reads as "any", yet both lines are red because both flags are passed as failed.
  const ExpeditionDS row{.CondLeaderLV = 5};
  EXPECT_EQ(ExpedNorDetail::getReqStr(ExpeditionCommon::PilotLV | ExpeditionCommon::TeamPower, row),
            "[FF5D4A]Leader: level 5 or higher[-]\n[FF5D4A]Team power: any[-]\n\n\n");
}

// It can be called back.
TEST_F(ExpeditionScreens, ATeamIsShownAfterItsChapterHasClosed) {
  // Builds a new panel for each count, so that no place is left from an earlier one. The answer to
  // the refresh is played in by hand, with an empty body, and the places are counted one frame
  // later.
  const auto places = [&] {
    const auto panel = ExpeditionPanel::Create(camera);
    frames(1);
    JSONPacketRouter::Instance()->HandleJSONPacket(
        make<JSONPacket>({.FuncName = "RespondRefreshExpedition", .JSONString = "{}"}));
    frames(1);
    return panel->areaSelectPanel->object().componentsInChildren<OneAreaSelect>().size();
  };
  // Replaces the whole save list, so the two calls below differ in the status of expedition 4
  // alone: with 0 its place is gone, with 1 it is there because the team is still out.
  const auto distressCall = [&](int32_t status) {  // at 23 o'clock it closes
    store->UpdateNormalSaveList(ownUID, List<NormalExpeditionData>{make<NormalExpeditionData>(
                                            {.UID = 4, .ExpeditionID = 4, .TeamID = 2, .Status = status})});
  };
  distressCall(0);
  EXPECT_EQ(places(), 2) << "normal expeditions, and the war's";
  distressCall(1);
  EXPECT_EQ(places(), 3);
  // Moves every ID away, so a lookup by the old chapter ID finds nothing. The place of the team
  // must not depend on that row.
  for (const auto& chapter : store->GetExpeditionChapterDSList()) chapter->ID += 100;  // the rows are missing
  EXPECT_EQ(places(), 3);
}

TEST_F(ExpeditionScreens, AnyNumberMakesAGroup) {
  // Zone 6 is the region that the constructor put into the war. The count is taken from a new
  // panel each time, after the table may have changed.
  const auto listed = [&] {
    const auto panel = ExpeditionPanel::Create(camera);
    panel->chooseZone(6);
    frames(2);
    return panel->questSelectPanel->Data().size();
  };
  const int all = listed();
  EXPECT_GT(all, 1);
  // Copied before the loop because raid is itself one of the rows. Comparing with raid->groupID
  // would compare with 0 as soon as its own row was changed, and the rest of the group would be
  // missed.
  const int32_t group = raid->groupID;
  for (const auto& row : store->GetWarExpeditionDSList())
    if (row->groupID == group) row->groupID = 0;
  // Group 0 must be treated as a group like the others, so the list stays as long as before.
  EXPECT_EQ(listed(), all);
}

TEST_F(ExpeditionScreens, AReportTellsWhatBothNationsHaveOfIt) {
  const auto ended = make<ExpeditionData>(
      {.UID = 1, .country = Rules::PKU, .expeditionID = 4, .winCount = 3, .teamslotNumber = 7});
  // The result is looked up when the panel is set up, so the test opens a second panel after the
  // result has arrived.
  const auto open = [&] {
    const auto panel = ExpeditionResultPanel::Create(camera);
    panel->Setup(ended);
    return panel;
  };
  // Without a result there is nothing to play, and a hidden button would leave the player stuck on
  // the screen.
  EXPECT_TRUE(open()->result->CloseButton->object().isActive()) << "although its result is missing";
  store->UpdateExpeditionResult(make<ResponseWarExpeditionResult>(
      {.expeditionUID = 1, .bWin = true, .VPAdd = 40, .enemyVPDeduct = 25, .contriPtsAdd = 7}));
  const auto panel = open();
  // Two labels in one text: 3 battles won and 2 lost, the latter being the raid's 5 battles less
  // the 3 wins.
  EXPECT_EQ(text(panel->winLabel) + text(panel->loseLabel), "32");
  EXPECT_EQ(text(panel->PKUPointLabel) + text(panel->USHPointLabel), "+40-25");
  EXPECT_EQ(text(panel->ContriLabel), "7");
  // With a result the button stays hidden at first and appears once the screen has had time to
  // play it.
  EXPECT_FALSE(panel->result->CloseButton->object().isActive());
  frames(200);
  EXPECT_TRUE(panel->result->CloseButton->object().isActive());
}

TEST_F(ExpeditionScreens, AnItemIsToldOfInAWindowOverTheScreen) {
  store->UpdateNormalSaveList(
      ownUID, List<NormalExpeditionData>{make<NormalExpeditionData>({.UID = 1, .ExpeditionID = 1})});
  const auto panel = ExpeditionPanel::Create(camera);
  frames(1);
  JSONPacketRouter::Instance()->HandleJSONPacket(
      make<JSONPacket>({.FuncName = "RespondRefreshExpedition", .JSONString = "{}"}));
  const auto icon = panel->rewardSelectPanel->object().componentInChildren<ButtonGiftItem>();
  ASSERT_EQ(icon->gData->type, GiftRelatedStaticFunc::StackItem);
  // Long-presses the icon and tells, after enough frames for a change of screen, whether the
  // expedition panel is still active behind what has opened.
  const auto isThereBehind = [&] {
    icon->onLongPressCB();
    frames(40);
    return panel->object().isActive();
  };
  EXPECT_TRUE(isThereBehind());
  // The same icon now stands for a weapon, whose details take the place of the panel instead of
  // lying over it. Any row will do, so the first of the table is taken.
  icon->setGdata(GiftRelatedStaticFunc::Weapon, store->GetWeaponDataList().begin()->get()->ID, 1);
  EXPECT_FALSE(isThereBehind());
}

// To the workshop or a quest, where the map would lie above them.
TEST_F(ExpeditionScreens, WhoeverGoesOnFromAnItemLeavesTheWarsMap) {
  const auto zone = AreaSelectedPanel::Create(camera);
  const auto panel = ExpeditionPanel::Create(camera);
  panel->chooseZone(6);
  frames(2);
  const auto icon = panel->rewardSelectPanel->object().componentInChildren<ButtonGiftItem>();
  icon->setGdata(GiftRelatedStaticFunc::StackItem, store->GetItemDataList().begin()->get()->ID, 1);
  icon->onLongPressCB();
  // Triggers the change of panel directly, so the test needs no particular button of the item
  // window.
  ItemDetailPanel::instance->getActionHandle()->Trigger(ItemDetailPanel::ChangePanel);
  frames(60);
  // Both references become empty when their screens are destroyed, so this fails if either of them
  // is left.
  EXPECT_FALSE(panel || zone);
}

TEST_F(ExpeditionScreens, ABannerThatWasTappedAwayIsHidden) {
  const auto banner = ExpeditionEndEffect::Create(camera);
  std::string heard;
  // The callback must wait for the tap: it is set before the frames run, and heard is checked only
  // after the quit.
  ExpeditionEndEffect::ShowEffectLCB(false, false)->SetCB_End([&] { heard += "read "; });
  frames(60);
  EXPECT_EQ(text(banner->labelWinHeader), "ALL UNITS RETREAT");
  ExpeditionEndEffect::GOnQuitClick();
  frames(2);
  EXPECT_EQ(heard, "read ");
  EXPECT_EQ(text(banner->labelWinHeader), "");
  EXPECT_FALSE(banner->frame->object().isActive());
}

// The callbacks write into one text, so its order shows both who was told and when. Each block
// below adds reports and then reads them one by one.
TEST_F(ExpeditionScreens, ReportsComeOneAfterTheOther) {
  std::string heard;
  // The word is captured by value because the parameter is gone once hear returns, while the
  // callback may run many frames later.
  const auto hear = [&](const LCB& report, const char* what) {
    report->SetCB_End([&heard, what] { heard += what; }, true);
  };
  // Dismisses the banner, waits for the result screen and closes it. The screen is a reference to
  // the static instance, so it is looked at only after the frames, when the new one exists. A
  // failed assertion leaves just this lambda.
  const auto read = [&](auto& screen) {  // the next one
    frames(60);
    ExpeditionEndEffect::GOnQuitClick();
    frames(600);
    ASSERT_TRUE(screen) << heard;
    screen->result->CloseButton->click();
    frames(5);
  };
  hear(HomeReports::PlayExpeditionReport(camera, {}), "none ");
  hear(HomeReports::PlayExpeditionReport(camera, {{.expeditionID = 1}, {.expeditionID = 2}}), "both ");
  // No frame has run yet, so an empty list must end at once and still call a callback that is set
  // after its end.
  EXPECT_EQ(heard, "none ");
  read(NorExpeditionResultPanel::instance);
  // One of two reports is read, so the one callback for both has to wait for the second.
  EXPECT_EQ(heard, "none ");
  read(NorExpeditionResultPanel::instance);
  EXPECT_EQ(heard, "none both ");
  hear(HomeReports::PlayExpeditionReport(camera, {{.expeditionID = 1}}), "first ");
  hear(HomeReports::PlayExpeditionReport(camera, {{.expeditionID = 2}}), "second ");
  read(NorExpeditionResultPanel::instance);
  // The first of the two separate requests has been read, but nobody is told yet. The exchange
  // empties the text, so the next check sees only what came after.
  EXPECT_EQ(std::exchange(heard, ""), "none both ");
  read(NorExpeditionResultPanel::instance);
  EXPECT_EQ(std::exchange(heard, ""), "first second ");  // for each who waits

  const auto ended = make<ExpeditionData>(
      {.UID = 1, .country = Rules::PKU, .expeditionID = 4, .teamslotNumber = 7, .finish = 1});
  store->UpdateExpeditionDataList(make<ExpeditionDataList>({{ended}}));
  store->UpdateExpeditionResult(make<ResponseWarExpeditionResult>({.expeditionUID = 1}));
  // The raid is stored as finished and with its result before this call, so the report has both to
  // show.
  hear(HomeReports::GenerateExpeditionReport(camera, ended), "once ");
  read(ExpeditionResultPanel::instance);
  hear(HomeReports::OnExpeditionReportRead(camera), "again ");
  read(ExpeditionResultPanel::instance);
  // This time no screen is read. The word can only be heard if the call finds no report left and
  // ends at once.
  hear(HomeReports::OnExpeditionReportRead(camera), "no more ");
  EXPECT_EQ(heard, "once again no more ");
}

}  // namespace
