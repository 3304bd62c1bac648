// A button that opens a list of texts below it and keeps the one that the player picks.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Label.h"

namespace engine {

class PopupList : public Component, public TouchReceiver {
 public:
  std::vector<std::string> items;
  Maybe<Label> label;  // shows the choice
  float rowHeight = 36;

  Event<const std::string&> changed;  // also when code chooses

  const std::string& value() const { return value_; }
  void choose(const std::string& item);
  bool isOpen() const { return static_cast<bool>(list_); }
  void open();
  void close();

  void onClick() override { isOpen() ? close() : open(); }
  void onDisabled() override { close(); }

 private:
  std::string value_;
  Ref<Object> list_;
};

}  // namespace engine
