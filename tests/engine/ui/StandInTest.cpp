// A screen that nobody has drawn yet can be seen and used.
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/PopupList.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

// Fields of a screen are bound to children that the engine makes up itself, and the tests then
// check that these can be told apart and used. The fixture instantiates a root and, under it, the
// screen whose component holds the references. One test compares the boxes of the children, the
// other clicks and types through Input and listens. Both run six frames before they read places or
// click.
struct OneOffer : Component {
  Ref<Sprite> icon;
  Ref<Label> name;
  Ref<Button> buy;
};
COMPONENT(OneOffer, icon, name, buy)

struct Undrawn : Component {
  Ref<Label> title;
  Ref<Button> close, confirm;
  Ref<TextInput> nameInput;
  Ref<ProgressBar> progress;
  Ref<Slider> volume;
  Ref<Toggle> agree;
  Ref<PopupList> servers;
  Ref<Widget> mark;
  Ref<Picture> portrait;
  Ref<OneOffer> best;
  Ref<ScrollView> list;
  Ref<Object> nothing;
};
COMPONENT(Undrawn, title, close, confirm, nameInput, progress, volume, agree, servers, mark, portrait, best,
          list, nothing)

class StandIn : public EngineTest {
 protected:
  Input& input = module<Input>();
  Ref<Object> root = engine.templates.instantiate("ui/Root");
  // Members are initialised in the order they are declared, so root has to stay above this one.
  Ref<Undrawn> screen = engine.templates.instantiate("screens/Undrawn", root.get())->component<Undrawn>();

  void click(const Object& object) {
    // The camera of the object's own layer turns its place into pixels. A frame after each half
    // lets the press be seen before the release.
    input.press(0, Vec2(Camera::forLayer(object.layer)->worldToScreen(object.position())));
    frames(1);
    input.release(0);
    frames(1);
  }
};

TEST_F(StandIn, EveryPartHasItsPlaceOnTheScreen) {
  frames(6);
  std::vector<std::pair<std::string, Rect>> places;
  for (const auto& part : screen->object().children())
    if (const auto box = part->isStandIn() ? boundsOf(*part, *root) : std::nullopt)
      places.emplace_back(part->name(), *box);
  EXPECT_EQ(places.size(), 11u);
  for (size_t i = 0; i < places.size(); ++i) {
    const auto& [name, a] = places[i];
    // Half of 1136 by 640, counted from the middle.
    EXPECT_TRUE(a.x >= -568 && a.right() <= 568 && a.y >= -320 && a.top() <= 320) << name;
    for (size_t j = 0; j < i; ++j) {
      const auto& [other, b] = places[j];
      // Strict comparisons, so boxes that merely share an edge do not overlap.
      EXPECT_FALSE(a.x < b.right() && b.x < a.right() && a.y < b.top() && b.y < a.top())
          << name << " " << other;
    }
  }
}

TEST_F(StandIn, ItCanBeUsed) {
  std::string heard;
  screen->confirm->clicked.add(screen.get(), [&] { heard += "confirmed "; });
  screen->best->buy->clicked.add(screen.get(), [&] { heard += "bought "; });
  frames(6);
  click(screen->confirm->object());
  click(screen->best->buy->object());
  click(screen->nameInput->object());
  input.type("Ada");
  frames(1);
  // The handlers ran in the order of the clicks, and the text went to the field clicked last.
  EXPECT_EQ(heard + *screen->nameInput->text, "confirmed bought Ada");
  screen->close->object().setLocalPosition({5, 5, 0});  // what the game moves stays there
  screen->title->object().setActive(false);
  frames(6);
  EXPECT_EQ(screen->close->object().localPosition(), Vec3(5, 5, 0));
}

}  // namespace
}  // namespace engine
