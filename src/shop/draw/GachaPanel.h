// The draw screen: offers as banners, each with a single draw and mostly one of ten. What comes out is
// revealed before the ring of light.
#pragma once

#include "engine/ui/Grid.h"
#include "shop/draw/OfferButton.h"
#include "shop/draw/OfferPages.h"
#include "ui/panels/BaseUIPanel.h"

struct Collection;
struct GiftData;

class GachaPanel : public BaseUIPanel<GachaPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/GaCha Panel";

  struct PairGacha {
    int32_t group = 0;
    Ptr<ChargeShopDS> Key{}, Value{};  // one draw, and ten
    bool error = false;                // the table has two rows for one of them
    bool operator==(const PairGacha&) const = default;
  };

  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> BackButton, VIPButton;  // the second one leads to the bundles
  Ref<OfferPages> pages;

  // Below the banner.
  Ref<Object> pricePart;
  Ref<engine::Grid> drawButtons;
  Ref<OfferButton> OneDraw, TenDraw;
  Ref<Object> GoldInfo, FriendPointInfo;  // what the player has of what pays
  Ref<engine::Label> GoldInfoCaption, GoldInfoLabel, GoldInfoPaidCaption, GoldInfoPaidLabel,
      GoldInfoFreeCaption, GoldInfoFreeLabel;
  Ref<engine::Label> FriendPointInfoCaption, FriendPointInfoPaidLabel;
  Ref<engine::Sprite> FriendPointIcon;
  Ref<engine::Picture> FriendPointIconT;
  Ref<Object> stepGObj;  // of an offer that comes in steps
  Ref<engine::Label> stepCntLabel, stepMaxLabel;
  std::vector<Ref<Object>> StepBGs;  // grounds, of which the edition shows one or two
  Ref<Object> LimitCountGO;          // in some editions: how often it can still be bought
  Ref<engine::Label> LimtiCountLabel;

  void gotoPage(int32_t shopID);
  void TutorialDraw();

  void OninitDo() override;
  void onFirstActive() override;
  void onStep() override;
  void OnDestroyDo() override;
  void noretActionDo() override;

 private:
  static std::vector<PairGacha> getSortedList();
  const PairGacha* nowGacha() const;
  void setupList();
  void updateCurrentPrice();
  void updateStepInfo() const;
  void updateBuyLimit() const;

  void openBundlesOnceADay();
  void onVIPButtonClick();
  void onBannerTap(const Ptr<ChargeShopDS>& offer);

  void ask(const Ptr<ChargeShopDS>& offer);
  void draw(int32_t shopID);
  void onRequestCallback(int32_t reqResult, List<GiftData> boItem, const List<GiftData>& spItem);
  void doGacha(const List<GiftData>& rewards);
  void reveal(const List<GiftData>& rewards);
  void backToGacha();

  std::vector<PairGacha> offers;
  Ptr<ChargeShopDS> shown;                // the single draw of the offer that the player sees
  bool gachaIng = false;                  // a draw waits for its reply
  bool stopUpdateList = false;            // until what it brought has been revealed, the list stays as it is
  double preActionTime = 0;               // of the player's last action, in real time
  int32_t maxIdleTime = 0;                // in seconds; 0: he may stay as long as he likes
  List<Collection> storedCollectionList;  // before the draw
};
