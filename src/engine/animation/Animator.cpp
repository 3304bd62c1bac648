/*
 * Plays clips on an object as a state machine read from a JSON controller. A step moves the time
 * on, poses the object, makes the calls that became due in the clip and then looks for an open way
 * to another state. The plan is shared and read-only, while states and parameters are copied into
 * the animator, so changes to them stay its own. Without a plan, states can still be played by the
 * names of their clips. Since a call can start another state, the step checks for that before it
 * goes on.
 */
#include "engine/animation/Animator.h"

#include "engine/core/Loaded.h"
#include "engine/core/log.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Animator, controller, speed, realTime, trigger)

struct Animator::Way {
  // The state that this way leads to.
  std::string to;
  // When set, the way stays shut until the clip has run through once.
  bool atEnd = false;
  // All of these parameters must equal their values; with an empty list, only atEnd can hold the
  // way back.
  std::vector<std::pair<std::string, Json>> when;

  static std::vector<Way> read(const Json* list) {
    std::vector<Way> ways;
    for (const Json& json : list ? list->items() : Json::Items()) {
      Way& way = ways.emplace_back(Way{json["to"].asText(), json.get("atEnd", false), {}});
      if (const Json* when = json.find("when"))
        for (const auto& [parameter, value] : when->members()) way.when.emplace_back(parameter, value);
    }
    return ways;
  }
};

struct Animator::Plan {
  // Played as soon as the controller is set, and again by onEnabled.
  std::string start;
  OrderedMap<std::string, State> states;
  std::map<std::string, std::vector<Way>> next;
  // Ways that are open from whatever state is playing; openWay tries them before the state's own.
  std::vector<Way> any;
  // Starting values, which setController copies into the animator.
  std::map<std::string, Json> parameters;
};

std::shared_ptr<const Animator::Plan> Animator::readPlan(const std::string& path) {
  const auto text = Engine::get().resources.text("animators", path + ".json");
  auto plan = std::make_shared<Plan>();
  // A missing text or an error while reading gives null, so a half-filled plan never gets out.
  const bool isRead =
      text && guarded("animator " + path, [&] {
        const Json json = Json::parse(*text);
        plan->start = json["start"].asText();
        plan->any = Way::read(json.find("any"));
        if (const Json* parameters = json.find("parameters"))
          for (const auto& [name, value] : parameters->members()) plan->parameters.emplace(name, value);
        for (const auto& [name, entry] : json["states"].members()) {
          // A state without a "clip" entry uses the clip of its own name and, unless told
          // otherwise, does not loop.
          plan->states.set(name, {Clip::load(entry.get("clip", name)), entry.get("loop", false)});
          plan->next.emplace(name, Way::read(entry.find("next")));
        }
      });
  return isRead ? plan : nullptr;
}

void Animator::onCreated() {
  if (!controller.empty()) setController(controller);
}

void Animator::onEnabled() {
  // played_ counts the calls of play. If it has moved on from playedBefore_, something else was
  // played in the meantime, and that is not overridden.
  if (playedBefore_ > 0 && playedBefore_ == played_) play(plan_ ? plan_->start : state_);
}

void Animator::setController(const std::string& path) {
  const Resources::InHand hand(object().bundle());
  controller = path;
  plan_ = module<Loaded<const Plan>>().get("animators", path, readPlan);
  // A copy, so that setClip and endLoops do not touch other animators with the same plan.
  states_ = plan_ ? plan_->states : OrderedMap<std::string, State>();
  if (!plan_) return;
  // insert leaves existing entries alone: a parameter that was set to 3 beforehand stays 3, even
  // if the plan starts it at 0.
  parameters_.insert(plan_->parameters.begin(), plan_->parameters.end());
  play(plan_->start);
}

Animator::State& Animator::known(const std::string& name) {
  // A name that is not among the states is taken for a clip's name, loaded and kept for the next
  // time.
  if (!states_.contains(name)) {
    const Resources::InHand hand(object().bundle());
    states_.set(name, {Clip::load(name)});
  }
  return states_.at(name);
}

std::vector<ClipPtr> Animator::clips() const {
  std::vector<ClipPtr> clips;
  for (const auto& [name, state] : states_) clips.push_back(state.clip);
  return clips;
}

void Animator::endLoops() {
  for (auto& [name, state] : states_) state.loop = false;
}

void Animator::setClip(const std::string& state, ClipPtr clip, bool loop) {
  State& changed = known(state);
  changed.clip = std::move(clip);
  changed.loop = loop;
}

void Animator::play(const std::string& state, float from) {
  state_ = state;
  const ClipPtr clip = known(state_).clip;
  // The start is given as a share of the length: 0.5 in a clip of 2 seconds begins at second 1.
  time_ = from * clip->length;
  // Remembers that calls at time 0 are still due. When play starts further in, the calls before
  // that point are left out.
  fresh_ = from <= 0;
  // Lets makeCalls notice a new start even when the same state is played again.
  ++played_;
  puppet_.forget();
  puppet_.pose(object(), clip, time_);
}

float Animator::normalizedTime() const {
  const State* state = states_.find(state_);
  // Loops are not wrapped here: 5 seconds into a clip of 2 gives 2.5, so atEnd holds from the end
  // of the first round on. An unknown state or an empty clip counts as run through.
  return !state || state->clip->length <= 0 ? 1 : time_ / state->clip->length;
}

bool Animator::isOver() const {
  const State* state = states_.find(state_);
  return state && !state->loop && normalizedTime() >= 1;
}

void Animator::set(const std::string& parameter, Json value) { parameters_[parameter] = std::move(value); }

const Json& Animator::get(const std::string& parameter) const {
  // Static, so that the returned reference stays valid when the parameter was never set.
  static const Json nothing;
  const auto found = parameters_.find(parameter);
  return found == parameters_.end() ? nothing : found->second;
}

bool Animator::isOpen(const Way& way) const {
  if (way.atEnd && normalizedTime() < 1) return false;
  return std::ranges::all_of(way.when,
                             [&](const auto& condition) { return get(condition.first) == condition.second; });
}

const Animator::Way* Animator::openWay() const {
  if (!plan_) return nullptr;
  // Ways to the current state are skipped, or it would start over in each step for as long as the
  // condition holds. A state's own ways may lead back to it.
  for (const Way& way : plan_->any)
    if (way.to != state_ && isOpen(way)) return &way;
  if (const auto own = plan_->next.find(state_); own != plan_->next.end())
    for (const Way& way : own->second)
      if (isOpen(way)) return &way;
  return nullptr;
}

void Animator::onLateStep() {
  if (state_.empty()) return;
  const Clock& clock = Engine::get().clock;
  const State state = known(state_);  // a call may replace its clip
  // In the first step after a start from 0, the span begins at -1, so that a call at time 0 falls
  // inside it.
  const float before = std::exchange(fresh_, false) ? -1.0f : time_;
  time_ += speed * (realTime ? clock.realDelta() : clock.delta());
  const float length = state.clip->length;
  // Stops at the clip's end, but never jumps back. If endLoops ends a loop of 2 seconds at second
  // 5, the time stays at 5.
  if (!state.loop) time_ = std::min(time_, std::max(before, length));
  puppet_.pose(object(), state.clip, state.loop && length > 0 ? std::fmod(time_, length) : time_);
  // When a call has played another state or switched this off, `state` is out of date, and no way
  // may be taken from it.
  if (!makeCalls(state, before)) return;
  const Way* way = openWay();
  if (!way) return;
  // A trigger is used up by the way that asked for it, before the next state starts; triggers that
  // this way did not ask for stay set.
  for (const auto& condition : way->when)
    if (std::erase(triggers_, condition.first) > 0) parameters_[condition.first] = false;
  play(way->to);
}

// The calls since `before`, round by round; false when one of them played another state or switched this off.
bool Animator::makeCalls(const State& state, float before) {
  const float length = state.clip->length, now = time_;
  const uint32_t played = played_;
  const bool rounds = state.loop && length > 0;
  // The start of the round in which `before` lies: at 3.5 with a length of 2 it is floor(1.75) * 2
  // = 2.
  float start = rounds && before > 0 ? std::floor(before / length) * length : 0;
  do {
    // Times are relative to the round. From 3.5 to 4.5 with a length of 2, the first pass covers
    // 1.5 to 2 and the second -1 to 0.5.
    state.clip->call(object(), before - start, rounds ? std::min(now - start, length) : now);
    // Checked after each round, so that the remaining rounds of a state that was left make no more
    // calls.
    if (played != played_ || !isActive()) return false;
    start += length;
    before = start - 1;  // a call at the very start is due in each round
  } while (rounds && start <= now);
  return true;
}

}  // namespace engine
