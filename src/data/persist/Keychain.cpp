#include "data/persist/Keychain.h"

#include "core/CustomFileUtil.h"
#include "data/persist/SaveKeys.h"
#include "data/persist/SecretFile.h"

namespace {

SecretFile item(const std::string& group, const std::string& service, const std::string& account) {
  return {Keychain::folder() + "/keychain/" + group + "_" + service + "_" + account + ".dat",
          SaveKeys::get().UNIQUE_DATA_KEY};
}

}  // namespace

std::string Keychain::folder() { return CustomFileUtil::ExternalUserDirectory() + "/com.talmar.riftborn"; }

std::string Keychain::GetItem(const std::string& accessGroupName, const std::string& serviceName,
                              const std::string& account) {
  return item(accessGroupName, serviceName, account).read();
}

std::string Keychain::GetPlainItem(const std::string& accessGroupName, const std::string& serviceName,
                                   const std::string& account) {
  return item(accessGroupName, serviceName, account).readPlain();
}

int64_t Keychain::ItemAdd(const std::string& accessGroupName, const std::string& serviceName,
                          const std::string& account, const std::string& valueData) {
  return item(accessGroupName, serviceName, account).write(valueData).value();
}

int64_t Keychain::ItemDelete(const std::string& accessGroupName, const std::string& serviceName,
                             const std::string& account) {
  return item(accessGroupName, serviceName, account).remove().value();
}
