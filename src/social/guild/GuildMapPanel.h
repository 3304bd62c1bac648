// A guild's base, as its members see it. The buildings stand on two pages, of which the front line can be
// visited during the nations' war. From here a member looks at buildings, donates, talks, and opens the pages
// of the guild itself, which drop down below its name.
#pragma once

#include "core/async/LinkCallBack.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "social/guild/BackStack.h"
#include "ui/panels/BaseInsCreatable.h"
#include "ui/widgets/TabManager.h"

class GuildEff;

class GuildMapPanel : public BaseInsCreatable<GuildMapPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/Guild Map Panel";
  enum GuildPage : int32_t { Normal, Front };

  Ref<Object> GuildDataPart;                            // drops down below the guild's name
  Ref<Object> BuildPanelPart;                           // holds the detail of a building, and the container
  Ref<Object> ChatPanelPart;                            // holds the chat
  Ref<Object> FullScreenMapPart;                        // the buildings' buttons, which move with the ground:
  Ref<Object> GuildBuildPanelPart, FontBuildPanelPart;  // of the two pages
  std::vector<Ref<engine::Button>> GuildBuildingButtons, FontBuildingButtons;
  Ref<Object> DetailPart, MemberPart, SettingPart;
  Ref<engine::Button> SettingButton, MemberButton, WaitMemberButton, OtherFunctionButton, ResourceButton;
  Ref<engine::Button> FontBaseButton, BackFontBaseButton, MainGuildButton, ChatButton, BackButton;
  Ref<Object> MainGuildButtonTri;  // the sign on it, which points down while that part is open
  Ref<Object> cdBar;
  Ref<engine::Label> cdLabel;

  BackStack BackAction;
  bool destoryGuilding = false;  // the player leaves by his own will: nobody tells him that he is out
  void cancelLeaving();          // he could not after all. He may be out all the same, and is told then

  static void RemovePanel();
  static void HidePanel();
  static void ShowPanel();

  // While a raised building lights up, its detail is hidden.
  LCB showUplvEff(int32_t buildID);
  void FinishShowUplvEff() { BuildPanelPart->setActive(true); }

  void OninitDo() override;
  void onFirstActive() override;
  void onStep() override;
  void onDestroyed() override;

 private:
  void addPages();
  void bindButtons();
  void changeBase(GuildPage page);
  void pageButtonUpdate(bool = false);
  void MapChagneButtonUpdate();
  void MapButtonUpdate();
  void cdSetup();
  void UpdateCd();
  void checkGuildExist();
  void onRequestReply(int64_t kind, int64_t result, int64_t account);
  void tellThatHeIsOut();

  void onMainGuildClick();
  void showGuildData(bool isShown);
  void onBuildClick(const engine::Button& from, int32_t building);
  void onResourceClick();
  void onChatClick();
  void updateChatButton();
  void hideBuildPart(int closed);

  TabManager tabman;
  Ref<GuildEff> bgEff;
  GuildPage nPage = Normal;
  bool isGameDetailShow = false;
  int guildData = 0;  // its number among the back actions
};
