// Types a text into its label, one letter after the other: at most one a frame.
#pragma once

#include "core/prelude.h"

#include <functional>
#include <string>

class AVGMessageShow : public Component {
 public:
  // Setters return the widget. Positions count letters.
  Ref<AVGMessageShow> setText(std::string text);  // from the beginning
  Ref<AVGMessageShow> setDelayPerChar(float seconds);
  Ref<AVGMessageShow> setNowPos(int32_t position);
  Ref<AVGMessageShow> setNowPos2End();  // the next frame shows it all
  Ref<AVGMessageShow> setOnShowFinish(std::function<void()> action);
  bool isFinish() const { return startPos >= length; }

  void onStep() override;

 private:
  void finish();

  std::string contectText;
  int32_t length = 0, startPos = 0;
  float delayPerChar = 0, acculmulatedDalay = 0;
  std::function<void()> onMessageShowFinish;
};
