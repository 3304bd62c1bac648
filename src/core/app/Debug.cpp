/*
 * Keeps the one sink that the header's templates send to. They read the listening flag without the
 * lock, so the sink may be gone by the time a finished message arrives, and sending tests it
 * again.
 */
#include "core/app/Debug.h"

#include <cstdlib>
#include <exception>
#include <execinfo.h>
#include <mutex>

namespace {

std::recursive_mutex sinkLock;  // recursive: a sink may log
engine::LogSink currentSink;

}  // namespace

engine::LogSink Debug::setSink(engine::LogSink sink) {
  std::lock_guard lock(sinkLock);
  listening = sink != nullptr;
  return std::exchange(currentSink, std::move(sink));
}

void Debug::send(engine::LogLevel level, const std::string& message) {
  std::lock_guard lock(sinkLock);
  if (currentSink) currentSink(level, message);
}

void Debug::LogException() {
  if (!listening) return;
  try {
    // Rethrows the current exception to learn its type; with none in flight this would end the
    // program.
    throw;
  } catch (const std::exception& failure) {
    LogException(failure);
  } catch (...) {
    LogError("unknown failure");
  }
}

std::string Debug::callStack() {
  void* frames[32];
  const int count = backtrace(frames, std::size(frames));
  char** names = backtrace_symbols(frames, count);
  std::string stack;
  for (int i = 1; names && i < count; ++i) stack += std::string("\n") + names[i];
  std::free(names);
  return stack;
}
