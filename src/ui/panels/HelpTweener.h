// Plays a panel in and out: a group of tweens for the opening, and one for the closing.
//
//   tweener->PlayFinishTween([this] { object().destroy(); });
//
// A group has ended when all its tweens have; those on objects that are switched off count as ended. Without
// a closing group the opening one plays backwards. While a panel closes, a blocker catches the touches: it
// darkens the screen unless the template says `"darkBlock": false`. Groups and flags come from the panel's
// template.
//
// What the play operations return fires with whether the run was interrupted by another one.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/prelude.h"
#include "engine/tween/Tweener.h"

#include <functional>
#include <memory>
#include <vector>

// One tween of a group.
struct tweenFinishTrap {
  bool finished = false;
  bool interupted = false;
  Ref<engine::Tweener> tween;
  std::function<void()> onFinishTrigger;  // the group's check

  void OnFinish(bool interupt);
};

class HelpTweener : public Component {
 public:
  using Traps = std::vector<std::shared_ptr<tweenFinishTrap>>;
  using Action = std::function<void()>;

  std::vector<Ref<engine::TweenPosition>> pTweener, pTweenerFinish;
  std::vector<Ref<engine::TweenScale>> sTweener, sTweenerFinish;
  std::vector<Ref<engine::Tweener>> othTweener, othTweenerFinish;
  bool onEnablePlay = true;  // opens whenever the object is switched on
  bool darkBlock = true;
  bool needblock = true;

  LCB PlayStartTween(bool fromSt);  // from the beginning, or from where the tweens stand
  void PlayStartTween(Action finishCB, bool fromSt);
  LCB PlayFinishTween();
  void PlayFinishTween(Action finishCB);
  LCB PlayPingPong(Action midCB);  // in, the action, out
  void PlayPingPong(Action finishCB, Action midCB);
  LCB PlayPingPongReverse(Action midCB);  // out, the action, in
  void PlayPingPongReverse(Action finishCB, Action midCB);

  void StopAllTween();     // the opening group, where it stands
  void StopFinishTween();  // calls a closing off, as interrupted, and shows the panel as before it
  void GotoEndStartTween();
  void GotoBeginFinishTween();

  bool isTweening();  // closing
  bool isSomeTweenTweening();

  void ResetAllFinishFlag();
  void addTweenWithHelpTweener(HelpTweener& htw);  // takes its groups in, too
  const Traps& getAllTweenTrap();
  const Traps& getAllFinishTweenTrap();
  void CheckInit();

  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override;

 private:
  void adopt(Traps& group, const Traps& added, void (HelpTweener::*check)());
  void OnTweenFinished();
  void OnFinishTweenFinished();
  void end(const Traps& group, LCB& waiting);
  void interrupt();
  void play(const Traps& group, bool forward, bool fromSt);
  void setBlocker(bool shown) const;

  Traps allTween, allTweenFinish;
  LCB ForwardTweenFinishCB, ReverseTweenFinishCB;
  bool firstEnable = true;
  bool inited = false;
  bool blocking = false;
  bool isReversed = false;  // the opening group plays the closing
};
