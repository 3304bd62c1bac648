// A zone of the nation war: where its strongholds stand, as the server's table has them, and its land.
#pragma once

#include "engine/json/Json.h"
#include "engine/math/vector.h"

#include <string>
#include <vector>

struct Stronghold {
  engine::Vec2 at;  // x and z
  int kind = 0;     // tower, base, fortress
  int owner = 0;    // nobody, PKU, USH
  std::vector<size_t> routes;
};

struct Zone {
  std::string scene;
  engine::Vec2 chance{0, 0};    // moves the pattern that its hills are made of
  float hills = 3, valley = 0;  // how high they are, and how much of them lies below the routes
  bool isWet = false;           // then what lies below is water
  std::vector<Stronghold> strongholds{};

  void take(const engine::Json& table, int layout);
  // How far a place is from all that must stay free of hills.
  float clearance(engine::Vec2 at) const;
  float height(engine::Vec2 at) const;
  engine::Vec3 slope(engine::Vec2 at) const;  // the hill's normal, without its small unevenness
};
