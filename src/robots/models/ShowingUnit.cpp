/*
 * Puts a robot of four parts and its weapons below UnitParent for viewing, and lets a finger turn
 * it. Parts and weapons load in tasks that may overlap, so each notes a request number at its
 * start and drops its model if that number has changed by the end. Weapons wait until no part is
 * loading, because they hang on the upper body and set the pose of all parts. Apart from this,
 * onStep turns touches into torque on the robot and its wheels.
 */
#include "robots/models/ShowingUnit.h"

#include "assets/AssetBundleManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/persist/ConfigData.h"
#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/text/format.h"
#include "engine/tween/Tweener.h"
#include "engine/view/Camera.h"
#include "engine/view/Collider.h"
#include "engine/view/MeshView.h"
#include "engine/view/RigidBody.h"
#include "engine/view/SkinView.h"
#include "robots/garage/AssemblyPartsAni.h"
#include "robots/models/HumanoidModel.h"
#include "robots/models/ModelCreator.h"
#include "ui/panels/BlockerScripts.h"

COMPONENT(ShowingUnit, UnitParent, wheel_1, wheel_2, camGO, m_camera, blocksTouches)

using engine::Animator;
using engine::SkinView;
using engine::Vec3;

namespace {

// In the order of the part types, which start at 1: type 3 takes the third name.
constexpr std::array placeholders{"r0000_upperbody", "r0000_lowerbody", "r0000_arms", "r0000_back"};

// Each model has materials of its own: others may show the same one in another tint.
template <class View, class F>
void changeMaterials(const Object& model, F&& change) {
  for (const auto& view : model.componentsInChildren<View>(true))
    for (auto& material : view->materials) {
      if (!material) continue;
      material = std::make_shared<engine::Material>(*material);
      change(*material);
    }
}

void hideBoosters(const Object& model) {
  // Two spellings are tried for each number, such as "fire_boost_03" and "fire_boost03". The first
  // number with neither ends the search, so boosters after a gap are not reached.
  for (int32_t i = 0; i <= UnitModel::MAX_FIRE_BOOST_NUM; ++i) {
    const std::string root = std::string(HumanoidModel::BOOST_ROOT) + "/";
    Object* booster = model.find(root + engine::formatText("fire_boost_{0:00}", i));
    if (!booster) booster = model.find(root + engine::formatText("fire_boost{0:00}", i));
    if (!booster) return;
    booster->setActive(false);
  }
}

// Plays the current state again after setting the number, so that parts treated in the same frame
// move in step.
void beginAnew(Animator& animator, int32_t idleNum) {
  animator.set("idleNum", idleNum);
  animator.play(animator.state());
}

}  // namespace

// Touches are let through again and waiting weapons go on also when the viewer goes meanwhile.
struct ShowingUnit::Loading {
  // Notes blocksTouches once: if the viewer's flag changed during a load, showing and hiding the
  // blocker would no longer match.
  Loading(ShowingUnit& viewer, bool isPart) : viewer(&viewer), isPart(isPart), blocks(viewer.blocksTouches) {
    if (isPart) ++viewer.loading;
    if (blocks) BlockerScripts::showBlocker();
  }
  // A copy would lower the count and hide the blocker a second time.
  Loading(const Loading&) = delete;
  ~Loading() {
    if (viewer && isPart) --viewer->loading;
    if (blocks) BlockerScripts::hideBlocker();
  }
  const Ref<ShowingUnit> viewer;
  const bool isPart, blocks;
};

// Not by its object: that would end them when a screen is hidden, and the robot came back without its arms.
void ShowingUnit::load(Task task) { engine::Engine::get().tasks.run(std::move(task)); }

void ShowingUnit::generateModel(const std::string&, const std::string& modelName, int32_t type, bool ani,
                                bool) {
  load(creatModel(modelName, type, ani));
}

void ShowingUnit::showBasicModel() {
  for (int32_t type = 1; type <= 4; ++type) showBasicModel(static_cast<Common::RobotPart>(type));
}

void ShowingUnit::showBasicModel(Common::RobotPart RP) {
  const auto type = static_cast<int32_t>(RP);
  if (type >= 1 && type <= 4) load(creatModel(placeholders[static_cast<size_t>(type - 1)], type, true));
}

// The name is taken by value, since the task outlives the call that started it.
Task ShowingUnit::creatModel(std::string modelName, int32_t type, bool ani) {
  if (type < 1 || type > 4) co_return;
  // A reference, so that after the waits it shows the newest number, while request keeps this
  // task's own. With two loads of arms numbered 1 and 2, the first finds 2 here when it ends and
  // destroys its model, whichever comes first.
  const int32_t& latest = requests[static_cast<size_t>(type - 1)];
  const int32_t request = ++requests[static_cast<size_t>(type - 1)];
  Ref<Object> model;
  {
    const Loading held(*this, true);
    const auto creator = ModelCreator::Create(object(), AssetBundleManager::ASSET_CATEGORY_ROBOT_PART,
                                              modelName + Common::CONST_modelQuality_HP);
    while (!creator->IsDone()) co_await engine::nextFrame();
    if (creator->returnCode() != Common::ERROR_NONE) {
      Debug::Log("modelCreator.returnCode:", creator->returnCode());
      co_await engine::nextFrame();
    }
    model = creator->model();
    // The model is taken over in the line before; the creator lets go of it and gives back its
    // bundle.
    creator->Terminate();
  }
  if (request != latest) {
    if (model) model->destroyNow();
    co_return;
  }
  // After a failed load model is null: the old part still goes and its place stays empty.
  SetObject(type, model);
  resetRoatation();
  if (!model) co_return;
  place(*model, modelName);
  hideBoosters(*model);
  // The change itself is empty; the call is there for the copies of the materials.
  changeMaterials<SkinView>(*model, [](engine::Material&) {});
  model->add<AssemblyPartsAni>();
  const auto animator = model->component<Animator>();
  if (!animator) co_return;
  animator->setController("animator/Robot_Assembly");
  // Goes over all parts, not just the new one, since they must share one pose. With ani they start
  // over together, without it only the number is set.
  for (const auto& part : parts)
    if (const auto moved = part ? part->component<Animator>() : nullptr)
      ani ? beginAnew(*moved, 100) : moved->set("idleNum", 1);
}

void ShowingUnit::place(Object& model, const std::string& name) {
  // The parent comes first, because the local values below are relative to it.
  model.setParent(UnitParent.get());
  model.rename(name);
  model.setLocalPosition({0, 0, 0});
  model.setLocalRotation({});
  model.setLocalScale({1, 1, 1});
  model.setLayer(UnitParent->layer);
}

void ShowingUnit::SetObject(int32_t type, Ref<Object> part) {
  if (type < 1 || type > 4) return;
  Ref<Object>& shown = parts[static_cast<size_t>(type - 1)];
  // The old part is destroyed before the new one takes its place, so a type never shows two.
  if (shown) shown->destroyNow();
  shown = std::move(part);
}

void ShowingUnit::generateWeapon(const std::string&, const std::string& modelName, int32_t ani, bool isLeft,
                                 bool isShield) {
  load(creatWeapon(modelName, ani, isLeft, isShield));
}

// Each part that comes resets the pose of all, so a weapon waits for them.
Task ShowingUnit::creatWeapon(std::string modelName, int32_t ani, bool isLeft, bool isShield) {
  // Read but not raised, so a left and a right weapon can load side by side. DestroyWeapon raises
  // it to call off both.
  const int32_t request = weaponRequests;
  {
    // Not counted as a part: the loop below waits for that count to reach 0 and would otherwise
    // wait for itself.
    const Loading held(*this, false);
    while (loading > 0) co_await engine::nextFrame();
    const auto creator = ModelCreator::Create(object(), AssetBundleManager::ASSET_CATEGORY_WEAPON, modelName);
    while (!creator->IsDone()) co_await engine::nextFrame();
    const Ref<Object> model = creator->model();
    creator->Terminate();
    const char* path = isShield ? HumanoidModel::SHIELD_HOLDER
                       : isLeft ? HumanoidModel::WEAPON_HOLDER_L
                                : HumanoidModel::WEAPON_HOLDER_R;
    // Looked up only now, as the upper body may have been replaced during the load.
    Object* holder = parts[0] ? parts[0]->find(path) : nullptr;
    // Dropped when DestroyWeapon was called meanwhile or there is no upper body to hold it.
    if (model && (request != weaponRequests || !holder)) {
      model->destroyNow();
    } else if (model) {
      (isShield || isLeft ? weaponParts_L : weaponParts_R) = model;
      place(*model, "Weapon Model");
      // place has set the layer and zeroed the local values; keeping these puts the weapon exactly
      // at the holder's origin.
      model->setParent(holder, Object::Keep::local);
      changeMaterials<engine::MeshView>(*model, [&](engine::Material& material) { setShader(material); });
    }
  }
  // A weapon that could not be loaded still brings its pose; only one that was called off does
  // not.
  if (request != weaponRequests) co_return;
  for (const auto& part : parts) {
    const auto animator = part ? part->component<Animator>() : nullptr;
    // Parts already in the wanted pose are left alone, so their motion does not jump.
    if (!animator || animator->get("idleNum") == engine::Json(ani)) continue;
    // Stands only until setani puts in the wanted number at the end of the frame.
    animator->set("idleNum", 100);
    load(setani(part, ani));
  }
}

// At the end of the frame, so that all parts begin together.
Task ShowingUnit::setani(Ref<Object> model, int32_t number) {
  co_await engine::endOfFrame();
  // The part may have been replaced during the wait, hence the check.
  if (const auto animator = model ? model->component<Animator>() : nullptr) beginAnew(*animator, number);
}

void ShowingUnit::DestroyWeapon() {
  // Raised even when no weapon is shown, so that one still loading is dropped on arrival.
  ++weaponRequests;
  for (auto* weapon : {&weaponParts_R, &weaponParts_L}) {
    if (*weapon) (*weapon)->destroyNow();
    *weapon = nullptr;
  }
}

void ShowingUnit::DistroyChildren() {
  // Calls off the parts that are still loading; they would otherwise turn up on the emptied stand.
  for (int32_t& request : requests) ++request;
  DestroyWeapon();
  // The wheel base is a child of the same object but not of the robot, so it stays.
  for (const auto& child : UnitParent->children())
    if (child && child->name() != "garage_WheelBase") child->destroyNow();
  parts = {};
}

void ShowingUnit::setShader(engine::Material& material) const {
  material.useShader(ConfigData::Instance()->Get("[RobotWeaponPreviewShader]"));
}

void ShowingUnit::focusModelPart(Common::RobotPart type) {
  if (Object* stand = UnitParent->parent()) {
    // The stand's first angles are kept and each turn is counted from them. From 30 degrees the
    // backpack gives 210 however often it is chosen, not 210 and then 390.
    if (!standAngles) standAngles = stand->localAngles();
    const float turn = type == Common::RobotPart::Backpack ? 180.0f : 0.0f;
    stand->setLocalAngles(*standAngles + Vec3(0, turn, 0));
  }
  const auto chosen = static_cast<int32_t>(type);
  for (int32_t i = 1; i <= 4; ++i) {
    const Ref<Object>& part = parts[static_cast<size_t>(i - 1)];
    if (!part) continue;
    // A choice outside 1 to 4 lights every part. Choosing 3 gives part 3 the default colour and
    // dims 1, 2 and 4.
    const bool isLit = chosen == i || chosen < 1 || chosen > 4;
    changeMaterials<SkinView>(*part, [&](engine::Material& material) {
      setShader(material);
      // With None the shader is still set, but the colours are not touched.
      if (type != Common::RobotPart::None)
        material.color = isLit ? engine::Color() : engine::Color{0.2f, 0.2f, 0.2f, 1};
    });
  }
}

void ShowingUnit::setColliderActive(bool isActive) {
  if (const auto collider = UnitParent->component<engine::Collider>()) collider->setEnabled(isActive);
}

void ShowingUnit::resetRoatation() { UnitParent->setLocalRotation({}); }

void ShowingUnit::cameraMove(int32_t type) {
  if (!camGO || (type != 1 && type != 2)) return;
  auto tween = camGO->component<engine::TweenPosition>();
  if (!tween) tween = camGO->add<engine::TweenPosition>();
  // Starts from where the camera is now, so a move that cuts off another goes on without a jump.
  tween->from = camGO->localPosition();
  tween->to = type == 1 ? Vec3(-3.64f, -0.9f, -4.5f) : Vec3(-4.81f, -0.9f, -4.0f);
  tween->duration = 1;
  tween->curve = engine::Ease::quadInOut;
  tween->restart(true);
}

// The wheels below turn against the model.
void ShowingUnit::spin(float strength) {
  // The signs differ on purpose: a strength of 2 gives the body -30 and each wheel 20.
  if (const auto body = UnitParent->component<engine::RigidBody>()) body->addTorque({0, -15 * strength, 0});
  for (const auto& wheel : {wheel_1, wheel_2})
    if (wheel) wheel->addTorque({0, 10 * strength, 0});
}

void ShowingUnit::onStep() {
  constexpr float perPixel = 0.1f, shortest = 0.1f;
  const auto body = UnitParent->component<engine::RigidBody>();
  const auto& touches = engine::module<engine::Input>().touches();
  if (!touches.empty() && m_camera) {
    const engine::Touch& touch = touches.front();
    // Sideways movement alone counts: 20 pixels to the right give 2.
    const float moved = touch.delta.x * perPixel;
    if (touch.phase == engine::Touch::began) {
      const auto hits = engine::castRay(m_camera->rayThrough(touch.position));
      // Only the first hit counts, so another collider before the robot's keeps the turn from
      // starting.
      if (!hits.empty() && hits[0].collider->object().isWithin(*UnitParent)) {
        rotationStart = true;
        // A new touch stops whatever spin is left from the last one.
        for (const auto& turning : {body, Ref<engine::RigidBody>(wheel_1), Ref<engine::RigidBody>(wheel_2)})
          if (turning) turning->angularVelocity = {0, 0, 0};
      }
    } else if (touch.phase == engine::Touch::ended) {
      // The last movement gives a final push, also after a swipe too short for the branch below.
      if (rotationStart) spin(moved);
      rotationStart = false;
      timer = 0;
    } else if (rotationStart) {
      timer += engine::Engine::get().clock.delta();
      // Pushes begin only after a tenth of a second: with frames of 0.04 seconds the timer reads
      // 0.04, 0.08 and 0.12, so the third is the first to turn the robot.
      if (timer > shortest) spin(moved);
    }
  }
  // Runs without a touch too and lets the spin die away: a speed of 10 becomes 9, then 8.1. The
  // loss is per step, not per second, so it depends on the step rate.
  for (const auto& turning : {body, Ref<engine::RigidBody>(wheel_1), Ref<engine::RigidBody>(wheel_2)})
    if (turning) turning->angularVelocity *= 0.9f;
}
