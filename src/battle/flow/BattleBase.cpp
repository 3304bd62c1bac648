// How a battle scene comes up and goes, and what everybody may ask of the running battle.
#include "battle/flow/BattleBase.h"

#include "assets/SoundManager.h"
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/flow/MapDefine.h"
#include "battle/flow/MapNav.h"
#include "battle/sync/BattleRecord.h"
#include "battle/sync/BattleRecordManager.h"
#include "battle/sync/dev/BattleTracer.h"
#include "battle/units/Unit.h"
#include "battle/view/banners/StartGameEffect.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/hud/BattleConditionPrompt.h"
#include "battle/view/hud/BattleMenuPanel.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/fields/json.h"
#include "engine/math/Random.h"
#include "engine/ui/foresee.h"
#include "engine/view/Camera.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/master/battles.h"

#include <limits>

using engine::Engine;
using engine::Vec3;

COMPONENT(BattleBase)

Ref<BattleBase> BattleBase::instance;
bool BattleBase::isLoadGame = false;
bool BattleBase::isLoadGameButNotStart = false;
int32_t BattleBase::randomSeed = 0;

// Draws a seed from the game's generator and restarts the generator with it. The battle's draws
// can then be repeated from randomSeed, as long as nothing else draws in between.
void BattleBase::Setup() {
  auto& random = engine::Random::game();
  randomSeed = random.range(std::numeric_limits<int32_t>::min(), std::numeric_limits<int32_t>::max());
  random.seed(randomSeed);
}

void BattleBase::onFirstActive() { run(Start()); }

// Runs over several frames: first the scene and its atlas are fetched, then the scene is added to
// the one in place. The camera and the fight manager are touched only after loading is done.
Task BattleBase::Start() {
  engine::foresee({{"scenes", "BattleCommonScene"}, {"atlases", "TileNode"}});
  co_await engine::until(&engine::isForeseen);
  const auto load = Engine::get().scenes.load("BattleCommonScene", engine::Scenes::Mode::added);
  while (!load.done()) co_await engine::nextFrame();
  Engine::get().clock.scale = 1;
  turnNum = 1;
  mainState = MainState::Standby;
  camMover = CameraControl::instance;
  FightManager::instance->Init();
  isAutoBattle = isReplay = isSyncBattle = false;
}

// The clock is shared by the whole program, so a chosen battle speed or a pause would otherwise
// last into the next scene.
void BattleBase::onDestroyed() {
  BattleEvent::UnregisterAllEvents();
  Engine::get().scenes.unload("BattleCommonScene");
  Engine::get().clock.scale = 1;
  instance = nullptr;
}

void BattleBase::BattleInit() {
  Debug::Log("BattleInit Time: ", Engine::get().clock.time());
  mainState = MainState::Init;
  PrepareResource();
}

// Whoever should stand on a tile that is missing would be left out, and the battle be won without enemies.
static bool isWhole(const MapDefine& map) {
  // The product is taken in 64 bits so that large sides cannot overflow. A map of 20 by 15 needs
  // at least 300 tiles; more are accepted, none at all never.
  return !map.tiles.empty() && int64_t{map.width} * map.height <= std::ssize(map.tiles);
}

// On failure the state is NotReady and the caller gets false. A logout ends quietly, while an
// unreadable or incomplete map shows a message whose button leaves the battle.
bool BattleBase::readMap(const Ptr<BattleBGDS>& background) {
  if (!background && !DataManager::instance()->DataPatched()) {  // a logout has overtaken the way here
    mainState = MainState::NotReady;
    return false;
  }
  mapDefine = make<MapDefine>();
  const auto read = [&] { engine::fromJson(background->LandformDetail, *mapDefine); };
  if (engine::guarded("the battle's map", read) && isWhole(*mapDefine)) return true;
  mainState = MainState::NotReady;
  ScreenManager::instance()->HideLoading(0);
  ScreenManager::instance()->ShowMessage(Localize::Get("[TITLE001]"), Localize::Get("[MSG00003]"),
                                         Localize::Get("[BTN00002]"), {this, &BattleBase::QuitBattle});
  return false;
}

// The units are set up before the bonuses are updated and the models combined. The state turns to
// Running before StartBattle, which can begin a turn at once when a saved battle is resumed.
void BattleBase::OnAssetsPrepared() {
  Debug::Log("OnAssetsPrepared Time: ", Engine::get().clock.time());
  SetupUnits();
  BattleRecordManager::Instance()->addBattleEvent();
  camMover->Init(*mapDefine, [this](int32_t eventCode) { OnCameraEvent(eventCode); });
  UpdateBonusStatus(true);
  PreBattle();
  CombineModels();
  BattleMenuPanel::instance->Setup(isReplay);
  mainState = MainState::Running;
  ScreenManager::instance()->HideLoading(0);
  StartBattle();
  PlayBGM(mNeedPrepareBGM);
}

// Does nothing here. It is called between the update of the bonuses and the combining of the
// models.
void BattleBase::PreBattle() {}

// A journal means a battle is resumed: its units start up as saved, and the environment and leader
// skills are not run a second time. A new battle runs those skills and then places its units.
void BattleBase::StartBattle() {
  if (const Ptr<BattleRecord> saved = journal) {
    StartUpUnit();
    const auto hasActed = [](const Ptr<BattleUnitRecord>& unit) { return unit->isActed; };
    // Without any of this the turn had not begun when the battle was cut off.
    if (!saved->orders.empty() || std::any_of(saved->units.begin(), saved->units.end(), hasActed))
      StartTurn(&saved->orders);
    else
      run(DelayStartTurn());
  } else {
    InitUnitsSkills();
    run(DelayUnitPlace());
  }
  // Until the lessons are finished, neither the last auto mode nor the last speed is brought back.
  // A replay takes over the speed only.
  if (!Lessons::now().isFinished) return;
  if (!isReplay) SwitchAutoMode(lastAutoSetting);
  SwitchSpeed(lastSpeedSetting);
}

void BattleBase::StartUpUnit() {
  for (const auto& unit : units())
    if (unit) unit->StartUp(true);
}

// Leader skills wait until every unit has started up and had its environment skill.
void BattleBase::InitUnitsSkills() {
  for (const auto& unit : units()) {
    if (!unit) continue;
    unit->StartUp(false);
    ExecuteEnvironmentSkill(*unit);
  }
  ExecLeaderSkills();
}

Task BattleBase::DelayUnitPlace() {
  co_await engine::seconds(0.5f);
  PlaceUnit(false);
}

// Places one unit per call. The call that finds the list empty starts the turn instead, without a
// saved order.
void BattleBase::PlaceUnit(bool isReinforce) {
  if (unitArrivedList.empty()) return StartTurn(nullptr);
  const Ref<Unit> unit = unitArrivedList.front();
  // Taken off before its arrival begins, so that the next call gets the following unit and not
  // this one again.
  unitArrivedList.erase(unitArrivedList.begin());
  if (isReinforce)
    unit->Reinforce(false);
  else
    unit->Arrive(false);
  LookAtUnit(*unit, false, true);
}

void BattleBase::TurnStart() { run(DelayStart()); }

// After half a second the steps follow one another through callbacks: leader skills, start effect,
// condition prompt, and then OnStartTurnEffectFinished. The event of the turn's start is fired
// right after the effect is launched and does not wait for the prompt.
Task BattleBase::DelayStart() {
  co_await engine::seconds(0.5f);
  ShowLeaderSkills(whileAlive([this] {
    StartGameEffect::ShowEffect(whileAlive(
        [this] { BattleConditionPrompt::Open(whileAlive([this] { OnStartTurnEffectFinished(); })); }));
    BattleEvent::FireTurnStartedEvent(turnNum);
  }));
}

// Asked of the running battle.

const BattleBase::UnitMap* BattleBase::GetUnitMap() { return instance ? &instance->unitMap : nullptr; }

void BattleBase::UnitDeselect() {
  if (instance) instance->DeselectUnit();
}
void BattleBase::ActiveUnitSelect() {
  if (instance) instance->SelectActiveUnit();
}

// The two cameras have only the viewport in common, so the point goes through its coordinates.
// Depth is dropped, and without a running battle or either camera the result is the origin.
Vec3 BattleBase::WorldPointToUIPoint(Vec3 worldPos) {
  const Ref<engine::Camera> battle = instance ? CameraControl::mainCamera() : nullptr;
  const Ref<engine::Camera> ui = engine::Camera::forLayer(Common::LAYER_UI);
  if (!battle || !ui) return {0, 0, 0};
  const Vec3 point = ui->viewportToWorld(battle->worldToViewport(worldPos));
  return {point.x, point.y, 0};
}

void BattleBase::DelayCall(float delay, std::function<void()> call) {
  HelpDelayer::Instance()->SafeDelayDo(this, delay, std::move(call));
}

// Speed, auto mode, music.

void BattleBase::SwitchSpeed(int32_t sp) {
  // An index past the end falls back to the first speed, as a stored setting may not fit the list.
  tsIdx = sp < static_cast<int32_t>(TIME_SCALE_SET.size()) ? sp : 0;
  Engine::get().clock.scale = TIME_SCALE_SET.at(static_cast<size_t>(tsIdx));
  BattleEvent::FireBattleSpeedSwitchChangedEvent(tsIdx);
}

// A synchronized battle keeps its clock running, so pausing has no effect there.
void BattleBase::Pause() {
  if (!isSyncBattle) Engine::get().clock.scale = 0;
}
// Returns to the chosen speed and not to 1, since tsIdx is untouched by a pause.
void BattleBase::UnPause() {
  if (!isSyncBattle) Engine::get().clock.scale = TIME_SCALE_SET.at(static_cast<size_t>(tsIdx));
}

void BattleBase::SwitchAutoMode(bool b) {
  // Listeners are told only of a real change.
  if (b == isAutoBattle) return;
  isAutoBattle = b;
  BattleEvent::FireBattleAutoSwitchChangedEvent(b);
}

// An empty ID stands for the default music.
void BattleBase::PlayBGM(const std::string& bgmID) {
  const std::string id = bgmID.empty() ? DefaultBGM() : bgmID;
  Debug::Log("play BGM:", id);
  SoundManager::PlayBGMFadeIn(BattleResourceManager::GetBGM(id));
}

// The ways out.

void BattleBase::ClearBattleData() {
  if (instance) SoundManager::StopSEAll();
}

// The sounds are stopped first, while the battle's instance is still there; ClearBattleData does
// nothing without it.
void BattleBase::QuitBattle() {
  ClearBattleData();
  GameManager::Instance()->ChangeScene(GameManager::Scenes::Home);
}

// The end effect leads out the same way as quitting.
void BattleBase::OnEndGameEffectFinished() { QuitBattle(); }
void BattleBase::EndBattle() { BattleTracer::Instance()->Clear(); }
void BattleBase::ContinueBattle() {}
void BattleBase::ResurrectAllUnits() {}
void BattleBase::GiveUpBattle() {}
