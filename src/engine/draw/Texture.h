// A picture to draw with, shared by everything that shows it.
//
// Its pixels stay readable. They go to the graphics card when it is first drawn, and later only the part that
// changed, so that textures can be made and changed where there is none. What comes from a file keeps no more
// than that once its pixels have gone.
#pragma once

#include "engine/draw/Image.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

class Texture;
using TexturePtr = std::shared_ptr<Texture>;

class Texture {
 public:
  static TexturePtr make(Image image, std::string name = {});
  static TexturePtr decode(std::string file, std::string name = {});  // null when it is broken or too large
  ~Texture();

  std::string name;
  bool isPremultiplied = false;  // its colours are multiplied with their alpha already
  int width() const { return image_->width; }
  int height() const { return image_->height; }
  const Image& image() const;  // whole until it is drawn again
  // The same for any thread, which may have to decode it anew. It stays as it is now.
  std::function<std::shared_ptr<const Image>()> imageElsewhere() const;
  std::string png() const { return encodePng(image()); }

  void replace(Image image);  // of any size; without pixels, what it shows comes from elsewhere: see Target
  void change(const Image& part, int x, int y);

  enum class Filter { nearest, linear, mipmaps };
  enum class Wrap { clamp, repeat };
  void setFilter(Filter filter);
  void setWrap(Wrap wrap);

  void bind();  // for the drawing layer: what is drawn next shows it

 private:
  struct OnCard;
  Texture() = default;
  void spoil(int x, int y, int width, int height);
  void send(bool isNew);

  mutable std::shared_ptr<Image> image_;  // without pixels while the graphics card and the file have them
  Filter filter_ = Filter::linear;
  Wrap wrap_ = Wrap::clamp;
  std::unique_ptr<OnCard> onCard_;
  std::shared_ptr<const std::string> file_;  // of the same picture; null when there is none
};

}  // namespace engine
