/*
 * Takes a guild's name from the player and hands it to the open GuildSearchPanel, which sends the
 * request and shows what comes back.
 */
#include "social/guild/SearchGuildNamePanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/text/text.h"
#include "social/guild/GuildSearchPanel.h"
#include "ui/widgets/captions.h"

COMPONENT(SearchGuildNamePanel, TitleLabel, ButtonChange, ButtonClose, NmaeInput)

void SearchGuildNamePanel::OninitDo() {
  caption(TitleLabel, "[20398]");
  caption(NmaeInput, "[20399]");
  caption(ButtonChange, "[20397]");
  NmaeInput->text = "";
}

void SearchGuildNamePanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonChange)->clicked.add(this, &SearchGuildNamePanel::search);
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &SearchGuildNamePanel::removeThis);
}

void SearchGuildNamePanel::search() {
  const std::string name = NmaeInput->text;
  // The list may have closed meanwhile, and then nothing is asked. A name of blanks only loads the
  // current page instead of searching.
  if (const auto list = GuildSearchPanel::instance)
    engine::trim(name).empty() ? list->requestList() : list->searchByName(name);
  removeThis();
}
