// The guided tour of the home screens. It darkens all but one control, says what that is for, and does what
// it does when the player presses it. See homeSteps.
//
// Each screen on the way says when it stands, by `Lessons::screenStands`. Whatever goes wrong, `again` leads
// back to the main menu and into the chapter that the server knows of.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "net/Inquiry.h"

#include <vector>

struct HomeStep;

class TutorialStep : public OnePerScene<TutorialStep> {
 public:
  enum TutStep : uint32_t {  // the first steps of the chapters
    production = 1,
    assembly = 11,
    draw = 20,
    pilot = 26,
    Group = 35,
    Mission = 40,
    End = 53
  };

  Ref<Object> DesBox;
  Ref<engine::Sprite> DesBoxBG, Icon;
  Ref<engine::Label> DesLabel, nameLabel;
  Ref<engine::Button> ButtonNextStep;
  Ref<Object> blocker;                       // with the four shades around the light
  std::vector<Ref<engine::Picture>> shades;  // left, right, above, below
  Ref<engine::Button> light;                 // lies on the control and takes its taps

  static void LateSetUp();

  void Show() { object().setActive(true); }
  void Hide() { object().setActive(false); }
  void setup();  // begins with the chapter of the account's step; once
  void setStep(uint32_t step);
  void onNextClick();
  void showblocker(bool isShown) { blocker->setActive(isShown); }
  void again();

  void onCreated() override;
  void onLateStep() override;

 private:
  void enter(uint32_t step);
  void fillText();
  void show(int parts);
  void showAfterPictures(int parts);
  void arrive();
  void press();
  void begin();
  Ref<Object> control() const;
  void cover(const engine::Rect& hole);
  void placeWords(const engine::Rect& lit);
  void darken(bool isDark);
  void watch(bool isMissing);

  uint32_t TutID = 1;
  const HomeStep* step_ = nullptr;  // null: it shows nothing
  engine::Vec3 wordsPlace{0};       // of the text box, by the table
  int shown_ = 0;                   // of HomeStep::Shown
  bool isSetup = false;
  bool isReturning = false;  // to the menu, where the chapter begins anew
  TutStep failedIn = End;    // the chapter in which this happened last
  double pressable = 0;      // from when on taps count: a second one belongs to the step before
  float missing = 0;         // seconds for which the control has not been there
  Inquiry answer;            // to what a screen has asked for
};
