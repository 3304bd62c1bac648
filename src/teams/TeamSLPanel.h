// The teams that a player keeps by name. He stores the team that he edits among them, or chooses one to load.
//
//   TeamSLPanel::Create(*host)->Setup(true, page->getTeamAsSave());
//   TeamSLPanel::Create(*host)->Setup(false, nullptr);  // then set onLoadReturn
#pragma once

#include "ui/panels/BaseUIPanel.h"

class ATKUnitDetail;
class SavedSets;
namespace engine {
class Button;
class Grid;
}  // namespace engine
struct TeamSettingSave;

class TeamSLPanel : public BaseUIPanel<TeamSLPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Team/TeamSLPanel";

  Ref<engine::Button> BackButton;
  Ref<SavedSets> sets;
  std::vector<Ref<ATKUnitDetail>> UnitDetails;  // the places of the chosen team

  // Takes the chosen team, null for an empty place, and says whether the panel closes now.
  std::function<bool(const Ptr<TeamSettingSave>& team)> onLoadReturn;

  void Setup(bool save, const Ptr<TeamSettingSave>& saveSet);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  Ptr<TeamSettingSave> selecting() const;  // null while nothing or an empty place is chosen
  void initByG();
  void show();
};
