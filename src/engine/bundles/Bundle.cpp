/*
 * Packs files into a single archive, opens such archives and keeps downloaded ones on the disk.
 * Opening reads just the index and checks that its entries fit; a file is unpacked and compared
 * with its checksum when `bytes` asks for it. The cache gives each address a folder and each
 * version a file in it. Bundles read from there are remembered by weak pointers in `held`, which
 * is touched only under `heldLock`, so one still in use is shared and not read twice.
 */
#include "engine/bundles/Bundle.h"

#include "engine/core/log.h"
#include "engine/crypto/compression.h"
#include "engine/crypto/digest.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "engine/system/folders.h"

#include <filesystem>
#include <mutex>

namespace engine {
namespace {

// The archive: this line, the length of the index in ten digits, the index, then the packed files.
constexpr std::string_view firstLine = "cindergate bundle 1\n";
// A fixed width tells `open` where the index begins: a length of 1234 is written as 0000001234.
constexpr size_t lengthDigits = 10;
// Counts for one file once unpacked, 268435456 bytes. A single entry above it makes `open` refuse
// the whole bundle.
constexpr size_t largestFile = size_t{256} << 20;

std::string bundleFolder() { return cacheFolder() + "/bundles"; }

// The hash turns an address of any length and with any characters into a plain folder name. Of its
// 64 hex digits the first 32 are used.
std::string addressFolder(const std::string& address) {
  return bundleFolder() + "/" + toHex(sha256(address)).substr(0, 32);
}

std::string fileOf(const std::string& address, int version) {
  return addressFolder(address) + "/" + std::to_string(version);
}

// Those that were read from the disk and are still held, by file.
std::map<std::string, std::weak_ptr<const Bundle>> held;
std::mutex heldLock;  // a download is kept on another thread

}  // namespace

std::string Bundle::pack(const std::vector<File>& files) {
  Json index = Json::array();
  std::string content;
  for (const File& file : files) {
    const std::string packed = compress(file.content, Packing::zlib);
    // `begin` counts from the first packed file, because the index's own length is known only
    // after it is written. Two files packed to 100 and 50 bytes begin at 0 and 100. The checksum
    // is that of the unpacked content.
    index.push(Json::object({{"kind", file.kind},
                             {"path", file.path},
                             {"begin", content.size()},
                             {"packed", packed.size()},
                             {"size", file.content.size()},
                             {"checksum", crc32(file.content)}}));
    content += packed;
  }
  const std::string text = index.write();
  const std::string length = std::to_string(text.size());
  return std::string(firstLine) + std::string(lengthDigits - length.size(), '0') + length + text + content;
}

BundlePtr Bundle::open(std::string archive, const std::string& file) {
  const size_t head = firstLine.size() + lengthDigits;
  if (archive.size() < head || !archive.starts_with(firstLine)) throw BundleError("this is no bundle");
  auto bundle = std::make_shared<Bundle>();
  try {
    const size_t indexLength = std::stoul(archive.substr(firstLine.size(), lengthDigits));
    // `head` can be subtracted because the size was checked above; a sum with the index's length
    // could overflow instead.
    if (indexLength > archive.size() - head) throw BundleError("the bundle is cut short");
    const size_t files = head + indexLength, room = archive.size() - files;
    const Json index = Json::parse(std::string_view(archive).substr(head, indexLength));
    for (const Json& entry : index.items()) {
      const std::string &kind = entry["kind"].asText(), &path = entry["path"].asText();
      const Entry place{entry["begin"].as<size_t>(), entry["packed"].as<size_t>(), entry["size"].as<size_t>(),
                        entry["checksum"].as<uint32_t>()};
      if (!isSafePath(path) || !isSafePath(kind))
        throw BundleError("the bundle holds a path that leaves its folder");
      // The order matters: once `begin` is known to lie within `room`, the subtraction cannot
      // wrap. With room for 100 bytes, a file of 20 that begins at 90 is refused, since only 10
      // are left.
      if (place.begin > room || place.packedSize > room - place.begin || place.size > largestFile)
        throw BundleError("a file of the bundle has no room in it");
      // From here on `begin` counts from the start of the archive. Of two entries with the same
      // kind and path, the later one stands.
      bundle->entries_[{kind, path}] = {files + place.begin, place.packedSize, place.size, place.checksum};
    }
  } catch (const BundleError&) {
    // Must come before the general handler, which would catch this error too and call it a broken
    // index.
    throw;
  } catch (const std::exception& error) {
    throw BundleError(std::string("the bundle's index is broken: ") + error.what());
  }
  bundle->archive_ = std::move(archive);
  bundle->file_ = file;
  return bundle;
}

std::optional<std::string> Bundle::bytes(const std::string& kind, const std::string& path) const {
  const auto found = entries_.find({kind, path});
  if (found == entries_.end()) return std::nullopt;
  const Entry& entry = found->second;
  std::optional<std::string> content;
  // `content` is filled last, so a file that fails to unpack or does not match its checksum gives
  // the same empty result as one that is not there.
  const bool isSound = guarded("bundle", [&] {
    std::string unpacked = decompress(std::string_view(archive_).substr(entry.begin, entry.packedSize),
                                      Packing::zlib, entry.size);
    if (crc32(unpacked) != entry.checksum) throw BundleError(path + " is damaged");
    content = std::move(unpacked);
  });
  std::error_code none;
  // Only the file on the disk goes. This bundle still has its archive in memory and can serve its
  // other files.
  if (!isSound && !file_.empty()) std::filesystem::remove(file_, none);
  return content;
}

bool Bundle::holds(const std::string& kind, const std::string& path) const {
  // The dot keeps longer names out: "ui/hero" finds "ui/hero.png" but not "ui/heroes.png". As the
  // keys are sorted, the first one not below the prefix has it if any does.
  const auto file = entries_.lower_bound({kind, path + "."});
  return file != entries_.end() && file->first.first == kind && file->first.second.starts_with(path + ".");
}

std::string Bundle::pathOf(const std::string& kind, std::string_view name) const {
  // The keys are sorted by kind and then by path, so the files of one kind lie together and the
  // first match in order of path wins.
  for (auto file = entries_.lower_bound({kind, ""}); file != entries_.end() && file->first.first == kind;
       ++file) {
    const std::string_view path = file->first.second;
    // Without a slash, `rfind` gives `npos`, and adding 1 makes it 0: the whole path is the name.
    const size_t begin = path.rfind('/') + 1;
    const std::string_view rest = path.substr(begin);
    // The last dot must come right after the name: "hero" matches "ui/hero.png" and gives
    // "ui/hero", but it does not match "ui/hero.old.png".
    if (rest.size() > name.size() && rest.starts_with(name) && rest.rfind('.') == name.size())
      return std::string(path.substr(0, begin + name.size()));
  }
  return {};
}

std::vector<std::string> Bundle::paths(const std::string& kind) const {
  std::vector<std::string> all;
  for (const auto& [name, entry] : entries_)
    if (name.first == kind) all.push_back(name.second);
  return all;
}

// --- the cache ---

bool BundleCache::has(const std::string& address, int version) {
  std::error_code missing;
  const auto size = std::filesystem::file_size(fileOf(address, version), missing);
  return !missing && size > 0;  // a power cut leaves empty files
}

BundlePtr BundleCache::find(const std::string& address, int version) {
  const std::string file = fileOf(address, version);
  {
    // Let go before the file is read, so that other threads need not wait for the disk. Two of
    // them may then read the same file, and the later one is remembered.
    std::lock_guard hold(heldLock);
    if (BundlePtr known = held[file].lock()) return known;
  }
  BundlePtr bundle;
  if (auto archive = readFile(file))
    guarded("cached bundle " + address, [&] { bundle = Bundle::open(std::move(*archive), file); });
  std::lock_guard hold(heldLock);
  // After a failure this holds an empty pointer, so the next call tries the disk again.
  held[file] = bundle;
  return bundle;
}

bool BundleCache::keep(const std::string& address, int version, std::string_view archive) {
  std::error_code none;
  // All versions of an address share this folder, so removing it drops the old ones before the new
  // one is written.
  std::filesystem::remove_all(addressFolder(address), none);
  {
    std::lock_guard hold(heldLock);
    // Otherwise `find` could return the earlier bundle of this version while somebody still holds
    // it.
    held.erase(fileOf(address, version));
  }
  const auto failure = writeFile(fileOf(address, version), archive, 0644, Flush::later);
  if (failure) logError("a bundle was not kept: " + failure.message());
  return !failure;
}

uint64_t BundleCache::bytesUsed() {
  uint64_t bytes = 0;
  // With no folder there the walk is over at once, and the result is 0.
  std::error_code none;
  // A download may be kept meanwhile, and its folder go: that ends the count and nothing else.
  for (std::filesystem::recursive_directory_iterator entry(bundleFolder(), none), end; entry != end;
       entry.increment(none)) {
    // An error code of its own for each entry: a file that vanishes is left out of the sum without
    // ending the walk.
    std::error_code gone;
    const auto size = entry->is_regular_file(gone) ? entry->file_size(gone) : 0;
    if (!gone) bytes += size;
  }
  return bytes;
}

void BundleCache::clear() {
  std::error_code none;
  std::filesystem::remove_all(bundleFolder(), none);
  // Bundles in use stay whole, as their archives are in memory, but `find` no longer hands them
  // out.
  std::lock_guard hold(heldLock);
  held.clear();
}

}  // namespace engine
