/*
 * Keeps one JumpedChar for each code point of a text and rebuilds the label from them at every
 * update.
 */
#include "ui/panels/LoadingText.h"

#include "engine/text/text.h"

void LoadingText::set(const std::string& text) {
  loadingChars.clear();
  for (std::string_view rest = text; !rest.empty();)
    loadingChars.emplace_back(engine::takeCodePoint(rest), CHAR_UPDATE_TIME,
                              static_cast<int32_t>(loadingChars.size()));
}

void LoadingText::roll(engine::Label& label) {
  label.text = "";
  for (JumpedChar& letter : loadingChars) letter.Play();
}

void LoadingText::update(float seconds, engine::Label& label) {
  std::string shown;
  for (JumpedChar& letter : loadingChars) {
    letter.Update(seconds);
    // A letter whose storedChar is 0 adds nothing, so the label can be shorter than the text.
    if (letter.storedChar) engine::appendCodePoint(shown, letter.storedChar);
  }
  label.text = shown;
}
