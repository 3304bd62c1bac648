/*
 * Turns rows of plain text into the tags of the story script and finds the right one for a name.
 * On first use table() unfolds the rows: the word lists and pairs are split at blanks, and a row
 * with several names gives one TagType for each. That vector then stays as it is for the rest of
 * the run, so allTags can hand out a view of it and tagNamed can keep an index of pointers into
 * it. A name without an entry ends at the row "_macrostart", so a lookup has a result even for
 * unknown names.
 */
#include "engine/text/text.h"
#include "story/tags/operations.h"

#include <algorithm>
#include <unordered_map>

namespace Novel {
namespace {

using namespace operations;
using Operation = TagType::Operation;

// What tags of one family are given.
constexpr const char
    *newPicture =
        "name= storage= tag= layer=Default sort=0 imagePath=novel/data/images/image/ x=0 y=0 z=-3.2 "
        "scale= scale_x=1 scale_y=1 scale_z=1 path=false",
    *newPlace = "name= x= y= z= scale_x= scale_y= scale_z= scale= gAnchor=",
    *showing = "name= tag= x= y= z= time=1 wait=true type=linear alpha=0",
    *hiding = "name= tag= time=1 type=linear wait=true alpha=0",
    *changing = "name= face= storage= time=1 wait=true type=linear",
    *changingText = "name= face= val= storage= time=1 wait=true type=linear", *picked = "name= tag=";

// A row as it is written below, in the order of the columns: names, vital, defaults, start,
// before, validate, presets. Tags that differ in nothing but their name share a row: "image_mod
// chara_mod" becomes two equal tags. A tag that needs even one other value, as bg_mod does, must
// have a row of its own.
struct Row {
  // All three are split at blanks, so no name or value here can contain one. Vital holds bare
  // names, while defaults holds name=value words in which the value may be empty. A text that goes
  // on in a second literal needs a blank before the closing quote, or the words on both sides of
  // the break grow together.
  const char *names, *vital, *defaults;
  // The columns are filled by position, so a row that sets validate or presets but not before has
  // to write nullptr in the gaps. Before is used by the tags of conditions and by endmacro, which
  // have to be noticed even in a stretch of script that is being skipped.
  Operation start, before = nullptr, validate = nullptr;
  // Lets tags share one text of defaults and still differ. For example, chara_new takes newPicture
  // with layer=Default, and its preset layer=character puts the picture on another layer. With
  // "name?=background", bg_new can do without a name, which is why only storage is vital there,
  // while image_new asks for both.
  const char* presets = "";
};

// Presets are set in every run; those with "?=" only where the script says nothing.
const Row rows[] = {
    // Where the script goes on.
    {"label", "name", "name=", goOn},
    {"jump", "", "target= file= index= scene= next=true", jump},
    {"call", "", "target= file=", call},
    {"return", "", "file= target=", comeBack},
    {"macro", "name", "name=", macro},
    {"endmacro", "", "", endMacro, meetEndMacro},
    {"_macrostart", "", "", callMacro},
    {"if", "exp", "exp=", beginIf, meetIf},
    {"elsif", "exp", "exp=", elseIf, meetElse},
    {"else", "", "", otherwise, meetElse},
    {"endif", "", "", endIf, meetEndIf},

    // Variables.
    {"calc", "exp", "exp=", calc},
    {"flag", "exp", "exp=", flag},
    {"emb", "exp", "exp=", embed},
    {"clearvar", "name", "name=", clearVariables},
    {"trace", "", "exp=", trace},
    {"join", "var arg1 arg2", "var= arg1= arg2=", join},

    // Pace.
    {"s", "", "", stop},
    {"l", "", "", awaitTap},
    {"r", "", "", breakLine},
    {"p", "", "name=", endPage},
    {"none", "", "name=", none},
    {"wait", "time", "time=", wait},
    {"delay", "speed", "speed=0.02", delay},
    {"scene", "", "file=", openScene},
    {"tag_default", "tag", "tag=", setGroup},
    {"reset_tag_default", "", "", resetGroup},
    {"web", "url", "url=", openAddress},

    // The message window.
    {"story", "val", "val=", story},
    {"talk_name", "", "val=", talkName},
    {"showmessage", "", "time=0.5", showMessage},
    {"hidemessage", "", "time=0.5", hideMessage},
    {"closemessage", "", "time=0.5", closeMessage},
    {"font", "", "size= color=", font},
    {"fontreset", "", "", resetFont},
    {"cm", "", "", clearMessage},
    {"skipstart", "", "", endStory},
    {"skipstop", "", "", stopSkipping},
    {"autostart", "", "time=3", startAuto},
    {"showlog", "", "", showLog},

    // Sounds.
    {"playbgm", "storage", "storage= time=0 vol=1 wait=true next=true loop=false path=", playMusic},
    {"playse", "storage", "storage= vol=1 wait=true loop=false path=", playSound},
    {"stopbgm", "", "storage= time=1 wait=true path=", stopMusic},
    {"stopse", "", "storage= time=0 wait=true path=", stopSound},

    // Taps.
    {"evt", "", "name= tag= act=click file= target=", bindEvent},
    {"evt_remove", "", "name= tag= act=", removeEvent},
    {"evt_resume", "", "name= tag=", resumeEvents},
    {"evt_stop", "", "", stopEvents},

    // Saves.
    {"savesnap", "", "", takeSnapshot},
    {"save", "name", "name=", save},
    {"autosave", "", "", autoSave},
    {"get_autosave", "var", "var=auto", describeAutoSave},
    {"load", "name", "name=", loadSave},
    {"saveloop", "", "num=5 page=0", beginSlots},
    {"end_saveloop", "", "", endSlots},
    {"sleepgame", "", "file= target= savesnap=true", sleepGame},
    {"awakegame", "", "", awakeGame},

    // Pictures.
    {"image_new", "name storage", newPicture, newImage},
    {"chara_new", "name storage", newPicture, newCharacter, nullptr, nullptr,
     "className=Chara layer=character imagePath=novel/data/images/character/"},
    {"bg_new", "storage", newPicture, newImage, nullptr, nullptr,
     "name?=background layer=background imagePath=novel/data/images/background/ path=true"},
    {"image_pos bg_pos chara_pos button_pos text_pos", "name", newPlace, place},
    {"show image_show chara_show button_show text_show sd_show", "", showing, show},
    {"bg_show", "", showing, show, nullptr, nullptr, "name?=background"},
    {"hide image_hide chara_hide button_hide text_hide sd_hide", "", hiding, hide},
    {"bg_hide", "", hiding, hide, nullptr, nullptr, "name?=background"},
    {"remove image_remove chara_remove clickable_remove sd_remove", "", picked, removeImage},
    {"bg_remove", "", picked, removeImage, nullptr, nullptr, "name?=background"},
    {"button_remove text_remove", "name", "name=", removeOne},
    {"image_mod chara_mod", "name", changing, changeImage},
    {"bg_mod", "", changing, changeImage, nullptr, nullptr,
     "name?=background imagePath=novel/data/images/background/"},
    {"image_face", "name face storage", "name= face= storage=", addFace, nullptr, checkPicture,
     "imagePath=novel/data/images/image/"},
    {"bg_face", "name face storage", "name= face= storage=", addFace, nullptr, checkPicture,
     "imagePath=novel/data/images/background/"},
    {"chara_face", "name face storage", "name= face= storage=", addFace, nullptr, checkPicture,
     "imagePath=novel/data/images/character/"},
    {"anim", "", "name= tag= x= y= z= scale= time=1 type=linear wait=true", move},

    // Texts, buttons, areas.
    {"text_new", "name val",
     "name= val= tag= layer=Default sort=0 x=0 y=0 z=-3.2 scale=1 anchor=MiddleCenter color=FFFFFF "
     "fontsize=14 "
     "cut=",
     newText, nullptr, nullptr, "className=Text"},
    {"text_mod", "name", changingText, changeText},
    {"button_new", "name storage",
     "name= val= tag= storage= layer=Default sort=0 x=0 y=0 z=-3.2 scale= scale_x=1 scale_y=1 scale_z=1 "
     "width= "
     "height= anchor=MiddleCenter color=FFFFFF fontsize=24 cut= imagePath=novel/data/images/image/ "
     "path=false",
     newButton, nullptr, nullptr, "className=Button"},
    {"button_mod", "name", changingText, changeButton},
    {"clickable", "name", "name= tag= layer=Default sort=10 a=0.3 x=0 y=0 z=0 scale_x=1 scale_y=1 scale_z=1",
     newArea, nullptr, nullptr, "className=Clickable storage=black"},

    // Models. Those of the last kind need a plug-in that the client does not have.
    {"sd_new", "name storage",
     "name= storage= tag= layer=Default sort=0 x=0 y=0 z=6.66 scale=5 scale_x=1 scale_y=1 scale_z=1 rot_x=0 "
     "rot_y=180 rot_z=0",
     newModel, nullptr, nullptr, "className=Sd"},
    {"sd_anim", "name state", "name= tag= condition=true", animateModel},
    {"live2d_new", "name storage",
     "name= storage= tag= layer=Default sort=0 x=0 y=0 z=-3.2 scale=3 rot_x=0 rot_y=0 rot_z=0", goOn, nullptr,
     sayNoLive2d},
    {"live2d_motion", "name storage", "name= tag= storage=", goOn, nullptr, sayNoLive2d},
    {"live2d_pos", "name", newPlace, place, nullptr, sayNoLive2d},
    {"live2d_show", "", showing, show, nullptr, sayNoLive2d},
    {"live2d_hide", "", hiding, hide, nullptr, sayNoLive2d},
    {"live2d_remove", "name", "name=", removeOne, nullptr, sayNoLive2d},
};

std::vector<std::string> words(std::string_view text) {
  // An empty column must give no words at all: one empty word would count as a vital value without
  // a name, or as a pair without one.
  if (text.empty()) return {};
  return engine::split(text, ' ');
}

// Reads "x=0 y=0 tag=" as x with 0, y with 0 and tag with an empty value. A "?" before the equals
// sign stays part of the name: "name?=background" is stored under "name?", and whoever applies the
// presets has to look for that mark.
Params pairs(std::string_view text) {
  Params values;
  for (const std::string& word : words(text)) {
    // The first equals sign divides the word, so a value may contain more of them. Every word
    // needs at least one: without it equals is npos, equals + 1 wraps round to 0, and the whole
    // word would become both the name and the value.
    const size_t equals = word.find('=');
    values.set(word.substr(0, equals), word.substr(equals + 1));
  }
  return values;
}

// Built once, at the first call, and not changed afterwards. The index in tagNamed points at these
// elements, so nothing may be added to or taken from the vector later: a reallocation would leave
// those pointers dangling.
const std::vector<TagType>& table() {
  static const std::vector<TagType> all = [] {
    std::vector<TagType> made;
    // The columns are parsed anew for each name, so every tag owns its lists and none depends on
    // another of the same row.
    for (const Row& row : rows)
      for (const std::string& name : words(row.names))
        made.push_back({name, words(row.vital), pairs(row.defaults), row.start, row.before, row.validate,
                        pairs(row.presets)});
    return made;
  }();
  return all;
}

// Both tests know the letters A to Z alone, whatever the locale. Digits, underscores and the bytes
// of other scripts are neither lower nor upper case.
bool isLower(char c) { return c >= 'a' && c <= 'z'; }
bool isUpper(char c) { return c >= 'A' && c <= 'Z'; }

// Needs two capitals at least, so that a tag of one letter may still be written large: "S" finds
// the tag s, and "Show" finds show because it has small letters too. "SHOW" passes this test and
// is left to the macros, and so is "LIVE2D_NEW", as digits and underscores do not count.
bool isAllCapitals(std::string_view name) {
  return std::ranges::count_if(name, isUpper) > 1 && std::ranges::none_of(name, isLower);
}

}  // namespace

std::span<const TagType> allTags() { return table(); }

// The reference stays valid as long as the program runs, since it leads into the static table. It
// tells nothing of whether the name was known; for that the caller has to compare the name of the
// result.
const TagType& tagNamed(std::string_view name) {
  static const auto byName = [] {
    std::unordered_map<std::string, const TagType*> found;
    // Emplace keeps the first entry, so if a name stood in two rows the upper one would win. Names
    // are entered as the rows spell them, while the search below is in small letters: a row with a
    // capital in its name could not be found.
    for (const TagType& type : table()) found.emplace(type.name, &type);
    return found;
  }();
  const auto known = isAllCapitals(name) ? byName.end() : byName.find(engine::toLower(name));
  // The row "_macrostart" must stay in the table, because at() throws when it is missing.
  return known == byName.end() ? *byName.at("_macrostart") : *known->second;
}

}  // namespace Novel
