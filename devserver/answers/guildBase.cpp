// The guild's base: buildings are raised from its stock, to which members donate.
#include "devserver/Guilds.h"
#include "devserver/company.h"
#include "devserver/refill.h"
#include "devserver/rewards.h"
#include "engine/text/text.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/GuildCommon.h"
#include "wire/master/places.h"

#include <algorithm>

namespace devserver {
namespace {

using Gift = GiftRelatedStaticFunc;
using Building = GuildProtocol::GuildBuildingResult;
using Donation = GuildProtocol::GuildDonationResult;

// --- buildings ---

// The front line grows during the nations' war alone.
bool isOutOfReach(const Server& server, int32_t building) {
  return server.war.campaign.stage == Campaign::Stage::None &&
         std::ranges::count(GuildCommon::warBuildIdx, building) > 0;
}

// The order of the tests matters. The guild may be null when this is called, so the test for an
// officer must come before the lines that read it, and a missing row for the next level must be
// caught before it is used for its needs and costs.
Building judgeUpgrade(const GuildCall& call, const Ptr<BuildingDS>& next) {
  if (!call.isOfficer()) return Building::Invalid_Approver;
  if (isOutOfReach(call.server, call.request.version)) return Building::Not_WorldWar_Stage;
  if (call.guild->data->buildingCDTime > call.server.utcNow().toUnixSeconds()) return Building::CD_Time;
  if (!next) return Building::Max_Level;
  if (!GuildCommon::hasRequiredBuilding(call.guild->data, *next)) return Building::No_Required_building;
  if (!GuildCommon::canPay(*call.guild->data, *next)) return Building::Not_Enough_Resource;
  return Building::Enum_Success;
}

// The two texts are lists with commas that belong together by index. With ids "3,5,8" and levels
// "1,2,1", level 3 for building 5 gives "1,3,1". A building that is not among the ids leaves the
// levels as they were.
void setLevel(const Text& idList, Text& levelList, int32_t building, int32_t level) {
  const auto ids = engine::split(idList, ',');
  auto levels = engine::split(levelList, ',');
  std::string all;
  for (size_t i = 0; i < levels.size(); ++i) {
    if (i < ids.size() && ids[i] == std::to_string(building)) levels[i] = std::to_string(level);
    all += (i > 0 ? "," : "") + levels[i];
  }
  levelList = all;
}

void upgrade(const GuildCall& call) {
  // The request has no field for the building; its number travels in version.
  const int32_t building = call.request.version;
  // Without a guild the level is only a filler, as judgeUpgrade refuses the call anyway.
  const int32_t level = call.guild ? GuildCommon::getBuildingLvByID(call.guild->data, building) + 1 : 0;
  const auto next = buildingRow(call.server.world, building, level);
  const Building result = judgeUpgrade(call, next);
  if (result == Building::Enum_Success) {
    GuildData& guild = *call.guild->data;
    guild.money -= next->money;
    guild.resourceC -= next->ResourceC;
    guild.resourceS -= next->ResourceS;
    guild.buildingCDTime = (call.server.utcNow() + engine::TimeSpan(0, next->CDTime, 0)).toUnixSeconds();
    // The building stands in the main list or in the war list. Both are tried, since setLevel
    // changes nothing where the id is missing.
    setLevel(guild.mainbuildingIndexList, guild.mainbuildingLvList, building, level);
    setLevel(guild.guildWarbuildingIndexList, guild.guildWarbuildingLvList, building, level);
    showGuild(call.server, *call.guild);
  }
  call.reply("CB_UpgradeBuilding", result);
}

// --- stock ---

struct Offer {
  int32_t currency;
  int64_t amount;
  int64_t GuildData::*stock;
};
using Offers = std::array<Offer, 3>;

// Tests all offers before donate moves anything. The order of the offers is fixed: the comparison
// with the account goes by index, as money, ResourceC and ResourceS.
Donation judgeDonation(const GuildCall& call, const Offers& offers) {
  if (!call.guild) return Donation::No_Guild;
  if (!call.isMember()) return Donation::ENUM_Not_Member;
  const int64_t most = mostStock(call.server, *call.guild);
  for (const Offer& offer : offers) {
    // A negative amount would pass the tests below and take from the stock, so it has to be
    // refused first.
    if (offer.amount < 0) return Donation::ENUM_Unknown_Error1;
    // Each stock has the same ceiling. With 1000 at most and 900 in stock, 100 still fits and 101
    // does not. Subtracting from the ceiling avoids a sum that a huge amount could overflow.
    if (offer.amount > most - (*call.guild->data).*offer.stock) return Donation::ENUM_Exceed_Max_Donation;
  }
  const AccountData& own = *call.player.account;
  return offers[0].amount > own.Money || offers[1].amount > own.ResourceC || offers[2].amount > own.ResourceS
             ? Donation::ENUM_Not_Enough_Resource
             : Donation::ENUM_SUCESS;
}

void donate(const GuildCall& call) {
  const RequestGuildAction& wish = call.request;
  // The amounts travel in fields that are named for other things: guildID holds the money, the two
  // recruitment fields hold the resources.
  const Offers offers{{{Gift::Cash, wish.guildID, &GuildData::money},
                       {Gift::ResourceC, wish.memberRecruitmentPolicy, &GuildData::resourceC},
                       {Gift::ResourceS, wish.publicRecruitMember, &GuildData::resourceS}}};
  // Comes before the judgement, which reads the account's amounts.
  refill(call.player, call.server.utcNow());
  const Donation result = judgeDonation(call, offers);
  if (result != Donation::ENUM_SUCESS) return call.reply("CB_Donate", result);
  Changes changes;
  int64_t contribution = 0;
  for (const Offer& offer : offers) {
    if (offer.amount > 0) spend(call.player, changes, offer.currency, offer.amount);
    (*call.guild->data).*offer.stock += offer.amount;
    // Every unit counts the same whatever its currency: 100 money, 20 ResourceC and 5 ResourceS
    // make a contribution of 125.
    contribution += offer.amount;
  }
  call.own->guildContribution += contribution;
  changes.send(call.session);
  showGuild(call.server, *call.guild);
  showPerson(call.server, *call.guild, call.own);
  company::donateToo(call.server, *call.guild);
  call.reply("CB_Donate", result, contribution);
}

}  // namespace

GuildOperations buildingOperations() {
  return {{GuildProtocol::BuildingUpgrade, upgrade}, {GuildProtocol::Donate, donate}};
}

}  // namespace devserver
