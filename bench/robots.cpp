// Sixteen merged robots in motion, beside the bare arithmetic that moves as many joints and points.
#include "battle/units/Unit.h"
#include "battle/view/models/ModelCombiner.h"
#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"
#include "engine/view/SkinView.h"
#include "robots/models/HumanoidModel.h"

#include <benchmark/benchmark.h>

namespace {

// Robots builds sixteen humanoids from the same four part models, has ModelCombiner merge them and
// keeps their skin views. mergedRobots turns the skeletons and collects the surfaces to draw.
// bareArithmetic borrows only the mesh of the first robot and repeats the matrix products and
// weighted sums of skinning for as many robots, without the engine's own bookkeeping.
constexpr int count = 16;

class Robots {
 public:
  Robots() {
    Object::make("Units")->add<ModelCombiner>();
    for (int i = 0; i < count; ++i) {
      const auto model = HumanoidModel::Create(*ModelCombiner::unitRoot(), "robot", false);
      // Parts count from 1 but the array from 0: part 3 takes parts[2], the arms.
      for (int32_t part = 1; part <= 4; ++part)
        model->UpdateModel(engine_.templates.instantiate(parts[part - 1]), part, "");
      const auto unit = model->object().add<Unit>();
      unit->unitModel = model;
      units_.push_back(unit);
    }
    ModelCombiner::Combine(units_);
    // Looked up after Combine, so that they are the views of the merged robots.
    for (const auto& unit : units_) views.push_back(unit->object().component<engine::SkinView>());
  }
  void turn(float degrees) {
    for (const auto& unit : units_) unit->object().find("BoneRoot/Bip01")->setLocalAngles({0, degrees, 0});
  }

  std::vector<Ref<engine::SkinView>> views;

 private:
  static constexpr const char* parts[] = {"FBX/RobotPart/kestrel_body_lp", "FBX/RobotPart/behemoth_legs_lp",
                                          "FBX/RobotPart/manta_arms_lp", "FBX/RobotPart/harrier_backpack_lp"};
  engine::Engine engine_{CONTENT_DIR};
  std::vector<Ref<Unit>> units_;
};

void mergedRobots(benchmark::State& state) {
  Robots robots;
  std::vector<engine::Surface> surfaces;
  float turned = 0;
  for (auto _ : state) {
    // The angle grows with each pass, so the robots are posed anew each time.
    robots.turn(turned += 3);
    surfaces.clear();
    for (const auto& view : robots.views) view->collect(surfaces);
    benchmark::DoNotOptimize(surfaces.data());
  }
  // The list is cleared at the start of each pass, so it now holds the surfaces of the last one
  // alone: the count is per frame, for all robots.
  state.counters["draw calls"] = static_cast<double>(surfaces.size());
}
BENCHMARK(mergedRobots)->Unit(benchmark::kMicrosecond);

void bareArithmetic(benchmark::State& state) {
  const Robots robots;
  // One mesh can stand for all, since the robots are built from the same parts.
  const engine::Mesh& mesh = *robots.views[0]->mesh;
  std::vector<engine::Mat4> places(mesh.bones().size());
  std::vector<engine::Vec3> points(mesh.points().size());
  engine::Mat4 turn(1);
  turn[3] = {0.1f, 0.2f, 0.3f, 1};
  for (auto _ : state)
    for (int robot = 0; robot < count; ++robot) {
      engine::Mat4 world(1);
      for (size_t i = 0; i < places.size(); ++i) {
        // Each joint is treated as the child of the one before, which costs one product per bone,
        // and the bind pose takes a second.
        world = turn * world;
        places[i] = world * mesh.bones()[i].bindPose;
      }
      for (size_t i = 0; i < points.size(); ++i) {
        const engine::Weights& weights = mesh.weights()[i];
        engine::Vec4 sum(0);
        // A point follows up to four bones. Those with a weight of 0 are skipped, so the work
        // depends on the weights of the real mesh.
        for (size_t k = 0; k < 4; ++k)
          if (weights.parts[k] != 0)
            sum += places[weights.bones[k]] * engine::Vec4(mesh.points()[i], 1) * weights.parts[k];
        points[i] = sum;
      }
      benchmark::DoNotOptimize(points.data());
    }
}
BENCHMARK(bareArithmetic)->Unit(benchmark::kMicrosecond);

}  // namespace
