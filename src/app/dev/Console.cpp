/*
 * Collects log messages from whichever thread reports them and shows them as coloured lines. The
 * sink installed in onEnabled puts messages into arrived_ under a lock; onStep moves them to
 * logs_, and refresh builds the whole text anew from there. Only arrived_ is shared between
 * threads, so logs_ and the widgets must stay with the frame step and the button handlers.
 */
#include "app/dev/Console.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "data/persist/PageFolder.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

COMPONENT(Console, toggleKey, window, showButton, lines, scroll, collapse, Clear, Close, Open, ScrollToBottom)

namespace {

const char* colorOf(engine::LogLevel type) {
  switch (type) {
    case engine::LogLevel::error:
      return "[FF0000]";
    case engine::LogLevel::warning:
      return "[FFEB04]";
    default:
      return "[FFFFFF]";
  }
}

}  // namespace

void Console::onCreated() {
  setShown(false);
  collapse->toggled.add(this, [this](bool) { refresh(); });
  engine::module<engine::Input>().typed.add(this, &Console::onTyped);
}

void Console::onEnabled() {
  formerSink_ = engine::setLogSink([this](engine::LogLevel type, std::string_view message) {
    HandleLog(message, Debug::callStack(), type);
  });
  PageFolder(Common::GetSaveDataPath("debuglog.log"), 10).remove("1");
}

// Puts back the sink that onEnabled replaced, so the two must run in pairs.
void Console::onDisabled() { engine::setLogSink(std::move(formerSink_)); }

void Console::onFirstActive() {
  object().surviveSceneChange();
  object().setActive(false);
}

void Console::HandleLog(std::string_view message, std::string stackTrace, engine::LogLevel type) {
  const std::lock_guard lock(arrival_);
  arrived_.push_back({std::string(message), std::move(stackTrace), type});
}

void Console::onStep() {
  std::vector<Log> arrived;
  {
    // The lock covers just the swap: threads that log need not wait for the text, and a message
    // logged during refresh cannot block on a mutex this thread already holds.
    const std::lock_guard lock(arrival_);
    arrived.swap(arrived_);
  }
  if (arrived.empty()) return;
  std::move(arrived.begin(), arrived.end(), std::back_inserter(logs_));
  refresh();
}

void Console::refresh() {
  std::string text;
  // Collapsing compares neighbours only: A, A, B, A is shown as A, B, A. logs_ keeps them all, so
  // switching it off brings the repeats back.
  for (size_t i = 0; i < logs_.size(); ++i)
    if (!collapse->isOn || i == 0 || logs_[i].message != logs_[i - 1].message)
      text += colorOf(logs_[i].type) + logs_[i].message + "[-]\n";
  lines->text = text;
  scroll->invalidateBounds();
}

void Console::onTyped(std::string text) {
  // The subscription from onCreated is not taken off in onDisabled, hence the check for being
  // active.
  if (isActive() && text == toggleKey) setShown(!window->isActiveSelf());
}

void Console::setShown(bool shown) {
  window->setActive(shown);
  showButton->setActive(!shown);
}

void Console::Clear() {
  logs_.clear();
  refresh();
}

void Console::ScrollToBottom() {
  scroll->invalidateBounds();
  scroll->setDragAmount(0, 1, false);
}
