// One object in a readable XML file, for what is no secret: the ids of the scheduled notifications.
#pragma once

#include "core/Debug.h"
#include "engine/fields/json.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "engine/xml/Xml.h"

#include <filesystem>

// JSON as XML: the items and members are the elements inside, of which records and texts say what they are.
namespace readableXml {
engine::Xml of(const std::string& name, const engine::Json& value);
engine::Json toJson(const engine::Xml& element);
}  // namespace readableXml

// T is a record, or a list of records, numbers or texts.
template <class T>
class FileSerializer {
 public:
  explicit FileSerializer(std::string filepath = "") : Filename(std::move(filepath)) {}

  std::string Filename;
  T obj{};

  // Replaces the file whole; throws std::system_error when it cannot be written.
  void Serialize() const {
    Debug::Log("FileSerializer<T>::Serialize Filename=", Filename);
    const auto json = engine::Json::parse(engine::toJson(obj));
    if (const auto failure = engine::writeFile(Filename, readableXml::of("list", json).write(), 0600))
      throw std::system_error(failure, Filename);
  }

  // False when there is no readable file; `obj` is then as it was.
  bool Deserialize() {
    Debug::Log("FileSerializer<T>::Deserialize Filename=", Filename);
    try {
      T read{};
      const auto file = engine::Xml::parse(engine::readFile(Filename).value());
      engine::fromJson(readableXml::toJson(file).write(), read);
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
