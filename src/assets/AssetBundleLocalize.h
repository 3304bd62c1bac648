// Some categories of bundles exist once for each edition: their names end with its code.
#pragma once

#include <string>

struct AssetBundleLocalize {
  static std::string getLanguageSubFix();  // empty for the edition that has the plain names
  static std::string getLocalizedCatName(const std::string& catName);  // other categories stay as they are
  static bool isNowLocalizedCatName(const std::string& catName);       // false for another edition's
};
