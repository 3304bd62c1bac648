/*
 * Asks the engine for each storage folder on every call and keeps no copy; the external cache is
 * the ordinary cache folder.
 */
#include "core/CustomFileUtil.h"

#include "engine/system/folders.h"

#include <filesystem>

namespace {

// The weak form also resolves a path whose last parts do not exist yet.
std::string canonical(const std::string& folder) { return std::filesystem::weakly_canonical(folder); }

}  // namespace

std::string CustomFileUtil::FilesDir() { return canonical(engine::configFolder()); }
std::string CustomFileUtil::CacheDir() { return canonical(engine::cacheFolder()); }
std::string CustomFileUtil::ExternalFilesDir() { return canonical(engine::dataFolder()); }
std::string CustomFileUtil::ExternalCacheDir() { return CacheDir(); }
std::string CustomFileUtil::ExternalUserDirectory() { return canonical(engine::sharedFolder()); }
