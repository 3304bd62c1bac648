// A large table saved and loaded, against the bare cost of packing and unpacking the same text with the same
// libraries.
#include "data/persist/GenralSaveworkAdpter.h"
#include "data/persist/SaveKeys.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <openssl/evp.h>
#include <random>
#include <zlib.h>

namespace {

constexpr size_t rowCount = 20000;

DSStuff sample() {
  std::mt19937 chance(1);
  const auto upTo = [&](int32_t most) {
    return static_cast<int32_t>(chance() % static_cast<uint32_t>(most));
  };
  DSStuff stuff;
  for (size_t i = 0; i < rowCount; ++i) {
    const std::string id = std::to_string(i);
    stuff.RobotPartsDSDataList.push_back(
        make<RobotPartsDSData>({.ID = static_cast<int32_t>(i),
                                .GroupID = upTo(2000),
                                .Name = "Part " + id,
                                .Place = upTo(4),
                                .Cost = upTo(900),
                                .HP = upTo(5000),
                                .HEDEF = upTo(300),
                                .CSDEF = upTo(300),
                                .APDEF = upTo(300),
                                .Model3DID = "robot_" + std::to_string(upTo(2000)),
                                .Description = "Carries weapons of class " + id,
                                .update_time = 1'700'000'000 + upTo(90'000'000)}));
  }
  return stuff;
}

std::string bareCipher(std::string_view bytes, bool encrypting) {
  const unsigned char key[16] = {1}, iv[16] = {2};
  std::string out(bytes.size() + 16, '\0');
  int written = 0, rest = 0;
  EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
  EVP_CipherInit_ex(context, EVP_aes_128_cbc(), nullptr, key, iv, encrypting);
  EVP_CipherUpdate(context, reinterpret_cast<unsigned char*>(out.data()), &written,
                   reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
  EVP_CipherFinal_ex(context, reinterpret_cast<unsigned char*>(out.data()) + written, &rest);
  EVP_CIPHER_CTX_free(context);
  out.resize(static_cast<size_t>(written + rest));
  return out;
}

void saveAndLoad(benchmark::State& state) {
  SaveKeys::use({.DATA_PRE_CRYPT_KEY = "A", .SAVE_DATA_CRYPT_KEY = "b"});
  const std::string file = std::filesystem::temp_directory_path() / "cindergate-bench.dat";
  const DSStuff stuff = sample();
  for (auto _ : state) {
    GenralSaveworkAdpter<DSStuff> work(file);
    work.Save(stuff);
    if (work.Load()->RobotPartsDSDataList.size() != rowCount) state.SkipWithError("rows were lost");
  }
  std::filesystem::remove(file);
}
BENCHMARK(saveAndLoad)->Unit(benchmark::kMillisecond);

void saveAndLoad_bare(benchmark::State& state) {
  const std::string text = engine::toJson(sample());
  for (auto _ : state) {
    uLongf packedSize = compressBound(text.size()), size = text.size();
    std::string packed(packedSize, '\0'), unpacked(size, '\0');
    compress(reinterpret_cast<Bytef*>(packed.data()), &packedSize,
             reinterpret_cast<const Bytef*>(text.data()), size);
    packed.resize(packedSize);
    const std::string decrypted = bareCipher(bareCipher(packed, true), false);
    uncompress(reinterpret_cast<Bytef*>(unpacked.data()), &size,
               reinterpret_cast<const Bytef*>(decrypted.data()), decrypted.size());
    if (unpacked != text) state.SkipWithError("the text was lost");
  }
  state.SetLabel("at most 1.5 times this");
}
BENCHMARK(saveAndLoad_bare)->Unit(benchmark::kMillisecond);

}  // namespace
