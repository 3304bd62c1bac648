#include "engine/animation/Clip.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/math/angles.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

Clip::Track::What readWhat(const std::string& name) {
  if (name == "position") return Clip::Track::What::position;
  if (name == "angles") return Clip::Track::What::angles;
  if (name == "scale") return Clip::Track::What::scale;
  throw std::invalid_argument("a clip cannot move " + name);
}

Vec3 between(const std::vector<Vec4>& keys, float time, bool turns) {
  const auto after = std::ranges::upper_bound(keys, time, {}, &Vec4::x);
  if (after == keys.begin()) return {after->y, after->z, after->w};
  const Vec4 a = after[-1], b = after == keys.end() ? a : *after;
  const float part = b.x > a.x ? (time - a.x) / (b.x - a.x) : 0;
  Vec3 way{b.y - a.y, b.z - a.z, b.w - a.w};
  if (turns)
    for (int i = 0; i < 3; ++i) way[i] = std::remainder(way[i], 360.0f);
  return Vec3(a.y, a.z, a.w) + way * part;
}

}  // namespace

Clip Clip::parse(const std::string& text) {
  const Json json = Json::parse(text);
  Clip clip;
  clip.length = json["length"].asFloat();
  if (const Json* calls = json.find("calls"))
    for (const Json& call : calls->items()) {
      const Json* argument = call.find("argument");
      clip.calls.push_back({call.get("time", 0.0f), call["call"].asText(), argument ? *argument : Json()});
    }
  std::ranges::stable_sort(clip.calls, {}, &TimedCall::time);
  if (const Json* tracks = json.find("tracks"))
    for (const Json& entry : tracks->items()) {
      Track track{entry.get("path", std::string()), readWhat(entry["what"].asText()), {}};
      for (const Json& key : entry["keys"].items()) {
        const auto& parts = key.items();
        track.keys.push_back(
            {parts.at(0).asFloat(), parts.at(1).asFloat(), parts.at(2).asFloat(), parts.at(3).asFloat()});
      }
      if (!track.keys.empty()) clip.tracks.push_back(std::move(track));
    }
  return clip;
}

ClipPtr Clip::load(const std::string& path) { return load(path, Clip()); }

ClipPtr Clip::load(const std::string& path, Clip standIn) {
  Clip clip = std::move(standIn);
  if (auto text = Engine::get().resources.text("clips", path + ".json"))
    guarded("clip " + path, [&] { clip = parse(*text); });
  clip.name = path.substr(path.rfind('/') + 1);
  return std::make_shared<const Clip>(std::move(clip));
}

void Clip::pose(Object& object, float time, float weight) const {
  for (const Track& track : tracks) {
    Object* target = track.path.empty() ? &object : object.find(track.path);
    if (!target) continue;
    const Vec3 value = between(track.keys, time, track.what == Track::What::angles);
    switch (track.what) {
      case Track::What::position:
        target->setLocalPosition(glm::mix(target->localPosition(), value, weight));
        break;
      case Track::What::angles:
        target->setLocalRotation(weight < 1 ? glm::slerp(target->localRotation(), fromAngles(value), weight)
                                            : fromAngles(value));
        break;
      case Track::What::scale:
        target->setLocalScale(glm::mix(target->localScale(), value, weight));
        break;
    }
  }
}

std::vector<const Clip::TimedCall*> Clip::callsBetween(float from, float to) const {
  std::vector<const TimedCall*> due;
  for (const TimedCall& call : calls)
    if (call.time > from && call.time <= to) due.push_back(&call);
  return due;
}

void Clip::call(Object& object, float from, float to) const {
  const Ref<Object> self = &object;  // a call may end the object
  for (const TimedCall* call : callsBetween(from, to))
    if (self) guarded("clip " + name, [&] { self->send(call->operation, call->argument); });
}

}  // namespace engine
