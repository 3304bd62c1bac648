// The names of robot animation: the clip slots of their animator, its flags, and the ids of standard motions.
//
// A motion's clip is its id and a suffix for land or air; the two of teleporting have theirs already.
#pragma once

#include <array>
#include <cstdint>

// Holds constants only, so no object of it is needed. Slots, flags and ids are three separate sets
// of names: "ClipMove", "isMove" and "motion0003" belong to the same motion but cannot stand in
// for each other. A Name is a plain pointer, so comparing two with == compares addresses; one side
// has to be a string object.
struct RobotAnimDefine {
  using Name = const char*;

  // Added to the end of an id: "motion0003" becomes "motion0003_L" on land and "motion0003_A" in
  // the air.
  static constexpr Name ANIM_LAND_SUFFIX = "_L", ANIM_AIR_SUFFIX = "_A", ANIM_WEAPON_IDLE_SUFFIX = "i";

  static constexpr Name ANIM_OVERRIDE_START = "ClipStart";
  // HumanoidModel also compares the animator's state with this name to tell when to lean the
  // spine, so it must match the state's name as well.
  static constexpr Name ANIM_OVERRIDE_ATTACK = "ClipAttack";
  static constexpr Name ANIM_OVERRIDE_BLOCK = "ClipBlock";
  static constexpr Name ANIM_OVERRIDE_DODGE = "ClipDodge";
  static constexpr Name ANIM_OVERRIDE_DOWN = "ClipDown";
  static constexpr Name ANIM_OVERRIDE_HURT = "ClipHurt";
  static constexpr Name ANIM_OVERRIDE_JUMP = "ClipJump";
  static constexpr Name ANIM_OVERRIDE_MOVE = "ClipMove";
  static constexpr Name ANIM_OVERRIDE_TELEPORT_START = "ClipTeleportStart";
  static constexpr Name ANIM_OVERRIDE_TELEPORT_END = "ClipTeleportEnd";
  static constexpr Name ANIM_OVERRIDE_IDLE_A = "ClipIdleA";
  static constexpr Name ANIM_OVERRIDE_IDLE_B = "ClipIdleB";
  static constexpr Name ANIM_OVERRIDE_IDLE_C = "ClipIdleC";
  static constexpr Name ANIM_OVERRIDE_IDLE_D = "ClipIdleD";

  static constexpr Name ANIM_KEY_NONE = "none";
  static constexpr Name ANIM_KEY_ATTACK = "isAttack";
  static constexpr Name ANIM_KEY_BLOCK = "isBlock";
  static constexpr Name ANIM_KEY_DODGE = "isDodge";
  static constexpr Name ANIM_KEY_DOWN = "isDown";
  static constexpr Name ANIM_KEY_HURT = "isHurt";
  static constexpr Name ANIM_KEY_JUMP = "isJump";
  static constexpr Name ANIM_KEY_MOVE = "isMove";
  static constexpr Name ANIM_KEY_TELEPORT_START = "isTeleportStart";
  static constexpr Name ANIM_KEY_TELEPORT_END = "isTeleportEnd";
  static constexpr Name ANIM_KEY_IDLE_A = "isIdleA";
  static constexpr Name ANIM_KEY_IDLE_B = "isIdleB";
  static constexpr Name ANIM_KEY_IDLE_C = "isIdleC";
  static constexpr Name ANIM_KEY_IDLE_D = "isIdleD";

  static constexpr Name ANIM_NONE = "motion0001";
  static constexpr Name ANIM_MOVE = "motion0003";
  static constexpr Name ANIM_JUMP = "motion0004";
  static constexpr Name ANIM_BLOCK = "motion0005";
  static constexpr Name ANIM_DOWN = "motion0006";
  static constexpr Name ANIM_DODGE = "motion0007";
  static constexpr Name ANIM_HURT = "motion0010";
  // Used as it stands; one more land suffix would give "motion0024_L_L".
  static constexpr Name ANIM_TELEPORT_START = "motion0024_L";
  static constexpr Name ANIM_TELEPORT_END = "motion0025_L";
  // The idle ids extend that of ANIM_NONE by a letter. Idle D has a slot and a flag above but no
  // id here.
  static constexpr Name ANIM_IDLE_A = "motion0001A";
  static constexpr Name ANIM_IDLE_B = "motion0001B";
  static constexpr Name ANIM_IDLE_C = "motion0001C";

  struct Idle {
    Name key;
    int32_t weight;  // how often it is drawn
  };
  // Holds flags, not clip ids. The weights add up to 15, so a draw in proportion to them gives C
  // 11 times in 15, D twice, and A and B once each.
  static constexpr std::array<Idle, 4> ANIM_IDLE_MAP{
      {{ANIM_KEY_IDLE_A, 1}, {ANIM_KEY_IDLE_B, 1}, {ANIM_KEY_IDLE_C, 11}, {ANIM_KEY_IDLE_D, 2}}};
};
