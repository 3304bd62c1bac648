// Design tables of what enhancing costs and what can be produced.
#pragma once

#include "wire/record.h"

// What enhancing costs.
struct PartUpLvDS {
  int32_t ID{};         // the UpLVCostID of parts and weapons
  int32_t Type{};       // not read
  int32_t LvEach{};     // levels per cost step (divisor of the cost step)
  int32_t ResourceC{};  // resource C for one enhancement at step 0; what a sale gives back depends on it, too
  int32_t ResourceCUp{};       // growth of the resource C cost per step
  int32_t ResourceS{};         // the same of resource S
  int32_t ResourceSUp{};       // growth of the resource S cost per step
  int32_t ReformID{};          // first reform item: an ItemDSData id consumed by an enhancement
  int32_t ReformQuantity{};    // number of first reform items at step 0
  int32_t ReformUp{};          // growth of the number of first reform items per step
  int32_t MaterialLV{};        // not read
  int32_t MaterialID{};        // not read
  int32_t MaterialQuantity{};  // not read
  int32_t MaterialQuantUp{};   // not read
  int32_t Rate{};              // chance of success in percent at level 1
  int32_t RateDown{};          // percent points of success lost with each level above 1
  Text Description{};          // not read
  int64_t update_time{};       // change stamp
  int32_t Reform2ID{};         // second reform item: an ItemDSData id consumed by an enhancement
  int32_t Reform2Quantity{};   // number of second reform items at step 0
  int32_t Reform2Up{};         // growth of the number of second reform items per step
};
RECORD(PartUpLvDS, ID, Type, LvEach, ResourceC, ResourceCUp, ResourceS, ResourceSUp, ReformID, ReformQuantity,
       ReformUp, MaterialLV, MaterialID, MaterialQuantity, MaterialQuantUp, Rate, RateDown, Description,
       update_time, Reform2ID, Reform2Quantity, Reform2Up)

// What a production needs and gives.
struct PartCreateDS {
  int32_t ID{};           // recipe id: that of its blueprint item
  int32_t Type{};         // not read: the blueprint's FunctionType says what it makes
  int32_t ResourceC{};    // resource C per production
  int32_t ResourceS{};    // resource S per production
  int32_t Money{};        // cash per production
  int32_t BoxID01{};      // not read
  int32_t BoxID02{};      // not read
  int32_t BoxID03{};      // not read
  int32_t BoxID04{};      // not read
  int32_t BoxID05{};      // not read
  Text Description{};     // not read
  int64_t update_time{};  // change stamp
};
RECORD(PartCreateDS, ID, Type, ResourceC, ResourceS, Money, BoxID01, BoxID02, BoxID03, BoxID04, BoxID05,
       Description, update_time)
