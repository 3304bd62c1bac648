// The tabs of a screen: buttons, each with a page and with what is done when it comes and goes.
//
//   tabs.setUpDownLayer(9, 6).setUseButtonEnDisable(true);
//   tabs.addPage("mail", mailTab, mailPage, [this] { fillMail(); });
//   tabs.ChangePage(tabs.getPageByName("mail"));
//   TabManager tabs;  // a member of the screen
//
// The current tab lies on top, its neighbours overlap towards it.
#pragma once

#include "core/prelude.h"
#include "core/texts/Localize.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Button;
}

class TabManager : public engine::Tracked {
 public:
  using Action = std::function<void()>;
  struct tabPage {
    std::string name;
    Ref<engine::Button> tabButton;
    Ref<Object> page;
    Action Showtrigger;       // after it has become the current one
    Action edtrigger;         // another becomes it: hiding the page is then up to this
    Action Clicktrigger;      // after each click
    bool nonLighten = false;  // the button is not lit
  };

  tabPage* addPage(const std::string& name, Ref<engine::Button> btn, Ref<Object> page,
                   Action Showcallback = {}, Action FinishCB = {}, Action Clicktrigger = {});
  void ChangePage(tabPage* nPage);
  tabPage* getPageByName(std::string_view name) const;  // null when there is none
  std::string GetNowPageName() const { return nowPage ? nowPage->name : ""; }
  int32_t getNowPageIdx() const;  // 0 also when there is none

  TabManager& setUpDownLayer(int32_t up,
                             int32_t down);     // depths of the current tab and the others; −1: as they are
  TabManager& setUseButtonEnDisable(bool use);  // the others look switched off

  template <class... Arg>  // lit and not
  static void captionButton(const Ref<engine::Button>& btn, const std::string& key, const Arg&... args) {
    writeOnBoth(btn, Localize::Get(key, args...));
  }
  static void lightingButton(const Ref<engine::Button>& btn, bool lightIt);
  static void SetButtonToDepth(const Ref<engine::Button>& btn, int32_t depth);

 private:
  static void writeOnBoth(const Ref<engine::Button>& btn, const std::string& text);
  void updatePage();
  void show(const tabPage& tab, bool isCurrent, int32_t depth) const;

  int32_t UpLayer = -1, DownLayer = -1;
  bool useButtonEnDisable = false;
  std::vector<std::unique_ptr<tabPage>> allPage;
  tabPage* nowPage = nullptr;
};
