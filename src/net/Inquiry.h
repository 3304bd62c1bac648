// What the client has asked the game server, until the answer comes: who waits for it, for how long, and what
// happens if nothing comes.
//
//   Inquiry script;  // a member of who asks: it ends with him
//   script.ask(make<RequestStoryContent>({.story_ID = id}));
//   script.answered();  // from the handler of the answer
//
// A refusal ends it. An answer can be lost with its connection: what is still due some seconds after the next
// login is asked for again, and half a minute of silence counts as a lost connection. Who wants it otherwise
// says so before he asks. Nobody loses patience while the player is offered another connection.
#pragma once

#include "engine/core/Ref.h"
#include "engine/fields/AnyRecord.h"

#include <functional>
#include <memory>
#include <string>

class Inquiry : public engine::Tracked {
 public:
  using Reaction = std::function<void(Inquiry&)>;  // none: it stays due
  Reaction whenRefused = &Inquiry::answered;       // or somebody else has been: a refusal names no request
  Reaction afterLogin = &Inquiry::askAgain;
  Reaction whenSilent = &Inquiry::loseConnection;
  float patience = 30;  // real seconds

  Inquiry() = default;
  ~Inquiry() override;

  void ask(const engine::AnyRecord& request);  // which leaves at once
  void ask(std::function<void()> send);        // in any other way
  void await();                                // the answer to what somebody else has asked
  void answered();
  bool isDue() const { return isDue_; }
  static bool isAnyDue();

  void askAgain();
  void loseConnection();

  static void endAll();                 // nobody is told
  static void passTime(float seconds);  // by NetworkManager, with each frame
  // For the transport, which sends such a request again even if other news has come since.
  static bool isDue(const std::string& request, const std::string& body);

 private:
  struct All;
  void forget();
  void wait(float seconds);
  void onError(int64_t, std::string);
  void react(Reaction reaction);

  std::shared_ptr<const std::function<void()>> send_;  // that may be answered while it runs
  std::string request_;                                // with its body, if it leaves at once
  bool isDue_ = false;
  bool isBack_ = false;  // the client, since it was asked
  float waited_ = 0;
};
