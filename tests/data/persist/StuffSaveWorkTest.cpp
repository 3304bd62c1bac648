/*
 * Tests how the master tables in a `DSStuff` are saved, one encrypted file per field, and loaded
 * again. `StuffCalcDiff` comes before a merge, `StuffSave` queues the changes, and engine frames
 * carry them out; `StuffLoad` hands over an empty object that later frames fill. The rule behind
 * most tests is that the stored `updateTime` must not be newer than a table it vouches for: it is
 * written last, held back when a table fails, and read as 0 when one is damaged. Full disks, kills
 * at each operation, worker threads and destroyed managers try to break that rule.
 */
#include "core/loadProgress.h"
#include "data/persist/SaveDataManager.h"
#include "data/persist/StuffSaveWork.h"
#include "engine/core/Engine.h"
#include "engine/core/rehearsal.h"
#include "engine/crypto/digest.h"
#include "engine/crypto/encoding.h"
#include "engine/fields/RecordType.h"
#include "tests/data/persist/fixture.h"
#include "tests/data/persist/interrupted.h"
#include "tests/engine/core/threads.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/stories.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

class StuffSaveWorkTest : public PersistTest {
 protected:
  engine::Engine engine{CONTENT_DIR};
  // The folder belongs to one server, by its number; each table is a file in it.
  const std::string tables = Common::GetSaveDataPath("stuff" + std::to_string(Common::serverID) + "N");
  Ref<SaveDataManager> saves = SaveDataManager::instance();

  void frames(int count) {
    for (int i = 0; i < count; ++i) engine.step(0.02f);
  }
  static Ptr<PilotDSData> pilot(int32_t id, int64_t time) {
    return make<PilotDSData>({.ID = id, .update_time = time});
  }
  static Ptr<DSStuff> sample() {
    Ptr<DSStuff> stuff = make<DSStuff>();
    stuff->PilotDSDataList = {pilot(1, 10), pilot(2, 20)};
    stuff->RobotPartsDSDataList = {make<RobotPartsDSData>({.ID = 7, .update_time = 20})};
    stuff->globalVarList = {make<GVariable>({.varType = "CompareHashSupport", .value = 1})};
    stuff->updateTime = 20;
    return stuff;
  }
  // Without names in `changed` the save has to find the differences itself. The seven frames give
  // the queued write time to finish.
  void save(const Ptr<DSStuff>& stuff, const std::set<std::string_view>& changed = {}) {
    saves->StuffSave(stuff, changed);
    frames(7);
  }
  // As after a start of the client.
  Ptr<DSStuff> load() {
    Ptr<DSStuff> stuff;
    int loads = 0;
    // The object is assigned through the reference during this call, while its rows arrive in
    // later frames. The callback refers to locals, so it has to run within the 50 frames below.
    saves->StuffLoad(stuff)->SetCB_End([&] { ++loads; });
    EXPECT_EQ(stuff->updateTime, 0) << "it is there at once, and empty";
    frames(50);
    EXPECT_EQ(loads, 1);
    return stuff;
  }
  // The fields whose files are written by `work`.
  std::set<std::string_view> writtenBy(const std::function<void()>& work) {
    // With the folder emptied first, each file found afterwards was written by `work`. It also
    // means that tables left unwritten are gone from the disk for the rest of the test.
    for (const std::string& file : filesIn(tables)) std::filesystem::remove(tables + "/" + file);
    work();
    // Sorted by bytes, capitals first, which is the order the expectations list the names in:
    // "RobotPartsDSDataList" before "assetBundleVersion".
    std::set<std::string_view> fields;
    const std::vector<std::string> files = filesIn(tables);
    for (const engine::Field& field : engine::recordType<DSStuff>().fields)
      if (std::count(files.begin(), files.end(), StuffSaveWork::encryptDsName(field.name) + ".dat"))
        fields.insert(field.name);
    // A file that matches no field name would make the two counts differ.
    EXPECT_EQ(fields.size(), files.size()) << "there are other files";
    return fields;
  }
};

TEST_F(StuffSaveWorkTest, ACopyHoldsTheSameInRowsOfItsOwn) {
  const Ptr<DSStuff> stuff = sample(), copy = StuffSaveWork::CloneJson(stuff);
  EXPECT_TRUE(StuffSaveWork::PublicInstancePropertiesEqual(*stuff, *copy));
  // Changing a row of the copy must not reach the original, which a copy of the pointers alone
  // would allow.
  copy->PilotDSDataList[0]->ID = 3;
  EXPECT_EQ(stuff->PilotDSDataList[0]->ID, 1);
  EXPECT_FALSE(StuffSaveWork::PublicInstancePropertiesEqual(*stuff, *copy));
  EXPECT_THAT(log.all.back(), testing::StartsWith("diff find:PilotDSDataList"));
  EXPECT_FALSE(StuffSaveWork::CloneJson(Ptr<DSStuff>()));
}

}  // namespace

TEST_F(StuffSaveWorkTest, TableNamesAreScrambledWithAPadThatGrows) {
  const std::string& pad = SaveKeys::get().TABLE_NAME_PAD;
  // One character longer than the pad, to see what happens where the pad ends.
  const std::string name(pad.size() + 1, 'a');
  const std::string scrambled = StuffSaveWork::encryptDsName(name);
  ASSERT_EQ(scrambled.size(), 2 * name.size());
  // Every byte is combined with a pad byte by exclusive or and written as two hex digits. With '0'
  // (0x30) in the pad, 'a' (0x61) becomes "51".
  EXPECT_EQ(std::stoi(scrambled.substr(0, 2), nullptr, 16) ^ pad[0], 'a');
  // The character past the end meets the first pad byte again, so its digits equal those of the
  // first.
  EXPECT_EQ(scrambled.substr(scrambled.size() - 2), scrambled.substr(0, 2));
  // The sign takes three bytes in UTF-8, hence six digits.
  EXPECT_THAT(StuffSaveWork::encryptDsName("機"), testing::MatchesRegex("[0-9A-F]{6}"));
}

TEST_F(StuffSaveWorkTest, OnlyWhatChangedIsWritten) {
  const Ptr<DSStuff> stuff = sample();
  // Nothing was saved before, so all that holds something is written, and `assetBundleVersion`
  // too, though the sample leaves it alone. Empty tables get no file, and the load below takes a
  // missing file for an empty table, not for damage.
  EXPECT_THAT(writtenBy([&] { save(stuff); }),
              ElementsAre("PilotDSDataList", "RobotPartsDSDataList", "assetBundleVersion", "globalVarList",
                          "updateTime"));
  const Ptr<DSStuff> loaded = load();
  EXPECT_EQ(loaded->PilotDSDataList.at(1)->update_time, 20);
  EXPECT_EQ(loaded->globalVarList.at(0)->varType, "CompareHashSupport");
  EXPECT_EQ(loaded->updateTime, 20);
  EXPECT_THAT(loaded->QuestDSList, IsEmpty());

  // Rows of global variables do not say when they changed, so that table always goes along.
  EXPECT_THAT(writtenBy([&] { save(stuff); }), ElementsAre("globalVarList"));
  // Has to come before the rows change, since the next save is compared with the state noted here.
  saves->StuffCalcDiff(stuff);
  stuff->PilotDSDataList.push_back(pilot(3, 30));
  stuff->updateTime = 30;
  EXPECT_THAT(writtenBy([&] { save(stuff); }), ElementsAre("PilotDSDataList", "globalVarList", "updateTime"));
  // A name in this list is written even though its table is empty and unchanged; a name that is no
  // field is passed over.
  stuff->forceUpdatedList = {"eventStatusList", "no such table"};
  EXPECT_THAT(writtenBy([&] { save(stuff); }), ElementsAre("eventStatusList", "globalVarList"));
}

TEST_F(StuffSaveWorkTest, TwoMergesBeforeASaveLoseNothing) {
  const Ptr<DSStuff> stuff = sample();
  save(stuff);
  EXPECT_THAT(writtenBy([&] {
                saves->StuffCalcDiff(stuff);
                stuff->PilotDSDataList.push_back(pilot(3, 30));
                saves->StuffSave(stuff, {"PilotDSDataList"});
                // No frame has run since the first save, so its pilots are still waiting. This
                // second comparison starts from a state that already contains them and must not
                // make the manager forget them.
                saves->StuffCalcDiff(stuff);
                stuff->updateTime = 40;
                saves->StuffSave(stuff, {"updateTime"});
                frames(7);
              }),
              ElementsAre("PilotDSDataList", "globalVarList", "updateTime"));
}

TEST_F(StuffSaveWorkTest, ATableThatDidNotFitIsWrittenLaterAndTheTimeStampWaits) {
  const Ptr<DSStuff> stuff = sample();
  save(stuff);
  saves->StuffCalcDiff(stuff);
  // Adds ids 3 to 499, which is 497 rows and makes 499 with the two of the sample.
  for (int32_t id = 3; id < 500; ++id) stuff->PilotDSDataList.push_back(pilot(id, id));
  stuff->RobotPartsDSDataList.push_back(make<RobotPartsDSData>({.ID = 8, .update_time = 499}));
  stuff->updateTime = 499;
  {
    // Room enough for the small robot table but not for the pilots, as the loads below show.
    const FullDisk full(1500);
    save(stuff);
  }
  EXPECT_THAT(failures, ElementsAre(testing::HasSubstr(StuffSaveWork::encryptDsName("PilotDSDataList"))));
  const Ptr<DSStuff> meanwhile = load();
  EXPECT_EQ(meanwhile->PilotDSDataList.size(), 2u);
  EXPECT_EQ(meanwhile->RobotPartsDSDataList.size(), 2u);
  // The robots are new and the pilots old. A stamp of 499 would claim that the pilots are up to
  // date too, so it stays at 20.
  EXPECT_EQ(meanwhile->updateTime, 20);

  // Nothing has changed since the failed save, so a comparison alone would find no pilots to
  // write; the failure itself has to be remembered.
  saves->StuffCalcDiff(stuff);
  save(stuff);
  EXPECT_EQ(load()->PilotDSDataList.size(), 499u);
  EXPECT_EQ(load()->updateTime, 499);
}

TEST_F(StuffSaveWorkTest, KilledAtAnyMomentTheTimeStampVouchesForNoOldTable) {
  const Ptr<DSStuff> stuff = sample();
  save(stuff);
  saves->StuffCalcDiff(stuff);
  stuff->PilotDSDataList.push_back(pilot(3, 30));
  stuff->RobotPartsDSDataList.push_back(make<RobotPartsDSData>({.ID = 8, .update_time = 30}));
  stuff->updateTime = 30;
  int killed = 0;
  // Each round stops the save one operation later and looks at what a new start would find. Tables
  // may be old or new by then, hence the lower bounds, but the stamp must still be 20 because it
  // goes last.
  for (; runKilledAt(killed, [&] { save(stuff); }); ++killed) {
    const Ptr<DSStuff> found = load();
    ASSERT_EQ(found->updateTime, 20) << killed;
    ASSERT_GE(found->PilotDSDataList.size(), 2u) << killed;
    ASSERT_GE(found->RobotPartsDSDataList.size(), 1u) << killed;
    ASSERT_EQ(found->globalVarList.size(), 1u) << killed;
  }
  // Guards the loop itself: had the save never been interrupted, none of the checks inside would
  // have run.
  EXPECT_GT(killed, 8);
  EXPECT_EQ(load()->updateTime, 30);
  EXPECT_EQ(load()->PilotDSDataList.size(), 3u);
}

// The files are written by another thread, in the order of the saves.
TEST_F(StuffSaveWorkTest, WhoLoadsOrLeavesDuringASaveLosesNothing) {
  engine::isRehearsal = false;
  const Ptr<DSStuff> stuff = sample();
  // 2999 rows in all, so that the write is still under way when the next lines run. Each later
  // step drops one row, and the count tells which save was loaded: 2998, 2997, then 2996.
  for (int32_t id = 3; id < 3000; ++id) stuff->PilotDSDataList.push_back(pilot(id, 20));
  saves->StuffSave(stuff, {});
  EXPECT_FALSE(saves->StuffIsSaved("PilotDSDataList"));
  saves->StuffCalcDiff(stuff);
  stuff->PilotDSDataList.pop_back();
  stuff->updateTime = 30;
  saves->StuffSave(stuff, {"PilotDSDataList"});
  // Asked for while both saves may still be pending; it has to wait for them and give the second.
  const Ptr<DSStuff> loaded = load();
  EXPECT_EQ(loaded->PilotDSDataList.size(), 2998u);
  EXPECT_EQ(loaded->updateTime, 30);

  loaded->PilotDSDataList.pop_back();
  saves->StuffSave(loaded, {"PilotDSDataList"});
  // Destroys the manager right after a save. What was handed to it must still reach the disk
  // before its successor loads.
  saves->object().destroyNow();
  frames(1);
  saves = SaveDataManager::instance();
  EXPECT_EQ(load()->PilotDSDataList.size(), 2997u);

  auto& workers = engine::Workers::shared();
  // Occupies the worker threads so that the next write cannot begin. `hardware_concurrency` may
  // return 0, hence the lower bound of 1.
  const engine::Busy busy(workers, std::max(1u, std::thread::hardware_concurrency()));
  loaded->PilotDSDataList.pop_back();
  saves->StuffSave(loaded, {"PilotDSDataList"});
  EXPECT_TRUE(saves->StuffIsSaving());
  saves->object().destroyNow();
  frames(1);
  saves = SaveDataManager::instance();
  EXPECT_EQ(load()->PilotDSDataList.size(), 2996u) << "no thread had begun to write";
}

TEST_F(StuffSaveWorkTest, ADamagedTableMakesTheServerSendEverythingAgain) {
  save(sample());
  const std::string file = tables + "/" + StuffSaveWork::encryptDsName("PilotDSDataList") + ".dat";
  std::string content = *engine::readFile(file);
  ASSERT_FALSE(engine::writeFile(file, ""));  // as a power cut may leave it
  EXPECT_EQ(load()->updateTime, 0);
  // Changes one bit of the intact content read earlier, so that this time the file has its full
  // size and fails on its contents.
  content.back() ^= 1;
  ASSERT_FALSE(engine::writeFile(file, content));
  Ptr<DSStuff> loaded = load();
  EXPECT_THAT(loaded->PilotDSDataList, IsEmpty());
  // Damage costs the one table; the others are kept, and the stamp of 0 makes up for the gap.
  EXPECT_EQ(loaded->RobotPartsDSDataList.size(), 1u);
  EXPECT_EQ(loaded->updateTime, 0);

  // The table is empty on the server by now: it must not count as damaged for ever.
  loaded->updateTime = 50;
  // The pilots are empty and unchanged since the load, so an ordinary comparison would leave the
  // damaged file in place, and each later start would read 0 again.
  save(loaded);
  EXPECT_EQ(load()->updateTime, 50);
}

// Another change may be saved before the table has been fetched. Nothing must then vouch for what is missing.
TEST_F(StuffSaveWorkTest, ADamagedTableStaysMarkedUntilItIsFetched) {
  const std::string file = tables + "/" + StuffSaveWork::encryptDsName("PilotDSDataList") + ".dat";
  // Counts up the operation to be killed at; the round in which the save runs through is checked
  // as well. Each round starts from cleared tables, since the save before it may have altered the
  // damaged file.
  for (int killed = 0, isKilled = true; isKilled; ++killed) {
    saves->StuffRemove();
    save(sample());
    ASSERT_FALSE(engine::writeFile(file, "damage"));
    const Ptr<DSStuff> loaded = load();
    loaded->RobotPartsDSDataList.push_back(make<RobotPartsDSData>({.ID = 8, .update_time = 30}));
    isKilled = runKilledAt(killed, [&] { save(loaded, {"RobotPartsDSDataList"}); });
    // Unlike the test above, the server has sent no new stamp here, so even a completed save must
    // leave the mark of the damage.
    ASSERT_EQ(load()->updateTime, 0) << killed;
  }
}

TEST_F(StuffSaveWorkTest, ATableOfAnotherVersionIsReadWholeOrNotAtAll) {
  // Writes single tables as arbitrary JSON into the manager's own files. Path and key have to
  // match those that the manager uses without an account, or the loads below would find damage
  // instead of the rows.
  struct OtherClient : SaveWorkBase {
    std::string GetFilePath(const std::string& table) const override {
      return Common::GetSaveDataPath("stuff" + std::to_string(Common::serverID) + "N/") +
             StuffSaveWork::encryptDsName(table) + ".dat";
    }
    engine::Aes NewCrypt() const override {
      const SaveKeys& keys = SaveKeys::get();
      return CreateCrypt(engine::toHex(engine::md5(keys.DATA_PRE_CRYPT_KEY + keys.NO_ACCOUNT_KEY)),
                         keys.SAVE_DATA_CRYPT_KEY);
    }
    void save(const std::string& table, std::string_view json) { SaveText(json, GetFilePath(table)); }
  } other;
  other.save("updateTime", "20");
  // A field that this client does not know is skipped and the row still counts.
  other.save("PilotDSDataList", R"([{"ID": 1, "newField": {}}])");
  EXPECT_EQ(load()->PilotDSDataList.at(0)->ID, 1);
  EXPECT_EQ(load()->updateTime, 20);
  // The first row is sound, the second has a text for its number. Keeping the one and dropping the
  // other would go unnoticed, so the whole table is given up and the stamp with it.
  other.save("PilotDSDataList", R"([{"ID": 1}, {"ID": "two"}])");
  EXPECT_THAT(load()->PilotDSDataList, IsEmpty());
  EXPECT_EQ(load()->updateTime, 0);
}

TEST_F(StuffSaveWorkTest, AScreenThatFailsToShowTheProgressDoesNotStopALoad) {
  save(sample());
  const Ref<Object> screen = Object::make("Loading");
  // The listener throws whenever progress is announced; the load must neither stop nor lose its
  // result over it.
  loadProgress::changed.add(screen.get(), [](float, int32_t, bool) { throw std::runtime_error("no label"); });
  EXPECT_EQ(load()->updateTime, 20);
}

TEST_F(StuffSaveWorkTest, ClearedTablesAreNotBroughtBackByASaveThatWaited) {
  saves->StuffSave(sample());
  // No frame has passed, so the save is still waiting. Removing the files is not enough: the save
  // must be dropped too, or the frames inside `load` would write it.
  saves->StuffRemove();
  EXPECT_EQ(load()->updateTime, 0);
  EXPECT_THAT(filesIn(tables), IsEmpty());
}
