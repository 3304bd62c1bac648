// Presses buttons as the player would, for the back key: what something else covers is not pressed.
//
// Each operation tells whether it found a button. Names count without regard to case.
#pragma once

#include "core/prelude.h"

#include <span>
#include <string_view>

class MessageBoxPanel;
class SimpleMessageBoxPanel;

namespace KilnInternalAuto {

inline constexpr std::string_view cancelBtnNames[] = {
    "Button Backward",  "Button close (3)", "Button close (4)", "Button close (5)", "Button close (6)",
    "Button close (7)", "Button close (8)", "Button close (2)", "Button close (1)", "Button close",
    "button_close",     "button_close (1)", "button_close (2)", "button_close (3)", "button_close (4)",
    "button_close (5)", "button_close (6)", "button_close (7)", "button_close (8)"};
inline constexpr std::string_view okBtnNames[] = {"Button Confirm", "button confirm", "Button OK",
                                                  "button_confirm", "Button Buy (1)", "Button Full"};

bool simButtonTrigger(Object* trans);  // whether a tap in its middle reaches it

// The topmost one of these names below an object, itself included.
bool clickBtnInc(const Object& lastChild, std::span<const std::string_view> BtnNames);
bool commonOKCancelClick(const Object& lastChild);  // a way out, or else a confirmation

// The open box: its cancel button, or else the other one.
bool killMsgbox();
void killMsgbox(const SimpleMessageBoxPanel& popedmsgbox);
void killWarningMsgbox(const MessageBoxPanel& popedmsgbox);
// A line to type in, the news, the store of diamonds, what sells action points, or else the chat.
bool killTopUI();

// For scripts and tests, by the path of an object.
Ref<Object> isExist(const std::string& path);
Ref<Object> isExistEnable(const std::string& path);
bool ClickIfExist(const std::string& Checkpath, const std::string& ClickPath);
inline bool ClickIfExist(const std::string& CheckClickpath) {
  return ClickIfExist(CheckClickpath, CheckClickpath);
}
bool AutoInput(const std::string& Checkpath, const std::string& name);

}  // namespace KilnInternalAuto
