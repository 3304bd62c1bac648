/*
 * Counts the guild lines whose read flag is unset and shows the result on a button as picture and
 * number; with none unread the number is hidden.
 */
#include "social/chat/ChatCommon.h"

#include "core/containers/Pair.h"
#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "wire/player/guild.h"

#include <algorithm>

void ChatCommon::updateChatButton(engine::Button& button) {
  const auto lines = DataManager::instance()->GetGuildChatMsgList();
  const auto unread = std::count_if(lines.begin(), lines.end(), [](const auto& line) { return !line.Key; });
  // The picture is known by its current sprite name, so other sprites of the button stay as they
  // are.
  for (const auto& sprite : button.object().componentsInChildren<engine::Sprite>(true))
    if (*sprite->sprite == noMsg_sprite || *sprite->sprite == yesMsg_sprite) {
      sprite->sprite = unread ? yesMsg_sprite : noMsg_sprite;
      break;
    }
  const auto count = button.object().componentInChildren<engine::Label>(true);
  count->text = unread ? std::to_string(unread) : "";
  count->object().setActive(unread > 0);
}
