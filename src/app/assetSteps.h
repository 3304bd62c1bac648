// What the way in asks of bundles, atlases and sounds. Nothing is loaded from outside yet: all is there at
// once.
#pragma once

#include "core/async/LinkCallBack.h"
#include "data/persist/CSVManager.h"
#include "engine/core/Engine.h"

#include <string>

namespace assetSteps {

inline LCB done() { return LinkCallBack::DirectExec(); }

// The list of bundles.
inline void VerifyAssetLink(const std::string& /*version*/, const std::string& /*url*/) {}
inline void Initialize() {}
inline bool IsReady() { return true; }
inline LCB ExecuteAfterLinkRequestSuccess() { return done(); }
inline void endWaits() {}
inline void ShowNetWorkErrorMsg(const std::string& /*errorCode*/, const std::function<void()>& cb) { cb(); }
inline Task initialBundles() { co_return; }
inline void useShippedTables() {
  CSVManager::RequestAsset = [](const std::string& category, const std::string&,
                                const CSVManager::Loaded& loaded) {
    loaded(0, [category](const std::string& name) {
      return engine::Engine::get().resources.text("tables", "CSVJP/" + name + ".csv");
    });
  };
}

// Atlases, pictures, sounds.
inline void SceneChangeAtlasDo(int32_t /*scene*/) {}
inline LCB PrepareTitleNeedAtlas() { return done(); }
inline LCB ExecuteAfterTitleNeedAtlasSuccess() { return done(); }
inline LCB PrepareOpenningNeedAtlas() { return done(); }
inline LCB PrepareTUTBeforeHomeSceneNeedAtlas() { return done(); }
inline Task initSounds() { co_return; }
inline Task initImages() { co_return; }
inline void PlayBGM(const char* /*id*/) {}
inline void StopBGM() {}
inline void PlayVoice(const char* /*id*/) {}

}  // namespace assetSteps
