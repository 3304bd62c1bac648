/*
 * Holds the lines of a chat and redraws the list from them; showIn must come first, since the
 * redrawing uses its list.
 */
#include "social/chat/ChatLog.h"

#include "core/texts/Localize.h"
#include "social/chat/ChatCommon.h"
#include "social/chat/OneChat.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/player/guild.h"

void ChatLog::showIn(const Ref<InfiniteListPopulator>& list) {
  list_ = list;
  list->sayWhenEmpty(Localize::Get("[CHAT_NONE]"));
  list->rows<OneChat>([](OneChat& row, const Ptr<ChatMsg>& line) { row.setup(line); });
}

void ChatLog::addSystem(const std::string& text) {
  add(make<ChatMsg>({.sender = ChatCommon::ERROR_SYSTEM_NAME, .msg = text}));
}

int32_t ChatLog::lastPage() const {
  // With 12 lines and 5 to a page this is 7; with 3 lines it is 0. The casts to signed let the
  // difference fall below zero instead of wrapping.
  return std::max(0, static_cast<int32_t>(lines_.size()) - static_cast<int32_t>(list_->getPageItemCnt()));
}

void ChatLog::jumpToEnd() { list_->InitTableView(lines_, lastPage(), false); }

void ChatLog::refresh() {
  constexpr float end = 0.999f;  // a list at rest need not stand at 1 to the last digit
  const bool hasScrolledBack = list_->isPoolFilled() && list_->getRelativeIdx() < end;
  // A reader who has scrolled back stays at his index, others move to the newest page.
  list_->InitTableView(lines_, hasScrolledBack ? list_->getSelectedIndex() : lastPage(), false);
}
