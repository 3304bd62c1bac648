// The builds that a player has saved under names of their own. He stores the robot that he edits among them,
// or chooses one to load.
//
//   RobotSLPanel::Create()->Setup(true, buildOf(*robot), robot->GroupName);
//   RobotSLPanel::Create()->Setup(false, {}, "");  // then set onLoadReturn
#pragma once

#include "robots/garage/Build.h"
#include "ui/panels/BaseUIPanel.h"

class ButtonSellItem;
class SavedSets;
class ShowingUnit;
namespace engine {
class Button;
}
struct RobotSettingSave;

class RobotSLPanel : public BaseUIPanel<RobotSLPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/RobotSLPanel";

  Ref<engine::Button> BackButton;
  Ref<SavedSets> sets;
  std::vector<Ref<ButtonSellItem>> HLABW123;  // the seven items of the chosen build
  Ref<ShowingUnit> m_showingUnit;

  // Takes the chosen build, null for an empty place, and says whether the panel closes now.
  std::function<bool(const Ptr<RobotSettingSave>& build)> onLoadReturn;

  void Setup(bool save, const Build& saveSet, const std::string& pName);

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override {}  // the garage is still there

 private:
  Ptr<RobotSettingSave> selecting() const;  // null while nothing or an empty place is chosen
  void initByG();
  void show();
  void showDetail(size_t slot);
};
