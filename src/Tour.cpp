#include "Tour.h"

#include "app/GameMain.h"
#include "battle/flow/BattleMain.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/banners/LeaderSkillEffect.h"
#include "battle/view/banners/UnitRetreatEffect.h"
#include "core/Common.h"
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
#include "home/HomeMenu.h"
#include "net/NetClient.h"
#include "passGreetings.h"
#include "rules/war/NationWarCommon.h"
#include "social/news/AnnouncementPanel.h"
#include "story/script/StatusManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/scenes/GameManager.h"
#include "war/battlefield/BattlefieldMain.h"
#include "winQuest.h"
#include "wire/battle/battle.h"
#include "wire/battle/war.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <thread>

using engine::Engine;
using engine::Json;

namespace {

constexpr int aWhile = 500;  // tenths of a second, for a busy machine

template <class... Args>
[[noreturn]] void fail(std::string_view pattern, const Args&... args) {
  throw std::runtime_error(engine::formatText(pattern, args...));
}

Json contentFile(const std::string& folder, const std::string& name) {
  const auto text = Engine::get().resources.text(folder, name);
  if (!text) fail("the content has no {0}", (folder.empty() ? "" : folder + "/") + name);
  return Json::parse(*text);
}

// Among objects of one name, those that rest until they are needed again do not count.
Ref<Object> find(const std::string& path) {
  const engine::World& world = Engine::get().world;
  const size_t slash = path.rfind('/');
  if (const Ref<Object> first = world.find(path); first || slash == path.npos) return first;
  if (const Ref<Object> parent = world.find(path.substr(0, slash)))
    for (const auto& child : parent->children())
      if (child->isActive() && child->name() == path.substr(slash + 1)) return child.get();
  return {};
}

Ref<Object> find(const Json& what) {
  if (!what.isArray()) return find(what.asText());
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

// In the order in which a step does them.
const Tour::Act Tour::acts[] = {
    {"await", [](Tour& tour, const Json& path, const Json&) { tour.await(path.asText()); }},
    {"leave", [](Tour&, const Json&, const Json&) { HomeMenu::HidePanel(nullptr); }},  // home, for a whole screen
    {"open", [](Tour&, const Json& screen, const Json& step) { open(screen.asText(), step.find("with")); }},
    {"ask",
     [](Tour&, const Json& question, const Json&) {
       SimpleMessageBoxPanel::Create(Localize::Get(question.asText()), SimpleMessageBoxPanel::OK_CANCEL);
     }},
    {"team", [](Tour&, const Json& robots, const Json& step) { sendTeam(step.get("number", 1), robots); }},
    {"quest", [](Tour& tour, const Json& id, const Json&) { tour.startQuest(id.asInt()); }},
    {"turn",
     [](Tour& tour, const Json& robot, const Json& step) {
       tour.awaitTurn(robot.asText(), step.get("weapon", 1));
     }},
    {"story", [](Tour& tour, const Json& id, const Json&) { tour.tellStory(id.asText()); }},
    {"war", [](Tour& tour, const Json& region, const Json&) { tour.goToWar(region.asInt()); }},
    {"lesson", [](Tour& tour, const Json& number, const Json&) { tour.beginLesson(number.asInt()); }},
    {"luck",
     [](Tour&, const Json& draw, const Json&) {
       engine::Random::game().script = [draw = draw.asDouble()] { return draw; };
     }},
    {"seed", [](Tour& tour, const Json& number, const Json&) { tour.order("seed", number.asInt()); }},
    {"level", [](Tour& tour, const Json& level, const Json&) { tour.order("level", level.asInt()); }},
    {"session", [](Tour& tour, const Json& second, const Json&) { tour.order("session", second.asInt()); }},
    {"away", [](Tour& tour, const Json& minutes, const Json&) { tour.order("away", minutes.asInt()); }},
    {"banner", [](Tour&, const Json& name, const Json&) { showBanner(name.asText()); }},
    {"win", [](Tour&, const Json& goals, const Json&) { winQuest(goals.asInt()); }},
    {"lose", [](Tour&, const Json&, const Json&) { lose(); }},
    {"rest", [](Tour& tour, const Json& seconds, const Json&) { tour.wait(seconds.asFloat(), true); }},
    {"wait", [](Tour& tour, const Json& seconds, const Json&) { tour.wait(seconds.asFloat()); }},
    {"maybe",
     [](Tour& tour, const Json& what, const Json&) {
       if (const Ref<Object> object = find(what); object && object->isActive()) tour.tap(what);
     }},
    {"touch", [](Tour& tour, const Json& what, const Json&) { tour.tap(what); }},
    {"type",
     [](Tour& tour, const Json& words, const Json&) {
       engine::module<engine::Input>().type(words.asText());
       tour.wait(0.1f);
     }},
    {"hold",
     [](Tour& tour, const Json& what, const Json&) {
       tour.press(what);
       tour.wait(1.2f);
     }},
    {"picture", [](Tour& tour, const Json& name, const Json&) { tour.takePicture(name.asText()); }},
};

bool Tour::run() {
  std::setvbuf(stdout, nullptr, _IOLBF, 0);  // what was found stands there, however the tour ends
  engine::module<engine::Stage>().rests = !folder_.empty();
  try {
    for (const Json& chapter : contentFile("", "tour.json").items()) play(chapter.asText());
    return true;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "the tour ends early: %s\n", error.what());
    return false;
  }
}

void Tour::play(const std::string& chapter) {
  chapter_ = chapter;
  for (const Json& step : contentFile("tour", chapter + ".json").items()) {
    step_ = step.write();
    try {
      perform(step);
    } catch (const std::exception& error) {
      takePicture("failed");
      fail("chapter {0} cannot do {1}: {2}", chapter, step_, error.what());
    }
  }
}

void Tour::perform(const Json& step) {
  for (const Act& act : acts)
    if (const Json* value = step.find(act.name)) act.perform(*this, *value, step);
  if (step.has("hold")) release();
}

// What opens by itself for the player goes meanwhile, and takes touches until it has gone. Some things are
// there for a few frames only.
void Tour::await(const std::string& path) {
  constexpr int patience = 100 * 60;
  for (int frame = 0; frame < patience; ++frame, wait(1.0f / 60)) {
    if (const Ref<Object> object = find(path); object && isSeen(*object) && !liesUnderNews(*object)) return;
    if (frame % 6 == 0 && passGreetings()) wait(0.5f);
  }
  fail("{0} does not appear", path);
}

// Screens that no door leads to yet stand under the scene's root.
void Tour::open(const std::string& screen, const Json* number) {
  Object* home = screens::home();
  Object& parent = home ? *home : *Engine::get().world.find("UI Root (2D)/Camera");
  if (!(number ? screens::open(screen, parent, number->asInt()) : screens::open(screen, parent)))
    fail("there is no such screen");
}

// What the main thread works counts: another program may take the processor at any moment. The first frame of
// a scene lies behind the loading cover.
void Tour::passFrame(float seconds) {
  const auto worked = [] {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
  };
  constexpr double most = 16;
  const int opened = Engine::get().scenes.opened();
  const double before = worked();
  Engine::get().step(seconds);
  const double taken = worked() - before;
  if (folder_.empty() && taken > most && opened == Engine::get().scenes.opened())
    std::printf("%4.0f ms: %s %s\n", taken, chapter_.c_str(), step_.c_str());
}

// Faster than a player has it, though a server can still answer meanwhile. Where others act, by its clock, it
// takes as long as it says.
void Tour::wait(float seconds, bool isForOthers) {
  using Scenes = GameManager::Scenes;
  constexpr float frame = 1.0f / 60;
  constexpr auto inHaste = std::chrono::microseconds(4000), inTime = std::chrono::microseconds(16667);
  auto next = std::chrono::steady_clock::now();
  for (float passed = 0; passed < seconds; passed += frame) {
    passFrame(frame);
    const Scenes scene = GameManager::CurrentScene();
    const bool hasOthers =
        isForOthers || folder_.empty() || scene == Scenes::Battlefield || scene == Scenes::SyncBattle;
    next += hasOthers ? inTime : inHaste;
    std::this_thread::sleep_until(next);
  }
}

// Puts these robots in the places of that team, with the pilots who are there. Other teams lose them.
void Tour::sendTeam(int32_t number, const Json& robots) {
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
void Tour::startQuest(int32_t id) {
  engine::Random::game().script = [] { return 0.5; };
  GameMain::instance()->StartQuest(id, 1, 0);
  for (int i = 0; GameManager::CurrentScene() != GameManager::Scenes::Battle; ++i, wait(0.1f)) {
    if (i == aWhile) fail("the quest does not begin");
    passGreetings();  // a story
  }
  await("Battle UI/StartGameEffect/frame/panelContent");
  engine::Random::game().script = nullptr;
  engine::Random::game().seed(1);
}

void Tour::awaitTurn(const std::string& robot, int weapon) {
  const std::string confirm = "Battle UI/ActionPanel/Corner/setUnitActive/buttonConfirm";
  const auto awaited =
      DataManager::instance()->GetRobotInsList().first(&RobotInstance::GroupName, Text(robot));
  for (int passes = 0; passes < 30; ++passes) {
    await(confirm);
    wait(0.5f);
    const Unit& acting = *BattleBase::instance->activeUnit;
    const Ref<Weapon> inHand = acting.GetWeapon(weapon - 1);
    const auto isInReach = [&](const Ref<Unit>& other) {
      return other && other->side != acting.side && inHand && inHand->CanTarget(*acting.curNode, *other);
    };
    for (const auto& row : DataManager::instance()->battleData()->unitList)
      if (row->battleUnitID == acting.uid && row->robotID == awaited->UID &&
          std::ranges::any_of(BattleBase::instance->units(), isInReach))
        return;
    tap(Json(confirm));
  }
  fail("no foe comes into reach");
}

// With the pilot whose turn it is, and the skills of any leader.
void Tour::showBanner(const std::string& name) {
  const UnitInfo& info = *BattleBase::instance->activeUnit->unitInfo;
  if (name == "retreat")
    return UnitRetreatEffect::ShowEffect(info.pilotID(), info.pilotName(), info.pilotData->Talk08Des, "",
                                         nullptr);
  std::vector<int32_t> skills;
  for (const auto& row : DataManager::instance()->GetSkillDataList())
    if (row->Type == static_cast<int32_t>(Common::SkillType::Leader)) skills.push_back(row->ID);
  const bool isEnemy = name == "enemy";
  LeaderSkillEffect::ShowEffect(info.pilotID(), info.pilotNation(), skills.at(0), isEnemy ? 0 : skills.at(1),
                                "", isEnemy, false, nullptr);
}

// With the offer to go on, which our server does not make.
void Tour::lose() {
  DataManager::instance()->battleData()->CanContinue = 1;
  const auto battle = refCast<BattleMain>(BattleBase::instance);
  const std::string own = Common::BattlePfeCountKey::playerCount;
  battle->addUnitCount(own, -battle->getUnitCount(own));
  battle->EndGame();
}

// It leads back home. Nobody passes over what is awaited here.
void Tour::tellStory(const std::string& id) {
  GameMain::instance()->ShowStory(id, [] { GameManager::ChangeScene(GameManager::Scenes::Home); });
  for (int i = 0; i < aWhile; ++i, wait(0.1f))
    if (GameManager::CurrentScene() == GameManager::Scenes::Novel &&
        Novel::StatusManager::visibleMessageFrame)
      return;
  fail("the story does not begin");
}

// For PKU, unless he has a nation. Between two sessions he only looks.
void Tour::goToWar(int32_t region) {
  using Action = NationWarCommon::Action_type;
  const auto ask = [](Action action, int32_t session, int32_t country) {
    NetClient::instance()->SendMsg(make<RequestWorldWarAction>(
        {.action = static_cast<int32_t>(action), .teamslot = session, .country = country}));
  };
  const auto session = static_cast<int32_t>(NationWarCommon::getNowStrongHoldStatus());
  if (session != 0 && !NationWarCommon::isYourStrongHoldWarHappening()) {
    ask(Action::ChooseCountry, 0, NationWarCommon::PKU);
    ask(Action::ApplyForStrongholdBattle, session, 0);
    wait(0.5f);
  }
  BattlefieldMain::ShowBattlefield(region, !NationWarCommon::isYourStrongHoldWarHappening());
}

void Tour::beginLesson(int32_t number) {
  order("lesson", number);
  wait(0.5f);
  GameMain::Logout(nullptr, true);
  const std::string start = "UI Root (2D)/Camera/Title Scene/buttonTouch";
  await(start);
  wait(4);  // it gets ready
  tap(start);
}

void Tour::order(const char* name, int32_t number) { tellServer_(name + (" " + std::to_string(number))); }

void Tour::tap(const Json& what) {
  press(what);
  release();
}

// Waits for the object first, as a player would: a busy machine takes its time.
void Tour::press(const Json& what) {
  if (!what.isArray()) await(what.asText());
  const Ref<Object> object = find(what);
  const auto camera = object ? engine::Camera::forLayer(object->layer) : nullptr;
  if (!camera) fail("{0} is not on the screen", what.write());
  auto& input = engine::module<engine::Input>();
  input.press(engine::Input::mouse, engine::Vec2(camera->worldToScreen(object->position())));
  wait(0.1f);
}

void Tour::release() {
  engine::module<engine::Input>().release(engine::Input::mouse);
  wait(0.1f);
}

// Only frames that are looked at are drawn, and one before, for pictures in the picture.
void Tour::takePicture(const std::string& name) {
  if (folder_.empty()) return;
  const std::string file =
      folder_ + "/" + engine::formatText("{0:000}-{1}-{2}.png", ++pictures_, chapter_, name);
  bool& rests = engine::module<engine::Stage>().rests;
  rests = false;
  for (int frame = 0; frame < 2; ++frame) Engine::get().step(0);
  rests = true;
  if (!display_.canDraw() || engine::writeFile(file, engine::encodePng(display_.read())))
    fail("there is no picture {0}", file);
  std::printf("%s\n", file.c_str());
}
