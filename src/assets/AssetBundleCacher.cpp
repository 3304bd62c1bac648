/*
 * Answers requests for resources from a cache, loading each one once however many ask meanwhile.
 * Sub_PrepareResource joins a load under way, hands out what is cached, starts a load, or turns to
 * onMissing for what no bundle has. When a load ends, finish stores the result under the tags of
 * all who waited and then calls them back. An entry stays while a tag in its useMap or a lock
 * holds it; taking a tag off sweeps the whole category.
 */
#include "assets/AssetBundleCacher.h"

#include "assets/BundleErrorHandle.h"
#include "core/Common.h"
#include "core/Debug.h"

#include <algorithm>

COMPONENT(AssetBundleCacher)

using Bundles = AssetBundleManager;

namespace {

// What the client ships of a category that no bundle has.
const std::map<std::string, std::string> CatLocalFilePathDict = {{"", ""}};

// What is shown in place of something missing.
const std::map<std::string, std::string> CatNotFoundDefID = {
    {Bundles::ASSET_CATEGORY_ROBOT_ICON, "r0000"},
    {Bundles::ASSET_CATEGORY_WEAPON_ICON, "weapon00"},
    {Bundles::ASSET_CATEGORY_PILOT_ICON, "000_unknow_icon"},
    {Bundles::ASSET_CATEGORY_ITEM_ICON, "I000"},
};

void ErrorHandle(const std::string& message, int32_t code) {
  Debug::LogError(message, "|Load resource Error: = ", code);
}

}  // namespace

// --- loading ---

void AssetBundleCacher::Sub_PrepareResource(const ResKey& key, Taken callback, BundleErrorHandleMethod policy,
                                            bool singleThread, const Kind& kind) {
  // Category and name alone identify a load, so requests with different tags share it. This has to
  // be asked before the cache and the bundles, or a second fetch would start.
  if (const auto pending = requestList.find({key.cat, key.ID}); pending != requestList.end()) {
    pending->second.push_back({key.Tag, std::move(callback)});
  } else if (ResValue* known = find(key.cat, key.ID)) {
    // Only loading was wanted, and that is done; the tag is not added in this case.
    if (!callback) return;
    known->useMap.insert(key.Tag);
    callback(Resource(known->obj));  // a copy: the callback may let it go
  } else if (Bundles::Instance()->HasAssetBundle(key.cat, key.ID)) {
    load(key, std::move(callback), policy, singleThread, kind);
  } else {
    onMissing(key, std::move(callback), policy, kind);
  }
}

void AssetBundleCacher::load(const ResKey& key, Taken callback, BundleErrorHandleMethod policy,
                             bool singleThread, const Kind& kind) {
  // Entered before the fetch, which may answer before it returns: finish would otherwise find no
  // one waiting, and the entry added afterwards would never be answered.
  requestList[{key.cat, key.ID}].push_back({key.Tag, std::move(callback)});
  kind.fetch(key.cat, key.ID, policy, singleThread,
             [self = Ref<AssetBundleCacher>(this), key](Resource found, int32_t error) {
               if (error != Common::ERROR_NONE) ErrorHandle(key.cat + "|" + key.ID, error);
               // The cacher may be gone by the time the answer comes.
               if (self) self->finish(key, std::move(found));
             });
}

// A failed load is forgotten, so that the next request tries again.
void AssetBundleCacher::finish(const ResKey& key, Resource resource) {
  // Taken out of the list before the callbacks run, so one that asks for the same name again
  // cannot grow the vector being walked through.
  const auto pending = requestList.extract({key.cat, key.ID});
  if (!pending) return;
  ResValue* stored = nullptr;
  // Index 0 is the empty alternative: nothing came, so nothing is stored and those waiting get
  // null.
  if (resource.index() != 0) {
    stored = &resourceMap[key.cat].try_emplace(key.ID, ResValue{resource, {}}).first->second;
    // All tags go in before the first callback. If that one unloads its own tag, the entry still
    // stays for the others.
    for (const Waiter& waiter : pending.mapped()) stored->useMap.insert(waiter.tag);
    // An entry that was there already is kept by try_emplace, so everyone gets the stored object.
    // It is copied, because a callback may remove the entry.
    resource = stored->obj;
  }
  for (const Waiter& waiter : pending.mapped())
    if (waiter.completeCB) engine::guarded("the taker of " + key.ID, [&] { waiter.completeCB(resource); });
}

void AssetBundleCacher::onMissing(const ResKey& key, Taken callback, BundleErrorHandleMethod policy,
                                  const Kind& kind) {
  if (const auto folder = CatLocalFilePathDict.find(key.cat); folder != CatLocalFilePathDict.end())
    if (const Resource shipped = kind.loadShipped(folder->second + key.ID); shipped.index() != 0) {
      resourceMap[key.cat][key.ID] = {shipped, {key.Tag}};
      if (callback) callback(shipped);
      return;
    }
  ErrorHandle(key.cat + "|" + key.ID, Common::ERROR_ASSET_NOT_FOUND);
  const auto standIn = CatNotFoundDefID.find(key.cat);
  // A missing robot icon "r0042" becomes a request for "r0000", cached under that name only. If
  // "r0000" itself is missing, the comparison of names stops the call from repeating itself
  // endlessly.
  if (standIn != CatNotFoundDefID.end() && standIn->second != key.ID)
    return Sub_PrepareResource({key.cat, standIn->second, key.Tag}, std::move(callback), policy, false, kind);
  // The retry starts again at Sub_PrepareResource with the policy it is handed, so a resource
  // cached or listed in the meantime is found.
  if (policy == BundleErrorHandleMethod::RETRY_WITH_MSGBOX)
    return BundleErrorHandle::retryLater(
        policy, key.cat + "_" + key.ID,
        "RESULT_ASSET_LINK_NOT_FOUND:\n category:" + key.cat + "|Key:" + key.ID,
        [=, self = Ref<AssetBundleCacher>(this)](BundleErrorHandleMethod now) {
          if (self) self->Sub_PrepareResource(key, callback, now, false, kind);
        });
  if (callback) callback({});
}

// --- what there is ---

AssetBundleCacher::ResValue* AssetBundleCacher::find(const std::string& category, const std::string& name) {
  // Looks without operator[], so asking adds no empty tables. The pointer returned is valid until
  // the entry is erased.
  const auto table = resourceMap.find(category);
  if (table == resourceMap.end()) return nullptr;
  const auto value = table->second.find(name);
  return value == table->second.end() ? nullptr : &value->second;
}

bool AssetBundleCacher::IsResouceCached(const std::string& category, const std::string& resourceName,
                                        const std::string& tag) const {
  // find changes nothing; the cast only lets a const method use it.
  const ResValue* value = const_cast<AssetBundleCacher*>(this)->find(category, resourceName);
  return value && (tag.empty() || value->useMap.contains(tag));
}

void AssetBundleCacher::Reset(const std::string& category, const std::string& tag) {
  for (auto& [name, value] : resourceMap[category]) value.useMap.erase(tag);
  RemoveUnusedCache(category);
}

void AssetBundleCacher::UnLoadCache(const std::string& category, const std::string& name,
                                    const std::string& tag) {
  if (ResValue* value = find(category, name)) value->useMap.erase(tag);
  RemoveUnusedCache(category);
}

void AssetBundleCacher::RemoveUnusedCache(const std::string& category) {
  // Goes through the whole category, so entries that lost their last tag or lock earlier go as
  // well.
  std::erase_if(resourceMap[category], [this](const auto& entry) { return !isHeld(entry.second); });
}

bool AssetBundleCacher::isHeld(const ResValue& value) const {
  const void* resource = std::visit(
      []<class T>(const T& held) -> const void* {
        if constexpr (std::is_same_v<T, std::monostate>)
          return nullptr;
        else
          return held.get();
      },
      value.obj);
  // Each lock is called anew and compared by address, so it may name a different resource from one
  // sweep to the next. A released lock has no effect until the next sweep.
  return !value.useMap.empty() ||
         std::ranges::any_of(lockObject, [&](const Lock& lock) { return (*lock)() == resource; });
}

// Loads under way are not cancelled: requestList stays, and their results fill the cache again
// when they arrive.
void AssetBundleCacher::Reset() { resourceMap.clear(); }

void AssetBundleCacher::onStep() {
  // Reading the switch also resets it, so setting it once gives one report. The number after each
  // name is how many tags hold it; locks are not counted.
  if (!std::exchange(CheckCachedStat, false)) return;
  std::string usage;
  for (const auto& [category, table] : resourceMap) {
    usage += "{" + category + ":[";
    for (const auto& [name, value] : table)
      usage += "{" + name + ":" + std::to_string(value.useMap.size()) + "},";
    usage += "}\n";
  }
  Debug::LogWarning(usage);
}
