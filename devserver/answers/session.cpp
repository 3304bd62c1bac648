// Logging in, and what keeps a connection alive.
#include "wire/player/session.h"

#include "core/Common.h"
#include "devserver/Server.h"
#include "net/Framing.h"
#include "wire/codec/ErrorCode.h"

namespace devserver {
namespace {

constexpr size_t longestName = 64;

void sendAccount(Session& session, const Player& player) {
  AccountData account = *player.account;
  account.password = session.password();
  account.attri = player.limits;
  session.send(account);
}

void logIn(Session& session, std::string_view name, std::string password) {
  if (name.empty() || name.size() > longestName)
    throw Refusal{ErrorCode::FORCE_LOGOUT_WRONG_PASSWORD, "Who are you?"};
  const Ptr<Player> player = session.server.accounts.login(name, password, session.server.utcNow());
  if (!player) throw Refusal{ErrorCode::FORCE_LOGOUT_WRONG_PASSWORD, "Wrong password."};
  session.logIn(player, password);
  session.send(LoginResponse{session.server.utcNow().toUnixSeconds(), Common::buildVersion},
               "CB_LoginSuccess");
  session.send(*player->limits);
  session.send(*player->crystals);
  session.send(ReturnCode(), "CB_FinishAssetsSync");
  // The client asks for its assets as soon as it has its account, and must not take the end above for theirs.
  sendAccount(session, *player);
}

void login(Session& session, const LoginRequest& request) {
  logIn(session, request.loginName, request.password);
}

void deviceLogin(Session& session, const RequestJPLogin& request) {
  logIn(session, request.loginName, request.password);
}

void heartbeat(Session& session, const RequestHeartbeat&) { session.send(ResponseHeartbeat()); }

void syncTime(Session& session, const RequestSyncTime&) {
  session.send(ResponseSyncTime{session.server.utcNow().toUnixSeconds()});
}

void refreshAccount(Session& session, const Player& player, const RequestRefreshAccount&) {
  sendAccount(session, player);
}

void setNickname(Session& session, Player& player, const Nickname& request) {
  if (request.name.empty() || request.name.size() > longestName) throw Refusal{1, "This name does not fit."};
  player.account->nickName = request.name;
  sendAccount(session, player);
}

void callFunction(Session& session, const JSONPacket& packet) {
  session.answer({jsonFunctions + std::string(packet.FuncName), packet.JSONString});
}

}  // namespace

Answers sessionAnswers() {
  return {on(login),          on(deviceLogin), on(heartbeat),   on(syncTime),
          on(refreshAccount), on(setNickname), on(callFunction)};
}

}  // namespace devserver
