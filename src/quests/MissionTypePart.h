// The tabs of the quest hub.
#pragma once

#include "engine/ui/Button.h"
#include "quests/MissionPanel.h"

namespace engine {
class Grid;
}

class MissionTypePart : public Component {
 public:
  Ref<engine::Button> ButtonMain, ButtonEvent, ButtonChar, ButtonWeekly;
  Ref<Object> BGMain, BGEvent, BGChar, BGWeekly;          // lie over the chosen one
  Ref<Object> iconMain, iconEvent, iconChar, iconWeekly;  // are seen on the others
  Ref<engine::Grid> bar;

  // The one tab here that can be opened as the first, without counting as a change from another.
  void MainClick(bool isFirst) { choose(MissionPanel::missionType::Main, isFirst); }
  void onCharClick() { choose(MissionPanel::missionType::Char, false); }
  void onWeeklyClick() { choose(MissionPanel::missionType::Weekly, false); }
  void onEventClick() { choose(MissionPanel::missionType::Event, false); }

  void onFirstActive() override;

 private:
  // Defined in the source file; declaring a function that returns a vector of it needs no full
  // type here.
  struct Tab;
  // Built anew from the references above on every call, so there is no second copy to keep in
  // step.
  std::vector<Tab> tabs() const;
  void choose(MissionPanel::missionType type, bool isFirst) const;
};
