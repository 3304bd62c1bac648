// The assistant who stands on the home screen and beside some others. She moves, greets the player when he
// comes back, answers a tap, and speaks up when nothing has happened for long.
//
//   AdjutantPanel::Create(place, true)->setup(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0));
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "home/adjutant/TalkData.h"

class AVGMessageShow;
class HelpBonerig;

class AdjutantPanel : public Component {
 public:
  Ref<engine::Button> ButtonCV;   // over her
  Ref<engine::Picture> MenuChar;  // her picture, where there is no model
  Ref<Object> MenuMoveChar;       // holds the model
  Ref<Object> msgboxGo;           // the speech box
  Ref<AVGMessageShow> msgLabel;
  bool USEBONERIG = true;

  static Ref<AdjutantPanel> Create(Object& parent, bool showDialog);  // with her speech box, or without
  void setup(int32_t adID);
  void PlayShowCV();
  void PlayTalkData(const TalkData::Row& row, bool loop);
  void onCVClick();

  void onFirstActive() override;
  void onEnabled() override;
  void onDisabled() override;
  void onStep() override;

 private:
  void onModel(const Ref<Object>& model);
  void PlayNomalAnimation(bool addOnly);
  void speak();
  void fitScreen() const;

  std::vector<std::string> NormalAnimationName;
  Ref<Object> AdjutantObj;
  Ref<HelpBonerig> HelpBonerigObj;
  int32_t ADJID = 0;
  bool m_showDialog = false;
  bool owesGreeting = false;  // it was due while the model still loaded
  TalkData::Row lastTalkData;
};
