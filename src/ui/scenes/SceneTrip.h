// A way that leads through other scenes and back home: a story is told, then its screen opens again.
//
//   SceneTrip::begin({.through = {Scenes::Novel, Scenes::EMPTY}, .home = [] { reopen(); }});
//   StoryRequests::ShowStory(id, [] { GameManager::ChangeScene(Scenes::Home); });
//
// The screen that sets out goes with its scene, so nothing here may need it. There is one trip at a time: a
// new one replaces it, and a logout, or a scene that is not on the way, ends it.
#pragma once

#include "ui/scenes/GameManager.h"

#include <functional>
#include <vector>

struct SceneTrip {
  using Scenes = GameManager::Scenes;

  std::vector<Scenes> through;            // the scenes on the way, in any order and number
  std::function<void()> empty{}, home{};  // what to do on arrival in the empty scene, and at the end

  static void begin(SceneTrip trip);
  static void end();
  static void arrive(Scenes scene);  // told by the GameManager, after everybody else
};
