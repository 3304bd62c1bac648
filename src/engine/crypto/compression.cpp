#include "engine/crypto/compression.h"

#include <limits>
#include <zlib.h>

namespace engine {
namespace {

constexpr uInt most = std::numeric_limits<uInt>::max();
constexpr int windowBits(Packing packing) { return packing == Packing::gzip ? MAX_WBITS + 16 : MAX_WBITS; }

// Hands the library the next stretch of input; its counters have 32 bits.
class Input {
 public:
  Input(z_stream& stream, std::string_view bytes) : stream_(stream), rest_(bytes) { refill(); }
  void refill() {
    if (stream_.avail_in || rest_.empty()) return;
    const size_t next = std::min<size_t>(rest_.size(), most);
    stream_.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(rest_.data()));
    stream_.avail_in = static_cast<uInt>(next);
    rest_.remove_prefix(next);
  }
  bool isLast() const { return rest_.empty(); }

 private:
  z_stream& stream_;
  std::string_view rest_;
};

// Runs `step` into a growing text until the stream ends.
template <class Step>
std::string collect(z_stream& stream, size_t expected, size_t limit, Step step) {
  const size_t largest = std::min(limit, SIZE_MAX - 1) + 1;  // one more than allowed shows that there is more
  std::string out;
  size_t filled = 0;
  for (int state = Z_OK; state != Z_STREAM_END;) {
    if (filled == out.size()) out.resize(std::min(largest, std::max(expected, 2 * filled)));
    const uInt room = static_cast<uInt>(std::min<size_t>(out.size() - filled, most));
    stream.next_out = reinterpret_cast<Bytef*>(out.data() + filled);
    stream.avail_out = room;
    state = step();
    filled += room - stream.avail_out;
    if (filled > limit) throw CompressionError("the stream is longer than allowed");
    // "No progress possible" with room left means that the input has ended too early.
    if (state != Z_OK && state != Z_STREAM_END && (state != Z_BUF_ERROR || stream.avail_out))
      throw CompressionError(stream.msg ? stream.msg : "the compressed stream is damaged");
  }
  out.resize(filled);
  return out;
}

// How much a stream may hold. Gzip says so in its last four bytes; what it says is believed only within the
// most that deflate can pack.
size_t expectedSize(std::string_view packed, Packing packing) {
  if (packing != Packing::gzip || packed.size() < 4) return 4 * packed.size() + 64;
  size_t size = 0;
  for (size_t i = 1; i <= 4; ++i) size = size << 8 | static_cast<unsigned char>(packed[packed.size() - i]);
  return std::min(size, 1032 * packed.size()) + 1;
}

}  // namespace

std::string compress(std::string_view bytes, Packing packing) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, windowBits(packing), 8, Z_DEFAULT_STRATEGY) !=
      Z_OK)
    throw CompressionError("compression could not start");
  const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, deflateEnd);
  Input input(stream, bytes);
  return collect(stream, bytes.size() / 2 + 64, SIZE_MAX, [&] {
    input.refill();
    return deflate(&stream, input.isLast() ? Z_FINISH : Z_NO_FLUSH);
  });
}

std::string decompress(std::string_view packed, Packing packing, size_t limit) {
  z_stream stream{};
  if (inflateInit2(&stream, windowBits(packing)) != Z_OK)
    throw CompressionError("decompression could not start");
  const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
  Input input(stream, packed);
  return collect(stream, expectedSize(packed, packing), limit, [&] {
    input.refill();
    return inflate(&stream, Z_NO_FLUSH);
  });
}

}  // namespace engine
