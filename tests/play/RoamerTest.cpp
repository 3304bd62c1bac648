// A player without a plan. He presses what a finger can reach, drags, types nonsense, goes back and lets his
// client lie, while answers get lost, come late or come twice. Whatever he has done: nothing in the client
// has failed, he finds the way home, and there he has what the server says he has.
//
// `FUZZ_SECONDS=600` keeps each of them busy for ten minutes, `CINDERGATE_ROUNDS=10` for so many rounds.
// `CINDERGATE_ROAMERS=100` lets more of them play, and `CINDERGATE_SEED=7` begins with that one; the same
// seed plays the same game again. Every third one plays by WebSocket. With `CINDERGATE_DIARY=1` they tell
// what they do while they do it, for the one who looks for a crash.
#include "devserver/expeditions.h"
#include "engine/system/device.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "net/JSONPacketRouter.h"
#include "rewards/purchase/purchase.h"
#include "rules/shop/offers.h"
#include "tests/fuzz.h"
#include "tests/play/GameJourney.h"
#include "tests/play/Pictures.h"
#include "tests/play/stocks.h"
#include "title/account/InheritAccPanel.h"
#include "tutorial/TutorialManager.h"
#include "ui/panels/BlockerScripts.h"
#include "war/battlefield/BattlefieldMain.h"

#include <array>
#include <cstdlib>
#include <map>
#include <set>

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
  Roamer() {
    if (GetParam() % 3 == 0) open(byWebSocket);
    for (engine::Random* each :
         {&luck, &server.luck, &engine::Random::game(), &engine::Random::presentation()})
      each->seed(GetParam());
    if (chance(2)) server.greetNoMore();  // all quests and stories are open to him
    server.startAt(luck.range(1, 31));
    isLearning = chance(4);
    if (isLearning) server.teachNewcomers(luck.range(3, 9));
    devserver::TinyClient formerDevice(server);
    former = formerDevice.ask<AccountData>(RequestJPLogin{.loginName = "his former device"});
    formerDevice.ask<ResponseCreateInherit>(RequestCreateInherit{password});
  }
  ~Roamer() override { engine::setAddressOpener(std::move(formerOpener)); }

  // --- time, and what is told of it ---

  void wait(int frames) {
    for (; frames > 0 && !HasFailure(); --frames, ++now) {
      clock.advance(engine::TimeSpan::fromSeconds(0.02));
      frame();
      if (engine->quitRequested()) note("opens the client again"), restart();
      check();
    }
  }
  virtual void check() {
    lookAround();
    for (; heard < failures.size(); ++heard)
      if (isFault(failures[heard])) fail(failures[heard]);
  }
  // At home the menu stands alone, or something else stands in its place.
  void lookAround() {
    constexpr int soon = 120;  // frames
    const bool isStill = GameManager::CurrentScene() == Scenes::Home &&
                         GameManager::NextScene() == Scenes::Home && !isAsked() && !isCovered() &&
                         !BlockerScripts::isBlocking() &&
                         !engine->world.find("riftborns_draw");  // the show of a draw
    oddFor = isStill && MenuPanel::isShown() == isPageOpen() ? oddFor + 1 : 0;
    if (oddFor == soon) fail(MenuPanel::isShown() ? "two screens at once" : "an empty home");
  }
  static bool isPageOpen() {
    static const std::set<std::string> besides{
        "Background",        "Status bar",    "Home Scene",      "3DMenuPanel",
        "Function Panel",    "Setting Panel", "User Name Panel", "Create Inherit Panel",
        "Serial Code Panel", "ShopSet Panel", "Level Up Effect", "Expedition Bar Effect"};
    return std::ranges::any_of(openPages(), [](const auto& page) { return !besides.contains(page); });
  }
  // Damaged answers may be logged, and screens that a logout has left without an account may fail until they
  // are gone.
  static bool isFault(std::string_view line) {
    return !line.starts_with("a record from the server:") &&
           line.find("login.dat is replaced") == line.npos &&
           (account() || GameManager::CurrentScene() == Scenes::Title);
  }
  void note(const std::string& what) {
    diary.push_back(std::to_string(now) + ", scene " +
                    std::to_string(static_cast<int>(GameManager::CurrentScene())) + ": " + what);
    if (isTalking) std::puts(diary.back().c_str());
  }
  void fail(const std::string& what) {
    constexpr size_t most = 40;
    std::string last;
    for (size_t i = diary.size() - std::min(most, diary.size()); i < diary.size(); ++i)
      last += diary[i] + "\n";
    ADD_FAILURE() << last << what << "\nCINDERGATE_SEED=" << GetParam() << " plays it again";
  }
  // Another round, unless he has had enough.
  bool goesOn() {
    static const double seconds = fuzz::told("FUZZ_SECONDS", 0);
    if (HasFailure()) return false;
    return seconds > 0 ? Clock::now() - begin < std::chrono::duration<double>(seconds) : rounds-- > 0;
  }
  bool chance(int oneOf) { return luck.range(0, oneOf) == 0; }
  template <class List>
  auto& anyOf(List& list) {
    return list[static_cast<size_t>(luck.range(0, static_cast<int32_t>(std::size(list))))];
  }

  // --- what a finger can do ---

  static std::string pathOf(const Object& object) {
    return (object.parent() ? pathOf(*object.parent()) + "/" : "") + object.name();
  }
  // The buttons in reach, each with a place where it can be touched.
  static std::vector<std::pair<Ref<Object>, Vec2>> buttons() {
    constexpr int finger = 24;
    std::vector<std::pair<Ref<Object>, Vec2>> found;
    for (int y = finger / 2; y < 640; y += finger)
      for (int x = finger / 2; x < 1136; x += finger) {
        const Ref<Object> hit = engine::module<Input>().objectAt({x, y});
        const auto isKnown = [&](const auto& button) { return button.first == hit; };
        if (hit && hit->existing<engine::Button>() && std::ranges::none_of(found, isKnown))
          found.emplace_back(hit, Vec2(x, y));
      }
    return found;
  }
  // He is curious: what he has pressed least often comes first. Sometimes he taps twice.
  void pressSomething() {
    std::string chosen;
    Vec2 place(0);
    int least = INT_MAX;
    for (const auto& [button, where] : buttons()) {
      const std::string path = pathOf(*button);
      const int weariness = pressed[path] + luck.range(0, 3);
      if (weariness < least) least = weariness, chosen = path, place = where;
    }
    if (chosen.empty()) return touchAnywhere();
    ++pressed[chosen];
    note("presses " + chosen);
    for (int taps = chance(5) ? 2 : 1; taps > 0; --taps) drag(place, 1, 0);
  }
  void touchAnywhere() {
    const Vec2 place(luck.range(0, 1136), luck.range(0, 640));
    const auto hit = engine::module<Input>().objectAt(place);
    note("touches " + (hit ? pathOf(*hit) : "nothing"));
    drag(place, chance(4) ? 60 : 2, chance(3) ? 5 : 0);
  }
  void drag(Vec2 place, int held, int moves) {
    auto& input = engine::module<Input>();
    input.press(Input::mouse, place);
    wait(held);
    for (; moves > 0; --moves) {
      place += Vec2(luck.range(-60, 61), luck.range(-60, 61));
      engine::module<Input>().move(Input::mouse, place);
      wait(1);
    }
    engine::module<Input>().release(Input::mouse);
    wait(1);
  }
  void goBack() {
    note("goes back");
    engine::module<Input>().key(engine::Key::back);
  }
  void type() {
    if (const auto screen = InheritAccPanel::instance) {
      note("knows another account");
      screen->inheritIDInput->text = former.inheritID;
      screen->inheritPWInput->text = password;
      return;
    }
    constexpr const char* texts[] = {"", "1", "Ash", "[FF0000]x", "99999999999", "{0}\n[-]"};
    const auto lines = engine->world.findComponents<engine::TextInput>();
    if (lines.empty()) return;
    const std::string text = anyOf(texts);
    note("types " + text);
    anyOf(lines)->text = text;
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
  void loseAccount() {
    note("loses his account to another device");
    devserver::TinyClient device(server);
    for (const auto& session : server.playing()) {
      devserver::Accounts::offerTransfer(session->changePlayer(), password);
      device.send(RequestInheritAcct{session->player().account->inheritID, password});
    }
  }
  void strike(const std::string& request) {
    constexpr std::pair<Fault::Kind, const char*> kinds[] = {
        {Fault::drop, "is not heard"},        {Fault::delay, "is answered late"},
        {Fault::refuse, "is refused"},        {Fault::corrupt, "gets a damaged answer"},
        {Fault::repeat, "is answered twice"}, {Fault::cut, "cuts the connection"},
        {Fault::lose, "loses its answer"}};
    constexpr size_t most = 3;
    if (server.faults.size() == most) server.faults.pop_front();
    const auto& [kind, name] = anyOf(kinds);
    note("the next " + request + " " + name);
    server.faults.push_back(
        {.request = request,
         .kind = kind,
         .by = engine::TimeSpan::fromSeconds(chance(4) ? luck.range(31, 40) : luck.range(1, 5)),
         .refusal = {1, "No."}});
  }

  void sufferFault() {
    const std::set<std::string> habits(requests.begin(), requests.end());
    const auto pick = [this](const auto& from, auto name) {
      return name(*std::next(from.begin(), luck.range(0, static_cast<int32_t>(std::ssize(from)))));
    };
    strike(  // or something that he has not done yet
        !habits.empty() && !chance(3) ? pick(habits, [](const auto& each) { return each; })
                                      : pick(server.answers, [](const auto& each) { return each.first; }));
  }

  void act() {
    constexpr std::pair<int, void (Roamer::*)()> habits[] = {
        {70, &Roamer::pressSomething}, {80, &Roamer::touchAnywhere}, {85, &Roamer::goBack},
        {89, &Roamer::type},           {96, &Roamer::sufferFault},   {98, &Roamer::leaveClient},
        {99, &Roamer::loseConnection}, {100, &Roamer::loseAccount}};
    const int what = luck.range(0, 100);
    (this->*std::ranges::find_if(habits, [&](const auto& habit) { return what < habit.first; })->second)();
    wait(luck.range(1, chance(3) ? 80 : 12));
  }

  // --- the way home ---

  // Nothing stands in his way any more. By himself he fights no battle, but soon gives it up or lets it run.
  void findHome() {
    constexpr int longest = 50 * 60 * 20;
    note("wants to go home");
    server.faults.clear();
    for (const int begin = now; !isHome() && !HasFailure(); wait(10)) {
      if (now - begin > longest) return fail("no way home; before him lies " + onTop());
      const auto status = HomeStatus::instance;
      if (!isAsked() && status && !chance(3) &&
          KilnInternalAuto::simButtonTrigger(&status->ButtonMenu->object()))
        note("presses the home button");
      else
        (this->*anyOf(ways))();
    }
  }
  // Some places are hard to find by chance.
  void goSomewhere() {
    const auto playing = server.playing();
    if (playing.empty() || !account()) return;         // he has not come further than to the title
    const int64_t he = playing.back()->player().id();  // his client may have been told another number
    using Bag = ChargeShopCommon::ChargeShopExpandType;
    constexpr const char* asked[] = {"RequestStartQuest",
                                     "RequestWorldWarAction",
                                     "JSONPacket/RequestStartExpedition",
                                     "RequestCreatePartsOrWeapon",
                                     "RequestEnhacePilot",
                                     "RequestPurchase",
                                     "RequestPurchase",
                                     "RequestMailAction"};
    const int where = luck.range(0, static_cast<int32_t>(std::size(asked)));
    strike(asked[where]);
    if (where == 0) {
      note("sets out for a quest");
      GameMain::instance()->StartQuest(1001, 1, 0);
    } else if (where == 1) {
      note("goes to war");
      server.war.campaign.book(he);
      server.war.turnTo(chance(2) ? devserver::War::freeze + 1 : 5);
      wait(50);
      BattlefieldMain::ShowBattlefield(server.war.campaign.front(), false);
    } else if (where == 2) {
      note("looks after his teams");
      server.war.campaign.choose(he, NationWarCommon::PKU);
      devserver::passTime(server, 600);
      HomeSceneLink::gotoExpedition();
      NetClient::instance()->SendMsg(JSONPacketRouter::getPacketJSON(
          "RequestStartExpedition", engine::Json::object({{"expeditionID", 1}, {"TeamID", 2}})));
    } else if (where == 3) {
      note("goes to the workshop");
      HomeSceneLink::gotoStrongPanel(Bag::PART);
    } else if (where == 4) {
      note("trains his pilots");
      HomeSceneLink::gotoStrongPanel(Bag::PILOT);
    } else if (where == 5) {
      note("goes shopping");
      HomeSceneLink::gotoShop(chance(2), 0);
    } else if (where == 6) {
      note("looks for new pilots");
      HomeSceneLink::gotoGachaPanel("");
      ChargeShopCommon::purchase(601);  // he may never find the button
    }
  }

  // --- what he has ---

  // Some answers may still be on their way.
  void takeStock() {
    constexpr int longest = 50 * 60;
    for (int begin = now; !HasFailure(); wait(10)) {
      if (!account()) findHome();  // one of them has ended the connection
      if (HasFailure()) return;
      const std::string difference = differenceOfStocks(*server.accounts.find(account()->UID));
      if (difference.empty()) return;
      if (now - begin > longest) fail(difference);
    }
  }

  using Clock = std::chrono::steady_clock;
  const Clock::time_point begin = Clock::now();
  int rounds = setting("CINDERGATE_ROUNDS", 2);
  const std::string password = "secret77";
  AccountData former;  // that he can take over
  engine::Random luck;
  bool isLearning = false;
  int now = 0;       // in frames
  size_t heard = 0;  // of the failures
  int oddFor = 0;    // frames
  std::vector<std::string> diary;
  std::map<std::string, int> pressed;
  const bool isTalking = setting("CINDERGATE_DIARY", 0);
  engine::AddressOpener formerOpener = engine::setAddressOpener([](const std::string&) { return true; });
  static constexpr void (Roamer::*ways[])() = {&Roamer::goBack, &Roamer::touchAnywhere,
                                               &Roamer::pressSomething, &Roamer::pressSomething};
};

TEST_P(Roamer, FindsHome) {
  for (int i = 0; isLearning && i < 100; ++i) act();  // also on his way through the tour
  findHome();
  takeStock();
  while (goesOn()) {
    goSomewhere();
    for (int i = 0; i < 100; ++i) act();
    findHome();
    takeStock();
  }
}

// A server that sends whatever it likes makes a mess of the game. But it ends no client, nor one that starts
// with what was saved.
class Victim : public Roamer {
 protected:
  struct Spoiler {
    Victim& victim;
    OnRevMsg take;
    void operator()(std::string_view payload, const std::string& key) const {
      fuzz::Message message(payload);
      if (!victim.isAttacked || !victim.chance(6)) return take(payload, key);
      victim.note("gets a spoilt " + key);
      for (int times = victim.luck.range(1, 5); times > 0; --times) message.spoil(victim.luck);
      take(message.write(), key);
    }
  };
  void check() override {
    OnRevMsg& take = NetClient::instance()->onRecMsg;
    if (take && !take.target<Spoiler>()) take = Spoiler{*this, take};
  }
  bool isAttacked = false;
};

TEST_P(Victim, LivesOn) {
  comeHome();
  while (goesOn()) {
    isAttacked = true;
    goSomewhere();
    for (int i = 0; i < 100; ++i) act();
    isAttacked = false;
    restart();
    for (int i = 0; i < 20; ++i) act();
  }
}

// One who looks closely: wherever he is, all of the picture is what it should be.
class Onlooker : public Roamer {
 protected:
  Pictures pictures;
  int steps = 0, fewest = 12;  // frames between two pictures that he compares

  ~Onlooker() override { engine.reset(); }
  void check() override {
    pictures.watch();  // the client may have been opened again
    const bool looksClosely = ++steps % fewest == 0;
    engine::module<engine::Stage>().rests = steps % 3 != 0;
    if (!looksClosely) return;
    if (const std::string stale = pictures.stale(); !stale.empty()) fail(stale);
  }
  void pullAtWindow() {
    constexpr std::pair<int, int> sizes[] = {{1136, 640}, {1024, 768}, {1400, 640}};
    const auto& [width, height] = anyOf(sizes);
    note("makes the window " + std::to_string(width) + " wide");
    pictures.resize(width, height);
  }
};

TEST_P(Onlooker, SeesNothingStale) {
  comeHome();
  while (goesOn()) {
    goSomewhere();
    for (int i = 0; i < 60 && !HasFailure(); ++i) {
      if (chance(12)) pullAtWindow();
      act();
    }
  }
}

const int first = setting("CINDERGATE_SEED", 1);
INSTANTIATE_TEST_SUITE_P(Seed, Roamer, testing::Range(first, first + setting("CINDERGATE_ROAMERS", 3)),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Seed, Victim, testing::Range(first, first + setting("CINDERGATE_ROAMERS", 1)),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Seed, Onlooker, testing::Range(first, first + setting("CINDERGATE_ROAMERS", 1)),
                         testing::PrintToStringParamName());

}  // namespace
