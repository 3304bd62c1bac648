// Loads one model of a part or weapon and makes it, without holding up a frame.
//
//   const auto creator = ModelCreator::Create(object(), "weapon", "line_saber");
//   while (!creator->IsDone()) co_await nextFrame();
//   if (creator->returnCode() == 0) show(creator->model());
//   creator->Terminate();
//
// Models once loaded come from a cache that lasts for the whole run. A creator that goes before it is
// terminated takes its model along.
#pragma once

#include "core/prelude.h"
#include "engine/bundles/Bundle.h"

#include <string>
#include <vector>

class ModelCreator : public Component {
 public:
  static Ref<ModelCreator> Create(Object& parent, const std::string& gID, const std::string& mID);
  bool IsDone() const { return isReady || error != 0; }
  int32_t returnCode() const { return error; }     // of Common
  const Ref<Object>& model() const { return go; }  // whoever takes it keeps it
  void Terminate();

  static void ClearCache() { cacheList.clear(); }

  void onDestroyed() override;

 protected:
  void Setup(const std::string& gID, const std::string& mID);
  virtual Task StartCreation(engine::BundlePtr bundle);  // once it is there
  const std::string& asset() const { return assetID; }
  void finish(Ref<Object> made);
  void fail(int32_t code) { error = code; }

 private:
  struct ModelCache {
    std::string gID, mID, path;
    engine::BundlePtr bundle;  // null for one that the client ships
  };
  void OnAssetReady(int32_t result, const engine::BundlePtr& bundle);
  Task makeNew(engine::BundlePtr bundle);  // its pictures first
  void make(const ModelCache& from);
  void giveBack();
  std::string path() const;

  static inline std::vector<ModelCache> cacheList;
  std::string category, assetID;
  bool isReady = false, holdsBundle = false;
  int32_t error = 0;
  Ref<Object> go;
};
