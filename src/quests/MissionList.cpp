/*
 * Builds the list of quests for a chapter or a pilot and sends the chosen one on its way. The rows
 * come from the lists of MissionPanel::instance, so the hub must have filled them first; they are
 * sorted and handed to one template that fills the scrolling list. The list reports its selection
 * back, which moves the marker on the land. Difficulty and targetQuestID may be set from outside,
 * but have to be set before the list is created. A click writes the quest into the hub and opens
 * the helpers or the sortie.
 */
#include "quests/MissionList.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/tween/motions.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "quests/ButtonMission.h"
#include "quests/MissionPanel.h"
#include "rules/MissionCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"

#include <algorithm>

COMPONENT(MissionList, dragPanel, targetPlace, selectionlock, ButtonDifficulty)

// One of the two. What a row is filled with says what it shows: the hub may be on another tab by then.
struct MissionList::Entry {
  Ptr<QuestDSData> quest;
  Ptr<PilotQuestDSData> pilotQuest;

  Entry() = default;
  // One constructor for each kind of row lets setupList make its entries from either vector; the
  // other pointer stays null.
  Entry(Ptr<QuestDSData> row) : quest(std::move(row)) {}
  Entry(Ptr<PilotQuestDSData> row) : pilotQuest(std::move(row)) {}
};

void MissionList::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonDifficulty)->clicked.add(this, &MissionList::onDifficultyClick);
  dragPanel->InfiniteItemIsPressedEvent.add(this, [this](int32_t, bool isDown) {
    // While a row is held the pointer moves 30 units along x, from -630 to -600, and it returns on
    // release.
    engine::moveLocalTo(selectionlock, {isDown ? -600 : -630, 130, 0},
                        {.seconds = 0.125f, .ease = engine::Ease::linear});
  });
}

// --- quests of a chapter ---

bool MissionList::hasHardQuests(int32_t chapterID) const {
  // canDoQuestList holds only quests whose key quest is done, so a hard quest that is still closed
  // does not bring up the button.
  return std::ranges::any_of(MissionPanel::instance->canDoQuestList, [=](const auto& quest) {
    return quest->ChapterID == chapterID && MissionCommon::isHard(*quest);
  });
}

void MissionList::createList(int32_t chapterID) {
  // Kept for onDifficultyClick, which builds the same chapter again.
  m_chapterID = chapterID;
  const bool hasHard = hasHardQuests(chapterID);
  if (!hasHard) Difficulty = 0;  // a link to a hard quest may have led elsewhere
  ButtonDifficulty->object().setActive(hasHard);
  ButtonDifficulty->componentInChildren<engine::Label>(true)->text =
      Localize::Get(Difficulty == 0 ? "[10183]" : "[10184]");
  sortedList = getSortedList(chapterID);
  setupList(sortedList);
}

std::vector<Ptr<QuestDSData>> MissionList::getSortedList(int32_t chapterID) const {
  std::vector<Ptr<QuestDSData>> quests;
  for (const auto& quest : MissionPanel::instance->canDoQuestList)
    if (quest->ChapterID == chapterID && quest->HardType == Difficulty) quests.push_back(quest);
  // The highest ID comes first: 12, 30, 21 become 30, 21, 12.
  std::ranges::sort(quests, std::greater<>(), [](const auto& quest) { return quest->ID; });
  return quests;
}

void MissionList::onDifficultyClick() {
  // createList has the last word: it sets this back to 0 if the chapter has no hard quest to
  // offer.
  Difficulty = Difficulty == 0 ? 1 : 0;
  createList(m_chapterID);
}

// --- quests of a pilot ---

void MissionList::createPilotQuestList(int32_t PilotID) {
  ButtonDifficulty->object().setActive(false);
  sortedPilotQuestList = getSortedPilotQuestList(PilotID);
  setupList(sortedPilotQuestList);
}

std::vector<Ptr<PilotQuestDSData>> MissionList::getSortedPilotQuestList(int32_t pilotID) const {
  std::vector<Ptr<PilotQuestDSData>> quests;
  for (const auto& quest : MissionPanel::instance->PilotQuestList)
    if (quest->PilotID == pilotID) quests.push_back(quest);
  std::ranges::sort(quests, std::greater<>(), [](const auto& quest) { return quest->ID; });
  return quests;
}

// --- the list ---

template <class Row>
void MissionList::setupList(const std::vector<Ptr<Row>>& quests) {
  // Hidden until the list reports a selection, so that the marker of the previous list does not
  // stay on the land.
  targetPlace->setActive(false);
  dragPanel->rows<ButtonMission>([](ButtonMission& row, const Entry& entry) {
    entry.quest ? row.init(entry.quest) : row.init(entry.pilotQuest);
  });
  dragPanel->onSelectionChange = [this](int32_t, std::any entry) {
    // An entry of a pilot's quest has no quest in it, and showPlace then hides the marker.
    if (const auto* first = std::any_cast<Entry>(&entry)) showPlace(first->quest);
  };
  // The target is taken and cleared in one step, so a link works for one list only. With IDs 30,
  // 21, 12 and target 21 the list starts at 1; a target that is not found starts it at 0.
  const auto target =
      std::ranges::find(quests, std::exchange(targetQuestID, 0), [](const auto& row) { return row->ID; });
  const auto start = target == quests.end() ? 0 : static_cast<int32_t>(target - quests.begin());
  dragPanel->InitTableView(std::vector<Entry>(quests.begin(), quests.end()), start, false);
}

// The land fills the screen, whatever its shape. What lies beyond the edge of a narrow one is marked there.
void MissionList::showPlace(const Ptr<QuestDSData>& quest) {
  constexpr float sign = 84;  // half of its width, with some air
  targetPlace->setActive(static_cast<bool>(quest));
  if (!quest) return;
  const engine::Vec2 screen = engine::UiRoot::sizeAbove(object()),
                     larger = screen / engine::UiRoot::standardRoom;
  // The larger ratio scales both axes, as for a picture that covers the screen. On a screen 1.2
  // times as wide as the standard and just as high, x and y are both multiplied by 1.2.
  const engine::Vec2 place = engine::Vec2(quest->XaxisSet, quest->YaxisSet) * std::max(larger.x, larger.y);
  const float edge = screen.x / 2 - sign;
  // A screen 1000 wide gives an edge of 416, so a place at 450 is marked at 416; the height is not
  // limited. std::clamp needs an edge of at least 0, which means a width of 168 or more.
  targetPlace->setLocalPosition({std::clamp(place.x, -edge, edge), place.y, 0});
  targetPlace->componentInChildren<engine::Label>(true)->text = std::string(quest->Name);
}

// --- on with the chosen one ---

void MissionList::onMissionClick(int32_t id) const {
  MissionPanel& hub = *MissionPanel::instance;
  hub.selectedID = id;
  hub.isNPCHelp = false;
  // An ID that is not among these quests leaves null here. For a pilot's quest the hub then finds
  // the title by selectedID.
  hub.gQuestData = DataManager::instance()->GetQuestDataList().first(&QuestDSData::ID, id);
  hub.ShowHelper(0);
}

void MissionList::onMissionwithNPCClick(int32_t id) const {
  MissionPanel& hub = *MissionPanel::instance;
  // This way skips the helpers' page, where RecordHelper would have replaced the last choice, so
  // it is cleared here. isNPCHelp also tells the hub to skip that page on the way back.
  Common::helper = nullptr;
  hub.selectedID = id;
  hub.isNPCHelp = true;
  hub.gQuestData = DataManager::instance()->GetQuestDataList().first(&QuestDSData::ID, id);
  hub.ShowGoATK(0, hub.gQuestData, nullptr);
}
