/*
 * Connects to the server, sends a login request and reports each stage in words. The account
 * arrives later through DataManager's event and not as a result of the request, so onAccount does
 * the last part.
 */
#include "title/DeviceLogin.h"

#include "core/Common.h"
#include "core/async/LinkCallBack.h"
#include "data/persist/Credentials.h"
#include "data/store/DataManager.h"
#include "engine/math/Random.h"
#include "engine/system/device.h"
#include "engine/text/format.h"
#include "net/NetworkManager.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

COMPONENT(DeviceLogin)

namespace {

// For a device without an account: its own id, and letters that tell its accounts apart.
std::string newLoginName() {
  // At most 39 characters of the id and six letters, so 45 in all. A shorter id is used whole.
  std::string name = engine::deviceId().substr(0, 39);
  for (int i = 0; i < 6; ++i) name += static_cast<char>('a' + engine::Random::presentation().range(0, 26));
  return name;
}

}  // namespace

void DeviceLogin::onFirstActive() {
  // Listens before connecting, so that the account cannot arrive unheard.
  DataManager::AccountDataUdatedEvent.add(this, &DeviceLogin::onAccount);
  reported("Connecting to " + Common::serverIP);
  // The connection may answer after this component is gone, so the callback tests the reference
  // before using it.
  const Ref<DeviceLogin> self = this;
  NetworkManager::StartConnectionAsyn([self](bool isOpen) {
    if (self) self->onConnected(isOpen);
  });
}

void DeviceLogin::onConnected(bool isOpen) {
  if (!isOpen) return reported("The game server does not answer.");
  const Credentials stored = Credentials::load();
  const auto network = NetworkManager::instance();
  network->preLoginAction();
  network->addRequest(
      make<RequestJPLogin>({.password = stored.password,
                            .userFrom = "android",
                            .loginName = stored.loginName.empty() ? newLoginName() : stored.loginName,
                            .platform = "AN",
                            .version_num = Common::buildVersion}));
}

void DeviceLogin::onAccount() {
  const Ptr<AccountData> account = DataManager::instance()->accountData();
  if (!account) return;
  const Credentials stored = Credentials::load();
  if (stored.loginName != account->loginName && stored.password != account->password)
    Credentials{account->loginName, account->password}.store();
  // Patches the data once; a later account update finds it done.
  if (!DataManager::instance()->DataPatched()) DataManager::instance()->PatchData();
  reported(engine::formatText("{0}, level {1}", account->nickName, account->LV));
}
