// The message window: a frame, the text in it, and the canvas with all that comes and goes with them: the
// speaker's name, the story's buttons, the control that closes the window.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

#include <functional>

namespace Novel {

class GameView {
 public:
  using Action = std::function<void()>;
  static constexpr const char* speaker = "_sp_chara_name";  // the text on the stage that tells who speaks

  GameView() = default;
  explicit GameView(const engine::Object& scene);  // what is missing there is not shown

  // Fade it in or out; the script goes on at the end.
  void showMessage(float seconds);
  void hideMessage(float seconds);
  // The script stays where it is.
  void showMessageWithoutNextOrder(float seconds);
  void hideMessageWithoutNextOrder(float seconds);

  void write(const std::string& text) const;
  void setColor(const std::string& color) const;
  void setFontSize(const std::string& size) const;
  void name(const std::string& who) const;  // nobody's name needs no plate
  void showArrow(bool shown) const;         // while a tap goes on

  engine::Ref<engine::Label> messageArea;
  engine::Ref<engine::Widget> messageFrame;
  engine::Ref<engine::Object> Canvas;

 private:
  void fade(bool shown, float seconds, Action end);

  engine::Ref<engine::Object> plate, arrow;
  Action atEnd;  // of the fade that is under way
};

}  // namespace Novel
