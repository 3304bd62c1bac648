// A short secret text in a file of its own: encrypted, and nothing else in it.
#pragma once

#include <string>
#include <system_error>

class SecretFile {
 public:
  SecretFile(std::string path, std::string keyText) : path_(std::move(path)), keyText_(std::move(keyText)) {}

  std::string read() const;           // empty when it is missing, or was written with another key
  std::string readAlsoPlain() const;  // the same, but a file that holds the text itself is read as well
  std::error_code write(const std::string& secret) const;
  std::error_code remove() const;

 private:
  std::string path_, keyText_;
};
