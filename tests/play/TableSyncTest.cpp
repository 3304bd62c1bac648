/*
 * Checks that the client's tables, in memory and on disk, keep in step with those of the server's
 * world. load() reads what the disk holds; patch() then asks for changes, compares hashes and
 * brings the post data up to date, in that order. Nothing moves unless frames are run, so each
 * step waits for a callback or a flag. The tests change the world and look at the tables, at the
 * write times of their files and at the requests made. The later ones silence the server, kill a
 * save or fill the disk, and expect the client to recover.
 */
#include "data/persist/DSHashManager.h"
#include "data/persist/PostDSManager.h"
#include "data/persist/StuffSaveWork.h"
#include "engine/fields/RecordType.h"
#include "engine/fields/json.h"
#include "net/JSONPacketRouter.h"
#include "tests/data/persist/interrupted.h"
#include "tests/play/JourneyTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/home.h"
#include "wire/master/pilots.h"
#include "wire/master/postData.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

// What a client does between its login and its home screen, as far as the tables of the game go.
class TableSyncTest : public JourneyTest {
 protected:
  const std::string tables = Common::GetSaveDataPath("stuff" + std::to_string(Common::serverID) + "N");

  // Runs a frame before each check. A timeout marks the test as failed but does not stop it.
  void until(const std::function<bool()>& condition, const char* what) {
    EXPECT_TRUE(eventually([&] {
      frame();
      return condition();
    })) << "for ever: "
        << what;
  }
  // Turns work that ends in a callback into a plain call. A flag of its own marks the end, since
  // the value handed over may itself be empty.
  template <class Start>
  std::any result(Start start, const char* what) {
    std::any value;
    bool isThere = false;
    start()->SetCB_End([&](std::any result) {
      value = std::move(result);
      isThere = true;
    });
    until([&] { return isThere; }, what);
    return value;
  }

  void load() {
    result([] { return DataManager::instance()->LoadStuffData(); }, "loading the tables");
    result([] { return DSHashManager::Instance()->LoadData(); }, "loading the hashes");
    result([] { return PostDSManager::Instance()->LoadData(); }, "loading the post data");
  }
  // Returns whether the server had anything new.
  bool patch() {
    // Asked for before patching starts, so that an update of the hashes that comes with the patch
    // is not missed.
    const LCB hashes = DSHashManager::Instance()->ActOnNextUpdateHash();
    // The result has to hold exactly an int32_t, or the cast throws; anything but zero means new
    // data.
    const bool isNew =
        std::any_cast<int32_t>(result([] { return DataManager::instance()->PatchData(); }, "patching"));
    // Without new data no update of the hashes is due, and waiting for one would never end.
    if (isNew) result([&] { return hashes; }, "the new hashes");
    DSHashManager::Instance()->Patch();
    until([] { return DSHashManager::Instance()->DataPatched(); }, "comparing the hashes");
    PostDSManager::Instance()->Patch();
    until([] { return PostDSManager::Instance()->DataPatched(); }, "patching the post data");
    for (int i = 0; i < 60; ++i) frame();  // everything is saved by now
    return isNew;
  }
  bool start() {
    // asked() thus counts just the requests of the latest start.
    requests.clear();
    startClient();
    logIn();
    load();
    return patch();
  }

  // The fields whose files `work` has written anew.
  std::set<std::string_view> writtenBy(const std::function<void()>& work) {
    // Sets every file back to one fixed time. Whatever bears another time after the work has been
    // written anew, even if its content is the same.
    for (const std::string& file : filesIn(tables)) std::filesystem::last_write_time(tables + "/" + file, {});
    work();
    std::set<std::string_view> fields;
    for (const engine::Field& field : engine::recordType<DSStuff>().fields) {
      // A table without a file gives an error code here instead of an exception and is left out.
      std::error_code missing;
      const std::string file = tables + "/" + StuffSaveWork::encryptDsName(field.name) + ".dat";
      const auto written = std::filesystem::last_write_time(file, missing);
      if (!missing && written != std::filesystem::file_time_type()) fields.insert(field.name);
    }
    return fields;
  }
  // The client is new, and the tables have just come.
  void receiveTables() {
    startClient();
    // With nothing left on the disk, load() finds no tables and they all have to come from the
    // server. It must happen before load().
    std::filesystem::remove_all(tables);
    logIn();
    load();
    // Returns as soon as the tables are in memory, without the extra frames of patch(), so that
    // the save is still ahead for the test to disturb.
    result([] { return DataManager::instance()->PatchData(); }, "patching");
  }
  void save() {
    for (int i = 0; i < 10; ++i) engine->step(0.02f);
  }
  // Ends a client whose other self was killed: it must not save what that one could not.
  void endWithoutSaving() {
    // The marked keys are in use just while the client is destroyed; the test's keys come back
    // afterwards for the next start.
    SaveKeys noneToWriteWith = SaveKeys::get();
    noneToWriteWith.areMadeUp = true;
    SaveKeys::use(noneToWriteWith);
    engine.reset();
    SaveKeys::use(testKeys());
  }
  void expectTablesOfTheServer(const std::string& when) {
    DSStuff held = *DataManager::instance()->getStuff(), known = server.world.tables();
    // Cleared in both copies, as this list may differ without the tables being different.
    held.forceUpdatedList = known.forceUpdatedList = {};
    EXPECT_EQ(engine::toJson(held), engine::toJson(known)) << when;
  }
  size_t asked(std::string_view request) const {
    return static_cast<size_t>(std::count(requests.begin(), requests.end(), request));
  }
};

}  // namespace

TEST_F(TableSyncTest, TablesTravelOnceAndThenOnlyThoseThatChange) {
  EXPECT_TRUE(start());
  EXPECT_EQ(filesIn(tables).size(), 40u) << "38 tables and two version stamps";

  // A second start with nothing new must not touch a single file.
  EXPECT_THAT(writtenBy([&] { EXPECT_FALSE(start()); }), IsEmpty());
  EXPECT_EQ(DataManager::instance()->GetPilotDataList()->size(),
            server.world.tables().PilotDSDataList.size());
  EXPECT_EQ(asked("JSONPacket/RequestDSField"), 0u);
  EXPECT_EQ(asked("RequestGetPostDS"), 1u) << "one hash over all post data is enough";
  EXPECT_EQ(PostDSManager::Instance()->GetQuestExtraInfosList().size(),
            server.world.postData().questExtraInfos.size());

  server.world.change([](DSStuff& stuff) { stuff.PilotDSDataList.front()->Name = "Renamed"; });
  // One renamed row rewrites its table and the two entries that change along with it, no other.
  // The set is sorted, hence the order of the names.
  EXPECT_THAT(writtenBy([&] { EXPECT_TRUE(patch()); }),
              ElementsAre("PilotDSDataList", "globalVarList", "updateTime"));
  // Nothing comes from the server this time, so the new name has to be read from the disk.
  EXPECT_FALSE(start());
  EXPECT_EQ(DataManager::instance()->GetPilotDataList()->front()->Name, "Renamed");
}

TEST_F(TableSyncTest, ATableWithOtherHashesIsFetchedBehindACover) {
  start();
  server.world.change([](DSStuff& stuff) { stuff.PilotDSDataList.front()->Name = "Renamed"; });
  DSHashManager& hashes = *DSHashManager::Instance().get();
  // Called without PatchData(), so nothing but the comparison of hashes can reveal the changed
  // table.
  hashes.Patch();
  // No cover yet: it is due once a difference has been found and tables are asked for.
  EXPECT_FALSE(hashes.onStartReqBlockOfDS->isTriggered());
  until([&] { return hashes.DataPatched(); }, "comparing the hashes");
  EXPECT_TRUE(hashes.onStartReqBlockOfDS->isTriggered());
  EXPECT_TRUE(hashes.onEndReqBlockOfDS->isTriggered());
  EXPECT_THAT(log.errors, Contains("hash fail:[\"PilotDSDataList\"]"));
  EXPECT_EQ(DataManager::instance()->GetPilotDataList()->front()->Name, "Renamed");

  hashes.Patch();
  EXPECT_FALSE(hashes.onStartReqBlockOfDS->isTriggered());
  until([&] { return hashes.DataPatched(); }, "comparing the hashes");
  EXPECT_FALSE(hashes.onStartReqBlockOfDS->isTriggered()) << "they are the same now";
}

TEST_F(TableSyncTest, OtherNewsDoesNotHideThatTheTablesHaveCome) {
  start();
  server.world.change([](DSStuff& stuff) { stuff.PilotDSDataList.front()->Name = "Renamed"; });
  DSHashManager& hashes = *DSHashManager::Instance().get();
  hashes.Patch();
  until([&] { return hashes.onStartReqBlockOfDS->isTriggered(); }, "the request for tables");
  // A packet on another matter, while the client waits for its tables.
  JSONPacketRouter::Instance()->HandleJSONPacket(make<JSONPacket>({.FuncName = "RespondFinishExpedition"}));
  const double begin = engine->clock.realTime();
  until([&] { return hashes.DataPatched(); }, "comparing the hashes");
  // Giving up also ends in DataPatched(), as the test with the silent server shows, so the time
  // taken is what tells the two apart.
  EXPECT_LT(engine->clock.realTime() - begin, 20) << "he gave up";
}

TEST_F(TableSyncTest, AServerThatFallsSilentHoldsNobodyUp) {
  start();
  DSHashManager& hashes = *DSHashManager::Instance().get();
  const devserver::Fault silence{.request = "JSONPacket", .kind = devserver::Fault::drop};
  // Twenty frames are too short to give up, a step of thirty seconds is long enough.
  const auto waitInVain = [&] {
    for (int i = 0; i < 20; ++i) frame();
    EXPECT_FALSE(hashes.DataPatched());
    engine->step(30);
    EXPECT_TRUE(hashes.DataPatched());
  };
  server.faults.push_back(silence);
  hashes.Patch();
  waitInVain();
  EXPECT_FALSE(hashes.onEndReqBlockOfDS->isTriggered()) << "no screen was covered";

  server.world.change([](DSStuff& stuff) { stuff.PilotDSDataList.front()->Name = "Renamed"; });
  hashes.Patch();
  until([&] { return asked("JSONPacket/RequestDSHashHandSnake") > 1; }, "the request for hashes");
  // Added after the hashes were asked for, so that it swallows the request for tables and not the
  // one before.
  server.faults.push_back(silence);
  until([&] { return hashes.onStartReqBlockOfDS->isTriggered(); }, "the request for tables");
  waitInVain();
  // The cover was up this time and has to go although no answer came.
  EXPECT_TRUE(hashes.onEndReqBlockOfDS->isTriggered());
}

TEST_F(TableSyncTest, WhateverEndsASaveTheNextStartCatchesUp) {
  // Two points at which the save breaks off, one early and one later.
  for (int operation : {50, 200}) {
    receiveTables();
    // Each round needs a save that was really cut short, so the test stops here if it was not.
    ASSERT_TRUE(runKilledAt(operation, [&] { save(); }));
    endWithoutSaving();
    start();
    expectTablesOfTheServer("killed at " + std::to_string(operation));
  }
  EXPECT_THAT(failures, IsEmpty());

  receiveTables();
  {
    // The disk is full for this block alone; the start below can write again.
    const FullDisk full(1500);
    save();
  }
  EXPECT_THAT(failures, Not(IsEmpty()));
  // The failed save must not harm what is held in memory.
  expectTablesOfTheServer("while the disk is full");
  start();
  expectTablesOfTheServer("after the disk was full");
  // The start before has saved everything, so this one finds nothing left to fetch.
  EXPECT_FALSE(start());
}
