#include "title/StartStage.h"

#include "engine/core/Engine.h"
#include "engine/sound/Mixer.h"
#include "engine/text/format.h"

COMPONENT(StartStage, greet, answer, box, clickSound, turnsPerMinute)

void StartStage::onFirstActive() { greet->clicked.add(this, &StartStage::onGreet); }

void StartStage::onStep() {
  const float turned = 6 * turnsPerMinute * engine::Engine::get().clock.delta();
  box->setLocalAngles(box->localAngles() + engine::Vec3(0, turned, 0));
}

void StartStage::onGreet() {
  engine::module<engine::Mixer>().playOnce(clickSound);
  answer->text = engine::formatText("The gate answers: {0}", ++greetings_);
}
