#include "ui/panels/Asking.h"

#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "net/awaited.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"
#include "wire/codec.h"

#include <algorithm>
#include <map>

namespace {

constexpr float longestWait = 30;  // real seconds
constexpr int32_t smallLayer = BlockerScripts::ASKING, fullLayer = BlockerScripts::ASKING - 1;

void showCover(Asking::Cover cover) {
  ScreenManager::instance()->ShowLoading(cover == Asking::Cover::full,
                                         cover == Asking::Cover::full ? fullLayer : smallLayer);
  if (cover == Asking::Cover::dark) BlockerScripts::showLayeredBlocker(BlockerScripts::ASKING, true);
}

}  // namespace

// They share their covers, which stay for as long as one of them needs them.
struct Asking::Waiting {
  std::vector<Asking*> all;
  std::map<Asking*, std::string> requests;  // the last one of each, with its name before it

  static bool isDue(const std::string& name, const std::string& body) {
    return std::ranges::any_of(engine::module<Waiting>().requests,
                               [&](const auto& each) { return each.second == name + body; });
  }

  ~Waiting() {  // the engine ends; static ones stay
    for (Asking* asking : all) asking->due_ = 0;
  }
  void remove(Asking* asking) {
    std::erase(all, asking);
    requests.erase(asking);
    if (!BlockerScripts::instance) return;  // the client quits
    const auto needs = [&](Cover cover) {
      return std::ranges::any_of(all, [&](Asking* other) { return other->cover_ == cover; });
    };
    if (!needs(Cover::dark)) BlockerScripts::hideLayeredBlocker(BlockerScripts::ASKING);
    if (!needs(Cover::dark) && !needs(Cover::small)) ScreenManager::instance()->HideLoading(smallLayer);
    if (!needs(Cover::full)) ScreenManager::instance()->HideLoading(fullLayer);
  }
};

Asking::~Asking() { end(); }

void Asking::send(const engine::AnyRecord& request, Cover cover) {
  awaited::isDue = &Waiting::isDue;
  NetClient::instance()->SendMsg(request);
  const bool isFirst = due_++ == 0;
  if (isFirst || cover > cover_) showCover(cover_ = cover);
  if (isFirst) {
    engine::module<Waiting>().all.push_back(this);
    NetworkManager::errorReplyEvent.add(this, &Asking::onError);
  }
  const engine::RecordType& type = *request.type();
  engine::module<Waiting>().requests[this] = std::string(type.name) + encode(type, request.as(type));
  waitOn();
}

void Asking::waitOn() {
  HelpDelayer::Instance()->SafeDelayDo(
      this, longestWait,
      [this, step = ++step_] {
        if (!isWaiting() || step != step_) return;
        ScreenManager::instance()->ShowError("", Localize::Get("[NO_ANSWER]"));
        fail();
      },
      true);
}

bool Asking::answered() {
  if (!isWaiting()) return false;
  if (due_ == 1) {
    end();
  } else {
    --due_;
    waitOn();
  }
  return true;
}

void Asking::end() {
  if (std::exchange(due_, 0) == 0) return;
  NetworkManager::errorReplyEvent.remove(this, &Asking::onError);
  engine::module<Waiting>().remove(this);
}

void Asking::fail() {
  end();
  if (const auto told = failed) told();  // may end this object
}

void Asking::endAll() {
  for (Asking* asking : std::vector(engine::module<Waiting>().all)) asking->end();
}
