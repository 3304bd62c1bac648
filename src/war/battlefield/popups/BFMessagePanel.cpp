#include "war/battlefield/popups/BFMessagePanel.h"

COMPONENT(BFMessagePanel)

void BFMessagePanel::Show(const std::string&, const std::string&, std::function<void(int32_t)>,
                          const std::string&, std::function<void()>) {}
void BFMessagePanel::ShowIcon(int64_t, int64_t, int64_t, const std::string&) {}
void BFMessagePanel::ShowButton3(const std::string&) {}
