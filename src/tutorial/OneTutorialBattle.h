// A text box of the lesson in battle: who speaks, what he says, and perhaps a picture that explains it. Those
// with a button go on when it is pressed; the others wait for what the player does.
#pragma once

#include "core/prelude.h"

struct TutorialBattleDataCSV;

namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
}  // namespace engine

class OneTutorialBattle : public Component {
 public:
  static constexpr int desc_offset_Y = 74, name_offset_Y = -83;  // from the height of the text
  static constexpr float CD_TIME = 0.3f;                         // before which no tap goes on

  Maybe<engine::Label> labelDesc, labelName;
  Maybe<engine::Sprite> spriteIcon, spriteBG;
  Maybe<engine::Button> buttonNext;
  Maybe<engine::Picture> textureImage;

  void Show(const TutorialBattleDataCSV& row);
  void Hide() { object().setActive(false); }

  void onCreated() override;
  void onStep() override;

 private:
  void OnNextClick();
  void showPicture(int32_t index);

  float timer = 0;
};
