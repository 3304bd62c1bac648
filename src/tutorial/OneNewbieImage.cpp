/*
 * Builds a page of the help viewer from its template, and fills it with a picture at hand or, by
 * name, through a loader component. Both ways give it the same fixed size.
 */
#include "tutorial/OneNewbieImage.h"

#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "rewards/banners/EventBannerTexture.h"

COMPONENT(OneNewbieImage, textureImage)

Ref<OneNewbieImage> OneNewbieImage::Create(Object& parent) {
  return engine::Engine::get()
      .templates.instantiate("prefabs/Tutorial/One Newbie Image", &parent)
      ->component<OneNewbieImage>();
}

void OneNewbieImage::Init(const engine::TexturePtr& picture) {
  // A null picture hides the image object.
  textureImage->object().setActive(static_cast<bool>(picture));
  textureImage->texture = picture;
  textureImage->resize(WIDTH, HEIGHT);
}

void OneNewbieImage::Init(const std::string& name) {
  // A second call with a name uses the same loader again.
  const auto loader = GetOrAddComponent<EventBannerTexture>(*textureImage);
  loader->icon = textureImage;
  loader->setSize(WIDTH, HEIGHT);
  loader->setImg(name, true);
}
