// An HTTP request as a continuation.
#pragma once

#include "core/async/LinkCallBack.h"
#include "engine/http/Http.h"

struct NoYieldWWW {
  // Posts the form; fires with the finished engine::TransferHandle, successful or not.
  static LCB GetHttpContent(const std::string& url, const engine::FormFields& data);
};
