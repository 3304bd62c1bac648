// A pilot who has quests of his own.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

// Remembers the pilot that init found and asks MissionPanel for his quests on a tap.
class ButtonPilotQuest : public Component {
 public:
  Ref<engine::Sprite> rankSprite, PilotBG;
  Ref<engine::Picture> PilotIcon;
  Ref<engine::Label> NameLabel;

  void init(int32_t m_pilotID);
  void onFirstActive() override;

 private:
  // Stays 0 until init has found a row.
  int32_t pilotID = 0;
};
