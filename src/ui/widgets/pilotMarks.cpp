/*
 * Fills the marks that describe a pilot, and empties them when there is none. Sprites are set at
 * once, while pictures are requested through their slots and arrive by callback. Marks left null
 * are skipped, so a screen may supply just some of them.
 */
#include "ui/widgets/pilotMarks.h"

#include "assets/ImageManager.h"
#include "core/sprites.h"
#include "ui/widgets/PictureSlot.h"
#include "wire/master/pilots.h"

#include <algorithm>

namespace {

template <class Names>
void show(const Ref<engine::Sprite>& sprite, const Names& names, int32_t index) {
  if (!sprite) return;
  sprite->object().setActive(true);
  // Numbers out of range take the nearest name: -1 gives the first, one past the end the last. The
  // list must not be empty.
  sprite->sprite =
      names.at(static_cast<size_t>(std::clamp(index, 0, static_cast<int32_t>(names.size()) - 1)));
}

}  // namespace

void showPilotRow(const PilotDSData& row, const PilotMarks& marks) {
  show(marks.rank, Common::RareText, row.Rare);
  show(marks.frame, Common::RareFrame, row.Rare);
  if (!marks.icon) return;
  marks.icon->object().setActive(true);
  PictureSlot::of(marks.icon)
      ->show([id = row.ID, name = std::string(row.PinName)](PictureSlot::Answer answer) {
        ImageManager::Instance()->PerparePilotIcon(id, name, std::move(answer));
      });
}

void showPilot(const PilotDSData& row, int32_t growType, int32_t reinNum, const PilotMarks& marks) {
  showPilotRow(row, marks);
  show(marks.growth, Common::GrowIcon, growType);
  show(marks.reinforced, Common::ReinNum, reinNum);
}

void showFigure(const PilotDSData& row, const Ref<engine::Picture>& picture, std::function<void()> answered) {
  // The ratio counts in ten-thousandths: 8000 gives a scale of 0.8.
  const float scale = static_cast<float>(row.ScalingRatio) / 10000;
  picture->object().setLocalScale({scale, scale, 1});
  picture->object().setLocalPosition({-row.XaxisSet, row.YaxisSet, 1});
  PictureSlot::of(picture)->show([&](const PictureSlot::Answer& answer) {
    // The request moves `answered` away and refers to this call's arguments, so it must run just
    // once and before the function returns. When the texture comes, the slot receives it before
    // the caller is told.
    ImageManager::Instance()->PerparePilotImage(
        row.ID, row.PinName, [answer, answered = std::move(answered)](engine::TexturePtr texture) {
          answer(std::move(texture));
          if (answered) answered();
        });
  });
}

void hidePilot(const PilotMarks& marks) {
  // Clearing goes through the slot, which also handles the requests for this icon.
  if (marks.icon) PictureSlot::of(marks.icon)->clear();
  for (const auto& sprite : {marks.rank, marks.frame, marks.growth, marks.reinforced})
    if (sprite) sprite->object().setActive(false);
}

void showNobody(const PilotMarks& marks) {
  // Everything is hidden first; the frame and the reinforcement mark then come back with their
  // first sprites. In the other order they would be hidden again.
  hidePilot(marks);
  show(marks.frame, Common::RareFrame, 0);
  show(marks.reinforced, Common::ReinNum, 0);
}
