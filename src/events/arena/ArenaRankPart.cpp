/*
 * Shows four rankings in one list, with a tab for each. A tab sets nowRankType, and pageChange
 * either asks ArenaRanks for that ranking or draws the stored one after a short delay. Both ways
 * end in updateList, which looks up the store by the type chosen at that moment. A refused request
 * empties the list and sets isEmptied, so that the next showing fills it again.
 */
#include "events/arena/ArenaRankPart.h"

#include "core/async/HelpDelayer.h"
#include "core/containers/Pair.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/arena/ArenaRanks.h"
#include "events/arena/OnePVPRank.h"
#include "net/NetworkManager.h"
#include "rules/TimeCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "wire/battle/arena.h"
#include "wire/player/account.h"

#include <algorithm>

COMPONENT(ArenaRankPart, SelfRankButton, TopRankButton, FriendRankButton, LastRankButton, dragPanel,
          LastUpdateTimeLabel, NoticeLabel)

namespace {

struct Tab {
  const char* name;
  Ref<engine::Button> ArenaRankPart::*button;
  const char* caption;
  ArenaCommon::rankType type;
};
constexpr std::array tabs{
    Tab{"selfRank", &ArenaRankPart::SelfRankButton, "[20463]", ArenaCommon::SELF_RANK},
    Tab{"TopRank", &ArenaRankPart::TopRankButton, "[20464]", ArenaCommon::TOP_RANK},
    Tab{"FriendRank", &ArenaRankPart::FriendRankButton, "[20465]", ArenaCommon::FD_RANK},
    Tab{"LastRank", &ArenaRankPart::LastRankButton, "[20466]", ArenaCommon::LAST_RANK}};

// The player stands second of those in sight, or last. Who is not in it sees its start.
int32_t startAtPlayer(const Rows<PvpRankInfo>& rows) {
  const int64_t own = DataManager::instance()->accountData()->UID;
  // Null rows are passed over, yet they count for the index, which has to match the list's own.
  const auto found = std::ranges::find_if(rows, [=](const auto& row) { return row && row->UID == own; });
  if (found == rows.end()) return 0;
  const auto index = static_cast<int32_t>(found - rows.begin());
  const bool isLast = found + 1 == rows.end();
  // Of ten rows, a player at index 4 gives 3, with one row above him. At index 9, the last, it
  // gives 7, with two above him. At index 0 the result would be -1, so it is held at 0.
  return std::max(0, index - (isLast ? 2 : 1));
}

}  // namespace

void ArenaRankPart::onEnabled() {
  for (const Tab& tab : tabs) TabManager::captionButton(this->*tab.button, tab.caption);
  caption(NoticeLabel, "[PVP_UPDATE_RANK_MSG]");
  // The exchange clears the flag, so one error leads to one refill. Without an error the list
  // keeps its rows.
  if (std::exchange(isEmptied, false)) pageChange();
}

void ArenaRankPart::onFirstActive() {
  dragPanel->sayWhenEmpty(Localize::Get("[ARENA_NOBODY]"));
  dragPanel->rows<OnePVPRank>([](OnePVPRank& row, const Ptr<PvpRankInfo>& player) { row.setup(player); });
  ArenaRanks::arrived.add(this, [this](int32_t type) {
    // Opponents and the other tabs' rankings are announced by the same event.
    if (type == nowRankType && isActive()) updateList();
  });
  NetworkManager::errorReplyEvent.add(this, &ArenaRankPart::onErrorUpdate);
  // The pages have no part of their own, as all share dragPanel; choosing one only runs its
  // callback. The type is captured by value for each.
  for (const Tab& tab : tabs)
    tabman.addPage(tab.name, this->*tab.button, nullptr, [this, type = tab.type] {
      nowRankType = type;
      pageChange();
    });
  // Follows the loop, since the page must exist to be found. This choice also brings the first
  // ranking.
  tabman.ChangePage(tabman.getPageByName("selfRank"));
}

void ArenaRankPart::pageChange() {
  if (ArenaCommon::isPVPRankNeedToUpdate(nowRankType)) return ArenaRanks::instance()->ask(nowRankType);
  HelpDelayer::Instance()->SafeDelayDo(this, 0.15f, [this] { updateList(); });
}

// By then another tab may have been chosen, whose ranking is still to come.
void ArenaRankPart::updateList() {
  const auto* ranking = DataManager::instance()->GetPVPRankInfo()->find(nowRankType);
  // With nothing stored for this type, the rows and the date stay as they were.
  if (!ranking) return;
  caption(LastUpdateTimeLabel, "[20477A]", TimeCommon::Date2String(ranking->Value));
  dragPanel->InitTableView(ranking->Key,
                           nowRankType == ArenaCommon::SELF_RANK ? startAtPlayer(ranking->Key) : 0, false);
}

// Whatever was refused: it may have been a fight, on another page.
void ArenaRankPart::onErrorUpdate(int64_t, std::string) {
  // Set even while the page is hidden, so the flag lasts until onEnabled sees it.
  isEmptied = true;
  dragPanel->InitTableView(List<PvpRankInfo>(), 0, false);
}
