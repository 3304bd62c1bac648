// An effect: layers of a wave or of noise, each sliding from one pitch to another. Those with a pitch take it
// from D, F, G, A and C, so that they fit over the music.
#pragma once

#include "Sound.h"

struct Effect {
  struct Layer {
    char wave;       // s(ine), (sa)w, b(ell), n(oise)
    float from, to;  // of noise the middle of its band
    float start, attack, length, gain;
  };
  std::string name;
  float wet;
  std::vector<Layer> layers;
  bool isLoop = false;  // keeps its loudness, and its end leads into its beginning

  Sound render() const;
};

extern const std::vector<Effect> taps, effects;
