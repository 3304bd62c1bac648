// Collects the documentation of tags, and writes a page of it for those who write stories.
//
//   [doc]
//   tag=wait            several names share one description
//   group=Pace
//   title=Lets time pass
//   [desc]
//   Taps do nothing meanwhile.
//   [sample]
//   [wait time=1.5]
//   [param]
//   time=seconds
//   [_doc]
#pragma once

#include "DocObject.h"

#include <string_view>
#include <vector>

class DocManager {
 public:
  void read(std::string_view source);  // the blocks in it
  void addInfo(std::string_view line);
  std::string showInfo() const;  // as HTML

  std::vector<DocObject> arrDoc;

 private:
  void finish();

  DocObject obj;       // being read
  std::string status;  // its section
};
