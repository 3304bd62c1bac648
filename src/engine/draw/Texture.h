// A picture to draw with, shared by everything that shows it.
//
// Its pixels stay readable. They go to the graphics card when it is first drawn, and later only the part that
// changed, so that textures can be made and changed where there is none. What comes from a file keeps that in
// place of the pixels once they have gone.
#pragma once

#include "engine/draw/Image.h"

#include <atomic>
#include <memory>
#include <string>

namespace engine {

class Texture;
using TexturePtr = std::shared_ptr<Texture>;

class Texture {
 public:
  static TexturePtr make(Image image, std::string name = {});
  // On any thread; null when it is broken or too large.
  static TexturePtr decode(std::string file, std::string name = {});
  ~Texture();

  std::string name;
  bool isPremultiplied = false;  // its colours are multiplied with their alpha already
  int width() const { return image_.width; }
  int height() const { return image_.height; }
  const Image& image() const;  // until it is drawn again
  std::string png() const { return encodePng(image()); }

  void replace(Image image);  // of any size; without pixels, what it shows comes from elsewhere: see Target
  void change(const Image& part, int x, int y);

  enum class Filter { nearest, linear, mipmaps };
  enum class Wrap { clamp, repeat };
  void setFilter(Filter filter);
  void setWrap(Wrap wrap);

  // Another number after each change, and never that of another texture.
  uint64_t version() const { return version_; }

  void bind();  // for the drawing layer: what is drawn next shows it

 private:
  struct OnCard;
  Texture() = default;
  void markChanged() { version_ = ++last_; }
  void spoil(int x, int y, int width, int height);
  void send(bool isNew);

  inline static std::atomic<uint64_t> last_ = 0;
  uint64_t version_ = 0;
  std::string file_;     // that the picture is, unless it was made otherwise or changed
  mutable Image image_;  // without pixels when the graphics card has them and the file is there
  Filter filter_ = Filter::linear;
  Wrap wrap_ = Wrap::clamp;
  std::unique_ptr<OnCard> onCard_;
};

}  // namespace engine
