/*
 * Passes the first slice's end, in degrees, to the ring's material, so {1, 3} sends 90. The values
 * drawn last are kept in `nValue`, from which the next step of a tween blends.
 */
#include "ui/widgets/ShaderPieChart.h"

#include "engine/draw/Material.h"
#include "engine/view/MeshView.h"
#include "ui/widgets/pieSlices.h"

COMPONENT(ShaderPieChart)

void ShaderPieChart::DrawPieChart(const std::vector<float>& values) {
  nValue = values;
  const auto view = component<engine::MeshView>();
  if (!values.empty() && !view->materials.empty())
    view->materials[0]->numbers["_D1P"] = pieSlices::ends(values)[0];
}

void ShaderPieChart::TweenMoveTo(float time, std::vector<float> values) {
  pieSlices::move(*this, time, [this, values = std::move(values)](float share) {
    DrawPieChart(pieSlices::blend(nValue, values, share));
  });
}
