// How icons show rewards, what is new among them, and which gifts wait in the mail.
//
// A reward is a kind, an id within it and a count; a mail carries lists of the three as texts.
#pragma once

#include "core/prelude.h"
#include "rules/GiftKinds.h"

#include <array>
#include <functional>
#include <string>
#include <string_view>

class ButtonGiftItem;
struct Collection;
struct DropItem;
struct GiftData;
struct MailBox;
struct TICU;

namespace ChargeShopCommon {
enum class ChargeShopExpandType : int32_t;
}

class GiftRelatedStaticFunc : public GiftKinds {
 public:
  // By kind: the sprite that stands for a price or a reward of it.
  static constexpr std::array defaultIconOfType{"UI000", "UI000", "UI000", "UI000", "UI000", "UI003",
                                                "UI005", "UI001", "UI002", "UI004", "UI000", "UI000",
                                                "UI000", "UI000", "UI000", "UI000", "UI000", "UI000",
                                                "UI000", "UI000", "UI000", "UI000", "UI000", "Arena_PVP"};

  // Returns the reward's name, with " x 3" for more than one if `bShowCount`, and shows it in an icon if
  // there is one. With `robotIcon` a part looks like its robot. What RewardLook tells.
  static std::string universial_setGiftIcon(int64_t type, int64_t id, int64_t count,
                                            const Ref<ButtonGiftItem>& icon, bool bShowCount,
                                            bool bShowIconCount, bool robotIcon);
  static std::string setStackItemIcon(int64_t id, int64_t count, const Ref<ButtonGiftItem>& icon,
                                      bool bShowCount);

  // The lists in a mail's texts: "4,5". What is no number counts as 0.
  static std::vector<int64_t> stringList2LongList(std::string_view str);
  static void getGiftByString(std::string_view typestr, std::string_view idstr, std::string_view countstr,
                              std::vector<int64_t>& types, std::vector<int64_t>& ids,
                              std::vector<int64_t>& counts);
  // Under which Collection::Type the book notes such a reward; 0 for none.
  static int64_t GiftType2CollectionType(int64_t gtype);
  // One bundle for each drop, or with `merge` one for each kind.
  static List<GiftData> dropItem2GiftData(const List<DropItem>& drops, bool merge);

  static std::vector<TICU> referencesOf(const List<GiftData>& bundles);  // one for each thing, in their order

  // What is new to the player: no entry of the book, as it was before the things came, names it. The copy
  // is taken right before the request that may bring them.
  static inline List<Collection> storedCollectionList;
  static void MakeSnapShotOfCollection();
  static bool isSomeWhatNew(const List<Collection>& storedCollectionList, int64_t gtype, int64_t gID);
  static std::vector<TICU> diffListFromSnapShotOfCollection(const std::vector<TICU>& gotGift);

  // Fetches the pictures and voices of what came, behind a cover that keeps the player here.
  static void preLoadResult(const List<GiftData>& datas, std::function<void()> onfinish);
  // Reveals it card by card, above everything below `parent`. Nothing to reveal goes straight to the end.
  static void playGetItemEffect(Object& parent, const List<Collection>& storedCollectionList,
                                const List<GiftData>& gotGift, std::function<void()> StartPlayCB,
                                std::function<void()> FinishCB);

  enum class MailType : int32_t { None, Text_Msg_Mail, GiftBox_Mail, TimeLimitedGiftBox_Mail };
  enum class GiftBoxStatus : int32_t { GiftBox_Not_Yet_Opened, GiftBox_Taken };
  enum class MailFunctionType : int32_t { None, MailSend, DeleteMail, GetGiftBox, ReadMail, SetAllowCode };
  enum class GiftBoxGetResult : int32_t {
    Success_GiftGet,
    Not_Gift,
    Bag_Full,
    Invalid_Index,
    Exceed_Max_Gift_Taken,
    Invalid_Type,
    Expired,
    AssestNotLoaded,
    Bag_Full_Part
  };

  // The gifts that a tab of the gift box lists: "AllButtonTab", "NoTimeLimitButtonTab", "TimeLimitButtonTab".
  static List<MailBox> getGiftBoxList(std::string_view nowPage);
  // The bag that is first too small for these gifts, of those that may be full; without any of the three
  // flags all count.
  static ChargeShopCommon::ChargeShopExpandType getFirstFullType(const List<MailBox>& listofMail,
                                                                 bool pilotFullable, bool robotFullable,
                                                                 bool weaponFullable);
};
