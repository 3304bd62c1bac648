// The arena's page of rankings. One that has just come is not asked for again.
#pragma once

#include "events/arena/ArenaPage.h"
#include "rules/ArenaCommon.h"
#include "ui/widgets/TabManager.h"

class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
}  // namespace engine

class ArenaRankPart : public ArenaPage {
 public:
  Ref<engine::Button> SelfRankButton, TopRankButton, FriendRankButton, LastRankButton;
  Ref<InfiniteListPopulator> dragPanel;
  Ref<engine::Label> LastUpdateTimeLabel, NoticeLabel;

  ArenaCommon::rankType nowRankType = ArenaCommon::SELF_RANK;

  void onFirstActive() override;
  void onEnabled() override;

 private:
  void pageChange();
  void updateList();
  void onErrorUpdate(int64_t code, std::string text);

  TabManager tabman;
  bool isEmptied = false;  // by an error: the list is filled anew when the page is next shown
};
