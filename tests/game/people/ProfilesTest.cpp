/*
 * Plays the profile screens, first the player's own, with its greeting, picture and name, and then
 * those of other players, with friendship, blocking and visits. Changes are made by touch, and the
 * tests then check the screen as well as the number of requests, since a change must be sent once
 * and not again. Pictures go to a separate service in two sizes, so uploads and deletions are
 * counted in pairs, with one more for each that was made to fail. The device is simulated, which
 * supplies the photo or the lack of one.
 */
#include "engine/platform/device/Native.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Image.h"
#include "engine/render/materials/Texture.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/start/GameFlow.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/SocialData.h"
#include "game/data/town/TownData.h"
#include "game/net/signin/AuthCtxVisitTown.h"
#include "game/services/ImageDownloader.h"
#include "game/services/ImageUploader.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/people/MySocialInfoWidget.h"
#include "game/ui/screens/people/SocialInfoWidget.h"
#include "game/ui/screens/shared/TranslatedText.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Friend.h"
#include "tests/game/people/PlayedPeople.h"

#include <gmock/gmock.h>

namespace {

class Profiles : public PlayedPeople {
 protected:
  // The simulated device is shared by all tests. Resetting it in the destructor works even when an
  // assertion has ended a test early.
  ~Profiles() override { engine::Native::Pretend({}); }

  void OpenMine() {
    Touch("Profile/ForeFrame");
    WaitFor("MySocialInfoWidget/Name");
    Pass(1);
  }
  void CloseMine() {
    Touch("MySocialInfoWidget/Close");
    WaitUntil([] { return !Find("MySocialInfoWidget"); });
    Pass(0.5);
  }
  // Uploads a red picture. `sent` is the number of uploads that the servers have then received.
  void PutUpPicture(int sent = 2) {
    // Four bytes for each pixel, all 255, make an opaque white picture. Lowering green and blue to
    // 20 leaves it red.
    engine::Image photo{200, 150, std::vector<std::uint8_t>(200 * 150 * 4, 255)};
    for (std::size_t i = 0; i < photo.Pixels.size(); i += 4) photo.Pixels[i + 1] = photo.Pixels[i + 2] = 20;
    engine::Native::Pretend({.Photo = photo.EncodePng()});
    Touch("User/Icon/Frame");
    Pass(0.5);
    Picture("menu");
    Touch("PictureMenu/Album");
    // One picture takes two uploads, a small and a large one, so 2 is right for the first in a
    // test. The count runs through the whole test and must match exactly: after one failed upload
    // the next picture ends at 3.
    WaitUntil([&] { return servers->CountOf("PUT picture") == sent; });
    Pass(1);
  }
  // Gives a plain pointer to a texture that the widget holds, so use it at once and do not keep
  // it.
  static const engine::Texture* Face(const std::string& screen) {
    return Find(screen + "/User")->At<engine::TextureWidget>("Icon")->texture.Value().get();
  }
  // Looks only at the middle pixel, with some room for changes by scaling or packing. The uploaded
  // green of 20 is about 0.08, well below 0.3, while white fails there. A missing or empty texture
  // counts as not red.
  static bool IsRed(const engine::Texture* face) {
    if (!face || face->Pixels().empty()) return false;
    engine::Color color = face->PixelAt(face->Width / 2, face->Height / 2);
    return color.r > 0.9f && color.g < 0.3f;
  }
};

TEST_F(Profiles, TheGreetingIsWrittenWhereOneIsSeenAndStays) {
  // The clothes that the player wears came with the avatar and are no equipment. The profile shows them all the same.
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"EquipInfo": {"equipList": []}}})");
  OpenMine();
  Picture("mine");
  // The patch leaves the equipment list empty, so the six filled slots must come from what the
  // avatar wears.
  EXPECT_EQ(std::ranges::count_if(Find("MySocialInfoWidget")->GetComponentsInChildren<EquipmentSlot>(),
                                  [](auto* slot) { return slot->equipmentData != nullptr; }),
            6);
  EXPECT_EQ(TextOf("MySocialInfoWidget/Name"), "Wren");
  EXPECT_EQ(TextOf("Counters/Package/Qty"), "3");
  Touch("MySocialInfoWidget/Greeting");
  // Emptied directly, so that the typed words do not follow the old greeting.
  Find("MySocialInfoWidget/Greeting")->GetComponent<engine::InputField>()->text = "";
  Type("Hens [FF0000]for sale");
  CloseMine();
  WaitForAnswer("AvatarGreetingChangeReq");
  OpenMine();
  // The colour code in brackets has been removed, so a player cannot change the look of the text
  // on other screens.
  EXPECT_EQ(Find("MySocialInfoWidget/Greeting")->GetComponent<engine::InputField>()->text, "Hens for sale");
  CloseMine();
  // The second opening changed nothing, and closing it must not send the same greeting again.
  EXPECT_EQ(servers->CountOf("AvatarGreetingChangeReq"), 1);
}

TEST_F(Profiles, WhoEndsTheGameOrGoesOnToTheGuildTakesNewWordsAndLooksAlong) {
  Arrive();
  OpenMine();
  Touch("MySocialInfoWidget/Greeting");
  Type("!");
  // Acts as if the game went into the background. The greeting must be sent at once, since the
  // player may never come back to close the profile.
  engine::Window::TellPaused(true);
  WaitForAnswer("AvatarGreetingChangeReq");
  Type("!");
  auto earlier = UIManager::Instance().myAvatarRT;
  for (int i = 0; i < 2; i++) {
    Touch("Guild/clanIcon");
    Pass(0.5);
  }
  WaitUntil([] { return Data().IsInAllianceTown(); });
  WaitForTown();
  // One request came from the pause and one from leaving for the guild. The second touch on the
  // emblem must not add another.
  EXPECT_EQ(servers->CountOf("AvatarGreetingChangeReq"), 2);
  EXPECT_NE(UIManager::Instance().myAvatarRT, earlier);
}

TEST_F(Profiles, APictureIsPutUpSeenByOthersAndTakenAwayAgain) {
  Arrive();
  OpenMine();
  // A computer has neither a camera nor an album, and the player is told so. On a phone there is no message, because
  // the player has only come back without a photo.
  for (auto system : {engine::Native::System::Android, engine::Native::System::Computer}) {
    engine::Native::Pretend({.Kind = system});
    for (const char* from : {"Camera", "Album"}) {
      Touch("User/Icon/Frame");
      Touch("PictureMenu/" + std::string(from));
      Pass(0.5);
      Picture("no-photo");
      EXPECT_EQ(IsWritten("No photo here"), system == engine::Native::System::Computer) << from;
      // The message has to be gone before the next round, or an old one could pass for a new one.
      Pass(4);
    }
  }
  // The first upload fails, and the other size is then not sent, so the count stops at 1.
  servers->Misbehave("PUT picture", {.Status = 500});
  PutUpPicture(1);
  EXPECT_TRUE(IsWritten("Please try again"));
  EXPECT_THAT(TakeComplaints(), testing::SizeIs(1));
  PutUpPicture(3);
  EXPECT_TRUE(IsRed(Face("MySocialInfoWidget")));
  Picture("with-picture");

  // Downloads the picture as another player's client does.
  std::int64_t me = Data().MyAvatarID;
  // Without this the picture could come from the local cache, and the test would not show that it
  // reached the service.
  GameManager::Tools->profileDownloader->DeleteCache(me);
  std::shared_ptr<engine::Texture> seen;
  auto see = [&] {
    // The old result is cleared and the answer is noted separately, because an answer may also
    // bring no texture. The callback refers to local variables, which is sound only because the
    // function waits for it before it returns.
    seen = nullptr;
    bool isAnswered = false;
    auto take = [&](const std::shared_ptr<engine::Texture>& texture) { seen = texture, isAnswered = true; };
    GameManager::Tools->DownloadProfileThumbnail(me, GOAction<std::shared_ptr<engine::Texture>>::New()->OnAlways(take));
    WaitUntil([&] { return isAnswered; });
  };
  see();
  ASSERT_TRUE(seen);
  EXPECT_TRUE(IsRed(seen.get()));

  Touch("User/Icon/Frame");
  Touch("PictureMenu/View");
  Pass(1);
  Picture("large");
  PressBack();
  Pass(1);

  // The picture stays on the profile until the service has deleted it.
  if (!Find("MySocialInfoWidget")) OpenMine();
  servers->Misbehave("DELETE picture", {.Status = 500});
  Touch("User/Icon/Frame");
  Touch("PictureMenu/Remove");
  Pass(1);
  EXPECT_TRUE(IsWritten("Please try again"));
  EXPECT_TRUE(IsRed(Face("MySocialInfoWidget")));
  Touch("User/Icon/Frame");
  Touch("PictureMenu/Remove");
  // One deletion was refused, and the new attempt deletes both sizes, which makes three.
  WaitUntil([&] { return servers->CountOf("DELETE picture") == 3; });
  Pass(1);
  Picture("removed");
  // Without a picture of her own, the profile shows the avatar's face and not the blank
  // placeholder.
  EXPECT_NE(Face("MySocialInfoWidget"), ResourceHelper::GetMiscTexture("BlankProfile").get()) << "her face is back";
  GameManager::Tools->profileDownloader->DeleteCache(me);
  see();
  // After the removal, other players still get a texture, but no longer the red one.
  ASSERT_TRUE(seen);
  EXPECT_FALSE(IsRed(seen.get()));
}

// The upload of the large picture may have failed although the small one was accepted.
TEST_F(Profiles, APictureWithoutALargeOneIsTakenAwayAllTheSame) {
  Arrive();
  OpenMine();
  PutUpPicture();
  // Takes away only the large picture, past the screen, to bring about the state in which it is
  // missing.
  GameManager::Tools->profileHQUploader->Delete(Data().MyAvatarID, {}, "postfix=h");
  WaitUntil([&] { return servers->CountOf("DELETE picture") == 1; });
  // The next deletion finds nothing. Unlike the status 500 in the test above, this must count as
  // done, so that the other size is deleted too: one by hand and two from the menu make three.
  servers->Misbehave("DELETE picture", {.Status = 404});
  Touch("User/Icon/Frame");
  Touch("PictureMenu/Remove");
  WaitUntil([&] { return servers->CountOf("DELETE picture") == 3; });
  Pass(1);
  EXPECT_FALSE(IsRed(Face("MySocialInfoWidget")));
}

TEST_F(Profiles, ANameIsFreeTwiceAndThenCostsCrystals) {
  // One of the two free changes has been used, so one is left. The 60 crystals pay for one further
  // change at 50, but not for two.
  Arrive(
      R"({"Operators": {"Visitors": 0}, "Player": {"NicknameChangeCount": 1, "AvatarMoney": {"Crystal": 60, "FreeCrystal": 60}}})");
  OpenMine();
  auto rename = [&](const std::string& name) {
    Touch("BaseInfo/Edit");
    Pass(0.5);
    Touch("EditName/Input");
    Type(name);
    Pass(0.3);
    Touch("EditName/Confirm");
    Pass(1);
  };
  // The space is not allowed, so the name is refused and the free change is not used up.
  rename("Jenny Wren");
  Picture("name");
  EXPECT_TRUE(IsWritten("Letters and digits"));
  EXPECT_EQ(TextOf("EditName/Price"), "Free");
  Tap(engine::Vector2(40, 400));
  Pass(0.5);
  // While the answer is on its way, the profile is closed and opened again with its edit window.
  // Both must take over the new name and the new price when it comes.
  servers->Misbehave("AvatarNicknameChangeReq", {.Delay = 5});
  rename("Jenny");
  Agree();
  UIManager::Instance().ChangeToBasicState();
  Pass(1);
  UIManager::Instance().ShowAvatarInfo(Me().ID);
  Pass(1);
  Touch("BaseInfo/Edit");
  Pass(5);
  EXPECT_EQ(TextOf("MySocialInfoWidget/Name"), "Jenny");
  EXPECT_EQ(TextOf("EditName/Current"), "Jenny");
  EXPECT_EQ(TextOf("EditName/Price"), "50");
  EXPECT_FALSE(Find("EditName/Confirm")->GetComponent<TButtonEnabler>()->enableButton);
  Tap(engine::Vector2(40, 400));
  Pass(0.5);
  rename("Robin");
  Agree();
  WaitForAnswer("AvatarNicknameChangeReq", 2);
  EXPECT_EQ(Me().Money->Crystal(), 10);
  Pass(1);
  // Only 10 crystals are left, so no third request may go out. Neither the profile nor the shop is
  // then on the screen.
  rename("Sparrow");
  EXPECT_EQ(servers->CountOf("AvatarNicknameChangeReq"), 2);
  EXPECT_FALSE(Find("MySocialInfoWidget") || Find("NewAllShop Widget"));
}

TEST_F(Profiles, AnotherPlayerBecomesAFriendAndIsBlocked) {
  Arrive();
  UIManager::Instance().ShowAvatarInfo(kTansy);
  WaitForAnswer("AvatarPreviewReq");
  Pass(1);
  Picture("tansy");
  EXPECT_EQ(TextOf("SocialInfo Widget/Name"), "Tansy");
  EXPECT_TRUE(Find("Icons/Frd_02You"));
  // After a refusal the button looks as before.
  servers->Misbehave("FriendAddReq", {.Result = static_cast<int>(Kivra::FriendResult::FriendAddLimitTime)});
  // The first request is refused and the second accepted. The loop can touch the button again only
  // if the refusal has brought it back.
  for (int times = 1; times <= 2; times++) {
    Touch("AddFriend/BG");
    Agree();
    WaitForAnswer("FriendAddReq", times);
    Pass(1);
  }
  EXPECT_TRUE(Find("Icons/Frd_04We"));
  EXPECT_TRUE(Find("Relation/DelFriend"));

  Touch("Relation/DelFriend");
  Agree();
  WaitForAnswer("FriendRemoveReq");
  Pass(0.5);
  EXPECT_TRUE(Find("Icons/Frd_02You"));
  Touch("SocialInfo Widget/Banned");
  WaitForAnswer("BlockAvatarAddReq");
  Pass(0.5);
  Picture("blocked");
  EXPECT_TRUE(IsWritten("Tansy is blocked."));
  EXPECT_EQ(TextOf("SocialInfo Widget/Banned"), "Unblock");

  // Blocking a friend also ends the friendship, so the player is asked first. Until the answer, the button that ends
  // the friendship does nothing.
  Touch("SocialInfo Widget/Banned");
  WaitForAnswer("BlockAvatarRemoveReq");
  Pass(0.5);
  Touch("AddFriend/BG");
  Agree();
  WaitForAnswer("FriendAddReq", 3);
  Pass(0.5);
  // The delay leaves time to touch the other button while the blocking is under way.
  servers->Misbehave("BlockAvatarAddReq", {.Delay = 2});
  Touch("SocialInfo Widget/Banned");
  Pass(0.5);
  // Still the one request from the first blocking: nothing is sent until the player has agreed.
  EXPECT_EQ(servers->CountOf("BlockAvatarAddReq"), 1);
  Agree();
  Touch("Relation/DelFriend");
  // A touch that worked would open a question with a Yes button, so its absence shows that the
  // touch did nothing.
  EXPECT_FALSE(Find("Message Widget/Yes"));
  WaitUntil([] { return !Find("Relation/DelFriend"); });

  // The profile's button leads into that player's town.
  Touch("SocialInfo Widget/TownButton");
  WaitUntil([] { return Data().Town && Data().Town->ID == kTansy && IsFree(); }, 60);
}

TEST_F(Profiles, WhatATownDoesNotTellOfItsOwnerIsAskedForAtHome) {
  Arrive();
  auto look = [this] {
    UIManager::Instance().ShowAvatarInfo(Sandbox::kNeighbour);
    WaitFor("SocialInfo Widget");
    Pass(1);
  };
  // Two visits, because what was learned of the owner on the first must still be known on the
  // second.
  for (int visit = 0; visit < 2; visit++) {
    GameFlow::VisitAnotherTown(std::make_shared<AuthCtxVisitTown>(Sandbox::kNeighbour, 1, false, 0));
    WaitUntil([] { return !Data().IsInMyTown() && IsFree(); }, 60);
    look();
    Touch("SocialInfo Widget/Close");
    SceneHelper::LeaveTown(Data().MyAvatarID, false);
    WaitUntil([] { return Data().IsInMyTown() && IsFree(); }, 60);
  }
  look();
  // The profile was opened three times, twice in the neighbour's town and once at home, and all of
  // them together needed a single request.
  EXPECT_EQ(servers->CountOf("AvatarPreviewReq"), 1) << "for the guild";
}

TEST_F(Profiles, LongNamesAndGreetingsFit) {
  Arrive(R"({"Operators": {"Visitors": 0},
             "Neighbour": {"Nickname": "WilhelminaWM", "Greeting": "Whoever waters my mushrooms may wander in"},
             "Player": {"Nickname": "WilhelminaWM", "Greeting": "Whoever waters my mushrooms may wander in"},
             "Association": {"AssociationName": "The Wandering Mushroomers"}})");
  UIManager::Instance().ShowAvatarInfo(Sandbox::kNeighbour);
  WaitForAnswer("AvatarPreviewReq");
  Pass(1);
  Picture("long");
  EXPECT_EQ(TextOf("SocialInfo Widget/GreetingInput"), "Whoever waters my mushrooms may wander in");
  auto* greeting = Find("SocialInfo Widget/GreetingInput")->GetComponent<TranslatedText>();
  Touch("GreetingInput/Translate");
  Pass(0.5);
  // A text without a translation also counts as translated, and the player is told that there is
  // none.
  EXPECT_TRUE(greeting->IsTranslated());
  EXPECT_TRUE(IsWritten("There is no translation"));
  // A new text must clear the mark, since the earlier translation does not belong to it.
  greeting->Set("Another one");
  EXPECT_FALSE(greeting->IsTranslated());
  Touch("SocialInfo Widget/Close");
  WaitUntil([] { return !Find("SocialInfo Widget"); });
  Pass(0.5);
  OpenMine();
  Picture("long-mine");
  EXPECT_EQ(TextOf("MySocialInfoWidget/Name"), "WilhelminaWM");
}

TEST_F(Profiles, SomebodyWhoCannotBeLookedUpLeavesNobodyWaiting) {
  Arrive();
  servers->Misbehave("AvatarPreviewReq", {.Result = 1});
  UIManager::Instance().ShowAvatarInfo(kTansy);
  WaitForAnswer("AvatarPreviewReq");
  Pass(1);
  Picture("nobody");
  EXPECT_TRUE(IsWritten("Nobody here knows"));
  // The sign for waiting must go away after a refusal too, or the screen would seem to load for
  // ever.
  EXPECT_FALSE(Find("SocialInfo Widget/WaitPanel/Sprite"));
  EXPECT_FALSE(Find("Icons/Frd_04We")) << "a stranger looks like a friend";
  Touch("SocialInfo Widget/Close");
}

}  // namespace
