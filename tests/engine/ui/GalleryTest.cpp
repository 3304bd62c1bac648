// Every kind of widget in each of its states, and what can stand in space, on one picture. It is written to
// gallery.png in the build folder, to be looked at.
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/system/files.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/PopupList.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "engine/view/Camera.h"
#include "engine/view/LineView.h"
#include "engine/view/MeshView.h"
#include "engine/view/ParticleSystem.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Shows the Gallery scene on an offscreen display, so that tests can change the scene and compare
// pictures of it pixel by pixel. Pictures are taken with steps of no time, so that two of them
// differ by what a test changed and not by animation.
class Gallery : public testing::Test {
 protected:
  // Declared before the engine, so it is made first and still exists while the engine is taken
  // down.
  Display display{Display::Kind::offscreen, 1136, 640};
  Engine engine{CONTENT_DIR};

  Gallery() {
    engine.resources.addFolder(SOURCE_DIR "/tests/engine/ui/gallery");
    module<Screen>().resize(display.width(), display.height());
    module<Stage>().showOn(&display);
    engine.scenes.load("Gallery");
    // 1.2 seconds let what moves or appears at the start get going, such as the sparks, before the
    // first picture.
    for (int i = 0; i < 12; ++i) engine.step(0.1f);
  }
  // As it stands, without time passing.
  Image picture() {
    engine.step(0);
    return display.read();
  }
  // Counts pixels, not bytes: four bytes make one, and a change in any of them counts once. Both
  // pictures must have the same size, as the loop goes by the first alone.
  static int differences(const Image& one, const Image& other) {
    int count = 0;
    for (size_t i = 0; i < one.pixels.size(); i += 4)
      count += std::memcmp(&one.pixels[i], &other.pixels[i], 4) != 0;
    return count;
  }
};

TEST_F(Gallery, EachLeavesItsMark) {
  ASSERT_TRUE(display.canDraw());
  const Ref<Object> widgets = engine.world.find("UI Root"), space = engine.world.find("Space");
  // Open choices and a focused input belong to the reference picture, so both are brought about
  // before it is taken.
  widgets->find("Popup list")->component<PopupList>()->open();
  widgets->find("Text input")->component<TextInput>()->focus();
  const Image whole = picture();
  EXPECT_FALSE(writeFile(BUILD_DIR "/gallery.png", encodePng(whole)));

  // Hides the pieces one at a time and wants more than 60 pixels to change, so a piece that draws
  // nothing, or is hidden behind others, is noticed. Cameras are passed over, as they show the
  // others.
  const auto expectMarks = [&](const Object& shelf) {
    for (const auto& piece : shelf.children()) {
      if (!piece || piece->existing<Camera>()) continue;  // the choices close with their list
      piece->setActive(false);
      EXPECT_GT(differences(whole, picture()), 60) << piece->name();
      piece->setActive(true);
    }
  };
  expectMarks(*widgets);
  // Hiding the list and the input closed the one and took the focus from the other. Both are
  // needed again, since the pieces in space are compared with the same reference picture.
  widgets->find("Popup list")->component<PopupList>()->open();
  widgets->find("Text input")->component<TextInput>()->focus();
  EXPECT_EQ(differences(whole, picture()), 0);  // what comes back lies where it lay
  expectMarks(*space);
}

TEST_F(Gallery, LettersLieOnWholePixels) {
  const Image whole = picture();
  const Ref<Object> text = engine.world.find("UI Root")->find("Wrapped text");
  // A shift of 0.3 is rounded away and the letters stay on their pixels. The next one makes it
  // 0.6, which rounds to a whole pixel, and the entire text moves.
  text->setLocalPosition(text->localPosition() + Vec3(0.3f, -0.3f, 0));
  EXPECT_EQ(differences(whole, picture()), 0);
  text->setLocalPosition(text->localPosition() + Vec3(0.3f, 0, 0));
  EXPECT_GT(differences(whole, picture()), 1000);
}

// Each change shows at once, and just as it does where everything is drawn anew.
TEST_F(Gallery, WhatChangesIsDrawnAgain) {
  const Ref<Object> widgets = engine.world.find("UI Root"), space = engine.world.find("Space");
  const auto move = [](Object& object, Vec3 by) { object.setLocalPosition(object.localPosition() + by); };
  const Ref<Panel> list = widgets->find("List/Content")->component<Panel>();
  const Ref<Object> button = widgets->find("Button");
  const auto texture = Texture::make(Image(8, 8, {0, 1, 0, 1}));
  // The changes run in this order on one scene and build on each other: the widget called New is
  // made, then moved and put into another depth, then destroyed. A change put in between must
  // leave alone what later ones look for.
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"a text", [&] { widgets->find("Outline")->component<Label>()->text = "Another"; }},
      {"a colour", [&] { widgets->find("Sprite")->component<Sprite>()->setAlpha(0.3f); }},
      {"a picture's texture", [&] { widgets->find("Picture")->component<Picture>()->texture = texture; }},
      {"what is on a texture",
       [&] {
         // The picture has held this texture since the change before, so new content has to show
         // without any widget being touched.
         texture->replace(Image(8, 8, {0, 0, 1, 1}));
       }},
      {"a widget that comes", [&] { Object::make("New", widgets.get())->add<Picture>()->plain = true; }},
      {"the order of two widgets",
       [&] {
         widgets->find("New")->setLocalPosition(widgets->find("Tiled sprite")->localPosition());
         engine.step(0);
         widgets->find("New")->component<Picture>()->depth = -1;
       }},
      {"a widget that goes", [&] { widgets->find("New")->destroy(), engine.step(0); }},
      {"a list that scrolls",
       [&] {
         // The content goes up by 30 and the offset down by 30, so the visible region stays in its
         // place while what is in it moves.
         move(list->object(), {0, 30, 0}), list->offset.y -= 30;
       }},
      {"the region of a list", [&] { list->region.height -= 40; }},
      {"a panel that fades", [&] { list->opacity = 0.5f; }},
      {"a button under a finger",
       [&] {
         // The finger needs a place on the screen, so the button's position goes through the
         // camera of its layer. The steps after the press give the button time to change its look.
         const auto at = Camera::forLayer(button->layer)->worldToScreen(button->position());
         module<Input>().press(Input::mouse, Vec2(at));
         for (int i = 0; i < 10; ++i) engine.step(0.02f);
       }},
      {"a mesh that moves",
       [&] {
         move(*space->find("Glass"), {0.2f, 0.1f, 0});
       }},
      {"a material", [&] { space->find("Glass")->component<MeshView>()->materials[0]->color.g = 0; }},
      {"a line", [&] { space->find("Line")->component<LineView>()->points[1].y += 0.5f; }},
      {"sparks that fly", [&] { engine.step(0.05f); }},
      {"a robot in its window",
       [&] {
         engine.world.find("Robot/Body")->setLocalAngles({0, 60, 0});
       }},
      {"a camera that turns",
       [&] {
         space->find("Camera")->setLocalAngles({5, 5, 0});
       }},
      {"the ground behind all", [&] { space->find("Camera")->component<Camera>()->background.r = 1; }},
      {"a camera that is switched off", [&] { space->find("Camera")->setActive(false); }},
  };
  display.smoothEdges = false;  // else whatever changes is drawn as a whole
  // Draws once before the loop, so that the first comparison starts from a picture with the new
  // setting.
  picture();
  for (const auto& [what, change] : changes) {
    const Image before = picture();
    change();
    // Thrown away on purpose: the next picture is taken when the change is a frame old, so it also
    // shows whether something was drawn right at first and then lost.
    picture();
    const Image after = picture();
    // Without a visible change, the comparison below would prove nothing.
    EXPECT_GT(differences(before, after), 20) << what;
    // After this the display draws everything anew. That picture is the measure for the one before
    // it, which was pieced together from what had changed.
    display.forget();
    EXPECT_EQ(differences(after, picture()), 0) << what;
  }
}

TEST_F(Gallery, AWindowOfAnotherSizeIsDrawnAnew) {
  display.smoothEdges = false;
  // Compares what the display shows after a change of size with a picture drawn wholly anew.
  const auto expectWhole = [&](int width) {
    for (int i = 0; i < 3; ++i) engine.step(0);  // until all has found its place
    const Image shown = picture();
    display.forget();
    EXPECT_EQ(shown.width, width);
    EXPECT_EQ(differences(shown, picture()), 0) << width;
  };
  for (const int width : {568, 1136}) {
    // Keeps the shape of the window: 568 * 640 / 1136 = 320. The Screen module has to be told as
    // well, since it holds its own size for the layout.
    display.resize(width, width * 640 / 1136);
    module<Screen>().resize(display.width(), display.height());
    expectWhole(width);
  }
  // The size ends as it was, so comparing sizes between frames would show no change, although the
  // display was resized twice.
  display.resize(568, 320);  // and back before the next frame
  display.resize(1136, 640);
  expectWhole(1136);
}

TEST_F(Gallery, WhatStaysIsNotDrawn) {
  // Flying sparks would be drawn again in every frame. After the stop, six seconds let those still
  // in the air die out.
  engine.world.find("Space/Sparks")->component<ParticleSystem>()->stop();
  for (int i = 0; i < 60; ++i) engine.step(0.1f);
  // Time does pass in this step, unlike in picture(), so a frame without any draw calls means that
  // nothing was found to have changed.
  const auto calls = [&] {
    engine.step(0.1f);
    return drawCount().calls;
  };
  EXPECT_EQ(calls(), 0);
  engine.world.find("UI Root/Outline")->component<Label>()->text = "Another";
  // The new text must cause drawing, or the zeros around it could come from a display that has
  // stopped working.
  EXPECT_GT(calls(), 0);
  calls();  // new letters came, after which windows into space are drawn anew, too
  EXPECT_EQ(calls(), 0);
  display.forget();  // as when the window was covered
  EXPECT_GT(calls(), 0);
}

}  // namespace
}  // namespace engine
