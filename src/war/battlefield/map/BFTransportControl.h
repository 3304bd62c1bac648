// The traffic on one route, in one direction: ships, and an arrow in the colour of whoever uses it. Where
// both countries do, their arrows take turns.
#pragma once

#include "war/battlefield/map/BFTransportIndicator.h"
#include "war/battlefield/map/ShippingLine.h"

class BFTransportControl : public Component {
 public:
  static constexpr int64_t SHIPPING_DURATION = 7;  // seconds that a ship takes

  static Ref<BFTransportControl> Create(Object& parent, Ref<BFStronghold> a, Ref<BFStronghold> b);

  bool leads(int32_t startID, int32_t goalID) const;
  void UpdateTransports();  // the route is used more, or less

  void onFixedStep() override;

 private:
  void UpdateShippingLineDisplay();
  ShippingLine& lineOf(int32_t country);
  void OnIndicateFinished();
  void ShowNext();
  void remove(const Ref<BFTransportIndicator>& indicator);

  Ref<BFStronghold> aSH, bSH;
  std::vector<Ref<BFTransportIndicator>> indicators;  // one for each country
  std::vector<ShippingLine> shippingLines;
  Ref<BFTransportIndicator> curIndicator;  // that is on its way
  int32_t curIndex = 0;
};
