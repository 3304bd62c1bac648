// A button that opens a list of texts and keeps the one that the player picks.
//
// The list lies over everything else, below the button or, where there is no room, above it. A touch beside
// it closes it.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Label.h"

namespace engine {

struct Touch;

class PopupList : public Component, public TouchReceiver {
  void take(std::string& held, std::string wanted);

 public:
  std::vector<std::string> items;
  Maybe<Label> label;               // shows the choice
  std::string row = "ui/PopupRow";  // the template of a row, with a label in it
  float rowHeight = 40;

  Watched<std::string, PopupList, &PopupList::take> value{this};
  Event<const std::string&> changed;  // also when code chooses

  int index() const;  // of the value among the items; −1 when it is none of them
  bool isOpen() const { return static_cast<bool>(list_); }
  void open();
  void close();

  void onCreated() override;
  void onClick() override { isOpen() ? close() : open(); }
  void onDisabled() override { close(); }

 private:
  void closeUnlessIn(const Touch& touch);
  void addRow(const std::string& item, Vec2 place, int width);

  Ref<Object> list_;
};

}  // namespace engine
