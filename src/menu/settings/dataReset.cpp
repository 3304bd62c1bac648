/*
 * Wipes the device's data in steps chained by callbacks. start covers the screen, logs out and
 * calls clearData, which empties the caches and stores and then deletes the files; end goes back
 * to the title and lifts the covers. The login survives in two places, as files in the data folder
 * and as entries in the preferences.
 */
#include "menu/settings/dataReset.h"

#include "assets/AssetBundleCacher.h"
#include "assets/AssetBundleManager.h"
#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "data/persist/CSVManager.h"
#include "data/persist/SaveDataManager.h"
#include "data/store/DataManager.h"
#include "engine/bundles/Bundle.h"
#include "engine/system/Preferences.h"
#include "robots/models/ModelCreator.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/scenes/GameManager.h"
#include "ui/scenes/logOut.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace {

constexpr const char* loginFile = "login.dat";
constexpr int32_t layer = 0;

// All but the login, also one that was set aside: without it the player's account would be lost.
void emptyDataFolder() {
  // A missing folder reads as empty, and an entry that cannot be removed does not stop the rest.
  std::error_code ignored;
  // Searching backwards from position 0 matches only at the start of the name: login.dat and
  // login.dat.bak stay, old_login.dat goes.
  for (const auto& entry : fs::directory_iterator(Common::GetSaveDataPath(""), ignored))
    if (entry.path().filename().string().rfind(loginFile, 0) != 0) fs::remove_all(entry.path(), ignored);
}

void wait(float seconds, std::function<void()> action) {
  HelpDelayer::Instance()->DelayDo(seconds, std::move(action), true);
}

void end() {
  GameManager::ChangeScene(GameManager::Scenes::Title);
  // The covers stay for a second over the title before they are lifted and the message appears.
  wait(1, [] {
    ScreenManager::instance()->HideLoading(layer);
    BlockerScripts::hideLayeredBlocker(BlockerScripts::CLEAR_DATA);
    SimpleMessageBoxPanel::Create(Localize::Get("[20308]"), SimpleMessageBoxPanel::OK_ONLY);
  });
}

}  // namespace

void dataReset::start() {
  ScreenManager::instance()->ShowLoading(false, layer);
  BlockerScripts::showLayeredBlocker(BlockerScripts::CLEAR_DATA,
                                     false);  // or the title's start button would still answer
  // Strictly one after the other: a pause, the logout, another pause, the clearing. The title
  // returns only once the link from clearData has fired.
  wait(0.3f, [] { logOut([] { wait(1, [] { clearData()->SetCB([] { end(); }); }); }, false); });
}

LCB dataReset::clearData() {
  Debug::Log("reset data");
  AssetBundleManager::Instance()->UnloadAllAsset();
  ImageManager::Instance()->Reset();
  AssetBundleCacher::Instance()->Reset();
  SoundManager::Instance()->Reset();
  VoiceManager::Instance()->Reset();
  ModelCreator::ClearCache();
  CSVManager::Instance()->reset();
  ClearDataWithoutDeleteLoginData();
  engine::BundleCache::clear();
  Debug::Log("cache:", engine::BundleCache::bytesUsed());
  const auto store = DataManager::instance();
  store->ResetLocalData();
  store->ResetAccountData();
  // The files go only after this reset has fired.
  return store->ResetStuffData()->SetCB([] {
    emptyDataFolder();
    SaveDataManager::instance()->AssetLinkRemove();
    DataManager::instance()->setOffDataPatched();
    // Has to follow the clearing of the preferences above, which would remove it again.
    engine::preferences().setText("lastShow1DLVersion", "cldata");
    engine::preferences().save();
    CSVManager::Instance()->loadLocalCsv();  // the title's documents are named there
    return LinkCallBack::DirectExec();
  });
}

void dataReset::ClearDataWithoutDeleteLoginData() {
  engine::Preferences& settings = engine::preferences();
  std::map<std::string, std::string> kept;
  // Read before everything is removed. An entry that was empty is not written back.
  for (const char* key : {"JPLoginName", "JPPassword", "UserID"}) kept[key] = settings.getText(key);
  settings.removeAll();
  for (const auto& [key, value] : kept)
    if (!value.empty()) settings.setText(key, value);
}
