/*
 * Runs delayed actions and next-frame deliveries at the late step of each frame. Timers wait in
 * two collections, one for game time and one for real time, and deliveries in a queue. Everything
 * started draws a number from one rising counter, which decides the order within a frame and holds
 * back what was started in the current one.
 */
#include "core/async/HelpDelayer.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"

#include <algorithm>

namespace {

// Sums of single-precision steps fall short of the time that they were meant to add up to.
constexpr double timeTolerance = 1e-5;

double now(bool ignoreTimeScale) {
  const engine::Clock& clock = engine::Engine::get().clock;
  return ignoreTimeScale ? clock.realTime() : clock.time();
}

}  // namespace

void HelpDelayer::onCreated() { singletons::atEngineEnd(&LinkCallBack::releaseAll); }

// --- starting ---

void HelpDelayer::DelayDo(float times, Action actCB, bool ignoreTimeScale) {
  // Id 0 marks a timer without guard that cannot be stopped; interval -1 means that it does not
  // repeat.
  start(times, {std::move(actCB), nullptr, -1, 0, ignoreTimeScale}, nextOrder());
}

void HelpDelayer::InstantCoroutine(Action actCB) {
  LCB call = LCB::make();
  call->attach([actCB = std::move(actCB)](std::any&) -> LCB { return actCB(), nullptr; });
  deliver(std::move(call), {});
}

void HelpDelayer::deliver(LCB receiver, std::any&& value) {
  nextFrame.push_back({nextOrder(), std::move(receiver), std::move(value)});
}

int HelpDelayer::SafeDelayDo(Guard go, float times, Action actCB, bool ignoreTimeScale) {
  return startGuarded(times, {std::move(actCB), std::move(go), -1, ++timeID, ignoreTimeScale});
}

void HelpDelayer::SafeInstantCoroutine(Guard go, Action actCB, bool ignoreTimeScale) {
  SafeDelayDo(std::move(go), instantTime, std::move(actCB), ignoreTimeScale);
}

int HelpDelayer::SetTimeInterval_Safe(float times, Guard go, Action actCB, bool ignoreTimeScale) {
  // The caller still gets an id, but nothing is started under it.
  if (!go) return ++timeID;
  // A negative interval would count as "do not repeat", so it is raised to 0, which repeats every
  // frame.
  return startGuarded(times,
                      {std::move(actCB), std::move(go), std::max(times, 0.0f), ++timeID, ignoreTimeScale});
}

int HelpDelayer::startGuarded(float times, Timer timer) {
  const int id = timer.id;
  runningDict.insert(id);
  start(times, std::move(timer), nextOrder());
  return id;
}

void HelpDelayer::start(float times, Timer timer, uint64_t order) {
  if (!(times > 0)) times = 0;  // also what is not a number
  Timers& timers = timer.ignoreTimeScale ? realTimers : gameTimers;
  timers.emplace(Due{now(timer.ignoreTimeScale) + times, order}, std::move(timer));
}

// The first call in a new frame moves the boundary: if the last number was 7, firstOfFrame becomes
// 8, and whatever is below 8 comes from an earlier frame.
uint64_t HelpDelayer::nextOrder() {
  if (const uint64_t current = engine::Engine::get().clock.frame; current != frame) {
    frame = current;
    firstOfFrame = lastOrder + 1;
  }
  return ++lastOrder;
}

// --- stopping and names ---

void HelpDelayer::StopDelayDo(int id) {
  // Only notes the wish: the timer stays in its collection until it is due, and is then dropped
  // without acting. Ids that are not running are ignored, so that no note is left behind.
  if (runningDict.contains(id)) stopDict.insert(id);
}

void HelpDelayer::LinkName2ID(const std::string& name, int id) { namedDict[name] = id; }

int HelpDelayer::NameToID(const std::string& name) const {
  auto found = namedDict.find(name);
  return found == namedDict.end() ? 0 : found->second;
}

void HelpDelayer::removeFromRunningDict(int id) {
  runningDict.erase(id);
  stopDict.erase(id);
  // A name that was linked to a newer id meanwhile stays.
  std::erase_if(namedDict, [&](const auto& named) { return named.second == id; });
}

// --- continuations ---

LCB HelpDelayer::DelayDoLCB(float times, Payload para, bool ignoreTimeScale) {
  LCB lcb = LCB::make();
  DelayDo(
      times, [lcb, para = std::move(para)] { lcb->Trigger(para); }, ignoreTimeScale);
  return lcb;
}

LCB HelpDelayer::InstantCoroutineLCB(Payload para) {
  LCB lcb = LCB::make();
  InstantCoroutine([lcb, para = std::move(para)] { lcb->Trigger(para); });
  return lcb;
}

// --- running ---

void HelpDelayer::onLateStep() {
  nextOrder();  // notices the new frame
  // Both kinds are collected before anything runs, so what the actions start now waits for a later
  // frame.
  auto due = takeDue();
  takeNextFrame();
  auto timer = due.begin();
  for (NextFrame& next : thisFrame) {
    // Merges two sorted lists by number: timers 3 and 9 and a delivery 5 run as 3, 5, 9.
    for (; timer != due.end() && timer->key().order < next.order; ++timer) run(std::move(*timer));
    LCB receiver = std::move(next.receiver);
    receiver->ExecCB_instant(next.value);
  }
  for (; timer != due.end(); ++timer) run(std::move(*timer));
  thisFrame.clear();
}

// In the order in which they were started.
std::vector<HelpDelayer::Timers::node_type> HelpDelayer::takeDue() {
  std::vector<Timers::node_type> due;
  for (Timers* timers : {&gameTimers, &realTimers}) {
    const double time = now(timers == &realTimers) + timeTolerance;
    for (auto it = timers->begin(); it != timers->end() && it->first.time <= time;) {
      // Steps on first, because extracting an entry invalidates the iterator to it.
      auto at = it++;
      // Even a delay of 0 waits for the next frame; a timer of this frame stays where it is.
      if (at->first.order < firstOfFrame) due.push_back(timers->extract(at));
    }
  }
  std::ranges::sort(due, {}, [](const auto& timer) { return timer.key().order; });
  return due;
}

void HelpDelayer::takeNextFrame() {
  thisFrame.swap(nextFrame);
  // Numbers rise along the queue, so one cut separates earlier frames from this one, whose
  // deliveries go back to wait.
  auto young = std::ranges::partition_point(thisFrame, [&](auto& next) { return next.order < firstOfFrame; });
  std::move(young, thisFrame.end(), std::back_inserter(nextFrame));
  thisFrame.erase(young, thisFrame.end());
}

void HelpDelayer::run(Timers::node_type due) {
  Timer& timer = due.mapped();
  const auto act = [&] { engine::guarded("a timer", timer.action); };
  if (timer.id == 0) return act();
  // The guard is asked again after the action, which may have ended what it watches.
  if (!stopDict.contains(timer.id) && timer.guard) {
    act();
    // Keeps the old number and so its place among the others. The interval counts from now: with 1
    // second, a timer due at 10.0 that runs at 10.3 is next due at 11.3, and missed turns are not
    // made up.
    if (timer.interval >= 0 && timer.guard) return start(timer.interval, std::move(timer), due.key().order);
  }
  removeFromRunningDict(timer.id);
}
