// The settings: how loud, how fast, how sharp; what the device keeps; the account and the documents.
//
// The title shows fewer of them, and most of the account's part belongs to one edition.
#pragma once

#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/widgets/VolumeSettings.h"

#include <functional>

class SettingPanel : public VolumeSettings {
 public:
  static inline Ref<SettingPanel> instance;  // the one opened last

  Ref<engine::Slider> sliderFrameRate;
  Ref<engine::Button> clearDataButton, DLDataButton, LowQuaButton, HighQuaButton, OpenNotificationButton,
      CloseNotificationButton, ButtonClose;
  Ref<engine::Label> TitleCaption, MusicCaption, SoundCaption, VoiceCaption, FrameRateCaption, ImageCaption,
      DataCaption, notificationCaption;
  Ref<engine::Tweener> PositionTweener;

  // Not there in every template.
  Maybe<engine::Label> MusicValue, SoundValue, VoiceValue, FrameRateValue;  // beside their sliders
  Maybe<Object> UserIDGroup, AccountGroup, ContactGroup, TermsGroup, NotificationGroup;
  Maybe<engine::Label> UserIDCaption;
  Maybe<engine::Button> AccountChangeNameButton, AccountCreateInheritButton, ContactInquiryButton,
      TermsTermsButton, TermsPrivacyButton, TermsBusinessTradeButton, TermsFundTradeButton,
      TermsDiamondButton;

  // The two looks of a caption, on light and on dark, for templates that tell them apart.
  Maybe<engine::Label> LowresCaptionW, LowresCaptionB, HighresCaptionW, HighresCaptionB, ClearDataCaptionW,
      ClearDataCaptionB, DownloadCaptionW, DownloadCaptionB, OpenCaptionW, OpenCaptionB, CloseCaptionW,
      CloseCaptionB, NotifcationCaption;
  Maybe<engine::Label> AccountChangeNameCaptionB, AccountChangeNameCaptionW, AccountCreateInheritCaptionB,
      AccountCreateInheritCaptionW, ContactInquiryCaptionB, ContactInquiryCaptionW, TermsTermsCaptionB,
      TermsTermsCaptionW, TermsPrivacyCaptionB, TermsPrivacyCaptionW, TermsBusinessTradeCaptionB,
      TermsBusinessTradeCaptionW, TermsFundTradeCaptionB, TermsFundTradeCaptionW, TermsDiamondCaptionB,
      TermsDiamondCaptionW;

  static Ref<SettingPanel> Create(Object& parent);
  static void HidePanel();
  static void RemovePanel() { HidePanel(); }
  // All that the server offers. `onFinish` tells whether all of it came.
  static void downloadAll(const std::function<void(bool)>& onFinish);

  void onFirstActive() override;
  void onEnabled() override;

 private:
  void Init();
  void setCaptions() const;
  void bindButtons();
  void showGroups() const;
  void showValues() const;
  void updateLOWHIGH() const;
  void updateNoOnOff() const;
  static void OnOffBtn(bool onOff, const Ref<engine::Button>& btn1, const Ref<engine::Button>& btn2);
  void updateUserID() const;
  void setQuality(bool high) const;
  void setNotifications(bool on) const;
  void leaveFor(const char* screen);
  void close() { PositionTweener->restart(false); }
};
