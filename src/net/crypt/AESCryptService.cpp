/*
 * Builds the cipher once, on creation, from the component's settings; until then there is nothing
 * to encrypt with.
 */
#include "net/crypt/AESCryptService.h"

#include "engine/core/Engine.h"
#include "net/crypt/AESCryptUtil.h"

COMPONENT(AESCryptService, isSingleton, keySize, mode, padding, md5Key)

Ref<AESCryptService> AESCryptService::Instance() {
  if (_instance) return _instance;
  const Ref<Object> host = engine::Engine::get().world.find("AESCryptServiceSingleton");
  return host ? host->component<AESCryptService>() : nullptr;
}

void AESCryptService::onCreated() {
  if (isSingleton) Registered::onCreated();
  // Digits that do not decode throw here and leave _crypt empty, so a later Encrypt() would throw
  // from value().
  const std::string key = AESCryptUtil::HexToByteArray(md5Key);
  _crypt.emplace(keySize, mode, padding, key, key);
}
