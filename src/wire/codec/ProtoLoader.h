// Records as messages, in memory and in files.
#pragma once

#include "wire/codec.h"

#include <optional>

class ProtoLoader {
 public:
  template <class T>
  static std::string serializeProtoObject(const T& obj) {
    return encode(obj);
  }
  template <class T>
  static Ptr<T> deserializeProtoObject(std::string_view bytes) {
    return decode<T>(bytes);
  }

  // The file's path is `objPath` directly followed by `fileName`; the folder `objPath` is made if it is
  // missing.
  template <class T>
  static void saveObjectToPath(const std::string& objPath, const std::string& fileName,
                               const T& serializedObject) {
    save(objPath, fileName, encode(serializedObject));
  }

  // Null when there is no such file or resource.
  template <class T>
  static Ptr<T> loadObjectFromPath(const std::string& path) {
    return decodeIfAny<T>(load(path));
  }
  template <class T>
  static Ptr<T> loadObjectFromResources(const std::string& resourcePath) {
    return decodeIfAny<T>(loadResource(resourcePath));
  }

 private:
  template <class T>
  static Ptr<T> decodeIfAny(const std::optional<std::string>& bytes) {
    return bytes ? decode<T>(*bytes) : nullptr;
  }
  static void save(const std::string& folder, const std::string& fileName, std::string_view bytes);
  static std::optional<std::string> load(const std::string& path);
  static std::optional<std::string> loadResource(const std::string& path);
};
