// A stronghold on the map: its skin and its light show whose it is, and a tap on it opens its panel.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Texture.h"
#include "engine/view/Collider.h"
#include "engine/view/MeshView.h"
#include "war/battlefield/records.h"

class BFFighting;
class BFStrongholdEffect;
class LensFlare;

class BFStronghold : public Component {
 public:
  enum class Type : int32_t { Normal, Base, Fortess };

  int32_t ID = 0;                                    // from 1
  std::vector<engine::TexturePtr> textures, flares;  // by owner

  void Setup(bool preview, const BFStrongholdInfo& info);

  int32_t GetID() const { return ID; }
  int32_t GetOwner() const { return owner; }  // a country, or 0
  Type GetType() const { return type; }
  int32_t GetPKUPoint() const { return PKUPoint; }  // of `maxHP`; −1 in a preview
  const std::string& GetDesc() const { return desc; }
  const std::vector<Ref<BFStronghold>>& GetNeightbours() const { return neightbour; }
  int64_t maxHP = 0;

  void SetOwner(int32_t o, bool isForce);  // forced: nobody is told
  void SetStatus(int32_t pkuPoint);

  // Marked with a ring on the ground.
  void Select();
  void Deselect();
  void ShowEffect();
  void HideEffect();       // though it stays marked
  void SetEnable(bool b);  // can be tapped

  void OnStrongholdOwnerChangedEvent(int32_t areaID, int32_t newOwner);
  void OnStrongholdPointChangedEvent(int32_t areaID, int32_t pkuPoint);

  void onCreated() override;

 private:
  void UpdateOwner(int32_t o);
  void takeAnew();

  int32_t owner = 0;
  Type type{};
  int32_t PKUPoint = -1;
  std::string desc;
  std::vector<Ref<BFStronghold>> neightbour;  // in the order of the table
  bool isSelected = false;
  Ref<BFStrongholdEffect> sEffect;
  Ref<BFFighting> sFighting;
  std::vector<Ref<LensFlare>> lens;
  Ref<engine::MeshView> skin;
  Ref<engine::BoxCollider> collider;
};
