// Attacks with what chance brings, for a moment, or for as many seconds as FUZZ_SECONDS says:
//
//   FUZZ_SECONDS=600 build/check/tests --gtest_filter='Fuzz*'
//
// When one gets through, the log names its seed. With that in FUZZ_SEED, the run begins there.
#pragma once

#include "engine/json/Json.h"
#include "engine/math/Random.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <gtest/gtest.h>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/common_interface_defs.h>
#endif

namespace fuzz {

using engine::Random;

inline int32_t seed = 1;

inline double told(const char* variable, double otherwise) {
  const char* text = std::getenv(variable);
  return text ? std::atof(text) : otherwise;
}

// `attack` takes a Random. None may take long: that would be a way in, too.
template <class Attack>
void run(Attack attack) {
  using Clock = std::chrono::steady_clock;
  constexpr double longest = 20;  // seconds of the processor
#ifdef __SANITIZE_ADDRESS__
  __sanitizer_set_death_callback([] { std::fprintf(stderr, "FUZZ_SEED=%d\n", seed); });
#endif
  const auto end = Clock::now() + std::chrono::duration<double>(told("FUZZ_SECONDS", 0.5));
  for (seed = static_cast<int32_t>(told("FUZZ_SEED", 1)); Clock::now() < end; ++seed) {
    SCOPED_TRACE("FUZZ_SEED=" + std::to_string(seed));
    const std::clock_t before = std::clock();
    Random random(seed);
    attack(random);
    EXPECT_LT(static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC, longest);
    if (testing::Test::HasFailure()) return;
  }
}

template <class List>
auto& any(List& list, Random& random) {
  return list[static_cast<size_t>(random.range(0, static_cast<int32_t>(list.size())))];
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

}  // namespace fuzz
