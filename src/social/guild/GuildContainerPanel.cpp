/*
 * Shows the guild's three stocks and sends what the player types as one donation. updateResource
 * redraws labels and bars on opening and whenever the guild list changes, onSendClick turns the
 * inputs into a request, and onRequestReply tells the result. The reply itself does not touch the
 * stocks: they change on screen through GuildListUdatedEvent.
 */
#include "social/guild/GuildContainerPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(GuildContainerPanel, TitleCaption, inputCation, resourceSInput, resourceCInput, resourceMInput,
          resourceSProgressBar, resourceCProgressBar, resourceMProgressBar, resourceSLabel, resourceCLabel,
          resourceMLabel, confirmButton, ButtonClose)

namespace {

// By GuildCommon::GuildDonationResult.
constexpr const char* refusals[] = {nullptr,    "[M21038]", "[M21042]", "[M21036]",
                                    "[M21039]", "[M21040]", "[M21041]", "[M21037]"};

// What is no number counts as nothing.
int32_t amountIn(const engine::TextInput& input) {
  // A negative number is raised to 0 as well, so "-5" donates nothing and onSendClick sees no
  // value below 0.
  return std::max(0, engine::toNumber<int32_t>(*input.text).value_or(0));
}

}  // namespace

void GuildContainerPanel::OninitDo() {
  caption(TitleCaption, "[20355]");
  caption(inputCation, "[20356]");
  caption(confirmButton, "[20357]");
  for (const auto& input : {resourceSInput, resourceCInput, resourceMInput}) input->text = "0";
  updateResource();
}

void GuildContainerPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(confirmButton)->clicked.add(this, &GuildContainerPanel::onSendClick);
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &GuildContainerPanel::removeThis);
  for (const auto& input : {resourceSInput, resourceCInput, resourceMInput})
    input->changed.add(this, [input](const std::string& typed) {
      // A 5 typed behind the initial 0 gives "05", which becomes "5". A lone "0" stays, as only
      // longer texts lose a zero.
      if (typed.size() > 1 && typed.starts_with('0')) input->text = typed.substr(1);  // which stood there
    });
  DataManager::GuildListUdatedEvent.add(this, &GuildContainerPanel::updateResource);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildContainerPanel::onRequestReply);
}

void GuildContainerPanel::updateResource() {
  const auto guild = GuildCommon::getMyGuild();
  const int64_t most = GuildCommon::getMaxGuildResource();
  const auto show = [&](const Ref<engine::Label>& label, const Ref<engine::ProgressBar>& bar, int64_t stock) {
    caption(label, "[20298]", stock, most);
    // The casts come before the division, since whole numbers would give 0 for a stock below the
    // cap: 2500 of 10000 fills 0.25 of the bar.
    bar->value = static_cast<float>(stock) / static_cast<float>(most);
  };
  if (!guild) {
    for (const auto& label : {resourceSLabel, resourceCLabel, resourceMLabel}) writeOn(label, "");
    return;
  }
  show(resourceSLabel, resourceSProgressBar, guild->resourceS);
  show(resourceCLabel, resourceCProgressBar, guild->resourceC);
  show(resourceMLabel, resourceMProgressBar, guild->money);
}

void GuildContainerPanel::onSendClick() {
  const int32_t S = amountIn(*resourceSInput), C = amountIn(*resourceCInput), M = amountIn(*resourceMInput);
  // One positive amount is enough. A click during the wait is dropped and leaves the inputs as
  // they are.
  if (donating.isWaiting() || (S < 1 && C < 1 && M < 1)) return;
  // A donation travels in fields named for other actions: 100 S, 0 C and 50 M go out as
  // publicRecruitMember 100, memberRecruitmentPolicy 0 and guildID 50.
  donating.send(make<RequestGuildAction>({.actionType = GuildCommon::Donate,
                                          .guildID = M,
                                          .memberRecruitmentPolicy = C,
                                          .publicRecruitMember = S}));
  for (const auto& input : {resourceSInput, resourceCInput, resourceMInput}) input->text = "0";
}

void GuildContainerPanel::onRequestReply(int64_t kind, int64_t result, int64_t contribution) {
  // The kind is compared first, so a reply to another guild request does not reach answered().
  if (kind != static_cast<int64_t>(CBHandleGuildDataSync::RequestType::Donate) || !donating.answered())
    return;
  if (result == 0) {
    SimpleMessageBoxPanel::Create(Localize::Get("[20453]", contribution), SimpleMessageBoxPanel::OK_ONLY);
    return;
  }
  // Entry 0 is nullptr and is not read, as result 0 has returned above. Results 1 to 7 have a
  // text; 8 is shown as "error:8".
  const bool isKnown = result > 0 && result < static_cast<int64_t>(std::size(refusals));
  ScreenManager::instance()->ShowError(
      isKnown ? Localize::Get("[20391]") : "",
      isKnown ? Localize::Get(refusals[result]) : "error:" + std::to_string(result));
}
