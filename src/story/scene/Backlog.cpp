/*
 * Shows the log as one label and holds back taps and clicks meanwhile; hiding it lets events
 * through and sends the script on.
 */
#include "story/scene/Backlog.h"

#include "story/NovelManager.h"
#include "story/script/StatusManager.h"

using Novel::StatusManager;

COMPONENT(Backlog, View, Text, showBacklog, hideBacklog)

void Backlog::showBacklog() {
  StatusManager::enableEventClick = StatusManager::enableClickOrder = false;
  object().setActive(true);
  Text->text = Novel::LogManager::asLabel(NovelManager::instance().logManager.getLogText());
  View->invalidateBounds();
  View->setDragAmount(0, 0, false);
}

void Backlog::hideBacklog() {
  // A second call would otherwise send the script on once more.
  if (!object().isActive()) return;  // hidden already
  object().setActive(false);
  StatusManager::enableEventClick = true;
  NovelManager::instance().nextOrder();
}
