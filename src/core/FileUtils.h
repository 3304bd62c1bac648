// Whole files of the player's device, for who can do without one: what fails is logged, and reads as nothing.
// Who must know more uses engine/system/files.h.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class FileUtils {
 public:
  // Replace the file, and make its folder if it is missing. No bytes write no file; an empty text does.
  static void WriteText(const std::string& path, std::string_view txt);  // UTF-8
  static void WriteBytes(const std::string& filePath, std::string_view bytes);
  static std::optional<std::string> ReadText(const std::string& filePath) { return ReadBytes(filePath); }
  static std::optional<std::string> ReadBytes(const std::string& filePath);

  static bool FileExists(const std::string& filePath);
  static bool DirExists(const std::string& filePath);
  static int64_t FileSize(const std::string& filePath);      // 0 when it is missing
  static void CreateDirectory(const std::string& filePath);  // the one that the file lies in
};
