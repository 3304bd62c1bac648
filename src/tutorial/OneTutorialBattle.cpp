/*
 * Fills and shows one text box of the battle lesson from a script row. Its parts are optional, so
 * the same code serves boxes with and without a portrait, a button or a picture. A click on the
 * button asks the lesson for its next step.
 */
#include "tutorial/OneTutorialBattle.h"

#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "tutorial/TutorialBattleData.h"
#include "tutorial/TutorialBattleStep.h"
#include "tutorial/TutorialManager.h"
#include "wire/master/home.h"

COMPONENT(OneTutorialBattle, labelDesc, labelName, spriteIcon, spriteBG, buttonNext, textureImage)

void OneTutorialBattle::onCreated() {
  if (buttonNext) buttonNext->clicked.add(this, &OneTutorialBattle::OnNextClick);
  Hide();
}

void OneTutorialBattle::Show(const TutorialBattleDataCSV& row) {
  if (labelDesc) {
    labelDesc->text = row.des;
    // Read after the new text is set, since the layout follows it: a height of 100 gives a
    // background of 174 and puts the name at y = 17.
    const int height = *labelDesc->height;
    if (spriteBG) spriteBG->height = height + desc_offset_Y;
    if (labelName) labelName->object().setLocalPosition({-300, height + name_offset_Y, 0});
  }
  if (spriteIcon) spriteIcon->sprite = row.icon;
  if (labelName) labelName->text = row.name;
  if (textureImage) showPicture(row.imageIndex);
  // Starts anew with each Show, so that a quick second tap does not skip a box that has just come.
  timer = buttonNext ? CD_TIME : 0;
  object().setActive(true);
}

// One of those that help with this step.
void OneTutorialBattle::showPicture(int32_t index) {
  const auto step = TutorialManager::Instance()->currentDS();
  const auto names = engine::split(step ? std::string(step->helpPic) : "", '|');
  // An index outside the step's list leaves the picture as it is.
  if (index < 0 || static_cast<size_t>(index) >= names.size()) return;
  const auto picture = TutorialManager::Instance()->GetNewbieImage(names[static_cast<size_t>(index)]);
  textureImage->object().setActive(picture != nullptr);
  textureImage->texture = picture;
}

void OneTutorialBattle::onStep() {
  if (timer > 0) timer = std::max(0.0f, timer - engine::Engine::get().clock.delta());
}

void OneTutorialBattle::OnNextClick() {
  if (timer <= 0) TutorialBattleStep::instance->NextStep();
}
