/*
 * Dresses a stronghold in its owner's textures and keeps its owner and PKU's points in step with
 * the battlefield's events. Setup() takes the first values; later the owner and point events bring
 * single changes and show them with effects, while takeAnew() replaces the values quietly. Those
 * two events carry an area ID, so their handlers first check that this stronghold is meant.
 */
#include "war/battlefield/map/BFStronghold.h"

#include "assets/SoundManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "engine/ui/Atlas.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/map/BFFighting.h"
#include "war/battlefield/map/BFStrongholdEffect.h"
#include "war/battlefield/map/Battlefield.h"
#include "war/battlefield/map/LensFlare.h"
#include "war/battlefield/map/looks.h"
#include "war/battlefield/map/made.h"

COMPONENT(BFStronghold, ID, textures, flares)

void BFStronghold::onCreated() {
  object().setLayer(Common::LAYER_BATTLEFIELD);
  skin = component<engine::MeshView>();
  lens = object().componentsInChildren<LensFlare>(true);
  collider = component<engine::BoxCollider>();
}

void BFStronghold::Setup(bool preview, const BFStrongholdInfo& info) {
  type = static_cast<Type>(info.type);
  // Has to exist before SetOwner() below, which hands the owner on to it.
  sEffect = BFStrongholdEffect::Create(type, object());
  // A preview hears no events and has no fighting, and its points stay at -1, which the badge
  // takes as nothing to show.
  if (!preview) {
    BattlefieldMain::StrongholdOwnerChangedEvent.add(this, &BFStronghold::OnStrongholdOwnerChangedEvent);
    BattlefieldMain::StrongholdPointChangedEvent.add(this, &BFStronghold::OnStrongholdPointChangedEvent);
    BattlefieldMain::StrongholdInfoReadyEvent.add(this, &BFStronghold::takeAnew);
    PKUPoint = info.PKUPoints;
    sFighting = BFFighting::Create(object(), ID);
  }
  desc = info.desc;
  SetOwner(info.owner, true);
  maxHP = info.maxHP;
  Debug::Log(ID, " area max HP = ", maxHP);
  neightbour = Battlefield::instance->GetStrongholdNeightbours(ID);
}

// After a lost connection the server tells all at once.
void BFStronghold::takeAnew() {
  const BFStrongholdInfo* info = BattlefieldMain::instance->strongholdInfos().find(ID);
  if (!info) return;
  // Set directly and not through SetStatus(), so that catching up does not look like a fight.
  PKUPoint = info->PKUPoints;
  maxHP = info->maxHP;
  SetOwner(info->owner, true);
}

// --- whose it is ---

void BFStronghold::SetOwner(int32_t o, bool isForce) {
  // Either way the effect learns the new owner; unforced, it also plays the burst.
  if (sEffect) isForce ? sEffect->UpdateOwner(o) : sEffect->ShowPopupEffect(o);
  UpdateOwner(o);
}

void BFStronghold::UpdateOwner(int32_t o) {
  owner = o;
  show(*skin, entryOf(textures, o));
  for (const auto& each : lens) show(*each, entryOf(flares, o));
}

void BFStronghold::OnStrongholdOwnerChangedEvent(int32_t areaID, int32_t newOwner) {
  if (areaID != ID) return;
  SetOwner(newOwner, false);
  SoundManager::PlaySE(BattlefieldCommon::SE_STRONGHOLD_STATUS_CHANGE);
}

void BFStronghold::SetStatus(int32_t pkuPoint) {
  // -1 stands for no points, so the last known ones are kept.
  if (pkuPoint == -1) return;
  // Compared before the new value is stored: a report of unchanged points starts no fight effect.
  if (pkuPoint != PKUPoint) sEffect->ShowFightEffect();
  PKUPoint = pkuPoint;
}

void BFStronghold::OnStrongholdPointChangedEvent(int32_t areaID, int32_t pkuPoint) {
  if (areaID == ID) SetStatus(pkuPoint);
}

// --- marks ---

void BFStronghold::Select() {
  // Marking twice does nothing the second time. After HideEffect() the stronghold still counts as
  // selected, so ShowEffect() and not Select() brings the ring back.
  if (!std::exchange(isSelected, true)) ShowEffect();
}
void BFStronghold::Deselect() {
  if (std::exchange(isSelected, false)) HideEffect();
}
void BFStronghold::ShowEffect() {
  if (sEffect) sEffect->ShowStrongholdEffect();
}
void BFStronghold::HideEffect() {
  if (sEffect) sEffect->HideStrongholdEffect();
}
void BFStronghold::SetEnable(bool b) {
  if (collider) collider->setEnabled(b);
}
