// The background of the home scene, which each screen chooses for itself.
//
// The pictures are painted for a camera that sees them from afar: their scale belongs to that. Over them lie
// two masks, which stay as they are when the picture changes.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"

class HomeBG : public Component {
 public:
  static inline Ref<HomeBG> instance;

  Ref<engine::Picture> Bgobj;
  Ref<Object> blackMask, MissionMask;
  Ref<Object> BGAni;  // the robot in its hangar: seen with "main_bg" alone

  void changeBG(const std::string& textureName);
  static std::string pathOf(const std::string& textureName) { return "UI/BG/" + textureName; }
  void setMask(bool isMask) { blackMask->setActive(isMask); }
  void setMissionMask(bool isMask) { MissionMask->setActive(isMask); }
  void setAni(const std::string& textureName) { BGAni->setActive(textureName == "main_bg"); }
  Object& getBGOBJ() const { return Bgobj->object(); }
  void BGMove();  // shows the other end of a wide picture

  void onCreated() override { instance = this; }
  void onFirstActive() override;  // covers the screen, whatever its shape

 private:
  engine::TexturePtr hangarPicture;  // kept: most ways lead back to it
  bool isHangar = false;             // and no chapter, of what is shown
  float aside = 0;                   // where the hangar stands on a screen that it has to grow for
};
