// The nations' war as the server runs it.
#include "devserver/war/War.h"

#include "tests/devserver/fixture.h"

#include <chrono>
#include <gmock/gmock.h>

namespace devserver {
namespace {

TEST(Scratch, Wars) {
  for (int seed = 1; seed < 9; ++seed) {
    Server server{{.world = worldFolder}};
    engine::DateTime now = server.utcNow();
    server.utcNow = [&] { return now; };
    server.luck.seed(seed);
    const Wars& wars = *server.accounts.commons().wars;
    auto t = std::chrono::steady_clock::now();
    server.war.advance(now);
    std::map<int32_t, int32_t> owners;
    int flips = 0;
    for (int i = 0; i < 125; ++i) {
      now = now + engine::TimeSpan(0, 0, 10);
      server.war.advance(now);
      for (auto& s : wars.strongholds) if (owners[s->data->regionID] != s->data->status) { ++flips; owners[s->data->regionID] = s->data->status; }
      if (seed == 1 && i % 8 == 0) {
        std::map<int, int> st; int march = 0, rep = 0, n = 0;
        for (auto& w : wars.warriors) for (auto& tm : w->teams) { ++n; march += War::isMarching(*tm); rep += War::isRepairing(*tm) && server.war.isBusy(*tm); }
        std::string line;
        for (auto& s : wars.strongholds) line += " " + std::to_string(s->data->status) + ":" + std::to_string(s->data->PKUPoints * 100 / s->data->maxPoints);
        printf("%4d s PKU %ld USH %ld teams %d march %d repair %d%s\n", i * 10, wars.result->PKUAccumPoints, wars.result->USHAccumPoints, n, march, rep, line.c_str());
      }
    }
    auto ms = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - t).count();
    printf("seed %d: PKU %ld USH %ld winner %d flips %d, %ld ms\n", seed, wars.result->PKUAccumPoints, wars.result->USHAccumPoints, wars.result->winner, flips - 11, ms);
  }
}

}  // namespace
}  // namespace devserver
