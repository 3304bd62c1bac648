// The grid of tiles, and the searches over it whose order decides which tile somebody takes.
#include "tests/battle/BattleBench.h"

#include <ctime>

namespace {

using Places = std::vector<std::pair<int, int>>;

constexpr int32_t plain = 1, woods = 2, cliff = 3, water = 5;

Places places(const std::vector<TileNode*>& tiles) {
  Places all;
  for (const TileNode* tile : tiles) all.emplace_back(tile->gridX, tile->gridY);
  return all;
}

TEST(MapNav, LinksTilesAndFindsThemByPlace) {
  BattleBench<> bench(4, 3);
  bench.layGrid();
  const MapNav& map = *MapNav::instance;
  EXPECT_EQ(map.Length(), 12);
  // Tiles are numbered row by row: 2 * 4 + 3 = 11, the last of the twelve.
  EXPECT_EQ(map.GetTileNodeIndex(3, 2), 11);
  EXPECT_FALSE(map.GetTileNode(4, 0));
  EXPECT_FALSE(map.GetTileNode(-1, 1));
  // The four slots are fixed: x - 1, x + 1, y - 1, y + 1. A side without a tile keeps its slot as
  // null, so whoever walks over neighbours has to check for that.
  const std::array<TileNode*, 4> beside{nullptr, &bench.tile(1, 0), nullptr, &bench.tile(0, 1)};
  EXPECT_EQ(bench.tile(0, 0).neighbours, beside);
}

TEST(MapNav, TilesBeyondTheGridAreLeftOut) {
  BattleBench<> bench(1, 1);
  const auto map = make<MapDefine>({.width = 2, .height = 2, .tiles = {1, 1, 1, 1, 1, 1}});
  const Ref<Object> place = Object::make("Map");
  const auto grid = place->add<GridDefine>();
  grid->xCount = grid->yCount = 2;
  // Only three of the four places have a position, the third coordinate being the row. Length()
  // still counts 2 * 2, and the fourth tile is null; the two surplus numbers in the map's tiles
  // are ignored.
  grid->tiles = {{0, 0, 0}, {1, 0, 0}, {0, 0, 1}};
  EXPECT_EQ(MapNav::CreateMap(*place, map, *grid).Length(), 4);
  EXPECT_TRUE(MapNav::instance->GetTileNode(0, 1));
  EXPECT_FALSE(MapNav::instance->GetTileNode(1, 1));
}

TEST(MapNav, RangesListTilesInTheOrderOfTheWalk) {
  BattleBench<> bench(3, 3);
  bench.layGrid();
  TileNode& middle = bench.tile(1, 1);
  // Both follow the order of the neighbour slots. The walk begins with the tile itself, which a
  // smallest distance of 1 leaves out of the ring.
  const Places cross{{1, 1}, {0, 1}, {2, 1}, {1, 0}, {1, 2}}, ring{{0, 1}, {2, 1}, {1, 0}, {1, 2}};
  EXPECT_EQ(places(middle.GetNeighbours(1)), cross);
  EXPECT_EQ(places(middle.GetAllInRange(1, 1)), ring);
  // Breadth first, so nearer tiles come first: (1,0) is taken up before (0,1) and adds (2,0) and
  // (1,1), after which only (0,2) is left for (0,1) to add.
  const Places fromCorner{{0, 0}, {1, 0}, {0, 1}, {2, 0}, {1, 1}, {0, 2}};
  EXPECT_EQ(places(bench.tile(0, 0).GetNeighboursBFS(2)), fromCorner);

  std::vector<TileNode*> ahead;
  MapNav::instance->GetNodeLineRange(bench.tile(0, 1), 1, 2, ahead);
  EXPECT_EQ(ahead.size(), 4u);  // two to the right, one up, one down

  // Ranges come from a server.
  constexpr int32_t endless = INT32_MAX;
  // The grid has to end these searches, not the range: a loop up to INT32_MAX would take far too
  // long, and adding to it would overflow.
  EXPECT_EQ(middle.GetAllInRange(0, endless).size(), 9u);
  EXPECT_EQ(middle.GetNeighboursBFS(endless).size(), 9u);
  EXPECT_TRUE(middle.IsInRange(bench.tile(2, 2), endless));
  // A tile is not in range of itself, however large the range.
  EXPECT_FALSE(middle.IsInRange(middle, 1));
  ahead.clear();
  MapNav::instance->GetNodeLineRange(middle, 1, endless, ahead);
  EXPECT_EQ(ahead.size(), 4u);
}

TEST(MapNav, BlocksOfWallsDoNotSlowAWalkDown) {
  BattleBench<> bench(20, 20, cliff);
  bench.layGrid();
  TileNode& middle = bench.tile(10, 10);
  middle.UpdateType(plain);
  // 9 + 9 = 18 steps from the middle, within the 20 allowed. The walk has to remember where it has
  // been, walls included, as the number of different paths across them is enormous.
  bench.tile(1, 1).UpdateType(plain);
  const std::clock_t start = std::clock();         // of work: others may keep the machine busy
  EXPECT_EQ(middle.GetNeighbours(20).size(), 2u);  // walls are walked through, but not listed
  EXPECT_LT(std::clock() - start, 2 * CLOCKS_PER_SEC);
}

TEST(TileNode, TerrainDecidesWhoCanStandThere) {
  BattleBench<> bench(1, 1);
  bench.layGrid();
  TileNode& tile = bench.tile(0, 0);
  const int32_t onLand = 1, inAir = 2, onWater = 3, anywhere = 4;
  struct Case {
    int32_t landform, moveType;
    bool canStand;
  };
  // Flying helps over water but not on a cliff, where nobody in this table can stand.
  for (const Case& c : {Case{plain, onLand, true},
                        {woods, onLand, true},
                        {cliff, onLand, false},
                        {cliff, inAir, false},
                        {water, onLand, false},
                        {water, onWater, true},
                        {water, inAir, true},
                        {plain, anywhere, true},
                        {water, anywhere, false}}) {
    // The same tile is used for all rows, so its answer must follow the latest type.
    tile.UpdateType(c.landform);
    EXPECT_EQ(tile.CanStandOn(c.moveType), c.canStand) << c.landform << " for " << c.moveType;
  }
}

TEST(TileNode, EveryHighlightIsTakenOffAgain) {
  BattleBench<> bench(2, 1);
  bench.layGrid();
  TileNode& tile = bench.tile(0, 0);
  tile.Show(TileNode::TILE_STATE_MOVE);
  tile.Show(TileNode::TILE_STATE_PATH);
  tile.ShowAttack(false);
  MapNav::instance->HideMovementArea();
  MapNav::instance->HideAttackArea();
  // States add up in totalState, and each call takes off only its own. The path highlight belongs
  // to neither area and stays.
  EXPECT_EQ(tile.totalState, TileNode::TILE_STATE_PATH);
  EXPECT_TRUE(MapNav::instance->MovementShown.empty());
  EXPECT_TRUE(MapNav::instance->AtkShown.empty());
}

}  // namespace
