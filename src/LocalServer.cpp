#include "LocalServer.h"

#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

// Its standard input is a pipe of ours: when that closes, the server ends.
LocalServer::LocalServer(const std::string& program, const std::vector<std::string>& options) {
  int input[2], output[2];
  if (pipe2(input, O_CLOEXEC) != 0) return;
  if (pipe2(output, O_CLOEXEC) != 0) {
    close(input[0]);
    close(input[1]);
    return;
  }
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_adddup2(&files, input[0], STDIN_FILENO);
  posix_spawn_file_actions_adddup2(&files, output[1], STDOUT_FILENO);
  std::vector<const char*> words{program.c_str(), "--port", "0", "--web-port", "0", "--until-eof"};
  for (const std::string& option : options) words.push_back(option.c_str());
  words.push_back(nullptr);
  if (posix_spawn(&process_, program.c_str(), &files, nullptr, const_cast<char**>(words.data()), environ) !=
      0)
    process_ = -1;
  posix_spawn_file_actions_destroy(&files);
  close(input[0]);
  close(output[1]);
  input_ = input[1];
  output_ = output[0];

  // Its first line ends with the address of its gateway: http://127.0.0.1:PORT
  std::string line;
  char letter = 0;
  while (process_ > 0 && read(output_, &letter, 1) == 1 && letter != '\n') line += letter;
  const size_t address = line.rfind("http://");
  if (address != line.npos) gateway_ = line.substr(address + 7);
}

void LocalServer::tell(const std::string& order) const {
  if (input_ >= 0) dprintf(input_, "%s\n", order.c_str());
}

LocalServer::~LocalServer() {
  if (input_ >= 0) close(input_);
  if (output_ >= 0) close(output_);
  if (process_ > 0) waitpid(process_, nullptr, 0);
}
