/*
 * Fills a row from a battle record, turned by ArenaCommon to the player's side, and hands that
 * record to onClickCB on a tap. The handler reads gData when tapped, so the record set last is
 * passed on, and setup must have run before the first tap.
 */
#include "war/nation/OneWarBattleRecord.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rules/ArenaCommon.h"
#include "ui/widgets/captions.h"
#include "wire/battle/replays.h"

COMPONENT(OneWarBattleRecord, NameLabel, StatusLabel, resultCaption, resultLabel, IDLabel, rankSprite,
          SelectButton)

void OneWarBattleRecord::OninitDo() { caption(resultCaption, "[20475]"); }

void OneWarBattleRecord::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, [this] {
    if (onClickCB) onClickCB(*gData);
  });
}

void OneWarBattleRecord::setup(const Ptr<BattleRecordSlim>& record) {
  constexpr int badgeHeight = 85;
  gData = record;
  const auto seen = ArenaCommon::seenByPlayer(*record);
  // An opponent without a name is shown as "NPC".
  writeOn(NameLabel, seen.opponent.empty() ? "NPC" : std::string(seen.opponent));
  writeOn(StatusLabel, record->BattleName);
  writeOn(IDLabel, std::to_string(record->UID));
  caption(resultLabel, seen.result);
  ArenaCommon::showGrade(*rankSprite, ArenaCommon::gradeIcon(seen.opponentGrade), badgeHeight);
}
