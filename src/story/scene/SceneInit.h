// The scene in which stories are told. It begins one, types its texts, and knows what a tap means.
//
// A story prepares its pictures and sounds before it shows them; until then, or until the script first rests,
// the loading cover stays.
#pragma once

#include "core/prelude.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"
#include "story/scene/CanvasLog.h"
#include "story/stage/GameView.h"
#include "ui/scenes/GameManager.h"

#include <string>
#include <vector>

class SceneInit : public Component {
 public:
  using Names = std::vector<std::string>;
  using Action = std::function<void()>;

  static void reload();  // begins anew, with what StatusManager says comes next

  Maybe<engine::Camera> camera;  // that sees the stage
  Maybe<Novel::CanvasLog> log;
  Novel::GameView gameView;

  // The page. A text is typed, and the script goes on at its end.
  float messageSpeed = 0.01f;  // seconds for each letter
  std::string currentMessage, intactMsg, messageForSaveTitle;
  void startShowMessage(const std::string& message);
  void finishText();           // at once
  void finishPage();           // the same, up to where the script rests
  void clearCurrentMessage();  // it goes to the log
  void resetSpeed();
  void closeWindow(float seconds);  // by the player: the next tap opens it again

  void wait(float seconds);                                              // until the script goes on
  void startAnimationWait(Ref<engine::Animator> player, Action notice);  // until it has come to its end
  void startSkip();
  void stopSkip();
  void startAuto(float seconds);
  void stopAuto();

  // Fetch what the script is about to show or play, and then go on.
  void PerpareImage(const Names& names) { PerpareImage(names, {}); }
  void PerpareImage(const Names& names, Action then);
  void PerpareAudio(const Names& names);
  void PerpareAudioSE(const Names& names);
  void liftCover();
  bool isSeen() const { return !isCovered; }

  void onFirstActive() override;
  void onStep() override;
  void onDestroyed() override;

 private:
  Task type(std::string message);
  Task waitFor(float seconds, Action then);
  Task waitForEnd(Ref<engine::Animator> player, Action then);
  Task Loop(float interval);
  void onSceneChanged(GameManager::Scenes from, GameManager::Scenes to);
  void begin();
  void endTyping();
  void tap(const engine::Touch& touch);
  std::string areaAt(engine::Vec2 pixel) const;  // the name of the object on top; empty when there is none
  void block();
  void fetchSounds(const Names& names, void (*fetch)(const Names& names, Action then));
  void prepared();

  bool isOnTheWay = false, hasBegun = false;
  bool ImagePreparing = false, AudioPreparing = false, isCovered = true;
  int perparedCount = 0, totalPerpare = 0;
  Action afterPreparation;
  engine::Running typing, loop;
};
