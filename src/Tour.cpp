#include "Tour.h"

#include "app/GameMain.h"
#include "app/GameManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/input/Input.h"
#include "engine/json/Json.h"
#include "engine/math/Random.h"
#include "engine/system/files.h"
#include "engine/text/format.h"
#include "engine/view/Camera.h"
#include "engine/view/Stage.h"
#include "net/NetClient.h"
#include "passGreetings.h"
#include "social/news/AnnouncementPanel.h"
#include "story/script/StatusManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/nation/NationWarCommon.h"
#include "winQuest.h"
#include "wire/battle/battle.h"
#include "wire/battle/war.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <thread>

using engine::Engine;

namespace {

constexpr int aWhile = 500;  // tenths of a second, for a busy machine

Ref<Object> find(const engine::Json& what) {
  if (!what.isArray()) return Engine::get().world.find(what.asText());
  const Ref<TileNode> tile =
      MapNav::instance ? MapNav::instance->GetTileNode(what.items()[0].asInt(), what.items()[1].asInt())
                       : nullptr;
  return tile ? &tile->object() : nullptr;
}

// Panels that have slid away are beyond the screen's edge.
bool isSeen(const Object& object) {
  if (!object.isActive()) return false;
  const auto camera = engine::Camera::forLayer(object.layer);
  return !camera || camera->pixels().contains(engine::Vec2(camera->worldToScreen(object.position())));
}

// They come by themselves, some time after home has.
bool liesUnderNews(const Object& object) {
  const auto& news = AnnouncementPanel::instance;
  return news && !object.isWithin(news->object());
}

}  // namespace

bool Tour::run() {
  const auto text = Engine::get().resources.text("", "tour.json");
  if (!text) {
    std::fputs("the content has no tour.json, which says what to take pictures of\n", stderr);
    return false;
  }
  engine::module<engine::Stage>().rests = true;
  const engine::Json chapters = engine::Json::parse(*text);
  return std::ranges::all_of(chapters.items(),
                             [this](const auto& chapter) { return play(chapter.asText()); });
}

bool Tour::play(const std::string& chapter) {
  chapter_ = chapter;
  const auto text = Engine::get().resources.text("tour", chapter + ".json");
  if (!text) {
    std::fprintf(stderr, "the tour has no chapter %s\n", chapter.c_str());
    return false;
  }
  const engine::Json steps = engine::Json::parse(*text);
  for (const engine::Json& step : steps.items()) {
    try {
      if (perform(step)) continue;
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s\n", error.what());
    }
    std::fprintf(stderr, "the tour ends early: chapter %s cannot do %s\n", chapter.c_str(),
                 step.write().c_str());
    takePicture("failed");
    return false;
  }
  return true;
}

bool Tour::perform(const engine::Json& step) {
  if (const auto* object = step.find("await"); object && !await(object->asText())) return false;
  if (step.has("open") && !open(step)) return false;
  if (const auto* question = step.find("ask"))
    SimpleMessageBoxPanel::Create(Localize::Get(question->asText()), SimpleMessageBoxPanel::OK_CANCEL);
  if (const auto* robots = step.find("team")) sendTeam(step.get("number", 1), *robots);
  if (const auto* quest = step.find("quest"); quest && !startQuest(quest->as<int32_t>())) return false;
  if (const auto* robot = step.find("turn"); robot && !awaitTurn(robot->asText(), step.get("weapon", 1)))
    return false;
  if (const auto* story = step.find("story"); story && !tellStory(story->asText())) return false;
  if (const auto* region = step.find("war")) goToWar(region->as<int32_t>());
  if (const auto* lesson = step.find("lesson"); lesson && !beginLesson(lesson->as<int32_t>())) return false;
  if (const auto* draw = step.find("luck"))
    engine::Random::game().script = [draw = draw->as<double>()] { return draw; };
  for (const char* order : {"seed", "level", "session", "away"})
    if (const auto* number = step.find(order))
      tellServer_(std::string(order) + " " + std::to_string(number->as<int>()));
  if (const auto* goals = step.find("win")) winQuest(goals->as<int32_t>());
  wait(step.get("rest", 0.0f), true);
  wait(step.get("wait", 0.0f));
  if (const auto* path = step.find("maybe"))
    if (const Ref<Object> object = find(*path); object && object->isActive()) tap(*path);
  if (const auto* object = step.find("touch"); object && !tap(*object)) return false;
  if (const auto* words = step.find("type")) {
    engine::module<engine::Input>().type(words->asText());
    wait(0.1f);
  }
  const auto* held = step.find("hold");
  if (held) {
    if (!press(*held)) return false;
    wait(1.2f);
  }
  const auto* picture = step.find("picture");
  const bool isTaken = !picture || takePicture(picture->asText());
  if (held) release();
  return isTaken;
}

// What opens by itself for the player goes meanwhile, and takes touches until it has gone. Some things are
// there for a few frames only.
bool Tour::await(const std::string& path) {
  constexpr int patience = 100 * 60;
  for (int frame = 0; frame < patience; ++frame, wait(1.0f / 60)) {
    if (const Ref<Object> object = Engine::get().world.find(path);
        object && isSeen(*object) && !liesUnderNews(*object))
      return true;
    if (frame % 6 == 0 && passGreetings()) wait(0.5f);
  }
  std::fprintf(stderr, "the tour waits in vain for %s\n", path.c_str());
  return false;
}

// Screens that no door leads to yet stand under the scene's root.
bool Tour::open(const engine::Json& step) {
  Object* home = screens::home();
  Object& parent = home ? *home : *Engine::get().world.find("UI Root (2D)/Camera");
  const std::string name = step["open"].asText();
  return static_cast<bool>(step.has("with") ? screens::open(name, parent, step["with"].asInt())
                                            : screens::open(name, parent));
}

// Faster than a player has it, though a server can still answer meanwhile. Where others act, by its clock, it
// takes as long as it says.
void Tour::wait(float seconds, bool isForOthers) {
  using Scenes = GameManager::Scenes;
  constexpr float frame = 1.0f / 60;
  constexpr auto inHaste = std::chrono::microseconds(4000), inTime = std::chrono::microseconds(16667);
  auto next = std::chrono::steady_clock::now();
  for (float passed = 0; passed < seconds; passed += frame) {
    Engine::get().step(frame);
    const Scenes scene = GameManager::CurrentScene();
    const bool hasOthers = isForOthers || scene == Scenes::Battlefield || scene == Scenes::SyncBattle;
    next += hasOthers ? inTime : inHaste;
    std::this_thread::sleep_until(next);
  }
}

// Puts these robots in the places of that team, with the pilots who are there. Other teams lose them.
void Tour::sendTeam(int32_t number, const engine::Json& robots) {
  const auto request = make<RequestAssignTeam>();
  std::vector<int64_t> chosen;
  for (const auto& name : robots.items()) {
    const auto robot =
        DataManager::instance()->GetRobotInsList().first(&RobotInstance::GroupName, Text(name.asText()));
    chosen.push_back(robot ? robot->UID : 0);
  }
  for (const auto& slot : DataManager::instance()->GetTeamSlotList()) {
    const auto place = static_cast<size_t>(slot->teamIndex);
    const bool isChanged = slot->teamNumber == number && place < chosen.size();
    if (!isChanged && std::ranges::find(chosen, slot->robotID) == chosen.end()) continue;
    request->teamSlotList.push_back(make(*slot));
    request->teamSlotList.back()->robotID = isChanged ? chosen[place] : 0;
  }
  NetClient::instance()->SendMsg(request);
}

// Until everybody stands there, luck changes nothing: so the robots always act in the same order, however
// many stories and saves have drawn before.
bool Tour::startQuest(int32_t id) {
  engine::Random::game().script = [] { return 0.5; };
  GameMain::instance()->StartQuest(id, 1, 0);
  for (int i = 0; GameManager::CurrentScene() != GameManager::Scenes::Battle; ++i, wait(0.1f)) {
    if (i == aWhile) {
      std::fprintf(stderr, "quest %d does not begin\n", id);
      return false;
    }
    passGreetings();  // a story
  }
  const bool hasBegun = await("Battle UI/StartGameEffect/frame/panelContent");
  engine::Random::game().script = nullptr;
  engine::Random::game().seed(1);
  return hasBegun;
}

bool Tour::awaitTurn(const std::string& robot, int weapon) {
  const std::string confirm = "Battle UI/ActionPanel/Corner/setUnitActive/buttonConfirm";
  const auto awaited =
      DataManager::instance()->GetRobotInsList().first(&RobotInstance::GroupName, Text(robot));
  for (int passes = 0; passes < 30 && await(confirm); ++passes) {
    wait(0.5f);
    const Unit& acting = *BattleBase::instance->activeUnit;
    const Ref<Weapon> inHand = acting.GetWeapon(weapon - 1);
    const auto isInReach = [&](const Ref<Unit>& other) {
      return other && other->side != acting.side && inHand && inHand->CanTarget(*acting.curNode, *other);
    };
    for (const auto& row : DataManager::instance()->battleData()->unitList)
      if (row->battleUnitID == acting.uid && row->robotID == awaited->UID &&
          std::ranges::any_of(BattleBase::instance->units(), isInReach))
        return true;
    tap(engine::Json(confirm));
  }
  std::fprintf(stderr, "%s does not reach any foe\n", robot.c_str());
  return false;
}

// It leads back home. Nobody passes over what is awaited here.
bool Tour::tellStory(const std::string& id) {
  GameMain::instance()->ShowStory(id, [] { GameManager::ChangeScene(GameManager::Scenes::Home); });
  for (int i = 0; i < aWhile; ++i, wait(0.1f))
    if (GameManager::CurrentScene() == GameManager::Scenes::Novel &&
        Novel::StatusManager::visibleMessageFrame)
      return true;
  std::fprintf(stderr, "story %s does not begin\n", id.c_str());
  return false;
}

// For PKU, unless he has a nation. Between two sessions he only looks.
void Tour::goToWar(int32_t region) {
  using Action = NationWarCommon::Action_type;
  const auto ask = [](Action action, int32_t session, int32_t country) {
    NetClient::instance()->SendMsg(make<RequestWorldWarAction>(
        {.action = static_cast<int32_t>(action), .teamslot = session, .country = country}));
  };
  const int32_t session = NationWarCommon::getNowStrongHoldStatus();
  if (session != 0 && !NationWarCommon::isYourStrongHoldWarHappening()) {
    ask(Action::ChooseCountry, 0, NationWarCommon::PKU);
    ask(Action::ApplyForStrongholdBattle, session, 0);
    wait(0.5f);
  }
  BattlefieldMain::ShowBattlefield(region, !NationWarCommon::isYourStrongHoldWarHappening());
}

bool Tour::beginLesson(int32_t step) {
  tellServer_("lesson " + std::to_string(step));
  wait(0.5f);
  GameMain::Logout(nullptr, true);
  const std::string start = "UI Root (2D)/Camera/Title Scene/buttonTouch";
  const bool isThere = await(start);
  wait(4);  // it gets ready
  return isThere && tap(start);
}

bool Tour::tap(const engine::Json& what) {
  const bool isThere = press(what);
  release();
  return isThere;
}

// Waits for the object first, as a player would: a busy machine takes its time.
bool Tour::press(const engine::Json& what) {
  if (!what.isArray() && !await(what.asText())) return false;
  const Ref<Object> object = find(what);
  const auto camera = object ? engine::Camera::forLayer(object->layer) : nullptr;
  if (!camera) {
    std::fprintf(stderr, "the tour finds no %s\n", what.write().c_str());
    return false;
  }
  auto& input = engine::module<engine::Input>();
  input.press(engine::Input::mouse, engine::Vec2(camera->worldToScreen(object->position())));
  wait(0.1f);
  return true;
}

void Tour::release() {
  engine::module<engine::Input>().release(engine::Input::mouse);
  wait(0.1f);
}

// Only frames that are looked at are drawn, and one before, for pictures in the picture.
bool Tour::takePicture(const std::string& name) {
  const std::string file =
      folder_ + "/" + engine::formatText("{0:000}-{1}-{2}.png", ++pictures_, chapter_, name);
  bool& rests = engine::module<engine::Stage>().rests;
  rests = false;
  for (int frame = 0; frame < 2; ++frame) Engine::get().step(0);
  rests = true;
  if (!display_.canDraw() || engine::writeFile(file, engine::encodePng(display_.read()))) {
    std::fprintf(stderr, "no picture: %s\n", file.c_str());
    return false;
  }
  std::printf("%s\n", file.c_str());
  return true;
}
