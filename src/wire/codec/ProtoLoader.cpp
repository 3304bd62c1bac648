/*
 * Moves whole messages between the ProtoLoader templates and files or the engine's resources; a
 * missing file gives an empty optional, while a failed read or write throws.
 */
#include "wire/codec/ProtoLoader.h"

#include "engine/core/Engine.h"
#include "engine/system/files.h"

#include <filesystem>

void ProtoLoader::save(const std::string& folder, const std::string& fileName, std::string_view bytes) {
  std::filesystem::create_directories(folder);
  if (const std::error_code error = engine::writeFile(folder + fileName, bytes))
    throw std::system_error(error, folder + fileName);
}

std::optional<std::string> ProtoLoader::load(const std::string& path) {
  if (!std::filesystem::exists(path)) return std::nullopt;
  std::optional<std::string> bytes = engine::readFile(path);
  // The file was found just above, so this is a failed read and not an absent file.
  if (!bytes) throw std::runtime_error(path + " cannot be read");
  return bytes;
}

std::optional<std::string> ProtoLoader::loadResource(const std::string& path) {
  return engine::Engine::get().resources.bytes("texts", path);
}
