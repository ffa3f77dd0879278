/*
 * Plays the game through PlayedRooms and checks what an on-screen arrow points at while the player
 * has something to do. Two arrows are told apart: one follows a button of the interface, the other
 * a thing in the town. The tests change the game data directly, let the guide choose again by
 * opening and closing a screen, and read the arrow's target back as an InstanceID. The rest is
 * about timing: the arrow has to keep out of the way behind pop-ups, in rooms, after a tap and
 * after a quest's shortcut, and to return later.
 */
#include "engine/render/camera/Camera.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/foundation/ServerTime.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/components/placement/TFollowTransform.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/Identity.h"
#include "game/world/props/AchievementProps.h"
#include "game/world/props/CueBirdNest.h"
#include "schema/wire/Quest.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

class Guide : public PlayedRooms {
 protected:
  // The first arrow finds its target through TFollowTransform, the second through TFollowObject,
  // so PointedAt works for the second alone.
  static constexpr const char *kAtButton = "Touch Arrow Surface Widget", *kInTown = "Touch Arrow Back Widget";

  // Gives an empty InstanceID if there is no arrow, no target or no Identity on it, so a
  // comparison in a test fails instead of crashing. An arrow that is found must carry
  // TFollowObject, as that is not checked.
  static InstanceID PointedAt() {
    engine::SceneObject* arrow = Find(kInTown);
    engine::SceneObject* target = arrow ? arrow->GetComponent<TFollowObject>()->Target() : nullptr;
    auto* identity = target ? target->GetComponent<Identity>() : nullptr;
    return identity ? identity->ID() : InstanceID();
  }
  // Moves a thing to the ground that is seen at `point` of the screen.
  static void Put(const InstanceID& thing, engine::Vector2 point) {
    // The ray meets the ground where y is 0. With origin.y 10 and direction.y -0.5 the quotient is
    // -20, so the point lies 20 directions ahead and its height is 10 - 20 * 0.5 = 0. A level ray
    // would divide by zero.
    engine::Ray ray = GameManager::Scene->MainCamera()->ScreenRay(point);
    Find(thing)->SetPosition(ray.origin - ray.direction * (ray.origin.y / ray.direction.y));
  }
  // Opens and closes a screen, so that the guide looks for its target again.
  void LookAway() {
    UIManager::Instance().ChangeToGUIView("Storage Widget", GUIViewOption::Default);
    // Both arrows must be gone first. Otherwise a caller could read the old arrow and take it for
    // the new choice.
    WaitUntil([] { return !Find(kInTown) && !Find(kAtButton); });
    UIManager::Instance().ChangeToBasicState();
    Pass(1.5);
  }
};

TEST_F(Guide, PointsAtTheMostUsefulFirst) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 4, "RewardLevel": 4}}})");
  engine::SceneObject* button = WaitFor(kAtButton)->GetComponent<TFollowTransform>()->target.Get();
  EXPECT_EQ(button, WaitFor("Slots/Main"));
  Pass(1.5);
  engine::Vector3 arrow = WidgetManager::Instance().GetCamera()->WorldToScreen(Find("Anim/Arrow")->Position());
  // The tip is converted to screen coordinates with the widgets' camera, and nothing that takes
  // touches may lie under it.
  EXPECT_FALSE(engine::InterfaceInput::ObjectAt(arrow.XY())) << "it stands on another button";
  WidgetManager::Instance().Show("WeatherHarvestMeterWidget");
  Pass(1);
  EXPECT_FALSE(Find(kAtButton)) << "the button is behind a pop-up";
  WidgetManager::Instance().Hide("WeatherHarvestMeterWidget");
  WaitFor(kAtButton);

  DataManager& data = DataManager::Instance();
  auto& board = *Me().BoardOrder;
  auto later = [](engine::DateTime& when) { when = ServerNow().AddHours(1); };
  // The steps work on one running game and build on each other: each takes away the reason for the
  // current target, and next names what the guide must fall back to. They cannot be reordered or
  // run alone.
  struct {
    const char* done;  // what the player has just done
    std::function<void()> Do;
    IdentifierType next;
    int number;  // 0 if there is only one thing of this type
  } steps[] = {
      {"the quest", [] { QuestManager::Instance().MainQuestData = nullptr; }, IdentifierType::HotAirBallon, 0},
      {"the reward", [&] { std::erase(board.Orders, board.GetDeliveredOrder()); }, IdentifierType::OrderBoard, 0},
      {"the order", [&] { board.DeliveringOrder = board.Orders.front(); }, IdentifierType::Factory, 2},
      {"the products", [&] { data.Factories.clear(); }, IdentifierType::Farm, 1},
      {"the harvest",
       [&] {
         // This covers the empty plots as well. When the sowing step fills them, their GrowAt is
         // already an hour ahead and they are not taken for ripe.
         for (auto& [id, plot] : data.Farms) later(plot->GrowAt);
       },
       IdentifierType::Ranch, 1},
      {"the gathering",
       [&] {
         // Hungry animals are left as they are, because the arrow has to come back to Ranch 1 for
         // them once the sowing is done.
         for (auto& animal : data.Livestocks)
           if (!animal->IsHungry()) later(animal->ProduceAt);
       },
       IdentifierType::Farm, 11},
      {"the sowing",
       [&] {
         // An empty plot counts as sown once it has a crop, so all of them borrow the one of plot
         // 1, which must exist and be planted.
         for (auto& [id, plot] : data.Farms) plot->CropRef = (*data.Farms.Find(1))->CropRef;
       },
       IdentifierType::Ranch, 1},
      {"the feed",
       [&] {
         // Without anything in store the hungry animals cannot be fed and are no longer worth
         // pointing at. The bird then gives the guide one last target.
         Me().Stuff->Items.clear();
         auto& statue = *GameManager::Scene->GetGround()->achievementStatue;
         statue.GetComponent<CueBirdNest>()->AppearBird(statue.object->At("NestPoint"));
       },
       IdentifierType::AchievementStatue, 0},
  };
  for (auto& step : steps) {
    SCOPED_TRACE(step.done);
    step.Do();
    LookAway();
    EXPECT_EQ(PointedAt().Type(), step.next);
    if (step.number) EXPECT_EQ(PointedAt().No(), step.number);
  }
}

TEST_F(Guide, NeverSeemsToMeanTheButtonBeforeAThing) {
  Arrive(R"({"Player": {"BoardOrderItemList": [], "MainQuest": {"State": "Opened"}}, "Town": {"FactoryList": []}})");
  WaitFor(kInTown);
  Pass(1);
  const InstanceID first{IdentifierType::Farm, 1}, other{IdentifierType::Farm, 2};
  ASSERT_EQ(PointedAt(), first);
  const engine::Vector2 button = PointOf(Find("Chat"));
  // The second plot is put in plain view before the first goes behind the button, so the guide has
  // a plot to change to. When that one is hidden too, the ranch is next.
  Put(other, {640, 400});
  Put(first, button);
  WaitUntil([&] { return PointedAt() == other; });
  Put(other, button);
  WaitUntil([] { return PointedAt().Type() == IdentifierType::Ranch; });

  UIManager::Instance().ChangeToGUIView("Storage Widget", GUIViewOption::Default);
  Pass(1);
  UIManager::Instance().ChangeToBasicState();
  // Reads the target as soon as the arrow is back, without a pause. The buttons may still be
  // moving then, and a plot behind the Chat button's final place must not be chosen in the
  // meantime.
  WaitFor(kInTown);
  EXPECT_EQ(PointedAt().Type(), IdentifierType::Ranch) << "the button was still on its way";

  // The ranch is out of sight, so the arrow moves to a plot that has come into view.
  Put(first, {640, 400});
  WaitUntil([&] { return PointedAt() == first; });
}

TEST_F(Guide, LeadsToWhatBringsExperienceWhileTheQuestsAreForLater) {
  using enum Kivra::MainQuestState;
  // A quest that is for later moves the arrow from the quest button to a thing in the town. Task 1
  // of 20004, for example, is for later at level 3 and is pointed at from level 4 on.
  struct {
    int quest;
    Kivra::MainQuestState state;
    int task, level;
    bool isForLater;
  } cases[] = {{20004, Add, 1, 3, true},
               {20004, Add, 1, 4, false},
               {20001, Opened, 1, 1, false},  // the task is to talk to somebody
               {20001, Opened, 2, 1, true},   // the task is to build something that opens at level 2
               {20001, Opened, 2, 2, false}};
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 4, "RewardLevel": 4}}})");
  WaitFor(kAtButton);
  for (auto& c : cases) {
    SCOPED_TRACE(testing::Message() << "task " << c.task << " of " << c.quest << " at level " << c.level);
    QuestManager::Instance().FillMainQuestData(c.quest, c.state, c.task, 0, 0, 0);
    // Overrides the level 4 of the sign-in, which serves to bring up the button's arrow before the
    // first case.
    Me().Level = static_cast<std::int16_t>(c.level);
    LookAway();
    EXPECT_EQ(Find(kInTown) != nullptr, c.isForLater);
    EXPECT_EQ(Find(kAtButton) != nullptr, !c.isForLater);
  }
}

TEST_F(Guide, DoesNotLeadBackFromWhereAQuestHasLed) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 4, "RewardLevel": 4},
      "MainQuest": {"MainQuestRef": 20000, "State": "Opened", "Value1": 1}}})");
  WaitFor(kAtButton);
  Touch("Slots/Main/Icon");
  WaitFor("Quest Info Widget/ShortCut");
  // A pause of seven to twelve seconds that began when the quest was opened would be over before
  // the check below. So the quiet time has to begin with the touch of the shortcut.
  Pass(10);  // the player reads the quest
  Touch("Quest Info Widget/ShortCut");
  Pass(7);
  EXPECT_FALSE(Find(kAtButton));
  WaitUntil([] { return Find(kAtButton) != nullptr; }, 5);
}

TEST_F(Guide, GoesAwayWhenThePlayerHasFoundIt) {
  Arrive(R"({"Player": {"BoardOrderItemList": [], "MainQuest": {"State": "Opened"}},
      "Town": {"FactoryList": []}})");
  WaitFor(kInTown);
  InstanceID plot = PointedAt();
  ASSERT_EQ(plot.Type(), IdentifierType::Farm);
  GameManager::Scene->CameraController->SetLookAtTarget(Find(plot));
  Pass(3);
  Picture("guide-harvest");
  Tap(plot);
  Pass(1);
  EXPECT_FALSE(Find(kInTown));
  UIManager::Instance().DeselectObject();
  // After the plot is let go the arrow stays away for at least 7 seconds and is back after 7 + 3 =
  // 10.
  Pass(7);
  EXPECT_FALSE(Find(kInTown));
  Pass(3);
  EXPECT_EQ(PointedAt(), plot);

  GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
  GoInto(IdentifierType::House);
  // Twelve seconds is longer than the pause measured above, so the arrow is missing because of the
  // room and not because of the last tap.
  Pass(12);
  EXPECT_FALSE(Find(kInTown));
  GoOut();
  Pass(12);
  EXPECT_TRUE(Find(kInTown));

  // Sends the event alone and leaves the player's data as it is. The arrow survives level 10 and
  // is gone at level 11.
  for (int level : {10, 11}) {
    WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::PLAYER_LEVEL_UP, {static_cast<std::int16_t>(level)});
    Pass(1);
    EXPECT_EQ(Find(kInTown) != nullptr, level == 10);
  }
}

}  // namespace
