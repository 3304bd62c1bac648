// The table of all texts: a CSV file whose first column is the key and whose others are languages, named in
// the first line. What is loaded later is merged in: it replaces texts and adds new ones.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class Localization {
 public:
  static void LoadCSV(std::string_view table);
  static void setLanguage(std::string name) { language = std::move(name); }

  static bool isLoaded() { return !texts.empty(); }
  static std::string Get(const std::string& key);  // the key itself when the table has no text for it
  static void Clear();

 private:
  static inline std::string language;
  static inline std::unordered_map<std::string, std::unordered_map<std::string, std::string>>
      texts;  // by language
};
