/*
 * Passes messages of game code to one sink, which is shared by all threads and guarded by a lock.
 * The templates of the header test the listening flag without that lock, and only then build a
 * message and hand it over here.
 */
#include "core/Debug.h"

#include <cstdlib>
#include <execinfo.h>
#include <mutex>

namespace {

std::recursive_mutex sinkLock;  // recursive: a sink may log
engine::LogSink sink;

// Must stay below the lock and the sink: statics of one file are initialised in order, and setSink
// uses both.
const bool developerListens = [] {
  const char* setting = std::getenv("CINDERGATE_DEBUG");
  if (!setting || std::string_view(setting) != "1") return false;
  Debug::setSink(engine::log);  // and so to the console
  return true;
}();

}  // namespace

engine::LogSink Debug::setSink(engine::LogSink next) {
  std::lock_guard lock(sinkLock);
  listening_ = static_cast<bool>(next);
  return std::exchange(sink, std::move(next));
}

void Debug::write(engine::LogLevel level, const std::string& message) {
  std::lock_guard lock(sinkLock);
  // Calls a copy, since a sink may replace itself while it runs.
  if (auto current = sink) current(level, message);
}

void Debug::writeFormat(std::string_view pattern, std::span<const engine::FormatArg> args) {
  std::string message(pattern);
  try {
    message = engine::formatTextWith(pattern, args);
  } catch (const engine::FormatError&) {  // whether anyone listens must make no difference to the caller
  }
  write(engine::LogLevel::info, message);
}

void Debug::LogException() {
  if (!listening_) return;
  try {
    throw;
  } catch (const std::exception& exception) {
    LogException(exception);
  } catch (...) {
    LogError("unknown failure");
  }
}

std::string Debug::callStack() {
  void* frames[32];
  const int count = backtrace(frames, std::size(frames));
  char** names = backtrace_symbols(frames, count);
  std::string stack;
  // Frame 0 is this function itself. Without names the result is empty.
  for (int i = 1; names && i < count; ++i) stack += std::string("\n") + names[i];
  std::free(names);
  return stack;
}
