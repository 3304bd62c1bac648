/*
 * Offers a player without a guild the choice between joining one and creating one, and moves him
 * on when his status says otherwise. checkStatus is the hub: it runs on opening, on the way back
 * through comeBack, and after the answer to a withdrawal. It hands over to the guild map, offers
 * to take back a pending application, or leaves the two choices showing.
 */
#include "social/guild/GuildPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/foresee.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "social/guild/GuildCreatePanel.h"
#include "social/guild/GuildEff.h"
#include "social/guild/GuildMapPanel.h"
#include "social/guild/GuildSearchPanel.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(GuildPanel, JoinGuildButton, CreateGuildButton, BackButton, TitleCaption, TitleCaption2, allui)
SCREEN(GuildPanel)

void GuildPanel::OninitDo() {
  caption(JoinGuildButton, "[20315A]");
  caption(CreateGuildButton, "[20315B]");
  caption(TitleCaption, "[20315]");
  caption(TitleCaption2, "[20315C]");
  checkStatus();
}

void GuildPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(JoinGuildButton)->clicked.add(this, [this] {
    GuildSearchPanel::Create(*object().parent());
    HidePanel();
  });
  ButtonAddSound::addNormalBtnSound(CreateGuildButton)->clicked.add(this, [this] {
    GuildCreatePanel::Create(*object().parent());
    HidePanel();
  });
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &GuildPanel::removeThis);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildPanel::onRequestReply);
  HomeStatus::MenuEvent.add(this, &GuildPanel::HidePanelM);
}

void GuildPanel::noretActionDo() { HomeMenu::ShowPanel(); }

void GuildPanel::goToGuild() {
  if (!instance) return;
  for (const char* path : {GuildMapPanel::prefabPath, GuildEff::normalPath})
    engine::foresee("templates", path);
  // Set before RemovePanel, as closing is what uses it; it takes the place of the home menu from
  // noretActionDo. The parent is held and not the panel, which is gone when the map is created.
  instance->returnAction = [host = Ref<Object>(instance->object().parent())] {
    if (host) GuildMapPanel::Create(*host);
  };
  RemovePanel();
}

void GuildPanel::comeBack() {
  if (GuildCommon::IsInGuild()) return goToGuild();
  ShowPanel();
  // A player who has just applied from the guild list is still no member: he arrives here as
  // ENUM_PENDING and is offered the withdrawal at once.
  if (instance) instance->checkStatus();
}

void GuildPanel::checkStatus() {
  if (GuildCommon::IsInGuild()) return goToGuild();
  const auto own = GuildCommon::getMyGuildStatus();
  const bool hasApplied = own && own->status == GuildCommon::ENUM_PENDING;
  // Hidden while an application is pending, and shown again by the next check that finds none. A
  // player with no status at all counts as not having applied.
  allui->setActive(!hasApplied);
  if (hasApplied) offerWithdrawal();
}

void GuildPanel::offerWithdrawal() {
  const auto guild = GuildCommon::getMyGuild();
  SimpleMessageBoxPanel::Create(Localize::Get("[20330]", guild ? quoted(guild->guildName) : "???"),
                                SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKButtonText(Localize::Get("[20332A]"))
      ->setOKButtonStyle(SimpleMessageBoxPanel::RED)
      ->setCancelButtonText(Localize::Get("[20332B]"))
      ->setCancelButtonStyle(SimpleMessageBoxPanel::BLUE)
      ->setOKDo(
          this,
          [this] {
            withdrawing.failed = [this] { checkStatus(); };
            withdrawing.send(make<RequestGuildAction>({.actionType = GuildCommon::RetreiveApplication}));
          })
      ->setCancelDo(this, &GuildPanel::removeThis);
}

void GuildPanel::onRequestReply(int64_t kind, int64_t result, int64_t /*account*/) {
  constexpr int64_t withdrawn = 0, alreadyMember = 3;
  // The kind is tested before answered(), so that the reply to some other guild request is not
  // taken for the answer to this one.
  if (kind != static_cast<int64_t>(CBHandleGuildDataSync::RequestType::RetreiveApplication)) return;
  if (!withdrawing.answered()) return;
  // Result 0 gives "[20332]", 3 gives "[20331]", and anything else, such as 1, gives "[20331A]".
  const char* text = result == withdrawn ? "[20332]" : result == alreadyMember ? "[20331]" : "[20331A]";
  SimpleMessageBoxPanel::Create(Localize::Get(text), SimpleMessageBoxPanel::OK_ONLY)
      ->setOKDo(this, &GuildPanel::checkStatus);
}
