/*
 * Packs a mesh into a file and back, and loads meshes by path. After the mark comes one compressed
 * block: a JSON text with bone names and materials, then points, normals, uvs, colours, weights,
 * bind poses, triangles and part ends. encodeMesh and decodeMesh must keep to the same order,
 * since nothing in the file says which array comes next. read cuts each array off the front of a
 * view, so the unpacked string has to outlive that view.
 */
#include "engine/view/meshFile.h"

#include "engine/core/Loaded.h"
#include "engine/core/log.h"
#include "engine/crypto/compression.h"
#include "engine/view/materials.h"

namespace engine {
namespace {

// The mark, then, compressed: a text in JSON, and the arrays as they lie in memory, each after its length.
constexpr std::string_view mark = "mesh 1\n";
// 256 MiB, handed to decompress as its bound.
constexpr size_t longest = size_t{1} << 28;

template <class T>
void write(std::string& out, const std::vector<T>& list) {
  // The count is in items, not bytes: three uint32_t take 4 + 12 = 16 bytes.
  const auto count = static_cast<uint32_t>(list.size());
  out.append(reinterpret_cast<const char*>(&count), sizeof count);
  out.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
}

template <class T>
std::vector<T> read(std::string_view& rest) {
  uint32_t count = 0;
  if (rest.size() < sizeof count) throw std::runtime_error("the mesh is cut short");
  std::memcpy(&count, rest.data(), sizeof count);
  rest.remove_prefix(sizeof count);
  // Dividing avoids a product that could overflow where size_t has 32 bits, and a huge count is
  // refused before anything is allocated. With 10 bytes left 10 / 4 gives 2, so three uint32_t do
  // not pass.
  if (rest.size() / sizeof(T) < count) throw std::runtime_error("the mesh is cut short");
  std::vector<T> list(count);
  if (count) std::memcpy(static_cast<void*>(list.data()), rest.data(), count * sizeof(T));
  rest.remove_prefix(count * sizeof(T));
  return list;
}

std::string unpack(std::string_view file) {
  if (!file.starts_with(mark)) throw std::runtime_error("this is no mesh");
  return decompress(file.substr(mark.size()), Packing::zlib, longest);
}

Json readHead(std::string_view& rest) {
  const auto text = read<char>(rest);
  return Json::parse({text.data(), text.size()});
}

MeshPtr readMesh(const std::string& path) {
  MeshPtr mesh;
  if (const auto file = Engine::get().resources.bytes("meshes", path + ".mesh"))
    guarded("mesh " + path, [&] { mesh = decodeMesh(*file); });
  if (mesh) mesh->name = path;
  return mesh;
}

}  // namespace

std::string encodeMesh(const Mesh& mesh) {
  Json names = Json::array(), materials = Json::array();
  std::vector<Mat4> bindPoses;
  for (const Bone& bone : mesh.bones()) {
    names.push(bone.name);
    bindPoses.push_back(bone.bindPose);
  }
  // A missing material is written as null, so that those after it keep their places.
  for (const MaterialPtr& material : mesh.materials) materials.push(material ? describe(*material) : Json());
  const std::string head = Json::object({{"bones", names}, {"materials", materials}}).write();

  std::string out;
  write(out, std::vector<char>(head.begin(), head.end()));
  write(out, mesh.points());
  write(out, mesh.normals());
  write(out, mesh.uvs());
  write(out, mesh.colors());
  write(out, mesh.weights());
  write(out, bindPoses);
  write(out, mesh.triangles());
  write(out, mesh.partEnds());
  return std::string(mark) + compress(out, Packing::zlib);
}

Json headOfMesh(std::string_view file) {
  const std::string content = unpack(file);
  std::string_view rest = content;
  return readHead(rest);
}

MeshPtr decodeMesh(std::string_view file) {
  const std::string content = unpack(file);
  std::string_view rest = content;
  const Json head = readHead(rest);
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints(read<Vec3>(rest));
  mesh->setNormals(read<Vec3>(rest));
  mesh->setUvs(read<Vec2>(rest));
  mesh->setColors(read<Color>(rest));
  mesh->setWeights(read<Weights>(rest));
  std::vector<Bone> bones;
  // bones.size() is the index of the bone about to be added, which pairs each pose with the name
  // at the same place.
  for (const Mat4& bindPose : read<Mat4>(rest))
    bones.push_back({head["bones"][bones.size()].asText(), bindPose});
  mesh->setBones(std::move(bones));
  // Read on its own because C++ does not fix the order in which arguments are evaluated: two reads
  // in one call could swap triangles and part ends.
  auto triangles = read<uint32_t>(rest);
  mesh->setTriangles(std::move(triangles), read<uint32_t>(rest));
  if (!mesh->isWhole()) throw std::runtime_error("the mesh names points or bones that it lacks");
  for (const Json& material : head["materials"].items())
    mesh->materials.push_back(material.isNull() ? nullptr : readMaterial(material));
  return mesh;
}

MeshPtr loadMesh(const std::string& path) { return module<Loaded<Mesh>>().get("meshes", path, readMesh); }

void Setting<MeshPtr>::read(MeshPtr& field, const Json& json, const Binder& binder) {
  if (json.isText()) {
    field = loadMesh(json.asText());
    // Here a mesh that cannot be had is an error, while loadMesh itself returns null.
    if (!field) throw std::runtime_error("there is no mesh " + json.asText());
  } else if (const Json* box = json.find("box")) {
    Vec3 size{1, 1, 1};
    Setting<Vec3>::read(size, *box, binder);
    field = Mesh::box(size);
  } else {
    Vec2 size{1, 1};
    Setting<Vec2>::read(size, json["quad"], binder);
    field = Mesh::quad(size);
  }
}

}  // namespace engine
