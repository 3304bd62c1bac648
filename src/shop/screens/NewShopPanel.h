// The item shop: its sub-shops as tabs, what the chosen one sells, and how much the player has of whatever
// pays there.
//
//   NewShopPanel::Create()->Setup(2, -1);
#pragma once

#include "core/async/LinkCallBack.h"
#include "rules/TICU.h"
#include "ui/panels/BaseUIPanel.h"

#include <vector>

namespace engine {
class Button;
class Grid;
class Label;
}  // namespace engine
class ButtonGiftItem;
class EventBannerTexture;
class HelpTweener;
class InfiniteListPopulator;
class OneShop;
struct ChargeShopDS;

class NewShopPanel : public BaseUIPanel<NewShopPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/New Shop Panel";
  Ref<engine::Button> BackButton;
  Ref<engine::Label> TitleLabel;
  Ref<InfiniteListPopulator> ShopItemInf, ShopInf;  // the goods, the tabs
  Ref<EventBannerTexture> BannerTexture;
  Ref<engine::Grid> UseItemContainer;
  Ref<HelpTweener> DataUpdateTween;  // of the goods
  Ptr<ChargeShopDS> gData;           // the chosen tab's row

  // Opens on a sub-shop and one of its goods, -1 for none. Fires once the goods are listed.
  LCB Setup(int32_t defShopType, int32_t defGoodsID);
  void gotoShopItem(int32_t id);                                    // wherever that is sold
  LCB SwapShop(const Ptr<ChargeShopDS>& shopDS, int32_t defGoods);  // the tabs stay as they are

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void onShopClick(const Ptr<ChargeShopDS>& row, const Ref<OneShop>& tab);
  void onBannerClick();
  LCB UpdateShopListTween(int32_t defGoods);
  void UpdateShopList(int32_t defGoods);
  void showHoldings(std::vector<TICU> kinds);
  std::vector<std::pair<int32_t, int64_t>> onSale() const;
  void followTime();
  void updateBanner();
  void showDetail(ButtonGiftItem& goods);

  Ref<OneShop> preOneShop;
  std::vector<TICU> prePrices;
  std::vector<std::pair<int32_t, int64_t>> listed;  // as `onSale` told it when the list was made
};
