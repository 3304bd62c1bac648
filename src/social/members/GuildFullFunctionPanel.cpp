/*
 * Gives the members of a guild its settings and the way out: officers switch recruitment and
 * approval and edit the texts, and the chairman may dissolve the guild. Switches go out through
 * switching, leaving and dissolving through leaving, and onRequestReply picks between the two by
 * the kind of reply. The buttons and lamps follow the stored guild data: updateButtonState runs
 * again when the guild or its member list changes.
 */
#include "social/members/GuildFullFunctionPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "net/NetworkManager.h"
#include "rules/GuildCommon.h"
#include "social/chat/ChatPanel.h"
#include "social/guild/GuildMapPanel.h"
#include "social/members/GuildInputBoxPanel.h"
#include "social/members/officeTexts.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(GuildFullFunctionPanel, TitleLabel, ButtonResign, PublicButton, PermissionButton, AnonucementButton,
          DescButton, DestoryButton, PublicSprite, PermissionSprite, onCloseClick)

namespace {

using Reply = CBHandleGuildDataSync::RequestType;
using Editor = GuildInputBoxPanel;

void swapPlaces(Object& one, Object& other) {
  // Copied by value, because the next line overwrites the position of the first object.
  const engine::Vec3 place = one.localPosition();
  one.setLocalPosition(other.localPosition());
  other.setLocalPosition(place);
}

Ptr<RequestGuildAction> action(int32_t type) { return make<RequestGuildAction>({.actionType = type}); }

}  // namespace

Ref<GuildFullFunctionPanel> GuildFullFunctionPanel::Create(Object& parent) {
  return GetOrAddComponent<GuildFullFunctionPanel>(
      *engine::Engine::get().templates.instantiate(prefabPath, &parent));
}

void GuildFullFunctionPanel::onFirstActive() {
  const auto leads = [this](const Ref<engine::Button>& button, auto action) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, action);
  };
  leads(PublicButton, &GuildFullFunctionPanel::switchRecruitment);
  leads(PermissionButton, &GuildFullFunctionPanel::switchApproval);
  leads(AnonucementButton, [this] { edit(Editor::ANNOUNCEMENT); });
  leads(DescButton, [this] { edit(Editor::DESCRIPT); });
  leads(ButtonResign, &GuildFullFunctionPanel::askToLeave);
  leads(DestoryButton, &GuildFullFunctionPanel::askToDissolve);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildFullFunctionPanel::onRequestReply);
  DataManager::GuildListUdatedEvent.add(this, &GuildFullFunctionPanel::updateButtonState);
  DataManager::GuildMemberListUdatedEvent.add(this, [this](bool) { updateButtonState(); });
}

void GuildFullFunctionPanel::init() {
  // HidePanel finds the panel through this, and Create itself does not set it.
  instance = this;
  caption(TitleLabel, "[20390]");
  caption(PublicButton, "[20440]");
  caption(PermissionButton, "[20441]");
  caption(AnonucementButton, "[20442]");
  caption(DescButton, "[20443]");
  caption(ButtonResign, "[20444]");
  caption(DestoryButton, "[20445]");
  updateButtonState();
}

void GuildFullFunctionPanel::updateButtonState() {
  const auto own = GuildCommon::getMyGuildStatus();
  // Without a status the buttons stay as they were.
  if (!own) return;
  const auto offer = [](const Ref<engine::Button>& button, bool isOffered) {
    // The button gets a ButtonEnDisable here if it has none yet.
    GetOrAddComponent<ButtonEnDisable>(*button)->setEnable(isOffered, false);
  };
  for (const auto& button : {PublicButton, PermissionButton, AnonucementButton, DescButton})
    offer(button, GuildCommon::isOfficer());
  offer(DestoryButton, own->position == GuildCommon::ENUM_CHAIRMAN);
  const auto guild = GuildCommon::getMyGuild();
  // Rights come from the player's own status and lamps from the guild, so the buttons are already
  // right when the guild's data is missing.
  if (!guild) return;
  PublicSprite->sprite = guild->publicRecruitMember == GuildCommon::ENUM_Open_Recruitment
                             ? GuildCommon::guildPublicSpriteName
                             : GuildCommon::guildOffSpriteName;
  PermissionSprite->sprite = guild->memberRecruitmentPolicy == GuildCommon::ENUM_APPROVAL_REQUIRE
                                 ? GuildCommon::guildPermissionSpriteName
                                 : GuildCommon::guildOffSpriteName;
}

void GuildFullFunctionPanel::HidePanel() {
  // The editor is created under this panel's parent and not under the panel, so destroying the
  // object below would leave it open.
  Editor::HidePanel();
  if (instance) instance->object().destroy();
}

// --- what officers change ---

void GuildFullFunctionPanel::switchRecruitment() {
  // Asks for the opposite of the state last received: open recruitment sends OpenRecruitmentOff.
  // The lamp is not touched here and changes only with the guild's data.
  if (const auto guild = GuildCommon::getMyGuild())
    switching.send(action(guild->publicRecruitMember == GuildCommon::ENUM_Open_Recruitment
                              ? GuildCommon::OpenRecruitmentOff
                              : GuildCommon::OpenRecruitmentOn));
}

void GuildFullFunctionPanel::switchApproval() {
  // Works like switchRecruitment: if approval is required now, automatic approval is asked for,
  // and the other way round.
  if (const auto guild = GuildCommon::getMyGuild())
    switching.send(action(guild->memberRecruitmentPolicy == GuildCommon::ENUM_APPROVAL_REQUIRE
                              ? GuildCommon::MembershipAutoApproval
                              : GuildCommon::MembershipApprovalRequired));
}

void GuildFullFunctionPanel::edit(int32_t mode) const {
  ChatPanel::HidePanel();
  Editor::Create(*object().parent(), static_cast<Editor::ChangeMode>(mode));
}

// --- the way out ---

void GuildFullFunctionPanel::leave(int32_t type) {
  // Raised before the request goes out, so the map already knows of the departure when its
  // consequences arrive.
  if (GuildMapPanel::instance) GuildMapPanel::instance->destoryGuilding = true;
  // Captures nothing and looks up the map when it runs, since the map may have closed by then.
  leaving.failed = [] {
    if (GuildMapPanel::instance) GuildMapPanel::instance->cancelLeaving();
  };
  leaving.send(action(type));
}

void GuildFullFunctionPanel::askToLeave() {
  // leave is static and the handler holds no `this`, so the box does not depend on this panel
  // still being there.
  SimpleMessageBoxPanel::Create(Localize::Get("[20417]"), SimpleMessageBoxPanel::OK_CANCEL)->setOKDo([] {
    leave(GuildCommon::Resign);
  });
}

// Asked twice, the second time with the buttons the other way round: nobody does this by tapping on.
void GuildFullFunctionPanel::askToDissolve() {
  SimpleMessageBoxPanel::Create(Localize::Get("[20410]"), SimpleMessageBoxPanel::OK_CANCEL)->setOKDo([] {
    const auto box =
        SimpleMessageBoxPanel::Create(Localize::Get("[20411]"), SimpleMessageBoxPanel::OK_CANCEL);
    box->setOKButtonStyle(SimpleMessageBoxPanel::BLUE);
    box->setCancelButtonStyle(SimpleMessageBoxPanel::RED);
    // Only places and colours change, not what the buttons do: a second tap on the spot of the
    // first OK meets Cancel.
    swapPlaces(box->ButtonOK->object(), box->ButtonCancel->object());
    box->setOKDo([] { leave(GuildCommon::DestroyGuild); });
  });
}

void GuildFullFunctionPanel::onRequestReply(int64_t reqAction, int64_t reqResponce, int64_t) {
  const auto isOneOf = [&](std::initializer_list<Reply> kinds) {
    return std::ranges::find(kinds, static_cast<Reply>(reqAction)) != kinds.end();
  };
  const bool isEnd = isOneOf({Reply::DestroyGuild, Reply::Resign});
  // The event also brings replies to requests from other screens, such as applications; they are
  // dropped before answered() is asked, so they cannot settle a request of this panel.
  if (!isEnd && !isOneOf({Reply::MembershipApproval, Reply::OpenRecruitmentOn, Reply::OpenRecruitmentOff}))
    return;
  if (!(isEnd ? leaving : switching).answered()) return;
  const std::string key = officeText(reqAction, reqResponce);
  if (key.empty()) return;  // the lamp shows it
  // A refusal is shown as an error and leaves both this panel and the map open.
  if (reqResponce != 0) return ScreenManager::instance()->ShowError("", Localize::Get(key));
  // Reached only with result 0 and a text to show. The handler uses static calls alone, because
  // HidePanel destroys this panel's object before the map is removed.
  SimpleMessageBoxPanel::Create(Localize::Get(key), SimpleMessageBoxPanel::OK_ONLY)->setOKDo([] {
    HidePanel();
    GuildMapPanel::RemovePanel();
  });
}
