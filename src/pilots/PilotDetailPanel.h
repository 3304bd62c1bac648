// A pilot of the collection: what he is like from the start, his skills, his story and his portrait.
//
//   screens::open("PilotDetailPanel", *host, row);
#pragma once

#include "engine/ui/Label.h"
#include "ui/panels/BaseUIPanel.h"

class PortraitView;
namespace engine {
class Button;
class Grid;
class Sprite;
}  // namespace engine
struct PilotDSData;

class PilotDetailPanel : public BaseUIPanel<PilotDetailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Collection/Pilot Detail Panel";
  using Label = Ref<engine::Label>;

  Ref<engine::Button> BackButton, ChangModeButton, CVButton;
  Label nameLabel, standLabel, sexLabel, speciesLabel, cvLabel, artistLabel, meleeLabel, shootLabel,
      luckLabel;
  Label apLabel, defLabel, dexLabel, costLabel, DescriptionLabel;
  Label standCaption, sexCaption, speciesCaption, cvCaption, artistCaption, meleeCaption, shootCaption;
  Label luckCaption, apCaption, defCaption, dexCaption, SkillCaption, CostCaption;
  Maybe<engine::Label> TitleCaption, RankCaption;
  Ref<engine::Sprite> rankSprite;
  Ref<engine::Grid> gridObject;       // of the skills
  Ref<Object> detailPart, storyPart;  // one of them is seen
  Ref<PortraitView> portrait;

  static Ref<PilotDetailPanel> Create(Object& parent, const Ptr<PilotDSData>& lt);

  void onFirstActive() override;
  void onDestroyed() override;
  void noretActionDo() override;

 private:
  void show() const;
  void showSkills() const;
  void changeMode();

  Ptr<PilotDSData> pilotData;
};
