/*
 * Steps particle systems through frames of a tenth of a second and counts what is alive after each
 * stretch; one system hangs below the other, which shows how far stop() reaches.
 */
#include "engine/view/ParticleSystem.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

class Particles : public EngineTest {
 protected:
  static constexpr float tenth = 0.1f;
  Ref<Object> flame = Object::make("flame");
  Ref<ParticleSystem> fire = flame->add<ParticleSystem>(),
                      smoke = Object::make("smoke", flame.get())->add<ParticleSystem>();
};

TEST_F(Particles, LiveOnWhenNoMoreAreLetOut) {
  frames(5, tenth);
  EXPECT_EQ(fire->count(), 5u);  // ten a second
  fire->emits = false;
  frames(2, tenth);
  EXPECT_EQ(fire->count(), 5u);
  EXPECT_EQ(smoke->count(), 7u);
  fire->stop();  // and what lies below it
  frames(1, tenth);
  EXPECT_EQ(smoke->count(), 7u);
  EXPECT_TRUE(smoke->isPlaying());
  frames(11, tenth);
  EXPECT_EQ(smoke->count(), 0u);
  EXPECT_FALSE(smoke->isPlaying());
  fire->emits = true;
  fire->play();
  frames(3, tenth);
  EXPECT_EQ(fire->count(), 3u);
  fire->restart();
  EXPECT_EQ(fire->count(), 0u);
}

TEST_F(Particles, ARoundBeginsWithABurstAndMayBeTheLast) {
  fire->burst = 20;
  fire->loops = false;
  fire->duration = 0.3f;
  // Ten seconds outlast the 2.1 seconds of frames below, so the count cannot fall through age.
  fire->lifetime = {10, 10};
  fire->limit = 21;
  frames(1, tenth);
  EXPECT_EQ(fire->count(), 21u);
  frames(20, tenth);
  EXPECT_EQ(fire->count(), 21u);
  // The 200 frames are 20 seconds, twice a lifetime, yet with the scale at zero nothing ages and
  // all 21 remain.
  engine.clock.scale = 0;  // they fly in game time
  frames(200, tenth);
  EXPECT_EQ(fire->count(), 21u);
}

TEST_F(Particles, NoTemplateFillsTheMemory) {
  fire->rate = 1e30f;
  fire->limit = INT32_MAX;
  frames(3, tenth);
  EXPECT_EQ(fire->count(), 10'000u);
}

}  // namespace
}  // namespace engine
