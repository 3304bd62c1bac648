// The save container, in which every whole record is kept on the device, and the base of the works that each
// keep one kind of save.
//
// A container holds the record's JSON, gzipped and encrypted, with the SHA-512 of the JSON hidden at a random
// place of the cipher text: int32 place | cipher text before it | 64 bytes digest | the rest.
//
// Loading never throws: what is missing or damaged loads as nothing, and the work's owner decides what
// follows.
#pragma once

#include "core/Debug.h"
#include "core/prelude.h"
#include "engine/crypto/Aes.h"
#include "engine/fields/json.h"
#include "engine/system/files.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

class SaveWorkBase {
 public:
  static constexpr size_t HashSize = 64;

  virtual ~SaveWorkBase() = default;

  // A partition names one file of a work that keeps several; the other works ignore it.
  virtual std::string GetFilePath(const std::string& partition) const = 0;

  std::string CreateRequestBody(std::string_view plain);
  // Nothing if the container is damaged or was written with other keys; `error` then says what was noticed.
  std::optional<std::string> ResponseBodyToBinary(std::string& error, std::string_view bytes);

  void Remove() { RemoveFile(GetFilePath("")); }
  static void RemoveFile(const std::string& path);  // a file, or a folder with all that is in it

  // The record, or null for an empty text, for "null" and for broken JSON.
  template <class T>
  static Ptr<T> JsonToObject(std::string_view json);

 protected:
  static engine::Aes CreateCrypt(const std::string& cryptKeyPrefix, const std::string& key);
  virtual engine::Aes NewCrypt() const;  // from the texts that most works share
  const engine::Aes& GetCrypt();         // made on first use, and again for other keys

  // The file is replaced whole, or it stays as it was and the result is false.
  template <class T>
  bool _Save(const T& saveData, const std::string& path) {
    return SaveText(engine::toJson(saveData), path);
  }
  bool SaveText(std::string_view json, const std::string& path);
  // The same as a work for any thread. It may outlive this object.
  std::function<bool()> SavingText(std::string json, std::string path);

  template <class T>
  Ptr<T> _Load(const std::string& path) {
    std::string error;
    const std::optional<std::string> json = LoadText(error, path);
    return json ? JsonToObject<T>(*json) : nullptr;
  }
  // `error` stays empty when there is no file.
  std::optional<std::string> LoadText(std::string& error, const std::string& path);

  bool _debugNotEncrypt = false;  // a developer's switch: readable files
  engine::Flush flush = engine::Flush::now;

 private:
  std::optional<engine::Aes> _aesCrypt;
  std::string _madeFor;  // these keys
};

template <class T>
Ptr<T> SaveWorkBase::JsonToObject(std::string_view json) {
  if (json.empty() || json == "null") return nullptr;
  try {
    const Ptr<T> record = make<T>();
    engine::fromJson(json, *record);
    return record;
  } catch (const std::exception& failure) {
    Debug::LogError("JSON DeserializeObject ERR:", failure.what());
    return nullptr;
  }
}
