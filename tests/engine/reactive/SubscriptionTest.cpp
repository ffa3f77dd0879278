/*
 * Tests how long a subscription lives: until it is ended by hand, until the set that holds it is
 * cleared or ended, or until the component it is tied to is disabled or destroyed. The results are
 * read from the stream's side, through HasSubscribers, or from a count of the ending callbacks
 * that ran. The last test looks at the memory that a subscriber's callback holds on to.
 */
#include "engine/reactive/Subscription.h"

#include "engine/platform/time/Clock.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class Marker : public Component {};

TEST(Subscription, EndsWithItsSet) {
  int ended = 0;
  SubscriptionSet set;
  set.Add(Subscription([&] { ++ended; }));
  set.Clear();
  EXPECT_EQ(ended, 1);
  set.Add(Subscription([&] { ++ended; }));
  set.End();
  EXPECT_EQ(ended, 2);
  // After End a set takes nothing more in: what is added is ended at once, so the count reaches 3
  // without another call. After Clear it could still be filled.
  set.Add(Subscription([&] { ++ended; }));
  EXPECT_EQ(ended, 3);
}

TEST(Subscription, EndsWithItsComponentOrWhenThatIsDisabled) {
  Clock::TurnByHand();
  Scenes::Reset();
  struct {
    const char* name;
    void (*act)(Marker*);
    bool untilDestroyed, untilDisabled;  // whether each of the two is still subscribed afterwards
  } cases[] = {
      {"nothing", [](Marker*) {}, true, true},
      {"switched off", [](Marker* m) { m->SetEnabled(false); }, true, false},
      {"object inactive", [](Marker* m) { m->object->SetActive(false); }, true, false},
      {"destroyed", [](Marker* m) { SceneObject::DestroyNow(m); }, false, false},
      {"object destroyed", [](Marker* m) { m->object->DestroyNow(); }, false, false},
  };
  for (auto& c : cases) {
    auto* marker = SceneObject::New()->AddComponent<Marker>();
    Stream<> untilDestroyed, untilDisabled;
    untilDestroyed.Subscribe([] {}).EndWith(marker);
    untilDisabled.Subscribe([] {}).EndWhenDisabled(marker);
    c.act(marker);
    EXPECT_EQ(untilDestroyed.HasSubscribers(), c.untilDestroyed) << c.name;
    EXPECT_EQ(untilDisabled.HasSubscribers(), c.untilDisabled) << c.name;
  }

  auto* gone = SceneObject::New()->AddComponent<Marker>();
  gone->object->DestroyNow();
  Stream<> stream;
  stream.Subscribe([] {}).EndWith(gone);
  EXPECT_FALSE(stream.HasSubscribers());
}

TEST(Subscription, ManyShortOnesLeaveNothingBehind) {
  Stream<> stream;
  SubscriptionSet set;
  std::weak_ptr<int> last;
  for (int i = 0; i < 1000; ++i) {
    auto held = std::make_shared<int>(i);
    last = held;
    Subscription subscription = stream.Subscribe([held] {});
    subscription.End();
    EXPECT_TRUE(held.use_count() == 1);
    // The set gets a subscription that has already ended and must not keep its callback. Otherwise
    // a copy of `held` would outlive the round, and `last` could not expire while the set still
    // exists.
    subscription.EndWith(set);
  }
  EXPECT_TRUE(last.expired());
}

}  // namespace
}  // namespace engine
