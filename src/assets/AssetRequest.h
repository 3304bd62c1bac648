// Takes one thing out of a bundle, on an object of its own below whoever asks.
//
// It is over once `isDone`, with the asset or with an error of Common. Whoever made it ends it with
// `Terminate` in both cases.
#pragma once

#include "assets/fetchAsset.h"

template <class Handle>
class AssetRequest : public Component {
 public:
  std::string category, assetID;
  int32_t error = 0;
  bool isDone = false;
  bool isReady = false;  // and the asset is there

  void Terminate() { object().destroy(); }

 protected:
  template <class Request>
  static Ref<Request> make(const std::string& name, Object& parent, const std::string& c,
                           const std::string& id, BundleErrorHandleMethod BEH) {
    const auto request = Object::make(name, &parent)->template add<Request>();
    request->category = c;
    request->assetID = id;
    request->Setup(BEH);
    return request;
  }

  void Setup(BundleErrorHandleMethod BEH) {
    fetchAsset<Handle>(category, assetID, BEH, false,
                       [self = Ref<AssetRequest>(this)](Handle taken, int32_t code) {
                         if (self) self->end(code, std::move(taken));
                       });
  }
  void end(int32_t code, Handle taken = nullptr) {
    error = code;
    asset = std::move(taken);
    isReady = asset != nullptr;
    isDone = true;
  }

  Handle asset;
};
