// What comes from servers: pictures, sounds, and bundles with all that they may hold.
#include "engine/animation/Animator.h"
#include "engine/bundles/takePicture.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/decodeSound.h"
#include "engine/system/files.h"
#include "engine/ui/Atlas.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"
#include "engine/view/meshFile.h"
#include "tests/engine/core/fixture.h"
#include "tests/engine/draw/png.h"
#include "tests/engine/sound/recordings.h"
#include "tests/fuzz.h"

#include <filesystem>

namespace engine {
namespace {

// A directory walk gives no set order, so the paths are sorted. The same random index then picks
// the same file wherever the tests run.
std::vector<std::string> pathsIn(const std::string& folder) {
  std::vector<std::string> paths;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.is_regular_file()) paths.push_back(entry.path());
  std::ranges::sort(paths);
  return paths;
}

TEST(Fuzz, Pictures) {
  constexpr int maxSide = 200;
  std::vector<std::string> files;
  for (const std::string& path : pathsIn(SOURCE_DIR "/tests/engine/draw/pictures"))
    files.push_back(*readFile(path));
  // Counts the pictures that still decode after the damage. Without the check at the end, a
  // decoder that refused everything would pass.
  int read = 0;
  fuzz::run(2000, [&](Random& random) {
    // The checksums are made anew after the damage. Otherwise a decoder that compares them would
    // refuse the picture before its deeper code had run.
    const auto image = decodeImage(withChecksums(fuzz::damaged(fuzz::any(files, random), random)), maxSide);
    if (!image) return;
    ++read;
    EXPECT_LE(std::max(image->width, image->height), maxSide);
    // Four bytes for a pixel. size_t comes first so that the whole product is reckoned in size_t
    // and not in int.
    EXPECT_EQ(image->pixels.size(), size_t{4} * image->width * image->height);
  });
  EXPECT_GT(read, 0);
}

TEST(Fuzz, Sounds) {
  const SoundFormat device{0x8010, 2, 44100};  // 16 bits
  const std::string files[] = {ogg(), wav(1000)};
  int read = 0;
  // New checksums on an undamaged file must change nothing in the sound. What the loop below meets
  // is then due to the damage alone.
  EXPECT_EQ(decodeSound(withPageChecksums(ogg()), device), decodeSound(ogg(), device));
  fuzz::run(300, [&](Random& random) {
    // A runtime_error is a fair answer to a damaged sound. An exception of another kind leaves the
    // lambda.
    try {
      const std::string file = withPageChecksums(fuzz::damaged(fuzz::any(files, random), random));
      read += !decodeSound(file, device).empty();
    } catch (const std::runtime_error&) {
    }
  });
  EXPECT_GT(read, 0);
}

class FuzzBundles : public EngineTest {
 protected:
  const std::string content = CONTENT_DIR;
  std::vector<Bundle::File> files;  // that are read in a moment
  Ref<Object> root;

  FuzzBundles() {
    constexpr size_t mostBytes = 30'000;
    // The path within the bundle begins after the content folder, a slash, the kind and one more
    // slash, hence the 2. With the folder "c", the path "c/clips/a/b.json" is cut at 1 + 5 + 2 =
    // 8, which leaves "a/b.json".
    for (const char* kind : {"animators", "atlases", "clips", "meshes", "pictures", "sounds", "templates"})
      for (const std::string& path : pathsIn(content + "/" + kind))
        if (std::filesystem::file_size(path) < mostBytes)
          files.push_back(
              {kind, path.substr(content.size() + std::string(kind).size() + 2), *readFile(path)});
    module<Screen>().resize(1136, 640);
    module<Stage>();
    root = engine.templates.instantiate("ui/Root");
  }

  // JSON has a changer of its own. Other files are damaged as bytes and then get fitting
  // checksums, as in the picture test.
  static std::string damaged(const Bundle::File& file, Random& random) {
    if (file.path.ends_with(".json")) return fuzz::changed(file.content, random);
    return withChecksums(fuzz::damaged(file.content, random));
  }

  // Loads the file in the way that suits its kind, then lets an object live for three frames, so
  // that faults which show up only in playing are met too.
  void use(const std::string& kind, const std::string& path) {
    if (kind == "atlases") Atlas::load(path);
    if (kind == "pictures") loadPicture(path);
    if (kind == "sounds") AudioClip::load(path);
    if (kind == "meshes")
      if (const MeshPtr mesh = loadMesh(path)) mesh->hit({{0, 0, -9}, {0, 0, 1}});
    const Ref<Object> made = kind == "templates" ? engine.templates.instantiate(path, root.get())
                                                 : Object::make("any", root.get());
    if (kind == "animators") made->add<Animator>()->setController(path);
    if (kind == "clips") made->add<Animator>()->play(path);
    frames(3, 0.3f);
    // Destroyed at once, while the bundle is still open, so that nothing of this run steps in the
    // next one.
    if (made) made->destroyNow();
  }
};

TEST_F(FuzzBundles, WithDamagedFiles) {
  fuzz::run(100, [&](Random& random) {
    // A copy, so that the damage does not pile up in files from run to run.
    Bundle::File file = fuzz::any(files, random);
    file.content = damaged(file, random);
    std::string archive = Bundle::pack({file});
    // Damage to the packed archive can also strike its index, which damage to the file before
    // packing cannot.
    if (random.range(0, 4) == 0) archive = fuzz::damaged(archive, random);
    BundlePtr bundle;
    if (!guarded("bundle", [&] { bundle = Bundle::open(archive); })) return;
    engine.resources.open(bundle);
    // The loaders take paths without an ending: "a/b.json" is asked for as "a/b". An exception
    // ends inside guarded, so the bundle is closed in any case.
    guarded("use", [&] { use(file.kind, file.path.substr(0, file.path.rfind('.'))); });
    engine.resources.close(bundle);
    log.clear();
  });
}

}  // namespace
}  // namespace engine
