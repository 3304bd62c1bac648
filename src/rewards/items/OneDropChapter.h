// A chapter in which an item drops; without one, a row that says so.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "ui/panels/NorNoCreatable.h"
#include "wire/record.h"

#include <functional>

struct QuestChapterDSData;

class OneDropChapter : public NorNoCreatable<OneDropChapter, Ptr<QuestChapterDSData>> {
 public:
  static constexpr auto prefabPath = "prefabs/StackItemUse/Button DropChapter";

  Ref<engine::Label> ChapterLabel, TilteLabel;
  Ref<engine::Picture> Icon;
  Ref<engine::Button> selfButton;
  std::function<void(const Ptr<QuestChapterDSData>&)> OnClickCB;

  void Setup(Ptr<QuestChapterDSData> gds) override;

  void onFirstActive() override;
};
