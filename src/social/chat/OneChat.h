// A line of a chat: who speaks, and what he says. Both are shown as they came.
#pragma once

#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

struct ChatMsg;

class OneChat : public BaseCreatable<OneChat> {
 public:
  static constexpr auto prefabPath = "prefabs/Chat/OneChat";

  Ref<engine::Label> NameLabel, MsgLabel;
  Ptr<ChatMsg> gData;

  void setup(const Ptr<ChatMsg>& line);  // null changes nothing
};
