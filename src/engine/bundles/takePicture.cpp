#include "engine/bundles/takePicture.h"

#include "engine/core/Background.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"

namespace engine {

std::optional<Image> decodePicture(const Bundle& from, const std::string& path) {
  std::optional<Image> image;
  guarded("picture " + path, [&] {
    auto file = from.bytes("pictures", path + ".png");
    if (!file) file = from.bytes("pictures", path + ".jpg");
    if (file) image = decodeImage(*file);
  });
  return image;
}

void takePicture(BundlePtr from, std::string path, std::function<void(TexturePtr)> taken) {
  // Held by a pointer: the other thread must not copy what the function has captured.
  const auto answer = std::make_shared<std::function<void(TexturePtr)>>(std::move(taken));
  module<Background>().run([from = std::move(from), path = std::move(path), answer] {
    const auto image = std::make_shared<std::optional<Image>>(decodePicture(*from, path));
    return [=] { (*answer)(*image ? Texture::make(std::move(**image), path) : nullptr); };
  });
}

}  // namespace engine
