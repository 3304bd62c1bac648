/*
 * Keeps one box in topObj and the rest in waitingQ. The step check brings the next one up once
 * neither topObj nor an error box is left.
 */
#include "ui/panels/TopMessageBoxQueue.h"

#include "ui/panels/MessageBoxPanel.h"

COMPONENT(TopMessageBoxQueue)

namespace {

void setActive(const Ref<Component>& box, bool active) {
  if (auto* waiting = dynamic_cast<TopMessageBoxQueue::TopMessageBox*>(box.get())) waiting->SetActive(active);
}

}  // namespace

void TopMessageBoxQueue::Qin(Component& obj) {
  if (topObj || MessageBoxPanel::instance) {
    setActive(&obj, false);
    waitingQ.emplace_back(&obj);
  } else {
    topObj = &obj;
  }
}

void TopMessageBoxQueue::popQ(Component* obj) {
  if (obj) {
    if (topObj == obj) topObj = nullptr;
    std::erase(waitingQ, Ref<Component>(obj));
  }
  std::erase(waitingQ, nullptr);
  if (waitingQ.empty() || topObj || MessageBoxPanel::instance) return;
  topObj = waitingQ.front();
  waitingQ.pop_front();
  setActive(topObj, true);
}

void TopMessageBoxQueue::dropWaiting() {
  // The queue is emptied first, because a box that is destroyed calls popQ, which would change the
  // list during the loop.
  for (const auto& box : std::exchange(waitingQ, {}))
    if (box) box->object().destroy();
}
