/*
 * Takes the name, the description and two switches for a new guild, checks them and sends them as
 * one request. The switches live in isPublic and isPermission: a click flips the flag and
 * showSwitches redraws both buttons from the flags. confirm stops at the first mistake vaildInfo
 * finds, and founding holds back a second request until the first is answered. onRequestReply
 * closes the form only after a success; a refusal leaves it open with its texts.
 */
#include "social/guild/GuildCreatePanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/text/text.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "social/guild/GuildPanel.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(GuildCreatePanel, TitleCaption, TitleCaption2, DescCaption, nameInput, descInput, PublicButton,
          PermissionButton, ConfirmButton, BackButton)

namespace {

// By GuildCommon::CreateGuildResultEnum.
constexpr const char* answers[] = {"[20325]",  "[20326]", "[20327]",  "[20328]",
                                   "[20329A]", "[20329]", "[20329B]", "[20329C]"};

// The button's prefab needs a "Lamp" object with a Sprite, as neither lookup is checked. Both
// switches share one picture for off, while the one for on is the caller's.
void showSwitch(const Ref<engine::Button>& button, bool isOn, const char* on, const char* off,
                const char* lamp) {
  caption(button, isOn ? on : off);
  button->object().findNearest("Lamp")->component<engine::Sprite>()->sprite =
      isOn ? lamp : GuildCommon::guildOffSpriteName;
}

}  // namespace

void GuildCreatePanel::OninitDo() {
  caption(ConfirmButton, "[20322]");
  caption(TitleCaption, "[20316]");
  caption(TitleCaption2, "[20319B]", GuildCommon::GUILD_NAME_MAX);
  caption(DescCaption, "[20317]");
  nameInput->limit = GuildCommon::GUILD_NAME_MAX;
  descInput->limit = GuildCommon::GUILD_WELCOME_COMMENT_MAX;
  showSwitches();
}

void GuildCreatePanel::onFirstActive() {
  const auto turns = [this](const Ref<engine::Button>& button, bool& isOn) {
    // The captured isOn refers to the panel's own member, not to a copy, so the flip is what
    // confirm later sends, and it outlives the call of turns.
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [this, &isOn] {
      isOn = !isOn;
      showSwitches();
    });
  };
  turns(PublicButton, isPublic);
  turns(PermissionButton, isPermission);
  ButtonAddSound::addNormalBtnSound(ConfirmButton)->clicked.add(this, &GuildCreatePanel::confirm);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &GuildCreatePanel::removeThis);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildCreatePanel::onRequestReply);
  HomeStatus::MenuEvent.add(this, [this] {
    // An empty action takes the place of noretActionDo, which would bring GuildPanel back on the
    // way to the menu. An action set by whoever opened the form is kept.
    if (!returnAction) returnAction = [] {};  // the screen before closes, too
    removeThis();
  });
}

void GuildCreatePanel::noretActionDo() { GuildPanel::comeBack(); }

void GuildCreatePanel::showSwitches() {
  showSwitch(PublicButton, isPublic, "[20318]", "[20318A]", GuildCommon::guildPublicSpriteName);
  showSwitch(PermissionButton, isPermission, "[20319]", "[20319A]", GuildCommon::guildPermissionSpriteName);
}

std::vector<std::string> GuildCreatePanel::vaildInfo() const {
  const std::string &name = nameInput->text, &description = descInput->text;
  if (name.empty()) return {"[20323]"};
  // Counted in code points, not bytes: ten letters of two bytes each count as 10. A name of
  // exactly GUILD_NAME_MAX passes.
  if (engine::codePoints(name) > GuildCommon::GUILD_NAME_MAX)
    return {"[20324]", std::to_string(GuildCommon::GUILD_NAME_MAX)};
  if (engine::codePoints(description) > GuildCommon::GUILD_WELCOME_COMMENT_MAX)
    return {"[20394]", std::to_string(GuildCommon::GUILD_WELCOME_COMMENT_MAX)};
  return {""};
}

void GuildCreatePanel::confirm() {
  const auto wrong = vaildInfo();
  // vaildInfo returns at least one entry, so wrong[0] exists. A second entry is there only for the
  // length limits, whose text names the number allowed.
  if (!wrong[0].empty()) {
    SimpleMessageBoxPanel::Create(Localize::Get(wrong[0], wrong.size() > 1 ? wrong[1] : std::string()),
                                  SimpleMessageBoxPanel::OK_ONLY);
    return;
  }
  // Tested after the form, so a mistake is still reported during the wait, but a correct form is
  // not sent twice.
  if (founding.isWaiting()) return;
  founding.send(make<RequestGuildAction>({.actionType = GuildCommon::CreateNewGuild,
                                          .guildName = *nameInput->text,
                                          .desc = *descInput->text,
                                          .memberRecruitmentPolicy = isPermission,
                                          .publicRecruitMember = !isPublic}));
}

void GuildCreatePanel::onRequestReply(int64_t kind, int64_t result, int64_t /*account*/) {
  // Other guild requests answer through the same event. They are turned away before answered() is
  // asked, so that they do not count as the reply to this one.
  if (kind != static_cast<int64_t>(CBHandleGuildDataSync::RequestType::CreateNewGuild)) return;
  if (!founding.answered()) return;
  // The result comes from outside and is checked before it becomes an index: the eight answers
  // cover 0 to 7, and 8 is shown as "error:(8)".
  if (result < 0 || result >= static_cast<int64_t>(std::size(answers))) {
    SimpleMessageBoxPanel::Create("error:(" + std::to_string(result) + ")", SimpleMessageBoxPanel::OK_ONLY);
    return;
  }
  const std::string text = Localize::Get(answers[result]);
  // Only 0 is a success, although answers has a text for it too. The form then closes when the
  // player presses OK, not at once.
  if (result != 0) return ScreenManager::instance()->ShowError("", text);
  SimpleMessageBoxPanel::Create(text, SimpleMessageBoxPanel::OK_ONLY)
      ->setOKDo(this, &GuildCreatePanel::removeThis);
}
