/*
 * Turns a bundle, or a path in the client, into one ready asset. takeAsset picks the unpack
 * overload for the wanted handle and runs it in the background or within the call. The function
 * that unpack returns then finishes the asset, and the caller gets it together with an error code.
 * foreseePictures stands apart and has a template's pictures decoded ahead, batch by batch.
 */
#include "assets/takeAsset.h"

#include "core/Common.h"
#include "engine/bundles/takePicture.h"
#include "engine/core/Background.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/json/Json.h"
#include "engine/text/text.h"
#include "engine/ui/foresee.h"

Ref<Object> BundledTemplate::instantiate(Object* parent) const {
  return engine::Engine::get().templates.instantiate(bundle, path, parent);
}

// The model is taken by value, so the coroutine's own copy keeps the bundle through all the
// waiting.
Task foreseePictures(BundledTemplate model) {
  // Shared by all calls. If a batch begins in frame 100, another call in frame 100 joins it at
  // once, while one in frame 101 waits until the pictures are there. Several waiters that wake in
  // one frame form the next batch together.
  static uint64_t latest = 0;  // frame in which some were begun
  const engine::Clock& clock = engine::Engine::get().clock;
  while (latest != clock.frame && !engine::isForeseen()) co_await engine::nextFrame();
  latest = clock.frame;
  {
    // The inner block ends this before the next wait, so the bundle is in hand only while foresee
    // is called.
    const engine::Resources::InHand hand(model.bundle);
    engine::foresee("templates", model.path);
  }
  while (!engine::isForeseen()) co_await engine::nextFrame();
}

namespace {

using engine::BundlePtr;

// Each does what may be done on any thread, and leaves the rest to the main one.
std::function<engine::TexturePtr()> unpack(const BundlePtr& from, const std::string& name,
                                           engine::TexturePtr*) {
  // Decoding happens while the capture is initialised, thus within unpack; the returned function
  // merely hands the picture over. The unnamed pointer parameter only selects the overload.
  return [picture = engine::decodePicture(*from, from->pathOf("pictures", name))] { return picture; };
}

std::function<engine::AudioClipHandle()> unpack(const BundlePtr& from, const std::string& name,
                                                engine::AudioClipHandle*) {
  const std::string path = from->pathOf("sounds", name);
  auto file = from->bytes("sounds", path + ".ogg");
  // An .ogg goes before a .wav of the same name. With neither, the clip is null.
  if (!file) file = from->bytes("sounds", path + ".wav");
  auto clip = file ? engine::AudioClip::decode(name, std::move(*file)) : nullptr;
  return [clip] { return clip; };
}

std::function<engine::AtlasPtr()> unpack(const BundlePtr& from, const std::string& name, engine::AtlasPtr*) {
  const std::string path = from->pathOf("atlases", name);
  const auto text = from->bytes("atlases", path + ".json");
  // An empty function counts as no asset in takeAsset.
  if (!text) return {};
  // Shared, so that copies of the returned function do not copy the whole description.
  const auto description = std::make_shared<const engine::Json>(engine::Json::parse(*text));
  // The picture named by the description is decoded here already, and only the atlas itself is
  // built later.
  return [=, picture = engine::decodePicture(*from, (*description)["picture"].asText())] {
    return engine::Atlas::decode(path, *description, picture);
  };
}

std::function<TemplatePtr()> unpack(const BundlePtr& from, const std::string& name, TemplatePtr*) {
  const std::string path = from->pathOf("templates", name);
  return [=] {
    return path.empty() ? nullptr : std::make_shared<const BundledTemplate>(BundledTemplate{from, path});
  };
}

}  // namespace

template <class Handle>
void takeAsset(BundlePtr from, std::string asked, bool atOnce, std::function<void(Handle, int32_t)> taken) {
  // This answer comes within the call even when the background was asked for.
  if (!from) return taken(nullptr, Common::ERROR_ASSET_IS_EMPTY);
  // Held by a pointer: the other thread must not copy what the function has captured.
  const auto answer = std::make_shared<std::function<void(Handle, int32_t)>>(std::move(taken));
  // Works in two steps: calling it unpacks, and calling what it returns finishes the asset and
  // answers.
  const auto work = [from = std::move(from), name = std::string(engine::trim(asked)), answer] {
    std::function<Handle()> finish;
    // The null pointer carries only the type that chooses the overload. If nothing is assigned,
    // finish stays empty and the answer below is a null asset.
    engine::guarded("asset " + name, [&] { finish = unpack(from, name, static_cast<Handle*>(nullptr)); });
    return [finish, answer] {
      Handle asset = finish ? finish() : nullptr;
      // A missing entry and one that could not be decoded give the same error.
      const int32_t error = asset ? Common::ERROR_NONE : Common::ERROR_ASSET_TYPE_INVALID;
      (*answer)(std::move(asset), error);
    };
  };
  if (atOnce)
    work()();
  else
    engine::module<engine::Background>().run(work);
}

// The template's body is visible only here. A further handle type needs an unpack overload, a line
// here and an extern line in the header, or it will not link.
template void takeAsset(BundlePtr, std::string, bool, std::function<void(engine::TexturePtr, int32_t)>);
template void takeAsset(BundlePtr, std::string, bool, std::function<void(engine::AudioClipHandle, int32_t)>);
template void takeAsset(BundlePtr, std::string, bool, std::function<void(engine::AtlasPtr, int32_t)>);
template void takeAsset(BundlePtr, std::string, bool, std::function<void(TemplatePtr, int32_t)>);

template <>
engine::TexturePtr loadShipped(const std::string& path) {
  return engine::loadPicture(path);
}
template <>
engine::AudioClipHandle loadShipped(const std::string& path) {
  return engine::AudioClip::load(path);
}
template <>
engine::AtlasPtr loadShipped(const std::string& path) {
  return engine::Atlas::load(path);
}
template <>
TemplatePtr loadShipped(const std::string& path) {
  if (!engine::Engine::get().templates.exists(path)) return nullptr;
  // A null bundle marks a template of the client itself, found by its path alone.
  return std::make_shared<const BundledTemplate>(BundledTemplate{nullptr, path});
}
