// The fixed texts from which this installation builds the keys of its saves and the names of its table files.
//
// They stand in a settings file that is made once, readable by its owner alone. A save can be read only with
// the texts that wrote it, so whoever moves the saves to another machine takes that file along. One that
// cannot be read is set aside together with all that it opens, and the device starts anew. So are saves that
// were written with other texts.
#pragma once

#include <optional>
#include <string>

struct SaveKeys {
  std::string DATA_PRE_CRYPT_KEY;    // the key prefix of every save
  std::string SAVE_DATA_CRYPT_KEY;   // the key body of most saves
  std::string LOCAL_DATA_CRYPT_KEY;  // the key body of the device's settings
  std::string NO_ACCOUNT_KEY;        // stands in for the account in the key of the master data
  std::string TABLE_NAME_PAD;        // scrambles the names of tables
  std::string UNIQUE_DATA_KEY;       // the key text of the device-unique file

  // The file, or saves of other texts, can neither be read nor set aside: nothing may be written over what
  // the right texts would still open, nor may it be removed.
  bool areMadeUp = false;
  // The file that had no room for them; empty: it holds them. Until it does they last for this run only, and
  // so does what is saved with them.
  std::string missingIn{};

  // Texts that the file lacks are made and added to it.
  static SaveKeys load(const std::string& file);

  static const SaveKeys& get();                   // those in use; loaded when first asked for
  static bool keep();                             // tries again to store them, if need be
  static void use(std::optional<SaveKeys> keys);  // for tests; without any they are loaded once more
};
