// The pilots' workshop: pilots are fed to others, and sold. The client still shows those who are gone until
// its effect has ended, so the replies alone tell of them.
#include "wire/master/pilots.h"

#include "core/Common.h"
#include "devserver/Guilds.h"
#include "devserver/rewards.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/AchievementCommon.h"
#include "rules/feeding.h"
#include "rules/formulas.h"
#include "wire/master/stories.h"
#include "wire/player/workshop.h"

#include <set>

namespace devserver {
namespace {

constexpr int32_t notYours = 101, notPossible = 102, notEnough = 103;  // the client shows the text alone

// A player's pilot together with the row of the tables that describes him. mine hands out only
// complete pairs, so its callers need not check either pointer.
struct Known {
  Ptr<PilotInstance> pilot;
  Ptr<PilotDSData> row;
};

Known mine(const Session& session, const Player& player, int64_t uid) {
  const auto pilot = find(player.pilots, uid);
  const auto master =
      pilot ? row(session.server.world.tables().PilotDSDataList, &PilotDSData::ID, pilot->pilotID) : nullptr;
  // A pilot whose kind is missing from the tables is refused like one the player does not have.
  if (!master) throw Refusal{notYours, "You do not have this pilot."};
  return {pilot, master};
}

// Those who are to go: each once, and nobody whom the player wants to keep.
std::vector<Known> free(const Session& session, const Player& player, const std::vector<int64_t>& uids) {
  // The set drops duplicates, so it is smaller than the list if a pilot was named twice: 7, 7
  // gives one against two. Such a list is refused, since the pilot would otherwise be counted
  // twice.
  if (uids.empty() || uids.size() > Feeding::mostMaterials ||
      std::set(uids.begin(), uids.end()).size() < uids.size())
    throw Refusal{notPossible, "Choose one to ten pilots."};
  std::vector<Known> leaving;
  for (const int64_t uid : uids) {
    // Nothing is removed yet. A refusal at the third pilot leaves the first two where they are,
    // and the caller removes them all later with dismiss.
    leaving.push_back(mine(session, player, uid));
    if (leaving.back().pilot->lockCard == 1) throw Refusal{notPossible, "This pilot is locked."};
    if (row(player.teams, &TeamSlot::pilotUID, uid)) throw Refusal{notPossible, "This pilot is in a team."};
  }
  return leaving;
}

void dismiss(Player& player, const std::vector<Known>& leaving) {
  for (const Known& known : leaving) erase(player.pilots, known.pilot);
}

// Draws a kind of growth other than the present one, by closing the gap it leaves. With 3 before,
// a drawn 2 stays 2, while 3 becomes 4 and 4 becomes 5. The range is one shorter to make room for
// this. With 0 before, there is no gap to close.
int32_t anotherGrowth(Server& server, int32_t before) {
  constexpr int32_t kinds = 5;  // without the even one
  const int32_t drawn = server.luck.range(1, before > 0 ? kinds : kinds + 1);
  return before > 0 && drawn >= before ? drawn + 1 : drawn;
}

void grow(PilotInstance& pilot, const PilotDSData& row, int32_t experience) {
  const auto [level, rest] = Feeding::levelWith(pilot.LV, pilot.EXP + experience, row.Rare);
  const int32_t limit = Common::GetPilotLvLimit(row.Rare, pilot.ReinNum);
  pilot.LV = std::min(level, limit);
  // Beyond the limit the surplus is lost: level 42 under a limit of 40 becomes 40 with no
  // experience. Reaching exactly 40 keeps the rest.
  pilot.EXP = level > limit ? 0 : rest;
}

// Everything that can refuse comes before the first change to the player, so a refused feeding
// costs nothing. Until then price, experience, rank and growth are only gathered in local values.
void feed(Session& session, Player& player, const RequestEnhacePilot& request) {
  constexpr int32_t oneInTen = 10;
  const auto [target, master] = mine(session, player, request.UID);
  const auto fed = free(session, player, request.consumeUIDList);
  const auto help =
      static_cast<int32_t>(guildHelp(session.server, player.id(), GuildProtocol::STRENGEN_EXP_UP));
  int32_t price = 0, experience = 0, rank = target->ReinNum, growth = target->GrowType;
  for (const auto& [pilot, row] : fed) {
    if (pilot == target) throw Refusal{notPossible, "Nobody can be fed to himself."};
    // Each price is reckoned with the level the target has before the feeding, so the order of the
    // fed pilots does not matter.
    price += Common::GetUpgradePilotPrice(master->Rare, target->LV, pilot->LV);
    experience += Feeding::experienceFrom(*pilot, *row, help);
    rank += Feeding::raisesRank(*target, *pilot, *row);
    // Each such pilot draws against the target's present growth, not against the previous draw.
    // With several of them the last draw counts.
    if (Common::PilotType{row->Type} == Common::PilotType::GrowWash)
      growth = anotherGrowth(session.server, target->GrowType);
  }
  if (Common::PilotType{master->Type} != Common::PilotType::normal)
    throw Refusal{notPossible, "This one cannot be trained."};
  if (player.account->Money < price) throw Refusal{notEnough, "Not enough money."};

  const bool isGreat = session.server.luck.range(0, oneInTen) == 0;
  // Half is added in whole numbers: 251 becomes 376. The reply reports the raised sum.
  if (isGreat) experience += experience / 2;
  player.account->Money -= price;
  // The rank has to be set before grow, which takes the level limit from it. A new rank thus
  // already gives room to this experience.
  target->ReinNum = std::min(rank, Feeding::highestRank);
  target->GrowType = growth;
  grow(*target, *master, experience);
  dismiss(player, fed);
  session.send(ResponseEnhancePilot{.result = target,
                                    .expGain = experience,
                                    .bonusType = isGreat,
                                    .usedPilotsUID = request.consumeUIDList});
  session.sendAccount();
  count(session, player, AchievementCommon::EnhancePilotCount);
}

void sell(Session& session, Player& player, const RequestSellPilot& request) {
  const auto sold = free(session, player, request.sellUIDList);
  // The tables name the item that sold pilots leave behind. If that row is missing, the sale
  // brings money alone.
  const auto reward = row(session.server.world.tables().globalVarList, &GVariable::varType,
                          Text("PilotPartsWeaponSellItemID"));
  ResponseSellPilot reply{.sellUIDList = request.sellUIDList};
  int32_t items = 0;
  for (const auto& [pilot, row] : sold) {
    reply.moneyGain += Common::GetSellPilotPrice(*pilot, *row);
    items += row->SellItemCount;
  }
  dismiss(player, sold);
  player.account->Money += reply.moneyGain;
  Changes changes{.isRicher = true};
  if (reward && items > 0) {
    // The items of all sold pilots are added up and given as one stack.
    const DropItem gain{.dropItemID = static_cast<int32_t>(reward->value),
                        .dropItemType = GiftRelatedStaticFunc::StackItem,
                        .dropCount = items};
    give(player, changes, gain);
    reply.ItemGain.push_back(make<DropItem>(gain));
  }
  // The reply goes out ahead of the changed rows, though the player already has everything.
  session.send(reply);
  changes.send(session);
}

}  // namespace

Answers pilotAnswers() { return {once(on(feed)), once(on(sell))}; }

}  // namespace devserver
