// The game as the server knows it: the 38 master tables, the maps and battles behind them, and what follows
// from them.
//
// Each table is a JSON file in the world's folder, named after its field of DSStuff. Whoever edits a file
// need not count versions: the server remembers the hash of each table and gives those that changed a new
// version, which clients then fetch.
#pragma once

#include "data/persist/HashTree.h"
#include "devserver/Encounter.h"
#include "devserver/People.h"
#include "devserver/Society.h"
#include "devserver/draws.h"
#include "wire/master/DSStuff.h"
#include "wire/master/postData.h"

#include <algorithm>
#include <functional>
#include <map>
#include <string>

namespace devserver {

class World {
 public:
  // Throws std::runtime_error for a file that is missing or broken. An empty `versionsFile` remembers
  // nothing: then all tables are new whenever the server starts.
  World(const std::string& folder, std::string versionsFile);

  const DSStuff& tables() const { return tables_; }
  int64_t revision() const { return revision_; }  // of the tables; no other world has the same
  const Battles& battles() const { return battles_; }
  const List<Player>& people() const { return people_; }  // who are nobody's account
  Ptr<Player> personNamed(std::string_view name) const;   // null when there is none
  const Society& society() const { return society_; }
  const List<DrawChance>& draws() const { return draws_.draws; }
  const HashTree& hashes() const { return hashes_; }
  const PostDSData& postData() const { return postData_; }
  const std::vector<std::string>& banners() const { return banners_; }  // files of pictures

  // What a client of this version lacks. Tables travel whole and take the place of the client's.
  DSStuff changesSince(int64_t version) const;
  DSStuff only(const std::vector<Text>& tables) const;
  DSHashList hashesOf(const std::vector<Text>& tables) const;  // a hash for each row

  // Changes rows while the server runs, as an update of the game would.
  void change(const std::function<void(DSStuff&)>& edit);

 private:
  void publish();

  DSStuff tables_;
  int64_t revision_ = 0;
  Battles battles_;
  List<Player> people_;
  Society society_;
  Draws draws_;
  HashTree hashes_;
  PostDSData postData_;
  std::vector<std::string> banners_;
  std::string versionsFile_;
  struct Version {
    std::string hash;
    int64_t since;  // the version of the world that brought it
  };
  std::map<std::string, Version, std::less<>> versions_;  // of each table
};

// The row of this number, or null.
template <class T, class Key>
Ptr<T> row(const List<T>& rows, Key T::*key, const Key& value) {
  const auto found =
      std::find_if(rows.begin(), rows.end(), [&](const auto& r) { return (*r).*key == value; });
  return found == rows.end() ? Ptr<T>() : Ptr<T>(*found);
}

// What the server works out from the tables for its clients, with a hash for each list.
PostDSData derivePostData(const DSStuff& tables, const Battles& battles);

}  // namespace devserver
