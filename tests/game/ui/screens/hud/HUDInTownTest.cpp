/*
 * Plays the game in its town and checks the HUD against what happens there: journeys between
 * towns, banners that run out, harvests, and rewards that fly to their place. The tests press and
 * drag at the screen points of objects, wait for a condition and then compare. Steps within a test
 * build on each other, since towns, camera, menu and open widgets stay as the step before left
 * them. Rewards in flight keep parts of the HUD raised or on show until they land, which is why
 * many checks come in pairs, during the flight and after it.
 */
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/start/GameFlow.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/net/signin/AuthCtxVisitTown.h"
#include "game/services/TipIconManager.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/flyins/FlyIns.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "game/ui/screens/tips/TipIcon.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/HouseController.h"
#include "schema/wire/Ticket.h"
#include "tests/game/fields/PlayedFields.h"
#include "tests/game/rooms/PlayedRooms.h"
#include "tests/support/game/Openings.h"

#include <gmock/gmock.h>

#include <set>

namespace {

// Looks the HUD up on each call instead of keeping a pointer, because the tests travel between
// towns.
engine::SceneObject* OnHUD(std::string_view path) { return MainHUDWidget::Find()->object->At(path); }
bool IsOnHUD(std::string_view path) { return OnHUD(path)->IsActive(); }

class HUDViews : public PlayedRooms {
 protected:
  // Compares the whole set of visible parts, so a part too many fails just like a missing one.
  // Parts go by their own names, so RT/V/Coin/Add is expected as "Add".
  void ExpectView(const std::string& name, const std::set<std::string>& expected) {
    SCOPED_TRACE(name);
    WaitUntil([] { return State() == UIState::Normal; });
    Pass(2);
    Picture("hud-" + name);
    std::set<std::string> seen;
    for (const char* path :
         {"LT/H/Profile", "LT/H/ResidentProfile", "LT/H/ProsperityPoint", "LB/H/FieldDeco", "LB/H/HomeDeco",
          "LB/H/MyTown", "RBSafe/H/Edit", "RBSafe/H/Hot", "RT/V/Coin/Add", "RT/V/ViewButton", "L/H/Social"}) {
      if (IsOnHUD(path)) seen.insert(OnHUD(path)->Name());
    }
    EXPECT_EQ(seen, expected);
    // No other widget covers a button of the header.
    for (engine::SceneObject* button : OnHUD("LT/Icons/Header")->Children()) {
      if (!button->IsActiveSelf()) continue;
      // Asks the input system what a touch on the middle of the button would hit. Anything that is
      // not part of the button lies in front of it.
      engine::SceneObject* reached = engine::InterfaceInput::ObjectAt(PointOf(button));
      EXPECT_TRUE(reached && reached->IsChildOf(button)) << button->Name();
    }
  }
};

TEST_F(HUDViews, DifferAtHomeIndoorsAtANeighboursAndOnTheGuildsLand) {
  situation = "Festival";
  Arrive();
  ExpectView("home", {"Profile", "ProsperityPoint", "FieldDeco", "Edit", "Hot", "Add", "ViewButton"});
  // The size of 1280x720 comes last, so the rest of the test plays on it.
  for (auto [width, height] : {std::pair{1600, 720}, {1024, 768}, {1280, 720}}) {
    engine::Screen::SetSize(width, height);
    Pass(0.3);
    Picture("hud-festival-" + std::to_string(width));
    for (const char* button : {"RT/H/BillingBox", "RBSafe/H/NoticeButton"}) PointOf(OnHUD(button));
  }
  TouchBuilding(IdentifierType::House);
  // A piece of furniture brings up the locator that points to the house. Entering the house must
  // take it away.
  FlyIns::Furniture(40004, 1);
  WaitFor("House Locator Widget");
  Touch("BuildingEnter");
  WaitUntil([] { return !DataManager::Instance().IsOutdoor() && State() == UIState::Normal; });
  EXPECT_FALSE(Find("House Locator Widget")) << "the player has found it";
  ExpectView("house", {"Profile", "ProsperityPoint", "HomeDeco", "Edit", "Hot", "Add"});
  GoOut();

  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // The number counts the towns loaded since the start: home was the first, this is the second,
  // and the guild and the way back make three and four. Without it, the answer for an earlier town
  // would end the wait too soon.
  WaitForAnswer("TownLoadFinishedReq", 2);
  ExpectView("neighbours", {"ResidentProfile", "MyTown", "ViewButton", "Social"});
  EXPECT_EQ(TextOf("ResidentProfile/TownName"), "Marlow");

  GameFlow::VisitAnotherTown(std::make_shared<AuthCtxVisitTown>(7, -1, false, 7));
  WaitForAnswer("TownLoadFinishedReq", 3);
  // On the guild's land the player's own profile is shown, unlike at a neighbour's.
  ExpectView("guild", {"Profile", "ProsperityPoint", "MyTown", "ViewButton"});

  Touch("LB/H/MyTown");
  WaitForAnswer("TownLoadFinishedReq", 4);
  WaitUntil([] { return State() == UIState::Normal; });
  Pass(1);
  EXPECT_FALSE(IsOnHUD("L/H/Collect/FactoryProduct"));
  Kivra::TicketItemChangeCount cart;
  cart.SetTicketRef(109);
  cart.SetNewCount(1);
  // Nobody tells the HUD to redraw here. The changed ticket count alone has to bring up the
  // button.
  DataHelper::ChangeTicketCount(Me(), cart);
  Pass(0.1);
  EXPECT_TRUE(IsOnHUD("L/H/Collect/FactoryProduct"));
}

TEST_F(HUDViews, BannersLeadOnAndEndWithTheirTimeAsDoesTheGuildsRound) {
  situation = "Festival";
  Arrive();
  // Finds the second cell afresh on each call, so no pointer to a cell is kept across redraws.
  auto banner = [] { return OnHUD("RBSafe/H/Hot/View/Cells")->Children().at(1); };
  WaitUntil([&] { return banner()->GetComponent<engine::TextureWidget>()->texture != nullptr; });
  Pass(0.6);
  EXPECT_TRUE(IsOnHUD("RBSafe/H/Hot/Dots"));

  finger.Tap(PointOf(banner()));
  // Waits until a finger can reach the button, since a popup that is still opening exists before
  // it can be touched.
  WaitUntil([] { return engine::Finger::FindReachable("AnnouncementDetailWidget/Child/Close"); });
  Touch("AnnouncementDetailWidget/Child/Close");
  WaitUntil([] { return !WidgetManager::Instance().Find("Announcement/AnnouncementDetailWidget"); });

  auto redraw = [&] {
    MainHUDWidget::SetDirtyView();
    Pass(0.5);
  };
  // An empty string means that repeated redraws have left nothing more behind.
  EXPECT_EQ(GrowthOverOpenings(redraw), "");
  // The banners move on by themselves. The dots count from 0, so this waits for the second banner
  // and then redraws while it is showing.
  WaitUntil([] { return IsOnHUD("RBSafe/H/Hot/Dots/1/On"); });
  redraw();
  EXPECT_TRUE(IsOnHUD("RBSafe/H/Hot/Dots/1/On")) << "news for the HUD would take the second one away";

  EXPECT_TRUE(MainHUDWidget::Find()->_allianceRankBtn->IsActive());
  auto timeOfRound = [] { return MainHUDWidget::Find()->_allianceRankCDLab->text.Value(); };
  EXPECT_EQ(timeOfRound().substr(0, 2), "1h");
  // A time that starts with "1h" has less than two hours to go, so two hours and five seconds
  // surely pass the end of the round.
  Skip(2 * 3600 + 5);
  Pass(1.5);
  EXPECT_FALSE(IsOnHUD("RBSafe/H/Hot/Dots")) << "one banner is left";
  EXPECT_EQ(timeOfRound().substr(0, 2), "6d") << "the next round has begun";

  DataManager::Instance().Notices.clear();
  redraw();
  EXPECT_TRUE(OnHUD("RBSafe/H/Hot/View/Cells")->Children().empty());
}

using HUDRewards = PlayedFields;

TEST_F(HUDRewards, AHarvestRaisesTheStorageWhichMakesWayForTheBannerAgain) {
  situation = "Festival";
  EnterAt({14.5f, 7});
  // The slot rests at height 0 and stands at 160 while a reward is on its way to it.
  engine::SceneObject* slot = MainHUDWidget::Find()->GetSubMenu()->GetStorageTarget();
  std::string exp = TextOf("Gauge/Rate");
  Tap(Soil(1));
  Pass(1.5);
  engine::Vector2 sickle = PointOf(WaitFor("FarmHarvest"));
  // Worked out on each call, because the plot's place on the screen changes with the camera.
  auto plot = [] { return GameManager::Scene->MainCamera()->WorldToScreen(Soil(1)->Position()).XY(); };
  // The finger stays down until Lift, so the checks in between see the harvest while its rewards
  // are still in flight.
  finger.Press(sickle);
  finger.Move(sickle + engine::Vector2(0, -70), 0.1);
  finger.Move(plot(), 0.1);
  WaitUntil([&] { return Find("Magnet Item") && slot->LocalPosition().y == 160; });
  Pass(0.4);
  Picture("hud-harvest");
  EXPECT_TRUE(slot->IsActive()) << "although its corner has gone";
  EXPECT_FALSE(IsOnHUD("RBSafe/H"));
  // The gauge keeps its old value during the flight and may change only after the rewards have
  // landed.
  EXPECT_EQ(TextOf("Gauge/Rate"), exp);
  Lift();
  WaitUntil([&] { return IsFree() && !Find("Storage Info Widget") && slot->LocalPosition().y == 0; });
  Pass(1);
  EXPECT_TRUE(IsOnHUD("RBSafe/H/Hot"));
  EXPECT_NE(TextOf("Gauge/Rate"), exp);

  Tap(Soil(1));
  Pass(1.5);
  engine::Vector2 seed = PointOf(WaitFor("Crop Seed Widget")->GetComponent<CropSeedWidget>()->GetButton(kCarrot));
  finger.Press(seed);
  finger.Move(seed + engine::Vector2(0, -70), 0.1);
  finger.Move(plot(), 0.1);
  // Planting shows the seed that is spent as an item with a negative amount.
  WaitFor("Sink Item");
  Pass(0.3);
  Picture("hud-spending");
  EXPECT_THAT(TextOf("Sink Item/Label"), testing::StartsWith("-"));
  Lift();
  WaitUntil([] { return IsFree() && !Find("Sink Item"); });

  // A reward must not hide the HUD's corner while the menu is open, because nothing would bring the corner back.
  Touch("MenuBar");
  // The reward raises the storage while the menu is already open, and the redraw below comes
  // before it has finished. Both use the same slots, so neither may close or hide what the other
  // needs.
  FlyIns::Stuff(kWheat, 1)->HoldFX();
  WaitFor("Storage Info Widget");
  MainHUDWidget::SetDirtySubMenu();  // called for every new ticket
  WaitUntil([] { return !Find("Storage Info Widget"); });
  EXPECT_TRUE(IsOnHUD("RBSafe/H/Panel")) << "the menu is open as a whole";
  Touch("MenuBar");
  Pass(1);
  EXPECT_TRUE(IsOnHUD("RBSafe/H/Hot"));
}

TEST_F(HUDRewards, TipAndLocatorShowTheWayAndFurnitureFliesThere) {
  EnterAt({-20, 10});
  // Measures in screen points from the middle of a 1280x720 screen. Large values mean that the
  // camera looks elsewhere.
  auto distanceFromMiddle = [](const engine::SceneObject* thing) {
    return engine::Distance(GameManager::Scene->MainCamera()->WorldToScreen(thing->Position()).XY(), {640, 360});
  };
  engine::SceneObject* house = BuildingManager::Instance().FindHouse()->GetSceneObject();
  MagnetFurniture* chair = FlyIns::Furniture(40004, 1);
  engine::Vector3 arrival;
  // The position is copied at the moment of arrival, because the chair is gone by the time it is
  // compared.
  chair->SetFinalizeHandler([&arrival, chair] { arrival = chair->object->Position(); });
  engine::SceneObject* locator = WaitFor("House Locator Widget");
  Pass(1);
  Picture("hud-locator");
  WaitUntil([] { return !Find("Magnet Furniture"); });
  // The house is out of sight, so the furniture has to fly to the locator instead.
  EXPECT_LT(engine::Distance(arrival, locator->Position()), 90);
  EXPECT_GT(distanceFromMiddle(house), 300);
  finger.Tap(PointOf(locator));
  Pass(3);
  EXPECT_LT(distanceFromMiddle(house), 150);
  EXPECT_FALSE(Find("House Locator Widget"));
  // The locator hangs over the house while the house is in sight.
  FlyIns::Furniture(40004, 1);
  locator = WaitFor("House Locator Widget");
  Pass(1);
  Picture("hud-locator-in-sight");
  // The locator's place is in UI coordinates, so the house's place in the world is converted
  // before the two are compared.
  auto distanceFromHouse = [&] {
    return engine::Distance(locator->LocalPosition().XY(), GUIUtil::TownWorldToUIScreenPoint(house->Position()));
  };
  EXPECT_LT(distanceFromHouse(), 100);
  // Moves the camera without a finger. The locator has to follow the house on the screen all the
  // same.
  GameManager::Scene->CameraController->SetLookAtTarget(house->Position() + engine::Vector3(5, 0, 0));
  Pass(1);
  Picture("hud-locator-moved");
  EXPECT_LT(distanceFromHouse(), 100) << "the camera has moved by itself";
  WaitUntil([] { return !Find("House Locator Widget"); });

  // Looks for a tip whose target is far from the middle, so that the camera's move can be
  // measured. Tips without a target are passed over before the distance is taken, and the
  // assertion guards the use of the iterator.
  auto tips = OnHUD("RT/H/TipParent")->GetComponentsInChildren<TipIcon>();
  auto tip = std::ranges::find_if(
      tips, [&](TipIcon* one) { return one->attachTo && distanceFromMiddle(one->attachTo.Get()) > 300; });
  ASSERT_NE(tip, tips.end());
  finger.Tap(PointOf(*tip));
  Pass(3);
  EXPECT_LT(distanceFromMiddle((*tip)->attachTo.Get()), 150);

  TipIconManager::Instance().Show(TipIconType::LuckyWheel);
  EXPECT_EQ(WaitFor("07_LuckyWheel")->At<engine::Sprite>("BG/Icon")->spriteName, "TipIcon_LuckyWheel")
      << "in its first frame";
  // Showing the same type again with a target must aim the tip at that target.
  TipIconManager::Instance().Show(TipIconType::LuckyWheel, house);
  Pass(0.3);
  EXPECT_EQ(Find("07_LuckyWheel")->GetComponent<TipIcon>()->attachTo, house) << "it leads elsewhere now";
  TipIconManager::Instance().Hide(TipIconType::LuckyWheel);

  // The actions that are offered for a plot close when the camera leaves the plot.
  StandAt({11.5f, 12.5f});
  Tap(Soil(10));
  WaitFor("Card/Name");
  Pass(1);
  // This is the far-away tip from above. Tapping it pulls the camera off the plot, which the
  // distance below confirms before the closed card is checked.
  finger.Tap(PointOf(*tip));
  Pass(3);
  Picture("hud-tip-leaves-plot");
  EXPECT_GT(distanceFromMiddle(Soil(10)), 300);
  EXPECT_FALSE(Find("Card/Name"));
}

TEST_F(HUDRewards, ACloudOfThemArrivesOnceEachAndLeavesNothingBehind) {
  EnterAt({8.5f, 12.5f});
  int arrivals = 0, sent = 0;
  std::vector<std::int64_t> ids;
  // Launches five kinds of reward per round, so a count of 40 makes 200 flights. It returns after
  // they have landed, and so the handlers can safely count into the test's local variables.
  auto send = [&](int count) {
    for (int i = 0; i < count; i++) {
      FlyInEffect* kinds[] = {FlyIns::Amount("Magnet Coin", 5), FlyIns::Stuff(kWheat, 2), FlyIns::Ticket(108, 1),
                              FlyIns::Artifact(41001, 1), FlyInEffect::Spawn<FlyInEffect>("Sink Crystal")};
      for (FlyInEffect* effect : kinds) {
        ids.push_back(effect->HoldFX());
        effect->SetFinalizeHandler([&arrivals] { arrivals++; });
        sent++;
      }
    }
    WaitUntil([&] { return arrivals == sent; });
    // The extra time lets a handler that runs twice push the arrivals above the number sent, which
    // the comparison after the last call would catch.
    Pass(2);
  };
  send(40);  // the first flight makes sound channels, which are kept
  EXPECT_EQ(GrowthOverOpenings([&] { send(40); }), "");
  EXPECT_EQ(arrivals, sent);
  // An ID from HoldFX marks a change as in progress. Any ID still marked after landing would show
  // a reward that was never released.
  for (std::int64_t id : ids) EXPECT_FALSE(AssetChangesetManager::Instance().IsInProgress(id));
  // With the last flight over, the storage slot must be down and the corner for decorations
  // released.
  EXPECT_EQ(MainHUDWidget::Find()->GetSubMenu()->GetStorageTarget()->LocalPosition().y, 0);
  EXPECT_FALSE(MainHUDWidget::Find()->IsDecoFXMode());
}

}  // namespace
