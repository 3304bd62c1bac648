// Gives a button one look while it is on and another while it is off. It may stay clickable in both.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

class ButtonEnDisable : public Component {
 public:
  Maybe<engine::Sprite> btnBackground;
  Maybe<engine::Label> btnText;
  std::string sprEnable, sprDisable;  // without `sprEnable`, the button keeps its own sprite
  bool setPixelPerfect = false;       // each sprite in its natural size
  Maybe<Object> DisableCover;         // seen only while it is off
  engine::Color enableColor, disableColor{0.5f, 0.5f, 0.5f, 1};  // of the text
  bool ChangeBGcolor = false;                                    // also these, of the background:
  engine::Color enableBGColor, disableBGColor{0.5f, 0.5f, 0.5f, 1};
  std::vector<Ref<Object>> enableKilnObjects, disableKilnObjects;  // seen only in that state
  Maybe<Object> offsetTarget;                                      // stands at `OrgPos` while it is off
  engine::Vec3 OrgPos{0, 0, 0}, enableOffset{0, 0, 0};

  Event<bool> onChange;  // before the look changes, where the caller asks for it

  // With `displayOnly` only the look changes. `offBoxCollider`: its touch area goes on and off, too.
  void setEnable(bool enable, bool displayOnly = true, bool offBoxCollider = false, bool needCB = false);
  bool lastEnableSetting = true;

 private:
  void showState(bool enable);
};

// The same for a button without that component: it changes only the sprites.
void setEnable(Object& btn, const Ref<engine::Sprite>& btnBackground, bool enable,
               const std::string& sprEnable, const std::string& sprDisable, bool displayOnly = true,
               bool offBoxCollider = false);
