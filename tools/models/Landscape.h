// A place at dusk, as screens have it behind them: hills of flat facets, what stands on them, a low sun and a
// few fires.
//
// It is drawn by following the light back from the eye. That takes a while, so the client ships the picture.
#pragma once

#include "Solid.h"
#include "engine/draw/Image.h"

#include <functional>

struct Landscape {
  struct Fire {
    Vec3 at{};
    float strength = 1;
    Vec3 color{1, 0.42f, 0.12f};
  };

  std::function<float(Vec2)> height;  // of the ground at x and z
  std::function<Color(Vec3)> soil;
  std::vector<Shape> things;
  std::vector<Fire> fires;
  float water = -100;  // its level; what lies below is not seen

  // Light as it adds up.
  Vec3 toSun{-0.35f, 0.30f, 0.8f}, sunlight{2.9f, 1.4f, 0.65f}, haze{0.30f, 0.13f, 0.08f};
  float thickness = 0.022f;  // of the haze
  float exposure = 1.25f;

  Vec3 eye{}, target{};
  float view = 46;  // degrees from the lower edge to the upper one
};

engine::Image draw(const Landscape& place, int width, int height);
