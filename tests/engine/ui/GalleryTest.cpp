// Every kind of widget in each of its states, and what can stand in space, on one picture. It is written to
// gallery.png in the build folder, to be looked at.
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/system/files.h"
#include "engine/ui/PopupList.h"
#include "engine/ui/TextInput.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class Gallery : public testing::Test {
 protected:
  Display display{Display::Kind::offscreen, 1136, 640};
  Engine engine{CONTENT_DIR};

  Gallery() {
    engine.resources.addFolder(SOURCE_DIR "/tests/engine/ui/gallery");
    module<Screen>().resize(display.width(), display.height());
    module<Stage>().showOn(&display);
    engine.scenes.load("Gallery");
    for (int i = 0; i < 12; ++i) engine.step(0.1f);
  }
  // As it stands, without time passing.
  Image picture() {
    engine.step(0);
    return display.read();
  }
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
  widgets->find("Popup list")->component<PopupList>()->open();
  widgets->find("Text input")->component<TextInput>()->focus();
  const Image whole = picture();
  EXPECT_FALSE(writeFile(BUILD_DIR "/gallery.png", encodePng(whole)));

  const auto expectMarks = [&](const Object& shelf) {
    for (const auto& piece : shelf.children()) {
      if (!piece || piece->existing<Camera>()) continue;  // the choices close with their list
      piece->setActive(false);
      EXPECT_GT(differences(whole, picture()), 60) << piece->name();
      piece->setActive(true);
    }
  };
  expectMarks(*widgets);
  widgets->find("Popup list")->component<PopupList>()->open();
  widgets->find("Text input")->component<TextInput>()->focus();
  EXPECT_EQ(differences(whole, picture()), 0);  // what comes back lies where it lay
  expectMarks(*space);
}

TEST_F(Gallery, LettersLieOnWholePixels) {
  const Image whole = picture();
  const Ref<Object> text = engine.world.find("UI Root")->find("Wrapped text");
  text->setLocalPosition(text->localPosition() + Vec3(0.3f, -0.3f, 0));
  EXPECT_EQ(differences(whole, picture()), 0);
  text->setLocalPosition(text->localPosition() + Vec3(0.3f, 0, 0));
  EXPECT_GT(differences(whole, picture()), 1000);
}

}  // namespace
}  // namespace engine
