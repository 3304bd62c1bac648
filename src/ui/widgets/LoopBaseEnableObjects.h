// Shows one group of objects at a time, in a given order: on request, at an interval, or whenever the button
// on its object changes its state.
#pragma once

#include "core/prelude.h"

#include <array>
#include <vector>

class LoopBaseEnableObjects : public Component {
 public:
  using Group = std::vector<Ref<Object>>;

  int32_t startIdx = 0;                // the position in the order
  int32_t MaxIdx = 0, MinIdx = 0;      // groups from MinIdx up to below MaxIdx are shown
  bool autoSwith = false;              // goes on by itself
  bool ignoreTimeSacle = false;        // in real time
  float interval = 0;                  // seconds
  float intervalStartOffset = 0;       // before the first one begins
  std::vector<int32_t> DisplaysOrder;  // group numbers; one may come twice. At first all, from 0
  Group InIdxOnObject0, InIdxOnObject1, InIdxOnObject2, InIdxOnObject3, InIdxOnObject4, InIdxOnObject5,
      InIdxOnObject6, InIdxOnObject7, InIdxOnObject8, InIdxOnObject9, InIdxOnObject10, InIdxOnObject11,
      InIdxOnObject12, InIdxOnObject13, InIdxOnObject14, InIdxOnObject15, InIdxOnObject16, InIdxOnObject17,
      InIdxOnObject18, InIdxOnObject19, InIdxOnObject20;

  Event<int32_t> onChange;  // the new position

  LoopBaseEnableObjects();
  void setIndex(int32_t idx);
  void IndexAdd() { setIndex(startIdx + 1); }
  void setDisplayIndex(std::vector<int32_t> orders);  // the bounds follow
  int32_t getMaxIdx() const { return MaxIdx; }
  int32_t getSeqMaxIdx() const { return static_cast<int32_t>(DisplaysOrder.size()); }
  Group getGOByIdx(int32_t idx) const;  // at that position

  void onFirstActive() override;

 private:
  static constexpr size_t groupCount = 21;
  std::array<const Group*, groupCount> groups() const;
  void Init();
  void ShowAsIdx();
  void updateInterval();
  bool isShown(int32_t position) const;

  Group enabling_Obj;
  int intervalID = 0, soffID = 0;
  bool inited = false;
};
