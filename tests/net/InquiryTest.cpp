/*
 * Follows an inquiry from the question to its answer, its refusal or its silence, with time
 * advanced in steps of one second. The inquiry calls back into a shared list of events, which
 * heard() empties, so each check sees what has happened since the last one.
 */
#include "net/Inquiry.h"
#include "tests/net/NetTest.h"
#include "wire/player/session.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct InquiryTest : ConnectedTest {
  Inquiry inquiry;

  InquiryTest() {
    listenForFailures();
    // Drops what the connecting has left in the list, so that "asked" comes first.
    events.clear();
    inquiry.ask([this] { events.emplace_back("asked"); });
  }
  std::vector<std::string> heard() { return std::exchange(events, {}); }
  static void logInAgain() {
    NetworkManager::LoginHandle(0);
    NetworkManager::LoginFinishHandle(0);
  }
  void wait(int seconds) {
    for (; seconds > 0; --seconds) frame(1);
  }
};

TEST_F(InquiryTest, HalfAMinuteOfSilenceIsALostConnection) {
  wait(30);
  EXPECT_THAT(heard(), ElementsAre("asked"));
  wait(1);
  EXPECT_THAT(heard(), ElementsAre("send failure 10060"));
  wait(100);  // the player thinks about another connection
  EXPECT_THAT(heard(), IsEmpty());
  EXPECT_TRUE(inquiry.isDue());
}

TEST_F(InquiryTest, WhatANewLoginHasNotAnsweredIsAskedForAgain) {
  wait(29);
  logInAgain();
  // 34 seconds have passed since the question, yet no failure is reported: the login at 29 has
  // started the wait afresh. The sixth second after it brings the question again.
  wait(5);
  EXPECT_THAT(heard(), ElementsAre("asked"));
  wait(1);
  EXPECT_THAT(heard(), ElementsAre("asked"));
  logInAgain();
  inquiry.answered();
  wait(100);
  EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(InquiryTest, ARefusalEndsItUnlessItsOwnerSaysOtherwise) {
  Inquiry patient;
  patient.whenRefused = nullptr;
  patient.whenSilent = [this](Inquiry& slow) {
    events.emplace_back("slow");
    slow.patience *= 2;
  };
  patient.await();
  NetworkManager::ErrorHandle(5, "no");
  EXPECT_FALSE(inquiry.isDue());
  // The first silence is reported after 31 seconds, and patience then doubles from 30 to 60. So 60
  // more seconds stay quiet and the next one reports again.
  wait(31 + 60);
  EXPECT_THAT(heard(), ElementsAre("asked", "slow"));
  wait(1);
  EXPECT_THAT(heard(), ElementsAre("slow"));
}

// A heartbeat fails on a connection that has ended. The transport sends its own only while nothing has come.
TEST_F(InquiryTest, TheConnectionIsProbedWhileAnythingIsDue) {
  const auto heartbeats = [this] {
    frame();
    // A marker sent last: once it has arrived, so has everything before it. It is left out of the
    // count.
    NetClient::instance()->SendMsg("", "Mark", "Mark");
    std::vector<std::string> names;
    EXPECT_TRUE(eventually([&] {
      for (const std::string& name : peer.requestNames()) names.push_back(name);
      return !names.empty() && names.back() == "Mark";
    }));
    return names.size() - 1;
  };
  wait(12);
  EXPECT_EQ(heartbeats(), 2u);
  inquiry.answered();
  wait(12);
  EXPECT_EQ(heartbeats(), 0u);
}

}  // namespace
