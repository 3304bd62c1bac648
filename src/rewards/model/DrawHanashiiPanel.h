// A new pilot introduces himself: his portrait, his name, and a line that is typed while he says it.
//
//   DrawHanashiiPanel::Create(*host)->setup(pilotID)->onAllFinish = [] { ... };
//
// The first tap completes the line, the next one ends the talk.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "ui/panels/BaseInsCreatable.h"
#include "ui/widgets/AVGMessageShow.h"

#include <functional>

struct PilotDSData;

class DrawHanashiiPanel : public BaseInsCreatable<DrawHanashiiPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Draw Hanashii Panel";

  engine::Vec3 defOffset{0, 0, 0};  // of the portrait, from where the pilot's row places it
  float cvAmpifly = 1;              // how much louder than others he speaks
  bool needLoading = false;         // a cover lies over the screen until his portrait is there
  Ref<engine::Picture> Face;
  Ref<engine::Label> nameLabel;
  Ref<AVGMessageShow> contentLabel;
  Ref<engine::Button> fullscreenBtn;

  std::function<void()> onAllFinish;  // the panel has gone by then

  Ref<DrawHanashiiPanel> setup(int64_t pilotID);
  static void HidePanel();  // and the pilot falls silent

  void onFirstActive() override;

 private:
  Task introduce(Ptr<PilotDSData> pilot);
  Task say(std::string voice);
  void onNextClick();
  void end();
};
