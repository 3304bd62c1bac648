/*
 * Checks the binary wire format by its bytes, then by round trips, and last through the two
 * classes built on it. Fixed hex pins what is written and which other forms are accepted, and
 * broken input must throw without touching the record. Generated values then send the known record
 * types through the codec and through JSON. The tests share no state, and comparisons go field by
 * field, so a failure can name the field.
 */
#include "engine/crypto/encoding.h"
#include "engine/fields/compare.h"
#include "engine/fields/json.h"
#include "tests/wire/SampleValues.h"
#include "wire/codec.h"
#include "wire/codec/GameDataSerializer.h"
#include "wire/codec/ProtoLoader.h"
#include "wire/messages.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

using engine::AnyRecord;
using engine::Field;
using engine::Handle;
using engine::RecordType;

namespace {

// Throws on bad hex through value(), so a typing error in a case does not pass as empty input.
std::string bytes(std::string_view hex) { return engine::fromHex(hex).value(); }

// Holds records of different types in one array. The template constructor moves each into a shared
// record, and AnyRecord keeps its type for the loop below.
struct Message {
  template <class T>
  Message(const char* hex, T record) : hex(hex), record(make<T>(std::move(record))) {}
  std::string hex;
  AnyRecord record;
};

TEST(Codec, WritesAndReadsTheBytesThatTheServerKnows) {
  // A tag is the field number times 8 plus the wire type: 28 is field 5 as a number, and ac02 is
  // 44 + 2 * 128 = 300. Negative numbers take ten bytes. Zero and null fields are left out, but an
  // empty text or record is written with length 0. List elements are written one by one, each with
  // its tag, zeros included.
  const Message messages[] = {
      {"", AccountData()},
      {"0a0028ac02", LoginRequest{.loginName = "", .version_num = 300}},
      {"08ffffffffffffffffff01", ErrorCodeData{.code = -1}},
      {"8201020805", AccountData{.attri = make<AccountCalcAttri>({.APMax = 5})}},
      {"820100", AccountData{.attri = make<AccountCalcAttri>()}},
      {"1807", InhertTestSDS{.action2 = 7}},
      {"0d0000c841", RequestGPSGift{.Latitude = 25, .Longitude = -0.0f}},
      {"10feffffffffffffffff012001", DropItem{.dropItemType = -2, .newFound = true}},
      {"08c8011003100010ffffffffffffffffff01", BattleTurnInfo{.turn = 200, .battleUnitOrderID = {3, 0, -1}}},
      {"280028ff0140004005", BattleStepData{.attackers = {0, 255}, .attackersWeapon_ID = {0, 5}}},
      {"08011202080712001800",
       WeaponInsList{.ownerUID = 1,
                     .weaponInsList = {make<WeaponInstance>({.UID = 7}), make<WeaponInstance>()},
                     .deletedList = {0}}},
      {"120161"
       "1a0200ff",
       DSHash{.FieldNameInStuff = "a", .Hash = std::string("\0\xFF", 2)}},
      {"1a01001a00", PostDSData{.hashList = {std::string(1, '\0'), ""}}},
      {"ca020161ca0200", DSStuff{.forceUpdatedList = {"a", ""}}},
  };
  for (const auto& [hex, record] : messages) {
    SCOPED_TRACE(std::string(record.type()->name) + " " + hex);
    EXPECT_EQ(engine::toHex(encode(*record.type(), record.as(*record.type()))), hex);
    // The same bytes are read back, so a fault that writing and reading share would still show in
    // the hex above.
    const Handle read = decode(*record.type(), bytes(hex));
    const Field* difference =
        engine::firstDifference(*record.type(), record.as(*record.type()).address(), read.address());
    // The message is only built when the check fails, and then difference is not null.
    EXPECT_EQ(difference, nullptr) << difference->name;
  }
}

// What is decoded from the first is written as the second.
TEST(Codec, ReadsEveryFormThatAServerMayChoose) {
  // Writing the decoded record again shows what was understood. The long number is 5 + 2^32, of
  // which the low 32 bits remain. Two parts of a bytes field are joined, and two parts of a record
  // are merged. Unknown fields, nested groups included, are skipped whole, so only 1007 is left.
  // The byte ff is no UTF-8 and becomes the three bytes efbfbd, which makes the text grow from 3
  // to 5.
  struct {
    const char* what;
    const RecordType& type;
    const char* given;
    const char* usual;
  } cases[] = {
      {"a packed list", engine::recordType<WeaponInsList>(), "1a03050007", "180518001807"},
      {"a list in two runs", engine::recordType<WeaponInsList>(), "180508011806", "080118051806"},
      {"rows apart", engine::recordType<WeaponInsList>(), "12020801080112020802", "08011202080112020802"},
      {"fixed numbers", engine::recordType<PilotInstance>(),
       "0d05000000"
       "11feffffffffffffff",
       "080510feffffffffffffffff01"},
      {"a long number for a short field", engine::recordType<ErrorCodeData>(), "088580808010", "0805"},
      {"fields in another order", engine::recordType<ErrorCodeData>(),
       "12016108051201"
       "62",
       "0805120162"},
      {"bytes in two parts", engine::recordType<DSHash>(), "1a01611a0162", "1a026162"},
      {"a record in two parts", engine::recordType<AccountData>(), "8201040801100282010408031804",
       "8201060803"
       "10021804"},
      {"unknown fields of every wire type", engine::recordType<LoginResponse>(),
       "4801"
       "49"
       "0102030405060708"
       "4a02aabb"
       "4b"
       "0801"
       "530a0161"
       "54"
       "4c"
       "4d01020304"
       "1007",
       "1007"},
      {"broken UTF-8", engine::recordType<Nickname>(), "0a0361ff62", "0a0561efbfbd62"},
  };
  for (const auto& [what, type, given, usual] : cases) {
    SCOPED_TRACE(what);
    EXPECT_EQ(engine::toHex(encode(type, decode(type, bytes(given)))), usual);
  }
}

TEST(Codec, RefusesBrokenBytesAndLeavesTheRecordAsItWas) {
  // Each 4b opens another group. A reader that called itself for each one could exhaust the stack,
  // so the nesting has to be refused as an ordinary error.
  const std::string deepGroups = [] {
    std::string hex;
    for (int i = 0; i < 100000; ++i) hex += "4b";
    return hex;
  }();
  const struct {
    const char* what;
    std::string hex;
  } cases[] = {
      {"ends in a number", "0880"},
      {"a number of eleven bytes", "08ffffffffffffffffffff01"},
      {"ends in a text",
       "2205"
       "61"},
      {"a length beyond all memory", "22ffffffffffffffffff01"},
      {"ends in a fixed number", "0d010203"},
      {"field number 0", "0001"},
      {"an unknown wire type", "0e"},
      {"a group that never opened", "0c"},
      {"a group that never ends", "4b0801"},
      {"a group that ends as another", "4b54"},
      {"groups without end", deepGroups},
      {"a number where a text belongs", "2001"},
      {"a text where a number belongs", "2a0161"},
      {"a broken record inside", "8201020880"},
  };
  for (const auto& [what, hex] : cases) {
    // Made anew for each case and filled beforehand, so that a change to either a set or an unset
    // field would be seen.
    AccountData account{.UID = 3, .nickName = "name"};
    // 4005 is a valid field 8 in front of the broken part. A reader that wrote straight into the
    // account would already have changed it when the error came.
    EXPECT_THROW(decode(bytes("4005" + hex), account), WireError) << what;
    EXPECT_TRUE(engine::sameValues(account, AccountData{.UID = 3, .nickName = "name"})) << what;
  }
  EXPECT_THROW(decode<RequestHeartbeat>(bytes("088002")), WireError) << "a byte above 255";
  EXPECT_THROW(decode<DropItem>(bytes("10808002")), WireError) << "a short above 32767";
  EXPECT_THROW(decode<WeaponInsList>(bytes("1001")), WireError) << "a number where rows belong";
  // A list has no form for an absent row, so a null one cannot be written.
  EXPECT_THROW(encode(WeaponInsList{.weaponInsList = {nullptr}}), WireError);

  // 2^20 rows of two bytes are only 2 MiB of input, so a limit on the input's length alone would
  // not hold back the memory they need.
  std::string pilots;  // empty ones, which take hundreds of bytes each once they are read
  // The length is given because the text would otherwise end before its zero byte.
  for (int i = 0; i < 1 << 20; ++i) pilots += std::string_view("\x0a\0", 2);
  EXPECT_THROW(decode<DSStuff>(pilots), WireError);
  // 2048 bytes are 1024 whole rows, so the cut does not split one. It shows that a usual number of
  // empty rows is still read.
  pilots.resize(2 << 10);
  EXPECT_EQ(decode<DSStuff>(pilots)->PilotDSDataList.size(), 1024u);
}

// The eight seeds start the samples at different places, so a field gets different values from
// round to round. The trace names type and seed, which is enough to repeat a failure.
TEST(Codec, EveryRecordSurvivesMessagesAndJson) {
  for (const RecordType* type : GameDataSerializer::knownTypes())
    for (int seed = 0; seed < 8; ++seed) {
      SCOPED_TRACE(std::string(type->name) + " " + std::to_string(seed));
      const Handle record = type->make();
      SampleValues(seed).fill(*type, record.address());
      // Compares with the record that was filled, not with an earlier copy, so that an error
      // cannot pass from one round trip to the next.
      auto expectSame = [&](const Handle& read) {
        const Field* difference = engine::firstDifference(*type, record.address(), read.address());
        EXPECT_EQ(difference, nullptr) << difference->name;
      };
      expectSame(decode(*type, encode(*type, record)));
      for (auto style : {engine::JsonStyle::compact, engine::JsonStyle::indented}) {
        // A new record for each style, since reading JSON leaves fields alone that the text does
        // not name.
        const Handle read = type->make();
        engine::fromJson(engine::toJson(*type, record.address(), style), *type, read.address());
        expectSame(read);
      }
    }
}

TEST(GameDataSerializer, KnowsMessagesByKey) {
  EXPECT_EQ(GameDataSerializer::GetKeyImpl(engine::recordType<AccountData>()), 0);
  EXPECT_EQ(GameDataSerializer::GetKeyImpl(engine::recordType<Nickname>()), 9);
  EXPECT_EQ(GameDataSerializer::GetKeyImpl(engine::recordType<ClientBattleRecordList>()), 246);

  std::string written;
  GameDataSerializer::Serialize(9, make<Nickname>({.name = "a"}), written);
  // Adds no bytes and must not clear what the call before has written.
  GameDataSerializer::Serialize(247, make<Nickname>(), written);
  EXPECT_EQ(engine::toHex(written), "0a0161");
  // The key settles the type, so a record of another one is refused instead of being written under
  // the wrong key.
  EXPECT_THROW(GameDataSerializer::Serialize(9, make<ErrorCodeData>(), written), std::invalid_argument);

  const Ptr<ErrorCodeData> held = make<ErrorCodeData>({.code = 5});
  // A record that is handed in is filled and returned itself. Its code stays 5, since the bytes
  // name only the description.
  EXPECT_EQ(GameDataSerializer::Deserialize(5, held, bytes("120161")).as<ErrorCodeData>(), held);
  EXPECT_TRUE(engine::sameValues(*held, ErrorCodeData{.code = 5, .description = "a"}));
  // Without a record to fill, a new one is made from the key's type. A key that is not known gives
  // an empty handle.
  EXPECT_EQ(GameDataSerializer::Deserialize(9, nullptr, written).as<Nickname>()->name, "a");
  EXPECT_FALSE(GameDataSerializer::Deserialize(-1, nullptr, written));
}

TEST(ProtoLoader, KeepsRecordsInFiles) {
  // The process number keeps test runs at the same time out of each other's folder.
  const std::string folder = testing::TempDir() + "records/" + std::to_string(::getpid()) + "/";
  std::filesystem::remove_all(folder);  // of a former round
  EXPECT_EQ(ProtoLoader::loadObjectFromPath<Nickname>(folder + "a.dat"), nullptr);
  ProtoLoader::saveObjectToPath(folder, "a.dat", Nickname{.name = "a longer name"});
  // The second text is shorter on purpose: bytes of the longer one left at the end of the file
  // would spoil the reading.
  ProtoLoader::saveObjectToPath(folder, "a.dat", Nickname{.name = "short"});
  EXPECT_EQ(ProtoLoader::loadObjectFromPath<Nickname>(folder + "a.dat")->name, "short");
}

}  // namespace
