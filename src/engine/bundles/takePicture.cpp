#include "engine/bundles/takePicture.h"

#include "engine/core/Background.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"

namespace engine {

TexturePtr decodePicture(const Bundle& from, const std::string& path) {
  TexturePtr picture;
  guarded("picture " + path, [&] {
    auto file = from.bytes("pictures", path + ".png");
    if (!file) file = from.bytes("pictures", path + ".jpg");
    if (file) picture = Texture::decode(std::move(*file), path);
  });
  return picture;
}

void takePicture(BundlePtr from, std::string path, std::function<void(TexturePtr)> taken) {
  // Held by a pointer: the other thread must not copy what the function has captured.
  const auto answer = std::make_shared<std::function<void(TexturePtr)>>(std::move(taken));
  module<Background>().run([from = std::move(from), path = std::move(path), answer] {
    return [answer, picture = decodePicture(*from, path)] { (*answer)(picture); };
  });
}

}  // namespace engine
