/*
 * Fills a scroll view with one row for each log entry, the oldest on top, and turns event taps and
 * click orders off while it is open. Closing it turns event taps on and calls nextOrder.
 */
#include "story/scene/CanvasLog.h"

#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "story/NovelManager.h"
#include "story/script/StatusManager.h"
#include "story/stage/GameSetting.h"

using Novel::CanvasLog;

COMPONENT(CanvasLog, ScrollView, Content, Title, closeLog)

namespace Novel {

void CanvasLog::open() {
  StatusManager::enableEventClick = StatusManager::enableClickOrder = false;
  object().setActive(true);
  Title->text = Localize::Get("[STORY_LOG]");
  // Rows of the last opening go first, or the entries would stand there twice.
  for (const Ref<Object>& row : Content->children()) row->destroyNow();
  float top = 0;
  for (const std::string& entry : NovelManager::instance().logManager.getLogList()) addRow(entry, top);
  ScrollView->invalidateBounds();
  const bool isLong = ScrollView->canMoveVertically() && ScrollView->shouldMoveVertically();
  ScrollView->setDragAmount(0, isLong ? 1 : 0, false);  // the newest ones are looked up most
}

// A row lies at -top, and top then grows by the label's height and 18: heights of 40 and 60 give
// rows at 0 and -58, and leave top at 136.
void CanvasLog::addRow(const std::string& entry, float& top) const {
  constexpr float between = 18;
  const Ref<Object> row = engine::Engine::get().templates.instantiate(
      std::string(GameSetting::PATH_PREFAB) + "LogContent", Content.get());
  const auto label = row->componentInChildren<engine::Label>(true);
  label->text = LogManager::asLabel(entry);
  row->setLocalPosition({0, -top, 0});
  top += static_cast<float>(label->height) + between;
}

void CanvasLog::closeLog() {
  if (!object().isActive()) return;  // closed already
  StatusManager::enableEventClick = true;
  object().setActive(false);
  NovelManager::instance().nextOrder();
}

}  // namespace Novel
