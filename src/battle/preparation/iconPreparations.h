// The pictures of robots and pilots that a battle shows. Those of pilots are kept by the pilot's id.
#pragma once

#include "battle/preparation/ImagePreparation.h"

class RobotIconPreparation : public ImagePreparation {
 public:
  RobotIconPreparation(const std::string& assetID, Cache& caches);
};

class PilotIconPreparation : public ImagePreparation {
 public:
  PilotIconPreparation(const std::string& pilotName, int32_t pilotID, Cache& caches);
};

class PilotImagePreparation : public ImagePreparation {
 public:
  PilotImagePreparation(const std::string& pilotName, int32_t pilotID, Cache& caches);
};
