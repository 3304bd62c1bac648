// Lines of talk in a list, the newest at its end. Whoever reads there sees each new line; who has scrolled
// back keeps his place.
#pragma once

#include "core/prelude.h"

#include <string>
#include <vector>

class InfiniteListPopulator;
struct ChatMsg;

class ChatLog {
 public:
  void showIn(const Ref<InfiniteListPopulator>& list);  // its rows become those of a chat

  void add(Ptr<ChatMsg> line) { lines_.push_back(std::move(line)); }
  void addSystem(const std::string& text);  // said by the client: nobody else reads it
  void clear() { lines_.clear(); }
  const std::vector<Ptr<ChatMsg>>& lines() const { return lines_; }

  // After lines were added.
  void refresh();
  void jumpToEnd();

 private:
  int32_t lastPage() const;  // the line at its top

  Ref<InfiniteListPopulator> list_;
  std::vector<Ptr<ChatMsg>> lines_;
};
