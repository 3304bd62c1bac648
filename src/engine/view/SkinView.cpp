/*
 * Shows a mesh whose points follow bone objects. onCreated fills in materials and bones that were
 * left empty, and collect works out a matrix for each bone and hands over a posed copy, so the
 * mesh itself stays unposed. The copy is made anew when the mesh's version changes; its points are
 * also set again when a bone's matrix differs.
 */
#include "engine/view/SkinView.h"

namespace engine {

COMPONENT(SkinView, mesh, bones)

namespace {

void gather(Object& object, std::unordered_map<std::string_view, Object*>& byName) {
  byName.emplace(object.name(), &object);
  for (size_t i = 0; i < object.childCount(); ++i) gather(object.child(i), byName);
}

}  // namespace

void SkinView::findBones(Object& skeleton) {
  std::unordered_map<std::string_view, Object*> byName;
  gather(skeleton, byName);
  bones.clear();
  for (const Bone& bone : mesh->bones()) {
    const auto found = byName.find(bone.name);
    bones.push_back(found == byName.end() ? nullptr : found->second);
  }
}

void SkinView::onCreated() {
  if (!mesh) return;
  if (materials.empty()) materials = mesh->materials;
  if (!bones.empty() || mesh->bones().empty()) return;
  // Climbs from the view's own object to the nearest one that finds the mesh's first bone; without
  // one, bones stays empty and the points follow this object.
  Object* skeleton = &object();
  while (skeleton && !skeleton->findNearest(mesh->bones()[0].name)) skeleton = skeleton->parent();
  if (skeleton) findBones(*skeleton);
}

void SkinView::collect(std::vector<Surface>& out) {
  if (!mesh || !mesh->isWhole()) return;
  const Mat4& rest = object().worldMatrix();
  if (!mesh->isBound()) return add(out, *mesh, rest);
  // The points are posed in the world. A mirrored model stays one for the renderer, which shows no backs.
  const Mat4 side = scale(Mat4(1), {determinant(glm::mat3(rest)) < 0 ? -1 : 1, 1, 1});
  std::vector<Mat4> places;
  for (size_t i = 0; i < mesh->bones().size(); ++i) {
    const Object* bone = i < bones.size() ? bones[i].get() : nullptr;
    // side is its own inverse: it mirrors the posed points here, and as the surface's transform it
    // mirrors them back.
    places.push_back(side * (bone ? bone->worldMatrix() * mesh->bones()[i].bindPose : rest));
  }
  const bool isNew = version_ != mesh->version();
  if (isNew) posed_ = std::make_unique<Mesh>(*mesh);
  if (isNew || places != places_) posed_->setPoints(mesh->posed(places));
  version_ = mesh->version();
  places_ = std::move(places);
  add(out, *posed_, side);
}

}  // namespace engine
