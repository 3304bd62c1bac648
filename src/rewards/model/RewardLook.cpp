/*
 * Gathers name, grade, sprites and a deferred picture request for a reward. RewardLook::of picks a
 * builder by kind; for parts, pilots, weapons and items it finds the master row, starts from known
 * or unknown, and adds what that kind has besides. Other kinds are looked up in a fixed table of
 * currencies. No picture is loaded here: the look carries a function that asks ImageManager once
 * it is called.
 */
#include "rewards/model/RewardLook.h"

#include "assets/ImageManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "rewards/items/StackItemCommon.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/shop.h"

#include <algorithm>

namespace {

using Gift = GiftRelatedStaticFunc;
using Request = void (ImageManager::*)(const std::string& id, ImageManager::Taken, ImageManager::Policy);

// Pictures lie across, 230 to 160, with nothing at their edges.
constexpr engine::Rect middle{0.152f, 0, 0.696f, 1}, wholeWidth{0, -0.2188f, 1, 1.4376f};

void setPicture(RewardLook& look, Request request, const std::string& name) {
  look.pictureName = name;
  // A square cut from 230 by 160 takes 160 / 230 = 0.696 of the width, starting at (1 - 0.696) / 2
  // = 0.152. Weapons keep their whole width instead, so the square is about 230 / 160 = 1.4376
  // heights tall and starts 0.2188 outside the picture.
  look.square = request == &ImageManager::PerpareWeaponIcon ? wholeWidth : middle;
  look.picture = [request, name](RewardLook::Taken answer) {
    ((*ImageManager::Instance()).*request)(name, std::move(answer), ImageManager::Policy::NO_RETRY);
  };
}

// Pilots need a function of their own because their request takes the id besides the name, and no
// policy.
void setPilotPicture(RewardLook& look, int32_t id, const std::string& pinName) {
  look.pictureName = pinName;
  look.square = middle;
  look.picture = [id, pinName](RewardLook::Taken answer) {
    ImageManager::Instance()->PerparePilotIcon(id, pinName, std::move(answer));
  };
}

void setGrade(RewardLook& look, int32_t rare) {
  look.rare = rare;
  look.frame = spriteOf(Common::RareFrame, rare);
  look.letters = spriteOf(Common::RareText, rare);
}

template <class Row>
RewardLook known(const Row& row) {
  RewardLook look{.name = std::string(row.Name), .isKnown = true};
  setGrade(look, row.Rare);
  return look;
}

RewardLook unknown(const char* kind, int64_t id) {
  Debug::Log("unknow ", kind, " Icon:", id);
  return {.frame = Common::RareFrame[1]};
}

RewardLook partLook(int64_t id, bool robotIcon) {
  const auto row = DataManager::instance()->GetRobotPartDataList().first(
      [=](const RobotPartsDSData& part) { return part.ID == id; });
  RewardLook look = row ? known(*row) : unknown("part", id);
  if (row && robotIcon) {
    look.letters.clear();
    setPicture(look, &ImageManager::PerpareRobotIcon, row->GroupName);
  } else {
    if (row) look.reform = row->Reform;
    setPicture(look, &ImageManager::PerpareRobotPartIcon, row ? std::string(row->PINID) : "r0000");
  }
  return look;
}

RewardLook pilotLook(int64_t id) {
  const auto row = DataManager::instance()->GetPilotDataList().first(
      [=](const PilotDSData& pilot) { return pilot.ID == id; });
  RewardLook look = row ? known(*row) : unknown("Pilot", id);
  setPilotPicture(look, row ? row->ID : 0, row ? std::string(row->PinName) : "000_unknow");
  return look;
}

RewardLook weaponLook(int64_t id) {
  const auto row = DataManager::instance()->GetWeaponDataList().first(
      [=](const WeaponDSData& weapon) { return weapon.ID == id; });
  RewardLook look = row ? known(*row) : unknown("Weapon", id);
  if (row) look.reform = row->Reform;
  setPicture(look, &ImageManager::PerpareWeaponIcon, row ? std::string(row->PINID) : "w00");
  return look;
}

// A blueprint shows what it makes.
void setBlueprint(RewardLook& look, const ItemDSData& row) {
  look.isBlueprint = true;
  // Replaces the frame that setGrade chose from the same grade; the letters stay as they were.
  look.frame = spriteOf(Common::PRareFrame, row.Rare);
  look.blueprintMark = spriteOf(Common::CreateRare, row.CreateRare);
  // A blueprint for anything but a weapon or a part keeps the item picture that itemLook has set.
  if (row.FunctionType == StackItemCommon::Weapon)
    setPicture(look, &ImageManager::PerpareWeaponIcon, row.PINID);
  if (row.FunctionType == StackItemCommon::Part) setPicture(look, &ImageManager::PerpareRobotIcon, row.PINID);
}

RewardLook itemLook(int64_t id) {
  const auto row =
      DataManager::instance()->GetItemDataList().first([=](const ItemDSData& item) { return item.ID == id; });
  RewardLook look = row ? known(*row) : unknown("StackItemIcon", id);
  // An unknown item gets a text of its own instead of the question marks, though isKnown stays
  // false.
  if (!row) look.name = Localize::Get("[20058A04]");
  setPicture(look, &ImageManager::PerpareItemIcon, row ? std::string(row->PINID) : "I000");
  // This comes after the item picture is set, since a blueprint overrides it; the other way round
  // the item picture would win.
  if (row && row->Type == StackItemCommon::BluePrint) setBlueprint(look, *row);
  return look;
}

struct Currency {
  int64_t type;
  const char *name, *picture;
};
constexpr Currency currencies[] = {{Gift::Cash, "[20058A05]", Common::MoneyTextureIcon},
                                   {Gift::FreeMoney, "[20058A06]", Common::TMoneyTextureIcon},
                                   {Gift::ResourceC, "[20058A07]", Common::ResourceCTextureIcon},
                                   {Gift::ResourceS, "[20058A08]", Common::ResourceSTextureIcon},
                                   {Gift::FriendPoint, "[20058A09]", Common::FPTextureIcon},
                                   {Gift::PaidMoney, "[20058A17]", Common::TMoneyTextureIcon}};

RewardLook otherLook(int64_t type) {
  const auto currency = std::ranges::find(currencies, type, &Currency::type);
  const bool isCurrency = currency != std::end(currencies);
  RewardLook look{.isKnown = isCurrency, .frame = Common::RareFrame[1]};
  if (isCurrency) look.name = Localize::Get(currency->name);
  setPicture(look, &ImageManager::PerpareItemIcon, isCurrency ? currency->picture : "UI000");
  return look;
}

}  // namespace

RewardLook RewardLook::of(int64_t type, int64_t id, bool robotIcon) {
  switch (type) {
    case Gift::Robot_Part:
      return partLook(id, robotIcon);
    case Gift::Pilot:
      return pilotLook(id);
    case Gift::Weapon:
      return weaponLook(id);
    case Gift::StackItem:
      return itemLook(id);
    default:
      return otherLook(type);
  }
}
