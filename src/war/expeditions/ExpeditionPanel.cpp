/*
 * Runs the screen where the player picks a place, then an expedition there, to start it or to call
 * its team back. setup or chooseZone sets the page mode; the normal page first asks the server for
 * fresh data, and both modes end in delaySetup, which fills the area list and selects a place.
 * From there control goes down one way: OnSelectAreaChange, UpdateExpedition,
 * OnSelectExpeditionChange. The chosen expedition is read back from the two detail views. A place
 * or an expedition is a pair whose Key is the war half and whose Value is the normal half.
 */
#include "war/expeditions/ExpeditionPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "quests/MissionPanel.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/war/ExpeditionCommon.h"
#include "rules/war/NationWarCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/screens.h"
#include "ui/widgets/TabManager.h"
#include "ui/widgets/captions.h"
#include "war/expeditions/ExpedNorDetail.h"
#include "war/expeditions/ExpedWarDetail.h"
#include "war/expeditions/ExpeditionDetailPanel.h"
#include "war/expeditions/rewardIcons.h"
#include "war/nation/map/AreaSelectedPanel.h"
#include "war/nation/ranking/WARBattleRecordPanel.h"
#include "wire/battle/expeditions.h"
#include "wire/master/expeditions.h"
#include "wire/master/war.h"

#include <algorithm>
#include <optional>

COMPONENT(ExpeditionPanel, BackButton, startButton, areaSelectPanel, questSelectPanel, rewardSelectPanel,
          titleCaption, titleCaption2, MissionNameLabel, RewardCaption, SteelLabel, CrystalLabel, MoneyLabel,
          EWDetail, ENDetail, chooseZone)
SCREEN(ExpeditionPanel)

using Rules = NationWarCommon;

namespace {

// Zones are matched by ID, because chooseZone and the list fetch their rows separately; the normal
// kinds are matched by pointer, as they are made once in OninitDo. Two empty places count as the
// same.
bool isSame(const ExpeditionPanel::Place& a, const ExpeditionPanel::Place& b) {
  if (a.Key && b.Key) return a.Key->ID == b.Key->ID;
  return a.Key == b.Key && a.Value == b.Value;
}

// The pairs are made anew on each update, so the rows' IDs are compared. Two empty pairs are not
// the same, so having no choice never matches a row.
bool isSame(const Expedition& a, const Expedition& b) {
  if (a.Key && b.Key) return a.Key->ID == b.Key->ID;
  return a.Value && b.Value && a.Value->ID == b.Value->ID;
}

bool isFront(const WarLocalDS& zone) { return zone.WarType == static_cast<int32_t>(Rules::WarType::FontEnd); }

std::vector<ExpeditionPanel::Place> zonesToGo() {
  std::vector<ExpeditionPanel::Place> places;
  if (Rules::getMyCountry() == 0) return places;
  for (const auto& zone : Rules::getNowBattlingArea())
    if (!isFront(*zone)) places.push_back({zone, nullptr});
  return places;
}

bool isOpen(const ExpeditionPanel::Place& place) {
  const auto store = DataManager::instance();
  // The zone itself plays no part: all zones open and close together, as soon as one war
  // expedition can be done.
  if (place.Key) return std::ranges::any_of(store->GetWarExpeditionDSList(), &Rules::canDoThisExpedition);
  return std::ranges::any_of(store->GetExpeditionChapterDSList(), [&](const auto& chapter) {
    return chapter->Type == place.Value->Type && ExpeditionCommon::isExpeditionChapterVaildToShow(chapter);
  });
}

// Those that run come first; of the others, the easiest one of each group.
std::vector<Ptr<Expedition>> warExpeditions() {
  List<WarExpedition> rows;
  for (const auto& row : DataManager::instance()->GetWarExpeditionDSList())
    if (Rules::canDoThisExpedition(row)) rows.push_back(row);
  const auto isRunning = [](const auto& row) { return Rules::getRuninngExpeditionData(*row) != nullptr; };
  // false sorts before true, so the negation puts running rows in front.
  std::ranges::stable_sort(
      rows, {}, [&](const auto& row) { return std::tuple(!isRunning(row), row->groupID, row->difficulty); });
  std::vector<Ptr<Expedition>> shown;
  std::optional<int32_t> group;
  for (const auto& row : rows) {
    const bool runs = isRunning(row);
    // std::exchange gives the group of the row before, so the first row of each group passes. A
    // running row skips the exchange: with difficulty 2 of a group running, that row is shown and
    // so is difficulty 1, but not 3.
    if (runs || std::exchange(group, row->groupID) != row->groupID)
      shown.push_back(make<Expedition>({row, nullptr}));
  }
  return shown;
}

// The same for normal ones, in the order of their chapters.
std::vector<Ptr<Expedition>> normalExpeditions(int32_t type) {
  using namespace ExpeditionCommon;
  List<ExpeditionDS> rows;
  const auto add = [&](const Ptr<ExpeditionDS>& row) {
    if (isExpeditionVaildToShow(row)) rows.push_back(row);
  };
  for (const auto& row : getExpeditionsByChapterType(type)) add(row);
  // These rows have no chapter to tell their type, so they are added whichever type was asked for;
  // below they sort as order 0.
  for (const auto& row : DataManager::instance()->GetExpeditionDSList())
    if (!getExpeditionChapterByID(row->ChapterID)) add(row);  // its team can still be called back
  std::ranges::stable_sort(rows, {}, [](const auto& row) {
    const auto chapter = getExpeditionChapterByID(row->ChapterID);
    return std::tuple(!isRunning(*getNormalExpeditionDataById(row->ID)), chapter ? chapter->DisplayOrder : 0,
                      row->ID);
  });
  std::vector<Ptr<Expedition>> shown;
  for (const auto& row : rows) shown.push_back(make<Expedition>({nullptr, row}));
  return shown;
}

// Where a team is still away after the chapter has closed, it can be called back.
bool hasTeams(const ExpeditionPanel::Place& place) {
  return place.Value && !normalExpeditions(place.Value->Type).empty();
}

}  // namespace

// --- opening ---

void ExpeditionPanel::OninitDo() {
  screens::foresee("MissionPanel");  // where the player picks a team
  caption(titleCaption, "[20489]");
  caption(titleCaption2, "[20490]");
  caption(RewardCaption, "[20494]");
  EWDetail->init();
  // Each entry is a row made here with just a type and a name, and stands for all chapters of that
  // type.
  for (const int32_t type : {ExpeditionCommon::Normal, ExpeditionCommon::Emergency})
    NormalChapTypes.push_back(
        {nullptr,
         make<ExpeditionChapterDS>(
             {.Type = type, .Name = Localize::Get(engine::formatText("[ExpChapType{0:0000}]", type))})});
  areaSelectPanel->rows<OneAreaSelect>([this](OneAreaSelect& row, const Place& place) {
    row.setup(place);
    row.onClickCB = [this](const Place& chosen) { OnSelectAreaChange(chosen); };
    // Lit here as the row is filled; OnSelectAreaChange relights the rows that are already there.
    TabManager::lightingButton(row.SelectButton, isSame(place, nSelectedArea));
  });
  questSelectPanel->rows<OneExpediMission>([this](OneExpediMission& row, const Ptr<Expedition>& expedition) {
    row.Setup(expedition);
    row.selected(isItemSelected(row));
    row.onClickCB = [this](const Ptr<Expedition>& chosen) { OnSelectExpeditionChange(chosen); };
    row.onInfoClickCB = [this](const auto&, const Ptr<Expedition>& shown) {
      OnSelectExpeditionDetail(shown);
    };
  });
  OnSelectExpeditionChange(nullptr);
  // The default page, for an opener that has not chosen a place by the time this runs.
  HelpDelayer::Instance()->SafeInstantCoroutine(this, [this] {
    if (!isSetUp) setup({});
  });
}

void ExpeditionPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &ExpeditionPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(startButton)->clicked.add(this, &ExpeditionPanel::onStartClick);
  DataManager::ExpeditionDataListUpdateEvent.add(this, &ExpeditionPanel::UpdateExpedition);
  DataManager::NormalExpeditionDataListUpdatedEvent.add(this, &ExpeditionPanel::UpdateExpedition);
  // Reaching the finish time raises no event here, so the button is checked again each second. The
  // same tick picks up a difficulty chosen in EWDetail, which does not report to this panel.
  setInterval("time is up", 1, [this] { updateStartButton(getNowSelecetedExpedition()); });
  const auto router = JSONPacketRouter::Instance();
  router->RegisterHandler("RespondRefreshExpedition", this, &ExpeditionPanel::onRefreshed);
  router->RegisterHandler("RespondStartExpedition", this, &ExpeditionPanel::onStarted);
  router->RegisterHandler("RespondStopExpedition", this, &ExpeditionPanel::onStopped);
  NetworkManager::RequestWorldWarActionReplyEvent.add(this, &ExpeditionPanel::onWarActionRespond);
  HomeStatus::MenuEvent.add(this, [this] {
    if (nowPageMode == pageMode::War || MissionPanel::instance) returnAction = [] {};  // they lead home
    removeThis();
  });
}

void ExpeditionPanel::noretActionDo() {
  if (nowPageMode == pageMode::War && AreaSelectedPanel::instance) return AreaSelectedPanel::ShowPanel();
  HomeMenu::ShowPanel();
}

void ExpeditionPanel::chooseZone(int32_t zone) {
  // An ID without a row leaves both halves null, and setup then opens the normal page.
  setup({DataManager::instance()->GetWarLocalDSDSList().first(&WarLocalDS::ID, zone), nullptr});
}

void ExpeditionPanel::setup(const Place& place) {
  isSetUp = true;
  nSelectedArea = place;
  nowPageMode = place.Key ? pageMode::War : pageMode::Normal;
  // War data is used as it stands; the normal page waits for the reply or the failure, and either
  // one builds the lists.
  if (nowPageMode == pageMode::War) return delaySetup();
  asking.failed = [this] { delaySetup(); };  // with what is known
  asking.send(JSONPacketRouter::getPacketJSON("RequestRefreshExpedition", engine::Json::object()));
}

void ExpeditionPanel::onRefreshed(const std::string&) {
  if (asking.answered()) delaySetup();
}

void ExpeditionPanel::delaySetup() {
  // delaySetup must not run again on a later failure, as it would throw away what the player has
  // selected since.
  asking.failed = nullptr;
  if (nowPageMode == pageMode::Normal) {
    // The normal page replaces the place it was given. The first kind is the default, and a zone
    // takes over when no normal kind is open.
    nSelectedArea = NormalChapTypes.front();
    const auto zones = zonesToGo();
    if (std::ranges::none_of(NormalChapTypes, &isOpen) && !zones.empty()) nSelectedArea = zones.front();
  }
  SetupAreaList();
  OnSelectAreaChange(nSelectedArea);
}

// --- the lists ---

void ExpeditionPanel::SetupAreaList() {
  std::vector<Place> places;
  if (nowPageMode == pageMode::Normal) places = NormalChapTypes;
  for (const Place& zone : zonesToGo()) places.push_back(zone);
  // A closed zone drops out, since hasTeams is true for normal kinds alone; a closed normal kind
  // stays while it has rows to show.
  std::erase_if(places, [](const Place& place) { return !isOpen(place) && !hasTeams(place); });
  areaSelectPanel->InitTableView(places, 0, false);
}

void ExpeditionPanel::OnSelectAreaChange(const Place& place) {
  nSelectedArea = place;
  for (const auto& row : areaSelectPanel->object().componentsInChildren<OneAreaSelect>())
    TabManager::lightingButton(row->SelectButton, isSame(row->gData, place));
  // Both choices are dropped before UpdateExpedition, which would otherwise keep the former one
  // where the new place lists it too, as two war zones do.
  EWDetail->OnSelectExpeditionChange(nullptr);
  ENDetail->gdata = nullptr;
  UpdateExpedition();
}

std::vector<Ptr<Expedition>> ExpeditionPanel::expeditionsOf(const Place& place) const {
  if (place.Value) return normalExpeditions(place.Value->Type);
  return place.Key && !isFront(*place.Key) ? warExpeditions() : std::vector<Ptr<Expedition>>();
}

// The chosen one stays chosen while it is there, and in sight: once its team has left, it stands first.
void ExpeditionPanel::UpdateExpedition() {
  const auto all = expeditionsOf(nSelectedArea);
  const Expedition before = getNowSelecetedExpedition();
  // A difficulty picked in EWDetail may be missing from the list, which shows the easiest; once it
  // runs it has a row of its own and is found.
  const auto kept = std::ranges::find_if(all, [&](const auto& each) { return isSame(*each, before); });
  const bool isKept = kept != all.end();
  questSelectPanel->InitTableView(all.empty() ? ListData::nothing() : ListData(all), 0, isKept);
  if (isKept) questSelectPanel->JumpToIndex(static_cast<int32_t>(kept - all.begin()), true);
  OnSelectExpeditionChange(isKept ? *kept : all.empty() ? nullptr : all.front());
}

Expedition ExpeditionPanel::getNowSelecetedExpedition() const {
  return {EWDetail->nSelectedData, ENDetail->gdata};
}

// --- the chosen one ---

void ExpeditionPanel::OnSelectExpeditionChange(const Ptr<Expedition>& chosen) {
  const auto war = chosen ? chosen->Key : nullptr;
  const auto normal = chosen ? chosen->Value : nullptr;
  for (const auto& price : {SteelLabel, CrystalLabel, MoneyLabel})
    if (price) writeOn(price, "---");
  EWDetail->object().setActive(war != nullptr);
  ENDetail->object().setActive(normal != nullptr);
  // Both details are told, at least one of them null, so that no more than one holds a choice.
  // This comes before the loop below, as isItemSelected reads EWDetail.
  EWDetail->OnSelectExpeditionChange(war);
  ENDetail->setup(normal, ExpeditionCommon::None);
  writeOn(MissionNameLabel, war ? Rules::getExpeditionName(war) : normal ? std::string(normal->Name) : "---");
  showRewards({war, normal});
  updateStartButton({war, normal});
  for (const auto& row : questSelectPanel->object().componentsInChildren<OneExpediMission>()) {
    row->ingroupChange(chosen);
    row->selected(isItemSelected(*row));
  }
}

void ExpeditionPanel::OnSelectExpeditionDetail(const Ptr<Expedition>& expedition) const {
  if (!expedition) return;
  ExpeditionDetailPanel::RemovePanel();
  WARBattleRecordPanel::RemovePanel();
  ExpeditionDetailPanel::Create(*object().parent())->setup(*expedition);
}

void ExpeditionPanel::showRewards(const Expedition& chosen) {
  constexpr float iconSize = 0.75f;
  std::vector<TICU> rewards;
  if (const auto& [war, normal] = chosen; war) {
    // x, y and z are type, ID and count, as in a normal reward; a type of 0 means none.
    const Vector3L reward = Rules::getExpeditionReward(war);
    if (reward.x != 0) rewards.emplace_back(reward.x, reward.y, reward.z, 0);
  } else if (normal) {
    if (normal->Reward1ID != 0)
      rewards.emplace_back(normal->Reward1Type, normal->Reward1ID, normal->Reward1Count, 0);
    if (normal->Reward2ID != 0)
      rewards.emplace_back(normal->Reward2Type, normal->Reward2ID, normal->Reward2Count, 0);
  }
  for (const auto& icon : showIcons(*rewardSelectPanel, rewards, iconSize))
    icon->onLongPressCB = [this, held = icon.get()] {
      const bool isWindow = held->gData && held->gData->type == GiftRelatedStaticFunc::StackItem;
      std::function<void()> hide, show;  // items are told of in a window over this screen
      if (!isWindow) hide = &HidePanel, show = &ShowPanel;
      held->CommonLongPressAction(*object().parent(), hide, show, &closeWar, true);
    };
}

void ExpeditionPanel::updateStartButton(const Expedition& chosen) {
  const auto& [war, normal] = chosen;
  if (war) {
    const auto running = Rules::getRuninngExpeditionData(*war);
    return setStartBtn(running != nullptr, running && running->finish != 0, true);
  }
  if (!normal) return setStartBtn(false, false, false);
  int32_t reasons = 0;
  const bool canStart = ExpeditionCommon::isExpeditionVaildToStart(normal->ID, -1, reasons) ==
                        ExpeditionCommon::ResponseStartExpedition::Success;
  const auto record = ExpeditionCommon::getNormalExpeditionDataById(normal->ID);
  const bool isStarted = record && ExpeditionCommon::isRunning(*record);
  // FinishTime is read only when isStarted has shown that there is a record. Once that time has
  // passed the team can no longer be called back, so the button locks.
  setStartBtn(isStarted, isStarted && ServerClock::instant(record->FinishTime) < ServerClock::utcNow(),
              canStart);
}

void ExpeditionPanel::setStartBtn(bool isStarted, bool isFinished, bool canStart) {
  caption(startButton, isStarted ? "[20495A]" : "[20495]");
  // While it runs, canStart is ignored: the button then serves to call the team back.
  startButton->setEnabled(isStarted ? !isFinished : canStart);
}

// All difficulties of one expedition are marked, unless one of them runs.
bool ExpeditionPanel::isItemSelected(const OneExpediMission& row) const {
  const auto chosen = EWDetail->nSelectedData, own = row.gData ? row.gData->Key : nullptr;
  if (!chosen || !own) return false;
  // With difficulty 3 chosen in EWDetail, the row of difficulty 1 is marked through their group.
  // If difficulty 2 of that group runs and is chosen, it is matched by ID, so the row of
  // difficulty 1 stays unmarked.
  const bool runs = Rules::getRuninngExpeditionData(*own) || Rules::getRuninngExpeditionData(*chosen);
  return runs ? own->ID == chosen->ID : own->groupID == chosen->groupID;
}
