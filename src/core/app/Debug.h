// The client's own log, as its code calls it. It writes nothing to the player: a message is put together only
// while somebody listens, which is a test or a developer's setting.
//
//   Debug::LogError("[MSG00031] ", code, " at ", Debug::callStack);
//
// The parts of a message are texts, numbers, dates, scene objects (by name) or functions that return a text.
#pragma once

#include "engine/core/log.h"
#include "engine/text/format.h"

#include <atomic>
#include <string>
#include <type_traits>

class Debug {
 public:
  template <class... Parts>
  static void Log(const Parts&... message) {
    write(engine::LogLevel::info, message...);
  }
  template <class... Args>
  static void LogFormat(std::string_view format, const Args&... args) {
    write(engine::LogLevel::info, [&] { return engine::formatText(format, args...); });
  }
  template <class... Parts>
  static void LogWarning(const Parts&... message) {
    write(engine::LogLevel::warning, message...);
  }
  template <class... Parts>
  static void LogError(const Parts&... message) {
    write(engine::LogLevel::error, message...);
  }
  static void LogException(const std::exception& failure) { LogError(failure.what()); }
  static void LogException();  // the one being handled; call it inside a catch block

  // Where messages go: nowhere, until somebody sets a sink. Returns the former one.
  static engine::LogSink setSink(engine::LogSink sink);
  static std::string callStack();  // of the caller, a line for each function

  // What a development tool would do; none is attached to this client.
  static constexpr bool isDebugBuild = false;
  static bool IsEnable() { return false; }
  static void Break() {}
  static void DebugBreak() {}
  template <class... Args>
  static void DrawLine(const Args&...) {}
  template <class... Args>
  static void DrawRay(const Args&...) {}

 private:
  template <class Part>
  static std::string text(const Part& part) {
    if constexpr (std::is_invocable_v<const Part&>)
      return part();
    else if constexpr (requires { part->name(); })
      return part ? part->name() : std::string();
    else
      return engine::FormatArg(part).toText();
  }
  template <class... Parts>
  static void write(engine::LogLevel level, const Parts&... parts) {
    if (listening) send(level, (std::string() + ... + text(parts)));
  }
  static void send(engine::LogLevel level, const std::string& message);

  static inline std::atomic<bool> listening = false;
};
