/*
 * Runs the battle's top bar: menu, camera, speed and automatic play, dropped items, terrain
 * bonuses and the remaining time. Clicks on speed and automatic play go to BattleBase, and the
 * display changes when the matching event comes back, so it follows changes made elsewhere too.
 * onCreated sets the starting state before `follow` subscribes to anything. The two halves slide
 * away for fight mode and return after it, while the clock is refreshed on the fixed step.
 */
#include "battle/view/hud/BattleMenuPanel.h"

#include "assets/SoundDefine.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/details/StatusIcon.h"
#include "battle/view/hud/BattleMenuPopup.h"
#include "battle/view/hud/controls.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/Lessons.h"
#include "ui/widgets/SlideSet.h"
#include "wire/master/enemies.h"

COMPONENT(BattleMenuPanel, buttonMenu, buttonZoom, buttonTimeScale, buttonRotate, buttonAuto, labelZoom,
          spriteTimeScale, toggleAuto, labelNormalItemNum, labelAItemNum, labelRareItemNum, setGameTime,
          setWhitePin, spriteGameTimeBG, spriteGameTimeFG, labelGameTime, captionGameTime, labelLandformName,
          labelHitBonus, labelAvoidBonus, landformStatus, setLeftTop, setRightTop)

using Common::Landform;

void BattleMenuPanel::onCreated() {
  OnePerScene::onCreated();
  leftTweener = SlideSet::from(object(), {setLeftTop}, {-1.5f, 0});
  rightTweener = SlideSet::from(object(), {setRightTop}, {1.5f, 0});
  // Both halves are put in place at once, without a slide.
  for (const auto& half : {leftTweener, rightTweener}) half->put(true);
  setGameTime->setActive(false);
  spriteGameTimeFG->fillAmount = 0;
  captionGameTime->text = Localize::Get("[20639]");
  // The index counts from 0 and the label from 1, so index 0 reads as 1.
  labelZoom->text = std::to_string(CameraControl::instance ? CameraControl::instance->zoomIndex + 1 : 1);
  labelLandformName->text = "";
  landformStatus->Reset();
  showBonus(0, 0);
  toggleAuto->setEnable(false);
  // A kind of -1 counts no item and just writes the three labels.
  OnItemDroppedEvent(-1);
  for (size_t i = 0; i < spriteTimeScale.size(); ++i) spriteTimeScale[i]->object().setActive(i == 0);
  follow();
}

void BattleMenuPanel::follow() {
  buttonMenu->clicked.add(this, [] {
    controls::playSound(SoundDefine::SE_SHOW_INTERFACE);
    BattleMenuPopup::instance->Show(BattleBase::instance->isReplay);
  });
  buttonZoom->clicked.add(this, &BattleMenuPanel::OnZoomClick);
  buttonRotate->clicked.add(this, &BattleMenuPanel::OnRotateClick);
  buttonTimeScale->clicked.add(this, &BattleMenuPanel::OnTimeScaleClick);
  buttonAuto->clicked.add(this, &BattleMenuPanel::OnToggleAutoChange);

  const auto slide = [this](bool in) {
    for (const auto& half : {leftTweener, rightTweener}) half->slide(in);
  };
  BattleEvent::startFightModeEvent.add(this, [slide] { slide(false); });
  BattleEvent::endFightModeEvent.add(this, [slide] { slide(true); });
  BattleEvent::itemNumDroppedEvent.add(this, &BattleMenuPanel::OnItemDroppedEvent);
  BattleEvent::battleAutoSwitchChangedEvent.add(this, &BattleMenuPanel::OnAutoSwitchEvent);
  BattleEvent::BattleSpeedSwitchChangedEvent.add(this, &BattleMenuPanel::OnSpeedSwitchEvent);
  // A tapped tile is judged for normal land movement, while the unit events below use the unit's
  // own move type.
  const auto land = static_cast<int32_t>(Landform::Normal);  // whoever may be selected
  BattleEvent::tileNodeClickedEvent.add(this, [this, land](TileNode& tile) { SetupLandform(tile, land); });
  // A selected unit is read by `node`, a moving one by `curNode`, so the terrain shown follows it
  // along its way.
  BattleEvent::unitSelectedEvent.add(this, [this](Unit& unit) {
    if (unit.node) SetupLandform(*unit.node, unit.moveType);
  });
  BattleEvent::unitMoveEvent.add(this, [this](Unit& unit) {
    if (unit.curNode) SetupLandform(*unit.curNode, unit.moveType);
  });
}

void BattleMenuPanel::Setup(bool isReplay) {
  // Neither a replay nor a battle within the tutorial offers automatic play.
  buttonAuto->object().setActive(!isReplay && controls::isTutorialOver());
}

// Whoever has learned to fight may leave the rest of his second battle to the robots.
void BattleMenuPanel::OnTutStepChange(int32_t cStep, int32_t MaxStep) {
  constexpr int32_t firstBattle = 1;
  // Acts from the last step on: with MaxStep = 10 that is cStep 9. The button then shows if the
  // lesson counter is above 1 and is hidden otherwise.
  if (cStep >= MaxStep - 1) buttonAuto->object().setActive(Lessons::now().getCurStep() > firstBattle);
}

void BattleMenuPanel::OnZoomClick() {
  CameraControl::instance->Zoom();
  labelZoom->text = std::to_string(CameraControl::instance->zoomIndex + 1);
  controls::playSound(SoundDefine::SE_BATTLE_TAB);
}

void BattleMenuPanel::OnRotateClick() {
  CameraControl::instance->Rotate();
  controls::playSound(SoundDefine::SE_BATTLE_TAB);
}

// The speed marks are left alone here; OnSpeedSwitchEvent sets them once the battle reports its
// new speed.
void BattleMenuPanel::OnTimeScaleClick() { BattleBase::instance->UpdateTimeScale(); }

void BattleMenuPanel::OnSpeedSwitchEvent(int32_t index) {
  // Exactly the mark at `index` is lit; an index outside the list lights none.
  for (size_t i = 0; i < spriteTimeScale.size(); ++i)
    spriteTimeScale[i]->object().setActive(static_cast<int32_t>(i) == index);
  controls::playSound(SoundDefine::SE_BATTLE_TAB);
}

void BattleMenuPanel::OnToggleAutoChange() {
  controls::playSound(SoundDefine::SE_BATTLE_TAB);
  // The toggle is not touched here but in OnAutoSwitchEvent, which hears of the change from the
  // battle.
  BattleBase::instance->SwitchAutoMode(!BattleBase::instance->isAutoBattle);
}
void BattleMenuPanel::OnAutoSwitchEvent(bool b) { toggleAuto->setEnable(b); }
// Changes the toggle's look and leaves the battle's mode as it is.
void BattleMenuPanel::SwitchOffAuto() { toggleAuto->setEnable(false); }

void BattleMenuPanel::OnItemDroppedEvent(int32_t isRare) {
  // Kinds outside the table are not counted, but the labels are still written.
  if (isRare >= 0 && static_cast<size_t>(isRare) < rareItemCount.size())
    ++rareItemCount[static_cast<size_t>(isRare)];
  // Kinds 0 to 2 share the normal label: counts of 2, 1 and 3 show as 6. Kinds 3 and 4 have a
  // label each.
  labelNormalItemNum->text = std::to_string(rareItemCount[0] + rareItemCount[1] + rareItemCount[2]);
  labelAItemNum->text = std::to_string(rareItemCount[3]);
  labelRareItemNum->text = std::to_string(rareItemCount[4]);
}

// Land units of the special kind move as on land, but no tile gives them a status.
void BattleMenuPanel::SetupLandform(const TileNode& tile, int32_t moveType) {
  // A tile without terrain data leaves the previous terrain on show.
  if (!tile.dsData) return;
  const LandformDSData& land = *tile.dsData;
  const Landform kind{moveType};
  labelLandformName->text = land.Name;
  if (kind == Landform::Air)
    showBonus(land.HitChancesAir, land.MissChancesAir);
  else if (kind == Landform::Water)
    showBonus(land.HitChancesWater, land.MissChancesWater);
  else
    showBonus(land.HitChances, land.MissChances);

  // Air and water have their own status, the special kind gets 0, and any other kind takes the
  // land status.
  const int64_t statusID = kind == Landform::Air       ? land.StatusIDAir
                           : kind == Landform::Water   ? land.StatusIDWater
                           : kind == Landform::Special ? 0
                                                       : land.StatusID;
  // The icon is cleared before each Setup so that the last tile's status does not linger.
  landformStatus->Reset();
  landformStatus->Setup(static_cast<int32_t>(statusID), 28);
}

void BattleMenuPanel::showBonus(int32_t hitChances, int32_t missChances) {
  labelHitBonus->text = std::to_string(hitChances) + "%";
  labelAvoidBonus->text = std::to_string(missChances) + "%";
}

void BattleMenuPanel::onFixedStep() {
  const Ref<BattleBase> battle = BattleBase::instance;
  // Battles without a time limit stop here, which also keeps the ratio below from dividing by
  // zero.
  if (!battle || battle->gameTime <= 0) return;
  const auto left = static_cast<float>(DataManager::ConvertExpiredTimeToRemainTime(battle->gameExpiredTime));
  // With no time left the display is not updated any more and keeps its last state.
  if (left > 0) UpdateGameTimeDisplay(std::max(0.0f, left - engine::Engine::get().clock.delta()));
}

void BattleMenuPanel::UpdateGameTimeDisplay(float cdTime) {
  // With 150 of 600 seconds left the ratio is 0.25: the pin stands at 90 degrees, the ring is
  // filled to 0.75 and the label reads 00:02:30.
  const float ratio = cdTime / static_cast<float>(BattleBase::instance->gameTime);
  // The clock is hidden from the start and appears with the first update, so battles without a
  // limit do not show it.
  setGameTime->setActive(true);
  // The ring turns red for the last 5 percent, which is 30 seconds of 600.
  spriteGameTimeBG->sprite = ratio * 100 <= 5 ? "red_time" : "blue_time";
  setWhitePin->setLocalAngles({0, 0, ratio * 360});
  spriteGameTimeFG->fillAmount = 1 - ratio;
  // Fractions are cut off, and hours, minutes and seconds are split from the whole: 3725 gives
  // 01:02:05.
  const auto seconds = static_cast<int32_t>(cdTime);
  labelGameTime->text =
      engine::formatText("{0:00}:{1:00}:{2:00}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}
