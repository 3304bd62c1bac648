/*
 * Sets up the engine on an offscreen display and takes pictures of models with a clear ground. The
 * caller first puts objects into the scene with part, robot, mesh or weapon, then asks for a
 * picture, which aims the camera and calls cutOut. That draws the same view on two grounds, gets
 * the alpha from their difference and shrinks the result to the asked size.
 */
#include "Studio.h"

#include "engine/animation/Animator.h"
#include "engine/math/angles.h"
#include "engine/view/MeshView.h"
#include "engine/view/Screen.h"
#include "engine/view/SkinView.h"
#include "engine/view/Stage.h"

#include <algorithm>
#include <stdexcept>

using namespace engine;

Studio::Studio(const std::string& content, int width, int height)
    : width_(width),
      height_(height),
      display_(Display::Kind::offscreen, width * fineness, height * fineness),
      engine_(content) {
  if (!display_.canDraw()) throw std::runtime_error("there is nothing to draw on");
  module<Screen>().resize(display_.width(), display_.height());
  module<Stage>().showOn(&display_);
  camera_ = Object::make("Camera")->add<Camera>();
  // Without perspective the distance does not change the size, so picture can work with one scale
  // for everything.
  camera_->orthographic = true;
}

Ref<Object> Studio::part(const std::string& name, const std::string& suffix, const std::string& clip,
                         float time) {
  const Ref<Object> part = engine_.templates.instantiate("FBX/RobotPart/" + name + "_hp");
  // Skeleton and animator come from the _hp part in any case; another suffix only changes the
  // mesh. Bones are looked up after the swap, because they belong to the mesh that is now shown.
  if (suffix != "_hp")
    if (const auto view = part->componentInChildren<SkinView>()) {
      view->mesh = loadMesh("FBX/RobotPart/" + name + suffix);
      view->materials = view->mesh->materials;
      view->findBones(*part);
    }
  const auto animator = part->component<Animator>();
  // Stands still, so the pose remains the one asked for.
  animator->speed = 0;
  const ClipPtr pose = Clip::load(clip);
  animator->setClip("pose", pose);
  // The start is given as a share of the clip: a time of 0.5 in a clip of length 2 is 0.25.
  animator->play("pose", time / pose->length);
  return part;
}

Ref<Object> Studio::robot(const Parts& parts, const std::string& suffix, const std::string& clip,
                          float time) {
  const Ref<Object> robot = Object::make("Robot");
  for (const std::string& name : parts)
    part(name, suffix, clip, time)->setParent(robot.get(), Object::Keep::local);
  return robot;
}

Ref<Object> Studio::mesh(const std::string& path) {
  const Ref<Object> object = Object::make(path);
  const auto view = object->add<SkinView>();
  view->mesh = loadMesh(path);
  if (!view->mesh) throw std::runtime_error("there is no mesh " + path);
  view->materials = view->mesh->materials;
  return object;
}

Ref<Object> Studio::weapon(const std::string& name, Object& robot, bool isLeft) {
  // Only the robot's first part is searched, so the part with the arms has to come first in the
  // list. A shield goes to the left forearm whatever isLeft says.
  Object* hand = robot.child(0).findNearest(isLeft ? "Bip01 L Hand" : "Bip01 R Hand");
  if (name.ends_with("shield")) hand = robot.child(0).findNearest("Bip01 L Forearm");
  return engine_.templates.instantiate("FBX/Weapon/" + name, hand);
}

Image Studio::picture(float pitch, float yaw) {
  // The rotation has to be set first, since the points below are measured along the camera's axes.
  camera_->object().setRotation(fromAngles({pitch, yaw, 0}));
  Vec2 low{1e9f, 1e9f}, high = -low;
  // Counts everything in the scene, so anything left standing there makes the model smaller in the
  // picture.
  for (const auto& view : SurfaceView::all()) {
    std::vector<Surface> surfaces;
    view->collect(surfaces);
    for (const Surface& surface : surfaces)
      for (const Vec3& point : surface.mesh->points()) {
        const Vec3 seen = inverse(camera_->object().rotation()) * Vec3(surface.transform * Vec4(point, 1));
        low = glm::min(low, Vec2(seen));
        high = glm::max(high, Vec2(seen));
      }
  }
  // Pixels per unit, by the tighter direction, with 3 percent left free on each side. A model 2
  // wide and 4 high in 200 by 200 pixels gets 0.94 * 50 = 47.
  const float scale = 0.94f * std::min(static_cast<float>(width_) / (high.x - low.x),
                                       static_cast<float>(height_) / (high.y - low.y));
  // The middle was found along the camera's axes and is turned back into the scene.
  return picture(pitch, yaw, scale, camera_->object().rotation() * Vec3((low + high) / 2.0f, 0));
}

Image Studio::picture(float pitch, float yaw, float scale, Vec3 middle) {
  // Half the height of the view in units: 200 pixels at a scale of 50 give 2.
  camera_->size = static_cast<float>(height_) / 2 / scale;
  camera_->object().setRotation(fromAngles({pitch, yaw, 0}));
  camera_->object().setPosition(middle - camera_->object().forward() * 20.0f);
  return cutOut();
}

Image Studio::draw(Color ground) {
  camera_->background = ground;
  // No time passes, so both grounds show the same pose.
  engine_.step(0);
  return display_.read();
}

// What lets a white and a black ground shine through alike is not there.
Image Studio::cutOut() {
  const Image onBlack = draw({0, 0, 0, 1}), onWhite = draw({1, 1, 1, 1});
  Image picture(width_, height_);
  for (int y = 0; y < height_; ++y)
    for (int x = 0; x < width_; ++x) {
      Color sum{0, 0, 0, 0};
      for (int i = 0; i < fineness * fineness; ++i) {
        const int px = x * fineness + i % fineness, py = y * fineness + i / fineness;
        const Color black = onBlack.at(px, py), white = onWhite.at(px, py);
        // On black a texel shows its colour times its alpha; on white the missing part is added.
        // Values of 0.3 and 0.8 thus mean an alpha of 0.5. One channel is enough, as both grounds
        // are grey.
        sum = {sum.r + black.r, sum.g + black.g, sum.b + black.b, sum.a + 1 - (white.g - black.g)};
      }
      if (sum.a > 0.01f)
        picture.set(x, y,
                    {std::min(1.0f, sum.r / sum.a), std::min(1.0f, sum.g / sum.a),
                     std::min(1.0f, sum.b / sum.a), std::min(1.0f, sum.a / (fineness * fineness))});
    }
  return picture;
}
