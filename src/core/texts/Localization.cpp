/*
 * Keeps the texts in nested maps, by language and then by key, and looks them up in the language
 * set at that moment.
 */
#include "core/texts/Localization.h"

#include "core/texts/fgCSVReader.h"

void Localization::LoadCSV(std::string_view table) {
  std::vector<std::string> languages;
  fgCSVReader::LoadFromString(table, [&](int lineIndex, std::vector<std::string>& line) {
    if (lineIndex == 0) {
      languages = line;
      return;
    }
    // Cells beyond the named languages are dropped, and a short line leaves the remaining
    // languages as they were.
    for (size_t i = 1; i < line.size() && i < languages.size(); ++i)
      texts[languages[i]][line[0]] = std::move(line[i]);
  });
}

std::string Localization::Get(const std::string& key) {
  auto inLanguage = texts.find(language);
  if (inLanguage == texts.end()) return key;
  auto text = inLanguage->second.find(key);
  return text == inLanguage->second.end() ? key : text->second;
}

void Localization::Clear() { texts.clear(); }
