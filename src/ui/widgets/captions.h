// Writes on what a player reads: a label, the first label of a button, or the hint of an input that is empty.
//
//   caption(TitleLabel, "[20236]");               // by the text's key
//   caption(LevelLabel, "[10085]", pilot->LV);
//   writeOn(ButtonChange, team->name);            // as it is
#pragma once

#include "core/texts/Localize.h"
#include "engine/core/Ref.h"

namespace engine {
class Button;
class Label;
class TextInput;
}  // namespace engine

void writeOn(const engine::Ref<engine::Label>& label, const std::string& text);
void writeOn(const engine::Ref<engine::Button>& button, const std::string& text);
void writeOn(const engine::Ref<engine::TextInput>& input, const std::string& text);

template <class Target, class... Arg>
void caption(const engine::Ref<Target>& target, const std::string& key, const Arg&... args) {
  writeOn(target, Localize::Get(key, args...));
}
