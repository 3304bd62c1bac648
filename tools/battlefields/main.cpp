// Makes the maps of the nation war: `battlefields TABLE CONTENT` reads where the strongholds of each layout
// stand, and writes the ground, its light, the buildings, and the scenes that put them together.
#include "Ground.h"
#include "buildings.h"
#include "engine/system/files.h"
#include "engine/view/meshFile.h"

#include <cmath>
#include <cstdio>
#include <stdexcept>

using namespace engine;

namespace {

// A failure throws and so ends the whole run; files written before it stay.
void write(const std::string& file, const std::string& bytes) {
  if (const auto problem = writeFile(file, bytes, 0644, Flush::later))
    throw std::runtime_error(file + ": " + problem.message());
}

// Its material shows the picture of that name.
void writeMesh(const std::string& content, const std::string& name, Mesh& mesh, const std::string& picture) {
  const auto material = std::make_shared<Material>();
  material->texture = Texture::make(Image(1, 1), picture);
  // This replaces the materials of the caller's mesh, which therefore cannot be const.
  mesh.materials = {material};
  write(content + "/meshes/battlefield/" + name + ".mesh", encodeMesh(mesh));
  std::printf("%-18s %5zu triangles\n", name.c_str(), mesh.triangles().size() / 3);
}

// In fewer shades than there could be: nobody sees it, and the file is much smaller.
void writePicture(const std::string& content, const std::string& name, Image image) {
  // Colours go to the nearest multiple of 4, and every fourth byte, the alpha, is left alone. 253
  // becomes 252, while 254 and 255 become 256 and are cut to 255, so the white that the woods rely
  // on stays white.
  for (size_t i = 0; i < image.pixels.size(); ++i)
    if (i % 4 != 3) image.pixels[i] = static_cast<uint8_t>(std::min(255, (image.pixels[i] + 2) / 4 * 4));
  write(content + "/pictures/battlefield/" + name + ".png", encodePng(image));
}

std::string sceneOf(const Zone& zone) {
  constexpr const char* kinds[] = {"Tower", "Base", "Fortress"};
  // Two decimals are enough for positions and keep the text short.
  const auto number = [](float x) { return Json(std::round(x * 100) / 100.0).write(); };
  std::string names, objects;
  for (size_t i = 0; i < zone.strongholds.size(); ++i) {
    const Stronghold& each = zone.strongholds[i];
    // Numbers start at 1, as in the table's routes. The name is used twice, in the battlefield's
    // list and on the object itself, and both must agree.
    const std::string id = std::to_string(i + 1), name = "\"Stronghold " + id + "\"";
    // A new line starts before every fifth name after the first: at index 5, 10 and so on.
    names += (i == 0 ? "" : i % 5 ? ", " : ",\n            ") + name;
    // The kind is used as an index here, so it must be 0, 1 or 2. Height 0 fits because the land
    // is level at a stronghold's middle.
    objects += (i ? ",\n" : "") + std::string("        {\n          \"template\": \"battlefield/map/") +
               kinds[each.kind] + "\", \"name\": " + name + ",\n          \"position\": [" +
               number(each.at.x) + ", 0, " + number(each.at.y) +
               "], \"components\": [{\"is\": \"BFStronghold\", \"ID\": " + id + "}]\n        }";
  }
  return R"({
  "objects": [
    {
      "name": "battlefield",
      "components": [
        {
          "is": "Battlefield",
          "strongholds": [
            )" +
         names + R"(
          ]
        },
        {"is": "BoxCollider", "size": [16.4, 1, 8.4]},
        {"is": "MeshView", "mesh": "battlefield/)" +
         zone.scene + R"("}
      ],
      "children": [
)" + objects +
         R"(
      ]
    }
  ]
}
)";
}

void makeZone(const std::string& content, const Zone& zone) {
  Shape buildings;
  for (const Stronghold& each : zone.strongholds) {
    const Building made = stronghold(each.kind);
    for (const Shape* part : {&made.walls, &made.banners})
      for (Face face : *part) {
        // The face is a copy, so the building stays at the origin. Its normal needs no change, as
        // moving does not turn it.
        for (Vec3* corner : {&face.a, &face.b, &face.c}) *corner += Vec3(each.at.x, 0, each.at.y);
        buildings.push_back(face);
      }
  }
  // The buildings only affect the ground's light; the scene brings in their own meshes through its
  // templates.
  const Ground ground(zone, buildings);
  writePicture(content, zone.scene, ground.texture());
  writeMesh(content, zone.scene, *ground.mesh(), "battlefield/" + zone.scene);
  write(content + "/scenes/" + zone.scene + ".json", sceneOf(zone));
}

}  // namespace

int main(int count, char** words) try {
  if (count != 3) {
    std::fputs("battlefields TABLE CONTENT\n", stderr);
    return 2;
  }
  const auto file = readFile(words[1]);
  if (!file) throw std::runtime_error(std::string("no table: ") + words[1]);
  const Json table = Json::parse(*file);
  Zone ridge{.scene = "BattlefieldRidge", .chance{13, 5}};
  Zone delta{.scene = "BattlefieldDelta", .chance{31, 17}, .hills = 4.4f, .valley = 1.9f, .isWet = true};
  // Strongholds must be read before a zone is made, since hills, woods and scene all depend on
  // where they stand.
  for (const auto& [zone, layout] : {std::pair(&ridge, 1), {&delta, 2}}) {
    zone->take(table, layout);
    makeZone(words[2], *zone);
  }
  // These share one picture, white on the left and in the owner's colour on the right, so another
  // owner needs another picture but no other mesh.
  for (const Building& each : {stronghold(0), stronghold(1), stronghold(2), ship(), robot()})
    writeMesh(words[2], each.name, *each.mesh(), "battlefield/skin_none");
  writeMesh(words[2], "Dot", *dot().mesh(), "battlefield/dot");
  return 0;
} catch (const std::exception& problem) {
  // Errors from reading, parsing and writing all end here, with exit code 1; wrong usage gives 2.
  std::fprintf(stderr, "%s\n", problem.what());
  return 1;
}
