// The workshop's list. The player picks what he enhances, with what, from which blueprint he builds, what he
// looks at, or up to ten parts or weapons to sell: the workshop's `m_action` and `m_mode` say which.
#pragma once

#include "ui/lists/ChoicePage.h"

#include <set>

class AutoRepositionStackBar;
class PriceDisplay;
struct ResponseSellPartsOrWeapon;

class UpgradeSelectedParts : public ChoicePage {
 public:
  Ref<engine::Label> Title;                           // what he chooses for
  Ref<engine::Button> m_partsButton, m_weaponButton;  // what is listed
  Ref<Object> selectedPart, selectedWeapon;           // the one that is open
  Maybe<engine::Sprite> countSign;                    // beside the number of them
  Ref<AutoRepositionStackBar> SellPart;               // what the sale brings
  Ref<Object> SellMetalPar, SellResourcePar, SellItemPar;
  Ref<engine::Label> SellMetalNum, SellResourceNum;
  Ref<PriceDisplay> SellItem;

  std::vector<int64_t> selectedID;                                     // to be sold
  int64_t targetPartsUID = 0, targetWeaponUID = 0, targetItemUID = 0;  // or the one that is picked
  int32_t sellMetal = 0, sellResource = 0, sellRewardItemsCnt = 0;

  void init();  // for what the workshop is about now
  bool checkVaild(int64_t uid) const override;

  void onCreated() override;
  void onFirstActive() override;

 private:
  Order order() const override;
  std::vector<int64_t> getSortedList() const override;
  void fill(ChoiceTile& tile, int64_t uid) override;
  int32_t getModeKey() const override;
  bool mayStay(int64_t uid) const override;
  std::vector<int64_t>* selection() override;
  int64_t* pick() override;
  bool marksWhenFilled() const override;
  void checkselectNum() override;
  void confirm() override;
  void leave() override;

  bool isMounted(int64_t uid) const;
  bool canBeEnhanced(int64_t uid) const;
  bool isMaterial(int64_t uid) const;
  void openKind(bool ofParts);
  void showKind() const;
  void openDetails(int64_t uid) const;
  void sellEvent(const Ptr<ResponseSellPartsOrWeapon>& reply);

  std::set<int64_t> TeamParts, TeamWeapon;  // what robots carry
};
