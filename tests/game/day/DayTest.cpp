/*
 * Plays through the game as a player would, by walking, tapping and dragging, and checks the
 * outcome by requests the server has answered, by stocks and by what is on screen. Each method of
 * the fixture is one chore, and the first test strings them together into a day. The chores build
 * on one another: numbers of requests, free plots and the numbers of new things depend on what was
 * done before, so their order matters. The other tests follow a newcomer and try the buttons of
 * the main screen.
 */
#include "engine/render/camera/Camera.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/pets/MyPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/grid/Grid.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/text/Locale.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/masters/ContentSelectWidget.h"
#include "game/ui/screens/masters/MasterSlotBase.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "game/world/props/DeliveryPot.h"
#include "game/world/props/OrderBoard.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "schema/design/Stuff.h"
#include "tests/game/day/NewPlayer.h"
#include "tests/support/AllActive.h"

namespace {

using engine::SceneObject;
using engine::Vector2;

// These are IDs from the design tables. The game also uses some as object names, as CatchAFish
// does with the float.
constexpr std::int32_t kCarrot = 50001, kWheat = 20101, kHenFeed = 20119, kEgg = 52001, kBread = 20120, kFloat = 57001,
                       kFillet = 56001, kSwing = 33001, kChair = 40003, kApron = 110003;
constexpr std::int32_t kFenwick = 2001;

// Plays in the world that ./run shows at first.
class Day : public NewPlayer {
 protected:
  // Read when the player enters, so a test that needs another situation sets it before that.
  Day() { situation = "Village"; }
  // ChangeSettings turns the music off and the language to Japanese, both in state that outlives
  // the fixture. The stored language is deleted before Detect, which would otherwise find it
  // again.
  ~Day() override {
    GameConfig::CurrentSetting::BackgroundMusic = true;
    GameConfig::Build::Locale = Language::System;
    PlayerLocalData().Delete(PlayerLocalData::Key::Setting_Locale);
    Locale::Detect();
  }

  static SceneObject* Plot(int no) { return FarmManager::Instance().Ctrls.Find(no)->GetSceneObject(); }
  static SceneObject* Villager(std::int32_t id) { return NPCManager::Instance().GetNPC(id)->object; }
  void StepOffTheFerry() {
    WaitForAnswer("TownLoadFinishedReq");
    WaitUntilFree();
    Look("arrived");
  }

  void MeetTheVisitor() {
    constexpr Vector2 kBench(-14, -16);
    WalkTo({-11, -13});
    // Gives null until Tansy has a character and is less than 1 away from the bench, so WaitUntil
    // keeps asking until she has arrived.
    auto tansy = [&]() -> SceneObject* {
      for (const auto& guest : AvatarManager::Instance().OnlineFriends) {
        if (!guest->Character || guest->Nickname.Value() != "Tansy") continue;
        if (engine::Distance(guest->Character->currentPosition, kBench) < 1) return guest->Character->object;
      }
      return nullptr;
    };
    WaitUntil(tansy);
    Pass(1);
    Tap(Aim(tansy()));
    WaitFor("AvatarInfo");
    Pass(1.5);
    Look("visitor");
    PressBack();
    WaitUntilFree();

    Press("RSafe/Chat");
    Touch("ChatInput/Input");
    Type("Welcome, Tansy!");
    Press("ChatInput/Send");
    EXPECT_TRUE(IsWritten("Welcome, Tansy!"));
    Look("chat");
    PressBack();
    Pass(0.7);
  }

  void LookIntoTheSilo() {
    ChooseFromMenu("6-Storage");
    Look("silo");
    Press("Storage Widget/ClosePopUp2");
    Look("menu");
    Press("MenuBar");
  }

  void KeepHens() {
    WalkTo({-5, 16});
    auto hen = LivestockManager::Instance().Find(1, 4);
    // Feeding and gathering work alike: a tap on the ranch brings up the tools, the tool is
    // stroked over the hen, and the server's answer shows that it took effect.
    auto strokeHen = [&](const char* tool, const char* request) {
      Tap(Aim(Find(InstanceID{IdentifierType::Ranch, 1})));
      Pass(1.5);
      Look(tool);
      Stroke(WaitFor(tool), {hen->GetSceneObject()});
      WaitForAnswer(request);
      WaitUntilFree();
    };
    strokeHen("RanchFeed", "LivestockFeedPutReq");
    // Stops this chore if the hen was not fed, since waiting for an egg would then tell nothing.
    ASSERT_FALSE(hen->Data->IsHungry());
    Skip(20 * 60);
    Pass(2);
    // Taken right before gathering, so that the comparison is about this egg and not about earlier
    // stock.
    auto eggs = Stock(kEgg);
    strokeHen("RanchGather", "LivestockProductCollectReq");
    EXPECT_GT(Stock(kEgg), eggs);
  }

  void FillAnOrder() {
    WalkUpTo(OrderBoard::Find()->object);
    Look("board");
    // Here nth is the number of such requests since the start, not since this call. After the tap
    // either the request goes out or an advert appears, so both are awaited, and the advert is
    // declined to get the reward.
    auto collectReward = [&](int nth) {
      Tap(Aim(OrderBoard::Find()->object));
      auto isCollected = [&] { return servers->CountOf("BoardOrderItemCollectReq") == nth; };
      WaitUntil([&] { return isCollected() || Find("Order Advert Widget"); });
      if (!isCollected()) Touch("Order Advert Widget/Decline");  // sometimes the game offers an advert
      WaitForAnswer("BoardOrderItemCollectReq", nth);
      WaitUntilFree();
    };
    // Skipped if that reward has been collected already. Either way the count is 1 afterwards,
    // which the call with 2 below relies on.
    if (servers->CountOf("BoardOrderItemCollectReq") == 0) collectReward(1);  // the reward of yesterday's order
    Tap(Aim(OrderBoard::Find()->object));
    WaitFor("Board Order Widget");
    Pass(1.5);
    Look("orders");
    Touch("2/Deliver");
    Press("2/Deliver");
    WaitForAnswer("BoardOrderItemSupplyReq");
    WaitUntilFree();
    // The minute must pass before the order can be accepted and its reward collected.
    Skip(60);
    WaitFor("BoardOrderTipsWidget/Acceptable");
    collectReward(2);
  }

  void LoadTheBoat() {
    WalkUpTo(DeliveryPot::Find()->object);
    Tap(Aim(DeliveryPot::Find()->object));
    WaitFor("DragonBoat Widget");
    Pass(1);
    for (std::string box : {"2", "3", "4"}) {
      Press("BoatItem1/Boat-Send/" + box + "/Item");
      if (box == "2") Look("boat");
      Press("Action/Shipping");
    }
    // The remaining time appears once the three boxes have been shipped, which shows that the boat
    // is under way.
    WaitFor("BoatItem1/RemainTime");
    Look("boat-sails");
    Press("Frame/Close");
  }

  void TalkToFenwick() {
    WalkUpTo(Villager(kFenwick));
    Tap(Aim(Villager(kFenwick)));
    // Reads on through the dialogue until the given choice is offered. The talk has two such
    // points, one to agree and one to end it.
    ReadUntil("0_Yes");
    Look("talk");
    Touch("0_Yes");
    ReadUntil("2_End");
    Touch("2_End");
  }

  // Bram wants to see a pig. The player has one already.
  void FinishAQuest() {
    // The talk with Fenwick ends on a touch without waiting, so its dialogue may still be closing.
    WaitUntilFree();
    Touch("Slots/Side/Icon");
    ReadUntil("QuestButtons/0_Quest");
    Look("quest-offer");
    Press("QuestButtons/0_Quest");
    Look("quest");
    Touch("Buttons/Complete");
    WaitFor("Quest Reward Widget/Take");
    Pass(1);
    Look("quest-reward");
    Touch("Take");
    WaitForAnswer("SideQuestCloseReq");
  }

  void BuildASwing() {
    // The swing is looked up by this ID until it is stored, so the game must give it the number 4.
    constexpr InstanceID kNewSwing{IdentifierType::Facility, 4};
    WalkTo({11, 21});
    Press("FieldDeco");
    Press("Tabs/" + std::to_string(PropSelectWidget::TabFacility) + "/Off/Back");
    Look("catalogue");
    Vector2 card = PointOf(Shown<PropSelectWidget>().FindSlot(kSwing));
    // Done by hand instead of with Drag, because the finger first moves 120 away from the card in
    // a straight line and then heads for the cell.
    finger.Press(card);
    finger.Move(card + Vector2(0, 120));
    finger.Move(PointOf(GridPos(14, 23)));
    finger.Release();
    Pass(0.5);
    Press("01_Rotate");
    Look("swing-held");
    Touch("00_Place");
    WaitForAnswer("FacilityAddReq");
    Pass(1);
    PressBack();
    WaitUntilFree();
    Look("swing-site");
    // Building takes five minutes, 300 seconds. Only then does a tap on the site offer to complete
    // it.
    Skip(5 * 60);
    Pass(2);
    Tap(Aim(Find(kNewSwing)));
    Pass(1);
    Look("swing-materials");
    Touch("Facility Widget/Button");
    WaitForAnswer("FacilityCompleteReq");
    Pass(2);
    WaitUntilFree();

    // A long press picks up the finished swing. It goes from x 14 to 11 in the same row, and the
    // move counts once it is placed and answered.
    Hold(Aim(Find(kNewSwing)));
    Drag(kNewSwing, GridPos(11, 23));
    Pass(0.5);
    Look("swing-moved");
    Touch("00_Place");
    WaitForAnswer("FacilityMoveReq");
    WaitUntilFree();
    Hold(Aim(Find(kNewSwing)));
    Press("Store");
    // No answer is awaited here. The swing is stored when it has vanished from the world.
    WaitUntil([&] { return !Find(kNewSwing); });
  }

  void FurnishTheHouse() {
    GoInto(BuildingManager::Instance().FindHouse()->ID());
    Press("HomeDeco");
    Look("furniture");
    Drag(Shown<PlaceIndoorWidget>().FindSlot(kChair), GridPos(-1, 1));
    Pass(0.5);
    Look("chair-held");
    Press("00_Place");
    // The chair is expected as furniture 5, so this depends on what the house holds at the start.
    EXPECT_TRUE(Find(InstanceID{IdentifierType::Furniture, 5}));
    Press("Place Indoor Widget/Close");
    // The next chores take place outdoors, so the player has to leave the room.
    GoOut();
  }

  void ChangeClothes() {
    GoInto({IdentifierType::Shop, 1});
    Tap(InstanceID{IdentifierType::Display, kApron});
    WaitFor("TryOn Widget");
    Pass(2);
    Look("try-on");
    // Points from the player to the camera. Its dot product with the forward direction is the
    // cosine of the angle between them, and 0.7 allows about 45 degrees.
    engine::Vector3 toCamera = GameManager::Scene->MainCamera()->object->Position() - Player().object->Position();
    EXPECT_GT(engine::Dot(Player().object->Forward(), toCamera.Normalized()), 0.7f) << "shows their back";
    Touch("Buy");
    WaitUntilFree();
    EXPECT_TRUE(Me().Appearence->IsEquipped(kApron));
    GoOut();
  }

  void CatchAFish() {
    // Looks for the river from x 0 towards lower x in row -16, so the chore does not depend on
    // where exactly the bank lies.
    GridPos bank(0, -16);
    while (!GridSystem::Instance().GetGrid(true, bank)->TestGridAttribute(GridAttributes::MatRiver)) bank.gridX--;
    // Two cells beyond the bank and half a unit below the ground. If the river began at x -6, the
    // net would be at -8 and the player would stand at -3.
    const engine::Vector3 water(static_cast<float>(bank.gridX - 2), -0.5f, -16);
    WalkTo({water.x + 5, water.z});
    // The net still holds yesterday's catch.
    Tap(OnScreen(water));
    Pass(1);
    Look("net-full");
    Press("Fishing Message Widget/Yes");
    Pass(1);
    Look("net");
    Press("FilletButton");
    WaitUntilFree();
    Pass(1);

    // Counted after yesterday's catch has been cut up, so that a higher number can only come from
    // the new fish.
    auto fillets = Stock(kFillet);
    Tap(OnScreen(water));
    // The float appears as an object named by its ID, here 57001.
    SceneObject* cork = WaitFor(std::to_string(kFloat));
    Pass(2);
    Look("floats");
    // The float has to be dropped on the target that the game shows in the water, wherever that is
    // this time.
    Drag(cork, OnScreen(WaitFor("FX_TargetFishingA01")->Position()), 0.6);
    Pass(6);
    Look("fishing");
    // The button appears when the fish has been caught. This can take a while, hence the longer
    // limit of 40.
    WaitUntil([] { return Find("FilletButton"); }, 40);
    Pass(1.5);
    Look("caught");
    Touch("FilletButton");
    WaitUntilFree();
    EXPECT_GT(Stock(kFillet), fillets);
  }

  void FeedThePuppy() {
    WalkTo({-14, 0});
    Pass(2);
    // Pets are kept by the ID of their owner.
    SceneObject* puppy = PetManager::Instance().MyPets.Find(Me().ID)->GetSceneObject();
    Tap(Aim(puppy));
    Pass(1.5);
    Look("puppy");
    Stroke(WaitFor("Pet Feed Widget/0"), {puppy});
    // The puppy counts as fed when it takes no more food, so no request is awaited.
    WaitUntil([] { return !DataManager::Instance().MyPet->CanFeed(); });
    Pass(0.5);
    Look("puppy-fed");
  }

  void SendHollisToTheFields() {
    WalkTo({9, 13});
    // Plot 11 has to be empty, which it is after the carrots of the morning have been harvested.
    Tap(Aim(Plot(11)));
    Pass(1.5);
    Press("ChooseWorkMasterButton");
    Look("masters");
    auto cards = AllActive<MasterSlotBase>();
    // Some cards may have no data or no master, so both are checked before the ID is read.
    auto hollis = std::ranges::find_if(
        cards, [](auto* card) { return card->data && card->data->info && card->data->info->MasterID() == 1; });
    // Ends the chore before the iterator is used, as there is no card behind the end.
    ASSERT_NE(hollis, cards.end());
    PressAt(*hollis);
    Press("WorkContent");
    Look("master-crops");
    PressAt(AllActive<ContentSelectSlot>().at(0));
    Look("master-work");
    Press("BtnStartWork");
    WaitUntilFree();
    // After 20 seconds the worker must have sown. The crop is there without the player having
    // touched the plot.
    Skip(20);
    EXPECT_TRUE(FarmManager::Instance().Ctrls.Find(11)->Data->HasCrop());
    Pass(3);
    Look("master-at-work");
    Skip(5 * 3600);  // until the worker's day is over
  }

  // The back key must still work, although many menus were open before.
  void ThinkOfLeaving() {
    WaitUntilFree();
    // With no screen open, the back key asks whether to leave. The answer No keeps the day going.
    PressBack();
    Pass(1);
    Look("leaving");
    Press("Question Widget/No");
  }

  void ChangeSettings() {
    ChooseFromMenu("A-Setting");
    Look("settings");
    Press("Tabs/2");
    // Turns the music off, which the test checks again after the next sign-in.
    Press("1_Sound/1/Box");
    Look("options");
    Press("2_Locale/ja");
    Look("language");
    Touch("Message Widget/Yes");
    // A new language loads the town again. The first such answer came on arrival, so this is the
    // second.
    WaitForAnswer("TownLoadFinishedReq", 2);
    WaitUntilFree();
    // The path is made of object names, which stay the same in Japanese.
    ChooseFromMenu("A-Setting");
    Look("in-japanese");
    Press("Setting Widget/Close");
  }
};

TEST_F(Day, IsPlayedFromTheFerryToTheNextStart) {
  Enter();
  StepOffTheFerry();
  MeetTheVisitor();

  WalkTo({9, 13});
  Sow(kCarrot, {Plot(11), Plot(12)});
  // Carrots are ripe after 180 seconds.
  Skip(180);
  Pass(2);
  Harvest(kCarrot, {Plot(12), Plot(11)});
  LookIntoTheSilo();

  Make(kHenFeed, 1);
  KeepHens();
  Make(kBread, 2);
  FillAnOrder();
  LoadTheBoat();
  TalkToFenwick();
  FinishAQuest();
  BuildASwing();
  // The chores so far must bring exactly one new level. Adding, dropping or moving a chore may
  // change this number.
  EXPECT_EQ(levelsCelebrated, 1);

  ChangeClothes();
  FurnishTheHouse();
  CatchAFish();
  FeedThePuppy();
  SendHollisToTheFields();
  ThinkOfLeaving();
  ChangeSettings();

  ExpectSameAfterSignIn();
  // Checked after the new sign-in, so language and music must have been stored and not just set.
  EXPECT_EQ(Locale::Current().Lang(), "ja");
  EXPECT_FALSE(GameConfig::CurrentSetting::BackgroundMusic);
}

TEST_F(Day, OfANewcomerLeadsThroughTheMirrorToTheFirstQuest) {
  // Replaces the village chosen by the constructor, and must do so before the sign-in.
  situation = "Newcomer";
  // A player who has finished the lessons already.
  SignInAsGuest(R"({"Player": {"Tutorials": null}})");
  WaitFor("Random");
  Pass(1.5);
  Look("newcomer");
  // The order matters, as some buttons are there only once their tab is open. The ID 100027 is
  // checked again at the end.
  for (const char* button : {"Male", "100027/BG", "Color/4", "2/Top", "100034/BG"}) Press(button);
  Look("newcomer-dressed");
  Press("Start");
  Look("newcomer-asked");
  Touch("B2/Yes");
  WaitForTown();
  StepOffTheFerry();

  Touch("Slots/Main/Icon");
  Pass(1.5);
  Touch("Target Action Widget/QuestTalk");
  ReadUntil("QuestButtons/0_Quest");
  Look("newcomer-offer");
  Press("QuestButtons/0_Quest");
  Pass(1);
  Look("newcomer-quest");
  PressBack();

  WalkTo({-17, 8});
  // Frees plot 2, which is sown again right away along with plot 3. Plot 1 stays bare.
  Harvest(kWheat, {Plot(2), Plot(1)});
  Sow(kCarrot, {Plot(3), Plot(2)});
  Skip(180);
  Pass(2);
  Harvest(kCarrot, {Plot(3), Plot(2)});
  // The same icon that led to the talk before now opens the reward, because the quest is
  // fulfilled.
  Press("Slots/Main/Icon");
  Pass(1);
  Look("newcomer-reward");
  Touch("Take");
  WaitForAnswer("MainQuestCloseReq");
  Pass(3);
  WaitUntilFree();
  Look("newcomer-done");

  ExpectSameAfterSignIn();
  EXPECT_TRUE(Me().Appearence->IsEquipped(100027));
}

TEST_F(Day, GoesOnAfterEveryButtonOfTheHud) {
  Enter();
  StepOffTheFerry();
  WalkTo({0, -26});
  int touched = 0;
  for (bool inMenu : {false, true}) {
    // The menu is still closed at this point, so its buttons are searched for among inactive
    // objects too. On the main screen just the active ones count.
    auto found = Find(inMenu ? "RBSafe/SubMenu" : "Main HUD Widget")->GetComponentsInChildren<engine::Button>(inMenu);
    // Copied into references first, because the screens opened below may destroy buttons while the
    // loop is running.
    for (const auto& button : std::vector<engine::Ref<engine::Button>>(found.begin(), found.end())) {
      // Opening a screen closes the menu, so it is opened again whenever its settings button is
      // out of reach.
      if (inMenu && !engine::Finger::FindReachable("A-Setting/BG")) Press("MenuBar");
      auto point = button && button->object->IsActive() ? engine::Finger::PointOf(*button->object) : std::nullopt;
      // Leaves out buttons that are gone, hidden or covered by something else, as a finger could
      // not press them either.
      if (!point || engine::InterfaceInput::ObjectAt(*point) != button->object) continue;
      SCOPED_TRACE(button->object->Parent()->Name() + "/" + button->object->Name());
      PressAt(*point);
      touched++;
      Look("button");
      // Announcements cannot be closed with the back key.
      for (const char* close : {"AnnouncementDetailWidget/Child/Close", "AnnouncementWidget/Child/Close"}) {
        // The details lie on top of the list of announcements, so they are closed first.
        if (engine::Finger::FindReachable(close)) Press(close);
      }
      // The back key closes the screen that has opened, and then asks whether to leave the game.
      for (int presses = 0; presses < 4 && !IsWritten("This ends the game"); presses++) {
        PressBack();
        Pass(0.6);
      }
      // Four presses have to be enough. If the question does not come, a screen has caught the
      // player, and the trace names the button.
      ASSERT_TRUE(IsWritten("This ends the game"));
      Press("Question Widget/No");
    }
  }
  // Without this the test would also pass if hardly any button could be reached.
  EXPECT_GT(touched, 25);
  // After all these screens the player must still be able to walk.
  WalkTo({6, -26});
}

}  // namespace
