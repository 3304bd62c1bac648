/*
 * Turns the running story into one Json record on disk and builds the story up again from it. The
 * save gathers the status flags, images, groups, events, scripts, log and variables; loadData
 * reads them into a Restored, has the pictures fetched, puts the parts in place, loads the script
 * and hands over to resume, which sets the page, flags and music and calls nextOrder. Global
 * variables live in a file of their own and are laid over the saved ones at each load.
 */
#include "story/scene/SaveManager.h"

#include "core/Debug.h"
#include "engine/core/log.h"
#include "engine/system/files.h"
#include "engine/system/folders.h"
#include "engine/text/deviceTime.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/scene/saveData.h"
#include "story/script/StatusManager.h"
#include "story/stage/Image.h"

using engine::Json;

namespace Novel {
namespace {

constexpr const char* snapshot = "savesnap";

// An empty name or one with a slash is refused, so that a save stays directly in the folder
// "novel".
bool isPlain(const std::string& name) {
  return !name.empty() && name.find('/') == std::string::npos && engine::isSafePath(name);
}

std::string fileOf(const std::string& name) { return engine::dataFolder() + "/novel/" + name; }

void writeSave(const std::string& name, const Json& save) {
  // A refused name is reported and nothing is written.
  if (!isPlain(name)) return NovelManager::instance().showError("「" + name + "」という名前は使えません");
  SaveManager::SaveToBinaryFile(save, fileOf(name + ".sav"));
}

Json describe(const Image& image) {
  return Json::object(
      {{"dicSave", Novel::describe(image.dicSave)}, {"dicFace", Novel::describe(image.dicFace)}});
}

Json describeImages(const NovelmageManager& stage) {
  Json images = Json::object();
  for (const auto& [name, image] : stage.dicImage) images.set(name, describe(*image));
  return images;
}

// Each group is an object keyed by image names. Loading reads the keys alone and takes the images
// from "dicImage". Here at() needs every name of dicTag to be in dicImage too.
Json describeGroups(const NovelmageManager& stage) {
  Json groups = Json::object();
  for (const auto& [tag, names] : stage.dicTag) {
    Json group = Json::object();
    for (const std::string& name : names) group.set(name, describe(*stage.dicImage.at(name)));
    groups.set(tag, group);
  }
  return groups;
}

// Loading rebuilds the events from "param" alone; the other four members repeat what it holds.
Json describeEvents(const EventManager& manager) {
  Json events = Json::object();
  for (const auto& [name, event] : manager.dicEvent)
    events.set(name, Json::object({{"param", Novel::describe(event.param)},
                                   {"name", event.name},
                                   {"file", event.file},
                                   {"target", event.target},
                                   {"act", event.act}}));
  return events;
}

Json describeLog(const LogManager& log) {
  Json entries = Json::array();
  for (const std::string& entry : log.arrLog) entries.push(entry);
  return Json::object({{"arrLog", entries}, {"lognum", log.lognum}});
}

}  // namespace

// At tag 7 this stores 7, or 8 with plus; loadData then starts from one less, 6 or 7, and lets
// nextOrder move on.
void SaveManager::save(const std::string& name, bool plus) const {
  using Status = StatusManager;
  const NovelManager& novel = NovelManager::instance();
  const std::string& page = novel.scene->messageForSaveTitle;
  writeSave(name, Json::object({{"currentFile", Status::currentScenario},
                                {"currentIndex", novel.currentComponentIndex + plus},
                                {"name", name},
                                {"title", page},
                                {"description", ""},
                                {"date", engine::localNow().toText()},
                                {"currentMessage", page},
                                {"visibleMessageFrame", Status::visibleMessageFrame},
                                {"enableNextOrder", Status::enableNextOrder},
                                {"enableEventClick", Status::enableEventClick},
                                {"enableClickOrder", Status::enableClickOrder},
                                {"currentPlayBgm", Status::currentPlayBgm},
                                {"isEventStop", Status::isEventStop},
                                {"cap_img_file", ""},
                                {"dicImage", describeImages(novel.imageManager)},
                                {"dicTag", describeGroups(novel.imageManager)},
                                {"dicEvent", describeEvents(novel.eventManager)},
                                {"scenarioManager", Novel::describe(novel.scenarioManager)},
                                {"logManager", describeLog(novel.logManager)},
                                {"variable", Novel::describe(Status::variable)}}));
}

void SaveManager::saveFromSnap(const std::string& name) const {
  // The record is copied as it is, with the name it was saved under; applySaveVariable takes the
  // name from its caller, not from the record.
  if (const auto held = getSaveData(snapshot)) writeSave(name, *held);
}

std::optional<Json> SaveManager::getSaveData(const std::string& name) const {
  return isPlain(name) ? LoadFromBinaryFile(fileOf(name + ".sav")) : std::nullopt;
}

void SaveManager::applySaveVariable(const std::string& name, const std::string& variable) const {
  const auto held = getSaveData(name);
  // No save gives the fallback text, while a save without that member gives an empty one.
  const auto tell = [&](const char* member, const char* otherwise) {
    StatusManager::variable.set(variable + "." + member, held ? held->get(member, "") : otherwise);
  };
  tell("title", "データがありません");
  tell("date", "");
  tell("description", "");
  StatusManager::variable.set(variable + ".name", name);
}

std::optional<Json> SaveManager::LoadFromBinaryFile(const std::string& path) {
  const auto text = engine::readFile(path);
  // A missing, empty or broken file and one whose top is no object all come out as nothing, so
  // callers need one check.
  if (!text || text->empty()) return std::nullopt;
  std::optional<Json> json;
  engine::guarded("the story's file " + path, [&] { json = Json::parse(*text); });
  return json && json->isObject() ? json : std::nullopt;
}

void SaveManager::SaveToBinaryFile(const Json& save, const std::string& path) {
  if (const auto failure = engine::writeFile(path, toPlainText(save)))
    engine::logWarning("the story's file " + path + " was not written: " + failure.message());
  // Runs after a failed write too, which is logged and not returned to the caller.
  NovelManager::instance().hasWrittenFile();
}

// --- the variables that outlive all stories ---

constexpr const char* globalFile = "setting.dat";

void SaveManager::loadGlobal() {
  const auto held = LoadFromBinaryFile(fileOf(globalFile));
  // Emptied before reading, so that values of an earlier load cannot remain if the file fails.
  globalVar = {};
  if (held) engine::guarded(globalFile, [&] { globalVar = readParams(held->find("globalVar")); });
  // Without a readable record an empty one is written at once, which also creates the file.
  if (!held) saveGlobal();
  StatusManager::variable.replaceAll("global", globalVar);
  StatusManager::variable.trace("global");
}

void SaveManager::setGlobal(const std::string& name, std::string value) {
  // Changes the copy kept here and the file, not the "global" variables in StatusManager.
  globalVar.set(name, std::move(value));
  saveGlobal();
}

void SaveManager::saveGlobal() const {
  SaveToBinaryFile(Json::object({{"globalVar", Novel::describe(globalVar)}}), fileOf(globalFile));
}

}  // namespace Novel

// --- taking a save up again ---

using namespace Novel;

// Reads everything before anything of the running story changes, so that a broken save changes nothing.
struct NovelManager::Restored {
  std::string file, page, music;
  int index;
  bool isWindowOpen, enableNextOrder, enableEventClick, enableClickOrder, isEventStop;
  std::vector<std::shared_ptr<Image>> images;
  engine::OrderedMap<std::string, std::vector<std::string>> groups;
  EventManager events;
  ScenarioManager scripts;
  LogManager log;
  Variable variable;

  // A missing single value takes the default given here: the flags are on, except isEventStop.
  explicit Restored(const Json& save)
      : file(save.get("currentFile", "")),
        page(save.get("currentMessage", "")),
        music(save.get("currentPlayBgm", "")),
        index(save.get("currentIndex", -1)),
        isWindowOpen(save.get("visibleMessageFrame", true)),
        enableNextOrder(save.get("enableNextOrder", true)),
        enableEventClick(save.get("enableEventClick", true)),
        enableClickOrder(save.get("enableClickOrder", true)),
        isEventStop(save.get("isEventStop", false)),
        scripts(readScripts(save.find("scenarioManager"))),
        variable(readVariable(save.find("variable"))) {
    // A part that is absent is left empty; one of another kind throws, and loadData then begins
    // the story anew.
    for (const char* part : {"dicImage", "dicTag", "dicEvent", "scenarioManager", "logManager", "variable"})
      if (const Json* held = save.find(part)) held->members();  // throws unless it is an object
    if (const Json* held = save.find("dicImage"))
      for (const auto& [name, record] : held->members()) {
        images.push_back(std::make_shared<Image>(readParams(record.find("dicSave"))));
        images.back()->dicFace = readParams(record.find("dicFace"));
      }
    // Groups without members are not made, because groups[tag] is first touched by a member.
    if (const Json* held = save.find("dicTag"))
      for (const auto& [tag, members] : held->members())
        for (const auto& member : members.members()) groups[tag].push_back(member.name);
    if (const Json* held = save.find("dicEvent"))
      for (const auto& [name, event] : held->members())
        events.dicEvent.set(name, EventObject(readParams(event.find("param"))));
    if (const Json* held = save.find("logManager")) {
      for (const Json& entry : (*held)["arrLog"].items()) log.arrLog.push_back(entry.asText());
      // With −1 the next addLog takes the limit from the configuration.
      log.lognum = held->get("lognum", -1);
    }
  }

  // The pictures that the stage needs; they went with the scene.
  std::vector<std::string> pictures() const {
    std::vector<std::string> names;
    // Images whose "path" is "true" name their picture in "storage"; the others are not asked for.
    for (const auto& image : images)
      if (image->getParam("path") == "true") names.push_back(image->getParam("storage"));
    return names;
  }
};

void NovelManager::loadData(const std::string& name) {
  Debug::Log("load files ", name);
  const auto save = saveManager.getSaveData(name);
  std::shared_ptr<Restored> restored;
  if (save) engine::guarded("the save " + name, [&] { restored = std::make_shared<Restored>(*save); });
  if (!restored) return beginStory();  // from its beginning
  // The pictures may arrive after this method has returned; the shared pointer keeps the Restored
  // alive until then and through loadScenario.
  scene->PerpareImage(restored->pictures(), [this, restored] {
    for (const auto& image : restored->images) imageManager.addImage(image);
    imageManager.dicTag = restored->groups;
    eventManager = restored->events;
    scenarioManager = restored->scripts;
    StatusManager::variable = restored->variable;
    // Must follow the line above, which replaces all variables: the saved "global" ones give way
    // to those of the file, which other stories may have changed since.
    saveManager.loadGlobal();
    StatusManager::currentScenario = restored->file;
    currentComponentIndex = restored->index - 1;
    loadScenario(restored->file)
        ->SafeSetCB(
            this, [this, restored] { resume(*restored); }, true);
  });
}

void NovelManager::resume(const Restored& save) {
  using Status = StatusManager;
  scene->gameView.write(save.page);
  if (const auto* speaker = imageManager.dicImage.find(GameView::speaker))
    scene->gameView.name((*speaker)->getParam("val"));
  if (!Status::currentTextColor.empty()) scene->gameView.setColor(Status::currentTextColor);
  // A save made before the next page needs this text as its title and page again.
  scene->messageForSaveTitle = save.page;
  // By now prepared() has switched two of these on, before it ran the pictures' action; the saved
  // values replace them before nextOrder.
  Status::enableNextOrder = save.enableNextOrder;
  Status::enableEventClick = save.enableEventClick;
  Status::enableClickOrder = save.enableClickOrder;
  Status::isEventStop = save.isEventStop;
  logManager = save.log;
  // The script is to move once, by the nextOrder at the end, hence the variants without one.
  if (save.isWindowOpen)
    scene->gameView.showMessageWithoutNextOrder(0);
  else
    scene->gameView.hideMessageWithoutNextOrder(0);
  if (!save.music.empty())
    startTag("playbgm", {{"wait", "false"}, {"next", "false"}, {"storage", save.music}});
  scene->messageSpeed = 0.02f;
  nextOrder();
}
