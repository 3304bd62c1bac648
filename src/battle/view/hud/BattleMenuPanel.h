// The battle's standing controls (menu, zoom, rotation, speed, auto mode), what has dropped so far, and the
// landform of the tile that the player looks at. Battles against the clock show the time that is left.
#pragma once

#include "core/async/OnePerScene.h"

#include <array>
#include <vector>

class ButtonEnDisable;
class SlideSet;
class StatusIcon;
class TileNode;

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

class BattleMenuPanel : public OnePerScene<BattleMenuPanel> {
 public:
  Ref<engine::Button> buttonMenu, buttonZoom, buttonTimeScale, buttonRotate, buttonAuto;
  Ref<engine::Label> labelZoom;                      // the zoom step, from 1
  std::vector<Ref<engine::Sprite>> spriteTimeScale;  // one for each speed
  Ref<ButtonEnDisable> toggleAuto;
  Ref<engine::Label> labelNormalItemNum, labelAItemNum, labelRareItemNum;
  Ref<Object> setGameTime, setWhitePin;
  Ref<engine::Sprite> spriteGameTimeBG, spriteGameTimeFG;
  Ref<engine::Label> labelGameTime, captionGameTime;
  Ref<engine::Label> labelLandformName, labelHitBonus, labelAvoidBonus;
  Ref<StatusIcon> landformStatus;
  Ref<Object> setLeftTop, setRightTop;  // slide away during fights

  void Setup(bool isReplay);
  void SwitchOffAuto();                                  // only its look
  void OnTutStepChange(int32_t cStep, int32_t MaxStep);  // the lesson goes on

  void onCreated() override;
  void onFixedStep() override;

 private:
  void follow();  // its buttons, and what happens in the battle
  void OnZoomClick();
  void OnRotateClick();
  void OnTimeScaleClick();
  void OnToggleAutoChange();
  void OnItemDroppedEvent(int32_t isRare);
  void OnAutoSwitchEvent(bool b);
  void OnSpeedSwitchEvent(int32_t index);
  void UpdateGameTimeDisplay(float cdTime);
  void SetupLandform(const TileNode& tile, int32_t moveType);
  void showBonus(int32_t hitChances, int32_t missChances);

  std::array<int32_t, 21> rareItemCount{};  // by rarity
  Ref<SlideSet> leftTweener, rightTweener;
};
