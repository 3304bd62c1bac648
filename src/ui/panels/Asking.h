// Sends what a screen waits for, and covers the screen until the answers have come.
//
//   void claim() { asking.send(make<RequestPrize>({.ID = id})); }
//   void onPrize(int64_t code) {      // every open screen hears every reply
//     if (!asking.answered()) return;  // somebody else has asked
//     ...
//   }
//   Asking asking;  // a member of the screen: the cover goes with it. Static functions keep a static one.
//
// What the answer brings is in the store by then, and stays there when nobody waits for it any more. Kinds of
// requests that a screen tells apart have an Asking each. A request as JSON is the packet of
// JSONPacketRouter::getPacketJSON, its reply comes to a registered handler.
#pragma once

#include "net/Inquiry.h"

#include <vector>

class Asking : public engine::Tracked {
 public:
  // The small overlay lets touches through: ask `isWaiting` before you send again. It is for answers that
  // nobody misses who leaves meanwhile.
  enum class Cover { small, dark, full };

  Asking();
  ~Asking() override;

  // At once, unless `leave` sends it in another way. One more answer is due.
  void send(const engine::AnyRecord& request, Cover cover = Cover::dark, std::function<void()> leave = {});
  bool isWaiting() const { return !due_.empty(); }
  // A reply's handler asks first: was one due? After the last, the cover goes. Where the reply names what it
  // is about, it answers only a request that names that, too.
  bool answered(int64_t about = 0);
  // Or has this reply, to which `answered` has just said no, come after `failed`? What was paid for is shown
  // all the same.
  bool cameLate() const;
  void stop();  // waiting, also for what is late; nobody is told

  // The server refused, or did not answer in 30 s: then a box has told the player. Whoever asks again after
  // such a silence does so over a new connection, or the late answer would pass for the new one.
  std::function<void()> failed;

  static void endAll();  // stops them, and all that is due besides

 private:
  struct Waiting;
  void leaveSilenceBehind();
  void end();
  void fail(bool isSilence);

  std::vector<engine::AnyRecord> due_;  // requests without an answer
  Inquiry inquiry_;
  Cover cover_ = Cover::dark;
};
