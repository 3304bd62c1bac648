// The reference for those who write stories must keep up with the tags.
#include "engine/system/files.h"
#include "story/tags/tags.h"
#include "tools/tagReference/DocManager.h"

#include <gmock/gmock.h>

using Novel::valueOf;
using testing::HasSubstr;

namespace {

// The path is relative, so the test must run from the root of the sources. The check goes both
// ways: each block must name an existing tag just once, and the last loop finds tags that have no
// block.
TEST(TagReference, DescribesEveryTagAndNoParameterThatIsNotThere) {
  DocManager manager;
  manager.read(engine::readFile("src/story/tags/operations.h").value());
  std::set<std::string> described;
  for (const DocObject& doc : manager.arrDoc) {
    const std::string name = valueOf(doc.dicTag, "tag");
    EXPECT_TRUE(described.insert(name).second) << name << " is described twice";
    EXPECT_EQ(Novel::tagNamed(name).name, name);
    for (const char* key : {"group", "title"}) EXPECT_TRUE(doc.dicTag.contains(key)) << name;
    for (const auto& [parameter, meaning] : doc.dicParam)
      EXPECT_TRUE(doc.dicParamDefault.contains(parameter) || doc.dicParamVital.contains(parameter))
          << name << " has no " << parameter;
    // Tags whose names begin with live2d may leave required parameters undescribed, but what they
    // do describe must still exist.
    const bool isStub = name.starts_with("live2d");
    for (const auto& [parameter, yes] : doc.dicParamVital)
      EXPECT_TRUE(isStub || doc.dicParam.contains(parameter)) << name << " needs " << parameter;
  }
  for (const Novel::TagType& type : Novel::allTags()) EXPECT_TRUE(described.contains(type.name)) << type.name;
}

TEST(TagReference, IsAPage) {
  DocManager manager;
  // The value of exp holds a second equals sign, and its cell is expected to end before it, at
  // "the condition". The else block has no [param], which gives the sentence about no parameters.
  // Code after [_doc] must stay off the page.
  manager.read(
      "[p] is no block\n[doc]\ntag=if\ngroup=Way\ntitle=Only <sometimes>\n[desc]\nOne\nTwo\n[sample]\n[if "
      "exp=a>b]\n"
      "[param]\nexp=the condition=here\n[_doc]\nint no;\n[doc]\ntag=else\ngroup=Way\n[_doc]");
  const std::string page = manager.showInfo();
  for (const char* part :
       {"<h3>[if] Only &lt;sometimes&gt;</h3>", "One<br />Two", "[if exp=a&gt;b]",
        "<td>exp</td><td>◯</td><td></td><td>the condition</td>", "指定できるパラメータはありません",
        "<b>■Way</b>", "<a href='#else'>", "\t\"if\",\n\t\"else\",\n\t];"})
    EXPECT_THAT(page, HasSubstr(part));
  EXPECT_THAT(page, Not(HasSubstr("int no")));
}

}  // namespace
