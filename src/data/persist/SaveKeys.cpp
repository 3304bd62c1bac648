#include "data/persist/SaveKeys.h"

#include "core/Common.h"
#include "data/persist/Keychain.h"
#include "data/persist/setAside.h"
#include "engine/core/log.h"
#include "engine/json/Json.h"
#include "engine/system/FileLock.h"
#include "engine/system/files.h"
#include "engine/system/folders.h"

#include <filesystem>
#include <random>

namespace {

constexpr std::string_view hexDigits = "0123456789abcdef";
constexpr std::string_view capitalsAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

struct Form {
  const char* name;
  std::string SaveKeys::*text;
  size_t length;
  std::string_view letters;
};
constexpr Form forms[] = {
    {"DATA_PRE_CRYPT_KEY", &SaveKeys::DATA_PRE_CRYPT_KEY, 20, capitalsAndDigits},
    {"SAVE_DATA_CRYPT_KEY", &SaveKeys::SAVE_DATA_CRYPT_KEY, 40, hexDigits},
    {"LOCAL_DATA_CRYPT_KEY", &SaveKeys::LOCAL_DATA_CRYPT_KEY, 8, capitalsAndDigits},
    {"NO_ACCOUNT_KEY", &SaveKeys::NO_ACCOUNT_KEY, 16, capitalsAndDigits},
    {"TABLE_NAME_PAD", &SaveKeys::TABLE_NAME_PAD, 50, capitalsAndDigits},
    {"UNIQUE_DATA_KEY", &SaveKeys::UNIQUE_DATA_KEY, 32, hexDigits},
};

std::string make(const Form& form) {
  std::random_device device;
  std::uniform_int_distribution<size_t> letter(0, form.letters.size() - 1);
  std::string text;
  while (text.size() < form.length) text += form.letters[letter(device)];
  return text;
}

// Nothing when there is a file that cannot be used.
std::optional<engine::Json> readSettings(const std::string& file) {
  engine::Json settings = engine::Json::object();
  std::error_code failure;
  if (!std::filesystem::exists(file, failure) && !failure) return settings;
  const bool readable = engine::guarded("The keys of this installation", [&] {
    settings = engine::Json::parse(engine::readFile(file).value());
    settings.members();
    for (const Form& form : forms) settings.get(form.name, "");  // throws for what is no text
  });
  return readable ? std::optional(settings) : std::nullopt;
}

constexpr const char* markOfKeys = "/written-with";

bool holdsSaves(const std::string& folder) {
  std::error_code failure;
  for (const auto& file : std::filesystem::directory_iterator(folder, failure))
    if (file.path() != folder + markOfKeys) return true;
  return false;
}

// Each folder tells with which keys it was written. Saves of another installation, or of keys that are gone,
// would look damaged and be replaced one after the other. Set aside as a whole, they can be put back with
// their keys. Returns false when they stand in the way.
bool makeRoomFor(const SaveKeys& keys) {
  const std::string own = Common::GetMd5Hash(keys.DATA_PRE_CRYPT_KEY);
  bool isFree = true;
  for (const std::string& folder : {engine::dataFolder(), Keychain::folder()}) {
    const std::string mark = folder + markOfKeys;
    const std::string written = engine::readFile(mark).value_or("");
    if (written == own) continue;
    const bool isForeign = written.size() == own.size() && holdsSaves(folder);
    if (isForeign && !setAside(folder))
      isFree = false;
    else
      engine::writeFile(mark, own, 0600);  // should this fail, so does whatever is saved there
  }
  return isFree;
}

std::error_code store(const engine::Json& settings, const std::string& file) {
  return engine::writeFile(file, settings.writePretty() + "\n", 0600);
}

}  // namespace

SaveKeys SaveKeys::load(const std::string& file) {
  const engine::FileLock lock(file + ".lock");  // two clients that start for the first time make one set
  std::optional<engine::Json> settings = readSettings(file);
  if (!settings && setAside(file)) settings = engine::Json::object();
  SaveKeys keys;
  keys.areMadeUp = !settings;
  bool complete = true;
  for (const Form& form : forms) {
    std::string& text = keys.*form.text;
    if (settings) text = settings->get(form.name, "");
    if (!text.empty()) continue;
    text = make(form);
    if (settings) settings->set(form.name, text);
    complete = false;
  }
  if (settings && !complete)
    if (const auto failure = store(*settings, file)) {
      engine::logError("The keys of this installation could not be stored: " + file + ": " +
                       failure.message());
      keys.missingIn = file;
    }
  if (settings) keys.areMadeUp = !makeRoomFor(keys);
  return keys;
}

namespace {
std::optional<SaveKeys> inUse;
}

const SaveKeys& SaveKeys::get() {
  if (!inUse) inUse = load(engine::configFolder() + "/save-keys.json");
  return *inUse;
}

bool SaveKeys::keep() {
  const std::string file = get().missingIn;
  if (file.empty()) return true;
  const engine::FileLock lock(file + ".lock");
  std::optional<engine::Json> settings = readSettings(file);
  if (!settings) return false;
  for (const Form& form : forms) {
    const std::string& text = *inUse.*form.text;
    if (settings->get(form.name, text) != text) return false;  // another client has made its own since
    settings->set(form.name, text);
  }
  if (store(*settings, file)) return false;
  inUse->missingIn.clear();
  return true;
}

void SaveKeys::use(std::optional<SaveKeys> keys) { inUse = std::move(keys); }
