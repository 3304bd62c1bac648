#include "engine/draw/Image.h"

#include "engine/core/log.h"
#include "engine/core/rehearsal.h"

#include <SDL_image.h>
#include <map>
#include <mutex>

namespace engine {
namespace {

uint8_t toByte(float part) { return static_cast<uint8_t>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); }

int bigEndian(std::string_view bytes, size_t at, int count) {
  uint32_t number = 0;
  for (int i = 0; i < count; ++i) number = number << 8 | static_cast<uint8_t>(bytes[at + i]);
  return static_cast<int>(std::min<uint32_t>(number, INT32_MAX));
}

struct Size {
  int width = 0, height = 0;
};

// A JPEG file is a row of segments, each with its length; the one that opens the picture has the size.
Size jpegSize(std::string_view file) {
  for (size_t at = 2; at + 9 <= file.size() && file[at] == '\xFF';) {
    const int marker = static_cast<uint8_t>(file[at + 1]);
    const bool opensPicture =
        marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
    if (opensPicture) return {bigEndian(file, at + 7, 2), bigEndian(file, at + 5, 2)};
    at += marker == 0xFF ? 1 : 2 + bigEndian(file, at + 2, 2);
  }
  return {};
}

struct Kind {
  std::string_view start;
  const char* name;
  Size (*size)(std::string_view);
};

constexpr Kind kinds[] = {
    {"\x89PNG\r\n\x1A\n", "PNG",
     [](std::string_view file) {
       return file.size() < 24 ? Size{} : Size{bigEndian(file, 16, 4), bigEndian(file, 20, 4)};
     }},
    {"\xFF\xD8\xFF", "JPG", jpegSize},
};

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, FreeSurface>;

// The library keeps what last went wrong on a thread until it is told that the thread ends.
struct EndOfThread {
  ~EndOfThread() { SDL_TLSCleanup(); }
};

SurfacePtr load(std::string_view file, const char* kind) {
  thread_local const EndOfThread end;
  // Left to the library, the first pictures on two threads would set it up at once.
  [[maybe_unused]] static const int isReady = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
  SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  SurfacePtr loaded(IMG_LoadTyped_RW(source, 1, kind));
  if (!loaded || loaded->format->format == SDL_PIXELFORMAT_RGBA32) return loaded;
  return SurfacePtr(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0));
}

// A stream of SDL's that appends what is written to a text.
SDL_RWops* appendTo(std::string& text) {
  SDL_RWops* stream = SDL_AllocRW();
  stream->hidden.unknown.data1 = &text;
  stream->size = [](SDL_RWops* s) {
    return static_cast<Sint64>(static_cast<std::string*>(s->hidden.unknown.data1)->size());
  };
  stream->seek = [](SDL_RWops* s, Sint64, int) { return s->size(s); };
  stream->read = [](SDL_RWops*, void*, size_t, size_t) -> size_t { return 0; };
  stream->write = [](SDL_RWops* s, const void* bytes, size_t size, size_t count) {
    static_cast<std::string*>(s->hidden.unknown.data1)->append(static_cast<const char*>(bytes), size * count);
    return count;
  };
  stream->close = [](SDL_RWops* s) {
    SDL_FreeRW(s);
    return 0;
  };
  return stream;
}

}  // namespace

Image::Image(int width, int height, Color fill)
    : width(width), height(height), pixels(static_cast<size_t>(width) * height * 4) {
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
  const int count = image.width * image.height;
  std::vector<uint8_t> hasColor(count);
  for (int i = 0; i < count; ++i) hasColor[i] = image.pixels[i * 4 + 3] > 0;
  if (std::ranges::find(hasColor, 0) == hasColor.end()) return;
  std::vector<int> rim, next;
  const auto spreadFrom = [&](int i) {
    for (const int beside : {i - 1, i + 1, i - image.width, i + image.width}) {
      if (beside < 0 || beside >= count || std::exchange(hasColor[beside], 1)) continue;
      std::copy_n(&image.pixels[i * 4], 3, &image.pixels[beside * 4]);
      next.push_back(beside);
    }
  };
  for (int i = 0; i < count; ++i)
    if (image.pixels[i * 4 + 3] > 0) spreadFrom(i);
  for (int step = 1; step < reach; ++step) {
    rim.swap(next);
    next.clear();
    for (const int i : rim) spreadFrom(i);
  }
}

std::optional<Image> decode(std::string_view file, int maxSide) {
  for (const Kind& kind : kinds) {
    if (!file.starts_with(kind.start)) continue;
    const Size size = kind.size(file);
    if (size.width <= 0 || size.height <= 0 || size.width > maxSide || size.height > maxSide)
      return std::nullopt;
    const SurfacePtr surface = load(file, kind.name);
    if (!surface) return std::nullopt;
    Image image(surface->w, surface->h);
    for (int y = 0; y < image.height; ++y)
      std::memcpy(image.pixel(0, image.height - 1 - y),
                  static_cast<uint8_t*>(surface->pixels) + y * surface->pitch,
                  static_cast<size_t>(image.width) * 4);
    spreadColors(image);
    return image;
  }
  return std::nullopt;
}

// All that tests have decoded, up to a limit. Threads decode at once.
std::optional<Image> decodeOnce(std::string_view file, int maxSide) {
  constexpr size_t mostBytes = 300'000'000;
  static std::mutex lock;
  static std::map<std::tuple<size_t, size_t, int>, std::optional<Image>> known;
  static size_t bytes = 0;
  const std::tuple key(std::hash<std::string_view>()(file), file.size(), maxSide);
  {
    std::lock_guard hold(lock);
    if (const auto found = known.find(key); found != known.end()) return found->second;
  }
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
  std::string file;
  const SurfacePtr surface(
      SDL_CreateRGBSurfaceWithFormat(0, image.width, image.height, 32, SDL_PIXELFORMAT_RGBA32));
  if (!surface || image.empty()) return file;
  for (int y = 0; y < image.height; ++y) {
    uint8_t* row = static_cast<uint8_t*>(surface->pixels) + (image.height - 1 - y) * surface->pitch;
    if (image.channels == 4) std::memcpy(row, image.pixel(0, y), static_cast<size_t>(image.width) * 4);
    for (int x = 0; image.channels == 1 && x < image.width; ++x) {
      std::memset(row + x * 4, 255, 3);
      row[x * 4 + 3] = *image.pixel(x, y);
    }
  }
  if (IMG_SavePNG_RW(surface.get(), appendTo(file), 1) != 0)
    logError(std::string("a picture could not be written: ") + IMG_GetError());
  return file;
}

}  // namespace engine
