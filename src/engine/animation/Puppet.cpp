/*
 * Brings an object and those below it to where a clip has them at a given time. `pose` looks up
 * the target of each track, keeps it for later frames and hands it to `show`, which takes the
 * value between two keys and mixes it by weight with what stands there. Settings go through
 * `showSetting` instead, which knows no weight and writes only when the clip's value changes.
 */
#include "engine/animation/Puppet.h"

#include "engine/core/log.h"
#include "engine/math/angles.h"
#include "engine/tween/motions.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

using What = Clip::Track::What;

// Where a time lies among the keys: the key before it, the one after it, and how far it is from one to the
// other.
struct Between {
  size_t before, after;
  float part;
};

// The keys must be in rising order of time. With keys at 0 and 1.2, a time of 0.3 gives keys 0 and
// 1 and a part of 0.25. Before the first key and from the last one on, both indices name the same
// key, so the value holds still.
Between between(const std::vector<Vec4>& keys, float time) {
  const auto next = static_cast<size_t>(std::ranges::upper_bound(keys, time, {}, &Vec4::x) - keys.begin());
  if (next == 0) return {0, 0, 0};
  if (next == keys.size()) return {next - 1, next - 1, 0};
  return {next - 1, next, (time - keys[next - 1].x) / (keys[next].x - keys[next - 1].x)};
}

Vec3 valueAt(const std::vector<Vec4>& keys, float time, bool turns) {
  const auto [before, after, part] = between(keys, time);
  const Vec4 a = keys[before], b = keys[after];
  Vec3 way{b.y - a.y, b.z - a.z, b.w - a.w};
  // Each angle takes the short way round: from 350 to 10 the difference of -340 becomes 20. Keys a
  // full turn apart therefore show no turn at all.
  if (turns)
    for (int i = 0; i < 3; ++i) way[i] = std::remainder(way[i], 360.0f);
  return Vec3(a.y, a.z, a.w) + way * part;
}

// Goes into arrays of equal length item by item: [1, 0] to [1, 1] at 0.25 gives [1, 0.25].
// Whatever cannot be mixed keeps the earlier key's value until the next key is reached.
Json blend(const Json& from, const Json& to, float part) {
  if (part <= 0) return from;
  if (from.isNumber() && to.isNumber()) return from.asDouble() + (to.asDouble() - from.asDouble()) * part;
  if (!from.isArray() || !to.isArray() || from.size() != to.size()) return from;
  Json mixed = Json::array();
  for (size_t i = 0; i < from.size(); ++i) mixed.push(blend(from[i], to[i], part));
  return mixed;
}

}  // namespace

void Puppet::pose(Object& object, ClipPtr clip, float time, float weight) {
  // Parts match tracks by index, so another clip needs a new list, even one with as many tracks.
  if (clip_ != clip) {
    clip_ = clip;
    parts_.assign(clip->tracks.size(), {});
  }
  for (size_t i = 0; i < parts_.size() && clip_ == clip; ++i) {  // a setting may play something else
    Part& part = parts_[i];
    if (!part.object) part = find(object, clip->tracks[i]);  // what comes later is found then
    if (part.object) show(part, clip->tracks[i], time, weight);
  }
}

Puppet::Part Puppet::find(const Object& object, const Clip::Track& track) const {
  Part part{track.path.empty() ? const_cast<Object*>(&object) : object.find(track.path)};
  if (!part.object || (track.what != What::alpha && track.what != What::setting)) return part;
  const ComponentType* type = ComponentType::named(track.component);
  // The first component that fits is taken, and for a setting it must also have a member that can
  // be read from JSON.
  for (const auto& component : part.object->components<Component>()) {
    if (part.component) break;
    const Member* member =
        type && type->is(*component) ? component->type().member(*component, track.setting) : nullptr;
    if (track.what == What::alpha ? dynamic_cast<Fading*>(component.get()) != nullptr
                                  : member && member->read)
      part = {part.object, component, member};
  }
  // The part still goes back with its object, so `pose` does not search again, and the error is
  // not logged in each frame.
  if (!part.component)
    logError("clip " + clip_->name + ": " + part.object->name() + " has no " +
             (track.what == What::alpha ? "alpha" : track.component + "." + track.setting));
  return part;
}

void Puppet::show(Part& part, const Clip::Track& track, float time, float weight) {
  Object& target = *part.object;
  if (track.what == What::setting) return showSetting(part, track, time);
  if (track.what == What::active) {
    // A truth value cannot be mixed: the last key reached decides, whatever the weight.
    const bool active = track.keys[between(track.keys, time).before].y != 0;
    if (active != target.isActiveSelf()) target.setActive(active);
    return;
  }
  const Vec3 value = valueAt(track.keys, time, track.what == What::angles);
  if (track.what == What::position)
    target.setLocalPosition(glm::mix(target.localPosition(), value, weight));
  else if (track.what == What::scale)
    target.setLocalScale(glm::mix(target.localScale(), value, weight));
  else if (track.what == What::angles)
    target.setLocalRotation(weight < 1 ? glm::slerp(target.localRotation(), fromAngles(value), weight)
                                       : fromAngles(value));
  else if (auto* fading = dynamic_cast<Fading*>(part.component.get()))
    fading->setAlpha(glm::mix(fading->alpha(), value.x, weight));
}

void Puppet::showSetting(Part& part, const Clip::Track& track, float time) {
  const auto [before, after, way] = between(track.keys, time);
  Json value = blend(track.values[before], track.values[after], way);
  // Compared with what this clip wrote last, not with what the component holds now. A change from
  // elsewhere thus stays until the clip's own value moves on.
  if (!part.component || value == part.shown) return;
  // Noted before the write, since the write may lead to another pose that replaces the list in
  // which this part lies.
  part.shown = value;
  part.member->read(*part.component, value, Binder(*part.object));
}

}  // namespace engine
