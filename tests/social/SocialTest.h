// A screen of the social part, before a server that the test plays.
#pragma once

#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/system/files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "tests/net/NetTest.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/player/account.h"

// Keeps a logged-in player, the interface's root and the table of texts ready, while the test
// plays the server by hand. A test acts on a screen, takes the request that follows with heard()
// or shows with expectSilence() that there was none, and passes time with wait(). logIn() may be
// called again, since it puts a whole new account into the shared store.
class SocialTest : public ConnectedTest {
 protected:
  static constexpr int64_t ownUID = 7;
  Ref<engine::Object> root = engine.templates.instantiate("ui/Root");
  const Ref<DataManager> store = DataManager::instance();

  SocialTest() {
    engine::Object::make("texts")->add<Localize>();
    Localization::LoadCSV(*engine::readFile(CONTENT_DIR "/tables/CSVJP/Localization.csv"));
    logIn();
  }
  // The table is reached through static calls, so without this it would still stand for the next
  // test.
  ~SocialTest() override { Localization::Clear(); }

  void logIn(int64_t guild = 0, int32_t allowMail = -1) const {
    store->UpdateAccountData(make<AccountData>(
        {.UID = ownUID, .nickName = "Recruit", .LV = 12, .GuildID = guild, .AllowMail = allowMail}));
  }
  // The next request, which must be of this kind; an empty one when none comes.
  template <class Request>
  Request heard() {
    Request request;
    std::vector<WireRecord> arrived;
    EXPECT_TRUE(eventually([&] {
      frame();
      // Polling stops at the first batch that holds something, so a later, empty one cannot
      // overwrite it.
      arrived = peer.requests();
      return !arrived.empty();
    })) << "no request";
    EXPECT_EQ(arrived.size(), 1u);
    if (!arrived.empty()) decode(arrived[0].body, request);
    return request;
  }
  void expectSilence() {
    frames(3);
    EXPECT_THAT(peer.requestNames(), testing::IsEmpty());
  }
  void wait(float seconds) {
    frame(seconds);
    frames(2);
  }
  // Answers the box that is shown, and returns what it said.
  std::string answerBox(bool yes = true) {
    frames(2);
    const auto box = SimpleMessageBoxPanel::instance;
    if (!box) return "no box";
    // Copied before the click, which may close the box or change its text.
    const std::string said = box->contentLabel->text;
    (yes ? box->ButtonOK : box->ButtonCancel)->click();
    wait(0.5f);
    return said;
  }
  template <class Row>
  static std::vector<Ref<Row>> rowsOf(const InfiniteListPopulator& list) {  // from the top
    // The map sorts by itemDataIndex, as the order of the children need not be that of the rows.
    std::map<int32_t, Ref<Row>> rows;
    for (const auto& row : list.getAllChild())
      if (row->object().isActive()) rows[row->itemDataIndex] = row->template component<Row>();
    std::vector<Ref<Row>> inOrder;
    for (const auto& [place, row] : rows) inOrder.push_back(row);
    return inOrder;
  }
};
