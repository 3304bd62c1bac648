// Holds the ground of the guild's map between home's background and the screens. It stays for the next map.
#pragma once

#include "core/prelude.h"

class CoverBGcam : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/UI Root (CoverBG)";

  Ref<Object> camRoot;

  static Ref<CoverBGcam> getInstance();  // made when there is none

  void onFirstActive() override;

 private:
  void fit();  // the ground covers the screen, whatever its shape

  static inline Ref<CoverBGcam> instance;
};
