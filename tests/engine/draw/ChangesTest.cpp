#include "engine/draw/Changes.h"
#include "tests/engine/draw/offscreen.h"

namespace engine {
namespace {

// A thing is a letter for its look, and its column in a picture of 1000 pixels; each is 10 wide.
struct Thing {
  char look;
  float column;
};
using Picture = std::vector<Thing>;

class ChangesTest : public OffscreenTest {
 protected:
  ChangesTest() {
    display.smoothEdges = false;  // else whatever changes is drawn as a whole
    display.clear({});
  }
};

std::vector<Rect> draw(Changes& changes, int width, const std::function<void(Changes&)>& note) {
  return changes.draw(width, 1000, [&] {
    if (Changes* noting = Changes::noting()) note(*noting);
  });
}

// The columns that are drawn again, from and to, without the pixel that edges may reach into.
std::vector<std::pair<int, int>> between(const Picture& last, const Picture& next) {
  Changes changes;
  std::vector<Rect> places;
  for (const Picture& picture : {last, next})
    places = draw(changes, 1000, [&](Changes& noting) {
      for (const auto& [look, column] : picture) noting.add(lookOf(look), {column, 0, 10, 900});
    });
  std::vector<std::pair<int, int>> columns;
  for (const Rect& place : places)
    columns.emplace_back(static_cast<int>(place.x) + 1, static_cast<int>(place.right()) - 1);
  std::ranges::sort(columns);
  return columns;
}

TEST_F(ChangesTest, SpoilOnlyTheirPlaces) {
  using Columns = std::vector<std::pair<int, int>>;
  const Picture three = {{'a', 100}, {'b', 300}, {'c', 500}};
  const struct {
    const char* what;
    Picture next;
    Columns expected;
  } cases[] = {
      {"nothing", three, {}},
      {"another look", {{'a', 100}, {'x', 300}, {'c', 500}}, {{300, 310}}},
      {"another place", {{'a', 100}, {'b', 700}, {'c', 500}}, {{300, 310}, {700, 710}}},
      {"one more", {{'a', 100}, {'b', 300}, {'x', 700}, {'c', 500}}, {{700, 710}}},
      {"one less", {{'a', 100}, {'c', 500}}, {{300, 310}}},
      {"the first and the last", {{'x', 100}, {'b', 300}, {'y', 500}}, {{100, 110}, {500, 510}}},
      {"the order", {{'b', 300}, {'a', 100}, {'c', 500}}, {{100, 110}}},
      {"neighbours, which count as one", {{'x', 100}, {'b', 300}, {'c', 500}, {'y', 111}}, {{100, 121}}},
      {"everything", {}, {{100, 110}, {300, 310}, {500, 510}}},
  };
  for (const auto& one : cases) EXPECT_EQ(between(three, one.next), one.expected) << one.what;
}

TEST_F(ChangesTest, ALostPictureIsDrawnWhole) {
  Changes changes;
  const auto drawn = [&](int width) { return draw(changes, width, [](Changes&) {}); };
  const std::vector<Rect> whole{{0, 0, 200, 1000}};
  EXPECT_EQ(drawn(200), whole);
  EXPECT_TRUE(drawn(200).empty());
  display.forget();
  EXPECT_EQ(drawn(200), whole);
  EXPECT_EQ(drawn(300).size(), 1u);
  EXPECT_EQ(drawn(200), whole);
}

// However much moves, the picture is not cut into more pieces than pay.
TEST_F(ChangesTest, ComeInFewPieces) {
  Changes changes;
  std::vector<Rect> places;
  for (const float shift : {0.0f, 1.0f})
    places = draw(changes, 1000, [&](Changes& noting) {
      for (int i = 0; i < 400; ++i) noting.add(lookOf(i, shift), Rect(i % 20 * 50, i / 20 * 50, 2, 2));
    });
  EXPECT_LE(places.size(), 24u);
  for (int i = 0; i < 400; ++i)
    EXPECT_TRUE(std::ranges::any_of(places, [&](const Rect& place) {
      return place.contains(Vec2(i % 20 * 50 + 1, i / 20 * 50 + 1));
    })) << i;
}

}  // namespace
}  // namespace engine
