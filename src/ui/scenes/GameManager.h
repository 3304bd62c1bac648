// The only way from scene to scene. Features ask for one; the change happens over the next frames.
//
//   GameManager::ChangeScene(GameManager::Scenes::Home);
//   GameManager::OnScenceChanged.add(this, &Panel::onScene);  // the previous scene and the present one
//
// What is asked for while a scene loads comes after it. The common scene brings the manager, which stays for
// the whole run; the title follows by itself.
#pragma once

#include "core/async/Registered.h"

class GameManager : public Registered<GameManager> {
 public:
  enum class Scenes : int32_t {
    None = -1,
    Title = 0,
    Perpare = 1,
    Home = 2,
    Battle = 3,
    Replay = 4,
    Novel = 5,
    Result = 6,
    Tutorial = 7,
    Battlefield = 8,
    Openning = 9,
    EMPTY = 10,
    SyncBattle = 11
  };

  static Ref<GameManager> Instance() { return obtain(); }

  static void ChangeScene(Scenes newScene);
  static void BackToPastScene();
  static Scenes CurrentScene() { return _instance ? _instance->_nowScene : Scenes::None; }
  static Scenes PastScene() { return _instance ? _instance->_lastScene : Scenes::None; }
  static Scenes NextScene() { return _nextScene; }
  static bool isThere(Scenes scene);  // some have no file yet: who asks for one of those stays where he is

  static inline Event<Scenes> OnLeaving;  // for which scene, before anything of that is there
  static inline Event<Scenes, Scenes> OnScenceChanged;

  Maybe<Object> FrameObj;  // lies over all scenes but the stories

  void onCreated() override;
  void onFirstActive() override { _start = true; }
  void onStep() override;

 private:
  void onRegistered() override;
  Task load(Scenes scene);
  void showFrame(bool shown);

  static inline Scenes _nextScene = Scenes::Title;
  Scenes _nowScene = Scenes::None, _lastScene = Scenes::None;
  bool _start = false;
  bool isLoadingNextScene = false;
};
