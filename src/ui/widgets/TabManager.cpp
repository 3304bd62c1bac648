/*
 * Keeps one tab of a set current and brings buttons and pages in line with it. A click or a direct
 * call reaches ChangePage(), which runs the callback of the leaving tab, moves `nowPage`, updates
 * the display and then runs the callback of the new tab. Each update first treats all tabs as not
 * current and then sets the current one apart, so the earlier display need not be known.
 */
#include "ui/widgets/TabManager.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/buttons/UIButtonCover.h"
#include "ui/widgets/captions.h"

#include <algorithm>

namespace {

// The lowest comes to `depth`; their order stays.
template <class T>
void moveTo(const std::vector<Ref<T>>& all, int32_t depth) {
  if (all.empty()) return;
  const auto depthOf = [](const Ref<T>& one) { return static_cast<int32_t>(one->depth); };
  // Taken before any depth is written, as the shift is measured from it: depths 3 and 5 moved to
  // 10 become 10 and 12.
  const int32_t lowest = depthOf(*std::ranges::min_element(all, {}, depthOf));
  for (const auto& one : all) one->depth = depth + depthOf(one) - lowest;
}

}  // namespace

TabManager& TabManager::setUpDownLayer(int32_t up, int32_t down) {
  UpLayer = up;
  DownLayer = down;
  return *this;
}

TabManager& TabManager::setUseButtonEnDisable(bool use) {
  useButtonEnDisable = use;
  return *this;
}

auto TabManager::addPage(const std::string& name, Ref<engine::Button> btn, Ref<Object> page,
                         Action Showcallback, Action FinishCB, Action Clicktrigger) -> tabPage* {
  // Each tab has its own allocation, so the pointer returned here and held by the click handler
  // stays valid when the vector grows.
  allPage.push_back(std::make_unique<tabPage>(tabPage{name, btn, std::move(page), std::move(Showcallback),
                                                      std::move(FinishCB), std::move(Clicktrigger)}));
  tabPage* tab = allPage.back().get();
  if (btn)
    ButtonAddSound::addNormalBtnSound(btn)->clicked.add(this, [this, tab] {
      // The page changes first, so the click callback already finds the new tab current. It also
      // runs for a click on the current tab, where ChangePage() does nothing.
      ChangePage(tab);
      if (tab->Clicktrigger) tab->Clicktrigger();
    });
  return tab;
}

void TabManager::ChangePage(tabPage* nPage) {
  if (nPage == nowPage) return;
  // Runs while `nowPage` is still the old tab; the show callback below runs when buttons and pages
  // are already up to date. A null `nPage` leaves no tab current.
  if (nowPage && nowPage->edtrigger) nowPage->edtrigger();
  nowPage = nPage;
  updatePage();
  if (nowPage && nowPage->Showtrigger) nowPage->Showtrigger();
}

auto TabManager::getPageByName(std::string_view name) const -> tabPage* {
  // With duplicate names the first tab added wins.
  const auto found = std::ranges::find_if(allPage, [&](const auto& tab) { return tab->name == name; });
  return found == allPage.end() ? nullptr : found->get();
}

int32_t TabManager::getNowPageIdx() const {
  const auto found = std::ranges::find_if(allPage, [&](const auto& tab) { return tab.get() == nowPage; });
  return found == allPage.end() ? 0 : static_cast<int32_t>(found - allPage.begin());
}

void TabManager::updatePage() {
  const auto count = static_cast<int32_t>(allPage.size()), current = getNowPageIdx();
  for (int32_t i = 0; i < count; ++i) {
    const tabPage& tab = *allPage[static_cast<size_t>(i)];
    // Depths rise towards the current tab from both sides. With layers 9 and 6, four tabs and
    // index 1 current, the others get 6, 12 and 11, and the current one ends at 13. A depth of 0
    // tells show() to leave the button where it is.
    const int32_t depth = DownLayer <= 0 ? 0 : i <= current ? DownLayer + i : UpLayer + count + current - i;
    show(tab, false, depth);
    // Hiding comes before the current page is shown below, so a page shared by two tabs ends up
    // visible.
    if (tab.page && !tab.edtrigger) tab.page->setActive(false);
  }
  if (!nowPage) return;
  show(*nowPage, true, UpLayer > 0 ? UpLayer + count : 0);
  if (nowPage->page) nowPage->page->setActive(true);
}

void TabManager::show(const tabPage& tab, bool isCurrent, int32_t depth) const {
  if (!tab.tabButton) return;
  // Lighting reads the button's last enable setting, so it comes before setEnable().
  if (!tab.nonLighten) lightingButton(tab.tabButton, isCurrent);
  if (depth != 0) SetButtonToDepth(tab.tabButton, depth);
  if (const auto look = tab.tabButton->component<ButtonEnDisable>(); look && useButtonEnDisable)
    look->setEnable(isCurrent);
}

void TabManager::writeOnBoth(const Ref<engine::Button>& btn, const std::string& text) {
  for (const auto& label : btn->object().componentsInChildren<engine::Label>(true)) writeOn(label, text);
}

void TabManager::lightingButton(const Ref<engine::Button>& btn, bool lightIt) {
  const auto cover = btn->component<UIButtonCover>();
  const auto state = btn->component<ButtonEnDisable>();
  // Without a cover there is nothing to light. Taking the light away is also skipped for a button
  // last set to disabled, while lighting one goes ahead regardless.
  if (!cover || (!lightIt && state && !state->lastEnableSetting)) return;
  cover->setEnabled(!lightIt);
  if (cover->coverGo) cover->coverGo->setActive(lightIt);
}

void TabManager::SetButtonToDepth(const Ref<engine::Button>& btn, int32_t depth) {
  const auto panels = btn->object().componentsInChildren<engine::Panel>();
  auto widgets = btn->object().componentsInChildren<engine::Widget>();
  // Widgets inside a panel of the button keep their depths; the panel is moved for them. The
  // remaining widgets and the panels are then shifted as two separate groups, each starting at
  // `depth`.
  std::erase_if(widgets, [&](const Ref<engine::Widget>& widget) {
    return std::ranges::any_of(panels,
                               [&](const auto& panel) { return widget->object().isWithin(panel->object()); });
  });
  moveTo(widgets, depth);
  moveTo(panels, depth);
}
