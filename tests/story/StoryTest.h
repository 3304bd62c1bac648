// Plays scripts of the test's own.
//
// A line such as [t v=A] leaves a mark, so that a test reads which way the script took.
#pragma once

#include "engine/core/log.h"
#include "engine/system/files.h"
#include "story/NovelManager.h"
#include "story/script/StatusManager.h"
#include "tests/data/store/StoreTest.h"

class StoryTest : public StoreTest {
 protected:
  using Status = Novel::StatusManager;

  std::vector<std::string> log;  // what a script did wrong

  StoryTest() {
    engine.resources.addFolder(folder);
    formerSink = engine::setLogSink([this](engine::LogLevel level, std::string_view line) {
      if (level >= engine::LogLevel::warning) log.emplace_back(line);
    });
    Status::variable = {};
    Status::initScene();
    Status::initStory();
    NovelManager::clearSingleton();
  }
  ~StoryTest() override {
    NovelManager::clearSingleton();
    engine::setLogSink(std::move(formerSink));
  }

  static NovelManager& novel() { return NovelManager::instance(); }

  // Its name must hold the word "utils", as those do that the client ships.
  void write(const std::string& name, const std::string& script) const {
    const std::string marks =
        "[macro name=t][join var=f.t arg1={f.t|} arg2={mp.v}][endmacro][macro name=end][endmacro]\n";
    EXPECT_FALSE(engine::writeFile(folder + "/texts/novel/data/scenario/" + name + ".txt", marks + script));
  }
  static std::string trail() { return Status::variable.get("f.t|"); }

  // Runs a script that needs no scene, and returns its marks.
  std::string play(const std::string& script, int frames = 1) {
    Status::variable = {};
    NovelManager::clearSingleton();
    const std::string name = "utils" + std::to_string(++scripts);
    write(name, script);
    NovelManager::nextStory = name;
    novel().beginStory();
    for (int i = 1; i < frames; ++i) novel().step();
    return trail();
  }

 private:
  const std::string folder = testing::TempDir() + "/stories";
  engine::LogSink formerSink;
  int scripts = 0;
};
