// The stories of quests that the player has been in, to be seen again, and the opening. First the chapters,
// then the quests of one.
//
// A replay leaves the home scene, and this screen with it; another one opens on the way back.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseUIPanel.h"

#include <vector>

class ButtonChapter;
class InfiniteListPopulator;
struct QuestChapterDSData;
struct QuestDSData;

class StoryCollectionPanel : public BaseUIPanel<StoryCollectionPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Collection/StoryCollectionPanel";
  enum class PAGE_TYPE : int32_t { Chapter, Story };

  Ref<engine::Label> TitleLabel;
  Ref<Object> mainPart, StoryPart;
  Ref<InfiniteListPopulator> chapterList, questList;
  Ref<ButtonChapter> StoryPageChapter;
  Ref<engine::Button> BackButton;

  // What a list shows, and whether the player has been there.
  template <class Row>
  struct Entry {
    bool show;
    Ptr<Row> row;
  };
  std::vector<Entry<QuestChapterDSData>> getSortedChaperList() const;
  std::vector<Entry<QuestDSData>> getSortedQuestList() const;

  void openChapter(const Ptr<QuestChapterDSData>& chapter);
  void onSelectStory(const Ptr<QuestDSData>& data) const;
  static void showOpening();

  static void HidePanelM();  // with the collection's menu behind it

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void changePage(PAGE_TYPE pt);
  void setupChapters();
  void setupQuests();
  void onCListClick(const Ptr<QuestChapterDSData>& csv);
  void onBackClick();

  PAGE_TYPE nListMode = PAGE_TYPE::Chapter;
  Ptr<QuestChapterDSData> selectedChapter;
};
