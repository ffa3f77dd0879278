/*
 * Plays the game's pets from end to end: each test signs in with a JSON patch of the account or
 * town, lets game time pass, acts through touches, direct requests or pushed notices, then reads
 * the result back from the managers, widgets and stores. Time runs only as far as a test lets it,
 * so the waits between steps are part of each test: a pet must have come to rest before its screen
 * position is taken, and an answer must have arrived before its effect is checked. Where a test
 * says what must survive a refusal or a new sign-in, it compares the client's state after that
 * event with the state before it.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/Collider.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/thrift/Json.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/input/InputManager.h"
#include "game/characters/pets/BrandPetController.h"
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/pets/MyPetController.h"
#include "game/characters/pets/PetHouseController.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/pets/BrandPetData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/interaction/work/UIStatePetFeed.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/services/TipIconManager.h"
#include "game/ui/screens/pets/PetItemCollectWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "schema/design/Building.h"
#include "schema/design/Pet.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Common.h"
#include "schema/wire/Login.h"
#include "schema/wire/Peer.h"
#include "schema/wire/Pet.h"
#include "schema/wire/Town.h"
#include "tests/game/interaction/RefuseEverything.h"
#include "tests/game/rooms/PlayedRooms.h"

#include <nlohmann/json.hpp>

namespace {

// The elf is fed honey, the kitten and the puppy biscuits. Honey and eggs are counted with InBarn,
// but biscuits are kept among the tickets.
constexpr std::int32_t kHoney = 60001, kBiscuit = 114, kEgg = 52001;
// Only the inside of a JSON object, without its braces, so that ArriveWithKitten can put further
// fields in front. The times are relative to the sign-in: the tests skip 15 minutes to reach the
// first and a further hour to pass the second.
constexpr const char* kKitten = R"("FieldPetNo": 1, "PetRef": 201, "TownRef": 1, "Pos": {"X": 3, "Y": 6}, "Exp": 35,
    "Direction": "South", "WillItemCollectAt": "now+00:15:00", "WillProductTimeSkip": "now+01:00:00")";
// Both times lie a minute in the past, so the elf can be fed and sent out at once. The barn holds
// two honeys, so that a feeding that should not happen would show in the count.
constexpr const char* kWithElf = R"({"Player": {
    "ElfList": [{"Id": 5, "Name": "Ember", "Level": 1, "Exp": 45, "ActionModel": "Elf_Ember", "FollowLead": true,
                 "NextSeekAt": "now-00:01:00", "NextFeedPutAt": "now-00:01:00"}],
    "Barn": {"BarnItemList": {"+": [{"BarnItemRef": 60001, "BarnItemCount": 2}]}}}})";

// Adds the steps with pets to the played game of PlayedRooms. The helpers wait for their own
// effects, so a test can call them one after another.
class Pets : public PlayedRooms {
 protected:
  static PetManager& All() { return PetManager::Instance(); }
  // The player's pet is filed under the avatar's ID, not under a number of its own. The pointer
  // does not keep up with the object's life, so tests that use it for longer put it into a Ref.
  static PetObject* OwnPet() { return All().Find({IdentifierType::MyPet, DataManager::Instance().MyAvatarID}).Object; }
  // Gives the amount in store, not a position or an entry, as the comparisons with 1 and 2 below
  // show.
  static std::int64_t InBarn(std::int32_t stuff) { return Me().Stuff->FindItemByRefID(stuff); }
  // Measured on the ground plane, where the second coordinate is the world's z, so a difference in
  // height does not count.
  static float FromPlayer(const PetObject& pet) {
    return engine::Distance(pet.currentPosition, Player().currentPosition);
  }

  // Extra fields go before those of kKitten and must therefore end with a comma; an empty string
  // needs none.
  void ArriveWithKitten(const std::string& fields = "") {
    Arrive(R"({"Town": {"FieldPet": {"FieldPetList": [{)" + fields + kKitten + "}]}}}");
    Pass(6);
    StandAt({2, 2});
  }

  // Returns as soon as the player is within half a unit of the goal. Pets may still be on their
  // way then, so tests that want them settled let more time pass.
  void WalkTo(float x, float y) {
    Player().MoveTo({x, 0, y});
    WaitUntil([=] { return engine::Distance(Player().currentPosition, {x, y}) < 0.5f; }, 40);
  }

  // Puts the player somewhere without walking. The path is stopped first, or it would go on moving
  // the player away from the new place, and the camera is brought along at once because PointOn
  // depends on where it looks.
  void StandAt(engine::Vector2 place) {
    Player().StopPathMove(false);
    Player().SetPosition(place);
    Player().ForceUpdatePhysics();
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    GameManager::Scene->CameraController->FlushCamera();
    Pass(2);
  }

  // A refused request has to do both: bring the player back to the normal state and leave a
  // complaint to be read.
  void ExpectRefusal() {
    Pass(3);
    EXPECT_EQ(State(), UIState::Normal);
    EXPECT_FALSE(TakeComplaints().empty());
  }

  // Aims a little above the pet's origin, at its body and not at the ground under it. The point
  // holds only for the present place of pet and camera, so take it right before the touch.
  static engine::Vector2 PointOn(const PetObject& pet) {
    return GameManager::Scene->MainCamera()->WorldToScreen(pet.object->Position() + engine::Vector3::Up() * 0.3f).XY();
  }

  void TapPet(const PetObject& pet) {
    Tap(PointOn(pet));
    Pass(1);
  }

  // Enters the feeding state directly, without the drag from the food's slot. A pet that may not
  // eat now is not added to the selection, which lets tests also call this to show that nothing is
  // eaten.
  void Feed(PetObject& pet, std::int32_t food) {
    auto feeding = std::make_shared<UIStatePetFeed>(pet.object, food);
    UIManager::Instance().ChangeState(feeding);
    if (feeding->CanMultiTargetCandidate(pet.object)) feeding->AddToMultiTargetSelection(pet.object, false);
    feeding->TryAllTargets();
    WaitUntil([] { return State() == UIState::Normal; });
  }

  // Has the servers push a notice of the given type, filled from JSON, and leaves the client half
  // a second to act on it.
  template <class Notification>
  void Tell(const std::string& json) {
    Notification news;
    engine::thrift::FromJson(news, nlohmann::ordered_json::parse(json));
    servers->Notify(news);
    Pass(0.5);
  }
};

// The elf comes with the sign-in and the puppy through a later notice, so both ways of getting a
// pet are covered.
TEST_F(Pets, AnElfAndAPuppyKeepUpWithThePlayerAlsoThroughADoor) {
  Arrive(kWithElf);
  Tell<Kivra::MyPetChangeNoti>(R"({"MyPetChangeList": [{"MyPetChangeAdd": {"MyPet": {"PetRef": 101}}}]})");
  engine::Ref<PetObject> puppy = OwnPet();
  ASSERT_TRUE(puppy && All().ElfPets.Find(5));
  // A Ref and not a plain pointer, because the end of the test asks it whether the elf's object is
  // gone.
  engine::Ref<PetObject> elf = All().ElfPets.Find(5)->Object.Get();
  Pass(6);

  WalkTo(-8, 0);
  Pass(4);
  WalkTo(6, 0);
  // Checked the moment the player arrives, with no time passed since. The way from -8 to 6 is 14
  // long, so an elf that had stayed within 3.1 of its start would be more than 10 away and fail.
  EXPECT_LT(FromPlayer(*elf), 8) << "it does not wait until the player stands";
  Pass(4);
  Picture("following");
  EXPECT_LT(FromPlayer(*elf), 3.1f);
  EXPECT_NEAR(FromPlayer(*puppy), 1.5f, 0.5f);

  GoInto(IdentifierType::House);
  Picture("indoors");
  // These are still the references taken before the door, so the pets' objects must outlive the
  // change of rooms and not be made anew.
  for (const auto& pet : {elf, puppy})
    EXPECT_TRUE(pet->object->IsActive() && !pet->isOutdoor && FromPlayer(*pet) < 3.1f);
  GoOut();
  for (const auto& pet : {elf, puppy})
    EXPECT_TRUE(pet->object->IsActive() && pet->isOutdoor && FromPlayer(*pet) < 3.1f);

  // Ending the following takes the elf out of the world: its object goes and the manager no longer
  // lists it.
  NetworkHelper::SendElfPetFollowReq(5, ElfPetFollowTarget::None, 0);
  WaitForAnswer("ElfFollowReq");
  EXPECT_FALSE(elf);
  EXPECT_EQ(All().ElfPets.Count(), 0);
}

TEST_F(Pets, AllWhoArriveWithThePlayerStandApartOnTheJetty) {
  const std::string elf = R"("Name": "Ember", "Level": 1, "ActionModel": "Elf_Ember", "FollowLead": true})";
  Arrive(R"({"Player": {"MyPet": {"PetRef": 101}, "ElfList": [{"Id": 5, )" + elf + R"(, {"Id": 6, )" + elf +
         R"(, {"Id": 7, )" + elf + "]}}");
  // Elves 6 and 7 are brought out by hand. Elf 5 is not, so the count of five below (player,
  // puppy, three elves) also needs it to have come with the arrival.
  for (int id : {6, 7}) All().Spawn(*Me().ElfPetDic.Find(id));
  // Kept short on purpose: the pets must stand apart from the start, not only after they have had
  // time to walk away from each other.
  Pass(0.1);
  Picture("many pets");
  std::vector<const PhysicalObject*> all{&Player(), OwnPet()};
  for (const auto& [id, pet] : All().ElfPets) all.push_back(pet->Object.Get());
  ASSERT_EQ(all.size(), 5u);
  // With j below i each pair is compared once, which makes ten pairs for five bodies.
  for (std::size_t i = 0; i < all.size(); i++) {
    EXPECT_NEAR(all[i]->object->Position().y, Player().object->Position().y, 0.3f) << "not in the water";
    for (std::size_t j = 0; j < i; j++) {
      EXPECT_GT(engine::Distance(all[i]->currentPosition, all[j]->currentPosition), 0.8f) << i << " and " << j;
    }
  }
}

TEST_F(Pets, AnElfEatsAndFetchesAndThenFollowsAgain) {
  Arrive(kWithElf);
  Pass(6);
  StandAt({2, 0});
  // Gives the elf time to reach the player and stand still; otherwise it could leave the point at
  // which the tap and the drop are aimed.
  Pass(8);
  auto elf = All().ElfPets.Find(5);
  TapPet(*elf->Object);
  Picture("elf-food");
  Drag(WaitFor("Pet Feed Widget/0"), PointOn(*elf->Object), 0.6);
  WaitForAnswer("ElfFeedPutReq");
  Pass(0.3);
  // The elf began with 45 and honey brings 10, the same number that floats up as +10.
  EXPECT_EQ(elf->Data->Exp(), 55);
  EXPECT_FALSE(elf->IsLocked());
  EXPECT_TRUE(IsWritten("+10"));
  Feed(*elf->Object, kHoney);  // ignored, because the elf was fed just before
  Pass(1);
  EXPECT_EQ(InBarn(kHoney), 1);

  std::int64_t eggs = InBarn(kEgg);
  TapPet(*elf->Object);
  EXPECT_EQ(TextOf("ExpText"), "55/200");
  EXPECT_TRUE(Find("Pet Feed CoolTime Widget/Card"));
  Picture("elf-info");
  Touch("Pet Info Widget/Fetch");
  WaitFor("Send");
  Pass(1);
  // Slots can be without data, so that is checked before the RefID. The first choice is left to no
  // chance: the egg is looked for by its number and not by its place in the list.
  for (auto* slot : Find("Pet Item Collect Widget")->GetComponentsInChildren<PetItemCollectSlot>()) {
    if (slot->data && slot->data->RefID == kEgg) Tap(slot->iconTexture);
  }
  Picture("elf-choice");
  Touch("Send");
  WaitForAnswer("ElfSelectItemCollectReq");
  Pass(1);
  Picture("elf-result");
  Touch("Take");
  Pass(3);
  EXPECT_EQ(InBarn(kEgg), eggs + 1);
  EXPECT_FALSE(elf->IsPossibleAction());
  // Walking off shows that the elf, done with fetching, goes back to following.
  WalkTo(-8, 0);
  Pass(5);
  EXPECT_LT(FromPlayer(*elf->Object), 3.1f);
}

TEST_F(Pets, APuppyInTheWayGetsNothingOfAnElfsFood) {
  Arrive(R"({"Player": {"MyPet": {"PetRef": 101}, "ElfList": [{"Id": 5, "Name": "Ember", "Level": 1, "Exp": 45,
      "ActionModel": "Elf_Ember", "FollowLead": true, "NextFeedPutAt": "now"}],
      "Barn": {"BarnItemList": {"+": [{"BarnItemRef": 60001, "BarnItemCount": 2}]}}}})");
  Pass(6);
  auto elf = All().ElfPets.Find(5);
  // The puppy is put exactly where the elf stands, so the food is dropped on both at once.
  OwnPet()->SetPosition(elf->Object->currentPosition);
  OwnPet()->ForceUpdatePhysics();
  // The elf is selected directly, since a tap on this spot could just as well meet the puppy.
  UIManager::Instance().SelectTarget(elf->Object->object);
  Pass(2);
  Drag(WaitFor("Pet Feed Widget/0"), PointOn(*elf->Object), 0.6);
  WaitForAnswer("ElfFeedPutReq");
  WaitUntil([] { return State() == UIState::Normal; });

  // Selects a pet and returns the picture on its waiting card, which is null if no food is known
  // for it. It deselects at the end so that the next call opens the card of the other pet.
  auto foodShownFor = [this](const PetObject* pet) {
    UIManager::Instance().SelectTarget(pet->object);
    Pass(1);
    auto picture =
        WaitFor("Pet Feed CoolTime Widget/Card/Icon")->GetComponent<engine::TextureWidget>()->texture.Value();
    UIManager::Instance().DeselectObject();
    Pass(1);
    return picture;
  };
  // The puppy has eaten nothing and so would have no waiting card to look at. Setting its next
  // meal half an hour ahead makes the card appear, and its empty picture then shows that the elf's
  // food was not noted for the puppy.
  DataManager::Instance().MyPet->WillFeedPutAt = engine::Clock::UtcNow().AddMinutes(30);
  EXPECT_TRUE(foodShownFor(elf->Object.Get()));
  EXPECT_FALSE(foodShownFor(OwnPet())) << "it does not eat what elves eat";
}

TEST_F(Pets, WhatAnElfEatsCanBeBoughtUntilItHasLearnedAll) {
  Arrive(R"({"Player": {"ElfList": [{"Id": 5, "Name": "Ember", "Level": 1, "Exp": 45, "ActionModel": "Elf_Ember",
      "FollowLead": true, "NextSeekAt": "now", "NextFeedPutAt": "now"}]}})");
  Pass(6);
  auto elf = All().ElfPets.Find(5);
  // Stands and waits anew on each call, because the elf may have moved since the last meal.
  auto dragFood = [&] {
    StandAt({2, 0});
    Pass(8);
    TapPet(*elf->Object);
    Drag(WaitFor("Pet Feed Widget/0"), PointOn(*elf->Object), 0.6);
    Pass(1);
  };
  dragFood();
  Picture("elf-food-to-buy");
  // Buying takes two touches on the same button, and only after the second is the feeding's answer
  // awaited.
  Touch("CrystalPayment Widget/Crystal");
  Touch("CrystalPayment Widget/Crystal");
  WaitForAnswer("ElfFeedPutReq");
  WaitUntil([] { return State() == UIState::Normal; });
  EXPECT_EQ(elf->Data->Exp(), 55);

  constexpr int kAll = 5000;
  // Sets the experience directly; from 55 it would take some 495 honeys at 10 each to get there.
  elf->Data->SetFeedPut(kAll, {});
  dragFood();
  EXPECT_TRUE(IsWritten("It has had enough."));
  EXPECT_EQ(State(), UIState::Normal);
}

TEST_F(Pets, AKittenLivesAtItsHouse) {
  ArriveWithKitten();
  auto kitten = All().FieldPets.Find(1);
  auto house = PetHouseManager::Instance().Ctrls.Find(1);
  // Compares the kitten's place in the world with a socket of its house. The socket is looked up
  // on every call, so the check still holds after the house has been moved.
  auto isAt = [&](const char* socket) {
    return engine::Distance(kitten->Object->object->Position(),
                            kitten->Object->GetSocketInPetHouse(socket)->Position()) < 0.15f;
  };
  ASSERT_TRUE(kitten->Object && house->Object);
  EXPECT_TRUE(GridSystem::Instance().GetGrid(true, 3, 6)->HasOccupant());
  EXPECT_TRUE(isAt("Socket_Rest"));
  // The sign must not show yet, as the 15 minutes until the kitten can fetch have not passed.
  EXPECT_FALSE(kitten->Object->actionAvailableFX);

  Feed(*kitten->Object, kBiscuit);
  WaitUntil([&] { return isAt("Socket_Eat"); });
  // 35 from the sign-in and 20 for the biscuit.
  EXPECT_EQ(kitten->Data->Exp, 55);
  WaitUntil([&] { return isAt("Socket_Rest"); });
  // The kitten changes its position from time to time.
  auto& clips = *kitten->Object->object->GetComponentInChildren<engine::Animation>();
  WaitUntil([&] { return clips.IsPlaying("sleep01") || clips.IsPlaying("idle02"); });
  WaitUntil([&] { return clips.IsPlaying("idle01"); });

  // Reaches WillItemCollectAt, which makes the sign above the kitten appear.
  Skip(15 * 60);
  Pass(1);
  EXPECT_TRUE(kitten->Object->actionAvailableFX);
  UIManager::Instance().ChangeState(std::make_shared<UIStateDialog>(nullptr, nullptr, 0));
  EXPECT_FALSE(kitten->Object->actionAvailableFX->IsActive()) << "the speaker's face is behind it";
  UIManager::Instance().ChangeState(std::make_shared<UIStateNormal>());
  EXPECT_TRUE(kitten->Object->actionAvailableFX->IsActive());
  Picture("kitten");
  // The ray goes through the middle of the sign's own collider, yet the hit must be reported as
  // the kitten, so that touching the sign works like touching the pet.
  auto* sign = kitten->Object->actionAvailableFX->At<engine::Collider>("DRT");
  engine::Vector2 onSign = GameManager::Scene->MainCamera()->WorldToScreen(sign->WorldBounds().center).XY();
  EXPECT_EQ(InputManager::Instance().GetRaycastHitObject(GameManager::Scene->MainCamera()->ScreenRay(onSign)),
            kitten->Object->object)
      << "what a sign calls to answers for it";

  std::int64_t eggs = InBarn(kEgg);
  // Sent without the screen on which goods are chosen, so there is no widget to present the egg
  // when the answer comes.
  NetworkHelper::SendFieldPetSelectItemCollect(1, kEgg, nullptr, nullptr);
  WaitForAnswer("FieldPetSelectItemCollectReq");
  EXPECT_EQ(InBarn(kEgg), eggs + 1) << "with nobody to show it, it is the player's all the same";

  Pass(3);
  // The finger stays down until the placing state begins and is moved only then; letting go
  // earlier would be a mere tap on the house.
  finger.Press(PointOf(house->Object));
  WaitUntil([] { return State() == UIState::PlaceOutdoorSelect; });
  finger.Move(PointOf(GridPos(3, 10)));
  Pass(0.1);
  finger.Release();
  Pass(0.5);
  Picture("kitten-carried");
  Touch("00_Place");
  WaitForAnswer("FieldPetMoveReq");
  WaitUntil([&] { return isAt("Socket_Rest"); });
  // The kitten rests at a socket of the house and not in the middle of the cell, hence the wide
  // tolerance around 10.
  EXPECT_NEAR(kitten->Object->currentPosition.y, 10, 1.5f);
  EXPECT_FALSE(GridSystem::Instance().GetGrid(true, 3, 6)->HasOccupant());
  EXPECT_TRUE(GridSystem::Instance().GetGrid(true, 3, 10)->HasOccupant());

  // Together with the 15 minutes before, this goes past WillProductTimeSkip, one hour after the
  // sign-in.
  Skip(60 * 60);
  Pass(1);
  EXPECT_EQ(TipIconManager::Instance().Tips[TipIconType::Pet].Target.Get(), kitten->GetSceneObject());

  // Removing the kitten takes its house along, so the cell it was moved to has to become free as
  // well.
  NetworkHelper::SendFieldPetRemove(1);
  WaitForAnswer("FieldPetRemoveReq");
  EXPECT_FALSE(kitten->Object || house->Object);
  EXPECT_FALSE(GridSystem::Instance().GetGrid(true, 3, 10)->HasOccupant());
  EXPECT_EQ(Me().PetItemList.size(), 2u);
}

TEST_F(Pets, ATouchOnTheHouseTakesTheRewardForAVisitorsCare) {
  // The helper's ID marks the kitten as cared for by the neighbour. The house shows this with its
  // helper widget until the reward is collected.
  ArriveWithKitten(R"("HelperId": )" + std::to_string(Sandbox::kNeighbour) + ",");
  Pass(1);
  auto house = PetHouseManager::Instance().Ctrls.Find(1);
  EXPECT_TRUE(house->Object->helperWidget);
  Tap(house->Object);
  WaitForAnswer("FieldPetCareRewardCollectReq");
  EXPECT_FALSE(house->Object->helperWidget);
  EXPECT_FALSE(All().FieldPets.Find(1)->IsLocked());
  Pass(5);
  TapPet(*All().FieldPets.Find(1)->Object);
  EXPECT_TRUE(Find("Pet Info Widget")) << "the next tap counts";
}

TEST_F(Pets, WhereNothingIsMadeAPuppyKeepsItsHelpForLater) {
  // The product was finished ten minutes ago, so there is no work left that the puppy could bring
  // forward.
  Arrive(R"({"Player": {"MyPet": {"PetRef": 101, "Exp": 80}}, "Town": {"FactoryList": {"FactoryNo=2": {"ProductList": [
      {"ProductNo": 3, "ItemRef": 20120, "FinishAt": "now-00:10:00", "State": "WaitOrComplete"}]}}}})");
  Pass(6);
  StandAt({2, 0});
  engine::Ref<PetObject> puppy = OwnPet();
  puppy->SetPosition({4, 0});
  puppy->ForceUpdatePhysics();
  Pass(1);
  TapPet(*puppy);
  Touch("Pet Info Widget/Hurry");
  Pass(1);
  Touch("Pet Finish Factory Widget/Yes");
  WaitForAnswer("MyPetFactoryProductTimeSkipReq");
  WaitUntil([] { return IsWritten("There is nothing here yet."); });
  Picture("puppy-finds-no-work");
  // Signing in again reads the pet from the servers, which shows that the help was not spent there
  // either.
  SignInAgain();
  EXPECT_TRUE(DataManager::Instance().MyPet->IsProductTimeSkip());
}

TEST_F(Pets, APuppyOffersItsFoodAndItsHelpAndWhatItFetchesIsNeverLost) {
  Arrive(R"({"Player": {"MyPet": {"PetRef": 101, "Exp": 80}}})");
  Pass(6);
  StandAt({2, 0});
  engine::Ref<PetObject> puppy = OwnPet();
  ASSERT_TRUE(puppy);
  puppy->SetPosition({4, 0});
  puppy->ForceUpdatePhysics();
  Pass(1);

  TapPet(*puppy);
  EXPECT_TRUE(Find("Pet Feed Widget/0"));
  Picture("puppy-info");
  Touch("Pet Info Widget/Hurry");
  Pass(1);
  EXPECT_EQ(TextOf("Text1"), "Stone oven: shall your pet bring the work forward by 30 minutes?");
  Touch("Pet Finish Factory Widget/Yes");
  WaitFor("Floating Pet Power");
  Pass(0.5);
  Picture("puppy-hurries");
  // The help is used up by this, unlike in the test before, where there was nothing to hurry.
  EXPECT_FALSE(DataManager::Instance().MyPet->IsProductTimeSkip());
  Pass(4);
  Pass(1);

  TapPet(*puppy);
  Picture("puppy-waits");
  EXPECT_EQ(TextOf("Pet Feed Widget/0/Qty1/Mine"), "5");
  Drag(WaitFor("Pet Feed Widget/0"), PointOn(*puppy), 0.6);
  WaitForAnswer("MyPetFeedPutReq");
  Pass(1);
  EXPECT_EQ(Me().Ticket->GetCount(kBiscuit), 4) << "it eats what was shown";
  TapPet(*puppy);
  EXPECT_TRUE(Find("Pet Feed CoolTime Widget/Card"));
  // 80 at the sign-in and 20 for the biscuit.
  EXPECT_EQ(TextOf("ExpText"), "100/400") << "it has grown";
  // Counted before fetching, because carrots are kept among the seeds and the player may own some
  // already.
  std::int64_t carrots = Me().Seed->FindItemByRefID(50001);
  Touch("Pet Info Widget/Fetch");
  WaitFor("Send");
  Pass(1);
  for (auto* slot : Find("Pet Item Collect Widget")->GetComponentsInChildren<PetItemCollectSlot>()) {
    if (slot->data && slot->data->RefID == 50001) Tap(slot->iconTexture);
  }
  Touch("Send");
  WaitFor("Take");
  Pass(1);
  // Take is never touched, so the carrot must be credited by the answer itself and not by that
  // button.
  UIManager::Instance().ChangeToBasicState();  // closes the screen without its own buttons
  Pass(3);
  EXPECT_EQ(Me().Seed->FindItemByRefID(50001), carrots + 1);
  ExpectSameAfterSignIn();
}

TEST_F(Pets, WhatCanBeFetchedGrowsWithThePlayersLevel) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  // Opens the list at the given level and returns what it offers. The widget is closed each time,
  // so the next call builds its list for the new level.
  auto goods = [this](std::int16_t level) {
    Me().Level = level;
    UIManager::Instance().ChangeToGUIView(PetItemCollectWidget::kID, GUIViewOption::Default);
    Pass(1);
    std::set<std::int32_t> listed;
    for (auto* slot : Find(PetItemCollectWidget::kID)->GetComponentsInChildren<PetItemCollectSlot>()) {
      if (slot->data) listed.insert(slot->data->RefID);
    }
    Touch("Pet Item Collect Widget/Close");
    Pass(1);
    return listed;
  };
  // The two are initialised from left to right, so the list for level 5 is read before the level
  // is raised to 8.
  auto before = goods(5), after = goods(8);
  EXPECT_FALSE(before.empty());
  EXPECT_GT(after.size(), before.size());
}

TEST_F(Pets, ARefusalLeavesNoPetLockedOrStanding) {
  Arrive(kWithElf);
  Pass(6);
  StandAt({2, 0});
  Pass(8);
  auto elf = All().ElfPets.Find(5);
  // From here on requests are refused, and this still holds for the fetching further down.
  servers->Misbehave(RefuseEverything);
  Feed(*elf->Object, kHoney);
  ExpectRefusal();
  EXPECT_FALSE(elf->IsLocked());
  EXPECT_EQ(InBarn(kHoney), 2);
  // A second way to fail: instead of a refusing answer of the expected type, an ErrorAck arrives.
  // The lock has to come off in both cases.
  servers->Misbehave("ElfFeedPutReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  Feed(*elf->Object, kHoney);
  ExpectRefusal();
  EXPECT_FALSE(elf->IsLocked());
  Touch("System Message Widget/Yes");
  Pass(1);

  TapPet(*elf->Object);
  Touch("Pet Info Widget/Fetch");
  WaitFor("Send");
  Pass(1);
  Touch("Send");
  WaitForAnswer("ElfSelectItemCollectReq");
  ExpectRefusal();
  EXPECT_FALSE(elf->Object->itemTrailFX);
  // An elf that stayed locked or kept on its errand would not come along.
  WalkTo(-8, 0);
  Pass(5);
  EXPECT_LT(FromPlayer(*elf->Object), 3.1f);
}

TEST_F(Pets, ANeighboursKittenIsCaredForOnceAndNotWhenTheServersRefuse) {
  Arrive(R"({"NeighbourTown": {"FieldPet": {"FieldPetList": [
      {"FieldPetNo": 1, "PetRef": 201, "TownRef": 1, "Pos": {"X": 0, "Y": 4}, "Direction": "South"}]}}})");
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // Waits for the second answer, as the first belongs to the arrival in the player's own town.
  WaitForAnswer("TownLoadFinishedReq", 2);
  WaitUntil([] { return State() == UIState::Normal; });
  Pass(6);
  StandAt({0, 0});
  auto kitten = All().FieldPets.Find(1);
  engine::Ref<PetHouseObject> house = PetHouseManager::Instance().Ctrls.Find(1)->Object;
  EXPECT_TRUE(house->petCareObject && house->petCareObject->IsActive());
  EXPECT_EQ(TipIconManager::Instance().Tips[TipIconType::PetCaring].Target.Get(), kitten->GetSceneObject());
  Picture("wants-care");
  // Asks for the current number of tokens on each call, so that before and after can be compared.
  auto tokens = [] { return Me().UpdateToken(Kivra::Blueprint::TokenType::PetCare); };
  auto before = tokens();

  servers->Misbehave("FieldPetCareReq", {.Result = 9});
  TapPet(*kitten->Object);
  WaitForAnswer("FieldPetCareReq");
  ExpectRefusal();
  // After a refusal neither the lock nor the sign of a helper may remain, or the second tap could
  // not succeed.
  EXPECT_FALSE(kitten->IsLocked() || house->helperWidget);

  TapPet(*kitten->Object);
  WaitForAnswer("FieldPetCareReq", 2);
  Pass(1);
  Picture("cared-for");
  EXPECT_EQ(State(), UIState::Normal);
  EXPECT_EQ(tokens(), before - 1);
  EXPECT_TRUE(house->helperWidget && !house->ShowPetCare);
  EXPECT_FALSE(TipIconManager::Instance().Tips[TipIconType::PetCaring].Active.Value());

  Pass(3);
  TapPet(*kitten->Object);
  // The kitten can be looked at, but only its owner may send it to fetch.
  EXPECT_TRUE(Find("Pet Info Widget") && !Find("Pet Info Widget/Fetch"));
  // One refused and one accepted; the last tap must not have sent a third.
  EXPECT_EQ(servers->CountOf("FieldPetCareReq"), 2);
}

TEST_F(Pets, ABrandsPetStrollsAroundItsSpotAndStopsForATalk) {
  // The lantern is put on the pet's usual spot, so the pet has to choose a free cell beside it as
  // its start.
  Arrive(R"({"Town": {"FieldDecoList": {"+": [
      {"FieldDecoNo": 99, "ArtifactRef": 41001, "TownRef": 1, "Pos": {"X": 5, "Y": 13}, "Direction": "South"}]}}})");
  engine::Ref<BrandPetObject> pet = All().BrandPets[0].second->Object;
  EXPECT_FALSE(GridSystem::Instance().GetGrid(true, GridPos(pet->startPos))->HasOccupant()) << "not in the lantern";
  StandAt(pet->startPos + engine::Vector2(0, -7));
  WaitUntil([&] { return engine::Distance(pet->currentPosition, pet->startPos) > 1; });
  Picture("brand-pet");
  TapPet(*pet);
  Touch("Talk");
  WaitFor("Dialog Widget");
  Pass(1);
  Picture("brand-pet-talks");
  // Remembered while the dialog is open: the pet must stand still for two seconds and stroll on
  // only once the talk has ended.
  engine::Vector2 waiting = pet->currentPosition;
  Pass(2);
  EXPECT_LT(engine::Distance(pet->currentPosition, waiting), 0.01f);
  Touch("Dialog Widget/PageButtons/2_End");
  WaitUntil([&] { return engine::Distance(pet->currentPosition, waiting) > 1; });
}

TEST_F(Pets, ABrandsPetDoesNotStayWhereAWorkshopIsPut) {
  Arrive();
  engine::Ref<BrandPetObject> pet = All().BrandPets[0].second->Object;
  auto cellOf = [](engine::Vector2 place) { return GridSystem::Instance().GetGrid(true, GridPos(place)); };
  auto spot = std::make_shared<Kivra::GrPos>();
  spot->SetX(4);
  spot->SetY(13);
  NetworkHelper::SendFactoryMove(1, spot, Kivra::Blueprint::Direction::South, nullptr);
  // The move takes effect only when the servers have answered. Waiting for the cell to be blocked
  // makes sure that the next wait looks at the new state.
  WaitUntil([&] { return !cellOf({5, 13})->IsWalkable(); });
  WaitUntil([&] { return !cellOf(pet->startPos)->HasOccupant(); });
  // Looks once a second for half a minute, as a stroll could lead into the workshop at any time
  // and not just right after the move.
  for (int second = 0; second < 30; second++) {
    Pass(1);
    EXPECT_TRUE(cellOf(pet->currentPosition)->IsWalkable());
  }
}

TEST_F(Pets, ABrandsPetLeavesAPavedSquareWithALanternInItsMiddle) {
  constexpr int kMiddleX = 5, kMiddleY = 13, kReach = 6, kLantern = 41001, kPath = 41002;
  nlohmann::json square;
  // Fills 13 by 13 cells, x from -1 to 11 and y from 7 to 19. The size before each insertion
  // serves as the running number, so the 169 pieces are numbered from 1000 to 1168.
  for (int x = kMiddleX - kReach; x <= kMiddleX + kReach; x++) {
    for (int y = kMiddleY - kReach; y <= kMiddleY + kReach; y++) {
      square.push_back({{"FieldDecoNo", 1000 + square.size()},
                        {"ArtifactRef", x == kMiddleX && y == kMiddleY ? kLantern : kPath},
                        {"TownRef", 1},
                        {"Pos", {{"X", x}, {"Y", y}}},
                        {"Direction", "South"}});
    }
  }
  Arrive(R"({"Town": {"FieldDecoList": {"+": )" + square.dump() + "}}}");
  engine::Ref<BrandPetObject> pet = All().BrandPets[0].second->Object;
  EXPECT_FALSE(GridSystem::Instance().GetGrid(true, GridPos(pet->startPos))->HasOccupant());
  WaitUntil([&] { return engine::Distance(pet->currentPosition, pet->startPos) > 1; });
}

TEST_F(Pets, ABrandsPetKeepsNoFingerFromWhatItCrosses) {
  // The ranch is emptied so that no animal stands between the finger and the ranch itself.
  Arrive(R"({"Town": {"RanchList": {"RanchNo=2": {"LivestockList": []}}}})");
  engine::Ref<BrandPetObject> pet = All().BrandPets[0].second->Object;
  for (auto [thing, fromMiddle] :
       {std::pair(InstanceID(IdentifierType::Farm, 12), 0.0f), {{IdentifierType::Ranch, 2}, 1.5f}}) {
    // Moves the spot towards the player's side by the given distance, none for the farm and 1.5
    // for the ranch. The world's z becomes the second ground coordinate in the lines below.
    engine::Vector3 place = Find(thing)->Position() - engine::Vector3(0, 0, fromMiddle);
    StandAt({place.x, place.z - 4});
    pet->SetPosition({place.x, place.z});
    pet->ForceUpdatePhysics();
    Pass(0.1);
    // Aimed at the pet itself, yet the object behind it must be the one that is hit.
    engine::Ray finger = GameManager::Scene->MainCamera()->ScreenRay(PointOn(*pet));
    EXPECT_EQ(InputManager::Instance().GetRaycastHitObject(finger), Find(thing)) << thing.ToString();
  }
}

TEST_F(Pets, ABrandsPetIsMetOnTheFirstLandByWhoeverIsNoNewcomer) {
  // A newcomer meets no such pet, even with level 5, so the level alone does not decide it.
  Enter(R"({"Player": {"AvatarLevel": {"Level": 5, "RewardLevel": 5}}})");
  EXPECT_EQ(All().BrandPets.Count(), 0);

  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0, "Guests": []}})");
  // One journey in order: each step starts where the one before it ended, so the steps cannot be
  // swapped or left out.
  struct {
    const char* where;
    std::function<void()> go;
    int met;
  } way[] = {{"at home", [] {}, 1},
             {"from the house", [this] { GoInto(IdentifierType::House), GoOut(); }, 1},
             {"on another land", [] { SceneHelper::SwitchTown(2, nullptr); }, 0},
             {"home again", [] { SceneHelper::SwitchTown(1, nullptr); }, 1},
             {"at the neighbour's", [] { SceneHelper::LeaveTown(Sandbox::kNeighbour, false); }, 0},
             {"home from there", [] { SceneHelper::LeaveTown(Me().ID, false); }, 1}};
  for (auto& step : way) {
    step.go();
    // Lets the change of place begin. Without it the wait below could be satisfied by the old
    // place, where the state is still normal.
    Pass(1);
    WaitUntil([] { return GameManager::IsTownActive() && State() == UIState::Normal; }, 60);
    // An ASSERT, because the next check reads the first entry and needs it to exist.
    ASSERT_EQ(All().BrandPets.Count(), step.met) << step.where;
    if (step.met > 0) EXPECT_TRUE(All().BrandPets[0].second->Object->object->IsActive()) << step.where;
  }
}

TEST_F(Pets, AVisitorBringsAndTakesNoElfButTheirOwn) {
  Arrive(kWithElf);
  // A visitor with elf 9 adds a second one. A visitor whose elf has ID 5, the same as the
  // player's, adds none, so one remains.
  struct {
    int elfID, shown;
  } cases[] = {{9, 2}, {5, 1}};
  for (auto& c : cases) {
    Tell<Kivra::PositionSpawnRoute>(R"({"ActorId": 77, "TownRef": 1, "CurPos": {"X": 2, "Y": 0}, "PeerInfo": {
        "Nickname": "Pip", "Gender": "Female", "PetRef": 999, "ElfObj": {"ActionModel": "Elf_Ember", "FollowLead": true, "Id": )" +
                                    std::to_string(c.elfID) + "}}}");
    EXPECT_EQ(All().ElfPets.Count(), c.shown) << c.elfID;
    if (c.shown == 2) EXPECT_FALSE(All().ElfPets.Find(c.elfID)->IsPossibleFeed()) << "it is fed at home";
    Tell<Kivra::TownRoomLeaveNoti>(R"({"AvatarId": 77})");
    // In the second case the leaving visitor's elf shares its ID with the player's, which must not
    // be removed with it.
    ASSERT_EQ(All().ElfPets.Count(), 1) << c.elfID;
    EXPECT_FALSE(All().ElfPets[0].second->Data->FromOtherPlayer);
    EXPECT_FALSE(All().MyPets.Find(77));
  }
}

}  // namespace
