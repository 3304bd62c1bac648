// The screen on which the player looks up the pages that he has read. The story waits until he closes it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace Novel {

class CanvasLog : public Component {
 public:
  Ref<engine::ScrollView> ScrollView;
  Ref<Object> Content;
  Ref<engine::Label> Title;

  void open();
  void closeLog();

 private:
  void addRow(const std::string& entry, float& top) const;
};

}  // namespace Novel
