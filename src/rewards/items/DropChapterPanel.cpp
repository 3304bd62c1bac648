/*
 * Lists the chapters in which an item drops and leads from a tap to a quest. setup gathers and
 * sorts the chapters, and the rows report taps to onQuestChapterClick. The panel answers its
 * opener through anyPanelAction: close when the player goes back, ChangePanel when he leaves for a
 * quest.
 */
#include "rewards/items/DropChapterPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localize.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "rewards/items/OneDropChapter.h"
#include "rewards/items/StackItemCommon.h"
#include "rules/MissionCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/scenes/GameManager.h"
#include "wire/master/quests.h"
#include "wire/master/shop.h"

#include <algorithm>

COMPONENT(DropChapterPanel, BackButton, TileCaption, inflist)
SCREEN(DropChapterPanel)

void DropChapterPanel::OninitDo() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &DropChapterPanel::onBackClick);
  HomeStatus::MenuEvent.add(this, &DropChapterPanel::HidePanelM);
  inflist->rows<OneDropChapter>([this](OneDropChapter& row, const Ptr<QuestChapterDSData>& chapter) {
    row.OnClickCB = [this](const Ptr<QuestChapterDSData>& chosen) { onQuestChapterClick(chosen); };
    row.Setup(chapter);
  });
}

// A closed main chapter is no secret to give away; a weekly one comes again.
void DropChapterPanel::setup(const Ptr<ItemDSData>& ids) {
  if (!ids) return;
  enum ChapterType : int32_t { main = 1, weekly = 3 };
  TileCaption->text = Localize::Get("[20710]", ids->Name);
  auto chapters = StackItemCommon::getDropChapterByType(ids->ID, main);
  erase_if(chapters, [](const auto& chapter) { return !MissionCommon::isQuestChapterOpen(chapter); });
  for (const auto& chapter : StackItemCommon::getDropChapterByType(ids->ID, weekly))
    chapters.push_back(chapter);
  std::stable_sort(chapters.begin(), chapters.end(), [](const auto& a, const auto& b) {
    // Both keys ascend, so the negated type puts weekly chapters (-3) before main ones (-1);
    // within a type DisplayOrder decides.
    return std::pair(-a->Type, a->DisplayOrder) < std::pair(-b->Type, b->DisplayOrder);
  });
  inflist->InitTableViewShortCut(chapters);
}

void DropChapterPanel::onBackClick() {
  anyPanelAction->Trigger(close);
  removeThis();
}

// The opener closes first.
void DropChapterPanel::onQuestChapterClick(const Ptr<QuestChapterDSData>& qds) {
  // Weekly chapters are listed even while closed, so the tap has to check again. Outside the home
  // scene the list is only for reading.
  if (GameManager::CurrentScene() != GameManager::Scenes::Home || !MissionCommon::isQuestChapterOpen(qds))
    return;
  anyPanelAction->Trigger(ChangePanel, qds)->SetCB([qds] {
    // Without a quest that can be played, 0 is passed as the quest's id.
    const auto quest = MissionCommon::getAbleQuestInChapter(qds);
    HomeSceneLink::gotoMission(quest ? quest->ID : 0, true);
  });
  removeThis();
}
