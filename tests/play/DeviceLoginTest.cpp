/*
 * Logs a device in through a fresh client and checks what it leaves on the disk. Each play() is
 * one visit and returns the account's number, so two calls in a test tell whether the same device
 * finds its account again, with its saved login whole or damaged.
 */
#include "data/persist/Credentials.h"
#include "engine/system/folders.h"
#include "tests/play/JourneyTest.h"
#include "title/DeviceLogin.h"

namespace {

class DeviceLoginTest : public JourneyTest {
 protected:
  std::string said;
  // As the start stage does it; returns the account.
  int64_t play() {
    startClient();
    const Ref<DeviceLogin> login = Object::make("stage")->add<DeviceLogin>();
    // Has to listen before the wait below, or the words would be missed.
    login->reported.add(login.get(), [this](const std::string& words) { said = words; });
    await({"login", "account"});
    return account()->UID;
  }
};

TEST_F(DeviceLoginTest, ADeviceComesBackToItsAccount) {
  const int64_t uid = play();
  EXPECT_EQ(said, "Recruit, level 1");
  EXPECT_FALSE(Credentials::load().password.empty());
  EXPECT_EQ(play(), uid);
  const std::string password = Credentials::load().password;
  // No file may hold the password as it is, wherever it lies below the folder.
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    EXPECT_THAT(engine::readFile(entry.path()).value(), testing::Not(testing::HasSubstr(password)))
        << entry.path();
  }
}

TEST_F(DeviceLoginTest, ADamagedLoginLosesNoAccount) {
  const int64_t uid = play();
  const std::string file = engine::dataFolder() + "/login.dat";
  const std::string whole = engine::readFile(file).value();
  // False means that the writing went well. Half of the file is left, so it exists but cannot be
  // read whole.
  ASSERT_FALSE(engine::writeFile(file, whole.substr(0, whole.size() / 2)));
  EXPECT_EQ(play(), uid);
}

}  // namespace
