// The garage's list of parts for one of a robot's four places.
#pragma once

#include "core/enumerations.h"
#include "pilots/SkillGrid.h"
#include "robots/garage/AssemblyItems.h"

class AssemblyDetail;
class RobotWeighPanel;

class AssemblyParts : public AssemblyItems {
 public:
  Common::RobotPart currentType{};
  Ref<AssemblyDetail> new_detail, preview_detail;  // of the chosen part, and of one that is held down
  Ref<engine::Grid> SkillGrid, previewGrid;        // of either's skills
  Ref<Object> loadPanelPar;
  bool isPartsDetail = true;  // else the sheet is the whole robot's, and a held part shows nothing

  void init(Ptr<RobotInstance> working, Common::RobotPart place);

 protected:
  ButtonAssemblyItem::itemType type() const override { return ButtonAssemblyItem::itemType::parts; }
  std::vector<int64_t> getSortedList() const override;
  void openSorting() override;
  bool isAway(int64_t uid) const override;
  void showModel() override;
  void showDetail() override;
  void preview(bool isShown, int64_t uid) override;

 private:
  void compareWithOri();

  ::SkillGrid skills, previewSkills;
  Ref<RobotWeighPanel> loadPanelIns;
};
