/*
 * Plays and stops music and sounds. A name in "storage" plays one of the game's own pieces through
 * SoundManager; otherwise "path" gives a file for the audioManager. A tag that waits does not call
 * nextOrder itself but hands over goOnAfterSound as a notice, which switches enableNextOrder on
 * and moves the script.
 */
#include "assets/SoundManager.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/script/StatusManager.h"
#include "story/stage/GameSetting.h"
#include "story/tags/operations.h"

namespace Novel::operations {
namespace {

void goOnAfterSound() {
  StatusManager::enableNextOrder = true;
  NovelManager::instance().nextOrder();
}

// A sound by its path. Returns whether the script waits until it is as loud as it gets.
bool play(NovelManager& novel, AbstractComponent& tag, AudioType type, bool goesOn) {
  // When the script is not to go on anyway, there is nothing to wait for, and no notice is set.
  const bool waits = tag.is("wait", "true") && goesOn;
  const Ref<AudioObject> audio = novel.audioManager.getAudio(tag["path"], type);
  audio->time = 0;
  audio->vol = tag.number("vol");
  audio->completeDelegate = waits ? novel.notice(goOnAfterSound) : nullptr;
  audio->setLoop(tag.is("loop", "true"));
  audio->play();
  return waits;
}

std::string pathOf(const AbstractComponent& tag, const char* folder) {
  // storage wins over path; the result is empty when both are.
  return tag["storage"].empty() ? tag["path"] : folder + tag["storage"];
}

void fadeOut(NovelManager& novel, AbstractComponent& tag, const std::string& path, AudioType type) {
  const bool waits = tag.is("wait", "true");
  StatusManager::enableNextOrder = !waits;
  const auto notice = waits ? novel.notice(goOnAfterSound) : nullptr;
  // stopAudio stands first so that it is called even when nothing waits. If it returns false, the
  // script goes on here instead of through the notice.
  if (!novel.audioManager.stopAudio(path, type, tag.number("time"), notice) || !waits) goOnAfterSound();
}

}  // namespace

void playMusic(NovelManager& novel, AbstractComponent& tag) {
  const bool goesOn = tag.is("next", "true");
  StatusManager::enableNextOrder = true;
  // Empty when a file is played by its path.
  StatusManager::currentPlayBgm = tag["storage"];
  if (!tag["storage"].empty())
    SoundManager::PlayBGMFadeIn(tag["storage"]);
  else if (play(novel, tag, AudioType::Bgm, goesOn))
    return;
  // Not reached when play waits, since the notice then calls nextOrder and the script would move
  // twice.
  if (goesOn) novel.nextOrder();
}

void playSound(NovelManager& novel, AbstractComponent& tag) {
  StatusManager::enableNextOrder = true;
  if (!tag["storage"].empty())
    SoundManager::PlaySE(tag["storage"]);
  else if (play(novel, tag, AudioType::Sound, true))
    return;
  novel.nextOrder();
}

void stopMusic(NovelManager& novel, AbstractComponent& tag) {
  StatusManager::currentPlayBgm.clear();
  const std::string path = pathOf(tag, GameSetting::PATH_AUDIO_BGM);
  if (!path.empty()) return fadeOut(novel, tag, path, AudioType::Bgm);
  SoundManager::StopBGMFadeOut();
  StatusManager::enableNextOrder = !tag.is("wait", "true");
  // For the game's music, time only sets how long the script waits; StopBGMFadeOut does not get
  // it.
  StatusManager::enableNextOrder ? novel.nextOrder() : novel.scene->wait(tag.number("time"));
}

void stopSound(NovelManager& novel, AbstractComponent& tag) {
  // An empty path is passed on too, without turning to the game's own sounds as stopMusic does.
  fadeOut(novel, tag, pathOf(tag, GameSetting::PATH_AUDIO_SE), AudioType::Sound);
}

}  // namespace Novel::operations
