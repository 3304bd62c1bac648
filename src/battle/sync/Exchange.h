// The talk with the server in a synchronous battle, one question at a time.
//
// The client plays what the server has sent. When one of the player's units is due, it asks for the decision;
// the player gives his order, and the answer to that brings more to play.
#pragma once

#include "core/prelude.h"
#include "net/Inquiry.h"

#include <functional>
#include <utility>
#include <vector>

struct ResponseSyncBattleSendCommand;

class Exchange {
 public:
  enum class Phase { playing, due, deciding };
  enum class Question { none, decision, order };
  using Answer = Ptr<ResponseSyncBattleSendCommand>;

  Phase phase = Phase::playing;
  bool isPlaying() const { return phase == Phase::playing; }
  bool mayDecide() const { return phase == Phase::deciding; }

  Inquiry inquiry;  // for what is asked
  void ask(Question what, std::function<void()> send) {
    asked = what;
    inquiry.ask(std::move(send));
  }
  Question end() {  // it is answered, refused or lost
    const Question ended = question();
    inquiry.answered();
    return ended;
  }
  Question question() const { return isWaiting() ? asked : Question::none; }
  bool isWaiting() const { return inquiry.isDue(); }

  // What comes while there is still something to play.
  void keep(Answer answer) { unplayed.push_back(std::move(answer)); }
  Answer next() {  // null when there is none
    if (unplayed.empty()) return nullptr;
    const Answer first = unplayed.front();
    unplayed.erase(unplayed.begin());
    return first;
  }

 private:
  Question asked = Question::none;
  std::vector<Answer> unplayed;
};
