// The title: where every run starts, and where a logout leads. The player chooses a server and taps to log
// in.
#pragma once

#include "core/async/OnePerScene.h"
#include "core/containers/Pair.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/PopupList.h"

#include <vector>

class CommonDropDownPanel;
class EventBannerTexture;
class TweenSqueen;

class TitleScene : public OnePerScene<TitleScene> {
 public:
  using Server = Pair<std::string, int32_t>;  // name and id

  Ref<engine::Button> buttonTouch, buttonSystem, buttonChangeAcc;
  Ref<engine::PopupList> popupListServerList;  // keeps the choice; the player sees the button below
  Ref<engine::Label> versionLabel, warningLabel;
  Ref<engine::Button> popupListServerList2;
  Ref<engine::Label> userIdLabel;
  Ref<EventBannerTexture> titleBG;  // of an event, over the usual one

  // From the gateway: each server, then the choice of the first one.
  void AddServerRecord(int32_t serverID, const std::string& serverName);
  void FinishAddServerRecord();

  void OnTouchClickFunc();  // logs in

  void onFirstActive() override;

 private:
  const Ref<TweenSqueen>& loadingCover();
  void showLogos();
  void showUser();
  void listServers();
  void changeTitleBG();
  void OnTouchClick();
  void OnSystemClick();
  void OnChangeAccClick();
  void onPopUp();
  void OnServerChange();
  void OnPopUpListChange(const Server& data);

  std::vector<Server> serverLists;
  Ref<TweenSqueen> _loadingCover;
  Ref<CommonDropDownPanel> CDDP;
};
