// The details of a normal expedition.
#pragma once

#include <cstdint>
#include <string>

struct ExpeditionDS;

class ExpedNorDetail {
 public:
  // What it asks of a team, a line each; red what fails, by the reasons of ExpeditionCommon.
  static std::string getReqStr(int32_t reasons, const ExpeditionDS& row);
};
