/*
 * Fills the first page of the hub with chapters or pilots and slides one list out and the other in
 * when the tab changes. createTopicList notes the new tab; setup then switches, fills and labels
 * the lists, at once or when the old list is out. The rows come from the lists that the hub keeps,
 * so MissionPanel::instance and those lists must be there before the first call. m_missionType
 * decides which list is meant, so the order in which it is read and written matters.
 */
#include "quests/MissionTopicList.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/tween/motions.h"
#include "quests/ButtonMissionTopic.h"
#include "quests/MissionList.h"
#include "quests/VecBtnPilotQuest.h"
#include "rules/MissionCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/screens.h"
#include "wire/master/events.h"
#include "wire/master/quests.h"

#include <algorithm>

COMPONENT(MissionTopicList, chapters, pilots, emptyLabel)

using missionType = MissionPanel::missionType;

namespace {

constexpr engine::Vec3 home{569, 0, 0}, chaptersAway{-750, 0, 0}, pilotsAway{-1000, 0, 0};

struct Topic {  // one of the two
  Ptr<QuestChapterDSData> chapter;
  Ptr<EventChapterDS> raid;
};

}  // namespace

// Main, Weekly and Event share the chapter list, and so does None before the first choice.
InfiniteListPopulator& MissionTopicList::shownList() const {
  return m_missionType == missionType::Char ? *pilots : *chapters;
}

void MissionTopicList::createTopicList(missionType type, bool isFirst, bool isAni) {
  // Choosing the shown tab again changes nothing, so Difficulty is kept as well.
  if (type == m_missionType) return;
  MissionPanel::instance->m_list->Difficulty = 0;
  // The old list and its way out must be taken before m_missionType changes, because both depend
  // on it. From Main to Weekly the same list leaves to x = -750, is filled anew and comes back to
  // 569.
  Object& old = shownList().object();
  const engine::Vec3 away = m_missionType == missionType::Char ? pilotsAway : chaptersAway;
  m_missionType = type;
  if (isFirst && !isAni) {
    setup();
    return Lessons::screenStands();
  }
  engine::moveLocalTo(
      &old, away,
      {.seconds = 0.15f, .ease = engine::Ease::quadInOut, .end = [self = Ref<MissionTopicList>(this)] {
         // The tween can end after this list or the hub has gone, and setup reads the hub's lists
         // without a check.
         if (self && MissionPanel::instance) self->finishFirstTween();  // the hub may be closing
       }});
}

void MissionTopicList::finishFirstTween() {
  setup();
  engine::moveLocalTo(&shownList().object(), home, {.seconds = 0.25f, .ease = engine::Ease::quadInOut});
}

void MissionTopicList::setup() {
  const bool isForPilots = m_missionType == missionType::Char;
  chapters->object().setActive(!isForPilots);
  pilots->object().setActive(isForPilots);
  isForPilots ? setupPilotList() : setupQuestTopicList();
  emptyLabel->text = Localize::Get(isForPilots ? "[MISSION_NO_PILOT]" : "[MISSION_NO_CHAPTER]");
  // Data() is asked after the fill, so that the label follows the new rows and not the previous
  // tab's.
  emptyLabel->object().setActive(shownList().Data().empty());
}

// --- chapters ---

std::vector<Ptr<QuestChapterDSData>> MissionTopicList::getSortedTopicList() const {
  const MissionPanel& hub = *MissionPanel::instance;
  // A chapter whose quests all still wait for their key quests has no entry in canDoQuestList and
  // stays hidden. The result keeps the hub's order, the highest id first.
  const auto hasQuest = [&](int32_t chapter) {
    return std::ranges::any_of(hub.canDoQuestList,
                               [=](const auto& quest) { return quest->ChapterID == chapter; });
  };
  std::vector<Ptr<QuestChapterDSData>> shown;
  for (const auto& chapter : hub.questChapterList)
    if (chapter->Type == static_cast<int32_t>(m_missionType) && MissionCommon::checkTime(chapter) &&
        hasQuest(chapter->ID))
      shown.push_back(chapter);
  return shown;
}

void MissionTopicList::setupQuestTopicList() {
  std::vector<Topic> topics;
  // Raids belong to the Event tab alone and come before its chapters.
  if (m_missionType == missionType::Event && screens::has("T3DStrongEnemyPanel"))
    for (const auto& raid : StrongEnemyCommon::GetRunningEventChapterDS(StrongEnemyCommon::ALL))
      if (StrongEnemyCommon::CanBattle(raid)) topics.push_back({nullptr, raid});
  for (const auto& chapter : getSortedTopicList()) topics.push_back({chapter, nullptr});

  // Filling a row appends it to topicList, so the rows of the last tab must go first. A row that
  // is filled twice is appended twice.
  topicList.clear();
  chapters->rows<ButtonMissionTopic>([this](ButtonMissionTopic& row, const Topic& topic) {
    topic.chapter ? row.init(topic.chapter) : row.init(topic.raid);
    topicList.push_back(&row);
  });
  chapters->InitTableView(topics, 0, false);
}

// --- pilots ---

std::vector<std::vector<int32_t>> MissionTopicList::getSortedList() const {
  const auto& all = MissionPanel::instance->PilotList;
  std::vector<std::vector<int32_t>> lines;
  for (size_t i = 0; i < all.size(); ++i) {
    // Seven pilots open lines at i = 0, 3 and 6, giving 3, 3 and 1. Without pilots there are no
    // lines, and the empty label shows.
    if (i % VecBtnPilotQuest::perLine == 0) lines.emplace_back();
    lines.back().push_back(all[i]);
  }
  return lines;
}

void MissionTopicList::setupPilotList() {
  pilots->rows<VecBtnPilotQuest>(
      [](VecBtnPilotQuest& line, const std::vector<int32_t>& ids) { line.init(ids); });
  pilots->InitTableView(getSortedList(), 0, false);
}
