// Turns the battle's robots into few draw calls, and shows each as it is: ready, done for this turn, or in a
// fight. All battle models hang below it.
//
// The pictures of all weapons come into one texture, those of all robots into another, and each robot becomes
// a single mesh.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/draw/Material.h"

#include <memory>
#include <vector>

class Unit;

class ModelCombiner : public OnePerScene<ModelCombiner> {
 public:
  static Ref<Object> unitRoot();

  // Once for each battle, when all models are there: their pictures are packed beside the frames, then the
  // models change at once. Without a combiner in the scene these do nothing.
  static Task Prepare(std::vector<Ref<Unit>> units);
  static void Combine(const std::vector<Ref<Unit>>& units);
  static void SwitchUnitToFight(Unit& unit);
  static void SwitchUnitToComplete(Unit& unit);
  static void SwitchUnitToNormal(Unit& unit);

  int32_t maxAtlasSize = 2048;  // of the robots' texture, in texels

  // Null until there is something to show with them.
  const engine::MaterialPtr& weaponMat() const { return weapons.normal; }
  const engine::MaterialPtr& robotMat() const { return robots.normal; }

 private:
  struct Looks {
    engine::MaterialPtr normal, complete;
  };
  struct Joints;
  Task join(std::vector<Ref<Unit>> units);
  void Process(const std::vector<Ref<Unit>>& units);
  void CombineRobotPart(Unit& unit) const;
  static void show(Unit& u, const engine::MaterialPtr& robot, const engine::MaterialPtr& weapon);

  Looks weapons, robots;
  std::shared_ptr<Joints> joints;  // under way
};
