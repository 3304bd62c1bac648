/*
 * Cuts a script into pieces, each a bracketed tag or a run of text, and makes one component of
 * each. Remarks and the short line marks are dealt with a whole line at a time, before cut splits
 * what is left, so a mark counts only at the start of a line. Text becomes a story tag, so the
 * finished script holds nothing but tags.
 */
#include "story/script/Parser.h"

#include "core/Debug.h"
#include "engine/text/text.h"
#include "story/tags/tags.h"

namespace Novel {
namespace {

std::string without(std::string_view text, std::string_view marks) {
  std::string left{text};
  std::erase_if(left, [marks](char c) { return marks.find(c) != std::string_view::npos; });
  return left;
}

// Lines with a mark of their own in front are short for a tag.
std::string writtenOut(const std::string& line) {
  switch (line.front()) {
    case '*':
      return "[label name='" + std::string(engine::trim(without(line, "*"))) + "' ]";
    case '@':
      return "[" + without(line, "@") + "]";
    case '#':
      return "[talk_name val='" + without(line, "#") + "' ]";
    default:
      return line;
  }
}

// Pieces keep their brackets, by which makeTag tells tags from text. Hi[p]there gives Hi, [p] and
// there: an opening bracket ends the text before it, while a closing one belongs to its own piece.
void cut(const std::string& line, int number, std::vector<LineObject>& pieces) {
  size_t start = 0;
  for (size_t i = 0; i < line.size(); ++i) {
    if (line[i] == '[' && i > start) {
      pieces.push_back({number, line.substr(start, i - start)});
      start = i;
    }
    if (line[i] == ']' || i + 1 == line.size()) {
      pieces.push_back({number, line.substr(start, i + 1 - start)});
      start = i + 1;
    }
  }
}

}  // namespace

std::vector<LineObject> Parser::pieces(std::string_view script) {
  std::vector<LineObject> pieces;
  bool inRemark = false;
  int number = 0;
  // Left in, this mark would hide a * or # at the front of the first line.
  constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
  for (const std::string& physical : engine::split(engine::replaceAll(script, byteOrderMark, ""), '\n')) {
    ++number;
    const std::string line = without(engine::trim(physical), "\r\n");
    if (line.empty()) continue;
    // A line that a remark touches is dropped whole, with any text beside the remark. inRemark
    // carries an open remark on to the next line.
    const bool isRemark = inRemark || line.find("/*") != std::string::npos;
    const bool endsRemark = line.find("*/") != std::string::npos;
    inRemark = isRemark && !endsRemark;
    if (isRemark || endsRemark || line.front() == ';') continue;
    cut(writtenOut(line), number, pieces);
  }
  return pieces;
}

std::shared_ptr<AbstractComponent> Parser::makeTag(const LineObject& piece, const Report& report) {
  // The piece must not be empty; cut makes none that is.
  const char first = piece.line.front();
  const bool isText = first != '[' && first != '@';
  const auto tag = std::make_shared<AbstractComponent>(
      Tag(isText ? "[story val=\"" + piece.line + "\"]" : piece.line), piece.line_num);
  // A missing parameter is only reported; the tag still takes its place in the script.
  for (const std::string& name : tag->type->vital)
    if (!tag->tag.dicParam.contains(name))
      report(piece.line_num, "必須パラメータ「" + name + "」が不足しています");
  return tag;
}

Script Parser::parseScript(std::string_view script, const Report& report) {
  Script tags;
  for (const LineObject& piece : pieces(script)) tags.push_back(makeTag(piece, report));
  Debug::Log("parse finish!");
  return tags;
}

Params Parser::parseConfig(std::string_view text) {
  Params values;
  for (const std::string& physical : engine::split(text, '\n')) {
    // Quotes go here too, so messageSpeed="0.02" is kept as 0.02.
    const std::string line = without(engine::trim(physical), "\r\n\"'");
    if (line.empty() || line.front() == ';') continue;
    const auto parts = engine::split(line, '=');
    if (parts.size() > 1)
      values.set(std::string(engine::trim(parts[0])), std::string(engine::trim(parts[1])));
  }
  return values;
}

}  // namespace Novel
