// A row of the gift box: one mail with its first reward as a picture, the names of all, and how long it can
// still be taken.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/panels/BaseCreatable.h"

struct MailBox;

class OneGift : public BaseCreatable<OneGift> {
 public:
  static constexpr auto prefabPath = "prefabs/Gift/OneGiftItem";

  Ref<engine::Button> getButton;
  Ref<engine::Label> giftNameLabel, DetailLabel, DateLabel, ExpireLabel;
  Ref<ButtonGiftItem> giftIcon;
  Ref<Object> NormalPart, NoPart;  // for a mail, and for an empty list
  Maybe<Object> clock;             // beside the time that is left
  Maybe<engine::Label> DetailCaption;

  int64_t GiftUID = 0;  // of its mail

  void setup(const Ptr<MailBox>& data);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void showRewards();
  void updateTimeLimit();

  Ptr<MailBox> gData;
};
