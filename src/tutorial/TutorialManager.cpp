#include "tutorial/TutorialManager.h"

#include "app/GameManager.h"
#include "data/store/DataManager.h"
#include "engine/system/Preferences.h"
#include "net/NetworkManager.h"
#include "robots/rules/AutoAssembly.h"
#include "ui/lists/SortingSaver.h"
#include "wire/master/home.h"
#include "wire/player/account.h"

COMPONENT(TutorialManager)

void TutorialManager::onRegistered() {
  DataManager::AccountDataUdatedEvent.add(this, &TutorialManager::follow);
  DataManager::dsDataCompletedEvent.add(this, [this](int64_t) { follow(); });
}

// The steps are rows of the master data: before those are up to date, nobody knows where they end.
void TutorialManager::follow() {
  const auto store = DataManager::instance();
  const auto account = store->accountData();
  const auto steps = static_cast<int32_t>(store->GetNewbieDSList().size());
  if (!store->DataPatched() || !account || account->newbieStep > steps || account->newbieStep == curStep)
    return;
  curStep = account->newbieStep;
  isFinished = curStep >= steps;
  if (isFinished) return;
  // It explains screens as a new player finds them.
  SortingSaver::ClearAllSortPrefer();
  AutoAssembly::removeAllSave();
  engine::preferences().remove("LastTeam");
}

Ptr<NewbieDS> TutorialManager::currentDS() const {
  return DataManager::instance()->GetNewbieDSList().first(&NewbieDS::stepID, curStep);
}

void TutorialManager::ExecuteStep() {
  ExitTutorial();
  GameManager::ChangeScene(GameManager::Scenes::Home);
}

void TutorialManager::StepFinished() { NetworkManager::NewbieStepFinished(); }

Task TutorialManager::PrepareNewbieImage() { co_return; }
