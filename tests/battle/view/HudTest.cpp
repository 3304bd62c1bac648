// What a player reads and presses in a battle.
#include "assets/ImageManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/view/details/OneDetailPartIcon.h"
#include "battle/view/details/SetDetailRobot.h"
#include "battle/view/details/SetDetailSummary.h"
#include "battle/view/details/StatusDetailPanel.h"
#include "battle/view/details/StatusIcon.h"
#include "battle/view/hud/ActionPanel.h"
#include "battle/view/hud/BattleAutoPanel.h"
#include "battle/view/hud/BattleContinuePanel.h"
#include "battle/view/hud/BattleMenuPanel.h"
#include "battle/view/hud/ConfirmAttackPanel.h"
#include "battle/view/hud/GroundMark.h"
#include "battle/view/hud/HurtNum.h"
#include "battle/view/hud/HurtNumManager.h"
#include "battle/view/hud/TargetLockManager.h"
#include "battle/view/hud/UnitDetailPanel.h"
#include "battle/view/hud/UnitHPBar.h"
#include "battle/view/hud/UnitHPBarManager.h"
#include "battle/view/hud/UnitInfoPanel.h"
#include "battle/view/hud/UnitStatusBar.h"
#include "battle/view/hud/UnitStatusDisplayManager.h"
#include "battle/view/hud/UnitStatusPanel.h"
#include "battle/view/hud/WeaponButton.h"
#include "battle/view/hud/WeaponDetailPanel.h"
#include "battle/view/hud/attackCards.h"
#include "engine/core/Background.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/view/Collider.h"
#include "tests/assets/offerBundles.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"

namespace {

using Common::Side;
using testing::ElementsAre;

struct Hud : testing::Test {
  BattleBench<> bench{6, 6};

  Unit& own(std::vector<WeaponDSData> weapons = {{.ID = 1}}) {
    return bench.add(Side::Player, 1, 1, armedSheet(weapons));
  }
  Unit& enemy(int x = 3) { return bench.add(Side::Enemy, x, 1, armedSheet({{.ID = 2}})); }
  // A button can be seen and still be deaf to touches, so the collider is asked and not the
  // object.
  static bool takesTouches(const WeaponButton& button) {
    return button.component<engine::Collider>()->isEnabled();
  }
  static int32_t statusLand() {  // the first landform that gives land units a status
    for (const auto& row : DataManager::instance()->GetLandformDataList())
      if (row->StatusID != 0) return row->ID;
    // Throws, for with a landform of no status the test would have nothing to show.
    throw std::logic_error("no landform gives a status");
  }
  // Hidden bars are searched as well, since some tests ask for one that is switched off. Without a
  // bar the result is null, so CreateHPBar has to come first.
  Ref<UnitHPBar> barOf(const Unit& unit) {
    for (const auto& bar : bench.engine.world.findComponents<UnitHPBar>(true))
      if (bar->linkedUnit == &unit) return bar;
    return nullptr;
  }
};

TEST_F(Hud, WeaponsTakeTheirButtonsAndAdditionalPartsShareTheNextOne) {
  Unit& unit =
      own({{.ID = 1}, {.ID = 2, .AdditionalPartID = 5}, {.ID = 3}, {.ID = 4, .AdditionalPartID = 6}});
  ActionPanel& panel = *ActionPanel::instance;
  panel.Show(unit);
  const auto& buttons = panel.buttonWeapons;
  for (const auto& button : buttons) EXPECT_TRUE(button->rootGO->isActiveSelf());
  // Weapons 1 and 3 have the first two buttons to themselves. Weapons 2 and 4 come from additional
  // parts and share the third, which shows how many it holds.
  EXPECT_TRUE(buttons[1]->setNormal->isActiveSelf());
  EXPECT_TRUE(buttons[2]->setAddPart->isActiveSelf());
  EXPECT_EQ(*buttons[2]->labelCount->text, "2");
  EXPECT_FLOAT_EQ(panel.spriteBtnFramework->object().localPosition().x, -95);
}

// The next unit gets its turn before the last one has told its end.
TEST_F(Hud, WhoeverIsOnTurnIsMarked) {
  Unit &last = own(), &next = enemy();
  const auto marks = [](const Unit& unit) { return unit.object().componentsInChildren<GroundMark>().size(); };
  BattleEvent::FireUnitActiveEvent(last);
  // Off its turn a unit has one mark; the second is there only during its turn.
  EXPECT_EQ(marks(last), 2u);
  BattleEvent::FireUnitActiveEvent(next);
  BattleEvent::FireUnitActionCompletedEvent(last);
  // The late end of last takes away only its own second mark; next keeps both.
  EXPECT_EQ(marks(last), 1u);
  EXPECT_EQ(marks(next), 2u);
  BattleEvent::FireUnitActionCompletedEvent(next);
  EXPECT_EQ(marks(next), 1u);
}

TEST_F(Hud, CommandsThatSlideAwayTakeNoTaps) {
  ActionPanel& panel = *ActionPanel::instance;
  panel.Show(own());
  const WeaponButton& weapon = *panel.buttonWeapons[0];
  EXPECT_TRUE(takesTouches(weapon));
  panel.Hide();
  // No frame has run since Hide(): touches are refused from the start of the slide, not from its
  // end.
  EXPECT_FALSE(takesTouches(weapon));
  panel.Show();
  EXPECT_TRUE(takesTouches(weapon));
}

TEST_F(Hud, AWeaponsValuesGoWithTheFingerEvenAfterTheOrder) {
  ActionPanel& panel = *ActionPanel::instance;
  panel.Show(own());
  WeaponButton& weapon = *panel.buttonWeapons[0];
  const Object& values = panel.weaponDetailPanel->object();
  weapon.onPress(true);
  bench.run(0.5f);
  ASSERT_TRUE(values.isActive());
  // The order is given while the finger still lies on the button. Its release comes afterwards and
  // must still close the values.
  panel.ActionConfirmed();
  weapon.onPress(false);
  bench.run(1);
  EXPECT_FALSE(values.isActive());
}

TEST_F(Hud, TheAutoBannerGoesWithTheBattle) {
  BattleAutoPanel& banner = *BattleAutoPanel::instance;
  banner.Show();  // the last fight is over, and the battle not yet
  BattleEvent::FireEndGameEvent();
  bench.run(1);
  EXPECT_FALSE(banner.DisplayGO->isActiveSelf());
}

TEST_F(Hud, AUnitsDetailsShowOnePageAtATime) {
  Unit &mine = own(), &other = enemy();
  UnitDetailPanel& details = *UnitDetailPanel::instance;
  using Page = UnitDetailPanel::pageName;
  // Opened on another page first, so that a page left on from the last time would be found below.
  details.Show(mine, Page::Pilot);
  bench.run(1);
  details.Hide();
  bench.run(1);
  details.Show(other, Page::Summary);
  bench.run(1);
  // The summary is page 0; every other one has to be off.
  for (size_t i = 0; i < details.pages.size(); ++i) EXPECT_EQ(details.pages[i]->isActive(), i == 0) << i;
}

TEST_F(Hud, WhatPlayersCallTheirRobotsIsShownAsItStands) {
  Unit& unit = enemy();
  // Labels read such brackets as a colour. In a name they have to stay readable text, so
  // shownText() must give the name with the brackets.
  unit.unitInfo->uName = "[000000]Zed";
  const auto shows = [&](const engine::Label& label) {
    EXPECT_EQ(label.shownText(), unit.unitInfo->uName) << label.object().name();
  };
  UnitInfoPanel::instance->SetupInfo(&unit);
  shows(*UnitInfoPanel::instance->labelName);
  UnitDetailPanel::instance->Show(unit, UnitDetailPanel::pageName::Summary);
  shows(*UnitDetailPanel::instance->setSummary->labelRobotName);
  ConfirmAttackPanel& cards = *ConfirmAttackPanel::instance;
  for (const auto& card : cards.attackInfo) {
    card->Setup(unit, {}, {});
    shows(*card->labelChar);
  }
  cards.areaAttackInfo->Setup(unit, 0, 1, 1);
  shows(*cards.areaAttackInfo->labelChar);
  cards.healInfo->Setup(unit, 1);
  shows(*cards.healInfo->labelChar);
}

TEST_F(Hud, WhoeverWaitsForSightsIsAnsweredOnce) {
  TargetLockManager& sights = *TargetLockManager::instance;
  Unit &first = enemy(3), &second = enemy(4);
  int answers = 0;
  const auto answer = [&] { ++answers; };
  sights.ShowTargetLocks({}, answer);  // nobody to lock on
  // Even with nobody to lock on, the answer waits for a frame and does not come within the call.
  EXPECT_EQ(answers, 0);
  bench.run(0.1f);
  EXPECT_EQ(answers, 1);

  sights.ShowTargetLocks({&first, &second}, answer);
  bench.run(0.3f);
  // New sights take between 0.3 and 0.8 seconds to answer.
  EXPECT_EQ(answers, 1);
  bench.run(0.5f);
  EXPECT_EQ(answers, 2);

  sights.ShowTargetLocks({&first}, answer);  // which still has its sight
  bench.run(0.1f);
  // Nothing has to appear, so a tenth of a second is enough.
  EXPECT_EQ(answers, 3);

  sights.HideTargetLocks();
  sights.ShowTargetLocks({&first, &second}, answer);
  sights.HideTargetLock(second);  // before it appears
  bench.run(1);
  // The sight taken back must neither hold up the answer nor bring one of its own.
  EXPECT_EQ(answers, 4);
}

TEST_F(Hud, BarsPreviewWhatAnActionWouldLeave) {
  Unit &hurt = enemy(3), &apart = enemy(4);
  setHP(hurt, 800);
  UnitHPBarManager& bars = *UnitHPBarManager::instance;
  for (Unit* unit : {&hurt, &apart}) bars.CreateHPBar(*unit);
  // Three attacks of two hits each make six times the damage.
  const auto preview = [&](bool isHeal, bool isArea, int32_t damage) {
    const auto fight = make<FightSituation>();
    fight->atkTimes = 3;
    fight->atkHitTimes = 2;
    fight->atkDamage = damage;
    fight->atkHit = 85;
    bars.ShowHPChangePreview(isHeal, isArea, {{hurt.uid, fight}});
  };
  const UnitHPBar& bar = *barOf(hurt);
  preview(false, false, 50);
  EXPECT_FLOAT_EQ(bar.sliderYellow->value, 0.8f);
  // 800 - 6 * 50 = 500 of 1000. Yellow keeps the present 0.8, so the gap between them is what
  // would be lost.
  EXPECT_FLOAT_EQ(bar.sliderGreen->value, 0.5f);
  EXPECT_FALSE(bar.labelText->isActive());
  // Bars of units that the action does not touch are hidden for the time of the preview.
  EXPECT_FALSE(barOf(apart)->object().isActiveSelf());

  bars.HideHPChangePreview();
  preview(false, true, 5000);
  // 6 * 5000 is far more than the 800 left; the bar stops at 0 and does not go below. For an area
  // the text shows the chance to hit.
  EXPECT_FLOAT_EQ(bar.sliderGreen->value, 0);
  EXPECT_EQ(*bar.labelText->text, "85%");

  bars.HideHPChangePreview();
  EXPECT_TRUE(barOf(apart)->object().isActiveSelf());
  preview(true, false, 10);
  // 800 + 6 * 10 = 860 of 1000; the text shows the 60 that are gained.
  EXPECT_FLOAT_EQ(bar.sliderBlue->value, 0.86f);
  EXPECT_EQ(*bar.labelText->text, "60");
}

TEST_F(Hud, AFallenEnemysBarServesTheNextUnit) {
  UnitHPBarManager& bars = *UnitHPBarManager::instance;
  Unit& fallen = enemy(3);
  bars.CreateHPBar(fallen);
  const Ref<UnitHPBar> bar = barOf(fallen);
  BattleEvent::FireUnitDestroyEvent(fallen);
  EXPECT_FALSE(bar->object().isActiveSelf());
  Unit& next = enemy(4);
  setHP(next, 250);
  bars.CreateHPBar(next);
  // The same bar as before, taken over from the fallen unit, so it must not keep that one's
  // values.
  EXPECT_EQ(barOf(next), bar);
  EXPECT_FLOAT_EQ(bar->sliderGreen->value, 0.25f);
}

TEST_F(Hud, NumbersAddUpOverAUnitAndOnlyHitsCountForTheFight) {
  Unit& unit = enemy();
  struct : engine::Tracked {
  } ears;
  int32_t counted = 0;
  BattleEvent::HurtNumShowEvent.add(&ears, [&](Unit&, int32_t amount) { counted += amount; });
  HurtNumManager& numbers = *HurtNumManager::instance;
  // The second entry is a miss and adds nothing.
  numbers.ShowNums({{.realDamage = 120}, {.isMiss = true}}, unit, false, false, false);
  bench.run(0.1f);
  numbers.ShowNums({{.realDamage = 80}}, unit, true, false, false);
  numbers.ShowNum(unit, 30, false, false, false, true);  // of a status, in no fight's total
  bench.run(0.6f);
  const auto shown = bench.engine.world.findComponents<HurtNum>();
  ASSERT_EQ(shown.size(), 1u);
  // 120 + 80 + 30: the three calls add up in a single number over the unit.
  EXPECT_EQ(*shown[0]->labelContent->text, "230");
  // 120 + 80: the 30 of the status are shown but not counted.
  EXPECT_EQ(counted, 200);
  bench.run(2);
  EXPECT_TRUE(bench.engine.world.findComponents<HurtNum>().empty());
}

TEST_F(Hud, TheConfirmationShowsWhatIsLeftAndWhoStrikesBack) {
  Unit &attacker = own(), &target = enemy();
  const auto fight = make<FightSituation>();
  fight->atk = &attacker;
  fight->def = &target;
  fight->atkTimes = 1;
  fight->atkHitTimes = 3;
  fight->atkDamage = 400;
  fight->atkHit = 86;
  fight->defWeapon = 0;
  ConfirmAttackPanel& panel = *ConfirmAttackPanel::instance;
  panel.Show(false, false, {{target.uid, fight}});
  const AttackInfoPanel &left = *panel.attackInfo[0], &right = *panel.attackInfo[1];
  EXPECT_EQ(*left.labelHit->text, "86%");
  EXPECT_EQ(*left.labelAtkNum->text, "x 3");
  EXPECT_EQ(*left.labelCurHP->text, "1000");
  // A defWeapon of 0 is no weapon: the target does not strike back, and the attacker above keeps
  // its 1000.
  EXPECT_EQ(*right.labelWeaponName->text, "---");
  // 3 hits of 400 make 1200, more than the 1000 it has, so 0 is left and the damage fills the bar.
  EXPECT_EQ(*right.labelCurHP->text, "0");
  EXPECT_FLOAT_EQ(right.sliderDamageBar->value, 1);
  panel.Hide();
  bench.run(0.5f);
  EXPECT_FALSE(panel.object().isActiveSelf());
}

TEST_F(Hud, StatusesTurnTheirPagesAndCloseUpWhenOneGoes) {
  Unit& unit = own();
  UnitStatusDisplayManager::instance->CreateStatusBar(unit);
  const Ref<UnitStatusBar> bar = bench.engine.world.findComponent<UnitStatusBar>();
  const auto shown = [&] {
    std::vector<int32_t> ids;
    for (const auto& icon : bar->gridIcons->object().componentsInChildren<StatusIcon>())
      ids.push_back(icon->statusID());
    return ids;
  };
  for (const int32_t id : {1, 2, 3, 5, 6}) unit.AddAbnormalStatus(id, 0, "", "", "");
  // Four statuses fill a page, so 6 stands alone on the second. The page is turned only if the bar
  // is not there already.
  if (shown().size() > 1) bar->UpdateStatusDisplay();  // to the second page
  ASSERT_THAT(shown(), ElementsAre(6));
  unit.RemoveStatus(Common::StatusCategory::Abnormal, 6, true);  // the only one on its page
  // The empty second page gives way to the first at once, with no further turn.
  EXPECT_THAT(shown(), ElementsAre(1, 2, 3, 5));
}

// The panel that an icon stands in can be closed while the mouse lies on it.
TEST_F(Hud, SignsComeOutOfTheDownloadedAtlasWhereThereIsOne) {
  const auto downloaded = engine::Atlas::make(engine::Texture::make(engine::Image(4, 4)), {});
  ImageManager::Instance()->skillStatusIconAtlas = downloaded;
  const auto icon = StatusIcon::Create(*Object::make("Bar"), false);
  icon->Setup(9, 30);
  EXPECT_EQ(*icon->spriteIcon1->atlas, downloaded);
  // ImageManager is shared, so the atlas is taken out again before the next test.
  ImageManager::Instance()->skillStatusIconAtlas = nullptr;
}

TEST_F(Hud, AStatusIsToldOfOnlyAsLongAsItsIconIsThere) {
  Unit& unit = own();
  // The first row of the table, so that the test depends on no particular ID.
  unit.AddAbnormalStatus((*DataManager::instance()->GetStatusDataList().begin())->ID, 4, "", "", "");
  UnitStatusPanel::instance->Show(unit.Get_statusList());
  bench.run(0.5f);
  UnitStatusPanel::instance->gridStatus->object().componentInChildren<StatusIcon>()->onHover(true);
  EXPECT_TRUE(StatusDetailPanel::instance->isActive());
  // No onHover(false) comes before this: closing the panel has to close the details on its own.
  UnitStatusPanel::instance->OnClick();
  EXPECT_FALSE(StatusDetailPanel::instance->isActive());
}

TEST_F(Hud, TheContinuesPriceStandsTogetherInTheMiddle) {
  BattleContinuePanel& offer = *BattleContinuePanel::instance;
  offer.Show();
  bench.run(0.5f);
  // A part's position is its left edge, so the row spans from the first one's x to the last one's
  // x plus width.
  const float left = offer.priceRow.front()->object().localPosition().x;
  float right = left;
  for (const auto& part : offer.priceRow) {
    const float x = part->object().localPosition().x;
    EXPECT_GE(x, right - 1) << part->object().name() << " covers the one before";
    EXPECT_LE(x, right + 10) << part->object().name() << " stands apart";
    right = x + static_cast<float>(*part->width);
  }
  // The row reaches as far to the left of 0 as to the right.
  EXPECT_NEAR(-left, right, 1);
}

TEST_F(Hud, ATileWithoutStatusShowsNone) {
  own();
  const StatusIcon& status = *BattleMenuPanel::instance->landformStatus;
  bench.tile(0, 0).UpdateType(statusLand());
  BattleEvent::FireTileNodeClickedEvent(bench.tile(0, 0));
  EXPECT_TRUE(status.object().isActiveSelf());
  // Tile 1,0 gives no status, so the icon of the tile before has to go.
  BattleEvent::FireTileNodeClickedEvent(bench.tile(1, 0));
  EXPECT_FALSE(status.object().isActiveSelf());
}

TEST_F(Hud, APartsPictureComesFromTheServer) {
  const auto picture = engine::encodePng(engine::Image(3, 1));
  offerBundles({{"robotparticon", "new_arm", engine::Bundle::pack({{"pictures", "new_arm.png", picture}})}});
  const auto& icon = UnitDetailPanel::instance->setRobot->armIcon;
  icon->Setup(make<RobotPartsDSData>({.PINID = "new_arm"}), 1, nullptr);
  ASSERT_TRUE(*icon->textureIcon->texture);  // the placeholder
  // The picture from the server is 3 wide, so any other width means that it has not come yet.
  EXPECT_NE((*icon->textureIcon->texture)->width(), 3);
  // Loading takes turns between frames and background work; each round lets both go on a step.
  for (int i = 0; i < 3; ++i) {
    bench.run(0);
    engine::module<engine::Background>().settle();
  }
  EXPECT_EQ((*icon->textureIcon->texture)->width(), 3);
}

TEST(UnitDetails, NumbersTellWhatStatusesChange) {
  // 62 - 50 = 12 more, in green; a loss, as in the next line, is red.
  EXPECT_EQ(SetDetailSummary::SetNumString(50, 62), "62([00FF00]12[-])");
  EXPECT_EQ(SetDetailSummary::SetNumString("FA5959", 80, 70), "[FA5959]70[-]([FF0000]-10[-])");
  // No change, no brackets; only the colour given for the number stays.
  EXPECT_EQ(SetDetailSummary::SetNumString("B0FE89", 30, 30), "[B0FE89]30[-]");
}

}  // namespace
