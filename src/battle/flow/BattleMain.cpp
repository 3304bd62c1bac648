// A quest battle from its start data to its first turn, and step by step from then on.
#include "battle/flow/BattleMain.h"

#include "battle/flow/BattleEvent.h"
#include "battle/sync/BattleRecord.h"
#include "battle/sync/BattleRecordManager.h"
#include "battle/units/Unit.h"
#include "battle/view/camera/CameraControl.h"
#include "data/store/DataManager.h"
#include "engine/math/Random.h"
#include "ui/panels/Lessons.h"
#include "wire/battle/battle.h"
#include "wire/player/quests.h"

COMPONENT(BattleMain)

BattleMain::BattleMain() : clientRecordList(make<ClientBattleRecordList>()) {}

// The instance is set before the first wait, since the base start may let other code run before it
// returns. Input stays off until it is allowed elsewhere.
Task BattleMain::Start() {
  instance = this;  // whoever looks for the battle from now on finds it
  co_await BattleBase::Start();
  allowInput = false;
  BattleEvent::unitStatusAffectEvent.add(this, &BattleMain::OnUnitStatusAffect);
  BattleEvent::unitAttackEvent.add(this, &BattleMain::OnUnitAttack);
}

void BattleMain::onFixedStep() {
  if (mainState == MainState::Standby) return readStartData();
  if (mainState != MainState::Running || !allowInput || isAutoBattle) return;
  camMover->HandleInput();
  HandleInput();
}

// Takes the quest from the store and hands it to the base. A saved quest must be put into the
// store before battleData is read. Only isLoadGame sets the journal: with isLoadGameButNotStart
// the saved quest begins like a new one, with the start event and with nothing for PreBattle to
// restore.
void BattleMain::readStartData() {
  const auto store = DataManager::instance();
  const Ptr<BattleRecord> saved = BattleRecordManager::Instance()->saveData;
  if (isLoadGame || isLoadGameButNotStart) store->UpdateQuestData(saved->questData);
  if (isLoadGame) journal = saved;
  const auto battle = store->battleData();
  // Without battle data the map gets null and we leave here, before battle is used below.
  if (!readMap(battle ? battle->battleBg : nullptr)) return;
  mNeedPrepareBGM = battle->BGM;
  BonusInit(battle->questType, battle->quest_ID);
  mapDirection = battle->mapDirection;
  unitDatas = battle->unitList;
  if (!journal) BattleEvent::FireStartGameEvent();
  InitEnvironmentSkill(battle->battle_map_ID);
  BattleInit();
}

void BattleMain::PreBattle() {
  const Ptr<BattleRecord> saved = journal;
  if (!saved) return;
  turnNum = saved->roundNum;
  randomSeed = saved->randomSeed;
  // The game's generator must be seeded again, as setting randomSeed alone does not change the
  // numbers it gives.
  engine::Random::game().seed(randomSeed);
  for (const auto& item : saved->dropItemList) dropItemList.push_back(item);
  for (const auto& record : saved->mvpRecord) mvpRecord.push_back(record);
  destroyEnemyCount = saved->destroyEnemyCount;
  initPlayerUnitTotalHP = saved->initPlayerUnitTotalHP;
  highestDamage = saved->highestDamage;
  // Without saved records, the empty list from the constructor stays in use.
  if (saved->clientRecord) clientRecordList = saved->clientRecord;
  // Told only after all counters and lists are restored, so whoever follows the event finds the
  // whole state.
  for (const auto& item : saved->dropItemList) BattleEvent::FireItemDroppedEvent(GetDropItemRare(*item));
}

Task BattleMain::BattleInitWithTutorial() {
  co_await Lessons::now().PrepareNewbieImage();
  PrepareResource();
}

void BattleMain::SwitchAutoMode(bool b) {
  // Auto mode starts from the active unit, so a missing or different selection is replaced before
  // the base switches over.
  if (b && (!selectedUnit || selectedUnit != activeUnit)) SelectActiveUnit();
  BattleBase::SwitchAutoMode(b);
}

void BattleMain::showTutorial() { Lessons::now().ShowBattleTutorial(); }
