#pragma once

// Not the version that the client shows and reports, which is Common::version.
class CommonConst {
 public:
  static constexpr const char* CLIENT_VERSION = "1.0.0";
};
