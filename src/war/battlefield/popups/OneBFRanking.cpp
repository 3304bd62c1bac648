/*
 * Fills one row of a ranking list from a plain record, and paints its texts in a single colour
 * that tells the player's own row and the two countries apart. Nothing is kept from the record, so
 * another call of Init overwrites the whole row.
 */
#include "war/battlefield/popups/OneBFRanking.h"

#include "engine/text/format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rules/ArenaCommon.h"
#include "rules/war/NationWarCommon.h"

COMPONENT(OneBFRanking, labelRanking, labelName, labelGuild, labelPoint, spriteWarRank)

namespace {

constexpr engine::Color ofBytes(int red, int green, int blue) {
  return {static_cast<float>(red) / 255, static_cast<float>(green) / 255, static_cast<float>(blue) / 255, 1};
}
constexpr engine::Color SELF = ofBytes(255, 235, 122), PKU = ofBytes(255, 128, 128),
                        USH = ofBytes(0, 149, 122);

}  // namespace

void OneBFRanking::Init(const RankingInfo& info) {
  labelRanking->text = std::to_string(info.place) + ".";
  labelName->text = info.name;
  labelGuild->text = info.guild.empty() ? noGuild : info.guild;
  labelPoint->text = engine::formatText("{0:#,0}", info.point);
  spriteWarRank->sprite = ArenaCommon::gradeIcon(info.warRank);
  // The player's own row wins over his country; a country that is not PKU, 0 included, gets the
  // USH colour.
  const engine::Color color = info.isSelf ? SELF : info.country == NationWarCommon::PKU ? PKU : USH;
  for (const auto& label : {labelRanking, labelName, labelGuild, labelPoint}) label->color = color;
}
