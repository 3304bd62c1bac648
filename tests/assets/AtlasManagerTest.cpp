/*
 * Offers an atlas under each name that a scene lists and checks that each one takes the place of a
 * different atlas of the client.
 */
#include "assets/AtlasManager.h"
#include "tests/ui/fixture.h"

#include <set>

using AtlasManagerTest = UiTest;

// Two names for one atlas of the client would take each other's pictures away.
TEST_F(AtlasManagerTest, WhatTheServerOffersForASceneHasPlacesOfItsOwn) {
  auto scenes = AtlasManager::SceneNeedUIAtlas;
  // The map is a copy, so adding the title's list under 0 leaves the manager's own unchanged.
  scenes[0] = AtlasManager::TitleNeedAtlas;
  for (const auto& [scene, names] : scenes) {
    std::set<engine::AtlasPtr> replaced;
    for (const std::string& name : names)
      AtlasManager::Instance()
          ->linkAtlas(name, engine::Atlas::make(nullptr, {{name, {}}}), false)
          ->SetCB_End([&](engine::AtlasPtr own) { replaced.insert(own); }, true);
    // Names that share an atlas fall together in the set and make it smaller than the list.
    EXPECT_EQ(replaced.size(), names.size()) << scene;
    EXPECT_FALSE(replaced.contains(nullptr)) << scene;
  }
  EXPECT_TRUE(engine::Atlas::load("common")->piece("CommonUIR")) << "as widgets name it";
}
