/*
 * Keeps the login as encrypted JSON in one file. A login that could not be written stays in
 * `unkept`, which goes before the file in load() until a later attempt succeeds. Only when the
 * file exists but gives no login does the saved account step in.
 */
#include "data/persist/Credentials.h"

#include "core/async/Singleton.h"
#include "data/persist/AccountSaveWork.h"
#include "data/persist/SaveKeys.h"
#include "data/persist/SecretFile.h"
#include "data/persist/setAside.h"
#include "engine/core/log.h"
#include "engine/json/Json.h"
#include "engine/system/folders.h"

namespace {

SecretFile file() { return {engine::dataFolder() + "/login.dat", SaveKeys::get().SAVE_DATA_CRYPT_KEY}; }

std::optional<Credentials> unkept;

std::optional<Credentials> readLogin() {
  const std::string text = file().read();
  if (text.empty()) return std::nullopt;
  try {
    const engine::Json json = engine::Json::parse(text);
    return Credentials{json["JPLoginName"].asText(), json["JPPassword"].asText()};
  } catch (const engine::JsonError&) {
    return std::nullopt;
  }
}

std::optional<Credentials> ofSavedAccount() {
  const Ptr<AccountData> account = AccountSaveWork().Load();
  if (!account || account->loginName.empty() || account->password.empty()) return std::nullopt;
  return Credentials{account->loginName, account->password};
}

std::error_code write(const Credentials& login) {
  // Without the keys that it is written with, the next start could not read it.
  if (!SaveKeys::keep()) return std::make_error_code(std::errc::no_space_on_device);
  // Only a readable login that differs is copied aside, and if the copy fails, the file is left as
  // it was.
  const auto former = readLogin();
  if (former && *former != login)
    if (const auto failure = copyAside(file().path())) return failure;
  const auto json = engine::Json::object({{"JPLoginName", login.loginName}, {"JPPassword", login.password}});
  return file().write(json.write());
}

}  // namespace

Credentials Credentials::load() {
  // A copy, because store() empties or overwrites `unkept` while this login is still needed.
  if (const auto login = unkept) {
    login->store();
    return *login;
  }
  if (const auto login = readLogin()) return *login;
  // In these cases the file is neither restored nor set aside.
  if (!file().exists() || SaveKeys::get().areMadeUp) return {};
  if (const auto login = ofSavedAccount()) {
    engine::logWarning("The login of this device could not be read and is restored from the saved account.");
    login->store();
    return *login;
  }
  ::setAside(file().path());
  return {};
}

bool Credentials::store() const {
  const std::error_code failure = write(*this);
  if (!failure) {
    unkept.reset();
    return true;
  }
  // Only the first of several failures in a row writes to the log and registers the clean-up.
  if (!unkept) {
    engine::logError("The login of this device could not be kept: " + failure.message());
    singletons::atEngineEnd([] { unkept.reset(); });
  }
  unkept = *this;
  return false;
}

void Credentials::storeAgain() {
  if (const auto login = unkept) login->store();
}

void Credentials::setAside() {
  // A login that is only in memory gets one more chance to reach the file, and so to be set aside
  // with it. Then it is dropped either way, or load() would bring it back.
  storeAgain();
  unkept.reset();
  ::setAside(file().path(), "replaced");
}
