/*
 * Edits a line of UTF-8 text with what the input module reports, and shows it in a label with a
 * cursor mark. Typed text goes through `accepted`, the same filter that `take` uses, and then like
 * erasures through `edit`. `cursor_` counts bytes, not characters, and has to stand at the start
 * of a character, so it is moved by whole ones.
 */
#include "engine/ui/TextInput.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/text/text.h"

#include <cctype>

namespace engine {
namespace {

// Bytes of the form 10xxxxxx continue a character: of the two in é, C3 starts it and A9 does not.
bool startsCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) != 0x80; }

size_t previousCharacter(const std::string& text, size_t at) {
  while (at > 0 && !startsCharacter(text[--at])) {
  }
  return at;
}
size_t nextCharacter(const std::string& text, size_t at) {
  // May step onto the end, where the string yields a zero byte, which counts as a start and stops
  // the loop.
  while (at < text.size() && !startsCharacter(text[++at])) {
  }
  return at;
}

}  // namespace

COMPONENT(TextInput, label, hint, limit, isPassword, kind, textColor, hintColor, onSubmitCalls, text, focus)

void TextInput::onCreated() {
  module<Input>().typed.add(this, &TextInput::type);
  module<Input>().keyPressed.add(this, &TextInput::press);
  if (label) label->colorCodes = false;
  show();
}

void TextInput::focus() { module<Input>().select(&object()); }

void TextInput::onSelect(bool selected) {
  focus_ = selected;
  cursor_ = text->size();
  show();
}

void TextInput::onDisabled() {
  if (focus_) module<Input>().select(nullptr);
}

void TextInput::take(std::string& held, std::string wanted) {
  held = accepted(wanted);
  cursor_ = held.size();
  if (isCreated()) show();
}

// What may stand here, cut to the limit.
std::string TextInput::accepted(const std::string& text) const {
  std::string kept;
  int count = 0;
  for (size_t i = 0, end = 0; i < text.size(); i = end) {
    end = nextCharacter(text, i);
    const auto first = static_cast<unsigned char>(text[i]);
    // Bytes of longer characters are above the space and pass as `any`; line breaks and tabs do
    // not. As an integer, "a-1-2" becomes "-12".
    const bool fits = kind == Kind::any       ? first >= ' '
                      : kind == Kind::integer ? std::isdigit(first) || (first == '-' && kept.empty())
                                              : std::isalnum(first) != 0;
    if (!fits || (limit > 0 && count == limit)) continue;
    kept.append(text, i, end - i);
    ++count;
  }
  return kept;
}

void TextInput::type(std::string added) {
  if (!focus_) return;
  const std::string after = text->substr(cursor_);
  const std::string whole = accepted(text->substr(0, cursor_) + added + after);
  // What stands behind the cursor must survive: with a limit of 5, "xy" typed in the middle of
  // "abcd" would give "abxyc" and is refused whole. At the end of the line, "abcdx" is taken.
  if (whole.size() <= text->size() || !whole.ends_with(after)) return;  // no room
  edit(whole, whole.size() - after.size());
}

void TextInput::press(Key key) {
  if (!focus_) return;
  const std::string& held = text;
  const size_t previous = previousCharacter(held, cursor_), next = nextCharacter(held, cursor_);
  auto moveTo = [&](size_t place) {
    cursor_ = place;
    show();
  };
  auto erase = [&](size_t from, size_t to) {
    // Nothing to erase at either end means no `changed` either.
    if (from < to) edit(held.substr(0, from) + held.substr(to), from);
  };
  switch (key) {
    case Key::left:
      return moveTo(previous);
    case Key::right:
      return moveTo(next);
    case Key::home:
      return moveTo(0);
    case Key::end:
      return moveTo(held.size());
    case Key::backspace:
      return erase(previous, cursor_);
    case Key::remove:
      return erase(cursor_, next);
    case Key::enter:
      // Runs over a copy, so that a call may alter the list.
      for (const Call& call : std::vector(onSubmitCalls)) call.run();
      return submitted.raise(std::string(held));  // a handler may empty the line
    default:
      return;
  }
}

void TextInput::edit(std::string edited, size_t cursor) {
  text = std::move(edited);
  cursor_ = cursor;
  show();
  // Raised last, when text, cursor and label agree, as a handler may set the text anew.
  changed.raise(text);
}

void TextInput::show() {
  if (!label) return;
  auto seen = [&](const std::string& part) { return isPassword ? std::string(codePoints(part), '*') : part; };
  std::string before = seen(text->substr(0, cursor_));
  const bool showsHint = text->empty() && !focus_;
  if (focus_) {
    // Added before measuring, since the mark needs room too. The loop drops whole characters from
    // the front and leaves at least the mark.
    before += '|';
    // A long line is scrolled to where the player types.
    while (label->maxLines == 1 && label->roomFor(before).x > static_cast<float>(*label->width) &&
           codePoints(before) > 1)
      before.erase(0, nextCharacter(before, 0));
  }
  label->text = showsHint ? hint : before + seen(text->substr(cursor_));
  Color color = showsHint ? hintColor : textColor;
  // Keeps the label's own alpha, so that a fade under way is not undone.
  color.a = label->alpha();
  label->color = color;
}

}  // namespace engine
