// Shows a small number as a row of cells, each on or off, and can make a cell flash through other sprites.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

#include <map>
#include <memory>

namespace engine {
class Grid;
}

class CellProgressBar : public Component {
 public:
  enum class FlashType : int32_t { Once, Loop, PingPong };

  Ref<engine::Grid> barCells;  // each child is a cell
  std::string onSprite, offSprite;
  std::vector<std::string> flashSprites;
  int32_t nval = 0;  // the bar follows on the next frame

  void setValue(int32_t n);
  // Each round takes that long.
  void setCellFlash(int32_t index, float duration, FlashType type);
  void stopCellFlash(int32_t index);  // once it is back where it began; the value may be another by then

  void onStep() override {
    if (nval != pnval) setValue(nval);
  }

 private:
  using Stop = std::shared_ptr<bool>;
  Task flash(size_t place, Stop stop, float duration, FlashType type);
  const std::string& lookOf(size_t place) const;

  int32_t pnval = -1;
  std::map<int32_t, Stop> allFC;
};
