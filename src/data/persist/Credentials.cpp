#include "data/persist/Credentials.h"

#include "data/persist/SaveKeys.h"
#include "data/persist/SecretFile.h"
#include "engine/core/log.h"
#include "engine/json/Json.h"
#include "engine/system/folders.h"

namespace {

SecretFile file() { return {engine::dataFolder() + "/login.dat", SaveKeys::get().SAVE_DATA_CRYPT_KEY}; }

}  // namespace

Credentials Credentials::load() {
  Credentials stored;
  const std::string text = file().read();
  if (!text.empty())
    engine::guarded("The stored login", [&] {
      const engine::Json json = engine::Json::parse(text);
      stored = {json["JPLoginName"].asText(), json["JPPassword"].asText()};
    });
  return stored;
}

bool Credentials::store() const {
  const auto json = engine::Json::object({{"JPLoginName", loginName}, {"JPPassword", password}});
  const auto failure = file().write(json.write());
  if (failure) engine::logError("The login of this device could not be kept: " + failure.message());
  return !failure;
}
