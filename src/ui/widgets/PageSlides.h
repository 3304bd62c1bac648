// The pages of a screen, of which one is at rest. They slide past each other, and touches wait meanwhile.
//
//   pages->change(listPage);  // it is switched on from now
//   pages->close();           // the screen goes: no touch reaches it any more
#pragma once

#include "core/prelude.h"

#include <optional>
#include <vector>

class SlideSet;

class PageSlides : public Component {
 public:
  std::vector<Ref<SlideSet>> pages;  // each on its page's object; the first one is open at the start
  Event<> arrived;                   // the open one is at rest

  void change(size_t to);  // nothing happens when it is there already, or when all are going
  void close();
  size_t open() const { return open_; }
  bool isSliding() const { return left_.has_value(); }
  bool isClosing() const { return isClosing_; }

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  void settle();
  void arrive();

  size_t open_ = 0;
  std::optional<size_t> left_;  // it still slides out
  bool isClosing_ = false;
};
