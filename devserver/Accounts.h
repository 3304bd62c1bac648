// The players of this server and what they share, all in one file. Of a password only a salted digest is
// kept.
#pragma once

#include "devserver/Commons.h"
#include "devserver/Player.h"
#include "engine/text/DateTime.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace devserver {

struct Players {
  List<Player> players{};
  Ptr<Commons> commons = make<Commons>();
};
RECORD(Players, players, commons)

class Accounts {
 public:
  // New players start with what the file `newcomer` says. An empty `file` keeps nothing. Throws for a broken
  // one: it is somebody's progress and not begun anew.
  Accounts(const std::string& newcomer, std::string file);

  // The player of this name; nobody if the password is another one. An unknown name makes a new player, and
  // an empty password is then replaced by a new one.
  Ptr<Player> login(std::string_view name, std::string& password, engine::DateTime now);

  Ptr<Player> find(int64_t id) const;  // null when there is none
  // By what he is called in the game, large and small letters being the same. Several may share a name:
  // `notThisOne` is passed over, and whoever has exactly this one comes first.
  Ptr<Player> named(std::string_view nickName, int64_t notThisOne) const;

  // Another device takes an account over, for its id and the password that was set for it. It gets a login of
  // its own; the former device has none any more. Ten wrong passwords end the offer.
  static void offerTransfer(Player& player, std::string_view password);
  struct Login {
    std::string name, password;
  };
  std::optional<Login> takeOver(std::string_view inheritID, std::string_view password, engine::DateTime now);
  bool isMoved(std::string_view name) const;              // a login that another device has taken over
  bool knowsReceipt(std::string_view transaction) const;  // of the store; credited to whomever

  const Commons& commons() const { return *all_.commons; }
  Commons& changeCommons() {
    touch();
    return *all_.commons;
  }

  std::function<void(Player&)> greet;  // called for each new player

  void touch() { changed_ = true; }  // a player has changed
  bool save();                       // if one has since the last time that it worked; false: it has not

 private:
  Ptr<Player> create(std::string_view name, std::string_view password, engine::DateTime now);

  std::string newcomer_, file_;
  Players all_;
  std::map<int64_t, engine::DateTime> guessed_;  // until then nobody may try another transfer password
  bool changed_ = false;
};

}  // namespace devserver
