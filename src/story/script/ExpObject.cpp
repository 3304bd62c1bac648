/*
 * Evaluates the small expressions of scripts as texts. calc knows nothing of braces, so
 * replaceVariable has to put the values in beforehand; calc then applies one operator, and only
 * arithmetic and ordering turn the operands into numbers. An operand that is no number is reported
 * and counts as 0. The constructor merely splits an assignment and leaves exp unevaluated.
 */
#include "story/script/ExpObject.h"

#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "story/NovelManager.h"
#include "story/script/StatusManager.h"
#include "story/script/StoryError.h"

#include <vector>

namespace Novel {
namespace {

using Text = const std::string&;

float number(Text text) {
  const auto value = engine::toNumber<float>(text);
  if (!value) NovelManager::instance().showError("「" + text + "」は数値ではありません");
  return value.value_or(0.0f);
}
std::string truth(bool value) { return value ? "true" : "false"; }

struct Operator {
  std::string_view sign;
  std::string (*apply)(Text left, Text right);
};
// The order matters, since calc takes the first of these signs that occurs anywhere in the text.
// With > before >=, 3>=2 would be split into 3 and =2. The minus stands last, so 2*-3 is split at
// the star.
constexpr Operator operators[] = {
    {"==", [](Text a, Text b) { return truth(a == b); }},
    {"!=", [](Text a, Text b) { return truth(a != b); }},
    {">=", [](Text a, Text b) { return truth(number(a) >= number(b)); }},
    {"<=", [](Text a, Text b) { return truth(number(a) <= number(b)); }},
    {">", [](Text a, Text b) { return truth(number(a) > number(b)); }},
    {"<", [](Text a, Text b) { return truth(number(a) < number(b)); }},
    {"*", [](Text a, Text b) { return engine::toText(number(a) * number(b)); }},
    {"/", [](Text a, Text b) { return engine::toText(number(a) / number(b)); }},
    {"+", [](Text a, Text b) { return engine::toText(number(a) + number(b)); }},
    {"-", [](Text a, Text b) { return engine::toText(number(a) - number(b)); }},
};

// Its first two pieces; what stands behind a second operator does not count.
std::pair<std::string, std::string> operands(std::string_view text, std::string_view sign) {
  // The sign must occur in the text. 10-3-2 gives 10 and 3.
  const size_t first = text.find(sign);
  const std::string_view rest = text.substr(first + sign.size());
  return {std::string(engine::trim(text.substr(0, first))),
          std::string(engine::trim(rest.substr(0, rest.find(sign))))};
}

}  // namespace

ExpObject::ExpObject(std::string_view text) {
  // Only the first equals sign divides, so f.same=a==b leaves a==b as the expression.
  const size_t equals = text.find('=');
  const auto parts = engine::split(text.substr(0, equals), '.');
  type = engine::trim(parts[0]);
  if (parts.size() > 1) name = engine::trim(parts[1]);
  if (equals != std::string_view::npos) exp = engine::trim(text.substr(equals + 1));
}

// With f.i at 2, {f.item{f.i}} opens f.item, then f.i; the inner one closes first and its value
// joins the outer name, so f.item2 is looked up next. Values put in are not scanned again, so
// braces in them stay plain text.
std::string ExpObject::replaceVariable(std::string_view text) {
  std::string result;
  std::vector<std::string> names;  // of the references that are open, the innermost last
  for (const char c : text) {
    if (c == '{') {
      names.emplace_back();
    } else if (names.empty()) {
      result += c;
    } else if (c != '}') {
      names.back() += c;
    } else {
      const std::string value = StatusManager::variable.get(names.back());
      names.pop_back();
      std::string& outer = names.empty() ? result : names.back();
      outer += value;
      if (outer.size() > Variable::longest) throw StoryError("a value is too long");
    }
  }
  return result;
}

std::string ExpObject::calc(const std::string& expression) {
  for (const auto& [sign, apply] : operators) {
    std::string_view text = expression;
    if (text.find(sign) == std::string_view::npos) continue;
    const bool isSigned = (sign == "+" || sign == "-") && text.starts_with(sign);
    // A leading sign belongs to the first number. -5 alone comes back unchanged; -5-3 is split as
    // 5-3, then the 5 gets its minus back and the result is -8.
    if (isSigned) {
      text.remove_prefix(1);
      if (text.find(sign) == std::string_view::npos) return expression;
    }
    const auto [left, right] = operands(text, sign);
    return apply(isSigned && sign == "-" ? "-" + left : left, right);
  }
  return expression;
}

}  // namespace Novel
