/*
 * Turns an HTTP post into a continuation: a coroutine awaits the transfer, then triggers what the
 * caller was given.
 */
#include "net/NoYieldWWW.h"

#include "core/async/HelpDelayer.h"

namespace {

Task deliver(engine::TransferHandle transfer, LCB receiver) {
  co_await transfer->finished();
  receiver->Trigger(transfer);
}

}  // namespace

LCB NoYieldWWW::GetHttpContent(const std::string& url, const engine::FormFields& data) {
  const LCB successDownloadedLCB = LCB::make();
  // The coroutine runs on HelpDelayer's object, not on one of the caller's.
  HelpDelayer::Instance()->object().run(deliver(engine::httpPost(url, data), successDownloadedLCB));
  return successDownloadedLCB;
}
