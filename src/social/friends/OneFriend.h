// A row of the friend screen: a friend, or somebody who asks to be one. In an empty list it says so.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "social/PilotFace.h"
#include "ui/panels/BaseCreatable.h"

struct FriendDetails;
struct FriendRecord;

class OneFriend : public BaseCreatable<OneFriend> {
 public:
  static constexpr auto prefabPath = "prefabs/Friend/OneFriendItem";

  Ref<Object> normalPart, noPart;
  Ref<PilotFace> pilot;
  Ref<engine::Label> accountLVLabel, nicknameLabel, renownLabel, lastLoginTimeLabel;
  Ref<engine::Label> renownCaptionl, lastLoginTimeCaption;
  // Details and remove for a friend, accept and refuse for a request.
  Ref<engine::Button> positiveButton, negetiveButton;
  Ref<engine::Sprite> positiveIcon, negetiveIcon;

  int64_t acctID = 0;  // of the other one

  void setup(const Ptr<FriendRecord>& data, bool bRealFriend);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void setupDetail(const Ptr<FriendDetails>& data);  // null: nobody knows him yet
};
