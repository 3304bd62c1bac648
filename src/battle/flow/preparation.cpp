// What a battle will show and play: the battle queues a step for each, and goes on when all are there.
#include "assets/AssetBundleCacher.h"
#include "assets/effects/EffectManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/draw/shaders.h"
#include "engine/text/text.h"
#include "robots/models/UnitModel.h"
#include "wire/battle/battle.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"

using Resources = BattleResourceManager;

namespace {

// These are prepared for every battle, whoever takes part in it.
constexpr const char* effects[] = {
    "Down_001",           "Effect_shield",           "Effect_teleport_start",     "Effect_teleport_end",
    "effect_00drop_item", "effect_00drop_item_blue", "effect_00drop_item_silver", "effect_appear",
    "effect_arrived_red", "effect_arrived_green"};

// The tables write "0" as well as an empty text for "none".
bool isNamed(const std::string& id) { return !id.empty() && id != "0"; }

}  // namespace

// The single steps are asked for first, and PrepareAssets comes after them with what is to follow.
// A new resource therefore belongs above that call.
void BattleBase::PrepareResource() {
  Resources::PrepareMap(mapDirection, mapDefine);
  PrepareUnits(unitDatas);
  if (mNeedPrepareBGM.empty()) mNeedPrepareBGM = DefaultBGM();
  Debug::Log("PrepareResource BGM:", mNeedPrepareBGM);
  Resources::PrepareBGM(mNeedPrepareBGM);
  PreparePilotResources();
  for (const char* effect : effects) Resources::PrepareEffect(effect);
  engine::warmUpShaders();
  // The callback uses this battle, which may be gone by the time it is called, hence whileAlive.
  Resources::PrepareAssets(whileAlive([this] { run(joinPictures()); }));
  Debug::Log("PrepareResource");
}

// Runs once the assets are there. The atlas and the models are made one after the other, and
// OnAssetsPrepared is called only when both are done.
Task BattleBase::joinPictures() {
  co_await Resources::GeneratePilotIconAtlas();
  co_await ModelCombiner::Prepare(everybody());
  OnAssetsPrepared();
}

void BattleBase::PrepareEffect_ext(std::function<void()> cb) {
  constexpr const char* category = EffectManager::ASSET_CATEGORY;
  const auto& links = AssetBundleManager::Instance()->GetLinks(category);
  // Without links no load would ever count down to zero, so the callback is called at once.
  if (links.empty()) return cb();
  // The counter is shared, as it must outlive this call and be the same for all copies of the
  // callback. With three links, the third load to report brings it to 0 and calls cb.
  const auto left = std::make_shared<size_t>(links.size());
  const auto loaded = [left, cb = std::move(cb)](const TemplatePtr&) {
    if (--*left == 0) cb();
  };
  // The loop goes over a copy, so it stays valid even if the list changes while loads are being
  // started.
  for (const auto& link : std::vector(links))
    AssetBundleCacher::Instance()->PrepareResource<TemplatePtr>(category, link.name, loaded, "battle");
}

void BattleBase::PreparePilotResources() {
  const auto pilots = DataManager::instance()->GetPilotDataList();
  for (const auto& unit : unitDatas) {
    const auto row = pilots.first(&PilotDSData::ID, unit->pilot_ID);
    if (!row) continue;
    Resources::PreparePilotIcon(unit->pilot_ID, row->PinName);
    Resources::PreparePilotImage(unit->pilot_ID, row->PinName);
    if (!engine::trim(row->PinName02).empty()) Resources::PreparePilotImage2(unit->pilot_ID, row->PinName02);

    // Without a CVID the rest is skipped, BattleVoice included.
    if (row->CVID.empty()) continue;
    Resources::PreparePilotCV(row->CVID + "_007");  // his ultimate
    Resources::PreparePilotCV(row->CVID + "_008");  // his retreat
    // Either leader may be missing. This line is loaded only for a pilot whose unit leads a side.
    for (const auto& leader : {playerLeader, enemyLeader})
      if (leader && leader->uid == unit->battleUnitID) Resources::PreparePilotCV(row->CVID + "_005");
    if (!row->BattleVoice.empty()) Resources::PreparePilotCV(row->BattleVoice);
  }
}

// `type`: 1 to 4 for the parts of a humanoid, 0 for the only one of a turret or vehicle.
void BattleBase::PrepareRobotPart(int32_t partID, UnitModel& model, int32_t type) {
  const auto row = DataManager::instance()->GetRobotPartDataList().first(&RobotPartsDSData::ID, partID);
  if (!row) return;
  if (type == Common::RobotPart::Backpack && !engine::trim(row->BoostID).empty())
    Resources::PrepareEffect(row->BoostID);
  // Only parts of humanoids have the suffix for model quality; a turret or vehicle uses its
  // model's ID as it is.
  const std::string quality = type == 0 ? "" : Common::CONST_modelQuality_LP;
  Resources::PrepareRobotPart(row->Model3DID + quality, model, type, row->BoostID);
  // A humanoid passes here once for each part, so the icon is asked for with part 1 only, or with
  // the single part of type 0.
  if (type <= 1) Resources::PrepareRobotIcon(row->GroupName);
}

void BattleBase::PrepareWeapon(int32_t index, int32_t weaponID, Unit& unit) {
  const auto row = DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID, weaponID);
  if (!row) return Debug::LogError("PrepareWeapon WeaponDSData not found!!! ");
  const Ref<Weapon> weapon = unit.EquipWeapon(index);
  if (!weapon) return;
  UnitModel& model = *unit.unitModel;

  // The weapon still gets an object, though an empty one, so that weapon and model are both
  // equipped without anything to show.
  if (row->Model3DID == "0" || unit.unitInfo->actionType != Common::ActionType::Humanoid) {
    const Ref<Object> nothing = Object::make(row->Name);
    weapon->EmbedObject(*nothing, false);
    model.EquipWeapon(*nothing, false, false);
  } else {
    // The first piece goes to the right and the second to the left. "A|B" gives one to each side,
    // "0|B" only the left one. The shield flag can be set only for the left piece, and only in the
    // three groups named here.
    const auto pieces = engine::split(row->Model3DID, '|');
    for (size_t i = 0; i < pieces.size(); ++i) {
      if (pieces[i] == "0") continue;
      const bool isLeft = i == 1, hasShield = row->WGroup == 4 || row->WGroup == 5 || row->WGroup == 9;
      Resources::PrepareWeapon(pieces[i], model, *weapon, !isLeft, isLeft && hasShield);
    }
  }

  // Reached with or without a model, so effects and sounds are also prepared for weapons that show
  // nothing.
  const auto action =
      DataManager::instance()->GetBattleActionList().first(&BattleActionDSData::ID, row->BattleActionID);
  if (!action) return;
  for (const auto& effect : {action->AeffectID, action->DeffectID, action->DeffectID2, action->WeffectID})
    if (isNamed(effect)) Resources::PrepareEffect(effect);
  for (const auto& sound : {action->AsoundID, action->DsoundID})
    if (isNamed(sound)) Resources::PreparationSE(sound);
}

// Those who join later, too.
std::vector<Ref<Unit>> BattleBase::everybody() {
  std::vector<Ref<Unit>> all = units();
  for (const auto& [turn, joining] : turnReinforceMap)
    for (const Reinforcement& next : joining) all.push_back(next.unit);
  return all;
}

void BattleBase::CombineModels() {
  const auto all = everybody();
  ModelCombiner::Combine(all);
  // Units that have already acted are switched only after the models have been combined.
  for (const auto& unit : all)
    if (unit && unit->isActed) ModelCombiner::SwitchUnitToComplete(*unit);
}
