/*
 * Finds item rows by id, and the chapters of one type that are listed as dropping an item.
 */
#include "rewards/items/StackItemCommon.h"

#include "data/persist/PostDSManager.h"
#include "data/store/DataManager.h"
#include "wire/master/postData.h"
#include "wire/master/quests.h"
#include "wire/master/shop.h"

Ptr<ItemDSData> StackItemCommon::getItemDS(int64_t id) {
  return DataManager::instance()->GetItemDataList().first(&ItemDSData::ID, static_cast<int32_t>(id));
}

List<QuestChapterDSData> StackItemCommon::getDropChapterByType(int64_t id, int32_t type) {
  List<QuestChapterDSData> dropping;
  const auto info = PostDSManager::Instance()->GetItemExtraInfoList().first(
      [=](const ItemExtraInfo& row) { return row.ID == id; });
  // An item without extra info counts as one that drops nowhere.
  if (!info) return dropping;
  const auto chapters = DataManager::instance()->GetQuestChapterDataList();
  // The result keeps the order of DropChapterIDS; an id without a chapter row is passed over, like
  // a chapter of another type.
  for (const int32_t chapterID : info->DropChapterIDS)
    if (const auto chapter = chapters.first(&QuestChapterDSData::ID, chapterID);
        chapter && chapter->Type == type)
      dropping.push_back(chapter);
  return dropping;
}
