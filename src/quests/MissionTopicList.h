// The chapters of the chosen tab, or the pilots who have quests of their own.
#pragma once

#include "quests/MissionPanel.h"

class ButtonMissionTopic;
class InfiniteListPopulator;
struct EventChapterDS;

class MissionTopicList : public Component {
 public:
  Ref<InfiniteListPopulator> chapters, pilots;
  Ref<engine::Label> emptyLabel;
  std::vector<Ref<ButtonMissionTopic>> topicList;  // the rows as they were filled

  // Takes the old list out and brings the new one in; the first one is there at once.
  void createTopicList(MissionPanel::missionType type, bool isFirst, bool isAni);
  std::vector<Ptr<QuestChapterDSData>> getSortedTopicList() const;
  std::vector<std::vector<int32_t>> getSortedList() const;  // the pilots, three to a line

 private:
  InfiniteListPopulator& shownList() const;
  void setup();
  void setupQuestTopicList();
  void setupPilotList();
  void finishFirstTween();

  MissionPanel::missionType m_missionType = MissionPanel::missionType::None;
};
