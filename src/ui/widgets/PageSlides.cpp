/*
 * Slides one page out while another comes in, and blocks touches until the new one rests. change
 * notes the leaving page in left_ and starts both slides; when the incoming one ends, arrive
 * settles the pages, lifts the blocker and fires arrived. After close nothing arrives, so the
 * blocker stays until the component is disabled.
 */
#include "ui/widgets/PageSlides.h"

#include "ui/panels/BlockerScripts.h"
#include "ui/widgets/SlideSet.h"

COMPONENT(PageSlides, pages)

void PageSlides::onCreated() {
  for (size_t i = 0; i < pages.size(); ++i) {
    pages[i]->put(i == open_);
    pages[i]->object().setActive(i == open_);
    pages[i]->ended.add(this, [this, i](bool isIn) {
      // A page that was left again before it arrived is no longer open_, and its end is ignored.
      if (isIn && i == open_) arrive();
    });
  }
}

// What slides stands still while the screen is off, and must not hold up the others.
void PageSlides::onEnabled() {
  if (isSliding() || isClosing_) BlockerScripts::showLayeredBlocker(BlockerScripts::PAGE_SLIDES, false);
}
void PageSlides::onDisabled() {
  if (isSliding() || isClosing_) BlockerScripts::hideLayeredBlocker(BlockerScripts::PAGE_SLIDES);
}

void PageSlides::change(size_t to) {
  if (to == open_ || isClosing_) return;
  // Must come before left_ is overwritten, or the page that was still leaving would stay active.
  settle();
  left_ = std::exchange(open_, to);
  BlockerScripts::showLayeredBlocker(BlockerScripts::PAGE_SLIDES, false);
  pages[*left_]->slide(false);
  // settle may just have switched this page off, when the change goes back to the one still
  // leaving.
  pages[open_]->object().setActive(true);
  pages[open_]->slide(true);
}

void PageSlides::close() {
  if (std::exchange(isClosing_, true)) return;
  settle();
  BlockerScripts::showLayeredBlocker(BlockerScripts::PAGE_SLIDES, false);
  pages[open_]->slide(false);
}

// What slides is there at once.
void PageSlides::settle() {
  if (!left_) return;
  pages[open_]->put(true);
  pages[*left_]->object().setActive(false);
  left_.reset();
}

void PageSlides::arrive() {
  settle();
  if (isClosing_) return;
  BlockerScripts::hideLayeredBlocker(BlockerScripts::PAGE_SLIDES);
  arrived();
}
