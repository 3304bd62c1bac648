// The device's storage folders, as canonical paths.
#pragma once

#include "core/async/plugin/Singleton.h"

#include <string>

class CustomFileUtil : public plugin::Singleton<CustomFileUtil> {
 public:
  static std::string FilesDir();
  static std::string CacheDir();
  static std::string ExternalFilesDir();
  static std::string ExternalCacheDir();
  static std::string ExternalUserDirectory();  // outlives the client's own data
};
