// The way from one of a raid's lists into a fight: the list and the event's page give way to the choice of a
// helper and a team, and are back when that is made or called off.
#pragma once

#include "events/raids/T3DMenuPanel.h"
#include "events/raids/T3DStrongEnemyPanel.h"
#include "quests/borrowSortie.h"

template <class List>
void chooseTeam(List& list, const Ptr<EventBossDS>& boss,
                std::function<void(int32_t team, int64_t helper)> confirmed) {
  const auto hide = [] {
    List::HidePanel();
    T3DStrongEnemyPanel::stepAside(true);
  };
  const auto show = [] {
    List::ShowPanel();
    T3DStrongEnemyPanel::stepAside(false);
  };
  const auto leave = [] {
    T3DMenuPanel::HidePanel();
    leaveScreens({"BossQuestPanel", "BossHelpQuestPanel", "T3DStrongEnemyPanel"});
  };
  borrowSortie(*list.object().parent(),
               {.boss = boss, .hide = hide, .show = show, .leave = leave, .confirmed = std::move(confirmed)});
}
