/*
 * Turns a list of rewards into a grid of icons, each able to open more about itself. Create clears
 * away an older panel, then setTitle and setRetInfo can be chained before setupList fills the
 * grid. The return info stays in the panel until a hold on an icon needs it: showDetail then hides
 * the panel, and shows it again when the detail is done.
 */
#include "rewards/model/ItemGotPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/ui/ScrollView.h"
#include "home/HomeStatus.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/widgets/captions.h"
#include "wire/player/mail.h"

#include <algorithm>

COMPONENT(ItemGotPanel, gridObject, TitleLabel, ConfirmButton)

Ref<ItemGotPanel> ItemGotPanel::Create(Object& parent) {
  RemovePanel();
  return BaseUIPanel::Create(parent);
}

void ItemGotPanel::OninitDo() {
  caption(TitleLabel, "[20232]");
  caption(ConfirmButton, "[20233]");
}

void ItemGotPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ConfirmButton)->clicked.add(this, &ItemGotPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &ItemGotPanel::HidePanelM);
}

Ref<ItemGotPanel> ItemGotPanel::setTitle(const std::string& title) {
  writeOn(TitleLabel, title);
  return this;
}

Ref<ItemGotPanel> ItemGotPanel::setRetInfo(const ChargeShopCommon::ChargeShopReturnInfo& RetInfo) {
  LongPressRetInfo = RetInfo;
  return this;
}

void ItemGotPanel::showDetail(ButtonGiftItem& icon) {
  const auto begin = [this] {
    HidePanel();
    LongPressRetInfo.changePanelCB();
  };
  // The detail may outlive this panel, so the way back holds a Ref and does nothing once the panel
  // is gone.
  const auto end = [self = Ref<ItemGotPanel>(this)] {
    if (!self) return;
    ShowPanel();
    self->LongPressRetInfo.onFinish();
  };
  icon.CommonLongPressAction(*object().parent(), begin, end, nullptr, false);
}

void ItemGotPanel::setupList(const std::vector<TICU>& data, const std::vector<TICU>& newItem) {
  Object& grid = gridObject->object();
  // The loop ends on the child count, so an old icon is detached before it is destroyed and need
  // not vanish at once.
  while (grid.childCount() > 0) {
    Object& old = grid.child(0);
    old.setParent(nullptr);
    old.destroy();
  }
  for (const TICU& gift : data) {
    const auto icon = ButtonGiftItem::create(grid, 1);
    GetOrAddComponent<engine::ScrollDrag>(*icon);
    GiftRelatedStaticFunc::universial_setGiftIcon(gift.type, gift.id, gift.count, icon, true, true, false);
    icon->setGdata(gift.type, gift.id, gift.count, gift.uid);
    icon->onLongPressCB = [this, icon] { showDetail(*icon); };
    // Type and id alone are compared, so two copies of one new pilot are both marked, whatever
    // their uids.
    icon->newSprite->object().setActive(std::ranges::any_of(
        newItem, [&](const TICU& one) { return one.type == gift.type && one.id == gift.id; }));
  }
  gridObject->place();
}

void ItemGotPanel::setupList(const List<GiftData>& data, const std::vector<TICU>& newItem) {
  setupList(GiftRelatedStaticFunc::referencesOf(data), newItem);
}
