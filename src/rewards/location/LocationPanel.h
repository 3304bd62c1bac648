// Places of the world that give something to those who are there: the player checks in, and the place is
// marked on the map.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

struct ResponseGPSGift;

// One of them on the map.
class LocationPoint : public Component {
 public:
  Ref<Object> nowLocated, geted;  // the player is there; its gift is taken
};

class LocationPanel : public BaseUIPanel<LocationPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/GPS/Location Panel";

  Ref<Object> HKPart, TWPart;  // two views of the map
  Ref<engine::Button> buttonConnect, buttonChangeRegion, buttonClose, buttonCloseGiftPart;
  Ref<Object> LoadingPart;                // while the device looks for itself; catches all touches
  std::vector<Ref<LocationPoint>> point;  // in the order of the places' rows
  Ref<Object> GiftPart;                   // what the player got:
  Ref<engine::Sprite> RankBG, rankSprite, giftIcon;
  Ref<engine::Label> nameLabel, numLabel;
  Ref<engine::Picture> giftTexture;

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void showRegion(int32_t region);
  void onChangeClick();
  void onGetClick();
  Task StartGPS();
  void checkPosition(engine::Vec2 position);
  void getGift(const Ptr<ResponseGPSGift>& result);
  void locate(int32_t place, float seconds);
  void TweenFinish(const ResponseGPSGift& gift);
  Ref<LocationPoint> pointOf(int32_t place) const;  // null for one that the map does not have

  int32_t curRegion = 0;
  Asking asking;
};
