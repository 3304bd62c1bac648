// Shows a robot as a model in the garage and wherever else a screen has a place for one.
//
// Screens say which model stands in which slot; each part is a model of its own below `UnitParent`, and they
// all move alike. A drag spins them on their platform. Numbers of slots are those of Common::RobotPart.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"
#include "engine/draw/Material.h"

#include <array>
#include <optional>
#include <string>

namespace engine {
class Camera;
class Collider;
class RigidBody;
}  // namespace engine

class ShowingUnit : public Component {
 public:
  Ref<Object> UnitParent;  // spins, and is what a drag must hit
  Maybe<engine::RigidBody> wheel_1, wheel_2;
  Maybe<Object> camGO;
  Maybe<engine::Camera> m_camera;
  bool blocksTouches = true;  // while a model loads

  // What comes late for a slot that shows something newer is dropped.
  void generateModel(const std::string& category, const std::string& modelName, int32_t type, bool ani,
                     bool isUpdate);
  void showBasicModel();  // placeholders, as for a robot without parts
  void showBasicModel(Common::RobotPart RP);
  // `ani` is the number of the weapon's idle motion.
  void generateWeapon(const std::string& category, const std::string& modelName, int32_t ani, bool isLeft,
                      bool isShield);
  void DestroyWeapon();
  void DistroyChildren();

  void focusModelPart(Common::RobotPart type);  // turns it to the player and darkens the others
  void setColliderActive(bool isActive);
  void resetRoatation();
  void cameraMove(int32_t type);

  void onStep() override;

 private:
  struct Loading;  // for as long as a model loads, however that ends

  static void load(Task task);
  Task creatModel(std::string modelName, int32_t type, bool ani);
  Task creatWeapon(std::string modelName, int32_t ani, bool isLeft, bool isShield);
  static Task setani(Ref<Object> model, int32_t number);
  void SetObject(int32_t type, Ref<Object> part);
  void place(Object& model, const std::string& name);
  void setShader(engine::Material& material) const;
  void spin(float strength);

  std::array<Ref<Object>, 4> parts;  // upper body, lower body, arms, backpack
  Ref<Object> weaponParts_R, weaponParts_L;
  std::array<int32_t, 4> requests{};  // how often each slot was asked for something
  int32_t weaponRequests = 0, loading = 0;
  std::optional<engine::Vec3> standAngles;  // how it stands towards the player
  bool rotationStart = false;
  float timer = 0;
};
