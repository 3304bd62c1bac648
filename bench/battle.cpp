// What a battle costs: a map of 400 tiles with its highlights, robots that bones move, rays that lay the
// tiles on the ground. Its pictures are drawn by the processor, as on machines without a graphics card.
#include "assets/effects/EffectManager.h"
#include "battle/flow/MapDefine.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/hud/UnitHPBar.h"
#include "battle/view/hud/UnitHPBarManager.h"
#include "battle/view/hud/UnitInfoPanel.h"
#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/math/Random.h"
#include "engine/math/angles.h"
#include "engine/view/Camera.h"
#include "engine/view/Collider.h"
#include "engine/view/MeshView.h"
#include "engine/view/Screen.h"
#include "engine/view/SkinView.h"
#include "engine/view/Stage.h"
#include "ui/widgets/SlideSet.h"

#include <array>
#include <benchmark/benchmark.h>
#include <optional>

namespace engine {
namespace {

constexpr int side = 20;  // tiles
constexpr float frame = 1.0f / 60;

MaterialPtr look(const char* shader, Color color = {}) {
  auto material = std::make_shared<Material>();
  material->useShader(shader);
  material->color = color;
  return material;
}

Ref<Object> show(const char* name, MeshPtr mesh, MaterialPtr material, Object* parent = nullptr) {
  const Ref<Object> object = Object::make(name, parent);
  const auto view = object->add<MeshView>();
  view->mesh = std::move(mesh);
  view->materials = {std::move(material)};
  return object;
}

// Boxes one above the other, four corners to a side as hard edges need them, until there are enough.
MeshPtr tower(size_t triangles) {
  std::vector<Vec3> points;
  std::vector<Vec2> uvs;
  std::vector<uint32_t> corners;
  const MeshPtr box = Mesh::box({0.4f, 0.1f, 0.4f});
  for (size_t i = 0; corners.size() < triangles * 3; ++i) {
    const auto first = static_cast<uint32_t>(points.size());
    for (const Vec3& point : box->points())
      points.push_back(point + Vec3(0, 1.4f * static_cast<float>(i * 12) / static_cast<float>(triangles), 0));
    uvs.insert(uvs.end(), box->uvs().begin(), box->uvs().end());
    for (const uint32_t corner : box->triangles()) corners.push_back(first + corner);
  }
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints(std::move(points));
  mesh->setUvs(std::move(uvs));
  mesh->setTriangles(std::move(corners));
  return mesh;
}

// Rough ground with so many corners on each side.
MeshPtr field(uint32_t corners, float step) {
  std::vector<Vec3> points;
  std::vector<Vec2> uvs;
  std::vector<uint32_t> triangles;
  Random random(1);
  for (uint32_t i = 0; i < corners * corners; ++i) {
    points.push_back(Vec3(i % corners, -random.range(0.0f, 0.5f), i / corners) * step);
    uvs.emplace_back(points.back().x, points.back().z);
  }
  for (uint32_t i = 0; i < corners * (corners - 1); ++i)
    if (i % corners != corners - 1)
      for (const uint32_t corner : {0u, corners, corners + 1, 0u, corners + 1, 1u})
        triangles.push_back(i + corner);
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints(std::move(points));
  mesh->setUvs(std::move(uvs));
  mesh->setTriangles(std::move(triangles));
  return mesh;
}

// Seen by the battle camera, from where it starts.
struct Battle {
  Engine engine{CONTENT_DIR};
  Ref<Camera> camera = Object::make("Camera")->add<Camera>();

  Battle() {
    module<Stage>();
    camera->fieldOfView = 20;
    camera->object().setRotation(fromAngles({50, 45, 0}));
    camera->object().setPosition(Vec3(9.5f, 0, 9.5f) - camera->object().forward() * 22.6f);
  }

  void addTiles() {
    const auto ground = look("Unlit/Texture", {0.5f, 0.6f, 0.7f, 1});
    for (int i = 0; i < side * side; ++i)
      show("Tile", Mesh::box({0.98f, 0.4f, 0.98f}), ground)->setPosition({i % side, -0.2f, i / side});
  }
  void addHighlights() {
    const auto mark = look("Unlit/Transparent", {0.4f, 0.8f, 1, 0.42f});
    const MeshPtr lit = Mesh::quad({0.92f, 0.92f});
    for (int i = 0; i < side * side; i += 3) {
      const Ref<Object> highlight = show("Highlight", lit, mark);
      highlight->setPosition({i % side, 0.01f, i / side});
      highlight->setLocalAngles({90, 0, 0});
    }
  }
};

// Three robots of six meshes each, which never stand still.
void trialMap(benchmark::State& state) {
  Battle battle;
  battle.addTiles();
  battle.addHighlights();
  std::vector<Ref<Object>> robots;
  const MeshPtr limb = tower(160);
  for (int i = 0; i < 3; ++i) {
    robots.push_back(Object::make("Robot"));
    robots.back()->setPosition({i * 4 + 5, 0, 9});
    for (int k = 0; k < 6; ++k) show("Limb", limb, look("Unlit/Texture"), robots.back().get());
  }
  for (int i = 0; i < 2; ++i) battle.engine.step(frame);  // what stands still is joined in the second
  float time = 0;
  for (auto _ : state) {
    time += frame;
    for (const auto& robot : robots) robot->setLocalAngles({0, time * 90, 0});
    drawCount() = {};
    battle.engine.step(frame);
    state.counters["draw calls"] = drawCount().calls;
  }
  if (drawCount().calls > 30) state.SkipWithError("more than 30 draw calls");
}
BENCHMARK(trialMap)->Unit(benchmark::kMicrosecond);

// Each tile takes its four corners from the ground, a mesh of 20,000 triangles.
void layingTheTiles(benchmark::State& state) {
  Battle battle;
  const MeshPtr ground = field(101, 0.2f);
  for (auto _ : state) {
    const auto mesh = std::make_shared<Mesh>(*ground);
    const auto collider = Object::make("Ground")->add<MeshCollider>();
    collider->mesh = mesh;
    collider->object().setPosition({-0.5f, 0, -0.5f});
    size_t hits = 0;
    for (int i = 0; i < side * side * 4; ++i) {
      const Vec3 corner(i / 4 % side + (i & 1 ? 0.49f : -0.49f), 50, i / 4 / side + (i & 2 ? 0.49f : -0.49f));
      hits += castRay({corner, {0, -1, 0}}).size();
    }
    if (hits != side * side * 4) {
      state.SkipWithError("a tile hangs in the air");
      break;
    }
    collider->object().destroyNow();
  }
}
BENCHMARK(layingTheTiles)->Unit(benchmark::kMillisecond);

// Sixteen robots as battles merge them: 1,000 triangles each, four parts that list all 26 bones, one mesh.
class Robots {
 public:
  static constexpr int count = 16, bones = 26, parts = 4;
  std::vector<Ref<Object>> robots;
  MeshPtr mesh = tower(1000);

  Robots() {
    addBones();
    for (int i = 0; i < count; ++i) {
      const Ref<Object> robot = robots.emplace_back(Object::make("Robot"));
      robot->setPosition({i % 4 * 4 + 3, 0, i / 4 * 4 + 3});
      Object* at = robot.get();
      for (int bone = 0; bone < bones; ++bone) {  // four limbs
        if (bone % 7 == 0) at = robot.get();
        at = Object::make("Bone" + std::to_string(bone), at).get();
        at->setLocalPosition({0, 0.05f, 0});
      }
      const auto view = robot->add<SkinView>();
      view->mesh = std::make_shared<Mesh>(*mesh);
      view->materials = {look("Unlit/Texture")};
      view->findBones(*robot);
    }
    Clip clip;
    std::string path;
    for (int bone = 0; bone < bones; ++bone) {
      path = (bone % 7 ? path + "/" : "") + "Bone" + std::to_string(bone);
      clip.tracks.push_back(
          {path, Clip::Track::What::angles, {{0, 0, 0, 0}, {0.5f, 20, 0, 5}, {1, 0, 0, 0}}});
    }
    const auto dance = std::make_shared<const Clip>(std::move(clip));
    for (const auto& robot : robots) {
      const auto animator = robot->add<Animator>();
      animator->setClip("Dance", dance, true);
      animator->play("Dance");
    }
  }

 private:
  void addBones() {
    std::vector<Bone> all;
    for (int i = 0; i < parts * bones; ++i) all.push_back({"Bone" + std::to_string(i % bones), Mat4(1)});
    std::vector<Weights> weights;
    for (size_t i = 0; i < mesh->points().size(); ++i) {
      const auto bone = static_cast<uint16_t>(i / 24 % all.size()), next = static_cast<uint16_t>(bone / 2);
      weights.push_back(i % 4 ? Weights{{bone}, {1}} : Weights{{bone, next}, {0.7f, 0.3f}});
    }
    mesh->setBones(std::move(all));
    mesh->setWeights(std::move(weights));
  }
};

void sixteenRobotsInMotion(benchmark::State& state) {
  Battle battle;
  Robots robots;
  for (auto _ : state) {
    drawCount() = {};
    battle.engine.step(frame);
    state.counters["draw calls"] = drawCount().calls;
  }
}
BENCHMARK(sixteenRobotsInMotion)->Unit(benchmark::kMicrosecond);

// What the robots above cannot do without: two products for each bone, then each point by the bones that
// carry it. Moving them may cost half as much again.
void bareArithmeticOfSixteenRobots(benchmark::State& state) {
  Battle battle;
  Robots robots;
  const Mesh& mesh = *robots.mesh;
  std::vector<Mat4> places(mesh.bones().size());
  std::vector<Vec3> points(mesh.points().size());
  Mat4 turn = glm::mat4_cast(fromAngles({1, 2, 3}));
  for (auto _ : state)
    for (int robot = 0; robot < Robots::count; ++robot) {
      Mat4 world(1);
      for (size_t i = 0; i < places.size(); ++i)
        places[i] = (world = world * turn) * mesh.bones()[i].bindPose;
      for (size_t i = 0; i < points.size(); ++i) {
        const Weights& weights = mesh.weights()[i];
        const Vec4 point(mesh.points()[i], 1);
        Vec4 sum(0);
        for (size_t k = 0; k < 4; ++k) sum += places[weights.bones[k]] * point * weights.parts[k];
        points[i] = sum;
      }
      benchmark::DoNotOptimize(points.data());
    }
}
BENCHMARK(bareArithmeticOfSixteenRobots)->Unit(benchmark::kMicrosecond);

// All that a player sees of a fight: the panels, a bar for each robot, the mask that darkens the map, and
// eight effects, which begin anew when they have ended.
class FightView {
 public:
  explicit FightView(Battle& battle) {
    const auto scene = battle.engine.scenes.load("BattleCommonScene", Scenes::Mode::added);
    while (!scene.done()) battle.engine.step(frame);
    battle.camera->setEnabled(false);
    CameraControl& camera = *CameraControl::instance;
    camera.Init({.width = side, .height = side}, nullptr);
    camera.fightCam->setEnabled(true);
    camera.fightMaskGO->component<MeshView>()->opacity = 1;
    for (const auto& panel : battle.engine.world.findComponents<SlideSet>())
      if (panel->name() == "setUnitActive" || panel->name() == "setContent") panel->put(true);
    UnitInfoPanel::instance->Show();
    for (int i = 0; i < Robots::count; ++i) {
      const auto bar = UnitHPBar::Create(UnitHPBarManager::instance->object());
      bar->object().setLocalPosition({i % 4 * 200 - 300, i / 4 * 110 - 180, 0});
      bar->object().setActive(true);
    }
    for (const char* id : effects) EffectManager::instance->Prepare(id);
    for (int i = 0; i < 60; ++i) battle.engine.step(frame);  // the panels have come in
  }
  void playEffects() {
    for (size_t i = 0; i < shown.size(); ++i)
      if (!shown[i] || !shown[i]->isActive())
        shown[i] = EffectManager::Spawn(effects[i], {6 + i % 4 * 2, 1, 8 + i / 4 * 2}, {}, nullptr);
  }

 private:
  static constexpr std::array effects{"muzzle_gun", "shot_bullet", "hit_bullet",    "hit_blast",
                                      "hit_slash",  "hit_heal",    "muzzle_cannon", "muzzle_launch"};
  std::array<Ref<Object>, effects.size()> shown;
};

// A whole frame at the size of a telephone, of which 30 are to fit into a second: ground in large pieces, a
// highlight on every third tile, sixteen robots. The view of a fight may double that.
void battleWithoutGraphicsCard(benchmark::State& state) {
  Display display(Display::Kind::offscreen, 1136, 640);
  Battle battle;
  display.smoothEdges = state.range(0);
  module<Screen>().resize(1136, 640);
  module<Stage>().showOn(&display);
  std::optional<FightView> view;
  if (state.range(1)) view.emplace(battle);
  battle.addHighlights();
  const auto ground = look("Unlit/Texture", {0.4f, 0.5f, 0.5f, 1});
  for (int i = 0; i < 16; ++i)
    show("Ground", field(26, 5.0f / 25), ground)->setPosition({i % 4 * 5 - 0.5f, 0, i / 4 * 5 - 0.5f});
  Robots robots;
  constexpr int frames = 10;
  for (auto _ : state) {
    if (view) view->playEffects();
    for (int i = 0; i < frames; ++i) battle.engine.step(frame);
    benchmark::DoNotOptimize(display.read());  // waits for all of them
  }
  state.counters["frame"] =
      benchmark::Counter(frames, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
  state.counters["draw calls"] = drawCount().calls;
  state.counters["triangles"] = drawCount().triangles;
}
BENCHMARK(battleWithoutGraphicsCard)
    ->ArgsProduct({{1, 0}, {0, 1}})
    ->ArgNames({"smooth", "fight"})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}  // namespace
}  // namespace engine
