/*
 * onFinishCB fires from whichever comes last, the destruction of the screen or the childSub that
 * brings childCnt below 1.
 */
#include "ui/panels/MultiLevelPanelRoot.h"

COMPONENT(MultiLevelPanelRoot)

void MultiLevelPanelRoot::onDestroyed() {
  levels->destoryed = true;
  levels->checkFinish();
}

void MultiLevelPanelRoot::Levels::childSub() {
  --childCnt;
  checkFinish();
}

void MultiLevelPanelRoot::Levels::checkFinish() const {
  if (destoryed && childCnt < 1 && onFinishCB) onFinishCB();
}
