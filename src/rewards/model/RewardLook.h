// What a reward is called and what it looks like: the one look-up for icons, lists and messages.
//
//   const RewardLook look = RewardLook::of(drop->type, drop->id);
//   frame->sprite = look.frame;
//   PictureSlot::of(icon)->show(look.picture);
#pragma once

#include "ui/widgets/PictureSlot.h"

#include <string>

struct RewardLook {
  std::string name = "???????";
  bool isKnown = false;         // false: nobody knows that kind or id, and a stand-in is shown
  bool isBlueprint = false;     // lists never count them
  int32_t rare = -1;            // its grade, if it has one
  int32_t reform = -1;          // its reform grade; parts and weapons have one
  std::string frame{};          // sprites: around it,
  std::string letters{};        // for its grade, empty for none,
  std::string blueprintMark{};  // and for what a blueprint makes, empty for none

  using Taken = std::function<void(engine::TexturePtr)>;
  std::string pictureName{};
  engine::Rect square{};                 // the part of it that a square icon shows
  std::function<void(Taken)> picture{};  // asks for it; the answer may be null

  // `type` is a GiftRelatedStaticFunc::GiftType. With `robotIcon` a part looks like its robot.
  static RewardLook of(int64_t type, int64_t id, bool robotIcon = false);
};
