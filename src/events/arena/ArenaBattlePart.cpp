/*
 * Lists the opponents offered and lets the player ask for others once a wait has run out. The list
 * and the time it was asked for lie in ArenaRanks, so both outlast this page, which keeps only a
 * timer for its button. A reply comes back through ArenaRanks::arrived and fills the list, and a
 * click on a row goes through the team screen to ArenaFight.
 */
#include "events/arena/ArenaBattlePart.h"

#include "assets/ButtonAddSound.h"
#include "core/async/HelpDelayer.h"
#include "engine/core/Engine.h"
#include "engine/text/deviceTime.h"
#include "engine/ui/Button.h"
#include "events/arena/ArenaFight.h"
#include "events/arena/ArenaPanel.h"
#include "events/arena/ArenaRanks.h"
#include "events/arena/OnePVPRank.h"
#include "rules/ArenaCommon.h"
#include "teams/sendTeam.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "wire/battle/arena.h"

COMPONENT(ArenaBattlePart, refreshPlayerButton, dragPanel)

constexpr float refreshTime = 15;  // seconds between two lists

void ArenaBattlePart::onFirstActive() {
  dragPanel->sayWhenEmpty(Localize::Get("[ARENA_NOBODY]"));
  dragPanel->rows<OnePVPRank>([this](OnePVPRank& row, const Ptr<PvpRankInfo>& opponent) {
    row.setup(opponent);
    row.showAtkButton(true);
    row.onClickCB = [this](const Ptr<PvpRankInfo>& chosen) { onBattleUnitClick(chosen); };
  });
  ButtonAddSound::addNormalBtnSound(refreshPlayerButton->component<engine::Button>())->clicked.add(this, [] {
    ArenaRanks::instance()->ask(ArenaCommon::THREE_RANK_AROUND_PLAYER);
  });
  // Replies for the other rankings come through the same event. A hidden page may skip its own,
  // since onEnabled fills the list from pastInfo when it is shown again.
  ArenaRanks::arrived.add(this, [this](int32_t type) {
    if (type != ArenaCommon::THREE_RANK_AROUND_PLAYER || !isActive()) return;
    updateList();
    updateButton();
  });
}

void ArenaBattlePart::onEnabled() {
  const auto ranks = ArenaRanks::instance();
  // Empty before the first reply, and again once a fight from this page has gone to its replay.
  // Such a request does not wait for the button.
  if (ranks->pastInfo.empty())
    ranks->ask(ArenaCommon::THREE_RANK_AROUND_PLAYER);
  else
    HelpDelayer::Instance()->SafeDelayDo(this, 0.15f, [this] { updateList(); });
  updateButton();
}

void ArenaBattlePart::onStep() {
  updateTimeDetal += engine::Engine::get().clock.delta();
  if (updateTimeDetal <= 1) return;
  updateTimeDetal = 0;
  updateButton();
}

void ArenaBattlePart::updateList() { dragPanel->InitTableView(ArenaRanks::instance()->pastInfo, 0, false); }

void ArenaBattlePart::updateButton() {
  const auto passed =
      static_cast<float>((engine::localNow() - ArenaRanks::instance()->lastupdateTime).totalSeconds());
  const bool isReady = passed > refreshTime || passed < 0;  // the device's clock may be put back
  refreshPlayerButton->setEnable(isReady, false);
  // With 4 seconds passed the button is off and shows "(11)". At exactly 15 it still shows "(0)",
  // as isReady needs more than refreshTime.
  const auto left = static_cast<int32_t>(std::max(0.0f, refreshTime - passed));
  caption(refreshPlayerButton->component<engine::Button>(), "[20462]",
          isReady ? "" : "(" + std::to_string(left) + ")");
}

void ArenaBattlePart::onBattleUnitClick(const Ptr<PvpRankInfo>& opponent) {
  sendTeam(ArenaCommon::ARENA_TEAM_NO,
           {this, [opponent] { ArenaFight::instance()->startFightArena(*opponent); }},
           {this, [] { ArenaPanel::instance->changePage("unit"); }});
}
