// The figures of a weapon, and of the part that it may bring. What a template leaves out is not shown.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "ui/widgets/marks.h"

struct WeaponDSData;
struct WeaponInstance;

class WeaponDetail : public Component {
 public:
  using Label = Ref<engine::Label>;
  using Sprite = Ref<engine::Sprite>;

  Ref<engine::Picture> icon;
  Sprite LevelSprite, RareSprite, RareBG, Type01Icon, NationSprite, RobotTypeSprite;
  Label NameLabel, AttackTitle, AttackLabel, AttackRangeValueTitle, AttackRangeValueLabel, BigGroupTitle,
      BigGroupLabel, CDTimeTitle, CDTimeLabel, HitTitle, HitLabel, LoadingTitle, LoadingLabel, MaxRangeTitle,
      RangeLabel, ShieldRateTitle, ShieldRateLabel, SquelchTitle, SquelchLabel, StatusRateTitle,
      StatusRateLabel, TimeTitle, TimeLabel, Type01Title, Type01Label, Type02Title, Type02Label, Type03Title,
      Type03Label, CPTitle, CPLabel;
  // The part that it brings.
  Label HPCaption, MoveCaption, mobileCaption, compCaption, AntiHECaption, AntiAPCaption, AntiCSCaption,
      affordCaption;
  Label HPLabel, MoveLabel, mobileLabel, compLabel, AntiHELabel, AntiAPLabel, AntiCSLabel, affordLabel;

  void Titleinit();  // an empty sheet

  // Green is what a weapon is better in than the mounted one, red what it is worse in.
  void setTextColor(const WeaponInstance& weapon, const WeaponDSData& row, const WeaponInstance& mounted,
                    const WeaponDSData& mountedRow);
  void initColor();
  static void oneSetTextColor(int32_t better, const Label& label);  // in place of an earlier mark

 protected:
  static void write(const Label& label, const std::string& text) {
    if (label) label->text = text;
  }
  void showFigures(const WeaponDSData& row, int32_t LV);
};
