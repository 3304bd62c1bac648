// The quest hub: from a chapter to a quest, a helper and a team, and from there into battle.
//
// Its pages slide in and out; back walks the same way in reverse. The pages keep here what the player has
// chosen on the way. Raids and expeditions use the last two pages for themselves, with the hooks.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

#include <functional>
#include <string>
#include <vector>

class GoATKPart;
class HelperDetailPanel;
class HelperPart;
class MissionList;
class MissionTopicList;
class MissionTypePart;
class SlideSet;
struct EventBossDS;
struct PilotQuestDSData;
struct QuestChapterDSData;
struct QuestDSData;

class MissionPanel : public Component {
 public:
  enum class missionType : int32_t { None, Main, Char, Weekly, Event };
  enum class Pages : int32_t { Topic, Mission, Helper, ATK };
  static constexpr auto prefabPath = "prefabs/Mission/Mission Panel";
  static inline Ref<MissionPanel> instance;

  Ref<MissionTopicList> m_topicList;
  Ref<MissionList> m_list;
  Ref<GoATKPart> m_GoATK;
  Ref<HelperPart> m_Helper;
  Ref<MissionTypePart> m_TypePart;
  Ref<HelperDetailPanel> m_HelperDetailPanel;
  Ref<engine::Button> m_ExpeidtionBtn, Buttonback;
  Ref<engine::Label> TitleLabel;

  // With a quest it opens there: on its chapter's tab, or with `intoQuest` on the list of its quests.
  static Ref<MissionPanel> Create(Object& parent, int32_t QuestID, bool isPilotQust, bool intoQuest);
  static void HidePanel();  // back to the main menu
  static void RemovePanel() { HidePanel(); }
  static void DestoryPanelOnly();

  void ShowMissionTopic(missionType type, bool isFirst);
  void ShowMission(int32_t chapterID);
  void ShowPilotMission(int32_t PilotID);
  void ShowHelper(int32_t chapterID);
  void ShowGoATK(int64_t HelperID, const Ptr<QuestDSData>& qds, const Ptr<EventBossDS>& eds);
  Pages getNowPage() const;
  void shortCutMission(int32_t QuestID, bool isPilotQust, bool intoQuest);
  void shortCutTab(missionType MTAB);          // any but the main one
  bool checkKeyQuest(int32_t keyQuest) const;  // the quest that it names has been won; 0 names none
  std::function<bool()> BackButtonHook;        // asked first; true takes the press

  // Worked out when the hub opens.
  std::vector<Ptr<QuestChapterDSData>> questChapterList;  // the highest id first
  std::vector<Ptr<PilotQuestDSData>> PilotQuestList;      // of the pilots in the next list,
  std::vector<int32_t> PilotList;                         // whom the player has had
  std::vector<Ptr<QuestDSData>> canDoQuestList;           // whose key quest has been won

  // What the player has chosen.
  bool isPilotQuest = false;  // the pilots' tab
  int32_t selectedID = 0;
  bool isNPCHelp = false;  // the quest brings its own helper, or none
  Ptr<QuestDSData> gQuestData;
  Ptr<EventBossDS> gEventBossData;

  void onFirstActive() override;

 private:
  struct Page {
    Ref<Object> object;
    Ref<SlideSet> slide;
  };
  Page tabs, topics, quests, helpers, sortie;

  void init();
  void getList();
  void getPilotQuests();
  static void bring(Page& page, bool in);
  void enterQuests(const std::string& title);
  void setTitle(const std::string& title) { TitleLabel->text = title; }
  void showExpeditions(bool isShown) const;
  std::string sortieTitle(const Ptr<QuestDSData>& quest) const;
  void onBackclick();
  static void onExpeidtionclick();

  std::vector<int32_t> KeyQuestList;  // won quests
  std::string questsTitle;
  bool isLeaving = false;
};
