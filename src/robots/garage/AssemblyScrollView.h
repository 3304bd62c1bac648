// The list of a page of the garage. Its rows show the player's robots, parts or weapons, and one is marked.
#pragma once

#include "robots/garage/ButtonAssemblyItem.h"

#include <set>

class InfiniteListPopulator;

class AssemblyScrollView : public BaseCreatable<AssemblyScrollView> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Assembly Scroll View";

  Ref<InfiniteListPopulator> list;

  // What the page says before it fills the list.
  ButtonAssemblyItem::itemType type{};
  std::set<int64_t> inUse;
  std::function<void(int64_t uid)> onChosen;
  std::function<void(bool isHeld, int64_t uid)> onHeld;

  void OninitDo() override;
  void fill(std::vector<int64_t> uids, int64_t marked);
  void mark(int64_t uid);
  void jumpTo(int64_t uid);
  const std::vector<int64_t>& items() const { return items_; }

 private:
  std::vector<int64_t> items_;
  int64_t marked_ = 0;
};
