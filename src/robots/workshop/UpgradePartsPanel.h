// The workshop, where parts and weapons are enhanced, built, looked at and sold.
//
// One of its pages is before the player: the menu, the list that he chooses from, the preview of an
// enhancement, the production, or a result. They reach each other and what he has chosen through
// `UpgradePartsPanel::instance`. All switch through `changePart`, which remembers the way back.
#pragma once

#include "core/async/OnePerScene.h"
#include "rules/Equipment.h"
#include "ui/panels/Asking.h"
#include "ui/panels/Returning.h"

#include <vector>

class PartAnimation;
class PartsMenuPart;
class PartsPreviewPart;
class PartsProductionPart;
class PartsResultPanel;
class SlideSet;
class UpgradeSelectedParts;
struct ResponseCreatePartsOrWeapon;
struct ResponseEnhacePartsOrWeapon;

class UpgradePartsPanel : public OnePerScene<UpgradePartsPanel>, public Returning {
 public:
  static constexpr auto prefabPath = "prefabs/Upgrad Parts/Parts Menu Panel";
  enum class nextPanel : int32_t {
    None,
    MenuPart,
    PreviewPart,
    ProductionPart,
    targetPart,    // the list, to choose one
    SelectedPart,  // the list, to choose several
    AniPart,
    ResultPart,
    WeaponPart,  // the details of a weapon
    PartsPart    // the details of a part
  };
  enum class curAction : int32_t { None, upgrade, production, sell, show, material, detail };
  enum class mode : int32_t { None, targetMode, selectMode };
  enum class typeMode : int32_t { None, partsMode, weaponMode };

  // What the pages share. Ids are 0 while nothing is chosen.
  int64_t targetPartsUID = 0, targetWeaponUID = 0;  // to be enhanced
  int64_t detailPartsID = 0, detailWeaponID = 0;    // whose details are shown
  static inline bool isDetailUID = true;            // those are the player's own; false: ids of master rows
  int64_t targetItemUID = 0;                        // the blueprint
  int32_t targetLv = 1;                             // of what is enhanced, as the preview showed it
  std::optional<Equipment> asked;                   // the same, when its enhancement was asked for
  int64_t materialUID = 0;                          // for a rank-up
  int64_t needMaterialID = 0;                       // the master row that a material must be of
  mode m_mode = mode::targetMode;
  typeMode m_typeMode = typeMode::partsMode;  // what the workshop works on
  curAction m_action = curAction::production;
  std::vector<nextPanel> m_panel_stack;  // the way back
  Asking asking;                         // for an enhancement, or for what is built

  bool isOnParts() const { return m_typeMode == typeMode::partsMode; }
  std::optional<Equipment> target() const;  // what is to be enhanced

  Ref<PartsMenuPart> m_MenuPart;
  Ref<UpgradeSelectedParts> m_selectPart;  // the list
  Ref<PartsPreviewPart> m_PreviewPart;
  Ref<PartsProductionPart> m_ProductionPart;
  Ref<PartsResultPanel> m_resultPart;
  Ref<PartAnimation> m_aniPart;  // while an enhancement is played
  Ref<SlideSet> MenuTween, selectTween, PreviewTween, ProductionTween;

  static Ref<UpgradePartsPanel> Create(Object& parent);  // with its menu
  void startAction(int32_t action);                      // with nothing chosen, before a page is opened
  void openPage(const std::string& name);                // of nextPanel
  void produceFrom(int64_t blueprintUID);                // opens the production of that blueprint

  void changePart(nextPanel type, bool isBack);
  void OnBackClick() { OnBackClick(true); }
  void OnBackClick(bool isBack);
  void OnDetailBackClick();  // the details have been closed

  // Closes the workshop: then `returnAction` runs, or the main menu comes back.
  static void HidePanel();
  static void RemovePanel() { HidePanel(); }
  void ExitPanel();

  void EndAni() { changePart(nextPanel::ResultPart, false); }

  void noretActionDo() override;
  void onFirstActive() override;
  void onDestroyed() override;

 private:
  // A page, and how it comes and goes; without slides it does so at once.
  struct Page {
    Ref<Object> root;
    Ref<SlideSet> slides;
  };
  Page page(nextPanel which) const;
  void init();
  void remember(nextPanel type, bool isBack);
  void show(nextPanel which);
  void settle(nextPanel which, bool isIn) const;
  void showPreview();
  void showList(mode picking);
  void showDetails(nextPanel which) const;
  nextPanel before(bool isBack);

  void UpdatedPartsOrWeaponEvent(Ptr<ResponseEnhacePartsOrWeapon> reply);
  void UpdatedCreateEvent(Ptr<ResponseCreatePartsOrWeapon> reply);
  void refresh();
  void playCard(const Ptr<ResponseCreatePartsOrWeapon>& reply, size_t position);
  void showBuilt(const std::vector<Equipment>& built);

  nextPanel open_ = nextPanel::MenuPart;
  bool isSkipped_ = false;  // no further cards
  bool isClosing_ = false;
};

inline UpgradePartsPanel& partsWorkshop() { return *UpgradePartsPanel::instance; }  // for its pages
