/*
 * Loads the players from one file, makes new ones, checks logins, hands accounts over to other
 * devices and writes everything back. The methods share the list in all_, which they search from
 * front to back, and the flag changed_: touch() sets it, and save() writes only while it is set.
 * login() either finds a player or goes on to create(), which fills him from the newcomer's text.
 * A transfer begins with offerTransfer(), gets its new login from takeOver() and is over once
 * login() has seen that login used.
 */
#include "devserver/Accounts.h"

#include "core/enumerations.h"
#include "devserver/arena.h"
#include "devserver/equipment.h"
#include "devserver/words.h"
#include "engine/core/log.h"
#include "engine/crypto/digest.h"
#include "engine/fields/json.h"
#include "engine/system/files.h"
#include "rules/robots/robotSlots.h"

#include <stdexcept>

namespace devserver {
namespace {

constexpr int64_t firstAccount = 1001;
constexpr int64_t thingsOfOne = 1'000'000;
constexpr std::string_view taken = "taken ";  // before the digest of an offer that another device has taken

Bytes digestOf(std::string_view password, const Bytes& salt) {
  return engine::sha256(salt + std::string(password));
}

// The newcomer's things have small ids that refer to each other; a player's are unique on the server.
void giveIds(Player& player, int64_t account) {
  // Each account has a block of a million ids: thing 12 of account 1001 becomes 1001000012. This
  // must run just once for a player, since a second run would shift the ids again.
  const int64_t first = account * thingsOfOne;
  // Zero stands for no thing and has to stay zero, or an empty slot would seem to hold something.
  const auto own = [&](std::initializer_list<int64_t*> uids) {
    for (int64_t* uid : uids)
      if (*uid) *uid += first;
  };
  player.account->UID = player.crystals->UID = account;
  for (auto& row : player.pilots) own({&row->UID}), row->ownerID = static_cast<int32_t>(account);
  for (auto& row : player.parts) own({&row->UID}), row->ownerID = account;
  for (auto& row : player.weapons) own({&row->UID}), row->ownerUID = account;
  for (auto& row : player.items) own({&row->UID}), row->OwnerUID = account;
  // References move by the same amount as the ids they name, so a team still finds its pilot and
  // its robot.
  for (auto& row : player.teams) own({&row->UID, &row->pilotUID, &row->robotID}), row->ownerUID = account;
  for (auto& row : player.robots) {
    own({&row->UID}), row->ownerUID = account;
    for (const auto slot : robotPartSlots) own({&((*row).*slot)});
    for (const auto slot : robotWeaponSlots) own({&((*row).*slot)});
  }
  for (auto& row : player.mail) own({&row->UID}), row->ownerID = account;
  for (auto& row : player.friends) own({&row->UID}), row->ownerID = account;
  player.lastUID += first;
}

// Three pilots had other numbers once.
void renumberPilots(Player& player) {
  // The old number, then the new one. No new number is also an old one, so running this again at
  // the next load changes nothing.
  constexpr std::pair<int32_t, int32_t> numbers[] = {{1001, 2100011}, {1003, 2100021}, {3001, 2300011}};
  const auto renumber = [&](auto& id) {
    const auto entry = std::ranges::find(numbers, id, &std::pair<int32_t, int32_t>::first);
    if (entry != std::end(numbers)) id = entry->second;
  };
  for (const auto& pilot : player.pilots) renumber(pilot->pilotID);
  for (const auto& entry : player.collection)
    if (entry->Type == Common::RewardType::Pilot) renumber(entry->ID);
}

// No two players share one, and it is easily typed.
std::string transferID(int64_t account) { return "CG" + std::to_string(account * 7919); }

}  // namespace

Accounts::Accounts(const std::string& newcomer, std::string file) : file_(std::move(file)) {
  auto start = engine::readFile(newcomer);
  if (!start) throw std::runtime_error(newcomer + " is missing");
  // Kept as text and parsed anew for each player in create().
  newcomer_ = std::move(*start);
  if (file_.empty()) return;
  if (const auto text = engine::readFile(file_)) engine::fromJson(*text, all_);
  // Nothing in this loop calls touch(), so what it mends reaches the file only when a later change
  // leads to a save.
  for (const Ptr<Player>& player : all_.players) {
    renumberPilots(*player);
    vacate(*player);  // the lessons took back a robot that still defended him in the arena
    defend(*player);
    if (player->account->inheritID.empty()) player->account->inheritID = transferID(player->id());
  }
}

Ptr<Player> Accounts::login(std::string_view name, std::string& password, engine::DateTime now) {
  for (const Ptr<Player>& player : all_.players) {
    if (player->account->loginName != name) continue;
    // A known name with another password must end here: going on to create() would make a second
    // player of the same name.
    if (player->digest != digestOf(password, player->salt)) return nullptr;
    // Using the new login shows that it has arrived, so takeOver() need not repeat it and passes
    // over a player without a digest. An offer that nobody has taken lacks the prefix and stays
    // open.
    if (player->transferDigest.starts_with(taken)) player->transferDigest = {};
    return player;
  }
  if (password.empty()) password = engine::toHex(engine::randomBytes(8));
  return create(name, password, now);
}

Ptr<Player> Accounts::find(int64_t id) const {
  for (const Ptr<Player>& player : all_.players)
    if (player->id() == id) return player;
  return {};
}

Ptr<Player> Accounts::named(std::string_view nickName, int64_t notThisOne) const {
  Ptr<Player> alike;
  for (const Ptr<Player>& player : all_.players) {
    if (player->id() == notThisOne || !isSameName(player->account->nickName, nickName)) continue;
    if (player->account->nickName == nickName) return player;
    // Only the first near match is kept, and the search goes on because a later player may have
    // exactly this name.
    if (!alike) alike = player;
  }
  return alike;
}

Ptr<Player> Accounts::create(std::string_view name, std::string_view password, engine::DateTime now) {
  // Relies on the list being in the order of the ids: new players are appended, so the last one
  // has the highest. The first gets 1001, the next 1002.
  const int64_t id = all_.players.empty() ? firstAccount : all_.players.back()->id() + 1;
  const Ptr<Player> player = make<Player>();
  engine::fromJson(newcomer_, *player);
  giveIds(*player, id);
  player->salt = engine::randomBytes(16);
  player->digest = digestOf(password, player->salt);
  AccountData& account = *player->account;
  account.loginName = name;
  account.friendID = std::to_string(id);
  account.inheritID = transferID(id);
  for (int64_t* time : {&account.CreateTime, &account.APUpdateTime, &account.BPUpdateTime,
                        &account.PvpAPUpdateTime, &account.ResourceCUpdateTime, &account.ResourceSUpdateTime})
    *time = now.toUnixSeconds();
  defend(*player);
  for (const Ptr<MailBox>& letter : player->mail) letter->createTime = now.toUnixSeconds();
  // He is not in the list yet, so find() does not know him while greet runs; what greet gives him
  // is saved along with him.
  if (greet) greet(*player);
  all_.players.push_back(player);
  touch();
  return player;
}

// Replaces whatever offer there was and counts the wrong passwords from zero. Being static, it
// cannot mark the accounts as changed; that is left to the caller.
void Accounts::offerTransfer(Player& player, std::string_view password) {
  player.transferDigest = digestOf(password, player.salt);
  player.wrongTransfers = 0;
}

// Until the new login has been used, whoever knows the password is told it again: the first answer may have
// been lost.
std::optional<Accounts::Login> Accounts::takeOver(std::string_view inheritID, std::string_view password,
                                                  engine::DateTime now) {
  constexpr int32_t mostWrong = 10;
  for (const Ptr<Player>& player : all_.players) {
    if (player->account->inheritID != inheritID || player->transferDigest.empty()) continue;
    // During the wait even the right password is refused.
    if (const auto guessed = guessed_.find(player->id()); guessed != guessed_.end() && now < guessed->second)
      return {};
    const Bytes digest = digestOf(password, player->salt);
    const bool isTaken = player->transferDigest == std::string(taken) + digest;
    if (!isTaken && player->transferDigest != digest) {
      // Once it is taken, there is no other way to the account: then each guess takes a minute.
      if (++player->wrongTransfers >= mostWrong) {
        // From the tenth wrong password on, an offer still open is withdrawn, while one already
        // taken is only closed for a minute after each further mistake.
        if (player->transferDigest.starts_with(taken))
          guessed_[player->id()] = now + engine::TimeSpan(0, 1, 0);
        else
          player->transferDigest = {};
      }
      touch();
      return {};
    }
    // The number of moves before this one, so that a repeated request derives the same login. At
    // the first take-over no former name is noted and it is 0; when asked again there is one, less
    // the one for isTaken, which is 0 again.
    const size_t moves = player->formerNames.size() - isTaken;
    // Nothing new has to be stored for the repeated answer, as the secret follows from password,
    // salt and count. Of its hex digits the first 24 go into the name and the next 16 are the
    // password.
    const std::string secret = engine::toHex(digestOf(password, Bytes(player->salt + std::to_string(moves))));
    const Login login{"moved-" + secret.substr(0, 24), secret.substr(24, 16)};
    if (isTaken) return login;
    // The old name moves to the former ones, where isMoved() finds it, and the new digest shuts
    // out the old password.
    player->formerNames.push_back(std::exchange(player->account->loginName, login.name));
    player->digest = digestOf(login.password, player->salt);
    player->transferDigest = std::string(taken) + digest;
    touch();
    return login;
  }
  return {};
}

bool Accounts::isMoved(std::string_view name) const {
  for (const Ptr<Player>& player : all_.players)
    for (const Text& former : player->formerNames)
      if (former == name) return true;
  return false;
}

bool Accounts::knowsReceipt(std::string_view transaction) const {
  for (const Ptr<Player>& player : all_.players)
    for (const Text& receipt : player->receipts)
      if (receipt == transaction) return true;
  return false;
}

bool Accounts::save() {
  if (!changed_ || file_.empty()) return true;
  const std::error_code error =
      engine::writeFile(file_, engine::toJson(all_, engine::JsonStyle::indented), 0600);
  if (error) engine::logError("accounts are not saved: " + error.message());
  // After a failed write the flag stays set, so the next call tries again.
  changed_ = static_cast<bool>(error);
  return !changed_;
}

}  // namespace devserver
