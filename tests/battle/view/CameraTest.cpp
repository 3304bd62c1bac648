// The battle's camera: where it may go, when it tells that it has arrived, and how fights take it over.
#include "battle/view/camera/CameraControl.h"
#include "battle/view/hud/BattleMenuPanel.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/view/Camera.h"
#include "tests/battle/BattleBench.h"

namespace {

using engine::Vec2;
using engine::Vec3;

struct BattleCamera : testing::Test {
  BattleBench<> bench{9, 8};
  CameraControl& camera = *CameraControl::instance;
  engine::Input& input = engine::module<engine::Input>();
  Ref<Object> place = Object::make("Place");
  int arrivals = 0;

  BattleCamera() {
    camera.Init({.width = 9, .height = 8}, [this](int32_t) { ++arrivals; });
  }
  Vec3 pivot() const { return camera.pivotTr()->position(); }
  // Ends only when Zoom() comes round to level, so level has to be one of those in zoomSet.
  void zoomTo(int32_t level) {
    while (camera.zoomIndex != level) camera.Zoom();
    bench.run(4);
  }
  // The first move goes to where the finger already is, and only the second one away from it, so
  // the whole of way counts as one stroke. HandleInput() is called by hand after each frame, the
  // last time for the release.
  void drag(Vec2 way, Vec2 from = {500, 300}) {
    input.press(engine::Input::mouse, from);
    for (const Vec2& at : {from, from + way}) {
      input.move(engine::Input::mouse, at);
      bench.run(0);
      camera.HandleInput();
    }
    input.release(engine::Input::mouse);
    bench.run(0);
    camera.HandleInput();
  }
};

TEST_F(BattleCamera, GlidesAtItsSpeedAndTellsItsArrivalOnce) {
  EXPECT_EQ(pivot(), Vec3(4, 0, 3));
  place->setPosition({4, 0, 6});
  camera.MoveTo(*place, true, false);
  // Three units take between 0.45 and 0.55 seconds.
  bench.run(0.45f);
  EXPECT_EQ(arrivals, 0);
  bench.run(0.1f);
  EXPECT_EQ(arrivals, 1);
  EXPECT_EQ(pivot(), Vec3(4, 0, 6));

  place->setPosition({0, 0, 0});
  camera.MoveTo(*place, true, false);
  bench.run(0.1f);
  camera.MoveTo(*place, false, true);  // who waits for the glide is not forgotten
  // Two in all: the jump and the glide that it cut short count as one, and it is counted within
  // the call.
  EXPECT_EQ(arrivals, 2);
  EXPECT_EQ(pivot(), Vec3(0, 0, 0));
}

TEST_F(BattleCamera, FollowsAcrossTheFirstTileWhereTheWorldBegins) {
  camera.Follow(*place);
  // The origin is a place like any other, at the start as well as on the way back; it must not
  // pass for having no goal.
  for (const Vec3& at : {Vec3(0, 0, 0), Vec3(1, 0, 0), Vec3(0, 0, 0)}) {
    place->setPosition(at);
    bench.run(0.2f);
    EXPECT_LT(distance(pivot(), at), 0.1f);
  }
}

TEST_F(BattleCamera, AFingerMovesTheMapWithinItsBounds) {
  zoomTo(3);  // seen from above, the map's axes are those of the screen
  drag({100, 0});
  // The map goes with the finger, so the view goes against it: from 4 to 3.
  EXPECT_NEAR(pivot().x, 3, 1e-3f);
  drag({-5000, -5000});
  EXPECT_NEAR(pivot().x, 9, 1e-3f);
  EXPECT_NEAR(pivot().z, 8.5f, 1e-3f);
}

TEST_F(BattleCamera, AFingerThatBeginsOnAPanelLeavesTheMapAlone) {
  const Object& button = BattleMenuPanel::instance->buttonMenu->object();
  const Vec2 at(engine::Camera::forLayer(button.layer)->worldToScreen(button.position()));
  // Were nothing under this point, the drag would begin on the map and the test would say nothing
  // about panels.
  ASSERT_TRUE(input.objectAt(at));
  const Vec3 before = pivot();
  drag({200, -200}, at);
  EXPECT_EQ(pivot(), before);
}

// Seen from above, a fight's view ends by a delay, which must not end the next one's.
TEST_F(BattleCamera, AFightThatFollowsAtOnceKeepsItsView) {
  for (const int32_t level : {1, 3}) {
    zoomTo(level);
    camera.PlayFightMode({2, 0, 2}, 1);
    bench.run(0.2f);
    camera.EndFightMode(true);
    bench.run(0.15f);
    camera.PlayFightMode({3, 0, 3}, 1);
    bench.run(0.2f);
    // 0.35 seconds after the first end was asked for, a delay left over from it must not have
    // switched off the second fight's camera.
    EXPECT_TRUE(camera.fightCam->isActive()) << level;
    camera.EndFightMode(true);
    bench.run(1);
    EXPECT_FALSE(camera.fightCam->isActive()) << level;
    EXPECT_NEAR(camera.curZoom(), CameraControl::zoomSet.at(static_cast<size_t>(level)).zoomRate, 0.1f);
  }
}

}  // namespace
