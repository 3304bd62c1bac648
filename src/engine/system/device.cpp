/*
 * Asks SDL, the kernel and a few system files about the device, and hands addresses to an
 * exchangeable opener. Web pages pass through webAddress() first, mail addresses through a check
 * of their own, so the opener gets http, https or mailto. What cannot be found out has a
 * substitute: a fresh id, the kernel's names, a clipboard in memory.
 */
#include "engine/system/device.h"

#include "engine/core/Workers.h"
#include "engine/core/log.h"
#include "engine/crypto/digest.h"
#include "engine/crypto/encoding.h"
#include "engine/system/files.h"
#include "engine/system/folders.h"
#include "engine/text/text.h"

#include <SDL_clipboard.h>
#include <SDL_video.h>
#include <fstream>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {
namespace {

std::string ownClipboard;

bool hasDisplay() { return SDL_GetCurrentVideoDriver() != nullptr; }

bool openInBrowser(const std::string& address) {
  // The address is one argument of its own, so no shell gets to interpret its letters.
  const char* const arguments[] = {"xdg-open", address.c_str(), nullptr};
  pid_t child = 0;
  if (posix_spawnp(&child, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ) != 0)
    return false;
  // Some browsers end only when the player closes them; somebody has to be there then.
  detach([child] { waitpid(child, nullptr, 0); });
  return true;
}

AddressOpener opener = openInBrowser;

const utsname& kernel() {
  static const utsname names = [] {
    // Starts out zeroed, so the names are empty texts if uname fails.
    utsname read{};
    uname(&read);
    return read;
  }();
  return names;
}

}  // namespace

std::string deviceId() {
  const std::string file = configFolder() + "/device-id";
  auto known = readFile(file);
  // A file that was cut short or changed by hand counts as none, and a new id replaces it. 16
  // random bytes give the 32 digits.
  if (known && known->size() == 32 && fromHex(*known)) return *known;
  std::string id = toHex(randomBytes(16));
  if (auto failure = writeFile(file, id, 0600)) logWarning("the device id is not kept: " + failure.message());
  return id;
}

std::string deviceModel() {
  std::string name;  // by line: files of the kernel do not know their size
  std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), name);
  return trim(name).empty() ? kernel().machine : std::string(trim(name));
}

std::string systemName() {
  const std::string said = readFile("/etc/os-release").value_or(""), key = "PRETTY_NAME=\"";
  // PRETTY_NAME="Debian" at the start gives from 0 and to 19; the key has 13 letters, so 6 are
  // taken from 13 on. If the key or the closing quote is missing, to is npos and the kernel's name
  // serves.
  const size_t from = said.find(key), to = from == said.npos ? from : said.find('"', from + key.size());
  if (to != said.npos) return said.substr(from + key.size(), to - from - key.size());
  return kernel().sysname + std::string(" ") + kernel().release;
}

void setClipboard(const std::string& text) {
  ownClipboard = text;
  if (hasDisplay()) SDL_SetClipboardText(text.c_str());
}

std::string clipboard() {
  if (!hasDisplay()) return ownClipboard;
  std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
  return text ? repairUtf8(text.get()) : "";
}

std::optional<std::string> webAddress(std::string_view text) {
  text = trim(text);
  // Without "://" the colon lies at the end, which keeps the cuts below within the text: a bare
  // "http" passes as a scheme, then fails for its empty host.
  size_t colon = std::min(text.find("://"), text.size());
  if (!equalIgnoringCase(text.substr(0, colon), "http") && !equalIgnoringCase(text.substr(0, colon), "https"))
    return {};
  std::string_view host = text.substr(colon).substr(std::min<size_t>(3, text.size() - colon));
  if (host.empty() || std::string_view("/?#:@").find(host.front()) != std::string_view::npos) return {};
  std::string address;
  for (char letter : text) {
    unsigned char byte = static_cast<unsigned char>(letter);
    if (byte < ' ' || byte == 127) return {};
    // The percent sign is not among them, so what is escaped already is not escaped twice. A blank
    // becomes %20.
    bool isForbidden = byte > 126 || std::string_view(" \"<>\\^`{|}").find(letter) != std::string_view::npos;
    address += isForbidden ? "%" + toUpperHex({&letter, 1}) : std::string(1, letter);
  }
  return address;
}

bool openAddress(std::string_view text) {
  auto address = webAddress(text);
  if (!address) {
    logWarning("refused to open an address that is no web page");
    return false;
  }
  // An empty opener opens nothing, and calling it would throw.
  return opener && opener(*address);
}

bool writeMail(std::string_view to, std::string_view subject, std::string_view body) {
  to = trim(to);
  const size_t at = to.find('@');
  // Something has to stand on both sides: "a@" has its sign at 1, which is size - 1. Without a
  // sign, at is npos and fails as well, even for an empty text, where size() - 1 wraps around to
  // npos.
  if (at == 0 || at >= to.size() - 1) {
    logWarning("refused to write to what is no mail address");
    return false;
  }
  // Each part is encoded by itself, so that an & in the subject does not begin another field.
  return opener && opener("mailto:" + percentEncode(to, "-._~@") + "?subject=" + percentEncode(subject) +
                          "&body=" + percentEncode(body));
}

AddressOpener setAddressOpener(AddressOpener next) { return std::exchange(opener, std::move(next)); }

}  // namespace engine
