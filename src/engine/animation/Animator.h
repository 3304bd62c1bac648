// Plays clips as a set of named states and goes from one to another by itself.
//
// `content/animators/<path>.json` describes a controller:
//   { "start": "idle", "parameters": {"moving": false, "hit": false},
//     "any": [{"to": "hit", "when": {"hit": true}}],
//     "states": { "idle": {"clip": "robots/idle", "loop": true, "next": [{"to": "walk", "when": {"moving":
//     true}}]},
//                 "hit":  {"clip": "robots/hit", "next": [{"to": "idle", "atEnd": true}]} } }
// The ways under "any" lead out of every state but the one to which they go, before a state's own.
// A state that the controller does not know exists as soon as it is played, with a stand-in clip of its name.
//
// Switched off and on again, it begins anew, unless a state was played meanwhile. It steps after all tasks:
// what a clip's call begins is seen by the steps of the next frame.
#pragma once

#include "engine/animation/Puppet.h"
#include "engine/core/OrderedMap.h"

#include <limits>
#include <map>
#include <string>

namespace engine {

class Animator : public Component {
 public:
  static constexpr int lateOrder = std::numeric_limits<int>::min() + 1;  // only timers come before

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
  void onEnabled() override;
  void onDisabled() override { playedBefore_ = played_; }
  void onLateStep() override;

 private:
  struct Plan;  // what the controller's file says, read once for all who follow it
  struct Way;
  struct State {
    ClipPtr clip;
    bool loop = false;
  };
  static std::shared_ptr<const Plan> readPlan(const std::string& path);
  State& known(const std::string& name);
  const Way* openWay() const;
  bool isOpen(const Way& way) const;
  bool makeCalls(const State& state, float before);

  std::shared_ptr<const Plan> plan_;
  OrderedMap<std::string, State> states_;
  std::map<std::string, Json> parameters_;
  std::vector<std::string> triggers_;  // used up by the way that they open
  std::string state_;
  Puppet puppet_;
  float time_ = 0;             // seconds since the state began
  bool fresh_ = false;         // a call at its very start is still due
  uint32_t played_ = 0;        // how often a state began
  uint32_t playedBefore_ = 0;  // it was last switched off; 0: never
};

}  // namespace engine
