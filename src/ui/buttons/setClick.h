// What a button does from now on, in place of what its owner gave it before. So rows that show one entry
// after the other get their buttons:
//
//   list->rows<OneMail>([this](OneMail& row, const Ptr<MailBox>& mail) {
//     setClick(row.ReadButton, this, [this, mail] { read(mail); });
//   });
#pragma once

#include "engine/ui/Button.h"

namespace ButtonAddSound {
Ref<engine::Button> addNormalBtnSound(Ref<engine::Button> btn);
}

template <class Owner, class Handler>
void setClick(const Ref<engine::Button>& button, Owner* owner, Handler handler) {
  button->clicked.removeAll(owner);
  ButtonAddSound::addNormalBtnSound(button)->clicked.add(owner, std::move(handler));
}
