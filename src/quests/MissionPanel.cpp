/*
 * Runs the quest hub: five pages, each an object with its own SlideSet, of which it brings some in
 * and sends others out. Create makes the panel, init collects the pages and fills the shared
 * lists, and a link to a quest is followed only after that. Each page change goes through bring,
 * and the Back button reads from the slides which page is in. Other classes reach the lists and
 * the chosen quest through instance, which is set first in init and cleared when the panel is
 * destroyed.
 */
#include "quests/MissionPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "net/NetClient.h"
#include "quests/GoATKPart.h"
#include "quests/HelperDetailPanel.h"
#include "quests/HelperPart.h"
#include "quests/MissionConditionPanel.h"
#include "quests/MissionList.h"
#include "quests/MissionTopicList.h"
#include "quests/MissionTypePart.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "ui/widgets/SlideSet.h"
#include "wire/master/events.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

#include <algorithm>

COMPONENT(MissionPanel, m_topicList, m_list, m_GoATK, m_Helper, m_TypePart, m_HelperDetailPanel,
          m_ExpeidtionBtn, Buttonback, TitleLabel)
SCREEN(MissionPanel, int32_t, bool, bool)

namespace {

constexpr float expeditionDelay = 0.2f;  // seconds
constexpr int32_t collectedPilot = 2;

template <class Row>
Ptr<Row> withID(const std::vector<Ptr<Row>>& rows, int32_t id) {
  // Gives null when no row has the ID; the callers rely on that for quests that are unknown or not
  // open yet.
  const auto found = std::ranges::find(rows, id, [](const Ptr<Row>& row) { return row->ID; });
  return found == rows.end() ? Ptr<Row>() : *found;
}

bool has(const std::vector<int32_t>& numbers, int32_t number) {
  return std::ranges::find(numbers, number) != numbers.end();
}

}  // namespace

Ref<MissionPanel> MissionPanel::Create(Object& parent, int32_t QuestID, bool isPilotQust, bool intoQuest) {
  const auto made =
      GetOrAddComponent<MissionPanel>(*engine::Engine::get().templates.instantiate(prefabPath, &parent));
  made->init();
  // Links search the lists that init has just filled, so the order matters. ID 0 means no link.
  if (QuestID != 0) made->shortCutMission(QuestID, isPilotQust, intoQuest);
  return made;
}

void MissionPanel::init() {
  instance = this;
  const auto pageOf = [](const Component& part) {
    return Page{&part.object(), GetOrAddComponent<SlideSet>(part)};
  };
  tabs = pageOf(*m_TypePart);
  topics = pageOf(*m_topicList);
  quests = pageOf(*m_list);
  helpers = pageOf(*m_Helper);
  sortie = pageOf(*m_GoATK);
  // Gives every slide its starting state. bring and getNowPage go by it, so it has to be right
  // before the first page change.
  for (const Page* page : {&tabs, &topics}) page->slide->put(true);
  for (const Page* page : {&quests, &helpers, &sortie}) page->slide->put(false);
  getList();
  m_TypePart->MainClick(true);
  ScreenManager::instance()->HideLoading(0);
  BlockerScripts::hideBlocker();
  HelperPart::requestHelpers();
  m_ExpeidtionBtn->componentInChildren<engine::Label>(true)->text = Localize::Get("[M20008]");
  showExpeditions(true);
}

void MissionPanel::onFirstActive() {
  for (const Page* page : {&tabs, &topics, &quests, &helpers, &sortie})
    page->slide->ended.add(this, [object = page->object](bool isIn) {
      if (!isIn) object->setActive(false);
      BlockerScripts::hideBlocker();
    });
  ButtonAddSound::addCancelBtnSound(Buttonback)->clicked.add(this, &MissionPanel::onBackclick);
  m_ExpeidtionBtn->clicked.add(this, [] { onExpeidtionclick(); });
  HomeStatus::MenuEvent.add(this, [] { HidePanel(); });
}

// --- the shared lists ---

void MissionPanel::getList() {
  const auto store = DataManager::instance();
  const auto chapters = store->GetQuestChapterDataList();
  questChapterList.assign(chapters.begin(), chapters.end());
  // The highest chapter ID comes first.
  std::ranges::stable_sort(questChapterList, std::greater<>(),
                           [](const auto& chapter) { return chapter->ID; });
  getPilotQuests();
  // The done quests must be complete before the next loop asks checkKeyQuest about them. These
  // lists are added to and not cleared, so getList is meant to run once for each hub; a second run
  // would enter quests twice.
  for (const auto& row : store->GetQuestHistoryList())
    if (row->questType == 0) KeyQuestList.push_back(row->questID);
  for (const auto& quest : store->GetQuestDataList())
    if (checkKeyQuest(quest->KeyQuest)) canDoQuestList.push_back(quest);
}

void MissionPanel::getPilotQuests() {
  const auto store = DataManager::instance();
  for (const auto& entry : store->GetCollectionList()) {
    const auto pilot = static_cast<int32_t>(entry->ID);
    // A pilot who is already listed is passed over, or a second entry in the collection would
    // bring the same quests in again.
    if (entry->Type != collectedPilot || has(PilotList, pilot)) continue;
    const size_t before = PilotQuestList.size();
    for (const auto& quest : store->GetPilotQuestDataList())
      if (quest->PilotID == pilot) PilotQuestList.push_back(quest);
    // Only a pilot with quests is listed. If there were 5 before and the pilot adds 2, there are 7
    // and the pilot goes in; if there are still 5, the pilot stays out.
    if (PilotQuestList.size() > before) PilotList.push_back(pilot);
  }
}

bool MissionPanel::checkKeyQuest(int32_t keyQuest) const {
  // Key 0 means that the quest is open from the start.
  return keyQuest == 0 || has(KeyQuestList, keyQuest);
}

// A type that is none of these three changes nothing, and the tab that init chose stays.
void MissionPanel::shortCutTab(missionType MTAB) {
  if (MTAB == missionType::Char) m_TypePart->onCharClick();
  if (MTAB == missionType::Weekly) m_TypePart->onWeeklyClick();
  if (MTAB == missionType::Event) m_TypePart->onEventClick();
}

void MissionPanel::shortCutMission(int32_t QuestID, bool isPilotQust, bool intoQuest) {
  if (isPilotQust) {
    m_TypePart->onCharClick();
    const auto quest = withID(PilotQuestList, QuestID);
    // The pilots' tab stays open even if the quest is not found among those of the collected
    // pilots.
    if (!quest) return;
    m_list->targetQuestID = QuestID;
    return ShowPilotMission(quest->PilotID);
  }
  const auto quest = withID(canDoQuestList, QuestID);
  const auto chapter = quest ? withID(questChapterList, quest->ChapterID) : nullptr;
  // A quest that is not open yet, or whose chapter is missing, ends the link here, before the tab
  // is changed.
  if (!chapter) return;
  shortCutTab(missionType{chapter->Type});
  // Both are set before ShowMission, whose createList reads them. Without intoQuest the topics
  // stay in view, and the target waits for the next list that is opened.
  m_list->Difficulty = static_cast<int32_t>(quest->HardType);
  m_list->targetQuestID = QuestID;
  if (intoQuest) ShowMission(chapter->ID);
}

// --- pages ---

void MissionPanel::bring(Page& page, bool in) {
  // A page that is already where it should be must not get as far as the blocker: no slide would
  // start, and so none would end to take the blocker away again.
  if (page.slide->isIn() == in) return;
  BlockerScripts::showBlocker();
  // Switched on first, because a page that has slid out earlier was switched off at the end.
  page.object->setActive(true);
  page.slide->slide(in);
}

void MissionPanel::showExpeditions(bool isShown) const {
  m_ExpeidtionBtn->object().setActive(isShown && screens::has("ExpeditionPanel"));
}

void MissionPanel::ShowMissionTopic(missionType type, bool isFirst) {
  setTitle(Localize::Get("[MISSION_TITLE]"));
  // Whether the topics are out is asked before bring, which is about to change it.
  m_topicList->createTopicList(type, isFirst, !topics.slide->isIn());
  bring(topics, true);
  MissionConditionPanel::close();
  bring(quests, false);
}

void MissionPanel::enterQuests(const std::string& title) {
  // Kept so that Back can put it up again after the helpers or the sortie have shown their own
  // titles.
  questsTitle = title;
  setTitle(title);
  bring(topics, false);
  bring(quests, true);
}

void MissionPanel::ShowMission(int32_t chapterID) {
  const auto chapter = withID(questChapterList, chapterID);
  // An unknown chapter gets an empty title, and its list is built all the same.
  enterQuests(chapter ? std::string(chapter->Name) : "");
  m_list->createList(chapterID);
}

void MissionPanel::ShowPilotMission(int32_t PilotID) {
  const auto pilot = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, PilotID);
  enterQuests(pilot ? std::string(pilot->Name) : "");
  m_list->createPilotQuestList(PilotID);
}

void MissionPanel::ShowHelper(int32_t) {
  setTitle(Localize::Get("[HELPER_TITLE]"));
  showExpeditions(false);
  MissionConditionPanel::close();
  bring(helpers, true);
  // The rows are made anew at each visit, from the helpers that the store has by now.
  m_Helper->init();
  bring(tabs, false);
  bring(quests, false);
}

// The first argument is not used: whoever was chosen is already in Common::helper. With neither a
// quest nor an event boss no setup runs, and both fields of the page stay null.
void MissionPanel::ShowGoATK(int64_t, const Ptr<QuestDSData>& qds, const Ptr<EventBossDS>& eds) {
  setTitle(sortieTitle(qds));
  showExpeditions(false);
  MissionConditionPanel::close();
  m_HelperDetailPanel->hide();
  bring(sortie, true);
  m_GoATK->gQuest = nullptr;  // a pilot's quest brings no row that would replace the last one
  m_GoATK->gEventBoss = nullptr;
  m_GoATK->init();
  if (qds) m_GoATK->setup(qds);
  if (eds) m_GoATK->setup(eds);
  bring(tabs, false);
  bring(quests, false);
  bring(helpers, false);
}

std::string MissionPanel::sortieTitle(const Ptr<QuestDSData>& quest) const {
  // A quest's own row comes first, then a pilot's quest found by selectedID, and the general title
  // is left for everything else.
  if (quest) return quest->Name;
  const auto pilotQuest = isPilotQuest ? withID(PilotQuestList, selectedID) : nullptr;
  return pilotQuest ? std::string(pilotQuest->Name) : Localize::Get("[SORTIE_TITLE]");
}

MissionPanel::Pages MissionPanel::getNowPage() const {
  // The page furthest in is asked first, so the sortie wins over the helpers and the quests. If
  // none of the three is in, it is the topics.
  if (sortie.slide->isIn()) return Pages::ATK;
  if (helpers.slide->isIn()) return Pages::Helper;
  return quests.slide->isIn() ? Pages::Mission : Pages::Topic;
}

void MissionPanel::onBackclick() {
  // A hook that returns true has dealt with the click, and the hub stays as it is.
  if (BackButtonHook && BackButtonHook()) return;
  const Pages page = getNowPage();
  if (page == Pages::Topic) return HidePanel();
  if (page == Pages::Mission) {
    // The next chapter opens on its normal quests again, whatever was chosen in this one.
    m_list->Difficulty = 0;
    setTitle(Localize::Get("[MISSION_TITLE]"));
    showExpeditions(true);
    MissionConditionPanel::close();
    bring(topics, true);
    return bring(quests, false);
  }
  bring(page == Pages::ATK ? sortie : helpers, false);
  // From the sortie, Back leads to the helpers, unless the quest brings its own: then that page
  // was never shown, and it goes on below to the quests.
  if (page == Pages::ATK && !isNPCHelp) {
    setTitle(Localize::Get("[HELPER_TITLE]"));
    return bring(helpers, true);
  }
  if (page == Pages::Helper) {
    showExpeditions(true);
    m_HelperDetailPanel->hide();
  }
  setTitle(questsTitle);
  // The tabs come back together with the quests, since both were sent out on the way to the
  // helpers or the sortie.
  bring(quests, true);
  bring(tabs, true);
}

// --- leaving ---

// A second call meanwhile would bring the main menu up over the screen that has just opened.
void MissionPanel::HidePanel() {
  // Not set back here, since the hub is destroyed on the way out and a new one starts afresh.
  if (!instance || std::exchange(instance->isLeaving, true)) return;
  HelpDelayer::Instance()->SafeInstantCoroutine(instance, [] {
    DestoryPanelOnly();
    HomeMenu::ShowPanel();
  });
}

// Only takes the hub down; the caller decides what comes next, the main menu or the expedition. It
// can be called without a hub, as each use of instance is checked. Clearing instance at the end
// lets later checks see that there is none.
void MissionPanel::DestoryPanelOnly() {
  if (HomeBG::instance) HomeBG::instance->setMissionMask(false);
  ScreenManager::instance()->HideLoading(0);
  MissionConditionPanel::close();
  BlockerScripts::hideBlocker();  // a page may be under way
  if (instance) instance->object().destroy();
  instance = nullptr;
}

void MissionPanel::onExpeidtionclick() {
  DestoryPanelOnly();
  // Runs after the hub is gone, so it must not use anything of it.
  HelpDelayer::Instance()->DelayDo(expeditionDelay, [] { HomeSceneLink::gotoExpedition(); });
}
