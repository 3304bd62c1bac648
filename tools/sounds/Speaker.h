// Somebody who speaks without words: sung syllables, as through a headset. Each has a pitch, a throat and a
// tempo of his own; the mood of a line gives its length and where its pitch goes.
#pragma once

#include "Sound.h"

struct Speaker {
  std::string name;
  float pitch, throat, tempo;  // Hz; 1 for a man, 1.2 for a woman; syllables a second
  std::string vowels;          // each line begins with another of them

  struct Line {
    std::string suffix;
    size_t syllables;
    float rise;  // in half tones
  };
  Sound say(const Line& line, size_t first) const;
};

extern const std::vector<Speaker> pilots;
extern const std::vector<Speaker::Line> pilotLines;
extern const Speaker adjutant;
extern const std::vector<Speaker::Line> adjutantLines;
