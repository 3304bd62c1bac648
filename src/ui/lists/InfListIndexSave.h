// Remembers where a list stood, for each of a screen's tabs or modes.
#pragma once

#include "ui/lists/InfiniteListPopulator.h"

#include <map>

template <class T>
class InfListIndexSave {
 public:
  explicit InfListIndexSave(Ref<InfiniteListPopulator> list) : m_List(std::move(list)) {}

  float getIndex(const T& key) { return Indexs[key]; }  // for `setRelativeIdx`; 0 for a new key
  InfListIndexSave& SaveListPosition(const T& key) {
    Indexs[key] = m_List->getRelativeIdx();
    return *this;
  }
  InfListIndexSave& ResetListPosition(const T& key) {
    Indexs.erase(key);
    return *this;
  }
  InfListIndexSave& ResetListPosition() {
    Indexs.clear();
    return *this;
  }

 private:
  Ref<InfiniteListPopulator> m_List;
  std::map<T, float> Indexs;
};
