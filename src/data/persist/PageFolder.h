// The disk side of a page-file cache: a folder with one save container for each key, and a meta file that
// lists the keys with the times at which they were written and last read.
//
// Every change is on the disk when the call returns. Failures of the file system are logged, and the folder
// goes on with what it has. Pages that the meta file lacks, or all when it is lost, join the list again.
#pragma once

#include "data/persist/SaveWorkBase.h"
#include "engine/text/DateTime.h"

#include <vector>

struct onePageFileRecord {
  std::string keyName;
  engine::DateTime createTime;  // both in UTC, so that they compare right across summer time
  engine::DateTime lastAccessTime;
};

class PageFolder : private SaveWorkBase {
 public:
  using SaveWorkBase::JsonToObject;

  PageFolder(std::string savePath, int32_t maxSavedInstance);  // a negative limit is none; 0 keeps no file

  std::vector<std::string> keys() const;  // in the order in which they were first written, or as last trimmed
  void touch(const std::string& key);     // it was read just now

  std::optional<std::string> read(const std::string& key);  // the value's JSON
  void discard(const std::string& key);  // a page that cannot be read; the key stays listed
  void write(const std::string& key, std::string_view json);
  void trim();  // to the limit, those read longest ago first

  void remove(const std::string& key);
  void removeAll();

 private:
  std::string GetFilePath(const std::string& key) const override;
  std::string metaFile() const { return savePath + "/Metaa.meta"; }
  onePageFileRecord* find(const std::string& key);
  void LoadMeta();
  void SaveMeta();
  void addUnlisted();
  engine::DateTime now() const;

  std::string savePath;
  int32_t maxSavedInstance;
  std::vector<onePageFileRecord> allRec;
};
