// A short secret text in a file of its own: encrypted, and nothing else in it.
#pragma once

#include <string>
#include <system_error>

class SecretFile {
 public:
  SecretFile(std::string path, std::string keyText) : path_(std::move(path)), keyText_(std::move(keyText)) {}

  std::string read() const;  // empty when it is missing, damaged, or written with another key
  bool exists() const;       // tells the first from the others
  const std::string& path() const { return path_; }

  std::string readPlain() const;  // of a file that holds the text itself; empty when it holds no text
  std::error_code write(const std::string& secret) const;
  std::error_code remove() const;

 private:
  std::string path_, keyText_;
};
