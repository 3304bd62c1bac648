/*
 * Reads files whole and replaces them whole. writeFile() fills a new file beside the target and
 * then renames it, so readers find the old content or the new, not a part. A writer that is killed
 * in between leaves its unfinished file behind, which removeUnfinished() clears away a day later.
 */
#include "engine/system/files.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace engine {
namespace {

std::error_code lastError() { return {errno, std::generic_category()}; }

std::error_code writeNew(const std::string& file, std::string_view content, unsigned permissions,
                         Flush flush) {
  unlink(file.c_str());  // left over from a process with the same number, perhaps with other permissions
  // O_EXCL fails if the name exists again. The permissions count just when a file is created, less
  // what the umask takes away.
  const int descriptor = open(file.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, permissions);
  if (descriptor < 0) return lastError();
  std::error_code failure;
  // One write may take less than it was given: after 4 bytes of 10 the other 6 follow.
  while (!content.empty() && !failure) {
    const ssize_t written = write(descriptor, content.data(), content.size());
    if (written >= 0)
      content.remove_prefix(static_cast<size_t>(written));
    else if (errno != EINTR)
      failure = lastError();
  }
  // Has to come before the renaming, or a power cut could leave the final name with content that
  // never reached the disk.
  if (!failure && flush == Flush::now && fsync(descriptor) != 0) failure = lastError();
  // Closes after a failure, too, but reports the first error.
  if (close(descriptor) != 0 && !failure) failure = lastError();
  return failure;
}

std::string unfinishedName(const std::string& file) {
  // The process number keeps programs apart, the atomic count the threads and calls within one.
  static std::atomic<uint32_t> count;
  return file + "." + std::to_string(getpid()) + "-" + std::to_string(++count) +
         std::string(unfinishedSuffix);
}

}  // namespace

bool isSafePath(std::string_view path) {
  if (path.empty() || path.front() == '/') return false;
  // The length is given because the text would otherwise end at its zero byte, which is one of the
  // two letters looked for.
  if (path.find_first_of(std::string_view("\\\0", 2)) != path.npos) return false;
  for (size_t begin = 0; begin <= path.size();) {
    const size_t end = std::min(path.find('/', begin), path.size());
    // Compares whole parts: "a/.." gives "a" and "..", and is refused, while "..a" is an ordinary
    // name.
    if (path.substr(begin, end - begin) == "..") return false;
    begin = end + 1;
  }
  return true;
}

std::optional<std::string> readFile(const std::string& file) {
  std::error_code failure;
  // Opened at its end, so that tellg tells the size.
  std::ifstream stream(file, std::ios::binary | std::ios::ate);
  if (!stream || !std::filesystem::is_regular_file(file, failure)) return std::nullopt;
  // The size of what was opened: a writer may have replaced the file since.
  std::streamoff left = stream.tellg();
  if (left < 0 || !stream.seekg(0)) return std::nullopt;
  std::string content;
  content.reserve(static_cast<size_t>(left));
  // By parts that stay in the processor's cache: room for a large file costs more to clear than to fill.
  for (std::array<char, 1 << 16> part; left > 0;) {
    const auto next = std::min<std::streamoff>(left, part.size());
    // A file that has become shorter meanwhile gives nothing rather than a part.
    if (!stream.read(part.data(), next)) return std::nullopt;
    content.append(part.data(), static_cast<size_t>(next));
    left -= next;
  }
  return content;
}

std::error_code writeFile(const std::string& file, std::string_view content, unsigned permissions,
                          Flush flush) {
  std::error_code failure;
  const std::filesystem::path folder = std::filesystem::path(file).parent_path();
  // A bare file name has no folder to create.
  if (!folder.empty()) std::filesystem::create_directories(folder, failure);
  if (failure) return failure;
  // In the same folder as the target, as rename cannot cross file systems.
  const std::string unfinished = unfinishedName(file);
  failure = writeNew(unfinished, content, permissions, flush);
  if (!failure && std::rename(unfinished.c_str(), file.c_str()) != 0) failure = lastError();
  // The target is still as it was; the unfinished file alone has to go.
  if (failure) unlink(unfinished.c_str());
  return failure;
}

void removeUnfinished(const std::string& folder) {
  namespace fs = std::filesystem;
  // A day's grace spares the files that somebody is still writing.
  const auto yesterday = fs::file_time_type::clock::now() - std::chrono::hours(24);
  std::error_code failure;  // what cannot be looked at stays
  for (fs::recursive_directory_iterator file(folder, failure), end; !failure && file != end;
       file.increment(failure)) {
    // Apart from failure, which ends the walk: one file that vanishes meanwhile does not stop the
    // rest. On an error last_write_time returns the earliest time there is, so unknown has to be
    // checked before anything is removed.
    std::error_code unknown;
    if (file->path().string().ends_with(unfinishedSuffix) &&
        fs::last_write_time(file->path(), unknown) < yesterday && !unknown)
      fs::remove(file->path(), unknown);
  }
}

}  // namespace engine
