// The figures of a weapon, and of the part that it may bring. What a template leaves out is not shown.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "ui/widgets/marks.h"

struct WeaponDSData;
struct WeaponInstance;

// Fills the widgets of the sheet one figure at a time. Numbers and texts go through write, level
// and rank pictures through showSprite, so each setter touches its own widget alone and the
// setters here can be called in any order.
class WeaponDetail : public Component {
 public:
  using Label = Ref<engine::Label>;
  using Sprite = Ref<engine::Sprite>;

  Ref<engine::Picture> icon;
  Sprite LevelSprite, RareSprite, RareBG, Type01Icon, NationSprite, RobotTypeSprite;
  // A Title names a figure and the Label of the same stem holds its value. The least and the
  // greatest range have a title each but share RangeLabel.
  Label NameLabel, AttackTitle, AttackLabel, AttackRangeTypeTitle, AttackRangeValueTitle,
      AttackRangeValueLabel, BigGroupTitle, BigGroupLabel, CDTimeTitle, CDTimeLabel, HitTitle, HitLabel,
      LoadingTitle, LoadingLabel, MinRangeTitle, MaxRangeTitle, RangeLabel, ShieldRateTitle, ShieldRateLabel,
      SquelchTitle, SquelchLabel, StatusRateTitle, StatusRateLabel, TimeTitle, TimeLabel, Type01Title,
      Type01Label, Type02Title, Type02Label, Type03Title, Type03Label, CPTitle, CPLabel;
  // The part that it brings.
  Label HPCaption, MoveCaption, mobileCaption, compCaption, AntiHECaption, AntiAPCaption, AntiCSCaption,
      LimitCaption, affordCaption;
  // These pair with the captions above by their stem, except LimitCaption, which has no value of
  // its own.
  Label HPLabel, MoveLabel, mobileLabel, compLabel, AntiHELabel, AntiAPLabel, AntiCSLabel, affordLabel;

  void Titleinit();  // an empty sheet

  void setName(const std::string& text) { write(NameLabel, text); }
  void setATK(const std::string& text) { write(AttackLabel, text); }
  void SetCDTime(const std::string& text) { write(CDTimeLabel, text); }
  void SetHit(const std::string& text) { write(HitLabel, text); }
  void SetLoading(const std::string& text) { write(LoadingLabel, text); }
  void SetShieldRate(const std::string& text) { write(ShieldRateLabel, text); }
  void setTime(const std::string& text) { write(TimeLabel, text); }
  void setCP(const std::string& text) { write(CPLabel, text); }
  void setATKRange(int32_t tiles) { write(AttackRangeValueLabel, std::to_string(tiles)); }
  // Both ends go into one text: "2" and "5" read "2-5". The dash is written even when both are
  // empty.
  void SetRange(const std::string& min, const std::string& max) { write(RangeLabel, min + "-" + max); }
  void setStatusRate(const std::string& text) { write(StatusRateLabel, text); }
  void SetSquelch(int32_t squelch);
  void setType01(int32_t energy);
  void setType02(int32_t type);
  void setType03(int32_t damage);
  void setBigGroup(int32_t category);
  // The level is a number and becomes a sprite name first, while the two rank setters below take
  // the name ready made.
  void setLevel(int32_t lv) { showSprite(LevelSprite, levelSprite(lv)); }
  void setRankSprite(const std::string& sprite) { showSprite(RareSprite, sprite); }
  void setRankBG(const std::string& sprite) { showSprite(RareBG, sprite); }

  // Green is what a weapon is better in than the mounted one, red what it is worse in.
  void setTextColor(const WeaponInstance& weapon, const WeaponDSData& row, const WeaponInstance& mounted,
                    const WeaponDSData& mountedRow);
  void initColor();
  static void oneSetTextColor(int32_t better, const Label& label);  // in place of an earlier mark

 protected:
  // A label that is not set is passed over, so a sheet may go without some of them. An empty text
  // is written like any other and clears the label.
  static void write(const Label& label, const std::string& text) {
    if (label) label->text = text;
  }
  void showFigures(const WeaponDSData& row, int32_t LV);
};
