/*
 * Lets several clients play in one sandbox and checks what each is told about the others, then
 * starts the sandbox again from a kept file and checks whom and what it still knows. Enter brings
 * a client into a town with its state, Ask returns the answer to a request, and TakeNews returns
 * the notifications that came besides. Tests move the clock with Pass, or with StartAnew across a
 * restart. Expected JSON names entries by path, and a null at the index after the last expected
 * entry says that the list ends there.
 */
#include "engine/platform/files/Files.h"
#include "schema/Registry.h"
#include "tests/sandbox/PlayTest.h"

#include <algorithm>
#include <map>
#include <set>

namespace {
// The three fixtures add nothing to PlayTest. They sort the tests by name into those about playing
// together, those about kept worlds and those about answers that are spoilt or late.
class SandboxCompany : public PlayTest {};
class SandboxMemory : public PlayTest {};
class SandboxTricks : public PlayTest {};
}  // namespace

TEST_F(SandboxCompany, MeetsInOneTownAndHelps) {
  Begin();
  Client host = Enter();
  // Opens the request for help on box 4 that the guest answers below and that the host closes at
  // the end.
  host.Ask("BoatBoxNeedHelpReq", R"({"BoatRef": 1, "BoxNo": 4})");
  {
    Client guest = Enter(kFriend, kWren);
    ExpectHolds(guest.State, R"({"AvatarBag/Nickname": "Marlow",
                                 "TownBag": {"Relation": "FriendTown", "Resident/Nickname": "Wren"}})");
    ExpectHolds(guest.TakeNews(), R"({"0": {"Type": "TownRoomJoinNoti", "Fields/AvatarId": 1000000000012340000}})");

    // The first route moves the guest's own actor and reaches the host as SyncId 8. The second
    // names the host's actor, and its SyncId 9 must not appear in the host's news.
    guest.Send("PositionMoveRoute", R"({"ActorId": 1000000000056780000, "SyncId": 8})");
    guest.Send("PositionMoveRoute", R"({"ActorId": 1000000000012340000, "SyncId": 9})");
    ExpectHolds(guest.Ask("FarmCropWaterReq", R"({"FarmNo": 10})"),
                R"({"FarmWaterBucketInfo/FarmWaterBucketCount": 9})");
    EXPECT_EQ(guest.Ask("FarmCropWaterReq", R"({"FarmNo": 10})")["Result"], "AlreadyWatering");
    EXPECT_EQ(guest.Ask("BoatBoxSupplyHelpReq", R"({"BoatRef": 1, "BoxNo": 4})")["Result"], "Success");
    EXPECT_EQ(guest.Ask("FarmCropCollectReq", R"({"FarmNoList": [1]})")["Result"], "BadTownPermit");
    EXPECT_EQ(guest.TakeNews(), Json::array()) << "nothing comes back";
    guest.Ask("TSAccountByeReq");
  }
  // Five pieces of news for the whole visit: the join, one move, one watered plot, one filled box
  // and the leave. The second watering and the harvest were refused, so they leave no trace here.
  ExpectHolds(host.TakeNews(), R"({"0/Type": "TownRoomJoinNoti", "1/Fields/SyncId": 8,
      "2/Fields/FarmChangeList/0/FarmChangeCropState": {"FarmNo": 10, "HelperId": 1000000000056780000},
      "3/Fields/BoatChangeList/0/BoatChangeBoxState": {"HelpState": "None", "HelperId": 1000000000056780000},
      "4/Type": "TownRoomLeaveNoti", "5": null})");
  EXPECT_EQ(host.Ask("BoatBoxHelpCloseReq", R"({"BoatRef": 1, "BoxNo": 4})")["Result"], "Success");
  EXPECT_THAT(sandbox_->Complaints(),
              testing::ElementsAre(testing::HasSubstr("somebody else"), testing::HasSubstr("home")));

  // Another guest plays the neighbour, too. What he does in his own town is not told to players in other towns.
  Client other = Enter(42);
  // The number 42 is neither kGuest nor kFriend, and yet it gets the neighbour's town as its own.
  ExpectHolds(other.State, R"({"TownBag": {"TownName": "Reed Hollow", "Relation": "MyTown"},
      "AvatarBag/AvatarSocialMail/SocialMailList": {"0": {"SocialMailRef": 3, "SenderId": 0}, "1/SocialMailRef": 10}})");
  other.Ask("FarmCropCollectReq", R"({"FarmNoList": [3]})");
  EXPECT_EQ(host.TakeNews(), Json::array());
}

// The number that kFriend signs in with differs from Marlow's avatar number. Chat, friend list,
// mail and gifts all have to use the avatar number, or the client could not tell that they mean
// the same person.
TEST_F(SandboxCompany, KnowsMarlowByOneNumberWhoeverPlaysHim) {
  Begin();
  Client wren = Enter(), marlow = Enter(kFriend);
  marlow.Ask("ChatChannelSendReq", R"({"Message": "Tea?"})");
  ExpectHolds(wren.TakeNews(),
              R"({"0/Fields/ChatChangeList/0/ChatChangeChannelMessage/SenderId": 1000000000056780000})");
  ExpectHolds(wren.Ask("FriendPaperReq", R"({"PageNo": 1})"),
              R"({"FriendPaper/ItemList/0": {"AvatarId": 1000000000056780000, "IsOnline": true}})");
  ExpectHolds(wren.State, R"({"AvatarBag/AvatarSocialMail/SocialMailList/0/SenderId": 1000000000056780000,
                              "TownBag/FriendGiftList/0/SenderId": 1000000000056780000})");
}

TEST_F(SandboxCompany, DecidesAboutATradeWhileItIsThere) {
  Begin({.Patch = R"({"Operators": {"WatchesClock": false}})"});
  Client host = Enter();
  const char* offer = R"({"SlotNo": 5, "StuffItemRef": 50001, "Count": 1, "TraderId": 1000000000056780000,
                          "TradeItemRef": 50001, "TradeItemCount": 1})";
  Client guest = Enter(kFriend, kWren);
  ExpectHolds(host.Ask("RoadShopItemTradeSellReq", offer),
              R"({"Result": "Success", "RoadShopChangeList/0/RoadShopChangeItemAdd/NewItem/Nickname": "Marlow"})");
  // Townsfolk decide about a trade in less than this minute, as the SandboxFolk tests show. This
  // offer must still be open afterwards, because a person plays Marlow.
  Pass(60);
  EXPECT_EQ(guest.Ask("RoadShopItemTradeBuyReq", R"({"SlotNo": 5})")["Result"], "Success");
  EXPECT_EQ(host.Ask("RoadShopItemTradeCollectReq", R"({"SlotNo": 5})")["Result"], "Success");

  host.Ask("RoadShopItemTradeSellReq", offer);
  EXPECT_EQ(host.Ask("RoadShopItemTradeRemoveReq", R"({"SlotNo": 5})")["Result"], "Success");
  // Nobody has bought the second offer. The buyer gets the same answer for one that was withdrawn.
  EXPECT_EQ(guest.Ask("RoadShopItemTradeBuyReq", R"({"SlotNo": 5})")["Result"], "AlreadySoldOut");
}

TEST_F(SandboxCompany, SeesWhatTheOtherPutsOn) {
  Begin();
  Client wren = Enter(), marlow = Enter(kFriend, kWren);
  // Drops the news of the arrival, so that the indices 0 to 2 below belong to the three changes of
  // outfit, in the order in which they were asked for.
  marlow.TakeNews();
  wren.Ask("OutfitAddReq", R"({"EquipmentRef": 111002})");
  wren.Ask("EquipUpdateAllReq", R"({"EquipIdList": [5], "Owner": "Player", "Operate": "Load"})");
  wren.Ask("OutfitBeautyReplaceReq", R"({"HairRef": 100008, "FaceRef": 4, "HairColorRef": 3, "SkinColorRef": 2})");
  ExpectHolds(marlow.TakeNews(), R"({
      "0/Fields": {"AvatarId": 1000000000012340000, "OutfitChangeList/1/OutfitChangeBasic/HeadAccRef": 111002},
      "1/Fields/OutfitChangeList/1/OutfitChangeBasic/BodyRef": 110001,
      "2/Fields/OutfitChangeList/0/OutfitChangeBeauty/HairRef": 100008})");
}

TEST_F(SandboxCompany, BuysFromTheTownsfolkWhatTheOtherHasHad) {
  // Takes the place of an avatar number where Enter expects the town to visit.
  constexpr std::int64_t kTownsfolk = -1;
  Begin({.Situation = "Village"});
  auto state = [](const Client& client) {
    return client.State["TownBag"]["NpcTownRoadShopItemList"][0]["SellingState"];
  };
  // The stock is counted for each player: Wren buys the item and finds it sold out, while Marlow
  // still sees it on sale and can buy it. His next visit on the same day shows it as sold. The
  // second turn, 86,400 seconds later, expects the same again and so proves that the stall is
  // restocked for both.
  for (int day = 0; day < 2; day++) {
    Client wren = Enter(kGuest, kTownsfolk);
    for (const char* result : {"Success", "AlreadySoldOut"}) {
      EXPECT_EQ(wren.Ask("NpcTownRoadShopItemBuyReq", R"({"SlotNo": 1})")["Result"], result);
    }
    Client marlow = Enter(kFriend, kTownsfolk);
    EXPECT_EQ(state(marlow), "Selling");
    EXPECT_EQ(marlow.Ask("NpcTownRoadShopItemBuyReq", R"({"SlotNo": 1})")["Result"], "Success");
    marlow.Ask("TSAccountByeReq");
    EXPECT_EQ(state(Enter(kFriend, kTownsfolk)), "SoldOut");
    Pass(86'400);
  }
}

TEST_F(SandboxCompany, IsThankedOnlyForWhatItHasDone) {
  Begin({.Situation = "Ladder", .Patch = R"({"Town": {"SpecialtyMakerList": {"0": {"FinishAt": "now"}}}})"});
  Client wren = Enter();
  // Has a person play Marlow once and leave. The mail checked at the end is then that of a player
  // who took no part in what Wren does on the two days.
  Enter(kFriend).Ask("TSAccountByeReq");
  for (int day = 0; day < 2; day++) {
    // The patch lets the maker finish at once on the first day. On the second day it has to be
    // ready again by itself.
    EXPECT_EQ(wren.Ask("SpecialtyMakerCollectReq", R"({"SpecialtyMakerNo": 1})")["Result"], "Success");
    wren.Ask("LadderGameOpenReq", R"({"SlotCount": 2, "FeeRef": 1, "FeeItemCount": 1})");
    Pass(30);
    wren.Ask("SpecialtyMakerHanderConfirmReq", R"({"SpecialtyMakerNo": 1, "HanderAccept": true})");
    wren.Ask("LadderGameCloseReq");
    Pass(86'400);
  }
  // A null at index 0 means that both mailboxes are still empty.
  ExpectHolds(Enter(kFriend).State["AvatarBag"],
              R"({"AvatarMail/MailList/0": null, "AvatarSocialMail/SocialMailList/0": null})");
}

TEST_F(SandboxCompany, HasAGuildWithItsTown) {
  Begin({.Situation = "Village", .Patch = R"({"Association": {"HelpingLands": 1, "Silo": {"SiloCapacity": 130}}})"});
  Client member = Enter(kGuest, 0, 7);
  ExpectHolds(member.State, R"({"TownBag": {"Relation": "AssociationTown", "FarmList/0/TownRef": -1}})");
  EXPECT_EQ(member.Ask("AssociationFarmCropCollectReq", R"({"FarmNoList": [1], "AssociationId": 7})")["Result"],
            "Success");
  // Reads news_ directly, because TakeNews would take the harvest's news away from the check
  // below.
  EXPECT_EQ(member.news_, Json::array()) << "the notification follows the answer";
  member.Ask("AssociationFarmCropAddReq", R"({"FarmNoList": [1, 3], "CropRef": 50001, "AssociationId": 7})");
  // The harvest may fill the silo beyond its capacity, as 142 is more than the patched 130.
  // Planting two plots then takes 20 and leaves 122.
  ExpectHolds(member.TakeNews(), R"({"0/Fields/AssociationSiloChangeList/0/SiloItemChangeCount/NewItemCount": 142,
      "1/Fields": {"AssociationFarmChangeList/1/FarmChangeCropState/GrowAt": "2026-01-01T12:07:12",
                   "AssociationSiloChangeList/0/SiloItemChangeCount/NewItemCount": 122}})");
  // With 122 in the silo, 9 more would make 131, one above the capacity of 130. Unlike a harvest,
  // a gift from the player is refused at that limit.
  EXPECT_EQ(member.Ask("AssociationStorageItemAddReq", R"({"ItemRef": 50001, "Count": 9})")["Result"],
            "AssociationStorageLimitError");
}

TEST_F(SandboxCompany, ComesToVisitByTheClock) {
  Begin({.Patch = R"({"Operators": {"Visitors": 3}})"});
  Client host = Enter();
  host.Ask("TownLoadFinishedReq");
  Pass(3);
  EXPECT_EQ(host.TakeNews(), Json::array());
  Pass(3);
  // The three joins come first, at 0 to 2, and the visitors' PeerInfo follows at 3 to 5, so index
  // 5 is the third visitor's.
  ExpectHolds(host.TakeNews(), R"({"2/Type": "TownRoomJoinNoti", "5/Fields/PeerInfo/Nickname": "Basil", "6": null})");
  Pass(100);
  EXPECT_EQ(host.TakeNews().back()["Type"], "TownRoomLeaveNoti");

  // Visitors do not follow the player into the next town.
  host.Ask("TownLoadFinishedReq");
  host.Ask("TSAccountByeReq");
  Client away = Enter(kGuest, kMarlow);
  Pass(100);
  EXPECT_EQ(away.TakeNews(), Json::array());

  // The player can visit each visitor's own town, where this visitor is the owner and not a guest.
  away.Ask("TSAccountByeReq");
  Client visit = Enter(kGuest, 1000000000077770001);
  ExpectHolds(visit.State, R"({"TownBag": {"Relation": "OtherTown", "TownName": null, "Resident/Nickname": "Fern"}})");
  visit.Ask("TownLoadFinishedReq");
  Pass(6);
  // Fern is at home here, so two of the three visitors come: their joins are at 0 and 1, and their
  // PeerInfo is at 2 and 3.
  ExpectHolds(visit.TakeNews(),
              R"({"2/Fields/PeerInfo/Nickname": "Tansy", "3/Fields/PeerInfo/Nickname": "Basil", "4": null})");
}

// Visitors come one by one, each with something of their own to say. When some leave, others come, but never too many
// at once.
TEST_F(SandboxCompany, LastsForAsLongAsOnePlays) {
  // Runs the same hour with a single visitor and with twenty, since some rules below mean
  // something else or nothing at all when only one can be there.
  for (int visitors : {1, 20}) {
    SCOPED_TRACE(visitors);
    Begin({.Patch = Json{{"Operators", {{"HasCompany", true}, {"Visitors", visitors}}}}.dump()});
    Client host = Enter();
    host.Ask("TownLoadFinishedReq");
    // `present` follows the joins and leaves and holds who is in town now, while `everybody`
    // gathers all who have been seen during the hour.
    std::set<Json> present, everybody, catches;
    std::map<std::string, int> said;
    // Starts at -10 so that a line in the very first second passes the check for a gap of 10
    // seconds.
    int quietSince = -10;
    for (int seconds = 0; seconds < 3600; seconds++) {
      if (seconds == 1800) {  // the player comes home from another town
        // Coming home starts the company afresh. The news so far is dropped and `present` emptied,
        // or a visitor who joins again would look like one who had joined twice.
        host.Ask("TownLoadFinishedReq");
        host.TakeNews();
        present.clear();
      }
      Pass(1);
      for (const Json& news : host.TakeNews()) {
        const Json& fields = news["Fields"];
        // The insertion fails for somebody who is already in town, and the erasure below returns 0
        // for somebody who is not. Together they prove that joins and leaves alternate for each
        // visitor.
        if (news["Type"] == "TownRoomJoinNoti") EXPECT_TRUE(present.insert(fields["AvatarId"]).second);
        if (news["Type"] == "TownRoomLeaveNoti") EXPECT_EQ(present.erase(fields["AvatarId"]), 1u);
        if (fields.contains("FishSize")) catches.insert(fields["FishSize"]);
        if (news["Type"] != "ChatChangeNoti") continue;
        const Json& line = fields["ChatChangeList"][0]["ChatChangeGroupMessage"];
        EXPECT_TRUE(present.contains(line["SenderId"]));
        // std::exchange notes the time of this line and returns that of the line before. A line at
        // second 40 after one at 31 gives 9 and fails; at second 41 it gives 10 and passes.
        EXPECT_GE(seconds - std::exchange(quietSince, seconds), 10) << "townsfolk do not get a word in";
        // try_emplace leaves an entry that exists as it is, so last->second is still the time when
        // these words were last said. They may come again after more than 1200 seconds, and the
        // entry is then moved on to now.
        auto [last, isNew] = said.try_emplace(line["Message"], seconds);
        EXPECT_TRUE(isNew || seconds - last->second > 1200) << line;
        last->second = seconds;
      }
      everybody.insert(present.begin(), present.end());
      ASSERT_LE(static_cast<int>(present.size()), visitors);
      // After ten seconds the town must not be full yet, which shows that visitors come one after
      // another. For a single visitor the limit is raised to 2, so that this one may be there
      // already.
      if (seconds == 10) EXPECT_LT(static_cast<int>(present.size()), std::max(visitors, 2));
      // The remainder counts the seconds since the player last came home, at 0 or at 1800. After
      // 90 seconds to fill up, more than half of the places have to stay taken, which means at
      // least 11 of 20. A single visitor may leave the town empty for a while, so the rule does
      // not apply there.
      if (seconds % 1800 > 90 && visitors > 1) EXPECT_GT(static_cast<int>(present.size()), visitors / 2) << seconds;
    }
    // Visitors have to take turns: with one place at least 7 different ones appear in the hour,
    // with twenty places at least 26.
    EXPECT_GT(static_cast<int>(everybody.size()), visitors + 5);
    EXPECT_GT(said.size(), 80u);
    if (visitors > 1) EXPECT_GT(catches.size(), 3u);
    for (const Json& id : everybody) {
      EXPECT_EQ(AskWeb(sandbox_->WebPort(), "GET", "/images/" + id.dump() + ".jpg").Status, 200) << "no face";
    }
    // The computer has slept for 8 hours. The visitors do not make up for that time.
    Pass(8 * 3600);
    // The whole night passes in one step. Visits, lines and moves made up for 28,800 seconds would
    // go far beyond this limit.
    EXPECT_LT(host.TakeNews().size(), 200u);
  }
}

TEST_F(SandboxCompany, TalksOfNothingThatTheTownLacks) {
  Begin({.Patch = R"({"Operators": {"HasCompany": true, "Visitors": 5}})"});
  Client guest = Enter(kGuest, kMarlow);
  guest.Ask("TownLoadFinishedReq");
  std::set<Json> places;
  for (int seconds = 0; seconds < 900; seconds++) {
    Pass(1);
    for (const Json& news : guest.TakeNews()) {
      if (news["Type"] == "PositionMoveRoute") places.insert(news["Fields"]["TarPos"]);
    }
  }
  // This check gives the next one its meaning. Visitors did walk up to things in these 900
  // seconds, so the missing spot at the oven is not due to their standing still.
  EXPECT_TRUE(places.contains({{"X", -14}, {"Y", -13.5}})) << "Marlow has a bench";
  EXPECT_FALSE(places.contains({{"X", -9}, {"Y", 2.5}})) << "and no oven";
}

// Follows two avatars that four devices want to play. A device gets back the avatar it had before,
// a strange device may play one whose own player is away, and that player takes it back on return.
// EnterAt asks only for admission, whereas Enter goes on into the town, and admission alone
// already reserves the avatar for a while.
TEST_F(SandboxMemory, KnowsWhoseTownIsWhoseWhoeverElseComes) {
  constexpr std::int64_t kThird = kFriend + 1, kFourth = kThird + 1;
  auto isTurnedAway = [this](std::int64_t device) {
    return EnterAt(device)->Result() == Kivra::ESEntryPointResult::CannotFindServer;
  };
  auto nameOf = [](const Client& client) { return client.State["AvatarBag"]["Nickname"]; };
  BeginKept({});
  EXPECT_EQ(EnterAt(kGuest)->AvatarId(), kWren);
  EXPECT_EQ(EnterAt(kFriend)->AvatarId(), kMarlow);
  EXPECT_TRUE(isTurnedAway(kThird)) << "both are on their way";
  // The restart and the minute that passes end both reservations, so that the third device can
  // find a free avatar below.
  StartAnew(60);
  {
    Client marlow = Enter(kFriend);
    EXPECT_EQ(EnterAt(kThird)->AvatarId(), kWren) << "as long as she is away";
    EXPECT_EQ(EnterAt(kThird)->AvatarId(), kWren) << "it asks once more";
    // Sets aside the key that stands in key_ after the third device's admission, so that the next
    // devices come without it. It is put back further down.
    const std::int32_t keyOfThird = std::exchange(key_, 0);
    EXPECT_TRUE(isTurnedAway(kFourth)) << "who comes within the same second";
    Pass(60);
    // Wren's own device asks for admission, and from then on the third device is turned away, even
    // before she has entered the town.
    EnterAt(kGuest);
    EXPECT_TRUE(isTurnedAway(kThird)) << "she is on her way back";
    Client wren = Enter(kGuest);
    EXPECT_EQ(nameOf(wren), "Wren");
    EXPECT_TRUE(isTurnedAway(kThird));
    // Comes with the third device's old key and Wren's own number. What was good for admission
    // while it played her must not push her out now that she is back.
    key_ = keyOfThird;
    EXPECT_TRUE(isTurnedAway(kWren)) << "as whom it was there a moment ago";
  }
  StartAnew(60);
  {
    // The third device had Wren before the restart and gets her again. For the fourth, Marlow is
    // then the one who is left.
    Client third = Enter(kThird);
    EXPECT_EQ(nameOf(third), "Wren") << "as the last time";
    EXPECT_EQ(nameOf(Enter(kFourth)), "Marlow");
  }
  StartAnew(60);
  // Each client is a temporary that is gone at the end of its line, so the next device finds the
  // avatar free. That the fourth has played Marlow does not take him away from kFriend.
  EXPECT_EQ(nameOf(Enter(kFourth)), "Marlow") << "as the last time";
  EXPECT_EQ(nameOf(Enter(kFriend)), "Marlow");
  EXPECT_EQ(nameOf(Enter(kGuest)), "Wren");
}

TEST_F(SandboxMemory, KnowsWhoPlaysAloneByAnyNumber) {
  BeginKept({.IsForOneDevice = true});
  Enter(kGuest).Ask("TownNameChangeReq", R"({"TownName": "Goose Green"})");
  // The last number comes twice, to cover a device that is new to the sandbox as well as one that
  // it has met before.
  for (std::int64_t device : {kFriend, kFriend + 1, kFriend + 1}) {
    StartAnew(60);
    EXPECT_EQ(Enter(device).State["TownBag"]["TownName"], "Goose Green");
  }
}

TEST_F(SandboxMemory, KeepsTheTownUntilItNoLongerFits) {
  Sandbox::Options options{.Kept = folder_.Path() + "/sandbox/Village.json"};
  // The comma operator starts the sandbox from the kept file first and then returns the name of
  // the town that a player finds in it.
  auto restart = [&] { return Begin(options), Enter().State["TownBag"]["TownName"]; };
  Begin(options);
  Enter().Ask("TownNameChangeReq", R"({"TownName": "Goose Green"})");
  EXPECT_EQ(restart(), "Goose Green");

  // Entries of the kept town that this version does not know are lost, and nothing else.
  std::string kept = engine::Files::Read(options.Kept).value(), older = kept;
  // Puts in a crop reference that takes the place of a known one. If the text were not found,
  // replace would throw, so the test cannot pass by damaging nothing.
  older.replace(older.find("\"CropRef\":50001"), 15, "\"CropRef\":59999");
  older.replace(older.find("\"TownName\""), 10, "\"Vane\":{\"Cock\":1},\"TownName\"");
  engine::Files::Write(options.Kept, older);
  EXPECT_EQ(restart(), "Goose Green");
  EXPECT_FALSE(sandbox_->HasBegunAnew());

  // The text cut off after 100 characters is no longer valid JSON, and the suffix makes the two
  // broken texts differ. The second one has to be put aside under a name of its own instead of
  // over the first.
  for (const char* aside : {".aside", ".aside2"}) {
    std::string broken = kept.substr(0, 100) + aside;
    engine::Files::Write(options.Kept, broken);
    EXPECT_EQ(restart(), "Lantern Lake");
    EXPECT_TRUE(sandbox_->HasBegunAnew());
    EXPECT_EQ(engine::Files::Read(options.Kept + aside), broken);
  }
}

// No damage to the kept file keeps the servers from starting. Damaged contests and seasons begin anew without costing
// the player the town.
TEST_F(SandboxMemory, StartsWhateverHasAnotherForm) {
  // Place is a JSON pointer into the kept file, and Json is the text put there. Damage to
  // contests, debts and seasons is mended with the town kept, whereas damage to the account, the
  // player, the town, the society or the wallet begins the whole world anew.
  constexpr struct {
    const char *Place, *Json;
    bool IsTownLost = false;
  } cases[] = {{"/Contest", "[]"},
               {"/Contest/Seasons", "[]"},
               {"/Contest/Seasons/0/Rounds/1/EndTime", R"("soon")"},
               {"/Debts", "{}"},
               {"/Debts", "[5]"},
               {"/Debts", R"([{"No": 1, "At": "2026-01-01T12:00:00", "Deed": "TradeIsDecided"}])"},
               {"/Seasons", "5"},
               {"/Seasons/IndividualRanking", R"({"Id": 1})"},
               {"/Seasons/IndividualRanking/EndTime", "7"},
               {"/Account", "{}", true},
               {"/Account/AvatarId", R"("Wren")", true},
               {"/Player", "5", true},
               {"/Player", "{}", true},
               {"/Town", "{}", true},
               {"/Society", "[]", true},
               {"/Society/Guilds", "7", true},
               {"/WalletService", "[]", true},
               {"/Chain/Counts", "5", true}};
  Sandbox::Options options{.Situation = "Village", .Kept = folder_.Path() + "/Village.json"};
  Begin(options);
  Enter().Ask("TownNameChangeReq", R"({"TownName": "Goose Green"})");
  // Ending the sandbox writes what has not been saved yet, so the file is complete before it is
  // read.
  sandbox_ = nullptr;
  const Json kept = Json::parse(engine::Files::Read(options.Kept).value());
  for (auto& c : cases) {
    SCOPED_TRACE(std::string(c.Place) + " is " + c.Json);
    // Starts from the undamaged copy in each case, because the sandbox goes on writing to the same
    // file and the damage would otherwise add up.
    Json damaged = kept;
    damaged[Json::json_pointer(c.Place)] = Json::parse(c.Json);
    engine::Files::Write(options.Kept, damaged.dump());
    Begin(options);
    Client wren = Enter();
    // A new world names the town Lantern Lake, so this name shows that the renamed one is gone.
    EXPECT_EQ(wren.State["TownBag"]["TownName"], c.IsTownLost ? "Lantern Lake" : "Goose Green");
    EXPECT_EQ(sandbox_->HasBegunAnew(), c.IsTownLost);
    ExpectHolds(wren.Ask("ActivityBagReq"),
                R"({"ActivityBag/ActivityEvent/Activities/0/Seasons/0/Rounds/0/RoundId": 3})");
    EXPECT_EQ(wren.Ask("IndividualRankingBagReq")["Result"], "Success");
  }
}

TEST_F(SandboxMemory, GivesPlayersTheirNumbersBackThatGuestsOnceChanged) {
  Sandbox::Options options{.Kept = folder_.Path() + "/World.json"};
  Begin(options);
  Client wren = Enter(), marlow = Enter(kFriend, kWren);
  marlow.Ask("FarmCropWaterReq", R"({"FarmNo": 10})");
  // Takes `marlow` by reference, so after the restart it speaks through the client that is
  // assigned to him then.
  auto attend = [&](int day) {
    return marlow.Ask("AttendanceEventAttendReq", Json{{"AttendanceEventRef", 1}, {"DayNo", day}}.dump())["Result"];
  };
  EXPECT_EQ(attend(3), "Success");
  sandbox_ = nullptr;

  // Rewrites the file into an older form, in which the guest's own number stands wherever Marlow's
  // avatar number is now, and which has no Version.
  std::string text = engine::Files::Read(options.Kept).value();
  const std::string own = std::to_string(kMarlow), guests = std::to_string(kFriend);
  // Searches from the beginning each time. The loop ends because the new number does not contain
  // the old one.
  for (std::size_t at; (at = text.find(own)) != std::string::npos;) text.replace(at, own.size(), guests);
  Json kept = Json::parse(text);
  kept["NeighbourAccount"] = {{"AvatarId", kFriend}, {"HasAvatar", true}};
  kept.erase("Version");
  engine::Files::Write(options.Kept, kept.dump());

  Begin(options);
  wren = Enter();
  marlow = Enter(kFriend);
  EXPECT_EQ(marlow.State["TownBag"]["Resident"]["AvatarId"], kMarlow);
  EXPECT_EQ(attend(4), "BadAttend") << "that is tomorrow's";
  const Json& plots = wren.State["TownBag"]["FarmList"];
  // The plot was watered before the restart, so its helper must have changed back to Marlow's
  // number. Plots without a helper give null, which is not equal to it.
  EXPECT_TRUE(std::ranges::any_of(plots, [](auto& plot) { return plot.value("HelperId", Json()) == kMarlow; }));
}

TEST_F(SandboxMemory, GivesTheElvesOfOlderWorldsTheirNumbers) {
  Sandbox::Options options{.Kept = folder_.Path() + "/World.json"};
  Begin(options);
  EXPECT_EQ(Enter().Ask("TownNameChangeReq", R"({"TownName": "Goose Green"})")["Result"], "Success");
  sandbox_ = nullptr;

  Json kept = Json::parse(engine::Files::Read(options.Kept).value());
  kept["Version"] = 2;
  // The assertion makes sure that the elf had a number to lose. Otherwise finding one at the end
  // would prove nothing.
  ASSERT_EQ(kept.at("Player").at("ElfList").at(0).erase("NftId"), 1u);
  engine::Files::Write(options.Kept, kept.dump());

  Begin(options);
  Client wren = Enter();
  EXPECT_EQ(wren.State["TownBag"]["TownName"], "Goose Green");
  EXPECT_EQ(wren.State["AvatarBag"]["ElfList"][0]["NftId"], "5");
}

TEST_F(SandboxMemory, GoesOnWhereNothingCanBeSaved) {
  // A plain file stands where the folder should be, so no file can be created below it and saving
  // has to fail.
  engine::Files::Write(folder_.Path() + "/plain", "");
  Begin({.Kept = folder_.Path() + "/plain/Village.json"});
  EXPECT_EQ(Enter().Ask("TownNameChangeReq", R"({"TownName": "Goose Green"})")["Result"], "Success");
}

TEST_F(SandboxMemory, KnowsWhichGuestPlaysWhom) {
  Begin();
  // Each guest leaves before the next one enters, so the names cannot depend on who else is in the
  // town.
  auto nameOf = [&](std::int64_t guest) {
    Client client = Enter(guest);
    client.Ask("TSAccountByeReq");
    return client.State["AvatarBag"]["Nickname"];
  };
  EXPECT_EQ(nameOf(kGuest), "Wren");
  EXPECT_EQ(nameOf(kFriend), "Marlow");
  EXPECT_EQ(nameOf(kGuest), "Wren");
}

TEST_F(SandboxTricks, RefuseEveryRequest) {
  Begin();
  Client player = Enter();
  for (const auto* type : Kivra::AllRecordTypes()) {
    std::string name(type->ShortName());
    // The answer to PurchaseLimitReq has no field "Result".
    if (type->role != engine::thrift::Role::Request || name == "PurchaseLimitReq") continue;
    // Catches errors for each type, so that one request that fails does not hide the result of
    // those after it.
    try {
      sandbox_->Misbehave(name, {.Result = 1});
      EXPECT_FALSE(player.Ask(name).value("Result", Json()).is_null()) << name;
    } catch (const std::exception& error) {
      ADD_FAILURE() << name << ": " << error.what();
    }
  }
}

TEST_F(SandboxTricks, AnswerLateByTheClockThatIsTurned) {
  Begin();
  Client player = Enter();
  sandbox_->Misbehave("MailReq", {.Delay = 600});
  // Send does not wait for the answer. The loop then waits until the request has arrived, because
  // the 600 seconds would otherwise start only after the clock has been turned.
  player.Send("MailReq", "{}");
  while (sandbox_->CountOf("MailReq") == 0) continue;
  // Stops one second short of the delay and sends a notification then. Had the answer gone out too
  // early, it would be received before the notification.
  Pass(599);
  sandbox_->Notify(Kivra::TSAccountGroundingNoti());
  Pass(1);
  EXPECT_EQ(player.Line->Receive()->GetRecordType().ShortName(), "TSAccountGroundingNoti");
  EXPECT_EQ(player.Line->Receive()->GetRecordType().ShortName(), "MailAck");
}
