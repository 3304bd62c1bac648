/*
 * Shows one fight in a row of the list, seen from the player's side. setup() keeps the record for
 * the replay button and switches between NorPart with its details and NoPart, which only says that
 * there was no fight. ArenaCommon::seenByPlayer works out the opponent, who attacked and the
 * result.
 */
#include "events/arena/OnePVPBattleRecord.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rules/ArenaCommon.h"
#include "rules/TimeCommon.h"
#include "ui/widgets/captions.h"
#include "wire/battle/replays.h"
#include "wire/player/account.h"

COMPONENT(OnePVPBattleRecord, NorPart, NoPart, NumberLabel, accountNameLabel, BattleTypeCaption,
          BattleTypeLabel, BattleTimeCaption, BattleTimeLabel, BattleResultCaption, BattleResultLabel,
          BattlePowerCaption, BattlePowerLabel, RankCaption, RankLabel, rankSprite, ReplayButton)

namespace {

constexpr int badgeHeight = 85;

}  // namespace

void OnePVPBattleRecord::OninitDo() {
  caption(BattleTypeCaption, "[20471]");
  caption(BattleTimeCaption, "[20473]");
  caption(BattleResultCaption, "[20475]");
  // These labels may be missing from the template, so each is tested before a Ref is made of it.
  if (BattlePowerCaption) caption(Ref(BattlePowerCaption), "[20472]");
  if (RankCaption) caption(Ref(RankCaption), "[20474]");
}

void OnePVPBattleRecord::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ReplayButton)->clicked.add(this, [this] {
    // gData is read at the click, so a row set up again hands over its present record. Without a
    // callback the click does nothing.
    if (onClickCB) onClickCB(gData);
  });
}

void OnePVPBattleRecord::setup(const Ptr<BattleRecordSlim>& data, int32_t id) {
  gData = data;
  NoPart->setActive(!data);
  NorPart->setActive(static_cast<bool>(data));
  // Everything below reads the record, so a null one has to leave here.
  if (!data) return caption(NoPart->componentInChildren<engine::Label>(true), "[20566]");
  const auto seen = ArenaCommon::seenByPlayer(*data);
  writeOn(accountNameLabel, seen.opponent);
  caption(NumberLabel, "[20476]", id);
  caption(BattleTypeLabel, seen.hasAttacked ? "[BPVPTYPE0000]" : "[BPVPTYPE0001]");
  writeOn(BattleTimeLabel, TimeCommon::GetLastTimeStr(data->create_time, true));
  if (BattlePowerLabel) BattlePowerLabel->text = "";
  if (RankLabel) RankLabel->text = std::to_string(data->UID);
  caption(BattleResultLabel, seen.result);
  ArenaCommon::showGrade(*rankSprite, ArenaCommon::gradeIcon(seen.opponentGrade), badgeHeight);
}
