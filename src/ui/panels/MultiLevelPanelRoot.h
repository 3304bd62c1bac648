// Counts the screens that were opened from a screen. Once it is gone, and they are too, it says so.
//
//   const auto levels = GetOrAddComponent<MultiLevelPanelRoot>(*this)->levels;
//   levels->childAdd();
//   DonatePanel::Create(*host)->returnAction = [levels] { levels->childSub(); };
#pragma once

#include "core/prelude.h"

#include <functional>
#include <memory>

class MultiLevelPanelRoot : public Component {
 public:
  // Outlives the screen, for those that it has opened.
  class Levels {
   public:
    std::function<void()> onFinishCB;
    void childAdd() { ++childCnt; }
    void childSub();

   private:
    friend class MultiLevelPanelRoot;
    void checkFinish() const;
    int32_t childCnt = 0;
    bool destoryed = false;
  };
  const std::shared_ptr<Levels> levels = std::make_shared<Levels>();

  void onDestroyed() override;
};
