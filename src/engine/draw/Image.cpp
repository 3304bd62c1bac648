/*
 * Decodes, changes, scales and encodes pictures held as bytes. A file is tried as PNG, then as
 * JPEG; both decoders write RGBA from the bottom row up into room made after the size is checked,
 * and the colours at transparent edges are then spread. Scaling mixes rows and then columns by
 * weights worked out beforehand. Access to single pixels is not checked against the sides, so
 * callers must stay inside.
 */
#include "engine/draw/Image.h"

#include "engine/core/log.h"
#include "engine/core/rehearsal.h"

#include <map>
#include <mutex>
#include <png.h>
#include <turbojpeg.h>

namespace engine {
namespace {

uint8_t toByte(float part) { return static_cast<uint8_t>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); }

}  // namespace

Image::Image(int width, int height, Color fill)
    : width(width), height(height), pixels(static_cast<size_t>(width) * height * 4, 0) {
  const uint8_t color[] = {toByte(fill.r), toByte(fill.g), toByte(fill.b), toByte(fill.a)};
  if (fill == Color{0, 0, 0, 0}) return;
  for (size_t i = 0; i < pixels.size(); i += 4) std::memcpy(&pixels[i], color, 4);
}

Color Image::at(int x, int y) const {
  const uint8_t* p = pixel(x, y);
  if (channels == 1) return {1, 1, 1, p[0] / 255.0f};
  return {p[0] / 255.0f, p[1] / 255.0f, p[2] / 255.0f, p[3] / 255.0f};
}

void Image::set(int x, int y, Color color) {
  uint8_t* p = pixel(x, y);
  if (channels == 4) {
    *p++ = toByte(color.r);
    *p++ = toByte(color.g);
    *p++ = toByte(color.b);
  }
  *p = toByte(color.a);
}

void Image::copy(const Image& from, int x, int y) {
  // Cuts off what lies outside: with x = -3 the first three columns are skipped and the fourth
  // lands in column 0.
  const int left = std::max(0, -x), right = std::min(from.width, width - x);
  if (left >= right || from.channels != channels) return;
  for (int row = std::max(0, -y); row < std::min(from.height, height - y); ++row)
    std::memcpy(pixel(x + left, y + row), from.pixel(left, row),
                static_cast<size_t>(right - left) * channels);
}

namespace {

// Which pixels of one side make up each pixel of another length, and how much each counts.
struct Share {
  int first = 0;
  std::vector<float> weights;
};

// A triangle of weights around the middle of each target pixel, made to add up to 1 so that edges
// do not darken. From 4 to 2 the step and reach are 2: pixel 0 has its middle at 0.5 and takes
// pixels 0 to 2 with 0.75, 0.75 and 0.25, divided by 1.75. When enlarging, reach stays 1, which
// gives a linear mix of neighbours.
std::vector<Share> sharesOf(int from, int to) {
  const float step = static_cast<float>(from) / static_cast<float>(to), reach = std::max(1.0f, step);
  std::vector<Share> shares(to);
  for (int i = 0; i < to; ++i) {
    const float middle = (static_cast<float>(i) + 0.5f) * step - 0.5f;
    const int first = std::max(0, static_cast<int>(std::ceil(middle - reach)));
    const int last = std::min(from - 1, static_cast<int>(std::floor(middle + reach)));
    float sum = 0;
    for (int at = first; at <= last; ++at)
      sum += shares[i].weights.emplace_back(1 - std::abs(static_cast<float>(at) - middle) / reach);
    for (float& weight : shares[i].weights) weight /= sum;
    shares[i].first = first;
  }
  return shares;
}

}  // namespace

// First the rows, then the columns. What cannot be seen must not colour what can: colours count by their
// alpha.
Image Image::scaled(int width, int height) const {
  Image result;
  result.width = std::max(1, width);
  result.height = std::max(1, height);
  result.channels = channels;
  result.pixels.resize(static_cast<size_t>(result.width) * result.height * channels);
  const auto across = sharesOf(this->width, result.width), down = sharesOf(this->height, result.height);
  // As wide as the result but as high as the source; colours are held multiplied by alpha.
  std::vector<Vec4> rows(static_cast<size_t>(result.width) * this->height, Vec4(0));
  for (int y = 0; y < this->height; ++y)
    for (int x = 0; x < result.width; ++x)
      for (size_t i = 0; i < across[x].weights.size(); ++i) {
        const Color color = at(across[x].first + static_cast<int>(i), y);
        rows[static_cast<size_t>(y) * result.width + x] +=
            Vec4(color.r * color.a, color.g * color.a, color.b * color.a, color.a) * across[x].weights[i];
      }
  for (int y = 0; y < result.height; ++y)
    for (int x = 0; x < result.width; ++x) {
      Vec4 sum(0);
      for (size_t i = 0; i < down[y].weights.size(); ++i)
        sum += rows[(down[y].first + i) * result.width + x] * down[y].weights[i];
      // Takes the alpha out of the colour again; the least value avoids dividing by 0. Half opaque
      // red and half clear green give red 0.5 at alpha 0.5, hence full red.
      const float seen = std::max(sum.a, 1e-6f);
      result.set(x, y, {sum.r / seen, sum.g / seen, sum.b / seen, sum.a});
    }
  return result;
}

namespace {

// What cannot be seen takes the colour of what lies beside it. Otherwise its black would show as a dark rim
// wherever pixels are mixed, as in a picture that is drawn smaller.
void spreadColors(Image& image) {
  constexpr int reach = 8;
  const int64_t count = int64_t{image.width} * image.height;
  std::vector<uint8_t> hasColor(count);
  for (int64_t i = 0; i < count; ++i) hasColor[i] = image.pixels[i * 4 + 3] > 0;
  if (std::ranges::find(hasColor, 0) == hasColor.end()) return;
  std::vector<int64_t> rim, next;
  const auto spreadFrom = [&](int64_t i) {
    for (const int64_t beside : {i - 1, i + 1, i - image.width, i + image.width}) {
      // The first colour to reach a pixel stays, and only red, green and blue are written: alpha
      // remains 0.
      if (beside < 0 || beside >= count || std::exchange(hasColor[beside], 1)) continue;
      std::copy_n(&image.pixels[i * 4], 3, &image.pixels[beside * 4]);
      next.push_back(beside);
    }
  };
  // Goes by alpha and not by hasColor, which this very pass sets: a pixel just coloured would
  // otherwise pass its colour on at once. The loop below adds seven more steps, so colours reach 8
  // pixels.
  for (int64_t i = 0; i < count; ++i)
    if (image.pixels[i * 4 + 3] > 0) spreadFrom(i);
  for (int step = 1; step < reach; ++step) {
    rim.swap(next);
    next.clear();
    for (const int64_t i : rim) spreadFrom(i);
  }
}

// Room for what a decoder is about to write; none where a side is too long.
Image roomFor(int64_t width, int64_t height, int maxSide) {
  Image image;
  if (width <= 0 || height <= 0 || std::max(width, height) > maxSide) return image;
  image.width = static_cast<int>(width);
  image.height = static_cast<int>(height);
  image.pixels.resize(static_cast<size_t>(width * height * 4));
  return image;
}

png_image pngOf(const Image& image) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  png.width = static_cast<uint32_t>(image.width);
  png.height = static_cast<uint32_t>(image.height);
  png.format = PNG_FORMAT_RGBA;
  return png;
}

// Rows run from the bottom up where the way from one to the next is below 0.
int pngStep(const Image& image) { return -4 * image.width; }

Image decodePng(std::string_view file, int maxSide) {
  png_image png = pngOf({});
  if (!png_image_begin_read_from_memory(&png, file.data(), file.size())) return {};
  const std::unique_ptr<png_image, void (*)(png_image*)> end(&png, png_image_free);
  // Reading the header has put the file's own format here, so it is set again.
  png.format = PNG_FORMAT_RGBA;
  // 16-bit files that do not name their colour space are read as sRGB, not as linear.
  png.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
  Image image = roomFor(png.width, png.height, maxSide);
  // With a step below 0 libpng still takes the start of the buffer, and puts the top row last in
  // it.
  if (image.empty() || !png_image_finish_read(&png, nullptr, image.pixels.data(), pngStep(image), nullptr))
    return {};
  return image;
}

Image decodeJpeg(std::string_view file, int maxSide) {
  const std::unique_ptr<void, int (*)(tjhandle)> decoder(tjInitDecompress(), tjDestroy);
  const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
  int width = 0, height = 0, sampling = 0, colors = 0;
  if (tjDecompressHeader3(decoder.get(), bytes, file.size(), &width, &height, &sampling, &colors)) return {};
  Image image = roomFor(width, height, maxSide);
  // A file that is cut short or has too many scans fails here and gives no picture.
  constexpr int flags = TJFLAG_BOTTOMUP | TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS;
  if (image.empty() || tjDecompress2(decoder.get(), bytes, file.size(), image.pixels.data(), width, 0, height,
                                     TJPF_RGBA, flags))
    return {};
  return image;
}

std::optional<Image> decode(std::string_view file, int maxSide) {
  Image image = decodePng(file, maxSide);
  if (image.empty()) image = decodeJpeg(file, maxSide);
  if (image.empty()) return std::nullopt;
  spreadColors(image);
  return image;
}

// All that tests have decoded, up to a limit. Threads decode at once.
std::optional<Image> decodeOnce(std::string_view file, int maxSide) {
  constexpr size_t mostBytes = 300'000'000;
  static std::mutex lock;
  // Failures are kept too, so a broken file is not tried again each time.
  static std::map<std::tuple<size_t, size_t, int>, std::optional<Image>> known;
  static size_t bytes = 0;
  // The limit belongs to the key, as the same file may pass one and fail another.
  const std::tuple key(std::hash<std::string_view>()(file), file.size(), maxSide);
  {
    std::lock_guard hold(lock);
    if (const auto found = known.find(key); found != known.end()) return found->second;
  }
  // Decoded without the lock so that threads do not wait for each other; two may decode the same
  // file, and the later result replaces the equal earlier one.
  const std::optional<Image> image = decode(file, maxSide);
  std::lock_guard hold(lock);
  if (image) bytes += image->pixels.size();
  if (bytes > mostBytes) known.clear(), bytes = image->pixels.size();
  known[key] = image;
  return image;
}

}  // namespace

std::optional<Image> decodeImage(std::string_view file, int maxSide) {
  return isRehearsal ? decodeOnce(file, maxSide) : decode(file, maxSide);
}

std::string encodePng(const Image& image) {
  if (image.empty()) return {};
  // Files are written as RGBA only, so a glyph picture is first widened to white with its alpha.
  if (image.channels == 1) {
    Image whole(image.width, image.height);
    for (int y = 0; y < image.height; ++y)
      for (int x = 0; x < image.width; ++x) whole.set(x, y, image.at(x, y));
    return encodePng(whole);
  }
  png_image png = pngOf(image);
  // An upper bound; writing puts the true size into `size`, and the string is cut to it. After a
  // failure that is 0, so the caller gets an empty string.
  size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
  std::string file(size, '\0');
  if (!png_image_write_to_memory(&png, file.data(), &size, false, image.pixels.data(), pngStep(image),
                                 nullptr)) {
    logError(std::string("a picture could not be written: ") + png.message);
    size = 0;
  }
  file.resize(size);
  return file;
}

}  // namespace engine
