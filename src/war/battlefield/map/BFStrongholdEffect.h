// What shows on the ground about a stronghold: a ring while it is marked, a burst when it changes hands, and
// a fight as long as its points move.
#pragma once

#include "war/battlefield/map/BFStronghold.h"

class BFStrongholdEffect : public Component {
 public:
  static Ref<BFStrongholdEffect> Create(BFStronghold::Type sType, Object& parent);

  void ShowStrongholdEffect();
  void HideStrongholdEffect();
  void UpdateOwner(int32_t sOwner);
  void ShowPopupEffect(int32_t newOwner);  // and is the owner from then on
  void ShowFightEffect();                  // for a while

  void onStep() override;

 private:
  static constexpr float duration = 15;  // seconds that a fight shows

  Ref<Object> CreateEffect(const std::string& n);
  Task DelayPopupHide(Ref<Object> popup);

  std::vector<Ref<Object>> effStrongholdGO, effPopupGO;  // by owner
  Ref<Object> effFightGO, curStrongholdEffect;
  int32_t owner = 0;
  float updateTime = 0;
};
