#include "engine/ui/foresee.h"

#include "engine/core/Engine.h"
#include "engine/core/Loaded.h"
#include "engine/core/SideWork.h"
#include "engine/core/log.h"
#include "engine/core/rehearsal.h"
#include "engine/draw/Texture.h"
#include "engine/view/meshFile.h"

#include <algorithm>
#include <map>
#include <set>

namespace engine {
namespace {

using Decoding = SideWork<TexturePtr>;
using Pictures = std::map<std::string, Decoding>;  // by their keys
using Keys = std::set<std::string>;

// Follows the templates, atlases and meshes that a file names, and starts to decode each picture once. It
// runs beside the game, and so with resources of its own.
class Search {
 public:
  Search(Workers& decoders, Resources resources, Keys known)
      : decoders_(decoders), resources_(std::move(resources)), known_(std::move(known)) {}

  Pictures run(const std::vector<Foreseen>& all) {
    for (const auto& [kind, path] : all) kind == "pictures" ? decode(path) : follow(kind, path);
    return std::move(found_);
  }

 private:
  bool isNew(const std::string& kind, const std::string& path) {
    return followed_.insert(kind + "/" + resources_.keyOf(kind, path)).second;
  }
  void follow(const std::string& kind, const std::string& path) {
    if (!isNew(kind, path)) return;
    const auto text = resources_.text(kind, path + ".json");
    if (text) guarded(kind + " " + path, [&] { look(Json::parse(*text)); });
  }
  void followMesh(const std::string& path) {
    if (!isNew("meshes", path)) return;
    const auto file = resources_.bytes("meshes", path + ".mesh");
    if (file) guarded("mesh " + path, [&] { look(headOfMesh(*file)["materials"]); });
  }
  void look(const Json& json) {
    if (json.isArray())
      for (const Json& item : json.items()) look(item);
    if (!json.isObject()) return;
    for (const auto& [name, value] : json.members()) {
      if (name == "images" && value.isArray())
        for (const Json& image : value.items()) decode(image.asText());
      else if (!value.isText())
        look(value);
      else if (name == "template")
        follow("templates", value.asText());
      else if (name == "atlas")
        follow("atlases", value.asText());
      else if (name == "texture" || name == "picture")
        decode(value.asText());
      else if (name == "mesh")
        followMesh(value.asText());
    }
  }
  void decode(const std::string& path) {
    const std::string key = resources_.keyOf("pictures", path);
    if (!isNew("pictures", path)) return;
    if (known_.contains(key))
      found_[key] = {};
    else if (auto file = pictureFile(resources_, path))
      found_[key] = SideWork(
          [file = std::move(*file), path]() mutable { return Texture::decode(std::move(file), path); },
          decoders_);
  }

  Workers& decoders_;
  const Resources resources_;
  const Keys known_;  // pictures that are loaded or under way
  Keys followed_;
  Pictures found_;  // the known ones stand without work
};

class Foresight {
 public:
  void begin(std::vector<Foreseen> all) {
    constexpr int patience = 4;
    ++call_;
    const auto isOld = [this](const auto& picture) { return picture.call <= call_ - patience; };
    std::erase_if(kept_, isOld);
    std::erase_if(pictures_,
                  [&](const auto& entry) { return isOld(entry.second) && entry.second.image.isDone(); });
    auto held = module<Loaded<Texture>>().held();
    Keys known;
    for (const auto& [key, texture] : held) known.insert(key);
    for (const auto& [key, picture] : pictures_) known.insert(key);
    SideWork found([=, this, all = std::move(all), resources = Engine::get().resources] {
      return Search(decoders_, resources, known).run(all);
    });
    searches_.push_back({std::move(found), std::move(held), call_});
  }
  bool isDone() {
    if (!std::ranges::all_of(searches_, [](const auto& search) { return search.found.isDone(); }))
      return false;
    collect();
    return std::ranges::all_of(pictures_, [](const auto& entry) { return entry.second.image.isDone(); });
  }
  TexturePtr take(const std::string& key) {
    collect();
    auto found = pictures_.extract(key);
    return found ? found.mapped().image.take() : nullptr;
  }

 private:
  void collect() {  // a search takes a few milliseconds
    for (auto& [search, held, call] : std::exchange(searches_, {}))
      for (auto& [key, image] : search.take()) {
        if (image)
          pictures_.emplace(key, Picture{std::move(image), call});
        else if (const auto loaded = held.find(key); loaded != held.end())
          kept_.push_back({loaded->second, call});
        else if (const auto known = pictures_.find(key); known != pictures_.end())
          known->second.call = call;
      }
  }

  struct Picture {
    Decoding image;
    int call;  // the last that has asked for it
  };
  struct Kept {
    TexturePtr texture;
    int call;
  };
  struct Running {
    SideWork<Pictures> found;
    std::map<std::string, TexturePtr> held;
    int call;
  };
  Workers decoders_;  // of its own: a screen may have hundreds of pictures, and nobody else waits for them
  std::vector<Running> searches_;
  // Two searches at once may find the same one. It stays until it is ready: nobody waits for it.
  std::multimap<std::string, Picture> pictures_;
  std::vector<Kept> kept_;  // the scene that is being left may be the last to hold them
  int call_ = 0;
};

}  // namespace

void foresee(const std::string& kind, const std::string& path) { foresee({{kind, path}}); }
void foresee(std::vector<Foreseen> all) {
  if (!isRehearsal) module<Foresight>().begin(std::move(all));
}
bool isForeseen() { return module<Foresight>().isDone(); }
TexturePtr takeForeseen(const std::string& picture) {
  return module<Foresight>().take(Engine::get().resources.keyOf("pictures", picture));
}

std::optional<std::string> pictureFile(const Resources& resources, const std::string& path) {
  auto file = resources.bytes("pictures", path + ".png");
  return file ? file : resources.bytes("pictures", path + ".jpg");
}

}  // namespace engine
