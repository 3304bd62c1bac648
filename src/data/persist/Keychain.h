// A small store of secrets that outlives a reinstallation: one encrypted file for each item, in the device's
// shared storage.
#pragma once

#include <string>

class Keychain {
 public:
  static std::string GetItem(const std::string& accessGroupName, const std::string& serviceName,
                             const std::string& account);  // empty when there is none
  // Earlier clients did not encrypt their items. Damage may look like one of those, so ask for it last.
  static std::string GetPlainItem(const std::string& accessGroupName, const std::string& serviceName,
                                  const std::string& account);
  // Both return 0, or what went wrong.
  static int64_t ItemAdd(const std::string& accessGroupName, const std::string& serviceName,
                         const std::string& account, const std::string& valueData);
  static int64_t ItemDelete(const std::string& accessGroupName, const std::string& serviceName,
                            const std::string& account);

  static std::string GetCFBundleVersion() { return "com.bundle.identifer"; }  // stands in the names of items

  static std::string folder();  // of everything that outlives a reinstallation
};
