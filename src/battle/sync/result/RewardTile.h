// What the icons of dropped things and of a quest's rewards have in common: a picture in a frame, the letters
// of its grade, the mark of a blueprint, and a count.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Texture.h"

#include <functional>

struct RewardLook;
namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

class RewardTile : public Component {
 public:
  Ref<engine::Sprite> spriteIconRare, spriteRareText, spriteAddition;
  Ref<engine::Picture> textureIcon;
  Ref<engine::Label> labelCount;

 protected:
  void showUnknown();  // a plain frame and the placeholder
  void showMarks(const RewardLook& look);
  void showCount(int32_t count, int32_t above);  // only if there are more than that
  // Asks for the picture and waits for the answer, which may be null.
  Task fetchPicture(RewardLook look);

  engine::TexturePtr picture;

 private:
  bool isReady = false;
};
