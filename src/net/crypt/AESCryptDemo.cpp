/*
 * Sends the component's text through Encrypt and DecryptText once, on creation, which needs a
 * service that Instance() can find by then.
 */
#include "net/crypt/AESCryptDemo.h"

#include "core/Debug.h"
#include "net/crypt/AESCryptService.h"

COMPONENT(AESCryptDemo, plainText)

void AESCryptDemo::onCreated() {
  Debug::Log("Encrypting: ", plainText);
  const std::string encrypted = AESCryptService::Instance()->Encrypt(plainText);
  Debug::Log("Encrypted: ", encrypted.size(), " bytes");
  Debug::Log("Decrypted: ", AESCryptService::Instance()->DecryptText(encrypted));
}
