// A chapter in the collection of stories: a riddle until the player has been there.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "ui/panels/BaseCreatable.h"

#include <functional>

struct QuestChapterDSData;

class ButtonChapter : public BaseCreatable<ButtonChapter> {
 public:
  static constexpr auto prefabPath = "prefabs/Collection/Button Chapter";

  Ref<engine::Label> TilteLabel;
  Ref<engine::Picture> Icon;
  Ref<engine::Button> selfButton;
  std::function<void(const Ptr<QuestChapterDSData>&)> onClieckCB;
  Ptr<QuestChapterDSData> m_data;

  void init(const Ptr<QuestChapterDSData>& data, bool show);

  void onFirstActive() override;
};
