/*
 * Works out the texts of a table with Localize and the LCCEXP evaluator, and compares what is
 * shown and which errors are logged. The fixture starts each test with an empty table, a Localize
 * component on an object and an initialised LCCDataQueryer. A test then loads CSV text through
 * Localization and asks for a key with Localize::Get, or with Get_Ex where queries need an object
 * to start from. A parameterised suite runs one small program per case against an armoury of three
 * guns. The remaining tests cover replaced answers, limits on time and growth, and the table that
 * ships with the game.
 */
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "core/texts/fgCSVReader.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "rules/LCCDataQueryer.h"
#include "tests/core/DebugLines.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"

#include <ctime>

// clang-format off
#include "engine/fields/defineRecords.h"  // for the records below; last, as others have their tables
// clang-format on

namespace armoury {

struct Gun {
  int32_t ID{};
  engine::Text Name;
  int32_t kind{};
};
RECORD(Gun, ID, Name, kind)

struct Armoury {
  engine::List<Gun> guns;
  // IsWorkedOut fills this in, yet the query this[=].token is expected to show nothing and to log
  // no error.
  engine::Text token;
};
RECORD(Armoury, guns, token)

}  // namespace armoury

namespace {

class LocalizeTest : public testing::Test {
 protected:
  // As a member it exists before SetUp makes the first object, and it outlives the log declared
  // after it.
  engine::Engine engine{CONTENT_DIR};
  DebugLines log;

  void SetUp() override {
    // The table is reached through static calls, so it is emptied before and after each test.
    // Otherwise texts put by one test could still be found by the next.
    Localization::Clear();
    Object::make("texts")->add<Localize>();
    LCCDataQueryer::Instance()->Init();
  }
  void TearDown() override { Localization::Clear(); }

  // A text of the table, quoted as a CSV field.
  static void put(const std::string& key, const std::string& text) {
    // Quotes are doubled because the field itself is quoted: a"b is written as "a""b" and read
    // back as a"b. Each load adds to the table, so several calls can follow one another.
    Localization::LoadCSV("KEY,zhTW\n" + key + ",\"" + engine::replaceAll(text, "\"", "\"\"") + "\"");
  }
};

TEST_F(LocalizeTest, FillsInArgumentsOrShowsTheKey) {
  put("[A]", "a{0}b");
  put("[B]", "{1:000}");
  // Without arguments nothing is filled in, and the placeholder stays as it stands.
  EXPECT_EQ(Localize::Get("[A]"), "a{0}b");
  EXPECT_EQ(Localize::Get("[A]", 5), "a5b");
  // Placeholder 1 is the second argument, and the format 000 pads 7 to three digits.
  EXPECT_EQ(Localize::Get("[B]", "x", 7), "007");
  EXPECT_EQ(Localize::Get("[unknown]", 5), "[unknown]");
  // This has to come before the next call, which is the one that logs an error.
  EXPECT_THAT(log.errors, testing::IsEmpty());
  // With a single argument there is no number 1 to fill in, so the key is shown instead of a
  // half-made text.
  EXPECT_EQ(Localize::Get("[B]", 7), "[B]");
  EXPECT_THAT(log.errors, testing::ElementsAre(testing::StartsWith(" can not format key:[B],err:")));
}

TEST_F(LocalizeTest, LaterTablesAreMergedIn) {
  Localization::LoadCSV("KEY,zhTW\n[A],old\n[B],kept");
  // Here zhTW is the third column, so the column must be found by its heading. [A] is replaced,
  // while [B], which this table lacks, keeps its text.
  Localization::LoadCSV("KEY,other,zhTW\n[A],no,new");
  EXPECT_EQ(Localize::Get("[A]") + Localize::Get("[B]"), "newkept");
}

TEST_F(LocalizeTest, TheFirstComponentStays) {
  put("[A]", "text");
  Ref<Localize> first = Localize::instance;
  Ref<Object> second = Object::make("second");
  second->add<Localize>();
  // The second object is expected to be gone once a frame has passed, with the first component
  // still the instance.
  engine.step(0.02f);
  EXPECT_FALSE(second);
  EXPECT_EQ(Localize::instance, first);

  // From here on no component is left. A plain Get then shows the key quietly, while one with
  // arguments also logs an error.
  first->object().destroyNow();
  EXPECT_EQ(Localize::Get("[A]"), "[A]");
  EXPECT_THAT(log.errors, testing::IsEmpty());
  EXPECT_EQ(Localize::Get("[A]", 1), "[A]");
  EXPECT_EQ(log.errors.size(), 1u);
}

struct Program {
  const char* text;
  const char* shown;
  std::vector<engine::FormatArg> args = {};
  // The beginning of an error that must be among those logged. Null demands that nothing is logged
  // at all.
  const char* error = nullptr;
};
// GoogleTest finds this function by its name and argument types, and prints the program's text for
// a failed case instead of its bytes.
void PrintTo(const Program& program, std::ostream* out) { *out << program.text; }

// Takes over the fixture's table, engine and log, and adds the program as the parameter.
class ExpressionTest : public LocalizeTest, public testing::WithParamInterface<Program> {};

TEST_P(ExpressionTest, IsWorkedOut) {
  using namespace armoury;
  auto armoury = engine::make<Armoury>();
  armoury->token = "secret";
  // Kinds 1, 2 and 1 let the filter kind=1 choose two guns, Axe and Club, while an ID chooses one.
  armoury->guns = {engine::make<Gun>({1, "Axe", 1}), engine::make<Gun>({2, "Bow", 2}),
                   engine::make<Gun>({3, "Club", 1})};
  put("[GREET]", "Hello {0}!");
  // This text asks for itself. The last program expects the inner request to show the key, giving
  // "again [LOOP]" rather than going round for ever.
  put("[LOOP]", "[LCCEXP]again ($t),$k=[LOOP],$t=Localization[k=($k)]");
  put("[P]", GetParam().text);

  EXPECT_EQ(Localize::Get_Ex(armoury, "[P]", GetParam().args), GetParam().shown);
  if (GetParam().error)
    EXPECT_THAT(log.errors, testing::Contains(testing::StartsWith(GetParam().error)));
  else
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

// A program is a template followed by assignments of the form ",$name=value", and ($name) stands
// for the value in the template or in another assignment. Their order does not matter: in
// "($a)($b),$b=2($a),$a=1" a is 1, b becomes 21, and 121 is shown. A value may be plain text, an
// argument such as {0}, or a query whose steps are joined by dots and filtered in brackets. For
// example, guns[kind=1][Name=Club].ID narrows three guns to two, then to one, and shows 3. A
// symbol that cannot be resolved stays visible as ($a).
const Program programs[] = {
    // The template.
    {"x[LCCEXP]($a),$a=1", "x[LCCEXP]($a),$a=1"},
    {"[LCCEXP]one \"two, \"\"three\"\"\"", "one two, \"three\""},
    {"[LCCEXP]($a) and ($b),$a=1", "1 and ($b)"},
    {"[LCCEXP]($a),$a=1\nsecond", "1", {}, "LCCEXP::Parse not support multiline EXP"},
    // Values.
    {"[LCCEXP]<($a)>,$a= {0}", "< 9156>", {"09156"}},
    {"[LCCEXP]($a),$a={0}", "1234567890123", {"1234567890123"}},
    {"[LCCEXP]($a),$a={0}", "{0}"},
    {"[LCCEXP]($a),$a={1}", "[P]", {1}, " can not format key:[P]"},
    {"[LCCEXP]($a)($b),$b=2($a),$a=1", "121"},
    {"[LCCEXP]($a), $a=1", "($a)", {}, "LCCEXP::Parse on unrecognized EXP $a=1"},
    {"[LCCEXP]($a),$a=1,$a=2", "2", {}, "LCCEXP::Parse multiple EXP assigning the same value"},
    {"[LCCEXP]($a)($b),$a=($a),$b=1", "($a)1", {}, "LCCEXP::Parse cannot resolve any more Exp"},
    // Queries.
    {"[LCCEXP]($n),$n=this[=].guns[ID=($id)].Name,$id={0}", "Bow", {2}},
    {"[LCCEXP]<($n)>,$n=this[=].guns[ID=9].Name", "<>"},
    {"[LCCEXP]($n),$n=this[=].guns[kind=1][Name=Club].ID", "3"},
    {"[LCCEXP]($n),$n=this[=].guns[kind=1] [Name=Club].ID", "Gun"},
    {"[LCCEXP]<($n)>,$n=this[=].guns.Name", "<>"},
    {"[LCCEXP]<($n)>,$n=this[=].token", "<>"},
    {"[LCCEXP]($n),$n=word[=]", "word"},
    {"[LCCEXP]<($n)>,$n=DataManager[=]", "<>"},
    // What fits only from further on.
    {"[LCCEXP]($a=b),$a=b =word[=]", "word"},
    {"[LCCEXP]($n),$n=w[o[ _ =w[o]", "w[o"},
    // Functions.
    {"[LCCEXP]($n),$n=this[=].guns[kind=1].count", "2"},
    {"[LCCEXP]($n),$n=this[=].guns[=].count[kind=3]", "0"},
    {"[LCCEXP]($n),$n=this[=].guns[ID=3].Name[=].if[0=Club][1=Stick]", "Stick"},
    {"[LCCEXP]($n),$n=this[=].guns[ID=3].Name[=].if[0=Club][1=Stick].length", "Stick"},
    {"[LCCEXP]($n),$n=this[=].guns[ID=9].Name[=].ifEmpty[0=none]", "none"},
    {"[LCCEXP]($n),$f={{0}}-{{1}},$n=($f)[=].stringFormat[1=b][0=a]", "a-b", {0}},
    {"[LCCEXP]($n),$n=this[=].guns[=].Name[=].setOP[diff=($one)],$one=this[=].guns[kind=1].Name", "Bow"},
    {"[LCCEXP]($n),$n=this[=].guns[=].Name[=].setOP[diff=Axe][intersect=Axe]", "Axe"},
    // Other texts.
    {"[LCCEXP]($t),$k=[GREET],$t=Localization[k=($k)][0=Ann]", "Hello Ann!"},
    {"[LCCEXP]($t),$k=[LOOP],$t=Localization[k=($k)]", "again [LOOP]"},
};
INSTANTIATE_TEST_SUITE_P(Programs, ExpressionTest, testing::ValuesIn(programs));

TEST_F(LocalizeTest, WhoeverKeepsTheQueriesMayAnswerAndRefuse) {
  using namespace armoury;
  auto armoury = engine::make<Armoury>();
  armoury->guns = {engine::make<Gun>({1, "Axe", 1})};
  put("[P]", "[LCCEXP]($n),$n=this[=].guns[=].Name[=].count");
  EXPECT_EQ(Localize::Get_Ex(armoury, "[P]", {}), "1");
  LCCEXP& evaluator = *LCCEXP::Instance();
  // The getter is asked about the steps of a query. An answer replaces the usual lookup, and
  // nullopt leaves the step to it. Here it takes over Name only, and the count that follows is no
  // longer applied.
  evaluator.setUserDataSrcGetter(
      [](const Value&, const LCCEXP_Attr& step, bool isRoot, const SolvedSymbols&) {
        return !isRoot && step.Src == "Name" ? std::optional(LCCEXP::Answer("Bow", nullptr)) : std::nullopt;
      });
  EXPECT_EQ(Localize::Get_Ex(armoury, "[P]", {}), "Bow") << "without the next step";
  // The getter is still set, yet the result is now "Gun", the text of the record itself. A refusal
  // therefore wins over an answer.
  evaluator.setUserObjAccessRule(
      [](const Value& object, const std::string&) { return !object.isRecord() || object.toText() != "Gun"; });
  EXPECT_EQ(Localize::Get_Ex(armoury, "[P]", {}), "Gun") << "the query ends at what may not be read";
}

TEST_F(LocalizeTest, ALongTextCanBeWorkedOut) {
  const std::string letter(2000, 'a');
  put("[LETTER]", "[LCCEXP]" + letter + "($n),$n={0}");
  EXPECT_EQ(Localize::Get("[LETTER]", 5), letter + "5");
}

// Each might be a query from any "=" on, with a name of any length, and any filter.
TEST_F(LocalizeTest, OddAssignmentsHoldNobodyUp) {
  // One such assignment has 2 + 3 * 340 = 1022 characters. Fifteen of them follow the one good
  // assignment and must not change its result.
  const std::string odd = ",$" + std::string(340, '=') + std::string(340, '[') + std::string(340, 'a');
  std::string program = "[LCCEXP]($n),$n={0}";
  for (int i = 0; i < 15; ++i) program += odd;
  put("[ODD]", program);
  const std::clock_t start = std::clock();  // of work: others may keep the machine busy
  EXPECT_EQ(Localize::Get("[ODD]", 5), "5");
  EXPECT_LT(std::clock() - start, 2 * CLOCKS_PER_SEC);
}

TEST_F(LocalizeTest, TextsThatGrowWithoutEndAreGivenUp) {
  // Each symbol, whose name is a letter, is made of two times the one before it.
  const auto doubling = [](char first, const std::string& begin, int times, const std::string& twice) {
    std::string lines = std::string(",$") + first + "=" + begin;
    for (char symbol = first; times > 0; ++symbol, --times)
      lines += std::string(",$") + static_cast<char>(symbol + 1) + "=" +
               engine::replaceAll(twice, "?", std::string("($") + symbol + ")");
    return lines;
  };
  const std::string letters = doubling('a', "01234567", 12, "??"), add = "?[=].setOP[add=?]";
  // The first program would reach 8 * 2^20 = 8,388,608 letters. The second adds lists to
  // themselves instead of joining texts. The third keeps its parts smaller, with 8 * 2^12 = 32,768
  // letters in m, and grows when stringFormat puts m into the entries of M.
  for (const std::string& program :
       {doubling('a', "01234567", 20, "??"), doubling('A', "x", 24, add),
        letters + doubling('A', "{0}", 12, add) + ",$n=($M)[=].stringFormat[0=-($m)]"}) {
    // Otherwise the message of the program before could satisfy the check for this one.
    log.errors.clear();
    put("[DOUBLING]", "[LCCEXP]much" + program);
    // The template "much" uses none of the symbols, but the whole text is still given up and its
    // key shown.
    EXPECT_EQ(Localize::Get("[DOUBLING]"), "[DOUBLING]");
    EXPECT_THAT(log.errors, testing::Contains(testing::HasSubstr("grows too long")));
  }

  // Each of these shows the next one, whose key is one letter longer.
  std::string table = "KEY,zhTW";
  for (int length = 1; length <= 100; ++length)
    table += "\n" + std::string(length, 'k') + ",\"[LCCEXP]-($t),$k=" + std::string(length + 1, 'k') +
             ",$t=Localization[k=($k)]\"";
  Localization::LoadCSV(table);
  // Sixteen texts are worked out, each adding a dash. The seventeenth key is then shown as it is,
  // although the table goes on to 100.
  EXPECT_EQ(Localize::Get("k"), std::string(16, '-') + std::string(17, 'k'));

  // Each of these shows the next one three times: the last one would be worked out 14 million times.
  table = "KEY,zhTW";
  // The last argument of doubling holds no "?", so t, u and v all get the same query. Three
  // requests on each of the 15 steps from the first key to the last make 3^15 = 14,348,907.
  for (int length = 1; length <= 16; ++length)
    table += "\n" + std::string(length, 'm') + ",\"[LCCEXP]($t)($u)($v)" +
             doubling('t', "Localization[k=" + std::string(length + 1, 'm') + "]", 2,
                      "Localization[k=" + std::string(length + 1, 'm') + "]") +
             "\"";
  Localization::LoadCSV(table);
  // Only the size is bounded, as the exact text depends on where the evaluator stops.
  EXPECT_LT(Localize::Get("m").size(), 10'000u);
}

TEST_F(LocalizeTest, EveryTextOfTheGameTakesItsArguments) {
  const auto table = engine.resources.text("tables", "CSVJP/Localization.csv");
  ASSERT_TRUE(table);
  Localization::LoadCSV(*table);
  fgCSVReader::LoadFromString(*table, [&](int line, std::vector<std::string>& fields) {
    if (line == 0) return;
    // Get shows the key when a text is unknown or cannot be formatted, so anything else means that
    // eight arguments were enough.
    EXPECT_NE(Localize::Get(fields[0], 1, 1, 1, 1, 1, 1, 1, 1), fields[0]);
  });
  EXPECT_THAT(log.errors, testing::IsEmpty());
  EXPECT_EQ(Localize::Get("[ExpD_Cond0001_Value]", 2, 3), "Medium robots: 3");
  EXPECT_EQ(Localize::Get("[20740]", 4, 17, 10, "Alloy Plate"), "10 x Alloy Plate");

  auto stuff = engine::make<DSStuff>();
  // The argument 17 must pick the row by its ID, not its place: the pilot wanted is the second of
  // two, and the first keeps its default values.
  stuff->PilotDSDataList = {engine::make<PilotDSData>(), engine::make<PilotDSData>()};
  stuff->PilotDSDataList[1]->ID = 17;
  stuff->PilotDSDataList[1]->Name = "Mira";
  DataManager::instance()->UpdateStuffData(stuff);
  EXPECT_EQ(Localize::Get("[ExpD_Cond0004_Value]", 17, 1), "With the pilot Mira");
}

}  // namespace
