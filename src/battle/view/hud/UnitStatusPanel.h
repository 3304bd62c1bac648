// All statuses of one side of a fight, buffs first. A tap closes it.
#pragma once

#include "battle/view/details/IconShelf.h"
#include "core/async/OnePerScene.h"

class FadingPanel;
class Status;
class StatusIcon;

class UnitStatusPanel : public OnePerScene<UnitStatusPanel> {
 public:
  static constexpr int32_t CACHED_ICON_NUM = 28;  // the most that it shows
  enum class State : int32_t { Waiting, Showing, Holding, Hiding };

  Ref<engine::Grid> gridStatus;
  Ref<Object> cacheRoot;
  Ref<FadingPanel> fading;
  State state = State::Waiting;

  void Show(List<Status> statusList);
  void OnClick();

  void onCreated() override;

 private:
  IconShelf<StatusIcon> icons;
};
