/*
 * Turns a client's bytes into requests and the records of the answers back into encrypted bytes.
 * `receive` cuts out and decrypts each request, `receiveRequest` applies a planned fault, and
 * `answer` runs the function of its name or puts the request aside while the referee decides for
 * the player. Replies pass `sendRecord` and wait in `outgoing_` until `nextOutgoing` fetches them.
 * The last answer of `answerOnce` is kept by player in the server and not here, so that a client
 * who lost its connection can get it again on a new one.
 */
#include "devserver/Session.h"

#include "devserver/Server.h"
#include "devserver/rewards.h"
#include "engine/core/log.h"
#include "engine/crypto/digest.h"
#include "net/Framing.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/DSStuff.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

namespace devserver {

constexpr size_t worthCompressing = 1024;

// On TCP the key goes out at once. A WebSocket client has to ask for it through `receiveText`.
Session::Session(Server& owner, Transport transport)
    : server(owner), transport_(transport), key_(engine::toHex(engine::randomBytes(8))) {
  if (transport == Transport::tcp) sendBytes(Framing::greeting(key_));
}

void Session::receiveText(std::string_view text) {
  if (text == "GetEncrpt") sendBytes(Framing::greeting(key_));
}

void Session::receive(std::string_view bytes) {
  if (isClosed_) return;
  if (transport_ == Transport::webSocket)
    return bytes.size() > longestRequest ? close() : receiveCipherText(bytes);
  // A frame is 4 bytes of length and the cipher text. If it announces 100 bytes and 60 of them
  // have come, the loop stops and all 64 stay for the next call.
  incoming_ += bytes;
  size_t read = 0;
  while (!isClosed_ && incoming_.size() - read >= 4) {
    const int32_t length = Framing::BytesToInt(incoming_, read);
    // Checked before the rest has come, so that nobody can make the server gather more than
    // `longestRequest` for one frame.
    if (length < 0 || static_cast<size_t>(length) > longestRequest) return close();
    if (incoming_.size() - read - 4 < static_cast<size_t>(length)) break;
    // The view points into `incoming_`, which must not change until this returns; hence the
    // erasing after the loop.
    receiveCipherText(std::string_view(incoming_).substr(read + 4, static_cast<size_t>(length)));
    read += 4 + static_cast<size_t>(length);
  }
  incoming_.erase(0, read);
}

void Session::receiveCipherText(std::string_view cipherText) {
  try {
    if (const auto request = Framing::openRequest(cipherText, key_)) receiveRequest(*request);
  } catch (const engine::CipherError&) {
    close();  // a client with another key will never make sense again
  }
}

// As the answers do, also the functions of the JSON sub-protocol.
static std::string functionOf(const WireRecord& request) {
  JSONPacket packet;
  if (request.name != "JSONPacket" || !engine::guarded("a request", [&] { decode(request.body, packet); }))
    return request.name;
  return jsonFunctions + std::string(packet.FuncName);
}

void Session::receiveRequest(const WireRecord& request) {
  const auto fault = std::ranges::find_if(server.faults, [&](const Fault& each) {
    return each.request == request.name || each.request == functionOf(request);
  });
  if (fault == server.faults.end()) return answer(request);
  // Copied and removed first, so that it strikes once. The flags set below hold only during
  // `answer`: a reply that the referee delays beyond it is sent normally.
  const Fault now = *fault;
  server.faults.erase(fault);
  switch (now.kind) {
    case Fault::drop:
      return;
    case Fault::cut:
      return close();
    case Fault::refuse:
      return refuse(now.refusal);
    case Fault::delay:
      delay_ = now.by;
      break;
    case Fault::lose:
      // The request takes effect and only its replies are lost, as when a connection breaks at the
      // worst moment.
      answer(request);
      outgoing_.clear();
      return close();
    case Fault::corrupt:
      isDamaging_ = true;
      break;
    case Fault::repeat:
      isRepeating_ = true;
      break;
  }
  answer(request);
  delay_ = {};
  isDamaging_ = isRepeating_ = false;
}

void Session::answer(const WireRecord& request) {
  const bool isHeartbeat = request.name == engine::recordType<RequestHeartbeat>().name;
  // Held back whole: neither `onRequest` nor the last answer hears of it until it is answered.
  // Heartbeats pass, as they change nothing here.
  if (player_ && !isHeartbeat && server.waiting.contains(player_->id()))
    return server.waiting[player_->id()].push_back({shared_from_this(), request});
  if (server.onRequest) server.onRequest(request);
  if (!isHeartbeat) forgetHeardAnswer();
  if (request.name == engine::recordType<UpdateDSDataRequest>().name) repeatsUntil_ = {};
  const auto answer = server.answers.find(request.name);
  if (answer == server.answers.end()) return engine::logWarning("no answer to " + request.name);
  engine::guarded("answering " + request.name, [&] {
    try {
      attempt([&] {
        if (player_) beginDay(*this, *player_);
        answer->second(*this, request.body);
      });
    } catch (const Later& later) {
      // The answer has found out by itself that it must wait. `at` expects that an `answerLater`
      // is open for that player.
      server.waiting.at(later.player).push_back({shared_from_this(), request});
    }
  });
}

bool Session::attempt(const std::function<void()>& answer) {
  try {
    answer();
    return true;
  } catch (const Refusal& refusal) {
    refuse(refusal);
    return false;
  }
}

void Session::answerLater(const std::function<void(Ruled)>& ask, std::function<void(Session&)> answer) {
  const int64_t id = player().id();
  // The mere entry, still empty, makes `answer` hold back what this player asks for.
  server.waiting[id];
  const auto answerOthers = [&server = server, id] {
    const auto others = std::exchange(server.waiting[id], {});
    // The entry must be gone before the others are answered, or they would be queued again. If one
    // of them calls `answerLater` in turn, those after it line up behind it in their old order.
    server.waiting.erase(id);
    for (const auto& [session, request] : others) session->answer(request);
  };
  try {
    // With an awaited referee this runs before `ask` returns, otherwise long after `answerOnce`
    // has reset `noted_`. So it remembers only whether replies were noted and looks the record up
    // again. `self` keeps the session alive until then.
    ask([=, self = shared_from_this(), isNoted = noted_ != nullptr,
         answer = std::move(answer)](const Refusal* whyNot) {
      LastAnswer& last = self->server.lastAnswers[id];
      LastAnswer* const former = std::exchange(self->noted_, isNoted ? &last : nullptr);
      bool hasAnswered = false;
      engine::guarded("a late answer", [&] {
        hasAnswered = self->attempt([&] {
          if (whyNot) throw Refusal(*whyNot);
          answer(*self);
        });
      });
      self->noted_ = former;
      if (!hasAnswered && isNoted) last = {};  // he may ask for the same again
      answerOthers();
    });
  } catch (...) {
    answerOthers();
    throw;
  }
}

// Carries out a request once, even if it comes again after a new login. Say it was answered on one
// connection, which broke before the replies came: the same request on another, within a minute of
// its login, gets the stored replies and changes nothing more. On the same connection it counts as
// a new request.
void Session::answerOnce(const std::string& request, const std::function<void()>& answer) {
  LastAnswer& last = server.lastAnswers[player().id()];
  const LastAnswer former =
      std::exchange(last, {.session = key_, .request = request, .time = server.utcNow()});
  const bool isRepeated =
      former.request == request && former.session != key_ && server.utcNow() < repeatsUntil_;
  // Set for repeated replies too: they are noted under the new session, in case this one is lost
  // as well.
  noted_ = &last;
  try {
    if (isRepeated)
      for (const auto& [key, payload] : former.replies) sendRecord(key, payload);
    else
      answer();
  } catch (...) {
    noted_ = nullptr;
    // A request that was refused or has to wait leaves no record, so asking again really tries
    // again.
    last = {};
    throw;
  }
  noted_ = nullptr;
  if (isRepeated) sendAccount();  // which the new login has changed since
}

// Who has waited for half a minute has been told that no answer comes, and may ask again.
void Session::noteDelivery() {
  const engine::TimeSpan patience(0, 0, 30);
  if (!player_) return;
  const auto last = server.lastAnswers.find(player_->id());
  if (last != server.lastAnswers.end() && server.utcNow() - last->second.time < patience) forgetHeardAnswer();
}

// The client also asks for things while it waits.
void Session::forgetHeardAnswer() {
  // Not while a part of the answer is still here, and below only for this session's own: one given
  // to an earlier connection must stay for the repetition.
  if (!player_ || std::ranges::any_of(outgoing_, &Outgoing::isNoted)) return;
  if (server.waiting.contains(player_->id())) return;  // it has yet to be given
  const auto last = server.lastAnswers.find(player_->id());
  if (last != server.lastAnswers.end() && last->second.session == key_) last->second = {};
}

Answers::value_type once(const Answers::value_type& answer) {
  // The body belongs to what is compared: the same request with other contents is carried out.
  return {answer.first, [answer](Session& session, std::string_view body) {
            session.answerOnce(answer.first + std::string(body), [&] { answer.second(session, body); });
          }};
}

void Session::refuse(const Refusal& refusal) {
  send(ErrorCodeData{.code = refusal.code, .description = refusal.text});
}

void Session::end(const Refusal& why) {
  // In this order or the other, closing leaves `outgoing_` alone, so the refusal can still be
  // fetched.
  refuse(why);
  close();
}

void Session::sendRecord(std::string_view key, std::string_view payload) {
  // Kept unencrypted, since a repetition goes to a session with another key.
  if (noted_) noted_->replies.emplace_back(key, payload);
  std::string cipherText = Framing::sealReply(key, payload, payload.size() > worthCompressing, key_);
  // Shortened before it is framed, so that the cipher text is broken and not the frame around it.
  if (isDamaging_) cipherText.pop_back();
  if (transport_ == Transport::tcp) cipherText = Framing::cipherFrame(cipherText);
  if (isRepeating_) sendBytes(cipherText);
  sendBytes(std::move(cipherText));
}

void Session::sendBytes(std::string bytes) {
  outgoing_.push_back({server.utcNow() + delay_, std::move(bytes), noted_ != nullptr});
}

bool Session::owesAnswers() const {
  return !outgoing_.empty() || std::ranges::any_of(server.waiting, [this](const auto& player) {
    // Looks through the requests of all players, because `Later` may have queued one under another
    // player's id.
    return std::ranges::any_of(player.second, [this](const auto& each) { return each.first.get() == this; });
  });
}

std::optional<std::string> Session::nextOutgoing() {
  const engine::DateTime now = server.utcNow();
  // The first that is due, not simply the first: a delayed reply is overtaken by those sent after
  // it without delay.
  const auto next =
      std::find_if(outgoing_.begin(), outgoing_.end(), [&](const Outgoing& each) { return each.due <= now; });
  if (next == outgoing_.end()) return {};
  std::string bytes = std::move(next->bytes);
  outgoing_.erase(next);
  return bytes;
}

void Session::logIn(Ptr<Player> player, std::string password) {
  player_ = std::move(player);
  password_ = std::move(password);
  repeatsUntil_ = server.utcNow() + engine::TimeSpan(0, 1, 0);
}

void Session::sendAccount() {
  // A copy, as the password must not get into the account that is kept.
  AccountData account = *player().account;
  account.password = password_;
  account.attri = player_->limits;
  send(account);
}

const Player& Session::player() const {
  if (!player_) throw Refusal{ErrorCode::FORCE_LOGOUT_WRONG_PASSWORD, "Log in first."};
  return *player_;
}

Player& Session::changePlayer() {
  // Called for its check alone: it throws if nobody has logged in.
  player();
  server.accounts.touch();
  return *player_;
}

}  // namespace devserver
