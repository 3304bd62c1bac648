// What the benchmarks of records and saves work on: a table of 20,000 robot parts.
#pragma once

#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"

// The first call builds the table and later calls return a reference to the same constant object,
// so a benchmark that calls this in its timed loop pays for the building at most once. As an
// inline function it shares that one table among all files that include it. The values follow from
// the row number alone, which makes the table equal in each run.
inline const DSStuff& tableOfParts() {
  static const DSStuff made = [] {
    DSStuff stuff;
    // Row 7 gets GroupID 1, Place 4 and Type 0; Place stays within 1 to 4.
    for (int i = 1; i <= 20000; ++i) {
      const std::string id = std::to_string(i);
      stuff.RobotPartsDSDataList.push_back(make<RobotPartsDSData>(
          {.ID = i,
           .GroupID = i / 4,
           .Name = "機體部件 " + id,
           .GroupName = "Group" + id,
           .Place = i % 4 + 1,
           .Type = i % 7,
           .Country = i % 3,
           .Landform = i % 5,
           .Rare = i % 6,
           .Cost = i % 30,
           .HP = 1000 + i,
           .HEDEF = 100 + i % 90,
           .CSDEF = 100 + i % 80,
           .APDEF = 100 + i % 70,
           .Maneuvering = i % 300,
           .Operation = i % 200,
           .Move = i % 6,
           .WeaponLoad = i % 500,
           .Skill01ID = i % 900,
           .Model3DID = "model_" + id,
           .Description = "A part that was built for the war and outlived it, number " + id,
           .update_time = 1500000000000 + i,
           .HPUP = i % 40,
           .HEDEFUP = 3,
           .CSDEFUP = 2,
           .APDEFUP = 1,
           .ManeuveringUP = 1,
           .OperationUP = 1,
           .UpLVCostID = i % 50,
           .PINID = "icon_" + id,
           .Reform = i % 4,
           .BoostID = "0",
           .SellItemCount = i % 9}));
    }
    return stuff;
  }();
  return made;
}
