/*
 * Finds the device's key text and keeps its copies in step. The Keychain item is asked first and
 * rewrites the file; failing that, the file and then a plain item are tried, and what they give is
 * added to the Keychain. The answer is cached, so the places are read only until a key is found.
 */
#include "data/persist/UniqueDataWork.h"

#include "core/Debug.h"
#include "data/persist/Keychain.h"
#include "data/persist/SaveKeys.h"
#include "data/persist/SecretFile.h"

COMPONENT(UniqueDataWork)

namespace {

// The developer's team and the application, by which the key store tells items apart.
const std::string group = "CINDERGATE." + Keychain::GetCFBundleVersion();
const std::string service = Keychain::GetCFBundleVersion() + ".device.uukey";

SecretFile file() { return {Keychain::folder() + "/unique.dat", SaveKeys::get().UNIQUE_DATA_KEY}; }

}  // namespace

const std::string& UniqueDataWork::GetUnique() {
  // An empty answer is not remembered as such: the search runs again on the next call.
  if (!_cacheUniqueInfo.empty()) return _cacheUniqueInfo;
  _cacheUniqueInfo = _GetAppUnique();
  Debug::Log(_cacheUniqueInfo.empty() ? "UniqueDataWork not fond Unique." : "UniqueDataWork use app Unique.");
  return _cacheUniqueInfo;
}

std::string UniqueDataWork::_GetAppUnique() {
  std::string uukey = Keychain::GetItem(group, service, service);
  if (!uukey.empty()) {
    Debug::Log("_GetAppUnique use keychain data.");
    _SaveFile(uukey);
    return uukey;
  }
  Debug::LogWarning("_GetAppUnique not fond keychain uukey");
  uukey = file().read();
  if (uukey.empty()) {
    uukey = Keychain::GetPlainItem(group, service, service);
    if (!uukey.empty()) _SaveFile(uukey);
  }
  if (uukey.empty()) {
    Debug::LogWarning("_GetAppUnique not fond file uukey");
    return {};
  }
  if (const int64_t status = Keychain::ItemAdd(group, service, service, uukey))
    Debug::LogError("_GetAppUnique Keychain.ItemAdd error ", status);
  return uukey;
}

void UniqueDataWork::SaveUnique(const std::string& uukey) {
  // GetUnique searches the stored places first, so a key found there wins over the new one.
  if (GetUnique().empty()) StrongSaveUnique(uukey);
}

void UniqueDataWork::StrongSaveUnique(const std::string& uukey) {
  _SaveAppUnique(uukey);
  _cacheUniqueInfo = uukey;
}

void UniqueDataWork::_SaveAppUnique(const std::string& uukey) {
  // A failure here is only logged, and the file is written all the same.
  if (const int64_t status = Keychain::ItemAdd(group, service, service, uukey))
    Debug::LogError("_SaveAppUnique error. ", status);
  _SaveFile(uukey);
}

void UniqueDataWork::_SaveFile(const std::string& uukey) {
  if (const auto failure = file().write(uukey)) Debug::LogError("_SaveFile: ", failure.message());
}

// A key already cached stays, so SaveUnique stores nothing afterwards while this object lives.
void UniqueDataWork::_RemoveAppUnique() {
  if (const int64_t status = Keychain::ItemDelete(group, service, service))
    Debug::LogError("_RemoveAppUnique error. ", status);
  file().remove();
}
