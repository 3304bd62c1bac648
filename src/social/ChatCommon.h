// The guild's chat as its buttons show it: how many lines nobody has read yet.
#pragma once

#include "engine/ui/Button.h"

namespace ChatCommon {

constexpr int32_t CHAT_MSG_MAX = 30;                   // letters
constexpr const char* ERROR_SYSTEM_NAME = "[SYSTEM]";  // who speaks when the client itself does
constexpr const char* noMsg_sprite = "Guild_chat_white";
constexpr const char* yesMsg_sprite = "Guild_chat_green";

void updateChatButton(engine::Button& button);

}  // namespace ChatCommon
