#include "engine/fields/compare.h"
#include "engine/fields/json.h"
#include "engine/json/Json.h"
#include "wire/messages.h"

#include <cmath>
#include <gtest/gtest.h>
#include <limits>

using engine::fromJson;
using engine::JsonStyle;
using engine::toJson;

namespace {

TEST(RecordJson, IsWrittenByFieldName) {
  EXPECT_EQ(toJson(DSHash{.FieldNameInStuff = "", .Hash = "\xFF"}),
            R"({"KeyJson":null,"FieldNameInStuff":"","Hash":"/w=="})");
  EXPECT_EQ(toJson(RequestGPSGift{.Latitude = 0.1f}), R"({"Latitude":0.1,"Longitude":0,"type":0})");
  EXPECT_EQ(
      toJson(GiftData{.giftIDList = {9007199254740993}}, JsonStyle::indented),
      "{\n  \"giftType\": 0,\n  \"giftIDList\": [\n    9007199254740993\n  ],\n  \"giftCountList\": []\n}");
  EXPECT_EQ(toJson(ResponseInheritAcct{.loginName = "me", .password = "secret"}, JsonStyle::shown),
            "{\n  \"loginName\": \"me\"\n}");
  EXPECT_EQ(toJson(List<ChatMsg>{make<ChatMsg>({.sender = "a"}), nullptr}),
            R"([{"sender":"a","msg":null},null])");
  EXPECT_EQ(toJson(int64_t{-5}), "-5");
}

TEST(RecordJson, IsReadAsFarAsTheRecordKnowsIt) {
  GuildDataSync sync{.result = 4, .version = 9};
  fromJson(
      R"(﻿{"version": 2, "older": {"result": [1, {"version": 5}]}, "channelMsgList": null, "guildName": "G",
              "guildUIDList": [1, -9223372036854775808], "guildInfoList": [{"UID": 3}, {}]})",
      sync);
  EXPECT_TRUE(engine::sameValues(
      sync, GuildDataSync{.result = 4,
                          .guildName = "G",
                          .version = 2,
                          .guildUIDList = {1, std::numeric_limits<int64_t>::min()},
                          .guildInfoList = {make<GuildData>({.UID = 3}), make<GuildData>()}}))
      << toJson(sync);

  GPSDS place{.LatitudeMax = std::nanf(""), .LongitudeMax = -std::numeric_limits<float>::infinity()};
  GPSDS read;
  fromJson(toJson(place), read);
  EXPECT_TRUE(engine::sameValues(read, place)) << toJson(read);

  GPSDS zero{.LatitudeMax = 1};
  fromJson(R"({"LatitudeMax": 0e38})", zero);
  EXPECT_EQ(zero.LatitudeMax, 0);

  GuildDataSync guilds;  // rows behind an absent one keep their place
  fromJson(R"({"guildInfoList": [null, {"UID": 3}]})", guilds);
  ASSERT_EQ(guilds.guildInfoList.size(), 2u);
  EXPECT_FALSE(guilds.guildInfoList[0]);
  EXPECT_EQ(guilds.guildInfoList[1]->UID, 3);

  DSStuff stuff;  // one table of many, as a save file holds it
  fromJson(R"([{"ID": 7}])", *engine::recordType<DSStuff>().field("itemDSList"), &stuff);
  EXPECT_EQ(stuff.itemDSList.at(0)->ID, 7);
}

TEST(RecordJson, RefusesWhatDoesNotFit) {
  const std::string deep(100000, '[');
  for (const std::string text :
       {"", "{", "[]", "5", "null", R"({"result": "5"})", R"({"result": 5000000000})", R"({"result": 1.5})",
        R"({"guildName": 5})", R"({"guildUIDList": 5})", R"({"guildUIDList": [[5]]})",
        R"({"guildInfoList": {}})", R"({"guildInfoList": [5]})", R"({"result": 1} x)"}) {
    GuildDataSync sync;
    EXPECT_THROW(fromJson(text, sync), engine::JsonError) << text;
  }
  GuildDataSync sync;
  EXPECT_THROW(fromJson(R"({"unknown": )" + deep, sync), engine::JsonError);

  std::string pilots = "[{}";  // which take hundreds of bytes each once they are read
  for (int i = 0; i < 1 << 20; ++i) pilots += ",{}";
  DSStuff stuff;
  EXPECT_THROW(fromJson(pilots + "]", *engine::recordType<DSStuff>().field("PilotDSDataList"), &stuff),
               engine::JsonError);
}

}  // namespace
