// How rewards are revealed, for gifts, expeditions and draws alike.
#include "assets/SoundManager.h"
#include "assets/VoiceDefine.h"
#include "data/store/DataManager.h"
#include "home/HomeBG.h"
#include "rewards/model/AniDrawResultPanel.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/TICU.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/widgets/PreDownloadCacheMgr.h"
#include "wire/master/pilots.h"

// Sorts the rewards into pilots and everything else, because pilots have their own picture cache
// and may have a voice.
void GiftRelatedStaticFunc::preLoadResult(const List<GiftData>& datas, std::function<void()> onfinish) {
  std::vector<int64_t> pilots;
  PreDownloadCacheMgr::IDs voices;
  PreDownloadCacheMgr::Entries icons;
  for (const TICU& got : referencesOf(datas)) {
    if (got.type != Pilot) {
      icons.emplace_back(static_cast<int32_t>(got.type), got.id);
      continue;
    }
    pilots.push_back(got.id);
    const auto row = DataManager::instance()->GetPilotDataList().first(
        [&](const PilotDSData& pilot) { return pilot.ID == got.id; });
    // A pilot without a row or a usable voice name still has its pictures fetched; just the voice
    // is left out.
    if (row && PreDownloadCacheMgr::isVaildResourceName(row->CVID))
      voices.push_back(std::string(row->CVID) + VoiceDefine::VOICE_SUFFIX_JOIN);
  }
  BlockerScripts::showDarkBlocker();
  // The cover goes before `onfinish` runs, so whatever that starts is not hidden behind it.
  const auto finished = [onfinish = std::move(onfinish)] {
    BlockerScripts::hideBlocker();
    onfinish();
  };
  // The three fetches run one after another, each started by the end of the one before. The
  // lambdas copy the lists, which would otherwise die with this function while the fetches go on.
  PreDownloadCacheMgr::PreCachePilot(pilots, [=] {
    PreDownloadCacheMgr::PreCacheVoice(voices, [=] { PreDownloadCacheMgr::PreCacheIcons(icons, finished); });
  });
}

void GiftRelatedStaticFunc::playGetItemEffect(Object& parent, const List<Collection>& storedCollectionList,
                                              const List<GiftData>& gotGift,
                                              std::function<void()> StartPlayCB,
                                              std::function<void()> FinishCB) {
  if (gotGift.empty()) {
    if (FinishCB) FinishCB();
    return;
  }
  SoundManager::StopBGM();
  const auto panel = AniDrawResultPanel::Create(parent);
  panel->setDatas(gotGift, storedCollectionList)->setShowGotItemPanel(false)->setShowStone(false);
  // The panel is filled but stays inactive while the pictures load; startGettingAni comes once
  // they are there.
  panel->object().setActive(false);
  // Restores the title music and the home background that the reveal replaces, and only then lets
  // the caller go on.
  panel->onAllFinish = [FinishCB = std::move(FinishCB)] {
    HomeBG::instance->changeBG("main_bg_Full blur");
    SoundManager::PlayBGM(SoundDefine::BGM_TITLE);
    if (FinishCB) FinishCB();
  };
  preLoadResult(gotGift, [panel, StartPlayCB = std::move(StartPlayCB)] {
    if (!panel) return;  // the scene has gone
    if (StartPlayCB) StartPlayCB();
    SoundManager::PlayBGM("S29B");
    HomeBG::instance->changeBG("black");
    panel->startGettingAni();
  });
}
