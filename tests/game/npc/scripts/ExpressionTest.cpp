/*
 * Checks how texts with $ expressions are filled in from a blackboard, including wrong, endless
 * and broken ones. Every test takes its variables from Shelf; an expression that cannot be
 * resolved yields Null or nothing, but must neither throw nor hang.
 */
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/ServiceVariables.h"

#include <gtest/gtest.h>

namespace expressions {
namespace {

using namespace BehaviorTree;

// The values are chosen for their edges: n is the largest int, so adding 1 wraps to -2147483648,
// and b holds the key x, which makes $a[$b] the same as $a[x].
Blackboard Shelf() {
  Blackboard board;
  auto inner = std::make_shared<DictionaryVariable>(), outer = std::make_shared<DictionaryVariable>();
  inner->SetProperty("c", MakeString("deep"));
  outer->SetProperty("Name", MakeString("Ada"));
  outer->SetProperty("x", inner);
  outer->SetProperty("self", MakeString("self"));
  board.SetStaticVar("a", outer);
  board.SetVar("b", std::make_shared<PrimitiveVariable>(MakeString("x")));
  board.SetVar("n", std::make_shared<PrimitiveVariable>(MakeInt(2147483647)));
  // This text names its own variable, so resolving it has to be cut off; the result is Null.
  board.SetVar("loop", std::make_shared<PrimitiveVariable>(MakeString("$Logic.Less($loop, 1)")));
  board.SetStaticVar("Math", std::make_shared<MathVariable>());
  board.SetStaticVar("Logic", std::make_shared<LogicVariable>());
  board.SetStaticVar("String", std::make_shared<StringDictionaryVariable>());
  board.SetStaticVar("DateTime", std::make_shared<DateTimeVariable>());
  return board;
}

TEST(Expression, FillsInWhatItNames) {
  // Braces mark where an expression ends; without them the text after the name is lost. Nested
  // calls work from the inside: Min gives 3, Inc 4, Add 14, and Max keeps 14.
  const std::pair<const char*, const char*> cases[] = {
      {"Hello {$a.Name}, how are you?", "Hello Ada, how are you?"},
      {"Hello $a.Name, how are you?", "Hello Ada"},
      {"Hi $a.Name.", "Hi Ada"},
      {"x$$y $5", "x$y Null"},
      {"a{b}c", "ac"},
      {"\\$b", "\\$b"},
      {"$a[$b].c!", "deep!"},
      {"$a[x][c] and $a[unclosed", "deep and BehaviorTree.DictionaryVariable"},
      {"$a[$]", "Null"},
      {"$a.Find(self) $a.Count", "self 3"},
      {"$String.Concat(\"a,b\", \"\", c , \"&lt;\", &lt;)", "a,bc <&lt;"},
      {"$Math.Add($n, 1) $Math.Subtract(5, 7)", "-2147483648 -2"},
      {"$Math.Max($Math.Inc($Math.Min(3, 9)), 2)", "4"},
      {"$Math.Max($Math.Add($Math.Inc($Math.Min(3, 9)), 10), 2)", "14"},
      {"($Math.Add(1, 2)) [$a[Name]] ($Math.Inc($n))", "(3) [Ada] (-2147483648)"},
      {"$Math.Clamp(5, 10, 1) $Math.Random(5, 2)", "10 5"},
      {"$Logic.Greater(10, 9) $Logic.Less(1, 1.5) $Logic.AreEqual(03, 3)", "True True False"},
      {"$Logic.AreEqual($none, $other) $Logic.And(true, maybe)", "True False"},
      {"$Logic.Less($loop, 1) $Math.Inc(one) $Math.Nothing()", "Null Null Null"},
      {"$Math.GetType() $b.GetType()", "Math String"},
      {"$DateTime.Local(yyyy-MM, 2024, 2, 15) $DateTime.Local(D, 2024, 2, 31)", "2024-02 Null"},
  };
  Blackboard board = Shelf();
  for (auto [expression, text] : cases) EXPECT_EQ(board.GetStringFromExpr(expression), text) << expression;
}

TEST(Expression, AnotherPlayersNameIsNeverRun) {
  // Arguments are put in as plain text and not resolved again, so the $ and braces in the name
  // survive. {$1} has no argument and leaves nothing.
  EXPECT_EQ(Shelf().GetStringFromExpr("{$0} waves{$1}", "$a.Name{x}"), "$a.Name{x} waves");
}

TEST(Expression, SurvivesAnyArrangementOfItsSigns) {
  Blackboard board = Shelf();
  constexpr std::string_view kSigns = "$a[](),.{\"";
  for (int number = 0; number < 20000; number++) {
    std::string text = "$a[$a.m(";
    // Writes the number in base 10 with a sign for each digit, lowest first: 12 becomes [ and then
    // a.
    for (int rest = number; rest > 0; rest /= kSigns.size()) text += kSigns[rest % kSigns.size()];
    board.GetStringFromExpr(text);
  }
  std::string deep;
  for (int i = 0; i < 10000; i++) deep += "$a[";
  EXPECT_EQ(board.GetStringFromExpr(deep), "Null");
}

}  // namespace
}  // namespace expressions
