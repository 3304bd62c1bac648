// Takes one thing out of a bundle, by its name. What a bundle holds is found wherever it lies there.
#pragma once

#include "core/prelude.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/Texture.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Atlas.h"

#include <functional>
#include <memory>
#include <string>

// An object template in a bundle, which stays for as long as somebody holds this.
struct BundledTemplate {
  engine::BundlePtr bundle;
  std::string path;

  Ref<Object> instantiate(Object* parent = nullptr) const;
};
using TemplatePtr = std::shared_ptr<const BundledTemplate>;

// Has its pictures decoded beside the game, and ends when they are there. Templates of later frames wait for
// their turn: pictures that nobody has fetched yet would be let go for theirs.
Task foreseePictures(BundledTemplate model);

// A picture, a sound, an atlas or a template; null with an error of Common. It is unpacked and decoded in the
// background, or within the call.
template <class Handle>
void takeAsset(engine::BundlePtr from, std::string name, bool atOnce,
               std::function<void(Handle, int32_t)> taken);

// The same of what the client ships, by its path.
template <class Handle>
Handle loadShipped(const std::string& path);
template <>
engine::TexturePtr loadShipped(const std::string& path);
template <>
engine::AudioClipHandle loadShipped(const std::string& path);
template <>
engine::AtlasPtr loadShipped(const std::string& path);
template <>
TemplatePtr loadShipped(const std::string& path);

extern template void takeAsset(engine::BundlePtr, std::string, bool,
                               std::function<void(engine::TexturePtr, int32_t)>);
extern template void takeAsset(engine::BundlePtr, std::string, bool,
                               std::function<void(engine::AudioClipHandle, int32_t)>);
extern template void takeAsset(engine::BundlePtr, std::string, bool,
                               std::function<void(engine::AtlasPtr, int32_t)>);
extern template void takeAsset(engine::BundlePtr, std::string, bool,
                               std::function<void(TemplatePtr, int32_t)>);
