// How a unit stands on the map and walks over it, and how its action ends or is taken back.
#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "assets/effects/EffectManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitAI.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/hud/UnitHPBarManager.h"
#include "battle/view/hud/UnitStatusDisplayManager.h"
#include "core/Debug.h"
#include "core/geometry.h"
#include "engine/math/angles.h"
#include "engine/tween/motions.h"

#include <cmath>

using engine::Ease;
using engine::Vec3;

namespace {

constexpr float maxSpeed = 9, jumpSpeed = 15;  // world units in a second
constexpr float rotateSpeed = 1800;            // degrees in a second
constexpr float rotateEpsilon = 1;             // smaller turns are left out
constexpr float jumpHeight = 0.1f;             // a step up or down from here on is a jump

}  // namespace

// Tiles.

void Unit::LinkWith(Ref<TileNode> n, bool setPos, bool isLoadGame) {
  const bool hasLandform = !isLoadGame && !isReplay;
  if (node) {
    node->UnLinkWith(*this);
    if (hasLandform) RemoveLandformStatus(landformStatus(*node));
  }
  node = n;
  if (hasLandform) AffectLandformStatus();
  curNode = n;
  if (n) {
    n->unit = this;
    if (setPos) placeAtTile();
  }
  if (!isLoadGame) UpdateLandformEffect();
}

bool Unit::CanStandOn(Ref<TileNode> targetNode) const {
  return targetNode && targetNode->CanStandOn(moveType) && !targetNode->unit;
}

void Unit::placeAtTile() {
  if (node) object().setPosition(node->object().position());
}

// While it walks no tile knows it, and it gets nothing from any; where it rests it does.
void Unit::leave(TileNode& tile) {
  tile.UnitLeft(*this);
  CloseUpEnchantmentSkills(true);
}
void Unit::settle(TileNode& tile) {
  tile.UnitDeployed(*this);
  OpenUpEnchantmentSkills(tile, true);
}

// A walk's begin and end, as far as the map is concerned. What is recorded has its enchantments with it.
void Unit::setOff() {
  if (isReplay) return;
  leave(*curNode);
  if (node) node->UnLinkWith(*this);
}
void Unit::arriveAt(TileNode& tile) {
  curNode = &tile;
  determineIsMoved();
  object().setPosition(tile.object().position());
  if (!isReplay) settle(tile);
}

void Unit::goAtOnce(TileNode& goal) {
  if (curNode == &goal) return;
  Walk::Way way;
  if (UnitAI::FindPath(*this, *curNode, goal, way, true)) faceAsAfter(way);
  setOff();
  arriveAt(goal);
}

void Unit::commitTile() {
  determineIsMoved();
  if (isMoved) return LinkWith(curNode, false, false);
  if (!node) return;
  node->unit = this;
  AffectLandformStatus();
}

// Walks.

void Unit::MoveToTarget(Ref<TileNode> tgt, bool force) {
  if (tgt == destination) return;
  if (tgt) {
    MoveTo(*tgt, force);
    ShowMovePath();
  } else {
    ShowTargets();
  }
  destination = tgt;
}

void Unit::MoveTo(TileNode& goal, bool ignoreCost) {
  if (curNode == &goal) return Debug::Log("goal(", goal.name(), ") == (", curNode->name(), ")");
  Walk::Way way;
  if (!UnitAI::FindPath(*this, *curNode, goal, way, ignoreCost))
    Debug::Log("move path cannot find!!! start = ", curNode->name(), " | end = ", goal.name());
  setOut(std::move(way));
}

bool Unit::setOut(Walk::Way way) {
  const bool wasMoving = IsMoving();
  if (wasMoving) breakOffStep();
  if (!walk.begin(std::move(way))) {
    if (wasMoving) OnMoveCompleted();  // on the last tile that it reached
    return wasMoving;
  }
  HideTargets();
  StartMoving();
  return true;
}

void Unit::StartMoving() {
  const bool teleports = unitInfo->landform == Common::Landform::Special;
  if (teleports) {
    Teleport();
  } else {
    if (!SoundManager::IsPlaySE(moveSELayer))
      moveSELayer = SoundManager::PlaySEFadeIn(SoundDefine::SE_MOVE_START, MOVE_SE_FADE_TIME, true);
    Move(false);
  }
  setOff();
  raise(EVENT_START_MOVE);
  OnActed(ActionType::move);
}

// The next step. It is taken once the unit looks that way; nobody measures again after the turn, since a
// heading can read back as almost a full circle.
void Unit::Move(bool isTurned) {
  TileNode& next = walk.takeStep();
  HideAttackAreaInfo();
  const auto turned = [this] {
    ShowEngineEffect(false);
    Move(true);
  };
  if (!isTurned && FaceToTarget(*curNode, next, turned, false)) return;

  ShowEngineEffect(true);
  const Vec3 from = object().position(), to = next.object().position();
  const float rise = next.object().localPosition().y - curNode->object().localPosition().y;
  if (std::abs(rise) < jumpHeight) {
    PlayAnim("isMove");
    return engine::moveTo(
        &object(), to,
        {.seconds = distance(from, to) / maxSpeed, .ease = Ease::linear, .end = [this] { endStep(); }});
  }
  const float lift = rise * 1.5f > 0.01f ? rise * 1.5f : distance(from, to) / 2;
  const Vec3 top = (from + to) * 0.5f + Vec3(0, lift, 0);
  ShowShadow(false);
  PlayAnim("isJump");
  engine::moveAlong(&object(), {from, top, to}, false,
                    {.seconds = (distance(from, top) + distance(top, to)) / jumpSpeed,
                     .ease = Ease::quadInOut,
                     .end = [this] {
                       ShowShadow(true);
                       endStep();
                     }});
}

void Unit::endStep() {
  curNode = walk.ahead().front();
  walk.endStep();
  object().setPosition(curNode->object().position());
  BattleEvent::FireUnitMoveEvent(*this);
  ShowMovePath(*curNode, isReplay || isOnAI);
  if (walk.isAtGoal()) OnMoveCompleted();
}

void Unit::onStep() {
  if (walk.isStepDue()) Move(false);
}

bool Unit::FaceToTarget(const TileNode& n, const TileNode& t, std::function<void()> callback, bool force) {
  const float angle = Common::GetRotationAngle(n.object().position(), t.object().position());
  if (force) {
    RotateToDirection(0, angle, 0);
    PlayAnim("none");
    return true;
  }
  PlayAnim("isMove");
  ShowEngineEffect(true);
  const float yaw = engine::toAngles(object().rotation()).y;
  if (std::abs(yaw - angle) <= rotateEpsilon) return false;
  engine::turnTo(&object(), {0, angle, 0},
                 {.seconds = std::abs(engine::angleBetween(yaw, angle)) / rotateSpeed,
                  .ease = Ease::linear,
                  .end = std::move(callback)});
  return true;
}

void Unit::faceAsAfter(const Walk::Way& way) {
  FaceToTarget(way.size() > 1 ? *way[way.size() - 2] : *curNode, *way.back(), {}, true);
}

void Unit::RotateToDirection(int32_t direction) {
  RotateToDirection(0, 90 * static_cast<float>(direction), 0);
}
void Unit::RotateToDirection(float x, float y, float z) {
  object().setRotation(engine::fromAngles({x, y, z}));
}

void Unit::OnMoveCompleted() {
  stopWalking();
  PlayAnim("none");
  ShowTargets();
  arriveAt(*curNode);
  ShowAttackArea(equipIndex);
  ShowEngineEffect(false);
  raise(EVENT_MOVED);
  if (!isAI()) return;
  HideMovePath();
  if (!AITryExecuteAttackCmd()) AIBackToIdle();
}

void Unit::stopWalking() {
  walk.stop();
  SoundManager::StopSEFadeOut(moveSELayer, MOVE_SE_FADE_TIME);
  moveSELayer = -1;
}

// Teleports pass no tile on their way.

void Unit::Teleport() {
  EffectManager::Spawn("Effect_teleport_start", object().position(), object().rotation(), nullptr);
  SoundManager::PlaySE(SoundDefine::SE_TELEPORT);
  engine::scaleTo(&object(), {0.01f, 1, 0.01f},
                  {.seconds = 0.6f, .delay = 0.65f, .end = [this] { appearAtGoal(); }});
  showBars(false);
  PlayAnim("isTeleportStart");
  HideAttackAreaInfo();
}

void Unit::appearAtGoal() {
  ShowShadow(false);
  TileNode& goal = *walk.ahead().back();
  faceAsAfter(walk.ahead());
  object().setPosition(goal.object().position());
  EffectManager::Spawn("Effect_teleport_end", object().position(), object().rotation(), nullptr);
  SoundManager::PlaySE(SoundDefine::SE_TELEPORT);
  engine::scaleTo(&object(), {1, 1, 1}, {.seconds = 1, .end = [this, &goal] {
                                           ShowShadow(true);
                                           showBars(true);
                                           curNode = &goal;
                                           OnMoveCompleted();
                                         }});
  ShowMovePath(goal, true);
  PlayAnim("isTeleportEnd");
}

void Unit::showBars(bool isShow) {
  UnitHPBarManager::instance->ShowTargetHP(*this, isShow);
  UnitStatusDisplayManager::instance->ShowTargetStatus(*this, isShow);
}

// The end of an action.

void Unit::ConfirmAction() {
  commitTile();
  PlayIdleAnim("isIdleC");
  HideActionDetail();
  HideTargets();
  ActionComplete(nullptr);
  BattleBase::instance->EndFight();
}

void Unit::CancelAction() {
  HideActionDetail();
  displayPath.clear();
  HideTargets();
  const bool wasMoving = IsMoving();
  if (wasMoving) {
    breakOffStep();
    stopWalking();
    PlayAnim("none");
  }
  if (!isReplay && node) {
    const bool isElsewhere = curNode != node;
    if (isElsewhere && !wasMoving && curNode) leave(*curNode);
    if (node->unit != this) LinkWith(node, true, false);
    if (isElsewhere || wasMoving) settle(*node);
  }
  curNode = node;
  determineIsMoved();
  RotateToDirection(origAngle.x, origAngle.y, origAngle.z);
  object().setPosition(origPos);
  destination = nullptr;
  BattleEvent::FireUnitMoveEvent(*this);
  if (wasMoving) raise(EVENT_MOVED);  // for which input and buttons wait
}

// In the middle of a step or a teleport.
void Unit::breakOffStep() {
  engine::stopMotions(object(), false);
  object().setLocalScale({1, 1, 1});
  ShowShadow(true);
  ShowEngineEffect(false);
  showBars(true);
}

void Unit::ReleaseAction() {
  CancelAction();
  if (isActive && CanControl()) OnActed(ActionType::release);
}
