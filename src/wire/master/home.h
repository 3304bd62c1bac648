// Design tables of the login calendar, the tutorial, the home banners and the loading tips.
#pragma once

#include "wire/record.h"

// A day of the login calendar.
struct LoginBonusDS {
  int32_t ID{};           // day number in the calendar, which shows them ascending
  int32_t Type{};         // GiftRelatedStaticFunc::GiftType; below 1 the day is skipped
  int64_t RewardID{};     // id of the prize within its kind
  int64_t Count{};        // number of the prize
  int64_t update_time{};  // change stamp
};
RECORD(LoginBonusDS, ID, Type, RewardID, Count, update_time)

// A step of the tutorial.
struct NewbieDS {
  int32_t stepID{};        // AccountData.newbieStep selects the row; from the number of rows on all is done
  int32_t questID{};       // quest that the client starts at steps 1 and 2
  Text helpPic{};          // help pictures, separated by "|"; "0" keeps a place empty
  int32_t chargeShopID{};  // shop entry that the tutorial draws from; read at step 5
  int32_t bluePrintID{};   // recipe that the tutorial produces; read at step 3
  Text descTalk{};         // not read
  int64_t update_time{};   // change stamp
};
RECORD(NewbieDS, stepID, questID, helpPic, chargeShopID, bluePrintID, descTalk, update_time)

// A banner of the home menu.
struct LeafletDS {
  int32_t ID{};            // banner id; used only as the row key
  int32_t DisplayOrder{};  // order of the banners in the home menu, ascending
  Text PicName{};          // absolute address of the banner picture
  int32_t TargetType{};    // a HomeSceneLink::LinkType
  Text TargetWeb{};        // address opened in the announcement view when TargetType is 1 WEB
  int32_t Type{};  // LeafletCommon::LeafletType: 1 shows the banner within its time window, others hide it
  int64_t TimeStart{};    // start of the time window
  int64_t TimeEnd{};      // end of the time window, in the same unit
  Text Description{};     // not read
  int64_t update_time{};  // change stamp
  int32_t ShowType{};     // not read
  Text Title{};           // not read
  Text Contents{};        // not read
  int32_t TargetValue{};  // parameter of the link as decimal text, for every TargetType other than 1
};
RECORD(LeafletDS, ID, DisplayOrder, PicName, TargetType, TargetWeb, Type, TimeStart, TimeEnd, Description,
       update_time, ShowType, Title, Contents, TargetValue)

// A tip on the loading screen.
struct HelpTipsDS {
  int32_t ID{};           // tip id; used only as the row key
  Text PicName{};         // the pilot beside the tip: his PilotDSData.ID as decimal text
  Text TipsText{};        // text of the tip
  int64_t update_time{};  // change stamp
};
RECORD(HelpTipsDS, ID, PicName, TipsText, update_time)
