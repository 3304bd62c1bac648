// The hub of a chapter with bosses of its own that nobody shares.
#pragma once

#include "events/raids/EventHub.h"
#include "ui/panels/BaseCreatable.h"

class EventBoss2DGuiPanel : public BaseCreatable<EventBoss2DGuiPanel>, public EventHub {
 public:
  static constexpr auto prefabPath = "prefabs/EventBoss/EventBoss2DGuiPanel";

  Maybe<engine::Button> helpButton;

  void setup(const Ptr<EventChapterDS>& chds);
  void onGachaClick() { leaveForDraw(); }

  void OninitDo() override { begin(); }
  void onFirstActive() override { listen(this); }
};
