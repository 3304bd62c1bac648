/*
 * Lists the guild's members or its applicants, depending on nType, and sends the officers'
 * requests about them. init asks for fresh data, and the store's event then makes setupList build
 * all rows anew. The pop-ups reach the page through instance and send through it, so one Asking
 * covers removals, approvals and new positions. onRequestCallback turns the replies into messages,
 * and after a success or a refusal the list is asked for again.
 */
#include "social/members/GuildMemberPanel.h"

#include "core/containers/CachedList.h"
#include "data/store/DataManager.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/foresee.h"
#include "net/NetworkManager.h"
#include "rules/GuildCommon.h"
#include "social/members/GuildFunctionPanel.h"
#include "social/members/GuildMemberDetailPanel.h"
#include "social/members/OneGuildMember.h"
#include "social/members/OneGuildWaitMember.h"
#include "social/members/officeTexts.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(GuildMemberPanel, LVCaption, LVLabel, MemberCountCaption, MemberCountLabel, gridObject, dragPanel)

using Reply = CBHandleGuildDataSync::RequestType;

void GuildMemberPanel::onFirstActive() {
  engine::foresee("templates", GuildMemberDetailPanel::prefabPath);
  // Draws what the store already holds, without waiting for an update.
  setupList(false);
  DataManager::GuildMemberListUdatedEvent.add(this, &GuildMemberPanel::setupList);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildMemberPanel::onRequestCallback);
}

void GuildMemberPanel::init() {
  // The page initialised last is the one that the pop-ups send through. nType has to be set
  // before, as the caption depends on it.
  instance = this;
  caption(LVCaption, "[20348]");
  caption(MemberCountCaption, nType == REAL_MEMBER ? "[20349]" : "[20349A]");
  if (const auto guild = GuildCommon::getMyGuild()) {
    // Levels are stored from zero: a stored 4 is shown as 5.
    writeOn(LVLabel,
            std::to_string(GuildCommon::getBuildingLvByID(guild, GuildCommon::GUILD_MAIN_BUILD_ID) + 1));
  } else {
    writeOn(LVLabel, "");
    writeOn(MemberCountLabel, "");
  }
  GuildCommon::updatememberList();
}

// --- the list ---

void GuildMemberPanel::setupList(bool selfOnly) {
  if (selfOnly) return;
  // Cleared before the guild is checked, so that a player without a guild sees no old rows.
  DestroyGrid();
  if (!GuildCommon::getMyGuild()) return;
  const List<GuildMemberData> people = chosenPeople();
  addRows(people);
  gridObject->place();
  dragPanel->resetPosition();
  // Applicants have a limit of their own. With 3 people and a limit of 20 the label reads "3/20".
  const int64_t most =
      nType == REAL_MEMBER ? GuildCommon::getMaxGuildMember() : GuildCommon::GUILD_PENDING_MEMBER_MAX;
  writeOn(MemberCountLabel, std::to_string(people.size()) + "/" + std::to_string(most));
}

// The player comes first, then who has given most.
List<GuildMemberData> GuildMemberPanel::chosenPeople() const {
  const auto own = GuildCommon::getMyGuildStatus();
  const int32_t status = nType == REAL_MEMBER ? GuildCommon::ENUM_MEMBER : GuildCommon::ENUM_PENDING;
  List<GuildMemberData> people = GuildCommon::getGuildMemberListByID(GuildCommon::getMyGuild()->UID);
  erase_if(people, [=](const auto& person) { return person->status != status; });
  std::ranges::stable_sort(people, std::greater(), [&](const Ptr<GuildMemberData>& person) {
    return std::pair(own && person->acctID == own->acctID, person->guildContribution);
  });
  return people;
}

void GuildMemberPanel::addRows(const List<GuildMemberData>& people) const {
  Object& grid = gridObject->object();
  // An empty list still gets one row, a waiting one without a person, in either mode.
  if (people.empty()) OneGuildWaitMember::Create(grid)->setup(nullptr);
  const auto own = GuildCommon::getMyGuildStatus();
  for (const Ptr<GuildMemberData>& person : people) {
    if (nType == WAIT_MEMBER) {
      OneGuildWaitMember::Create(grid)->setup(person);
      continue;
    }
    const bool isOther = !own || person->acctID != own->acctID;
    // While the player's own status is unknown he counts as an ordinary member, and both buttons
    // stay off.
    const int32_t office = own ? own->position : GuildCommon::ENUM_ORDINARY_MEMBER;
    const auto row = OneGuildMember::Create(grid);
    row->setup(person);
    row->setFunctionButtonEnable(isOther && office == GuildCommon::ENUM_CHAIRMAN);
    // A deputy may remove anyone but himself and the chairman, other deputies included.
    row->setRemoveButtonEnable(isOther && office != GuildCommon::ENUM_ORDINARY_MEMBER &&
                               person->position != GuildCommon::ENUM_CHAIRMAN);
  }
  // Rows that DestroyGrid has switched off may still be among the children. They are skipped, so
  // two new rows become item0 and item1 whatever was there before.
  int place = 0;
  for (const auto& row : grid.children())
    if (row->isActiveSelf()) row->rename("item" + std::to_string(place++));  // as in other lists
}

void GuildMemberPanel::DestroyGrid() const {
  for (const auto& row : gridObject->object().children()) {
    row->setActive(false);  // takes no place any more
    row->destroy();
  }
}

// --- what officers do ---

void GuildMemberPanel::askToRemove(const Ptr<GuildMemberData>& member) {
  SimpleMessageBoxPanel::Create(Localize::Get("[20418]", quoted(member->name)),
                                SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, member] {
        // Taken just before the request, because the reply brings only an account ID and the
        // member may have left the store's list by then.
        cachePastMemberList = GuildCommon::getGuildMemberListByID(member->guildUID);
        send({.actionType = GuildCommon::RemoveMember, .acctID = member->acctID});
      });
}

void GuildMemberPanel::send(const RequestGuildAction& request) {
  asking.send(make(RequestGuildAction(request)));
}

// Another officer may have been faster: the list is to show how things stand now.
void GuildMemberPanel::tellRefusal(const std::string& key) {
  ScreenManager::instance()->ShowError("", Localize::Get(key));
  GuildCommon::updatememberList();
}

// Looks among the members kept at the last removal, then among the cached details of applicants.
// If neither knows the ID the name is empty.
std::string GuildMemberPanel::nameOf(int64_t acctID) const {
  for (const Ptr<GuildMemberData>& person : cachePastMemberList)
    if (person->acctID == acctID) return quoted(person->name);
  const auto details = DataManager::instance()->GetCachedGuildDetailsList();
  return details->ContainsKey(acctID) ? quoted((*details)[acctID].row->Nickname) : "";
}

void GuildMemberPanel::onRequestCallback(int64_t reqAction, int64_t reqResponce, int64_t acctID) {
  const bool isAboutPeople = reqAction == static_cast<int64_t>(Reply::ApproveMembership) ||
                             reqAction == static_cast<int64_t>(Reply::RemoveMember);
  if (!isAboutPeople && reqAction != static_cast<int64_t>(Reply::AssignNewPost)) return;
  // Asked last, so that replies of other kinds leave the wait untouched.
  if (!asking.answered()) return;
  // The same reply reads differently by page: a removal from the list of applicants is a
  // rejection.
  const std::string key =
      nType == REAL_MEMBER ? officeText(reqAction, reqResponce) : applicationText(reqAction, reqResponce);
  // A reply without a text shows its raw numbers if it is about people; one about a new position
  // passes silently.
  if (key.empty()) {
    if (isAboutPeople)
      ScreenManager::instance()->ShowError(
          "", "unkonwn err:" + std::to_string(reqAction) + "," + std::to_string(reqResponce));
    return;
  }
  if (reqResponce != 0) return tellRefusal(key);
  // Only texts about people take a name.
  SimpleMessageBoxPanel::Create(isAboutPeople ? Localize::Get(key, nameOf(acctID)) : Localize::Get(key),
                                SimpleMessageBoxPanel::OK_ONLY)
      ->setOKDo(this, [] {
        GuildFunctionPanel::HidePanel();
        GuildCommon::updatememberList();
      });
}
