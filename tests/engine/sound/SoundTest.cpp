/*
 * Checks sounds from the file to the device: decoding, the playing time of sources, and what the
 * mixer lets be heard. Time passes only through engine.step(), so sources play on without a device
 * and the lengths come out exactly. The last test opens SDL's dummy device, where decoding takes
 * real time and has to be waited for.
 */
#include "engine/core/Engine.h"
#include "engine/core/rehearsal.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/decodeSound.h"
#include "tests/engine/sockets/eventually.h"
#include "tests/engine/sound/recordings.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class SoundTest : public testing::Test {
 protected:
  Ref<AudioSource> makeSource() { return Object::make("source")->add<AudioSource>(); }

  Engine engine{CONTENT_DIR};
  AudioClipHandle second = AudioClip::decode("second", wav(1000));
};

TEST_F(SoundTest, ClipsKnowTheirLength) {
  struct {
    std::string file;
    float length;
  } cases[] = {{wav(1500), 1.5f}, {ogg(), 0.25f}};
  for (auto& [file, length] : cases) EXPECT_EQ(AudioClip::decode("clip", file)->length(), length);
  // Cut off or empty files give no clip, and no exception either.
  for (const std::string& broken : {std::string(), std::string("RIFF"), wav(0), wav(1000).substr(0, 40),
                                    ogg().substr(0, 50), std::string("OggS")})
    EXPECT_EQ(AudioClip::decode("broken", broken), nullptr);
  EXPECT_EQ(AudioClip::load("no/such/sound"), nullptr);
}

// The mixer's own loader wrote 4 GB into the 20 kB that it had for the first one.
TEST_F(SoundTest, AFewBytesNeitherLeaveNorFillTheMemory) {
  const SoundFormat device{0x8010, 2, 44100};  // 16 bits
  for (const uint32_t bytes : {12'174u, 24'348u, 1'000'000u})
    EXPECT_THROW(decodeSound(wav(bytes, 1), device), std::runtime_error);
  // One second takes 44100 samples of 2 bytes for 2 channels; the quarter second below takes a
  // fourth of that.
  EXPECT_EQ(decodeSound(wav(1000), device).size(), 4 * 44100u);
  EXPECT_EQ(decodeSound(ogg(), device).size(), 44100u);
}

TEST_F(SoundTest, SourcesPlayForTheLengthOfTheirClip) {
  auto source = makeSource();
  source->play();
  EXPECT_FALSE(source->isPlaying());  // there is no clip yet

  source->clip = second;
  source->play();
  engine.step(0.75f);
  EXPECT_TRUE(source->isPlaying());
  EXPECT_FLOAT_EQ(source->time(), 0.75f);
  // Without a fresh start the next step would lead to 1.5 seconds, past the end of the clip.
  source->play();  // starts again
  engine.step(0.75f);
  EXPECT_TRUE(source->isPlaying());
  source->pause();
  // These 5 seconds must not count: 0.75 before and 0.25 after make up the whole second.
  engine.step(5);
  source->resume();
  EXPECT_TRUE(source->isPlaying());
  engine.step(0.25f);
  EXPECT_FALSE(source->isPlaying());

  source->loop = true;
  source->play();
  engine.step(2.5f);
  EXPECT_TRUE(source->isPlaying());
  // 2.5 seconds are two full rounds and a half.
  EXPECT_FLOAT_EQ(source->time(), 0.5f);
  source->object().setActive(false);
  EXPECT_FALSE(source->isPlaying());
}

TEST_F(SoundTest, ADevicePlaysWhatPlays) {
  // Both settings come before openDevice(), as SDL looks for the driver's name when it opens its
  // audio.
  isRehearsal = false;
  setenv("SDL_AUDIODRIVER", "dummy", true);
  ASSERT_TRUE(module<Mixer>().openDevice());
  std::vector<Ref<AudioSource>> sources;
  for (int i = 0; i < 40; ++i) {
    sources.push_back(makeSource());
    sources.back()->clip = AudioClip::decode("clip", i % 2 ? ogg() : wav(1000));
    sources.back()->loop = true;
    sources.back()->play();
  }
  // Decoding goes on beside the frames, which take no time here.
  EXPECT_TRUE(eventually([&] {
    // Steps of no length keep the sources where they are while their clips are decoded.
    engine.step(0);
    return std::ranges::all_of(sources, [](auto& source) { return source->isHeard(); });
  }));
  sources[0]->stop();
  EXPECT_FALSE(sources[0]->isHeard());
  EXPECT_TRUE(sources[1]->isHeard());

  engine.paused.raise(true);
  EXPECT_FALSE(sources[1]->isHeard());
  // Paused on its own during the engine's pause, this source must stay silent when the others go
  // on.
  sources[2]->pause();
  engine.paused.raise(false);
  EXPECT_TRUE(sources[1]->isHeard());
  EXPECT_FALSE(sources[2]->isHeard());
}

}  // namespace
