#include "war/expeditions/HomeReports.h"

#include "assets/VoiceManager.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/IListExtend.h"
#include "data/persist/ConfigData.h"
#include "home/adjutant/TalkData.h"
#include "home/menu/MenuPanel.h"
#include "net/JSONPacketRouter.h"
#include "war/expeditions/ExpeditionCommon.h"
#include "war/expeditions/ExpeditionEndEffect.h"
#include "war/expeditions/NorExpeditionResultPanel.h"
#include "wire/battle/expeditions.h"

COMPONENT(HomeReports)

LCB HomeReports::begin() {
  seen = LCB::make();
  asking.failed = [this] { playNext(); };  // home goes on with what has come
  return seen;
}

// --- normal expeditions ---

LCB HomeReports::NorExpedtionCheck(Object& parent) {
  if (ExpeditionCommon::getAllFinishedExpedition().empty()) return LinkCallBack::DirectExec();
  const auto self = GetOrAddComponent<HomeReports>(parent);
  const LCB seen = self->begin();
  JSONPacketRouter::Instance()->RegisterHandler("RespondFinishExpedition", self.get(),
                                                &HomeReports::onFinishedExpeditions);
  self->asking.send(JSONPacketRouter::getPacketJSON("RequestFinishExpedition", engine::Json::object()));
  return seen;
}

void HomeReports::onFinishedExpeditions(const std::string& json) {
  if (!asking.answered()) return;
  const engine::Json answer = CJSONConvet::ObjectParse(json);
  if (const auto all = answer.find("allReport"); all && all->isArray())
    for (const engine::Json& report : all->items())
      reports.push_back([this, report = FinishExpeditionReport::from(report)] {
        const auto screen = NorExpeditionResultPanel::Create(object());
        screen->Setup(report);
        return screen->getActionHandle();
      });
  playNext();
}

// --- one after the other ---

void HomeReports::playNext() {
  if (reports.empty()) {
    if (!MenuPanel::isShown()) MenuPanel::ShowPanel();
    return void(seen->Trigger());
  }
  PlayExpeditionSound();
  ExpeditionEndEffect::Create(object())->ShowEffect(true, false, [this] {
    ExpeditionEndEffect::RemovePanel();
    MenuPanel::HidePanel([self = Ref<HomeReports>(this)] {
      if (self) self->showBack();
    });
  });
}

void HomeReports::showBack() {
  const Opening open = std::move(reports.front());
  reports.pop_front();
  open()->SetRoute(NorExpeditionResultPanel::close, LinkCallBack::FromCB(this, [this] { playNext(); }));
}

// The adjutant tells that a team is back.
void HomeReports::PlayExpeditionSound() {
  const int32_t adjutant = ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0);
  TalkData::Lines lines = TalkData::Instance()->of(adjutant, TalkData::EXPEDITION);
  if (lines.empty()) return;
  IListExtend::Shuffle(lines);
  VoiceManager::PlayVoice(lines.front()->Name, false);
}
