/*
 * Checks where names, faces and signs stand on the screen and what they show. The fixture sets up
 * a loaded town whose resident has the ID 7; MakeCharacter() puts somebody into it, and
 * MakeLocator() hangs a widget on that character. Tests then move characters, buttons of the HUD
 * or game data, let frames pass, and read the place of the widget or its visible part through
 * Seen(). Others ask ClearOfHud() and HangingPlace directly who has to make way for whom. Town
 * positions are in units of 100 points, widget positions in points from the middle of the screen.
 */
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LayerDef.h"
#include "game/interaction/UIStateBase.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/jobs/TimerJobs.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/locators/AvatarLocatorWidget.h"
#include "game/ui/framework/locators/ClearOfHud.h"
#include "game/ui/framework/locators/FriendLocatorWidget.h"
#include "game/ui/framework/locators/HangingPlace.h"
#include "game/world/traits/TraitVisibility.h"
#include "schema/wire/LemurGame.h"
#include "schema/wire/PondFishing.h"
#include "schema/wire/TownBag.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/WidgetTest.h"

#include <list>

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

namespace {

// Adds nothing to CharacterBase. It gives the tests a declared component type that can be put on
// an object.
class Townsman final : public CharacterBase {};
const engine::Declares<Townsman> townsman("TestTownsman");

class LocatorsTest : public WidgetTest {
 protected:
  // Members are set up in the order in which they stand here and before the body of the
  // constructor, so the town and the player exist when the data is filled in.
  engine::Camera* townCamera = ShowTown();
  MyAvatarData& player = NewPlayer();

  LocatorsTest() {
    // Only the fame with the ID 1 has a row, so a test can choose any other ID to see what happens
    // without one.
    tables.Set("Fame", R"({"1": {"FameIcon": "FameB"}})");
    DataManager& data = DataManager::Instance();
    data.Town = std::make_shared<TownData>(1, Kivra::TownBag(), 1);
    data.SetCurrentScene(1, 1, {}, 0, {}, 0, 0);
    data.Resident = std::make_shared<ResidentData>();
    // The same ID as the visitorID that the tests give to the player's own locator, so the player
    // counts as being at home.
    data.Resident->ID = 7;
    GameManager::SetCurrentTownScenePhase(TownScenePhase::Loaded);
    UIManager::Instance().ChangeState(std::make_shared<UIStateNormal>());
  }
  // These objects are singletons and outlive the fixture. Without this the next test would start
  // in the town of this one.
  ~LocatorsTest() override {
    GameManager::SetCurrentTownScenePhase(TownScenePhase::None);
    DataManager::Instance().Town = nullptr;
    DataManager::Instance().Resident = nullptr;
  }
  CharacterBase* MakeCharacter(const Vector3& place) {
    SceneObject* made = SceneObject::New("Character");
    made->SetPosition(place);
    auto* character = made->AddComponent<Townsman>();
    // The trait is set by hand, so tests decide themselves whether a character counts as visible,
    // whatever its position is.
    character->traitVisible = made->AddComponent<TraitVisibility>();
    character->traitVisible->isVisible = true;
    return character;
  }
  template <class T>
  T* MakeLocator(const char* name, CharacterBase* character, std::int64_t id) {
    T* locator = widgets.Spawn(name)->GetComponent<T>();
    // The character and the ID are set before Show(), so the locator knows from its first frame on
    // whom it belongs to.
    locator->attachTo = character->object;
    locator->visitorID = id;
    locator->Show();
    engine::Scenes::Run(0.6);
    return locator;
  }
  // Returns the name of the locator's visible part, or an empty string.
  static std::string Seen(const Locator* locator) {
    // The parts are meant to exclude each other, so the first active one is the answer.
    for (SceneObject* part : locator->object->Find("DRT")->Children()) {
      if (part->IsActive()) return part->Name();
    }
    return "";
  }
};

TEST_F(LocatorsTest, TheNameHangsOverTheHead) {
  CharacterBase* anna = MakeCharacter({1, -1, 0});
  player.FameRefID = 1;
  auto* locator = MakeLocator<AvatarLocatorWidget>("Avatar Locator Widget", anna, 7);
  EXPECT_EQ(Seen(locator), "nick");
  EXPECT_EQ(TextOf(locator->object, "DRT/nick/name"), "Anna");
  EXPECT_EQ(locator->object->Find("DRT/nick/fame")->GetComponent<engine::Sprite>()->spriteName, "FameB_30");
  // The camera looks along the ground, and the name hangs 1.25 units above the character's feet.
  EXPECT_LT(Distance(locator->object->LocalPosition(), Vector3(100, 25)), 1);
  anna->object->SetPosition({2, -1, 0});
  engine::Scenes::Run(0);
  EXPECT_NEAR(locator->object->LocalPosition().x, 200, 1);
  player.FameRefID = 9;
  // No frame has passed since the ID changed, so the locator has to react to the change itself. ID
  // 9 has no row in the table, and the icon goes.
  EXPECT_FALSE(locator->object->Find("DRT/nick/fame")->IsActive());
  player.Nickname = std::string("Jenny");
  locator->ChangeNickName();
  EXPECT_EQ(TextOf(locator->object, "DRT/nick/name"), "Jenny");
  // The part for games is hidden at this time, but its label has to be right when it appears.
  EXPECT_EQ(TextOf(locator->object, "DRT/game/nickname"), "Jenny");
  anna->object->SetActive(false);
  engine::Scenes::Run(0.4);
  EXPECT_EQ(Seen(locator), "");
}

TEST_F(LocatorsTest, ANameRestsWhileItsOwnerBreathesAndFollowsEachStep) {
  CharacterBase* anna = MakeCharacter({1, -1, 0});
  auto* locator = MakeLocator<AvatarLocatorWidget>("Avatar Locator Widget", anna, 7);
  // Moves the character by `step` points, and returns how far the name moves. A unit of the town has 100 points.
  auto stepOfNameFor = [&](float step) {
    float before = locator->object->LocalPosition().x;
    anna->object->SetPosition(anna->object->Position() + Vector3(step / 100, 0));
    engine::Scenes::Run(0);
    return locator->object->LocalPosition().x - before;
  };
  // A long step first, so that the name has caught up with the character in this direction.
  stepOfNameFor(2);
  // The breaths lead 0.8 points back and then to the start again, and the name must not move at
  // all. The short steps afterwards go beyond the place it has followed to, so it moves along with
  // each of them although they are smaller than a breath.
  for (float breath : {-0.4f, -0.4f, 0.4f, 0.4f}) EXPECT_EQ(stepOfNameFor(breath), 0);
  for (int i = 0; i < 5; i++) EXPECT_NEAR(stepOfNameFor(0.2f), 0.2f, 0.01);
}

TEST_F(LocatorsTest, NamesStayOverTheirOwnersInACrowd) {
  const Locator* locators[] = {MakeLocator<AvatarLocatorWidget>("Avatar Locator Widget", MakeCharacter({1, -1, 0}), 7),
                               MakeLocator<FriendLocatorWidget>("Friend Locator Widget", MakeCharacter({1, -1, 0}), 9)};
  // The button reaches from -100 to 300 and covers the place of both names. Names make way neither
  // for the HUD nor for each other.
  MakeTouchable("Button", {100, 0}, {400, 400})->SetLayer(LayerDef::guiHud);
  engine::Scenes::Run(0.5);
  for (const Locator* locator : locators) {
    EXPECT_EQ(Seen(locator), "nick");
    EXPECT_LT(Distance(locator->object->LocalPosition(), Vector3(100, 25)), 1);
  }
}

TEST_F(LocatorsTest, WhatIsUnderALongRowOfButtonsIsReadRightBelowIt) {
  WidgetManager::Instance().Hide("Main HUD Widget");
  // Six buttons 68 wide at distances of 70 leave gaps of 2 points, so nothing fits between them.
  for (float x = -500; x <= -150; x += 70) {
    MakeTouchable("Button", {x, 200}, {68, 68})->SetLayer(LayerDef::guiHud);
  }
  engine::Scenes::Run(0);
  engine::Vector2 place(-430, 230), found = ClearOfHud(place, {70, 70});
  EXPECT_NEAR(found.x, place.x, 0.1);
  // The buttons end at 200 - 34 = 166, and half of the 70 points has to fit below that, so the
  // middle must be under 131. It is not pushed sideways along the row.
  EXPECT_LT(found.y, 200 - 34 - 35);
}

TEST_F(LocatorsTest, WhatRestsNoticesEachChangeOfTheHud) {
  WidgetManager::Instance().Hide("Main HUD Widget");
  // Both functions have to agree: a place is clear exactly when the search for a clear place
  // returns it unchanged. No frame passes between the changes below, so the answers must not come
  // from an older state of the HUD.
  auto isClear = [] {
    const Vector2 place(0, 100), size(70, 70);
    EXPECT_EQ(ClearOfHud(place, size) == place, IsClearOfHud(place, size));
    return IsClearOfHud(place, size);
  };
  EXPECT_TRUE(isClear());
  SceneObject* button = MakeTouchable("Button", {0, 120}, {68, 68});
  button->SetLayer(LayerDef::guiHud);
  EXPECT_FALSE(isClear()) << "it has come";
  button->SetLocalPosition({300, 120, 0});
  EXPECT_TRUE(isClear()) << "it has moved away";
  button->SetLocalPosition({0, 120, 0});
  EXPECT_FALSE(isClear()) << "and back";
  button->SetActive(false);
  EXPECT_TRUE(isClear()) << "it has gone";
}

TEST_F(LocatorsTest, ASignOverAThingIsReadBesideAColumnOfTheHudUntilTheThingHasLeftTheScreen) {
  WidgetManager::Instance().Hide("Main HUD Widget");
  // The buttons form a column from 560 to the right edge of the screen at 640, with gaps of only 2
  // points.
  for (float y : {90, 30, -30, -90}) {
    SceneObject* button = MakeTouchable("Button", {600, y}, {80, 58});
    button->SetLayer(LayerDef::guiHud);
  }
  auto makeSign = [&] {
    SceneObject* object = MakeTouchable("Sign", {}, {1, 1});
    // The object stays inactive until its board and its settings are complete, so the component
    // does not start without a sign.
    object->SetActive(false);
    auto* sign = object->AddComponent<TFollowObject>();
    SceneObject* board = SceneObject::New("Board", object);
    SceneObject::New("Tail", board);
    sign->sign = board->AddComponent<engine::Sprite>();
    sign->sign->SetSize({100, 60});
    sign->isPositionFixed = true;
    object->SetActive(true);
    return sign;
  };
  TFollowObject* follow = makeSign();
  SceneObject* workshop = SceneObject::New("Workshop");
  follow->SetTarget(workshop);
  auto placeOver = [&](float x) {
    workshop->SetPosition({x, -2, 0});
    engine::Scenes::Run(0);
    return follow->object->LocalPosition();
  };
  auto hasTail = [&] { return follow->sign->object->Find("Tail")->IsActive(); };
  EXPECT_NEAR(placeOver(3).x, 300, 0.1);
  EXPECT_TRUE(hasTail());
  // The sign would hang at 600, in the middle of the buttons. Its right edge may reach 560 at
  // most, so its middle, 50 further left, is at 510 or less.
  EXPECT_LE(placeOver(6).x, 600 - 40 - 50);
  EXPECT_NEAR(placeOver(6).y, 0, 0.1);
  EXPECT_FALSE(hasTail()) << "it would point at the house next door";

  // The sign cannot move to where the neighbour's sign is, so it is placed beside that one.
  TFollowObject* neighbour = makeSign();
  SceneObject* house = SceneObject::New("House");
  // This sign hangs at 500 and covers 450 to 550, which is just where the other one would go to
  // avoid the buttons.
  house->SetPosition({5, -2, 0});
  neighbour->SetTarget(house);
  engine::Scenes::Run(0);
  Vector3 distance = placeOver(6) - neighbour->object->LocalPosition();
  // Two signs of 100 by 60 are apart if their middles differ by a full width or a full height.
  EXPECT_TRUE(std::abs(distance.x) >= 100 || std::abs(distance.y) >= 60) << distance.x << ", " << distance.y;
  // Half of the sign is 30 high, so it is still completely on the screen.
  EXPECT_LT(std::abs(follow->object->LocalPosition().y), 360 - 30);
  neighbour->object->SetActive(false);
  // At 660 points the workshop is off the screen, but a sign right over it would still cover 610
  // to 640. It has to be out of sight completely, so its middle is more than 50 beyond the side or
  // more than 30 beyond the top.
  for (float x : {6.6f, 8.0f}) {
    Vector3 place = placeOver(x);
    EXPECT_TRUE(place.x > 640 + 50 || place.y > 360 + 30) << "it lies over the buttons: " << place.x << ", " << place.y;
  }
}

TEST_F(LocatorsTest, WhatHangsOverTheTownMakesWayInTurnAndDoesNotWaver) {
  WidgetManager::Instance().Hide("Main HUD Widget");
  using enum HangingPlace::Rank;
  const Vector2 size(100, 60);
  HangingPlace first(Sign), second(Sign), words(Speech);
  ASSERT_EQ(first.Find({0, 0}, size, {100, 100}), Vector2(0, 0));
  // The first sign covers -50 to 50, so the middle of the second has to be at 100 or more. The
  // last argument limits how far it may be moved.
  Vector2 shift = second.Find({90, 0}, size, {100, 100}).value() - Vector2(90, 0);
  EXPECT_GE(shift.x, 10);
  // The camera trembles, so the second sign has just enough room in some frames. It must not jump there and back.
  for (float x : {98, 101, 99, 103, 97})
    EXPECT_EQ(second.Find({x, 0}, size, {100, 100}).value() - Vector2(x, 0), shift) << x;
  EXPECT_EQ(second.Find({130, 0}, size, {100, 100}), Vector2(130, 0));
  // It would have to move 100 sideways or 60 up or down, and 50 is the limit, so there is no
  // result.
  EXPECT_FALSE(second.Find({0, 0}, size, {50, 50})) << "there is room only further away";

  // The words would need 40 points up or down to be clear of the sign and may move only 20. Wished
  // for at 50, they cover 40 to 60, and the sign ends at 30.
  EXPECT_FALSE(words.Find({0, 0}, {60, 20}, {20, 20}));
  EXPECT_TRUE(words.Find({0, 50}, {60, 20}, {20, 20}));
  EXPECT_EQ(first.Find({0, 40}, size, {100, 100}), Vector2(0, 40)) << "speech takes no sign's place";
  first.Leave();
  EXPECT_EQ(words.Find({0, 40}, {60, 20}, {20, 20}), Vector2(0, 40));
}

TEST_F(LocatorsTest, WordsInACrowdFindRoomBesideIt) {
  WidgetManager::Instance().Hide("Main HUD Widget");
  // A list does not move its elements when it grows, so each place keeps its address.
  std::list<HangingPlace> marks;
  for (float x = -400; x <= 400; x += 100) {
    for (float y : {-100, 0, 100}) {
      // Marks of 84 stand 100 apart in slightly tilted rows, so the gaps are only about 16 points
      // wide.
      marks.emplace_back(HangingPlace::Rank::Mark).Find({x + y / 10, y + x / 10}, {84, 84}, {1, 1});
    }
  }
  HangingPlace words(HangingPlace::Rank::Speech);
  // There is no room inside the crowd. Above it, the highest mark over the width of the words ends
  // at 162, so their middle can be at 162 + 44 = 206, which is within the limit of 264.
  EXPECT_TRUE(words.Find({0, 0}, {340, 88}, {340, 264}));
}

TEST_F(LocatorsTest, AFaceWaitsAtTheEdgeForWhoeverHasLeftTheScreen) {
  WidgetManager::Instance().Hide("Main HUD Widget");
  CharacterBase* anna = MakeCharacter({0, -20, 0});
  // She is 2000 points below the middle, far off the screen, so the locator shows a face at the
  // lower edge and keeps 52 points away from it.
  anna->traitVisible->isVisible = false;
  auto* locator = MakeLocator<AvatarLocatorWidget>("Avatar Locator Widget", anna, 7);
  EXPECT_EQ(Seen(locator), "face");
  EXPECT_NEAR(locator->object->LocalPosition().y, -360 + 52, 1);
  SceneObject* frame = locator->object->Find("DRT/face/bg");
  EXPECT_NEAR(frame->LocalAngles().z, 0, 1);
  anna->object->SetPosition({40, 0, 0});
  engine::Scenes::Run(0);
  EXPECT_NEAR(locator->object->LocalPosition().x, 640 - 52, 1);
  // The frame points down at an angle of 0, so 90 means to the right, where she is now.
  EXPECT_NEAR(frame->LocalAngles().z, 90, 1);

  // A button of the HUD is in the locators' way, so they stay further inside.
  SceneObject* button = MakeTouchable("Button", {560, 0}, {100, 100});
  button->SetLayer(LayerDef::guiHud);
  engine::Scenes::Run(0);
  // The button begins at 560 - 50 = 510, and the locator has to be to the left of that.
  EXPECT_LT(locator->object->LocalPosition().x, 510);
  auto* other = MakeLocator<FriendLocatorWidget>("Friend Locator Widget", anna, 9);
  EXPECT_LT(other->object->LocalPosition().x, 510);
  EXPECT_NEAR(other->object->Find("DRT/pos/bg")->LocalAngles().z, 90, 2) << "points to her";
  EXPECT_GE(std::abs(other->object->LocalPosition().y - locator->object->LocalPosition().y), 84) << "side by side";

  button->SetActive(false);
  HangingPlace sign(HangingPlace::Rank::Sign);
  // The sign covers 240 to 640 and nearly the whole height, and it may hardly move. It gets its
  // place although the locators are there; of these, the friend's gives way and the player's own
  // stays.
  ASSERT_TRUE(sign.Find({440, 0}, {400, 700}, {1, 1}));
  engine::Scenes::Run(1.5);
  EXPECT_TRUE(locator->object->Find("DRT")->IsActive()) << "the player finds the way back";
  EXPECT_FALSE(other->object->Find("DRT")->IsActive()) << "it covers a sign";
}

TEST_F(LocatorsTest, TellHowFriendsDoInAContest) {
  auto& town = *DataManager::Instance().Town;
  DataManager::Instance().Avatars[9] = std::make_shared<AvatarData>(9);
  DataManager::Instance().Avatars[9]->Nickname = std::string("Gwendolyn");
  auto* locator = MakeLocator<FriendLocatorWidget>("Friend Locator Widget", MakeCharacter({}), 9);
  EXPECT_EQ(Seen(locator), "nick");
  // A long name is cut to five letters and a dot. The next name has five letters but seven bytes,
  // and it stays whole, so letters are counted and not bytes.
  EXPECT_EQ(TextOf(locator->object, "DRT/pos/abbr"), "Gwend.");
  locator->UpdateNickname("Émilé");
  EXPECT_EQ(TextOf(locator->object, "DRT/pos/abbr"), "Émilé");
  locator->IsGuiMode = true;
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Seen(locator), "gui");

  town.PondFishing = std::make_shared<PondFishingData>(nullptr);
  locator = MakeLocator<FriendLocatorWidget>("Friend Locator Widget", MakeCharacter({}), 9);
  town.PondFishing->SetContest(RecordOf<Kivra::PondFishingContest>(
      R"({"WillCloseAt": "2030-01-01T00:00:00", "PlayerList": [{"PlayerId": 9, "FishSizeList": [1000, 234]}]})"));
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Seen(locator), "game");
  // The two fish are added up, 1000 + 234, and shown in kilograms. The only player in the list is
  // the first, hence the crown.
  EXPECT_EQ(TextOf(locator->object, "DRT/game/score"), "1.234 kg");
  EXPECT_EQ(locator->object->Find("DRT/game/crown")->GetComponent<engine::Sprite>()->spriteName, "CrownNo1S");

  // The contest ends. JoinState does not change, because the player has only watched.
  town.PondFishing->Contest.Value()->WillCloseAt = engine::DateTime::MinValue();
  // The job is called by hand to announce the end, since no timer is awaited here.
  TimerJobs::PondFishingClosedAtCurrentTown();
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Seen(locator), "nick");
}

TEST_F(LocatorsTest, TellHowThePlayerDoesInTheLemurGame) {
  auto& town = *DataManager::Instance().Town;
  town.TownRefID = 2;
  town.LemurGame = std::make_shared<LemurGameData>();
  LemurGameData& game = *town.LemurGame;
  auto* locator = MakeLocator<AvatarLocatorWidget>("Avatar Locator Widget", MakeCharacter({}), 7);
  auto seen = [&](const char* path) { return locator->object->Find(path)->IsActive(); };
  game.IsJoined = true;
  game.State = LemurGameState::Playing;
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Seen(locator), "game");
  EXPECT_FALSE(seen("DRT/game/score"));
  EXPECT_FALSE(seen("DRT/game/joined"));  // the player is at home
  // The locator belongs to 7, so with another resident the player is now a guest and can be shown
  // as joined.
  DataManager::Instance().Resident->ID = 5;
  game.MyScore = 1500;
  game.MyRank = 4;
  engine::Scenes::Run(0.1);
  EXPECT_EQ(TextOf(locator->object, "DRT/game/score"), "1,500");
  EXPECT_TRUE(seen("DRT/game/joined"));
  // Rank 4 showed the plain mark. From rank 3 the crown takes its place, so the two are not seen
  // together.
  game.MyRank = 3;
  engine::Scenes::Run(0.1);
  EXPECT_TRUE(seen("DRT/game/crown"));
  EXPECT_FALSE(seen("DRT/game/joined"));
  game.State = LemurGameState::Finished;
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Seen(locator), "nick");
}

TEST_F(LocatorsTest, LookRightOnEveryScreen) {
  player.FameRefID = 1;
  CharacterBase* anna = MakeCharacter({-2, -1, 0});
  CharacterBase* friends[] = {MakeCharacter({1, -1, 0}), MakeCharacter({3, -1, 0}), MakeCharacter({30, -1, 0})};
  friends[2]->traitVisible->isVisible = false;
  auto* own = MakeLocator<AvatarLocatorWidget>("Avatar Locator Widget", anna, 7);
  std::vector<FriendLocatorWidget*> others;
  for (auto* character : friends) {
    // The friends share one ID, as the pictures need only different places and states: a name, the
    // mode for the GUI, and somebody far outside the screen.
    others.push_back(MakeLocator<FriendLocatorWidget>("Friend Locator Widget", character, 9));
    others.back()->UpdateNickname("Gwendolyn of the Lake");
  }
  others[1]->IsGuiMode = true;
  LookAt("locators", [] {});
  anna->traitVisible->isVisible = false;
  anna->object->SetPosition({-30, -20, 0});
  LookAt("locators-away", [] {});
  EXPECT_EQ(Seen(own), "face");
}

}  // namespace
