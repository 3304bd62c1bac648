// A window for developers, with what the engine's log reports.
//
// Its template is "Console". It switches itself off when it starts, and nothing in the game switches it on
// again: a developer adds it to a scene and calls `setActive(true)` on its object. Only then does it listen.
#pragma once

#include "core/prelude.h"
#include "engine/core/log.h"

#include <mutex>

namespace engine {
class Label;
class ScrollView;
class Toggle;
}  // namespace engine

class Console : public Component {
 public:
  struct Log {
    std::string message, stackTrace;
    engine::LogLevel type;
  };

  std::string toggleKey = "`";
  Ref<Object> window, showButton;
  Ref<engine::Label> lines;
  Ref<engine::ScrollView> scroll;
  Ref<engine::Toggle> collapse;  // hides messages that repeat the one before

  // What its buttons do.
  void Clear();
  void Close() { setShown(false); }
  void Open() { setShown(true); }
  void ScrollToBottom();

  void HandleLog(std::string_view message, std::string stackTrace, engine::LogLevel type);  // from any thread
  const std::vector<Log>& logs() const { return logs_; }

  void onCreated() override;
  void onEnabled() override;
  void onFirstActive() override;
  void onStep() override;
  void onDisabled() override;

 private:
  void onTyped(std::string text);
  void setShown(bool shown);
  void refresh();

  std::vector<Log> logs_;
  std::vector<Log> arrived_;
  std::mutex arrival_;
  engine::LogSink formerSink_;
};
