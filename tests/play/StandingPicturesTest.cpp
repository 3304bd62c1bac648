// Only what has changed is drawn anew: while a player looks around, each picture is as if all of it had been.
#include "tests/play/BattleByTouch.h"
#include "tests/play/Pictures.h"

namespace {

class StandingPictures : public BattleByTouch {
 protected:
  Pictures pictures;

  StandingPictures() { pictures.watch(); }
  ~StandingPictures() override { engine.reset(); }

  void watch(const std::string& screen) {
    for (int i = 0; i < 12; ++i) {
      pass(0.1f);
      EXPECT_EQ(pictures.stale(), "") << screen << ", picture " << i;
    }
  }
};

TEST_F(StandingPictures, AreNeverStale) {
  ASSERT_TRUE(pictures.canDraw());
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
