/*
 * Shows guilds page by page or by name, and sends the player's application to the one he picks.
 * Requests leave through searching and applying, and a reply is used only if the matching one was
 * waiting for it. turnTo and searchByName end in showGuilds, which fills the table; join ends in
 * onRequestReply, which lets CheckInGuild decide whether the screen closes. Closing normally leads
 * back to GuildPanel::comeBack.
 */
#include "social/guild/GuildSearchPanel.h"

#include "assets/ButtonAddSound.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "rules/war/NationWarCommon.h"
#include "social/guild/GuildPanel.h"
#include "social/guild/OneGuildRow.h"
#include "social/guild/SearchGuildNamePanel.h"
#include "ui/buttons/setClick.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(GuildSearchPanel, SearchButton, BackButton, pagePreButton, pagePostButton, pageNameLabel,
          TitleCaption, dragPanel)

namespace {

// By GuildCommon::AddPendingMemberResultEnum.
constexpr const char* answers[] = {"[20401]", "[20402]",  "[20403]", "[20404]",  "[20405]", "[20406]",
                                   "[20407]", "[20340A]", "[20408]", "[20408A]", "[20408B]"};

}  // namespace

void GuildSearchPanel::OninitDo() {
  constexpr float untilFirstList = 0.2f;  // seconds
  caption(SearchButton, "[20397]");
  caption(TitleCaption, "[20397A]");
  writeOn(pageNameLabel, std::to_string(nowPage));
  dragPanel->sayWhenEmpty(Localize::Get("[GUILDS_NONE]"));
  dragPanel->rows<OneGuildRow>([this](OneGuildRow& row, const Ptr<GuildData>& guild) {
    row.setup(guild);
    // Set again with each filling of the row, so that the button applies to the guild the row
    // shows now.
    setClick(row.ButtonJoin, this, [this, guild] { join(*guild); });
  });
  // CheckInGuild may close the screen right here, and then no list is asked for.
  if (!CheckInGuild())
    HelpDelayer::Instance()->SafeDelayDo(this, untilFirstList, [this] {
      if (instance == this) requestList();
    });
}

void GuildSearchPanel::onFirstActive() {
  const auto leads = [this](const Ref<engine::Button>& button, auto action) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, action);
  };
  leads(pagePreButton, [this] { turnTo(nowPage - 1); });
  leads(pagePostButton, [this] { turnTo(nowPage + 1); });
  leads(SearchButton, [this] { SearchGuildNamePanel::Create(object()); });
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &GuildSearchPanel::removeThis);
  NetworkManager::GuildSearchRequestReplyEvent.add(this, &GuildSearchPanel::showGuilds);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildSearchPanel::onRequestReply);
  HomeStatus::MenuEvent.add(this, [this] {
    // An empty function still counts as a return action, so noretActionDo does not run and
    // GuildPanel is not brought back over what the menu opens.
    if (!returnAction) returnAction = [] {};  // the screen before closes, too
    removeThis();
  });
}

void GuildSearchPanel::noretActionDo() { GuildPanel::comeBack(); }

// --- the list ---

void GuildSearchPanel::turnTo(int32_t page) {
  // Going back from page 1 gives max(1, 0) = 1, which just loads the first page again.
  nowPage = std::max(1, page);
  requestList();
}

void GuildSearchPanel::requestList() {
  // Pages are counted from 1 on screen but from 0 in the request, where `version` carries them:
  // page 3 is sent as 2.
  searching.send(make<RequestGuildAction>({.actionType = GuildCommon::SearchGuild, .version = nowPage - 1}));
}

void GuildSearchPanel::searchByName(const std::string& name) {
  searchByNameing = true;
  searching.send(make<RequestGuildAction>({.actionType = GuildCommon::SearchGuildByName, .guildName = name}));
}

void GuildSearchPanel::showGuilds(int64_t /*result*/, List<GuildData> guilds) {
  if (!searching.answered()) return;
  // A name that finds nothing returns before the table is touched, so the guilds listed before
  // stay in place behind the message.
  if (guilds.empty() && searchByNameing) {
    searchByNameing = false;
    writeOn(pageNameLabel, std::to_string(nowPage));
    SimpleMessageBoxPanel::Create(Localize::Get("[20400]"), SimpleMessageBoxPanel::OK_ONLY);
    return;
  }
  // An empty page 4 sets nowPage to 3 and asks for that, and so on down to page 1 at the least.
  // The label below already shows the new number.
  if (guilds.empty() && nowPage > 1) turnTo(nowPage - 1);  // beyond the last page
  writeOn(pageNameLabel, std::to_string(nowPage));
  dragPanel->InitTableView(guilds, 0, false);
}

// --- joining ---

void GuildSearchPanel::join(const GuildData& guild) {
  const int32_t own = NationWarCommon::getMyCountry();
  // Country 0 on either side never counts as foreign: with own 1, a guild of 2 is foreign, and one
  // of 0 is not.
  const bool isForeign = own != 0 && guild.country != 0 && guild.country != own;
  const std::string name = guild.guildName;
  SimpleMessageBoxPanel::Create(
      Localize::Get("[20409]", quoted(name), isForeign ? Localize::Get("[20409A]") : std::string()),
      SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, name] {
        applying.send(
            make<RequestGuildAction>({.actionType = GuildCommon::ApplyForGuild, .guildName = name}));
      });
}

void GuildSearchPanel::onRequestReply(int64_t kind, int64_t result, int64_t /*account*/) {
  if (kind != static_cast<int64_t>(CBHandleGuildDataSync::RequestType::ApplyForGuild)) return;
  // The result is used as an index, so it must lie within the 11 entries, 0 to 10.
  if (!applying.answered() || result < 0 || result >= static_cast<int64_t>(std::size(answers))) return;
  const std::string text = Localize::Get(answers[result]);
  const OwnedAction next(this, [this] {
    if (instance == this) CheckInGuild();
  });
  if (result == 0)
    SimpleMessageBoxPanel::Create(text, SimpleMessageBoxPanel::OK_ONLY)->setOKDo(this, [next] { next(); });
  else
    ScreenManager::instance()->ShowError("", text, next);
}

bool GuildSearchPanel::CheckInGuild() {
  const auto own = GuildCommon::getMyGuildStatus();
  // An invitation leaves the player free to look for other guilds; a pending application or a
  // membership closes the screen.
  if (!own || own->status == GuildCommon::ENUM_INVITE) return false;
  removeThis();
  return true;
}
