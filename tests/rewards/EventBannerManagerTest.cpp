// Pictures from the web: each travels once, and nothing else is kept.
#include "engine/draw/Image.h"
#include "rewards/banners/EventBannerManager.h"
#include "tests/play/JourneyTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/home.h"

namespace {

using Type = EventBannerManager::BannerType;

// Every test sees the same two traces: served counts the requests that reached the local server,
// and heard collects one number for each answer, so that both the number of answers and their
// order can be compared as one string.
class EventBannerManagerTest : public JourneyTest {
 protected:
  const std::string host = "http://127.0.0.1:" + std::to_string(sockets.httpPort());
  int served = 0;
  std::string heard;  // the widths of the pictures that came, 0 for none

  // A second call for the same page replaces its handler, which is how a test changes what the
  // address yields. The count goes on over both.
  void serve(const std::string& page, const std::string& content) {
    server.pages.byPath[page] = [this, content](const devserver::PageRequest&) { return ++served, content; };
  }
  EventBannerManager::Taken hear() {
    return [this](const std::string& file) {
      const auto picture = EventBannerManager::getTexture(file);
      heard += std::to_string(picture ? picture->width() : 0) + " ";
    };
  }
  void ask(const std::string& address) {
    EventBannerManager::initEventBannerPic_Full(address, Type::EventBanner, hear());
  }
  // Waits for enough characters, not for the right ones, so a wrong answer of the same length
  // fails in the comparison and not by running out of time. The exchange empties heard, so the
  // next call counts from nothing.
  void hears(const std::string& answers) {
    EXPECT_TRUE(eventually([&] {
      frame();
      return heard.size() >= answers.size();
    }));
    EXPECT_EQ(std::exchange(heard, ""), answers);
  }
};

TEST_F(EventBannerManagerTest, APictureTravelsOnceForAllWhoAsk) {
  serve("/summer.png", engine::encodePng(engine::Image(7, 1)));
  ask(host + "/summer.png?p=1");
  // No frame has run since the first request, so this one joins a download that is still under
  // way. Both get their 7, though only one request is counted at the end.
  ask(host + "/summer.png?p=1");
  hears("7 7 ");
  startClient();
  // Only the query differs from the first address, and it has no part in which file is meant. The
  // answer is there before a frame has run.
  ask(host + "/summer.png?p=2");
  EXPECT_EQ(heard, "7 ");  // the device has it
  EXPECT_EQ(served, 1);
}

TEST_F(EventBannerManagerTest, WhatTheDeviceHasIsReadBesideTheGameOnce) {
  serve("/summer.png", engine::encodePng(engine::Image(7, 1)));
  ask(host + "/summer.png");
  hears("7 ");
  startClient();
  const std::string file = Common::GetSaveDataPath("EventBanner/summer.png");
  int ready = 0;
  const auto prepare = [&] { EventBannerManager::prepareTexture(file, [&] { ++ready; }); };
  prepare();
  // The first call must not report before it returns; the report comes with the next frame.
  EXPECT_EQ(ready, 0);
  frame();
  EXPECT_EQ(ready, 1);
  // With the file gone, the second report, which comes at once, can only rest on the picture that
  // is already in memory.
  std::filesystem::remove(file);
  prepare();
  EXPECT_EQ(ready, 2);
  EXPECT_EQ(EventBannerManager::getTexture(file)->width(), 7);
}

TEST_F(EventBannerManagerTest, WhatIsNoPictureIsFetchedAgain) {
  serve("/summer.png", "<html>Please log in</html>");
  ask(host + "/summer.png");
  hears("0 ");
  serve("/summer.png", engine::encodePng(engine::Image(7, 1)));
  ask(host + "/summer.png");
  hears("7 ");
}

TEST_F(EventBannerManagerTest, ADamagedPictureIsFetchedAgain) {
  serve("/summer.png", engine::encodePng(engine::Image(7, 1)));
  ask(host + "/summer.png");
  hears("7 ");
  engine::writeFile(Common::GetSaveDataPath("EventBanner/summer.png"), "cut short");
  startClient();
  // The server has had the right picture all along, so the 0 comes from the damaged file. That
  // failure must also clear the way, or the second request would end in 0 again.
  for (const char* answer : {"0 ", "7 "}) {
    ask(host + "/summer.png");
    hears(answer);
  }
}

// Also when the device has them all, and answers at once.
TEST_F(EventBannerManagerTest, AllThatAreOnNowArePrepared) {
  serve("/summer.png", engine::encodePng(engine::Image(7, 1)));
  const auto data = make<DSStuff>();
  const auto banner = [&](int32_t type, const std::string& address, int64_t end) {
    data->leatletDSList.push_back(make<LeafletDS>({.ID = static_cast<int32_t>(data->leatletDSList.size()) + 1,
                                                   .PicName = address,
                                                   .Type = type,
                                                   .TimeEnd = end}));
  };
  constexpr int64_t never = 4'000'000'000;
  for (int i = 0; i < 3000; ++i) banner(1, host + "/summer.png", never);
  banner(1, "no address", never);
  banner(2, host + "/winter.png", never);
  banner(1, host + "/winter.png", 1);  // is over
  DataManager::instance()->UpdateStuffData(data);
  for (int round = 0; round < 2; ++round) {
    bool isReady = false;
    // The 3000 banners with one shared picture and the one with "no address" make 3001. The banner
    // of type 2 and the one that has ended are not counted, nor is winter.png requested. An
    // address that can't be loaded must still not keep the callback from coming.
    EXPECT_EQ(EventBannerManager::PrepareAllActiveEventBanner([&] { isReady = true; }), 3001);
    EXPECT_TRUE(eventually([&] {
      frame();
      return isReady;
    }));
  }
  EXPECT_EQ(served, 1);
}

TEST_F(EventBannerManagerTest, NoNameLeadsOutOfTheFolder) {
  for (const char* name : {"../../secret", "/etc/passwd", "a/../../b"}) {
    EventBannerManager::initBannerPic(name, Type::Title, hear());
    // No frame runs between the request and this check, so a refused name has to be answered at
    // once, with no picture.
    EXPECT_EQ(std::exchange(heard, ""), "0 ") << name;
    EXPECT_FALSE(EventBannerManager::isBannerExist(name, Type::Title)) << name;
  }
  for (const std::string& address : {host + "/..", host + "/", std::string("file:///etc/passwd")}) {
    ask(address);
    EXPECT_EQ(std::exchange(heard, ""), "0 ") << address;
  }
}

}  // namespace
