// Where the player goes on at the end of the preparation: in the tutorial, in a battle that was cut off, or
// at home.
#include "app/GameMain.h"
#include "battle/flow/BattleBase.h"
#include "battle/sync/BattleRecord.h"
#include "battle/sync/BattleRecordManager.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "menu/MenuPanel.h"
#include "net/NetworkManager.h"
#include "tutorial/TutorialManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/battle/syncBattle.h"
#include "wire/player/quests.h"

using Scenes = GameManager::Scenes;

namespace {

// Behind the cover, and past what the menu does when the player arrives.
void enterBattle(Scenes scene) {
  ScreenManager::instance()->ShowLoading(true, 0);
  MenuPanel::PassThoughOnly = true;
  GameManager::ChangeScene(scene);
}

void forgetBattle() {
  BattleRecordManager::Instance()->RecordClear();
  GameManager::ChangeScene(Scenes::Home);
}

// Tells the server and goes home without waiting for its answer. The flag is set before the scene
// changes, so code of the new scene already finds it.
void giveUpSyncBattle() {
  NetworkManager::instance()->addRequest(make<RequestSyncBattleSendCommand>({.giveup = 1}));
  DataManager::instance()->LoginGiveUpSynBattle = true;
  GameManager::ChangeScene(Scenes::Home);
}

// Needs a saved record, since saveData is dereferenced unchecked; goOn offers this only when the
// journal has one.
void resumeBattle() {
  const BattleRecord& saved = *BattleRecordManager::Instance()->saveData;
  // Orders, units or the client's own battle records each prove that the battle had begun. With
  // all three empty there is nothing to replay, so isLoadGame is false and isLoadGameButNotStart
  // is set instead.
  BattleBase::isLoadGame = !saved.orders.empty() || !saved.units.empty() ||
                           (saved.clientRecord && !saved.clientRecord->battleRecords.empty());
  if (!BattleBase::isLoadGame) BattleBase::isLoadGameButNotStart = true;
  Common::helper = saved.helper;
  enterBattle(Scenes::Battle);
}

// The quest's end is reported from the saved record, so this has to come before forgetBattle
// clears it. Without a record or quest data nothing is sent, but the player still gets home.
void giveUpBattle() {
  if (const auto saved = BattleRecordManager::Instance()->saveData; saved && saved->questData)
    GameMain::instance()->EndQuest(make<RequestEndQuest>({.quest_id = saved->questData->quest_ID,
                                                          .team_id = saved->questData->team_id,
                                                          .questType = saved->questData->questType}));
  forgetBattle();
}

void sendResult() { GameMain::instance()->EndQuest(BattleRecordManager::Instance()->saveData->endQuestData); }

// Takes plain function pointers, so the answers can capture nothing: they look up the record again
// when the player chooses.
void ask(const std::string& question, void (*yes)(), void (*no)()) {
  ScreenManager::instance()->ShowMessage("", question, yes, no);
}

}  // namespace

Task Preparation::goOn() {
  co_await engine::seconds(0.1f);
  ScreenManager::instance()->HideLoading(0);
  const auto& journal = BattleRecordManager::Instance();
  // The order of these cases decides. An unfinished tutorial comes before everything, and a
  // synchronized battle before the local record. A record given up earlier is reported again
  // without a question. One that has ended and is not paid for offers to send its result or drop
  // it; one that has ended but is paid for falls through to the last question, with the extra line
  // about payment.
  if (!TutorialManager::Instance()->isFinished)
    TutorialManager::Instance()->ExecuteStep();
  else if (DataManager::instance()->syncBattleData())
    ask(
        Localize::Get("[MSG00038]"), +[] { enterBattle(Scenes::SyncBattle); }, &giveUpSyncBattle);
  else if (!journal->HasRecord())
    GameManager::ChangeScene(Scenes::Home);
  else if (journal->IsGivenUp())
    giveUpBattle();  // the server may not have heard it
  else if (journal->IsRecordEnded() && !journal->IsPaidFor())
    ScreenManager::instance()->ShowMessage("", Localize::Get("[MSG00033]"), Localize::Get("[BTN00004]"),
                                           &sendResult, Localize::Get("[BTN00005]"), &forgetBattle);
  else
    ask(Localize::Get("[MSG00001]") + (journal->IsPaidFor() ? "\n" + Localize::Get("[PAID_TO_GO_ON]") : ""),
        &resumeBattle, &giveUpBattle);
}
