/*
 * Turns a plain category name into the one the current edition uses, and tells whether a listed
 * name belongs to that edition. Both directions work from the same array of two categories and the
 * suffix that CSVManager gives.
 */
#include "assets/AssetBundleLocalize.h"

#include "assets/AssetBundleManager.h"
#include "data/persist/CSVManager.h"

#include <algorithm>
#include <array>

namespace {

constexpr std::array localizedBundleName = {AssetBundleManager::ASSET_CATEGORT_CSV,
                                            AssetBundleManager::ASSET_CATEGORT_ATLAS_BG};

// The category of which that may be the name in some edition.
const char* variantOf(const std::string& catName) {
  // A prefix is enough, so "csv" and "csvX" both count as "csv". A name with whitespace in it is
  // no variant and belongs to all editions.
  const auto isVariant = [&](const char* category) {
    return catName.starts_with(category) && catName.find_first_of(" \t\r\n\f\v") == std::string::npos;
  };
  const auto found = std::ranges::find_if(localizedBundleName, isVariant);
  return found == localizedBundleName.end() ? nullptr : *found;
}

}  // namespace

std::string AssetBundleLocalize::getLanguageSubFix() { return CSVManager::getLanguageSubFix(); }

std::string AssetBundleLocalize::getLocalizedCatName(const std::string& catName) {
  return std::find(localizedBundleName.begin(), localizedBundleName.end(), catName) ==
                 localizedBundleName.end()
             ? catName
             : catName + getLanguageSubFix();
}

bool AssetBundleLocalize::isNowLocalizedCatName(const std::string& catName) {
  const char* category = variantOf(catName);
  return !category || catName == category + getLanguageSubFix();
}
