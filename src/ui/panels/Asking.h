// Sends what a screen waits for, and covers the screen until the answers have come.
//
//   void claim() { asking.send(make<RequestPrize>({.ID = id})); }
//   void onPrize(int64_t code) {      // every open screen hears every reply
//     if (!asking.answered()) return;  // somebody else has asked
//     ...
//   }
//   Asking asking;  // a member of the screen: the cover goes with it. Static functions keep a static one.
//
// Replies do not say which request they answer, so kinds of requests that a screen tells apart have an Asking
// each. A request as JSON is the packet of JSONPacketRouter::getPacketJSON, its reply comes to a registered
// handler.
#pragma once

#include "engine/core/Ref.h"
#include "engine/fields/AnyRecord.h"

#include <functional>

class Asking : public engine::Tracked {
 public:
  // The small overlay lets touches through: ask `isWaiting` before you send again.
  enum class Cover { small, dark, full };

  Asking() = default;
  ~Asking() override;

  void send(const engine::AnyRecord& request, Cover cover = Cover::dark);  // at once; one more answer is due
  bool isWaiting() const { return due_ > 0; }
  bool answered();  // a reply's handler asks first: was one due? After the last, the cover goes

  // The server refused, or did not answer in 30 s: then a box has told the player.
  std::function<void()> failed;

  static void endAll();  // at a logout; nobody is told

 private:
  struct Waiting;
  void waitOn();
  void end();
  void fail();
  void onError(int64_t, std::string) { fail(); }

  int due_ = 0;
  int step_ = 0;  // of the exchange: a wait that has been overtaken ends silently
  Cover cover_ = Cover::dark;
};
