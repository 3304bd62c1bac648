#include "teams/UnitNotices.h"

#include "core/texts/Localize.h"
#include "rules/teams/GroupCommon.h"
#include "teams/ATKUnitDetail.h"
#include "ui/panels/NoSupport.h"
#include "wire/player/teams.h"

// Makes a notice the first time a place needs one; later calls change its text.
void UnitNotices::set(int32_t place, const ATKUnitDetail& card, const char* text) {
  auto& notice = notices_[place];
  if (!notice) notice = NoSupport::Create(card.object());
  notice->setLabel(Localize::Get(text));
}

void UnitNotices::showIncomplete(int32_t teamNumber, const std::vector<Ref<ATKUnitDetail>>& cards) {
  // A place without a card is skipped. The cast turns a negative index into a huge number, so -1
  // is skipped too.
  for (const auto& slot : GroupCommon::getIncompleteTS(teamNumber))
    if (const auto place = static_cast<size_t>(slot->teamIndex); place < cards.size())
      set(slot->teamIndex, *cards[place], incomplete);
}

// Removes the notices from the screen before forgetting them.
void UnitNotices::clear() {
  for (const auto& [place, notice] : notices_)
    if (notice) notice->object().destroy();
  notices_.clear();
}
