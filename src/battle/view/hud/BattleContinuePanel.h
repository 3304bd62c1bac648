// Offers to go on with a lost battle for diamonds. The battle then either continues or ends.
//
// It stands still meanwhile, and the offer stays until the player has taken or refused it.
#pragma once

#include "core/async/OnePerScene.h"
#include "ui/panels/Asking.h"

class FadingPanel;
struct ChargeShopDS;
struct GiftData;

namespace engine {
class Button;
class Label;
class Widget;
}  // namespace engine

class BattleContinuePanel : public OnePerScene<BattleContinuePanel> {
 public:
  static constexpr int32_t CHARGE_SHOP_ITEM_TYPE_CONTINUE = 6;

  Ref<engine::Button> buttonContinue, buttonCancel;
  Ref<engine::Label> labelPrice, labelOwnNum;
  std::vector<Ref<engine::Widget>> priceRow;  // from left to right; the first one carries the others
  Ref<FadingPanel> fading;

  void Show();
  void Hide();

  void onCreated() override;

 private:
  void OnContinueClick();
  void OnCancelClick();
  void ask(const std::string& question, void (BattleContinuePanel::*agreed)());
  void buy();
  void decline();
  void onPurchasesKnown();
  void onRequestCallback(int32_t reqResult, List<GiftData> boItem, Ptr<GiftData> pBounds);
  void UpdateTMMoney();
  void UpdatePriceLabelDisplay() const;
  void DoContinue();
  void end();

  Ptr<ChargeShopDS> srcData;
  int32_t curTMMoney = 0;
  Asking asking;
  bool mayHavePaid = false;  // no answer came
  Asking learning;           // whether he has
};
