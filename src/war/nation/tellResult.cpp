/*
 * Uses the code as an index into the localization keys.
 */
#include "war/nation/tellResult.h"

#include "core/texts/Localize.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"

bool tellResult(int32_t code, std::span<const char* const> keys) {
  // With three keys, codes 0 to 2 pass; -1 and 3 return false before anything is shown.
  if (code < 0 || static_cast<size_t>(code) >= keys.size()) return false;
  const std::string text = Localize::Get(keys[static_cast<size_t>(code)]);
  if (code == 0)
    SimpleMessageBoxPanel::Create(text, SimpleMessageBoxPanel::OK_ONLY);
  else
    ScreenManager::instance()->ShowMessage(text);
  return true;
}
