// The base of pop-ups that tell their opener how they ended.
//
//   panel->getActionHandle()->SetRoute(ItemDetailPanel::close, LinkCallBack::FromCB(this, [this] { refresh();
//   }));
//
// The pop-up triggers `anyPanelAction` with the key and what was chosen, and then removes itself.
#pragma once

#include "core/async/SelectiveLinkCallback.h"
#include "ui/panels/BaseUIPanel.h"

template <class T>
class BasePopUpUIPanel : public BaseUIPanel<T> {
 public:
  enum BasePanelAction : int32_t {
    close = 0,       // with nothing
    ChangePanel = 1  // with what the player chose, for the opener to show next
  };

  SLCB<int> getActionHandle() const { return anyPanelAction; }

 protected:
  SLCB<int> anyPanelAction = SLCB<int>::make();
};
