/*
 * Loads dialogue scripts from text, runs them and checks the lines they say, the messages they
 * fail with and the triggers they offer. A script is parsed once into shared nodes, while a run
 * keeps its own place, blackboard and waiting time. Run is called again after each line that
 * suspends it, until it finishes, yields or fails.
 */
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/dialog/script/DialogContext.h"
#include "game/npc/dialog/script/DialogResource.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace scripts {
namespace {

using namespace Verbosa;

std::shared_ptr<DialogResource> Script(const std::string& entries) {
  return Verbosa::DialogStorage().LoadFromString("<?xml?>\n<Dialogs>\n" + entries + "</Dialogs>", "Baker");
}

// The run starts with an empty blackboard, so a body knows only the variables it sets itself.
std::shared_ptr<DialogContext> RunOf(const DialogResource& script) {
  auto run = DialogExecutor::CreateContext(DialogExecutor::FindNode(script.Root, "talk"));
  run->Blackboard = std::make_shared<BehaviorTree::Blackboard>();
  return run;
}

// Runs a dialogue. Returns its lines, followed by the node or the message with which it ends.
std::string Heard(const std::string& body) {
  auto script = Script("<Dialog ID=\"talk\">" + body + "</Dialog>");
  auto run = RunOf(*script);
  std::string heard;
  // Each spoken line suspends the run, and calling Run again continues behind it. The text is
  // resolved at that moment, with the values the variables have by then.
  while (DialogExecutor::Run(*run) == FlowControl::ReturnAndSuspend) {
    heard += run->Blackboard->GetStringFromExpr(static_cast<SayNode&>(*run->ReturnedNode).Text) + "|";
  }
  // A run that ends normally has neither a pending node nor a message, so the result then ends
  // with the last bar.
  return heard + (run->PendingNode ? run->PendingNode->Name : run->Message);
}

TEST(DialogScript, BranchesCountsAndFails) {
  // The second case counts 9, then 10 by Inc, then 20 by adding the variable to itself. Greater
  // compares 9 and 10 as numbers, while 03 and 3 are not equal. A condition that fails ends its
  // sequence, so the line after it is not heard. Both choices of Rand say the same, which keeps
  // the result fixed. Elements left open are closed at the end.
  const std::pair<const char*, const char*> cases[] = {
      {R"(<S>one</S><Say> two </Say><Choose><Option RefID="x">yes</Option></Choose><S>never</S>)", "one|two|Choose"},
      {R"(<Set N="$n" V="9" Type="Int"/><Inc N="$n"/><Add N="$n" V="$n"/><S>$n</S>)", "20|"},
      {R"(<Until><If><Greater V1="9" V2="10"/><S>no</S></If><If><AreNotEqual V1="03" V2="3"/><S>yes</S></If><S>no</S></Until>)",
       "yes|"},
      {R"(<If Out="Not"><IsNotNull V="$x"/></If><S>on</S><IsFalse V="true"/><S>off</S>)", "on|"},
      {R"(<Rand><S>same</S><S>same</S></Rand><Rand/><S>never</S>)", "same|"},
      {R"(<Set N="$a[k]" V="1"/><Set N="$a[b][c]" V="2"/><Set N="$a[b][d]" V="3"/><S>$a.b.c $a.b.d</S>)", "2 3|"},
      {R"(<Set N="$a[b]" V="1"/><Set N="$a[b][c]" V="2"/>)", "Invalid properties (@SetNode): VarName=a"},
      {R"(<Set N="$n" V="1" Type="Int"/><Set N="$n" V="many"/>)",
       "Cannot resolve value string (@SetNode): Value=manyTypeID=2"},
      {R"(<IsNull V="text"/>)", "Requires a variable, not text. (@IsNullNode): Value=text"},
      {R"(<Dec N="$none"/>)", "Variable expr is not valid (@DecNode): VarName=none"},
      {R"(<AreEqual V1="$none" V2="1"/>)", "Both values are not compatible. (@AreEqualNode): Null(0), 1(5)"},
      {R"(<Speak>not here</Speak><Seq><Seq><Seq><Seq><Seq><Seq><Seq><Seq><Seq><Seq><Seq><S>deep</S>)", "deep|"},
  };
  for (auto [body, heard] : cases) EXPECT_EQ(Heard(body), heard) << body;
}

TEST(DialogScript, EachRunWaitsItsOwnTime) {
  float now = 0;
  Time::SetTimeGetter([&now] { return now; });
  auto script = Script(R"(<Dialog ID="talk"><WaitForSeconds V="2"/></Dialog>)");
  EXPECT_EQ(DialogExecutor::Run(*RunOf(*script)), FlowControl::Yield);
  auto later = RunOf(*script);
  // This run starts its two seconds at 10 and still waits at 12. The loop leaves now at 13, where
  // it finishes. Were the start kept in the shared node, the run begun at 0 would end this one at
  // once.
  for (now = 10; now <= 12; now++) EXPECT_EQ(DialogExecutor::Run(*later), FlowControl::Yield);
  EXPECT_EQ(DialogExecutor::Run(*later), FlowControl::Finish);
  // The getter holds a reference to the local now and must not outlive it.
  Time::SetTimeGetter({});
}

TEST(DialogScript, ListsTheTriggersThatWaitByPriority) {
  // The order follows the Priority written in the script, 1 before 5, and the quest without one
  // comes last. The printed number is the separate EventPriority, hence 30, 0, 50. None of the
  // waits for a click is listed.
  auto script = Script(R"(<Quest ID="7" Phase="3"><Wait EventID="PlayerInRange, PlayerOutOfRange"/></Quest>
    <Trigger Priority="5"><Wait EventID="4" P="range" V="3" Operation="lessorequal"><Cond P="Indoor"/></Wait></Trigger>
    <Trigger><If><Wait EventID="Click"/></If></Trigger> <Trigger><Wait EventID="click"/></Trigger>
    <Trigger Priority="1"><Wait EventID="PlayerNearItem"/><Wait EventID="Click"/></Trigger>)");
  std::vector<std::string> triggers;
  for (auto& trigger : script->Triggers) {
    triggers.push_back(fmt::format("{} {}", trigger->WaitNode->ToString(), trigger->EventPriority));
  }
  ASSERT_THAT(triggers,
              testing::ElementsAre("Wait[E=PlayerNearItem] of Trigger 30", "Wait[E=PlayerInRange] of Trigger 0",
                                   "Wait[E=PlayerInRange, PlayerOutOfRange] of Quest[Q=7,P=3] 50"));
  auto& conditions = script->Triggers[1]->WaitNode->Conditions;
  // The attributes of the Wait itself form the first condition and the Cond inside it the second.
  ASSERT_EQ(conditions.size(), 2u);
  EXPECT_EQ(conditions[0].Operation, WaitOperation::LessOrEqual);
  EXPECT_EQ(conditions[1].Property, WaitProperty::Indoor);
}

TEST(DialogScript, ABrokenOneTellsItsFileAndLine) {
  using testing::HasSubstr;
  EXPECT_THAT([] { Script("\n<Trigger Priority=\"high\"/>"); },
              testing::ThrowsMessage<std::invalid_argument>(HasSubstr("Baker, line 4: Priority=\"high\"")));
  std::string bottomless;
  // Nesting this deep has to be refused with an exception instead of using up the stack.
  for (int i = 0; i < 100000; i++) bottomless += "<If>";
  EXPECT_THROW(Script(bottomless), std::invalid_argument);
  EXPECT_TRUE(Script("</a></b></c><x y=\"")->Root->Children().empty());
}

}  // namespace
}  // namespace scripts
