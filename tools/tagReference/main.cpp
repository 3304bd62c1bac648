// Writes the reference of all tags that story scripts may use: `tagReference src/story/tags` reads the
// comments in that folder and makes "doc.txt", a page for a browser.
#include "DocManager.h"
#include "core/Debug.h"
#include "engine/system/files.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

namespace fs = std::filesystem;

namespace {

std::vector<fs::path> filesIn(const char* folder) {
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(folder))
    if (entry.is_regular_file()) files.push_back(entry.path());
  std::ranges::sort(files);
  return files;
}

}  // namespace

int main(int count, char** words) try {
  if (count != 2) {
    std::fputs("tagReference FOLDER-OF-THE-TAGS\n", stderr);
    return 2;
  }
  Debug::Log("start document generator ", words[1]);
  DocManager manager;
  for (const fs::path& file : filesIn(words[1])) manager.read(engine::readFile(file.string()).value_or(""));
  if (const auto problem = engine::writeFile("./doc.txt", manager.showInfo()))
    throw std::runtime_error("doc.txt: " + problem.message());
  Debug::Log("finish export doc ");
  return 0;
} catch (const std::exception& problem) {
  std::fprintf(stderr, "%s\n", problem.what());
  return 1;
}
