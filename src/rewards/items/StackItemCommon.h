// The rules of stack items, of which a player has any number: what they are, what they do, and where they
// drop. Everything is read from the store; an id that nobody knows gives null or nothing.
#pragma once

#include "core/prelude.h"

struct ItemDSData;
struct QuestChapterDSData;

class StackItemCommon {
 public:
  enum StackItemType : int32_t {
    None,
    FunctionItem,  // used directly, as the next one
    Currency,
    Gacha,      // pays a draw
    BluePrint,  // is made into something in the workshop
    Component,  // a material
    Point,
    VIP
  };
  enum StackItemFunctionType : int32_t {
    NoFunction,
    Part,  // a blueprint of parts
    Unknow2,
    Weapon,  // a blueprint of weapons
    PPRecover,
    APRecover,
    APRecoverAll,
    ResourceC,
    ResourceS,
    BPRecover,
    BPRecoverAll
  };

  static Ptr<ItemDSData> getItemDS(int64_t id);
  // The chapters of one type (QuestChapterDSData::Type) whose quests drop the item.
  static List<QuestChapterDSData> getDropChapterByType(int64_t id, int32_t type);
};
