// Attacks with what chance brings: always the same few, or for as many seconds as FUZZ_SECONDS says.
//
//   FUZZ_SECONDS=600 build/check/tests --gtest_filter='Fuzz*'
//
// When one gets through, the log names its seed. With that in FUZZ_SEED, the run begins there.
#pragma once

#include "engine/json/Json.h"
#include "engine/math/Random.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <gtest/gtest.h>
#include <sys/time.h>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/common_interface_defs.h>
#endif

// So that the seed is told then, too.
extern "C" inline __attribute__((used)) const char* __ubsan_default_options() { return "abort_on_error=1"; }

namespace fuzz {

using engine::Random;

inline int32_t seed = 1;

inline double told(const char* variable, double otherwise) {
  const char* text = std::getenv(variable);
  return text ? std::atof(text) : otherwise;
}

inline void tellSeed() { std::fprintf(stderr, "FUZZ_SEED=%d\n", seed); }

// The next attack, or with 0 none. One that takes too long would be a way in, too.
inline void allow(time_t secondsOfProcessor) {
  const itimerval time{{}, {secondsOfProcessor, 0}};
  setitimer(ITIMER_PROF, &time, nullptr);
}

// Unless FUZZ_SECONDS says otherwise, `times` attacks. Each takes a Random.
template <class Attack>
void run(int32_t times, Attack attack) {
  using Clock = std::chrono::steady_clock;
#ifdef __SANITIZE_ADDRESS__
  __sanitizer_set_death_callback(tellSeed);
#endif
  std::signal(SIGABRT, [](int) { tellSeed(); });
  std::signal(SIGPROF, [](int) { std::abort(); });
  const double seconds = told("FUZZ_SECONDS", 0);
  const auto end = Clock::now() + std::chrono::duration<double>(seconds);
  seed = static_cast<int32_t>(told("FUZZ_SEED", 1));
  for (; seconds > 0 ? Clock::now() < end : times > 0; ++seed, --times) {
    SCOPED_TRACE("FUZZ_SEED=" + std::to_string(seed));
    Random random(seed);
    Random::game().seed(seed);
    Random::presentation().seed(seed);
    allow(60);
    attack(random);
    allow(0);
    if (testing::Test::HasFailure()) return;
  }
}

template <class List>
auto& any(List& list, Random& random) {
  return list[static_cast<size_t>(random.range(0, static_cast<int32_t>(std::size(list))))];
}

// Other bytes here and there, and pieces that are missing or come twice.
inline std::string damaged(std::string bytes, Random& random) {
  for (int32_t times = random.range(1, 5); times > 0 && !bytes.empty(); --times) {
    const auto size = static_cast<int32_t>(bytes.size());
    const auto at = static_cast<size_t>(random.range(0, size));
    const auto length = static_cast<size_t>(random.range(1, std::min(size, 20) + 1));
    switch (random.range(0, 5)) {
      case 0:
        bytes[at] = static_cast<char>(bytes[at] ^ 1 << random.range(0, 8));
        break;
      case 1:
        bytes[at] = any("\x00\x01\x7f\x80\xfe\xff", random);
        break;
      case 2:
        bytes.erase(at, length);
        break;
      case 3:
        bytes.insert(at, bytes.substr(static_cast<size_t>(random.range(0, size)), length));
        break;
      default:
        bytes.replace(at, length, length, any("\x00\xff", random));
    }
  }
  return bytes;
}

inline engine::Json& anyPart(engine::Json& whole, Random& random) {
  if (whole.size() == 0 || random.range(0, 8) == 0) return whole;
  return anyPart(whole.isArray() ? any(whole.items(), random) : any(whole.members(), random).value, random);
}

// Other values here and there. It can still be read, so that whatever lies behind has to cope with them.
inline std::string changed(const std::string& json, Random& random) {
  static const engine::Json values = engine::Json::parse(
      R"([0, 1, -1, 0.5, 1e-30, 1e30, -1e30, 255, 2147483647, -2147483648, 9223372036854775807,
          null, true, false, "", ".", "..", "/", "A", "RRGGBB", [], {}, [0, 0, 0, 0], [1e30, -1e30, 1, -1]])");
  engine::Json whole = engine::Json::parse(json);
  for (int32_t times = random.range(1, 5); times > 0; --times) {
    engine::Json value = random.range(0, 4) == 0 ? anyPart(whole, random) : any(values.items(), random);
    anyPart(whole, random) = std::move(value);
  }
  return whole.write();
}

// Numbers that nobody has thought of.
inline int64_t oddNumber(Random& random) {
  static constexpr int64_t odd[] = {-2,        -1,           0,         1,         100,       255,
                                    256,       65536,        INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN,
                                    1'000'000, 2'000'000'000};
  return any(odd, random);
}

// Takes a message apart without knowing its record.
class Message {
 public:
  explicit Message(std::string_view bytes) {
    for (size_t at = 0; at < bytes.size() && isSound_;) {
      Field field{takeVarint(bytes, at)};
      constexpr size_t sizes[] = {0, 8, 0, SIZE_MAX, SIZE_MAX, 4};
      const uint64_t wire = field.key & 7;
      size_t size = wire < std::size(sizes) ? sizes[wire] : SIZE_MAX;
      if (wire == varint) field.number = takeVarint(bytes, at);
      if (wire == delimited) size = takeVarint(bytes, at);
      isSound_ = isSound_ && field.key >= 8 && at <= bytes.size() && size <= bytes.size() - at;
      if (!isSound_) return;
      field.bytes = bytes.substr(at, size);
      at += size;
      fields_.push_back(std::move(field));
    }
  }
  bool isSound() const { return isSound_; }

  // Another value somewhere, something twice, or not at all.
  void spoil(Random& random) {
    constexpr int32_t mostFields = 30;
    if (fields_.empty() || random.range(0, 5) == 0) {  // zeros are not written
      const auto number = static_cast<uint64_t>(random.range(1, mostFields));
      fields_.push_back({number << 3 | varint, static_cast<uint64_t>(oddNumber(random))});
      return;
    }
    const auto at = fields_.begin() + random.range(0, static_cast<int32_t>(fields_.size()));
    Message inner(at->bytes);
    const int32_t what = random.range(0, 12);
    if (what == 0) {
      fields_.erase(at);
    } else if (what == 1) {
      fields_.insert(at, Field(*at));
    } else if ((at->key & 7) != delimited) {
      at->number = static_cast<uint64_t>(oddNumber(random));
    } else if (!at->bytes.empty() && inner.isSound() && what < 11) {
      inner.spoil(random);
      at->bytes = inner.write();
    } else {
      at->bytes = random.range(0, 2) == 0 ? "" : std::to_string(oddNumber(random));
    }
  }

  std::string write() const {
    std::string bytes;
    for (const Field& field : fields_) {
      addVarint(bytes, field.key);
      if ((field.key & 7) == varint) addVarint(bytes, field.number);
      if ((field.key & 7) == delimited) addVarint(bytes, field.bytes.size());
      bytes += field.bytes;
    }
    return bytes;
  }

 private:
  enum Wire { varint = 0, delimited = 2 };
  struct Field {
    uint64_t key, number = 0;
    std::string bytes{};
  };

  uint64_t takeVarint(std::string_view bytes, size_t& at) {
    uint64_t value = 0;
    for (int shift = 0; shift < 70 && at < bytes.size(); shift += 7) {
      const auto byte = static_cast<uint8_t>(bytes[at++]);
      value |= static_cast<uint64_t>(byte & 0x7F) << (shift & 63);
      if (byte < 0x80) return value;
    }
    isSound_ = false;
    return 0;
  }
  static void addVarint(std::string& bytes, uint64_t value) {
    for (; value >= 0x80; value >>= 7) bytes += static_cast<char>(value | 0x80);
    bytes += static_cast<char>(value);
  }

  std::vector<Field> fields_;
  bool isSound_ = true;
};

}  // namespace fuzz
