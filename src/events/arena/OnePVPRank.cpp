/*
 * Fills a card for one arena player: name, rank, leading unit and team power. setup() stores the
 * record in gData, and the click handler reads gData and onClickCB at the moment of the click, so
 * both may be set or replaced after the card is first active. The attack button starts hidden, and
 * a caller that wants it asks showAtkButton().
 */
#include "events/arena/OnePVPRank.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "teams/ATKUnitDetail.h"
#include "ui/widgets/captions.h"
#include "wire/battle/arena.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"

COMPONENT(OnePVPRank, unitDetail, accountNameLabel, rankLabel, rankBG, atkButton)

void OnePVPRank::OninitDo() {
  caption(atkButton, "[BPVPTYPE0000]");
  showAtkButton(false);
}

void OnePVPRank::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(atkButton)->clicked.add(this, [this] {
    if (onClickCB) onClickCB(gData);
  });
}

void OnePVPRank::showAtkButton(bool isShown) {
  // The background shrinks with the button: 438 with it, 438 - 54 = 384 without.
  constexpr int height = 438, buttonHeight = 54;
  atkButton->object().setActive(isShown);
  rankBG->height = isShown ? height : height - buttonHeight;
}

void OnePVPRank::setup(const Ptr<PvpRankInfo>& data) {
  constexpr int32_t body = 1;
  gData = data;
  const bool isPlayer = data->UID == DataManager::instance()->accountData()->UID;
  rankBG->sprite = isPlayer ? "Arena_green_box" : "battle_menu_sbox";
  writeOn(accountNameLabel, data->nickname);
  writeOn(rankLabel, std::to_string(data->rank));
  // The record names just a pilot and one robot, so a helper is put together from them, with that
  // robot's ID as its sole part, in the body position.
  unitDetail->setHelperDetail(
      make<HelperRobot>({.pilot = make<PilotInstance>({.pilotID = data->leaderPilotID,
                                                       .LV = data->PilotLv,
                                                       .ReinNum = data->ReinNum,
                                                       .GrowType = data->GrowType}),
                         .robotParts = {make<RobotPartsInstance>({.robotPartsID = data->leaderRobotID})},
                         .robotPartsPosition = {body}}));
  unitDetail->ATKLabel->text = Localize::Get("[00083]") + std::to_string(data->teamPower);
  unitDetail->setUnitNum(1);
}
