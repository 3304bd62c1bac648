// The preview of an enhancement, in two steps: what it costs and how often it succeeds, then what it brings.
// At the highest level the part or weapon becomes another one, for which it takes a second one of its kind or
// a core.
#pragma once

#include "robots/workshop/EquipmentView.h"
#include "robots/workshop/NeededItem.h"

#include <vector>

class AssemblyDetail;
class AssemblyWeaponDetail;
class ButtonEvolutionRank;

class PartsPreviewPart : public Component {
 public:
  Ref<Object> ResoursePart, ConfirmPart;  // the two steps
  Ref<engine::Label> Title;
  Ref<engine::Button> buttonBackward;

  // The costs.
  Ref<EquipmentView> Target, Material;
  Ref<engine::Button> ButtonTarget, ButtonMaterial, ButtonNextPage, buttonPayUpgrade;
  Ref<NeededItem> ReformGo, Reform2Go;
  Ref<engine::Label> ResourceCLabel, ResourceSLabel, MoneyLabel, payLabel, confirmLabel, NoNextReformLabel;
  Ref<engine::Sprite> enhacneLight;
  std::vector<Ref<engine::Sprite>> percentSprite;  // the digits of the chance

  // What it brings: either the figures of now and then, or what to choose from.
  Ref<EquipmentView> Result;
  Ref<Object> UpLevelPart, EvolutionPart, PreviewPartsPart, PreviewWeaponPart;
  Ref<AssemblyDetail> oldPartDetail, newPartDetail;
  Ref<AssemblyWeaponDetail> oldWeaponDetail, newWeaponDetail;
  std::vector<Ref<ButtonEvolutionRank>> choices;
  Ref<engine::Button> buttonConfirm;

  void init();             // for another errand
  void setResourcePage();  // the costs, with what was chosen
  void setConfirmData();   // what it brings

  void onFirstActive() override;

 private:
  void showCosts(const Equipment& item);
  void showChance(int32_t percent);
  void showMaterial(const Equipment& item);
  void showGrowth(const Equipment& item);
  void showChoices(const Equipment& item);
  void choose(size_t rank);
  void caption(const Equipment& item);

  void onNextPageClick();
  void onBackClick();
  void onPayClick();
  void chooseFromList(bool isMaterial) const;
  void onConfirmClick();
  void sendRequest() const;
  void onShowDetail(int32_t item);

  int32_t money = 0;  // diamonds for certain success
  bool isCertain_ = false;
  bool selectableReform = false;  // there are several things that it can become
  uint8_t selectedRankID = 1;     // from 1 on
};
