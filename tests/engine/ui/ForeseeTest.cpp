// Pictures that are decoded before their screen is made.
#include "engine/core/rehearsal.h"
#include "engine/draw/Texture.h"
#include "engine/system/files.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/foresee.h"
#include "engine/view/meshFile.h"
#include "tests/engine/core/fixture.h"
#include "tests/engine/sockets/eventually.h"

#include <filesystem>

namespace engine {
namespace {

// Writes a small content folder in which a screen leads to its pictures in several ways. Most
// tests delete the pictures once they are ready, so a later loadPicture can succeed just with what
// was decoded before.
class Foresee : public EngineTest {
 protected:
  const std::string folder = testing::TempDir() + "foreseen";

  Foresee() {
    isRehearsal = false;  // this is about other threads
    std::filesystem::remove_all(folder);
    // Screen is made from Frame, and Frame has Screen as a child, so the search must notice what
    // it has already visited or it would never end. The second picture is reached through Frame's
    // sprite and its atlas.
    write("templates/Screen.json",
          R"({"template": "Frame", "components": [{"is": "Picture", "texture": "banner"}]})");
    write("templates/Frame.json",
          R"({"children": [{"template": "Screen"}, {"components": [{"is": "Sprite", "atlas": "signs"}]}]})");
    write("atlases/signs.json", R"({"picture": "drawn/signs", "sprites": {}})");
    // The widths 5 and 7 tell which picture was loaded.
    write("pictures/banner.png", encodePng(Image(5, 1)));
    write("pictures/drawn/signs.png", encodePng(Image(7, 1)));
    // 40 bytes hold the PNG's header but not its whole image, so the decoding fails.
    write("pictures/broken.png", encodePng(Image(9, 1)).substr(0, 40));
    engine.resources.addFolder(folder);
  }
  void write(const std::string& file, const std::string& content) const {
    // writeFile gives back an error code, so false is success.
    EXPECT_FALSE(writeFile(folder + "/" + file, content));
  }
};

TEST_F(Foresee, AllPicturesOfAScreenAreThereBeforeIt) {
  foresee("templates", "Screen");
  // The work is done on other threads, so its end has to be waited for.
  ASSERT_TRUE(eventually([] { return isForeseen(); }));
  std::filesystem::remove_all(folder + "/pictures");  // so that nobody decodes them now
  const TexturePtr banner = loadPicture("banner");
  ASSERT_TRUE(banner);
  EXPECT_EQ(banner->width(), 5);
  const AtlasPtr signs = Atlas::load("signs");
  ASSERT_TRUE(signs);
  EXPECT_EQ(signs->texture()->width(), 7);
}

// A battle's end foresees the next scene, the way there does so again, and other things are foreseen between.
TEST_F(Foresee, WhatIsReadyStaysForWhoeverAsksAgain) {
  const auto wait = [] { ASSERT_TRUE(eventually([] { return isForeseen(); })); };
  foresee("templates", "Screen");
  wait();
  std::filesystem::remove_all(folder + "/pictures");
  for (int i = 0; i < 10; ++i) {
    // Even rounds ask for a template that does not exist, odd ones for the screen again. Its files
    // are gone by now, so the banner would be lost if either request threw away what was ready.
    foresee("templates", i % 2 ? "Screen" : "missing");
    wait();
  }
  EXPECT_TRUE(loadPicture("banner"));
}

TEST_F(Foresee, PicturesOfMeshesAreFoundToo) {
  const MeshPtr crate = Mesh::box({1, 1, 1});
  crate->materials = {std::make_shared<Material>()};
  // The template names just a mesh, and the picture's name is in the material within the mesh
  // file. So the search has to read the template, then the mesh, to find the banner.
  crate->materials[0]->texture = Texture::make(Image(1, 1), "banner");
  write("meshes/banner.mesh", encodeMesh(*crate));
  write("templates/Crate.json", R"({"components": [{"is": "MeshView", "mesh": "banner"}]})");
  foresee("templates", "Crate");
  ASSERT_TRUE(eventually([] { return isForeseen(); }));
  std::filesystem::remove_all(folder + "/pictures");
  EXPECT_TRUE(loadPicture("banner"));
}

TEST_F(Foresee, WhoComesTooEarlyWaits) {
  foresee("pictures", "banner");
  foresee("pictures", "broken");
  foresee("pictures", "missing");
  foresee("templates", "missing");
  // Nothing waits for isForeseen here: loadPicture must give the whole picture even if its
  // decoding has hardly begun.
  const TexturePtr banner = loadPicture("banner");
  ASSERT_TRUE(banner);
  EXPECT_EQ(banner->width(), 5);
  // A failed decoding or a missing file gives null to whoever asks, and must not leave them
  // waiting.
  EXPECT_FALSE(loadPicture("broken"));
  EXPECT_FALSE(loadPicture("missing"));
}

}  // namespace
}  // namespace engine
