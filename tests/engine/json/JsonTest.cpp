/*
 * Checks the JSON values from both ends: texts are parsed, read by type and written back, and
 * values are built in code and written. Whatever fails has to throw a JsonError whose message
 * tells the place or the types concerned, which errorOf() turns into a text to compare.
 */
#include "engine/json/Json.h"

#include <gmock/gmock.h>

using engine::Json;
using engine::JsonError;

namespace {

// A call that throws nothing gives "no error", which fails the comparison like a wrong message.
// Other exceptions pass through to the test.
std::string errorOf(auto&& call) {
  try {
    call();
  } catch (const JsonError& error) {
    return error.what();
  }
  return "no error";
}

TEST(JsonTest, WhatIsReadIsWrittenBackInItsOrder) {
  // 9007199254740993 is 2^53 + 1, which a double cannot hold, and the two after it are the ends of
  // the signed and unsigned 64 bit ranges: whole numbers must not pass through a double.
  const char* text =
      R"({"z":[1,-2,9007199254740993,-9223372036854775808,18446744073709551615],"a":{"b":null,"c":true},)"
      R"("t":"\"ä\n\u0000","d":0.1,"e":[]})";
  EXPECT_EQ(Json::parse(text).write(), text);
  EXPECT_EQ(Json::parse(Json::parse(text).writePretty()), Json::parse(text));
}

TEST(JsonTest, NumbersAreTheNearestThatTheTextAllows) {
  // The fifth number lies just below the smallest normal double, and the last is too small for any
  // double and becomes 0 instead of an error.
  const Json numbers = Json::parse("[0e38,-0.0E+99, 0.1 ,1e23,2.2250738585072011e-308,1e-400]");
  const double expected[] = {0, 0, 0.1, 1e23, 2.2250738585072011e-308, 0};
  ASSERT_EQ(numbers.size(), std::size(expected));
  for (size_t i = 0; i < numbers.size(); ++i) EXPECT_EQ(numbers[i].asDouble(), expected[i]) << i;
}

TEST(JsonTest, ErrorsNameTheirPlace) {
  std::string endless = "[0";  // each letter would take twenty bytes of memory
  for (int i = 0; i < 1 << 20; ++i) endless += ",0";
  endless += "]";
  struct {
    std::string text;
    const char* error;
  } cases[] = {
      {"{\"a\": 1,\n  \"b\": x}", "line 2, column 8"},
      {"", "line 1, column 1"},
      {"{} {}", "line 1, column 4"},
      {"\"\xC3\x28\"", "encoding"},
      {std::string(300, '['), "Nested too deeply"},
      {std::string(100000, '['), "Nested too deeply"},
      {endless, "too long"},
  };
  for (auto& [text, error] : cases)
    EXPECT_THAT(errorOf([&] { Json::parse(text); }), testing::HasSubstr(error)) << text.substr(0, 40);
}

TEST(JsonTest, MembersAreReadByTypeOrFallBack) {
  Json json = Json::parse(
      "\xEF\xBB\xBF"
      R"({"n":5,"f":2.0,"half":0.5,"t":"x","nothing":null,"n":6,"big":4294967296})");
  // Of two members with one name the later counts, so "n" is 6. A null falls back like a missing
  // member, but a text where a number is wanted throws.
  EXPECT_EQ(json.get("n", 0), 6);
  EXPECT_EQ(json.get("f", 0), 2);
  EXPECT_EQ(json.get("missing", "none"), "none");
  EXPECT_EQ(json.get("nothing", 7), 7);
  EXPECT_EQ(json["half"].asFloat(), 0.5f);
  EXPECT_EQ(json["big"].asInt64(), 4294967296);
  // 4294967296 is 2^32, too large for an int. 2.0 passed as one above because nothing is lost,
  // which 0.5 cannot claim.
  EXPECT_THROW(json["big"].asInt(), JsonError);
  EXPECT_THROW(json["half"].asInt(), JsonError);
  EXPECT_THROW(json.get("t", 0), JsonError);
  EXPECT_EQ(errorOf([&] { json["missing"]; }), "JSON: no member \"missing\"");
  EXPECT_EQ(errorOf([&] { json["t"].items(); }), "JSON: expected an array, found a text");
}

TEST(JsonTest, ValuesAreBuiltInPlace) {
  Json json = Json::object({{"list", Json::array({1, "two", nullptr, false})}});
  json.set("speed", 0.1f);
  // The new value is the very member that it replaces, and must survive that.
  json.set("list", json["list"]).push(uint64_t{3});
  json.set("inner", {}).set("x", -1);
  EXPECT_TRUE(json.remove("speed") && !json.remove("speed"));
  // A removed member comes back at the end of the order. The float is written as 0.1, not with the
  // digits that it has as a double.
  json.set("speed", 0.1f);
  EXPECT_EQ(json.write(), R"({"list":[1,"two",null,false,3],"inner":{"x":-1},"speed":0.1})");
  EXPECT_EQ(Json::object({{"a\xFF", "b\xFF"}}).write(), "{\"a\uFFFD\":\"b\uFFFD\"}");
  EXPECT_THROW(Json(std::numeric_limits<double>::infinity()).write(), JsonError);
}

}  // namespace
