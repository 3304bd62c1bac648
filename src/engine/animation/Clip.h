// An animation clip: how the objects of a subtree change over its length, and which named operations are
// called when.
//
// Much of the game goes on only when those calls come. So whoever depends on them says what a clip without a
// file is to be: a length, and the calls.
//
// `content/clips/<path>.json`:
//   { "length": 1.2, "calls": [{"time": 0.4, "call": "OnHit", "argument": 2}],
//     "tracks": [{"path": "Arm/Hand", "what": "angles", "keys": [[0, 0, 0, 0], [1.2, 0, 90, 0]]},
//                {"path": "Flash", "what": "Widget.color", "keys": [[0, [1, 1, 1, 0]], [0.2, [1, 1, 1, 1]]]}]
//                }
// The position, angles and scale of a child have a time and three numbers for each key, its "alpha" one
// number, "active" a truth value. Anything else is a component's setting, with values as templates give them:
// from one key to the next, numbers run and other values stay.
#pragma once

#include "engine/core/Object.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

struct Clip;
using ClipPtr = std::shared_ptr<const Clip>;

struct Clip {
  struct TimedCall {
    float time = 0;
    std::string operation;
    Json argument = {};
  };
  struct Track {
    enum class What { position, angles, scale, alpha, active, setting };
    std::string path;  // empty: the animated object itself
    What what = What::position;
    std::vector<Vec4> keys = {};  // x is the time
    // Of a setting.
    std::string component = {}, setting = {};
    std::vector<Json> values = {};  // one for each key
  };

  std::string name = {};
  float length = 1;
  std::vector<TimedCall> calls = {};  // in rising order
  std::vector<Track> tracks = {};

  // Read once for all who play it.
  static ClipPtr load(const std::string& path);
  static ClipPtr load(const std::string& path, Clip standIn);
  static Clip parse(const std::string& text);

  // Those after `from` up to `to`; one at the very start comes when `from` is below 0.
  std::vector<const TimedCall*> callsBetween(float from, float to) const;
  void call(Object& object, float from, float to) const;  // makes them
};

template <>
struct Setting<ClipPtr> {
  static void read(ClipPtr& field, const Json& json, const Binder&) { field = Clip::load(json.asText()); }
  static void repoint(ClipPtr&, const Remap&) {}
};

}  // namespace engine
