/*
 * Walks a query step by step, holding the value reached so far and a pointer to the step to apply
 * next. In each round the caller's data getter may replace both; otherwise the step is a built-in
 * function, a filtered table read or a plain member read, tried in that order. Filters compare as
 * text, once values that are nothing but a symbol's marker have been exchanged for what was solved
 * before, so a query runs after the symbols it names.
 */
#include "core/texts/LCCDataGeter.h"

#include "core/Debug.h"
#include "core/containers/ReflectionHelper.h"
#include "core/texts/LCCEXP.h"

#include <map>
#include <stdexcept>

namespace {

// What a list may take of the memory. A few steps that double each other would fill it.
class Room {
 public:
  // Counts the Value itself and the bytes of its text, and throws once the sum passes 4 << 20 =
  // 4194304. For a text that came through Localize::Get_Ex, that ends in the key being shown.
  void take(const Value& element) {
    constexpr size_t most = 4 << 20;  // bytes
    taken_ += sizeof element + (element.text() ? element.text()->size() : 0);
    if (taken_ > most) throw std::length_error("the list grows too long");
  }

 private:
  size_t taken_ = 0;
};

using Function = Value (*)(const LCCEXP_Attr& rootExp, const Value& rootObj,
                           const SolvedSymbols& solvedSymbol);

// Each element is a format; the filters are its arguments.
Value IH_stringFormat(const LCCEXP_Attr& rootExp, const Value& rootObj, const SolvedSymbols&) {
  // Sorted names give the places, so [1=b][0=a] still puts a at {0}.
  std::vector<engine::FormatArg> args;
  for (const ExpressionFilter& filter : LCCDataGeter::inNameOrder(rootExp.Attr)) args.push_back(filter.value);
  Room room;
  return ReflectionHelper::ElementSelect(rootObj, [&](const Value& element) {
    Value text = element.toText();
    // A format that fails leaves the element's own text in the result, and the other elements go
    // on.
    try {
      text = engine::formatTextWith(*text.text(), args);
    } catch (const engine::FormatError& failure) {
      Debug::LogError(failure.what(), " ", Debug::callStack);
    }
    room.take(text);
    return text;
  });
}

// if[0=a][1=b]: b instead of a.
Value IH_if(const LCCEXP_Attr& rootExp, const Value& rootObj, const SolvedSymbols&) {
  const auto& filters = rootExp.Attr;
  // Position decides here, not the filter's name: the first is compared with, the second is given.
  // With fewer than two the object passes unchanged.
  return filters.size() >= 2 && rootObj.toText() == filters[0].value ? filters[1].value : rootObj;
}

Value IH_ifEmpty(const LCCEXP_Attr& rootExp, const Value& rootObj, const SolvedSymbols&) {
  const auto& filters = rootExp.Attr;
  return !filters.empty() && ReflectionHelper::isEmpty(rootObj) ? filters[0].value : rootObj;
}

// The known elements grow by unions only, so that an intersection may bring back what a difference took.
Value IH_setOP(const LCCEXP_Attr& rootExp, const Value& rootObj, const SolvedSymbols& solvedSymbol) {
  Value::List elements = ReflectionHelper::tryToList(rootObj);
  ReflectionHelper::HashMap known = ReflectionHelper::getHashMap(elements);
  // Operations run in the order written, each on the result of the one before.
  for (const ExpressionFilter& filter : rootExp.Attr) {
    const Value operand = LCCDataGeter::getValResolved(filter.value, solvedSymbol);
    if (filter.name == "union")
      elements = ReflectionHelper::Union(elements, operand, &known);
    else if (filter.name == "add")
      elements = ReflectionHelper::Add(elements, operand);
    else if (filter.name == "intersect")
      elements = ReflectionHelper::Intersect(elements, operand, &known);
    else if (filter.name == "diff")
      elements = ReflectionHelper::Diff(elements, operand);
    // A fresh Room for each operation measures the list as it now stands, not the sum of all
    // stages.
    Room room;
    for (const Value& element : elements) room.take(element);
  }
  return elements;
}

Value IH_count(const LCCEXP_Attr& rootExp, const Value& rootObj, const SolvedSymbols& solvedSymbol) {
  // A record counts as 1 whatever the filters say, since SourceSelecter returns it whole.
  const auto count = LCCDataGeter::SourceSelecter(rootObj, rootExp.Attr, solvedSymbol).size();
  return Value::List{static_cast<int32_t>(count)};
}

const std::map<std::string, Function> internalHandler{{"stringFormat", IH_stringFormat},
                                                      {"if", IH_if},
                                                      {"ifEmpty", IH_ifEmpty},
                                                      {"setOP", IH_setOP},
                                                      {"count", IH_count}};

// The name "this" wins, then a symbol already solved, whose value comes whole and not as text;
// whatever is left is taken for a global name.
Value sourceOf(LCCEXP& root, const Value& thisObj, const LCCEXP_Attr& exp,
               const SolvedSymbols& solvedSymbol) {
  if (exp.Src == "this") return thisObj;
  if (const auto symbol = soleSymbol(exp.Src))
    if (const Value* value = solvedSymbol.find(*symbol)) return *value;
  return LCCDataGeter::resolveGlobalClass(root, exp.Src);
}

std::vector<ExpressionFilter> resolved(std::vector<ExpressionFilter> filters,
                                       const SolvedSymbols& solvedSymbol) {
  for (ExpressionFilter& filter : filters)
    filter.value = LCCDataGeter::getValResolved(filter.value, solvedSymbol).toText();
  return filters;
}

bool passes(const Value& element, const std::vector<ExpressionFilter>& filters, bool isOfList) {
  return std::all_of(filters.begin(), filters.end(), [&](const ExpressionFilter& filter) {
    // In a list, [ID=7] compares the element's field ID and [_=7] the element itself. When the
    // source is no list, the filter's name is not looked at.
    const bool comparesItself = !isOfList || filter.name == "_";
    return LCCDataGeter::singleValMatch(comparesItself ? element : element.field(filter.name), filter.value);
  });
}

// A table may have thousands of rows, and a query mostly asks for one.
std::optional<Value::List> rowsOfTable(const Value& source, const std::string& table,
                                       const std::vector<ExpressionFilter>& filters,
                                       const SolvedSymbols& solvedSymbol) {
  // A plain member read leaves a list even for a single object, so a list of one record is read as
  // that record. For other sources nullopt sends LCCDataQuery on to the plain member read.
  const Value::List* list = source.list();
  const Value& record = list && list->size() == 1 ? list->front() : source;
  if (!record.isRecord()) return std::nullopt;
  const auto resolvedFilters = resolved(filters, solvedSymbol);
  return record.rowsWhere(table, [&](const Value& row) { return passes(row, resolvedFilters, true); });
}

bool mayRead(const LCCEXP& root, const Value& source, const std::string& member) {
  if (!root.UserObjAccessRule || source.isNull()) return true;
  const Value::List* list = source.list();
  const auto isOpen = [&](const Value& object) { return root.UserObjAccessRule(object, member); };
  // One closed element closes the member for the whole list.
  return isOpen(source) && (!list || std::ranges::all_of(*list, isOpen));
}

}  // namespace

// For DS[=].PilotDSDataList[ID=($id)].Name with id solved as 7 and no answers from the getter, the
// source DS is found first; the loop then applies the filters of DS, keeps the rows whose ID shows
// as 7, and reads Name from them.
Value LCCDataGeter::LCCDataQuery(LCCEXP& LCCRoot, const Value& ThisObj, const LCCEXP_Attr& exp,
                                 const SolvedSymbols& solvedSymbol) {
  const auto ask = [&](const LCCEXP_Attr& step, bool isRoot) {
    return LCCRoot.UserDataSrcGetter ? LCCRoot.UserDataSrcGetter(ThisObj, step, isRoot, solvedSymbol)
                                     : std::nullopt;
  };
  Value current;
  const LCCEXP_Attr* step = &exp;
  if (auto answer = ask(exp, true)) {
    std::tie(current, step) = std::move(*answer);
  } else {
    current = sourceOf(LCCRoot, ThisObj, exp, solvedSymbol);
    // A source that is not there gives an empty list, while a later member that is not there gives
    // what was reached before it.
    if (current.isNull()) return Value::List();
  }
  while (step) {
    const std::string member = step == &exp ? "_" : step->Src;  // the source stands for itself
    // The rule is also asked about "_" and the names of functions such as count; refusing one ends
    // the query with the value reached so far.
    if (!mayRead(LCCRoot, current, member)) return current;
    if (auto answer = ask(*step, false)) {
      std::tie(current, step) = std::move(*answer);
      if (!step && current.isNull()) return Value::List();
      // The answer has already named the next step, so the advance at the end of the loop must be
      // skipped.
      continue;
    }
    // Functions come first, so a member that shares a function's name is not read here.
    if (auto function = internalHandler.find(member); function != internalHandler.end()) {
      current = function->second(*step, current, solvedSymbol);
    } else if (auto rows = rowsOfTable(current, member, step->Attr, solvedSymbol)) {
      current = std::move(*rows);
    } else {
      const Value read = ReflectionHelper::GetAttrValue(current, member, true);
      if (read.isNull()) return current;
      current = SourceSelecter(ReflectionHelper::zeroFlat(read), step->Attr, solvedSymbol);
    }
    step = step->DestExp.get();
  }
  return current;
}

Value::List LCCDataGeter::SourceSelecter(const Value& sourceObject,
                                         const std::vector<ExpressionFilter>& attrSelect,
                                         const SolvedSymbols& solvedSymbol) {
  if (sourceObject.isRecord()) return {sourceObject};
  const auto filters = resolved(attrSelect, solvedSymbol);
  Value::List selected;
  ReflectionHelper::ForEach(sourceObject, [&](const Value& element) {
    if (passes(element, filters, sourceObject.list())) selected.push_back(element);
  });
  return selected;
}

Value LCCDataGeter::getValResolved(const std::string& val, const SolvedSymbols& solvedSymbol) {
  if (const auto symbol = soleSymbol(val))
    if (const Value* value = solvedSymbol.find(*symbol)) return *value;
  return val;
}

Value LCCDataGeter::resolveGlobalClass(LCCEXP& LCCRoot, const std::string& name) {
  return LCCRoot.UserGlobalClassGetter ? LCCRoot.UserGlobalClassGetter(name) : Value(name);
}

std::vector<ExpressionFilter> LCCDataGeter::inNameOrder(std::vector<ExpressionFilter> filters) {
  // Names compare as text, so "10" comes before "2"; equal names keep the order written.
  std::stable_sort(filters.begin(), filters.end(),
                   [](const auto& a, const auto& b) { return a.name < b.name; });
  return filters;
}
