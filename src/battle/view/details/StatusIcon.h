// A status as a small icon, covered while it does not apply. Held down, it tells what the status does.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

class Status;
struct StatusDSData;

namespace engine {
class Sprite;
}

class StatusIcon : public Component, public engine::TouchReceiver {
 public:
  static constexpr int32_t defaultSize = 56;                     // in UI units
  static Ref<StatusIcon> Create(Object& parent, bool canHover);  // one that cannot takes no touches

  Ref<engine::Sprite> spriteBG, spriteIcon1, spriteIcon2;
  Maybe<Object> spriteCover;

  void Setup(Ptr<Status> src, bool enabling, int32_t size);  // nothing without a status
  void Setup(int32_t statusID, int32_t size);                // one that nobody has; nothing without its row
  void Reset();
  int32_t statusID() const { return sID; }

  void onPress(bool isPressed) override { ShowDetail(isPressed); }
  void onHover(bool isOver) override { ShowDetail(isOver); }
  void onDisabled() override;

 private:
  void UpdateIcon(const StatusDSData& row, int32_t size);
  void ShowDetail(bool b);

  int32_t sID = 0;
  bool statusEnabled = true;
  bool isTold = false;  // its detail is open
  Ptr<Status> status;
  Ptr<StatusDSData> dsData;
};
