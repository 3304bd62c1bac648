/*
 * Fills a chapter's button and passes the chapter to onClieckCB on a tap. A closed chapter still
 * gets its picture.
 */
#include "quests/ButtonChapter.h"

#include "assets/ButtonAddSound.h"
#include "ui/widgets/chapterPicture.h"
#include "wire/master/quests.h"

COMPONENT(ButtonChapter, TilteLabel, Icon, selfButton)

void ButtonChapter::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(selfButton)->clicked.add(this, [this] {
    // m_data is read at the tap, so the latest init counts.
    if (onClieckCB) onClieckCB(m_data);
  });
}

void ButtonChapter::init(const Ptr<QuestChapterDSData>& data, bool show) {
  m_data = data;
  TilteLabel->text = show ? std::string(data->Name) : "????";
  selfButton->setEnabled(show);  // which also fades a closed one
  showChapterPicture(Icon, data->PicID);
}
