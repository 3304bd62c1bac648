// The load of one picture, past the cache.
#pragma once

#include "assets/AssetRequest.h"

// Leaves the loading to AssetRequest, whose Setup it offers to callers. Create names the object by
// category and id, and texture() reads what the base holds.
class ImageRequest : public AssetRequest<engine::TexturePtr> {
 public:
  static Ref<ImageRequest> Create(Object& parent, const std::string& c, const std::string& id,
                                  BundleErrorHandleMethod policy) {
    return make<ImageRequest>("ImageRequest - " + c + " - " + id, parent, c, id, policy);
  }
  using AssetRequest::Setup;
  const engine::TexturePtr& texture() const { return asset; }
};
