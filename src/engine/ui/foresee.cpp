#include "engine/ui/foresee.h"

#include "engine/core/Engine.h"
#include "engine/core/Loaded.h"
#include "engine/core/log.h"
#include "engine/core/rehearsal.h"
#include "engine/draw/Texture.h"

#include <chrono>
#include <future>
#include <map>
#include <set>

namespace engine {
namespace {

using Decoding = std::map<std::string, std::future<std::optional<Image>>>;  // by the key of the picture

// Follows the templates and atlases that a file names, and starts to decode each picture once. It runs beside
// the game, and so with resources of its own.
class Search {
 public:
  Search(Resources resources, std::set<std::string> known)
      : resources_(std::move(resources)), known_(std::move(known)) {}

  Decoding run(const std::string& kind, const std::string& path) {
    kind == "pictures" ? decode(path) : follow(kind, path);
    return std::move(found_);
  }

 private:
  void follow(const std::string& kind, const std::string& path) {
    if (!known_.insert(resources_.keyOf(kind, path)).second) return;
    const auto text = resources_.text(kind, path + ".json");
    if (text) guarded(kind + " " + path, [&] { look(Json::parse(*text)); });
  }
  void look(const Json& json) {
    if (json.isArray())
      for (const Json& item : json.items()) look(item);
    if (!json.isObject()) return;
    for (const auto& [name, value] : json.members()) {
      if (!value.isText())
        look(value);
      else if (name == "template")
        follow("templates", value.asText());
      else if (name == "atlas")
        follow("atlases", value.asText());
      else if (name == "texture" || name == "picture")
        decode(value.asText());
    }
  }
  void decode(const std::string& path) {
    const std::string key = resources_.keyOf("pictures", path);
    if (!known_.insert(key).second) return;
    if (auto file = pictureFile(resources_, path))
      found_[key] = std::async([file = std::move(*file)] { return decodeImage(file); });
  }

  const Resources resources_;
  std::set<std::string> known_;  // what has been followed, and the pictures that are loaded
  Decoding found_;
};

// Where the device gives no further thread, the work is done by whoever asks for its result.
template <class T>
bool isReady(const std::future<T>& future) {
  return future.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
}

class Foresight {
 public:
  void begin(const std::string& kind, const std::string& path) {
    std::erase_if(decoding_, [](const auto& entry) { return isReady(entry.second); });
    std::set<std::string> known = module<Loaded<Texture>>().held();
    for (const auto& [key, image] : decoding_) known.insert(key);
    searches_.push_back(std::async(
        [=, resources = Engine::get().resources] { return Search(resources, known).run(kind, path); }));
  }
  bool isDone() {
    if (!std::ranges::all_of(searches_, [](const auto& search) { return isReady(search); })) return false;
    collect();
    return std::ranges::all_of(decoding_, [](const auto& entry) { return isReady(entry.second); });
  }
  std::optional<Image> take(const std::string& key) {
    collect();
    auto found = decoding_.extract(key);
    return found ? found.mapped().get() : std::nullopt;
  }

 private:
  void collect() {  // a search takes a few milliseconds
    for (auto& search : std::exchange(searches_, {})) decoding_.merge(search.get());
  }

  std::vector<std::future<Decoding>> searches_;
  Decoding decoding_;
};

}  // namespace

void foresee(const std::string& kind, const std::string& path) {
  if (!isRehearsal) module<Foresight>().begin(kind, path);
}
bool isForeseen() { return module<Foresight>().isDone(); }
std::optional<Image> takeForeseen(const std::string& picture) {
  return module<Foresight>().take(Engine::get().resources.keyOf("pictures", picture));
}

std::optional<std::string> pictureFile(const Resources& resources, const std::string& path) {
  auto file = resources.bytes("pictures", path + ".png");
  return file ? file : resources.bytes("pictures", path + ".jpg");
}

}  // namespace engine
