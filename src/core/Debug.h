// The log of game code.
//
// A player's client writes none of it, and a message is put together only when somebody listens. Tests listen
// with `setSink`; with CINDERGATE_DEBUG=1 it goes to the engine's log, and so to the console.
#pragma once

#include "engine/core/log.h"
#include "engine/text/format.h"

#include <atomic>
#include <type_traits>

class Debug {
 public:
  // Texts, numbers and truth values are joined to one message: LogError("no quest ", id). A piece may also be
  // a function that makes a text, such as Debug::callStack.
  template <class... Piece>
  static void Log(const Piece&... pieces) {
    if (listening_) write(engine::LogLevel::info, join(pieces...));
  }
  template <class... Piece>
  static void LogWarning(const Piece&... pieces) {
    if (listening_) write(engine::LogLevel::warning, join(pieces...));
  }
  template <class... Piece>
  static void LogError(const Piece&... pieces) {
    if (listening_) write(engine::LogLevel::error, join(pieces...));
  }
  template <class... Arg>
  static void LogFormat(std::string_view pattern, const Arg&... args) {
    if (listening_) writeFormat(pattern, std::array<engine::FormatArg, sizeof...(Arg)>{args...});
  }
  static void LogException(const std::exception& exception) { LogError(exception.what()); }
  static void LogException();  // the one being handled: call it inside a catch block
  static std::string callStack();

  // Called from whichever thread logs. An empty sink switches the log off again. Returns the former one.
  static engine::LogSink setSink(engine::LogSink sink);

  static bool IsEnable() { return false; }
  static bool isDebugBuild() { return false; }

  // Marks in a scene view and pauses for a debugger, neither of which the client has.
  template <class... Arg>
  static void DrawLine(const Arg&...) {}
  template <class... Arg>
  static void DrawRay(const Arg&...) {}
  static void Break() {}
  static void DebugBreak() {}

 private:
  template <class... Piece>
  static std::string join(const Piece&... pieces) {
    return (std::string() + ... + text(pieces));
  }
  template <class Piece>
  static std::string text(const Piece& piece) {
    if constexpr (std::is_invocable_v<const Piece&>)
      return piece();
    else
      return engine::FormatArg(piece).toText();
  }
  static void write(engine::LogLevel level, const std::string& message);
  static void writeFormat(std::string_view pattern, std::span<const engine::FormatArg> args);

  static inline std::atomic<bool> listening_ = false;
};
