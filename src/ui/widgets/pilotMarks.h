// The marks by which a pilot is known on cards and rows: his face, grade, growth and reinforcements.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

#include <functional>

struct PilotDSData;

struct PilotMarks {
  // Any of them may be missing.
  Ref<engine::Picture> icon{};
  Ref<engine::Sprite> rank{}, frame{};  // letters and frame of his grade
  Ref<engine::Sprite> growth{}, reinforced{};
};

void showPilotRow(const PilotDSData& row, const PilotMarks& marks);
void showPilot(const PilotDSData& row, int32_t growType, int32_t reinNum, const PilotMarks& marks);
// All of him, where his row places him. `answered` runs whether there is such a picture or not.
void showFigure(const PilotDSData& row, const Ref<engine::Picture>& picture,
                std::function<void()> answered = {});
void hidePilot(const PilotMarks& marks);
void showNobody(const PilotMarks& marks);  // a place for one
