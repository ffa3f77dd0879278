/*
 * Plays a newcomer's first minutes against sandbox servers: signing in as a guest, the avatar
 * maker in "AvatarScene", the confirmation and the arrival in town. Each test forgets the player
 * first, then starts the servers, and starts the game last because it needs their entry address.
 * After that it touches buttons by name and runs the game until a condition holds. Two tests make
 * the servers refuse, hang up or fail at a chosen moment and check that the player still gets into
 * town.
 */
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/touch/Finger.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "sandbox/Sandbox.h"
#include "schema/design/Npc.h"
#include "schema/wire/AvatarRegistration.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/StartedGame.h"

#include <gmock/gmock.h>

using Newcomer = engine::EngineTest;

TEST_F(Newcomer, ArrivesInTownAsTheyHaveMadeThemselves) {
  StartedGame::ForgetPlayer();
  auto servers = Sandbox::Start({.Situation = "Newcomer"});
  StartedGame game(servers->EntryMetaUrl());
  auto touch = [&](std::initializer_list<const char*> buttons) {
    // ASSERT_TRUE needs a function that returns void, and on failure it leaves only this lambda:
    // the rest of the test still runs.
    for (const char* button : buttons) ASSERT_TRUE(game.Touch(button)) << button;
  };
  touch({"Guest", "Agree"});
  ASSERT_TRUE(game.RunUntil([] { return engine::Scenes::Active().Name() == "AvatarScene"; }));
  game.Rest("maker-first");
  PlayerCharacter& model = *AvatarManager::Instance().GetPlayerCharacter();
  EXPECT_EQ(model.Gender, Kivra::Blueprint::Gender::Female);
  EXPECT_TRUE(game.RunUntil([&] { return model.GetCurrentCharacterState() == E_CHARACTER_STATE::WELCOME; }, 16));

  // The angle is kept before the drag to measure against. The finger goes 90 to the right, from
  // 200 to 290, and that must lower the angle by more than 20.
  float angle = model.object->Angles().y;
  engine::Finger finger([] { StartedGame::Frame(); });
  finger.Press({200, 400});
  finger.Move({290, 400}, 0.3);
  finger.Release();
  EXPECT_TRUE(game.RunUntil([&] { return model.object->Angles().y < angle - 20; }, 2));

  // "Random" comes before the single choices so that these have the last word. "Color/4" must end
  // up as the hair color, and "Color/5", touched after "1/Top", as the skin color.
  touch({"Male", "Random", "100027/BG", "Color/4", "1/Top", "100031/BG", "Color/5", "2/Top", "100034/BG", "3/Top",
         "100035/BG"});
  game.Rest("maker-chosen");
  EXPECT_TRUE(model.equippedResources.Find(100034));
  touch({"Connect"});
  game.Rest("maker-connect");
  touch({"Account Widget/Close"});
  // The first answer is No, which must leave the player in the maker, where "Start" can be touched
  // again for the Yes.
  for (const char* answer : {"B2/No", "B2/Yes"}) {
    touch({"Start"});
    game.Rest("maker-question");
    touch({answer});
  }

  // Both conditions count: the town is active and no transition is left, so the checks below begin
  // only when the change of scenes is complete.
  ASSERT_TRUE(game.RunUntil([] { return GameManager::IsTownActive() && !SceneHelper::FindSceneTransition(); }));
  game.Rest("maker-arrived");
  const CharacterAppearenceData& look = *Me().Appearence;
  EXPECT_EQ(look.Gender, Kivra::Blueprint::Gender::Male);
  EXPECT_THAT(look.GetAvatarOutfit()->EquipRefList(), testing::ElementsAre(100027, 100031, 100034, 100035));
  EXPECT_EQ(look.HairColorRefID, 4);
  EXPECT_EQ(look.SkinColorRefID, 5);
  EXPECT_TRUE(AvatarManager::Instance().GetPlayerCharacter()->useGravity);
  EXPECT_THAT(servers->Complaints(), testing::IsEmpty());
}

TEST_F(Newcomer, GoesBackToTheirWalletWhenItHasATown) {
  StartedGame::ForgetPlayer();
  auto servers = Sandbox::Start({.Situation = "Newcomer"});
  StartedGame game(servers->EntryMetaUrl());
  auto isInMaker = [] { return engine::Scenes::Active().Name() == "AvatarScene"; };
  ASSERT_TRUE(game.Touch("Guest") && game.Touch("Agree"));
  ASSERT_TRUE(game.RunUntil(isInMaker));
  game.Rest("maker-back");
  ASSERT_TRUE(game.Touch("Back"));
  ASSERT_TRUE(game.Touch("Wallet"));
  ASSERT_TRUE(game.Touch("Connect/Back"));
  // "Agree" is not touched a second time: "Guest" alone must lead back to the maker.
  ASSERT_TRUE(game.Touch("Guest"));
  EXPECT_TRUE(game.RunUntil(isInMaker)) << "who has none goes on where they were";
}

TEST_F(Newcomer, MayConfirmAgainAfterARefusal) {
  StartedGame::ForgetPlayer();
  auto servers = Sandbox::Start({.Situation = "Newcomer"});
  StartedGame game(servers->EntryMetaUrl());
  // Only the first registration gets Result 6. The second goes through, hence two requests but a
  // single complaint at the end.
  servers->Misbehave("AvatarRegisterReq", {.Result = 6});
  for (const char* button : {"Guest", "Agree", "Start", "B2/Yes", "System Message Widget/Close", "Start", "B2/Yes"}) {
    ASSERT_TRUE(game.Touch(button)) << button;
    game.Rest("maker-refused");  // a question cannot be answered until it has opened
  }
  EXPECT_TRUE(game.RunUntil([] { return GameManager::IsTownActive() && !SceneHelper::FindSceneTransition(); }));
  EXPECT_EQ(servers->CountOf("AvatarRegisterReq"), 2);
  EXPECT_EQ(TakeComplaints().size(), 1u) << "the refusal";
}

TEST_F(Newcomer, ComesInAfterAllWhenTheServersFail) {
  StartedGame::ForgetPlayer();
  auto servers = Sandbox::Start({.Situation = "Newcomer"});
  StartedGame game(servers->EntryMetaUrl());
  auto touch = [&](std::initializer_list<const char*> buttons) {
    for (const char* button : buttons) {
      ASSERT_TRUE(game.Touch(button)) << button;
      game.Rest("maker-failed");
    }
  };
  touch({"Guest", "Agree"});
  ASSERT_TRUE(game.RunUntil([] { return engine::Scenes::Active().Name() == "AvatarScene"; }));
  // The connection breaks while the device sleeps, so the game is not told.
  servers->HangUp();
  GameManager::OnApplicationFocus(true);
  // The condition never holds, so this simply lets the game run for the whole limit of 5 after the
  // wake-up.
  game.RunUntil([] { return false; }, 5);
  // This attempt meets the broken connection. Yes to the message must bring the game back to the
  // maker, where the next attempt starts.
  touch({"Start", "B2/Yes", "System Message Widget/Yes"});

  ASSERT_TRUE(game.RunUntil([] { return engine::Scenes::Active().Name() == "AvatarScene"; }));
  servers->Misbehave("ESEntryPointReq", {.Status = 500});  // the avatar is made, but the way into the town fails
  touch({"Start", "B2/Yes", "System Message Widget/Yes"});
  EXPECT_TRUE(game.RunUntil([] { return GameManager::IsTownActive() && !SceneHelper::FindSceneTransition(); }));
  TakeComplaints();
}
