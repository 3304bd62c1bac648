// What the client ships names only what there is: a slip of the pen shows here, not on a player's screen.
#include "engine/animation/Clip.h"
#include "tests/engine/core/fixture.h"

#include <filesystem>

namespace engine {
namespace {

class Content : public EngineTest {
 protected:
  static std::vector<std::string> filesOf(const std::string& kind) {
    const std::filesystem::path folder = std::string(CONTENT_DIR) + "/" + kind;
    std::vector<std::string> paths;
    if (!std::filesystem::exists(folder)) return paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.path().extension() == ".json")
        paths.push_back(std::filesystem::relative(entry, folder).replace_extension());
    return paths;
  }
  void expectNoComplaint() {
    for (const std::string& line : log) ADD_FAILURE() << line;
  }
};

TEST_F(Content, TemplatesHaveNoMistakes) {
  for (const std::string& path : filesOf("templates")) engine.templates.check(path);
  expectNoComplaint();
}

TEST_F(Content, ClipsChangeOnlySettingsThatExist) {
  for (const std::string& path : filesOf("clips")) {
    const ClipPtr clip = Clip::load(path);
    for (const Clip::Track& track : clip->tracks) {
      const ComponentType* type = ComponentType::named(track.component);
      if (track.what != Clip::Track::What::setting) continue;
      if (type && !type->make) continue;  // a base: only its kinds can be asked
      EXPECT_TRUE(type && type->member(*type->make(), track.setting))
          << path << ": " << track.component << "." << track.setting;
    }
  }
  expectNoComplaint();
}

}  // namespace
}  // namespace engine
