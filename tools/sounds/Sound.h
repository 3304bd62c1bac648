// Samples of a sound, and what all sounds are made of: waves, noise, filters and echoes. Noise is drawn from
// a seed, so the same description always gives the same sound. Pitches are in hertz, times in seconds.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

constexpr float rate = 44100, tau = 6.2831853f;

struct Sound {
  std::vector<float> l, r;
  explicit Sound(size_t n = 0) : l(n), r(n) {}
  size_t size() const { return l.size(); }
  void add(size_t at, float left, float right) {
    if (at < l.size()) l[at] += left, r[at] += right;
  }
};

struct Stage {  // what is heard directly, and what goes into the echo
  Sound dry, wet;
  explicit Stage(size_t n) : dry(n), wet(n) {}
  void add(size_t at, float l, float r, float wetness) {
    dry.add(at, l, r), wet.add(at, l * wetness, r * wetness);
  }
};

void seedNoise();  // of this thread
float noise();     // -1 to 1

class Filter {
 public:
  struct Bands {
    float low, band, high;
  };
  Bands step(float in, float hz, float q);

 private:
  float a = 0, b = 0;
};

float saw(float& phase, float step);  // without the harsh tones beyond the sampling rate
Sound echo(const Sound& in, float seconds);

float loudness(const Sound& sound);        // of its loudest 50 milliseconds, in decibels
void level(Sound& sound, float decibels);  // makes it that loud; peaks are bent, not cut
std::string ogg(const Sound& sound, int channels, float quality);
std::string spectrum(
    const Sound& sound);  // PNG: time to the right, 60 Hz to 15 kHz upwards, brighter is louder
