// The sum of what a set of statuses changes.
//
// Stat sheets, fight formulas and movement read it. Who owns statuses keeps one for its whole life and adds
// them up anew whenever they change; sheets hold the same one.
#pragma once

#include "core/prelude.h"

#include <map>
#include <string>

class Status;

struct StatusBonus {
  // Percentages, unless told otherwise.
  int32_t weaponAttack = 0, weaponHit = 0;
  int32_t pilotMelee = 0, pilotShoot = 0, pilotCON = 0, pilotDEX = 0, pilotLUK = 0, pilotMP = 0;
  int32_t robotHEDef = 0, robotCSDef = 0, robotAPDef = 0, robotManeuvering = 0, robotOperation = 0;
  int32_t robotMove = 0;                  // move points
  int32_t attackTotal = 0;                // points of a whole attack, shared out over its hits
  int32_t defendTotal = 0;                // points off a whole attack
  int32_t attackHit = 0, defendMiss = 0;  // points of the hit rate; both help the attacker
  int32_t weaponRobotEffectRate = 0;      // points of the chance that the weapon inflicts its status
  int32_t pilotSkillRate = 0;             // points of the chance that a skill fires
  int32_t attackShieldRate = 0, attackCriticalRate = 0;
  int32_t attackCriticalValue = 0;
  int32_t BasicMoneyBouns = 0, PilotEXPBouns = 0, RewardReCBouns = 0, RewardReSBouns = 0;
  int32_t RewardRateBouns = 0;
  std::map<int32_t, int32_t> landCost;  // more move cost, by landform

  void Update(const Status& s);
  void UpdateLandCost(const std::string& landID, const std::string& moveConsume);  // lists with "|"
  void Reset() { *this = {}; }
};
