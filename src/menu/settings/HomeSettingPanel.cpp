/*
 * Shows the settings of the home screen: volumes, display quality captions and a button that
 * clears local data. The volume part is left to the base class VolumeSettings. Closing plays the
 * opening tween backwards, and the object is destroyed when that ends.
 */
#include "menu/settings/HomeSettingPanel.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "data/persist/DSHashManager.h"
#include "data/persist/PostDSManager.h"
#include "data/persist/SaveDataManager.h"
#include "data/store/DataManager.h"
#include "engine/bundles/Bundle.h"
#include "engine/core/Engine.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"

#include <filesystem>

COMPONENT(HomeSettingPanel, sliderMusic, labelMusic, sliderSound, labelSound, sliderVoice, labelVoice,
          PositionTweener, ClearDataButton, HQDisplayButton, LQDisplayButton, DisplayCaption, ButtonClose)

Ref<HomeSettingPanel> HomeSettingPanel::Create(Object& parent) {
  return GetOrAddComponent<HomeSettingPanel>(
      *engine::Engine::get().templates.instantiate("prefabs/Main Menu/Home Setting Panel", &parent));
}

void HomeSettingPanel::HidePanel() {
  // Does nothing before the first activation, which is what sets instance.
  if (instance) instance->PositionTweener->restart(false);
}

void HomeSettingPanel::onFirstActive() {
  instance = this;
  VolumeSettings::onFirstActive();
  const std::pair<Ref<engine::Button>, const char*> captions[]{
      {ClearDataButton, "[20309]"}, {HQDisplayButton, "[20310]"}, {LQDisplayButton, "[20311]"}};
  for (const auto& [button, key] : captions)
    button->object().componentInChildren<engine::Label>(true)->text = Localize::Get(key);
  DisplayCaption->text = Localize::Get("[20312]");
  ButtonClose->clicked.add(&HomeSettingPanel::HidePanel);
  ClearDataButton->clicked.add(&HomeSettingPanel::onClearDataButton);
  PositionTweener->finished.add(this, [this] {
    // The tween also finishes after opening; a negative direction tells the two apart, so the
    // panel is not destroyed as soon as it has appeared.
    if (PositionTweener->direction() < 0) object().destroy();
  });
}

void HomeSettingPanel::onClearDataButton() {
  // Nothing is deleted until the player confirms. Both callbacks are free of the panel, so they
  // still work if it has closed.
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[20306]"), Localize::Get("[20307]"),
      [] {
        clearDate();
        SimpleMessageBoxPanel::Create(Localize::Get("[20308]"), SimpleMessageBoxPanel::OK_ONLY);
      },
      nullptr);
}

void HomeSettingPanel::clearDate() {
  Debug::Log("reset data");
  engine::BundleCache::clear();
  const auto store = DataManager::instance();
  store->ResetLocalData();
  store->ResetAccountData();
  store->ResetStuffData();
  PostDSManager::Instance()->ResetData();
  DSHashManager::Instance()->ResetData();
  // With an error code remove_all() reports file system errors there instead of throwing, so one
  // folder that cannot be deleted does not stop the rest of the clearing.
  std::error_code ignored;
  for (const char* folder : {"Newbie", "EventBanner", "AVG_Story", "BattleResult", "ExpeditionData"})
    std::filesystem::remove_all(Common::GetSaveDataPath(folder), ignored);
  SaveDataManager::instance()->AssetLinkRemove();
}
