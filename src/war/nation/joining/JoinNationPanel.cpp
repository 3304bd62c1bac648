/*
 * Shows how the war stands and sends the player's choice of a nation. Events of the guild and
 * participant lists, a failed request and the answer to a choice lead to updateInfo, which ends in
 * one of three ways: the box for a level too low, the move to the map, or the zones. While a
 * choice waits for its answer the move to the map is held back. goToMap clears `instance`, and
 * show and updateInfo test it so as not to work on a page that is leaving.
 */
#include "war/nation/joining/JoinNationPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "home/adjutant/AdjutantPanel.h"
#include "net/NetworkManager.h"
#include "rules/war/NationWarCommon.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "war/nation/joining/OneJoinNationArea.h"
#include "war/nation/map/NationFunctionPanel.h"
#include "war/nation/map/NationalMapPanel.h"
#include "war/nation/tellResult.h"
#include "wire/battle/war.h"
#include "wire/master/war.h"
#include "wire/player/account.h"

COMPONENT(JoinNationPanel, BackButton, RedNationButton, BuleNationButton, TitleCaption, WeekLabel,
          warStatusLabel, areaR1, areaR2, areaB1, areaB2, funcParent, adjPar)
SCREEN(JoinNationPanel, bool)

using Rules = NationWarCommon;

// DontRedirect must be set before show, which may already lead on to the map. In that case the
// page returned is one whose object has been told to go.
Ref<JoinNationPanel> JoinNationPanel::Create(Object& parent, bool dRedirect) {
  const auto page = BaseUIPanel::Create(parent);
  page->DontRedirect = dRedirect;
  page->show();
  return page;
}

void JoinNationPanel::show() {
  caption(TitleCaption, "[20507A]");
  updateInfo();
  // goToMap runs within updateInfo, so going on here would build the adjutant and the function bar
  // in an object already destroyed.
  if (instance.get() != this) return;  // he has been led on to the map
  UpdateWeekLabel();
  AdjutantPanel::Create(*adjPar, false)->setup(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0));
  if (!NationalMapPanel::instance) NationFunctionPanel::Create(*funcParent);
}

void JoinNationPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &JoinNationPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(RedNationButton)->clicked.add(this, [this] { choose(Rules::PKU); });
  ButtonAddSound::addNormalBtnSound(BuleNationButton)->clicked.add(this, [this] { choose(Rules::USH); });
  DataManager::GuildListUdatedEvent.add(this, &JoinNationPanel::updateInfo);
  DataManager::WarParticipantListUpdateEvent.add(this, &JoinNationPanel::updateInfo);
  DataManager::WorldWarWeekInfoUpdateEvent.add(this, &JoinNationPanel::UpdateWeekLabel);
  HomeStatus::MenuEvent.add(this, &JoinNationPanel::HidePanelM);
  // updateInfo may have held back the move to the map while the request waited, so a failure has
  // to run it again.
  asking.failed = [this] { updateInfo(); };
  // Other panels' war requests are answered through the same event, hence the test of the kind.
  NetworkManager::RequestWorldWarActionReplyEvent.add(
      this, [this](CBHandleWorldWarFunctionResult::ReplyType kind, int32_t code) {
        if (kind == CBHandleWorldWarFunctionResult::ReplyType::ChooseCountry) onWarActionRespond(code);
      });
}

void JoinNationPanel::noretActionDo() {
  ScreenManager::instance()->showLoadingTransation(HomeMenu::LoadingTime, [] { HomeMenu::ShowPanel(); });
}

// --- what it shows ---

void JoinNationPanel::updateInfo() {
  if (instance.get() != this) return;  // on its way out
  const auto status = Rules::getNowWorldWarStatus();
  caption(warStatusLabel, engine::formatText("[WorldWarStage{0:0000}]", static_cast<int32_t>(status)));
  updateButtons();
  // The level comes before the move to the map, so a player below the limit gets the box even if
  // he has a nation.
  if (DataManager::instance()->accountData()->LV < HomeMenu::LIMIT_LV) return tellLevel();
  // Not selectable covers two players: one who has a nation, and a guild member without an
  // officer's rank, who cannot choose one here. Both are led on during the war period.
  const bool isAway =
      status == Rules::WorldWarStage::WarPeriod && !Rules::NationSelectable() && !DontRedirect;
  if (isAway && !asking.isWaiting()) return goToMap();
  updateZones();
}

void JoinNationPanel::updateButtons() {
  const bool isWar = Rules::getNowWorldWarStatus() != Rules::WorldWarStage::None;
  const bool canChoose = isWar && Rules::NationSelectable();
  // Outside the war his nation counts as 0, so both buttons read [20478]. During it a player of
  // PKU sees [20481] on the red button and [20479] on the blue one.
  const int32_t own = isWar ? Rules::getMyCountry() : 0;
  for (const auto& [button, country] :
       {std::pair(RedNationButton, Rules::PKU), {BuleNationButton, Rules::USH}}) {
    GetOrAddComponent<ButtonEnDisable>(*button)->setEnable(canChoose, false);
    caption(button, canChoose || own == 0 ? "[20478]" : own == country ? "[20481]" : "[20479]");
  }
}

// With both of a week's zones, PKU has the rear one first.
void JoinNationPanel::updateZones() {
  List<WarLocalDS> ofPKU, ofUSH;
  for (const auto& zone : Rules::getNowBattlingArea()) {
    const int32_t owner = Rules::getOppcupyCountry(zone->ID);
    if (owner == Rules::PKU) ofPKU.push_back(zone);
    if (owner == Rules::USH) ofUSH.push_back(zone);
    // Once one nation holds two zones there is none left for the other. A zone held by neither
    // nation gets no slot.
    if (ofPKU.size() == 2 || ofUSH.size() == 2) break;
  }
  if (ofPKU.size() == 2) std::swap(ofPKU[0], ofPKU[1]);
  // Zones go into the slots in order and slots left over are hidden: with two zones of PKU and
  // none of USH, both red areas show and both blue ones vanish.
  const auto fill = [](const List<WarLocalDS>& zones, std::initializer_list<Ref<OneJoinNationArea>> slots) {
    size_t next = 0;
    for (const auto& slot : slots) {
      slot->object().setActive(next < zones.size());
      if (next < zones.size()) slot->setup(*zones[next++]);
    }
  };
  fill(ofPKU, {areaR1, areaR2});
  fill(ofUSH, {areaB1, areaB2});
}

void JoinNationPanel::UpdateWeekLabel() {
  const auto week = DataManager::instance()->worldWarWeekInfo();
  caption(WeekLabel, "[20507]", week ? std::to_string(week->currentWeek) : "-");
}

void JoinNationPanel::tellLevel() {
  // updateInfo comes here again with each event, and the box already standing must not be doubled.
  if (box) return;
  box = SimpleMessageBoxPanel::Create(Localize::Get("[M21043]", HomeMenu::LIMIT_LV),
                                      SimpleMessageBoxPanel::OK_ONLY);
  box->setOKDo(this, &JoinNationPanel::removeThis);
}

// --- the choice ---

void JoinNationPanel::choose(int32_t country) {
  // A second tap, on either button, is ignored until the first choice is answered.
  if (asking.isWaiting()) return;
  asking.send(make<RequestWorldWarAction>(
      {.action = static_cast<int32_t>(Rules::Action_type::ChooseCountry), .country = country}));
}

// The news of his nation come first, and lead to the map as soon as he is told.
void JoinNationPanel::onWarActionRespond(int32_t code) {
  static constexpr const char* msg_Request[]{"[M21000]", "[M21001]", "[M21002]", "[M21003]"};
  // An answer this page is not waiting for is passed over. Otherwise the wait ends here, before
  // updateInfo below, which could not go to the map while it lasted.
  if (!asking.answered()) return;
  tellResult(code, msg_Request);
  updateInfo();
}

// `instance` is cleared first, so an event that arrives while the page leaves finds updateInfo
// closed. The action holds the parent by value and needs nothing of this page: it shows the map
// that exists or builds one in the same parent.
void JoinNationPanel::goToMap() {
  instance = nullptr;
  returnAction = [parent = object().parent()] {
    NationalMapPanel::instance ? NationalMapPanel::ShowPanel() : void(NationalMapPanel::Create(*parent));
  };
  goBack();
  object().destroy();
}
