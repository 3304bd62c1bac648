/*
 * Lists chapters and quests that have stories and replays the chosen one through other scenes. The
 * chapter page leads to openChapter, which keeps the chapter and fills the quest page; a chosen
 * quest or the opening then starts a SceneTrip. This panel does not outlast the trip, so the
 * trip's callbacks carry what they need, and reopen builds a new panel at home. Both lists are
 * gathered from the quest history first and from the master tables second, which decides whether
 * an entry counts as seen.
 */
#include "quests/StoryCollectionPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "quests/ButtonChapter.h"
#include "quests/ButtonStoryMission.h"
#include "rewards/items/CollectionPanel.h"
#include "rules/MissionCommon.h"
#include "story/OpenningScene.h"
#include "story/StoryRequests.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/SceneTrip.h"
#include "wire/master/quests.h"
#include "wire/player/quests.h"

#include <algorithm>

COMPONENT(StoryCollectionPanel, TitleLabel, mainPart, StoryPart, chapterList, questList, StoryPageChapter,
          BackButton)
SCREEN(StoryCollectionPanel)

using Scenes = GameManager::Scenes;

namespace {

// Rows that no table has: the opening, and the quests of newcomers.
constexpr int32_t openingID = -7, newcomersID = -8;
constexpr float openingDelay = 0.3f;  // seconds

// One story, at the start or at the end, is enough.
bool hasStory(const QuestDSData& quest) {
  return !StoryRequests::isNone(quest.StartStoryID) || !StoryRequests::isNone(quest.EndStoryID);
}

bool inChapterHasAnyStory(int32_t chapter) {
  return static_cast<bool>(DataManager::instance()->GetQuestDataList().first(
      [=](const QuestDSData& quest) { return quest.ChapterID == chapter && hasStory(quest); }));
}

std::vector<int64_t> getNewbieQuest() {
  std::vector<int64_t> ids;
  // Pieces between the bars that are no numbers are skipped.
  for (const std::string& piece : ConfigData::Instance()->GetStringList("[Newbie_QUEST]", '|'))
    if (const auto id = engine::toNumber<int64_t>(piece)) ids.push_back(*id);
  return ids;
}

template <class List, class Row>
bool has(const List& entries, const Ptr<Row>& row) {
  return std::ranges::any_of(entries, [&](const auto& entry) { return entry.row->ID == row->ID; });
}

// --- ways back ---

// With the collection's menu behind it; without a chapter on its first page.
void reopen(const Ptr<QuestChapterDSData>& chapter) {
  // Runs as the callback of HomeMenu::HidePanel, under the loading screen. If there is no home to
  // hold the panels by then, nothing is opened.
  const auto enter = [chapter] {
    Object* host = screens::home();
    if (!host) return;
    // The menu is made first and left inactive, so that it lies behind the new panel for the way
    // back.
    CollectionPanel::Create(*host)->object().setActive(false);
    const auto panel = StoryCollectionPanel::Create(*host);
    HomeBG::instance->changeBG("main_bg_Full blur");
    HomeBG::instance->setMask(false);
    if (chapter) panel->openChapter(chapter);
  };
  ScreenManager::instance()->showLoadingTransation_Tips(
      HomeMenu::LoadingTime, [enter] { HomeMenu::HidePanel(enter); }, true);
}

void goHome() { GameManager::ChangeScene(Scenes::Home); }
void passOn() { GameManager::ChangeScene(Scenes::EMPTY); }

// One round is enough, or a part of it.
void watchOpening() {
  const Ref<OpenningScene> scene = OpenningScene::instance;
  scene->skipButton->object().setActive(true);
  // The first report of a finished loop sets isEnough and goes home, which ends the trip.
  OpenningScene::OnLoopTimesChange.add(scene.get(), [](bool& isEnough) {
    isEnough = true;
    goHome();
  });
}

}  // namespace

void StoryCollectionPanel::OninitDo() {
  TitleLabel->text = Localize::Get("[20314]");
  changePage(PAGE_TYPE::Chapter);
  setupChapters();
}

void StoryCollectionPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &StoryCollectionPanel::onBackClick);
  HomeStatus::MenuEvent.add(this, [] { HidePanelM(); });
}

void StoryCollectionPanel::noretActionDo() { CollectionPanel::ShowPanel(); }

void StoryCollectionPanel::HidePanelM() {
  // An action that is already set is kept. This has to come before RemovePanel, while there is
  // still an instance to give it to.
  if (instance && !instance->returnAction) instance->returnAction = [] { CollectionPanel::HidePanelM(); };
  RemovePanel();
}

void StoryCollectionPanel::onBackClick() {
  // From the quests back leads to the chapters; from there it closes the panel.
  nListMode == PAGE_TYPE::Story ? changePage(PAGE_TYPE::Chapter) : removeThis();
}

void StoryCollectionPanel::changePage(PAGE_TYPE pt) {
  nListMode = pt;
  mainPart->setActive(pt == PAGE_TYPE::Chapter);
  StoryPart->setActive(pt == PAGE_TYPE::Story);
}

// --- chapters ---

auto StoryCollectionPanel::getSortedChaperList() const -> std::vector<Entry<QuestChapterDSData>> {
  const auto store = DataManager::instance();
  std::vector<Entry<QuestChapterDSData>> entries;
  const auto add = [&](bool show, const Ptr<QuestChapterDSData>& chapter) {
    // A chapter missing from the table arrives as null and is dropped. The first entry for an id
    // wins, so a later add cannot turn a seen chapter into an unseen one.
    if (chapter && !has(entries, chapter) && inChapterHasAnyStory(chapter->ID))
      entries.push_back({show, chapter});
  };
  // History goes first because of that rule: a played chapter with TimeType 0 enters as shown, and
  // the second loop's unseen entry for it is refused. A chapter with another TimeType appears only
  // when one of its quests was played.
  for (const auto& played : store->GetQuestHistoryList())
    if (const auto quest = store->GetQuestDataList().first(&QuestDSData::ID, played->questID))
      add(true, store->GetQuestChapterDataList().first(&QuestChapterDSData::ID, quest->ChapterID));
  for (const auto& chapter : store->GetQuestChapterDataList())
    if (chapter->TimeType == 0) add(false, chapter);
  // The stable sort leaves chapters of equal DisplayOrder as they were gathered, the played ones
  // before the others.
  std::ranges::stable_sort(entries, {}, [](const auto& entry) { return entry.row->DisplayOrder; });
  return entries;
}

void StoryCollectionPanel::setupChapters() {
  const auto fixed = [](int32_t id, const char* name) {
    return Entry<QuestChapterDSData>{
        true, make<QuestChapterDSData>(
                  {.ID = id, .Type = 1, .Name = Localize::Get(name), .PicID = "MainChapter_01"})};
  };
  // These two are put in front after the sorting, so they lead the list whatever DisplayOrder the
  // others have. Their negative ids are what onCListClick and getSortedQuestList know them by.
  std::vector entries{fixed(openingID, "[OPENING_CHAPTER]"), fixed(newcomersID, "[Newbie_CHAPTER]")};
  std::ranges::copy(getSortedChaperList(), std::back_inserter(entries));
  chapterList->rows<ButtonChapter>([this](ButtonChapter& row, const Entry<QuestChapterDSData>& entry) {
    row.onClieckCB = [this](const Ptr<QuestChapterDSData>& chosen) { onCListClick(chosen); };
    row.init(entry.row, entry.show);
  });
  chapterList->InitTableView(entries, 0, false);
}

void StoryCollectionPanel::onCListClick(const Ptr<QuestChapterDSData>& csv) {
  // The opening has no quests to list and plays at once; the newcomers' chapter opens like a
  // normal one.
  if (csv->ID == openingID) return showOpening();
  openChapter(csv);
}

// --- quests ---

auto StoryCollectionPanel::getSortedQuestList() const -> std::vector<Entry<QuestDSData>> {
  const auto store = DataManager::instance();
  // Empty for the other chapters, so the search in add finds nothing and the ChapterID alone
  // decides. No table row belongs to the newcomers' chapter; its quests keep their own ChapterID
  // and are found by their ids.
  const auto newcomers = selectedChapter->ID == newcomersID ? getNewbieQuest() : std::vector<int64_t>();
  std::vector<Entry<QuestDSData>> entries;
  const auto add = [&](bool show, const Ptr<QuestDSData>& quest) {
    if (!quest || MissionCommon::isHard(*quest) || !hasStory(*quest) || has(entries, quest)) return;
    if (quest->ChapterID == selectedChapter->ID || std::ranges::find(newcomers, quest->ID) != newcomers.end())
      entries.push_back({show, quest});
  };
  // Played quests go in first here too, so that the pass over the whole table adds just the unseen
  // ones.
  for (const auto& played : store->GetQuestHistoryList())
    add(true, store->GetQuestDataList().first(&QuestDSData::ID, played->questID));
  for (const auto& quest : store->GetQuestDataList()) add(false, quest);
  // Ids are unique in the list, so the sort need not be stable.
  std::ranges::sort(entries, {}, [](const auto& entry) { return entry.row->ID; });
  return entries;
}

void StoryCollectionPanel::openChapter(const Ptr<QuestChapterDSData>& chapter) {
  // Must be set before setupQuests, which reads it for the heading and for choosing the quests.
  selectedChapter = chapter;
  changePage(PAGE_TYPE::Story);
  setupQuests();
}

void StoryCollectionPanel::setupQuests() {
  StoryPageChapter->init(selectedChapter, true);
  questList->rows<ButtonStoryMission>([this](ButtonStoryMission& row, const Entry<QuestDSData>& entry) {
    row.onClieckCB = [this](const Ptr<QuestDSData>& chosen) { onSelectStory(chosen); };
    row.init(entry.row, entry.show);
  });
  questList->InitTableView(getSortedQuestList(), 0, false);
}

// --- replays ---

// Between the two stories of a quest lies the empty scene.
void StoryCollectionPanel::onSelectStory(const Ptr<QuestDSData>& data) const {
  HomeMenu::PassThoughOnly = true;
  // The trip is set before the first story starts. That story ends in passOn, which enters the
  // empty scene; there the end story is shown, whose end is goHome, and home reopens the chapter.
  // The quest and the chapter are captured by value, since this panel goes with the home scene.
  SceneTrip::begin({.through = {Scenes::Novel, Scenes::EMPTY},
                    .empty = [data] { StoryRequests::ShowStory(data->EndStoryID, &goHome); },
                    .home = [chapter = selectedChapter] { reopen(chapter); }});
  StoryRequests::ShowStory(data->StartStoryID, &passOn);
}

void StoryCollectionPanel::showOpening() {
  HomeMenu::PassThoughOnly = true;
  SceneTrip::begin({.through = {Scenes::Openning}, .empty = {}, .home = [] { reopen(nullptr); }});
  // The hook is set before the scene change, so that it is waiting when the opening's scene
  // starts. The trip home passes null and so lands on the chapter page.
  OpenningScene::OnInitDo(&watchOpening);
  SoundManager::StopBGM();
  ScreenManager::instance()->ShowLoading(true, 0);
  HelpDelayer::Instance()->DelayDo(openingDelay, [] { GameManager::ChangeScene(Scenes::Openning); });
}
