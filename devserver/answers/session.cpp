// Logging in, and what keeps a connection alive.
#include "wire/player/session.h"

#include "core/Common.h"
#include "devserver/Guilds.h"
#include "devserver/Server.h"
#include "devserver/company.h"
#include "devserver/friends.h"
#include "devserver/lessons.h"
#include "devserver/words.h"
#include "net/Framing.h"
#include "wire/battle/raids.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/stories.h"

#include <algorithm>

namespace devserver {
namespace {

// Counted in bytes, not letters: a name whose letters take three bytes each ends at 21 of them.
constexpr size_t longestName = 64;

// Used both for a login to an account that has moved and for a device that is playing when the
// account is taken from it.
Refusal movedAway() {
  return {ErrorCode::FORCE_LOGOUT_ACCOUNT_INHERITED, "This account has moved to another device."};
}

// All refusals come before session.logIn(), so a failed attempt leaves the session without a
// player. Whether the account has moved is asked before the password is looked at, so its former
// device hears the real reason.
void logIn(Session& session, std::string_view name, std::string password) {
  if (name.empty() || name.size() > longestName)
    throw Refusal{ErrorCode::FORCE_LOGOUT_WRONG_PASSWORD, "Who are you?"};
  if (session.server.accounts.isMoved(name)) throw movedAway();
  const Ptr<Player> player = session.server.accounts.login(name, password, session.server.utcNow());
  if (!player) throw Refusal{ErrorCode::FORCE_LOGOUT_WRONG_PASSWORD, "Wrong password."};
  // Something is still awaited for this player. The login is put off by his ID before the session
  // takes him on.
  if (session.server.waiting.contains(player->id())) throw Later{player->id()};
  // Brings the war up to the present before its news are sent below.
  session.server.war.advance(session.server.utcNow());
  session.logIn(player, password);
  session.send(LoginResponse{session.server.utcNow().toUnixSeconds(), Common::buildVersion},
               "CB_LoginSuccess");
  offerBattle(session);
  session.send(*player->limits);
  session.send(*player->crystals);
  session.send(ReturnCode(), "CB_FinishAssetsSync");
  lendWhileAway(session.server, *player);
  resumeLessons(session, *player);
  bringGuild(session);
  bringFriends(session);
  session.server.war.news.bring(session);
  // What became of raids while the connection was lost, it has to ask for.
  session.send(ResponseStrongEnemy{.bUpdated = false}, "CB_IsStrongEnemyMostUpdated");
  // The client asks for its assets as soon as it has its account. It must not take the end above for theirs,
  // nor anything else for a sign that it was heard.
  session.sendAccount();
  company::welcomeBack(session.server, player->id());
}

// Both login messages carry a name and a password and take the same path through logIn().
void login(Session& session, const LoginRequest& request) {
  logIn(session, request.loginName, request.password);
}

void deviceLogin(Session& session, const RequestJPLogin& request) {
  logIn(session, request.loginName, request.password);
}

void heartbeat(Session& session, const RequestHeartbeat&) { session.send(ResponseHeartbeat()); }

// Whole Unix seconds, the same clock that logIn() sends with its success.
void syncTime(Session& session, const RequestSyncTime&) {
  session.send(ResponseSyncTime{session.server.utcNow().toUnixSeconds()});
}

// The store may have brought something meanwhile.
void refreshAccount(Session& session, const Player& player, const RequestRefreshAccount&) {
  // The account goes last, as in logIn(), so that crystals, items, collection and purchases are
  // there before it.
  session.send(*player.crystals);
  session.send(ItemInsList{player.id(), player.items});
  session.send(CollectionList{player.id(), player.collection});
  session.send(PurchaseHistoryList{player.id(), player.purchases});
  session.sendAccount();
}

void setNickname(Session& session, Player& player, const Nickname& request) {
  // Trimmed first, so a name of blanks counts as empty and spaces around it don't count towards
  // the length. It is a view into the request.
  const std::string_view name = engine::trim(request.name);
  if (name.empty()) throw Refusal{1, "Please enter a name."};
  if (name.size() > longestName) throw Refusal{1, "This name is too long."};
  // Letters go by names. Whoever has not chosen one yet shares his with others, and may keep it.
  if (!isSameName(name, player.account->nickName)) {
    // Form and uniqueness are tested only for a name that differs from the present one. It must be
    // neither another player's nor that of a person in the world's own tables.
    if (!isName(name)) throw Refusal{1, "A name has one line and no brackets."};
    if (session.server.accounts.named(name, player.id()) || session.server.world.personNamed(name))
      throw Refusal{1, "Somebody else has this name."};
  }
  player.account->nickName = name;
  // Choosing a name completes step 0 of the lessons. A later change of name leaves the step alone
  // and only sends the account.
  player.account->newbieStep == 0 ? goToStep(session, player, 1) : session.sendAccount();
}

// Each request is alike, so it cannot be told from one that is repeated. The client repeats none whose answer
// may be on its way: it looks at its account first.
void finishLesson(Session& session, Player& player, const RequestNewbieStepInc&) {
  // The next step is counted from the one stored here, as the request names none: from 3 it goes
  // to 4.
  goToStep(session, player, player.account->newbieStep + 1);
}

// --- another device ---

void createTransfer(Session& session, Player& player, const RequestCreateInherit& request) {
  // Takes an unsigned char because std::isalnum is undefined for negative values, which a plain
  // char may have.
  const auto isPlain = [](unsigned char letter) { return std::isalnum(letter) != 0; };
  const std::string& password = request.inheritPW;
  // Six to sixteen letters or digits, both ends included. "abc12" has five and gets the format
  // error, while an empty password gets an error of its own. The offer is stored only if the
  // password fits.
  const bool fits = password.size() >= 6 && password.size() <= 16 && std::ranges::all_of(password, isPlain);
  if (fits) Accounts::offerTransfer(player, password);
  session.send(ResponseCreateInherit{fits               ? 0
                                     : password.empty() ? ErrorCode::CREATE_INHERIT_PW_NULL
                                                        : ErrorCode::CREATE_INHERIT_PW_FORMAT_ERROR});
}

void takeOver(Session& session, const RequestInheritAcct& request) {
  const auto login =
      session.server.accounts.takeOver(request.inheritID, request.inheritPW, session.server.utcNow());
  if (!login) throw Refusal{ErrorCode::INHERIT_ACCOUNT_FAILED, "No account can be taken over with these."};
  // Only after the takeover has succeeded are sessions that still play under this login name
  // ended. The new device gets its name and password after that.
  for (const auto& former : session.server.playing())
    if (former->player().account->loginName == login->name) former->end(movedAway());
  session.send(ResponseInheritAcct{login->name, login->password});
}

// --- promotion codes ---

enum CodeResult : int32_t { accepted, unknown, used, expired };

void redeem(Session& session, Player& player, const RequestSerialCode& request) {
  constexpr std::string_view valid = "FIRSTLIGHT", old = "EMBERS2025";
  constexpr int32_t diamonds = 50;
  const std::string& code = request.serial_code;
  const bool isUsed = std::ranges::find(player.usedCodes, code) != player.usedCodes.end();
  // The order decides: the old code is expired for everybody, any other wrong one is unknown, and
  // only the valid one can be used. Whether it is used is asked for each player.
  const CodeResult result = code == old ? expired : code != valid ? unknown : isUsed ? used : accepted;
  if (result == accepted) {
    // Noted together with the gift, so that the next attempt finds the code among the used ones.
    player.usedCodes.push_back(code);
    player.crystals->TFreeMoney += diamonds;
    session.send(*player.crystals);
  }
  session.send(ResponseSerialCode{result});
}

// --- stories ---

void tellStory(Session& session, const RequestStoryContent& request) {
  const auto& stories = session.server.world.tables().storyList;
  const auto story =
      std::ranges::find_if(stories, [&](const auto& row) { return row->ID == request.story_ID; });
  // A story as old as the client's copy is sent again; only an older one is held back. An unknown
  // ID gets the same empty answer as a story without news.
  const bool isNews = story != stories.end() && (*story)->update_time >= request.lastUpdateTime;
  session.send(ResponseStoryContent{isNews ? Ptr<StoryDS>(*story) : nullptr});
}

void callFunction(Session& session, const JSONPacket& packet) {
  // Wraps the named function as a message of its own and sends it through the session's usual way
  // of answering, so its handler is found like any other.
  session.answer({jsonFunctions + std::string(packet.FuncName), packet.JSONString});
}

}  // namespace

Answers sessionAnswers() {
  // Only redeem() is wrapped in once(): carried out again, a repeated request would find its code
  // noted and hear "used" instead of "accepted".
  return {on(login),          on(deviceLogin), on(heartbeat),      on(syncTime),
          on(refreshAccount), on(setNickname), on(createTransfer), on(takeOver),
          once(on(redeem)),   on(tellStory),   on(callFunction),   on(finishLesson)};
}

}  // namespace devserver
