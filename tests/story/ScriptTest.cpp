// Scripts without a scene: how they are read, what their expressions give, and which way they take.
#include "story/script/ExpObject.h"
#include "story/script/Parser.h"
#include "story/tags/tags.h"
#include "tests/story/StoryTest.h"

#include <gmock/gmock.h>

using namespace Novel;
using testing::HasSubstr;

namespace {

// Checks the story language from the bottom up: how text becomes tags, how a tag is found by its
// name, what expressions give, and which way a whole script takes. The parser's tags are compared
// as text, written as name|key=value. Whole scripts are handed to play(), whose result strings
// together the values that the [t] tags marked, so a wrong branch shows as a wrong letter. The
// second argument of play() grants more frames to scripts that one frame does not finish.
std::string shown(const Tag& tag) {
  std::string text = tag.name;
  for (const auto& [key, value] : tag.dicParam) text += "|" + key + "=" + value;
  return text;
}

using Script = StoryTest;

TEST_F(Script, IsReadAsTags) {
  struct Case {
    const char *script, *tags;
  };
  for (const Case& test : {Case{"Hello[l]World", "1 story|val=Hello; 1 l; 1 story|val=World; "},
                           {"[cm]text", "1 cm; 1 story|val=text; "},
                           {"It's", "1 story|val=It; "},
                           {"ab]cd", "1 story|val=ab; 1 story|val=cd; "},
                           {"a\n\ntext /* note */\n; no\nb", "1 story|val=a; 5 story|val=b; "},
                           {"/* start\nin\nend */ more\n*/\nb", "5 story|val=b; "},
                           {"* start *", "1 label|name=start; "},
                           {"#", "1 talk_name|val=; "},
                           {"#Old Marrek", "1 talk_name|val=Old Marrek; "},
                           {"@jump target=*a", "1 jump|target=*a; "},
                           {"[image name = bg  storage=\"a b\"]", "1 image|name=bg|storage=a b; "},
                           {"[x a=b'c d' e=]", "1 x|a=bc d; "},
                           {"[x a= b=c]", "1 x|a=b=c; "},
                           {"[x a='' b c=1]", "1 x|a=|bc=1; "},
                           {"[x exp=f.a=3]", "1 x|exp=f.a=3; "},
                           {"[ l]", "1 ; "},
                           {"\xEF\xBB\xBF\xE3\x80\x80Hi\r\n", "1 story|val=Hi; "}}) {
    std::string tags;
    for (const auto& tag : Parser::parseScript(test.script, [](int, const std::string&) {}))
      tags += std::to_string(tag->line_num) + " " + shown(tag->tag) + "; ";
    EXPECT_EQ(tags, test.tags) << test.script;
  }
  // Comments and lines without "=" are passed over. The second speed replaces the first, and of
  // "3=4" the part before the next "=" is kept.
  const Params config = Parser::parseConfig("; no\nspeed = \"0.02\"\nnothing\nspeed=3=4");
  EXPECT_EQ(config.size(), 1u);
  EXPECT_EQ(valueOf(config, "speed"), "3");
}

TEST_F(Script, FindsItsTagsInAnyCase) {
  for (const char* name : {"image_new", "Image_New", "iMAGE_NEW"})
    EXPECT_EQ(tagNamed(name).name, "image_new");
  EXPECT_EQ(tagNamed("S").name, "s");
  // A longer name in nothing but capitals is not found, though the single letter S is. Whatever is
  // not found becomes _macrostart, because it may be the call of a macro such as greet.
  for (const char* name : {"IMAGE_NEW", "SP", "", "greet"}) EXPECT_EQ(tagNamed(name).name, "_macrostart");
}

TEST_F(Script, Calculates) {
  Status::variable.set("f.a", "9.5");
  Status::variable.set("f.i", "2");
  Status::variable.set("f.item2", "sword");
  // "==" compares texts without calculating first, so 1+2==3 is false, while "<" compares numbers,
  // so 9.5 is less than 10. Braces are replaced from the inside: {f.item{f.i}} becomes {f.item2}
  // and then sword. f.b is not set, which gives null, or what stands behind the bar.
  for (const auto& [expression, result] :
       std::map<std::string, std::string>{{"1+2", "3"},         {"10/4", "2.5"},
                                          {"1/3", "0.3333333"}, {"-5", "-5"},
                                          {"+5", "+5"},         {"+5+1", "6"},
                                          {"-5-1", "-6"},       {"2*-3", "-6"},
                                          {"-2*3", "-6"},       {"10-2-3", "8"},
                                          {"1+2==3", "false"},  {"Ann == Ann", "true"},
                                          {"Ann!=ann", "true"}, {"{f.a}>=10", "false"},
                                          {"{f.a}<10", "true"}, {"{f.b}==null", "true"},
                                          {"{f.b|0}", "0"},     {"{f.item{f.i}}", "sword"},
                                          {"a}b{f.i", "a}b"},   {"hello", "hello"}})
    EXPECT_EQ(ExpObject::calc(ExpObject::replaceVariable(expression)), result) << expression;
  // A word in a sum counts as 0 and is reported.
  EXPECT_EQ(ExpObject::calc("one+2"), "2");
  EXPECT_THAT(log, ElementsAre(HasSubstr("「one」")));
}

TEST_F(Script, TakesItsWay) {
  struct Case {
    const char *script, *marks;
  };
  // In the loop A is marked before f.n is raised: the passes with 1 and 2 jump back, the one with
  // 3 goes on, hence AAAB. A branch that is not taken must skip the [else] and [endif] of an inner
  // [if] as well. [flag] stores the text 1+2, where [calc] stores 3.
  for (const Case& test :
       {Case{"[if exp=1==1][t v=A][elsif exp=2==2][t v=B][else][t v=C][endif][t v=D]", "AD"},
        {"[if exp=1==2][t v=A][elsif exp=2==2][t v=B][else][t v=C][endif][t v=D]", "BD"},
        {"[if exp=1==2][t v=A][elsif exp=1==2][t v=B][else][t v=C][endif][t v=D]", "CD"},
        {"[if exp=1==2][if exp=1==1][t v=A][else][t v=B][endif][t v=C][endif][t v=D]", "D"},
        {"[if exp=1==1][if exp=1==2][t v=A][else][t v=B][endif][t v=C][else][t v=D][endif]", "BC"},
        {"[if exp=1==2][endif][t v=A]", "A"},
        {"[jump target=*b][t v=A]\n*b\n[t v=B]", "B"},
        {"*a\n[t v=A][calc exp=f.n={f.n|0}+1][if exp={f.n}<3][jump target=a][endif][t v=B]", "AAAB"},
        {"[call target=sub who=Ann][t v=B][jump target=over]\n*sub\n[t v={mp.who}][return]\n*over\n[t v=C]",
         "AnnBC"},
        {"[macro name=greet][t v={mp.who}][t v=!][endmacro][greet who='Old Marrek'][greet who=''][t v=A]",
         "Old Marrek!!A"},
        {"[call file=utils_far target=in][t v=B]", "farB"},  // and comes back from its end
        {"[flag exp=f.a=1+2][calc exp=f.b=1+2][t v={f.a}][t v={f.b}]", "1+23"},
        {"[jump index=2147483647][t v=A]", ""},  // the end
        {"[t v=A][s][t v=B]", "A"},
        {"[t v=A][evt tag=endnovel][t v=B]", "A"}}) {
    // From its top this script would jump past the mark, so "far" proves that the call began at
    // its target.
    write("utils_far", "[jump target=out]\n*in\n[t v=far]\n*out\n");
    EXPECT_EQ(play(test.script), test.marks) << test.script;
  }
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(Script, PutsThePlayersNameWhereItCannotBeReadAsATag) {
  // Put in before the script is read, this name's quote would end the value, [s] would stop the
  // story and {f.x} would be replaced.
  store->UpdateAccountData(make<AccountData>({.UID = ownUID, .nickName = "O'Neil [s] {f.x}"}));
  EXPECT_EQ(play("[t v='PlayerName'][t v=!]"), "O'Neil [s] {f.x}!");
}

TEST_F(Script, GoesOnInTheNextFrameWhenItIsLong) {
  // 1500 rounds are more than one frame may run, so the rest is carried over. Nine frames are
  // enough for them.
  const std::string loop = "*a\n[calc exp=f.n={f.n|0}+1][if exp={f.n}<1500][jump target=a][endif][t v=A]";
  EXPECT_EQ(play(loop), "");
  EXPECT_EQ(play(loop, 9), "A");
  EXPECT_EQ(play("[flag exp=global.x=1][t v=A]"), "");  // it has written a file
  EXPECT_EQ(play("[flag exp=global.x=1][t v=A]", 2), "A");
}

TEST_F(Script, StopsWhenItGoesWrong) {
  // The called label calls itself without a return, and f.a doubles its length with each round.
  // Both have to meet a limit instead of eating up the memory.
  for (const char* script :
       {"[jump target=nowhere]", "[nothing]", "[jump index=-2]", "*a\n[call target=a]",
        "[flag exp=f.a=12345678]\n*a\n[flag exp=f.a={f.a}{f.a}][jump target=a]", "[return]"}) {
    log.clear();
    EXPECT_EQ(play(script + std::string("[t v=A]"), 5), "") << script;
    EXPECT_THAT(log, testing::Not(IsEmpty())) << script;
    bool hasEnded = false;
    NovelManager::endNovleAction.add(this, [&] { hasEnded = true; });
    // An error stops the script but does not end the story by itself; the player's next click
    // does.
    EXPECT_FALSE(hasEnded);
    novel().clickNextOrder();  // the player is not locked in
    EXPECT_TRUE(hasEnded) << script;
  }
  log.clear();
  // A circle that does not grow is let run for many frames, and is then reported once.
  play("*a\n[jump target=a]", 501);
  EXPECT_THAT(log, ElementsAre(HasSubstr("circle")));
}

// What follows a story may be another one, which is still on its way.
TEST_F(Script, ThatHasEndedDoesNotEndTheNext) {
  play("[t v=A]");
  novel().clickNextOrder();
  EXPECT_EQ(novel().curState, NovelManager::State::End);
  bool hasEnded = false;
  // Added after the end, as the next story would do it. A late click must not call it.
  NovelManager::endNovleAction.add(this, [&] { hasEnded = true; });
  novel().clickNextOrder();
  EXPECT_FALSE(hasEnded);
}

TEST_F(Script, WithErrorsIsRefusedAndEnds) {
  bool hasEnded = false;
  NovelManager::endNovleAction.add(this, [&] { hasEnded = true; });
  // A stands before the faulty tag and is still not marked: the whole script is checked before its
  // first tag runs.
  EXPECT_EQ(play("[t v=A]\n[image_new name=a]"), "");
  EXPECT_THAT(log, ElementsAre(HasSubstr("3行目 必須パラメータ「storage」"), HasSubstr("致命的")));
  EXPECT_TRUE(hasEnded);
}

TEST_F(Script, WithAWarningIsPlayed) {
  write("utils", "[t v=A]");
  novel().addMessage(NovelManager::MessageType::Warning, 7, "odd");
  novel().addMessage(NovelManager::MessageType::Info, 8, "fine");
  NovelManager::nextStory = "utils";
  // Begun directly, because the messages have to be there beforehand. The warning is logged and
  // the information is not, and neither stops the story.
  novel().beginStory();
  EXPECT_EQ(trail(), "A");
  EXPECT_THAT(log, ElementsAre(HasSubstr("7行目 odd")));
}

}  // namespace
