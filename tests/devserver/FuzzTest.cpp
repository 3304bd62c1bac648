// Somebody sends whatever he likes while another plays.
#include "engine/fields/json.h"
#include "tests/devserver/fixture.h"
#include "tests/fuzz.h"
#include "wire/codec/GameDataSerializer.h"
#include "wire/player/session.h"

namespace devserver {
namespace {

using engine::Json;
using engine::Kind;
using engine::Random;

class FuzzServer : public testing::Test {
 protected:
  Server server{{.world = worldFolder}};
  engine::DateTime now = server.utcNow();
  TinyClient attacker{server}, victim{server};
  std::vector<const engine::RecordType*> requests;
  std::vector<std::string> functions;  // that come as JSON
  std::vector<int64_t> known;          // numbers that the players' things have

  FuzzServer() {
    server.utcNow = [this] { return now; };
    server.startAt(30);
    for (const auto& [client, name] : {std::pair{&attacker, "one"}, {&victim, "another"}}) {
      client->send(RequestJPLogin{.loginName = name});
      client->send(RequestMyAssets());
      client->receive();
      gather(Json::parse(engine::toJson(client->session->player())));
    }
    for (const engine::RecordType* type : GameDataSerializer::knownTypes())
      if (server.answers.contains(type->name) && type->name.find("Login") == type->name.npos)
        requests.push_back(type);
    for (const auto& [name, answer] : server.answers)
      if (name.starts_with(jsonFunctions)) functions.push_back(name.substr(jsonFunctions.size()));
  }

  void gather(const Json& json) {
    if (json.isInteger()) known.push_back(json.asInt64());
    if (json.isArray())
      for (const Json& item : json.items()) gather(item);
    if (json.isObject())
      for (const auto& [name, value] : json.members()) gather(value);
  }

  int64_t number(Random& random) const {
    static constexpr int64_t odd[] = {-1,        -2,        255,       256,       65536,
                                      INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN, 1'000'000};
    const int32_t kind = random.range(0, 8);
    return kind == 0 ? fuzz::any(odd, random) : kind < 4 ? fuzz::any(known, random) : random.range(0, 15);
  }

  Json value(const engine::Field& field, Random& random) const {
    const int64_t any = number(random);
    switch (field.kind) {
      case Kind::record:
        return record(field.record(), random);
      case Kind::text:
        return any % 3 ? std::to_string(any) : std::string(static_cast<size_t>(any & 127), 'x');
      case Kind::bytes:
        return "";
      case Kind::boolean:
        return any % 2 == 0;
      case Kind::byte:
        return static_cast<uint8_t>(any);
      case Kind::int16:
        return static_cast<int16_t>(any);
      case Kind::int32:
        return static_cast<int32_t>(any);
      default:
        return any;
    }
  }

  Json record(const engine::RecordType& type, Random& random) const {
    Json json = Json::object();
    for (const engine::Field& field : type.fields) {
      if (!field.isList) {
        json.set(field.name, value(field, random));
        continue;
      }
      Json list = Json::array();
      for (int32_t i = random.range(0, 5); i > 0; --i) list.push(value(field, random));
      json.set(field.name, list);
    }
    return json;
  }

  WireRecord request(Random& random) const {
    if (random.range(0, 10) == 0) {
      Json json = Json::object();
      for (const char* name : {"TeamID", "expeditionID", "uid", "battleID", "teamID", "hpDiscount",
                               "targetUID", "startTurn", "startStep"})
        json.set(name, static_cast<int32_t>(number(random)));
      return {"JSONPacket", encode(JSONPacket{fuzz::any(functions, random), json.write()})};
    }
    const engine::RecordType& type = *fuzz::any(requests, random);
    const engine::Handle made = type.make();
    engine::fromJson(record(type, random).write(), type, made.address());
    return {std::string(type.name), encode(type, made)};
  }

  static std::vector<int64_t> wealthOf(const Player& player) {
    const AccountData& account = *player.account;
    const auto count = [](const auto& list) { return static_cast<int64_t>(list.size()); };
    return {account.Money,
            account.ResourceC,
            account.ResourceS,
            account.friendPoint,
            account.Renown,
            account.AP,
            account.BP,
            account.PvpAP,
            player.crystals->TFreeMoney,
            player.crystals->TMoney,
            count(player.pilots),
            count(player.parts),
            count(player.weapons),
            count(player.robots),
            count(player.items)};
  }
};

TEST_F(FuzzServer, NobodyTakesFromOthersNorMakesMoneyOfNumbers) {
  constexpr int64_t riches = 1'000'000'000;
  fuzz::run([&](Random& random) {
    const auto before = wealthOf(victim.session->player());
    const WireRecord wish = request(random);
    SCOPED_TRACE(wish.name);
    attacker.session->answer(wish);
    now = now + engine::TimeSpan(0, 0, random.range(0, 100));
    server.poll();
    attacker.receive();
    victim.receive();
    const auto after = wealthOf(victim.session->player()), own = wealthOf(attacker.session->player());
    for (size_t i = 0; i < before.size(); ++i) {
      EXPECT_GE(after[i], before[i]) << i;
      EXPECT_GE(own[i], 0) << i;
      EXPECT_LT(own[i], riches) << i;
    }
  });
}

}  // namespace
}  // namespace devserver
