#include "devserver/news.h"

#include "devserver/Pages.h"
#include "engine/system/files.h"

#include <filesystem>

namespace devserver {

// Read each time: whoever edits one sees it at once.
void offerNews(Pages& pages, const std::string& folder) {
  std::error_code none;
  for (const auto& file : std::filesystem::directory_iterator(folder, none))
    pages.byPath["/news/" + file.path().filename().string()] =
        [path = file.path().string()](const PageRequest&) { return engine::readFile(path).value_or(""); };
}

}  // namespace devserver
