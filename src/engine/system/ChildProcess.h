// A program of ours that works for this one. Its standard input and output lead here, and when this program
// ends, however it does, that input is over: then the child is to end, too.
//
//   ChildProcess child({engine::programFolder() + "/devserver", "--until-eof"});
//   child.write("seed 1\n");
//   while (child.wait(100)) text += child.read();
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

class ChildProcess {
 public:
  explicit ChildProcess(const std::vector<std::string>& words);  // the program first
  ~ChildProcess();                                               // waits for its end
  ChildProcess(const ChildProcess&) = delete;

  bool hasEnded() const { return descriptor_ < 0; }  // or could not be started, or has closed its output
  size_t write(std::string_view bytes);              // what leaves without waiting; the number of bytes
  std::string read();                                // all that is there
  // Until there is something to read, or, if asked for, it takes more. False when the time is over.
  bool wait(int milliseconds, bool forRoom = false) const;
  void kill();  // one that does not answer

 private:
  void close();

  int process_ = -1, descriptor_ = -1;
};

}  // namespace engine
