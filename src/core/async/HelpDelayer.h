// The client's timers: an action after a delay, on the next frame, or again and again.
//
// A wait is over on the first frame at which its time has passed, on game time (which pauses and speeds up
// with the battle) or on real time; it always lasts until the next frame. Actions run on the main thread
// after the frame's tasks, in the order in which their timers were started; one that fails is logged. None
// may capture `this` without a guard (take the calls with `go`), nor a chain that waits for it.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/async/Singleton.h"

#include <map>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

class HelpDelayer : public Singleton<HelpDelayer> {
 public:
  using Action = std::function<void()>;
  using Guard = Ref<engine::Tracked>;  // a scene object or component

  void DelayDo(float times, Action actCB, bool ignoreTimeScale = false);
  void InstantCoroutine(Action actCB);  // on the next frame, also while the game is paused

  // Run only while `go` exists. They return an id with which the timer can be stopped.
  int SafeDelayDo(Guard go, float times, Action actCB, bool ignoreTimeScale = false);
  int SetTimeInterval_Safe(float times, Guard go, Action actCB, bool ignoreTimeScale = false);
  void SafeInstantCoroutine(Guard go, Action actCB, bool ignoreTimeScale = false);

  // Ids of timers that have ended, and 0, are ignored.
  void StopDelayDo(int id);
  void StopTimeInterval(int id) { StopDelayDo(id); }
  void LinkName2ID(const std::string& name, int id);
  int NameToID(const std::string& name) const;  // 0 once the timer has ended

  // A continuation that fires with `para` when the time has come.
  LCB DelayDoLCB(float times, Payload para = {}, bool ignoreTimeScale = false);
  LCB InstantCoroutineLCB(Payload para = {});

  void onCreated() override;
  void onLateStep() override;
  static constexpr int lateOrder = std::numeric_limits<int>::min();  // directly after the tasks

 private:
  friend class LinkCallBack;
  static constexpr float instantTime = 0.0001f;

  struct Timer {
    Action action;
    Guard guard;
    float interval;  // of one that repeats, otherwise negative
    int id;          // 0 when it is not guarded
    bool ignoreTimeScale;
  };
  struct Due {
    double time;
    uint64_t order;  // in which the timers were started
    auto operator<=>(const Due&) const = default;
  };
  using Timers = std::map<Due, Timer>;
  struct NextFrame {  // a value on its way to a continuation's callback
    uint64_t order;
    LCB receiver;
    std::any value;
  };

  void deliver(LCB receiver, std::any&& value);
  void start(float times, Timer timer, uint64_t order);
  int startGuarded(float times, Timer timer);
  uint64_t nextOrder();
  std::vector<Timers::node_type> takeDue();
  void takeNextFrame();
  void run(Timers::node_type due);
  void removeFromRunningDict(int id);

  Timers gameTimers, realTimers;
  std::vector<NextFrame> nextFrame, thisFrame;  // both keep their memory
  uint64_t lastOrder = 0;
  uint64_t frame = 0, firstOfFrame = 0;  // what was started in this frame waits for the next one

  int timeID = 0;
  std::unordered_set<int> runningDict, stopDict;
  std::unordered_map<std::string, int> namedDict;
};
