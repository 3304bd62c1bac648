/*
 * Fills one row of the guild list: level, name, whether joining needs approval, and a button that
 * opens the description. What ButtonJoin does is set by the panel that owns the list.
 */
#include "social/guild/OneGuildRow.h"

#include "rules/GuildCommon.h"
#include "ui/buttons/setClick.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(OneGuildRow, lvLabel, nameLabel, PermissionLabel, PermissionSprite, ButtonDetail, ButtonJoin)

void OneGuildRow::setup(const Ptr<GuildData>& guild) {
  const bool isOpen = guild->memberRecruitmentPolicy == GuildCommon::ENUM_NO_APPROVAL_REQUIRE;
  // One is added for display: a main building at level 0 shows as 1.
  caption(lvLabel, "[20344]", GuildCommon::getBuildingLvByID(guild, GuildCommon::GUILD_MAIN_BUILD_ID) + 1);
  writeOn(nameLabel, guild->guildName);
  PermissionSprite->sprite =
      isOpen ? GuildCommon::guildPublicSpriteName : GuildCommon::guildPermissionSpriteName;
  caption(PermissionLabel, isOpen ? "[20395]" : "[20396]");
  PermissionLabel->color = isOpen ? GuildCommon::publicGreen : GuildCommon::publicRed;
  ButtonDetail->object().setActive(!guild->description.empty());
  setClick(ButtonDetail, this, [text = std::string(guild->description)] {
    const auto box = SimpleMessageBoxPanel::Create(text, SimpleMessageBoxPanel::OK_ONLY);
    // The description is free text, so colour codes are switched off for it.
    box->contentLabel->colorCodes = false;
  });
}
