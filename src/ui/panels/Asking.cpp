#include "ui/panels/Asking.h"

#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "net/NetworkManager.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"

#include <algorithm>

namespace {

constexpr int32_t smallLayer = BlockerScripts::ASKING, fullLayer = BlockerScripts::ASKING - 1;

void showCover(Asking::Cover cover) {
  ScreenManager::instance()->ShowLoading(cover == Asking::Cover::full,
                                         cover == Asking::Cover::full ? fullLayer : smallLayer);
  if (cover == Asking::Cover::dark) BlockerScripts::showLayeredBlocker(BlockerScripts::ASKING, true);
}

// Also inside a record that it holds.
bool names(const engine::RecordType& type, const void* record, int64_t id) {
  return record && std::ranges::any_of(type.fields, [&](const engine::Field& field) {
           if (field.kind == engine::Kind::record && !field.isList)
             return names(field.record(), field.in<engine::Handle>(record).address(), id);
           if (field.kind != engine::Kind::int64) return false;
           return field.isList ? std::ranges::count(field.in<std::vector<int64_t>>(record), id) > 0
                               : field.in<int64_t>(record) == id;
         });
}

}  // namespace

// They share their covers, which stay for as long as one of them needs them.
struct Asking::Waiting {
  std::vector<Asking*> all;

  ~Waiting() {  // the engine ends; static ones stay
    for (Asking* asking : all) asking->due_.clear();
  }
  void remove(Asking* asking) {
    std::erase(all, asking);
    if (!BlockerScripts::instance) return;  // the client quits
    const auto needs = [&](Cover cover) {
      return std::ranges::any_of(all, [&](Asking* other) { return other->cover_ == cover; });
    };
    if (!needs(Cover::dark)) BlockerScripts::hideLayeredBlocker(BlockerScripts::ASKING);
    if (!needs(Cover::dark) && !needs(Cover::small)) ScreenManager::instance()->HideLoading(smallLayer);
    if (!needs(Cover::full)) ScreenManager::instance()->HideLoading(fullLayer);
  }
};

Asking::Asking() {
  inquiry_.whenRefused = [this](Inquiry&) { fail(); };
  inquiry_.afterLogin = nullptr;  // the transport has sent it again, if that was possible
  inquiry_.whenSilent = [this](Inquiry&) {
    ScreenManager::instance()->ShowError("", Localize::Get("[NO_ANSWER]"));
    fail();
  };
}

Asking::~Asking() { stop(); }

void Asking::send(const engine::AnyRecord& request, Cover cover, std::function<void()> leave) {
  leave ? inquiry_.ask(std::move(leave)) : inquiry_.ask(request);
  const bool isFirst = !isWaiting();
  due_.push_back(request);
  if (isFirst || cover > cover_) showCover(cover_ = cover);
  if (isFirst) engine::module<Waiting>().all.push_back(this);
}

bool Asking::answered(int64_t about) {
  const auto own = std::ranges::find_if(due_, [&](const engine::AnyRecord& request) {
    return about == 0 || names(*request.type(), request.as(*request.type()).address(), about);
  });
  if (own == due_.end()) return false;
  if (due_.size() == 1) {
    stop();
  } else {
    due_.erase(own);
    inquiry_.await();
  }
  return true;
}

void Asking::stop() {
  if (std::exchange(due_, {}).empty()) return;
  inquiry_.answered();
  engine::module<Waiting>().remove(this);
}

void Asking::fail() {
  stop();
  if (const auto told = failed) told();  // may end this object
}

void Asking::endAll() {
  for (Asking* asking : std::vector(engine::module<Waiting>().all)) asking->stop();
  Inquiry::endAll();
}
