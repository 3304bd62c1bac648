/*
 * Starts the server program as a child process and holds up construction until its first line of
 * output gives the gateway's address or a reason for failure. Later orders go to the same process,
 * one per line.
 */
#include "LocalServer.h"

static std::vector<std::string> commandOf(const std::string& program,
                                          const std::vector<std::string>& options) {
  std::vector<std::string> words{program, "--port", "0", "--web-port", "0", "--until-eof"};
  words.insert(words.end(), options.begin(), options.end());
  return words;
}

LocalServer::LocalServer(const std::string& program, const std::vector<std::string>& options)
    : process_(commandOf(program, options)) {
  // Its first line ends with the address of its gateway, http://127.0.0.1:PORT, or tells why there is none.
  std::string line;
  while (!process_.hasEnded() && line.find('\n') == line.npos) {
    process_.wait(-1);
    line += process_.read();
  }
  // Without a newline find gives npos, the largest size, so the whole text stays.
  line.resize(std::min(line.size(), line.find('\n')));
  const size_t address = line.rfind("http://");
  if (address != line.npos)
    gateway_ = line.substr(address + 7);
  else if (!line.empty())
    failure_ += ": " + line;
}

void LocalServer::tell(const std::string& order) { process_.write(order + "\n"); }
