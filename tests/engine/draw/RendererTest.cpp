/*
 * Draws small scenes into an offscreen picture of 64 by 64 and checks pixels, draw calls and
 * uploaded bytes. A test fills the surfaces through add, and center clears the picture, draws them
 * and reads the middle; other pixels and the counts can then be read from the same drawing. Tests
 * of joined surfaces also call beginFrame before each picture, as joining depends on what earlier
 * frames showed. The last tests look at the geometry of boxes and trails without drawing.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Target.h"
#include "engine/draw/lines.h"
#include "engine/draw/shaders.h"
#include "engine/math/angles.h"
#include "offscreen.h"

#include <set>

namespace engine {
namespace {

class RendererTest : public OffscreenTest {
 protected:
  Renderer renderer;
  // Surfaces hold bare addresses of materials, so each material is allocated by itself and stays
  // put when this vector grows.
  std::vector<std::unique_ptr<Material>> materials;
  std::vector<Surface> surfaces;
  MeshPtr square = Mesh::quad({40, 40});

  // Only the address of the mesh is kept, so the mesh must outlive the drawing. A larger z in the
  // position is farther from the camera.
  Material& add(Mesh& mesh, Color color, Vec3 at = Vec3(0), std::string_view shader = "Unlit/Texture") {
    Material& material = *materials.emplace_back(new Material);
    EXPECT_TRUE(material.useShader(shader));
    material.color = color;
    surfaces.push_back({&mesh, &material, translate(Mat4(1), at), 0});
    return material;
  }
  std::string center() {
    display.clear({0, 0, 0, 1});
    renderer.draw(view, surfaces);
    return pixel(32, 32);
  }
};

TEST_F(RendererTest, ShadersAreCompiledOnceAndBeforeTheyAreNeeded) {
  EXPECT_GT(warmUpShaders(), 0);
  EXPECT_EQ(warmUpShaders(), 0);
}

TEST_F(RendererTest, NearHidesFarInAnyOrder) {
  add(*square, red, {0, 0, 5});
  add(*square, green, {0, 0, 9});
  EXPECT_EQ("FF0000", center());
  std::swap(surfaces[0], surfaces[1]);
  EXPECT_EQ("FF0000", center());
}

TEST_F(RendererTest, DrawsWhatShowsThroughFromFarToNearAfterTheRest) {
  add(*square, {1, 1, 1, 0.4f}, {0, 0, 1}, "Unlit/Transparent");
  add(*square, {0, 0, 0, 0.4f}, {0, 0, 2}, "Unlit/Transparent");
  add(*square, red, {0, 0, 3});
  // Black at 0.4 over red leaves 0.6 red; white at 0.4 over that gives 0.6 * 0.6 + 0.4 = 0.76 red,
  // C2, and 0.4 of the others, 66. With white first it is red 0.6 and the others 0.24, hence
  // 993D3D below.
  EXPECT_EQ("C26666", center());
  materials[0]->queue = 2600;  // an earlier queue comes first, however near
  EXPECT_EQ("993D3D", center());
}

TEST_F(RendererTest, APieShowsTheShareOfItsFirstSlice) {
  Image halves(2, 1, red);
  halves.set(1, 0, green);
  Material& pie = add(*square, {1, 1, 1, 1}, Vec3(0), "UI/Pie");
  pie.texture = Texture::make(halves);
  // Without this the two texels would blend where they meet, and the slices would not have pure
  // colours.
  pie.texture->setFilter(Texture::Filter::nearest);
  // The quarters are read clockwise from the upper right, the way the slice grows: 90 degrees fill
  // the first of them, 270 the first three.
  const auto shown = [&] {
    center();
    return pixel(40, 40) + " " + pixel(40, 24) + " " + pixel(24, 24) + " " + pixel(24, 40);
  };
  EXPECT_EQ("00FF00 00FF00 00FF00 00FF00", shown());
  pie.numbers["_D1P"] = 90;
  EXPECT_EQ("FF0000 00FF00 00FF00 00FF00", shown());
  pie.numbers["_D1P"] = 270;
  EXPECT_EQ("FF0000 FF0000 FF0000 00FF00", shown());
  pie.numbers["_D1P"] = 360;
  EXPECT_EQ("FF0000 FF0000 FF0000 FF0000", shown());
}

TEST_F(RendererTest, SeesOnlyFrontsOfItsLayersInsideThePicture) {
  add(*square, red);
  surfaces[0].layer = 5;
  EXPECT_EQ("FF0000", center());
  view.layers = ~(1u << 5);
  EXPECT_EQ("000000", center());
  view.layers = ~0u;

  const Mat4 turned = glm::mat4_cast(fromAngles({0, 180, 0}));
  surfaces[0].transform = turned;
  EXPECT_EQ("000000", center());
  // Mirroring reverses the winding of the triangles, so the choice of the front has to take the
  // transform into account.
  surfaces[0].transform = scale(turned, Vec3(-1, 1, 1));  // mirrored, still seen from behind
  EXPECT_EQ("000000", center());
  materials[0]->cull = Material::Cull::none;
  EXPECT_EQ("FF0000", center());

  // The picture ends at 32. At 100 the square begins at 80 and costs no draw call; at 51 it begins
  // at 31 and still shows one column.
  surfaces[0].transform = translate(Mat4(1), Vec3(100, 0, 0));
  center();
  EXPECT_EQ(0, drawCount().calls);
  surfaces[0].transform = translate(Mat4(1), Vec3(51, 0, 0));  // its edge is still seen
  center();
  EXPECT_EQ(1, drawCount().calls);
}

TEST_F(RendererTest, ShowsTexturesWithOffsetVertexColorsAndCutoff) {
  Image image(2, 1, red);
  image.set(1, 0, {0, 1, 0, 0.3f});
  const TexturePtr texture = Texture::make(image);
  texture->setFilter(Texture::Filter::nearest);
  texture->setWrap(Texture::Wrap::repeat);
  // With 42 units from -20 to 22, the middle pixel samples at 20.5 / 42, about 0.49, just inside
  // the red texel. An offset of 0.5 moves it into the green one, and an offset of 1 wraps round to
  // red.
  square->setPoints({{-20, -20, 0}, {-20, 20, 0}, {22, 20, 0}, {22, -20, 0}});
  Material& material = add(*square, {1, 1, 1, 1});
  material.texture = texture;
  EXPECT_EQ("FF0000", center());
  material.textureOffset.x = 0.5f;
  EXPECT_EQ("00FF00", center());
  material.cutoff = 0.5f;
  EXPECT_EQ("000000", center());
  material.textureOffset.x = 1;
  square->setColors(std::vector<Color>(4, {0.4f, 1, 1, 1}));
  EXPECT_EQ("660000", center());
}

TEST_F(RendererTest, LeavesOutBrokenMeshesAndUnknownShaders) {
  Material& material = add(*square, red);
  // Index 9 lies beyond the four points, so the mesh must be left out before its triangles are
  // used.
  square->setTriangles({0, 1, 9});
  EXPECT_FALSE(square->isWhole());
  EXPECT_EQ("000000", center());
  square->setTriangles({0, 1, 2, 0, 2, 3});
  EXPECT_EQ("FF0000", center());
  // A failed change of shader does not leave the previous one in use: the material draws nothing
  // afterwards.
  EXPECT_FALSE(material.useShader("No such thing"));
  EXPECT_EQ("000000", center());
}

TEST_F(RendererTest, WhatStandsStillGoesOutTogether) {
  const MeshPtr tile = Mesh::quad({4, 4});
  Material& ground = add(*tile, green);
  // Only the material is wanted from add; it lives on in materials while its surface makes way for
  // the tiles.
  surfaces.clear();
  for (int i = 0; i < 64; ++i) {
    // Tiles of 4 stand 8 apart, so tile 0 covers pixels 2 to 5 and gaps stay black. Those with
    // even i are mirrored, which joining must not turn inside out.
    const Vec3 at(i % 8 * 8 - 28, i / 8 * 8 - 28, 5);
    const Mat4 turned = i % 2 ? translate(Mat4(1), at) : scale(translate(Mat4(1), at), Vec3(-1, 1, 1));
    surfaces.push_back({tile.get(), &ground, turned, 0});
  }
  Mesh robot(*Mesh::quad({8, 8}));
  add(robot, red, {0, 0, 1});
  const auto frame = [&] {
    renderer.beginFrame();
    center();
    return drawCount().calls;
  };
  EXPECT_EQ(65, frame());
  EXPECT_EQ("00FF00", pixel(4, 4));
  const Image before = display.read();
  EXPECT_EQ(2, frame());  // the robot joins nobody, as nothing else looks like it
  EXPECT_EQ(before.pixels, display.read().pixels);
  // Counts belong to the latest picture. The frame that joined the tiles had to send their common
  // geometry; the next one reuses it and sends nothing.
  const size_t sent = drawCount().uploadedBytes;
  EXPECT_EQ(2, frame());
  EXPECT_GT(sent, 0u);
  EXPECT_EQ(0u, drawCount().uploadedBytes);

  const Mat4 home = surfaces[0].transform;
  surfaces[0].transform =
      translate(Mat4(1), Vec3(0, 0, 0.5f));  // steps aside: alone, and gone from its place
  // The calls are the remaining tiles together, the robot, and the moved tile, which at z 0.5 is
  // now in front of the robot.
  EXPECT_EQ(3, frame());
  EXPECT_EQ("00FF00", pixel(32, 32));
  EXPECT_EQ("000000", pixel(4, 4));
  EXPECT_EQ("00FF00", pixel(12, 4));
  surfaces[0].transform = home;
  tile->setColors(std::vector<Color>(4, {0, 0.4f, 0, 1}));
  // New colours make the joined geometry stale, so the tiles are drawn one by one again until they
  // have stood still anew.
  EXPECT_EQ(65, frame());
  EXPECT_EQ("006600", pixel(4, 4));
  for (int i = 0; i < 300; ++i) frame();  // what has gone is forgotten
  EXPECT_EQ(2, frame());
  EXPECT_EQ("006600", pixel(4, 4));
  EXPECT_EQ(130, drawCount().triangles);
  view.view = translate(Mat4(1), Vec3(32, 0, 0));  // half of them are out of sight
  frame();
  // Moved by 32, four of the eight columns stay in sight: 32 tiles with 64 triangles, and 2 of the
  // robot, half of which still shows. Joined tiles are thus still left out singly.
  EXPECT_EQ(66, drawCount().triangles);
}

TEST_F(RendererTest, JoinedSurfacesStillShowThroughFromFarToNear) {
  Material& glass = add(*square, {1, 0, 0, 0.4f}, {0, 0, 1}, "Unlit/Transparent");
  add(*square, {0, 1, 0, 0.4f}, {0, 0, 2}, "Unlit/Transparent");
  surfaces.push_back(surfaces[0]);
  surfaces.back().transform = translate(Mat4(1), Vec3(0, 0, 3));
  ASSERT_EQ(&glass, surfaces.back().material);
  const std::string before = center();
  for (int i = 0; i < 3; ++i) {
    renderer.beginFrame();
    EXPECT_EQ(before, center());
  }
  // The first and the last share mesh and material, but the other one lies between them in depth.
  // Joining them would break the order, so three calls remain.
  EXPECT_EQ(3, drawCount().calls);
}

TEST_F(RendererTest, APictureKeepsWhatIsClear) {
  add(*square, {1, 0.6f, 0, 0.4f}, Vec3(0), "Unlit/Transparent");
  display.clear({0, 0, 0, 0});
  renderer.draw(view, surfaces);
  const Image image = display.read();
  EXPECT_EQ(0, image.at(2, 2).a);
  const Color color = image.at(32, 32);
  EXPECT_NEAR(0.4f, color.a, 0.01f);
  // Ordinary blending onto clear black would leave red at 0.4. The colour has to come back
  // undarkened, with the transparency in alpha alone.
  EXPECT_NEAR(1, color.r, 0.01f);
  EXPECT_NEAR(0.6f, color.g, 0.01f);
}

TEST_F(RendererTest, EdgesAreSmoothWhereTheyShallBe) {
  add(*square, red);
  // Turned by 30 degrees, the edges cut through pixels; upright ones would show two shades even
  // when smoothed.
  surfaces[0].transform = glm::mat4_cast(fromAngles({0, 0, 30}));
  const auto shades = [&] {
    center();
    std::set<std::string> found;
    for (int x = 0; x < side; ++x) found.insert(pixel(x, 32));
    for (int y = 0; y < side; ++y) found.insert(pixel(24, y));
    return found.size();
  };
  EXPECT_GT(shades(), 2u);
  display.smoothEdges = false;
  EXPECT_EQ(2u, shades());
}

TEST_F(RendererTest, LinesTurnTheirFlatSideToTheCamera) {
  Mesh line;
  const LinePoint points[] = {{{-30, 0, 0}, 8, red}, {{30, 0, 0}, 8, red}};
  setLine(line, points);
  add(line, {1, 1, 1, 1});
  const auto height = [&] {
    center();
    const Image image = display.read();
    int rows = 0;
    for (int y = 0; y < side; ++y) rows += image.at(32, y).r > 0.6f;
    return rows;
  };
  EXPECT_EQ(8, height());
  // The mesh is not set again for the new view, so its width must be turned to the camera while
  // drawing.
  view.view = viewFrom({0, 20, 0}, fromAngles({90, 0, 0}));
  EXPECT_EQ(8, height());
  view.projection = perspective(90, 1, 0.1f, 100);  // 20 away, 40 units fill the 64 pixels
  EXPECT_NEAR(8 * 64 / 40, height(), 1);
}

TEST_F(RendererTest, WhatIsDrawnOnATargetCanBeShown) {
  Target target;
  const Quad picture = makeQuad({-32, -32, 64, 64}, {0, 0, 1, 1});
  Canvas canvas;
  // The texture is taken before anything is shown on the target and must stay valid when the size
  // changes.
  canvas.add({target.texture()}, {&picture, 1});
  add(*square, {1, 1, 1, 0.5f}, Vec3(-20, 0, 0), "Unlit/Transparent");
  View half = view;
  half.viewport = {0, 0, 32, 32};
  for (const int size : {32, 16}) {  // a target takes any size
    half.viewport.width = half.viewport.height = static_cast<float>(size);
    display.clear(red);
    target.show(size, size, [&] { renderer.draw(half, surfaces); });
    canvas.draw(view);
    // The square reaches from -40 to 0, so it covers the left half: white at 0.5 over red is
    // FF8080. The right half stays red only if the target starts out clear.
    EXPECT_EQ("FF8080", pixel(16, 32));
    EXPECT_EQ("FF0000", pixel(48, 32));
  }
}

TEST_F(RendererTest, ClearsOnlyItsViewport) {
  display.clear(red);
  view.viewport = {0, 0, 32, 64};
  view.clearsColor = true;
  view.background = green;
  renderer.draw(view, {});
  EXPECT_EQ("00FF00", pixel(31, 63));
  EXPECT_EQ("FF0000", pixel(32, 63));
}

TEST(Mesh, BoxLooksOutwards) {
  const MeshPtr box = Mesh::box({2, 4, 6});
  EXPECT_EQ(Vec3(2, 4, 6), box->bounds().size);
  for (size_t i = 0; i < box->points().size(); ++i)
    EXPECT_GT(dot(box->points()[i], box->normals()[i]), 0) << i;
}

TEST(Trail, ForgetsWhatIsOld) {
  Trail trail;
  trail.seconds = 1;
  trail.minStep = 0.5f;
  Mesh mesh;
  for (int i = 0; i <= 40; ++i) trail.move({static_cast<float>(i) * 0.1f, 0, 0}, 0.1f);
  trail.draw(mesh);
  const Box box = mesh.bounds();
  // The point moves 0.1 every 0.1 seconds, so the last second reaches from 3 to 4. The tolerance
  // allows for one step of 0.5 and one move more.
  EXPECT_NEAR(4, box.center.x + box.size.x / 2, 0.6f);
  EXPECT_NEAR(3, box.center.x - box.size.x / 2, 0.6f);
  EXPECT_LT(mesh.points().size(), 12u);
  // Time passes at rest too: after two seconds in one place the old stretch has to be gone.
  for (int i = 0; i < 20; ++i) trail.move({4, 0, 0}, 0.1f);
  trail.draw(mesh);
  EXPECT_LT(mesh.bounds().size.x, 0.6f);
}

}  // namespace
}  // namespace engine
