// Files of the player's device and of the client's content.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <system_error>

namespace engine {

// Whether a path from outside stays in the folder it is joined to: relative, without "..", backslash or NUL.
bool isSafePath(std::string_view path);

std::optional<std::string> readFile(const std::string& file);  // nothing when it is missing or unreadable

// Whether the content must be on the disk before the new file takes the old one's place. If not, a power cut
// may leave an empty file: for what can be made again and is written often.
enum class Flush { now, later };

// Makes the folder if it is missing and replaces the file whole: whatever happens on the way, a full disk or
// a power cut, the old content or the new one is there. Returns what went wrong.
std::error_code writeFile(const std::string& file, std::string_view content, unsigned permissions = 0644,
                          Flush flush = Flush::now);

// How the names of files end that `writeFile` has not completed yet. Each writer has its own; one whose
// client is killed leaves its file behind.
inline constexpr std::string_view unfinishedSuffix = ".unfinished";
// Removes such files from a folder and those below it once they are a day old.
void removeUnfinished(const std::string& folder);

}  // namespace engine
