/*
 * Lets callers work on a value without asking whether it is one thing or a list. The walks go
 * through `ForEach`, which throws on nothing, so copying, flattening and the set operations throw
 * as well when an operand they walk is nothing. The set operations build new lists and test
 * membership by `Value`'s own equality and hash, so 1 as int32 and 1 as int64 count as different
 * elements.
 */
#include "core/containers/ReflectionHelper.h"

// Nothing gives nothing here instead of throwing, since only a list goes on to `ElementSelect`.
// Without `returnList` a list has no fields and gives nothing too.
Value ReflectionHelper::GetAttrValue(const Value& sourceObject, std::string_view attrName, bool returnList) {
  if (attrName == "_") return sourceObject;
  if (!returnList || !isList(sourceObject)) return sourceObject.field(attrName);
  return ElementSelect(sourceObject, [&](const Value& element) { return element.field(attrName); });
}

Value ReflectionHelper::getFirstElement(const Value& sourceObject) {
  const Value::List* list = sourceObject.list();
  if (!list) return sourceObject;
  return list->empty() ? Value("") : list->front();
}

bool ReflectionHelper::isEmpty(const Value& sourceObject) {
  if (const std::string* text = sourceObject.text()) return text->empty();
  return isList(sourceObject) && sourceObject.list()->empty();
}

void ReflectionHelper::SubFlatMap(Value::List& objlist, const Value& sourceObject) {
  ForEach(sourceObject, [&](const Value& element) { objlist.push_back(element); });
}

Value::List ReflectionHelper::tryToList(const Value& sourceObject) {
  Value::List list;
  SubFlatMap(list, sourceObject);
  return list;
}

// Opens one level only: [[1, 2], 3, [[4]]] becomes [1, 2, 3, [4]]. An element that is nothing
// throws.
Value::List ReflectionHelper::flatMap(const Value& sourceObject) {
  Value::List list;
  ForEach(sourceObject, [&](const Value& element) { SubFlatMap(list, element); });
  return list;
}

// [[1, 2]] becomes [1, 2], while [5] and [[1], [2]] come back unchanged.
Value ReflectionHelper::zeroFlat(const Value& sourceObject) {
  const Value::List* list = sourceObject.list();
  return list && list->size() == 1 && isList(list->front()) ? list->front() : sourceObject;
}

ReflectionHelper::HashMap ReflectionHelper::getHashMap(const Value& sourceObject) {
  HashMap elements;
  ForEach(sourceObject, [&](const Value& element) { elements.insert(element); });
  return elements;
}

// Equality holds only within a type, so each number type needs a zero of its own in the table.
bool ReflectionHelper::isDefault(const Value& sourceObject) {
  const Value zeros[] = {false, uint8_t{0}, int16_t{0}, int32_t{0}, int64_t{0}, 0.0f, 0.0};
  return std::find(std::begin(zeros), std::end(zeros), sourceObject) != std::end(zeros);
}

Value::List ReflectionHelper::Union(const Value& sourceObject, const Value& addObject, HashMap* known) {
  HashMap own;
  if (!known) own = getHashMap(sourceObject);
  HashMap& seen = known ? *known : own;
  Value::List list = tryToList(sourceObject);
  ForEach(addObject, [&](const Value& element) {
    // The insertion also drops repetitions within `addObject`: [1, 1] with [2, 2, 1] gives [1, 1,
    // 2]. It extends a set passed as `known`, which can then serve the next call.
    if (seen.insert(element).second) list.push_back(element);
  });
  return list;
}

Value::List ReflectionHelper::Diff(const Value& sourceObject, const Value& addObject, const HashMap* known) {
  HashMap own;
  if (!known) own = getHashMap(addObject);
  const HashMap& removed = known ? *known : own;
  Value::List list = tryToList(sourceObject);
  std::erase_if(list, [&](const Value& element) { return removed.contains(element); });
  return list;
}

// Filters `addObject`, so order and repetitions come from there: [1, 2] with [2, 2, 3] gives [2,
// 2]. When `known` is given, `sourceObject` is not read.
Value::List ReflectionHelper::Intersect(const Value& sourceObject, const Value& addObject,
                                        const HashMap* known) {
  HashMap own;
  if (!known) own = getHashMap(sourceObject);
  const HashMap& kept = known ? *known : own;
  Value::List list = tryToList(addObject);
  std::erase_if(list, [&](const Value& element) { return !kept.contains(element); });
  return list;
}

Value::List ReflectionHelper::Add(const Value& sourceObject, const Value& addObject) {
  Value::List list = tryToList(sourceObject);
  SubFlatMap(list, addObject);
  return list;
}
