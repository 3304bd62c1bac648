// The pilots' workshop, where pilots are fed to others, looked at or sold.
//
// One of its pages is before the player: the menu, the list that he chooses from, the feeding, its effect,
// its result, or a pilot's details. They reach each other and what he has chosen through
// `UpgradePilotPanel::instance`. All switch through `changePart`, which remembers the way back.
#pragma once

#include "core/async/OnePerScene.h"
#include "ui/panels/Returning.h"

#include <vector>

class FeedingPilot;
class PilotMenuPart;
class SlideSet;
class UpgradeEffect;
class UpgradePilotDetailPart;
class UpgradePilotResult;
class UpgradeSelectPilot;
namespace engine {
class Animator;
}
struct PilotDSData;
struct ResponseEnhancePilot;

class UpgradePilotPanel : public OnePerScene<UpgradePilotPanel>, public Returning {
 public:
  static constexpr auto prefabPath = "prefabs/Upgrade Pilot/Upgrade Pilot Panel";
  enum class curAction : int32_t { None, upgrade, show, sell };
  enum class nextPanel : int32_t {
    None,
    MenuPart,
    FeedingPart,
    TargetPart,    // the list, to choose one
    SelectedPart,  // the list, to choose several
    DetailPart
  };

  // What the pages share. Ids are 0 while nobody is chosen.
  int64_t targetUID = 0;                 // who is fed
  std::vector<int64_t> FeedingList;      // with whom, in the order chosen
  int64_t detailUID = 0;                 // whose details are shown
  int32_t targetLv = 1, targetRein = 0;  // his level and rank as the feeding page showed them
  std::vector<Ptr<PilotDSData>> fed;     // with whom, likewise: they are gone when the effect plays
  curAction m_action = curAction::upgrade;
  std::vector<nextPanel> m_panel_stack;  // the way back

  Ref<PilotMenuPart> m_menuPart;
  Ref<FeedingPilot> m_FeedingPart;
  Ref<UpgradeSelectPilot> m_selectPart;
  Ref<UpgradeEffect> m_effectPart;
  Ref<UpgradePilotResult> m_resultPart;
  Ref<SlideSet> MenuTween, ChoosingTween, SelectTween;
  Ref<engine::Animator> effectAni;  // its "state": 0 at rest, 1 while the effect plays, 2 after it

  static Ref<UpgradePilotPanel> Create(Object& parent);  // with its menu
  void startAction(int32_t action);                      // with nobody chosen, before a page is opened
  void openPage(const std::string& name);                // of nextPanel
  void train(int64_t pilotUID);                          // opens the feeding of that pilot

  void changePart(nextPanel type, bool isBack);
  void OnBackClick(bool isBack = true);

  // Closes the workshop: then `returnAction` runs, or the main menu comes back.
  static void HidePanel();
  static void RemovePanel() { HidePanel(); }

  // The effect of a feeding.
  void holdTouches(bool isHeld) const;  // while it is prepared
  void endEffectAni();                  // the clip calls these three
  void playPilotVoice();
  void PlaySE();
  void EndEffect(const Ptr<ResponseEnhancePilot>& reply);

  void noretActionDo() override;
  void onFirstActive() override;
  void onDestroyed() override;

 private:
  enum class Page { menu, feeding, list, effect, result, detail };
  struct Place {
    Page page;
    Ref<Object> root;
    Ref<SlideSet> slides;  // none: it comes and goes at once
  };

  void init();
  void ExitPanel();
  void remember(nextPanel type, bool isBack);
  void show(Page page);
  void settle();
  void showList(nextPanel type);
  void showDetails();
  nextPanel before(bool isBack);
  void CBUpgradePilot(const Ptr<ResponseEnhancePilot>& reply);

  std::vector<Place> places_;
  Ref<UpgradePilotDetailPart> detail_;
  Page open_ = Page::menu;
  bool isClosing_ = false;
};

inline UpgradePilotPanel& pilotWorkshop() { return *UpgradePilotPanel::instance; }  // for its pages
