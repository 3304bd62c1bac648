/*
 * Turns the [doc] blocks found in source text into one HTML page. Lines of a block go one by one
 * through addInfo, which files them in obj under the section that status names. The closing [_doc]
 * makes finish put a record into arrDoc for each tag name, completed from the game's own table.
 * showInfo formats what arrDoc holds at that moment, so all reading has to come before it.
 */
#include "DocManager.h"

#include "core/Debug.h"
#include "engine/text/text.h"
#include "story/tags/tags.h"

#include <map>

using engine::replaceAll;
using Novel::valueOf;

namespace {

void store(Novel::Params& values, const std::string& line) {
  const auto parts = engine::split(line, '=');
  // A line without "=", such as a blank one, has a single part and is passed over.
  if (parts.size() > 1) values.set(parts[0], parts[1]);
}

// Samples are full of signs that mean something to a browser.
std::string asHtml(std::string text, std::string_view lineBreak = "<br />") {
  // "&" has to be first: were it later, the "&lt;" made from "<" would turn into "&amp;lt;".
  for (const auto& [sign, code] : {std::pair("&", "&amp;"), {"<", "&lt;"}, {">", "&gt;"}, {"\"", "&quot;"}})
    text = replaceAll(text, sign, code);
  // Comes after the signs are replaced, or the "<" of the line break itself would be escaped.
  return replaceAll(text, "\n", lineBreak);
}

std::string nameOf(const DocObject& doc) { return asHtml(valueOf(doc.dicTag, "tag")); }
std::string titleOf(const DocObject& doc) { return asHtml(valueOf(doc.dicTag, "title")); }

constexpr std::string_view introduction = R"(<meta charset='utf-8'>
<div class='howtoMain'>
<h2>How stories are written</h2>
<p>A story is a text. What stands in it is said, but for tags in brackets: [p] ends a page. A tag may have
parameters, and a value with blanks stands in quotes: [wait time=1.5], [enter who='Old Marrek'].</p>
<p>A line that begins with @ is one tag without its brackets: @wait time=1.5</p>
<p>A line that begins with * is a label, to which the story can go: *start</p>
<p>A line that begins with # says who speaks: #Grust</p>
<p>A line that begins with ; is a remark, and so is what stands between /* and */ on lines of their own.</p>
)";

std::string parameters(const DocObject& doc) {
  std::string table = "<table>\n<tr><th>パラメータ名</th><th>必須 </th><th>ﾃﾞﾌｫﾙﾄ</th><th>説明 </th></tr>\n";
  if (doc.dicParam.empty()) table += "<tr><td colspan='4'>指定できるパラメータはありません</td></tr>\n";
  for (const auto& [name, meaning] : doc.dicParam) {
    const char* const vital = doc.dicParamVital.contains(name) ? "◯" : "×";
    table += "<tr>";
    for (const std::string& cell :
         {asHtml(name), std::string(vital), asHtml(valueOf(doc.dicParamDefault, name)), asHtml(meaning)})
      table += "<td>" + cell + "</td>";
    table += "</tr>\n";
  }
  return table + "</table>\n";
}

// The anchor holds the same escaped name that link() puts after "#"; change both together.
std::string entry(const DocObject& doc) {
  const std::string name = nameOf(doc);
  return "<hr />\n<a name='" + name + "'></a>\n<h3>[" + name + "] " + titleOf(doc) + "</h3>\n<p>" +
         asHtml(doc.desc) + "</p>\n" + parameters(doc) + "<p><code>" + asHtml(doc.sample, "<br/>") +
         "</code></p>\n<p>" + asHtml(valueOf(doc.dicTag, "group")) + "</p>\n";
}

std::string link(const DocObject& doc) {
  const std::string name = nameOf(doc);
  return "<li><a href='#" + name + "'>[" + name + "]</a> <i style='color:gray'>" + titleOf(doc) +
         "</i></li>\n";
}

}  // namespace

void DocManager::read(std::string_view source) {
  bool isInside = false;
  for (const std::string& line : engine::split(source, '\n')) {
    const std::string_view text = engine::trim(line);
    isInside = isInside || text == "[doc]";
    // Stands between the two tests so that addInfo also gets both markers: [doc] opens the first
    // section and [_doc] calls finish.
    if (isInside) addInfo(text);
    if (text == "[_doc]") isInside = false;
  }
}

// A heading only switches the section. Other bracketed lines, such as "[wait time=1.5]" in a
// sample, are not in the map and so stay text. With no section open, a line is dropped.
void DocManager::addInfo(std::string_view line) {
  const std::string text{engine::trim(line)};
  static const std::map<std::string, std::string> sections{
      {"[doc]", "tag"}, {"[desc]", "desc"}, {"[sample]", "sample"}, {"[param]", "param"}};
  if (text == "[_doc]") return finish();
  if (const auto section = sections.find(text); section != sections.end())
    status = section->second;
  else if (status == "tag")
    store(obj.dicTag, text);
  else if (status == "param")
    store(obj.dicParam, text);
  else if (status == "desc")
    obj.desc += text + "\n";
  else if (status == "sample")
    obj.sample += text + "\n";
}

void DocManager::finish() {
  Debug::Log("FLSH!!!!!!!!!");
  // "tag=a b" gives two records with the same texts, but each with the defaults and vital
  // parameters of its own tag.
  for (const std::string& name : engine::split(valueOf(obj.dicTag, "tag"), ' ')) {
    const Novel::TagType& type = Novel::tagNamed(name);
    DocObject doc = obj;
    doc.dicTag.set("tag", name);
    doc.dicParamDefault = type.defaults;
    for (const std::string& vital : type.vital) doc.dicParamVital.set(vital, "yes");
    arrDoc.push_back(std::move(doc));
  }
  // Without this the next block would append its description and sample to those of the last one.
  obj = {};
  status.clear();
}

std::string DocManager::showInfo() const {
  std::string page{introduction}, names;
  engine::OrderedMap<std::string, std::string> groups;
  for (const DocObject& doc : arrDoc) {
    page += entry(doc);
    // Entries keep the order of arrDoc, while links are gathered by group and written after the
    // loop, when each list is whole.
    groups[valueOf(doc.dicTag, "group")] += link(doc);
    names += "\t\"" + nameOf(doc) + "\",\n";
  }
  page += "</div> <!--how_to_main -->\n<div class='howtoNav'>\n";
  for (const auto& [group, links] : groups)
    page += "<b>■" + asHtml(group) + "</b>\n<ul>\n" + links + "</ul>\n";
  return page + "</div>\n<script>\nvar availableTags = [\n" + names + "\t];\n</script>\n";
}
