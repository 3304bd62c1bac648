/*
 * Writes a document and reads it back with its escapes intact, then feeds the parser what it has
 * to refuse.
 */
#include "engine/xml/Xml.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Xml, ReadsWhatItWrites) {
  const Xml list{
      "Links", "", {{"version", "3"}}, {{"Link", "a < b & \"c\" 機", {{"name", "<&\">"}}}, {"Link"}}};
  const Xml read = Xml::parse(list.write());
  ASSERT_EQ(read.children.size(), 2u);
  EXPECT_EQ(read.attribute("version"), "3");
  EXPECT_EQ(read.find("Link")->text, "a < b & \"c\" 機");
  EXPECT_EQ(read.find("Link")->attribute("name"), "<&\">");
  EXPECT_EQ(read.find("link"), nullptr);
}

TEST(Xml, RefusesBrokenDocuments) {
  std::string deep;
  for (int i = 0; i < 100'000; ++i) deep += "<a>";
  // Well-formed, so only its 17 MiB can be why it is refused.
  const std::string endless = "<a>" + std::string(17 << 20, ' ') + "</a>";
  for (const std::string& text :
       {std::string(), std::string("no XML"), std::string("<a><b></a>"), deep, endless})
    EXPECT_THROW(Xml::parse(text), XmlError) << text.substr(0, 20);
  // The reference stays as plain text, so no file's contents take its place.
  EXPECT_EQ(Xml::parse("<!DOCTYPE a [<!ENTITY x SYSTEM \"/etc/passwd\">]><a>&x;</a>").text, "&x;");
}

}  // namespace
}  // namespace engine
