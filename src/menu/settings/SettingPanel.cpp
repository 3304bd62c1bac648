/*
 * Makes the settings screen from its template and runs it until it has slid out. Init writes the
 * captions and marks the present choices, while onFirstActive registers the handlers and decides
 * by scene and edition which groups are visible. A choice is first stored with its manager or
 * service and then drawn again from there, so the buttons show what was really kept. Closing only
 * starts the position tween backwards; the object is destroyed when that run ends. The download is
 * static and depends on no open panel.
 */
#include "menu/settings/SettingPanel.h"

#include "assets/AssetBundleManager.h"
#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "device/reminders/NotificatonService.h"
#include "engine/core/Engine.h"
#include "engine/system/Preferences.h"
#include "engine/system/device.h"
#include "engine/text/text.h"
#include "engine/ui/Sprite.h"
#include "menu/settings/dataReset.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/scenes/GameManager.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"

#include <cmath>
#include <utility>

COMPONENT(SettingPanel, sliderMusic, sliderSound, sliderVoice, sliderFrameRate, clearDataButton, DLDataButton,
          LowQuaButton, HighQuaButton, OpenNotificationButton, CloseNotificationButton, ButtonClose,
          TitleCaption, MusicCaption, SoundCaption, VoiceCaption, FrameRateCaption, ImageCaption, DataCaption,
          notificationCaption, PositionTweener, UserIDGroup, AccountGroup, ContactGroup, TermsGroup,
          NotificationGroup, UserIDCaption, AccountChangeNameButton, AccountCreateInheritButton,
          ContactInquiryButton, TermsTermsButton, TermsPrivacyButton, TermsBusinessTradeButton,
          TermsFundTradeButton, TermsDiamondButton, MusicValue, SoundValue, VoiceValue, FrameRateValue,
          NotifcationCaption, LowresCaptionW, LowresCaptionB, HighresCaptionW, HighresCaptionB,
          ClearDataCaptionW, ClearDataCaptionB, DownloadCaptionW, DownloadCaptionB, OpenCaptionW,
          OpenCaptionB, CloseCaptionW, CloseCaptionB, AccountChangeNameCaptionB, AccountChangeNameCaptionW,
          AccountCreateInheritCaptionB, AccountCreateInheritCaptionW, ContactInquiryCaptionB,
          ContactInquiryCaptionW, TermsTermsCaptionB, TermsTermsCaptionW, TermsPrivacyCaptionB,
          TermsPrivacyCaptionW, TermsBusinessTradeCaptionB, TermsBusinessTradeCaptionW,
          TermsFundTradeCaptionB, TermsFundTradeCaptionW, TermsDiamondCaptionB, TermsDiamondCaptionW)
SCREEN(SettingPanel)

namespace {

// A slider at 0 means 30 frames, at 0.5 it means 30 + 0.5 * 30 = 45, and at 1 it means 60.
constexpr int32_t slowest = 30, span = 30;  // frames a second

bool isJapanese() { return engine::equalIgnoringCase(Common::locationFunctionControl, "jp"); }
bool isOnTitle() { return GameManager::CurrentScene() == GameManager::Scenes::Title; }

// The name goes only to the log; the key finds the address in ConfigData.
void openDocument(const char* name, const char* key) {
  Debug::Log(name);
  engine::openAddress(ConfigData::Instance()->Get(key));
}

void writeToUs() {
  Debug::Log("onContactInquiryButton");
  // There may be no account yet. The id and the nickname are then empty, and the mail can still be
  // written.
  const auto account = DataManager::instance()->accountData();
  const std::string id = account ? std::to_string(account->UID) : "";
  engine::writeMail(Localize::Get("[Inquiry_Mailto_Address]"), Localize::Get("[InquiryMailLoc0001]", id),
                    Localize::Get("[InquiryMailLoc0002]", account ? std::string(account->nickName) : "", id,
                                  Common::buildVersion, engine::deviceModel(), engine::systemName()));
}

// Nothing is cleared here: dataReset::start is only handed to the message as a callback. The title
// has its own wording.
void askForReset() {
  ScreenManager::instance()->ShowMessage(Localize::Get("[20306]"),
                                         Localize::Get(isOnTitle() ? "[20307A]" : "[20307]"),
                                         &dataReset::start, nullptr);
}

void askForDownload() {
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[M21025]"), Localize::Get("[M21026]"),
      [] {
        // The callbacks capture nothing of the panel, so the download can end after the panel has
        // been closed.
        SettingPanel::downloadAll([](bool isWhole) {
          // What was loaded is let go after a whole and after a partial download alike; only the
          // message differs.
          AssetBundleManager::Instance()->UnloadAllAsset();
          SimpleMessageBoxPanel::Create(Localize::Get(isWhole ? "[M21027]" : "[M21028]"),
                                        SimpleMessageBoxPanel::OK_ONLY);
        });
      },
      nullptr);
}

}  // namespace

Ref<SettingPanel> SettingPanel::Create(Object& parent) {
  const auto made = GetOrAddComponent<SettingPanel>(
      *engine::Engine::get().templates.instantiate("prefabs/Main Menu/Setting Panel", &parent));
  // The captions and choices are in place before the caller gets the panel.
  made->Init();
  return made;
}

// Does nothing while no panel has been active. Otherwise it only starts the closing tween, so the
// object still exists when this returns.
void SettingPanel::HidePanel() {
  if (instance) instance->close();
}

void SettingPanel::Init() {
  setCaptions();
  // Hides this one button; showGroups decides about the account group as a whole.
  if (isJapanese() && AccountChangeNameButton) AccountChangeNameButton->object().setActive(false);
  updateLOWHIGH();
  updateNoOnOff();
  updateUserID();
}

// Works through three tables. The labels in the first belong to every template and are written
// unchecked; entries of the other two are skipped where the template lacks them.
void SettingPanel::setCaptions() const {
  const std::pair<Ref<engine::Label>, const char*> labels[]{
      {TitleCaption, "[20715]"},         {MusicCaption, "[20716]"},     {SoundCaption, "[20717]"},
      {VoiceCaption, "[20718]"},         {ImageCaption, "[20719]"},     {DataCaption, "[20722]"},
      {notificationCaption, "[20312A]"}, {FrameRateCaption, "[20719B]"}};
  for (const auto& [label, key] : labels) caption(label, key);
  // Required and optional buttons share this list as Ref, so the test in the loop is what sorts
  // out the absent ones.
  const std::pair<Ref<engine::Button>, const char*> buttons[]{
      {LowQuaButton, "[20311]"},
      {HighQuaButton, "[20310]"},
      {clearDataButton, "[20309]"},
      {DLDataButton, "[20312]"},
      {OpenNotificationButton, "[20312B]"},
      {CloseNotificationButton, "[20312C]"},
      {AccountChangeNameButton, "[SettingPanel0001]"},
      {AccountCreateInheritButton, "[SettingPanel0003]"},
      {ContactInquiryButton, "[SettingPanel0005]"},
      {TermsTermsButton, "[SettingPanel0007]"},
      {TermsPrivacyButton, "[SettingPanel0009]"},
      {TermsBusinessTradeButton, "[SettingPanel0011]"},
      {TermsFundTradeButton, "[SettingPanel0013]"},
      {TermsDiamondButton, "[SettingPanel0015]"}};
  for (const auto& [button, key] : buttons)
    if (button) caption(button, key);
  // The pairs refer to the members themselves and live only for this call. The two looks of a
  // caption have different keys: W takes the one with an A, as [20720A] beside [20720], or the
  // next number, as [SettingPanel0002] beside [SettingPanel0001].
  const std::pair<const Maybe<engine::Label>&, const char*> looks[]{
      {NotifcationCaption, "[20725]"},
      {LowresCaptionW, "[20720A]"},
      {LowresCaptionB, "[20720]"},
      {HighresCaptionW, "[20721A]"},
      {HighresCaptionB, "[20721]"},
      {ClearDataCaptionW, "[20723A]"},
      {ClearDataCaptionB, "[20723]"},
      {DownloadCaptionW, "[20724A]"},
      {DownloadCaptionB, "[20724]"},
      {OpenCaptionW, "[20726A]"},
      {OpenCaptionB, "[20726]"},
      {CloseCaptionW, "[20727A]"},
      {CloseCaptionB, "[20727]"},
      {AccountChangeNameCaptionB, "[SettingPanel0001]"},
      {AccountChangeNameCaptionW, "[SettingPanel0002]"},
      {AccountCreateInheritCaptionB, "[SettingPanel0003]"},
      {AccountCreateInheritCaptionW, "[SettingPanel0004]"},
      {ContactInquiryCaptionB, "[SettingPanel0005]"},
      {ContactInquiryCaptionW, "[SettingPanel0006]"},
      {TermsTermsCaptionB, "[SettingPanel0007]"},
      {TermsTermsCaptionW, "[SettingPanel0008]"},
      {TermsPrivacyCaptionB, "[SettingPanel0009]"},
      {TermsPrivacyCaptionW, "[SettingPanel0010]"},
      {TermsBusinessTradeCaptionB, "[SettingPanel0011]"},
      {TermsBusinessTradeCaptionW, "[SettingPanel0012]"},
      {TermsFundTradeCaptionB, "[SettingPanel0013]"},
      {TermsFundTradeCaptionW, "[SettingPanel0014]"},
      {TermsDiamondCaptionB, "[SettingPanel0015]"},
      {TermsDiamondCaptionW, "[SettingPanel0016]"}};
  for (const auto& [label, key] : looks)
    if (label) caption(label, key);
}

void SettingPanel::onFirstActive() {
  // From here on HidePanel closes this panel, even if an earlier one is still sliding out.
  instance = this;
  // The tween can finish in either direction. Only the backward run that close() starts may
  // destroy the panel, or it would vanish as soon as it had slid in.
  PositionTweener->finished.add(this, [this] {
    if (PositionTweener->direction() < 0) object().destroy();
  });
  VolumeSettings::onFirstActive();
  // Rounds to whole frames: a slider at 0.49 gives 14.7, so 15, and the clock runs at 45. The
  // clock itself holds the setting, and onEnabled reads it back from there.
  sliderFrameRate->changed.add(this, [](float part) {
    engine::Engine::get().clock.frameRate = slowest + static_cast<int32_t>(std::nearbyint(part * span));
  });
  // Comes on top of the handlers that apply the values. It ignores the new value it is given,
  // since showValues reads all four sliders anew.
  for (const auto& slider : {sliderMusic, sliderSound, sliderVoice, sliderFrameRate})
    slider->changed.add(this, [this](float) { showValues(); });
  // The handlers above run only on a change, so the labels need this first writing.
  showValues();
  bindButtons();
  showGroups();
}

void SettingPanel::bindButtons() {
  // Skips buttons the template lacks, so one list of handlers serves all templates. A button that
  // is there also gets its click sound here.
  const auto answer = [this](const Ref<engine::Button>& button, auto handler) {
    if (button) ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, handler);
  };
  answer(ButtonClose, [this] { close(); });
  answer(clearDataButton, [] { askForReset(); });
  answer(DLDataButton, [] { askForDownload(); });
  answer(LowQuaButton, [this] { setQuality(false); });
  answer(HighQuaButton, [this] { setQuality(true); });
  answer(OpenNotificationButton, [this] { setNotifications(true); });
  answer(CloseNotificationButton, [this] { setNotifications(false); });
  answer(AccountChangeNameButton, [this] { leaveFor("UserNamePanel"); });
  answer(AccountCreateInheritButton, [this] { leaveFor("CreateInheritPanel"); });
  answer(ContactInquiryButton, [] { writeToUs(); });
  answer(TermsTermsButton, [] { openDocument("onTermsTermsButton", "[TERMS_URL]"); });
  answer(TermsPrivacyButton, [] { openDocument("onTermsPrivacyButton", "[PRIVACY_URL]"); });
  answer(TermsBusinessTradeButton,
         [] { openDocument("onTermsBusinessTradeButton", "[BUSINESS_TRADE_URL]"); });
  answer(TermsFundTradeButton, [] { openDocument("onTermsFundTradeButton", "[FUND_TRADE_URL]"); });
  answer(TermsDiamondButton, [] { openDocument("onTermsDiamondButton", "[DIAMOND_URL]"); });
}

// The new screen is hung on this panel's parent, not on the panel, and so outlives it when the
// closing tween destroys it.
void SettingPanel::leaveFor(const char* screen) {
  screens::open(screen, *object().parent());
  close();
}

void SettingPanel::onEnabled() {
  VolumeSettings::onEnabled();
  // The reverse of what the slider's handler does: 45 frames give (45 - 30) / 30 = 0.5. The cast
  // makes the division keep its fraction.
  sliderFrameRate->value = static_cast<float>(engine::Engine::get().clock.frameRate - slowest) / span;
}

// Volumes are shown as percentages and the frame rate in frames: a volume of 0.333 reads 33, a
// rate slider at 0.49 reads 45. Labels the template lacks are skipped.
void SettingPanel::showValues() const {
  const auto show = [](const Maybe<engine::Label>& label, float value) {
    if (label) label->text = std::to_string(std::lround(value));
  };
  show(MusicValue, sliderMusic->value * 100);
  show(SoundValue, sliderSound->value * 100);
  show(VoiceValue, sliderVoice->value * 100);
  show(FrameRateValue, slowest + sliderFrameRate->value * span);
}

// --- choices ---

void SettingPanel::OnOffBtn(bool onOff, const Ref<engine::Button>& btn1, const Ref<engine::Button>& btn2) {
  // Exactly one of the two glows: btn1 when onOff is true, btn2 otherwise. Callers therefore pass
  // the button that stands for true first.
  for (const auto& [button, isChosen] : {std::pair{btn1, onOff}, std::pair{btn2, !onOff}}) {
    const char* look = isChosen ? "setting_short_button_glow" : "setting_short_button";
    // The sprite being drawn and the button's own normal look are set together, so that they
    // agree.
    button->object().componentInChildren<engine::Sprite>(true)->sprite = look;
    button->normalSprite = look;
  }
}

void SettingPanel::updateLOWHIGH() const {
  OnOffBtn(ImageManager::quality() == Common::PictureQuaType::HighQuality, HighQuaButton, LowQuaButton);
}

void SettingPanel::updateNoOnOff() const {
  OnOffBtn(NotificatonService::Instance()->GLOBAL_NoticfationOnOff() == Common::NotificationOnOff::On,
           OpenNotificationButton, CloseNotificationButton);
}

// The quality must be stored before the redraw, because updateLOWHIGH asks ImageManager and takes
// no argument.
void SettingPanel::setQuality(bool high) const {
  ImageManager::setQuality(high ? Common::PictureQuaType::HighQuality : Common::PictureQuaType::LowQuality);
  updateLOWHIGH();
}

void SettingPanel::setNotifications(bool on) const {
  const auto service = NotificatonService::Instance();
  // The stored choice and the service's switch are separate and have to be set together. The
  // redraw comes last, as it reads the stored choice.
  service->setGLOBAL_NoticfationOnOff(on ? Common::NotificationOnOff::On : Common::NotificationOnOff::Off);
  service->SetEnableNotifation(on);
  updateNoOnOff();
}

// --- what is shown where ---

void SettingPanel::updateUserID() const {
  // Without the group the caption is left alone too.
  if (!UserIDGroup) return;
  // The id comes from the preferences, where a data reset keeps it. While it is empty the group
  // stays hidden.
  const std::string user = engine::preferences().getText("UserID");
  UserIDGroup->setActive(isJapanese() && !user.empty());
  if (UserIDCaption) UserIDCaption->text = Localize::Get("[00095A]", user);
}

// On the title of the Japanese edition the terms stay, and the user id if there is one; the
// download, notifications, account and contact go. In the game, other editions keep the download
// and the notifications.
void SettingPanel::showGroups() const {
  const auto show = [](const Maybe<Object>& group, bool shown) {
    if (group) group->setActive(shown);
  };
  DLDataButton->object().setActive(!isOnTitle());
  show(NotificationGroup, !isOnTitle());
  show(AccountGroup, !isOnTitle() && isJapanese());
  show(ContactGroup, !isOnTitle() && isJapanese());
  show(TermsGroup, isJapanese());
  // Only ever hides. Showing the group here would override updateUserID, which also hides it for
  // an empty id.
  if (!isJapanese()) show(UserIDGroup, false);
}

// --- the download ---

void SettingPanel::downloadAll(const std::function<void(bool)>& onFinish) {
  const auto bundles = AssetBundleManager::Instance();
  const auto links = bundles->GetAllLinks();
  // Returns before the loading screen is shown, so there is nothing to hide again.
  if (!links) return onFinish(false);
  ScreenManager::instance()->ShowLoading(true, 0);
  struct Count {
    int32_t due = 1;  // the asking itself, as some answers come within it
    bool isWhole = true;
  };
  // Shared by all copies of the callback, since answers may still come after this function has
  // returned.
  const auto count = std::make_shared<Count>();
  // Every request answers through this, and the call that brings the count to 0 ends the download.
  // With three links the count rises to 4, the answers take it to 1 and the closing call below to
  // 0, in whatever order they come. The count is a plain integer, so the answers must arrive on
  // one thread.
  const auto one = [count, onFinish](bool isThere) {
    // One failure is enough to make the result false for good.
    count->isWhole = count->isWhole && isThere;
    if (--count->due > 0) return;
    ScreenManager::instance()->HideLoading(0);
    onFinish(count->isWhole);
  };
  for (const auto& group : links->groups)
    for (const auto& link : group.links) {
      const bool isPortrait = group.name == AssetBundleManager::ASSET_CATEGORY_PILOT_IMAGE;
      // Portraits with another suffix are passed over before they are counted, so they neither
      // hold up the end nor make the download incomplete.
      if (isPortrait && !link.name.ends_with(ImageManager::IMAGE_SUFFIX())) continue;
      // Must come before the request. If an answer came within it and was not yet counted, it
      // could use up the 1 held for the asking and end the download early.
      ++count->due;
      bundles->RequestAsset(
          group.name, link.name,
          [one](const auto&, const auto&, int32_t result, const auto&) {
            one(result == AssetBundleManager::RESULT_SUCCESS);
          },
          BundleErrorHandleMethod::RETRY_WITH_MSGBOX, false, true);
    }
  // Gives back the 1 held for the asking. When nothing was requested, or all answers are already
  // in, this call ends the download.
  one(true);
}
