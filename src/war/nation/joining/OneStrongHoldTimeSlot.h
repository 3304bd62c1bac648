// A stronghold session in the list of those that can be booked.
#pragma once

#include "core/containers/Pair.h"
#include "ui/panels/BaseCreatable.h"

#include <functional>

namespace engine {
class Button;
class Label;
}  // namespace engine

class OneStrongHoldTimeSlot : public BaseCreatable<OneStrongHoldTimeSlot> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneStrongHoldTimeSlot";
  using Session = Pair<int32_t, int32_t>;  // see StrongHoldBookingPanel

  Ref<engine::Label> NameLabel;
  Ref<engine::Button> SelectButton;

  Session gData;
  std::function<void(const Session&)> onClickCB;

  void setup(const Session& data);
  void updateAsData(bool setLighten);
  void setSelected(bool selected);

  void onFirstActive() override;
};
