// Shows a picture of EventBannerManager in a widget, which stays empty until the one that was asked for last
// is there.
#pragma once

#include "engine/ui/Picture.h"
#include "rewards/banners/EventBannerManager.h"

class EventBannerTexture : public Component {
 public:
  Ref<engine::Picture> icon;

  void setSize(int32_t w, int32_t h);  // else the widget takes that of the picture
  // What is returned fires once the picture is there, or cannot be had.
  LCB setImg(const std::string& relPath, bool newbie);
  LCB setImg(const std::string& relPath, EventBannerManager::BannerType type);
  LCB setImg_full(const std::string& fullPath);

 private:
  EventBannerManager::Taken await(const LCB& done);

  int32_t BannerW = 890, BannerH = 381;
  bool foreSize = false;
  int32_t request = 0;  // counts them: an earlier one comes too late
};
