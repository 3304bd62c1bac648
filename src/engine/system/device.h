// The device around the client: who it is, its clipboard, its browser.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// 32 hexadecimal digits drawn when the client first runs on this device, and the same ever after.
std::string deviceId();
std::string deviceModel();  // "ThinkPad X1"; what kind of processor it has, if nobody says more
std::string systemName();   // "Debian GNU/Linux 12 (bookworm)"

// Without a display the client has a clipboard of its own.
void setClipboard(const std::string& text);
std::string clipboard();

// The address as it can be asked for: http or https, with a host, blanks and other letters that may not stand
// in an address escaped. Nothing if it is none.
std::optional<std::string> webAddress(std::string_view text);

// Shows a web page outside the client, without a shell between. False if the address is refused or nothing
// opens it.
bool openAddress(std::string_view address);

// Begins a letter in the player's mail program. False if nobody can be written to at that address, or nothing
// opens it.
bool writeMail(std::string_view to, std::string_view subject, std::string_view body);

// What opens an address; tests put their own in place. Returns the former one.
using AddressOpener = std::function<bool(const std::string& address)>;
AddressOpener setAddressOpener(AddressOpener opener);

}  // namespace engine
