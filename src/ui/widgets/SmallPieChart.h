// A ring of slices, painted into a texture: white separators between them, a soft light along an edge of
// each, and colours of its own for slices without one.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"

#include <vector>

class SmallPieChart : public Component {
 public:
  enum class SoftDir : int32_t { CLOCK, ANTICLOCK, BOTH };

  Ref<engine::Picture> pieDraw;
  float dataDiffDegree = 2;                          // width of a separator
  float softGradiant = 15;                           // width of the light; 0: none
  float OuterRaduis = 90, InnerRaduis = 72;          // in pixels
  float LowQOuterRaduis = 90, LowQInnerRaduis = 72;  // while the values move
  SoftDir softGradiantDir = SoftDir::BOTH;
  std::vector<engine::Color> ncls;  // of the slices; grows as needed
  bool DebugDraw = false;           // shows itself off

  void DrawPieChart(const std::vector<float>& values, bool lowQ = false);
  void TweenMoveTo(float time, std::vector<float> values);
  static engine::Color findNextColor(const std::vector<engine::Color>& used);  // away from the hues in use

  void onFirstActive() override;
  void onStep() override;

 private:
  engine::Color colorAt(float degrees, const std::vector<float>& ends) const;

  std::vector<float> nValue;
  engine::TexturePtr preText;
  float ad = 0, bd = 1, ada = 0.01f, bda = -0.01f;
};
