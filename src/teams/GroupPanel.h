// The team screen: the player puts robots and pilots together in four teams, or in the one that defends him
// in the arena.
//
// Its pages edit a copy of the places, m_TeamList. The server is sent all of it at once: when he confirms,
// and whenever he has chosen a robot. Its answer also lets the screen close.
#pragma once

#include "core/async/OnePerScene.h"
#include "ui/panels/Asking.h"
#include "ui/panels/Returning.h"

#include <vector>

class ButtonGroupUnit;
class GroupPart;
class GroupPilotDetailPart;
class GroupPilotPart;
class GroupSelectPart;
class PageSlides;
namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine
struct TeamSlot;

class GroupPanel : public OnePerScene<GroupPanel>, public Returning {
 public:
  static constexpr auto prefabPath = "prefabs/Team/Group Panel";
  // The pages, as they stand in `pages`: the places of a team, the robots to choose from, all about a pilot,
  // the pilots to choose from.
  enum class nextPanel : size_t { GroupPart, UnitPart, DetailPart, PilotPart };
  enum class mode { targetMode, selectMode };  // all about the place's pilot, or about one of the list

  static Ref<GroupPanel> Create(Object& parent, int32_t intiTeam);

  std::vector<Ref<ButtonGroupUnit>> m_unitList;    // by their places
  std::vector<Ref<engine::Button>> m_TeamNumList;  // from team 1 on
  std::vector<Ref<Object>> m_TeamMarks;            // on the shown team's button
  Ref<Object> teamButtons;                         // their parent
  Ref<GroupPart> m_groupPart;
  Ref<GroupSelectPart> m_selectPart;
  Ref<GroupPilotPart> m_PilotPart;
  Ref<GroupPilotDetailPart> m_DetailPart;
  Ref<PageSlides> pages;
  Ref<Object> InUsedBlocker;  // lies over a team that is away
  Ref<engine::Sprite> InUsedSprite;
  Ref<engine::Label> title, costTitle, TeamCost;

  List<TeamSlot> m_TeamList;  // none of them is the store's own; the last changed comes last
  int32_t curTeam = 0;
  mode m_mode = mode::targetMode;
  int64_t selectID = 0;       // the robot whose place was chosen without going there
  int64_t selectPilotID = 0;  // the one of the list
  bool isGoAssembly = false;  // it closes for the garage

  Ptr<TeamSlot> place(int32_t index) const;  // of the shown team; null when there is none
  void changeTS(const Ptr<TeamSlot>& TS);    // takes the place of the one that stands there

  void OnTeamNumClick(int32_t TeamNum);
  void OnUnitClick(int32_t ButtonNum);
  void OnSelectUnitClick(int32_t ButtonNum);  // notes its robot, and opens the page for the place before
  void OnPilotClick(int32_t ButtonNum, int32_t state);  // see ButtonGroupUnit::State
  void changePart(nextPanel type);
  bool isOpen(nextPanel page) const;
  void OnBackClick();
  void OnSelectTSChange(const Ptr<TeamSlot>& TS);  // a page has changed the place that it was opened for
  void updateUnitButton();

  // The ways out. Changes are asked about, but not those that he confirms.
  void OnConfirmClick();
  static void HidePanel();
  static void RemovePanel() { HidePanel(); }
  void toAssembly();  // to the garage, with the robot that he has chosen last

  void noretActionDo() override;
  void onFirstActive() override;
  void onDestroyed() override;

 private:
  void init(int32_t intiTeam);
  void updateTeamSlot();
  void checkTeamIsUse() const;
  bool checkChange() const;  // true when there is nothing to save
  void syncToServer(Asking::Cover cover);
  void onTeamslotUpdated();
  void askToLeave(bool toGarage);
  void saveAndLeave(bool toGarage);
  void leave(bool toGarage);

  Ptr<TeamSlot> selectTS;  // the place that a page was opened for
  bool isPVP = false, isQuit = false;
  Asking saving;
};

inline GroupPanel& teamScreen() { return *GroupPanel::instance; }  // for its pages
