// A row of the letters: from whom and when, the title, whether it has been read, and a tick to choose it by.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/BaseCreatable.h"

struct MailBox;

class OneMail : public BaseCreatable<OneMail> {
 public:
  static constexpr auto prefabPath = "prefabs/Mail/OneMail";

  Ref<engine::Label> comeCaption, comeLabel, dateLabel, titleLabel;
  Ref<ButtonEnDisable> checkBox;
  Ref<Object> ReadedIcon;
  Ref<engine::Button> selfButton;
  Ref<Object> NoPart, NorPart;  // for an empty list, and for a letter
  Ptr<MailBox> gData;

  std::function<void(const Ptr<MailBox>&)> onClickCB;
  std::function<void(const Ptr<MailBox>&, bool isTicked)> onSelectChangeCB;

  void setup(const Ptr<MailBox>& mail, bool isTicked);

  void OninitDo() override;
  void onFirstActive() override;
};
