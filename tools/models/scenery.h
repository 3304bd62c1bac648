// What the pictures of places share: hills, what grows and lies on them, and a way to put buildings together.
#pragma once

#include "Landscape.h"
#include "colors.h"

Color shade(Color color, float by);
float between(float low, float high, int x, int y);  // by chance, the same for the same `x` and `y`

float hills(Vec2 at);  // from 0 to 4.35
void addPine(std::vector<Shape>& things, Vec3 at, float size, int seed, bool hasSnow);
void addRock(std::vector<Shape>& things, Vec3 at, float size, int seed, Color color = hex(0x6B6A74));

// Where something is built. All places are seen from its middle; the player looks along +z.
struct Site {
  Landscape& place;
  Vec3 middle;

  Shape& block(Vec3 at, Vec3 size, Color color, Vec3 angles = {});
  Shape& round(Vec3 at, Vec3 size, Color color, float top = 1);  // `top`: as wide as this part of its foot
  void windows(Vec3 at, int count, Vec2 size, Color color);      // lit, side by side
  void fire(Vec3 at, float strength, Vec3 color);
};
