#include "ui/widgets/marks.h"

#include "assets/ImageManager.h"
#include "core/sprites.h"

#include <algorithm>

std::string levelSprite(int32_t level) {
  return spriteOf(Common::PlusIcon, std::min<int32_t>(level, Common::PlusIcon.size()) - 1);
}

void showSprite(const Ref<engine::Sprite>& mark, const std::string& name) {
  if (!mark) return;
  mark->object().setActive(!name.empty());
  mark->sprite = name;
}

void showSign(const std::array<Ref<engine::Sprite>, 3>& layers, const std::string& ground,
              const std::string& icon1, const std::string& icon2) {
  if (const auto& atlas = ImageManager::Instance()->skillStatusIconAtlas)
    for (const auto& layer : layers) layer->atlas = atlas;
  layers[0]->sprite = ground;
  layers[1]->sprite = icon1;
  layers[2]->sprite = icon2;
}
