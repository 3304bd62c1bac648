// Makes an atlas: `atlas CONTENT NAME SOURCE...` writes CONTENT/atlases/NAME.json and its picture.
//
// A source is a folder of PNG pictures, named like the sprites, or an SVG sheet. Each group of a sheet that
// has an id is a sprite: its `translate` says where it stands, `data-size` how large it is (64 by 64
// without), `data-border` what slicing keeps on the left, top, right and bottom. Sheets are drawn at double
// size. Names after a colon, as in `icons.svg:next,back`, take those sprites alone.
#include "engine/draw/pack.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "engine/xml/Xml.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <spawn.h>
#include <stdexcept>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;
namespace fs = std::filesystem;

namespace {

// Pictures from a folder are not resized but are listed under the same scale, so they must already
// be drawn at double size.
constexpr int zoom = 2, gap = 4;

struct Sprite {
  std::string name;
  Image image;
  std::string border;  // as the atlas has it: left, bottom, right, top
};

// A file that is missing and one that cannot be decoded end alike, in an exception that names the
// file.
Image readPng(const std::string& file) {
  const auto bytes = readFile(file);
  auto image = bytes ? decodeImage(*bytes) : std::nullopt;
  if (!image) throw std::runtime_error("no picture: " + file);
  return std::move(*image);
}

Image drawSheet(const std::string& file) {
  // The process id keeps two runs at the same time from writing over each other's sheet.
  const std::string png = fs::temp_directory_path() / ("sheet-" + std::to_string(getpid()) + ".png");
  const std::string size = std::to_string(zoom);
  const char* const words[] = {"rsvg-convert", "--zoom",     size.c_str(), "--output",
                               png.c_str(),    file.c_str(), nullptr};
  pid_t process = 0;
  int result = 1;
  // No shell takes part, so a path with spaces needs no quotes. A wait status of 0 means a normal
  // end with exit code 0; a signal or another code throws.
  if (posix_spawnp(&process, words[0], nullptr, nullptr, const_cast<char**>(words), environ) != 0 ||
      waitpid(process, &result, 0) != process || result != 0)
    throw std::runtime_error("rsvg-convert (package librsvg2-bin) does not draw " + file);
  Image image = readPng(png);
  fs::remove(png);
  return image;
}

// "64 36" or "translate(8,8)"
std::vector<int> numbersIn(const std::string& text) {
  // Characters that start no number are stepped over one by one: "translate(8,8)" gives {16, 16},
  // and "64 36" gives {128, 72}. Numbers must be whole, as "8.5" would be read as 8 and 5.
  std::vector<int> numbers;
  for (const char* at = text.c_str(); *at;) {
    char* end = nullptr;
    const long number = std::strtol(at, &end, 10);
    if (end != at) numbers.push_back(static_cast<int>(number) * zoom);
    at = end != at ? end : at + 1;
  }
  return numbers;
}

void addSheet(std::vector<Sprite>& sprites, const std::string& file) {
  const Image sheet = drawSheet(file);
  for (const Xml& group : Xml::parse(readFile(file).value_or("")).children) {
    if (group.name != "g" || group.attribute("id").empty()) continue;
    const std::string size = group.attribute("data-size");
    const auto place = numbersIn(group.attribute("transform")),
               sides = numbersIn(size.empty() ? "64 64" : size);
    // Here at() throws when a number is missing, which ends the run with an error. It also vouches
    // for sides[1] on the next line.
    Sprite& sprite = sprites.emplace_back(Sprite{group.attribute("id"), Image(sides.at(0), sides.at(1)), {}});
    // The sheet is shifted under the sprite, with rows counted from the bottom, while SVG counts
    // from the top. On a sheet 256 pixels high, a 64 by 64 group at translate(8,8) gives -16 and
    // 16 + 128 - 256 = -112: its lower edge lies 112 pixels above the sheet's.
    sprite.image.copy(sheet, -place.at(0), place.at(1) + sides[1] - sheet.height);
    // The attribute's left, top, right, bottom become left, bottom, right, top: "8 10 12 14" is
    // written as "16, 28, 24, 20". Without exactly four numbers there is no border.
    if (const auto border = numbersIn(group.attribute("data-border")); border.size() == 4)
      for (const size_t side : {0, 3, 2, 1})
        sprite.border += (sprite.border.empty() ? "" : ", ") + std::to_string(border[side]);
  }
}

void addFolder(std::vector<Sprite>& sprites, const std::string& folder) {
  std::vector<fs::path> files;
  for (const auto& entry : fs::directory_iterator(folder))
    if (entry.path().extension() == ".png") files.push_back(entry.path());
  // A directory is listed in no fixed order; sorting gives the same sequence on every run.
  std::ranges::sort(files);
  for (const fs::path& file : files) sprites.push_back({file.stem(), readPng(file), {}});
}

void write(const std::string& file, const std::string& content) {
  if (const auto error = writeFile(file, content)) throw std::runtime_error(file + ": " + error.message());
  std::printf("%s\n", file.c_str());
}

std::string describe(const std::string& name, const std::vector<Sprite>& sprites,
                     const PackedImages& packed) {
  std::string lines;
  for (size_t i = 0; i < sprites.size(); ++i) {
    // Places are matched to sprites by index alone, so both lists must keep one order. The y
    // written is the distance from the picture's top edge down to the sprite's.
    const Rect& place = packed.places[i];
    char numbers[80];
    std::snprintf(numbers, sizeof numbers, "%.0f, %.0f, %.0f, %.0f", place.x,
                  static_cast<float>(packed.image.height) - place.top(), place.width, place.height);
    lines += (i ? ",\n" : "") + ("    " + Json(sprites[i].name).write()) + ": {\"place\": [" + numbers + "]" +
             (sprites[i].border.empty() ? "" : ", \"border\": [" + sprites[i].border + "]") + "}";
  }
  return "{\n  \"picture\": \"atlases/" + name + "\",\n  \"scale\": " + std::to_string(zoom) +
         ",\n  \"sprites\": {\n" + lines + "\n  }\n}\n";
}

void make(const std::string& content, const std::string& name, const std::vector<std::string>& sources) {
  std::vector<Sprite> sprites;
  for (const std::string& source : sources) {
    // The count so far marks where this source's sprites begin, so that its filter leaves those of
    // earlier sources alone. The first colon ends the path, which therefore cannot contain one.
    const size_t colon = source.find(':'), before = sprites.size();
    const std::string file = source.substr(0, colon);
    (fs::is_directory(file) ? addFolder : addSheet)(sprites, file);
    if (colon == std::string::npos) continue;
    // Commas at both ends make whole names match: ",next," is found in ",next,back,", but ",nex,"
    // is not.
    const std::string wanted = "," + source.substr(colon + 1) + ",";
    const auto isUnwanted = [&](const Sprite& sprite) {
      return wanted.find("," + sprite.name + ",") == std::string::npos;
    };
    sprites.erase(std::remove_if(sprites.begin() + static_cast<ptrdiff_t>(before), sprites.end(), isUnwanted),
                  sprites.end());
  }
  // These pointers are taken once the list is complete, since adding or erasing sprites could move
  // the images.
  std::vector<const Image*> images;
  for (const Sprite& sprite : sprites) images.push_back(&sprite.image);
  const PackedImages packed = pack(images, gap, 4096);
  if (packed.scale < 1) throw std::runtime_error("there are too many pictures for one atlas");
  write(content + "/pictures/atlases/" + name + ".png", encodePng(packed.image));
  write(content + "/atlases/" + name + ".json", describe(name, sprites, packed));
}

}  // namespace

int main(int count, char** words) {
  if (count < 4) {
    std::fputs("atlas CONTENT NAME SOURCE...\n", stderr);
    return 2;
  }
  try {
    make(words[1], words[2], {words + 3, words + count});
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "atlas: %s\n", error.what());
    return 1;
  }
}
