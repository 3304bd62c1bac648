// A row of the garage's lists: one of the player's robots, parts or weapons.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

#include <functional>

class LoopBaseTween;

class ButtonAssemblyItem : public BaseCreatable<ButtonAssemblyItem>, public engine::TouchReceiver {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Button Assembly Item";
  static constexpr float WAIT_TIME = 0.25f;  // seconds until a press is a long one
  enum class itemType { None, unit, parts, weapon };

  int64_t itemID = 0;
  itemType m_itemType = itemType::None;
  Ref<engine::Label> nameLabel, inteamLabel;
  Ref<engine::Sprite> statusSprite, groupSprite, LevelSprite, RareBG, arrow, selected;
  Ref<Object> inUse, isInComplete;
  Ref<LoopBaseTween> inteamTW;  // the badge of a robot's team

  // For the list that it stands in. Where nothing hears of holds, a long press is a tap, too.
  void listen(std::function<void(int64_t uid)> chosen, std::function<void(bool isHeld, int64_t uid)> held);
  void setUp(int64_t uid, bool isUsed, itemType type);
  void setAsSelected(bool isSelected);

  void onFirstActive() override;
  void onPress(bool isPressed) override;

 private:
  std::function<void(int64_t uid)> onChosen;
  std::function<void(bool isHeld, int64_t uid)> onHeld;
  template <class Item>
  void showItem(const Item& owned, bool isUsed);
  void showRobot(int64_t uid);
};
