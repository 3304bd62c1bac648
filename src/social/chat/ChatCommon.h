// What the chats have in common, and the buttons that open the guild's: they count the lines that the player
// has not read yet.
#pragma once

#include "engine/ui/Button.h"

namespace ChatCommon {

constexpr int32_t CHAT_MSG_MAX = 30;                   // letters
constexpr const char* ERROR_SYSTEM_NAME = "[SYSTEM]";  // who speaks when the client itself does
constexpr const char* noMsg_sprite = "Guild_chat_white";
constexpr const char* yesMsg_sprite = "Guild_chat_green";

// How the server takes a line.
enum GuildChannelResult : int32_t { ENUM_Success, Msg_Too_Long, Speak_Too_Often, Invalid_Speaker };

void updateChatButton(engine::Button& button);

}  // namespace ChatCommon
