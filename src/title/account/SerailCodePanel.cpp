#include "title/account/SerailCodePanel.h"

#include "engine/text/text.h"
#include "net/NetworkManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/player/session.h"

COMPONENT(SerailCodePanel, TitleLabel, ButtonChange, ButtonClose, NmaeInput)
SCREEN(SerailCodePanel)

namespace {

// What became of a code.
constexpr std::array requestMessage{"[M20282]", "[M20283]", "[M20284]", "[M20285]", "[M20285A]"};

// Whether the word stands there, followed by so many others.
bool isCommand(std::string_view text, std::string_view word, int arguments) {
  size_t at = text.find(word);
  if (at == text.npos) return false;
  for (at += word.size(); --arguments > 0;) {
    at = text.find(' ', at + 1);
    if (at++ == text.npos) return false;
  }
  return at < text.size();
}

// Those of developers are no codes and never leave the client.
bool isForDevelopers(std::string_view text) {
  return text == "violetHarborKey" || isCommand(text, "My name is ", 1) || isCommand(text, "vm ", 3) ||
         isCommand(text, "sb ", 1);
}

}  // namespace

void SerailCodePanel::OninitDo() {
  NmaeInput->text = "";
  caption(TitleLabel, "[M20281]");
  caption(ButtonChange, "[20007]");
}

void SerailCodePanel::onFirstActive() {
  ButtonChange->clicked.add(this, &SerailCodePanel::onSettingClick);
  ButtonClose->clicked.add(this, &SerailCodePanel::removeThis);
  NetworkManager::SerialCodeEvent.add(this, &SerailCodePanel::onReply);
}

// Nobody closes this before he has heard what became of his code: the next one would be taken for it.
void SerailCodePanel::onSettingClick() {
  const std::string code = *NmaeInput->text;
  if (engine::trim(code).empty() || isForDevelopers(code) || asking.isWaiting()) return;
  asking.send(make<RequestSerialCode>({.serial_code = code}));
}

void SerailCodePanel::onReply(int64_t code) {
  if (!asking.answered()) return;
  if (code < 0 || code >= static_cast<int64_t>(requestMessage.size()))
    return ScreenManager::instance()->ShowError("", "err:" + std::to_string(code));
  SimpleMessageBoxPanel::Create(Localize::Get(requestMessage.at(static_cast<size_t>(code))),
                                SimpleMessageBoxPanel::OK_ONLY)
      ->setOKDo(this, &SerailCodePanel::removeThis);
}
