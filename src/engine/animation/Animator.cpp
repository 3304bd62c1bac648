#include "engine/animation/Animator.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Animator, controller, speed, realTime, trigger)

void Animator::onCreated() {
  if (!controller.empty()) setController(controller);
}

void Animator::setController(const std::string& path) {
  controller = path;
  states_.clear();
  const auto text = Engine::get().resources.text("animators", path + ".json");
  if (!text) return;
  guarded("animator " + path, [&] {
    const Json json = Json::parse(*text);
    if (const Json* parameters = json.find("parameters"))
      for (const auto& [name, value] : parameters->members()) parameters_.emplace(name, value);
    for (const auto& [name, entry] : json["states"].members()) {
      State state{Clip::load(entry.get("clip", name)), entry.get("loop", false), {}};
      if (const Json* next = entry.find("next"))
        for (const Json& to : next->items()) {
          Way way{to["to"].asText(), to.get("atEnd", false), {}};
          if (const Json* when = to.find("when"))
            for (const auto& [parameter, value] : when->members()) way.when.emplace_back(parameter, value);
          state.next.push_back(std::move(way));
        }
      states_.set(name, std::move(state));
    }
    play(json["start"].asText());
  });
}

Animator::State& Animator::known(const std::string& name) {
  if (!states_.contains(name)) states_.set(name, {Clip::load(name), false, {}});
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
  time_ = from * known(state).clip->length;
  fresh_ = from <= 0;
  ++played_;
  known(state).clip->pose(object(), time_);
}

float Animator::normalizedTime() const {
  const State* state = states_.find(state_);
  return !state || state->clip->length <= 0 ? 1 : time_ / state->clip->length;
}

bool Animator::isOver() const {
  const State* state = states_.find(state_);
  return state && !state->loop && normalizedTime() >= 1;
}

void Animator::set(const std::string& parameter, Json value) { parameters_[parameter] = std::move(value); }

const Json& Animator::get(const std::string& parameter) const {
  static const Json nothing;
  const auto found = parameters_.find(parameter);
  return found == parameters_.end() ? nothing : found->second;
}

bool Animator::isOpen(const Way& way) const {
  if (way.atEnd && normalizedTime() < 1) return false;
  return std::ranges::all_of(way.when,
                             [&](const auto& condition) { return get(condition.first) == condition.second; });
}

void Animator::onStep() {
  if (state_.empty()) return;
  const Clock& clock = Engine::get().clock;
  const State state = known(state_);  // a call may change the controller
  const float before = std::exchange(fresh_, false) ? -1.0f : time_;
  time_ += speed * (realTime ? clock.realDelta() : clock.delta());
  const float length = state.clip->length;
  if (!state.loop) time_ = std::min(time_, std::max(before, length));
  state.clip->pose(object(), state.loop && length > 0 ? std::fmod(time_, length) : time_);
  if (!makeCalls(state, before)) return;
  for (const Way& way : state.next) {
    if (!isOpen(way)) continue;
    for (const auto& condition : way.when)
      if (std::erase(triggers_, condition.first) > 0) parameters_[condition.first] = false;
    return play(way.to);
  }
}

// The calls since `before`, round by round; false when one of them played another state.
bool Animator::makeCalls(const State& state, float before) {
  const float length = state.clip->length, now = time_;
  const uint32_t played = played_;
  const bool rounds = state.loop && length > 0;
  float start = rounds && before > 0 ? std::floor(before / length) * length : 0;
  do {
    state.clip->call(object(), before - start, rounds ? std::min(now - start, length) : now);
    if (played != played_) return false;
    start += length;
    before = start - 1;  // a call at the very start is due in each round
  } while (rounds && start <= now);
  return true;
}

}  // namespace engine
