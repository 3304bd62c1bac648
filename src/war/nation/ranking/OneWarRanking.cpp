/*
 * Fills one row of a ranking for a player or a guild, or replaces it with a notice. Without data
 * the row shows the player himself, unranked.
 */
#include "war/nation/ranking/OneWarRanking.h"

#include "core/Common.h"
#include "core/sprites.h"
#include "data/store/DataManager.h"
#include "data/store/PointCommon.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rules/GuildCommon.h"
#include "ui/widgets/captions.h"
#include "wire/battle/rankings.h"
#include "wire/player/account.h"
#include "wire/player/guild.h"

COMPONENT(OneWarRanking, RankLabel, NameLabel, GuildLabel, scoreLabel, lvLabel, WarRatingSprite, NorPart,
          NoPart)

void OneWarRanking::setup(const Ptr<RankingData>& data, bool isNoShow) {
  NoPart->setActive(isNoShow);
  NorPart->setActive(!isNoShow);
  if (isNoShow) return caption(NoPart->componentInChildren<engine::Label>(true), "[20565]");
  // Missing data never counts as a guild, so the player's own row shows his nickname and not his
  // guild.
  const bool isGuild = data && data->OwnerType == PointCommon::guild;
  GuildLabel->object().setActive(isGuild);
  NameLabel->object().setActive(!isGuild);
  lvLabel->object().setActive(isGuild || isOfRaid);
  WarRatingSprite->object().setActive(!isGuild && !isOfRaid);
  if (!data) return showPlayer();
  caption(RankLabel, "[20562]", data->Ranking);
  writeOn(NameLabel, data->ownerName);
  writeOn(GuildLabel, data->ownerName);
  // A guild's level is stored from zero: 0 is shown as 1. Other owners' levels are shown as they
  // are.
  caption(lvLabel, "[20567]", isGuild ? data->ownerLv + 1 : data->ownerLv);
  // Here `ownerLv` serves as the index of the rating icon. A value outside the table leaves the
  // sprite as it was.
  if (data->ownerLv >= 0 && data->ownerLv < static_cast<int64_t>(Common::PVPWarRatingsIcon.size()))
    WarRatingSprite->sprite = Common::PVPWarRatingsIcon.at(static_cast<size_t>(data->ownerLv));
  writeOn(scoreLabel, std::to_string(data->Value));
}

void OneWarRanking::showPlayer() {
  const auto account = DataManager::instance()->accountData();
  const auto guild = GuildCommon::getMyGuild();
  const int64_t grade = account->WarRatings;
  const bool exists = grade >= 0 && grade < static_cast<int64_t>(Common::PVPWarRatingsIcon.size());
  caption(RankLabel, "[20562]", "---");
  writeOn(NameLabel, account->nickName);
  writeOn(GuildLabel, guild ? std::string(guild->guildName) : "");
  // Unlike a ranked row, an unknown grade falls back to the first icon.
  WarRatingSprite->sprite = Common::PVPWarRatingsIcon.at(exists ? static_cast<size_t>(grade) : 0);
  writeOn(scoreLabel, "---");
  writeOn(lvLabel, "-");
}
