/*
 * Fills a pop-up about one guild member and turns its buttons into requests. Create hands the
 * member to setup, which decides from the player's own position whether a new position may be
 * chosen. The choice waits in npos until a message box confirms it. GuildMemberPanel does the
 * sending, so it also gets the server's answer, and it closes this pop-up once the player has
 * acknowledged a success.
 */
#include "social/members/GuildFunctionPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "rules/GuildCommon.h"
#include "social/members/GuildFullFunctionPanel.h"
#include "social/members/GuildMemberPanel.h"
#include "social/members/popups.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/guild.h"

COMPONENT(GuildFunctionPanel, changePage, TitleLabel2, DetailLabel, NowPosCaption, NowPosLabel,
          ChangePosCaption, ButtonResign, ButtonPos1, ButtonPos2, ButtonPos3, ButtonChangePosConfirm,
          ButtonChangePosCanel, ButtonClose)

Ref<GuildFunctionPanel> GuildFunctionPanel::Create(Object& parent, const Ptr<GuildMemberData>& gdata) {
  const auto made = BaseUIPanel::Create(parent);
  made->setup(gdata);
  return made;
}

// Without account data the member counts as somebody else.
bool GuildFunctionPanel::isOwn() const {
  const auto account = DataManager::instance()->accountData();
  return account && account->UID == mainGMData->acctID;
}

void GuildFunctionPanel::setup(const Ptr<GuildMemberData>& gdata) {
  mainGMData = gdata;
  caption(TitleLabel2, "[20412]");
  caption(DetailLabel, "[20413]", quoted(gdata->name));
  caption(NowPosCaption, "[20414]");
  writeOn(NowPosLabel, positionName(gdata->position));
  caption(ChangePosCaption, "[20412]");
  caption(ButtonResign, isOwn() ? "[20415]" : "[20416]");
  caption(ButtonChangePosConfirm, "[20007]");
  caption(ButtonChangePosCanel, "[20008]");
  offerPositions();
  const auto own = GuildCommon::getMyGuildStatus();
  // Shown to a chairman who looks at another member; a player whose own status is unknown does not
  // get it.
  changePage->setActive(own && !isOwn() && own->position == GuildCommon::ENUM_CHAIRMAN);
}

// All but the one that he has.
void GuildFunctionPanel::offerPositions() {
  struct Choice {
    const char* page;
    Ref<engine::Button> button;
    int32_t position;
  };
  for (const Choice& choice : {Choice{"pos01", ButtonPos1, GuildCommon::ENUM_CHAIRMAN},
                               {"pos02", ButtonPos2, GuildCommon::ENUM_DEPUTY_CHAIRMAN},
                               {"pos03", ButtonPos3, GuildCommon::ENUM_ORDINARY_MEMBER}}) {
    for (const auto& label : choice.button->object().componentsInChildren<engine::Label>(true))
      writeOn(label, positionName(choice.position));
    // The choice is captured by value, since the list it comes from is gone when the button is
    // clicked.
    tabman.addPage(choice.page, choice.button, nullptr, [this, choice] { npos = choice.position; });
    if (choice.position == mainGMData->position)
      GetOrAddComponent<ButtonEnDisable>(*choice.button)->setEnable(false, false);
  }
  // Starts on a position that the member does not hold: a deputy gets pos03, an ordinary member
  // pos02.
  tabman.ChangePage(
      tabman.getPageByName(mainGMData->position == GuildCommon::ENUM_DEPUTY_CHAIRMAN ? "pos03" : "pos02"));
}

void GuildFunctionPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonResign)->clicked.add(this, &GuildFunctionPanel::leaveOrRemove);
  ButtonAddSound::addNormalBtnSound(ButtonChangePosConfirm)
      ->clicked.add(this, &GuildFunctionPanel::changePosition);
  ButtonAddSound::addNormalBtnSound(ButtonChangePosCanel)->clicked.add(this, &GuildFunctionPanel::removeThis);
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &GuildFunctionPanel::removeThis);
}

void GuildFunctionPanel::changePosition() {
  SimpleMessageBoxPanel::Create(Localize::Get("[20419]", quoted(mainGMData->name), positionName(npos)),
                                SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this] {
        // The new position travels in the request's version field. npos is read at OK, whereas the
        // question's text was built when the box opened. The pop-up stays open here, because a
        // refusal may still come.
        if (GuildMemberPanel::instance)
          GuildMemberPanel::instance->send(
              {.actionType = GuildCommon::Appointment, .acctID = mainGMData->acctID, .version = npos});
      });
}

void GuildFunctionPanel::leaveOrRemove() {
  if (isOwn())
    GuildFullFunctionPanel::askToLeave();
  else if (GuildMemberPanel::instance)
    GuildMemberPanel::instance->askToRemove(mainGMData);
}
