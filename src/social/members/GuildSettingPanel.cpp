/*
 * Edits the guild's two texts and two switches together and saves just what differs from the
 * stored guild. confirm queues one request for each difference, and triggerApi sends them one at a
 * time, the next when the last has been answered. Refusals gather in errmsg and are shown in a
 * single box at the end.
 */
#include "social/members/GuildSettingPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Sprite.h"
#include "net/NetworkManager.h"
#include "rules/GuildCommon.h"
#include "social/members/officeTexts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(GuildSettingPanel, AnnonucementCaption, DescriptionCaption, AnnonucementInput, descInput,
          PublicButton, PermissionButton, ConfirmButton)

namespace {

using Guild = GuildCommon;

bool isOpen(const GuildData& guild) { return guild.publicRecruitMember == Guild::ENUM_Open_Recruitment; }
bool needsApproval(const GuildData& guild) {
  return guild.memberRecruitmentPolicy == Guild::ENUM_APPROVAL_REQUIRE;
}

}  // namespace

void GuildSettingPanel::onFirstActive() {
  // wanted refers to a member of the panel, so it outlives this function, and the click changes
  // the panel's own state. Nothing is sent until confirm.
  const auto flips = [this](const Ref<engine::Button>& button, bool& wanted) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [this, &wanted] {
      wanted = !wanted;
      showLights();
    });
  };
  flips(PublicButton, isPublic);
  flips(PermissionButton, isPermission);
  ButtonAddSound::addNormalBtnSound(ConfirmButton)->clicked.add(this, &GuildSettingPanel::confirm);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildSettingPanel::onRequestReply);
  // The remaining changes are dropped, or a second confirm would queue them twice.
  asking.failed = [this] { pending_ActionList.clear(); };  // the player has been told, and may try again
}

// Starts over from the stored guild, so edits that were not confirmed are lost. Without a guild
// the texts are empty and both switches are off.
void GuildSettingPanel::init() {
  instance = this;
  caption(ConfirmButton, "[20430]");
  caption(AnnonucementCaption, "[20347]");
  caption(DescriptionCaption, "[20429]");
  caption(PublicButton, "[20440]");
  caption(PermissionButton, "[20441]");
  AnnonucementInput->limit = Guild::GUILD_COMMENT_MAX;
  descInput->limit = Guild::GUILD_WELCOME_COMMENT_MAX;
  const auto guild = Guild::getMyGuild();
  isPublic = guild && isOpen(*guild);
  isPermission = guild && needsApproval(*guild);
  AnnonucementInput->text = guild ? std::string(guild->announcement) : "";
  descInput->text = guild ? std::string(guild->description) : "";
  showLights();
}

void GuildSettingPanel::showLights() const {
  const auto light = [](const Ref<engine::Button>& button, bool isOn, const char* on) {
    // A button may hold other sprites, which the prefix leaves alone. The names put in need the
    // same prefix, or the next call would not find the lamp again.
    for (const auto& sprite : button->object().componentsInChildren<engine::Sprite>(true))
      if (sprite->sprite->starts_with("Guild_")) sprite->sprite = isOn ? on : Guild::guildOffSpriteName;
  };
  light(PublicButton, isPublic, Guild::guildPublicSpriteName);
  light(PermissionButton, isPermission, Guild::guildPermissionSpriteName);
}

void GuildSettingPanel::confirm() {
  const auto add = [this](int32_t action, Text RequestGuildAction::*field = nullptr,
                          const Ref<engine::TextInput>& input = nullptr) {
    // Captures copies, since the parameters are gone when the request is built. The input is a
    // reference to the box, so its text is read at sending and not at confirm.
    pending_ActionList.push_back([=] {
      auto request = make<RequestGuildAction>({.actionType = action});
      if (field) (*request).*field = *input->text;
      return request;
    });
  };
  if (const auto guild = Guild::getMyGuild()) {
    if (*AnnonucementInput->text != guild->announcement)
      add(Guild::ChangeAnnoncement, &RequestGuildAction::annoncement, AnnonucementInput);
    if (*descInput->text != guild->description)
      add(Guild::ChangeDesciption, &RequestGuildAction::desc, descInput);
    if (isPublic != isOpen(*guild)) add(isPublic ? Guild::OpenRecruitmentOn : Guild::OpenRecruitmentOff);
    if (isPermission != needsApproval(*guild))
      add(isPermission ? Guild::MembershipApprovalRequired : Guild::MembershipAutoApproval);
  }
  errmsg.clear();
  // Nothing was queued: either all is as stored or there is no guild.
  if (!triggerApi()) SimpleMessageBoxPanel::Create(Localize::Get("[20431]"), SimpleMessageBoxPanel::OK_ONLY);
}

bool GuildSettingPanel::triggerApi() {
  if (pending_ActionList.empty()) return false;
  const auto next = pending_ActionList.front();
  // Taken out before it is sent, so the queue holds only what is still to come.
  pending_ActionList.pop_front();
  asking.send(next());
  return true;
}

void GuildSettingPanel::onRequestReply(int64_t reqAction, int64_t reqResponce, int64_t) {
  using Reply = CBHandleGuildDataSync::RequestType;
  constexpr Reply handled[] = {Reply::MembershipApproval, Reply::ChangeAnnoncement, Reply::ChangeDesciption,
                               Reply::OpenRecruitmentOn, Reply::OpenRecruitmentOff};
  if (std::ranges::find(handled, static_cast<Reply>(reqAction)) == std::end(handled) || !asking.answered())
    return;
  // A refusal does not stop the rest. If the second of three changes is refused, the third is
  // still sent, and the box at the end shows the second's text.
  if (const std::string key = officeText(reqAction, reqResponce); reqResponce != 0 && !key.empty())
    errmsg += Localize::Get(key) + "\r\n";
  if (triggerApi()) return;
  SimpleMessageBoxPanel::Create(errmsg.empty() ? Localize::Get("[20438]") : errmsg,
                                SimpleMessageBoxPanel::OK_ONLY);
}
