// What the client ships names only what there is: a slip of the pen shows here, not on a player's screen.
#include "engine/animation/Clip.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "engine/text/text.h"
#include "engine/ui/Label.h"
#include "tests/engine/core/fixture.h"
#include "ui/widgets/LoopBaseEnableObjects.h"
#include "ui/widgets/LoopBaseTween.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <functional>
#include <map>
#include <set>

namespace engine {
namespace {

// Fixture for checks that walk the shipped content at run time, so a new template, atlas or clip
// is covered without being listed here. The tests judge the files directly or read the complaints
// that the engine leaves in the log.
class Content : public EngineTest {
 protected:
  // The paths are relative to the kind's folder and have no extension, which is the form the
  // loaders take: templates/ui/ChoiceTile.json comes back as "ui/ChoiceTile". Their order is that
  // of the file system, so no test may depend on it.
  static std::vector<std::string> filesOf(const std::string& kind) {
    const std::filesystem::path folder = std::string(CONTENT_DIR) + "/" + kind;
    std::vector<std::string> paths;
    // The directory iterator throws on a missing folder; an empty list lets the caller's loop
    // simply end.
    if (!std::filesystem::exists(folder)) return paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.path().extension() == ".json")
        paths.push_back(std::filesystem::relative(entry, folder).replace_extension());
    return paths;
  }
  // ADD_FAILURE does not stop the test, so one run lists the logged lines together instead of
  // ending at the first.
  void expectNoComplaint() {
    for (const std::string& line : log) ADD_FAILURE() << line;
  }
};

TEST_F(Content, TemplatesHaveNoMistakes) {
  // The call's result is not looked at: whatever is wrong has to reach the log, which is read once
  // after the last template.
  for (const std::string& path : filesOf("templates")) engine.templates.check(path);
  expectNoComplaint();
}

// A widget whose sprite has moved to another sheet shows a grey stand-in.
TEST_F(Content, TemplatesShowSpritesOfTheirAtlas) {
  // Atlas name to its "sprites" object, gathered before the templates are read so that the walk
  // below needs no more atlas files.
  std::map<std::string, Json> atlases;
  for (const std::string& name : filesOf("atlases")) {
    const Json atlas = Json::parse(engine.resources.text("atlases", name + ".json").value());
    if (atlas.has("sprites")) atlases[name] = atlas["sprites"];  // else it is another one's name
  }
  // A std::function, because the lambda calls itself for nested parts, which a plain auto lambda
  // cannot do by name. The path stays that of the template file at any depth, so a failure tells
  // which file to open.
  const std::function<void(const Json&, const std::string&)> check = [&](const Json& part,
                                                                         const std::string& path) {
    if (part.has("atlas") && part.has("sprite")) {
      const std::string sprite = part["sprite"].asText();
      // An empty sprite name passes without a lookup. For an atlas that has no entry, operator[]
      // adds a default Json, so the failure is reported for this sprite and the walk goes on.
      EXPECT_TRUE(sprite.empty() || atlases[part["atlas"].asText()].has(sprite)) << path << ": " << sprite;
    }
    for (const char* inner : {"components", "children"})
      if (part.has(inner))
        for (const Json& item : part[inner].items()) check(item, path);
  };
  for (const std::string& path : filesOf("templates"))
    check(Json::parse(engine.resources.text("templates", path + ".json").value()), path);
}

// What players learn to know under one name has no other one elsewhere.
TEST_F(Content, EachThingHasOneName) {
  // Left is the wording that may not appear, right the name that players know. The search is by
  // case-sensitive substring, hence the clipped words: "mmunition" catches both "Ammunition" and
  // "ammunition". ",Maneuver" matches only at the start of a table field, and "Maneuver " only
  // before another word.
  const std::pair<const char*, const char*> terms[]{
      {"HE def", "Blast armour"},  {"CS def", "Cut armour"},
      {"AP def", "Pierce armour"}, {"Dexterity", "Reflexes"},
      {"Reaction", "Reflexes"},    {"Resource C", "Fuel"},
      {"Resource S", "Ore"},       {"Can carry", "Load"},
      {"Hit points", "HP"},        {"hit points", "HP"},
      {"mmunition", "Ammo"},       {"Cool-down", "Reload"},
      {"Upper body", "Body"},      {"Additional part", "Extra part"},
      {"Garage", "Hangar"},        {"Trading post", "Market"},
      {",Maneuver", "Agility"},    {"Maneuver ", "Agility"},
      {"First Squad", "Team 1"},   {"Effects", "Sounds"},
      {"rena AP", "Arena fight"}};
  const auto check = [&](const std::string& text, const std::string& place) {
    for (const auto& [other, name] : terms)
      EXPECT_EQ(text.find(other), std::string::npos) << place << " has \"" << other << "\" for " << name;
  };
  // Files are searched whole and raw, whatever their format; pictures are left out because their
  // bytes are not text.
  const auto checkFiles = [&](const std::string& folder) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.is_regular_file() && entry.path().extension() != ".png")
        check(readFile(entry.path()).value(), entry.path());
  };
  checkFiles(CONTENT_DIR "/tables");
  checkFiles(SOURCE_DIR "/devserver/world");
  // Templates are not searched raw like the tables: only "text" settings count, so object names
  // and other settings may keep the old words.
  const std::function<void(const Json&, const std::string&)> checkLabels = [&](const Json& part,
                                                                               const std::string& path) {
    // With the comma in front, a label "Maneuver" becomes ",Maneuver" and meets the same term as a
    // table field that begins with it.
    if (part.has("text")) check("," + part["text"].asText(), path);  // as in a table
    for (const char* inner : {"components", "children"})
      if (part.has(inner))
        for (const Json& item : part[inner].items()) checkLabels(item, path);
  };
  for (const std::string& path : filesOf("templates"))
    checkLabels(Json::parse(engine.resources.text("templates", path + ".json").value()), path);
}

TEST_F(Content, BadgesTellOfTheTeamAndThatItIsAway) {
  // The second name is the badge's child that stands for being away, which is called "Status" in
  // the choice tile and "Away" in the two buttons.
  for (const auto& [path, away] : {std::pair("ui/ChoiceTile", "Status"),
                                   {"prefabs/Team/Button Group Pilot", "Away"},
                                   {"prefabs/Assembly/Button Assembly Item", "Away"}}) {
    const Ref<Object> badge = engine.templates.instantiate(path)->find("Badge");
    const auto flashing = badge->component<LoopBaseTween>();
    frames(1);
    flashing->flashSwich->setDisplayIndex({0, 1});
    flashing->StartTrigger(0);
    std::string shown;
    // Sixty steps of 0.1 seconds give the badge six seconds to change to and fro. The state is
    // read before each step, so the one right after StartTrigger counts too.
    for (int i = 0; i < 60; ++i) {
      const std::string now = badge->find("Team")->isActive() ? "Team "
                              : badge->find(away)->isActive() ? "Away "
                                                              : "- ";
      // A state is added only when it differs from the last one: Team, Team, Away, Away, Team
      // becomes "Team Away Team ". A moment with neither child active would add "- " and so break
      // the expected sequence.
      if (!shown.ends_with(now)) shown += now;
      frames(1, 0.1f);
    }
    // Only the beginning is compared, because the number of changes within the six seconds depends
    // on the tween's timing.
    EXPECT_TRUE(shown.starts_with("Team Away Team ")) << path << ": " << shown;
  }
}

// The sheets of robots and parts are narrow, and a figure is drawn over whatever stands in its way.
TEST_F(Content, FiguresLeaveTheirCaptionsReadable) {
  // The smallest font size that still counts as readable, and the free space required between a
  // caption and its figure.
  constexpr float smallest = 11, gap = 2;
  // Name of the place in the sheet, and the caption that is tried there.
  const std::map<std::string, std::string> captions{{"HEDEF", "Blast armour"},
                                                    {"CSDEF", "Cut armour"},
                                                    {"APDEF", "Pierce armour"},
                                                    {"Maneuvering", "Agility"},
                                                    {"Operation", "Operation"}};
  size_t seen = 0;
  const std::function<void(Object&, const std::string&)> check = [&](Object& place, const std::string& path) {
    const auto caption = place.find("Text"), figure = place.find("Value");
    if (const auto name = captions.find(place.name()); name != captions.end() && caption && figure) {
      const auto words = caption->component<Label>(), number = figure->component<Label>();
      words->text = name->second;
      // Three wide digits take the place of a real value, so the result does not depend on the
      // data of some robot.
      number->text = "888";
      const Vec2 room = words->textSize();
      // The figure is taken to end at its position and grow to the left, so its left edge is the
      // position minus its width. A caption that starts at 0 and is 60 wide needs that edge at 62
      // or further right.
      EXPECT_LE(words->object().position().x + room.x + gap,
                number->object().position().x - number->textSize().x)
          << path << ": " << name->second;
      const float whole = words->roomFor(name->second).y;  // of one line that nothing has made smaller
      // Text that was shrunk is lower than whole lines would be, and rounding finds the line count
      // again. With a full line of 20, a height of 32 gives 1.6, so two lines.
      const float lines = std::round(room.y / whole);
      // This is the font size after shrinking. Size 14 with height 32 on two lines of 20 gives 14
      // * 32 / 40 = 11.2, which passes. A height of 8 rounds to no lines; max makes that one,
      // which avoids a division by zero and gives 5.6, a failure.
      EXPECT_GE(*words->fontSize * room.y / (whole * std::max(1.0f, lines)), smallest)
          << path << ": " << name->second;
      ++seen;
    }
    for (const auto& child : place.children()) check(*child, path);
  };
  for (const std::string path : {"prefabs/Assembly/Unit Sheet", "prefabs/Mission/Helper Detail",
                                 "prefabs/Upgrad Parts/Part Figures"}) {
    const Ref<Object> sheet = engine.templates.instantiate(path);
    frames(2);
    check(*sheet, path);
  }
  // Three sheets with five captions each make 15. Without this count, a renamed place or a missing
  // "Text" or "Value" would be skipped and the test would still pass.
  EXPECT_EQ(seen, 3 * captions.size());
}

TEST_F(Content, ClipsChangeOnlySettingsThatExist) {
  for (const std::string& path : filesOf("clips")) {
    const ClipPtr clip = Clip::load(path);
    for (const Clip::Track& track : clip->tracks) {
      const ComponentType* type = ComponentType::named(track.component);
      // Tracks that change something other than a setting have no member to look up, so they are
      // passed over, whatever component they name.
      if (track.what != Clip::Track::What::setting) continue;
      if (type && !type->make) continue;  // a base: only its kinds can be asked
      // An unknown component gives a null type and fails here. The member is looked up on a fresh
      // instance, which is why a type without make had to be skipped above.
      EXPECT_TRUE(type && type->member(*type->make(), track.setting))
          << path << ": " << track.component << "." << track.setting;
    }
  }
  expectNoComplaint();
}

// The last one would win, whoever wrote it: branches that meet leave both.
TEST_F(Content, TextsAndSettingsHaveOneValueEach) {
  for (const char* table : {"Config", "Localization"}) {
    const auto text = engine.resources.text("tables", std::string("CSVJP/") + table + ".csv");
    std::set<std::string> keys;
    for (const std::string& line : split(text.value(), '\n')) {
      // A line without a comma is its own key, since find then gives npos and substr takes the
      // whole line.
      const std::string key = line.substr(0, line.find(','));
      // Lines that do not begin with "[" are not keys and may repeat. For the others, insert tells
      // by its second value whether the key is new.
      const bool isFirst = !key.starts_with('[') || keys.insert(key).second;
      EXPECT_TRUE(isFirst) << table << ": " << key;
    }
    // If the form of the keys changed, no line would be compared and the loop would pass; an empty
    // set shows that.
    EXPECT_FALSE(keys.empty());
  }
}

// The key that a call in this line begins with, as in caption("[20235]"), unless it is put together there.
std::string keyAskedFor(const std::string& line) {
  for (const std::string call : {"caption(", "Localize::Get("}) {
    // The key is the first quoted piece after the call, and only the first call of each kind in a
    // line is looked at.
    const size_t begin = line.find(call), quote = line.find('"', begin), end = line.find('"', quote + 1);
    if (begin == line.npos || end == line.npos) continue;
    const std::string key = line.substr(quote + 1, end - quote - 1);
    // A brace means that the key is a pattern to be filled in at run time, so there is no fixed
    // row to look for.
    if (key.starts_with('[') && key.ends_with(']') && key.find('{') == key.npos) return key;
  }
  return {};
}

// A row that is lost leaves its key on the screen.
TEST_F(Content, TextsThatScreensAskForAreThere) {
  const std::string texts = *engine.resources.text("tables", "CSVJP/Localization.csv");
  int found = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src")) {
    const std::string path = entry.path();
    // Only .cpp files are read, and the developer tools under dev may ask for texts that the table
    // lacks.
    if (entry.path().extension() != ".cpp" || path.find("/dev/") != path.npos) continue;
    for (const std::string& line : split(readFile(path).value(), '\n')) {
      const std::string key = keyAskedFor(line);
      if (key.empty() || key == "[MSG_TitleWarning]") continue;  // only when there is something to warn of
      // The newline and the comma tie the key to the start of a row, so a mention inside another
      // row's text does not count.
      EXPECT_NE(texts.find("\n" + key + ","), texts.npos) << path << ": " << key;
      ++found;
    }
  }
  // Guards the search itself: if calls were written in a way that keyAskedFor does not recognise,
  // few keys would be found and the loop alone would still pass.
  EXPECT_GT(found, 500);
}

}  // namespace
}  // namespace engine
