/*
 * Loads the local tables, shows the login's reports, counts greetings and turns a box.
 */
#include "title/StartStage.h"

#include "data/persist/CSVManager.h"
#include "engine/core/Engine.h"
#include "engine/sound/Mixer.h"
#include "engine/text/format.h"
#include "title/DeviceLogin.h"

COMPONENT(StartStage, greet, answer, account, box, clickSound, turnsPerMinute)

void StartStage::onFirstActive() {
  CSVManager::Instance()->loadLocalCsv();
  greet->clicked.add(this, &StartStage::onGreet);
  // The login is optional; without it the account label keeps its text.
  if (const auto login = component<DeviceLogin>())
    login->reported.add(this, [this](const std::string& words) { account->text = words; });
}

void StartStage::onStep() {
  // One turn a minute is 360 / 60 = 6 degrees a second. So 8 turns make 48 degrees a second, or 24
  // in half a second.
  const float turned = 6 * turnsPerMinute * engine::Engine::get().clock.delta();
  box->setLocalAngles(box->localAngles() + engine::Vec3(0, turned, 0));
}

void StartStage::onGreet() {
  engine::module<engine::Mixer>().playOnce(clickSound);
  answer->text = engine::formatText("The gate answers: {0}", ++greetings_);
}
