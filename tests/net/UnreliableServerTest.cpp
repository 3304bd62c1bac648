// A server that hangs up, swallows requests and cuts its answers, at moments that chance has chosen.
#include "net/Inquiry.h"
#include "tests/net/NetTest.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

#include <map>
#include <random>
#include <set>

namespace {

// Server and client take turns in one loop. A request's uid comes back as the number of its reply,
// which leads to its entry in inquiries.
struct UnreliableServerTest : NetTest {
  TcpPeer peer;
  std::mt19937 chance;
  bool isWell = false;
  std::map<int64_t, Inquiry> inquiries;
  std::set<int64_t> answered;
  float untilLogin = 0;

  bool oneIn(unsigned count) { return chance() % count == 0; }

  // As the application does it.
  void SetUp() override {
    // A failure starts a countdown of one second instead of connecting from here; another failure
    // meanwhile starts it again.
    NetworkManager::DisconnectEvent.add(&ears, [this](auto&&...) { untilLogin = 1; });
    NetworkManager::syncFinishedEvent.add(&ears, [](int64_t) { NetClient::instance()->sendFailedMsg(); });
    NetworkManager::SerialCodeEvent.add(&ears, [this](int64_t id) {
      if (oneIn(3)) NetClient::instance()->SendMsg(make<RequestShareInc>());  // some other screen
      inquiries[id].answered();
      answered.insert(id);
    });
  }
  void logIn() {
    NetClient::instance()->Init(true, [](bool isOpen) {
      if (isOpen) NetworkManager::Login("name", "password");
    });
    // What is asked from now on waits behind the login, until the end of the sync makes
    // sendFailedMsg() send it.
    NetClient::instance()->expectLogin();
  }

  void serve() {
    if (auto next = peer.listener.accept()) {
      peer.socket = std::move(*next);
      peer.send(Framing::greeting(sessionKey));
    }
    if (!peer.socket) return;
    for (const WireRecord& request : peer.requests()) answer(request);
    if (!isWell && oneIn(60)) peer.socket.reset();
  }
  void answer(const WireRecord& request) {
    // The requests were read as a batch, and answering an earlier one may have closed the socket.
    if (!peer.socket) return;
    if (request.name == "LoginRequest")
      peer.send(TcpPeer::reply("CB_LoginSuccess") + TcpPeer::reply("CB_FinishAssetsSync"));
    if (request.name != "RequestRefreshAccount") return;
    const int64_t id = ProtoLoader::deserializeProtoObject<RequestRefreshAccount>(request.body)->uid;
    // A request may come twice if its answer was lost, but not once the client has handled that
    // answer.
    EXPECT_FALSE(answered.contains(id)) << "it is done twice: " << id;
    if (!isWell && oneIn(8)) return;
    const std::string reply = TcpPeer::reply(
        "ResponseSerialCode", ProtoLoader::serializeProtoObject(
                                  *make<ResponseSerialCode>({.returnCode = static_cast<int32_t>(id)})));
    const bool isCut = !isWell && oneIn(3);
    // One reply in three is cut. Half of these lose their end, with anything from no byte to all
    // but one sent; the others arrive whole before the server hangs up.
    peer.send(isCut && oneIn(2) ? reply.substr(0, chance() % reply.size()) : reply);
    if (isCut) peer.socket.reset();
  }
};

TEST_F(UnreliableServerTest, EachRequestIsAnsweredInTheEndAndNoneIsDoneAgainAfterThat) {
  constexpr int64_t requests = 25;
  for (unsigned seed = 0; seed < 40 && !HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    chance.seed(seed);
    inquiries.clear();
    answered.clear();
    isWell = false;
    logIn();
    int64_t asked = 0;
    for (int frames = 0; answered.size() < requests && !HasFailure(); ++frames) {
      ASSERT_LT(frames, 10000) << "some are never answered";
      try {
        serve();
      } catch (const std::system_error&) {
        peer.socket.reset();  // the client has gone
      }
      // The object is evaluated before the arguments, so uid already has the raised number: ids
      // run from 1 to 25.
      if (asked < requests && oneIn(6)) inquiries[++asked].ask(make<RequestRefreshAccount>({.uid = asked}));
      // The faults stop once everything has been asked; otherwise there would be no bound on the
      // frames needed.
      isWell = asked == requests;
      const float seconds = oneIn(4) ? 0.5f : 0.02f;
      frame(seconds);
      // After logIn() the countdown stays at or below zero, so it does not run again until a
      // failure sets it to 1.
      if (untilLogin > 0 && (untilLogin -= seconds) <= 0) logIn();
    }
  }
}

}  // namespace
