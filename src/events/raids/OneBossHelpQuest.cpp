/*
 * Fills one row of a list of raids, from the raid's record, the player's fight, or both. setMode
 * comes first, since setup takes its texts and sprites from the mode; setup then looks up
 * whichever record is missing and passes through kind, state, outcome and time. updateTimer reads
 * only what setup has stored, so it can be run again by itself to move the clock on.
 */
#include "events/raids/OneBossHelpQuest.h"

#include "assets/ButtonAddSound.h"
#include "data/store/ServerClock.h"
#include "events/raids/BossQuestDetailPanel.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/TimeCommon.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"

COMPONENT(OneBossHelpQuest, NorPart, NoPart, HelpPart, ComfirmPart, questIconPar, blockMask, battleIcon,
          NameLabel, LVCaption, LVLabel, timeLimitCation, timeLimitLabel, HPLabel, DiffSprBG, winSprite,
          LoseSprite, hpbar, bpbar, InfoButton, SelectButton, PPLCaption, PPLValLabel, PPLMaxLabel,
          HPPLCaption, HPPLValLabel, HPPLMaxLabel, ComeCaption, ComeCaption2, ComeLabel, HComeCaption,
          HComeCaption2, HComeLabel)

using Raid = StrongEnemyCommon;

namespace {

struct Look {  // by RowMode
  const char *nothing, *time, *people, *won, *lost;
};
// Indexed by the number of the RowMode, so a new mode needs an entry at the same position.
constexpr Look looks[] = {{"[20587]", "[20583]", "[20584]", "battle_win", "battle_loss"},
                          {"[20587]", "[20583]", "[20584]", "battle_win", "battle_loss"},
                          {"[20588]", "[20590]", "[20584A]", "battle_win", "battle_loss"},
                          {"[20589]", "[20590A]", "[20584B]", "battle_win_rp", "battle_loss_rp"}};
const Look& lookOf(OneBossHelpQuest::RowMode mode) { return looks[static_cast<size_t>(mode)]; }

// The same figure stands in two labels; both are written, so that neither keeps the text of an
// earlier setup.
void writeOnBoth(const Ref<engine::Label>& one, const Ref<engine::Label>& other, const std::string& text) {
  writeOn(one, text);
  writeOn(other, text);
}

}  // namespace

void OneBossHelpQuest::OninitDo() {
  for (const auto& [label, key] : {std::pair{LVCaption, "[20579]"},
                                   {timeLimitCation, "[20583]"},
                                   {PPLCaption, "[20584]"},
                                   {HPPLCaption, "[20584]"},
                                   {ComeCaption, "[20585]"},
                                   {HComeCaption, "[20585]"},
                                   {ComeCaption2, "[20586]"},
                                   {HComeCaption2, "[20586]"}})
    caption(label, key);
}

void OneBossHelpQuest::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, [this] {
    // Passes on both records, and either may be empty if setup found no partner for the other.
    if (onClickCB) onClickCB(gData, gBattleData);
  });
  ButtonAddSound::addNormalBtnSound(InfoButton)->clicked.add(this, [this] {
    BossQuestDetailPanel::open(gDSData);
  });
}

void OneBossHelpQuest::setMode(RowMode rm) {
  nowMode = rm;
  // Exactly one of the two parts is visible, depending on whether the mode is for bosses that are
  // gone.
  HelpPart->setActive(!isGone());
  ComfirmPart->setActive(isGone());
  SelectButton->object().setActive(rm != RowMode::Report);
  caption(SelectButton, isGone() ? "[RAID_OPEN]" : "[RAID_ATTACK]");
  caption(timeLimitCation, lookOf(rm).time);
  caption(PPLCaption, lookOf(rm).people);
}

void OneBossHelpQuest::setup(const Ptr<StrongEnemyData>& data, const Ptr<StrongEnemyBattleInfo>& battleData) {
  // An earlier boss may have left the mask on through updateTimer, which does not touch it in the
  // modes for bosses that are gone.
  blockMask->setActive(false);
  gData = data;
  gBattleData = battleData;
  // With neither record the row shows the mode's text for an empty list and stops. Past this line
  // at least one of them is there, which the lookups below and showState rely on.
  if (!fill(data || battleData, lookOf(nowMode).nothing)) return;
  if (!gBattleData) gBattleData = Raid::getPairedBattleInfo(gData->UID);
  if (!gData) gData = Raid::getPairedStrongData(gBattleData->strongEnemyUID);
  // The raid's record is preferred for the boss ID, and the fight stands in when it is missing.
  gDSData = Raid::GetEventBossDSByID(gData ? gData->bossID : gBattleData->bossID);
  showKind();
  showState();
  showOutcome();
  updateTimer();
}

void OneBossHelpQuest::showKind() {
  constexpr int32_t allCells = 5;
  DiffSprBG->sprite = gDSData ? Raid::byBossType(Raid::EventType2DiffBGSpr, *gDSData) : "";
  writeOn(NameLabel, gDSData ? std::string(gDSData->bossName) : "-");
  writeOnBoth(PPLMaxLabel, HPPLMaxLabel, gDSData ? std::to_string(gDSData->maxPlayer) : "-");
  // Without master data the cost is unknown, and the bar is set to all five cells.
  bpbar->setValue(gDSData ? gDSData->costBP : allCells);
  if (!gDSData) return;
  showBoss(QuestIcon, questIconPar, *gDSData);
  LVLabel->object().setActive(Raid::hasLevels(*gDSData));
  LVCaption->object().setActive(Raid::hasLevels(*gDSData));
}

void OneBossHelpQuest::showState() {
  // Generic because the two records share the names of these fields but not their type; the
  // owner's ID is named differently in each and so is passed separately.
  const auto tell = [this](const auto& row, int64_t owner) {
    writeOnBoth(PPLValLabel, HPPLValLabel, std::to_string(row.peopleCount));
    writeOnBoth(ComeLabel, HComeLabel, Localize::Get(Raid::GetSEPlayerColor(owner), quoted(row.ownerName)));
    writeOn(LVLabel, std::to_string(row.bossLv));
  };
  // Stays full when there is only a fight to go by, as the boss's present hit points are then
  // unknown.
  hpbar->value = 1;
  if (!gData) {
    writeOn(HPLabel, "-");
    return tell(*gBattleData, gBattleData->ownerAcctID);
  }
  // bossBlood counts in units of accuracy(): a quarter of it gives 0.25 on the bar, and hitPoints
  // turns it into points of maxBossBlood for the label.
  hpbar->value = static_cast<float>(gData->bossBlood) / static_cast<float>(Raid::accuracy());
  writeOn(HPLabel, std::to_string(Raid::hitPoints(gData->bossBlood, gData->maxBossBlood)) + "/" +
                       std::to_string(gData->maxBossBlood));
  tell(*gData, gData->ownerUID);
}

void OneBossHelpQuest::showOutcome() const {
  battleIcon->setActive(Raid::IsBossAlive(gBattleData));
  // One record saying DEAD_KILLED is enough, since the other may be missing. Everything else, an
  // expired raid included, gets the sprite for a loss.
  const bool isKilled = (gData && gData->status == Raid::DEAD_KILLED) ||
                        (gBattleData && gBattleData->bossStatus == Raid::DEAD_KILLED);
  winSprite->sprite = lookOf(nowMode).won;
  LoseSprite->sprite = lookOf(nowMode).lost;
  winSprite->object().setActive(isKilled);
  LoseSprite->object().setActive(!isKilled);
}

void OneBossHelpQuest::updateTimer() const {
  // A boss that is gone has a fixed finish time, taken from the fight; without a fight the label
  // is left as it was.
  if (isGone()) {
    if (gBattleData)
      writeOn(timeLimitLabel,
              TimeCommon::getAbsTimeStr(gBattleData->finishTime, Localize::Get("[20105C005T]")));
  } else if (gData) {
    const engine::DateTime end = ServerClock::instant(gData->expiredTime);
    // Set in both directions on each call, so the row is blocked as soon as the clock has passed
    // the expiry, without a new setup.
    blockMask->setActive(ServerClock::utcNow() > end);
    writeOn(timeLimitLabel, TimeCommon::GetTimeRemain(end - ServerClock::utcNow()));
  }
}
