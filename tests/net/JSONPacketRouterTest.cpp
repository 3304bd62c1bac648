/*
 * Checks how packets find their receivers. A reply goes to the route that was set with its
 * request, and a push to the handlers registered under its name. The JSON helpers beside the
 * router turn broken text into empty values instead of throwing. Receivers are called in later
 * frames, so receive() runs a few before anything is compared.
 */
#include "core/texts/JsonFormatter.h"
#include "net/JSONPacketRouter.h"
#include "net/JsonHelper.h"
#include "tests/net/NetTest.h"

namespace {

using engine::Json;
using testing::ElementsAre;

struct JSONPacketRouterTest : NetTest {
  Ref<JSONPacketRouter> router = JSONPacketRouter::Instance();

  struct Screen : engine::Tracked {
    std::vector<std::string> heard;
    void onPush(const std::string& json) { heard.push_back(json); }
  } screen;

  // Sends a request and sets the route for its reply; the name in front of the JSON shows in the
  // events which route was called.
  void ask(const char* reply, const char* name) {
    router->SendPacketJSON("Ask", Json::object())
        ->SetRoute(reply,
                   LinkCallBack::FromCB([this, name](std::string json) { events.push_back(name + json); }));
  }
  void receive(const char* funcName, const char* json) {
    router->HandleJSONPacket(make<JSONPacket>({.FuncName = funcName, .JSONString = json}));
    frames(4);
  }
};

TEST_F(JSONPacketRouterTest, EveryPacketEndsAllWaitsAndReachesTheRouteOfItsName) {
  // Two requests wait at once. The packet for the second ends the wait of the first as well, so
  // Reply1 finds no route any more, and a null packet changes nothing.
  ask("Reply1", "first ");
  ask("Reply2", "second ");
  receive("Reply2", "{}");
  EXPECT_THAT(events, ElementsAre("second {}"));
  receive("Reply1", "{}");  // too late
  router->HandleJSONPacket(nullptr);
  EXPECT_THAT(events, ElementsAre("second {}"));
}

TEST_F(JSONPacketRouterTest, PushesReachEachHandlerOnce) {
  router->RegisterHandler("Push", &screen, &Screen::onPush);
  // The same object and method a second time, which must not double the call.
  router->RegisterHandler("Push", &screen, &Screen::onPush);
  receive("Push", "1");
  receive("Other", "2");
  EXPECT_THAT(screen.heard, ElementsAre("1"));
}

TEST_F(JSONPacketRouterTest, APacketTravelsUnderItsFunctionsName) {
  // The argument is itself a packet called "x". It becomes the content, while the outer packet
  // bears the name of the function; its unset text is written as null.
  const auto packet = JSONPacketRouter::getPacketJSON("Ask", JSONPacket{.FuncName = "x"});
  EXPECT_EQ(packet->FuncName, "Ask");
  EXPECT_EQ(Json::parse(packet->JSONString), Json::parse(R"({"FuncName": "x", "JSONString": null})"));
}

// A member has to be a filled object or array: a number, an empty object, a misspelt name, an
// array around it all and broken text are refused.
TEST_F(JSONPacketRouterTest, AReplyIsValidWhenItsMembersHoldSomething) {
  for (auto [json, valid] : {std::pair{R"({"result": {"a": 1}})", true},
                             {R"({"result": [0], "more": 1})", true},
                             {R"({"result": 0})", false},
                             {R"({"result": {}})", false},
                             {R"({"results": [1]})", false},
                             {R"([{"result": [1]}])", false},
                             {"{", false}}) {
    // Starts as the opposite of what is expected, so the call must really write its result.
    bool vaild = !valid;
    JSONPacketRouter::vaildAndParseJSON(json, vaild, {"result"});
    EXPECT_EQ(vaild, valid) << json;
  }
}

TEST(JsonTools, BrokenTextReadsAsTheEmptyValue) {
  EXPECT_EQ(CJSONConvet::DeserializeObject<int32_t>("5"), 5);
  EXPECT_EQ(CJSONConvet::DeserializeObject<int32_t>("five"), 0);
  EXPECT_EQ(CJSONConvet::DeserializeObject<Ptr<JSONPacket>>(R"({"FuncName": "x"})")->FuncName, "x");
  EXPECT_EQ(CJSONConvet::DeserializeObject<Ptr<JSONPacket>>(R"({"FuncName": )"), nullptr);
  EXPECT_TRUE(CJSONConvet::ArrayParse("{}").isNull());
  // A list can't stand alone here; it is wrapped into an object with one member, and read back
  // through the same wrapper.
  EXPECT_EQ(Json::parse(JsonHelper::ToJson(std::vector<int32_t>{1, 2})),
            Json::parse(R"({"wrapedArray": [1, 2]})"));
  using Numbers = JsonHelper::ListWrapper<int32_t>;
  const auto numbers = CJSONConvet::DeserializeObject<Ptr<Numbers>>(R"({"wrapedArray": [3, 4]})");
  EXPECT_THAT(numbers->getList(), ElementsAre(3, 4));
}

// The text in "b" holds a comma, a brace, an escaped quote and an escaped backslash before its
// end. None of them may break the line, and the last quote must still count as the end.
TEST(JsonTools, FormattingSpreadsStructureAndLeavesTextsAlone) {
  EXPECT_EQ(JsonFormatter::FormatJson(R"({"a":[1,2],"b":"x,\"{y\\"})"),
            "{\n\t\"a\": [\n\t\t1,\n\t\t2\n\t],\n\t\"b\": \"x,\\\"{y\\\\\"\n}");
}

}  // namespace
