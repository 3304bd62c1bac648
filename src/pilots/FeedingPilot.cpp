/*
 * Previews what the chosen pilots would make of the target and what that costs; the feeding itself
 * is left to the preview that the confirm button opens. init() drops pilots who are no longer
 * free, blanks the page, then works out the target's gain and fills the places with their price.
 * The workshop holds the target, the list of the fed and the results that other pages share, so
 * this page changes them there and keeps no copy.
 */
#include "pilots/FeedingPilot.h"

#include "assets/ButtonAddSound.h"
#include "pilots/ButtonFeedingPilot.h"
#include "pilots/UpgradePilotPanel.h"
#include "pilots/UpgradeSelectPilot.h"
#include "pilots/pilotStats.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "rules/GuildCommon.h"
#include "rules/feeding.h"
#include "rules/formulas.h"
#include "rules/robots/ownedItems.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

#include <algorithm>

COMPONENT(FeedingPilot, buttonBackward, buttonTarget, buttonConfirm, oldLVLimit, newLVLimit, LimitSprite,
          EXPBar, EXPChange, ATKChange, LUCKChange, DEFChange, SHOOTChange, MPChange, DEXChange, MoneyLabel,
          TargetIcon, TargetRank, TargetBG, TargetRein, TargetType, buttonFeed)

// What the feeding will make of the target.
struct FeedingPilot::Outcome {
  OwnedPilot target;
  int32_t gained = 0;  // experience
  // The rank after the feeding, not the number of ranks gained.
  int32_t reinNum = 0;
};

void FeedingPilot::onFirstActive() {
  caption(buttonConfirm, "[10000A]");
  buttonBackward->clicked.add(this, [] { pilotWorkshop().OnBackClick(); });
  ButtonAddSound::addNormalBtnSound(buttonTarget)->clicked.add(this, [] {
    pilotWorkshop().changePart(UpgradePilotPanel::nextPanel::TargetPart, false);
  });
  ButtonAddSound::addOKBtnSound(buttonConfirm)->clicked.add(this, [this] {
    // With nobody chosen the button does nothing.
    if (!pilotWorkshop().FeedingList.empty())
      SellPreviewPanel::Create(*object().parent(), pilotWorkshop().FeedingList,
                               SellPreview::sellType::upgrade, pilotWorkshop().targetUID);
  });
}

// Some may have been sold or locked, or have joined a team, since they were chosen.
void FeedingPilot::init() {
  std::erase_if(pilotWorkshop().FeedingList, [](int64_t uid) { return !UpgradeSelectPilot::isFree(uid); });
  // Must come before the other two: setTarget() returns early without a target, and setFeeding()
  // touches only as many places as there are pilots, so the rest would keep old contents.
  clear();
  setTarget();
  setFeeding();
}

void FeedingPilot::clear() {
  EXPBar->value = 0;
  for (const auto& label : {EXPChange, ATKChange, LUCKChange, DEFChange, SHOOTChange, MPChange, DEXChange,
                            oldLVLimit, newLVLimit})
    label->text = "-";
  showNobody(marks());
  // Level 1 and rank 0 stand for as long as there is no target.
  pilotWorkshop().targetLv = 1;
  pilotWorkshop().targetRein = 0;
  for (const auto& pip : LimitSprite) pip->sprite = "upgrade_point_black";
  for (const auto& place : buttonFeed) place->init();
}

void FeedingPilot::setTarget() {
  const auto target = ownedPilot(pilotWorkshop().targetUID);
  if (!target) return;
  pilotWorkshop().targetLv = target.item->LV;
  pilotWorkshop().targetRein = target.item->ReinNum;
  showPilot(*target.row, target.item->GrowType, target.item->ReinNum, marks());

  // Starts from the present rank, so the loop only adds to it.
  Outcome outcome{target, 0, target.item->ReinNum};
  const int32_t guildBonus = GuildCommon::getGuildBuildPilotExpUPVal();
  for (const int64_t uid : pilotWorkshop().FeedingList) {
    const auto fed = ownedPilot(uid);
    if (!fed) continue;
    outcome.gained += Feeding::experienceFrom(*fed.item, *fed.row, guildBonus);
    // Each pilot is tested against the target as it is now, not as raised by those before, so the
    // sum can pass the top and is cut afterwards. Rank 1 with two who raise it gives 3, or
    // highestRank if that is lower.
    if (Feeding::raisesRank(*target.item, *fed.item, *fed.row)) ++outcome.reinNum;
  }
  outcome.reinNum = std::min(outcome.reinNum, Feeding::highestRank);
  showOutcome(outcome);
}

// The bar shows what is left beyond the limit, too.
void FeedingPilot::showOutcome(const Outcome& outcome) const {
  const PilotInstance& pilot = *outcome.target.item;
  const PilotDSData& row = *outcome.target.row;
  // The level here ignores the limit and may lie above it.
  const auto [level, exp] = Feeding::levelWith(pilot.LV, pilot.EXP + outcome.gained, row.Rare);
  const int32_t limit = Common::GetPilotLvLimit(row.Rare, outcome.reinNum);
  // With level 42 and a limit of 40 this is 40: label and stats show 40, while the bar still works
  // with 42.
  const int32_t reached = std::min(level, limit);
  EXPChange->text = "+" + std::to_string(outcome.gained);
  showExp(EXPBar, level, exp, row.Rare);
  // The old limit follows from the present rank, the new one from the rank after the feeding, so a
  // raised rank can lift the limit and let more of the experience count.
  showLevelOf(oldLVLimit, pilot.LV, Common::GetPilotLvLimit(row.Rare, pilot.ReinNum));
  showLevelOf(newLVLimit, reached, limit);
  // With rank 1 going to 3, the first pip turns blue as already owned and the next two green as
  // gained; those beyond stay black from clear().
  for (int32_t rank = 0; rank < std::ssize(LimitSprite); ++rank)
    if (rank < outcome.reinNum)
      LimitSprite[static_cast<size_t>(rank)]->sprite =
          rank < pilot.ReinNum ? "upgrade_point_blue" : "upgrade_point_green";
  showStats(row, pilot.GrowType, reached,
            {ATKChange, SHOOTChange, DEFChange, DEXChange, LUCKChange, MPChange});
}

void FeedingPilot::setFeeding() {
  const auto target = ownedPilot(pilotWorkshop().targetUID);
  const auto& list = pilotWorkshop().FeedingList;
  int32_t money = 0;
  pilotWorkshop().fed.clear();
  // The smaller size keeps the index inside both the list and the places.
  for (size_t i = 0; i < std::min(list.size(), buttonFeed.size()); ++i) {
    // Rebuilt from nothing on each call, with master rows and only for pilots whom the player
    // still has.
    if (const auto pilot = ownedPilot(list[i])) pilotWorkshop().fed.push_back(pilot.row);
    const int32_t level = buttonFeed[i]->setButton(list[i]);
    // Every pilot is priced at the target's level before the feeding, together with his own.
    // Without a target the sum stays 0.
    if (target) money += Common::GetUpgradePilotPrice(target.row->Rare, target.item->LV, level);
  }
  MoneyLabel->text = std::to_string(money);
}
