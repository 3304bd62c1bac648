/*
 * Lists the player's stronghold fights and brings the window back after a replay. The callback
 * given to replay stores the scroll place outside the window and hooks reopen to the scene change,
 * since this window does not outlive its scene. When the replay gives way to the battlefield,
 * reopen shows the new window and then scrolls it to the stored place.
 */
#include "war/battlefield/panels/BFBattleRecordPanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/view/hud/FadingPanel.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rules/ArenaCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/scenes/GameManager.h"
#include "ui/widgets/captions.h"
#include "war/nation/OneWarBattleRecord.h"
#include "wire/battle/replays.h"
#include "wire/battle/war.h"

#include <algorithm>

COMPONENT(BFBattleRecordPanel, WeekLabel, battleRecordSCRView, ButtonClose, ButtonStrongHold, btnBG, PanelBG,
          PanelBGICON, fading)

using Scenes = GameManager::Scenes;

namespace {

float pastScroll = 0;  // how far the list was scrolled, from 0 to 1

// The window has gone with its scene; the new battlefield has one of its own.
void reopen(Scenes from, Scenes to) {
  // The change into the replay comes by here as well; the hook stays in place until the replay is
  // left.
  if (from != Scenes::Replay) return;
  // Unhooked before the target is looked at, so it is gone even if the player ends up in another
  // scene.
  GameManager::OnScenceChanged.remove(&reopen);
  if (to != Scenes::Battlefield) return;
  const auto later = [](float seconds, void (*action)(BFBattleRecordPanel&)) {
    HelpDelayer::Instance()->DelayDo(seconds, [action] {
      if (const auto window = BFBattleRecordPanel::instance) action(*window);  // none when the war is over
    });
  };
  // ShowPanel fills the list, so the scroll place is set a moment later, when there are rows to
  // scroll.
  later(0.1f, [](auto& window) { window.ShowPanel(); });
  later(0.2f, [](auto& window) { window.battleRecordSCRView->setRelativeIdx(pastScroll); });
}

}  // namespace

BFBattleRecordPanel::BFBattleRecordPanel()
    : replay([this] {
        pastScroll = battleRecordSCRView->getRelativeIdx();
        // Removing first keeps it to one hook, however often a replay is started.
        GameManager::OnScenceChanged.remove(&reopen);
        GameManager::OnScenceChanged.add(&reopen);
      }) {}

void BFBattleRecordPanel::onCreated() {
  OnePerScene::onCreated();
  updateByCountry();
  caption(ButtonStrongHold, "[20512]");
  const auto week = DataManager::instance()->worldWarWeekInfo();
  caption(WeekLabel, "[20513]", week ? std::to_string(week->currentWeek) : "-");
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &BFBattleRecordPanel::HidePanel);

  battleRecordSCRView->sayWhenEmpty(Localize::Get("[20566]"));
  battleRecordSCRView->rows<OneWarBattleRecord>(
      [this](OneWarBattleRecord& row, const Ptr<BattleRecordSlim>& record) {
        row.setup(record);
        row.onClickCB = [this](const BattleRecordSlim& fight) { replay.watch(fight.UID); };
      });
  DataManager::BattleListUpdateEvent.add(this, &BFBattleRecordPanel::updateList);
}

void BFBattleRecordPanel::ShowPanel() {
  fading->open();
  updateList();
}
void BFBattleRecordPanel::HidePanel() { fading->close(); }

void BFBattleRecordPanel::updateList() {
  // News for a hidden window is dropped; ShowPanel fills the list afresh after opening.
  if (!isActive()) return;
  List<BattleRecordSlim> fights;
  for (const auto& record : DataManager::instance()->GetBattleRecordSlimList())
    if (record->type == static_cast<int32_t>(ArenaCommon::BattleRecordType::WarStronghold))
      fights.push_back(record);
  // Newest first relies on later fights having higher UIDs: 9 comes before 7.
  std::ranges::sort(fights, std::greater(), [](const auto& fight) { return fight->UID; });
  battleRecordSCRView->InitTableView(fights, 0, false);
}
