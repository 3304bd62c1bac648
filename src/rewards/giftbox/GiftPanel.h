// The gift box: what the server has sent to the player. He takes one gift, the ten newest, or ten that need
// no room in his bags.
//
// A reply can bring gifts and a refusal, when some of them did not fit: he sees the gifts first.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

struct Collection;
struct GiftData;
struct MailBox;
namespace ChargeShopCommon {
enum class ChargeShopExpandType : int32_t;
}

class GiftPanel : public BaseUIPanel<GiftPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Gift/Gift Panel";

  Ref<InfiniteListPopulator> dragPanel;
  Ref<engine::Label> TitleLabel, GiftCountCaption, GiftCountLabel;
  Ref<engine::Button> GetAllButton, GetStackItemButton, BackButton;
  Ref<engine::Button> AllButtonTab, TimeLimitButtonTab, NoTimeLimitButtonTab;
  Ref<engine::Label> PilotCountCaption, PartCountCaption, WeaponCountCaption, FriendPointCountCaption;
  Ref<engine::Label> PilotCountLabel, PartCountLabel, WeaponCountLabel, FriendPointCountLabel;

  List<MailBox> getSortedList() const;  // of the current tab, the newest first

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void setupAccountDetail();
  void setupMailList();
  void DelaySetupMailList();
  void onGetAllClick();
  void onGetStackItemClick();
  void take(const std::vector<int64_t>& mails);
  void onRequestCallback(int64_t reqAction, const List<GiftData>& gotGift);
  void onGotGift(const List<GiftData>& gotGift, std::function<void()> FinishCB);
  void showItemGotPannel(const List<GiftData>& gotGift, std::function<void()> FinishCB);
  void showReqError(int64_t reqAction, bool hasGifts);
  void offerRoom(ChargeShopCommon::ChargeShopExpandType bag);

  TabManager tabman;
  Asking asking;
  std::vector<int64_t> stroedGetUIDList;  // the mails that are being taken
  List<Collection> storedCollectionList;  // what the player knew before
};
