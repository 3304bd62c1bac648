// The map of the nation war: whose each zone is, and where is fought. From here the player reaches the zones
// at war, and through the bar at its side everything else.
#pragma once

#include "ui/panels/BaseUIPanel.h"

class OneLandMark;
class SimpleMessageBoxPanel;
namespace engine {
class Button;
}
struct WarLocalDS;

class NationalMapPanel : public BaseUIPanel<NationalMapPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/National Map Panel";

  Ref<engine::Button> BackButton;
  Ref<Object> hexMapOrg1, hexMapOrg2;  // places and sizes of the cells, see HexOutline
  Ref<Object> LineParent;              // of the outline
  Ref<Object> FullScreenMapPart;       // the land, which lies behind all screens
  Ref<Object> allPointAreas;           // a child for each zone
  Ref<Object> funcParent;              // of the function bar

  static void ShowPanel();
  static void HidePanel();    // at once
  static void RemovePanel();  // at once

  // From the first to the second, clockwise: from 0 to 360 degrees.
  static float AngleBetweenVector2(engine::Vec2 vec1, engine::Vec2 vec2);

  void UpdateMap();
  void updateMapLandMark();
  void hideAllEffect();
  void onAreaClick(const Ptr<WarLocalDS>& data);
  // The panel of the front zone, and over it that for booking a session.
  void bookSession();

  void OninitDo() override;
  void onDestroyed() override;
  void noretActionDo() override;

 private:
  void follow();
  void HexMapGeneration();
  void checkWarStatus();
  void leaveForChoice();

  std::vector<Ref<OneLandMark>> allLankMark;  // null where the war has no such zone
  Ref<SimpleMessageBoxPanel> box;             // which sends the player away
};
