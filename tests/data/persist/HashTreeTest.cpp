/*
 * Merges pushed rows into a HashTree and checks the hashes built from them. Rows hold the small
 * hashes, each table joins those of its rows into a middle one, and the big hash joins the tables.
 * merge and keepOnly change the rows and name the tables concerned, and updateHash must follow
 * before the upper hashes are read.
 */
#include "data/persist/HashTree.h"
#include "engine/crypto/digest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Written as "table key hash".
DSHashList push(std::vector<std::array<const char*, 3>> rows, int32_t replaceAera = 0) {
  DSHashList list{.replaceAera = replaceAera};
  for (auto [table, key, hash] : rows)
    list.addList.push_back(make<DSHash>({.KeyJson = key, .FieldNameInStuff = table, .Hash = hash}));
  return list;
}

std::string rowsOf(const HashTree& tree, const std::string& table) {
  std::string rows;
  // Throws if the table is unknown, so the test fails instead of comparing an empty text.
  for (const Ptr<DSHash>& row : tree.smallHashs.at(table)->addList)
    rows += row->KeyJson + "=" + row->Hash + " ";
  return rows;
}

}  // namespace

TEST(HashTree, PushedRowsReplaceThoseWithTheirKeyOrTheWholeTable) {
  HashTree tree;
  tree.merge(push({{"T", "a", "1"}, {"T", "b", "2"}, {"T", "c", "3"}, {"U", "a", "9"}}));
  // With replaceAera 2 rows are replaced one by one. The old b goes and the new one joins at the
  // end, and of the two rows x the last stays. Each table is named once, in the order of its first
  // row.
  EXPECT_THAT(tree.merge(push({{"V", "x", "1"}, {"T", "b", "4"}, {"V", "x", "2"}, {"T", "d", "5"}}, 2)),
              ElementsAre("V", "T"));
  EXPECT_EQ(rowsOf(tree, "T"), "a=1 c=3 b=4 d=5 ");
  EXPECT_EQ(rowsOf(tree, "V"), "x=2 ");
  // With 1 the pushed rows take the place of all that T held. U is not in the push and stays.
  tree.merge(push({{"T", "b", "6"}, {"T", "d", "7"}}, 1));
  EXPECT_EQ(rowsOf(tree, "T"), "b=6 d=7 ");
  EXPECT_EQ(rowsOf(tree, "U"), "a=9 ");

  // A row that lacks its table, key or hash is skipped and changes no table.
  EXPECT_THAT(tree.merge(push({{"T", "k", nullptr}, {nullptr, "k", "1"}, {"T", nullptr, "1"}})), IsEmpty());
  EXPECT_EQ(rowsOf(tree, "T"), "b=6 d=7 ");
}

// The CRC-32 of "b" is smaller than that of "a"; "plumless" and "buckeroo" share theirs.
TEST(HashTree, HashesAreJoinedInTheServersOrder) {
  HashTree tree;
  tree.updateHash();
  EXPECT_EQ(tree.bigHash, engine::md5(""));

  tree.merge(push({{"a", "a", "1"}, {"a", "b", "2"}, {"b", "plumless", "3"}, {"b", "buckeroo", "4"}}));
  tree.updateHash();
  // Key b comes first, so its hash "2" stands before "1".
  EXPECT_EQ(tree.midHashs["a"], engine::md5("21"));
  // With equal checksums the rows stay in the order in which they came.
  EXPECT_EQ(tree.midHashs["b"], engine::md5("43"));
  EXPECT_EQ(tree.bigHash, engine::md5(engine::md5("43") + engine::md5("21")));

  tree.merge(push({{"a", "b", "5"}}));
  tree.updateHash();
  EXPECT_EQ(tree.midHashs["a"], engine::md5("51"));
  // The names of the removed tables are returned. Naming c, which the tree does not have, does no
  // harm.
  EXPECT_THAT(tree.keepOnly({"b", "c"}), ElementsAre("a"));
  tree.updateHash();
  EXPECT_EQ(tree.bigHash, engine::md5(engine::md5("43")));
}
