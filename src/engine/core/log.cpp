/*
 * Passes each message to the one current sink, under a lock that is held while the sink runs.
 * Lines from several threads thus come one after another, and a sink that was replaced is not
 * running on another thread once `setLogSink` returns.
 */
#include "engine/core/log.h"

#include "engine/text/printable.h"

#include <cstdio>
#include <mutex>
#include <string>

namespace engine {
namespace {

void writeToStandardError(LogLevel level, std::string_view message) {
  if (level < LogLevel::warning) return;
  const char* kind = level == LogLevel::error ? "error" : "warning";
  std::fprintf(stderr, "%s: %s\n", kind, printable(message).c_str());  // a server may have written it
}

// Recursive: a sink may log.
std::recursive_mutex sinkLock;
// Made at first use, so it has its default before anything is logged.
LogSink& sink() {
  static LogSink current = writeToStandardError;
  return current;
}

}  // namespace

void log(LogLevel level, std::string_view message) {
  std::lock_guard lock(sinkLock);
  if (sink()) sink()(level, message);
}

LogSink setLogSink(LogSink next) {
  std::lock_guard lock(sinkLock);
  return std::exchange(sink(), std::move(next));
}

void logCurrentException(std::string_view where) {
  try {
    // Throws the current exception again to learn its type; with none being handled this would end
    // the program.
    throw;
  } catch (const std::exception& error) {
    logError(std::string(where) + ": " + error.what());
  } catch (...) {
    logError(std::string(where) + ": unknown failure");
  }
}

}  // namespace engine
