// Two shares as a ring, which the template `ui/Pie` paints: here its material is told where the first one
// ends.
#pragma once

#include "core/prelude.h"

#include <vector>

class ShaderPieChart : public Component {
 public:
  void DrawPieChart(const std::vector<float>& values);
  void TweenMoveTo(float time, std::vector<float> values);

 private:
  std::vector<float> nValue;
};
