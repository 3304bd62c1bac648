// The position tweens that take a page in and out together.
//
//   page->ended.add(this, [this](bool isIn) { if (!isIn) list->setActive(false); });
//   page->slide(true);
//
// They last equally long; the first one reports the end, also when there was no way to go.
#pragma once

#include "core/prelude.h"
#include "engine/tween/Tweener.h"

#include <vector>

class SlideSet : public Component {
 public:
  std::vector<Ref<engine::TweenPosition>> tweens;  // `to` is where the page is in
  Event<bool> ended;                               // true: it is in

  // For objects without tweens of their own: they come from beyond an edge of the screen, in 0.3 s. `screens`
  // is the way there, and `owner` gets the set.
  static Ref<SlideSet> from(Object& owner, const std::vector<Ref<Object>>& pages, engine::Vec2 screens);
  static Ref<SlideSet> fromRight(Object& page) { return from(page, {&page}, {1.5f, 0}); }

  void slide(bool in);                 // from where it stands
  void put(bool in);                   // at once, without a report
  bool isIn() const { return isIn_; }  // or on its way

  void onCreated() override;

 private:
  void listen();

  bool isIn_ = false;
  bool isListening_ = false;
};
