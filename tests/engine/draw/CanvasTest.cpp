/*
 * Draws quads on an offscreen display and checks single pixels as well as how much was drawn and
 * uploaded. Quads are placed around the middle and pixels counted from the lower left corner, so
 * -32 to 32 covers pixels 0 to 63. A canvas keeps its quads from one draw to the next, which is
 * why tests can draw again after a small change and count what was sent.
 */
#include "engine/draw/Canvas.h"
#include "offscreen.h"

namespace engine {
namespace {

const Rect whole{0, 0, 1, 1};

class CanvasTest : public OffscreenTest {
 protected:
  Canvas canvas;

  void add(Rect place, Color color, const Paint& paint = {}) {
    const Quad quad = makeQuad(place, whole, color);
    canvas.add(paint, {&quad, 1});
  }
  void draw() {
    // Black beneath everything, so a pixel that no quad reached reads 000000.
    display.clear({0, 0, 0, 1});
    canvas.draw(view);
  }
};

TEST_F(CanvasTest, DrawsInOrderWithTexturesUpright) {
  Image image(2, 2, white);
  image.set(0, 0, red);
  image.set(0, 1, green);
  const TexturePtr texture = Texture::make(image);
  // Without mixing between texels, each of the four fills a clean 32 by 32 pixels: (4, 4) shows
  // texel (0, 0) and (4, 60) shows texel (0, 1).
  texture->setFilter(Texture::Filter::nearest);
  add({-32, -32, 64, 64}, white, {texture});
  add({-8, -8, 16, 16}, blue);
  draw();
  EXPECT_EQ("FF0000", pixel(4, 4));
  EXPECT_EQ("00FF00", pixel(4, 60));
  EXPECT_EQ("FFFFFF", pixel(60, 60));
  EXPECT_EQ("0000FF", pixel(32, 32));

  texture->change(Image(1, 1, blue), 0, 1);
  draw();
  EXPECT_EQ("0000FF", pixel(4, 60));
  EXPECT_EQ("FF0000", pixel(4, 4));
  // Only the one changed texel was sent, at four bytes.
  EXPECT_EQ(4u, drawCount().uploadedBytes);
}

TEST_F(CanvasTest, BlendsWithWhatIsBehind) {
  add({-32, -32, 64, 64}, {0.4f, 0.4f, 0.4f, 1});
  add({-32, -32, 16, 64}, {1, 0, 0, 0.5f}, {nullptr, Blend::alpha});
  add({-16, -32, 16, 64}, {1, 0, 0, 0.5f}, {nullptr, Blend::add});
  add({0, -32, 16, 64}, {1, 0.5f, 0, 1}, {nullptr, Blend::multiply});
  add({16, -32, 16, 64}, {1, 0, 0, 0.5f}, {nullptr, Blend::none});
  draw();
  // The grey behind is 0.4, or 66. Alpha gives 0.5 + 0.2 = 0.7 (B3) in red and 0.2 (33) elsewhere;
  // add gives 0.4 + 0.5 = 0.9 (E6); multiply gives 0.4, 0.2 and 0.
  EXPECT_EQ("B33333", pixel(8, 32));
  EXPECT_EQ("E66666", pixel(24, 32));
  EXPECT_EQ("663300", pixel(40, 32));
}

TEST_F(CanvasTest, ClipsWithSoftEdgesAndMovesAsAWhole) {
  add({-32, -32, 64, 64}, white);
  // Both clips apply together. The first leaves pixels 16 to 47, with hard sides and an edge of 8
  // pixels at the bottom: the centre of row 19 is 3.5 pixels in, and 3.5 / 8 is about 0.44.
  canvas.clips = {{{-16, -16, 32, 32}, {0, 8}}, {{-100, -16, 200, 200}}};
  draw();
  EXPECT_EQ("000000", pixel(15, 32));
  EXPECT_EQ("FFFFFF", pixel(16, 32));
  EXPECT_EQ("000000", pixel(32, 15));
  EXPECT_EQ("FFFFFF", pixel(32, 24));
  EXPECT_NEAR(0.44f, display.read().at(32, 19).r, 0.01f);

  canvas.transform = translate(Mat4(1), Vec3(16, 0, 0));  // the clip goes along
  canvas.alpha = 0.5f;
  draw();
  EXPECT_EQ("000000", pixel(31, 32));
  EXPECT_EQ("808080", pixel(32, 32));
  // Transform and alpha belong to the canvas as a whole, so changing them sends no quads again.
  EXPECT_EQ(0, drawCount().uploads);
}

TEST_F(CanvasTest, AMaskKeepsItsEdgesAndIsSolidBetweenThem) {
  Image shape(8, 8, white);
  shape.set(0, 0, {0, 0, 0, 0});  // its lower left corner is cut
  // Two of the shape's 8 texels are laid on two of the quad's 64 pixels at each side. The cut
  // corner thus stays one pixel wide, and only the middle is stretched.
  Mask mask{Texture::make(shape), whole, whole, Vec4(2 / 64.0f), Vec4(2 / 8.0f)};
  add({-32, -32, 64, 64}, white, {nullptr, Blend::alpha, mask});
  draw();
  EXPECT_EQ("000000", pixel(0, 0));
  EXPECT_EQ("FFFFFF", pixel(2, 2));
  EXPECT_EQ("FFFFFF", pixel(0, 8));
  EXPECT_EQ("FFFFFF", pixel(63, 0));

  canvas.clear();
  // Borders of one half leave no middle, so each texel now covers 8 pixels: (3, 3) lies in the cut
  // one, (12, 12) in the next.
  mask.border = Vec4(0.5f);  // stretched as a whole
  mask.placeBorder = Vec4(0.5f);
  add({-32, -32, 64, 64}, white, {nullptr, Blend::alpha, mask});
  draw();
  EXPECT_EQ("000000", pixel(3, 3));
  EXPECT_EQ("FFFFFF", pixel(12, 12));
}

TEST_F(CanvasTest, SendsOnlyWhatChangesAndDrawsNeighboursTogether) {
  const TexturePtr texture = Texture::make(Image(1, 1, white));
  // The paint changes once, at quad 500, so two calls are enough; each quad is two triangles.
  for (int i = 0; i < 1000; ++i) add({-32, -32, 4, 4}, red, {i < 500 ? texture : nullptr});
  draw();
  EXPECT_EQ(2, drawCount().calls);
  EXPECT_EQ(2000, drawCount().triangles);
  draw();
  EXPECT_EQ(0, drawCount().uploads);

  const Quad moved = makeQuad({20, 20, 4, 4}, whole, green);
  // Out of order on purpose: 2 to 3 and 700 to 702 are joined into two uploads, which together
  // carry just the five changed quads.
  for (const size_t place : {700, 3, 702, 2, 701}) canvas.change(place, {&moved, 1});
  draw();
  EXPECT_EQ(2, drawCount().uploads);
  EXPECT_EQ(5 * sizeof(Quad), drawCount().uploadedBytes);
  EXPECT_EQ("00FF00", pixel(54, 54));
  // The last quad is 999, so this is one past the end.
  EXPECT_THROW(canvas.change(1000, {&moved, 1}), std::out_of_range);

  canvas.clear();
  draw();
  EXPECT_EQ(0, drawCount().calls);
  EXPECT_EQ("000000", pixel(54, 54));
}

TEST_F(CanvasTest, KeepsToItsViewport) {
  view.viewport = {32, 0, 32, 32};
  add({-32, -32, 64, 64}, white);
  draw();
  EXPECT_EQ("FFFFFF", pixel(33, 31));
  EXPECT_EQ("000000", pixel(31, 31));
  EXPECT_EQ("000000", pixel(33, 32));
}

// Once the graphics card has its pixels, they come from the file again.
TEST_F(CanvasTest, APictureFromAFileStaysReadable) {
  const TexturePtr texture = Texture::decode(encodePng(Image(2, 2, green)));
  add({-32, -32, 64, 64}, white, {texture});
  // The second round draws after the picture has been read back, which must not disturb either.
  for (int i = 0; i < 2; ++i) {
    draw();
    EXPECT_EQ("00FF00", pixel(32, 32));
    EXPECT_EQ(green, texture->image().at(1, 1));
  }
  draw();
  // One texel changes while the pixels are on the graphics card; the other three must keep what
  // the file gave them.
  texture->change(Image(1, 1, white), 0, 0);
  EXPECT_EQ(green, texture->image().at(1, 1));
  EXPECT_EQ(white, texture->image().at(0, 0));
}

// Whether its pixels are here or on the graphics card when it is asked.
TEST_F(CanvasTest, WhoReadsAPictureElsewhereSeesNoLaterChange) {
  const TexturePtr texture = Texture::decode(encodePng(Image(2, 2, green)));
  const auto early = texture->imageElsewhere();
  add({-32, -32, 64, 64}, white, {texture});
  draw();
  const auto late = texture->imageElsewhere();
  texture->change(Image(2, 2, white), 0, 0);
  const auto changed = texture->imageElsewhere();
  texture->change(Image(2, 2, green), 0, 0);
  // The pictures are fetched only now, after both changes, yet each must show the texture as it
  // was when imageElsewhere() was called.
  EXPECT_EQ(green, early()->at(0, 0));
  EXPECT_EQ(green, late()->at(0, 0));
  EXPECT_EQ(white, changed()->at(0, 0));
}

TEST(Display, WorksWithNothingToDrawOn) {
  Display display(Display::Kind::none, 20, 10);
  EXPECT_FALSE(display.canDraw());
  Canvas canvas;
  const Quad quad = makeQuad({0, 0, 1, 1}, whole);
  canvas.add({Texture::make(Image(1, 1))}, {&quad, 1});
  View all;
  all.viewport = {0, 0, 20, 10};
  display.show([&] { canvas.draw(all); });
  // The call is counted although there is nothing to draw on.
  EXPECT_EQ(1, drawCount().calls);
  display.resize(5, 6);
  EXPECT_EQ(5, display.read().width);
}

TEST(Display, HasANewSizeAtOnce) {
  Display display(Display::Kind::offscreen, 20, 10);
  display.resize(30, 40);
  display.clear(green);
  const Image image = display.read();
  EXPECT_EQ(30, image.width);
  // The last pixel of the new size, outside the old 20 by 10.
  EXPECT_EQ(green, image.at(29, 39));
}

}  // namespace
}  // namespace engine
