// What stands and moves on the war's maps: strongholds, ships, and the small robots that stand for teams.
#pragma once

#include "engine/shapes/Shape.h"
#include "engine/shapes/ShapeMesh.h"

// Its parts that everyone has alike, and those in the colour of whoever owns it.
struct Building {
  std::string name;
  engine::Shape walls, banners;

  // The left half of its texture is white, the right half has the owner's colour.
  engine::MeshPtr mesh() const;
};

Building stronghold(int kind);
Building ship();
Building robot();
Building dot();  // of those that mark a route
