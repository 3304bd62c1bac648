// Opens the window and runs frames in its rhythm; with `--shots DIR` takes pictures off-screen instead, and
// with `--show TEMPLATE FILE.png` a single one, of a template that somebody is drawing.
#include "LocalServer.h"
#include "Tour.h"
#include "app/GameMain.h"
#include "app/TitleMain.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/input/deviceEvents.h"
#include "engine/sound/Mixer.h"
#include "engine/system/TemporaryHome.h"
#include "engine/system/files.h"
#include "engine/system/folders.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"
#include "ui/panels/screens.h"
#include "ui/scenes/GameManager.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <malloc.h>
#include <map>
#include <optional>
#include <string_view>
#include <thread>

namespace {

void runFrames(engine::Display& display) {
  using Clock = std::chrono::steady_clock;
  auto before = Clock::now();
  const engine::Clock& clock = engine::Engine::get().clock;
  while (!engine::Engine::get().quitRequested()) {
    // The screen sets the rhythm where it can. Too short a sleep costs nothing, too long a one a whole frame.
    constexpr auto haste = std::chrono::milliseconds(2);
    std::this_thread::sleep_until(
        before + std::chrono::microseconds(1'000'000 / std::max(1, clock.frameRate)) - haste);
    engine::takeDeviceEvents(display);
    const auto now = Clock::now();
    // After a long standstill the game goes on where it was, instead of running after the lost time.
    const float passed = std::min(std::chrono::duration<float>(now - before).count(), 0.25f);
    before = now;
    engine::Engine::get().step(passed);
  }
}

struct Options {
  std::string shots, server, content = engine::gameFolder() + "/content";
  std::string show, picture;  // a template, and the file that it is drawn into
  int width = 1136, height = 640;
  bool battles = false, slow = false;
  std::string link;  // that has started the game, such as an invitation
};

std::optional<Options> parse(int count, char** words) {
  Options options;
  std::string size;
  const std::map<std::string_view, std::vector<std::string*>> known = {
      {"--shots", {&options.shots}},
      {"--server", {&options.server}},
      {"--content", {&options.content}},
      {"--show", {&options.show, &options.picture}},
      {"--size", {&size}}};
  for (int i = 1; i < count;) {
    const std::string_view word = words[i++];
    if (word == "--battles" || word == "--slow") {
      (word == "--slow" ? options.slow : options.battles) = true;
      continue;
    }
    if (!word.starts_with("--") && word.find(':') != word.npos) {
      options.link = word;
      continue;
    }
    const auto option = known.find(word);
    if (option == known.end()) return {};
    for (std::string* value : option->second) {
      if (i == count) return {};
      *value = words[i++];
    }
  }
  constexpr std::string_view asServersPrintIt = "http://";
  if (options.server.starts_with(asServersPrintIt)) options.server.erase(0, asServersPrintIt.size());
  if (!size.empty() && std::sscanf(size.c_str(), "%dx%d", &options.width, &options.height) != 2) return {};
  if (options.width < 1 || options.height < 1) return {};
  return options;
}

// "127.0.0.1:9002"
bool isAddress(const std::string& text) {
  const size_t colon = text.rfind(':');
  const int port = colon == std::string::npos ? 0 : std::atoi(text.c_str() + colon + 1);
  return colon > 0 && port > 0 && port < 65536;
}

// Draws one template as it stands after its opening, with texts, and without a server.
void show(const Options& options) {
  engine::Display display(engine::Display::Kind::offscreen, options.width, options.height, "Cindergate");
  engine::Engine engine(options.content);
  engine::module<engine::Screen>().resize(options.width, options.height);
  if (!engine.templates.exists(options.show))
    throw std::runtime_error("there is no " + options.content + "/templates/" + options.show + ".json");
  Object::make("Texts")->add<Localize>();
  const Ref<Object> root = engine.templates.instantiate("ui/Root");
  engine.templates.instantiate("ui/Background", root.get());
  engine.templates.instantiate(options.show, root.get());
  for (int frame = 0; frame < 40; ++frame) engine.step(0.05f);
  engine::module<engine::Stage>().showOn(&display);
  engine.step(0);
  if (!display.canDraw() || engine::writeFile(options.picture, engine::encodePng(display.read())))
    throw std::runtime_error("there is no picture " + options.picture);
}

// For developers: home comes with the panel that starts battles and replays.
void offerBattles(GameManager::Scenes, GameManager::Scenes now) {
  if (now != GameManager::Scenes::Home) return;
  HelpDelayer::Instance()->DelayDo(1, [] {
    if (Object* home = screens::home()) screens::open("FightRecordPanel", *home);
  });
}

// The title's scene comes after the one that brings the listener.
std::string launchLink;
void followLink(GameManager::Scenes, GameManager::Scenes) {
  if (!launchLink.empty()) GameMain::instance()->HandleURLSchemeReply(std::exchange(launchLink, {}));
}

// Returns whether all went well.
bool run(const Options& options) {
  if (!engine::readFile(options.content + "/scenes/SplashScene.json"))
    throw std::runtime_error("there is no game in the folder " + options.content +
                             "; `--content DIR` names another");
  const bool tours = options.slow || !options.shots.empty();
  std::optional<engine::TemporaryHome> home;  // pictures show what a new player sees, whoever takes them
  if (tours) home.emplace();
  std::optional<LocalServer> localServer;
  if (options.server.empty()) {
    std::vector<std::string> words{"--content", options.content};
    if (home) words.insert(words.end(), {"--data", home->folder()});
    if (!tours && !options.battles) words.push_back("--tutorial");
    localServer.emplace(engine::programFolder() + "/devserver", words);
  }
  const std::string gateway = localServer ? localServer->gateway() : options.server;
  if (gateway.empty())
    throw std::runtime_error("the game server does not start; `--server HOST:PORT` names another");

  using Kind = engine::Display::Kind;
  engine::Display display(options.slow ? Kind::none
                          : tours      ? Kind::offscreen
                                       : Kind::window,
                          options.width, options.height, "Cindergate");
  if (!options.slow && !display.canDraw())
    throw std::runtime_error("there is no display to draw on; `./play --shots DIR` writes pictures instead");
  engine::Engine engine(options.content);
  engine::module<engine::Screen>().resize(display.width(), display.height());
  engine::module<engine::Stage>().showOn(&display);
  if (!display.hasGraphicsCard()) engine.clock.frameRate = 30;
  TitleMain::Instance()->gatewayURL = "http://" + gateway + "/Cindergate_Gateway.php";
  if (options.battles) GameManager::OnScenceChanged.add(&offerBattles);
  launchLink = options.link;
  GameManager::OnScenceChanged.add(&followLink);
  engine.scenes.load("SplashScene");
  if (tours)
    return Tour(display, options.slow ? "" : options.shots,
                [&](const std::string& order) {
                  if (localServer) localServer->tell(order);
                })
        .run();
  engine::module<engine::Mixer>().openDevice();
  runFrames(display);
  return true;
}

constexpr const char* help =
    "cindergate [OPTION...] [LINK]   opens the game, with a game server of its own; a link is an invitation\n"
    "  --server HOST:PORT        plays on this server\n"
    "  --size WxH                the size of the screen\n"
    "  --content DIR             takes the game from this folder in place of content\n"
    "  --battles                 home comes with a panel that starts battles and replays\n"
    "  --shots DIR               plays without a display, and writes pictures of every part of the game\n"
    "  --slow                    plays the same, draws nothing, and lists the frames of over 16 ms\n"
    "  --show TEMPLATE FILE.png  draws one template, such as ui/Sample\n";

}  // namespace

int main(int argc, char** argv) {
#ifdef M_MMAP_THRESHOLD
  // Each scene brings other pictures. Room for them that is free between smaller things would stay with the
  // client, and grow with every battle.
  mallopt(M_MMAP_THRESHOLD, 1 << 20);
#endif
  if (std::count(argv, argv + argc, std::string_view("--help"))) return std::fputs(help, stdout), 0;
  const auto options = parse(argc, argv);
  if (!options || (!options->server.empty() && !isAddress(options->server)))
    return std::fputs(help, stderr), 2;
  try {
    if (!options->show.empty()) return show(*options), 0;
    return run(*options) ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "cindergate: %s\n", error.what());
    return 1;
  }
}
