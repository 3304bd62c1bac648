/*
 * Shows one pilot of the collection from his master row alone, so there is no level or growth in
 * the figures. Create stores the row and calls show, which fills the page once, loads the portrait
 * and lets him speak; without a row the panel is removed instead. Afterwards changeMode just swaps
 * the detail part and the story part.
 */
#include "pilots/PilotDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "assets/VoiceDefine.h"
#include "assets/VoiceManager.h"
#include "core/edition.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "pilots/ButtonSkillIcon.h"
#include "pilots/PortraitView.h"
#include "pilots/pilotVoice.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"

COMPONENT(PilotDetailPanel, BackButton, ChangModeButton, CVButton, nameLabel, standLabel, sexLabel,
          speciesLabel, cvLabel, artistLabel, meleeLabel, shootLabel, luckLabel, apLabel, defLabel, dexLabel,
          costLabel, DescriptionLabel, standCaption, sexCaption, speciesCaption, cvCaption, artistCaption,
          meleeCaption, shootCaption, luckCaption, apCaption, defCaption, dexCaption, SkillCaption,
          CostCaption, TitleCaption, RankCaption, rankSprite, gridObject, detailPart, storyPart, portrait)
SCREEN(PilotDetailPanel, Ptr<PilotDSData>)

Ref<PilotDetailPanel> PilotDetailPanel::Create(Object& parent, const Ptr<PilotDSData>& lt) {
  // pilotData is set only once this has returned, so nothing that runs while the panel is being
  // made may read the row.
  const auto panel = BaseUIPanel::Create(parent);
  panel->pilotData = lt;
  if (lt)
    panel->show();
  else
    panel->removeThis();
  // A caller without a row still gets the panel back, though it has already been told to remove
  // itself.
  return panel;
}

void PilotDetailPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &PilotDetailPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(ChangModeButton)->clicked.add(this, &PilotDetailPanel::changeMode);
  // The row is read at the tap, not when the handler is added, so this line does not need it yet.
  CVButton->clicked.add(this, [this] { sayAnything(*pilotData); });
  HomeStatus::MenuEvent.add(this, &PilotDetailPanel::HidePanelM);
  if (Common::isPaidElsewhere()) portrait->faceTexture->object().setActive(false);
}

void PilotDetailPanel::onDestroyed() {
  // Stops what sounds on the voice layer, so that his speech does not go on after the page is
  // gone.
  SoundManager::StopSE(VoiceManager::VOICE_LAYER);
  ImageManager::Instance()->Reset_PilotImage();
}

void PilotDetailPanel::noretActionDo() { screens::show("ListShowItemPanel"); }

void PilotDetailPanel::show() const {
  const PilotDSData& row = *pilotData;
  // Pads the code to four digits to make a text key: a Sex of 1 gives "[PS0001]".
  const auto named = [](const char* pattern, int32_t code) {
    return Localize::Get(engine::formatText(pattern, code));
  };
  // Each line ties a caption and its text key to a label and its value. A new figure needs one
  // more line here, besides its two labels in the class and in COMPONENT.
  const struct {
    Label caption;
    const char* key;
    Label label;
    std::string value;
  } lines[] = {{standCaption, "[20242]", standLabel, named("[N{0:0000}]", row.Country)},
               {sexCaption, "[20243]", sexLabel, named("[PS{0:0000}]", row.Sex)},
               {speciesCaption, "[20244]", speciesLabel, named("[PR{0:0000}]", row.Race)},
               {cvCaption, "[20245]", cvLabel, row.CharacterVoice},
               {artistCaption, "[20246]", artistLabel, row.Illustrator},
               {meleeCaption, "[20247]", meleeLabel, std::to_string(row.Melee)},
               {shootCaption, "[20248]", shootLabel, std::to_string(row.Shoot)},
               {luckCaption, "[20249]", luckLabel, std::to_string(row.LUK)},
               {apCaption, "[20250]", apLabel, std::to_string(row.MP)},
               {defCaption, "[20251]", defLabel, std::to_string(row.CON)},
               {dexCaption, "[20252]", dexLabel, std::to_string(row.DEX)},
               {CostCaption, "[20254D]", costLabel, std::to_string(row.Cost)}};
  for (const auto& line : lines) {
    caption(line.caption, line.key);
    writeOn(line.label, line.value);
  }
  // These two captions are optional in the template, hence the test; the others are taken to be
  // there.
  if (TitleCaption) caption(TitleCaption, "[20254A]");
  if (RankCaption) caption(RankCaption, "[20254B]");
  caption(SkillCaption, "[20254C]");
  caption(ChangModeButton, "[20253]");
  caption(CVButton, "[20254]");
  writeOn(nameLabel, row.Name);
  writeOn(DescriptionLabel, row.Description);
  // Only the rank is named; the other marks keep their defaults.
  showPilotRow(row, {.rank = rankSprite});
  // The page starts with the story closed, which fits the mode button's text set above. The detail
  // part is not touched here, so the template must have it active.
  storyPart->setActive(false);
  showSkills();
  portrait->load(row);
  say(row, VoiceDefine::VOICE_SUFFIX_ILLUSTRATION);
}

void PilotDetailPanel::showSkills() const {
  const PilotDSData& row = *pilotData;
  // An ID of 0 is an empty slot. It makes no icon, so with 11, 0, 12 the grid gets two icons and
  // no gap. The grid is placed once, after the last of them.
  for (const int32_t skill : {row.Skill01ID, row.Skill02ID, row.Skill03ID, row.Skill04ID, row.Skill05ID})
    if (skill != 0) ButtonSkillIcon::Create(gridObject->object())->Setup(skill, 0, true, 0, "");
  gridObject->place();
}

void PilotDetailPanel::changeMode() {
  // The story part's own active flag is the only record of the mode. On the first tap it is off,
  // so the story opens, the details close and the button changes to "[20255]"; the next tap
  // reverses all three.
  const bool tells = !storyPart->isActiveSelf();
  storyPart->setActive(tells);
  detailPart->setActive(!tells);
  caption(ChangModeButton, tells ? "[20255]" : "[20253]");
}
