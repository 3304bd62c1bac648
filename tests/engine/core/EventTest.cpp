/*
 * Checks which handlers an event runs when the list changes: in the order they were added, and
 * from a snapshot while one of them adds to it or frees another's owner.
 */
#include "engine/core/Event.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct Listener : Tracked {
  ~Listener() override = default;
  std::string heard;
  void onNumber(int number) { heard += std::to_string(number); }
  void onOther(int) { heard += "x"; }
};

TEST(Event, RunsHandlersInOrderAndRemovesOneAtATime) {
  Event<int> event;
  Listener a;
  event.add(&a, &Listener::onNumber);
  event.add(&a, &Listener::onOther);
  event.add(&a, &Listener::onNumber);
  event.raise(1);
  // Of two equal entries the later one goes. The second raise therefore gives "2x" and not "x2".
  event.remove(&a, &Listener::onNumber);
  event.raise(2);
  EXPECT_EQ(a.heard, "1x12x");
}

TEST(Event, WalksASnapshotAndSkipsHandlersWhoseOwnerIsGone) {
  Event<int> event;
  Listener stays;
  auto goes = std::make_unique<Listener>();
  event.add(&stays, [&](int) {
    goes.reset();
    event.add(&stays, &Listener::onNumber);
  });
  event.add(goes.get(), &Listener::onNumber);
  // The first handler frees the owner of the second, which is then skipped. The handler it adds
  // waits for the next raise. Left are these two of the first owner.
  event.raise(1);
  EXPECT_EQ(stays.heard, "");
  EXPECT_EQ(event.size(), 2u);
  event.removeAll(&stays);
  EXPECT_TRUE(event.empty());
}

}  // namespace
}  // namespace engine
