/*
 * Lets the player edit the guild's announcement or its description in one shared input box. The
 * mode given to Create picks the title, the length limit and the starting text, and confirm later
 * uses it to pick the action and the request field. The editor stays open until the server's
 * answer arrives, and closes when the player acknowledges a success.
 */
#include "social/members/GuildInputBoxPanel.h"

#include "assets/ButtonAddSound.h"
#include "net/NetworkManager.h"
#include "rules/GuildCommon.h"
#include "social/members/officeTexts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(GuildInputBoxPanel, TitleLabel2, AnnonucementInput, ConfirmButton, ButtonClose2)

Ref<GuildInputBoxPanel> GuildInputBoxPanel::Create(Object& parent, ChangeMode cpm) {
  const auto made = BaseUIPanel::Create(parent);
  made->setup(cpm);
  return made;
}

void GuildInputBoxPanel::setup(ChangeMode cpm) {
  nowChageMode = cpm;
  const bool isDescription = cpm == DESCRIPT;
  caption(ConfirmButton, "[20430]");
  caption(TitleLabel2, isDescription ? "[20443]" : "[20442]");
  AnnonucementInput->limit =
      isDescription ? GuildCommon::GUILD_WELCOME_COMMENT_MAX : GuildCommon::GUILD_COMMENT_MAX;
  const auto guild = GuildCommon::getMyGuild();
  // Copied into the box, so that typing leaves the stored guild data alone. Without a guild the
  // box starts empty.
  AnnonucementInput->text =
      !guild ? "" : std::string(isDescription ? guild->description : guild->announcement);
}

void GuildInputBoxPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ConfirmButton)->clicked.add(this, &GuildInputBoxPanel::confirm);
  ButtonAddSound::addNormalBtnSound(ButtonClose2)->clicked.add(this, &GuildInputBoxPanel::removeThis);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildInputBoxPanel::onRequestReply);
}

void GuildInputBoxPanel::confirm() {
  asking.send(nowChageMode == DESCRIPT
                  ? make<RequestGuildAction>(
                        {.actionType = GuildCommon::ChangeDesciption, .desc = *AnnonucementInput->text})
                  : make<RequestGuildAction>({.actionType = GuildCommon::ChangeAnnoncement,
                                              .annoncement = *AnnonucementInput->text}));
}

void GuildInputBoxPanel::onRequestReply(int64_t reqAction, int64_t reqResponce, int64_t) {
  using Reply = CBHandleGuildDataSync::RequestType;
  const auto kind = static_cast<Reply>(reqAction);
  // The kind is checked before asking, so that answers about other actions do not end the wait for
  // this one.
  if (kind != Reply::ChangeAnnoncement && kind != Reply::ChangeDesciption) return;
  if (!asking.answered()) return;
  const std::string key = officeText(reqAction, reqResponce);
  if (key.empty()) return;
  const auto box = SimpleMessageBoxPanel::Create(Localize::Get(key), SimpleMessageBoxPanel::OK_ONLY);
  // Only code 0 closes the editor. After a refusal the typed text stays, and the player can change
  // it and confirm again.
  if (reqResponce == 0) box->setOKDo(this, &GuildInputBoxPanel::removeThis);
}
