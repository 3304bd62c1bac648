/*
 * Shows one zone of the map in one of two forms: the front with its cells, details and session
 * booking, the rear with both nations' points, a pie chart and the way to an expedition. Setup
 * stores the zone and picks the form; store events then renew the parts, each of which asks
 * isFront again. Enabling the panel requests the current result, which arrives as week info and
 * ends the wait. From here the player goes back to the map, out to the battlefield, or on to the
 * booking or expedition screen.
 */
#include "war/nation/map/AreaSelectedPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/math/Random.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "home/doors.h"
#include "rules/TimeCommon.h"
#include "rules/war/NationWarCommon.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/screens.h"
#include "ui/scenes/SceneTrip.h"
#include "ui/widgets/CellProgressBar.h"
#include "ui/widgets/ShaderPieChart.h"
#include "ui/widgets/captions.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/nation/joining/StrongHoldBookingPanel.h"
#include "war/nation/map/NationalMapPanel.h"
#include "wire/battle/war.h"
#include "wire/master/war.h"

#include <algorithm>

COMPONENT(AreaSelectedPanel, BackButton, TitleCaption, TitleLabel, FontBackLabel, LandLabel, cdTimeCation,
          cdTimeLabel, cellProgressBar, SPLabelSprite, DetailButton, strongHoldButton, hideCellBar,
          BPLabelSprite, RedPointCation, RedPointLabel, BluePointCation, BluePointLabel, pieChart,
          yujjenButton, NationLabel)
SCREEN(AreaSelectedPanel)

using Rules = NationWarCommon;

namespace {

// The expedition screen is looked up by this name, so it may be absent: its button is then hidden.
constexpr const char* expeditions = "ExpeditionPanel";

// Home has been built anew: the map stands there again, with this zone.
void reopen(const Ptr<WarLocalDS>& zone) {
  // Only the zone is carried over, since the panel that was open does not survive the rebuilding;
  // onAreaClick opens it anew once the map is there.
  leaveFor({.screen = "NationalMapPanel",
            .then = [zone](Component&) { NationalMapPanel::instance->onAreaClick(zone); }});
}

}  // namespace

void AreaSelectedPanel::OninitDo() {
  caption(TitleCaption, "[20482]");
  caption(cdTimeCation, "[20483]");
  caption(BluePointCation, "[20485]");
  caption(RedPointCation, "[20485]");
  caption(BPLabelSprite, "[20488A]");
  caption(SPLabelSprite, "[20488B]");
  caption(DetailButton, "[20486]");
  caption(yujjenButton, "[20487]");
  caption(strongHoldButton, "[20488]");
  caption(NationLabel, "[CHAIRMAN_CHOOSES]");
}

void AreaSelectedPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &AreaSelectedPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(DetailButton)->clicked.add(this, &AreaSelectedPanel::onDetailClick);
  ButtonAddSound::addNormalBtnSound(strongHoldButton)->clicked.add(this, &AreaSelectedPanel::onBookClick);
  ButtonAddSound::addNormalBtnSound(yujjenButton)->clicked.add(this, &AreaSelectedPanel::onExpeditionClick);
  DataManager::WeekStrongholdBattleResultUpdateEvent.add(this, &AreaSelectedPanel::updateCellBar);
  DataManager::WarStageListUpdateEvent.add(this, &AreaSelectedPanel::updateButtons);
  DataManager::WarParticipantListUpdateEvent.add(this, &AreaSelectedPanel::updateButtons);
  DataManager::GuildListUdatedEvent.add(this, &AreaSelectedPanel::updateButtons);
  // The request made in onEnabled is answered by the week info itself, not by a result code, so
  // the wait ends here.
  DataManager::WorldWarWeekInfoUpdateEvent.add(this, [this] {
    asking.answered();
    updateStrongEnemyScore();
  });
  HomeStatus::MenuEvent.add(this, [this] {
    // An empty action takes the place of noretActionDo, which would show the map again. An action
    // already set is kept.
    if (!returnAction) returnAction = [] {};  // the map goes, too
    removeThis();
  });
}

void AreaSelectedPanel::onEnabled() {
  // The panel can be enabled again before the last answer has come, and must not ask twice.
  if (!asking.isWaiting())
    asking.send(make<RequestWorldWarAction>(
                    {.action = static_cast<int32_t>(Rules::Action_type::GetCurrentWorldWarResult)}),
                Asking::Cover::small);
}

void AreaSelectedPanel::noretActionDo() { NationalMapPanel::ShowPanel(); }

// --- what it shows ---

bool AreaSelectedPanel::isFront() const {
  // Without a zone this is false, which also lets updateCellBar return early when an event comes
  // before Setup.
  return gData && gData->WarType == static_cast<int32_t>(Rules::WarType::FontEnd);
}

void AreaSelectedPanel::Setup(const Ptr<WarLocalDS>& zone) {
  // The zone has to be stored first: isFront and the three updates at the end read it.
  gData = zone;
  writeOn(TitleLabel, engine::formatText("{0:00}", zone->ID));
  caption(FontBackLabel, engine::formatText("[WARFB{0:0000}]", zone->WarType));
  writeOn(LandLabel, zone->GroundDesc);
  // The parts are of different types, so the list names their common base, Component*.
  for (Component* part : std::initializer_list<Component*>{cellProgressBar.get(), DetailButton.get(),
                                                           strongHoldButton.get(), SPLabelSprite.get()})
    part->object().setActive(isFront());
  for (Component* part :
       std::initializer_list<Component*>{RedPointCation.get(), RedPointLabel.get(), BluePointCation.get(),
                                         BluePointLabel.get(), BPLabelSprite.get(), pieChart.get()})
    part->object().setActive(!isFront());
  hideCellBar->setActive(!isFront());
  yujjenButton->object().setActive(!isFront() && screens::has(expeditions));
  updateCellBar();
  updateButtons();
  updateStrongEnemyScore();
}

// The cell that is fought for flashes.
void AreaSelectedPanel::updateCellBar() {
  if (!isFront()) return;
  constexpr int32_t ofPKU = 3, ofUSH = 2;
  constexpr float flash = 2;  // seconds
  const bool isPKUs = Rules::getOppcupyCountry(gData->ID) == Rules::PKU;
  const auto cells = static_cast<int32_t>(Rules::getFontEndStrongholdPoint(isPKUs ? ofPKU : ofUSH));
  cellProgressBar->setValue(cells);
  // With PKU in possession the cell fought for is the last of those counted, otherwise the count
  // itself: 3 cells give cell 2 for PKU and cell 3 for USH.
  const int32_t before = std::exchange(fought, isPKUs ? cells - 1 : cells);
  // An update that leaves the same cell contested returns here, so its flash is not started
  // afresh.
  if (fought == before) return;
  cellProgressBar->stopCellFlash(before);
  // Outside 1 to 4 no cell flashes, as when PKU is left with 1 cell and the result is 0.
  if (fought >= 1 && fought <= 4)
    cellProgressBar->setCellFlash(fought, flash, CellProgressBar::FlashType::PingPong);
}

// The caption and the second argument in onDetailClick rest on the same question, whether his own
// stronghold battle is going on. Without a nation all three buttons are disabled.
void AreaSelectedPanel::updateButtons() {
  caption(DetailButton, Rules::isYourStrongHoldWarHappening() ? "[20486A]" : "[20486]");
  for (const auto& button : {DetailButton, strongHoldButton, yujjenButton})
    GetOrAddComponent<ButtonEnDisable>(*button)->setEnable(Rules::getMyCountry() != 0, false, true);
  NationLabel->object().setActive(Rules::isLeftToChairman());
}

void AreaSelectedPanel::updateStrongEnemyScore() {
  if (!gData) return;
  const auto week = DataManager::instance()->thisworldWarWeekInfo();
  // The pointers to members let one function choose between the front's and the rear's totals;
  // without week info both nations have 0.
  const auto points = [&](int32_t WorldWarWeekInfo::*front, int32_t WorldWarWeekInfo::*back) {
    return week ? (*week).*(isFront() ? front : back) : 0;
  };
  const int32_t ofPKU =
      points(&WorldWarWeekInfo::frontierPKUTotalVPoint, &WorldWarWeekInfo::basePKUTotalVPoint);
  const int32_t ofUSH =
      points(&WorldWarWeekInfo::frontierUSHTotalVPoint, &WorldWarWeekInfo::baseUSHTotalVPoint);
  writeOn(RedPointLabel, std::to_string(ofPKU));
  writeOn(BluePointLabel, std::to_string(ofUSH));
  if (isFront()) return;

  constexpr float rest = 0.15f, turn = 0.5f;  // seconds
  // Points can be negative, so both are raised by the lowest before they are shared out. With 30
  // for PKU and -10 for USH, lowest is -10, sum is 20 + 20 = 40, and USH gets 0 / 40 = 0. With 30
  // and 10 nothing is raised and USH gets 0.25.
  const int64_t lowest = std::min({0, ofPKU, ofUSH}), sum = ofPKU + ofUSH - 2 * lowest;
  // Equal points that leave nothing to divide, such as 0 and 0, give each nation half.
  const float share = sum == 0 ? 0.5f : static_cast<float>(ofUSH - lowest) / static_cast<float>(sum);
  // The chart starts from a random split and after a short rest turns to the true one, so each
  // update plays the movement again. The random value never reaches the labels.
  const float before = engine::Random::presentation().value();
  pieChart->DrawPieChart({before, 1 - before});
  HelpDelayer::Instance()->SafeDelayDo(pieChart, rest, [chart = pieChart, share] {
    chart->TweenMoveTo(turn, {share, 1 - share});
  });
}

// The event is asked for at every step, so the countdown runs and a change of event shows without
// any notice from the store. With no event, dashes take the place of the time.
void AreaSelectedPanel::onStep() {
  if (const auto event = Rules::getNowEvent()) {
    caption(cdTimeCation, engine::formatText("[NWEVENTI{0:0000}S{1:0000}]", event->ID, event->status));
    writeOn(cdTimeLabel, TimeCommon::GetTimeRemain(event->expiredTime));
  } else {
    caption(cdTimeCation, "[NWEVENTI0000S0000]");
    caption(cdTimeLabel, "[20484]", "-", "-", "-");
  }
}

// --- where it leads ---

void AreaSelectedPanel::onDetailClick() {
  using Scenes = SceneTrip::Scenes;
  HomeMenu::PassThoughOnly = true;
  // The way home is laid down before the battlefield opens. It holds its own copy of the zone,
  // because this panel may be gone when the player returns.
  SceneTrip::begin(
      {.through = {Scenes::Battlefield, Scenes::Replay}, .home = [zone = gData] { reopen(zone); }});
  BattlefieldMain::ShowBattlefield(gData->ID, !Rules::isYourStrongHoldWarHappening());
}

void AreaSelectedPanel::onBookClick() { StrongHoldBookingPanel::Create(*object().parent()); }

void AreaSelectedPanel::onExpeditionClick() {
  constexpr float afterHiding = 0.15f;
  // The panel is hidden, not removed, so it can be shown again if the screen does not open. The
  // wait lets the hiding finish first.
  HidePanel();
  HelpDelayer::Instance()->SafeDelayDo(this, afterHiding, [this] {
    const auto screen = screens::open(expeditions, *object().parent());
    if (!screen) return ShowPanel();
    // The screen's type is not known here, so the zone's number is sent to it as a message by
    // name.
    screen->object().send("chooseZone", engine::Json(gData->ID));
  });
}
