/*
 * Fills a row with a chapter's picture, name and open state, and hands that chapter to OnClickCB
 * when it is tapped.
 */
#include "rewards/items/OneDropChapter.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localize.h"
#include "rules/MissionCommon.h"
#include "ui/widgets/chapterPicture.h"
#include "wire/master/quests.h"

COMPONENT(OneDropChapter, NormalPart, NoPart, ChapterLabel, TilteLabel, Icon, selfButton)

void OneDropChapter::onFirstActive() {
  NoPart->componentInChildren<engine::Label>(true)->text = Localize::Get("[20709]");
  ButtonAddSound::addNormalBtnSound(selfButton)->clicked.add(this, [this] {
    // gData is read at the tap, so a row that has been set up again reports its current chapter.
    if (OnClickCB) OnClickCB(gData);
  });
}

void OneDropChapter::Setup(Ptr<QuestChapterDSData> gds) {
  NorNoCreatable::Setup(std::move(gds));
  // The base has taken the null by now; a chapter's fields cannot be read.
  if (!gData) return;
  const bool isOpen = MissionCommon::isQuestChapterOpen(gData);
  showChapterPicture(Icon, gData->PicID);
  TilteLabel->text = std::string(gData->Name);
  ChapterLabel->text = isOpen ? "" : Localize::Get("[20708]", "");
  selfButton->setEnabled(isOpen);  // which also fades a closed one
}
