// The load of one sound. A missing link is dealt with here, so that the player reads which sound it is.
#pragma once

#include "assets/AssetRequest.h"

class AudioRequest : public AssetRequest<engine::AudioClipHandle> {
 public:
  static Ref<AudioRequest> Create(Object& parent, const std::string& c, const std::string& id,
                                  BundleErrorHandleMethod BEH) {
    return make<AudioRequest>("AudioRequest - " + id, parent, c, id, BEH);
  }
  void Setup(BundleErrorHandleMethod BEH);
  const engine::AudioClipHandle& audioClip() const { return asset; }
};
