// The list of the pilots' workshop, on which the player picks one to be fed or looked at, or up to ten to be
// fed to another one or sold.
#pragma once

#include "ui/lists/ChoicePage.h"

class PriceDisplay;
struct PilotInstance;
struct ResponseSellPilot;

class UpgradeSelectPilot : public ChoicePage {
 public:
  enum class mode : int32_t { None, targetMode, selectMode };

  Ref<engine::Label> SellMoneyNum;  // what a sale brings
  Ref<Object> SellPart, SellItemPar;

  mode m_mode = mode::None;

  void init(mode newMode);
  static bool isFree(int64_t uid);  // he may be fed or sold: neither locked nor in a team
  bool checkCanShow(int64_t uid) const override;

  void onCreated() override;
  void onFirstActive() override;

 protected:
  Order order() const override;
  std::vector<int64_t> getSortedList() const override;
  void fill(ChoiceTile& tile, int64_t uid) override;
  int32_t getModeKey() const override { return static_cast<int32_t>(m_mode); }
  bool checkVaild(int64_t uid) const override;
  bool mayStay(int64_t uid) const override { return isFree(uid); }
  std::vector<int64_t>* selection() override;
  int64_t* pick() override;
  void checkselectNum() override;
  void confirm() override;
  void leave() override;

 private:
  void sellEvent(const Ptr<ResponseSellPilot>& reply);

  bool serves(int32_t type, bool isInTeam) const;  // of his row

  std::vector<int64_t> selectPilotID;  // to be sold
  int64_t targetUID = 0;               // picked; the workshop hears of it when the player confirms
  Ref<PriceDisplay> SellItem;
};
