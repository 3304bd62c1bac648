// Keeps the list of resource bundles, one for each device whichever server was chosen.
#pragma once

#include "core/Common.h"
#include "data/persist/AssetLinkData.h"
#include "data/persist/GenralSaveworkAdpter.h"

class AssetLinkSaveWork : public GenralSaveworkAdpter<AssetLinkData> {
 public:
  AssetLinkSaveWork() : GenralSaveworkAdpter(Common::GetSaveDataPath("assetLinkN.dat")) {}
};
