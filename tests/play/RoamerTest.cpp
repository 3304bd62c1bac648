// A player without a plan. He presses what a finger can reach, drags, types nonsense, goes back and lets his
// client lie, while answers get lost or come late. Whatever he has done, nothing in the client has failed, and
// there is a way home.
//
// `CINDERGATE_ROAMERS=100` lets more of them play, `CINDERGATE_SEED=7` begins with that one. The same seed
// plays the same game again, and with `CINDERGATE_DIARY=1` it tells what it does while it does it.
#include "devserver/war/War.h"
#include "engine/core/Background.h"
#include "engine/system/device.h"
#include "home/HomeStatus.h"
#include "tests/play/GameJourney.h"
#include "ui/panels/BlockerScripts.h"
#include "war/battlefield/BattlefieldMain.h"

#include <cstdlib>
#include <map>

namespace {

using devserver::Fault;
using engine::Input;
using engine::Vec2;

int setting(const char* name, int usual) {
  const char* given = std::getenv(name);
  return given ? std::atoi(given) : usual;
}

class Roamer : public GameJourney, public testing::WithParamInterface<int> {
 protected:
  Roamer() : luck(GetParam()), formerOpener(engine::setAddressOpener([](const auto&) { return true; })) {
    for (engine::Random* each : {&engine::Random::game(), &engine::Random::presentation(), &server.luck})
      each->seed(GetParam());
    server.startAt(luck.range(1, 31));
  }
  ~Roamer() override { engine::setAddressOpener(std::move(formerOpener)); }

  // --- time ---

  void wait(int frames) {
    for (int i = 0; i < frames; ++i, ++now) {
      clock.advance(engine::TimeSpan::fromSeconds(0.02));
      frame();
      engine::module<engine::Background>().settle();
      for (; read < failures.size(); ++read) note("FAILED " + failures[read]);
      if (engine->quitRequested()) note("opens the client again"), restart();
    }
  }
  void note(const std::string& what) {
    diary.push_back(std::to_string(now) + " in scene " +
                    std::to_string(static_cast<int>(GameManager::CurrentScene())) + ": " + what);
    if (talks) std::puts(diary.back().c_str());
  }
  bool chance(int oneOf) { return luck.range(0, oneOf) == 0; }

  // --- what a finger can do ---

  struct Spot {
    Ref<Object> object;
    Vec2 pixel;
    std::string path;
  };
  static std::string pathOf(const Object& object) {
    return (object.parent() ? pathOf(*object.parent()) + "/" : "") + object.name();
  }
  // All buttons that are in reach, each with a place to touch it.
  std::vector<Spot> buttons() {
    std::vector<Spot> found;
    for (int y = 8; y < 640; y += 24)
      for (int x = 8; x < 1136; x += 24) {
        const Vec2 pixel(x, y);
        const Ref<Object> hit = engine::module<Input>().objectAt(pixel);
        if (!hit || !hit->existing<engine::Button>()) continue;
        if (std::ranges::find(found, hit, &Spot::object) == found.end()) found.push_back({hit, pixel, pathOf(*hit)});
      }
    return found;
  }
  void tap(Vec2 pixel, int held = 1) {
    auto& input = engine::module<Input>();
    input.press(Input::mouse, pixel);
    wait(held);
    input.release(Input::mouse);
    wait(1);
  }
  // He is curious: what he has pressed least often comes first.
  bool pressSomething() {
    auto all = buttons();
    if (all.empty()) return false;
    const auto interest = [&](const Spot& spot) { return pressed[spot.path] + luck.range(0, 3); };
    std::vector<int> interests;
    for (const Spot& spot : all) interests.push_back(interest(spot));
    const Spot& spot = all[std::ranges::min_element(interests) - interests.begin()];
    ++pressed[spot.path];
    note("presses " + spot.path);
    for (int taps = chance(5) ? 2 : 1; taps > 0; --taps) tap(spot.pixel);
    return true;
  }
  void touchAnywhere() {
    Vec2 at(luck.range(0, 1136), luck.range(0, 640));
    const auto hit = engine::module<Input>().objectAt(at);
    note("touches " + (hit ? pathOf(*hit) : "nothing"));
    auto& input = engine::module<Input>();
    input.press(Input::mouse, at);
    wait(chance(4) ? 60 : 2);
    for (int moves = chance(3) ? 5 : 0; moves > 0; --moves) {
      at += Vec2(luck.range(-60, 61), luck.range(-60, 61));
      input.move(Input::mouse, at);
      wait(1);
    }
    input.release(Input::mouse);
  }
  void goBack() {
    note("goes back");
    engine::module<Input>().key(engine::Key::back);
  }
  void type() {
    constexpr const char* texts[] = {"", "1", "Ash", "[FF0000]x", "99999999999", "{0}\n[-]"};
    const auto inputs = engine->world.findComponents<engine::TextInput>();
    if (inputs.empty()) return;
    const std::string text = texts[luck.range(0, std::size(texts))];
    note("types " + text);
    inputs[luck.range(0, inputs.size())]->text = text;
  }

  // --- what happens to him ---

  void leaveClient() {
    note("lets the client lie");
    engine->paused(true);
    clock.advance(engine::TimeSpan::fromSeconds(luck.range(1, 1000)));
    wait(1);
    engine->paused(false);
  }
  void loseConnection() {
    note("loses the connection");
    for (const auto& session : server.playing()) session->close();
  }
  void sufferFault() {
    constexpr std::pair<Fault::Kind, const char*> kinds[] = {
        {Fault::drop, "is not heard"}, {Fault::delay, "is answered late"}, {Fault::refuse, "is refused"},
        {Fault::repeat, "is answered twice"}, {Fault::corrupt, "gets a damaged answer"}, {Fault::cut, "cuts the connection"}, {Fault::lose, "loses its answer"}};
    if (requests.empty() || server.faults.size() > 2) return;
    const std::string request = requests[luck.range(0, requests.size())];
    const auto& [kind, name] = kinds[luck.range(0, std::size(kinds))];
    note("the next " + request + " " + name);
    server.faults.push_back({.request = request, .kind = kind, .by = engine::TimeSpan::fromSeconds(luck.range(1, 5)),
                             .refusal = {1, "No."}});
  }

  void act() {
    const int what = luck.range(0, 100);
    if (what < 70)
      pressSomething();
    else if (what < 80)
      touchAnywhere();
    else if (what < 85)
      goBack();
    else if (what < 89)
      type();
    else if (what < 97)
      sufferFault();
    else if (what < 99)
      leaveClient();
    else
      loseConnection();
    wait(chance(3) ? luck.range(1, 80) : luck.range(1, 12));
  }

  // --- the way home ---

  bool isHome() {
    return GameManager::CurrentScene() == Scenes::Home && GameManager::NextScene() == Scenes::Home &&
           MenuPanel::isShown() && !isCovered() && !BlockerScripts::isBlocking() && !MenuPanel::RealShowingAction && !TopBox();
  }
  static bool TopBox() { return MessageBoxPanel::instance || SimpleMessageBoxPanel::instance; }
  // What somebody does who only wants to go home.
  void headHome() {
    if (TopBox() && chance(2)) { goBack(); return; }
    if (HomeStatus::instance && !chance(3)) {
      if (KilnInternalAuto::simButtonTrigger(&HomeStatus::instance->ButtonMenu->object())) { note("home button"); return; }
    }
    const int what = luck.range(0, 4);
    if (what == 0)
      goBack();
    else if (what == 1)
      touchAnywhere();
    else
      pressSomething();
  }
  void findHome() {
    note("wants to go home");
    server.faults.clear();
    const int longest = 50 * 60 * 20;
    for (const int begin = now; !isHome() && now < begin + longest; wait(10)) headHome();
    if (!isHome()) ADD_FAILURE() << "no way home" << onTop();
  }

  void begin() {
    switch (luck.range(0, 4)) {
      case 0:
        note("== war");
        server.war.campaign.book(account()->UID);
        server.war.turnTo(chance(2) ? devserver::War::freeze + 1 : 5);
        wait(50);
        BattlefieldMain::ShowBattlefield(server.war.campaign.front(), false);
        break;
      case 1:
        note("== quest");
        GameMain::instance()->StartQuest(1001, 1, 0);
        break;
    }
  }

  engine::Random luck;
  engine::AddressOpener formerOpener;
  int now = 0;  // in frames
  size_t read = 0;
  std::map<std::string, int> pressed;
  std::vector<std::string> diary;
  const bool talks = setting("CINDERGATE_DIARY", 0);
};

TEST_P(Roamer, FindsHome) {
  findHome();
  for (int round = 0; round < setting("ROUNDS", 3) && !HasFailure(); ++round) {
    begin();
    for (int i = 0; i < 100; ++i) act();
    findHome();
  }
  std::map<std::string, int> wrong;
  for (const auto& f : failures) ++wrong[f];
  for (const auto& [f, n] : wrong) std::cout << "LOG " << GetParam() << " " << n << " " << f << "\n";
  std::cout << now << " frames, " << pressed.size() << " buttons\n";
}

const int first = setting("CINDERGATE_SEED", 1);
INSTANTIATE_TEST_SUITE_P(Seed, Roamer, testing::Range(first, first + setting("CINDERGATE_ROAMERS", 3)),
                         testing::PrintToStringParamName());

}  // namespace
