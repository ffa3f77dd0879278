/*
 * Exercises the wait panel, the spinner and the timer, whose results depend on scene time and on
 * the order of calls. The wait panels share a static count of those that are playing, which has to
 * stay right through repeated calls, fades and destruction. The spinner tests collect what its
 * streams send in one list and empty it at each check. The timer is started against two different
 * clocks and moved on by running the scene.
 */
#include "engine/platform/time/Clock.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/views/TSpinner.h"
#include "game/ui/framework/views/TTimer.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "tests/support/Fingers.h"
#include "tests/support/InterfaceTest.h"
#include "tests/support/game/DesignTables.h"

#include <gmock/gmock.h>

using engine::SceneObject;
using testing::ElementsAre;

namespace {

// Templates such as UI/WaitPanel come from the local resources, so these are set before a test
// body calls MakeFrom(). The setting is global and is cleared again at the end.
class WaitAndTimeTest : public engine::InterfaceTest {
 protected:
  WaitAndTimeTest() { engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources")); }
  ~WaitAndTimeTest() override { engine::Resources::SetLocal(nullptr); }
};

TEST_F(WaitAndTimeTest, CoversAScreenWhileItWaits) {
  SceneObject* screen = MakeFrom(
      "<object name=\"Screen\"><Panel depth=\"20\"/><object name=\"List\"><Panel depth=\"24\"/></object>"
      "<object name=\"Wait 1\" template=\"UI/WaitPanel\"/><object name=\"Wait 2\" "
      "template=\"UI/WaitPanel\"/></object>");
  auto* first = screen->Find("Wait 1")->GetComponent<TWaitPanel>();
  auto* second = screen->Find("Wait 2")->GetComponent<TWaitPanel>();
  // A wait panel places itself one above the panel that it covers. The first has no belowPanel and
  // goes above the screen's own panel, 20 to 21; the second goes above the list, 24 to 25.
  second->belowPanel = screen->Find("List")->GetComponent<engine::Panel>();
  EXPECT_FALSE(first->object->Find("Collider")->IsActive());
  first->Play();
  // The second Play() on a panel that already plays must not count twice: the total below is 2 for
  // the two panels.
  first->Play();
  engine::Stream<bool> waits;
  // Once bound, the panel plays when the stream sends true, with no call to Play().
  second->Bind(waits).ForTheProcess();
  waits.Send(true);
  EXPECT_EQ(TWaitPanel::PlayingCount(), 2);
  EXPECT_EQ(first->GetComponent<engine::Panel>()->depth, 21);
  EXPECT_EQ(second->GetComponent<engine::Panel>()->depth, 25);
  engine::Scenes::Run(1.1);
  EXPECT_EQ(first->GetComponent<engine::Panel>()->alpha, 1);
  EXPECT_TRUE(first->object->Find("Collider")->IsActive());

  first->Stop();
  engine::Scenes::Run(0.1);
  first->Play();  // before the panel has faded out
  // Runs well past the 0.4 s that suffice for a fade below. The sprite is still active, so the new
  // Play() has cancelled the hiding that Stop() began.
  engine::Scenes::Run(1.1);
  EXPECT_TRUE(first->object->Find("Sprite")->IsActive());
  first->Stop();
  engine::Scenes::Run(0.4);
  EXPECT_FALSE(first->object->Find("Sprite")->IsActive());
  EXPECT_EQ(TWaitPanel::PlayingCount(), 1);
  // Stopping a panel that is already stopped must not lower the count, which still includes the
  // second panel.
  first->Stop();
  EXPECT_EQ(TWaitPanel::PlayingCount(), 1);
  // Destroying a panel while it plays has to give back its share of the count.
  second->object->DestroyNow();
  EXPECT_EQ(TWaitPanel::PlayingCount(), 0);

  SceneObject* unseen = MakeFrom(R"(<object name="Unseen" template="UI/WaitPanel" active="false"/>)");
  // An object that has never been active is played and destroyed at once. It must not leave a
  // count behind that nobody would take back.
  unseen->GetComponent<TWaitPanel>()->Play();
  unseen->DestroyNow();
  engine::Scenes::Run();
  EXPECT_EQ(TWaitPanel::PlayingCount(), 0);
}

class SpinnerTest : public WaitAndTimeTest {
 protected:
  // The limits are set before the first frame, so the spinner starts at 1. The subscriptions come
  // after that frame, so the list holds what the tests cause. Overflow and underflow enter the
  // same list as 1000 and -1000, which lets a check see their order relative to the values.
  SpinnerTest() {
    spinner = MakeFrom("<object name=\"Count\" template=\"UI/Spinner\"/>")->GetComponent<TSpinner>();
    spinner->minValue = 1;
    spinner->maxValue = 10;
    engine::Scenes::Run(0.1);
    spinner->OnChangeAsObservable().Subscribe([this](int value) { told.push_back(value); }).EndWith(spinner);
    spinner->OnOverflowAsObservable().Subscribe([this] { told.push_back(1000); }).EndWith(spinner);
    spinner->OnUnderflowAsObservable().Subscribe([this] { told.push_back(-1000); }).EndWith(spinner);
  }
  std::string Text() const { return spinner->label->text; }
  std::vector<int> Told() { return std::exchange(told, {}); }

  TSpinner* spinner;
  std::vector<int> told;
};

TEST_F(SpinnerTest, StaysWithinItsLimitsOrGoesAround) {
  EXPECT_EQ(Text(), "1");
  // 12 is above the limit of 10: the overflow is told first, then the value 10. The second call
  // leaves the value at 10, so just the overflow is told.
  spinner->ChangeValue(12);
  EXPECT_THAT(Told(), ElementsAre(1000, 10));
  spinner->ChangeValue(12);
  EXPECT_THAT(Told(), ElementsAre(1000));
  spinner->loop = true;
  // With loop set, a value beyond one limit goes to the other: 11 becomes 1 and 0 becomes 10.
  // MaxToMin() and MinToMax() tell which way the last change went around.
  spinner->ChangeValue(11);
  EXPECT_TRUE(spinner->MaxToMin());
  EXPECT_THAT(Told(), ElementsAre(1000, 1));
  spinner->ChangeValue(0);
  EXPECT_TRUE(spinner->MinToMax());
  EXPECT_THAT(Told(), ElementsAre(-1000, 10));
  // SetValue() updates the number and the label but tells the subscribers nothing.
  EXPECT_EQ(spinner->SetValue(3), 3);
  EXPECT_EQ(Text(), "3");
  EXPECT_THAT(Told(), ElementsAre());
}

TEST_F(SpinnerTest, CountsFasterWhileAButtonIsHeld) {
  spinner->maxValue = 2000;
  Fingers::Click(spinner->object->Find("Up"));
  Fingers::Click(spinner->object->Find("Up"));
  Fingers::Click(spinner->object->Find("Down"));
  EXPECT_THAT(Told(), ElementsAre(2, 3, 2));
  // One second of holding takes the value from 2 to about 50, and it stays there once the finger
  // is lifted.
  Fingers::Hold(spinner->object->Find("Up"), 1);
  int after = spinner->Value();
  EXPECT_NEAR(after, 50, 5);
  engine::Scenes::Run(0.5);
  EXPECT_EQ(spinner->Value(), after);
  Fingers::Press(spinner->object->Find("Up"));
  spinner->object->SetActive(false);  // hidden under the finger, which is then lifted elsewhere
  Fingers::Release();
  // Hiding has to end the hold, or the spinner would go on counting when it is shown again.
  spinner->object->SetActive(true);
  engine::Scenes::Run(0.5);
  EXPECT_EQ(spinner->Value(), after);
}

TEST_F(SpinnerTest, RunsNoCallbacksWithinCallbacks) {
  int runs = 0;
  spinner->onChange.Add([&] {
    runs++;
    // The change to 7 is made from inside the callback for 5. It takes effect, but the callback is
    // not entered again, so runs stays at 1 instead of recursing.
    spinner->ChangeValue(7);
  });
  spinner->ChangeValue(5);
  EXPECT_EQ(runs, 1);
  EXPECT_EQ(Text(), "7");
  spinner->onChange.Clear();
  // The callback destroys the spinner while ChangeValue() is still on the stack. The call has to
  // return normally and leave no current spinner behind.
  spinner->onChange.Add([&] { spinner->object->DestroyNow(); });
  spinner->ChangeValue(6);
  EXPECT_FALSE(TSpinner::current);
}

TEST_F(WaitAndTimeTest, CountsDownToItsEnd) {
  DesignTables texts{{"L10N.UIString", R"({"Time_Sec": "s"})"}};
  auto* timer = MakeFrom("<object name=\"Left\"><Label/><TTimer label=\".\"/></object>")->GetComponent<TTimer>();
  int ends = 0;
  timer->onTimeOut.Add([&] { ends++; });
  auto now = engine::Clock::LocalNow();
  // The end already lies in the past, so onTimeOut is called inside StartTimer(), before a frame
  // runs.
  timer->StartTimer(now.AddSeconds(-1), true);
  EXPECT_EQ(ends, 1);
  // Here true goes with a time from the local clock; further down, false goes with one from
  // NetworkManager. After 0.1 s there are 45.4 s left, shown as 45s; after 44.9 s there are 0.6 s
  // left, shown as 1s.
  timer->StartTimer(now.AddSeconds(45.5), true);
  engine::Scenes::Run(0.1);
  EXPECT_EQ(timer->label->text, "45s");
  engine::Scenes::Run(44.8);
  EXPECT_EQ(timer->label->text, "1s");  // the label keeps this text during the last second
  EXPECT_EQ(ends, 1);
  engine::Scenes::Run(1);
  EXPECT_EQ(timer->label->text, "");
  EXPECT_EQ(ends, 2);
  EXPECT_FALSE(timer->IsPlaying());

  timer->StartTimer(NetworkManager::Instance().Now().AddSeconds(30), false);
  // The formatter is set after the timer has started and still takes effect: 30 s less 10 s gives
  // "20 to go".
  timer->funcStringFormat = [](double seconds) { return fmt::format("{:.0f} to go", seconds); };
  engine::Scenes::Run(10);
  EXPECT_EQ(timer->label->text, "20 to go");
  // A stopped timer must not reach its end: 30 s later, well past the planned time, the number of
  // ends is still 2.
  timer->StopTimer();
  engine::Scenes::Run(30);
  EXPECT_EQ(timer->label->text, "");
  EXPECT_EQ(ends, 2);
}

}  // namespace
