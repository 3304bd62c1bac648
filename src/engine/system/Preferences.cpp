/*
 * Keeps all values in one JSON object in memory and writes it as a whole. Each change clears
 * isSaved_; the next save() writes the file, be it called directly, by the destructor, or, for the
 * player's own preferences, when the client goes to the background.
 */
#include "engine/system/Preferences.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/system/files.h"
#include "engine/system/folders.h"

namespace engine {

// A phone ends what it has sent to the background without a word.
Preferences::Preferences() : Preferences(configFolder() + "/preferences.json") {
  Engine::get().paused.add(this, [this](bool isAway) {
    if (isAway) save();
  });
}

Preferences::Preferences(std::string file) : file_(std::move(file)) {
  const auto text = readFile(file_);
  // Without a file the object stays empty and counts as saved, so none is written before the first
  // change.
  if (!text) return;
  guarded("preferences", [&] {
    // Read into an object of its own first: if the text is refused, values_ is still the empty
    // object that the other methods rely on.
    Json read = Json::parse(*text);
    read.members();  // anything but an object is refused
    values_ = std::move(read);
  });
}

Preferences::~Preferences() { save(); }

int Preferences::getInt(std::string_view name, int fallback) const {
  const Json* value = values_.find(name);
  return value && value->isInteger() ? static_cast<int>(value->asInt64()) : fallback;
}

std::string Preferences::getText(std::string_view name, std::string_view fallback) const {
  const Json* value = values_.find(name);
  return value && value->isText() ? value->asText() : std::string(fallback);
}

void Preferences::remove(std::string_view name) {
  if (values_.remove(name)) isSaved_ = false;
}

void Preferences::removeAll() {
  values_ = Json::object();
  isSaved_ = false;
}

bool Preferences::save() {
  if (isSaved_) return true;
  return guarded("preferences", [&] {
    // Only the player may read them: some name an account.
    if (auto failure = writeFile(file_, values_.writePretty(), 0600)) throw std::system_error(failure, file_);
    // Reached after a successful write alone, so a save that failed is tried again next time.
    isSaved_ = true;
  });
}

void Preferences::set(std::string_view name, Json value) {
  values_.set(name, std::move(value));
  isSaved_ = false;
}

Preferences& preferences() { return module<Preferences>(); }

}  // namespace engine
