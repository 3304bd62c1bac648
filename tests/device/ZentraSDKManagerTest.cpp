/*
 * Checks how the SDK manager treats logins that a server sends and purchases that it has to
 * report. The login test plays several runs of the client over the same saved data and reads the
 * stored credentials after each. The purchase test puts a recorder in place of
 * AdjustManager::track and compares the whole sequence of reports, so their order counts as well.
 */
#include "data/persist/ConfigData.h"
#include "data/persist/Credentials.h"
#include "data/store/DataManager.h"
#include "device/publisher/AdjustManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/system/Preferences.h"
#include "tests/data/persist/fixture.h"
#include "wire/player/account.h"

namespace {

class ZentraSDKManagerTest : public PersistTest {
 protected:
  // A run of the client, in which the server sends these accounts one after the other.
  static void play(std::initializer_list<Credentials> accounts) {
    // The engine ends with this function, so each call is a run of its own, and the login may be
    // replaced once more.
    const engine::Engine engine{CONTENT_DIR};
    ZentraSDKManager::Instance()->Init();
    for (const auto& [name, password] : accounts)
      DataManager::instance()->UpdateAccountData(
          make<AccountData>({.UID = 7, .loginName = name, .password = password}));
  }
};

// One server could take the only login to all others away.
TEST_F(ZentraSDKManagerTest, AServerReplacesALoginOnceInARunAndTheFormerOneIsKept) {
  const Credentials player{"player", "secret"}, thief{"thief", "stolen"};
  play({player, thief});
  EXPECT_EQ(Credentials::load(), player);
  // The stored login comes first here and changes nothing, yet the thief who follows it in the
  // same run is still turned away.
  play({player, thief});
  EXPECT_EQ(Credentials::load(), player);
  play({thief, {"another", "one"}});
  EXPECT_EQ(Credentials::load(), thief);
  const std::string login = Common::GetSaveDataPath("login.dat"), former = login + ".replaced-" + today;
  // The file holds a login, so nobody but its owner may read or write it.
  EXPECT_EQ(std::filesystem::status(former).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  // What was kept is a whole login file: moved back to its old name, it loads as before.
  std::filesystem::rename(former, login);
  EXPECT_EQ(Credentials::load(), player);
}

// Its tokens are the names themselves.
TEST_F(ZentraSDKManagerTest, TheFirstPurchaseIsReportedOnceAndAPassIsNone) {
  const engine::Engine engine{CONTENT_DIR};
  engine::preferences().removeAll();
  ConfigData::Instance()->ReadCSV(*engine.resources.text("tables", "CSVJP/Config.csv"));
  const auto reports = Object::make("Reports")->add<AdjustManager>();
  std::string told;
  AdjustManager::track = [&](const AdjustManager::Report& report) {
    told +=
        report.token + (report.revenue > 0 ? "=" + std::to_string(std::lround(report.revenue)) : "") + " ";
  };
  const std::string pass = "cindergate.pass.030";
  // The pass has a _First token too, so its absence from the reports cannot be due to a missing
  // token.
  for (const std::string& name :
       {pass, pass + "_First", std::string("gems"), std::string("gems_First"), std::string("FirstPurchase")})
    reports->adjustTokenDatas.set(name, name);
  // The pass is bought before the gems, and still the first gems count as the first purchase.
  for (const std::string& product : {pass, std::string("gems"), std::string("gems")})
    ZentraSDKManager::Instance()->PurchaseReport(product, "$5.00", "USD");
  AdjustManager::track = nullptr;
  EXPECT_EQ(told, pass + "=5 FirstPurchase gems_First gems=5 gems=5 ");
}

}  // namespace
