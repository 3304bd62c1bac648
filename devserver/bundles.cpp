/*
 * Offers the client's content as downloadable archives, and an XML list of links to them. For each
 * group, offerBundles collects the files, registers pages whose Packer packs its files at the
 * first request, and adds links with a version. The list and its versions are fixed at that
 * moment, and an archive is kept once it is packed. Files that change later therefore get a new
 * version only when offerBundles runs again.
 */
#include "devserver/bundles.h"

#include "engine/bundles/Bundle.h"
#include "engine/system/files.h"
#include "engine/text/text.h"
#include "engine/xml/Xml.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <map>
#include <memory>
#include <sys/stat.h>
#include <vector>

namespace devserver {
namespace {

// A download takes some frames, however small it is: what is small and needed together lies in one archive.
struct Group {
  const char* name;
  // The order matters: Adjutant begins with templates, so its pictures and clips are packed along
  // but get no links of their own.
  std::vector<const char*> from;  // folders and files; those of the first one's kind have links
  bool isOneArchive;
  const char* onlyLink = nullptr;  // else one for each file
};
const Group groups[] = {
    {"piloticon", {"pictures/Textures/piloticon", "pictures/Textures/UnknownIcon/000_unknow_icon.png"}, true},
    {"roboticon", {"pictures/Textures/roboticon"}, true},
    {"weaponicon", {"pictures/Textures/weaponicon"}, true},
    {"itemicon", {"pictures/Textures/itemicon"}, true},
    {"robotparticon", {"pictures/Textures/robotparticon"}, true},
    {"MissionIcon", {"pictures/Textures/MissionIcon"}, true},
    {"pilotimage", {"pictures/Textures/pilotimage"}, false},
    {"AVGBG", {"pictures/Textures/AVGBG"}, false},
    {"BGM", {"sounds/Sounds/BGM"}, false},
    {"csvJP", {"tables/CSVJP"}, true, "csv_config"},
    {"Adjutant", {"templates/Adjutant", "pictures/Adjutant", "clips/Adjutant"}, true}};

using Paths = std::vector<std::string>;  // below the content, so each begins with its kind

// For example "sounds/Sounds/BGM" gives "sounds". A path without a slash is returned whole.
std::string kindOf(std::string_view path) { return std::string(path.substr(0, path.find('/'))); }

struct Packer {
  std::string content, port;
  Paths paths;
  std::string archive = {};

  // Tables name addresses of this server, with its usual port.
  std::string read(const std::string& path) const {
    const std::string file = engine::readFile(content + "/" + path).value_or("");
    // The port comes with its colon and slash, as ":8080/", so that only whole port numbers are
    // replaced. A file that cannot be read is packed as an empty one.
    return path.ends_with(".csv") ? engine::replaceAll(file, ":9002/", port) : file;
  }
  const std::string& packed() {
    // An empty archive stands for "not packed yet", so the files are read at the first request and
    // not again after it.
    if (!archive.empty()) return archive;
    std::vector<engine::Bundle::File> files;
    for (const std::string& path : paths)
      files.push_back({kindOf(path), path.substr(path.find('/') + 1), read(path)});
    return archive = engine::Bundle::pack(files);
  }
};

// The newest change of any of them.
std::string versionOf(const std::string& content, const Paths& paths) {
  // Counted in whole seconds. Files that cannot be examined are passed over, and a list without
  // any gives "0".
  int64_t newest = 0;
  for (const std::string& path : paths)
    if (struct stat file; stat((content + "/" + path).c_str(), &file) == 0)
      newest = std::max<int64_t>(newest, file.st_mtime);
  return std::to_string(newest);
}

Paths filesOf(const std::string& content, const Group& group) {
  Paths paths;
  std::error_code missing;
  for (const std::string from : group.from) {
    if (std::filesystem::is_regular_file(content + "/" + from, missing)) paths.push_back(from);
    // With the error code, a missing folder or a plain file gives an empty iteration instead of an
    // exception. The plain file has been added by the line above.
    for (const auto& file : std::filesystem::recursive_directory_iterator(content + "/" + from, missing))
      if (file.is_regular_file()) paths.push_back(file.path().string().substr(content.size() + 1));
  }
  // Directories are listed in no particular order; sorting keeps archives and links the same from
  // one start to the next.
  std::ranges::sort(paths);
  return paths;
}

}  // namespace

void offerBundles(Pages& pages, const std::string& content, int port) {
  const std::string address = "http://127.0.0.1:" + std::to_string(port);
  engine::Xml list{.name = "Root", .children = {{.name = "Groups"}}};
  for (const Group& group : groups) {
    const Paths files = filesOf(content, group);
    engine::Xml links{.name = "Links"};
    const auto offer = [&](const std::string& page, const Paths& paths) {
      // The handler cannot change its own captures, but it can fill the archive behind the shared
      // pointer. Copies of the handler share that archive too.
      pages.byPath[page] =
          [packer = std::make_shared<Packer>(Packer{content, ":" + std::to_string(port) + "/", paths})](
              const PageRequest&) { return packer->packed(); };
    };
    const auto link = [&](const std::string& name, const std::string& page, const Paths& paths) {
      links.children.push_back(
          {.name = "Link",
           .attributes = {{"name", name}, {"url", address + page}, {"ver", versionOf(content, paths)}}});
    };
    const std::string all = std::string("/bundles/") + group.name;
    if (group.isOneArchive) offer(all, files);
    if (group.onlyLink) link(group.onlyLink, all, files);
    for (const std::string& file : files) {
      if (group.onlyLink || kindOf(file) != kindOf(group.from.front())) continue;
      // The name drops folder and extension, so it has to be unique within its group. A file
      // "BGM/theme.ogg" is linked as "theme" with the page "/bundles/BGM/theme", whereas all links
      // of a one-archive group lead to the group's page.
      const std::string name = std::filesystem::path(file).stem(),
                        page = group.isOneArchive ? all : all + "/" + name;
      if (!group.isOneArchive) offer(page, {file});
      // In a shared archive one changed file gives every link a new version, since the whole
      // archive has to be fetched again.
      link(name, page, group.isOneArchive ? files : Paths{file});
    }
    list.children[0].children.push_back(
        {.name = "Group", .attributes = {{"name", group.name}}, .children = {links}});
  }
  pages.byPath["/AssetLink.xml"] = [text = list.write()](const PageRequest&) { return text; };
}

}  // namespace devserver
