/*
 * Skins a small arm on a few objects and compares its points in world space after bones turn,
 * vanish or are mirrored. A point follows the objects that findBones pairs with the mesh's bone
 * names; where a bone has no object, the view's own stands in. The same mesh also goes through
 * encodeMesh into a file, from which a template is assembled, and back through decodeMesh after
 * damage was done to it.
 */
#include "engine/math/angles.h"
#include "engine/system/files.h"
#include "engine/view/MeshView.h"
#include "engine/view/SkinView.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

constexpr float near = 1e-5f;

// An arm with its elbow at height 1: one point at the shoulder, one in the elbow's bend, one at the hand, one
// that hangs on a bone which no skeleton has.
class Skin : public EngineTest {
 protected:
  MeshPtr mesh = std::make_shared<Mesh>();
  Ref<Object> robot = Object::make("Robot"), upper = Object::make("Upper", robot.get()),
              lower = Object::make("Lower", upper.get()), body = Object::make("Body", robot.get());

  Skin() {
    // Brings a point into the elbow's space: the hand at height 2 stands at height 1 there, so
    // that a turn of Lower swings it about the elbow.
    const Mat4 toElbow = translate(Mat4(1), Vec3(0, -1, 0));
    mesh->setPoints({{0, 0, 0}, {0, 1, 1}, {0, 2, 0}, {0, 3, 0}});
    mesh->setBones({{"Upper", Mat4(1)}, {"Lower", toElbow}, {"Tail", toElbow}});
    mesh->setWeights({{{0}, {1}}, {{0, 1}, {0.5f, 0.5f}}, {{1}, {1}}, {{2}, {1}}});
    // The second list holds where each part ends among the corners: part 0 takes corners 0 to 2,
    // part 1 takes 3 to 5.
    mesh->setTriangles({0, 1, 2, 1, 2, 3}, {3, 6});
    mesh->materials = {std::make_shared<Material>(), std::make_shared<Material>()};
    mesh->materials[1]->useShader("Unlit/Transparent");
    mesh->materials[1]->queue = 2600;
    mesh->materials[1]->color = {1, 0.5f, 0, 1};
    lower->setLocalPosition({0, 1, 0});
  }

  static std::vector<Vec3> shown(SurfaceView& view) {
    std::vector<Surface> surfaces;
    view.collect(surfaces);
    std::vector<Vec3> points;
    // The surface's own transform belongs to the result, so a view may skin in whatever space it
    // likes.
    for (const Vec3& point : surfaces.at(0).mesh->points())
      points.emplace_back(surfaces[0].transform * Vec4(point, 1));
    return points;
  }
  static void expectPoints(std::vector<Vec3> expected, const std::vector<Vec3>& points) {
    ASSERT_EQ(expected.size(), points.size());
    for (size_t i = 0; i < points.size(); ++i) EXPECT_LT(distance(expected[i], points[i]), near) << i;
  }
};

TEST_F(Skin, PointsFollowTheirBonesAndRestWithoutOne) {
  auto view = body->add<SkinView>();
  view->mesh = mesh;
  view->materials = mesh->materials;
  view->findBones(*robot);
  expectPoints({{0, 0, 0}, {0, 1, 1}, {0, 2, 0}, {0, 3, 0}}, shown(*view));
  lower->setLocalRotation(fromAngles({90, 0, 0}));  // up turns forward, forward down
  // The hand is (0, 1, 0) from the elbow, which turns into (0, 0, 1) and lands at (0, 1, 1). The
  // bend is half (0, 1, 1) from Upper and half (0, 0, 0) from Lower.
  expectPoints({{0, 0, 0}, {0, 0.5f, 0.5f}, {0, 1, 1}, {0, 3, 0}}, shown(*view));
  body->setLocalPosition({5, 0, 0});  // only what rests hangs on the view's own object
  expectPoints({{0, 0, 0}, {0, 0.5f, 0.5f}, {0, 1, 1}, {5, 3, 0}}, shown(*view));
  lower->destroyNow();
  // Lower's share now rests with the body at x = 5: the bend lands halfway between 0 and 5, the
  // hand goes there whole.
  expectPoints({{0, 0, 0}, {2.5f, 1, 1}, {5, 2, 0}, {5, 3, 0}}, shown(*view));
  mesh->setPoints({{1, 0, 0}, {0, 1, 1}, {0, 2, 0}, {0, 3, 0}});  // as whoever shares the mesh may do
  EXPECT_EQ(Vec3(1, 0, 0), shown(*view)[0]);
  robot->setLocalScale({-1, 1, 1});
  expectPoints({{-1, 0, 0}, {-2.5f, 1, 1}, {-5, 2, 0}, {-5, 3, 0}}, shown(*view));
}

TEST_F(Skin, ATemplateNamesAMeshFileAndNeedsNoMore) {
  const std::string folder = testing::TempDir() + "meshes-of-a-test";
  ASSERT_FALSE(writeFile(folder + "/meshes/parts/arm.mesh", encodeMesh(*mesh)));
  engine.resources.addFolder(folder);
  const Ref<Object> model = engine.templates.assemble(Json::parse(R"({
      "name": "Model", "children": [
        {"name": "Arm", "components": [{"is": "SkinView", "mesh": "parts/arm"}, {"is": "MeshView", "mesh": "parts/arm"}]},
        {"name": "Upper", "children": [{"name": "Lower", "position": [0, 1, 0]}]}]})"));
  const auto view = model->componentInChildren<SkinView>();
  ASSERT_EQ(3u, view->bones.size());
  EXPECT_EQ("Lower", view->bones[1]->name());
  // No object is called Tail, so its place stays empty and the indices still match the mesh's
  // bones.
  EXPECT_FALSE(view->bones[2]);
  EXPECT_EQ(view->mesh, view->component<MeshView>()->mesh);
  EXPECT_EQ("parts/arm", view->mesh->name);

  std::vector<Surface> surfaces;
  view->collect(surfaces);
  ASSERT_EQ(2u, surfaces.size());  // one for each part, with its own material
  EXPECT_EQ(2600, surfaces[1].material->queue);
  EXPECT_EQ(Blend::alpha, surfaces[1].material->blend);
  EXPECT_EQ((Color{1, 0.5f, 0, 1}), surfaces[1].material->color);
  EXPECT_EQ(1u, surfaces[1].part);
  EXPECT_EQ(mesh->weights(), view->mesh->weights());
  EXPECT_EQ(mesh->triangles(), view->mesh->triangles());

  const Ref<Object> twin = model->clone();
  EXPECT_EQ("Upper", twin->componentInChildren<SkinView>()->bones[0]->name());
  // A clone that kept its model's bones would follow the wrong body.
  EXPECT_TRUE(twin->componentInChildren<SkinView>()->bones[0]->isWithin(*twin));
}

TEST_F(Skin, BrokenMeshFilesAreRefused) {
  const std::string file = encodeMesh(*mesh);
  for (size_t size = 0; size < file.size(); size += 7)
    EXPECT_ANY_THROW(decodeMesh(std::string_view(file).substr(0, size))) << size;
  // Only bones 0 to 2 exist.
  mesh->setWeights({{{9}, {1}}});
  EXPECT_ANY_THROW(decodeMesh(encodeMesh(*mesh)));
  mesh->setWeights({});
  EXPECT_NO_THROW(decodeMesh(encodeMesh(*mesh)));
  // Part ends have to rise.
  mesh->setTriangles({0, 1, 2, 1, 2, 3}, {6, 3});
  EXPECT_ANY_THROW(decodeMesh(encodeMesh(*mesh)));
  EXPECT_EQ(nullptr, loadMesh("../outside"));
}

}  // namespace
}  // namespace engine
