/*
 * The form for buttons passes the label it finds on to the form for labels, so the button must
 * have one. The form for inputs changes the hint and keeps what was typed.
 */
#include "ui/widgets/captions.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"

using engine::Ref;

void writeOn(const Ref<engine::Label>& label, const std::string& text) { label->text = text; }

void writeOn(const Ref<engine::Button>& button, const std::string& text) {
  writeOn(button->componentInChildren<engine::Label>(true), text);
}

void writeOn(const Ref<engine::TextInput>& input, const std::string& text) {
  input->hint = text;
  input->text = std::string(*input->text);  // shows it
}
