// Offers as large banners, one at a time: the player turns the pages and sees how long the offer still
// stands.
//
//   pages->onSelect = [this](const Ptr<ChargeShopDS>& offer) { ... };
//   pages->show(offers, 0);
#pragma once

#include "engine/text/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/lists/RestrictedReboundingSV.h"
#include "ui/widgets/DotProgressBar.h"

struct ChargeShopDS;

class OfferPages : public Component {
 public:
  Ref<InfiniteListPopulator> list;
  Ref<RestrictedReboundingSV> turner;
  Ref<DotProgressBar> pageBar;
  Ref<engine::Button> leftArrow, rightArrow;
  Ref<Object> countDownPart;
  Ref<engine::Label> countDownLabel;

  std::function<void(const Ptr<ChargeShopDS>&)> onSelect;  // also after each `show`
  std::function<void(const Ptr<ChargeShopDS>&)> onTap;     // of a banner
  std::function<void()> onTurn;                            // by an arrow

  void show(const List<ChargeShopDS>& offers, int32_t start);
  void jumpTo(int32_t page) { list->JumpToIndex(page); }

  void onCreated() override;
  void onFirstActive() override;
  void onStep() override;

 private:
  void turn(int32_t pages);
  void select(int32_t page, const Ptr<ChargeShopDS>& offer);

  engine::DateTime remainTime;
};
