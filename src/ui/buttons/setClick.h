// What a button does from now on, in place of what its owner gave it before. So rows that show one entry
// after the other get their buttons:
//
//   list->rows<OneMail>([this](OneMail& row, const Ptr<MailBox>& mail) {
//     setClick(row.ReadButton, this, [this, mail] { read(mail); });
//   });
#pragma once

#include "engine/core/Ref.h"

#include <functional>

namespace engine {
class Button;
}

void setClick(const engine::Ref<engine::Button>& button, engine::Tracked* owner,
              std::function<void()> action);
