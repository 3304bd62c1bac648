// One weapon of a battle unit: what it can do now, whom it reaches from where, and its attack as it is
// played.
//
// It stands on an object of its own below its unit. Statuses can belong to it; its unit keeps them.
#pragma once

#include "battle/combat/DamageArea.h"
#include "battle/combat/Skill.h"
#include "battle/combat/StatusOwner.h"
#include "battle/units/WeaponInfo.h"
#include "engine/core/OrderedMap.h"

#include <functional>
#include <string>
#include <vector>

class AttackAction;
struct BattleWeaponRecord;

class Weapon : public StatusOwner {
 public:
  static Ref<Weapon> Create(Ptr<WeaponInfo> wInfo, Unit& u, Object& parent);  // null without a sheet
  void EmbedObject(Object& obj, bool isRight);                                // of its model
  const std::vector<Ref<Object>>& GetObjects() const { return weaponGOs; }
  void Setup();  // once the model is there
  void Show(bool isShow);
  void SetActive(bool b) { Show(b); }

  static inline int32_t TraceX = 8, TraceY = 3;  // for developers: from which tile targets are logged

  Ptr<WeaponInfo> weaponInfo;
  Ref<Unit> unit;
  int32_t wIndex = 0, wID = 0;
  bool isAdditionalPart = false;  // brings a part to the robot, and never shoots

  // Use, cool-down and ammunition.
  bool isReady() const;
  int32_t remainAmmo() const { return curAmmo; }
  int32_t cdTime() const { return countDown; }
  void UpdataCountDown();
  void UpdateUse();  // spent without being shown
  void Restore();
  void ProcessSavedData(const BattleWeaponRecord& savedData);

  // From the tiles that its unit can reach: what is in range, and who can be hit. Lists hold until the next
  // time that this is worked out; they are empty for other tiles.
  void CalcValidAttackArea(const std::vector<TileNode*>& validMovement, bool force);
  void CalcValidTarget(bool force);
  const std::vector<TileNode*>& GetRangeArea(const TileNode& n) const;
  const std::vector<ValidTarget>& GetTargets(const TileNode& n) const;
  std::vector<Ref<Unit>> GetTargetUnits(const TileNode& n) const;
  bool CanTarget(const TileNode& n, const TileNode& tgt) const;
  bool CanTarget(const TileNode& n, const Unit& tgt) const;
  std::vector<TileNode*> GetValidAttackNodes(const Unit& tgt, const TileNode& srcNode, int32_t maxMove) const;
  Ptr<DamageArea> GetDamageArea(TileNode& s, TileNode& n) const;  // from s, aimed at n

  // The attack as it is played. A shot is reported for each tile that it hits with a proper target.
  using WeaponFiredDelegate = std::function<void(Unit& atk, Unit& def, int32_t shootIndex,
                                                 const std::string& dEffectID, const std::string& dSoundID)>;
  using WeaponUltimateFiredDelegate = std::function<void(Unit& src, Ref<Unit> target)>;
  using WeaponUltimateCompletedDelegate = std::function<void(Unit& src)>;
  virtual void Aim(Ptr<DamageArea> da, int32_t time);
  virtual void Fired(int32_t idx, WeaponFiredDelegate cb);  // -1: the last shot
  virtual void Ultimate(Ptr<DamageArea> da, int32_t time, WeaponUltimateFiredDelegate firedCB,
                        WeaponUltimateCompletedDelegate completedCB);
  virtual void Completed();

  std::vector<SkillResult> ExecuteSkills(Common::SkillType skillType, SkillParameters& hash);
  const SkillMap& skills() const { return skillMap; }

  // Of its sheet.
  int32_t level() const { return weaponInfo->wLevel; }
  int32_t rare() const { return weaponInfo->rare(); }
  int32_t category() const { return weaponInfo->category(); }
  int32_t group() const { return weaponInfo->group(); }
  int32_t energyType() const { return weaponInfo->energyType(); }
  int32_t type() const { return weaponInfo->type(); }
  int32_t damageType() const { return weaponInfo->damageType(); }
  int32_t times() const { return weaponInfo->times(); }
  int32_t hitNum() const { return weaponInfo->hitNum(); }
  int32_t maxAmmo() const { return weaponInfo->maxAmmo(); }
  int32_t coolDown() const { return weaponInfo->coolDown(); }
  int32_t startCoolDown() const { return weaponInfo->startCoolDown(); }
  int32_t shieldRate() const { return weaponInfo->shieldRate(); }
  int32_t shieldDef() const { return weaponInfo->shieldDef(); }
  int32_t minRange() const { return weaponInfo->minRange(); }
  int32_t maxRange() const { return weaponInfo->maxRange(); }
  int32_t rangeType() const { return weaponInfo->rangeType(); }
  int32_t rangeValue() const { return weaponInfo->rangeValue(); }
  int32_t statusID() const { return weaponInfo->statusID(); }
  int32_t statusRate() const { return weaponInfo->statusRate(); }
  int32_t additionalPartID() const { return weaponInfo->additionalPartID(); }
  int32_t power() const { return weaponInfo->basePower; }
  int32_t hit() const { return weaponInfo->baseHit; }
  int32_t attackPower() const { return weaponInfo->attackPower; }
  int32_t attackHit() const { return weaponInfo->attackHit; }
  bool canCounter() const { return weaponInfo->canCounter; }
  bool canDefCounter() const { return weaponInfo->canDefCounter; }
  bool isArea() const { return rangeType() != 0; }
  bool isUltimate() const { return weaponInfo->isUltimate; }
  bool isHeal() const { return weaponInfo->isHeal; }
  bool isCombat() const { return weaponInfo->isCombat; }
  bool statusHeal() const { return weaponInfo->statusHeal; }
  const std::string& wName() const { return weaponInfo->wName(); }
  const std::string& modelID() const { return weaponInfo->modelID(); }
  const std::string& atkActionID() const { return weaponInfo->atkActionID; }
  const std::string& defActionID() const { return weaponInfo->defActionID; }
  const std::string& idleActionID() const { return weaponInfo->idleActionID; }
  const std::string& aEffectID() const { return weaponInfo->aEffectID; }
  const std::string& wEffectID() const { return weaponInfo->wEffectID; }
  const std::string& dEffectID() const { return weaponInfo->dEffectID; }
  const std::string& aSoundID() const { return weaponInfo->aSoundID; }
  const std::string& dSoundID() const { return weaponInfo->dSoundID; }
  const std::vector<int32_t>& attributeIDs() const { return weaponInfo->attributeIDs; }

  int32_t Get_ID() const override { return wID; }
  int32_t Get_WID() const override { return wID; }
  bool IsAvailable() const override;
  IStatusHolder* GetHolder() override;
  void RefreshStatusBonus() override;

 private:
  void Init(Ptr<WeaponInfo> wInfo, Unit& u);
  void prepareAnims() const;
  void UpdateAmmo();

  void ClearValidArea() { rangeMap.clear(); }
  void ClearValidTarget() { validTgtMap.clear(); }
  void ClearDamageArea();
  std::vector<TileNode*> rangeFrom(TileNode& n) const;
  Ptr<DamageArea> CreateDamageArea(std::vector<TileNode*> area, TileNode* start, TileNode* end) const;

  void WeaponUsed(Ptr<DamageArea> da, int32_t time);
  void OnActionCompleted(Ref<TileNode> n, int32_t index, const std::string& effectID,
                         const std::string& soundID);
  void OnUltmateTargetHurt(Ref<TileNode> n);
  void OnUltmateCompleted();

  std::vector<Ref<Object>> weaponGOs;  // the right hand's first
  Ref<AttackAction> atkAction;         // null without one
  int32_t curAmmo = 0, countDown = 0;
  SkillMap skillMap;

  // By the index of the tile from which it fires, in the order of the movement area.
  engine::OrderedMap<int32_t, std::vector<TileNode*>> rangeMap;
  engine::OrderedMap<int32_t, std::vector<ValidTarget>> validTgtMap;
  List<DamageArea> damageAreaList;  // all that the last search for targets has made

  // The attack that is being played.
  Ptr<DamageArea> targetArea;
  WeaponFiredDelegate onWeaponFired;
  WeaponUltimateFiredDelegate onWeaponUltimateFired;
  WeaponUltimateCompletedDelegate onWeaponUltimateCompleted;
};
