/*
 * Names the pictures of a sign's three sprites, after giving them the shared atlas if there is
 * one.
 */
#include "ui/widgets/skillSign.h"

#include "assets/ImageManager.h"

void showSign(const std::array<Ref<engine::Sprite>, 3>& layers, const std::string& ground,
              const std::string& icon1, const std::string& icon2) {
  if (const auto& atlas = ImageManager::Instance()->skillStatusIconAtlas)
    for (const auto& layer : layers) layer->atlas = atlas;
  layers[0]->sprite = ground;
  layers[1]->sprite = icon1;
  layers[2]->sprite = icon2;
}
