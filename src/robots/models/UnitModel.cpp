/*
 * Puts together what a battle unit shows: meshes stitched to the joints of an avatar, a flat
 * shadow, dust with a light, and booster flames. The shadow is made when the unit first becomes
 * active, while the rest waits for a call. SetupEngineEffect and SetupDustEffect fill the fields
 * that ShowEngineEffect later switches, so they have to run before it. The virtual methods here do
 * little or nothing and leave the work to the derived kinds.
 */
#include "robots/models/UnitModel.h"

#include "assets/effects/EffectManager.h"
#include "core/Common.h"
#include "core/geometry.h"
#include "engine/core/Engine.h"
#include "engine/text/format.h"
#include "engine/text/text.h"
#include "engine/view/Light.h"
#include "engine/view/MeshView.h"
#include "engine/view/ParticleSystem.h"
#include "engine/view/SkinView.h"
#include "robots/models/EffectEngineBoost.h"
#include "robots/models/UI3DImageCombiner.h"

COMPONENT(UnitModel)

void UnitModel::UpdateModel(Ref<Object>, int32_t, const std::string&) {}
void UnitModel::SetupForPreview() {}
void UnitModel::UpdateHolderPos(engine::Vec3) {}

void UnitModel::EquipWeapon(Object& weaponGO, bool, bool) {
  weaponGO.setLocalPosition({0, 0, 0});
  weaponGO.setLocalRotation({});
  weaponGO.setLayer(Common::LAYER_UNIT);
}

void UnitModel::ClearObjectList(std::vector<Ref<Object>>& objs) {
  for (const auto& object : objs)
    if (object) object->destroyNow();
  objs.clear();
}

// Units are hidden until they arrive, so all searches include what is switched off.
void UnitModel::Stitch(Object& srcPart, Object& tgtAvatar, std::vector<Ref<Object>>& objs) {
  // The old objects go first, so a part without skinned meshes leaves the list empty.
  ClearObjectList(objs);
  for (const auto& source : srcPart.componentsInChildren<engine::SkinView>(true)) {
    if (!source->mesh) continue;
    const Object& from = source->object();
    const Ref<Object> stitched = Object::make(from.name(), &tgtAvatar);
    stitched->setLocalPosition(from.localPosition());
    stitched->setLocalRotation(from.localRotation());
    stitched->setLocalScale(from.localScale());
    stitched->layer = tgtAvatar.layer;
    const auto view = stitched->add<engine::SkinView>();
    view->mesh = source->mesh;
    view->materials = source->materials;
    // The mesh and materials are shared with the part, but the bones are looked up below the
    // avatar, so its joints move the mesh from now on.
    view->findBones(tgtAvatar);
    objs.push_back(stitched);
  }
}

void UnitModel::SetupShadow() {
  shadowGO = Object::make("Shadow", &object());
  shadowGO->layer = Common::LAYER_UNIT;
  // A mesh of its own, because ApplyImage overwrites the texture coordinates of whatever mesh it
  // is given.
  const auto mesh = std::make_shared<engine::Mesh>();
  mesh->name = "ScriptedMesh";
  mesh->setPoints({{0.5f, 0, -0.5f}, {-0.5f, 0, -0.5f}, {0.5f, 0, 0.5f}, {-0.5f, 0, 0.5f}});
  // Both triangles wind the same way round, so the whole quad faces one side. The points come edge
  // by edge, as ApplyImage expects them.
  mesh->setTriangles({0, 1, 2, 3, 2, 1});
  mesh->computeNormals();
  shadowGO->add<engine::MeshView>()->mesh = mesh;
  UI3DImageCombiner::ApplyImage(*shadowGO, "blob_shadow");
  shadowGO->setLocalPosition({0, 0.1f, 0});
  ShowShadow(true);
}

void UnitModel::ShowShadow(bool isShow) {
  if (shadowGO) shadowGO->setActive(isShow);
}

void UnitModel::SetupDustEffect() {
  const Ref<Object> dust = engine::Engine::get().templates.instantiate(
      "Effects/contents/Effect_motion0001_A/Effect_motion0001_A", &object());
  dust->setLocalAngles({0, 180, 0});
  dust->setLocalPosition({0, 0, 0.05f});
  engineDustEffect = dust->componentInChildren<engine::ParticleSystem>(true);
  engineLightEffect = dust->componentInChildren<engine::Light>(true);
}

void UnitModel::SetupEngineEffect(Object& srcPart, const std::string& boostID) {
  SetupDustEffect();
  const std::string path = GetBoostRootPath();
  boostRoot = object().find(path);
  // The same path is used twice: in the model for the joint that will carry the flames, and in the
  // part for the places where they belong.
  Object* boosters = boostRoot ? srcPart.find(path) : nullptr;
  if (!boosters) return;
  // Runs from "fire_boost_00" to "fire_boost_10", both included. Numbers may be missing in
  // between, so a gap is skipped and does not end the search.
  for (int32_t i = 0; i <= MAX_FIRE_BOOST_NUM; ++i) {
    const std::string name = engine::formatText("fire_boost_{0:00}", i);
    const Object* found = boosters->find(name);
    if (!found) continue;
    const Ref<Object> anchor = Object::make(name, boostRoot.get());
    anchor->setLocalPosition(found->localPosition());
    anchor->setLocalRotation(found->localRotation());
    anchor->setLocalScale(found->localScale());
    // A blank ID still leaves the anchors in place, only without flames.
    if (engine::trim(boostID).empty()) continue;
    const Ref<Object> flame =
        EffectManager::Spawn(boostID, object().position(), object().rotation(), nullptr);
    if (!flame) continue;
    flame->setParent(anchor.get());
    // Reset after the change of parent: the flame was spawned at the unit's position and has to
    // end up exactly on its anchor, with the anchor's direction and size.
    flame->setLocalScale({1, 1, 1});
    flame->setLocalRotation({});
    flame->setLocalPosition({0, 0, 0});
    if (const auto boost = flame->component<EffectEngineBoost>()) engineBoostEffects.push_back(boost);
  }
  // Everything starts switched off until ShowEngineEffect(true) is called.
  ShowEngineEffect(false);
}

void UnitModel::ShowEngineEffect(bool isShow) {
  if (engineDustEffect) engineDustEffect->emits = isShow;
  if (engineLightEffect) engineLightEffect->setEnabled(isShow);
  if (!boostRoot) return;
  for (const auto& boost : engineBoostEffects)
    if (boost) boost->Show(isShow);
}
