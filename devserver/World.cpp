/*
 * Loads the world from a folder of JSON and text files and keeps track of which tables have
 * changed. The constructor reads everything, recalls the versions given out earlier and calls
 * publish(), which hashes the rows, gives a new version to tables whose hash differs and derives
 * what depends on them. change() edits the tables and publishes again. changesSince(), only() and
 * hashesOf() then answer from that result, so an edit that went round change() would leave hashes
 * and versions stale.
 */
#include "devserver/World.h"

#include "devserver/words.h"
#include "engine/core/log.h"
#include "engine/crypto/digest.h"
#include "engine/fields/RecordType.h"
#include "engine/fields/json.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "engine/text/deviceTime.h"
#include "wire/codec.h"
#include "wire/master/stories.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

namespace devserver {
namespace {

using engine::Field;
using engine::Json;
using engine::Kind;

// Calls visit(field) for each list of rows.
template <class F>
void eachTable(const engine::RecordType& tables, F&& visit) {
  for (const Field& field : tables.fields)
    if (field.isList && field.kind == Kind::record) visit(field);
}

// Calls visit(record) for each row.
template <class F>
void eachRow(const Field& table, const DSStuff& tables, F&& visit) {
  // Rows are reached through handles, so a visitor can write to them although the tables are
  // const; stamp() relies on this.
  const auto& rows = table.in<engine::Handles>(&tables);
  for (size_t i = 0; i < rows.size(); ++i) visit(rows.row(i).address());
}

// Each list of rows has a file of its name.
template <class T>
void readTables(const std::string& folder, T& tables) {
  eachTable(engine::recordType<T>(), [&](const Field& table) {
    const std::string file = folder + "/" + std::string(table.name) + ".json";
    const auto text = engine::readFile(file);
    if (!text) throw std::runtime_error(file + " is missing");
    try {
      engine::fromJson(*text, table, &tables);
    } catch (const std::exception& error) {
      // The parser's message alone wouldn't say which file is broken.
      throw std::runtime_error(file + ": " + error.what());
    }
  });
}

Cast castOf(const std::string& file) {
  const auto text = engine::readFile(file);
  if (!text) throw std::runtime_error(file + " is missing");
  Cast cast;
  engine::fromJson(*text, cast);
  return cast;
}

// The script of a story is a text of its own.
void readScripts(const std::string& folder, const DSStuff& tables) {
  // Needs storyList to be loaded already, and replaces whatever StoryDetail the table's own file
  // gave.
  for (const Ptr<StoryDS>& story : tables.storyList) {
    const std::string file = folder + "/stories/" + std::to_string(story->ID) + ".txt";
    const auto text = engine::readFile(file);
    if (!text) throw std::runtime_error(file + " is missing");
    story->StoryDetail = *text;
  }
}

// Any kind other than the two integers is read as Text, so a key field must be one of these three.
Json valueOf(const Field& field, const void* row) {
  switch (field.kind) {
    case Kind::int32:
      return field.in<int32_t>(row);
    case Kind::int64:
      return field.in<int64_t>(row);
    default:
      return std::string(field.in<Text>(row));
  }
}

// The key of a row is its first field; levels of a building and places of a battlefield need two.
std::string keyOf(const Field& table, const void* row) {
  // Level 2 of building 3 has the key of an array of 3 and 2; with the 3 alone, the levels of a
  // building would share one key.
  const auto& fields = table.record().fields;
  if (table.name != "buildingDSList" && table.name != "warStrongholdList")
    return valueOf(fields[0], row).write();
  return Json::array({valueOf(fields[0], row), valueOf(fields[1], row)}).write();
}

// Tables without an update_time field are left as they are.
void stamp(const Field& table, const DSStuff& tables, int64_t version) {
  if (const Field* time = table.record().field("update_time"))
    eachRow(table, tables, [&](void* row) { time->in<int64_t>(row) = version; });
}

}  // namespace

World::World(const std::string& folder, std::string versionsFile) : versionsFile_(std::move(versionsFile)) {
  readTables(folder, tables_);
  readScripts(folder, tables_);
  readTables(folder, battles_);
  people_ = peopleOf(castOf(folder + "/people.json"));
  readTables(folder, society_);
  readTables(folder, draws_);
  // With an error code, a missing banners folder simply gives no banners instead of an exception.
  std::error_code none;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder + "/banners", none))
    if (file.is_regular_file()) banners_.push_back(file.path().string());
  tables_.assetBundleVersion = 1;
  if (const auto text = engine::readFile(versionsFile_)) {
    const Json versions = Json::parse(*text);
    for (const auto& [table, version] : versions.members())
      versions_[table] = {version["hash"].asText(), version["since"].asInt64()};
    // Raises updateTime to the latest version given out before, so that publish() goes on above
    // it.
    for (const auto& [table, version] : versions_)
      tables_.updateTime = std::max(tables_.updateTime, version.since);
  }
  publish();
}

Ptr<Player> World::personNamed(std::string_view name) const {
  const auto person = std::ranges::find_if(
      people_, [name](const auto& each) { return isSameName(each->account->nickName, name); });
  return person == people_.end() ? nullptr : Ptr<Player>(*person);
}

// The edit may touch any table: publish() finds out by the hashes which ones really changed.
void World::change(const std::function<void(DSStuff&)>& edit) {
  edit(tables_);
  publish();
}

void World::publish() {
  // Shared by all worlds of the process, which is what makes a revision unique among them.
  static int64_t latest = 0;
  revision_ = ++latest;
  hashes_ = {};
  DSHashList rows{.replaceAera = 1};
  eachTable(engine::recordType<DSStuff>(), [&](const Field& table) {
    stamp(table, tables_, 0);  // or the stamp itself would count as a change
    eachRow(table, tables_, [&](const void* row) {
      rows.addList.push_back(
          make<DSHash>({keyOf(table, row), table.name, engine::md5(encode(table.record(), row))}));
    });
  });
  hashes_.merge(rows);
  hashes_.updateHash();

  // Goes up even if the clock was set back or two changes fall into one second: after 1000, a
  // clock at 990 gives 1001, one at 1500 gives 1500. Tables that change together share the number.
  const int64_t next = std::max(tables_.updateTime + 1, engine::utcNow().toUnixSeconds());
  Json remembered = Json::object();
  eachTable(engine::recordType<DSStuff>(), [&](const Field& table) {
    Version& version = versions_[std::string(table.name)];
    const std::string hash = engine::toHex(hashes_.midHashs[std::string(table.name)]);
    // An unchanged table keeps its old version, so clients that have it needn't fetch it again.
    if (version.hash != hash) version = {hash, next};
    // Only now, after hashing, do the rows get their real stamp in place of the 0.
    stamp(table, tables_, version.since);
    tables_.updateTime = std::max(tables_.updateTime, version.since);
    remembered.set(table.name, Json::object({{"hash", hash}, {"since", version.since}}));
  });
  // Comes after the stamping, so that it is derived from the tables as clients will get them.
  postData_ = derivePostData(tables_, battles_);
  if (versionsFile_.empty()) return;
  // A failed write doesn't stop the server; the next start then compares with whatever the file
  // held before.
  if (const std::error_code error = engine::writeFile(versionsFile_, remembered.writePretty()))
    engine::logWarning("the versions of the tables are not remembered: " + error.message());
}

DSStuff World::changesSince(int64_t version) const {
  // Counting as version 0, such a client gets every table with a version above 0.
  if (version > tables_.updateTime) version = 0;  // it comes from another world
  std::vector<Text> changed;
  // For tables of versions 1000 and 1500, a client at 1000 gets only the second. A remembered name
  // that is no longer a table drops out in only().
  for (const auto& [table, held] : versions_)
    if (held.since > version) changed.push_back(table);
  return only(changed);
}

DSStuff World::only(const std::vector<Text>& names) const {
  DSStuff part{.assetBundleVersion = tables_.assetBundleVersion};
  eachTable(engine::recordType<DSStuff>(), [&](const Field& table) {
    if (std::find(names.begin(), names.end(), table.name) == names.end()) return;
    table.in<engine::Handles>(&part) = table.in<engine::Handles>(&tables_);
    // Named even when the table has no rows, so an emptied table can be told from one that wasn't
    // sent.
    part.forceUpdatedList.emplace_back(table.name);
  });
  // If no name matched, updateTime keeps its default, and the answer doesn't pass for the current
  // version.
  if (!part.forceUpdatedList.empty()) part.updateTime = tables_.updateTime;
  return part;
}

// Unknown names are skipped; a name given twice brings its hashes twice.
DSHashList World::hashesOf(const std::vector<Text>& names) const {
  DSHashList list{.replaceAera = 1};
  for (const Text& name : names)
    if (const auto held = hashes_.smallHashs.find(name); held != hashes_.smallHashs.end())
      list.addList.insert(list.addList.end(), held->second->addList.begin(), held->second->addList.end());
  return list;
}

}  // namespace devserver
