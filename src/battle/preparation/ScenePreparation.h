// Brings up a scene beside the present one: from its bundle, or the client's own of that name.
#pragma once

#include "battle/preparation/AssetPreparation.h"

class ScenePreparation : public AssetPreparation {
 public:
  // A scene without an object of that name is broken.
  ScenePreparation(std::string groupID, std::string assetID, std::string rootName);

  static Task addScene(std::string name, engine::BundlePtr bundle);

  void Process(OnCompleted callback) override;
  Task StartPrepare(engine::BundlePtr bundle) override;

 protected:
  void refuse();                           // as broken
  virtual bool isReady() { return true; }  // asked in each frame

  Ref<Object> go;  // the root

 private:
  const std::string rootName;
  bool loadFromBundle = true;  // until it proves to have none
};
