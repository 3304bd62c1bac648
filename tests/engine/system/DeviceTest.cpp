/*
 * Checks how addresses and mails are handed on to be opened, without opening anything.
 * setAddressOpener puts a recording lambda in place of the opener and gives back the former one,
 * which both tests restore at their end. The last test reads the id, the model and the system's
 * name, and copies a text through the clipboard.
 */
#include "engine/system/device.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(DeviceTest, OnlyWebAddressesAreOpened) {
  // Spaces at the ends go, a scheme in capitals is taken, and what an address cannot hold is
  // escaped: the three UTF-8 bytes of 漢 become %E6%BC%A2. A %20 that is already there stays as it
  // is.
  struct {
    const char* address;
    std::optional<std::string> opened;
  } cases[] = {
      {"https://example.com/a?b=c&d=%20#e", "https://example.com/a?b=c&d=%20#e"},
      {" HTTP://example.com/two words/漢.png", "HTTP://example.com/two%20words/%E6%BC%A2.png"},
      {"http://a;rm -rf $HOME|`x`", "http://a;rm%20-rf%20$HOME%7C%60x%60"},
      {"file:///etc/passwd", {}},
      {"javascript://x", {}},
      {"--help", {}},
      {"example.com", {}},
      {"http://", {}},
      {"http:///path", {}},
      {"https", {}},
      {"http://a\nb", {}},
      {"", {}},
  };
  std::optional<std::string> opened;
  auto former = setAddressOpener([&](const std::string& address) {
    opened = address;
    return true;
  });
  for (auto& [address, expected] : cases) {
    // A refused address must not reach the opener at all, so nothing may be left here from the
    // case before.
    opened.reset();
    EXPECT_EQ(openAddress(address), expected.has_value()) << address;
    EXPECT_EQ(opened, expected) << address;
  }
  // The lambda holds a reference to a local variable, so it must not stay behind after the test.
  setAddressOpener(former);
}

TEST(DeviceTest, ALetterKeepsItsWordsAndItsOneReader) {
  const struct {
    // An empty text stands for a mail that is refused. A question mark in the recipient becomes
    // %3F, so it cannot begin a list of fields such as an attachment.
    const char *to, *opened;
  } cases[] = {
      {"help@example.com", "mailto:help@example.com?subject=a%26cc%3Db%20%C3%A9&body=%0A"},
      {"a@b.c?attach=/etc/passwd",
       "mailto:a@b.c%3Fattach%3D%2Fetc%2Fpasswd?subject=a%26cc%3Db%20%C3%A9&body=%0A"},
      {"nobody", ""},
      {"", ""},
  };
  std::string opened;
  const auto former = setAddressOpener([&](const std::string& address) {
    opened = address;
    return true;
  });
  for (const auto& [to, expected] : cases) {
    opened.clear();
    EXPECT_EQ(writeMail(to, "a&cc=b é", "\n"), *expected != 0) << to;
    EXPECT_EQ(opened, expected);
  }
  setAddressOpener(former);
}

TEST(DeviceTest, KeepsItsIdAndClipboard) {
  EXPECT_EQ(deviceId().size(), 32u);
  EXPECT_EQ(deviceId(), deviceId());
  EXPECT_FALSE(deviceModel().empty() || systemName().empty());
  setClipboard("copied");
  EXPECT_EQ(clipboard(), "copied");
}

}  // namespace
