/*
 * Builds the JSON text of object templates. Each public function starts from a root object, adds
 * components and children to it and returns the result of `write()`. In between, `tree` turns a
 * flat list of joints, given in model space, into nested objects whose places and angles are
 * relative to their parents, and hangs further objects and components on them by joint name.
 * `skin` then puts meshes beside the joints as children of the root. The functions pass everything
 * as arguments and share no state of their own.
 */
#include "templates.h"

#include "engine/json/Json.h"
#include "engine/math/angles.h"
#include "robots.h"

#include <algorithm>
#include <cmath>

using engine::Json;
using engine::Quat;

namespace {

// Rounds to one part in `steps`: 1000 keeps three decimals, 10 keeps one. The sum is done in
// double, so 0.87f becomes 870 / 1000 and is written as 0.87 without the tail a float would bring.
Json numbers(Vec3 value, float steps) {
  const auto rounded = [&](float part) { return std::round(static_cast<double>(part) * steps) / steps; };
  return Json::array({rounded(value.x), rounded(value.y), rounded(value.z)});
}

// Position and angles equal to the default are left out, so an absent entry means zero.
Json object(const std::string& name, Vec3 position = {}, Vec3 angles = {}) {
  Json json = Json::object({{"name", name}});
  if (position != Vec3()) json.set("position", numbers(position, 1000));
  if (angles != Vec3()) json.set("angles", numbers(angles, 10));
  return json;
}

Json component(const std::string& type, std::initializer_list<Json::Member> settings = {}) {
  Json json = Json::object({{"is", type}});
  for (const auto& [name, value] : settings) json.set(name, value);
  return json;
}

// Makes the list on its first use. The list is taken out, extended and put back with `set`, and so
// the entries keep the order of the calls.
void add(Json& object, const char* list, Json entry) {
  Json all = object.find(list) ? object[list] : Json::array();
  all.push(std::move(entry));
  object.set(list, std::move(all));
}

// What hangs on joints besides the joints below them, and their components.
using Additions = std::map<std::string, std::vector<Json>>;

// Joints come in model space and leave relative to their parent. A gun at height 0.96 below a
// carriage at 0.7 that is turned by 90 about y gets the position 0, 0.26, 0 and the angle -90
// about y.
Json tree(const Skeleton& joints, const Joint& joint, const Additions& children,
          const Additions& components) {
  // A joint whose parent is not in the list, such as the root with its empty parent name, is
  // measured from the origin without a turn.
  const auto parent = std::ranges::find(joints, joint.parent, &Joint::name);
  const Quat turned = parent == joints.end() ? Quat() : engine::fromAngles(parent->angles);
  const Vec3 from = parent == joints.end() ? Vec3() : parent->at;
  Vec3 angles = engine::toAngles(inverse(turned) * engine::fromAngles(joint.angles));
  // Brings each angle between -180 and 180: 270 becomes -90, and 359.999 becomes about -0.001,
  // which the next check can then drop as noise.
  for (int i = 0; i < 3; ++i) angles[i] = std::remainder(angles[i], 360.0f);
  if (length(angles) < 0.01f) angles = {};
  Json json = object(joint.name, inverse(turned) * (joint.at - from), angles);
  if (const auto found = components.find(joint.name); found != components.end())
    for (const Json& entry : found->second) add(json, "components", entry);
  // Searches the whole list again for each joint. Names must be unique and parents must not form a
  // loop, or the recursion would not end.
  for (const Joint& below : joints)
    if (below.parent == joint.name) add(json, "children", tree(joints, below, children, components));
  // Additions are written unchanged, so their places must already be relative to the joint. An
  // entry under a name that no joint has is silently passed over.
  if (const auto found = children.find(joint.name); found != children.end())
    for (const Json& entry : found->second) add(json, "children", entry);
  return json;
}

// The joints from the model down to this one.
Skeleton downTo(const std::string& joint) {
  Skeleton joints;
  // Walks up the parents and inserts in front, so the root ends up first, where `tree` is started.
  // The joint must be one of the robot's skeleton.
  for (std::string name = joint; !name.empty(); name = joints.front().parent)
    joints.insert(joints.begin(), *std::ranges::find(robotSkeleton(), name, &Joint::name));
  return joints;
}

Json skin(const std::string& name, const std::string& mesh) {
  Json json = object(name);
  add(json, "components", component("SkinView", {{"mesh", mesh}}));
  return json;
}

// Flames leave them along their forward direction.
Additions boosters() {
  // The nozzles are given in model space, so the place of the joint is taken off them before they
  // hang on it.
  const Vec3 pack = std::ranges::find(robotSkeleton(), packJoint, &Joint::name)->at;
  Additions all;
  for (const auto& [name, side] : {std::pair("fire_boost_00", -1.0f), {"fire_boost_01", 1.0f}})
    all[packJoint].push_back(object(name, Vec3(side * 0.1f, 0.87f, -0.25f) - pack, {115, 0, 0}));
  return all;
}

}  // namespace

std::string robotTemplate() {
  const Vec3 pack = std::ranges::find(robotSkeleton(), packJoint, &Joint::name)->at;
  Additions tubes;
  // Here 01 is on the +x side and 02 on the -x side.
  for (const auto& [name, side] : {std::pair("Weapon_FireBox01", 1.0f), {"Weapon_FireBox02", -1.0f}})
    tubes[packJoint].push_back(object(name, Vec3(side * 0.16f, 1.335f, 0.02f) - pack, {0, 90, 0}));
  Json json = object("Robot_Template");
  add(json, "components", component("Animator"));
  // Both names must match the two children added to the root below.
  add(json, "components",
      component("HumanoidModel", {{"holderTarget", "HolderTarget"}, {"holderPin", "HolderPin"}}));
  add(json, "children", tree(robotSkeleton(), robotSkeleton().front(), tubes, {}));
  add(json, "children", object("HolderTarget", {0, 1.16f, 2}));
  add(json, "children", object("HolderPin", {0, 0, 2}));
  return json.write();
}

std::string partTemplate(const std::string& name, const std::string& mesh, Solid::Detail detail,
                         bool isBackpack) {
  Json json = object(name);
  const bool isWhole = detail == Solid::Detail::full;
  if (isWhole) add(json, "components", component("Animator"));
  // Full detail gets the whole skeleton, a simpler backpack just the chain down to `packJoint`,
  // and other simple parts no joints at all, which is why the list may be empty below.
  const Skeleton joints = isWhole ? robotSkeleton() : isBackpack ? downTo(packJoint) : Skeleton();
  if (!joints.empty())
    add(json, "children", tree(joints, joints.front(), isBackpack ? boosters() : Additions(), {}));
  add(json, "children", skin(name, mesh));
  return json.write();
}

std::string actorTemplate(const std::string& series, const std::string& weapon) {
  Json json = object(series);
  add(json, "components", component("Animator", {{"controller", "animator/Robot_Story"}}));
  const Additions held{{"Bip01 R Hand", {Json::object({{"template", "FBX/Weapon/" + weapon}})}}};
  add(json, "children", tree(robotSkeleton(), robotSkeleton().front(), held, {}));
  for (const char* part : partNames) {
    // Series S and part P give the child S_P with the mesh FBX/RobotPart/S_P_hp.
    const std::string name = series + "_" + part;
    add(json, "children", skin(name, "FBX/RobotPart/" + name + "_hp"));
  }
  return json.write();
}

// Needs a device with a skeleton, as its first and last joints are read.
std::string deviceTemplate(const Device& device, const std::string& mesh) {
  const Json turns =
      component("RotationLimit", {{"axis", numbers({0, 1, 0}, 1)}, {"min", -180}, {"max", 180}});
  // The carriage aims along its -x, so its z axis points sideways and a turn about it raises or
  // lowers the gun.
  const Json tilts = component("RotationLimit", {{"axis", numbers({0, 0, 1}, 1)}, {"min", -40}, {"max", 25}});
  const Additions muzzle{{"Bone003", {object("fire_box01", device.muzzle, {0, 90, 0})}}};
  Json json = object(device.name);
  // These paths repeat the nesting that `tree` makes from the skeleton; renaming a joint means
  // changing them too.
  add(json, "components",
      component(
          "TurretControl",
          {{"trTarget", "Target"}, {"trCarriage", "Bone001/Bone002"}, {"trGun", "Bone001/Bone002/Bone003"}}));
  add(json, "children",
      tree(device.skeleton, device.skeleton.front(), muzzle, {{"Bone002", {turns}}, {"Bone003", {tilts}}}));
  // The last joint is the gun, so the target starts 3 in front of it: at 0, 0.96, 3 for the
  // watchtower.
  add(json, "children", object("Target", device.skeleton.back().at + Vec3(0, 0, 3)));
  add(json, "children", skin("Hull", mesh));
  return json.write();
}

std::string weaponTemplate(const WeaponModel& weapon, const std::string& mesh) {
  Json json = object(weapon.name);
  add(json, "components", component("MeshView", {{"mesh", mesh}}));
  // There are no joints here, so the muzzle is used as it stands, measured from the grip.
  add(json, "children", object("Weapon_FireBox01", weapon.muzzle));
  return json.write();
}

// Whirled up behind a robot that dashes.
std::string dustTemplate() {
  Json json = object("Effect_motion0001_A");
  const Json material = Json::object({{"shader", "Unlit/Transparent"}, {"texture", "FBX/dust"}});
  // Both colours begin with D8C8B0; just their last two digits differ, 8C at the start and 00 at
  // the end.
  add(json, "components",
      component("ParticleSystem", {{"rate", 26},
                                   {"lifetime", Json::array({0.35, 0.7})},
                                   {"speed", Json::array({0.5, 1.2})},
                                   {"size", Json::array({0.12, 0.24})},
                                   {"spread", 40},
                                   {"radius", 0.12},
                                   {"growth", 2.6},
                                   {"gravity", -0.3},
                                   {"startColor", "D8C8B08C"},
                                   {"endColor", "D8C8B000"},
                                   {"materials", Json::array({material})}}));
  add(json, "components", component("Light", {{"color", "9FD8FF"}, {"range", 2}}));
  return json.write();
}
