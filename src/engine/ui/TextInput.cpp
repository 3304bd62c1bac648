#include "engine/ui/TextInput.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/text/text.h"

#include <cctype>

namespace engine {
namespace {

bool startsCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) != 0x80; }

}  // namespace

COMPONENT(TextInput, label, hint, limit, isPassword, kind, textColor, hintColor, onSubmitCalls, setText,
          focus)

void TextInput::onCreated() {
  module<Input>().typed.add(this, &TextInput::type);
  module<Input>().keyPressed.add(this, &TextInput::press);
  if (label) label->colorCodes = false;
  show();
}

void TextInput::focus() { module<Input>().select(&object()); }

void TextInput::onSelect(bool selected) {
  focus_ = selected;
  cursor_ = text_.size();
  show();
}

void TextInput::onDisabled() {
  if (focus_) module<Input>().select(nullptr);
}

void TextInput::setText(const std::string& text) {
  text_ = accepted(text);
  cursor_ = text_.size();
  show();
}

// What may stand here, cut to the limit.
std::string TextInput::accepted(const std::string& text) const {
  std::string kept;
  int count = 0;
  for (size_t i = 0; i < text.size();) {
    size_t end = i + 1;
    while (end < text.size() && !startsCharacter(text[end])) ++end;
    const auto first = static_cast<unsigned char>(text[i]);
    const bool fits = kind == Kind::any       ? first >= ' '
                      : kind == Kind::integer ? std::isdigit(first) || (first == '-' && kept.empty())
                                              : std::isalnum(first) != 0;
    if (fits && (limit == 0 || count < limit)) {
      kept += text.substr(i, end - i);
      ++count;
    }
    i = end;
  }
  return kept;
}

void TextInput::type(std::string added) {
  if (!focus_) return;
  const std::string before = text_.substr(0, cursor_), after = text_.substr(cursor_);
  const std::string whole = accepted(before + added + after);
  if (whole.size() < after.size() || whole.size() <= text_.size() || !whole.ends_with(after))
    return;  // no room
  text_ = whole;
  cursor_ = whole.size() - after.size();
  edited();
}

void TextInput::press(Key key) {
  if (!focus_) return;
  auto previous = [&] {
    size_t at = cursor_;
    while (at > 0 && !startsCharacter(text_[--at])) {
    }
    return at;
  };
  auto next = [&] {
    size_t at = cursor_ + 1;
    while (at < text_.size() && !startsCharacter(text_[at])) ++at;
    return std::min(at, text_.size());
  };
  switch (key) {
    case Key::left:
      cursor_ = previous();
      return show();
    case Key::right:
      cursor_ = next();
      return show();
    case Key::home:
      cursor_ = 0;
      return show();
    case Key::end:
      cursor_ = text_.size();
      return show();
    case Key::enter:
      for (const Call& call : std::vector(onSubmitCalls)) call.run();
      return submitted.raise(text_);
    case Key::backspace: {
      const size_t from = previous();
      if (from == cursor_) return;
      text_.erase(from, cursor_ - from);
      cursor_ = from;
      return edited();
    }
    case Key::remove:
      if (cursor_ == text_.size()) return;
      text_.erase(cursor_, next() - cursor_);
      return edited();
    default:
      return;
  }
}

void TextInput::edited() {
  show();
  changed.raise(text_);
}

void TextInput::show() {
  if (!label) return;
  const bool empty = text_.empty() && !focus_;
  std::string shown = text_;
  if (isPassword) {
    shown.clear();
    for (char byte : text_)
      if (startsCharacter(byte)) shown += '*';
  }
  if (focus_ && !isPassword) shown.insert(cursor_, "|");
  label->text = empty ? hint : shown;
  Color color = empty ? hintColor : textColor;
  color.a = label->alpha();
  label->color = color;
}

}  // namespace engine
