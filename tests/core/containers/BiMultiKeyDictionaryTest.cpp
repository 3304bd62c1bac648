/*
 * Checks a relation of keys and values that can be read from both sides, and that the sides agree
 * after a change. show writes both dictionaries as one line; a case holds the links to start with,
 * a change, and the line expected after it. The later tests change the relation while its partners
 * are being walked through, and pass it references into its own storage.
 */
#include "core/containers/BiMultiKeyDictionary.h"

#include <gmock/gmock.h>

namespace {

using Relation = BiMultiKeyDictionary<int, char>;

// "3:ac 1:b | a:3 b:1 c:3": what both sides list.
std::string show(const Relation& relation) {
  std::string text;
  for (const auto& [key, values] : relation.forwardKeyDictionary) {
    text += std::to_string(key) + ":";
    for (char value : values) text += value;
    text += " ";
  }
  text += "|";
  for (const auto& [value, keys] : relation.reverseKeyDictionary) {
    text += std::string(" ") + value + ":";
    for (int key : keys) text += std::to_string(key);
  }
  return text;
}

TEST(BiMultiKeyDictionary, BothSidesAgreeAfterEveryChange) {
  struct Case {
    std::vector<Pair<int, char>> links;
    std::function<void(Relation&)> change;
    std::string expected;
  };
  // Entries keep the order in which they were added, 3 before 1, and a link added twice is listed
  // once. A key or value that loses its last partner vanishes from its side. addUniKey(1, 'b')
  // takes a from key 1, while addUniValue(2, 'a') takes a from key 1 but leaves c with key 2.
  const Case cases[] = {
      {{{3, 'a'}, {1, 'b'}, {3, 'c'}, {3, 'a'}}, [](auto&) {}, "3:ac 1:b | a:3 b:1 c:3"},
      {{{1, 'a'}, {2, 'a'}}, [](auto& r) { r.remove(1, 'a'); }, "2:a | a:2"},
      {{{1, 'a'}, {1, 'b'}}, [](auto& r) { r.remove(1, 'a'); }, "1:b | b:1"},
      {{{2, 'a'}}, [](auto& r) { r.remove(1, 'a'); }, "2:a | a:2"},
      {{{1, 'a'}, {1, 'b'}, {2, 'b'}}, [](auto& r) { r.removeKey(1); }, "2:b | b:2"},
      {{{1, 'a'}, {2, 'a'}, {2, 'b'}}, [](auto& r) { r.removeValue('a'); }, "2:b | b:2"},
      {{{1, 'a'}}, [](auto& r) { r.addUniKey(1, 'b'); }, "1:b | b:1"},
      {{{1, 'a'}, {2, 'c'}}, [](auto& r) { r.addUniValue(2, 'a'); }, "2:ca | c:2 a:2"},
      {{},
       [](auto& r) {
         r.addAll(1, {'a', 'b'}), r.addAll({2, 3}, 'b');
       },
       "1:ab 2:b 3:b | a:1 b:123"},
      {{{1, 'a'}}, [](auto& r) { r.Clear(), r.add(2, 'b'); }, "2:b | b:2"},
  };
  for (const Case& example : cases) {
    Relation relation;
    relation.addAll(example.links);
    example.change(relation);
    EXPECT_EQ(show(relation), example.expected);
  }
}

TEST(BiMultiKeyDictionary, PartnersAreGivenAsACopy) {
  Relation relation;
  relation.addAll(1, {'a', 'b'});
  // The loop walks through a copy; going through the stored list itself would break as soon as
  // remove changed it.
  for (char value : relation.forwardKeyDictionaryGet(1)) relation.remove(1, value);
  EXPECT_FALSE(relation.forwardKeyDictionary.ContainsKey(1));
  // An absent key or value gives an empty list, not an exception.
  EXPECT_THAT(relation.forwardKeyDictionaryGet(1), testing::IsEmpty());
  EXPECT_THAT(relation.reverseKeyDictionaryGet('a'), testing::IsEmpty());
}

TEST(BiMultiKeyDictionary, MayBeGivenItsOwnParts) {
  BiMultiKeyDictionary<std::string, std::string> relation;
  relation.addAll("key", std::vector<std::string>{"the first of its values", "the second of its values"});
  // These are references into the relation, so the calls below get arguments that lie in the entry
  // they change.
  const auto& [key, values] = *relation.forwardKeyDictionary.begin();
  relation.remove(key, values[0]);
  EXPECT_FALSE(relation.reverseKeyDictionary.ContainsKey("the first of its values"));
  EXPECT_THAT(relation.forwardKeyDictionaryGet("key"), testing::ElementsAre("the second of its values"));
  // The first value is gone, so values[0] is now the second. addUniKey replaces the partners of
  // the key, this very text among them, and must still end with the link.
  relation.addUniKey(key, values[0]);
  EXPECT_THAT(relation.reverseKeyDictionaryGet("the second of its values"), testing::ElementsAre("key"));
}

}  // namespace
