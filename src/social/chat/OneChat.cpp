/*
 * Shows one chat line; null leaves the row with its former text.
 */
#include "social/chat/OneChat.h"

#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(OneChat, NameLabel, MsgLabel)

void OneChat::setup(const Ptr<ChatMsg>& line) {
  if (!line) return;
  gData = line;
  writeOn(NameLabel, line->sender + ":");
  writeOn(MsgLabel, line->msg);
}
