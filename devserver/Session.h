// One client's connection, without its socket: bytes in, bytes out.
//
// The client gets a session key and from then on sends encrypted requests. Each is met by the answer of its
// name (see answers.h), which sends what records it likes. Broken input is dropped or ends the session, never
// the server.
#pragma once

#include "devserver/Player.h"
#include "engine/fields/RecordType.h"
#include "engine/text/DateTime.h"
#include "wire/codec.h"

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct WireRecord;

namespace devserver {

class Server;

// Thrown by an answer that refuses its request. The client shows code and text.
struct Refusal {
  int32_t code{};
  std::string text{};
};

// Thrown by an answer that has to wait until the referee has decided for this player: see
// Session::answerLater.
struct Later {
  int64_t player{};
};

// What a player was told last, of what is answered only once. It is forgotten once it has reached him, or
// has left and its session has then asked for something else: whoever asks for the same after that wants it
// again.
struct LastAnswer {
  std::string session{}, request{};
  engine::DateTime time{};                                     // of the request
  std::vector<std::pair<std::string, std::string>> replies{};  // by their keys
};

class Session : public std::enable_shared_from_this<Session> {
 public:
  enum class Transport { tcp, webSocket };
  static constexpr size_t longestRequest = 1 << 20;

  Session(Server& server, Transport transport);

  // What the client sent: on TCP pieces of any size, on WebSocket whole messages.
  void receive(std::string_view bytes);
  void receiveText(std::string_view text);  // WebSocket only: asks for the session key

  // The next thing to send, if it is due by now: a piece of the stream, or a whole message.
  std::optional<std::string> nextOutgoing();

  void noteDelivery();  // all that has left has reached the client

  void close() { isClosed_ = true; }
  bool isClosed() const { return isClosed_; }
  void end(const Refusal& why);  // which the client is still told

  // For answers.
  template <class T>
  void send(const T& record, std::string_view key = engine::recordType<T>().name) {
    sendRecord(key, encode(record));
  }
  void sendRecord(std::string_view key, std::string_view payload);
  void sendBytes(std::string bytes);  // as they are
  void answer(const WireRecord& request);
  void answerOnce(const std::string& request, const std::function<void()>& answer);  // see answers.h
  // An answer that follows when the referee has decided. Whatever else the player asks for until then, on
  // this connection or another, is answered after it. `ask` passes on what it is given to the referee.
  using Ruled = std::function<void(const Refusal* whyNot)>;
  void answerLater(const std::function<void(Ruled)>& ask, std::function<void(Session&)> answer);
  void logIn(Ptr<Player> player, std::string password);
  void sendAccount();  // of its player
  bool isLoggedIn() const { return player_ != nullptr; }
  bool owesAnswers() const;
  const Player& player() const;                              // refuses whoever has not logged in
  Player& changePlayer();                                    // likewise; what changes is saved
  const std::string& password() const { return password_; }  // which the client gets back with its account

  Server& server;

 private:
  struct Outgoing {
    engine::DateTime due;
    std::string bytes;
    bool isNoted;  // a part of the last answer
  };

  void receiveCipherText(std::string_view cipherText);
  void receiveRequest(const WireRecord& request);
  void refuse(const Refusal& refusal);
  bool attempt(const std::function<void()>& answer);  // false: the client has been told why not
  void forgetHeardAnswer();

  Transport transport_;
  std::string key_;
  std::string incoming_;  // what has come of the next frame
  std::deque<Outgoing> outgoing_;
  Ptr<Player> player_;
  std::string password_;
  // A client that lost its connection repeats its request right after the login, or its player does. One that
  // has started anew brings its tables up to date before he can ask for anything.
  engine::DateTime repeatsUntil_;
  engine::TimeSpan delay_;       // of what is sent now
  bool isDamaging_ = false;      // what is sent now
  bool isRepeating_ = false;     // likewise
  LastAnswer* noted_ = nullptr;  // takes what is sent now
  bool isClosed_ = false;
};

}  // namespace devserver
