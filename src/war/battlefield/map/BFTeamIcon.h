// Shows at a stronghold that one of the player's teams stands, fights or arrives there.
#pragma once

#include "core/prelude.h"

namespace engine {
class Sprite;
}

class BFTeamIcon : public Component {
 public:
  Ref<engine::Sprite> spriteBG;
  Ref<Object> setFlash;  // while the team is selected

  void Setup(int32_t tSlot, int32_t shID);

 private:
  void UpdateIcon();
  std::string iconName() const;

  int32_t teamSlot = -1, strongholdID = 0;
};
