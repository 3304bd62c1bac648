/*
 * Saves and restores the story, and repeats a part of a script for the slots of a menu. Saving
 * tags write and go on with nextOrder, while loading names a save in StatusManager and reloads the
 * scene. The loop over slots keeps its state in script variables under "save.", which beginSlots
 * fills and endSlots reads back.
 */
#include "core/Debug.h"
#include "engine/text/numbers.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/script/StatusManager.h"
#include "story/tags/operations.h"

namespace Novel::operations {
namespace {

constexpr const char *snapshot = "savesnap", *automatic = "autosave", *sleeping = "gametmp";

// Text that is not a number counts as 0.
int number(const std::string& text) { return engine::toNumber<int32_t>(text).value_or(0); }
int variable(const std::string& key) { return number(StatusManager::variable.get(key)); }

void take(const std::string& save) {
  // The name must be set before the reload, which is given no argument of its own.
  StatusManager::nextLoad = save;
  SceneInit::reload();
}

// The menu's variables tell of one slot at a time.
void describeSlot(const NovelManager& novel, int slot) {
  StatusManager::variable.set("save.index", engine::toText(slot));
  novel.saveManager.applySaveVariable("save_" + engine::toText(slot), "save");
}

}  // namespace

void takeSnapshot(NovelManager& novel, AbstractComponent&) {
  novel.saveManager.save(snapshot, true);
  novel.nextOrder();
}

void save(NovelManager& novel, AbstractComponent& tag) {
  novel.saveManager.saveFromSnap(tag["name"]);
  novel.nextOrder();
}

void autoSave(NovelManager& novel, AbstractComponent&) {
  novel.saveManager.save(automatic, false);
  novel.nextOrder();
}

void describeAutoSave(NovelManager& novel, AbstractComponent& tag) {
  novel.saveManager.applySaveVariable(automatic, tag["var"]);
  novel.nextOrder();
}

void loadSave(NovelManager&, AbstractComponent& tag) { take(tag["name"]); }

void beginSlots(NovelManager& novel, AbstractComponent& tag) {
  // With num=5 and page=2, first is 10 and save.max_index becomes 15.
  const int count = number(tag["num"]), first = number(tag["page"]) * count;
  Variable& variables = StatusManager::variable;
  variables.set("save.max_num", novel.getConfig("saveslot_max"));
  variables.set("save.max_index", engine::toText(first + count));
  variables.set("save.loop_start_component_index", engine::toText(novel.currentComponentIndex));
  describeSlot(novel, first);
  novel.nextOrder();
}

void endSlots(NovelManager& novel, AbstractComponent&) {
  const int next = variable("save.index") + 1;
  if (next >= variable("save.max_num")) return novel.nextOrder();
  describeSlot(novel, next);
  // A jump by index goes on after the tag it names. So beginSlots does not run again, and
  // save.index keeps the slot just described.
  novel.startTag("jump", {{"index", StatusManager::variable.get("save.loop_start_component_index")}});
}

void sleepGame(NovelManager& novel, AbstractComponent& tag) {
  // Both saves must come before the jump, which clears the stage. awakeGame returns to the first;
  // the second lets a [save] in the other script keep the story as it stood here.
  for (const char* name : {sleeping, snapshot}) novel.saveManager.save(name, true);
  Debug::Log("Save success");
  novel.startTag("jump", {{"file", tag["file"]}, {"target", tag["target"]}, {"scene", "new"}});
}

void awakeGame(NovelManager&, AbstractComponent&) { take(sleeping); }

}  // namespace Novel::operations
