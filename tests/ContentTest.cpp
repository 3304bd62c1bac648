// What the client ships names only what there is: a slip of the pen shows here, not on a player's screen.
#include "engine/animation/Clip.h"
#include "engine/system/files.h"
#include "engine/text/text.h"
#include "tests/engine/core/fixture.h"

#include <filesystem>
#include <regex>
#include <set>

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

// The last one would win, whoever wrote it: branches that meet leave both.
TEST_F(Content, TextsAndSettingsHaveOneValueEach) {
  for (const char* table : {"Config", "Localization"}) {
    const auto text = engine.resources.text("tables", std::string("CSVJP/") + table + ".csv");
    std::set<std::string> keys;
    for (const std::string& line : split(text.value(), '\n')) {
      const std::string key = line.substr(0, line.find(','));
      const bool isFirst = !key.starts_with('[') || keys.insert(key).second;
      EXPECT_TRUE(isFirst) << table << ": " << key;
    }
    EXPECT_FALSE(keys.empty());
  }
}

// A row that is lost leaves its key on the screen.
TEST_F(Content, TextsThatScreensAskForAreThere) {
  const std::regex asked(R"re((?:caption\([^"]*|Localize::Get\()"(\[\w+\])")re");
  const auto contains = [](const std::string& text, const std::string& part) {
    return text.find(part) != std::string::npos;
  };
  const std::string texts = *engine.resources.text("tables", "CSVJP/Localization.csv");
  int found = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src")) {
    const std::string path = entry.path();
    if (entry.path().extension() != ".cpp" || contains(path, "/dev/")) continue;
    for (const std::string& line : split(readFile(path).value(), '\n')) {
      std::smatch key;
      if (!contains(line, "\"[") || !std::regex_search(line, key, asked)) continue;
      if (key[1] == "[MSG_TitleWarning]") continue;  // only when there is something to warn of
      EXPECT_TRUE(contains(texts, "\n" + key.str(1) + ",")) << path << ": " << key[1];
      ++found;
    }
  }
  EXPECT_GT(found, 500);
}

}  // namespace
}  // namespace engine
