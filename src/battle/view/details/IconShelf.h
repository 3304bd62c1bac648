// The icons of a page: a fixed number of them waits under one object and is laid out under another.
#pragma once

#include "core/containers/Pool.h"
#include "engine/ui/Grid.h"

template <class Icon>
class IconShelf {
 public:
  template <class Make>
  void fill(int count, Ref<Object> waitingRoom, Ref<engine::Grid> shownGrid, Make make) {
    waiting = waitingRoom;
    grid = shownGrid;
    while (count-- > 0) {
      idle.give(make(*waiting));
      idle.idle.back()->Reset();
    }
  }

  Ref<Icon> next() {  // the next one on show; null when all are there
    const Ref<Icon> icon = idle.take();
    if (!icon) return nullptr;
    icon->object().setParent(&grid->object(), Object::Keep::local);
    icons.push_back(icon);
    return icon;
  }
  void place() const { grid->place(); }
  void clear() {
    for (const auto& icon : std::exchange(icons, {})) {
      icon->Reset();
      icon->object().setParent(waiting.get(), Object::Keep::local);
      idle.give(icon);
    }
  }
  const std::vector<Ref<Icon>>& shown() const { return icons; }

 private:
  Ref<Object> waiting;
  Ref<engine::Grid> grid;
  Pool<Icon> idle;
  std::vector<Ref<Icon>> icons;
};
