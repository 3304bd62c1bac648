// The builds that a player has saved under names of their own. He stores the robot that he edits among them,
// or chooses one to load.
//
//   RobotSLPanel::Create()->Setup(true, buildOf(*robot), robot->GroupName);
//   RobotSLPanel::Create()->Setup(false, {}, "");  // then set onLoadReturn
#pragma once

#include "robots/garage/Build.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

#include <optional>

class ButtonSellItem;
class InfiniteListPopulator;
class ShowingUnit;
namespace engine {
class Button;
class Label;
}  // namespace engine
struct RobotSettingSave;

class RobotSLPanel : public BaseUIPanel<RobotSLPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/RobotSLPanel";

  Ref<engine::Button> BackButton, SaveButton, NowUnitNameInput;
  Ref<engine::Label> TitleCaption, NowUnitNameLabel;
  Ref<InfiniteListPopulator> SaveList;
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
  void select(int32_t index);
  void selectBuild(int64_t uid);
  void show();
  void onSaveClick();
  void askForName(const std::string& before, std::function<void(const std::string&)> answer);
  void submit(int64_t uid, const Build& build, const std::string& name, bool isRename);
  void onRespondSave(int32_t code, int64_t uid);

  bool isModeSave = false, nameChanging = false;
  Build setOfNeedSaveSet{};  // of the robot to store
  std::string gName;
  std::vector<Ptr<RobotSettingSave>> saves;  // with a null for each empty place
  std::optional<int32_t> selected;
  Asking saving;
};
