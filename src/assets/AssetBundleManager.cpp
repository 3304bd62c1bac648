/*
 * Keeps the link list and answers bundle requests from it. VerifyAssetLink comes before
 * Initialize, as it decides whether the saved list is used or a new one fetched; takeLinks then
 * makes the list current. RequestAsset answers within the call where it can and else puts the
 * request in _tasks. onStep starts a run, in which StartDownload moves _tasks to _downloads and
 * works on the head until that queue is empty. A failed download ends the run but leaves its
 * request at the head, and _isDownloading stays set until reDownload.
 */
#include "assets/AssetBundleManager.h"

#include "assets/BundleErrorHandle.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/loadProgress.h"
#include "core/playerNotices.h"
#include "core/texts/Localize.h"
#include "data/persist/AssetLinkData.h"
#include "data/persist/SaveDataManager.h"
#include "engine/core/Background.h"
#include "engine/core/Engine.h"
#include "engine/core/FrameShare.h"
#include "engine/http/Http.h"
#include "engine/math/Random.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"

#include <algorithm>

COMPONENT(AssetBundleManager)

namespace {

// No proxy on the way may answer with what it has kept.
std::string freshly(const std::string& url) {
  // The number gives a repeated request a different address. BundleCache and _corruptedFile get
  // the plain url, so the random part does not end up in their keys.
  return url + "?p=" + engine::toText(engine::Random::presentation().value() * 100000);
}

// What a download has brought. It is opened and kept beside the game, as it may have some megabytes.
struct Arrived {
  engine::BundlePtr bundle;
  std::string error;
  bool isTaken = false;
};

// Returns before the work is done: the caller waits for isTaken and reads bundle and error after
// it. A transfer that ended in an error is finished on the spot, without a bundle.
std::shared_ptr<const Arrived> take(const ResourceLink::Link& link, const engine::TransferHandle& transfer) {
  const auto arrived = std::make_shared<Arrived>();
  arrived->error = transfer->error();
  arrived->isTaken = !arrived->error.empty();
  if (arrived->isTaken) return arrived;
  // The job outlives this call, so it copies url and version and shares the transfer whose body it
  // reads.
  engine::module<engine::Background>().run([arrived, transfer, url = link.url, version = link.ver] {
    try {
      // Opening comes before keeping: a body that throws here does not reach the cache, where it
      // would be found again at the next request.
      arrived->bundle = engine::Bundle::open(transfer->body());
      engine::BundleCache::keep(url, version, transfer->body());
    } catch (const std::exception& failure) {  // it may be some network's login page
      arrived->error = failure.what();
    }
    return [arrived, transfer] { arrived->isTaken = true; };  // the transfer ends on the main thread
  });
  return arrived;
}

// RequestAsset trims the name before it builds the key, while UnloadAsset and uses take theirs as
// given. Pass them the name that the callback received.
std::string keyOf(const std::string& category, std::string_view name) {
  return category + "_" + std::string(name);
}

}  // namespace

int32_t AssetBundleManager::errorOf(int32_t result) {
  switch (result) {
    case RESULT_SUCCESS:
      return Common::ERROR_NONE;
    case RESULT_ASSET_LINK_XML_NOT_LOADED:
      return Common::ERROR_ASSET_LINK_XML_NOT_LOADED;
    case RESULT_ASSET_CATEGORY_NOT_FOUND:
      return Common::ERROR_ASSET_CATEGORY_NOT_FOUND;
    case RESULT_ASSET_LINK_NOT_FOUND:
      return Common::ERROR_ASSET_LINK_NOT_FOUND;
    default:
      return Common::ERROR_NETWORK_ERROR;
  }
}

void AssetBundleManager::onRegistered() { _linkData = SaveDataManager::instance()->AssetLinkLoad(); }

// --- the list ---

void AssetBundleManager::VerifyAssetLink(const std::string& version, const std::string& url) {
  gatewayVersion = version;
  gatewayUrl = url;
  const auto saved = _linkData ? engine::toNumber<int64_t>(_linkData->version) : std::nullopt;
  const auto offered = engine::toNumber<int64_t>(version);
  // The saved list will do if both versions are numbers, the saved one is not older and its text
  // still parses. Saved 12 against offered 12 leaves linkUrl empty; saved 11 sets it to url.
  const bool isNew = saved && offered && *saved >= *offered && ResourceLink::parse(_linkData->linkXmlStr);
  linkUrl = isNew ? "" : url;
}

void AssetBundleManager::Initialize() {
  // _allLinks stays as it is, so requests are still answered from the previous list while a new
  // one is on its way.
  _ready = false;
  linked = GroupedLinkCallbackTrigger::refreshIfTriggered(linked);
  // An earlier fetch must not deliver its list after this one.
  fetching.stop();
  if (!linkUrl.empty())
    fetching = run(RequestLinks(linkUrl, gatewayVersion));
  else if (const auto links = ResourceLink::parse(_linkData ? _linkData->linkXmlStr : ""))
    takeLinks(links);
}

void AssetBundleManager::Refresh() {
  // VerifyAssetLink may have emptied linkUrl, so the address comes from the gateway's copy. It
  // stays set, and a later Initialize fetches as well.
  linkUrl = gatewayUrl;
  Initialize();
}

// What cannot be read is not kept, or it would break every later start.
Task AssetBundleManager::RequestLinks(std::string url, std::string version) {
  const auto page = engine::httpGet(freshly(url));
  co_await page->finished();
  // A failed transfer and an unreadable page both leave links null and lead to the question below.
  const auto links = page->error().empty() ? ResourceLink::parse(page->body()) : nullptr;
  if (links) {
    Debug::Log("Request success");
    // The page is saved as text, since the next start parses it again; the version beside it is
    // what VerifyAssetLink compares.
    _linkData = make<AssetLinkData>({version, page->body()});
    SaveDataManager::instance()->AssetLinkSave(_linkData);
    takeLinks(links);
    co_return;
  }
  Debug::LogError("Request links error: ", page->error());
  const OwnedAction again{this, [this, url, version] { fetching = run(RequestLinks(url, version)); }};
  playerNotices::ask({Localize::Get("[TITLE001]"), Localize::Get("[MSG00005]"), again, true});
}

void AssetBundleManager::takeLinks(Ptr<ResourceLink> links) {
  // The list and _ready are set before anyone is told, so a callback can request bundles right
  // away.
  _allLinks = std::move(links);
  _ready = true;
  linked->Trigger();
  linkRequestedEvent(0);
}

LCB AssetBundleManager::ExecuteAfterLinkRequestSuccess() {
  LCB ready = LCB::make();
  linked->AddCB(ready, true);
  return ready;
}

const std::vector<ResourceLink::Link>& AssetBundleManager::GetLinks(const std::string& category) const {
  // Gives an unknown category, or the time before the first list, something to refer to. Other
  // results point into the current list, so do not keep them beyond the next takeLinks.
  static const std::vector<ResourceLink::Link> none;
  const ResourceLink::Group* group = _allLinks ? _allLinks->group(category) : nullptr;
  return group ? group->links : none;
}

const ResourceLink::Link* AssetBundleManager::find(const std::string& category,
                                                   const std::string& name) const {
  return _allLinks ? _allLinks->find(category, name) : nullptr;
}

bool AssetBundleManager::HasAssetBundle(const std::string& category, const std::string& name) const {
  return find(category, name) != nullptr;
}

bool AssetBundleManager::CheckAssetExist(const std::string& category, const std::string& name) const {
  const ResourceLink::Link* link = find(category, name);
  return link && engine::BundleCache::has(link->url, link->ver);
}

// --- requests ---

bool AssetBundleManager::RequestData::isDownloadOnly() const {
  return std::ranges::all_of(waiters, &Waiter::DownloadOnly);
}

// Looks at the list, the category, the link, the loaded bundles and, if asked to, the cache, and
// queues what is left. A missing list or category is answered at once, whatever the error policy
// says.
void AssetBundleManager::RequestAsset(const std::string& category, const std::string& asked,
                                      CompleteAction completeAction, BundleErrorHandleMethod errorHandleType,
                                      bool singleThread_CacheOnly, bool DownloadOnly) {
  const std::string name(engine::trim(asked));
  if (!_allLinks) {
    Debug::LogError("Resource Links is not downloaded !!!");
    return completeAction(category, name, RESULT_ASSET_LINK_XML_NOT_LOADED, nullptr);
  }
  if (!_allLinks->group(category)) {
    Debug::LogError("Cannot found Catergory(", category, ") in resource_links.xml");
    return completeAction(category, name, RESULT_ASSET_CATEGORY_NOT_FOUND, nullptr);
  }
  const ResourceLink::Link* link = find(category, name);
  if (!link) {
    Debug::LogError("Cannot found Link Name(", name, ") in Group(", category, ")");
    if (errorHandleType == BundleErrorHandleMethod::NO_RETRY)
      return completeAction(category, name, RESULT_ASSET_LINK_NOT_FOUND, nullptr);
    // No answer is given yet. The whole request starts over later with the policy that the handler
    // passes in, so the link is looked up in the list of that time.
    return BundleErrorHandle::retryLater(errorHandleType, keyOf(category, name),
                                         std::to_string(RESULT_ASSET_LINK_NOT_FOUND),
                                         [=](BundleErrorHandleMethod policy) {
                                           Instance()->RequestAsset(category, name, completeAction, policy,
                                                                    singleThread_CacheOnly, DownloadOnly);
                                         });
  }

  const std::string key = keyOf(category, name);
  const RequestData single{key, category, name, {{completeAction, DownloadOnly}}};
  if (const LoadedAsset* held = loaded(key, link->ver))
    return complete(single, RESULT_SUCCESS, held->version, held->asset);
  // A queued request is checked against the cache too, but not before its turn comes.
  if (singleThread_CacheOnly)
    if (const auto bundle = engine::BundleCache::find(link->url, link->ver))
      return complete(single, RESULT_SUCCESS, link->ver, bundle);
  // A key that already waits gets one more waiter, so one download answers them all. Requests that
  // have moved to _downloads are not joined; the later one is looked up again when it is at the
  // head.
  if (RequestData* waiting = _tasks.find(key))
    waiting->waiters.push_back(single.waiters.front());
  else
    _tasks.set(key, single);
}

const AssetBundleManager::LoadedAsset* AssetBundleManager::loaded(const std::string& assetKey,
                                                                  int32_t version) const {
  const auto held = _loadedAssets.find(assetKey);
  // A held version 5 serves a request for 4 or 5, but not one for 6.
  return held != _loadedAssets.end() && held->second.version >= version ? &held->second : nullptr;
}

// Only who is handed the bundle holds it.
void AssetBundleManager::complete(const RequestData& request, int32_t result, int32_t version,
                                  const engine::BundlePtr& given) {
  const engine::BundlePtr bundle = given;  // a callback may let the loaded one go
  const auto holders = std::ranges::count(request.waiters, false, &RequestData::Waiter::DownloadOnly);
  if (bundle && holders > 0) {
    LoadedAsset& held = _loadedAssets[request.assetKey];
    // Counted before the callbacks run, so one of them may call UnloadAsset at once. With one
    // holder so far and three waiters, of which one is DownloadOnly, the count becomes 3. Holders
    // of an older version stay in the count when a newer one takes its place.
    held = {version, bundle, held.refCount + static_cast<int32_t>(holders)};
  }
  for (const auto& [action, DownloadOnly] : request.waiters)
    engine::guarded("the taker of " + request.assetKey,
                    [&] { action(request.category, request.name, result, DownloadOnly ? nullptr : bundle); });
}

void AssetBundleManager::UnloadAsset(const std::string& category, const std::string& name) {
  const auto held = _loadedAssets.find(keyOf(category, name));
  // The entry goes with its last holder: a count of 2 drops to 1 and stays, 1 drops to 0 and is
  // erased. A key that is not held is ignored.
  if (held != _loadedAssets.end() && --held->second.refCount < 1) _loadedAssets.erase(held);
}

int32_t AssetBundleManager::uses(const std::string& category, const std::string& name) const {
  const auto held = _loadedAssets.find(keyOf(category, name));
  return held == _loadedAssets.end() ? 0 : held->second.refCount;
}

// --- the queue ---

void AssetBundleManager::onStep() {
  // The flag allows one run at a time. _downloads is looked at as well, because a failed run
  // leaves its requests there while _tasks may be empty.
  if (_isDownloading || (_tasks.empty() && _downloads.empty())) return;
  _isDownloading = true;
  run(StartDownload());
}

Task AssetBundleManager::StartDownload() {
  DownloadedCntFromLastUpdate = 0;
  // New requests line up behind what a failed run has left. _tasks is emptied first, so what
  // callbacks ask for during this run gathers for the next.
  for (const auto& [key, request] : std::exchange(_tasks, {})) _downloads.push_back(request);
  engine::FrameShare share;
  while (!_downloads.empty()) {
    while (share.isSpent()) co_await engine::nextFrame();
    if (serveHead()) continue;
    const std::string name = _downloads.front().name;
    // The link exists, as serveHead has just found it and nothing was awaited since. It is copied
    // because the list may be replaced during the waits below.
    const ResourceLink::Link link = *find(_downloads.front().category, name);
    Debug::Log("request.url = ", link.url, " | request.ver = ", link.ver);
    if (_corruptedFile.erase(link.url) > 0)
      Debug::Log("AssetBundle Asset file conrupted reDownloading:", link.url);
    const auto transfer = engine::httpGet(freshly(link.url));
    co_await follow(transfer);
    // follow comes back with a finished transfer or one that stalled. A finished one with an error
    // goes on to take, which reports it.
    if (!transfer->isDone()) {
      Debug::LogError("AssetBundle Asset Time Out:", link.url);
      if (!transfer->body().empty()) _corruptedFile.insert(link.url);
      co_return ask("T");
    }
    const auto arrived = take(link, transfer);
    const auto isTaken = [arrived] { return arrived->isTaken; };
    co_await engine::until(isTaken);
    // The bundle decides, not the error text: if opening worked and keeping failed, it is still
    // handed out.
    if (!arrived->bundle) co_return ask(" " + name + " err: " + arrived->error);
    ++DownloadedCntFromLastUpdate;
    finishHead(RESULT_SUCCESS, link.ver, arrived->bundle);
  }
  loadProgress::report(loadProgress::assetBundles, loadProgress::finished, true);
  _isDownloading = false;
}

// Until it has ended, or nothing has come for too long. Not every server says how much there is, so bytes
// count.
Task AssetBundleManager::follow(engine::TransferHandle transfer) {
  const engine::Clock& clock = engine::Engine::get().clock;
  double lastMove = clock.realTime();
  size_t received = 0;
  while (!transfer->isDone() && clock.realTime() - lastMove <= ASSETBUNDLE_DL_TIMEOUT) {
    const auto done = static_cast<float>(DownloadedCntFromLastUpdate);
    const auto left = static_cast<float>(_downloads.size());
    // The head is still in the queue, so the divisor is at least 1. With 2 done, 3 left and the
    // head half loaded this gives 2.5 / 5 = 0.5. Requests answered without the net leave the queue
    // uncounted, so the total shrinks with them.
    loadProgress::report(loadProgress::assetBundles, (done + transfer->progress()) / (done + left), true);
    co_await engine::nextFrame();
    // The time limit runs from the last growth of the body, so a slow download goes on as long as
    // bytes keep coming.
    if (transfer->body().size() == received) continue;
    received = transfer->body().size();
    lastMove = clock.realTime();
  }
}

// Whether the first of the queue could be answered without the net. Its link is looked up anew: a later list
// may name another address, or none.
bool AssetBundleManager::serveHead() {
  // finishHead moves this request out of the queue, so head must not be used after it.
  const RequestData& head = _downloads.front();
  const ResourceLink::Link* link = find(head.category, head.name);
  if (!link) {
    finishHead(RESULT_ASSET_LINK_NOT_FOUND);
  } else if (head.isDownloadOnly() && engine::BundleCache::has(link->url, link->ver)) {
    // Nobody here wants the bundle itself, so it is not opened, and complete records no holder.
    finishHead(RESULT_SUCCESS);
  } else if (const LoadedAsset* held = loaded(head.assetKey, link->ver)) {
    finishHead(RESULT_SUCCESS, held->version, held->asset);
  } else {
    const auto bundle = engine::BundleCache::find(link->url, link->ver);
    if (!bundle) return false;
    finishHead(RESULT_SUCCESS, link->ver, bundle);
  }
  return true;
}

// A callback may ask for the next bundle, so the request leaves the queue first.
void AssetBundleManager::finishHead(int32_t result, int32_t version, const engine::BundlePtr& bundle) {
  const RequestData request = std::move(_downloads.front());
  _downloads.pop_front();
  complete(request, result, version, bundle);
}

// Nothing is downloaded until the player answers.
void AssetBundleManager::ask(const std::string& error) {
  isAsking = true;
  playerNotices::ask({Localize::Get("[NETWORK_ERR00001]"),
                      Localize::Get("[NETWORK_ERR00002]", error),
                      {this, &AssetBundleManager::reDownload}});
}

void AssetBundleManager::reDownload() {
  // Clearing the flag lets onStep start a new run with the failed request at its head. Without an
  // open question the call changes nothing, or it would start a second run beside a working one.
  if (std::exchange(isAsking, false)) _isDownloading = false;
}
