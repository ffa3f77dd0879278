/*
 * Checks how world events travel from SendEvent() to listeners and streams. Sending only puts an
 * event in a queue; it is delivered in a later frame or by FlushEvents(), in the order of sending.
 * Listeners note the events' numbers, and Heard() empties the notes as it reads them, so each
 * expectation covers one delivery.
 */
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/foundation/Action.h"
#include "tests/support/game/GameTest.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum E_WORLD_EVENT;

// Notes the numbers of the events that it receives, and then calls `then`.
class Listener : public EventListener {
 public:
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override {
    heard.push_back(msg->MsgType());
    // The event is noted before `then` is called, so a listener that throws or leaves in `then`
    // has still heard it.
    if (then) then();
    return true;
  }
  std::vector<int> Heard() { return std::exchange(heard, {}); }

  std::vector<int> heard;
  Core::Action<> then;
};

class WorldEventTest : public GameTest {
 protected:
  WorldEventManager& events = WorldEventManager::Instance();
};

TEST_F(WorldEventTest, DeliversInOrderAFrameLaterOrWhenFlushed) {
  Listener first, second;
  events.AddEventListener(first);
  // Adding a listener twice has no further effect: it hears 2, 7 and not 2, 2, 7, 7.
  events.AddEventListener(first);
  events.AddEventListener(second);
  events.SendEvent(PLAYER_SPEAK);
  events.SendEvent(CHARACTER_SPAWNED);
  RunGame();
  EXPECT_THAT(first.Heard(), IsEmpty());
  RunGame();
  EXPECT_THAT(first.Heard(), ElementsAre(2, 7));
  EXPECT_THAT(second.Heard(), ElementsAre(2, 7));
  events.SendEvent(CHARACTER_TALK);
  events.FlushEvents();
  EXPECT_THAT(first.Heard(), ElementsAre(14));
  events.SendEvent(CHARACTER_TALK);
  // Unloading the game drops what is still queued, so the flush after it delivers nothing.
  events.UnloadGame();
  events.FlushEvents();
  EXPECT_THAT(first.Heard(), IsEmpty());
}

TEST_F(WorldEventTest, ListenersMayLeaveOrFailDuringADelivery) {
  Listener leaving, failing, last;
  auto dying = std::make_unique<Listener>();
  for (auto* listener : {&leaving, dying.get(), &failing, &last}) events.AddEventListener(*listener);
  // While the first event is being delivered, this listener takes itself out and destroys the next
  // one, which was not removed beforehand. The delivery must get past both gaps and still reach
  // `failing` and `last`.
  leaving.then = [&] {
    events.RemoveEventListener(leaving);
    dying = nullptr;
  };
  failing.then = [] { throw std::runtime_error("no ears"); };
  events.SendEvent(PLAYER_SPEAK);
  events.SendEvent(CHARACTER_SPAWNED);
  events.FlushEvents();
  EXPECT_THAT(leaving.Heard(), ElementsAre(2));
  EXPECT_THAT(last.Heard(), ElementsAre(2, 7));
  // A listener that throws stays registered, hence one complaint for each of the two events.
  EXPECT_THAT(TakeComplaints(), ElementsAre("[an event's listener] no ears", "[an event's listener] no ears"));
}

// Parameters are counted from 0, so 4 is the last. Asking for the wrong type gives null, and
// asking beyond the end gives an empty value. Six parameters are not cut down to five: the event
// then has none.
TEST_F(WorldEventTest, HasUpToFiveParameters) {
  WorldEvent full(PLAYER_SPEAK, {1, 2, 3, 4, std::string("five")});
  EXPECT_EQ(full.ParamCount(), 5);
  EXPECT_EQ(*full.GetParam<std::string>(4), "five");
  EXPECT_EQ(full.GetParam<int>(4), nullptr);
  EXPECT_FALSE(full.GetParam(5).has_value());
  EXPECT_EQ(WorldEvent(PLAYER_SPEAK, {1, 2, 3, 4, 5, 6}).ParamCount(), 0);
  EXPECT_THAT(TakeComplaints(), ElementsAre("Exceeds max param count"));
}

TEST_F(WorldEventTest, TellsStreamsOfTheirEvents) {
  LoadTown();
  DataManager::Instance().Town->ID = 70;
  DataManager::Instance().Town->TownRefID = 2;
  std::vector<std::string> told;
  auto tell = [&](std::string what) { return [&told, what] { told.push_back(what); }; };
  // Declared after `told`, so it is destroyed before the list to which the callbacks refer.
  engine::SubscriptionSet subscriptions;
  events.OnLevelUpAsObservable()
      .Subscribe([&](int level) { told.push_back("level " + std::to_string(level)); })
      .EndWith(subscriptions);
  events.OnSceneBeforeChangingAsObservable().Subscribe(tell("before")).EndWith(subscriptions);
  events.OnScenePrepareAsObservable().Subscribe(tell("prepare")).EndWith(subscriptions);
  events.OnResetPhysicsOutdoorsAsObservable().Subscribe(tell("outdoors")).EndWith(subscriptions);
  events.OnTownConfiguredAsObservable().Subscribe(tell("town")).EndWith(subscriptions);

  using Args = std::shared_ptr<SceneChangedEventArgs>;
  events.SendEvent(PLAYER_LEVEL_UP, {std::int16_t{9}});
  events.SendEvent(SCENE_BEFORE_CHANGING);
  for (int townRef : {2, 3}) {
    // The pointer is held as one to the base class, because the parameter is stored and looked up
    // by its type; a pointer to the derived class would be another type.
    Args out = std::make_shared<OutdoorSceneChangedEventArgs>(70, townRef, InstanceID(), 0, InstanceID(), 0);
    events.SendEvent(SCENE_PREPARING, {out});
  }
  Args in = std::make_shared<IndoorSceneChangedEventArgs>(70, 2, InstanceID(), 0, InstanceID(), 0);
  events.SendEvent(SCENE_PREPARING, {in});
  events.SendEvent(TOWN_CONFIGURED);
  events.FlushEvents();
  // All three preparations give "prepare", but "outdoors" follows only the first: it needs an
  // outdoor scene and the current town's reference 2. The second has reference 3, and the third is
  // indoors.
  EXPECT_THAT(told, ElementsAre("level 9", "before", "prepare", "outdoors", "prepare", "prepare", "town"));
}

}  // namespace
