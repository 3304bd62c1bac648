// The player's friends, and who asks to be one: he looks at them, ends a friendship, answers requests, and
// looks for others.
//
// The server sends the relations by itself. Names, levels and pilots are asked for once they are needed, and
// kept for a few minutes.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/lists/SortManager.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

#include <set>

struct FriendDetails;
struct FriendRecord;

class FriendPanel : public BaseUIPanel<FriendPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Friend/Friend Panel";
  static constexpr int32_t MAX_INVITE_FRIEND = 30;
  enum class FriendPanelType { Real, Invited };

  Ref<engine::Label> TitleLabel, CountLabel;
  Ref<engine::Button> BackButton, RealTab, InvitedTab, SortButton, AddFriendButton, InviteButton;
  Ref<InfiniteListPopulator> friendList;

  List<FriendRecord> getSortedList() const;  // of the current page

  void OninitDo() override;
  void onFirstActive() override;
  void OnDestroyDo() override;
  void noretActionDo() override;

 private:
  void addSorters();
  void onSortClick();
  bool isOnPage(const FriendRecord& record) const;
  void setupFriendList();
  void showCount(size_t count) const;

  std::vector<int64_t> missingDetails() const;
  void checkUpdateFD();
  void updateReqDict();
  void onFriendDetailsUpdate(const List<FriendDetails>& found);

  void act(int32_t action, int64_t acctID, const char* title, const char* question);
  void onRequestCallback(int64_t reqAction, int64_t reqResult);

  FriendPanelType usingPanel = FriendPanelType::Real;
  TabManager tabs;
  SortManager<FriendDetails> sortMgr;
  Asking asking, askingDetails;
  std::vector<int64_t> reqDict;      // whose details are on their way
  std::set<int64_t> fdNotFoundList;  // whom the server does not know
  bool delayUpdate = false;          // they are about to be asked for
};
