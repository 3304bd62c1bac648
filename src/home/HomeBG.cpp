#include "home/HomeBG.h"

#include "engine/core/Engine.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/UiRoot.h"
#include "engine/view/Screen.h"

#include <algorithm>

COMPONENT(HomeBG, Bgobj, blackMask, MissionMask, BGAni)

namespace {

constexpr float distance = 1348;
constexpr float scale = 1.430219f, chapterScale = 1.4125f;

}  // namespace

void HomeBG::onFirstActive() {
  const auto fit = [this] {
    const engine::Vec2 screen = engine::UiRoot::sizeAbove(object());
    const engine::Vec2 smallest(1136, 640);  // as chapters are
    const float larger = std::max({1.0f, screen.x / smallest.x, screen.y / smallest.y});
    const float factor = larger / scale;
    getBGOBJ().parent()->setLocalScale({factor, factor, 1});
    BGAni->setLocalScale(engine::Vec3(larger));  // what stands in the picture grows with it
  };
  fit();
  engine::module<engine::Screen>().resized.add(this, fit);
  changeBG("main_bg");
}

void HomeBG::changeBG(const std::string& textureName) {
  const float factor = textureName.find("chapterbg") != std::string::npos ? chapterScale : scale;
  const bool isWide = textureName == "Base";
  Object& picture = getBGOBJ();
  Bgobj->texture = engine::loadPicture("UI/BG/" + textureName);
  picture.setLocalScale({factor, factor, factor});
  picture.setLocalPosition({isWide ? -230 : 0, 0, distance});
  isWide ? Bgobj->resize(2560, 640) : Bgobj->resize(1150, 648);
  setAni(textureName);
}

void HomeBG::BGMove() { getBGOBJ().setLocalPosition({180, 0, distance}); }
