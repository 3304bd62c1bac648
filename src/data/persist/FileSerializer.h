// A list of numbers in a readable XML file, for what is no secret: the ids of the scheduled notifications.
#pragma once

#include "core/Debug.h"
#include "engine/system/files.h"
#include "engine/text/numbers.h"
#include "engine/xml/Xml.h"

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
    engine::Xml list{.name = "list"};
    for (const auto& number : obj) list.children.push_back({.name = "item", .text = engine::toText(number)});
    if (const auto failure = engine::writeFile(Filename, list.write(), 0600))
      throw std::system_error(failure, Filename);
  }

  // False when there is no readable file; `obj` is then as it was.
  bool Deserialize() {
    Debug::Log("FileSerializer<T>::Deserialize Filename=", Filename);
    try {
      T read;
      const engine::Xml list = engine::Xml::parse(engine::readFile(Filename).value());
      for (const engine::Xml& item : list.children)
        read.push_back(engine::toNumber<typename T::value_type>(item.text).value());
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
