/*
 * Fills a hub button from a quest chapter or a raid and keeps its countdown and campaign badge up
 * to date. Each init sets one data pointer and clears the other; OnClick goes by that to open the
 * missions or the raid's screen. The closing time is worked out once in setAsTime, while
 * onFixedStep redraws what is left of it and checks the campaign's hours.
 */
#include "quests/ButtonMissionTopic.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "home/HomeMenu.h"
#include "quests/MissionPanel.h"
#include "ui/panels/screens.h"
#include "ui/widgets/chapterPicture.h"
#include "wire/master/events.h"
#include "wire/master/quests.h"

#include <cstdlib>

COMPONENT(ButtonMissionTopic, TilteLabel, TimeLabel, eventName, Icon, eventObj, eventUP)

using TimeType = MissionCommon::TimeType;

void ButtonMissionTopic::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(component<engine::Button>())->clicked.add(this, [this] { OnClick(); });
}

// The raid's screen takes the place of the main menu, which would come back with the hub gone.
void ButtonMissionTopic::OnClick() const {
  if (m_data) return MissionPanel::instance->ShowMission(m_data->ID);
  MissionPanel::HidePanel();
  // The raid is captured by value, so the hook does not need this button once the hub is hidden.
  HomeMenu::PreShowPanelHook = [raid = m_data_event] {
    return static_cast<bool>(screens::open("T3DStrongEnemyPanel", *screens::home(), raid));
  };
}

void ButtonMissionTopic::init(const Ptr<QuestChapterDSData>& data) {
  m_data = data;
  m_data_event = nullptr;
  setdetail(data->Name, data->PicID);
  const auto window = MissionCommon::solvedTimeType(data);
  // Needs m_data already set, as setAsTime looks there for daily hours.
  setAsTime(window.kind, window.end);
  if (data->EVType == MissionCommon::NONE) return;
  // An EVType of 3 looks up "[EVENT003]".
  eventName->text = Localize::Get(engine::formatText("[EVENT{0:000}]", data->EVType));
  eventUP->setActive(data->EVType != MissionCommon::AP_HALF && data->EVType != MissionCommon::FORCE_OPEN);
}

void ButtonMissionTopic::init(const Ptr<EventChapterDS>& data) {
  m_data = nullptr;
  m_data_event = data;
  setdetail(data->chapterName, data->chapterPicID);
  setAsTime(TimeType::Spical, data->battleEndTime);
}

void ButtonMissionTopic::setdetail(const std::string& title, const std::string& picture) {
  TilteLabel->text = title;
  // The badge starts hidden, and onFixedStep shows it while a campaign runs; for a raid it stays
  // hidden.
  eventObj->setActive(false);
  showChapterPicture(Icon, picture);
}

// --- the countdown ---

// A chapter with daily hours counts down to their end, a weekly one to midnight.
void ButtonMissionTopic::setAsTime(TimeType TimeType, int64_t endtime) {
  isWeekly = TimeType == TimeType::Weekly;
  TimeLabel->object().setActive(TimeType != TimeType::Always);
  const engine::DateTime today = DataManager::CurrentDateTime().date();
  // A "0" stands for no hours, and both ends must be given for them to count.
  const bool hasHours = m_data && m_data->IndeedTimeStart != "0" && m_data->IndeedTimeEnd != "0";
  // Hours that cannot be read leave this empty, and the end is then found as if there were none.
  const auto closes = hasHours ? engine::parseClockTime(m_data->IndeedTimeEnd) : std::nullopt;
  if (closes)
    endTime = today + *closes;
  else
    endTime = isWeekly ? today + engine::TimeSpan(23, 59, 59) : DataManager::getToTime(endtime);
  showTime();
}

// Once the time has come it counts on upwards.
void ButtonMissionTopic::showTime() const {
  // Now minus the end, so it is negative until then; std::abs below drops the sign. With 1 day and
  // 5 hours left only the day is shown. With 2:05:09 left, a weekly chapter pads to 05 and 09,
  // others show 5 and 9.
  const engine::TimeSpan left = DataManager::CurrentDateTime() - endTime;
  const char* digits = isWeekly ? "00" : "0";
  const int days = std::abs(left.days());
  TimeLabel->text = days >= 1 ? Localize::Get("[10110]", days)
                              : Localize::Get("[10109]", std::abs(left.hours()),
                                              engine::toText(std::abs(left.minutes()), digits),
                                              engine::toText(std::abs(left.seconds()), digits));
}

void ButtonMissionTopic::onFixedStep() {
  if (TimeLabel->object().isActiveSelf()) showTime();
  // Asked at each step, so the badge comes and goes on time without another init.
  if (m_data && m_data->EVType != MissionCommon::NONE)
    eventObj->setActive(MissionCommon::isWithin(m_data->EVTimeStart, m_data->EVTimeEnd));
}
