#include "core/async/LinkCallBack.h"
#include "engine/fields/RecordType.h"
#include "tests/play/JourneyTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"

namespace {

class MasterDataJourney : public JourneyTest {
 protected:
  // What the client does after each login: load what is saved, then ask for what changed. Returns whether any
  // did.
  bool prepare() {
    std::optional<int32_t> changed;
    DataManager::instance()->LoadStuffData()->SetCB([&] {
      loaded = DataManager::instance()->GetPilotDataList().size();
      DataManager::instance()->PatchData()->SetCB([&](int32_t count) { changed = count; });
    });
    EXPECT_TRUE(eventually([&] {
      frame();
      return changed.has_value();
    }));
    for (int i = 0; i < 10; ++i) frame();  // until it is saved
    return changed.value_or(0) != 0;
  }
  size_t loaded = 0;  // pilots that the device knew before it asked
};

TEST_F(MasterDataJourney, IsFetchedOnceAndThenOnlyWhenItChanges) {
  logIn();
  EXPECT_TRUE(prepare());
  EXPECT_EQ(loaded, 0u);
  const Ptr<DSStuff> tables = DataManager::instance()->getStuff();
  for (const engine::Field& field : engine::recordType<DSStuff>().fields) {
    const bool isTable = field.record && field.name != "eventStatusList";
    EXPECT_TRUE(!isTable || !field.in<engine::Handles>(tables.get()).empty()) << field.name;
  }

  startClient();
  logIn();
  EXPECT_FALSE(prepare());
  EXPECT_EQ(loaded, tables->PilotDSDataList.size());

  server.world.change([](DSStuff& stuff) { stuff.PilotDSDataList[0]->Name = "Renamed"; });
  startClient();
  logIn();
  EXPECT_TRUE(prepare());
  EXPECT_EQ(DataManager::instance()->GetPilotDataList()->front()->Name, "Renamed");
}

}  // namespace
