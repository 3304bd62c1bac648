/*
 * Shows a lent robot with its owner, pilot and strength, and sends taps and long presses on to the
 * sortie's panels. All of it is drawn from m_HR, which init sets before the parts are filled. The
 * handlers are added once and read m_HR when they run, so a later init changes what they act on.
 */
#include "quests/ButtonMissionHelper.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "quests/HelperDetailPanel.h"
#include "quests/HelperPart.h"
#include "quests/MissionPanel.h"
#include "robots/rules/lentUnit.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/formulas.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/widgets/marks.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonMissionHelper, nameLabel, FdPtLabel, pilotLevelLabel, ATKLabel, powerCaption, FdPtLogo,
          rankSprite, PilotBG, reinSprite, pilotType, PilotIcon, UnitTypeSprite, LandformSprite)

void ButtonMissionHelper::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(component<engine::Button>())->clicked.add(this, [this] {
    HelperPart::instance->onHelperClick(m_HR->acctID);
  });
  const auto hold = GetOrAddComponent<LongPressDetection>(*this);
  hold->pressWaitTime = WAIT_TIME;
  hold->OnLongPress.add(this, [this] { MissionPanel::instance->m_HelperDetailPanel->showDetail(m_HR); });
}

void ButtonMissionHelper::init(const Ptr<HelperRobot>& HR) {
  // This must be set first: showFriendship, showPilot and showRobot read it instead of taking the
  // helper as an argument.
  m_HR = HR;
  nameLabel->text = std::string(HR->Nickname);
  showFriendship();
  showPilot(HR->pilot);
  showRobot();
}

// Each friend earns points once a day.
void ButtonMissionHelper::showFriendship() const {
  using Relation = FriendRelatedStaticFunc;
  const auto record = DataManager::instance()->GetFriendList().first(
      [this](const FriendRecord& row) { return Relation::GetFriendIDByRecord(row) == m_HR->acctID; });
  // A record alone is not enough, as its relation may be of another type.
  const bool isFriend = record && record->relationType == Relation::Friend;
  FdPtLogo->sprite = isFriend ? "friend" : "non_friend";
  if (!isFriend) return void(FdPtLabel->text = Localize::Get("[10251]"));
  const auto lent = DataManager::getToTime(Relation::GetFriendLastLendTimeByRecord(*record));
  // Calendar days are compared, not 24 hours: after a loan at 23:50 the text is back at 00:10.
  FdPtLabel->text = lent.date() == DataManager::CurrentDateTime().date() ? "" : Localize::Get("[10252]");
}

void ButtonMissionHelper::showPilot(const Ptr<PilotInstance>& pilot) const {
  const PilotMarks marks{PilotIcon, rankSprite, PilotBG, pilotType, reinSprite};
  // Hidden before anything else, so that a helper without a pilot, or with one whose row is not
  // found, does not keep the marks of the one shown before.
  hidePilot(marks);
  pilotLevelLabel->text = pilot ? Localize::Get("[10085]", pilot->LV) : "";
  if (!pilot) return Debug::Log("HelperRobot Pilot Null acctID:", m_HR->acctID);
  if (const auto row = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID))
    ::showPilot(*row, pilot->GrowType, pilot->ReinNum, marks);
}

void ButtonMissionHelper::showRobot() const {
  // Power, load and landform all come from this one measurement, so the label and the two icons
  // agree.
  const LentUnit unit = measure(*m_HR);
  powerCaption->text = Localize::Get("[HELPER_POWER]");
  ATKLabel->text = engine::formatText("{0:#,0}", unit.power);
  showSprite(UnitTypeSprite, Common::GetRobotCategoryIcon(weightClass(unit.load)));
  showSprite(LandformSprite, Common::GetRobotLandformIcon(unit.foldedLandform));
}

int32_t ButtonMissionHelper::weightClass(int32_t load) {
  constexpr int32_t lightest = 10, medium = 20;
  if (load <= 0) return 0;
  // The bounds belong to the lighter class: 10 gives 1, 11 and 20 give 2, 21 gives 3.
  return load <= lightest ? 1 : load <= medium ? 2 : 3;
}
