// A stronghold from near: how its points stand, and what the player can do there.
//
// Its first page offers the commands. Deploy, move and attack lead to the teams that can be sent, info to the
// players who stay there. A tap beside all this leads back, and from the first page out.
#pragma once

#include "core/async/OnePerScene.h"

#include <array>
#include <functional>
#include <vector>

namespace engine {
class Button;
class Label;
class ProgressBar;
class Sprite;
class TweenAlpha;
class TweenPosition;
class TweenScale;
class Tweener;
}  // namespace engine
class BFStronghold;
class BFStrongholdPlayerList;
class BFTeamControlButton;
struct BFStrongholdInfo;

class BFStrongholdControlPanel : public OnePerScene<BFStrongholdControlPanel> {
 public:
  using OnStrongholdControlHide = std::function<void()>;
  enum class state { none, team_deploy, team_move, team_attack, stronghold_info };  // the page

  // The stronghold.
  Ref<engine::Label> labelArea, labelLandform;
  Ref<engine::ProgressBar> sliderPoint;  // PKU's share
  Ref<engine::Sprite> spriteBarTop, spriteBarBottom, spriteTopGlow, spriteBottomGlow;
  Ref<Object> setRedBallGlow, setBlueBallGlow;  // the points have moved towards PKU or USH
  // Its pages.
  Ref<Object> setControl, setHeader, setTeam, setInfo;
  Ref<engine::Button> buttonDeploy, buttonMove, buttonAttack, buttonInfo, buttonBG;
  Ref<Object> setDeploy, setMove, setAttack;  // the headers of the teams' pages
  Ref<engine::Sprite> spriteHeaderDeploy, spriteHeaderMove, spriteHeaderAttack;
  std::vector<Ref<BFTeamControlButton>> teamButtons;
  Ref<BFStrongholdPlayerList> listRed, listBlue;
  Ref<engine::TweenAlpha> alphaTweener, teamTweener;
  Ref<engine::TweenScale> controlTweener, headerTweener;
  Ref<engine::TweenPosition> leftTweener, rightTweener;

  bool isShow = false;  // also while it closes

  void Show(bool preview, const Ref<BFStronghold>& sh,
            OnStrongholdControlHide cb);  // when the player closes it
  void Hide();                            // nobody is called back

  void onCreated() override;

 private:
  struct Command {
    state page;
    Ref<engine::Button> button;
    Ref<Object> header;
    const char *question, *nobody;  // on the header: which team, or that none can
  };
  std::array<Command, 3> commands() const;  // those that send teams

  void Setup(bool preview);
  void paint() const;
  void allowCommands();
  void UpdateBarDisplay(int32_t pkuPoint);
  void showGlow(bool red, bool blue) const;
  Task HideGlow();

  void ChangeState(state nextState);
  void OnBackgroundClick();
  void OnFadeFinished();
  void OnControlTweenFinished();
  void OnHeaderTweenFinished();
  void OnTeamTweenFinished();
  void OnLeftListTweenFinished();
  void backToCommands(const Ref<Object>& page) const;

  const BFStrongholdInfo* info() const;  // null when the stronghold has no record
  void showTeams() const;
  void ask() const;
  bool canBeSent(int32_t slot) const;
  void OnTeamControlButtonClick(int32_t tIndex);
  void showResidents() const;

  OnStrongholdControlHide callback;
  Ref<BFStronghold> linkedSH;  // null when closed
  state curState = state::none;
  bool isSwitching = false;
  int32_t lastPKUPoint = 0;  // when it was opened
  engine::Running hiding;    // of the glow
};
