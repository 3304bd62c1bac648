/*
 * Lists the stronghold sessions, keeps the chosen one in nowSelectedIdx and sends it as a booking.
 * Store events rebuild the list through updateDetail, while a tap only changes the choice and
 * repaints the lights. Saving sends the choice, and the answer is merely told: which session
 * counts as booked is read from the store whenever the rows are drawn. The choice is found again
 * by its Key, so it outlives a rebuilt list.
 */
#include "war/nation/joining/StrongHoldBookingPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rules/GuildCommon.h"
#include "rules/war/NationWarCommon.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "war/nation/joining/OneStrongHoldTimeSlot.h"
#include "war/nation/tellResult.h"
#include "wire/battle/war.h"
#include "wire/player/guild.h"

COMPONENT(StrongHoldBookingPanel, TitleCaption, psLabel, saveButton, ButtonClose, infList)
SCREEN(StrongHoldBookingPanel)

using Rules = NationWarCommon;

void StrongHoldBookingPanel::OninitDo() {
  caption(TitleCaption, "[20488]");
  caption(saveButton, "[20514]");
  infList->rows<OneStrongHoldTimeSlot>([this](OneStrongHoldTimeSlot& row, const Session& session) {
    row.setup(session);
    row.onClickCB = [this](const Session& chosen) { onItemClick(chosen); };
  });
  const auto sessions = DataManager::instance()->strongholdSessionList();
  // The session he has booked is the first choice; firstStrongHoldWarrior corresponds to Key 0.
  nowSelectedIdx.Key = Rules::getNowSelectWarriorType() - Rules::firstStrongHoldWarrior;
  if (nowSelectedIdx.Key >= 0 && static_cast<size_t>(nowSelectedIdx.Key) < sessions.size())
    nowSelectedIdx.Value = (*sessions)[static_cast<size_t>(nowSelectedIdx.Key)];
  updateDetail();
}

void StrongHoldBookingPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(saveButton)->clicked.add(this, &StrongHoldBookingPanel::onSaveClick);
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &StrongHoldBookingPanel::removeThis);
  DataManager::StrongholdSessionListUpdateEvent.add(this, &StrongHoldBookingPanel::updateDetail);
  DataManager::WarParticipantListUpdateEvent.add(this, &StrongHoldBookingPanel::updateDetail);
  DataManager::WarStageListUpdateEvent.add(this, &StrongHoldBookingPanel::updateDetail);
  // A change among the guild's members can change his rank, and with it the right to book.
  DataManager::GuildMemberListUdatedEvent.add(this, [this](bool) { updateButtonStatus(); });
  HomeStatus::MenuEvent.add(this, &StrongHoldBookingPanel::HidePanelM);
  // The event carries answers to all kinds of war actions; only those to a booking belong here.
  NetworkManager::RequestWorldWarActionReplyEvent.add(
      this, [this](CBHandleWorldWarFunctionResult::ReplyType kind, int32_t code) {
        if (kind == CBHandleWorldWarFunctionResult::ReplyType::ApplyForStrongholdBattle)
          onWarActionRespond(code);
      });
}

// --- the list ---

// Fewer than three sessions are the day's last ones.
void StrongHoldBookingPanel::UpdateList() {
  constexpr int32_t perDay = 3;
  const auto sessions = DataManager::instance()->strongholdSessionList();
  std::vector<Session> rows;
  for (size_t i = 0; i < sessions.size(); ++i)
    rows.push_back(
        {static_cast<int32_t>(i) + perDay - static_cast<int32_t>(sessions.size()), (*sessions)[i]});
  infList->InitTableView(rows, 0, false);
  // Rows are set up without light, so the chosen one has to be lit again after each rebuild.
  updateAllLight();
}

// Only the rows that exist under the table are reached. The light is set first, and
// updateAsData(false) then renews text and button without clearing it.
void StrongHoldBookingPanel::updateAllLight() {
  for (const auto& row : infList->table->object().componentsInChildren<OneStrongHoldTimeSlot>()) {
    row->setSelected(row->gData.Key == nowSelectedIdx.Key);
    row->updateAsData(false);
  }
}

void StrongHoldBookingPanel::updateDetail() {
  const auto member = GuildCommon::getMyGuildStatus();
  // The reason is cleared, then written by rising weight: if applications are closed, that text
  // replaces the one about his rank.
  writeOn(psLabel, "");
  if (member && member->position == GuildCommon::ENUM_ORDINARY_MEMBER) caption(psLabel, "[20518]");
  if (Rules::getNowApplicationStatus() == Rules::StrongHoldWarApplication::Application_off)
    caption(psLabel, "[20517]");
  UpdateList();
  updateButtonStatus();
}

void StrongHoldBookingPanel::updateButtonStatus() {
  GetOrAddComponent<ButtonEnDisable>(*saveButton)->setEnable(Rules::isAbleToSelectStrongHold(), false, true);
}

void StrongHoldBookingPanel::onItemClick(const Session& data) {
  nowSelectedIdx = data;
  updateButtonStatus();
  updateAllLight();
}

// --- the booking ---

void StrongHoldBookingPanel::onSaveClick() {
  // One booking at a time: further taps do nothing until the answer has come.
  if (asking.isWaiting()) return;
  // The server is sent the session counted from 1, so Key 0 goes out as teamslot 1.
  asking.send(make<RequestWorldWarAction>(
      {.action = static_cast<int32_t>(Rules::Action_type::ApplyForStrongholdBattle),
       .teamslot = nowSelectedIdx.Key + 1}));
}

void StrongHoldBookingPanel::onWarActionRespond(int32_t code) {
  static constexpr const char* msg_Request[]{"[M21020S]", "[M21020]", "[M21021]",
                                             "[M21022]",  "[M21023]", "[M21024]"};
  // An answer is told only if this panel had asked.
  if (asking.answered()) tellResult(code, msg_Request);
}
