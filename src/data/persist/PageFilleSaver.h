// A keyed store of records on this device: a small cache in memory before a page folder, which has one
// encrypted file for each key.
//
//   PageFilleSaver<int64_t, BattleResult> saves(Common::GetSaveDataPath("BattleResult"), 20, 100);
//   saves.addDataBlock(result->BattleServerResultUID, result, true);
//
// Both are bounded, and what was used longest ago goes first. `getDataBlock` hands out the cached record
// itself: callers may change it and add it again.
#pragma once

#include "core/Debug.h"
#include "core/containers/Pair.h"
#include "data/persist/PageFolder.h"
#include "data/persist/oneAFrame.h"
#include "engine/fields/json.h"

#include <list>
#include <map>

template <class K, class T>
class PageFilleSaver : public std::enable_shared_from_this<PageFilleSaver<K, T>> {
 public:
  using All = std::map<K, Ptr<T>>;

  // At most so many records in memory, and so many files on the disk; a negative limit is none.
  explicit PageFilleSaver(const std::string& path, int32_t maxins = 10, int32_t maxSavedIns = 1000)
      : folder(path, maxSavedIns), maxInstance(maxins) {}

  Ptr<T> getDataBlock(const K& key);  // null when there is none, or its file is damaged
  // With `save` it is on the disk at once, otherwise only when other records push it out of the memory.
  void addDataBlock(const K& key, Ptr<T> data, bool save);
  void removeDataBlock(const K& key);
  void removeAllDataBlock();

  // Every key that has a file; a damaged one comes with a null record.
  using FromString = std::function<K(const std::string&)>;
  All getAllDataBlock(const FromString& fromString);
  // The same with one file a frame, as long as `go` exists. What is returned fires again and again with how
  // far it is, from 0.001 to 1, and with the same map, which fills up.
  using Progress = Pair<float, Ptr<All>>;
  LCB getAllDataBlockLCB(LinkCallBack::Guard go, FromString fromString);

 private:
  struct Entry {
    std::string key;
    Ptr<T> value;
  };
  using Entries = std::list<Entry>;  // the one used last stands at the end

  static std::string textOf(const K& key) {
    if constexpr (std::is_integral_v<K>)
      return std::to_string(key);
    else
      return key;
  }
  typename Entries::iterator find(const std::string& key) {
    return std::find_if(memData.begin(), memData.end(), [&](const Entry& entry) { return entry.key == key; });
  }
  void put(const std::string& key, Ptr<T> data, bool save);
  void load(const std::string& key);
  void saveSomeExpire(bool write);

  PageFolder folder;
  int32_t maxInstance;
  Entries memData;
};

template <class K, class T>
Ptr<T> PageFilleSaver<K, T>::getDataBlock(const K& key) {
  const std::string text = textOf(key);
  folder.touch(text);
  auto entry = find(text);
  if (entry == memData.end()) {
    load(text);
    entry = find(text);
  } else {
    Debug::Log("loading from mem cache:", text);
  }
  if (entry == memData.end()) return nullptr;
  memData.splice(memData.end(), memData, entry);
  return entry->value;
}

template <class K, class T>
void PageFilleSaver<K, T>::addDataBlock(const K& key, Ptr<T> data, bool save) {
  put(textOf(key), std::move(data), save);
}

template <class K, class T>
void PageFilleSaver<K, T>::put(const std::string& key, Ptr<T> data, bool save) {
  if (save) folder.write(key, engine::toJson(*data));
  if (const auto entry = find(key); entry != memData.end()) {
    entry->value = std::move(data);
    memData.splice(memData.end(), memData, entry);
    return;
  }
  memData.push_back({key, std::move(data)});
  saveSomeExpire(!save);
  folder.trim();
}

template <class K, class T>
void PageFilleSaver<K, T>::load(const std::string& key) {
  const std::optional<std::string> json = folder.read(key);
  if (!json) return;
  if (Ptr<T> data = PageFolder::JsonToObject<T>(*json))
    put(key, std::move(data), false);
  else
    folder.discard(key);
}

// What was read from a file may have been changed since, so it is written again on its way out.
template <class K, class T>
void PageFilleSaver<K, T>::saveSomeExpire(bool write) {
  while (maxInstance >= 0 && memData.size() > static_cast<size_t>(maxInstance)) {
    const Entry oldest = std::move(memData.front());
    memData.pop_front();
    if (write) folder.write(oldest.key, engine::toJson(*oldest.value));
  }
}

template <class K, class T>
void PageFilleSaver<K, T>::removeDataBlock(const K& key) {
  const std::string text = textOf(key);
  memData.remove_if([&](const Entry& entry) { return entry.key == text; });
  folder.remove(text);
}

template <class K, class T>
void PageFilleSaver<K, T>::removeAllDataBlock() {
  memData.clear();
  folder.removeAll();
}

template <class K, class T>
typename PageFilleSaver<K, T>::All PageFilleSaver<K, T>::getAllDataBlock(const FromString& fromString) {
  All all;
  for (const std::string& text : folder.keys()) {
    const K key = fromString(text);
    all[key] = getDataBlock(key);
  }
  return all;
}

template <class K, class T>
LCB PageFilleSaver<K, T>::getAllDataBlockLCB(LinkCallBack::Guard go, FromString fromString) {
  const Ptr<All> all = std::make_shared<All>();
  const LCB progress = LCB::make();
  progress->Trigger(Progress{0.001f, all});
  const std::vector<std::string> keys = folder.keys();
  const auto readOne = [self = this->shared_from_this(), keys, all, progress, fromString](size_t i) {
    const K key = fromString(keys[i]);
    (*all)[key] = self->getDataBlock(key);
    progress->Trigger(Progress{static_cast<float>(i) / static_cast<float>(keys.size()), all});
  };
  oneAFrame(std::move(go), keys.size(), readOne)->SetCB_End([all, progress] {
    progress->Trigger(Progress{1, all});
  });
  return progress;
}
