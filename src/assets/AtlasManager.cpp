/*
 * Lets downloaded atlases take the place of the ones the client ships. A scene change lets go of
 * the last scene's atlases, then prepares those listed for the next scene behind a cover.
 * PrepareAtlass joins one singlePrepareAtlas per name; each gets its atlas through
 * AssetBundleCacher, and linkAtlas makes the shipped atlas forward to it. The title's atlases take
 * the same path and fire a trigger at the end. While SynAtlas is off, nothing is prepared or
 * linked.
 */
#include "assets/AtlasManager.h"

#include "assets/AssetBundleCacher.h"
#include "assets/AssetBundleLocalize.h"
#include "core/Debug.h"
#include "core/async/GroupedLinkCallback.h"
#include "core/playerNotices.h"

COMPONENT(AtlasManager)

namespace {

enum Scene : int32_t { Title = 0, Perpare = 1, Openning = 9 };
// Two layers, so that the tutorial's cover and the scene's can each be taken away when its own
// atlases are there.
enum LoadingBlockLayer : int32_t { TUTAtlas = 999, Atlas = 1000 };

// The atlases that the client ships, by the names of the ones that take their places.
const std::map<std::string, std::string> AtlasMap = {
    {"TitleABUIR", "UI/TitleABUI/TitleABUI"},
    {"TitleUIR", "UI/TitleUI/TitleUI"},
    {"TopABUIR", "UI/TopABUI/TopABUI"},
    {"TopUIR", "UI/TopUI/TopUI"},
    {"MessageBoxUIR", "UI/MessageBoxUI/MessageBoxUI"},
    {"ChargeShopUIR", "UI/ChargeShopUI/ChargeShopUI"},
    {"CommonUIR", "UI/CommonUI/CommonUI"},
    {"GachaUIR", "UI/GachaUI/GachaUI"},
    {"Guild01R", "UI/GuildUI/Guild01"},
    {"LvUpRankUpAtlasR", "UI/LvUpRankUpAtlas/LvUpRankUpAtlas"},
    {"AssemblyUIR", "UI/Atlas/AssemblyUI"},
    {"Atlas2R", "UI/Atlas/Atlas2"},
    {"UI_EnergizeR", "UI/Atlas/UI_Energize"},
    {"BattlefieldUIR", "UI/BattlefieldUI/BattlefieldUI"},
    {"BattleUIR", "UI/BattleUI/BattleUI"},
    {"BattleUI02R", "UI/BattleUI/BattleUI02"},
    {"openningUI-0R", "UI/Openning/openningUI-0"},
    {"openningUI-1R", "UI/Openning/openningUI-1"},
    {"openningUI-2R", "UI/Openning/openningUI-2"},
    {"PromoteUIR", "UI/PromoteUI/PromoteUI"},
    {"RealShopUIR", "UI/RealShopUI/RealShopUI"},
    {"ResultUIR", "UI/ResultUI/ResultUI"},
    {"TutorialUIR", "UI/TutorialUI/TutorialUI"},
    {"WGroupUIR", "UI/WeaponIcon/WGroupUI"}};

// Asked for anew at each use, so the name follows the edition's current suffix.
std::string category() {
  return AssetBundleLocalize::getLocalizedCatName(AssetBundleManager::ASSET_CATEGORT_ATLAS_BG);
}

}  // namespace

// A scene without an entry gets no atlases of its own, but changing to it still clears those of
// the last one.
const std::map<int32_t, AtlasManager::Names> AtlasManager::SceneNeedUIAtlas = {
    {2,  // Home
     {"AssemblyUIR", "Atlas2R", "UI_EnergizeR", "WGroupUIR", "CommonUIR", "ChargeShopUIR", "GachaUIR",
      "Guild01R", "LvUpRankUpAtlasR", "RealShopUIR"}},
    {3,  // Battle
     {"BattleUIR", "BattleUI02R", "WGroupUIR", "CommonUIR"}},
    {4,  // Replay
     {"BattleUIR", "BattleUI02R", "WGroupUIR", "CommonUIR"}},
    {6,  // Result
     {"ResultUIR", "LvUpRankUpAtlasR", "CommonUIR"}},
    {7,  // Tutorial
     {"TutorialUIR"}},
    {8,  // Battlefield
     {"BattlefieldUIR", "LvUpRankUpAtlasR", "CommonUIR"}},
    {11,  // SyncBattle
     {"BattleUIR", "BattleUI02R", "WGroupUIR", "CommonUIR"}}};

const AtlasManager::Names AtlasManager::TitleNeedAtlas = {"TitleABUIR", "TopABUIR"};

void AtlasManager::SceneChangeAtlasDo(int32_t nextScene) {
  // The old atlases go before the new ones are prepared, or the cache reset would hit the new ones
  // too.
  usingAtlas.clear();
  ClearAtlassCache();
  if (const auto needed = SceneNeedUIAtlas.find(nextScene); needed != SceneNeedUIAtlas.end())
    prepareBehindCover(needed->second, LoadingBlockLayer::Atlas);
  const bool isPlayed =
      nextScene != Scene::Openning && nextScene != Scene::Title && nextScene != Scene::Perpare;
  // The tutorial's atlas comes on top of the scene's own. isInTutorial may be unset, so it is
  // tested before it is called.
  if (isPlayed && isInTutorial && isInTutorial())
    prepareBehindCover({"TutorialUIR"}, LoadingBlockLayer::TUTAtlas);
}

void AtlasManager::prepareBehindCover(const Names& atlass, int32_t layer) {
  // The cover goes up first, because the preparation may have nothing to do and end at once; the
  // other way round the cover would stay.
  playerNotices::cover(layer, true);
  PrepareAtlass(atlass, false)->SetCB_End([layer] { playerNotices::cover(layer, false); });
}

void AtlasManager::ClearAtlassCache() { AssetBundleCacher::Instance()->Reset(category(), ""); }

LCB AtlasManager::PrepareAtlass(const Names& atlass, bool prepareOnly) {
  if (!SynAtlas || atlass.empty()) return LinkCallBack::DirectExec();
  const auto group = Shared<GroupedLinkCallback>::make();
  for (const std::string& name : atlass) group->AddCB(singlePrepareAtlas(name, prepareOnly));
  // The group is closed once all names are in it. The manager may be gone by the time it ends, so
  // self is tested before the cache is cleared.
  return group->FinishAddCB()->SetCB([this, self = Ref<AtlasManager>(this), prepareOnly](std::any prepared) {
    Debug::Log("PrepareAtlass: all prepared");
    if (prepareOnly && self) ClearAtlassCache();
    return LinkCallBack::DirectExec(Payload(std::move(prepared)));
  });
}

LCB AtlasManager::singlePrepareAtlas(const std::string& atlasStr, bool prepareOnly) {
  // An atlas that the list does not name is no error: the shipped one stays in use and the group
  // is not held up.
  if (!AssetBundleManager::Instance()->HasAssetBundle(category(), atlasStr))
    return LinkCallBack::DirectExec();
  return AssetBundleCacher::Instance()
      ->PrepareResource<engine::AtlasPtr>(category(), atlasStr)
      ->SafeSetCB(this, [this, atlasStr, prepareOnly](engine::AtlasPtr atlas) {
        Debug::Log("PreparedAtlass: ", atlasStr);
        if (atlas && !prepareOnly) return linkAtlas(atlasStr, std::move(atlas), false);
        // Reached without an atlas or with prepareOnly. Nothing is linked then, so the cached one
        // is let go.
        AssetBundleCacher::Instance()->UnLoadCache(category(), atlasStr, "");
        return LinkCallBack::DirectExec();
      });
}

LCB AtlasManager::linkAtlas(const std::string& bundleName, engine::AtlasPtr newalt, bool prepareOnly) {
  if (!SynAtlas) return LinkCallBack::DirectExec();
  const auto path = AtlasMap.find(bundleName);
  // "TitleUIR" leads to the shipped "UI/TitleUI/TitleUI"; a name outside the map gives false, and
  // the new atlas is not used.
  if (path == AtlasMap.end()) return LinkCallBack::DirectExec(false);
  const engine::AtlasPtr reference = engine::Atlas::load(path->second);
  Debug::Log("linkAtlas Loaded: ", bundleName);
  if (reference) {
    // Holds the shipped atlas, which now forwards, until the next scene change clears the list.
    if (!prepareOnly) usingAtlas.push_back(reference);
    reference->forwardTo(std::move(newalt));
  }
  return LinkCallBack::DirectExec(reference);
}

LCB AtlasManager::PrepareTitleNeedAtlas() {
  onTitleNeedAtlasSuccess = GroupedLinkCallbackTrigger::refreshIfTriggered(onTitleNeedAtlasSuccess);
  // The callback keeps the trigger of this call, so a later call that replaces the member does not
  // redirect it.
  return PrepareAtlass(TitleNeedAtlas, false)->SetCB([prepared = onTitleNeedAtlasSuccess] {
    prepared->Trigger();
    return LinkCallBack::DirectExec();
  });
}

LCB AtlasManager::ExecuteAfterTitleNeedAtlasSuccess() {
  LCB ready = LCB::make();
  onTitleNeedAtlasSuccess->AddCB(ready, true);
  return ready;
}
