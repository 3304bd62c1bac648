// Keeps the master data, one file for each table and for each version stamp, in a folder for each game
// server.
//
// A save writes only what has changed. The time stamp `updateTime` vouches for the tables on the disk, since
// the server sends no row again that is older: it rises after they are written, and falls before. What could
// not be written is tried again with the next save.
//
// The files are written beside the game. Whoever reads, removes or ends waits for the last of them.
//
// The files can be read only under the account that was current when this work first used its cipher.
#pragma once

#include "core/async/LinkCallBack.h"
#include "data/persist/SaveWorkBase.h"
#include "engine/core/SideWork.h"

#include <functional>
#include <set>
#include <unordered_map>
#include <vector>

struct DSStuff;
namespace engine {
struct Field;
}

class StuffSaveWork final : public SaveWorkBase, public engine::Tracked {
 public:
  ~StuffSaveWork() override;

  // Remembers the state against which the next save compares; null forgets it, and all is written.
  void calcCompare(const Ptr<DSStuff>& saveData);
  // Saves the tables with a newer row than at the last comparison, those that `saveData` lists as forced, and
  // the `changed` fields. Unlike a comparison, which the next merge makes anew, these are remembered until
  // they are written.
  void Save(const Ptr<DSStuff>& saveData, const std::set<std::string_view>& changed = {});
  bool isSaving();  // the next save would have to wait
  bool isSaved(std::string_view table) { return !isSaving() && !unsaved.contains(table); }

  // Puts a new container into `outDS` at once and fills it, one table a frame; then the continuation fires.
  // If a file was damaged, `updateTime` is 0, so that the server sends everything again.
  LCB Load(Ptr<DSStuff>& outDS);

  void Remove();  // the folder of the chosen server

  // The empty partition is the folder, any other one a file by its scrambled name.
  std::string GetFilePath(const std::string& partition) const override;
  static std::string encryptDsName(std::string_view name);

  // A copy that shares no row with its source; null of null.
  template <class T>
  static Ptr<T> CloneJson(const Ptr<T>& source) {
    return source ? JsonToObject<T>(engine::toJson(*source)) : nullptr;
  }
  // Logs the first field that differs.
  template <class T>
  static bool PublicInstancePropertiesEqual(const T& self, const T& to) {
    return isEqual(engine::recordType<T>(), &self, &to);
  }

 protected:
  engine::Aes NewCrypt() const override;

 private:
  struct Loading;
  struct File {
    std::string_view field;
    int64_t time;  // which the time stamp then has
    std::function<bool()> write;
  };
  using Written = std::vector<const File*>;

  static bool isEqual(const engine::RecordType& type, const void* self, const void* to);
  bool needsSaving(const engine::Field& field, const DSStuff& saveData) const;
  File fileOf(const engine::Field& field, const DSStuff& saveData);
  static Written writeAll(const std::vector<File>& files);
  void finishSaving();
  void loadNext(std::shared_ptr<Loading> loading);
  bool LoadOnePropOfDS(const engine::Field& field, DSStuff& dsstuff);  // whether the file was damaged
  std::string pathOf(const engine::Field& field) const;

  // By field: the time of its newest row, or its value.
  std::unordered_map<std::string_view, int64_t> _cacheCompare;
  std::set<std::string_view> unsaved;  // changed since they were written
  int64_t savedTime = 0;               // the time stamp on the disk
  std::vector<File> files;             // of the last save
  engine::SideWork<Written> saving;
};
