// Takes a picture out of a bundle without holding up a frame.
#pragma once

#include "engine/bundles/Bundle.h"
#include "engine/draw/Texture.h"

#include <functional>

namespace engine {

// Unpacked and decoded on another thread, and told at the start of a later frame; null when it is missing or
// broken. `path` is that under `content/pictures`, without its ending.
void takePicture(BundlePtr from, std::string path, std::function<void(TexturePtr)> taken);

// The same at once, on any thread; null when it is missing or broken.
TexturePtr decodePicture(const Bundle& from, const std::string& path);

}  // namespace engine
