// How robots move, written as clips and animators.
//
// Each motion is a few poses. States follow each other without a transition, so motions begin and end near
// the standing pose, and every clip sets every joint that any of them moves.
#pragma once

#include <string>
#include <vector>

struct File {
  std::string path;  // below the content
  std::string text;
};
std::vector<File> motionFiles();
