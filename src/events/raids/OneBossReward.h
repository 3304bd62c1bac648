// A milestone of a raid, and whether the player has reached it.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/raids/RaidRow.h"
#include "ui/panels/BaseCreatable.h"

#include <functional>

struct EventChapterDS;
struct EventReward;

class OneBossReward : public BaseCreatable<OneBossReward>, public RaidRow {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/OneBossReward";
  enum class RowMode : int32_t { LowDiff, HighDiff, SumS };  // levels of the two bosses, and points

  Ref<engine::Label> NameLabel, ComeLabel;
  Ref<Object> questIconPar;
  Ref<engine::Button> FinishButton;  // only to look at

  Ptr<EventReward> gData;  // null: it stands for an empty list
  std::function<void(const Ptr<EventReward>&)> onClickCB;
  void onBtnClick();  // for templates that make a button of the row

  static int64_t progress(RowMode rm, const Ptr<EventChapterDS>& ds);  // of the player, towards them
  static bool isOverCondVal(const EventReward& data, RowMode rm, const Ptr<EventChapterDS>& ds);
  void setup(const Ptr<EventReward>& data, RowMode rm, const Ptr<EventChapterDS>& ds);

 private:
  Ref<ButtonGiftItem> questIcon;
};
