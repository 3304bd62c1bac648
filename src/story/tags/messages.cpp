/*
 * Carries out the tags for text: typing it, naming the speaker, showing or hiding the window,
 * fonts, quick reading and the log. Handlers act on the scene or its gameView, and several also
 * set flags in StatusManager, which the tags share. Those that are done at once call nextOrder
 * themselves. Others, such as story and showMessage, return without it, so moving on is left to
 * what they started.
 */
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/script/StatusManager.h"
#include "story/stage/Image.h"
#include "story/tags/operations.h"

namespace Novel::operations {

using Status = StatusManager;

void story(NovelManager& novel, AbstractComponent& tag) {
  Status::enableNextOrder = false;
  novel.scene->startShowMessage(tag["val"]);
}

// Who speaks by his key may have a name, and a colour, of his own.
void talkName(NovelManager& novel, AbstractComponent& tag) {
  const std::string& key = tag["val"];
  // For the key Ann these are _chara_jname.Ann and _chara_jcolor.Ann.
  const std::string nameKey = "_chara_jname." + key, colorKey = "_chara_jcolor." + key;
  const bool isKnown = Status::variable.hasKey(nameKey);
  Params look{{"val", isKnown ? Status::variable.get(nameKey) : key}};
  // An unknown speaker is shown by the key itself, in white. A known one without a colour leaves
  // look with no colour entry at all.
  if (!isKnown)
    look.set("color", "#FFFFFF");
  else if (Status::variable.hasKey(colorKey))
    look.set("color", Status::variable.get(colorKey));
  if (const auto label = novel.imageManager.getImage(GameView::speaker))
    label->setImage(look, 0, engine::Ease::linear);
  // Runs even when there is no speaker label, and reads look so that both get the same name.
  novel.scene->gameView.name(valueOf(look, "val"));
  novel.nextOrder();
}

void showMessage(NovelManager& novel, AbstractComponent& tag) {
  Status::enableClickOrder = Status::enableNextOrder = true;
  Status::nextClickShowMessage = false;
  novel.scene->gameView.showMessage(tag.number("time"));
}

void hideMessage(NovelManager& novel, AbstractComponent& tag) {
  // Unlike closeMessage, this also clears nextClickShowMessage, so no tap is set to bring the
  // window back.
  Status::enableClickOrder = Status::enableNextOrder = Status::nextClickShowMessage = false;
  novel.scene->gameView.hideMessage(tag.number("time"));
}

void closeMessage(NovelManager& novel, AbstractComponent& tag) {
  // enableNextOrder stays as it was; only the meaning of a tap changes.
  Status::enableClickOrder = false;
  Status::nextClickShowMessage = true;
  novel.scene->gameView.hideMessage(tag.number("time"));
}

void font(NovelManager& novel, AbstractComponent& tag) {
  // An empty parameter leaves its part of the font alone, so size and colour can be changed
  // separately.
  if (!tag["size"].empty()) novel.scene->gameView.setFontSize(tag["size"]);
  if (!tag["color"].empty()) {
    novel.scene->gameView.setColor(tag["color"]);
    Status::currentTextColor = tag["color"];
  }
  novel.nextOrder();
}

void resetFont(NovelManager& novel, AbstractComponent&) {
  novel.scene->gameView.setColor(novel.getConfig("messageFontColor"));
  novel.scene->gameView.setFontSize(novel.getConfig("messageFontSize"));
  novel.nextOrder();
}

void clearMessage(NovelManager& novel, AbstractComponent&) {
  Status::enableNextOrder = true;
  novel.scene->clearCurrentMessage();
  novel.scene->gameView.write("");
  novel.nextOrder();
}

void endStory(NovelManager&, AbstractComponent&) { NovelManager::EndNovel(); }
void stopSkipping(NovelManager& novel, AbstractComponent& tag) {
  novel.scene->stopSkip();
  awaitTap(novel, tag);
}
void startAuto(NovelManager& novel, AbstractComponent& tag) {
  novel.scene->startAuto(tag.number("time"));
  awaitTap(novel, tag);  // or the first step
}
void showLog(NovelManager& novel, AbstractComponent&) { novel.scene->log->open(); }

}  // namespace Novel::operations
