// Somebody sends whatever he likes while another plays.
#include "devserver/rewards.h"
#include "engine/fields/json.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "tests/devserver/fixture.h"
#include "tests/fuzz.h"
#include "wire/codec/GameDataSerializer.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/shop.h"
#include "wire/player/session.h"

#include <set>

namespace devserver {
namespace {

using engine::Json;
using engine::Random;

// Upper bound for each number the sender owns after a request. He starts with 100,000 of Money and
// of TFreeMoney, so reaching it would mean that a number in a request had been turned into wealth.
constexpr int64_t riches = 1'000'000'000;

// What numbers of a name stand for: rows of the player, or of the game's tables.
struct Meaning {
  // Field is the name of a number in a request, list the list its value is taken from, and id the
  // column that is read there. An id of "ID" sends number to the game's tables; the others lead to
  // the sender's own rows.
  std::string_view field, list, id = "UID";
};

// One server with two players, of whom only the first sends requests. Each attack notes what the
// second one has, answers one invented request for the first, lets time pass and compares. The
// requests are built from the engine's descriptions of the record types, so a newly answered type
// joins in by itself. Numbers come from number, which mixes odd values with ones that really occur
// in the game. The clock given to the server reads now_ through this object, so a Story has to
// stay where it was built.
class Story {
 public:
  explicit Story(Random& random) : random_(random) {
    server_.utcNow = [this] { return now_; };
    // The server's own luck starts from the seed of the tests, so that a run can be repeated.
    server_.luck.seed(fuzz::seed);
    server_.startAt(30);
    for (const auto& [client, name] : {std::pair{&attacker_, "one"}, {&victim_, "another"}}) {
      client->send(RequestJPLogin{.loginName = name});
      server_.war.campaign.book(client->session->player().id());
      enrich(client->session->changePlayer());
    }
    // Only types that the server answers are of use. Logins are left out, so that both clients
    // keep the players whose wealth is being compared.
    for (const engine::RecordType* type : GameDataSerializer::knownTypes())
      if (server_.answers.contains(type->name) && type->name.find("Login") == type->name.npos)
        requests_.push_back(type);
    // Functions with JSON arguments stand in the same map under a prefix. It is cut off here and
    // put back by request.
    for (const auto& [name, answer] : server_.answers)
      if (name.starts_with(jsonFunctions)) functions_.push_back(name.substr(jsonFunctions.size()));
  }

  void attack() {
    const auto before = wealthOf(victim_);
    const std::string things = thingsOf(victim_);
    // Happens at try 0, 20, 40 and so on. The first time is needed before any request, because
    // number picks from numbers_, which is empty until then.
    if (tries_++ % 20 == 0) lookAround();
    const WireRecord wish = request();
    SCOPED_TRACE(wish.name);
    attacker_.session->answer(wish);
    // Compared before the clock moves and the server is polled, so a difference can only come from
    // the request itself.
    EXPECT_EQ(thingsOf(victim_), things);
    // One time in twenty a jump of up to 1999 seconds, otherwise one second, so that things with a
    // delay fall due as well.
    now_ = now_ + engine::TimeSpan(0, 0, random_.range(0, 20) == 0 ? random_.range(0, 2000) : 1);
    server_.poll();
    attacker_.receive();
    victim_.receive();
    const auto after = wealthOf(victim_), own = wealthOf(attacker_);
    // Both lists come from wealthOf and share its order, so the index in a failure names the
    // value: 0 is Money, 10 is TMoney. The victim may gain while time passes but must not lose;
    // the sender must neither fall below zero nor reach riches.
    for (size_t i = 0; i < before.size(); ++i) {
      EXPECT_GE(after[i], before[i]) << i;
      EXPECT_GE(own[i], 0) << i;
      EXPECT_LT(own[i], riches) << i;
    }
  }

 private:
  // --- what players have ---

  void enrich(Player& player) const {
    using Gift = GiftRelatedStaticFunc;
    const DSStuff& tables = server_.world.tables();
    Changes changes;
    // Gives three of each of the first rows of a table, or of the entire table where it is shorter
    // than most. Without belongings, requests to sell or use something would have nothing to work
    // on.
    const auto add = [&](int16_t type, const auto& rows, size_t most) {
      for (size_t i = 0; i < std::min(most, rows.size()); ++i)
        give(player, changes, {.dropItemID = rows[i]->ID, .dropItemType = type, .dropCount = 3});
    };
    add(Gift::StackItem, tables.itemDSList, 1000);
    add(Gift::Pilot, tables.PilotDSDataList, 5);
    add(Gift::Robot_Part, tables.RobotPartsDSDataList, 5);
    add(Gift::Weapon, tables.WeaponDSDataList, 5);
    // Set after the gifts, so both players begin with the same sum whatever those did to it.
    player.crystals->TFreeMoney = player.account->Money = 100'000;
  }

  static std::vector<int64_t> wealthOf(const TinyClient& client) {
    const Player& player = client.session->player();
    const AccountData& account = *player.account;
    return {account.Money,
            account.ResourceC,
            account.ResourceS,
            account.friendPoint,
            account.Renown,
            account.AP,
            account.BP,
            account.PvpAP,
            account.LV,
            player.crystals->TFreeMoney,
            player.crystals->TMoney};
  }
  // Written out as text, so a change in any written field shows, as does a different order. A new
  // kind of belonging has to be added here to be watched.
  static std::string thingsOf(const TinyClient& client) {
    const Player& p = client.session->player();
    return engine::toJson(p.pilots) + engine::toJson(p.parts) + engine::toJson(p.weapons) +
           engine::toJson(p.robots) + engine::toJson(p.teams) + engine::toJson(p.items) +
           engine::toJson(p.savedTeams);
  }

  // Everything has a number, and whoever attacks may know it.
  void lookAround() {
    // The set drops duplicates, so a number that occurs often is no likelier to be picked; the
    // vector is what fuzz::any draws from.
    known_.clear();
    gather(Json::parse(engine::toJson(attacker_.session->player())));
    gather(Json::parse(engine::toJson(victim_.session->player())));
    gather(Json::parse(engine::toJson(server_.accounts.commons())));
    numbers_.assign(known_.begin(), known_.end());
  }
  // Goes down through lists and objects and keeps the integers. Names and texts are dropped.
  void gather(const Json& json) {
    if (json.isInteger()) known_.insert(json.asInt64());
    if (json.isArray())
      for (const Json& item : json.items()) gather(item);
    if (json.isObject())
      for (const auto& [name, value] : json.members()) gather(value);
  }

  // --- what is sent ---

  // By chance alone, hardly a request would get past its first test.
  static constexpr Meaning meanings[] = {{"UID", "pilots"},
                                         {"consumeUIDList", "pilots"},
                                         {"sellUIDList", "pilots"},
                                         {"pilotUID", "pilots"},
                                         {"uid", "parts"},
                                         {"materialUIDList", "parts"},
                                         {"sellPartUIDList", "parts"},
                                         {"robotPartsBodyUID", "parts"},
                                         {"robotPartsLowerBodyUID", "parts"},
                                         {"robotPartsHandUID", "parts"},
                                         {"robotPartsBackpackUID", "parts"},
                                         {"sellWeaponUIDList", "weapons"},
                                         {"weaponPlace1UID", "weapons"},
                                         {"weaponPlace2UID", "weapons"},
                                         {"robot_id", "robots"},
                                         {"robotID", "robots"},
                                         {"mailList", "mail"},
                                         {"itemIndex", "items", "ItemID"},
                                         {"itemID", "items", "ItemID"},
                                         {"bluePrintID", "partCreateList", "ID"},
                                         {"shopItemID", "chargeShopList", "ID"},
                                         {"quest_id", "QuestDSList", "ID"},
                                         {"bossID", "eventBossList", "ID"},
                                         {"battleID", "battleDetailDSList", "ID"},
                                         {"ID", "missionList", "ID"}};

  // Finds the list by its name in the type's description and reads the id of a row picked by
  // chance. Without such a list, or with an empty one, it returns 1, as there is no row to pick.
  template <class Record>
  int64_t anyOf(const Record& record, const Meaning& meaning) {
    const engine::Field* list = engine::recordType<Record>().field(meaning.list);
    if (!list || list->template in<engine::Handles>(&record).empty()) return 1;
    const auto& rows = list->template in<engine::Handles>(&record);
    const void* row =
        rows.row(static_cast<size_t>(random_.range(0, static_cast<int32_t>(rows.size())))).address();
    // The id has to name a field of the row's type, since it is used without a test. Kinds other
    // than int64 are read as int32.
    const engine::Field& id = *list->record().field(meaning.id);
    return id.kind == engine::Kind::int64 ? id.in<int64_t>(row) : id.in<int32_t>(row);
  }

  // Of twelve kinds, 0 gives an odd number, 1 and 2 one seen by lookAround, 3 and 4 a small one,
  // and 5 to 11 the id of a fitting row. Names of accounts leave this path after kind 2.
  int64_t number(std::string_view field) {
    const int32_t kind = random_.range(0, 12);
    if (kind == 0) return fuzz::oddNumber(random_);
    if (kind < 3) return fuzz::any(numbers_, random_);
    // The missing first letter lets both acctID and targetFriendAcctID match. Half of these
    // numbers name the victim, the rest one of the world's people.
    if (field.ends_with("cctID"))
      return random_.range(0, 2) == 0 ? victim_.session->player().id()
                                      : fuzz::any(server_.world.people(), random_)->id();
    // Capitals count here: UID means a pilot, uid a part.
    const auto meaning = std::ranges::find(meanings, field, &Meaning::field);
    if (kind < 5 || meaning == std::end(meanings))
      return random_.range(0, random_.range(1, 20));  // mostly small
    return meaning->id == "ID" ? anyOf(server_.world.tables(), *meaning)
                               : anyOf(attacker_.session->player(), *meaning);
  }

  // Together with set this walks a record of any type: set calls back here for each record inside
  // it.
  void fill(const engine::RecordType& type, void* record) {
    for (const engine::Field& field : type.fields)
      field.visit(record, [&](auto& value) { set(field, value); });
  }
  template <class T>
  void set(const engine::Field& field, T& value) {
    constexpr int32_t longestList = 4;
    // The new record is put into its row first and then filled in place.
    const auto add = [&](engine::Handle& row) {
      fill(field.record(), (row = field.record().make()).address());
    };
    if constexpr (std::is_arithmetic_v<T>) {
      value = static_cast<T>(number(field.name));
    } else if constexpr (std::is_base_of_v<engine::Text, T>) {
      value = T(random_.range(0, 3) > 0 ? std::to_string(number(field.name))
                                        : std::string(random_.range(0, 99), 'x'));
    } else if constexpr (std::is_same_v<T, engine::Handle>) {
      if (random_.range(0, 2) == 0) add(value);
    } else {
      // Lists get 0 to 4 entries. Plain values are set under the name of the list itself, so each
      // number in mailList is treated as the UID of a mail.
      value.resize(static_cast<size_t>(random_.range(0, longestList + 1)));
      if constexpr (std::is_same_v<T, engine::Handles>)
        for (size_t i = 0; i < value.size(); ++i) add(value.row(i));
      else
        for (auto& each : value) set(field, each);
    }
  }

  WireRecord request() {
    if (random_.range(0, 10) == 0) {
      // One request in ten is JSON. It carries the same nine names whichever function is called,
      // and a function can take those it knows.
      Json json = Json::object();
      for (const char* name : {"TeamID", "expeditionID", "uid", "battleID", "teamID", "hpDiscount",
                               "targetUID", "startTurn", "startStep"})
        json.set(name, static_cast<int32_t>(number(name)));
      return {jsonFunctions + fuzz::any(functions_, random_), json.write()};
    }
    const engine::RecordType& type = *fuzz::any(requests_, random_);
    const engine::Handle made = type.make();
    fill(type, made.address());
    return {std::string(type.name), encode(type, made)};
  }

  Random& random_;
  engine::DateTime now_{2026, 5, 4, 12};
  Server server_{{.world = worldFolder}};
  // Declared after the server, so the clients are destroyed before it.
  TinyClient attacker_{server_}, victim_{server_};
  std::vector<const engine::RecordType*> requests_;
  std::vector<std::string> functions_;  // that come as JSON
  std::set<int64_t> known_;
  std::vector<int64_t> numbers_;  // the same
  int32_t tries_ = 0;
};

TEST(Fuzz, NobodyTakesFromOthersNorMakesMoneyOfNumbers) {
  fuzz::run(2, [](Random& random) {
    Story story(random);
    // Stops at the first failure, so the request named in the trace is the one that caused it. The
    // failure counts for the entire test: a later run would send nothing.
    for (int32_t i = 0; i < 300 && !testing::Test::HasFailure(); ++i) story.attack();
  });
}

}  // namespace
}  // namespace devserver
