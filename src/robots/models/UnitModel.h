// The model of a battle unit: the parts it is put together from, its shadow, its boosters.
//
// The unit's own component stands on the same object. Humanoids, turrets and vehicles each have their kind. A
// part is stitched on: its meshes move to the model, whose joints then carry them instead of the part's own.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <string>
#include <vector>

class EffectEngineBoost;
namespace engine {
class Light;
class ParticleSystem;
}  // namespace engine

class UnitModel : public Component {
 public:
  static constexpr int32_t MAX_FIRE_BOOST_NUM = 10;  // the last number of a booster

  virtual std::vector<Ref<Object>> GetAllParts() const { return {}; }  // what carries its meshes
  virtual void UpdateModel(Ref<Object> part, int32_t type,
                           const std::string& boostID);  // one that has loaded
  virtual void SetupForPreview();
  virtual void EquipWeapon(Object& weaponGO, bool isLeft, bool isShield);
  virtual void UpdateHolderPos(engine::Vec3 tgtPos);  // aims there
  virtual std::string GetBoostRootPath() const { return {}; }

  // Replaces the objects of the list by the meshes of `srcPart`, carried by the joints of `tgtAvatar`.
  static void Stitch(Object& srcPart, Object& tgtAvatar, std::vector<Ref<Object>>& objs);
  static void ClearObjectList(std::vector<Ref<Object>>& objs);

  void SetupEngineEffect(Object& srcPart, const std::string& boostID);  // boosters where the part has them
  void SetupDustEffect();                                               // one more each time
  void ShowEngineEffect(bool isShow);
  void ShowShadow(bool isShow);

  void onFirstActive() override { SetupShadow(); }

 protected:
  void SetupShadow();

 private:
  Ref<Object> boostRoot, shadowGO;
  Ref<engine::ParticleSystem> engineDustEffect;
  Ref<engine::Light> engineLightEffect;
  std::vector<Ref<EffectEngineBoost>> engineBoostEffects;
};
