// Plays a feeding: those who are fed vanish into the pilot, he answers, and the result is stamped on. A tap
// goes on to the stamp.
//
// The workshop's animator runs the clip, whose calls come back here through it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"

struct PilotDSData;
struct ResponseEnhancePilot;

class UpgradeEffect : public Component {
 public:
  std::vector<Ref<engine::Picture>> PilotIcon;  // those who are fed
  std::vector<Ref<engine::Sprite>> PilotBG;
  Ref<engine::Picture> targetTexture, targetIcon;  // all of him, and his face in its frame
  Ref<engine::Sprite> targetBG;
  Ref<Object> targetInfo;
  Ref<engine::Label> targetLV, targetEXP;
  Ref<engine::Sprite> targetRank;
  Maybe<engine::ProgressBar> EXPBar;
  std::vector<Ref<engine::Picture>> resultTexture;  // the stamp, and its glow
  Ref<Object> success_particle, gread_particle;     // of a usual and of a great result
  Ref<Object> effectParticle;
  Ref<engine::Button> buttonStep;  // the whole screen

  void perpare(Ptr<ResponseEnhancePilot> reply);
  void playPilotVoice() const;
  void endAni();

  void onFirstActive() override;

 private:
  Task start(Ptr<PilotDSData> row);
  void showTarget(const PilotDSData& row) const;
  void showFed() const;
  void setEffect();
  void onStepClick();

  Ptr<ResponseEnhancePilot> m_REP;
  std::string VoiceID;
  bool canClick = true;  // it has ended
};
