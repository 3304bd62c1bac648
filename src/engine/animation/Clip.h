// An animation clip: how the objects of a subtree move over its length, and which named operations are called
// when.
//
// Much of the game goes on only when those calls come. So whoever depends on them says what a clip without a
// file is to be: a length, and the calls.
//
// `content/clips/<path>.json`:
//   { "length": 1.2, "calls": [{"time": 0.4, "call": "OnHit", "argument": 2}],
//     "tracks": [{"path": "Arm/Hand", "what": "angles", "keys": [[0, 0, 0, 0], [1.2, 0, 90, 0]]}] }
// A track moves the position, angles or scale of a child; each key is a time and three numbers.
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
    enum class What { position, angles, scale };
    std::string path;  // empty: the animated object itself
    What what = What::position;
    std::vector<Vec4> keys;  // x is the time
  };

  std::string name = {};
  float length = 1;
  std::vector<TimedCall> calls = {};  // in rising order
  std::vector<Track> tracks = {};

  static ClipPtr load(const std::string& path);
  static ClipPtr load(const std::string& path, Clip standIn);
  static Clip parse(const std::string& text);

  void pose(Object& object, float time,
            float weight = 1) const;  // at less than 1, on the way from where it stands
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
