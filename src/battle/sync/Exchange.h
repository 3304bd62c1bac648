// The talk with the server in a synchronous battle, one question at a time.
//
// The client plays what the server has sent. When one of the player's units is due, it asks for the decision;
// the player gives his order, and the answer to that brings more to play.
#pragma once

#include "core/prelude.h"

#include <utility>

struct ResponseSyncBattleSendCommand;

class Exchange {
 public:
  enum class Phase { playing, due, deciding };
  enum class Question { none, decision, order };
  using Answer = Ptr<ResponseSyncBattleSendCommand>;

  Phase phase = Phase::playing;
  bool isPlaying() const { return phase == Phase::playing; }
  bool mayDecide() const { return phase == Phase::deciding; }

  void ask(Question what) {
    open = what;
    ++count;
  }
  Question end() { return std::exchange(open, Question::none); }  // it is answered, refused or lost
  Question question() const { return open; }
  bool isWaiting() const { return open != Question::none; }
  uint32_t number() const { return count; }  // of the last question

  // What comes while there is still something to play.
  void keep(Answer answer) { unplayed.push_back(std::move(answer)); }
  Answer next() {  // null when there is none
    if (unplayed.empty()) return nullptr;
    const Answer first = unplayed.front();
    unplayed.erase(unplayed.begin());
    return first;
  }

 private:
  Question open = Question::none;
  uint32_t count = 0;
  std::vector<Answer> unplayed;
};
