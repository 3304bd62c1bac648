#include "engine/animation/Clip.h"

#include "engine/core/Loaded.h"
#include "engine/core/log.h"

#include <algorithm>

namespace engine {
namespace {

using Track = Clip::Track;

Track readTrack(const Json& json) {
  Track track{json.get("path", std::string())};
  const std::string& what = json["what"].asText();
  // The bare word "setting" is refused as well: it has no dot, so it names no component.
  if (const auto known = enumerator<Track::What>(what); known && *known != Track::What::setting) {
    track.what = *known;
  } else {
    const size_t dot = what.find('.');
    if (dot == what.npos) throw std::invalid_argument("a clip cannot change " + what);
    track.what = Track::What::setting;
    track.component = what.substr(0, dot);
    track.setting = what.substr(dot + 1);
  }
  for (const Json& key : json["keys"].items()) {
    const auto& parts = key.items();
    Vec4 place{parts.at(0).asFloat(), 0, 0, 0};
    if (track.what == Track::What::setting)
      track.values.push_back(parts.at(1));
    else if (track.what == Track::What::active)
      place.y = parts.at(1).asBool() ? 1 : 0;
    else
      for (size_t i = 1; i < (track.what == Track::What::alpha ? 2 : 4); ++i)
        place[static_cast<int>(i)] = parts.at(i).asFloat();
    // A setting's key holds only the time. Its value lies in `values` at the same index, so both
    // lists must grow together.
    track.keys.push_back(place);
  }
  return track;
}

ClipPtr readClip(const std::string& path) {
  ClipPtr clip;
  if (auto text = Engine::get().resources.text("clips", path + ".json"))
    guarded("clip " + path, [&] {
      Clip made = Clip::parse(*text);
      made.name = path.substr(path.rfind('/') + 1);
      clip = std::make_shared<const Clip>(std::move(made));
    });
  return clip;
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
  // Stable, so calls at the same time are made in the order of the file.
  std::ranges::stable_sort(clip.calls, {}, &TimedCall::time);
  // A track without keys is dropped, as the puppet reads at least one key of each track.
  if (const Json* tracks = json.find("tracks"))
    for (const Json& entry : tracks->items())
      if (Track track = readTrack(entry); !track.keys.empty()) clip.tracks.push_back(std::move(track));
  return clip;
}

ClipPtr Clip::load(const std::string& path) { return load(path, Clip()); }

ClipPtr Clip::load(const std::string& path, Clip standIn) {
  if (ClipPtr known = module<Loaded<const Clip>>().get("clips", path, readClip)) return known;
  standIn.name = path.substr(path.rfind('/') + 1);
  return std::make_shared<const Clip>(std::move(standIn));
}

std::vector<const Clip::TimedCall*> Clip::callsBetween(float from, float to) const {
  std::vector<const TimedCall*> due;
  // Spans that follow one another share no call: one at 0.4 belongs to 0.2 up to 0.4, not to 0.4
  // up to 0.6.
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
