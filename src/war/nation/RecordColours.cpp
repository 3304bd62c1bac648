/*
 * Dresses a record window for the player's nation: index 1 of each pair for PKU, otherwise 0.
 */
#include "war/nation/RecordColours.h"

#include "rules/war/NationWarCommon.h"

void RecordColours::updateByCountry() const {
  const size_t look = NationWarCommon::getMyCountry() == NationWarCommon::PKU ? 1 : 0;
  for (const auto& ground : btnBG) ground->sprite = TabBtnBGSpr.at(look);
  PanelBG->sprite = PannelBGSpr.at(look);
  PanelBGICON->sprite = PannelIconBGSpr.at(look);
}
