// What a reward or a price can be: a kind, and with it an id and a count.
#pragma once

#include <cstdint>

struct GiftKinds {
  enum GiftType : int32_t {
    None,
    Robot_Part,
    Pilot,
    Weapon,
    StackItem,
    Cash,
    FreeMoney,
    ResourceC,
    ResourceS,
    FriendPoint,
    ExpandPart,
    ExpandPilot,
    Gacha,
    GameContinue,
    APFullRecovery,
    PvPAPFullRecovery,
    BPFullRecovery,
    PaidMoney,
    PVP_POINT = 23
  };
};
