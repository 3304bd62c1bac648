// What may befall a device while it saves: the process is killed between any two file operations, or the disk
// takes no more.
#pragma once

#include <csignal>
#include <functional>
#include <sys/ptrace.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

// Runs `work` in a process of its own and kills that before its file operation number `at`. Returns whether
// there was one; otherwise the work was done.
inline bool runKilledAt(int at, const std::function<void()>& work) {
  const pid_t child = fork();
  if (child == 0) {
    ptrace(PTRACE_TRACEME, 0, nullptr, nullptr);
    raise(SIGSTOP);
    work();
    _exit(0);
  }
  int state = 0;
  waitpid(child, &state, 0);
  ptrace(PTRACE_SETOPTIONS, child, nullptr, PTRACE_O_TRACESYSGOOD | PTRACE_O_EXITKILL);
  while (true) {
    ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
    waitpid(child, &state, 0);
    if (WIFEXITED(state)) {
      EXPECT_EQ(WEXITSTATUS(state), 0);
      return false;
    }
    if (WIFSIGNALED(state)) return ADD_FAILURE() << "died of signal " << WTERMSIG(state), false;
    __ptrace_syscall_info call{};
    ptrace(static_cast<__ptrace_request>(PTRACE_GET_SYSCALL_INFO), child, sizeof call, &call);
    if (call.op != PTRACE_SYSCALL_INFO_ENTRY) continue;
    switch (call.entry.nr) {
      case SYS_openat:
      case SYS_write:
      case SYS_fsync:
      case SYS_close:
#ifdef SYS_rename
      case SYS_rename:
      case SYS_unlink:
      case SYS_mkdir:
#endif
      case SYS_renameat:
      case SYS_unlinkat:
      case SYS_mkdirat:
        if (at-- > 0) continue;
        kill(child, SIGKILL);
        waitpid(child, &state, 0);
        return true;
      default:;
    }
  }
}

// While it lives, no file can be written beyond that many bytes.
class FullDisk {
 public:
  explicit FullDisk(rlim_t bytes = 0) : formerHandler_(signal(SIGXFSZ, SIG_IGN)) {
    getrlimit(RLIMIT_FSIZE, &former_);
    const rlimit tight{bytes, former_.rlim_max};
    setrlimit(RLIMIT_FSIZE, &tight);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &former_);
    signal(SIGXFSZ, formerHandler_);
  }
  FullDisk(const FullDisk&) = delete;
  FullDisk& operator=(const FullDisk&) = delete;

 private:
  rlimit former_{};
  void (*formerHandler_)(int);
};
