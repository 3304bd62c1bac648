/*
 * Starts the load of a sound only once a bundle is listed for it. Otherwise it ends with an error
 * under NO_RETRY, or hands itself to BundleErrorHandle, which calls Setup again with the policy to
 * go on with.
 */
#include "assets/AudioRequest.h"

#include "assets/BundleErrorHandle.h"
#include "core/Common.h"

COMPONENT(AudioRequest)

void AudioRequest::Setup(BundleErrorHandleMethod BEH) {
  if (AssetBundleManager::Instance()->HasAssetBundle(category, assetID)) return AssetRequest::Setup(BEH);
  if (BEH == BundleErrorHandleMethod::NO_RETRY) return end(Common::ERROR_ASSET_LINK_NOT_FOUND);
  BundleErrorHandle::retryLater(BEH, category + "_" + assetID,
                                "RESULT_ASSET_LINK_NOT_FOUND:\n c:" + category + "|id:" + assetID,
                                [self = Ref<AudioRequest>(this)](BundleErrorHandleMethod policy) {
                                  if (self) self->Setup(policy);
                                });
}
