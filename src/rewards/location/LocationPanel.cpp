/*
 * Checks the player in at a place and shows the gift for it. A tap on buttonConnect asks for the
 * permission, StartGPS waits for a position, checkPosition finds the place around it and sends the
 * request, and getGift takes the answer and later opens the gift through TweenFinish. The member
 * asking joins the two halves: getGift drops an answer that it does not confirm. Which of the two
 * map views is shown is kept in the preferences.
 */
#include "rewards/location/LocationPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "device/publisher/PermissionGranter.h"
#include "engine/core/Engine.h"
#include "engine/system/Location.h"
#include "engine/system/Preferences.h"
#include "engine/tween/Tweener.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "wire/master/places.h"
#include "wire/player/items.h"
#include "wire/player/teams.h"

COMPONENT(LocationPoint, nowLocated, geted)
COMPONENT(LocationPanel, HKPart, TWPart, buttonConnect, buttonChangeRegion, buttonClose, buttonCloseGiftPart,
          LoadingPart, point, GiftPart, RankBG, rankSprite, giftIcon, nameLabel, numLabel, giftTexture)
SCREEN(LocationPanel)

namespace {

constexpr auto regionKey = "GPSRegion";

void tell(const char* key) {
  ScreenManager::instance()->ShowError(Localize::Get("[10202]"), Localize::Get(key));
}

// The service runs as long as somebody looks.
struct Search {
  engine::Location& location;
  explicit Search(engine::Location& location) : location(location) { location.start(); }
  ~Search() { location.stop(); }
  // A copy would stop the service at its own end, while the other one still needs it.
  Search(const Search&) = delete;
  Search& operator=(const Search&) = delete;
};

}  // namespace

void LocationPanel::OninitDo() {
  caption(buttonChangeRegion, "[10199]");
  caption(buttonConnect, "[10200]");
  GiftPart->setActive(false);
  LoadingPart->setActive(false);
  // A player who has never switched gets 0, the view in HKPart.
  showRegion(engine::preferences().getInt(regionKey, 0));
  const auto had = DataManager::instance()->GetCollectionList();
  const auto rows = DataManager::instance()->GetGPSDS();
  const List<GPSDS> places(rows.begin(), rows.end());
  constexpr int32_t ofPlaces = 4;  // as a Collection::Type
  for (size_t i = 0; i < point.size(); ++i) {
    point[i]->nowLocated->setActive(false);
    // A point beyond the last row looks for id 0. Places count from 1, so it is not marked as
    // taken.
    const int32_t place = i < places.size() ? places[i]->ID : 0;
    point[i]->geted->setActive(had.first([=](const Collection& entry) {
      return entry.Type == ofPlaces && entry.ID == place;
    }) != nullptr);
  }
}

void LocationPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(buttonConnect)->clicked.add(this, &LocationPanel::onGetClick);
  ButtonAddSound::addNormalBtnSound(buttonChangeRegion)->clicked.add(this, &LocationPanel::onChangeClick);
  ButtonAddSound::addCancelBtnSound(buttonClose)->clicked.add(this, &LocationPanel::removeThis);
  buttonCloseGiftPart->clicked.add(this, [this] { GiftPart->setActive(false); });
  NetworkManager::GPSGiftEvent.add(this, &LocationPanel::getGift);
  HomeStatus::MenuEvent.add(this, &LocationPanel::HidePanelM);
}

void LocationPanel::noretActionDo() { HomeMenu::ShowPanel(); }

// --- the map ---

void LocationPanel::showRegion(int32_t region) {
  curRegion = region;
  // Another number leaves both views as they are but is remembered; the next switch then goes to
  // 1.
  if (region != 0 && region != 1) return;
  HKPart->setActive(region == 0);
  TWPart->setActive(region == 1);
}

void LocationPanel::onChangeClick() {
  showRegion(curRegion == 1 ? 0 : 1);
  engine::preferences().setInt(regionKey, curRegion);
}

Ref<LocationPoint> LocationPanel::pointOf(int32_t place) const {
  // Place 3 gives index 2. Place 0 wraps round to the largest size_t and a negative one to a
  // number nearly as large, so the one comparison below turns these away too. OninitDo pairs
  // points and rows by position, which agrees with this as long as row i has the id i + 1.
  const auto index = static_cast<size_t>(place) - 1;  // they count from 1
  return index < point.size() ? point[index] : nullptr;
}

void LocationPanel::locate(int32_t place, float seconds) {
  const auto found = pointOf(place);
  if (!found) return;
  found->nowLocated->setActive(true);
  // A mark that was located before keeps its tween, which is set up again and restarted from
  // nothing.
  const auto growth = GetOrAddComponent<engine::TweenScale>(*found->nowLocated);
  growth->from = engine::Vec3(0);
  growth->to = engine::Vec3(1);
  growth->duration = seconds;
  growth->curve = engine::Ease::quartIn;
  growth->restart(true);
}

// --- checking in ---

void LocationPanel::onGetClick() {
  PermissionGranter::GrantPermission(PermissionGranter::Permission::ACCESS_FINE_LOCATION,
                                     [self = Ref<LocationPanel>(this)](const std::string& answer) {
                                       // The panel may have gone while the player was answering.
                                       if (!self) return;
                                       if (answer == "PERMISSION_GRANTED")
                                         self->object().run(self->StartGPS());
                                       else
                                         tell("[M21077]");
                                     });
}

Task LocationPanel::StartGPS() {
  constexpr int patience = 20;  // seconds
  using Status = engine::Location::Status;
  auto& location = engine::module<engine::Location>();
  if (!location.isOn) {
    tell("[M21078]");
    co_return;
  }
  // Lives until the coroutine ends, so the service still runs while the status is polled and the
  // position is read, and stops whichever way the task finishes.
  const Search search(location);
  LoadingPart->setActive(true);
  int left = patience;
  // Looks once a second. A position found after three waits leaves 17; only the twentieth wait
  // brings left to 0, which is how the time-out is told from the other endings below.
  for (; location.status == Status::searching && left > 0; --left) co_await engine::seconds(1);
  LoadingPart->setActive(false);
  if (left == 0)
    tell("[10203]");
  else if (location.status == Status::failed)
    tell("[10205]");
  else
    checkPosition(location.position);
}

// The first place that the position lies in; its border does not belong to it.
void LocationPanel::checkPosition(engine::Vec2 position) {
  const auto liesBetween = [](float at, auto begin, auto end) { return begin < at && at < end; };
  const auto place = DataManager::instance()->GetGPSDS().first([=](const GPSDS& area) {
    // x is the latitude and y the longitude, as in the request below.
    return liesBetween(position.x, area.LatitudeMin, area.LatitudeMax) &&
           liesBetween(position.y, area.LongitudeMin, area.LongitudeMax);
  });
  if (!place) return tell("[10204]");
  asking.send(make<RequestGPSGift>({.Latitude = position.x, .Longitude = position.y, .type = place->Type}),
              Asking::Cover::full);
}

void LocationPanel::getGift(const Ptr<ResponseGPSGift>& result) {
  enum Result : int32_t { success, refused, beenHere };
  if (!asking.answered()) return;
  Debug::Log("ResponseGPSGift:", result->resultCode);
  const int32_t place = result->resultLocationID;
  if (result->resultCode == refused) return tell("[10205]");
  // There is no second gift: the mark grows, more slowly, and GiftPart stays closed.
  if (result->resultCode == beenHere) return locate(place, 1);
  if (result->resultCode != success) return;
  if (place == 0 || place == 1) showRegion(1 - place);
  locate(place, 0.5f);
  // The mark grows for 0.5 seconds, which leaves 0.8 to look at it before the gift covers the map.
  // The answer is copied, as it is needed long after this call has returned.
  HelpDelayer::Instance()->SafeDelayDo(this, 1.3f, [this, gift = *result] { TweenFinish(gift); });
}

// --- the gift ---

void LocationPanel::TweenFinish(const ResponseGPSGift& gift) {
  using Gift = GiftRelatedStaticFunc;
  GiftPart->setActive(true);
  if (const auto place = pointOf(gift.resultLocationID)) place->geted->setActive(true);
  // One piece needs no number: 1 writes nothing, 2 writes "2".
  writeOn(numLabel, gift.RewardValue < 2 ? "" : std::to_string(gift.RewardValue));
  // Relies on the currencies lying next to each other in the enum, from Cash to Gacha. Their type
  // is also the index of their icon; the other kinds get name and picture from RewardLook.
  const bool isCurrency = gift.RewardType >= Gift::Cash && gift.RewardType <= Gift::Gacha;
  const RewardLook look = RewardLook::of(gift.RewardType, gift.RewardID);
  if (!isCurrency && (!look.isKnown || gift.RewardType > Gift::StackItem)) return;
  showSprite(giftIcon,
             isCurrency ? Gift::defaultIconOfType.at(static_cast<size_t>(gift.RewardType)) : std::string());
  writeOn(nameLabel, isCurrency ? "" : look.name);
  // Currencies and stack items have no grade, so they get no letters and the first frame.
  const bool hasGrade = !isCurrency && gift.RewardType != Gift::StackItem;
  showSprite(rankSprite, hasGrade ? look.letters : "");
  showSprite(RankBG, hasGrade ? look.frame : Common::RareFrame[0]);
  const auto picture = PictureSlot::of(giftTexture);
  // The panel stays open for further check-ins, so a currency has to clear the picture that an
  // earlier gift may have left.
  isCurrency ? picture->clear() : picture->show(look.picture);
}
