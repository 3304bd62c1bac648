/*
 * Each request goes through await, which hides the icon, numbers the request and returns the
 * callback that EventBannerManager runs with the file's path. The callback has the texture read if
 * the icon does not hold it yet, then shows it at the widget's size or the picture's own.
 */
#include "rewards/banners/EventBannerTexture.h"

COMPONENT(EventBannerTexture, icon)

using BannerType = EventBannerManager::BannerType;

void EventBannerTexture::setSize(int32_t w, int32_t h) {
  BannerW = w;
  BannerH = h;
  foreSize = true;
}

LCB EventBannerTexture::setImg(const std::string& relPath, bool newbie) {
  return setImg(relPath, newbie ? BannerType::Newbie : BannerType::EventBanner);
}

LCB EventBannerTexture::setImg(const std::string& relPath, BannerType type) {
  LCB done = LCB::make();
  EventBannerManager::initBannerPic(relPath, type, await(done));
  return done;
}

LCB EventBannerTexture::setImg_full(const std::string& fullPath) {
  LCB done = LCB::make();
  EventBannerManager::initEventBannerPic_Full(fullPath, BannerType::EventBanner, await(done));
  return done;
}

EventBannerManager::Taken EventBannerTexture::await(const LCB& done) {
  icon->setEnabled(false);
  return [self = Ref<EventBannerTexture>(this), number = ++request, done](const std::string& file) {
    // When the component is gone or a newer request has been made, the icon is left alone. done
    // fires all the same, so whoever waits for it goes on.
    const std::function<void()> show = [=] {
      if (self && self->request == number)
        self->icon->setEnabled(
            EventBannerManager::setIcon(file, *self->icon, self->BannerW, self->BannerH, self->foreSize));
      done->Trigger();
    };
    const engine::TexturePtr shown = self ? *self->icon->texture : nullptr;
    const bool isShown = shown && shown->name == file;  // lists are filled anew often
    isShown ? show() : EventBannerManager::prepareTexture(file, show);
  };
}
