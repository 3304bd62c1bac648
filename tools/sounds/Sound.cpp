/*
 * Holds the building blocks for making sounds, and the ways to measure, level, encode and picture
 * a finished one. The noise is a sequence kept for each thread, so seedNoise has to come before a
 * render that should be repeatable. Filters and saws carry their state from sample to sample in
 * what the caller keeps, and therefore need one object or phase for each voice. level relies on
 * loudness to approach its aim, while ogg and spectrum only read the sound.
 */
#include "Sound.h"

#include "engine/draw/Image.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vorbis/vorbisenc.h>

namespace {
// Each thread has its own sequence, so sounds rendered side by side do not take each other's
// numbers.
thread_local uint32_t chance = 7;
}

void seedNoise() { chance = 7; }
float noise() {
  // Overflow is wanted here: unsigned arithmetic wraps, and the signed reading of the result is
  // scaled to -1 to 1.
  chance = chance * 1664525u + 1013904223u;
  return static_cast<float>(static_cast<int32_t>(chance)) / 2147483648.0f;
}

Filter::Bands Filter::step(float in, float hz, float q) {
  // The clamp keeps x at or below about 1.28, short of a quarter turn, where the tangent runs off
  // to infinity.
  const float x = 3.1415927f * std::clamp(hz, 20.0f, 18000.0f) / rate;
  const float g = x * (15 - x * x) / (15 - 6 * x * x), k = 1 / q;  // the tangent, near enough
  // a and b are the filter's memory. The new band is solved for directly instead of using the last
  // one, which keeps the filter stable when the pitch changes with every sample.
  const float band = (a + g * (in - b)) / (1 + g * (g + k)), low = b + g * band;
  a = 2 * band - a, b = 2 * low - b;
  return {low, band, in - k * band - low};
}

float saw(float& phase, float step) {
  // step is the part of a wave that passes in one sample. It must be above 0, as it divides below,
  // and less than 1, as only one turn is taken off.
  phase += step - (phase + step >= 1 ? 1.0f : 0.0f);
  // Rounds the jump within one step on either side and is zero elsewhere. At phase 0 it lifts the
  // plain -1 to 0, the middle of the jump.
  auto bend = [](float t) { return t < 1 ? t + t - t * t - 1 : 0; };
  return 2 * phase - 1 - bend(phase / step) + bend((1 - phase) / step);
}

// Eight delays that feed each other.
Sound echo(const Sound& in, float seconds) {
  constexpr size_t length[8] = {1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797};
  std::array<std::vector<float>, 8> line;
  std::array<float, 8> damped{}, gain{};
  std::array<size_t, 8> at{};
  for (size_t i = 0; i < 8; ++i) {
    line[i].resize(length[i]);
    // A tone going round falls by 60 dB in the given seconds: for one second the shortest line
    // keeps about 0.8 each time. The last factor is one over the root of 8 and undoes the growth
    // from the mixing below.
    gain[i] = std::pow(0.001f, static_cast<float>(length[i]) / (rate * seconds)) * 0.35355f;
  }
  Sound out(in.size());
  for (size_t n = 0; n < in.size(); ++n) {
    float v[8];
    // Smooths what leaves each line, so high tones die away sooner than low ones.
    for (size_t i = 0; i < 8; ++i) v[i] = damped[i] += 0.45f * (line[i][at[i]] - damped[i]);
    out.l[n] = (v[0] + v[2] - v[4] + v[6]) / 2, out.r[n] = (v[1] + v[3] - v[5] + v[7]) / 2;
    // Sums and differences at distances 1, 2 and 4 blend all eight values into each other in three
    // rounds.
    for (size_t s = 1; s < 8; s *= 2)
      for (size_t i = 0; i < 8; ++i)
        if (!(i & s)) {
          const float sum = v[i] + v[i | s], difference = v[i] - v[i | s];
          v[i] = sum, v[i | s] = difference;
        }
    for (size_t i = 0; i < 8; ++i) {
      // Written to the place just read, so it is heard again one line length later. Left feeds the
      // even lines, right the odd ones.
      line[i][at[i]] = v[i] * gain[i] + (i % 2 ? in.r[n] : in.l[n]);
      if (++at[i] == length[i]) at[i] = 0;
    }
  }
  return out;
}

float loudness(const Sound& s) {
  const size_t window = static_cast<size_t>(0.05f * rate);
  double best = 0;
  // Windows overlap by half, so that a peak on the border of two is not missed.
  for (size_t at = 0; at < s.size(); at += window / 2) {
    double sum = 0;
    for (size_t i = at; i < std::min(s.size(), at + window); ++i)
      sum += (s.l[i] * s.l[i] + s.r[i] * s.r[i]) / 2;
    best = std::max(best, sum / static_cast<double>(window));
  }
  // The floor gives silence -120 decibels instead of minus infinity.
  return static_cast<float>(10 * std::log10(std::max(best, 1e-12)));
}

void level(Sound& s, float decibels) {
  const Sound original = s;
  float gain = 1;
  for (int pass = 0; pass < 4; ++pass) {  // bending takes some loudness away again
    // Corrects by what is still lacking: 2 dB too quiet makes the gain 1.26 times larger. The gain
    // is applied to the original, so the bending does not pile up from pass to pass.
    gain *= std::pow(10.0f, (decibels - loudness(s)) / 20);
    for (size_t i = 0; i < s.size(); ++i) {
      s.l[i] = std::tanh(original.l[i] * gain) * 0.97f;
      s.r[i] = std::tanh(original.r[i] * gain) * 0.97f;
    }
  }
}

std::string ogg(const Sound& s, int channels, float quality) {
  vorbis_info info;
  vorbis_comment comment;
  vorbis_dsp_state dsp;
  vorbis_block block;
  ogg_stream_state stream;
  ogg_page page;
  ogg_packet packet, more[2];
  std::string out;
  vorbis_info_init(&info);
  vorbis_encode_init_vbr(&info, channels, static_cast<long>(rate), quality);
  vorbis_comment_init(&comment);
  vorbis_analysis_init(&dsp, &info);
  vorbis_block_init(&dsp, &block);
  ogg_stream_init(&stream, 1);  // a fixed number: the same sound gives the same file
  vorbis_analysis_headerout(&dsp, &comment, &packet, &more[0], &more[1]);
  for (ogg_packet* each : {&packet, &more[0], &more[1]}) ogg_stream_packetin(&stream, each);
  // Passes on whether there was a page, so the loops below can run on it with empty bodies.
  auto put = [&](int isReady) {
    if (!isReady) return false;
    out.append(reinterpret_cast<char*>(page.header), static_cast<size_t>(page.header_len));
    out.append(reinterpret_cast<char*>(page.body), static_cast<size_t>(page.body_len));
    return true;
  };
  // Forces the headers out, because the sound itself must begin on a fresh page.
  while (put(ogg_stream_flush(&stream, &page))) {
  }
  // Starts at 1 only to enter the loop. The last round finds no samples left, reports the end to
  // the encoder and drains it.
  for (size_t at = 0, count = 1; count; at += count) {
    count = std::min<size_t>(4096, s.size() - at);
    if (count) {
      float** buffer = vorbis_analysis_buffer(&dsp, static_cast<int>(count));
      // With one channel only the left side is written.
      for (int c = 0; c < channels; ++c) std::copy_n((c ? s.r : s.l).data() + at, count, buffer[c]);
    }
    vorbis_analysis_wrote(&dsp, static_cast<int>(count));  // none: the end
    while (vorbis_analysis_blockout(&dsp, &block) == 1) {
      vorbis_analysis(&block, nullptr), vorbis_bitrate_addblock(&block);
      while (vorbis_bitrate_flushpacket(&dsp, &packet)) {
        ogg_stream_packetin(&stream, &packet);
        while (put(ogg_stream_pageout(&stream, &page))) {
        }
      }
    }
  }
  while (put(ogg_stream_flush(&stream, &page))) {
  }
  // Cleared in the reverse order of their making, as the later ones refer to the info.
  ogg_stream_clear(&stream), vorbis_block_clear(&block), vorbis_dsp_clear(&dsp);
  vorbis_comment_clear(&comment), vorbis_info_clear(&info);
  return out;
}

std::string spectrum(const Sound& s) {
  engine::Image image(320, 100, {0, 0, 0, 1});
  for (int y = 0; y < image.height; ++y) {
    // Rows rise by equal ratios: row 0 is 60 Hz, row 50 about 949.
    const float pitch = 60 * std::pow(250.0f, static_cast<float>(y) / static_cast<float>(image.height));
    Filter filter;
    std::vector<float> energy(static_cast<size_t>(image.width));
    for (size_t i = 0; i < s.size(); ++i) {
      // At its middle the band comes out 6 times as strong, as q says, and the division takes that
      // back.
      const float v = filter.step((s.l[i] + s.r[i]) / 2, pitch, 6).band / 6;
      energy[i * energy.size() / s.size()] += v * v;
    }
    for (int x = 0; x < image.width; ++x) {
      const float mean =
          energy[static_cast<size_t>(x)] * static_cast<float>(energy.size()) / static_cast<float>(s.size());
      // -75 dB and below is black, -15 dB and above full brightness.
      const float bright = std::clamp((10 * std::log10(mean + 1e-9f) + 75) / 60, 0.0f, 1.0f);
      uint8_t* pixel = image.pixel(x, y);
      // Red rises faster than green, so the colour goes from red to yellow: half brightness gives
      // 204 and 63.
      pixel[0] = static_cast<uint8_t>(255 * std::min(1.0f, bright * 1.6f));
      pixel[1] = static_cast<uint8_t>(255 * bright * bright);
    }
  }
  return engine::encodePng(image);
}
