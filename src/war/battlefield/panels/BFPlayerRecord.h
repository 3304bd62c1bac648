// A player who stays in a stronghold: his level, name and guild, and how many teams he has there.
#pragma once

#include "ui/panels/BaseCreatable.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine
struct PlayerRecordContent;

class BFPlayerRecord : public BaseCreatable<BFPlayerRecord> {
 public:
  static constexpr auto prefabPath = "prefabs/UI/BF Player Record";

  Ref<engine::Sprite> spriteBG;
  Ref<engine::Label> labelLevel, labelName, labelGuild, labelTeamNum;

  void Setup(const PlayerRecordContent& src);
};
