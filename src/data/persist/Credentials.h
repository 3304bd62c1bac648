// The account that this device logs in with, encrypted at rest and readable by its owner alone.
//
// Name and password are written together: whatever ends the client, the next start has both or neither. A
// name without its password would lock the player out.
#pragma once

#include <string>

struct Credentials {
  std::string loginName;  // both empty on a device without an account
  std::string password;

  bool operator==(const Credentials&) const = default;

  // A login that cannot be read is restored from the saved account. If that cannot be read either, the file
  // is set aside, and the device has no account.
  static Credentials load();
  // A server may send whatever it likes, so the login that they replace is set aside. False, with a line in
  // the log, when they could not be kept: the disk may be full. Then they last for this run, and whoever
  // loads them tries to store them again.
  bool store() const;
  static void storeAgain();  // what could not be kept so far, if there is anything

  static void setAside();  // as a replaced login is; from now on the device has no account
};
