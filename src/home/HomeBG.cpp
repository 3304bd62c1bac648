/*
 * Shows one picture at a time behind the home screens and enlarges the hangar with its robot on
 * screens above 1136 by 640. The fit made at first activation and after each resize leaves its
 * sideways shift in aside, which changeBG uses again whenever the hangar returns; so fit has to
 * run before the first changeBG.
 */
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
constexpr engine::Vec2 hangar(1150, 648);
constexpr float robotsPlace = 232;  // to the left of its middle

}  // namespace

// The robot grows with its hangar. It would get behind the buttons on the left, so both make way as far as
// the picture reaches.
void HomeBG::onFirstActive() {
  const auto fit = [this] {
    const engine::Vec2 screen = engine::UiRoot::sizeAbove(object());
    const engine::Vec2 smallest(1136, 640);  // as chapters are
    const float larger = std::max({1.0f, screen.x / smallest.x, screen.y / smallest.y});
    const float factor = larger / scale;
    // On 1420 by 640 larger is 1.25: 58 is wanted, but the picture, now 1437.5 wide, has only 8.75
    // to spare on either side, so 8.75 it is. More would bare the edge.
    const float wanted = robotsPlace * (larger - 1), room = (hangar.x * larger - screen.x) / 2;
    // Divided by factor because the picture is placed in its parent's scaled units; BGAni gets the
    // product back.
    aside = std::clamp(wanted, 0.0f, std::max(0.0f, room)) / factor;
    getBGOBJ().parent()->setLocalScale({factor, factor, 1});
    BGAni->setLocalScale(engine::Vec3(larger));
    BGAni->setLocalPosition({aside * factor, 0, 0});
    if (isHangar) getBGOBJ().setLocalPosition({aside, 0, distance});
  };
  fit();
  engine::module<engine::Screen>().resized.add(this, fit);
  changeBG("main_bg");
  hangarPicture = Bgobj->texture;
}

void HomeBG::changeBG(const std::string& textureName) {
  const float factor = textureName.find("chapterbg") != std::string::npos ? chapterScale : scale;
  const bool isWide = textureName == "Base";
  isHangar = textureName == "main_bg";
  Object& picture = getBGOBJ();
  Bgobj->texture = engine::loadPicture(pathOf(textureName));
  picture.setLocalScale({factor, factor, factor});
  picture.setLocalPosition({isWide ? -230 : isHangar ? aside : 0, 0, distance});
  isWide ? Bgobj->resize(2560, 640) : Bgobj->resize(hangar.x, hangar.y);
  setAni(textureName);
}

void HomeBG::BGMove() { getBGOBJ().setLocalPosition({180, 0, distance}); }
