/*
 * Lends the hub's helper and team pages to another screen. borrowSortie hides the borrower and
 * opens the hub behind a loading screen; open sets the hub up and hooks its back and confirm
 * buttons. Both ways out run through giveBack, which shows the borrower again in place of the main
 * menu.
 */
#include "quests/borrowSortie.h"

#include "home/HomeMenu.h"
#include "quests/GoATKPart.h"
#include "quests/HelperPart.h"
#include "quests/MissionList.h"
#include "quests/MissionPanel.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"

namespace {

// The hub leads back to the main menu, in whose place the borrower comes.
void giveBack(const std::function<void()>& show, const std::function<void()>& next) {
  // Set before HidePanel, which leads to the main menu where the hook is asked. The borrower is
  // shown first, then next runs on it.
  HomeMenu::PreShowPanelHook = [show, next] {
    show();
    if (next) next();
    return true;
  };
  MissionPanel::HidePanel();
}

void open(Object& host, const SortieLoan& loan) {
  const auto hub = MissionPanel::Create(host, 0, false, true);
  hub->ShowMission(0);
  // The boss, the helper flag and the hooks are in place before the first page is shown.
  hub->gEventBossData = loan.boss;
  hub->isNPCHelp = !loan.helperPage;  // then nobody can be asked along
  hub->m_GoATK->gotoGroupHook = loan.leave;
  if (loan.arrange) loan.arrange(*hub->m_GoATK);
  if (loan.helperPage) {
    hub->ShowHelper(0);
  } else {
    // Without a helper page, a helper recorded earlier must not come along.
    HelperPart::RecordHelper(0);
    hub->ShowGoATK(0, nullptr, loan.boss);
  }
  hub->m_list->object().setActive(false);
  hub->m_ExpeidtionBtn->object().setActive(false);
  const auto firstPage = loan.helperPage ? MissionPanel::Pages::Helper : MissionPanel::Pages::ATK;
  hub->BackButtonHook = [firstPage, show = loan.show] {
    // On a later page the press is left to the hub, which walks back to the first page.
    if (MissionPanel::instance->getNowPage() != firstPage) return false;
    giveBack(show, nullptr);
    return true;
  };
  // The loan is copied because this hook outlives the call to open.
  hub->m_GoATK->ButtonConfirmHook = [loan](int32_t team, int64_t helper) {
    giveBack(loan.show, [loan, team, helper] { loan.confirmed(team, helper); });
  };
}

}  // namespace

void leaveScreens(std::initializer_list<const char*> names) {
  for (const char* name : names) {
    // The empty action replaces the way back, so that closing the screen opens nothing else.
    screens::returnTo(screens::shown(name), [] {});
    screens::close(name);
  }
}

void borrowSortie(Object& host, SortieLoan loan) {
  loan.hide();
  ScreenManager::instance()->showLoadingTransation(HomeMenu::LoadingTime,
                                                   [host = Ref<Object>(&host), loan = std::move(loan)] {
                                                     if (host) open(*host, loan);
                                                   });
}
