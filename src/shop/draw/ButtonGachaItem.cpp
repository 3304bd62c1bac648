/*
 * Shows the banner of one shop row and, when clicked, hands that row to OnClickCB.
 */
#include "shop/draw/ButtonGachaItem.h"

#include "assets/ButtonAddSound.h"
#include "rewards/banners/EventBannerTexture.h"
#include "wire/master/shop.h"

COMPONENT(ButtonGachaItem, icon, SelectButton)

void ButtonGachaItem::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, [this] {
    if (OnClickCB) OnClickCB(gData);
  });
}

void ButtonGachaItem::init(const Ptr<ChargeShopDS>& row) {
  gData = row;
  // An existing banner component is reused, so init can run again for another row.
  const auto banner = GetOrAddComponent<EventBannerTexture>(*this);
  banner->icon = icon;
  banner->setSize(BannerW, BannerH);
  banner->setImg(row->PicName, false);
}
