#include "data/store/DataManager.h"

// clang-format off
#include "engine/fields/defineRecords.h"  // makes the table of the record in the next header
#include "data/persist/LocalUserData.h"
// clang-format on

void LocalUserData::Set(const Ptr<LocalUserData>& src) {
  if (src) *this = *src;
}

void LocalUserData::SetBGMVolume(float value) {
  bgmVolume = value;
  DataManager::instance()->SaveLocalData();
}

void LocalUserData::SetSEVolume(float value) {
  seVolume = value;
  DataManager::instance()->SaveLocalData();
}

void LocalUserData::SetCVVolume(float value) {
  cvVolume = value;
  DataManager::instance()->SaveLocalData();
}
