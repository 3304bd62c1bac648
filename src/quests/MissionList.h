// The quests of a chapter, or those of a pilot. A marker shows on the land where the first one in sight is.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"

#include <vector>

class InfiniteListPopulator;
struct PilotQuestDSData;
struct QuestDSData;

class MissionList : public Component {
 public:
  Ref<InfiniteListPopulator> dragPanel;
  Ref<Object> targetPlace;    // the marker
  Ref<Object> selectionlock;  // points at the list's start, and gives way while a row is held down
  Ref<engine::Button> ButtonDifficulty;

  int32_t Difficulty = 0;     // 0 normal, 1 hard: QuestDSData::HardType
  int32_t targetQuestID = 0;  // where the next list opens; 0: at its top
  std::vector<Ptr<QuestDSData>> sortedList;
  std::vector<Ptr<PilotQuestDSData>> sortedPilotQuestList;

  void createList(int32_t chapterID);
  void createPilotQuestList(int32_t PilotID);
  std::vector<Ptr<QuestDSData>> getSortedList(int32_t chapterID) const;
  std::vector<Ptr<PilotQuestDSData>> getSortedPilotQuestList(int32_t pilotID) const;

  // On with the chosen quest: to the helpers, or straight to the sortie.
  void onMissionClick(int32_t id) const;
  void onMissionwithNPCClick(int32_t id) const;
  void onDifficultyClick();

  void onFirstActive() override;

 private:
  struct Entry;
  template <class Row>
  void setupList(const std::vector<Ptr<Row>>& quests);
  bool hasHardQuests(int32_t chapterID) const;
  void showPlace(const Ptr<QuestDSData>& quest);

  int32_t m_chapterID = 0;
};
