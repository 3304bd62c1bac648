// A quest with a story in the collection: a riddle until the player has played it.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

#include <functional>

struct QuestDSData;

class ButtonStoryMission : public BaseCreatable<ButtonStoryMission> {
 public:
  static constexpr auto prefabPath = "prefabs/Collection/Button Story Mission";

  Ref<engine::Label> TilteLabel;
  Ref<engine::Button> selfButton;
  std::function<void(const Ptr<QuestDSData>&)> onClieckCB;
  Ptr<QuestDSData> m_data;

  void init(const Ptr<QuestDSData>& data, bool show);

  void onFirstActive() override;
};
