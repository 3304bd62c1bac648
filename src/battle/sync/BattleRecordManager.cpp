/*
 * Keeps the journal of a quest battle in saveData and stores it through saveWork, so that the
 * battle can be taken up again. The reply to a quest start begins a new journal, battle events
 * bring it up to date, the end of the game adds the end request, and the reply to that removes it.
 * onCreated listens for the replies; addBattleEvent must be called for the battle events to
 * arrive. Those of replays and synced battles change nothing, as questBattle returns null for
 * them.
 */
#include "battle/sync/BattleRecordManager.h"

#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleMain.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "data/store/DataManager.h"
#include "engine/math/angles.h"
#include "net/ReplyEvents.h"
#include "rules/shop/offers.h"
#include "ui/panels/Lessons.h"
#include "wire/battle/battle.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/purchases.h"
#include "wire/player/quests.h"

#include <algorithm>

namespace {

// The running battle, unless the server keeps the record of it.
Ref<BattleMain> questBattle() {
  const auto battle = refCast<BattleMain>(BattleBase::instance);
  return battle && !battle->isReplay && !battle->isSyncBattle ? battle : nullptr;
}

Ptr<BattleStatusRecord> recordOf(const Status& status, const Unit& holder) {
  // Decides which of the two numbers is filled: an owner with ID 7 gives unitID 7 and weaponID -1
  // if it is the holder, else -1 and 7.
  const bool isUnits = status.owner == &holder;
  const int32_t ownerID = status.owner->Get_ID();
  return make<BattleStatusRecord>({.statusID = status.ID(),
                                   .category = static_cast<int32_t>(status.category),
                                   .unitID = isUnits ? ownerID : -1,
                                   .weaponID = isUnits ? -1 : ownerID,
                                   .causers = status.causers,
                                   .remainTime = status.timeValue,
                                   .stackCount = status.stackCount});
}

Ptr<BattleUnitRecord> recordOf(Unit& unit) {
  const engine::Vec3 angles = engine::toAngles(unit.object().localRotation());
  auto record = make<BattleUnitRecord>({.UID = unit.uid,
                                        .isLeader = unit.isLeader,
                                        .isSupport = unit.isSupporter,
                                        .isActed = unit.isActed,
                                        .isDead = unit.IsDead(),
                                        .curHP = unit.curHP,
                                        .dirX = angles.x,
                                        .dirY = angles.y,
                                        .dirZ = angles.z,
                                        .curWeapon = unit.equipIndex});
  // A unit that stands on no tile keeps the record's default place, 0 and 0.
  if (const auto tile = unit.curNode) {
    record->gridX = tile->gridX;
    record->gridY = tile->gridY;
  }
  for (const auto& weapon : unit.GetWeapons())
    record->weapons.push_back(make<BattleWeaponRecord>(
        {.weaponID = weapon->wID, .cdTime = weapon->cdTime(), .ammo = weapon->remainAmmo()}));
  for (const auto& [key, speed] : unit.actionsSpeed) record->speeds.push_back(speed);
  for (const auto& status : unit.Get_statusList()) record->status.push_back(recordOf(*status, unit));
  return record;
}

// A retreated unit stays as it was when it was first written down.
List<BattleUnitRecord> retreated(const BattleBase::UnitMap& units, const List<BattleUnitRecord>& known) {
  List<BattleUnitRecord> records;
  for (const auto& [uid, unit] : units) {
    const auto held =
        std::find_if(known.begin(), known.end(), [uid = uid](const auto& r) { return r->UID == uid; });
    // A known record wins even if the unit itself is null; a null unit without one is left out.
    if (held != known.end())
      records.push_back(*held);
    else if (unit)
      records.push_back(recordOf(*unit));
  }
  return records;
}

// As the server counts it.
int64_t lastContinue() {
  constexpr auto kind = static_cast<int32_t>(ChargeShopCommon::ChargeShopItemType::GameContinue);
  const auto offer = DataManager::instance()->GetChargeShopDataList().first(&ChargeShopDS::ItemType, kind);
  const auto paid = offer ? ChargeShopCommon::findHistoryByID(offer->ID) : nullptr;
  // 0 stands for no offer or no purchase yet, so a first purchase counts as newer.
  return paid ? paid->lastPurchaseDate : 0;
}

}  // namespace

void BattleRecordManager::onCreated() {
  object().surviveSceneChange();
  ReplyEvents::startQuestReplyEvent.add(this, &BattleRecordManager::OnStartQuestReply);
  ReplyEvents::endQuestReplyEvent.add(this, &BattleRecordManager::OnEndQuestReply);
  // Any error reply takes back the give-up mark, in memory only; nothing is written here.
  ReplyEvents::errorReplyEvent.add(this, [this](int64_t, const std::string&) {
    if (saveData) saveData->isGivenUp = false;
  });
}

// A journal of another account is passed over, as is one with neither the quest nor an end
// request.
bool BattleRecordManager::HasRecord() const {
  const auto account = DataManager::instance()->accountData();
  return saveData && account && saveData->accountUID == account->UID &&
         (saveData->questData || saveData->endQuestData);
}
bool BattleRecordManager::IsRecordEnded() const { return saveData && saveData->endQuestData; }
// True once a purchase is later than the one noted: with 100 noted, 150 counts and 100 does not. A
// journal that still holds the default, the largest number, can never be exceeded.
bool BattleRecordManager::IsPaidFor() const { return saveData && lastContinue() > saveData->lastContinue; }

// Without room for the note, nothing may be left that offers the battle again.
void BattleRecordManager::GiveUp() {
  if (!saveData) return;
  saveData->isGivenUp = true;
  // SaveBattleRecord also returns false before the battle tutorial is finished, and then too the
  // stored journal is removed, while saveData keeps the mark.
  if (!SaveBattleRecord()) saveWork.Remove();
}

void BattleRecordManager::LoadBattleRecord() { saveData = saveWork.Load(); }
void BattleRecordManager::RemoveBattleRecord() {
  saveWork.Remove();
  saveData = nullptr;
}

void BattleRecordManager::addBattleEvent() {
  // Taking the listeners off first keeps a repeated call from adding them twice.
  removeBattleEvent();
  BattleEvent::activeActionEvent.add(this, &BattleRecordManager::OnActionActive);
  BattleEvent::actionEndedEvent.add(this, &BattleRecordManager::OnActionActive);
  BattleEvent::allUnitsResurrectEvent.add(this, &BattleRecordManager::OnUnitsResurrect);
  BattleEvent::endGameEvent.add(this, &BattleRecordManager::OnEndGame);
}
void BattleRecordManager::removeBattleEvent() {
  BattleEvent::activeActionEvent.removeAll(this);
  BattleEvent::actionEndedEvent.removeAll(this);
  BattleEvent::allUnitsResurrectEvent.removeAll(this);
  BattleEvent::endGameEvent.removeAll(this);
}

void BattleRecordManager::OnStartQuestReply(int64_t) {
  // record() makes a journal only if there is none, so the old one must go first, or its units and
  // orders would stay in the new one.
  if (saveData) RemoveBattleRecord();
  BattleRecord& fresh = record();
  fresh.questData = DataManager::instance()->battleData();
  fresh.randomSeed = BattleBase::randomSeed;
  fresh.helper = Common::helper;
  SaveBattleRecord();
}

// Without a battle the request was sent again at the start, and whoever sent it clears the journal.
void BattleRecordManager::OnEndQuestReply(int64_t) {
  if (BattleBase::instance && !BattleBase::instance->isReplay) RemoveBattleRecord();
}

// The last action of a battle ends after the battle: it must not take away the end request.
void BattleRecordManager::OnActionActive() {
  const auto battle = questBattle();
  // NoteBattle clears endQuestData by way of UpdateBattleRecord, hence the test of the state
  // before it.
  if (battle && battle->battleState != BattleBase::BattleState::BattleEnd) NoteBattle();
}

void BattleRecordManager::OnUnitsResurrect() {
  if (!questBattle()) return;
  // Marks the payment as used, so IsPaidFor turns false until the next one. It has to be set here,
  // as NoteBattle leaves any date but the default alone.
  record().lastContinue = lastContinue();
  NoteBattle();
}

void BattleRecordManager::NoteBattle() {
  const auto battle = questBattle();
  if (!battle) return;
  UpdateBattleRecord(*battle);
  // saveData is set by now, since UpdateBattleRecord goes through record(). Only the default is
  // replaced by the present date; a noted one stays, or a payment not yet used would be lost.
  if (saveData->lastContinue == BattleRecord().lastContinue) saveData->lastContinue = lastContinue();
  SaveBattleRecord();
}

void BattleRecordManager::OnEndGame() {
  const auto battle = questBattle();
  if (!battle) return;
  record().endQuestData = battle->endGameRequest;
  SaveBattleRecord();
}

// Makes the journal when it is first needed; without an account its UID is 0. The present purchase
// date is noted at once, so only later payments count.
BattleRecord& BattleRecordManager::record() {
  if (!saveData) {
    const auto account = DataManager::instance()->accountData();
    saveData = make<BattleRecord>({.accountUID = account ? account->UID : 0, .lastContinue = lastContinue()});
  }
  return *saveData;
}

// Copies the changing state only; the quest, the seed, the helper and the give-up mark stay as
// they were.
void BattleRecordManager::UpdateBattleRecord(BattleMain& battle) {
  BattleRecord& journal = record();
  const auto orders = battle.actions.visible();
  journal.endQuestData = nullptr;
  journal.orders.assign(orders.begin(), orders.end());
  journal.mvpRecord = battle.mvpRecord;
  journal.roundNum = battle.turnNum;
  journal.destroyEnemyCount = battle.destroyEnemyCount;
  journal.initPlayerUnitTotalHP = battle.initPlayerUnitTotalHP;
  journal.highestDamage = battle.highestDamage;
  journal.dropItemList = battle.dropItemList;
  journal.clientRecord = battle.clientRecordList;

  journal.units.clear();
  for (const auto& unit : battle.units())
    if (unit) journal.units.push_back(recordOf(*unit));
  // Not cleared first like the other lists, because the old records are what retreated looks
  // through.
  journal.retreatUnits = retreated(battle.retreatUnits, journal.retreatUnits);
  journal.reinforcements.clear();
  // The map of turns is flattened: two units due in turn 3 become two records, each with turn 3.
  for (const auto& [turn, joining] : battle.turnReinforceMap)
    for (const Reinforcement& next : joining)
      if (next.unit)
        journal.reinforcements.push_back(make<BattleReinforcementRecord>({.UID = next.unit->uid,
                                                                          .turn = turn,
                                                                          .gridX = next.gridX,
                                                                          .gridY = next.gridY,
                                                                          .direction = next.direction}));
}

bool BattleRecordManager::SaveBattleRecord() {
  // Without a journal, or before the tutorial is finished, nothing is written and the result is
  // false, the same as for a failed write.
  return saveData && Lessons::now().IsBattleTutorialFinished() && saveWork.Save(*saveData);
}
