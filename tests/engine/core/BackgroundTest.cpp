// Work beside the game, also where the device has no thread left for it.
#include "engine/core/Background.h"
#include "engine/core/inParallel.h"
#include "engine/core/rehearsal.h"
#include "tests/engine/core/fixture.h"
#include "tests/engine/sockets/eventually.h"

#include <numeric>
#include <pthread.h>

namespace engine {
namespace {

// While it lives, each new thread asks for more room than there is.
class NoThreads {
 public:
  NoThreads() {
    pthread_getattr_default_np(&former_);
    pthread_attr_t greedy = former_;
    pthread_attr_setstacksize(&greedy, size_t{1} << 50);
    pthread_setattr_default_np(&greedy);
    EXPECT_THROW(std::thread([] {}).join(), std::system_error);
  }
  ~NoThreads() { pthread_setattr_default_np(&former_); }
  NoThreads(const NoThreads&) = delete;

 private:
  pthread_attr_t former_{};
};

class BackgroundTest : public EngineTest {
 protected:
  BackgroundTest() { isRehearsal = false; }
  ~BackgroundTest() override { isRehearsal = true; }
};

TEST_F(BackgroundTest, WithoutAThreadAllWorkIsDoneAllTheSame) {
  std::vector<int> done;
  const auto work = [&done](int number) {
    module<Background>().run([&done, number] { return [&done, number] { done.push_back(number); }; });
  };
  std::vector<int> items(100);
  {
    const NoThreads none;
    work(1);
    EXPECT_TRUE(done.empty()) << "a result comes with a later frame";
    inParallel(items.size(), [&](size_t i) { items[i] = 1; });
  }
  EXPECT_EQ(std::accumulate(items.begin(), items.end(), 0), 100);
  work(2);
  EXPECT_TRUE(eventually([&] { return frames(1), done.size() == 2; }));
  EXPECT_EQ(done, (std::vector{1, 2}));
}

}  // namespace
}  // namespace engine
