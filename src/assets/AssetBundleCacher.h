// What screens have loaded out of bundles, shared by all of them: pictures, templates, atlases, sounds.
//
//   const auto& cache = AssetBundleCacher::Instance();
//   cache->PrepareResource<engine::TexturePtr>("roboticon", id, [](engine::TexturePtr icon) { ... });
//
// Whoever asks gives a tag that holds the resource: the empty one for ordinary screens. It is let go when no
// tag and no lock holds it any more. Each request is answered once, with null when nothing could be had; some
// categories have a stand-in for what is missing.
#pragma once

#include "assets/fetchAsset.h"
#include "core/async/Singleton.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <variant>
#include <vector>

class AssetBundleCacher : public Singleton<AssetBundleCacher> {
 public:
  // Without a callback it is only loaded. With `singleThread`, one that the device has already is there
  // before the call returns.
  template <class T>
  void PrepareResource(const std::string& category, const std::string& resourceName,
                       std::function<void(T)> callback, const std::string& tag = "",
                       BundleErrorHandleMethod policy = BundleErrorHandleMethod::NO_RETRY,
                       bool singleThread = false);
  template <class T>
  LCB PrepareResource(const std::string& category, const std::string& resourceName,
                      const std::string& tag = "",
                      BundleErrorHandleMethod policy = BundleErrorHandleMethod::NO_RETRY);
  template <class T>
  Task PrepareResource_co(std::string category, std::string resourceName, std::string tag = "");

  template <class T>
  T GetResouce(const std::string& category, const std::string& resourceName, const std::string& tag = "");
  bool IsResouceCached(const std::string& category, const std::string& resourceName,
                       const std::string& tag = "") const;  // with a tag: whether that holds it

  // Each takes the tag off, then lets go what nothing in the category holds.
  void Reset(const std::string& category, const std::string& tag);
  void UnLoadCache(const std::string& category, const std::string& name, const std::string& tag);
  void RemoveUnusedCache(const std::string& category);
  void Reset();  // lets go everything, whoever holds it

  // A lock names a resource that must stay, as long as it does so.
  using Lock = std::shared_ptr<const std::function<const void*()>>;
  void addLock(Lock lock) { lockObject.push_back(std::move(lock)); }
  void removeLock(const Lock& lock) { std::erase(lockObject, lock); }

  bool CheckCachedStat = false;  // a developer's switch: the next frame logs what there is
  void onStep() override;

 private:
  using Resource = std::variant<std::monostate, engine::TexturePtr, engine::AudioClipHandle, engine::AtlasPtr,
                                TemplatePtr>;
  using Taken = std::function<void(const Resource&)>;
  struct ResKey {
    std::string cat, ID, Tag;
  };
  // What depends on the kind of resource that is asked for.
  struct Kind {
    void (*fetch)(const std::string& category, const std::string& name, BundleErrorHandleMethod policy,
                  bool singleThread, std::function<void(Resource, int32_t)> taken);
    Resource (*loadShipped)(const std::string& path);
  };
  struct ResValue {
    Resource obj;
    std::set<std::string> useMap;  // the tags that hold it
  };
  struct Waiter {
    std::string tag;
    Taken completeCB;
  };

  template <class T>
  static const Kind kindOf;
  template <class T>
  static T as(const Resource& resource) {
    const T* held = std::get_if<T>(&resource);
    return held ? *held : nullptr;
  }

  void Sub_PrepareResource(const ResKey& key, Taken callback, BundleErrorHandleMethod policy,
                           bool singleThread, const Kind& kind);
  void load(const ResKey& key, Taken callback, BundleErrorHandleMethod policy, bool singleThread,
            const Kind& kind);
  void onMissing(const ResKey& key, Taken callback, BundleErrorHandleMethod policy, const Kind& kind);
  void finish(const ResKey& key, Resource resource);
  ResValue* find(const std::string& category, const std::string& name);
  bool isHeld(const ResValue& value) const;

  std::map<std::string, std::map<std::string, ResValue>> resourceMap;  // by category and name
  std::map<std::pair<std::string, std::string>, std::vector<Waiter>> requestList;
  std::vector<Lock> lockObject;
};

template <class T>
inline const AssetBundleCacher::Kind AssetBundleCacher::kindOf = {
    [](const std::string& category, const std::string& name, BundleErrorHandleMethod policy,
       bool singleThread, std::function<void(Resource, int32_t)> taken) {
      fetchAsset<T>(category, name, policy, singleThread, [taken = std::move(taken)](T asset, int32_t error) {
        taken(asset ? Resource(std::move(asset)) : Resource(), error);
      });
    },
    [](const std::string& path) {
      T asset = loadShipped<T>(path);
      return asset ? Resource(std::move(asset)) : Resource();
    }};

template <class T>
void AssetBundleCacher::PrepareResource(const std::string& category, const std::string& resourceName,
                                        std::function<void(T)> callback, const std::string& tag,
                                        BundleErrorHandleMethod policy, bool singleThread) {
  Taken taken;
  if (callback) taken = [callback = std::move(callback)](const Resource& found) { callback(as<T>(found)); };
  Sub_PrepareResource({category, resourceName, tag}, std::move(taken), policy, singleThread, kindOf<T>);
}

template <class T>
LCB AssetBundleCacher::PrepareResource(const std::string& category, const std::string& resourceName,
                                       const std::string& tag, BundleErrorHandleMethod policy) {
  LCB prepared = LCB::make();
  PrepareResource<T>(
      category, resourceName, [prepared](T resource) { prepared->Trigger(std::move(resource)); }, tag,
      policy);
  return prepared;
}

template <class T>
Task AssetBundleCacher::PrepareResource_co(std::string category, std::string resourceName, std::string tag) {
  const auto isDone = std::make_shared<bool>(false);
  const std::function<void(T)> done = [isDone](T) { *isDone = true; };
  PrepareResource<T>(category, resourceName, done, tag);
  while (!*isDone) co_await engine::endOfFrame();
}

template <class T>
T AssetBundleCacher::GetResouce(const std::string& category, const std::string& resourceName,
                                const std::string& tag) {
  ResValue* value = find(category, resourceName);
  if (!value) return nullptr;
  value->useMap.insert(tag);
  return as<T>(value->obj);
}
