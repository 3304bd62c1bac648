/*
 * Binds tags' parameters to images by name, and answers a tap by jumping to the bound file and
 * label. Before the jump, checkEvent completes the page and leaves the caller's place and the
 * tag's parameters in the "evt" variables.
 */
#include "story/scene/EventManager.h"

#include "engine/text/numbers.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/script/StatusManager.h"
#include "story/stage/Image.h"

namespace Novel {

void EventManager::addEvent(const std::string& name, const Params& param) {
  const auto image = NovelManager::instance().imageManager.getImage(name);
  if (!image) return;  // which has been reported
  image->setColider();
  dicEvent.set(name, EventObject(param));
}

bool EventManager::isAllowed(const std::string& name) {
  // While isEventStop is set, enableEventClick has no say: a name passes if its permission
  // variable exists.
  return StatusManager::isEventStop ? StatusManager::variable.hasKey("_evt_name_permission." + name)
                                    : StatusManager::enableEventClick;
}

bool EventManager::isBound(const std::string& name, const std::string& act) const {
  const EventObject* event = dicEvent.find(name);
  return event && event->act == act && isAllowed(name);
}

void EventManager::checkEvent(const std::string& name, const std::string& act) const {
  NovelManager& novel = NovelManager::instance();
  if (StatusManager::enableEventClick && name == "_sp_button_close") return novel.scene->closeWindow(0.2f);
  if (!isBound(name, act)) return;
  // A copy, since finishPage calls nextOrder and the tags it runs may change dicEvent.
  const EventObject event = dicEvent.at(name);
  novel.scene->finishPage();  // else the script would wait for it
  const AbstractComponent* resting = novel.getComponent(novel.currentComponentIndex);
  const bool standsStill = resting && resting->tagName == "s";
  Variable& variables = StatusManager::variable;
  variables.set("evt.caller_file", StatusManager::currentScenario);
  // Resting on an "s" tag at index 12 stores 11; on another tag, 12.
  variables.set("evt.caller_index", engine::toText(novel.currentComponentIndex - standsStill));
  for (const auto& [key, value] : event.param) variables.set("evt." + key, value);
  variables.set("evt.caller_name", name);
  novel.startTag("jump", {{"file", event.file}, {"target", event.target}});
}

}  // namespace Novel
