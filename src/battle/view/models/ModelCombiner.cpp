/*
 * Packs the pictures of weapons and of robot parts into two atlases, moves mesh coordinates to
 * match, and merges each robot's parts into one skinned mesh. Prepare collects the views and packs
 * across frames; Combine leads to Process, which takes the pending Joints, makes the materials and
 * merges robot by robot. Joint::finish must have moved the coordinates before Merger copies them.
 * Afterwards the switch methods only exchange materials and layers and leave the meshes alone.
 */
#include "battle/view/models/ModelCombiner.h"

#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "core/Common.h"
#include "core/geometry.h"
#include "engine/core/Engine.h"
#include "engine/draw/pack.h"
#include "engine/view/MeshView.h"
#include "engine/view/SkinView.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>

COMPONENT(ModelCombiner, maxAtlasSize)

using engine::MaterialPtr;
using engine::Mesh;
using engine::MeshPtr;
using engine::TexturePtr;
using engine::Vec2;

namespace {

// Only the first material counts; a view without one, or whose first is null, has no picture and
// stays out of the packing.
TexturePtr textureOf(const engine::SurfaceView& view) {
  return view.materials.empty() || !view.materials[0] ? nullptr : view.materials[0]->texture;
}

MaterialPtr material(const char* name, const TexturePtr& atlas, engine::Color color) {
  auto made = std::make_shared<engine::Material>();
  made->useShader("DoubleSided/Mobile/UnlitWithColor");
  made->name = name;
  made->texture = atlas;
  made->color = color;
  return made;
}

// Into 0 to 1, where 2 becomes 1. Models come from servers, so a coordinate may be anything.
float wrapped(float part) {
  // NaN would pass both comparisons below unchanged, and infinity minus its own ceiling is NaN, so
  // both become 0 here.
  if (!std::isfinite(part)) return 0;
  // 1.25 becomes 0.25 and -0.25 becomes 0.75, while exactly 1 stays 1, so a picture's far edge
  // does not jump to its near one.
  return part > 1 ? part - std::ceil(part) + 1 : part < 0 ? part - std::floor(part) : part;
}
// Stops at the edge where wrapped() repeats: 1.25 becomes 1. Process uses this for weapons and the
// other for robots.
float clamped(float part) { return std::isfinite(part) ? std::clamp(part, 0.0f, 1.0f) : 0; }

// A copy whose coordinates lie in the picture's place within the atlas.
MeshPtr moved(const Mesh& mesh, const engine::Rect& place, float (*into)(float)) {
  auto copy = std::make_shared<Mesh>(mesh);
  std::vector<Vec2> uvs = mesh.uvs();
  // The mesh may bring fewer coordinates than points, or none; the copy has exactly one for each
  // point.
  uvs.resize(mesh.points().size());
  // With a place that starts at x 0.5 and is 0.25 wide, a coordinate of 0.4 lands at 0.6.
  for (Vec2& uv : uvs) uv = {place.x + place.width * into(uv.x), place.y + place.height * into(uv.y)};
  copy->setUvs(std::move(uvs));
  return copy;
}

// Packs the pictures of all views on another thread, then has them show the packed one.
template <class View>
class Joint {
 public:
  explicit Joint(std::vector<Ref<View>> all) : views(std::move(all)) {
    // Pictures are told apart by name. indexOf answers the list's size for an unknown one, so each
    // name enters once, and its index later finds its place in the atlas.
    for (const auto& view : views)
      if (const TexturePtr texture = textureOf(*view); texture && indexOf(texture) == std::ssize(textures_))
        textures_.push_back(texture);
  }

  Task pack(int32_t largestSide) {
    // Leaves packing_ unset, which finish() takes as the sign that there is no atlas.
    if (textures_.empty()) co_return;
    packing_ = engine::packBeside(textures_, largestSide);
    while (!packing_.isDone()) co_await engine::nextFrame();
  }
  // Views that share a mesh go on sharing it; the original belongs to whoever else shows that model. Null
  // when there is no picture.
  TexturePtr finish(float (*into)(float)) {
    // The constructor dereferenced all views, so a null one has gone since then; it is dropped
    // before this loop and the one in Process touch it.
    std::erase(views, nullptr);
    if (!packing_) return nullptr;
    engine::PackedImages packed = packing_.take();
    // The picture is part of the key because one mesh shown with two pictures needs two copies,
    // each with coordinates for its own place.
    std::map<std::pair<MeshPtr, ptrdiff_t>, MeshPtr> copies;
    for (const auto& view : views) {
      const TexturePtr texture = textureOf(*view);
      if (!texture || !view->mesh) continue;
      const ptrdiff_t index = indexOf(texture);
      MeshPtr& copy = copies[{view->mesh, index}];
      if (!copy) copy = moved(*view->mesh, packed.uv(static_cast<size_t>(index)), into);
      view->mesh = copy;
    }
    return engine::Texture::make(std::move(packed.image));
  }

  std::vector<Ref<View>> views;

 private:
  ptrdiff_t indexOf(const TexturePtr& texture) const {
    return std::ranges::find(textures_, texture->name, [](const TexturePtr& known) { return known->name; }) -
           textures_.begin();
  }

  std::vector<TexturePtr> textures_;
  engine::SideWork<engine::PackedImages> packing_;
};

// Several bound meshes as one.
class Merger {
 public:
  explicit Merger(Object& root) : root_(root) {}

  // The view must have a mesh. Each mesh counts its points and bones from 0, so its indices are
  // shifted by what is already merged: after 100 points, corner 5 becomes 105.
  void add(const engine::SkinView& view) {
    const Mesh& mesh = *view.mesh;
    const auto firstPoint = static_cast<uint32_t>(points_.size());
    const auto firstBone = static_cast<uint16_t>(bones_.size());
    const size_t count = mesh.points().size();
    append(points_, mesh.points(), count);
    append(normals_, mesh.normals(), count);
    append(uvs_, mesh.uvs(), count);
    for (const uint32_t corner : mesh.triangles()) triangles_.push_back(firstPoint + corner);

    if (!mesh.isBound()) {  // stands where it is
      // One bone carried by the root stands for the whole part. Its matrix takes points from the
      // part's space into the root's, so the part keeps its place on the robot.
      bones_.push_back({root_.name(), inverse(root_.worldMatrix()) * view.object().worldMatrix()});
      carriers_.push_back(&root_);
      // Growing the list fills only the points just added, each bound fully to the new bone; this
      // relies on earlier meshes having left one weight entry for each point.
      weights_.resize(points_.size(), {{firstBone}, {1}});
      return;
    }
    for (size_t i = 0; i < mesh.bones().size(); ++i) {
      bones_.push_back(mesh.bones()[i]);
      // A bone without an object still takes a null entry, as carriers and bones are matched by
      // index.
      carriers_.push_back(i < view.bones.size() ? view.bones[i] : nullptr);
    }
    for (engine::Weights weights : mesh.weights()) {
      for (uint16_t& bone : weights.bones) bone = static_cast<uint16_t>(bone + firstBone);
      weights_.push_back(weights);
    }
  }

  // Moves the gathered lists out, so a Merger can be finished only once.
  void finish(engine::SkinView& view) {
    view.mesh = std::make_shared<Mesh>();
    view.mesh->name = root_.name();
    view.mesh->setPoints(std::move(points_));
    view.mesh->setNormals(std::move(normals_));
    view.mesh->setUvs(std::move(uvs_));
    view.mesh->setWeights(std::move(weights_));
    view.mesh->setBones(std::move(bones_));
    view.mesh->setTriangles(std::move(triangles_));
    view.bones = std::move(carriers_);
  }

 private:
  // What a mesh lacks is filled in, or all that follows would be shifted.
  template <class T>
  static void append(std::vector<T>& all, const std::vector<T>& more, size_t count) {
    // A list of the wrong length is left out as a whole and replaced by default values, which
    // keeps points, normals and coordinates equally long.
    const size_t before = all.size();
    if (more.size() == count) all.insert(all.end(), more.begin(), more.end());
    all.resize(before + count);
  }

  Object& root_;
  std::vector<engine::Vec3> points_, normals_;
  std::vector<Vec2> uvs_;
  std::vector<uint32_t> triangles_;
  std::vector<engine::Weights> weights_;
  std::vector<engine::Bone> bones_;
  std::vector<Ref<Object>> carriers_;
};

template <class View>
void collect(std::vector<Ref<View>>& views, const Ref<Object>& object) {
  if (const auto view = object ? object->component<View>() : nullptr) views.push_back(view);
}

}  // namespace

Ref<Object> ModelCombiner::unitRoot() { return instance ? &instance->object() : nullptr; }

struct ModelCombiner::Joints {
  Joint<engine::MeshView> weapons;
  Joint<engine::SkinView> robots;
};

// The list is taken by value because the coroutine may still read it after the caller's own list
// has gone.
Task ModelCombiner::Prepare(std::vector<Ref<Unit>> units) {
  if (instance) co_await instance->join(std::move(units));
}

void ModelCombiner::Combine(const std::vector<Ref<Unit>>& units) {
  if (instance) instance->Process(units);
}

Task ModelCombiner::join(std::vector<Ref<Unit>> units) {
  std::vector<Ref<engine::MeshView>> weaponViews;
  std::vector<Ref<engine::SkinView>> partViews;
  for (const auto& unit : units) {
    if (!unit) continue;
    for (const auto& weapon : unit->GetWeapons())
      if (weapon)
        for (const auto& object : weapon->GetObjects()) collect(weaponViews, object);
    for (const auto& object : unit->GetModelParts()) collect(partViews, object);
  }
  joints = std::make_shared<Joints>(Joints{Joint(std::move(weaponViews)), Joint(std::move(partViews))});
  co_await joints->weapons.pack(2048);
  co_await joints->robots.pack(maxAtlasSize);
}

void ModelCombiner::Process(const std::vector<Ref<Unit>>& units) {
  if (!joints) run(join(units));
  const auto joint = std::exchange(joints, nullptr);
  constexpr engine::Color white, grey{130 / 255.0f, 130 / 255.0f, 130 / 255.0f, 0};
  // Both looks share the atlas and differ in name and colour, so changing a look later is just an
  // exchange of materials.
  if (const auto atlas = joint->weapons.finish(clamped))
    weapons = {material("weapon normal", atlas, white), material("weapon complete", atlas, grey)};
  if (const auto atlas = joint->robots.finish(wrapped))
    robots = {material("robot normal", atlas, white), material("robot complete", atlas, grey)};
  // A view without a picture was not packed and its coordinates were not moved, so it keeps its
  // own material.
  for (const auto& view : joint->weapons.views)
    if (textureOf(*view)) view->materials = {weapons.normal};
  // Comes after robots.finish(), since merging copies the coordinates out of the part meshes and
  // replaces the parts.
  for (const auto& unit : units)
    if (unit) CombineRobotPart(*unit);
}

// Units that are still hidden, too.
void ModelCombiner::CombineRobotPart(Unit& unit) const {
  Object& root = unit.object();
  Merger merger(root);
  std::vector<MaterialPtr> shown;
  // Gathered before the root gets its merged view, which would otherwise be among the parts that
  // are destroyed at the end.
  const auto parts = root.componentsInChildren<engine::SkinView>(true);
  for (const auto& part : parts) {
    if (!part->mesh) continue;
    merger.add(*part);
    // The first materials found serve the whole robot if there is no robot atlas.
    if (shown.empty()) shown = part->materials;
  }
  if (parts.empty()) return;
  const auto whole = root.add<engine::SkinView>();
  merger.finish(*whole);
  whole->materials = shown;
  // Each robot starts with its own copy of the material; show() later puts the shared one in its
  // place.
  if (robots.normal) whole->materials = {std::make_shared<engine::Material>(*robots.normal)};
  for (const auto& part : parts) part->object().destroyNow();
}

void ModelCombiner::show(Unit& u, const MaterialPtr& robot, const MaterialPtr& weapon) {
  Common::SetLayer(Common::LAYER_UNIT, u.object(), Common::LAYER_MASK_EFFECT);
  // This is the merged view that CombineRobotPart added to the unit's own object. A null material
  // leaves the present look.
  if (const auto view = u.object().component<engine::SkinView>(); view && robot) view->materials = {robot};
  if (!weapon) return;
  std::vector<Ref<engine::MeshView>> views;
  for (const auto& held : u.GetWeapons())
    if (held)
      for (const auto& object : held->GetObjects()) collect(views, object);
  for (const auto& view : views) view->materials = {weapon};
}

void ModelCombiner::SwitchUnitToNormal(Unit& unit) {
  if (instance) show(unit, instance->robots.normal, instance->weapons.normal);
}

void ModelCombiner::SwitchUnitToComplete(Unit& unit) {
  if (instance) show(unit, instance->robots.complete, instance->weapons.complete);
}

void ModelCombiner::SwitchUnitToFight(Unit& unit) {
  if (!instance) return;
  if (unit.isActed) SwitchUnitToNormal(unit);
  // Set last, because switching to normal puts the unit on LAYER_UNIT.
  Common::SetLayer(Common::LAYER_FIGHT, unit.object(), Common::LAYER_MASK_EFFECT);
}
