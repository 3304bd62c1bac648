/*
 * Starts a program with one end of a socket pair as its standard input and output, and talks to it
 * through the other without blocking. An open descriptor_ stands for a living connection: any
 * lasting error or the child's end closes it, and from then on reading and writing do nothing. The
 * process itself is collected in the destructor.
 */
#include "engine/system/ChildProcess.h"

#include <cerrno>
#include <csignal>
#include <poll.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

namespace engine {

// A pair of sockets and no pipes: writing to a child that is gone would end this program by a signal.
ChildProcess::ChildProcess(const std::vector<std::string>& words) {
  // The first end stays here, the second is the child's. This program closes its copy of the
  // second after the start, or read() would not notice that the child is gone.
  int ends[2];
  // The child must not inherit the first end, or its input would not end with this program. The
  // copies made by dup2 lose the close-on-exec flag and stay open.
  if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0) return;
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  for (const int standard : {STDIN_FILENO, STDOUT_FILENO})
    posix_spawn_file_actions_adddup2(&files, ends[1], standard);
  std::vector<char*> arguments;
  for (const std::string& word : words) arguments.push_back(const_cast<char*>(word.c_str()));
  arguments.push_back(nullptr);
  if (posix_spawn(&process_, arguments[0], &files, nullptr, arguments.data(), environ) != 0) process_ = -1;
  posix_spawn_file_actions_destroy(&files);
  ::close(ends[1]);
  descriptor_ = ends[0];
  if (process_ < 0) close();
}

ChildProcess::~ChildProcess() {
  // Comes before the waiting: a child that reads until its input is over would otherwise not end.
  close();
  while (process_ > 0 && waitpid(process_, nullptr, 0) < 0 && errno == EINTR) continue;
}

void ChildProcess::close() {
  if (descriptor_ >= 0) ::close(std::exchange(descriptor_, -1));
}

void ChildProcess::kill() {
  // A process number of -1 would send the signal to every process that this one may reach.
  if (process_ > 0) ::kill(process_, SIGKILL);
  close();
}

size_t ChildProcess::write(std::string_view bytes) {
  if (hasEnded()) return 0;
  const ssize_t sent = send(descriptor_, bytes.data(), bytes.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
  if (sent >= 0) return static_cast<size_t>(sent);
  // A full buffer or an interruption is no end: the caller gets 0 and can try again.
  if (errno != EAGAIN && errno != EINTR) close();
  return 0;
}

std::string ChildProcess::read() {
  std::string heard;
  char part[1 << 16];
  while (!hasEnded()) {
    const ssize_t length = recv(descriptor_, part, sizeof part, MSG_DONTWAIT);
    if (length > 0)
      heard.append(part, static_cast<size_t>(length));
    else if (length < 0 && errno == EAGAIN)
      break;
    else if (length == 0 || errno != EINTR)
      close();
  }
  return heard;
}

bool ChildProcess::wait(int milliseconds, bool forRoom) const {
  // Reading counts even when room is asked for, so a child that waits for its own output to be
  // taken wakes the caller, too.
  pollfd entry{descriptor_, static_cast<short>(forRoom ? POLLIN | POLLOUT : POLLIN), 0};
  return hasEnded() || ::poll(&entry, 1, milliseconds) > 0;
}

}  // namespace engine
