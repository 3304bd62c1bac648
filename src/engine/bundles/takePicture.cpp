#include "engine/bundles/takePicture.h"

#include "engine/core/Background.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"

namespace engine {

void takePicture(BundlePtr from, std::string path, std::function<void(TexturePtr)> taken) {
  module<Background>().run([from = std::move(from), path = std::move(path), taken = std::move(taken)] {
    const auto image = std::make_shared<std::optional<Image>>();
    guarded("picture " + path, [&] {
      auto file = from->bytes("pictures", path + ".png");
      if (!file) file = from->bytes("pictures", path + ".jpg");
      if (file) *image = decodeImage(*file);
    });
    return [=] { taken(*image ? Texture::make(std::move(**image), path) : nullptr); };
  });
}

}  // namespace engine
