// Shows and hides an object with its HelpTweener. What was asked for last holds.
#pragma once

#include "core/prelude.h"

class TweenActiveObject : public Component {
 public:
  void SetActive(bool active);

 private:
  void show();
  void hide();

  bool stTweening = false;  // an opening is running
  bool edTweening = false;  // a closing is running
  int32_t newestTweenVersion = 0;
};
