/*
 * Shows one guild member in a row and wires the row's two buttons. OninitDo writes the fixed
 * captions, setup the values of the member. The button handlers read gData when tapped, not when
 * wired, so they act on the member that setup stored last.
 */
#include "social/members/OneGuildMember.h"

#include "assets/ButtonAddSound.h"
#include "engine/text/text.h"
#include "rules/TimeCommon.h"
#include "social/members/GuildFunctionPanel.h"
#include "social/members/GuildMemberPanel.h"
#include "social/members/popups.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

COMPONENT(OneGuildMember, lvLabel, nameLabel, gradeCaption, gradeLabel, distrubuteCaption, distrubuteLabel,
          lastLoginCaption, lastLoginLabel, ButtonFunction, ButtonRemove)

void OneGuildMember::OninitDo() {
  caption(gradeCaption, "[20350]");
  caption(distrubuteCaption, "[20352]");
  caption(lastLoginCaption, "[20352A]");
  caption(ButtonFunction, "[20446]");
}

void OneGuildMember::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonFunction)->clicked.add(this, [this] {
    GuildFunctionPanel::Create(aboveList(object()), gData);
  });
  ButtonAddSound::addNormalBtnSound(ButtonRemove)->clicked.add(this, [this] {
    // Removal is left to the panel that holds the list; without one the tap does nothing.
    if (GuildMemberPanel::instance) GuildMemberPanel::instance->askToRemove(gData);
  });
}

void OneGuildMember::setup(const Ptr<GuildMemberData>& data) {
  gData = data;
  // Null only replaces gData; the labels are not written.
  if (!data) return;
  caption(lvLabel, "[20344]", data->lv);
  writeOn(nameLabel, data->name);
  writeOn(gradeLabel, positionName(data->position));
  writeOn(lastLoginLabel, std::string(engine::trim(TimeCommon::GetLastTimeStr(data->lastUpdateTime, true))));
  caption(distrubuteLabel, "[20346]", data->guildContribution);
}

void OneGuildMember::setFunctionButtonEnable(bool enable) {
  GetOrAddComponent<ButtonEnDisable>(*ButtonFunction)->setEnable(enable, false);
}

// This switches the whole button object on or off, whereas setFunctionButtonEnable goes through a
// ButtonEnDisable, added on first use.
void OneGuildMember::setRemoveButtonEnable(bool enable) { ButtonRemove->object().setActive(enable); }
