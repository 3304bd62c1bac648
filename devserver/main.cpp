// The development server as a program.
//
// Prints its three addresses in one line, the gateway's last, then a line for each request. Whoever starts it
// through a pipe, with --until-eof, need not read these and never leaves it behind; if it cannot start, it
// says there why. Through that pipe come orders, each a line: "seed 1", a new seed; "level 5", which players
// reach at once; "lesson 3", which puts all who are there at that step of the tutorial for their next login;
// "session 300", which takes the war to that second of a session; or "away 60", the minutes that pass for
// teams on expeditions.
#include "devserver/Sockets.h"
#include "devserver/expeditions.h"
#include "engine/system/FileLock.h"
#include "engine/system/folders.h"
#include "engine/text/printable.h"
#include "engine/text/text.h"
#include "net/Framing.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <map>
#include <memory>
#include <poll.h>
#include <thread>
#include <unistd.h>

namespace {

volatile std::sig_atomic_t isAskedToEnd = 0;

struct Options {
  int port = 9000, webPort = 9001, httpPort = 0;
  std::string game = engine::gameFolder(), content = game + "/content", world = game + "/devserver/world",
              data = game + "/build/devserver";
  bool untilEof = false, isSeasoned = false, teaches = false;
  int level = 1;
  int seed = -1;  // by chance
};

std::optional<Options> parse(int count, char** words) {
  static const std::map<std::string_view, bool Options::*> flags{{"--until-eof", &Options::untilEof},
                                                                 {"--seasoned", &Options::isSeasoned},
                                                                 {"--tutorial", &Options::teaches}};
  static const std::map<std::string_view, int Options::*> numbers{{"--port", &Options::port},
                                                                  {"--web-port", &Options::webPort},
                                                                  {"--http-port", &Options::httpPort},
                                                                  {"--level", &Options::level},
                                                                  {"--seed", &Options::seed}};
  static const std::map<std::string_view, std::string Options::*> folders{
      {"--content", &Options::content}, {"--world", &Options::world}, {"--data", &Options::data}};
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string_view word = words[i];
    if (const auto flag = flags.find(word); flag != flags.end()) {
      options.*flag->second = true;
      continue;
    }
    if (++i == count) return {};
    if (const auto number = numbers.find(word); number != numbers.end())
      options.*number->second = std::atoi(words[i]);
    else if (const auto folder = folders.find(word); folder != folders.end())
      options.*folder->second = words[i];
    else
      return {};
  }
  return options;
}

void obey(devserver::Server& server, const std::string& order) {
  int number = 0;
  if (std::sscanf(order.c_str(), "seed %d", &number) == 1) server.luck.seed(number);
  if (std::sscanf(order.c_str(), "level %d", &number) == 1) server.raisePlayers(number);
  if (std::sscanf(order.c_str(), "lesson %d", &number) == 1) server.teachAll(number);
  if (std::sscanf(order.c_str(), "session %d", &number) == 1) server.war.turnTo(number);
  if (std::sscanf(order.c_str(), "away %d", &number) == 1) passTime(server, number);
}

// Waits a moment. Returns whether the standard input has ended by then.
bool hasEnded(bool watchInput, devserver::Server& server) {
  constexpr int moment = 2;  // milliseconds
  pollfd input{watchInput ? STDIN_FILENO : -1, POLLIN, 0};
  if (::poll(&input, 1, moment) <= 0) return false;
  char text[256]{};
  if (::read(STDIN_FILENO, text, sizeof text - 1) <= 0) return true;
  for (const std::string& order : engine::split(text, '\n')) obey(server, order);
  return false;
}

// Two servers would write over what players do on the other one. That of a game that was just closed, or
// killed, may still be saving.
std::unique_ptr<engine::FileLock> lockPlayers(const Options& options) {
  using engine::FileLock;
  constexpr int mostTries = 30;
  for (int tries = 0; tries < mostTries; ++tries) {
    auto lock = std::make_unique<FileLock>(options.data + "/lock", FileLock::Wait::no);
    if (!lock->isHeldByOthers()) return lock;
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
  }
  throw std::runtime_error(options.untilEof
                               ? "the game is open already, or another server has its players; end that first"
                               : "another server, or the game's own, keeps its players in " + options.data +
                                     "; `--data FOLDER` names another place");
}

constexpr const char* help =
    "devserver [OPTION...]   a game server for one machine\n"
    "  --level N        new players begin at this level\n"
    "  --tutorial       ... with opening and tutorial\n"
    "  --seasoned       ... with the first stories and calendars behind them\n"
    "  --seed N         players always have the same luck\n"
    "  --port N, --web-port N, --http-port N\n"
    "                   where it listens for games, by TCP and by WebSocket, and for pages; 0: anywhere\n"
    "  --world FOLDER   where the game's tables lie\n"
    "  --data FOLDER    where players are kept\n"
    "  --content FOLDER where the client's pictures, sounds and texts lie, which it downloads\n"
    "  --until-eof      ends with its standard input, and prints no requests\n";

}  // namespace

int main(int count, char** words) {
  if (std::count(words, words + count, std::string_view("--help"))) return std::fputs(help, stdout), 0;
  const auto options = parse(count, words);
  if (!options) return std::fputs(help, stderr), 2;
  for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { isAskedToEnd = 1; });
  bool isAwaited = options->untilEof;  // somebody reads the first line
  try {
    const auto lock = lockPlayers(*options);
    devserver::Server server({.world = options->world, .data = options->data, .content = options->content});
    if (options->isSeasoned) server.greetNoMore();
    if (options->level > 1) server.startAt(options->level);
    if (options->teaches) server.teachNewcomers();
    if (options->seed >= 0) server.luck.seed(options->seed);
    server.referee.isAwaited = false;
    devserver::Sockets sockets(server, options->port, options->webPort, options->httpPort);
    if (!options->untilEof)
      server.onRequest = [](const WireRecord& request) {
        std::printf("%s\n", engine::printable(request.name).c_str());
      };
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    std::printf("127.0.0.1:%d ws://127.0.0.1:%d http://127.0.0.1:%d\n", sockets.tcpPort(),
                sockets.webSocketPort(), sockets.httpPort());
    isAwaited = false;
    while (!isAskedToEnd && !hasEnded(options->untilEof, server)) sockets.poll();
    server.save();  // a full disk may have room by now
  } catch (const std::exception& error) {
    if (isAwaited)
      std::printf("%s\n", error.what());
    else
      std::fprintf(stderr, "devserver: %s\n", error.what());
    return 1;
  }
}
