/*
 * Shows one applicant, or a notice in place of one when setup is given null. After setup exactly
 * one of normalPart and noPart is active. A tap goes to openDetails, which works on the gData of
 * the latest setup.
 */
#include "social/members/OneGuildWaitMember.h"

#include "assets/ButtonAddSound.h"
#include "engine/text/text.h"
#include "rules/GuildCommon.h"
#include "rules/TimeCommon.h"
#include "social/members/GuildMemberDetailPanel.h"
#include "social/members/popups.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(OneGuildWaitMember, lvLabel, nameLabel, gradeCaption, gradeLabel, distrubuteCaption,
          distrubuteLabel, ButtonFunction, normalPart, noPart)

void OneGuildWaitMember::OninitDo() {
  caption(gradeCaption, "[20426]");
  caption(distrubuteCaption, "[20427]");
  writeOn(distrubuteLabel, "");
  caption(ButtonFunction, "[20447]");
  caption(noPart->componentInChildren<engine::Label>(true), "[20447A]");
}

void OneGuildWaitMember::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonFunction)->clicked.add(this, &OneGuildWaitMember::openDetails);
}

void OneGuildWaitMember::setup(const Ptr<GuildMemberData>& data) {
  gData = data;
  normalPart->setActive(data != nullptr);
  noPart->setActive(!data);
  if (!data) return;
  caption(lvLabel, "[20344]", data->lv);
  writeOn(nameLabel, data->name);
  // The label called gradeLabel shows a time here, worked out from expiryDate.
  writeOn(gradeLabel, std::string(engine::trim(TimeCommon::GetLastTimeStr(data->expiryDate, false))));
}

void OneGuildWaitMember::openDetails() {
  // Both conditions must hold for the details to open: an officer looks, and the application is
  // still pending. Everybody else gets a message with only an OK button.
  if (GuildCommon::isOfficer() && gData->status == GuildCommon::ENUM_PENDING)
    GuildMemberDetailPanel::Create(aboveList(object()), gData->acctID);
  else
    SimpleMessageBoxPanel::Create(Localize::Get("[20427]"), SimpleMessageBoxPanel::OK_ONLY);
}
