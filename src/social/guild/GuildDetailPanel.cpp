/*
 * Fills the announcement from the guild's data and the leader's name and level from the member
 * list. The two arrive by separate events, so each has its own method, and both also run whenever
 * the panel is enabled.
 */
#include "social/guild/GuildDetailPanel.h"

#include "data/store/DataManager.h"
#include "rules/GuildCommon.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(GuildDetailPanel, HeadCaption, HeadLvLabel, HeadNameLabel, announcementCaption, announcementLabel)

void GuildDetailPanel::onEnabled() {
  instance = this;
  caption(HeadCaption, "[20343]");
  caption(announcementCaption, "[20347]");
  showAnnouncement();
  showChairman();
}

void GuildDetailPanel::onFirstActive() {
  DataManager::GuildListUdatedEvent.add(this, &GuildDetailPanel::showAnnouncement);
  DataManager::GuildMemberListUdatedEvent.add(this, &GuildDetailPanel::showChairman);
  // Called after both listeners are added, so that an update it brings is not missed.
  GuildCommon::updatememberList();
}

void GuildDetailPanel::showAnnouncement() {
  const auto guild = GuildCommon::getMyGuild();
  writeOn(announcementLabel, guild ? std::string(guild->announcement) : "");
  if (guild) return;
  // showChairman returns early without a guild, so the old leader's name and level are cleared
  // here.
  writeOn(HeadNameLabel, "");
  writeOn(HeadLvLabel, "");
}

void GuildDetailPanel::showChairman(bool /*isPush*/) {
  const auto guild = GuildCommon::getMyGuild();
  if (!guild) return;
  const auto members = GuildCommon::getGuildMemberListByID(guild->UID);
  const auto chairman = std::ranges::find(members, GuildCommon::ENUM_CHAIRMAN,
                                          [](const auto& member) { return member->position; });
  // While the list holds no chairman, the labels keep what they showed.
  if (chairman == members.end()) return;
  writeOn(HeadNameLabel, (*chairman)->name);
  caption(HeadLvLabel, "[20344]", (*chairman)->lv);
}
