// The pages that the player has read in this story, so that he can look them up again.
#pragma once

#include <string>
#include <vector>

namespace Novel {

class LogManager {
 public:
  std::vector<std::string> arrLog;  // the oldest first
  int lognum = -1;                  // how many are kept; −1 until the first one comes

  void addLog(const std::string& name, const std::string& nameColor, const std::string& page);
  const std::vector<std::string>& getLogList() const { return arrLog; }
  std::string getLogText() const;  // the newest first
  // Entries as a label shows them: only the names of speakers are in colour, whatever players call
  // themselves.
  static std::string asLabel(const std::string& entries);
};

}  // namespace Novel
