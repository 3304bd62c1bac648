/*
 * Plays music on one channel and effects on an array of others, and fills the two caches that the
 * clips come from. A name is looked up in its cache, then in the client's folder; what only a
 * bundle has gets in through PerpareAudio. Music goes through curBGM and nextBGM: the second waits
 * until the fade-out of the first has ended. The fades only note a mode and a start time, and
 * onStep turns these into volumes frame by frame. The static calls test isShuttingDown first,
 * since Instance() is null from then on.
 */
#include "assets/SoundManager.h"

#include "assets/AudioRequest.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/persist/LocalUserData.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/tween/motions.h"

#include <algorithm>

COMPONENT(SoundManager)

using engine::Engine;
using Bundles = AssetBundleManager;

// --- set-up ---

void SoundManager::onRegistered() {
  _bgmInfo = makeChannel("BGMObject");
  for (int32_t i = 0; i < SE_LAYER_MAX; ++i) _seInfoList[i] = makeChannel("SEObject" + std::to_string(i));
  Engine::get().paused.add(this, &SoundManager::onPaused);
  Engine::get().quitting.add(this, &SoundManager::quit);
}

SoundManager::AudioInfo SoundManager::makeChannel(const std::string& name) {
  return {Object::make(name, &object())->add<engine::AudioSource>()};
}

// The one check of layer numbers: below 0 or from 16 on gives null, and the callers then do
// nothing. So the −1 of a refused effect can be handed to StopSE or StopSEFadeOut.
SoundManager::AudioInfo* SoundManager::channel(int32_t layer) {
  return layer >= 0 && layer < SE_LAYER_MAX ? &_seInfoList[layer] : nullptr;
}

void SoundManager::quit() {
  // Set before the object goes, so that a call made during the destruction gets null from
  // Instance() and does not obtain a new mixer. The flag is static and outlives the object, hence
  // it is put back at the engine's end.
  isShuttingDown = true;
  singletons::atEngineEnd([] { isShuttingDown = false; });
  object().destroyNow();
}

void SoundManager::SetupGlobalVolume() {
  if (isShuttingDown) return;
  const auto settings = DataManager::instance()->GetLocalUserData();
  Instance()->GLOBAL_BGM_VOLUME = settings->bgmVolume;
  Instance()->GLOBAL_SE_VOLUME = settings->seVolume;
}

void SoundManager::Reset() {
  // Only the caches are emptied. curBGM, nextBGM and the channels stay as they are.
  bgmList.clear();
  seList.clear();
}

// --- finding and loading ---

SoundManager::Clip SoundManager::find(Cache& cache, const std::string& folder, const std::string& name) {
  if (const auto known = cache.find(name); known != cache.end()) return known->second;
  Clip clip = engine::AudioClip::load(folder + name);
  // A miss is not stored. PerpareAudio takes any entry as proof that the sound is there, so a null
  // one would keep the bundle from ever being loaded.
  if (clip) cache.emplace(name, clip);
  return clip;
}

SoundManager::Clip SoundManager::GetBGM(const std::string& fileName) const {
  const auto known = bgmList.find(fileName);
  return known == bgmList.end() ? nullptr : known->second;
}

SoundManager::Clip SoundManager::GetSE(const std::string& fileName) {
  return find(seList, SE_DIRECTORY, fileName);
}

// Asking has a side effect: a clip found in the client's folder is in the cache afterwards. A
// bundle is only looked up, not loaded.
bool SoundManager::HasBGM(const std::string& fn) {
  return !isShuttingDown && (find(Instance()->bgmList, BGM_DIRECTORY, fn) ||
                             Bundles::Instance()->HasAssetBundle(Bundles::ASSET_CATEGORY_AUDIO_BGM, fn));
}

bool SoundManager::HasSE(const std::string& fn) {
  return !isShuttingDown &&
         (Instance()->GetSE(fn) || Bundles::Instance()->HasAssetBundle(Bundles::ASSET_CATEGORY_AUDIO_SE, fn));
}

// Waits frame by frame for one request and stores its clip; a failure is logged and leaves the
// cache without an entry. The strings come by value because the coroutine outlives the call that
// started it.
Task SoundManager::PerpareAudio(std::string category, std::string audioID, Cache* mapping,
                                BundleErrorHandleMethod BEH) {
  if (mapping->contains(audioID)) co_return;
  const auto request = AudioRequest::Create(object(), category, audioID, BEH);
  while (!request->isDone) co_await engine::endOfFrame();
  if (request->error == Common::ERROR_NONE)
    mapping->emplace(audioID, request->audioClip());
  else
    Debug::LogError("PerpareAudio error: ", request->error);
  // Comes last, after both outcomes, because the error and the clip are still read from the
  // request above.
  request->Terminate();
}

Task SoundManager::PerpareAll(std::string category, Cache* mapping) {
  const auto links = Bundles::Instance()->GetLinks(category);  // a copy: the list may be replaced
  // One after the other, and without retries, so a sound that fails is logged and the next one
  // follows.
  for (const auto& link : links)
    co_await PerpareAudio(category, link.name, mapping, BundleErrorHandleMethod::NO_RETRY);
}

Task SoundManager::Init() { co_await PerpareNecessaryBGM(); }

Task SoundManager::PerpareNecessaryBGM() {
  static constexpr std::array necessary = {SoundDefine::BGM_MAIN_MENU, SoundDefine::BGM_BATTLE_1,
                                           SoundDefine::BGM_GUILD_WAR};
  for (const char* id : necessary)
    co_await PerpareAudio(Bundles::ASSET_CATEGORY_AUDIO_BGM, id, &bgmList, BundleErrorHandleMethod::NO_RETRY);
}

// Not to be confused with PerpareBGM(bgmID), which differs only in case: this one retries with a
// message box and never starts the music.
Task SoundManager::PerpareBgm(std::string audioID) {
  co_await PerpareAudio(Bundles::ASSET_CATEGORY_AUDIO_BGM, audioID, &bgmList,
                        BundleErrorHandleMethod::RETRY_WITH_MSGBOX);
}

Task SoundManager::PerpareSE(std::string seID) {
  co_await PerpareAudio(Bundles::ASSET_CATEGORY_AUDIO_SE, seID, &seList, BundleErrorHandleMethod::NO_RETRY);
}

Task SoundManager::PerpareBGM() { co_await PerpareAll(Bundles::ASSET_CATEGORY_AUDIO_BGM, &bgmList); }

Task SoundManager::PerpareSE() {
  if (Bundles::Instance()->GetLinks(Bundles::ASSET_CATEGORY_AUDIO_SE).empty())
    Debug::LogError("PerpareSE no links with cat: ASSET_CATEGORY_AUDIO_SE");
  co_await PerpareAll(Bundles::ASSET_CATEGORY_AUDIO_SE, &seList);
}

Task SoundManager::PerpareBGM(std::string bgmID) {
  co_await PerpareAudio(Bundles::ASSET_CATEGORY_AUDIO_BGM, bgmID, &bgmList,
                        BundleErrorHandleMethod::NO_RETRY);
  // The player may have chosen other music during the load, as curBGM or as nextBGM. The cache is
  // checked too, because _PlayBGM would answer a failed load with another load, over and over.
  const bool isWanted = curBGM && curBGM->Key == bgmID && !nextBGM;
  if (isWanted && isBGMCached(bgmID)) _PlayBGM(*curBGM);
}

// --- music ---

void SoundManager::PlayBGM(const std::string& fileName) {
  if (!isShuttingDown) Instance()->_PlayBGM({fileName, nullptr});
}
void SoundManager::PlayBGMFadeIn(const std::string& fileName) { PlayBGMFadeIn(Music{fileName, nullptr}); }
void SoundManager::PlayBGMFadeIn(const Clip& clip) {
  if (clip) PlayBGMFadeIn(Music{clip->name(), clip});
}
void SoundManager::PlayBGMFadeIn(const Music& pair) {
  if (!isShuttingDown) Instance()->_PlayBGMFadeIn(pair);
}
void SoundManager::StopBGM() {
  if (!isShuttingDown) Instance()->_bgmInfo.source->stop();
}
void SoundManager::StopBGMFadeOut() {
  if (!isShuttingDown) fade(Instance()->_bgmInfo, FadeMode::FADE_OUT, SoundDefine::BGM_FADE_DURATION);
}
bool SoundManager::IsBGMPlaying() { return !isShuttingDown && Instance()->_bgmInfo.source->isPlaying(); }
void SoundManager::SetBGMVolume(float volume, float duration) {
  if (isShuttingDown) return;
  Instance()->_bgmInfo.volume = volume;
  Instance()->UpdateBGMVolume(volume, duration);
}

// The volume is set before the start, or it would begin with a click.
void SoundManager::_PlayBGM(Music pair, bool fadesIn) {
  if (!pair.Value) pair.Value = find(bgmList, BGM_DIRECTORY, pair.Key);
  // Noted even without a clip, since PerpareBGM compares its id with curBGM when the load ends.
  // Until then the source is left alone, so music that is playing goes on.
  curBGM = pair;
  nextBGM.reset();
  if (!pair.Value) {
    run(PerpareBGM(pair.Key));
    return;
  }
  engine::AudioSource& source = *_bgmInfo.source;
  // The clip must be in place before the volume is set, as UpdateVolume does nothing for a source
  // without one.
  source.clip = pair.Value;
  source.loop = true;
  // NONE matters as well: it cancels a running fade-out, which would otherwise stop the new music
  // when its time is up.
  fade(_bgmInfo, fadesIn ? FadeMode::FADE_IN : FadeMode::NONE, SoundDefine::BGM_FADE_DURATION);
  UpdateBGMVolume(fadesIn ? 0 : _bgmInfo.volume, 0);
  source.play();
}

// With silence the music starts at once. Otherwise it only waits in nextBGM, and FadeAudio starts
// it when the fade-out ends; a further call before that replaces it.
void SoundManager::_PlayBGMFadeIn(const Music& pair) {
  if (!IsBGMPlaying()) return _PlayBGM(pair, true);
  StopBGMFadeOut();
  nextBGM = pair;
}

void SoundManager::onPaused(bool isPaused) {
  resuming.stop();
  // The task stopped above may have been in the middle of its wait, with the source muted. Nothing
  // else would lift that.
  _bgmInfo.source->mute = false;
  if (!isPaused) resuming = run(OnKilnActive());
}

// The device needs a moment after it comes back: in real time, since a paused battle would stay silent.
Task SoundManager::OnKilnActive() {
  // A null clip means that the music is still being loaded; PerpareBGM starts it then.
  if (!curBGM || !curBGM->Value) co_return;
  _bgmInfo.source->mute = true;
  co_await engine::realSeconds(0.1f);
  _bgmInfo.source->mute = false;
  const Music wanted = nextBGM ? *nextBGM : *curBGM;
  _PlayBGMFadeIn(wanted);
}

// --- effects ---

int32_t SoundManager::PlaySE(const std::string& fileName, bool isLoop) {
  // GetSE knows the cache and the client's folder only. An effect from a bundle has to be prepared
  // first, or this gives −1.
  return isShuttingDown ? -1 : PlaySE(Instance()->GetSE(fileName), isLoop);
}
int32_t SoundManager::PlaySE(const Clip& clip, bool isLoop) {
  if (isShuttingDown) return -1;
  const auto& self = Instance();
  return self->play(clip, self->GetAvaibleLayer(clip), isLoop, self->GLOBAL_SE_VOLUME);
}
int32_t SoundManager::PlaySE(const Clip& clip, int32_t layer, float volume) {
  return isShuttingDown ? -1 : Instance()->play(clip, layer, false, volume);
}
int32_t SoundManager::PlaySE(const Clip& clip, float volume) {
  return isShuttingDown ? -1 : PlaySE(clip, Instance()->GetAvaibleLayer(clip), volume);
}

int32_t SoundManager::PlaySEFadeIn(const std::string& fileName, float interval, bool isLoop) {
  if (isShuttingDown) return -1;
  const auto& self = Instance();
  const Clip clip = self->GetSE(fileName);
  // Starts at volume 0, so that nothing is heard before onStep computes the first step of the
  // fade.
  const int32_t layer = self->play(clip, self->GetAvaibleLayer(clip), isLoop, 0);
  if (AudioInfo* info = self->channel(layer)) fade(*info, FadeMode::FADE_IN, interval);
  return layer;
}

void SoundManager::StopSEFadeOut(int32_t layer, float interval) {
  if (isShuttingDown) return;
  if (AudioInfo* info = Instance()->channel(layer)) fade(*info, FadeMode::FADE_OUT, interval);
}
void SoundManager::StopSE(int32_t layer) {
  if (isShuttingDown) return;
  if (AudioInfo* info = Instance()->channel(layer)) info->source->stop();
}
void SoundManager::StopSEAll() {
  for (int32_t layer = 0; layer < SE_LAYER_MAX; ++layer) StopSE(layer);
}
bool SoundManager::IsPlaySE(int32_t layer) {
  const AudioInfo* info = isShuttingDown ? nullptr : Instance()->channel(layer);
  return info && info->source->isPlaying();
}
// Goes straight to the source, without GLOBAL_SE_VOLUME, and lasts until the next start or fade on
// that layer.
void SoundManager::SetSEVolume(int32_t layer, float volume) {
  if (isShuttingDown) return;
  if (AudioInfo* info = Instance()->channel(layer)) info->source->volume = volume;
}

// Gives −1 for a null clip, for one that already sounds on any of the 16 layers, and when no layer
// is free.
int32_t SoundManager::GetAvaibleLayer(const Clip& clip) const {
  const auto isPlaying = [](const AudioInfo& info) { return info.source->isPlaying(); };
  if (!clip || std::ranges::any_of(_seInfoList, [&](const AudioInfo& info) {
        return info.source->clip == clip && isPlaying(info);
      }))
    return -1;
  // One past the last automatic layer: 8 + 1 = 9, so layers 0 to 8 are searched. Layers 9 to 15
  // are reached only by number, as VoiceManager does with 12.
  const auto end = _seInfoList.begin() + SE_AUTO_LAYER_MAX + 1;
  const auto free = std::find_if_not(_seInfoList.begin(), end, isPlaying);
  return free == end ? -1 : static_cast<int32_t>(free - _seInfoList.begin());
}

int32_t SoundManager::play(const Clip& clip, int32_t layer, bool isLoop, float volume) {
  AudioInfo* info = channel(layer);
  if (!info) return -1;
  info->source->clip = clip;
  info->source->loop = isLoop;
  info->source->volume = volume;
  info->source->play();
  return layer;
}

// --- fades and volumes ---

void SoundManager::onStep() {
  if (_instance != this) return;  // a second one, which goes at the end of the frame
  FadeAudio(_bgmInfo, true);
  // Music is updated every frame and so follows GLOBAL_BGM_VOLUME. Effects are touched only during
  // a fade, or the volume given to PlaySE or SetSEVolume would be overwritten.
  for (AudioInfo& info : _seInfoList)
    if (info.fadeMode != FadeMode::NONE) FadeAudio(info, false);
}

void SoundManager::fade(AudioInfo& info, FadeMode mode, float interval) {
  info.fadeMode = mode;
  info.fadeInterval = interval;
  info.fadeStartTime = Engine::get().clock.time();
}

void SoundManager::FadeAudio(AudioInfo& info, bool isBGM) {
  if (!info.source->clip) return;
  const auto elapsed = static_cast<float>(Engine::get().clock.time() - info.fadeStartTime);
  const FadeMode mode = info.fadeMode;
  float volume = info.volume;
  // An interval of 0 fails this test and ends the fade at once, without a division by zero. After
  // 0.25 of 1 second, a fade-in gives 0.25 of the volume and a fade-out 0.75.
  if (mode != FadeMode::NONE && elapsed < info.fadeInterval) {
    const float part = elapsed / info.fadeInterval;
    volume *= mode == FadeMode::FADE_IN ? part : 1 - part;
  } else {
    info.fadeMode = FadeMode::NONE;
  }
  if (mode == FadeMode::FADE_OUT && info.fadeMode == FadeMode::NONE) {
    // Must come before the next music: _PlayBGMFadeIn would find the source still playing and
    // begin another fade-out.
    info.source->stop();
    if (isBGM && nextBGM) _PlayBGMFadeIn(*std::exchange(nextBGM, {}));
    return;  // what has started now has its own volume
  }
  isBGM ? UpdateBGMVolume(volume, 0) : UpdateSEVolume(info, volume, 0);
}

void SoundManager::UpdateBGMVolume(float volume, float duration) {
  UpdateVolume(_bgmInfo, volume, GLOBAL_BGM_VOLUME, BGM_VOLUME_LIMIT, duration);
}

void SoundManager::UpdateSEVolume(AudioInfo& info, float volume, float duration) {
  UpdateVolume(info, volume, GLOBAL_SE_VOLUME, 1, duration);
}

void SoundManager::UpdateVolume(AudioInfo& info, float volume, float globalVolume, float volumeLimit,
                                float duration) {
  if (!info.source->clip) return;
  // Full music at a player's volume of 0.5 gives 1 × 0.5 × 0.25 = 0.125; an effect, whose limit is
  // 1, gives 0.5.
  const float target = volume * globalVolume * volumeLimit;
  if (duration == 0) {
    info.source->volume = target;
    return;
  }
  engine::runValue(info.source, info.source->volume, target, {.seconds = duration},
                   [source = info.source](float value) { source->volume = value; });
}
