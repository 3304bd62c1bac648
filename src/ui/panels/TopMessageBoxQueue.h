// Lets the boxes that ask a player something show one at a time, in the order in which they came. Error boxes
// go first: see MessageBoxPanel.
#pragma once

#include "core/async/Singleton.h"

#include <deque>

class TopMessageBoxQueue : public Singleton<TopMessageBoxQueue> {
 public:
  // A component that waits its turn. It reports to `popQ` when it ends.
  class TopMessageBox {
   public:
    virtual ~TopMessageBox() = default;
    virtual void SetActive(bool enDis) = 0;
  };

  void Qin(Component& obj);
  void popQ(Component* obj);  // it has ended; null: looks whether the next one may come
  void dropWaiting();         // destroys those that nobody has seen yet

  void onStep() override { popQ(nullptr); }

 private:
  std::deque<Ref<Component>> waitingQ;
  Ref<Component> topObj;
};
