// The engine's log: levels, one sink that tests and tools may replace, and the guard that turns an exception
// into a log line at the places where broken input must not end the client.
#pragma once

#include <exception>
#include <functional>
#include <string_view>

namespace engine {

enum class LogLevel { debug, info, warning, error };

// May be called from any thread.
void log(LogLevel level, std::string_view message);
inline void logInfo(std::string_view message) { log(LogLevel::info, message); }
inline void logWarning(std::string_view message) { log(LogLevel::warning, message); }
inline void logError(std::string_view message) { log(LogLevel::error, message); }

// Where lines go. The first sink writes warnings and errors to the standard error stream; an empty one drops
// all.
using LogSink = std::function<void(LogLevel, std::string_view)>;
LogSink setLogSink(LogSink sink);  // returns the former sink

// Logs the exception being handled as "<where>: <what>". Call it inside a catch block.
void logCurrentException(std::string_view where);

// Runs `call`; a failure is logged under `where` and the caller goes on. Returns whether the call returned.
template <class F>
bool guarded(std::string_view where, F&& call) {
  try {
    call();
    return true;
  } catch (...) {
    logCurrentException(where);
    return false;
  }
}

}  // namespace engine
