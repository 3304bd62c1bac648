/*
 * Builds components from a JSON template and samples their curves and gradients between, at and
 * beyond the keys.
 */
#include "engine/math/Curve.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

struct Glow : Component {
  Curve strength{{0, 0}, {0.5f, 1}, {1, 0}};
  Gradient color;
};
COMPONENT(Glow, strength, color)

TEST_F(EngineTest, CurvesAndGradientsComeFromTemplates) {
  const auto made = engine.templates.assemble(Json::parse(
      R"({"components": [{"is": "Glow", "color": [[0.2, "FF0000"], [0.6, [0, 0, 1, 0]]]}, {"is": "Glow", "strength": [[0, 2], [0.5, 2], [0.5, 4]]}]})"));
  const auto glows = made->components<Glow>();
  const Glow &first = *glows[0], &second = *glows[1];
  // The template names no strength here, so the component's own curve holds: halfway up to the key
  // at 0.5.
  EXPECT_FLOAT_EQ(first.strength.at(0.25f), 0.5f);
  EXPECT_EQ(first.color.at(0), (Color{1, 0, 0, 1}));
  EXPECT_NEAR(first.color.at(0.4f).a, 0.5f, 1e-5f);
  EXPECT_EQ(first.color.at(2), (Color{0, 0, 1, 0}));
  EXPECT_EQ(second.color.at(0.5f), Color());
  // Of two keys at one time the later holds from there on.
  EXPECT_FLOAT_EQ(second.strength.at(0.5f), 4);  // a step
  EXPECT_FLOAT_EQ(second.strength.at(0.49f), 2);
}

}  // namespace
}  // namespace engine
