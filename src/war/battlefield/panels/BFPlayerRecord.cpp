/*
 * Fills one row of a stronghold's player list, with the nation choosing the background colour and
 * the other values written out as text.
 */
#include "war/battlefield/panels/BFPlayerRecord.h"

#include "core/texts/Localize.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rules/war/NationWarCommon.h"
#include "war/battlefield/records.h"

COMPONENT(BFPlayerRecord, spriteBG, labelLevel, labelName, labelGuild, labelTeamNum)

namespace {

// SIDE_NONE keeps the default colour, and is what a country other than PKU or USH gets.
constexpr engine::Color SIDE_RED{1, 0, 0, 1}, SIDE_BLUE{0.6431373f, 0.8784314f, 1, 1}, SIDE_NONE;

}  // namespace

void BFPlayerRecord::Setup(const PlayerRecordContent& src) {
  // info must be set, as it is dereferenced without a test.
  const BFPlayerInfo& who = *src.info;
  spriteBG->color = who.country == NationWarCommon::PKU   ? SIDE_RED
                    : who.country == NationWarCommon::USH ? SIDE_BLUE
                                                          : SIDE_NONE;
  labelLevel->text = Localize::Get("[00011]") + std::to_string(who.level);
  labelName->text = who.name;
  labelGuild->text = who.guildName;
  labelTeamNum->text = std::to_string(src.teamNum);
}
