// Plays clips as a set of named states and goes from one to another by itself.
//
// `content/animators/<path>.json` describes a controller:
//   { "start": "idle", "parameters": {"moving": false},
//     "states": { "idle": {"clip": "robots/idle", "loop": true, "next": [{"to": "walk", "when": {"moving":
//     true}}]},
//                 "hit":  {"clip": "robots/hit", "next": [{"to": "idle", "atEnd": true}]} } }
// A state that the controller does not know exists as soon as it is played, with a stand-in clip of its name.
#pragma once

#include "engine/animation/Clip.h"
#include "engine/core/OrderedMap.h"

#include <map>
#include <string>

namespace engine {

class Animator : public Component {
 public:
  std::string controller;  // its path; none: states are made as they are played
  float speed = 1;
  bool realTime = false;

  void play(const std::string& state, float from = 0);  // from a part of its length; also the state it is in
  const std::string& state() const { return state_; }
  // In lengths of the clip since the state began: 1 at its first end, and on from there while it loops.
  float normalizedTime() const;
  bool isOver() const;  // a state that does not loop has reached its end

  void set(const std::string& parameter, Json value);   // a truth value or a number
  const Json& get(const std::string& parameter) const;  // null when nobody has set it
  void trigger(const std::string& parameter) {
    set(parameter, true);
    triggers_.push_back(parameter);
  }

  std::vector<ClipPtr> clips() const;  // of its states, in the controller's order
  void endLoops();                     // every state rests at its end from now on

  void setController(const std::string& path);
  void setClip(const std::string& state, ClipPtr clip,
               bool loop = false);  // takes the place of the controller's

  void onCreated() override;
  void onStep() override;

 private:
  struct Way {
    std::string to;
    bool atEnd = false;
    std::vector<std::pair<std::string, Json>> when;
  };
  struct State {
    ClipPtr clip;
    bool loop = false;
    std::vector<Way> next;
  };
  State& known(const std::string& name);
  bool isOpen(const Way& way) const;
  bool makeCalls(const State& state, float before);

  OrderedMap<std::string, State> states_;
  std::map<std::string, Json> parameters_;
  std::vector<std::string> triggers_;  // used up by the way that they open
  std::string state_;
  float time_ = 0;       // seconds since the state began
  bool fresh_ = false;   // a call at its very start is still due
  uint32_t played_ = 0;  // how often a state began
};

}  // namespace engine
