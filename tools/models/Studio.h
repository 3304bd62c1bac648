// Takes pictures of models with the engine, as the client shows them.
#pragma once

#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/view/Camera.h"

#include <array>
#include <string>

class Studio {
 public:
  // Its pictures are this large, on a clear ground.
  Studio(const std::string& content, int width, int height);

  using Parts = std::array<std::string, 4>;
  // Standing, or as a clip has it at that time. With the suffix "_lp" as battles show them.
  engine::Ref<engine::Object> robot(const Parts& parts, const std::string& suffix = "_hp",
                                    const std::string& clip = "robotanim/garage0001_L", float time = 0);
  engine::Ref<engine::Object> part(const std::string& name, const std::string& suffix,
                                   const std::string& clip, float time);
  engine::Ref<engine::Object> mesh(const std::string& path);  // as it rests
  engine::Ref<engine::Object> weapon(const std::string& name, engine::Object& robot, bool isLeft);

  // All that stands there, as large as fits; `pitch` and `yaw` say from where.
  engine::Image picture(float pitch, float yaw);
  // With so many pixels for each unit of length.
  engine::Image picture(float pitch, float yaw, float scale, engine::Vec3 middle);

 private:
  engine::Image draw(engine::Color ground);
  engine::Image cutOut();

  static constexpr int fineness = 2;
  int width_, height_;
  engine::Display display_;
  engine::Engine engine_;
  engine::Ref<engine::Camera> camera_;
};
