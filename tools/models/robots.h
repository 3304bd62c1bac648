// The series of robots, and what their parts look like. A new series is a new entry in `series`.
#pragma once

#include "Model.h"

#include <array>
#include <span>

enum class Head { crest, visor, horns, lens };
enum class Back { plain, wings, fins, towers };

struct Series {
  std::string name;
  // In parts of a light robot's measures.
  float bulk, limb, shoulder, chest, waist, head, forearm, shin, foot, pack;
  Head face;
  Back back;
  Color main, second, accent, glow;
};
std::span<const Series> allSeries();

// Body, legs, arms and backpack, in the order of their places.
inline constexpr std::array partNames{"body", "legs", "arms", "backpack"};
std::array<std::vector<Shape>, 4> robotParts(const Series& series);

// All robots have the same joints, since parts of all series are mixed. They rest unturned, the arms hanging.
const Skeleton& robotSkeleton();
inline constexpr const char* packJoint = "Bip01 Spine1";  // carries backpack, boosters and launch tubes
