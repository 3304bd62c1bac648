/*
 * Shows offers as pages and keeps dots, countdown and listeners in step with the page in view. The
 * list reports each selection to select, which passes the offer on through onSelect.
 */
#include "shop/draw/OfferPages.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "rules/TimeCommon.h"
#include "rules/shop/offers.h"
#include "shop/draw/ButtonGachaItem.h"
#include "wire/master/shop.h"

COMPONENT(OfferPages, list, turner, pageBar, leftArrow, rightArrow, countDownPart, countDownLabel)

void OfferPages::onCreated() {
  list->rows<ButtonGachaItem>([this](ButtonGachaItem& banner, const Ptr<ChargeShopDS>& offer) {
    banner.init(offer);
    // The handler looks up onTap when the tap comes, so the owner may set it after the banners are
    // filled.
    banner.OnClickCB = [this](const Ptr<ChargeShopDS>& tapped) {
      if (onTap) onTap(tapped);
    };
  });
  list->onSelectionChange = [this](int32_t page, std::any entry) {
    if (entry.has_value()) select(page, payloadAs<Ptr<ChargeShopDS>>(entry));
  };
}

void OfferPages::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(leftArrow)->clicked.add(this, [this] { turn(1); });
  ButtonAddSound::addNormalBtnSound(rightArrow)->clicked.add(this, [this] { turn(-1); });
}

void OfferPages::turn(int32_t pages) {
  if (onTurn) onTurn();
  turner->MovePage(pages, false, false);
}

void OfferPages::show(const List<ChargeShopDS>& offers, int32_t start) {
  for (const auto& arrow : {leftArrow, rightArrow}) arrow->object().setActive(offers.size() > 1);
  // Hidden before the list is filled, because the selection that follows can switch it on again
  // through select.
  countDownPart->setActive(false);
  pageBar->Init(start, static_cast<int32_t>(offers.size()));
  list->InitTableView(offers, start, false);
  Debug::Log("move back to page:", start);
}

void OfferPages::select(int32_t page, const Ptr<ChargeShopDS>& offer) {
  pageBar->setIdx(page);
  const bool ends = offer->NewPlayerTime != 0 || offer->countDownRequire == 1;
  countDownPart->setActive(ends);
  // Despite its name this is the moment of ending; onStep works out from it what is left.
  if (ends) remainTime = ChargeShopCommon::getEndingTime(*offer);
  if (onSelect) onSelect(offer);
}

void OfferPages::onStep() {
  if (countDownPart->isActiveSelf()) countDownLabel->text = TimeCommon::GetTimeRemain(remainTime);
}
