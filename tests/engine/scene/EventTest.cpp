/*
 * Checks the two ways to call a component's operations by name: events, which keep a list of calls
 * and run them when raised, and messages, which go to the components of one object. Bell writes
 * each call into heard, so the tests can compare order and converted arguments. Its operations
 * must be declared by name first, because both ways look them up by that string.
 */
#include "engine/scene/Event.h"

#include "engine/scene/Declare.h"
#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

class Bell : public Component {
 public:
  void Ring() { heard.push_back("ring"); }
  void Strike(int times) { heard.push_back(std::to_string(times)); }
  void Pull(float strength) { heard.push_back(fmt::format("{:.1f}", strength)); }
  void Call(const std::string& name) { heard.push_back(name); }
  void Welcome(Bell* other) { heard.push_back(other ? other->object->Name() : "nobody"); }
  std::vector<std::string> heard;
};
// The fixture has a member of the same name, which hides this object inside the tests.
const Declares<Bell> bell("Bell", [](auto& type) {
  type.Operation("Ring", &Bell::Ring);
  type.Operation("Strike", &Bell::Strike);
  type.Operation("Pull", &Bell::Pull);
  type.Operation("Call", &Bell::Call);
  type.Operation("Welcome", &Bell::Welcome);
});

class EventTest : public EngineTest {
 protected:
  SceneObject* tower = SceneObject::New("tower");
  Bell* bell = tower->AddComponent<Bell>();
};

TEST_F(EventTest, RunsCallbacksAndOperationsInOrder) {
  Event event;
  event.Add([&] { bell->heard.push_back("callback"); });
  event.Add(bell, "Strike", 3);
  // The call above has its own argument and gets 3 whatever is raised. This one has none and takes
  // the 7, until open->argument is set to 8, which then wins over the raised value.
  auto open = event.Add(bell, "Strike");
  event.Raise(7);
  open->argument = 8;
  event.Raise(7);
  EXPECT_THAT(bell->heard, ElementsAre("callback", "3", "7", "callback", "3", "8"));
  // An unknown name is refused when it is added, not when the event is raised.
  EXPECT_THROW(event.Add(bell, "Sing"), std::invalid_argument);
  tower->DestroyNow();
  event.Clear();
  EXPECT_TRUE(event.IsEmpty());
}

TEST_F(EventTest, IsSharedByWhoeverItIsHandedTo) {
  // Copying an Event shares its list: what is added to or cleared from closed also changes
  // handedOn, although the copy was made before.
  Event closed, handedOn = closed;
  closed.Add(bell, "Ring");
  handedOn.Raise();
  EXPECT_EQ(bell->heard.size(), 1u);
  // The copy is an event of its own: it keeps its operations when the original is cleared.
  Event copy = closed.CopyOperations();
  closed.Clear();
  handedOn.Raise();
  EXPECT_EQ(bell->heard.size(), 1u);
  copy.Raise();
  EXPECT_EQ(bell->heard.size(), 2u);
}

TEST_F(EventTest, MayChangeWhileItRuns) {
  Event event;
  std::vector<std::string> heard;
  // Declared before the first callback, which captures it by reference, and filled in only when
  // the second is added.
  std::shared_ptr<Event::Call> second;
  event.Add([&] {
    heard.push_back("first");
    event.Remove(second);
    event.Add([&] { heard.push_back("new"); });
  });
  second = event.Add([&] { heard.push_back("second"); });
  event.Add([&] {
    // Clears the list in the middle of Raise(), so neither "never" nor "new", which was added
    // behind it, gets its turn. The exception ends up as a complaint and does not leave Raise().
    event.Clear();
    throw std::runtime_error("too loud");
  });
  event.Add([&] { heard.push_back("never"); });
  event.Raise();
  EXPECT_THAT(heard, ElementsAre("first"));
  EXPECT_THAT(TakeComplaints(), ElementsAre("[the callback of an event] too loud"));
  event.Raise();
  EXPECT_THAT(heard, ElementsAre("first"));
}

TEST_F(EventTest, MessagesReachEveryComponentOfTheObject) {
  auto* second = tower->AddComponent<Bell>();
  auto* below = SceneObject::New("below", tower)->AddComponent<Bell>();
  // Neither a disabled component nor an inactive object keeps messages away; the child object
  // below gets none.
  second->SetEnabled(false);
  tower->SetActive(false);
  tower->SendMessage("Ring", 5);  // Ring() takes no argument, so this one is ignored
  tower->SendMessage("Strike", 5);
  // Numbers are converted if nothing is lost: 5.0 arrives as 5, and the 2 for Pull as 2.0. The 2.5
  // in the next test has a fraction and is refused.
  tower->SendMessage("Strike", 5.0);
  tower->SendMessage("Pull", 2);
  tower->SendMessage("Call", "town");
  tower->SendMessage("Welcome", below);
  EXPECT_THAT(bell->heard, ElementsAre("ring", "5", "5", "2.0", "town", "below"));
  EXPECT_EQ(second->heard, bell->heard);
  EXPECT_TRUE(below->heard.empty());
}

TEST_F(EventTest, MessagesThatNobodyCanTakeAreTold) {
  tower->SendMessage("Sing");
  EXPECT_TRUE(TakeComplaints().empty());
  // A message that finds no taker is only reported when a receiver is required. A missing or
  // unsuitable argument is reported without that.
  tower->SendMessage("Sing", {}, Receiver::Required);
  tower->SendMessage("Strike");
  tower->SendMessage("Strike", std::string("three"));
  tower->SendMessage("Strike", 2.5);
  EXPECT_THAT(TakeComplaints(),
              ElementsAre("Nobody in tower takes the message Sing", "[Bell.Strike] needs an argument (int)",
                          "[Bell.Strike] takes int, not string", "[Bell.Strike] takes int, not double"));
}

}  // namespace
}  // namespace engine
