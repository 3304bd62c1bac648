/*
 * Shows what is to be sold or fed and sends the request once the player agrees. Create() stores
 * the list and starts createButton(), which adds the tiles frame by frame; after the last one,
 * showTotals() sums the figures that the tiles hold and words the question. Confirming sends the
 * request that fits m_type and closes the panel without waiting for the reply.
 */
#include "rewards/selling/SellPreviewPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "home/HomeStatus.h"
#include "rewards/selling/PriceDisplay.h"
#include "rules/robots/ownedItems.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/AutoRepositionStackBar.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"
#include "wire/player/workshop.h"

#include <algorithm>
#include <map>

COMPONENT(SellPreviewPanel, ConfirmMsg, GetLabel, ButtonConfirm, ButtonCancel, gridObject, ARSB, MoneyGO,
          MetalGO, ResourceGO, ItemGO, MoneyLabel, MetalLabel, ResourceLabel)

namespace {

using sellType = SellPreview::sellType;
using Panel = SellPreviewPanel;

constexpr int32_t usualRank = 1;  // above it, the question warns

struct Kind {
  const char *question, *rareQuestion;
  const char* heading;  // of the totals
  // Pointers to members, so that this table can name the boxes of a panel that does not exist yet.
  std::vector<Ref<Object> Panel::*> totals;
};
// sellType::None has no entry; showTotals() then returns without wording a question or switching
// on a total.
const std::map<sellType, Kind> kinds{
    {sellType::pilot, {"[SM001]", "[SM002]", "[SM003]", {&Panel::MoneyGO, &Panel::ItemGO}}},
    {sellType::parts,
     {"[SM009]", "[SM010]", "[SM003]", {&Panel::MetalGO, &Panel::ResourceGO, &Panel::ItemGO}}},
    {sellType::weapon,
     {"[SM009]", "[SM010]", "[SM003]", {&Panel::MetalGO, &Panel::ResourceGO, &Panel::ItemGO}}},
    {sellType::upgrade, {"[SM006]", "[SM007]", "[SM011]", {&Panel::MoneyGO}}}};

// False also for a pilot that the player does not own.
bool isGrowthChip(int64_t uid) {
  const auto pilot = ownedPilot(uid);
  return pilot && pilot.row->Type == Common::PilotType::GrowWash;
}

}  // namespace

Ref<SellPreviewPanel> SellPreviewPanel::Create(Object& parent, std::vector<int64_t> uids, sellType type,
                                               int64_t target) {
  const auto panel = BaseUIPanel::Create(parent);
  panel->sellList = std::move(uids);
  panel->m_type = type;
  panel->target_ = target;
  // The totals begin switched off; showTotals() turns on those that its kind lists.
  panel->ARSB->setAllBit(false);
  caption(panel->ButtonConfirm, "[10080]");
  caption(panel->ButtonCancel, "[10081]");
  // Stands until showTotals() sets the heading of the kind, which is a different one for feeding.
  caption(panel->GetLabel, "[SM003]");
  // createButton() reads sellList, m_type and target_, so they are set before it runs.
  panel->run(panel->createButton());
  return panel;
}

void SellPreviewPanel::onFirstActive() {
  ButtonAddSound::addOKBtnSound(ButtonConfirm)->clicked.add(this, &SellPreviewPanel::onConfirmEvent);
  ButtonAddSound::addCancelBtnSound(ButtonCancel)->clicked.add(this, &SellPreviewPanel::onCancelEvent);
  HomeStatus::MenuEvent.add(this, &SellPreviewPanel::HidePanelM);
}

// A row with each frame.
Task SellPreviewPanel::createButton() {
  std::vector<Ref<ButtonSellItem>> rows;
  // The loop holds its place in sellList across frames, so the list must not change until it is
  // through.
  for (const int64_t uid : sellList) {
    rows.push_back(ButtonSellItem::Create(gridObject->object()));
    rows.back()->init(uid, m_type, target_);
    gridObject->place();
    // Making the tiles is spread out: 30 of them take 30 frames, and the totals appear after that.
    co_await engine::nextFrame();
  }
  showTotals(rows);
}

void SellPreviewPanel::showTotals(const std::vector<Ref<ButtonSellItem>>& rows) {
  const auto kind = kinds.find(m_type);
  if (kind == kinds.end()) return;
  const Kind& texts = kind->second;
  // Adds up one field of the tiles, chosen by the pointer: two pilots with money 300 and 200 give
  // 500.
  const auto sum = [&](int32_t ButtonSellItem::*value) {
    int32_t all = 0;
    for (const auto& row : rows) all += (*row).*value;
    return all;
  };
  // One tile is enough: grades 1, 1 and 2 bring the warning, while 1, 1 and 1 do not.
  const bool isRare =
      std::ranges::any_of(rows, [](const Ref<ButtonSellItem>& row) { return row->rank > usualRank; });
  caption(ConfirmMsg, isRare ? texts.rareQuestion : texts.question, rows.size());
  caption(GetLabel, texts.heading);
  MoneyLabel->text = std::to_string(sum(&ButtonSellItem::money));
  MetalLabel->text = std::to_string(sum(&ButtonSellItem::metal));
  ResourceLabel->text = std::to_string(sum(&ButtonSellItem::resource));
  // Feeding brings no reward items, so their display is not even made.
  if (m_type != sellType::upgrade)
    PriceDisplay::showSellItem(SellItem, *ItemGO, sum(&ButtonSellItem::SellItemCnt), 146);
  for (const auto total : texts.totals) ARSB->setOnOffBitByKilnObject(*(this->*total), true);
}

void SellPreviewPanel::onConfirmEvent() {
  // `asking` is shared by all panels of this class, so a request from an earlier one also holds
  // this one back.
  if (asking.isWaiting() || instance.get() != this) return;  // it may be closing
  switch (m_type) {
    case sellType::pilot:
      Debug::Log("RequestSellpilot pilot");
      asking.send(make<RequestSellPilot>({.sellUIDList = sellList}));
      break;
    case sellType::parts:
      asking.send(make<RequestSellPartsOrWeapon>({.sellPartUIDList = sellList}));
      Debug::Log("RequestSellPartsOrWeapon parts");
      break;
    case sellType::weapon:
      asking.send(make<RequestSellPartsOrWeapon>({.sellWeaponUIDList = sellList}));
      Debug::Log("RequestSellPartsOrWeapon weapon");
      break;
    case sellType::upgrade:
      // Two or more pilots of the GrowWash type need a second consent. The panel stays open behind
      // that question, whose OK leads to EnhancePilot().
      if (std::ranges::count_if(sellList, isGrowthChip) > 1) {
        SimpleMessageBoxPanel::Create(Localize::Get("[M21084]"), SimpleMessageBoxPanel::OK_CANCEL)
            ->setOKDo(this, &SellPreviewPanel::EnhancePilot);
        return;
      }
      return EnhancePilot();
    case sellType::None:
      break;
  }
  removeThis();
}

void SellPreviewPanel::EnhancePilot() {
  // Asked again, because the second question may have stood open since onConfirmEvent() checked.
  if (asking.isWaiting() || instance.get() != this) return;
  asking.send(make<RequestEnhacePilot>({.UID = target_, .consumeUIDList = sellList}));
  removeThis();
}

void SellPreviewPanel::onCancelEvent() { removeThis(); }
