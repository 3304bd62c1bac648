// Makes all sounds: `sounds CONTENT [FOLDER]` writes them as Ogg Vorbis files and tells how loud they are.
//
// With a folder it also draws the spectrum of each there, to judge a change by eye.
#include "Effect.h"
#include "Piece.h"
#include "Speaker.h"
#include "engine/system/files.h"

#include <atomic>
#include <cstdio>
#include <functional>
#include <thread>

namespace {

struct Job {
  std::string path;
  std::function<Sound()> make;
  float loudness;
  int channels;
  float quality;
};

// By default music plays at an eighth of its level and all else at half: hence the loudness of each kind.
std::vector<Job> jobs() {
  std::vector<Job> all;
  for (const Piece& piece : pieces)
    all.push_back({"BGM/" + piece.name, [&] { return piece.render(); }, -12, 2, 0.3f});
  for (const Effect& tap : taps)
    all.push_back({"SE/" + tap.name, [&] { return tap.render(); }, -22, 1, 0.3f});
  for (const Effect& effect : effects)
    all.push_back({"SE/" + effect.name, [&] { return effect.render(); }, -16, 1, 0.3f});
  auto speak = [&](const Speaker& speaker, const std::vector<Speaker::Line>& lines) {
    for (size_t i = 0; i < lines.size(); ++i)
      all.push_back({"CV/" + speaker.name + lines[i].suffix,
                     [&speaker, &line = lines[i], i] { return speaker.say(line, i); }, -16, 1, 0.2f});
  };
  for (const Speaker& pilot : pilots) speak(pilot, pilotLines);
  speak(adjutant, adjutantLines);
  return all;
}

bool write(const std::string& file, const std::string& bytes) {
  const auto problem = engine::writeFile(file, bytes, 0644, engine::Flush::later);
  if (problem) std::fprintf(stderr, "%s: %s\n", file.c_str(), problem.message().c_str());
  return !problem;
}

}  // namespace

int main(int count, char** words) {
  if (count < 2) return std::fprintf(stderr, "sounds CONTENT [FOLDER FOR SPECTRA]\n"), 2;
  const std::vector<Job> all = jobs();
  std::atomic<size_t> next = 0;
  std::atomic<bool> isWell = true;
  auto work = [&] {
    for (size_t i; (i = next++) < all.size();) {
      const Job& job = all[i];
      Sound sound = job.make();
      if (job.channels == 1) sound.r = sound.l;  // what is written is what is measured
      level(sound, job.loudness);
      const std::string file = ogg(sound, job.channels, job.quality);
      if (!write(std::string(words[1]) + "/sounds/Sounds/" + job.path + ".ogg", file)) isWell = false;
      if (count > 2 && !write(std::string(words[2]) + "/" + job.path + ".png", spectrum(sound)))
        isWell = false;
      std::printf("%-28s %6.2f s %5zu kB %6.1f dB\n", job.path.c_str(),
                  static_cast<float>(sound.size()) / rate, (file.size() + 500) / 1000, loudness(sound));
    }
  };
  std::vector<std::jthread> threads;
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) threads.emplace_back(work);
  threads.clear();  // waits for them
  return isWell ? 0 : 1;
}
