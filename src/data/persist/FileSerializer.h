// One object in a readable file of its own, for what is no secret: the ids of the scheduled notifications.
#pragma once

#include "core/app/Debug.h"
#include "engine/fields/json.h"
#include "engine/system/files.h"

#include <filesystem>

template <class T>
class FileSerializer {
 public:
  explicit FileSerializer(std::string filepath = "") : Filename(std::move(filepath)) {}

  std::string Filename;
  T obj{};

  // Replaces the file whole; throws std::system_error when it cannot be written.
  void Serialize() const {
    Debug::Log("FileSerializer<T>::Serialize Filename=", Filename);
    if (const auto failure = engine::writeFile(Filename, engine::toJson(obj), 0600))
      throw std::system_error(failure, Filename);
  }

  // False when there is no readable file; `obj` is then as it was.
  bool Deserialize() {
    Debug::Log("FileSerializer<T>::Deserialize Filename=", Filename);
    try {
      T read{};
      engine::fromJson(engine::readFile(Filename).value(), read);
      obj = std::move(read);
      return true;
    } catch (const std::exception&) {
      Debug::Log("FileSerializer<T>::Deserialize File not Found");
      return false;
    }
  }

  bool DeleteFile() const {
    Debug::Log("FileSerializer<T>::DeleteFile Filename=", Filename);
    std::error_code failure;
    std::filesystem::remove(Filename, failure);
    return !failure;
  }
};
