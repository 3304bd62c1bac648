// Operations on values of any type. Each treats a single value, a text included, as a list of one.
#pragma once

#include "core/containers/Value.h"

#include <unordered_set>

class ReflectionHelper {
 public:
  struct Hash {
    size_t operator()(const Value& value) const { return value.hash(); }
  };
  using HashMap = std::unordered_set<Value, Hash>;

  // A record's field by its name; the value itself for "_". With `returnList` a list gives a new one of its
  // elements' fields, without those that hold nothing.
  static Value GetAttrValue(const Value& sourceObject, std::string_view attrName, bool returnList);

  template <class Action>
  static void ForEach(const Value& sourceObject, Action action);
  template <class Selecter>
  static Value::List ElementSelect(const Value& sourceObject,
                                   Selecter selecter);      // results that hold something
  static Value getFirstElement(const Value& sourceObject);  // of an empty list the empty text

  static bool isList(const Value& sourceObject) { return sourceObject.list(); }
  static bool isEmpty(const Value& sourceObject);    // a text without letters or a list without elements
  static bool isDefault(const Value& sourceObject);  // a number that is 0, or false

  static void SubFlatMap(Value::List& objlist, const Value& sourceObject);  // adds its elements
  static Value::List tryToList(const Value& sourceObject);
  static Value::List flatMap(const Value& sourceObject);  // elements that are lists give theirs
  static Value zeroFlat(const Value& sourceObject);       // a list of one list becomes that list

  // As sets, but the order and the source's repetitions stay. `known` is a set to test instead of the source,
  // or of what `Diff` takes away.
  static HashMap getHashMap(const Value& sourceObject);
  static Value::List Union(const Value& sourceObject, const Value& addObject, HashMap* known = nullptr);
  static Value::List Diff(const Value& sourceObject, const Value& addObject, const HashMap* known = nullptr);
  static Value::List Intersect(const Value& sourceObject, const Value& addObject,
                               const HashMap* known = nullptr);
  static Value::List Add(const Value& sourceObject, const Value& addObject);

  static int32_t Compare(const Value& t1, const Value& t2) { return t1.compare(t2); }
};

template <class Action>
void ReflectionHelper::ForEach(const Value& sourceObject, Action action) {
  if (sourceObject.isNull()) throw engine::NullRef("nothing has no elements");
  if (const Value::List* list = sourceObject.list())
    for (const Value& element : *list) action(element);
  else
    action(sourceObject);
}

template <class Selecter>
Value::List ReflectionHelper::ElementSelect(const Value& sourceObject, Selecter selecter) {
  Value::List results;
  ForEach(sourceObject, [&](const Value& element) {
    if (Value result = selecter(element); !result.isNull()) results.push_back(std::move(result));
  });
  return results;
}
