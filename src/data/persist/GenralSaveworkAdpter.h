// A save work for one record of any type in a file of its own.
#pragma once

#include "data/persist/SaveWorkBase.h"

template <class T>
class GenralSaveworkAdpter : public SaveWorkBase {
 public:
  explicit GenralSaveworkAdpter(std::string path) : filePath(std::move(path)) {}
  std::string GetFilePath(const std::string&) const override { return filePath; }

  bool Save(const T& saveData) { return _Save(saveData, filePath); }
  Ptr<T> Load() { return _Load<T>(filePath); }  // null when the file is missing or damaged

 private:
  std::string filePath;
};
