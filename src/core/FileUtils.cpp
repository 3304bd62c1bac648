/*
 * Turns failures of file access into a log entry or a plain false, 0 or nothing, so that callers
 * need not handle errors. Writing bytes goes through writing text, and reading text through
 * reading bytes.
 */
#include "core/FileUtils.h"

#include "core/Debug.h"
#include "engine/system/files.h"

#include <filesystem>

namespace fs = std::filesystem;

void FileUtils::WriteText(const std::string& path, std::string_view txt) {
  if (const auto failure = engine::writeFile(path, txt))
    Debug::LogError(failure.message(), " filePath:", path);
}

void FileUtils::WriteBytes(const std::string& filePath, std::string_view bytes) {
  // Empty input leaves a file that is already there untouched.
  if (!bytes.empty()) WriteText(filePath, bytes);
}

std::optional<std::string> FileUtils::ReadBytes(const std::string& filePath) {
  if (filePath.empty()) return std::nullopt;
  auto content = engine::readFile(filePath);
  if (!content) Debug::LogError("unreadable filePath:", filePath);
  return content;
}

bool FileUtils::FileExists(const std::string& filePath) {
  std::error_code failure;
  return fs::exists(filePath, failure) && !fs::is_directory(filePath, failure);
}

bool FileUtils::DirExists(const std::string& filePath) {
  std::error_code failure;
  return fs::is_directory(filePath, failure);
}

int64_t FileUtils::FileSize(const std::string& filePath) {
  std::error_code failure;
  const auto size = fs::file_size(filePath, failure);
  // On failure the size is the largest unsigned value, so it must not be passed on.
  return failure ? 0 : static_cast<int64_t>(size);
}

void FileUtils::CreateDirectory(const std::string& filePath) {
  // For "a/b/c.txt" this makes a/b; a bare file name has no folder to make.
  const fs::path folder = fs::path(filePath).parent_path();
  std::error_code failure;
  if (!folder.empty()) fs::create_directories(folder, failure);
  if (failure) Debug::LogError(failure.message(), " filePath:", filePath);
}
