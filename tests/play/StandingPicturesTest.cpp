// Only what has changed is drawn anew: while a player looks around, each picture is as if all of it had been.
#include "engine/draw/Display.h"
#include "tests/play/BattleByTouch.h"

namespace {

class StandingPictures : public BattleByTouch {
 protected:
  engine::Display display{engine::Display::Kind::offscreen, 1136, 640};

  StandingPictures() {
    display.smoothEdges = false;  // else whatever changes is drawn as a whole
    engine::module<engine::Stage>().showOn(&display);
  }
  ~StandingPictures() override { engine.reset(); }

  engine::Image redrawn() {
    engine->during(engine::Phase::draw).raise();
    return display.read();
  }
  // Near the edge of what is drawn anew, the driver may round otherwise.
  static int differences(const engine::Image& one, const engine::Image& other) {
    int count = 0;
    for (size_t i = 0; i < one.pixels.size(); ++i) count += std::abs(one.pixels[i] - other.pixels[i]) > 4;
    return count;
  }
  void watch(const std::string& screen) {
    for (int i = 0; i < 12; ++i) {
      pass(0.1f);
      const engine::Image shown = redrawn();  // what was made in this frame has found its place now
      display.forget();
      EXPECT_LE(differences(shown, redrawn()), 4) << screen << ", picture " << i;
    }
  }
};

TEST_F(StandingPictures, AreNeverStale) {
  ASSERT_TRUE(display.canDraw());
  until([this] { return engine->world.find(title + "buttonTouch") != nullptr; }, "the title");
  watch("title");
  comeHome();
  watch("home");
  press("UI Root (2D)/Camera/Home Scene/Right/ButtonAssemebly");
  watch("garage");
}

TEST_F(StandingPictures, AreNeverStaleInBattle) {
  enter(1001);
  watch("the battle begins");
  until([] { return isMyTurn(); }, "the player's turn");
  watch("the player's turn");
}

}  // namespace
