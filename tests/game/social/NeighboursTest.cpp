/*
 * Plays what neighbours, visitors and guild members do to each other, with the player on the real
 * screens and the others speaking through the servers. Marlow and AskAsNeighbour send requests in
 * the neighbour's name, while Hear delivers notices, such as those of Tansy's whereabouts,
 * straight to the player's client. A test lands first, lets both sides act, and then compares the
 * player's data, the scene and the requests that were counted. Arrive and WaitForAnswer take
 * running numbers: the landing is the first arrival, so the next trip is Arrive(2). Several tests
 * sign in again, which shows that the servers have kept the result too.
 */
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/chat/AssociationChatData.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/FriendGiftRequests.h"
#include "game/net/requests/FriendshipRequests.h"
#include "game/net/requests/MailRequests.h"
#include "game/net/requests/MailboxRequests.h"
#include "game/net/requests/PackageRequests.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/services/quests/QuestManager.h"
#include "game/world/play/TraitPropActionPoint.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/Common.h"
#include "schema/wire/DailyMission.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Login.h"
#include "schema/wire/Mail.h"
#include "schema/wire/Peer.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/WareHouse.h"
#include "tests/game/social/AmongPeople.h"

#include <fmt/format.h>

namespace {

class Neighbours : public AmongPeople {
 protected:
  static constexpr std::int32_t kCarrot = 50001, kEgg = 52001, kPlank = 55001;

  static std::int64_t Coins() { return Me().Money->Coin(); }
  static AssoicationData& Guild() { return *Data().AssoicationData; }
  static std::shared_ptr<Kivra::GrPos> Cell() { return sandbox::MakeRecord<Kivra::GrPos>({{"X", 2}, {"Y", -3}}); }

  // What Tansy's own client would tell about her.
  inline static const std::string kWhoSheIs =
      R"("PeerInfo": {"Nickname": "Tansy", "Gender": "Female", "LevelPoint": 12, "Outfit": {}})";
  // The last argument is pasted in as further JSON fields, so it must hold at least one field and
  // no outer braces. The doubled braces in the pattern are fmt's way to write single ones; braces
  // inside the argument stay as they are.
  void HearOfTansy(engine::Vector2 place, const std::string& more) {
    Hear("PositionSpawnRoute", fmt::format(R"({{"ActorId": {}, "TownRef": 1, "CurPos": {{"X": {}, "Y": {}}}, {}}})",
                                           kTansy, place.x, place.y, more));
  }
};

TEST_F(Neighbours, MailIsReadAndPostGoesBothWays) {
  using namespace NetworkHelper;
  Land();
  SendMailRead(1, {});
  SendMailReadAll({2});
  SendSocialMailRead(1, {});
  SendFriendGiftCollect(1, Sandbox::kNeighbour);
  SendPackageCollect(1, Sandbox::kNeighbour, 0);
  SendPackageRemove(1);
  SendLetterRemove(1);
  // Only the last of the seven requests is waited for, yet the sums below need the gains of the
  // earlier ones as well. Keep this one last.
  WaitForAnswer("LetterRemoveReq");
  EXPECT_EQ(Coins(), 2480 + 200 + 20 + 50);
  EXPECT_EQ(Me().GetStuffCount(kEgg), 5 + 2);
  EXPECT_EQ(Me().GetStuffCount(kPlank), 5 + 2);
  EXPECT_TRUE(Data().Letters.empty() && Data().Packages.empty());

  Marlow("LetterAddReq", R"({"Text": "Thank you", "TownRef": 1, "Pos": {"X": 2, "Y": -3}})");
  // No letter was left a moment ago, so the one found here can only be Marlow's, although the
  // removed letter had the number 1 too.
  EXPECT_TRUE(Find(InstanceID{IdentifierType::Letter, 1}));

  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  Arrive(2);
  SendLetterAdd("Sorry about the hens", Cell());
  SendPackageAdd("For the trouble", kEgg, 3, Cell());
  WaitForAnswer("PackageAddReq");
  EXPECT_EQ(Me().LetterPaper->LetterPaperCount(), 4);
  // Seven eggs were there after the post had been collected, and three went into the package.
  EXPECT_EQ(Me().GetStuffCount(kEgg), 4);
  EXPECT_TRUE(Find(InstanceID{IdentifierType::Letter, 1}) && Find(InstanceID{IdentifierType::Package, 1}));
  Marlow("PackageItemCollectReq", R"({"PackageNo": 1})", Sandbox::kNeighbour);
  // A package can be collected once. Marlow has just taken number 1, so asking for it again gives
  // BadItemState.
  EXPECT_EQ(servers->AskAsNeighbour("PackageItemCollectReq", R"({"PackageNo": 1})"), "BadItemState");
}

// Pretends that the operators have written the warning since the player signed in.
TEST_F(Neighbours, AWarningCanBeAnsweredOnTheWay) {
  // The flag is static and outlives the test's own objects. It is raised for the landing, where
  // nobody answers a warning, and must be lowered before the trip, where the warning is awaited.
  AssoicationData::FirstUseAssData = true;
  Land(R"({"Player": {"BlackListItems": [{"BlackType": "Warn", "WarnType": "Be kind to the geese"}]}})");
  AssoicationData::FirstUseAssData = false;
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  WaitFor("System Message Widget");
  Pass(1);
  Touch("System Message Widget/Yes");
  Arrive(2);
}

TEST_F(Neighbours, AQuestAndAMissionAdvanceAndMailFliesIn) {
  Land(R"({"Player": {"MainQuest": {"MainQuestRef": 20000, "Value1": 0}}})");
  NetworkHelper::SendFarmCropCollect(std::make_shared<AssetBasketData>(), {1}, {}, {}, {});
  NetworkHelper::SendMailReadAll({1, 2});
  WaitForAnswer("MailReadAllReq");
  // The yield is worked out from the 14 carrots the player starts with, not written down. If the
  // field and the mails gave 3, the quest would go from 0 to 3 and the weekly mission from 64 to
  // 67.
  int carrots = static_cast<int>(Me().GetStuffCount(kCarrot)) - 14;
  EXPECT_EQ(QuestManager::Instance().MainQuestData->value1, carrots);
  EXPECT_EQ((*Me().MissionData->Missions.Find("WeekMission"))->LineList().at(0)->LineValue(), 64 + carrots);
  EXPECT_TRUE(carrots > 0 && Me().MailBox->Items.empty());

  // Most of the wait is skipped, and WaitFor then catches the flying mail as soon as it shows. The
  // box was empty before, so the one mail in it must be the new one.
  Skip(58);
  WaitFor("Magnet MailBox");
  Pass(0.3);
  Picture("mail-flies");
  ASSERT_EQ(Me().MailBox->Items.size(), 1u);
  EXPECT_EQ(Me().MailBox->Items[0]->Title(), "From the ferryman");
  WaitUntil([] { return !Find("Magnet MailBox"); });
}

TEST_F(Neighbours, APeerComesWavesTakesOffAHatAndLeavesWithALineEachWay) {
  constexpr std::int32_t kHat = 111001;
  Land(R"({"Operators": {"Visitors": 1},
           "Visitor": {"1": {"Fields": {"PeerInfo": {"Outfit": {"HeadAccRef": 111001, "EquipRefList": {"+": [111001]}}}}}}})");
  auto& avatars = AvatarManager::Instance();
  WaitUntil([&] { return avatars.HasActiveFriends(); });
  auto tansy = avatars.OnlineFriends[0];
  EXPECT_TRUE(tansy->Appearence->IsEquipped(kHat));
  WaitUntil([&] { return tansy->Character->GetEmotionState() != E_EMOTION_STATE::DEFAULT; });
  // The wave alone would not show that she has walked into the town, so her distance from the
  // place of her arrival is checked as well.
  EXPECT_GT(engine::Distance(tansy->Character->currentPosition, {-9, 0}), 5) << "from where she came";
  // A HeadAccRef of 0 takes off the hat 111001 that she came with. The line break inside the raw
  // string is mere white space to JSON.
  Hear("OutfitChangeNoti", fmt::format(R"({{"AvatarId": {}, "OutfitChangeList": [{{"OutfitChangeBasic":
      {{"BodyRef": 110004, "HeadAccRef": 0}}}}]}})",
                                       kTansy));
  EXPECT_FALSE(tansy->Appearence->IsEquipped(kHat));
  Skip(120);
  WaitUntil([&] { return !avatars.HasOnlineFriends(); });

  Touch("RSafe/Chat");
  Touch("Tabs/3/BG");
  Pass(0.5);
  EXPECT_TRUE(IsWritten("has come to visit.") && IsWritten("has gone home."));
  Picture("chat-comings-and-goings");
}

TEST_F(Neighbours, WhoArrivesWhereSomebodyStandsStepsBeside) {
  Land();
  CharacterBase& player = *AvatarManager::Instance().GetPlayerCharacter();
  // This has to be a copy, as currentPosition changes when the player steps aside.
  engine::Vector2 landing = player.currentPosition;
  Hear("TownRoomJoinNoti", fmt::format(R"({{"AvatarId": {}}})", kTansy));
  // Tansy was in the town before the player, and her client answers with her position.
  HearOfTansy(landing, kWhoSheIs);
  Pass(2);
  // The player must make room but stay close by: more than 1 and less than 4 from where they
  // landed.
  EXPECT_GT(engine::Distance(player.currentPosition, landing), 1);
  EXPECT_LT(engine::Distance(player.currentPosition, landing), 4);
}

TEST_F(Neighbours, WhoIsFollowedIntoAHouseMakesRoomAtTheDoor) {
  Land();
  Hear("TownRoomJoinNoti", fmt::format(R"({{"AvatarId": {}}})", kTansy));
  HearOfTansy({2, -20}, kWhoSheIs + R"(, "Broadcast": true)");
  SceneHelper::VisitHouse(nullptr);
  WaitUntil([] { return !Data().IsOutdoor(); });
  Pass(2);
  const CharacterBase& player = *AvatarManager::Instance().GetPlayerCharacter();
  const InstanceID& room = Data().GetWorldScene().InteriorID;
  // Taken only once the player is inside and stands still, because this is the spot where Tansy
  // will appear.
  engine::Vector2 door = player.currentPosition;
  // Tansy was introduced outdoors, so this notice leaves out who she is. The type and number of
  // the player's own room put her in the same house; with another room she would not stand at this
  // door.
  HearOfTansy(door, fmt::format(R"("Broadcast": true, "InteriorType": {}, "HouseId": {})",
                                static_cast<int>(room.Type()), room.No()));
  Pass(2);
  EXPECT_GT(engine::Distance(player.currentPosition, door), 1);
}

// If the player told their position on the ferry, the others would make room at the wrong place.
TEST_F(Neighbours, WhoIsStillOnTheFerryTellsOfThemselvesOnceAshore) {
  // The chat is emptied so that the count of 1 below can only come from Tansy, who is announced
  // once although her position is heard twice.
  Data().SystemChat.clear();
  Enter();
  // Enter, unlike Land, leaves the player on the ferry, and everything up to the count of zero
  // below must happen during the ride.
  ASSERT_TRUE(AvatarManager::Instance().GetPlayerCharacter()->onRiding);
  Hear("TownRoomJoinNoti", fmt::format(R"({{"AvatarId": {}}})", kTansy));
  HearOfTansy({0, -32}, kWhoSheIs + R"(, "Broadcast": true)");
  // Tansy's client answers another visitor who has arrived.
  HearOfTansy({0, -32}, kWhoSheIs + R"(, "Broadcast": true)");
  EXPECT_EQ(Data().SystemChat.size(), 1u) << "she has come once";
  EXPECT_EQ(servers->CountOf("PositionSpawnRoute"), 0);
  WaitForAnswer("PositionSpawnRoute");
  // The first word from the shore has to say who the player is, not just where, since none was
  // sent before.
  EXPECT_TRUE(servers->Last<Kivra::PositionSpawnRoute>()->PeerInfo());
}

TEST_F(Neighbours, WhoComesOutOfAHouseFindsTheOthersWhereTheyHaveGone) {
  Land();
  CharacterBase& player = *AvatarManager::Instance().GetPlayerCharacter();
  Hear("TownRoomJoinNoti", fmt::format(R"({{"AvatarId": {}}})", kTansy));
  HearOfTansy({2, -20}, kWhoSheIs + R"(, "Broadcast": true)");
  SceneHelper::VisitHouse(nullptr);
  WaitUntil([] { return !Data().IsOutdoor(); });
  Pass(2);
  // Tansy goes from (2, -20) to (6, -24) while the player is indoors. After leaving the house the
  // player must see her at the second place, not where she was last seen.
  Hear("PositionMoveRoute", fmt::format(R"({{"ActorId": {}, "SyncId": 2, "TarPos": {{"X": 6, "Y": -24}}}})", kTansy));
  SceneHelper::LeaveHouse(nullptr);
  WaitUntil([] { return Data().IsOutdoor(); });
  Pass(2);
  auto& tansy = *AvatarManager::Instance().Avatars.Find(kTansy);
  EXPECT_LT(engine::Distance(tansy->Character->currentPosition, {6, -24}), 0.1f);

  // While Tansy is in a house, the player's moves are not sent to her.
  HearOfTansy({0, 1}, R"("Broadcast": true, "InteriorType": 13, "HouseId": 2)");
  player.MoveTo({4, 0, 0});
  Pass(5);
  // The count is read after the walk, so it holds whatever was sent before and the check below
  // sees only what Tansy's return causes.
  int told = servers->CountOf("PositionSpawnRoute");
  HearOfTansy({0, -3}, R"("Broadcast": true)");
  HearOfTansy({0, -3}, R"("Broadcast": true)");
  // Her first notice from outdoors is answered and the second, which changes nothing, is not. An
  // answer to each would give told + 2.
  EXPECT_EQ(servers->CountOf("PositionSpawnRoute"), told + 1);
  // The answer carries the place the player has walked to in the meantime, so she does not see
  // them where they stood when she went in.
  EXPECT_NEAR(servers->Last<Kivra::PositionSpawnRoute>()->CurPos()->X(), 4, 0.1);
}

TEST_F(Neighbours, WhoComesOutOfAHouseIsToldAgainThatThePlayerSits) {
  Land();
  // Two visitors are outdoors, but only Tansy goes into a house below, so the single further
  // notice is owed to her return.
  for (std::int64_t visitor : {kTansy + 1, kTansy}) {
    std::string there = R"({{"ActorId": {}, "TownRef": 1, "CurPos": {{"X": 2, "Y": -20}}, "Broadcast": true, {}}})";
    // The pattern is a string made at run time, which fmt accepts only through fmt::runtime.
    Hear("PositionSpawnRoute", fmt::format(fmt::runtime(there), visitor, kWhoSheIs));
  }
  engine::SceneObject* bench = Find(InstanceID{IdentifierType::Facility, 2});
  CharacterHelper::SetPropAttached(Player(), *bench->GetComponentInChildren<TraitPropActionPoint>(), nullptr);
  HearOfTansy({0, 1}, R"("Broadcast": true, "InteriorType": 13, "HouseId": 2)");
  int told = servers->CountOf("PositionSpawnRoute");
  // The two notices differ in their angle, so the second is real news and must still not bring
  // another answer.
  for (int times : {1, 2}) HearOfTansy({0, -3}, fmt::format(R"("Broadcast": true, "CurAngle": {})", times));
  EXPECT_EQ(servers->CountOf("PositionSpawnRoute"), told + 1);
  // The position alone would show her a standing player, so the action of sitting has to come with
  // it.
  EXPECT_TRUE(servers->Last<Kivra::PositionSpawnRoute>()->Action()->FacilitySit());
}

TEST_F(Neighbours, WhoHasLookedAtAnotherLandFindsTheOthersAndTheirPetsAgain) {
  situation = "Village";
  // With no visitors and no guests, Tansy and her pet are there only because of the notice that
  // follows.
  Land(R"({"Operators": {"Visitors": 0, "Guests": []}})");
  HearOfTansy({6, -24}, R"("PeerInfo": {"Nickname": "Tansy", "Gender": "Female", "Outfit": {}, "PetRef": 101})");
  // The player goes to land 2 and back to 1. Each round waits for both the new land and the basic
  // state of the screens, so the second switch does not start during the first.
  for (int page : {2, 1}) {
    SceneHelper::SwitchTown(page, nullptr);
    WaitUntil([=] { return Town().TownRefID == page && UIManager::Instance().IsBasicState(); });
  }
  auto& tansy = *AvatarManager::Instance().Avatars.Find(kTansy);
  // Her entry can be there without a character in the scene, so this is asserted before the
  // position is read.
  ASSERT_TRUE(tansy->Character);
  EXPECT_LT(engine::Distance(tansy->Character->currentPosition, {6, -24}), 0.1f);
  EXPECT_TRUE(Find(InstanceID{IdentifierType::MyPet, kTansy}));
}

TEST_F(Neighbours, AFriendIsAddedAndAnotherBlocked) {
  Land();
  NetworkHelper::SendFriendAdd(kTansy, {}, {});
  WaitForAnswer("FriendAddReq");
  EXPECT_TRUE(Data().Friend->FindFriend(kTansy) && Data().Friend->FindFriend(Sandbox::kNeighbour));

  // The same record names the player in both of Marlow's requests, first to end the friendship and
  // then to ask for it anew.
  std::string wren = fmt::format(R"({{"AvatarId": {}}})", Data().MyAvatarID);
  Marlow("FriendRemoveReq", wren);
  Marlow("FriendAddReq", wren);
  EXPECT_TRUE(Find("Floating Follower"));
  NetworkHelper::SendBlockAvatarAdd(Sandbox::kNeighbour, {});
  WaitForAnswer("BlockAvatarAddReq");
  SignInAgain();
  // An empty friend list would pass the check that Marlow is gone, so the list must first have
  // arrived with Tansy in it.
  WaitUntil([] { return Data().Friend->FindFriend(kTansy) != nullptr; });
  EXPECT_FALSE(Data().Friend->FindFriend(Sandbox::kNeighbour));
  EXPECT_EQ(Me().GameFriendCount, 1);
}

TEST_F(Neighbours, ThePeerBuysAtTheStallAndTheCoinsAreCollected) {
  using namespace NetworkHelper;
  Land();
  auto& wares = Town().RoadShop->RoadShopItemList();
  // The price comes before the count here: four carrots for 30 coins altogether. Collecting the
  // income below takes the two the other way round, 4 and then 30.
  SendRoadShopItemSell(3, kCarrot, 30, 4, Kivra::RoadShopItemAdvertState::None);
  SendRoadShopItemSell(4, kCarrot, 9, 1, Kivra::RoadShopItemAdvertState::Advert);
  WaitForAnswer("RoadShopItemSellReq", 2);
  EXPECT_EQ(Me().GetStuffCount(kCarrot), 14 - 5);
  Marlow("RoadShopItemBuyReq", R"({"SlotNo": 3})");
  // Marlow has bought slot 3 already, so a second buyer is told that it is sold out.
  EXPECT_EQ(servers->AskAsNeighbour("RoadShopItemBuyReq", R"({"SlotNo": 3})", Data().MyAvatarID), "AlreadySoldOut");
  Skip(60);
  ASSERT_EQ(wares.size(), 4u);
  // Slots count from 1 and the list from 0, so this joins the buyers of slots 3 and 4: Marlow, and
  // Tansy, who took the advertised carrot during the skipped minute.
  EXPECT_EQ(wares[2]->Nickname() + wares[3]->Nickname(), "MarlowTansy");
  SendRoadShopItemIncomeCollect(3, kCarrot, 4, 30, Sandbox::kNeighbour, {});
  WaitForAnswer("RoadShopItemIncomeCollectReq");
  EXPECT_EQ(Coins(), 2480 + 30);

  // Slot 3 is free again after its income was collected. Now two carrots are offered to Marlow for
  // three eggs, which gives the 5 + 3 at the end.
  SendRoadShopItemSellTrade(3, kCarrot, 2, Sandbox::kNeighbour, kEgg, 3, 104, "Marlow");
  WaitForAnswer("RoadShopItemTradeSellReq");
  Marlow("RoadShopItemTradeBuyReq", R"({"SlotNo": 3})");
  SendRoadShopItemTradeCollect(3, Sandbox::kNeighbour, {});
  WaitForAnswer("RoadShopItemTradeCollectReq");
  Pass(3);
  ExpectSameAfterSignIn();
  EXPECT_EQ(Me().GetStuffCount(kEgg), 5 + 3);
  // The list had four entries, and the collected trade has emptied slot 3. Slot 4 is sold but its
  // income was never collected, so it still counts.
  EXPECT_EQ(Town().RoadShop->RoadShopItemList().size(), 3u);
}

// On the way into the town the player has to read a warning. Meanwhile Marlow buys something there, a guild accepts the
// player, and a letter comes.
TEST_F(Neighbours, WhatTheyDoWhileTheGameStartsIsKnownInTheTown) {
  AssoicationData::FirstUseAssData = true;
  Land(R"({"Player": {"AvatarLevel": {"Level": 14, "RewardLevel": 14},
                      "BlackListItems": [{"BlackType": "Warn", "WarnType": "Be kind to the geese"}]}})");
  // Kept while the player is signed in, because Marlow needs to name the town's owner while the
  // start is held up.
  std::int64_t home = Data().MyAvatarID;
  NetworkHelper::AssociationApplyReq(8, home);
  WaitForAnswer("AssociationApplyReq");
  SceneHelper::BackToFrontendMenu();
  // The open warning holds up the start. The purchase, the guild's consent and the letter must all
  // come before it is answered, or the test would only show what happens in a town that is already
  // running.
  WaitFor("Message Widget");
  Pass(1);
  Marlow("RoadShopItemBuyReq", R"({"SlotNo": 1})", home);
  Skip(30);
  Hear("MailChangeNoti", R"({"MailChangeList": [{"MailChangeAdd": {"NewMail": {"MailNo": 77}}}]})");
  Touch("Message Widget/Yes");
  Arrive(2);
  EXPECT_EQ(Town().RoadShop->RoadShopItemList().at(0)->Nickname(), "Marlow");
  EXPECT_EQ(Guild().AssociationId(), 8);
  EXPECT_EQ(Me().MailBox->Items.back()->MailNo(), 77);
}

// A guild accepts the player while they read why they cannot visit Marlow.
TEST_F(Neighbours, AGuildIsJoinedOnTheWayBackFromAFailedVisit) {
  Land(R"({"Player": {"AvatarLevel": {"Level": 14, "RewardLevel": 14}}})");
  NetworkHelper::AssociationApplyReq(8, Data().MyAvatarID);
  WaitForAnswer("AssociationApplyReq");
  // The flag lives inside the lambda, which is why it is mutable. It lets the first visit fail
  // with BadTownId and leaves every other answer as it is, so that the way home is not refused as
  // well.
  servers->Misbehave([isRefused = false](const engine::thrift::RecordType& answer) mutable -> sandbox::Mischief {
    if (isRefused || answer.ShortName() != "AvatarTownLoginVisitAck") return {};
    isRefused = true;
    return {.Result = static_cast<int>(Kivra::AvatarTownLoginVisitResult::BadTownId)};
  });
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  WaitFor("System Message Widget");
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("TS_BadTownId")));
  // The guild takes a while to decide, and these 30 seconds let it do so while the message is
  // still open.
  Skip(30);
  Touch("System Message Widget/Yes");
  Arrive(2);
  EXPECT_TRUE(Data().IsInMyTown());
  EXPECT_EQ(Guild().AssociationId(), 8);
}

TEST_F(Neighbours, TheFounderOfAGuildIsThrownOutOfItsTownAndJoinsAnother) {
  using namespace NetworkHelper;
  Land(R"({"Player": {"AvatarLevel": {"Level": 14, "RewardLevel": 14}, "AvatarMoney": {"Coin": 6000}}})");
  Touch("RSafe/Chat");
  WaitFor("Tabs/2/Lock_None");
  CreateAssoication("The Geese", "HONK", "", "Coin", 5000);
  WaitForAnswer("AssociationCreateReq");
  // The number is kept because Guild() no longer gives it once the player has been thrown out, and
  // it must not be 0, which would mean that no guild was founded.
  const std::int32_t geese = Guild().AssociationId();
  ASSERT_NE(geese, 0);
  EXPECT_EQ(Coins(), 1000);

  AssociationStorageItemAdd(geese, Kivra::WarehouseType::Silo, kCarrot, 10);
  WaitForAnswer("AssociationStorageItemAddReq");
  EXPECT_EQ(Me().GetStuffCount(kCarrot), 4);
  Marlow("AssociationApplyReq", fmt::format(R"({{"AssociationId": {}}})", geese));
  SendAssociationApplyRecordReq(geese, 1, 20);
  WaitFor("Tabs/2/New");
  SendAssociationApplyAuditReq(geese, Sandbox::kNeighbour, Kivra::AuditStatus::Pass, Kivra::AssociationGrade::R1);
  // Marlow must be a member before he can be given a grade, so the audit comes first. As chairman
  // he then throws out the founder.
  SendAssociationMemberGradeReq(geese, Sandbox::kNeighbour, Kivra::AssociationGrade::Chairman);
  WaitForAnswer("AssociationMemberGradeReq");
  // 50001 is kCarrot, written out because the raw string takes no constants. Marlow removes all
  // ten that the founder has stored.
  Marlow("AssociationStorageItemRemoveReq", R"({"ItemRef": 50001, "Count": 10})");
  Touch("Tabs/2/BG");
  Touch("ChatInput/Input");
  Type("Who took the carrots?");
  Touch("ChatInput/Send");
  Pass(0.2);
  Marlow("AssociationChatReq", R"({"Message": "No idea"})");
  EXPECT_TRUE(IsWritten("Who took the carrots?") && IsWritten("No idea"));
  Picture("chat-guild");

  SceneHelper::LeaveTownToAllianceTown();
  Arrive(2);
  EXPECT_TRUE(Data().IsInAllianceTown());
  // A member is thrown out through a change of grade, to Kick. Nothing is touched afterwards: the
  // third arrival, at home, has to follow by itself.
  Marlow("AssociationMemberGradeReq", fmt::format(R"({{"AvatarId": {}, "Grade": "Kick"}})", Data().MyAvatarID));
  Arrive(3);
  EXPECT_TRUE(Data().IsInMyTown() && !Data().IsInAllianceTown());
  EXPECT_FALSE(Guild().IsJoinAssoiac());

  // This guild accepts the player only after a while.
  AssociationApplyReq(8, Data().MyAvatarID);
  WaitForAnswer("AssociationApplyReq");
  EXPECT_FALSE(Guild().IsJoinAssoiac());
  Skip(30);
  EXPECT_TRUE(Guild().IsJoinAssoiac());
  SignInAgain();
  EXPECT_EQ(Guild().AssociationId(), 8);
}

TEST_F(Neighbours, WhatAGuildHasSaidGoesWithIt) {
  situation = "Village";
  Land(R"({"Operators": {"Visitors": 0}})");
  Marlow("AssociationChatReq", R"({"Message": "Who took the carrots?"})");
  // The line must be there first, or the count of 0 after the notice would prove nothing.
  EXPECT_EQ(Data().AssociationChat->Buffer.GetCount(), 1);
  Hear("AssociationQuitNoti", "{}");
  EXPECT_EQ(Data().AssociationChat->Buffer.GetCount(), 0);
}

}  // namespace
