/*
 * Plays effects, voices and music through the static calls of the sound manager and judges the
 * result by the audio sources below its object. Frames of a chosen length are stepped between the
 * calls, so a fade can be looked at halfway. The tests cover the layers of effects, the change
 * from one piece of music to another, a pause in between, music that arrives late, and the end of
 * the client.
 */
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "engine/core/Background.h"
#include "engine/system/files.h"
#include "tests/assets/offerBundles.h"
#include "tests/engine/core/fixture.h"

namespace {

class SoundManagerTest : public engine::EngineTest {
 protected:
  // Nothing is checked on the way, so the manager must exist. After the client has quit,
  // `Instance()` is null and this must not be called.
  static engine::AudioSource& source(const char* name) {
    return *SoundManager::Instance()->object().find(name)->component<engine::AudioSource>();
  }
  static float musicVolume() { return source("BGMObject").volume; }
  // Empty when there is no clip and also when there is one that does not play.
  static std::string music() {
    const auto& clip = source("BGMObject").clip;
    return clip && SoundManager::IsBGMPlaying() ? clip->name() : "";
  }
};

TEST_F(SoundManagerTest, AnEffectNeverPlaysOverItselfAndNineAreTheMost) {
  const char* const effects[] = {"S03", "S04", "S05", "S06", "S11", "S14", "S17", "S20", "S21"};
  // Nine different effects are needed, as one that still plays is refused. They get the layers 0
  // to 8 in order.
  for (int32_t layer = 0; layer < 9; ++layer) EXPECT_EQ(SoundManager::PlaySE(effects[layer]), layer);
  EXPECT_EQ(SoundManager::PlaySE("S03"), -1);
  EXPECT_EQ(SoundManager::PlaySE("S02"), -1);  // the other layers are not for it
  VoiceManager::PlayVoice(std::string(VoiceDefine::LOGIN_START_VOICE));
  EXPECT_TRUE(VoiceManager::Instance()->isVoicePlaying());
  SoundManager::StopSEAll();
  EXPECT_FALSE(VoiceManager::Instance()->isVoicePlaying());
  EXPECT_EQ(SoundManager::PlaySE("no such effect"), -1);
  // -1 is what a refused `PlaySE` returns, so handing it back has to be harmless and leave no line
  // in the log.
  SoundManager::StopSE(-1);
  EXPECT_TRUE(log.empty());
}

// A tap on the splash screen makes the manager, and then a scene brings its own.
TEST_F(SoundManagerTest, ASecondManagerGoesWithoutAWord) {
  SoundManager::PlaySE("S03");
  const auto second = engine::Object::make("second");
  second->add<SoundManager>();
  frames(2);
  // The handle turns false once its object is destroyed, so this shows that the whole second
  // object went.
  EXPECT_FALSE(second);
  for (const auto& line : log) EXPECT_EQ(line, "second is Singleton");
}

TEST_F(SoundManagerTest, TheMusicChosenLastFollowsTheOldOneOutOfSilence) {
  SoundManager::PlayBGM("B05");
  frames(1);
  // 0.5 is the global music volume and 0.25 a further factor, which gives 0.125.
  EXPECT_FLOAT_EQ(musicVolume(), 0.5f * 0.25f);
  SoundManager::PlayBGMFadeIn("B01");
  SoundManager::PlayBGMFadeIn("B04");
  frames(1, 0.5f);
  EXPECT_EQ(music(), "B05");
  // The fade takes a second, so after half of it 0.125 has become 0.0625.
  EXPECT_NEAR(musicVolume(), 0.0625f, 0.001f);
  // 0.5 + 0.6 seconds pass the end of the fade. "B04" follows directly, since "B01" was replaced
  // before its turn came.
  frames(1, 0.6f);
  EXPECT_EQ(music(), "B04");
  EXPECT_EQ(musicVolume(), 0);  // no frame at full volume
  frames(1, 0.5f);
  EXPECT_NEAR(musicVolume(), 0.0625f, 0.001f);
  SoundManager::Instance()->GLOBAL_BGM_VOLUME = 1;
  frames(2, 0.6f);
  // Another 1.2 seconds complete the fade in. With the global volume at 1, only the factor 0.25
  // remains.
  EXPECT_FLOAT_EQ(musicVolume(), 0.25f);
}

// The client goes to the background and comes back while one piece fades out for the next.
TEST_F(SoundManagerTest, AReturningPlayerHearsTheMusicChosenLast) {
  SoundManager::PlayBGM("B05");
  SoundManager::PlayBGMFadeIn("B04");
  engine.paused(true);
  engine.paused(false);
  frames(10);
  EXPECT_FALSE(source("BGMObject").mute);
  // Twelve frames of 0.1 seconds are enough for the fade of one second, even if it had hardly
  // begun before the pause.
  frames(12, 0.1f);
  EXPECT_EQ(music(), "B04");
}

TEST_F(SoundManagerTest, MusicThatArrivesLateDoesNotReplaceWhatWasChosenSince) {
  const std::string file = engine::readFile(CONTENT_DIR "/sounds/Sounds/SE/S11.ogg").value();
  // The piece comes out of a bundle, so it is not there yet when "B04" is chosen after it.
  offerBundles({{"BGM", "far", engine::Bundle::pack({{"sounds", "far.ogg", file}})}});
  SoundManager::PlayBGM("B05");
  SoundManager::PlayBGM("far");
  SoundManager::PlayBGMFadeIn("B04");
  for (int i = 0; i < 12; ++i) {
    frames(1, 0.1f);
    engine::module<engine::Background>().settle();
  }
  // The late piece is kept for another time although nobody hears it now.
  EXPECT_TRUE(SoundManager::Instance()->isBGMCached("far"));
  EXPECT_EQ(music(), "B04");
}

TEST_F(SoundManagerTest, AFadeWithoutLengthHasPassedAtOnce) {
  const int32_t layer = SoundManager::PlaySEFadeIn("S43", 0, true);
  frames(1);
  EXPECT_EQ(source("SEObject0").volume, 0.5f);
  SoundManager::StopSEFadeOut(layer, 0);
  frames(1);
  EXPECT_FALSE(SoundManager::IsPlaySE(layer));
}

TEST_F(SoundManagerTest, AllFallsSilentWhenTheClientQuits) {
  SoundManager::PlayBGM("B05");
  engine.quitting();
  // Calls after the end get a plain refusal and must not bring a new manager to life.
  EXPECT_EQ(SoundManager::PlaySE("S02"), -1);
  EXPECT_FALSE(SoundManager::IsBGMPlaying());
  EXPECT_FALSE(SoundManager::Instance());
}

}  // namespace
