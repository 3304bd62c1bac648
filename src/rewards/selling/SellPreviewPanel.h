// The last question before pilots, parts or weapons are sold, or pilots are fed to another one: what goes,
// and what that brings or costs.
//
//   SellPreviewPanel::Create(*object().parent(), selectedID, SellPreview::sellType::parts);
//
//   void sellEvent(reply) {                          // whoever lists the things takes the answer
//     if (SellPreviewPanel::asking.answered()) ...   // it ends the cover over the screen
//   }
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "rewards/selling/ButtonSellItem.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class AutoRepositionStackBar;
class PriceDisplay;

class SellPreviewPanel : public BaseUIPanel<SellPreviewPanel> {
 public:
  using sellType = SellPreview::sellType;
  static constexpr auto prefabPath = "prefabs/Sell/Sell Preview Panel";

  Ref<engine::Label> ConfirmMsg, GetLabel;  // the question; what stands before the totals
  Ref<engine::Button> ButtonConfirm, ButtonCancel;
  Ref<engine::Grid> gridObject;
  Ref<AutoRepositionStackBar> ARSB;  // the totals
  Ref<Object> MoneyGO, MetalGO, ResourceGO, ItemGO;
  Ref<engine::Label> MoneyLabel, MetalLabel, ResourceLabel;
  Ref<PriceDisplay> SellItem;

  // `target`: the pilot to whom the others are fed.
  static Ref<SellPreviewPanel> Create(Object& parent, std::vector<int64_t> uids, sellType type,
                                      int64_t target = 0);
  static void HidePanel() { RemovePanel(); }
  static inline Asking asking;  // for the sale or feeding; it outlives this panel

  void onFirstActive() override;
  void onConfirmEvent();
  void onCancelEvent();

 private:
  Task createButton();
  void showTotals(const std::vector<Ref<ButtonSellItem>>& rows);
  void EnhancePilot();

  std::vector<int64_t> sellList;
  sellType m_type = sellType::None;
  int64_t target_ = 0;
};
