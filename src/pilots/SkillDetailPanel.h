// Tells of the skill whose icon is held down. There is one for all icons, made when it is first needed; it
// stands outside of lists that scroll.
#pragma once

#include "ui/panels/BaseInsCreatable.h"
#include "ui/widgets/DetailPopup.h"

struct SkillDSData;
struct SkillInfo;

class SkillDetailPanel : public BaseInsCreatable<SkillDetailPanel>, public DetailPopup {
 public:
  static constexpr auto prefabPath = "prefabs/Upgrad Parts/Skill Detail Panel";
  static constexpr float PANEL_OFFSET = 66;  // above the icon

  static void tryCreate(Object& parent);         // it is hidden then
  static void tryCreateFor(const Object& icon);  // among what holds the icon, but does not scroll

  void Show(const SkillDSData& dsData, engine::Vec3 p, const std::string& unlockCondition);
  void Show(const SkillInfo& src, engine::Vec3 p);  // with those who bring it
  void Show(engine::Vec3 p);                        // again, as it was, over that icon
  void UpdatePosition(engine::Vec3 p) { place(p, PANEL_OFFSET); }
  void Hide() { SetActive(false); }
  void SetActive(bool b) { object().setActive(b); }

 private:
  void SetupBasic(const SkillDSData& row);
};
