// A piece of music: a tempo, a chord for each bar, parts written in steps of the chord, and a line of drums.
// It loops without a seam. All pieces are in D minor or F major, so that effects fit over them.
#pragma once

#include "Sound.h"

struct Piece {
  // Bars are repeated. In them 1 is the chord's root, "-" holds a tone, "." is silence; drums are k(ick),
  // s(nare), h(at) and t(om). A form has a sign for every four bars: where it is ".", the part rests.
  struct Line {
    std::string instrument;
    int octave;
    float pan;
    std::string form;
    std::vector<std::string> bars;
  };
  std::string name;
  float tempo, echo;
  std::string chords;  // a step of the scale for each bar
  std::vector<Line> lines;

  Sound render() const;
};

extern const std::vector<Piece> pieces;
