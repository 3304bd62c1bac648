// A line that the player types into. `changed` is raised for what the player does, not for what code writes.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Call.h"
#include "engine/ui/Label.h"

namespace engine {

enum class Key;

class TextInput : public Component, public TouchReceiver {
  void take(std::string& held, std::string wanted);

 public:
  enum class Kind { any, integer, letters };  // letters: also digits

  Ref<Label> label;
  std::string hint;  // shown while there is no text
  int limit = 0;     // in characters; 0: none
  bool isPassword = false;
  Kind kind = Kind::any;
  Color textColor, hintColor{0.6f, 0.6f, 0.6f, 1};
  std::vector<Call> onSubmitCalls;

  Watched<std::string, TextInput, &TextInput::take> text{this};
  Event<const std::string&> changed;
  Event<const std::string&> submitted;  // with the Return key

  void focus();

  void onCreated() override;
  void onSelect(bool selected) override;
  void onDisabled() override;

 private:
  void type(std::string added);
  void press(Key key);
  std::string accepted(const std::string& text) const;
  void edit(std::string text, size_t cursor);
  void show();

  size_t cursor_ = 0;  // in bytes, between two characters
  bool focus_ = false;
};

}  // namespace engine
