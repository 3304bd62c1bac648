// The bundles' way from a server to whoever asks, over real sockets.
#include "assets/AssetBundleManager.h"
#include "assets/BundleErrorHandle.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "net/NetworkManager.h"
#include "tests/play/JourneyTest.h"
#include "ui/panels/MessageBoxPanel.h"

namespace {

using Bundles = AssetBundleManager;
using Policy = BundleErrorHandleMethod;

// Each test lays pages on the development server, starts the client with a list version and then
// steps frames until something has happened. Two records are compared at the end: `served` counts
// the requests that reached a page, and `heard` collects the answers in the order in which they
// came.
class BundleDownloadTest : public JourneyTest {
 protected:
  const std::string host = "http://127.0.0.1:" + std::to_string(sockets.httpPort());
  std::map<std::string, int> served;  // how often, by page
  std::string heard;                  // by those who asked

  // The cache is emptied before and after, since a bundle kept by one test would answer the next
  // one without any download.
  BundleDownloadTest() { engine::BundleCache::clear(); }
  ~BundleDownloadTest() override { engine::BundleCache::clear(); }

  // Laying a page a second time replaces its content, but its count in `served` goes on. The
  // handler holds copies of both strings because it runs long after this call.
  void serve(const std::string& page, const std::string& content) {
    server.pages.byPath[page] = [this, page, content](const devserver::PageRequest&) {
      ++served[page];
      return content;
    };
  }
  void offer(const std::string& page) {
    serve(page, engine::Bundle::pack({{"texts", page.substr(1) + ".txt", page}}));
  }
  // Links such as {"a", "/a", 1}.
  void list(const std::vector<std::tuple<std::string, std::string, int>>& links) {
    std::string text;
    for (const auto& [name, page, version] : links)
      text +=
          "<Link name=\"" + name + "\" url=\"" + host + page + "\" ver=\"" + std::to_string(version) + "\"/>";
    // All links go into the one group "map", the category that `ask` uses. The new list replaces
    // the former one as a whole, so a link left out here is gone from the server.
    serve("/list", "<Root><Groups><Group name=\"map\"><Links>" + text + "</Links></Group></Groups></Root>");
  }

  template <class Condition>
  void until(Condition condition) {
    // A frame is stepped before each look, so the condition is not tested on the state in which
    // the caller left things. A condition that is not met in time fails the test but does not end
    // it.
    EXPECT_TRUE(eventually([&] {
      frame();
      return condition();
    }));
  }
  void start(const std::string& version) {
    startClient();
    Bundles::Instance()->VerifyAssetLink(version, host + "/list");
    Bundles::Instance()->Initialize();
  }
  void ask(const std::string& name, Policy policy = Policy::NO_RETRY, bool downloadOnly = false) {
    Bundles::Instance()->RequestAsset(
        "map", name,
        [this](const auto&, const std::string& asked, int32_t result, const engine::BundlePtr& bundle) {
          // "a0! " means that "a" was answered with result 0 and a bundle, "a3 " that it got
          // result 3 and none.
          heard += asked + std::to_string(result) + (bundle ? "! " : " ");
        },
        policy, false, downloadOnly);
  }
  void hears(const std::string& answers) {
    // Waiting goes by length, so a wrong answer of the same length shows up in the comparison
    // below. The exchange empties the record for the next call.
    until([&] { return heard.size() >= answers.size(); });
    EXPECT_EQ(std::exchange(heard, ""), answers);
  }
  void answerBox(bool yes = true) {
    until([] { return MessageBoxPanel::instance && MessageBoxPanel::instance->isActive(); });
    const auto& box = *MessageBoxPanel::instance;
    (yes ? box.ButtonConfirm : box.ButtonCancel)->clicked();
    // Unless the old box is gone, a second call could press it again and take it for the next one.
    until([] { return !MessageBoxPanel::instance; });
  }
};

TEST_F(BundleDownloadTest, ALaterStartFetchesOnlyWhatHasChanged) {
  offer("/a");
  offer("/b");
  list({{"a", "/a", 1}, {"b", "/b", 1}});
  // The first start fetches the list and both bundles, the second finds everything on the device.
  // The third has a new list version, and in that list only "b" went from 1 to 2. That makes one
  // request for /a and two each for /b and /list.
  for (const char* version : {"10", "10", "11"}) {
    if (std::string(version) == "11") list({{"a", "/a", 1}, {"b", "/b", 2}});
    start(version);
    until([] { return Bundles::Instance()->IsReady(); });
    ask("a");
    ask(" B ");  // the list knows it, however it is written
    // The answer carries the name without its spaces but in the letters of the question: " B "
    // comes back as "B".
    hears("a0! B0! ");
  }
  EXPECT_EQ(served, (std::map<std::string, int>{{"/a", 1}, {"/b", 2}, {"/list", 2}}));
}

TEST_F(BundleDownloadTest, AListThatCannotBeReadIsFetchedAgainAndNeverKept) {
  serve("/list", "<html>Please log in</html>");
  start("10");
  until([] { return MessageBoxPanel::instance; });
  EXPECT_FALSE(Bundles::Instance()->IsReady());
  start("10");  // nothing was saved for it
  offer("/a");
  list({{"a", "/a", 1}});
  // Both ways are fine: the good list is read straight away, or a box is up and a press on it
  // leads to the next fetch.
  until([] { return Bundles::Instance()->IsReady() || MessageBoxPanel::instance; });
  if (!Bundles::Instance()->IsReady()) answerBox();
  until([] { return Bundles::Instance()->IsReady(); });
  EXPECT_TRUE(Bundles::Instance()->HasAssetBundle("map", "a"));
}

TEST_F(BundleDownloadTest, AFailedDownloadGoesOnAtAPressAndLooksItsAddressUpAnew) {
  serve("/login", "<html>Please log in</html>");
  offer("/new");
  offer("/b");
  list({{"a", "/login", 1}, {"b", "/b", 1}});
  start("10");
  until([] { return Bundles::Instance()->IsReady(); });
  ask("a");
  ask("b");
  until([] { return MessageBoxPanel::instance; });
  // "b" has a sound page and still hears nothing: it waits behind the failed "a" until the box is
  // answered.
  EXPECT_EQ(heard, "");
  list({{"a", "/new", 1}, {"b", "/b", 1}});
  // The refresh has to be through before the press, because the retry takes the address from the
  // list that is known by then.
  Bundles::Instance()->Refresh();
  until([] { return Bundles::Instance()->IsReady(); });
  answerBox();
  hears("a0! b0! ");
  // A single request shows that the retry went to /new and not to the old address once more.
  EXPECT_EQ(served["/login"], 1);
}

TEST_F(BundleDownloadTest, AServerThatFallsSilentIsAskedAgainAtAPress) {
  offer("/a");
  list({{"a", "/a", 1}});
  start("10");
  until([] { return Bundles::Instance()->IsReady(); });
  ask("a");
  // Stepping the engine directly, and not through `frame`, leaves the request open while 33
  // seconds pass for the client.
  for (int second = 0; second < 33; ++second) engine->step(1);  // nobody serves
  ASSERT_TRUE(MessageBoxPanel::instance);
  EXPECT_EQ(heard, "");
  answerBox();
  hears("a0! ");
}

TEST_F(BundleDownloadTest, OnlyWhoWantsTheBundleHoldsIt) {
  offer("/a");
  list({{"a", "/a", 1}});
  start("10");
  until([] { return Bundles::Instance()->IsReady(); });
  ask("a", Policy::NO_RETRY, true);
  ask("a");
  // Whoever only wants the download gets result 0 without a bundle, and the second gets the bundle
  // itself. One request serves both, and only the second counts as a use.
  hears("a0 a0! ");
  EXPECT_EQ(served["/a"], 1);
  EXPECT_EQ(Bundles::Instance()->uses("map", "a"), 1);
  Bundles::Instance()->UnloadAsset("map", "a");
  EXPECT_EQ(Bundles::Instance()->uses("map", "a"), 0);
}

// Its box is gone, and no master data will come. The refresh then finds the bundle that was missing.
TEST_F(BundleDownloadTest, ALogoutLeavesNobodyWaiting) {
  offer("/a");
  list({{"other", "/a", 1}});
  start("10");
  until([] { return Bundles::Instance()->IsReady(); });
  ask("a", Policy::RETRY_WITH_MSGBOX);
  until([] { return MessageBoxPanel::instance; });
  // Destroying the box presses neither of its buttons, so the request stays open until `endWaits`
  // lets it go on.
  MessageBoxPanel::instance->object().destroyNow();
  list({{"a", "/a", 1}});
  BundleErrorHandle::endWaits();
  hears("a0! ");
}

// The refresh asks for newer master data, too, and the answer gets lost.
TEST_F(BundleDownloadTest, ASilentGameServerKeepsNobodyFromHisBundle) {
  offer("/a");
  list({{"other", "/a", 1}});
  start("10");
  until([] { return Bundles::Instance()->IsReady(); });
  DataManager::instance()->PatchData();
  NetworkManager::DataRequestHandle(0);
  ASSERT_TRUE(DataManager::instance()->DataPatched());
  // The list read at the start names only "other", so this request depends on a refresh. From the
  // next line on, the server's list has "a".
  ask("a", Policy::RETRY_WITH_NO_MSGBOX);
  list({{"a", "/a", 1}});
  hears("a0! ");
}

// The first time he may have pressed the wrong button.
TEST_F(BundleDownloadTest, NobodyIsAskedForEverAboutWhatIsMissingForGood) {
  list({{"other", "/a", 1}});
  start("10");
  until([] { return Bundles::Instance()->IsReady(); });
  ask("a", Policy::RETRY_WITH_MSGBOX);
  answerBox(false);
  // The first refusal is not final: nobody is answered yet, and the box comes up once more. Only
  // the second one gives result 3.
  EXPECT_EQ(heard, "");
  answerBox(false);
  hears("a3 ");
  ask("a", Policy::RETRY_WITH_MSGBOX);
  // Having been given up once, the same bundle is refused without another box.
  hears("a3 ");
  EXPECT_FALSE(MessageBoxPanel::instance);
}

TEST_F(BundleDownloadTest, WhatFailsAgainWhileTheOthersGoOnHasItsTurn) {
  BundleErrorHandle::GroupNonBlockCallback waits;
  std::string ran;
  // False tells the caller to begin the blocking step itself, true that one is under way and he
  // will be called after it. A trigger calls those who waited when it began and then forgets them.
  // "3" registers during the first trigger, so it runs in the second, and "1" and "2" do not run
  // again.
  EXPECT_FALSE(waits.BeforeBlockingAction([&] {
    ran += "1 ";
    EXPECT_FALSE(waits.BeforeBlockingAction([&] { ran += "3 "; }));  // has to begin a step of its own
  }));
  EXPECT_TRUE(waits.BeforeBlockingAction([&] { ran += "2 "; }));
  waits.TriggerAllCallback();
  EXPECT_EQ(ran, "1 2 ");
  waits.TriggerAllCallback();
  EXPECT_EQ(ran, "1 2 3 ");
}

}  // namespace
