// A continuation with keys: an operation that can end in several ways triggers the key of what happened, and
// the caller routes each key to a continuation of its own.
//
//   SLCB<int> result = askForPayment();
//   result->SetRoute_Safe(PAID, LinkCallBack::FromCB(this, [this] { showGoods(); }))
//         ->SetRoute_Safe(REFUSED, LinkCallBack::FromCB(this, [this] { close(); }))
//         ->finishSetRoute();
//
// Every trigger gets an answer: a continuation that fires once with a `TriggerRespond`. Triggers that come
// before the routes wait for them.
//
// There are four ways to attach, and the last one counts: the `_Safe` routes closed by `finishSetRoute`,
// whose work is over when the route's chain is; `GetRoute` and `SetRoute`, which take effect at once and are
// over as soon as the route is triggered; a whole table with `SetSCB2One`; or passing everything on with
// `SetCB2SLCB`.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/containers/Pair.h"

#include <cstdlib>
#include <map>

enum class TriggerRespond : int32_t {
  OK_NULL = 0,  // the route ran and handed back nothing
  OK_LCB = 1,   // the route ran, and what it handed back has fired
  FAIL = 2      // there is no route for the key, or too many triggers wait
};

template <class T>
class SelectiveLinkCallback : public FamilyMember {
 public:
  using KeyValue = Pair<T, std::any>;
  struct Route {
    LinkCallBack::Callback run;
    template <CallbackFunction F>
    Route(F callback) : run(LinkCallBack::reduce(std::move(callback))) {}
  };
  using RouteTable = std::map<T, Route>;
  using Self = Shared<SelectiveLinkCallback>;
  using Completion = Shared<GroupedLinkCallbackTrigger>;
  using Guard = LinkCallBack::Guard;

  SelectiveLinkCallback();
  ~SelectiveLinkCallback() override;

  // Triggering; returns the answer.
  LCB Trigger(T key, Payload val = {}) {
    return Trigger(make<KeyValue>({std::move(key), std::move(val.value)}));
  }
  LCB Trigger(Ptr<KeyValue> obj);
  static Self DirectExec(Ptr<KeyValue> obj);

  // Routes. What `GetRoute...` returns is triggered with the values of its key.
  LCB GetRoute_Safe(T key);
  Self SetRoute_Safe(T key, LCB lcb) { return lcb->Assocate(GetRoute_Safe(std::move(key))), this; }
  Completion finishSetRoute();
  LCB GetRoute(T key);
  Self SetRoute(T key, LCB lcb) { return lcb->Assocate(GetRoute(std::move(key))), this; }

  // A table's routes get the value alone or, without `valueOnly`, a Ptr<KeyValue>. Returns what fires with a
  // Ptr<KeyValue> of key and result whenever a route's work is over.
  Completion SetSCB2One(RouteTable table, bool valueOnly) {
    return bindTable(nullptr, std::move(table), valueOnly);
  }
  Completion SafeSCB2One(Guard go, RouteTable table, bool valueOnly) {
    return bindTable(&go, std::move(table), valueOnly);
  }

  // Passes everything on to `target`, and its answers back.
  Completion SetCB2SLCB(Self target) { return forward(nullptr, std::move(target)); }
  Completion SafeSetCB2SLCB(Guard go, Self target) { return forward(&go, std::move(target)); }

  // Fires with the result whenever a route's work is over.
  Completion GetAfterExecSelectiveLCB() { return &returnTraceableGLCBT; }

  Self SetUpperLimitOfvalidTriggerLCB(int limit) {  // of triggers of one key without an answer; 0: none
    return upperLimitOfvalidTriggerLCB = limit, this;
  }
  std::string printLinkTree() const { return wrapedLCB.printLinkTree(); }

 private:
  void setCBRoutable();
  void setCBRoutable_Unsafe();
  void stopRouting();
  LCB addRoute(T key, bool safe);
  template <class F>
  void attach(const Guard* go, F dispatcher);
  Completion bindTable(const Guard* go, RouteTable table, bool valueOnly);
  Completion forward(const Guard* go, Self target);
  LCB SubSCB(const Ptr<KeyValue>& x, const RouteTable& CBDEF, bool valueOnly);
  void TriggerAllTriggerLCB(TriggerRespond DictHited, const T& key);

  RouteTable RoutedLCB;
  bool hasSubRoute = false;
  int upperLimitOfvalidTriggerLCB = 10000;
  std::map<T, std::vector<LCB>> AllTriggerLCB;  // answers that are still to be given
  std::vector<Self> forwardedTo;

  LinkCallBack wrapedLCB{this};
  LinkCallBack BeforeValidTriggerLCB{this};
  GroupedLinkCallbackTrigger returnTraceableGLCBT{this};
  GroupedLinkCallbackTrigger returnKeyTraceableGLCBT{this};
};

template <class T>
using SLCB = Shared<SelectiveLinkCallback<T>>;  // SLCB<int>::make() makes a new one

namespace selective {
void logOverflow();
void logSecondRoute();
}  // namespace selective

template <class T>
SelectiveLinkCallback<T>::SelectiveLinkCallback() {
  returnKeyTraceableGLCBT.SetCB(
      [this](const Ptr<KeyValue>& done) { returnTraceableGLCBT.Trigger(done->Value); });
  returnKeyTraceableGLCBT.addUnheld(BeforeValidTriggerLCB);
  BeforeValidTriggerLCB.SetCB_End(
      [this](const Ptr<KeyValue>& done) { TriggerAllTriggerLCB(TriggerRespond::OK_LCB, done->Key); });
}

template <class T>
SelectiveLinkCallback<T>::~SelectiveLinkCallback() {
  for (const Self& target : forwardedTo) target->returnTraceableGLCBT.RemoveCB(&returnTraceableGLCBT);
}

template <class T>
LCB SelectiveLinkCallback<T>::Trigger(Ptr<KeyValue> obj) {
  LCB answer = LCB::make();
  auto& waiting = AllTriggerLCB[obj->Key];
  waiting.push_back(answer);
  const auto most = static_cast<size_t>(std::abs(upperLimitOfvalidTriggerLCB));
  if (most != 0 && waiting.size() > most) {
    selective::logOverflow();
    TriggerAllTriggerLCB(TriggerRespond::FAIL, obj->Key);
  }
  wrapedLCB.Trigger(std::move(obj));
  return answer;
}

template <class T>
auto SelectiveLinkCallback<T>::DirectExec(Ptr<KeyValue> obj) -> Self {
  Self made = Self::make();
  made->Trigger(std::move(obj));
  return made;
}

template <class T>
void SelectiveLinkCallback<T>::TriggerAllTriggerLCB(TriggerRespond DictHited, const T& key) {
  for (const LCB& answer : std::exchange(AllTriggerLCB[key], {}))
    answer->Trigger(static_cast<int>(DictHited));
}

// --- routes ---

template <class T>
LCB SelectiveLinkCallback<T>::GetRoute_Safe(T key) {
  setCBRoutable();
  return addRoute(std::move(key), true);
}

template <class T>
LCB SelectiveLinkCallback<T>::GetRoute(T key) {
  setCBRoutable_Unsafe();
  return addRoute(std::move(key), false);
}

template <class T>
LCB SelectiveLinkCallback<T>::addRoute(T key, bool safe) {
  LCB route = LCB::make();
  if (RoutedLCB.contains(key)) selective::logSecondRoute();
  RoutedLCB.insert_or_assign(std::move(key), [route, safe](const Ptr<KeyValue>& x) -> LCB {
    LCB handled = route->Trigger(x->Value);
    return safe ? handled : nullptr;
  });
  return route;
}

template <class T>
void SelectiveLinkCallback<T>::setCBRoutable() {
  if (!std::exchange(hasSubRoute, true)) RoutedLCB.clear();
}

template <class T>
void SelectiveLinkCallback<T>::setCBRoutable_Unsafe() {
  if (hasSubRoute) return;
  setCBRoutable();
  finishSetRoute();
}

template <class T>
void SelectiveLinkCallback<T>::stopRouting() {
  RoutedLCB.clear();
  hasSubRoute = false;
}

// --- attaching ---

// Whatever the dispatcher hands back fires the key-completion trigger when it is done.
template <class T>
template <class F>
void SelectiveLinkCallback<T>::attach(const Guard* go, F dispatcher) {
  LCB done = go ? wrapedLCB.SafeSetCB(*go, std::move(dispatcher)) : wrapedLCB.SetCB(std::move(dispatcher));
  done->SetCB([this](const Ptr<KeyValue>& result) { return returnKeyTraceableGLCBT.Trigger(result); });
}

template <class T>
auto SelectiveLinkCallback<T>::finishSetRoute() -> Completion {
  if (hasSubRoute) attach(nullptr, [this](const Ptr<KeyValue>& x) { return SubSCB(x, RoutedLCB, false); });
  return &returnTraceableGLCBT;
}

template <class T>
auto SelectiveLinkCallback<T>::bindTable(const Guard* go, RouteTable table, bool valueOnly) -> Completion {
  stopRouting();
  attach(go, [this, table = std::move(table), valueOnly](const Ptr<KeyValue>& x) {
    return SubSCB(x, table, valueOnly);
  });
  return &returnKeyTraceableGLCBT;
}

template <class T>
LCB SelectiveLinkCallback<T>::SubSCB(const Ptr<KeyValue>& x, const RouteTable& CBDEF, bool valueOnly) {
  const T key = x->Key;
  auto route = CBDEF.find(key);
  if (route == CBDEF.end()) return TriggerAllTriggerLCB(TriggerRespond::FAIL, key), nullptr;
  std::any passed = valueOnly ? x->Value : std::any(x);
  LCB work = route->second.run(passed);
  if (!work) return TriggerAllTriggerLCB(TriggerRespond::OK_NULL, key), nullptr;
  return work->SetCB([key](std::any y) {
    return LinkCallBack::DirectExec(make<KeyValue>({key, std::move(y)}));
  });
}

template <class T>
auto SelectiveLinkCallback<T>::forward(const Guard* go, Self target) -> Completion {
  stopRouting();
  auto pass = [this, target](const Ptr<KeyValue>& x) {
    target->Trigger(x)->SetCB(
        [self = Self(this), key = x->Key](TriggerRespond code) { self->TriggerAllTriggerLCB(code, key); });
  };
  go ? wrapedLCB.SafeSetCB(*go, pass) : wrapedLCB.SetCB(pass);
  // Held, the two would keep each other for ever.
  target->returnTraceableGLCBT.addUnheld(returnTraceableGLCBT);
  forwardedTo.push_back(std::move(target));
  return &returnTraceableGLCBT;
}

extern template class SelectiveLinkCallback<int>;
extern template class SelectiveLinkCallback<std::string>;
