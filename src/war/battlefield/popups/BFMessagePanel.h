// The battlefield's question box: what a command costs, and with what it may be paid.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>
#include <string>

class BFMessagePanel : public OnePerScene<BFMessagePanel> {
 public:
  void Show(const std::string& content, const std::string& lblConfirm,
            std::function<void(int32_t)> confirmCB,  // 0, or 1 for the third button
            const std::string& lblCancel, std::function<void()> cancelCB);
  // More for the box that is shown.
  void ShowIcon(int64_t type, int64_t id, int64_t count, const std::string& iconTitle);
  void ShowButton3(const std::string& Caption);
};
