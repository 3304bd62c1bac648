/*
 * Shows the time limit, the number of players and the description of a boss. open() is the way in
 * for callers: it creates the panel and passes the boss to setup(), which writes the labels once
 * and listens for no later changes.
 */
#include "events/raids/BossQuestDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "home/HomeStatus.h"
#include "rules/TimeCommon.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"

COMPONENT(BossQuestDetailPanel, LimitedTimeCaption, PPLCation, PSCation, LimitedTimeLabel, PPLLabel, PSLabel,
          NameLabel, BackButton)

void BossQuestDetailPanel::open(const Ptr<EventBossDS>& boss) {
  if (!boss) return;
  if (const auto details = Create()) details->setup(boss);
}

void BossQuestDetailPanel::OninitDo() {
  caption(LimitedTimeCaption, "[20591]");
  caption(PPLCation, "[20592]");
  caption(PSCation, "[20593]");
}

void BossQuestDetailPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &BossQuestDetailPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &BossQuestDetailPanel::HidePanelM);
}

void BossQuestDetailPanel::setup(const Ptr<EventBossDS>& evb) {
  gdata = evb;
  // Dashes go in first, so a null boss leaves a readable panel and no values of an earlier one in
  // these three labels.
  for (const auto& label : {LimitedTimeLabel, PPLLabel, PSLabel}) writeOn(label, "-");
  if (!evb) return;
  writeOn(LimitedTimeLabel, TimeCommon::GetTimeRemain(engine::TimeSpan(0, evb->timeUp, 0)));
  writeOn(PPLLabel, std::to_string(evb->maxPlayer));
  writeOn(PSLabel, evb->description);
  // The name label is optional in the prefab, hence the test before it is used.
  if (NameLabel) writeOn(Ref<engine::Label>(NameLabel.get()), evb->bossName);
}
