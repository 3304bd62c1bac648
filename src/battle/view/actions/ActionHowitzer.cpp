/*
 * Launches shells at tiles and reports each shot through the callback when a leading shell lands.
 * `Fire` adds a shot, `GenEffect` launches from each muzzle at each target, and the shells call
 * `OnBulletHit`. `count` numbers the shots at launch and `landed` numbers them at impact, so
 * `Reset` has to clear both together.
 */
#include "battle/view/actions/ActionHowitzer.h"

#include "battle/combat/DamageArea.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/effects/EffectGrenade.h"
#include "engine/math/angles.h"
#include "wire/master/skills.h"

void ActionHowitzer::Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) {
  // Leaves before anything is counted, so the later steps can rely on an area with tiles.
  if (!da || da->area.empty()) return;
  AttackAction::Fire(idx, std::move(da), std::move(cb));
  ++genNum;
}

void ActionHowitzer::Reset() {
  AttackAction::Reset();
  count = 0;
  landed.clear();
}

// A shot without a projectile, for want of a muzzle, an effect or an enemy, still does its damage.
void ActionHowitzer::GenEffect() {
  bool isLaunched = false;
  for (const auto& muzzle : muzzles()) {
    spawn(dsData->AeffectID, *muzzle);
    // Read before the inner loop, so all shells of the first muzzle that launches are leaders. Two
    // muzzles and three enemies give six shells, three of them leading, one for each enemy.
    const bool isLead = !isLaunched;
    for (TileNode* target : targets()) isLaunched |= launch(*muzzle, *target, isLead);
  }
  // Raised only after the launches, so all shells of one shot carry the same number.
  isLaunched ? void(++count) : ActionCompleted(count);
}

std::vector<TileNode*> ActionHowitzer::targets() const {
  if (!traits.oneForEachEnemy)
    return damageArea->beginNode ? std::vector{damageArea->beginNode.get()} : std::vector<TileNode*>();
  std::vector<TileNode*> enemies;
  for (TileNode* tile : damageArea->area)
    if (tile->unit && tile->unit->side != linkedUnit->side) enemies.push_back(tile);
  return enemies;
}

bool ActionHowitzer::launch(const Object& muzzle, TileNode& target, bool isLead) {
  const auto way = engine::fromAngles(engine::toAngles(muzzle.rotation()) +
                                      engine::Vec3(traits.launchesUp ? -90 : 0, 0, 0));
  const Ref<Object> shot = spawn(dsData->WeffectID, muzzle.position(), way);
  const auto shell = shot ? shot->component<EffectArtilleryBullet>() : nullptr;
  if (!shell) return false;
  // The attack number is stored at launch, so that a shell landing after a new attack has begun is
  // not counted for it.
  const auto hits = [self = Ref<ActionHowitzer>(this), at = Ref<TileNode>(&target), attack = attacks](
                        EffectArtilleryBullet&, int32_t, bool isLeader) {
    if (self && at) self->OnBulletHit(*at, isLeader, attack);
  };
  const engine::Vec3 at = target.object().position();
  const auto index = static_cast<int32_t>(count);
  if (const auto grenade = refCast<EffectGrenade>(shell))
    grenade->Setup(isLead, linkedObjs.front(), at, traits.speed, traits.align, index, hits);
  else
    shell->Setup(isLead, at, traits.speed, traits.align, index, hits);
  return true;
}

// The n-th that lands on a tile belongs to the n-th shot, as a shot may have one for each enemy.
void ActionHowitzer::OnBulletHit(TileNode& target, bool isLead, uint32_t attack) {
  spawn(dsData->DeffectID, target.object());
  if (!isLead || attack != attacks || !onCompleted) return;
  // With two shots at three enemies, the second leader to land on a tile finds 1 here and reports
  // `indexes[1]`, whatever has landed on the other tiles.
  const size_t shot = landed[&target]++;
  if (shot >= indexes.size()) return;
  const int32_t index = indexes[shot];
  // With a shell for each enemy only the tile that was hit is reported, otherwise the whole area.
  const auto hit = traits.oneForEachEnemy ? std::vector{&target} : damageArea->area;
  for (TileNode* tile : hit) onCompleted(tile, index, {}, dsData->DsoundID);
}
