/*
 * Lets the player choose with whom to share a boss and hands the choice to callbacks set by the
 * opener. The three tab buttons hold the choice themselves in lastEnableSetting, which is read
 * both to show the submit button and to report the result. The guild button follows the player's
 * membership, checked at the start and again when the guild list changes.
 */
#include "events/raids/BossHelpSelectPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "home/HomeStatus.h"
#include "rules/GuildCommon.h"
#include "ui/buttons/CheckBoxs.h"
#include "ui/widgets/captions.h"

COMPONENT(BossHelpSelectPanel, TitleCaption, BackButton, submitButton, friendTabButton, guildTabButton,
          WorldTabButton)

void BossHelpSelectPanel::OninitDo() {
  caption(TitleCaption, "[20604]");
  caption(submitButton, "[20607]");
  for (const auto& [target, key] :
       {std::pair{friendTabButton, "[20605]"}, {guildTabButton, "[20606]"}, {WorldTabButton, "[20606A]"}})
    caption(target->object().componentInChildren<engine::Label>(true), key);
  CheckInGuild();
}

void BossHelpSelectPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &BossHelpSelectPanel::onBackClick);
  ButtonAddSound::addCancelBtnSound(submitButton)->clicked.add(this, &BossHelpSelectPanel::onSubmitDo);
  for (const auto& target : {friendTabButton, guildTabButton, WorldTabButton})
    target->onChange.add(this, &BossHelpSelectPanel::onBTNCHANGE);
  DataManager::GuildListUdatedEvent.add(this, &BossHelpSelectPanel::CheckInGuild);
  HomeStatus::MenuEvent.add(this, &BossHelpSelectPanel::HidePanelM);
}

void BossHelpSelectPanel::CheckInGuild() {
  const bool isBanned = !GuildCommon::IsInGuild();
  // guildBaned starts as false, so a member's button is left as it is at first. For a player in no
  // guild the value goes from false to true and the button is switched off; the same answer again
  // changes nothing, so repeated events do not touch the button.
  if (std::exchange(guildBaned, isBanned) != isBanned) guildTabButton->setEnable(!isBanned, false);
}

void BossHelpSelectPanel::onBTNCHANGE(bool) {
  // The event's own value tells of one button only, so all three are read afresh; submit shows
  // while at least one is set.
  submitButton->object().setActive(friendTabButton->lastEnableSetting || guildTabButton->lastEnableSetting ||
                                   WorldTabButton->lastEnableSetting);
}

void BossHelpSelectPanel::onSubmitDo() {
  if (onSubmitDoCB)
    onSubmitDoCB(friendTabButton->lastEnableSetting, guildTabButton->lastEnableSetting,
                 WorldTabButton->lastEnableSetting);
  removeThis();
}

void BossHelpSelectPanel::onBackClick() {
  if (onCancelDo) onCancelDo();
  removeThis();
}
