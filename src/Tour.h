// Goes through the client as a player would and takes pictures on the way, for machines without a display.
// Without a folder for them it measures instead, and lists the frames that hold up the player.
//
// `content/tour.json` lists the chapters. Each is a file under `content/tour` that begins at home and leads
// back there, but for the last one. A step may do several things, in this order:
//   "await": "path of an object"      until it is on the screen, as whatever is touched or held
//   "open": "a screen", "with": a number
//   "ask": "a text"
//   "team": ["names of its robots"]   with its "number"; without, the first team
//   "quest": id                       fought by the first team, and always with the same luck
//   "turn": "a robot"                 until which the others pass, and which reaches a foe with its "weapon"
//   "story": id
//   "war": region                     whose battlefield opens for a session that the player books
//   "lesson": a step of the tutorial  with which the player begins his next login
//   "luck": what each draw of the battle gives
//   "seed": a number for what the server draws
//   "level": that the player reaches at once
//   "session": the second of the war's session that comes next
//   "away": the minutes that pass for teams on expeditions
//   "banner": "leaders", "enemy" or "retreat", which few battles show
//   "win": the goals met in the battle
//   "lose": 1, the battle as it stands, which can be continued
//   "rest": seconds in which other players act
//   "wait": seconds
//   "maybe": "path of an object"      touched if it is there
//   "touch": "path of an object"      or in a battle [x, y], the tile there
//   "type": "into what was touched"
//   "hold": "path of an object"       let go after the picture
//   "picture": "name"
#pragma once

#include "core/prelude.h"

#include <functional>
#include <string>

namespace engine {
class Display;
}

class Tour : public engine::Tracked {
 public:
  Tour(engine::Display& display, std::string folder, std::function<void(const std::string&)> tellServer)
      : display_(display), folder_(std::move(folder)), tellServer_(std::move(tellServer)) {}
  ~Tour() override = default;

  bool run();  // ends with the first step that fails, says which one it is, and returns false

 private:
  // What a step may do, by its name.
  struct Act {
    const char* name;
    void (*perform)(Tour&, const engine::Json& value, const engine::Json& step);
  };
  static const Act acts[];

  // All of these throw when it cannot be done.
  void play(const std::string& chapter);
  void perform(const engine::Json& step);
  void await(const std::string& path);
  static void open(const std::string& screen, const engine::Json* number);
  void passFrame(float seconds);
  void wait(float seconds, bool isForOthers = false);
  static void sendTeam(int32_t number, const engine::Json& robots);
  void startQuest(int32_t id);
  void awaitTurn(const std::string& robot, int weapon);
  static void showBanner(const std::string& name);
  static void lose();
  void tellStory(const std::string& id);
  void goToWar(int32_t region);
  void beginLesson(int32_t number);
  void order(const char* name, int32_t number);  // to the server
  void tap(const engine::Json& what);
  void press(const engine::Json& what);
  void release();
  void takePicture(const std::string& name);

  engine::Display& display_;
  std::string folder_;
  std::string chapter_, step_;
  int pictures_ = 0;
  std::function<void(const std::string&)> tellServer_;  // an order
};
