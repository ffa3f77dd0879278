/*
 * Lets players meet in one running sandbox and checks what each of them is told. A test begins a
 * world, often with a JSON patch, enters as one or more clients and sends requests by name. Ask
 * returns the direct answer, while notifications gather until TakeNews fetches them, so tests
 * empty that pile before the step they want to watch. Pass moves the time on by seconds, and
 * StartAnew does so with a restart of the servers. Expected values are given as paths into the
 * JSON, where null stands for something that must be absent.
 */
#include "engine/platform/files/Files.h"
#include "tests/sandbox/PlayTest.h"

#include <fmt/format.h>

#include <map>
#include <set>

namespace {
class SandboxSociety : public PlayTest {};
}  // namespace

// The ids in the requests are the two players: the one that ends in 12340000 is Wren, the one in
// 56780000 is Marlow. The test goes through the refusals first and has one talk that works at the
// end.
TEST_F(SandboxSociety, LetsTwoPlayersTalkOnceBothAgree) {
  Begin();
  const std::string toMarlow = R"({"TargetAvatarId": 1000000000056780000})", hello = R"({"SendMessage": "Hello"})";
  const std::string yes = R"({"ProposerId": 1000000000012340000, "Type": "Accept"})";
  Client wren = Enter();
  EXPECT_EQ(wren.Ask("OneToOneChatProposeReq", toMarlow)["Result"], "TargetNotConnected");
  Client marlow = Enter(kFriend);
  // The first round asks while Wren still takes questions. She then switches them off, so the same
  // request is refused in the second round.
  for (const char* result : {"Success", "TargetPreferenceNotActive"}) {
    EXPECT_EQ(marlow.Ask("OneToOneChatProposeReq", R"({"TargetAvatarId": 1000000000012340000})")["Result"], result);
    wren.Ask("AvatarPreferenceUpdateReq",
             R"({"AvatarPreferenceList": [{"Type": "OneToOneChatPropose", "Active": false}]})");
    // After 31 seconds an unanswered question has run out. Otherwise the one from the first round
    // would still be open in the second.
    Pass(31);
  }
  // Drops what Marlow's questions have caused, so that the indexes in the last check count from
  // here.
  wren.TakeNews();
  wren.Ask("OneToOneChatProposeReq", toMarlow);
  // Wren has asked, but Marlow has not answered yet, so there is no talk to send a message in.
  EXPECT_EQ(wren.Ask("OneToOneChatSendReq", hello)["Result"], "CannotSendMessage");
  Pass(31);
  // The answer comes one step too late: the question was open for 31 seconds and is gone, so there
  // is nothing left to accept.
  EXPECT_EQ(marlow.Ask("OneToOneChatProposeReplyReq", yes)["Result"], "NotProposeState");

  wren.Ask("OneToOneChatProposeReq", toMarlow);
  marlow.Ask("OneToOneChatProposeReplyReq", yes);
  marlow.Ask("OneToOneChatSendReq", hello);
  marlow.Ask("OneToOneChatCloseReq");
  // The three notifications must come in the order of Marlow's actions: accept, message, close.
  // The null at 3 says that nothing follows. Wren's own question that ran out has left no news for
  // her, or it would stand at 0.
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/OneToOneChatChangeList/0/OneToOneChatChangeProposeReply/Type": "Accept",
      "1/Fields/OneToOneChatChangeList/0/OneToOneChatChangeMessage/NewOneToOneChatMessage/SendMessage": "Hello",
      "2/Fields/OneToOneChatChangeList/0/OneToOneChatChangeClose/AvatarId": 1000000000056780000, "3": null})");
}

// Goes through the same talk three times and ends it in a different way each time. Wren must be
// told that the talk is closed, whichever way Marlow leaves, and must not be able to write to him
// afterwards.
TEST_F(SandboxSociety, TellsWhoTalksWithSomebodyThatLeaves) {
  Begin();
  Client wren = Enter();
  // Each entry pairs a name for the failure message with the action that makes Marlow leave. The
  // last one does not touch the client it is given.
  const std::pair<const char*, std::function<void(Client&)>> ways[] = {
      {"goes home", [](Client& marlow) { marlow.Ask("TSAccountByeReq"); }},
      {"hangs up", [](Client& marlow) { marlow.Line = nullptr; }},
      {"comes from another device", [this](Client&) {
         // A second connection signs in as the same player while the first client is left alone.
         // The new ScriptedClient is a temporary, so it closes its socket again at the end of the
         // statement.
         EnterAt(kFriend);
         Book();
         ScriptedClient(sandbox_->TownPort()).Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>());
       }}};
  for (auto& [way, leave] : ways) {
    SCOPED_TRACE(way);
    Client marlow = Enter(kFriend);
    wren.Ask("OneToOneChatProposeReq", R"({"TargetAvatarId": 1000000000056780000})");
    marlow.Ask("OneToOneChatProposeReplyReq", R"({"ProposerId": 1000000000012340000, "Type": "Accept"})");
    EXPECT_EQ(wren.Ask("OneToOneChatSendReq", R"({"SendMessage": "Hello"})")["Result"], "Success");
    // Removes the news of the accepted question, so that the next news can only come from Marlow's
    // leaving.
    wren.TakeNews();
    leave(marlow);
    Json news = wren.TakeNews();
    // A connection that just drops gives the test no answer to wait for, so the server may notice
    // it a little later. The loop asks again until something has come and gives up after 1000
    // tries, which lets the check below fail instead of hanging.
    for (int i = 0; news.empty() && i < 1000; i++) news = wren.TakeNews();
    ExpectHolds(news, R"({"0/Fields/OneToOneChatChangeList/0/OneToOneChatChangeClose/AvatarId": 1000000000056780000})");
    // The notification alone is not enough: the server must also have ended the talk on Wren's
    // side.
    EXPECT_EQ(wren.Ask("OneToOneChatSendReq", R"({"SendMessage": "Still there?"})")["Result"], "CannotSendMessage");
  }
}

// Asks for each list twice, once per player, and compares the answers as a whole. Then it looks at
// which of the two players appear in it.
TEST_F(SandboxSociety, ShowsTheSameRankingsAndHallsToEverybody) {
  Begin({.Patch = R"({"Operators": {"Visitors": 0}})"});
  Client wren = Enter(), marlow = Enter(kFriend);
  struct {
    const char *request, *fields, *list;
    // An empty set means that neither of them may be in the list. Others may be, as they are
    // skipped when the ids are gathered.
    std::set<std::int64_t> players;  // which of the two players are in the list
  } cases[] = {{"FameRankingRecordReq", "{}", "/FameRanking/RecordList", {kWren, kMarlow}},
               {"RankingRecordReq", R"({"Category": "TownVisitor"})", "/Ranking/RecordList", {kWren, kMarlow}},
               {"RankingRecordReq", R"({"Category": "PondFishing"})", "/Ranking/RecordList", {}},
               {"RankingRecordReq", R"({"Category": "Boom"})", "/Ranking/RecordList", {kWren, kMarlow}},
               {"FameHallRecordReq", R"({"HallNo": 1})", "/Hall/RecordList", {}},
               {"FameHallRecordReq", R"({"HallNo": 4})", "/Hall/RecordList", {kWren}},
               {"FameHallRecordReq", R"({"HallNo": 5})", "/Hall/RecordList", {kMarlow}}};
  // The first round passes no time. The second begins 6 * 7 * 86,400 = 3,628,800 seconds later and
  // expects the same players in the same lists, so nobody may drop out of them or slip in over the
  // weeks.
  for (int weeks : {0, 6}) {
    Pass(weeks * 7 * 86'400);
    for (auto& c : cases) {
      SCOPED_TRACE(std::string(c.request) + c.fields);
      const Json::json_pointer path(c.list);
      const Json seen = wren.Ask(c.request, c.fields)[path];
      // Compares all records with their order, not just those of the two players.
      EXPECT_EQ(seen, marlow.Ask(c.request, c.fields)[path]);
      std::set<std::int64_t> players;
      for (const Json& record : seen) {
        std::int64_t id = record["AvatarId"];
        if (id == kWren || id == kMarlow) players.insert(id);
      }
      EXPECT_EQ(players, c.players);
    }
  }
}

// Both players deliver the same goods to one ranking. The patch puts exactly the 3 pieces into
// Marlow's barn that his delivery needs, and sets his level.
TEST_F(SandboxSociety, LetsBothCompeteInOneMatch) {
  Begin({.Situation = "Village", .Patch = R"({"Operators": {"Visitors": 0},
      "Neighbour": {"AvatarLevel": {"Level": 18},
                    "Barn": {"BarnItemList": [{"BarnItemRef": 20120, "BarnItemCount": 3}]}}})"});
  Client wren = Enter(), marlow = Enter(kFriend);
  const char* bread = R"({"rankingId": 2, "stuffRef": 20120, "deliverAmount": 3})";
  for (Client* player : {&wren, &marlow}) {
    EXPECT_EQ(player->Ask("IndividualRankingDeliverReq", bread)["Result"], "Success");
  }
  const char* cake = R"({"rankingId": 2, "stuffRef": 54002, "deliverAmount": 1})";
  EXPECT_EQ(wren.Ask("IndividualRankingDeliverReq", cake)["Result"], "DeliverError") << "only the farmers exchange it";
  // Both ask after both deliveries are done, with nothing in between that could change the
  // ranking, so the two answers can be compared.
  Json seen = wren.Ask("IndividualRankingBagReq")["IndividualRanking"];
  Json seenByMarlow = marlow.Ask("IndividualRankingBagReq")["IndividualRanking"];
  EXPECT_EQ(seen["IndividualRankingRanks"].size(), 102u);
  // The ranks are shared, but the status next to them belongs to the one who asks. That is why the
  // whole answers are not compared.
  EXPECT_EQ(seen["IndividualRankingRanks"], seenByMarlow["IndividualRankingRanks"]);
  EXPECT_EQ(seenByMarlow["IndividualRankingAvatarStatus"]["AvatarId"], kMarlow);
}

// The world begins at noon on 2026-01-01, when Marlow comes and goes. An hour later the search
// must still give 12:00. A server that answered with the present time would say 13:00.
TEST_F(SandboxSociety, KnowsWhenAFriendWasLastHere) {
  Begin();
  Client wren = Enter();
  Enter(kFriend).Ask("TSAccountByeReq");
  Pass(3600);
  ExpectHolds(wren.Ask("FriendSearchReq", R"({"AvatarId": 1000000000056780000})"),
              R"({"FindFriend/LastLoginAt": "2026-01-01T12:00:00"})");
}

// A town holds ten letters at most. The patch fills it with ten unread ones whose date of removal
// was a day ago, which shows that this date does not free any room as long as a letter is unread.
TEST_F(SandboxSociety, LettersMakeRoomOnceTheyAreRead) {
  Json letters = Json::array();
  for (int no = 1; no <= 10; no++) {
    letters.push_back({{"LetterNo", no}, {"TownRef", 1}, {"State", "Unread"}, {"WillRemoveAt", "now-1.00:00:00"}});
  }
  Begin({.Patch = Json{{"Town", {{"LetterList", letters}}}}.dump()});
  // Marlow enters Wren's town, so the letters he writes are left there.
  Client wren = Enter(), marlow = Enter(kFriend, kWren);
  auto write = [&](int land) {
    return marlow.Ask("LetterAddReq", Json{{"Text", "Hello"}, {"TownRef", land}}.dump())["Result"];
  };
  EXPECT_EQ(write(1), "OverflowTownLetter");
  // The limit counts per land: land 1 is full, but land 2 still takes a letter. This one gets
  // number 11.
  EXPECT_EQ(write(2), "Success");
  wren.Ask("LetterReadReq", R"({"LetterNo": 10})");
  EXPECT_EQ(write(1), "OverflowTownLetter") << "it still lies there";
  // A letter that has been read goes after ten minutes, so one second more is enough.
  Pass(601);
  // Drops the news so far, so that element 0 below is what the next letter causes.
  wren.TakeNews();
  EXPECT_EQ(write(1), "Success");
  // The old letter must be removed before the new one is added, both in one notification. The new
  // one has number 12, as 1 to 10 came from the patch and 11 went to land 2. The refused letters
  // have used up no number.
  ExpectHolds(wren.TakeNews()[0]["Fields"]["LetterChangeList"],
              R"({"0/LetterChangeRemove/LetterNo": 10, "1/LetterChangeAdd/NewLetter/LetterNo": 12})");
  // Nine old letters and the new one make ten again.
  EXPECT_EQ(write(1), "OverflowTownLetter");
}

// The gift is bound to the calendar day, not to 24 hours. Each visit after the first comes 23
// hours after the one before, so it falls on the next day but at an earlier hour.
TEST_F(SandboxSociety, AFriendLeavesAGiftEachDayAlsoAtAnEarlierHour) {
  Begin();
  Enter();
  Enter(kFriend);
  // Wren visits Marlow's town as a guest and leaves the gift there. She enters anew on each call.
  auto leaveGift = [this] {
    return Enter(kGuest, kMarlow).Ask("FriendGiftAddReq", R"({"TownRef": 1, "Pos": {"X": 1, "Y": -2}})")["Result"];
  };
  constexpr double kAlmostADay = 23 * 3600;
  // 44 hours after midnight is 20:00 on the next day. From noon that is 32 hours. An evening hour
  // is needed, since 23 hours after an early one could still be the same day.
  Pass((sandbox::Now().Date().AddHours(44) - sandbox::Now()).TotalSeconds());  // until eight in the evening
  EXPECT_EQ(leaveGift(), "Success");
  // Marlow takes the gift away at once, so the refusal in the next step comes from the day and not
  // from a gift that still lies there.
  EXPECT_EQ(Enter(kFriend).Ask("FriendGiftCollectReq", R"({"FriendGiftNo": 1})")["Result"], "Success");
  EXPECT_EQ(leaveGift(), "AlreadyExist") << "one a day is enough";
  // From 20:00 this leads to 19:00 on the following day.
  Pass(kAlmostADay);
  const Json last = Enter(kGuest, kMarlow).State["TownBag"]["FriendGiftList"].back();
  EXPECT_LT(sandbox::Date(last, "WillRemoveAt"), sandbox::Now()) << "until then, the client offers no gift";
  EXPECT_EQ(leaveGift(), "Success");
  Pass(kAlmostADay);
  EXPECT_EQ(leaveGift(), "AlreadyExist") << "nobody has collected the last one";
}

// A parcel that has been opened gets a date of removal seven days ahead. If the player comes back
// after that date, the parcel must still be there with a new date, be it after a restart or with
// the servers running on. BeginKept is used because the world has to outlive the restart.
TEST_F(SandboxSociety, AnOpenedParcelWaitsUntilThereIsRoomForItsGoods) {
  BeginKept({});
  Client wren = Enter();
  ExpectHolds(wren.Ask("PackageReadReq", R"({"PackageNo": 1})"),
              R"({"PackageChangeList/0/PackageChangeState/WillRemoveAt": "2026-01-08T12:00:00"})");
  // Eight days lead to 2026-01-09, one day past the date of removal. Seven more days from there
  // give the 16th.
  StartAnew(8 * 86'400);
  wren = Enter();
  ExpectHolds(wren.State, R"({"TownBag/PackageList/0/WillRemoveAt": "2026-01-16T12:00:00"})");
  // Signs out first, so that the next Enter is a new arrival and gets a fresh state.
  wren.Ask("TSAccountByeReq");
  Pass(8 * 86'400);  // this time the servers are not restarted
  wren = Enter();
  ExpectHolds(wren.State, R"({"TownBag/PackageList/0/WillRemoveAt": "2026-01-24T12:00:00"})");
  // Once the goods are collected, the parcel has ten minutes left instead of seven days: it is now
  // noon on the 17th, so it goes at 12:10.
  ExpectHolds(wren.Ask("PackageItemCollectReq", R"({"PackageNo": 1})"),
              R"({"PackageChangeList/0/PackageChangeState/WillRemoveAt": "2026-01-17T12:10:00"})");
}

// Sends a long row of requests as Wren and compares a few fields of each answer. The patch sets up
// what they need: a post in the guild with some permissions, an elf that follows Marlow, and an
// advert in his shop.
TEST_F(SandboxSociety, AnswersWhatTheSocialScreensAsk) {
  Begin({.Situation = "Village", .Patch = R"({"Association": {"AssociationGrade": "CoChairman",
      "AssociationPermissions": ["Apply", "Kick", "Store", "Take", "QueryStore"]},
      "Neighbour": {"ElfList": {"0": {"FollowLead": true}}},
      "NeighbourTown": {"RoadShop": {"RoadShopItemList": {"0": {"AdvertState": "Advert"}}}}})"});
  // Looks at Marlow's town as a guest first, where his elf must be seen as well. The steps below
  // then run in Wren's own town.
  Client wren = Enter(kGuest, kMarlow);
  ExpectHolds(wren.State, R"({"TownBag/Resident/Elf/Name": "Ember"})");
  wren.Ask("TSAccountByeReq");
  wren = Enter();
  // The order of the steps matters, since they share one world. For example, the five goods put
  // into the guild's storage are what the queries after it find, and a guild can be founded only
  // after Wren has quit the old one and found a name that is free.
  struct {
    const char *request, *fields;
    const char* holds;  // the answer's fields, and the notifications after it as "News"
  } steps[] = {
      {"ChatSpecialMegaphoneSendReq", R"({"Message": "Hey"})", R"({"Result": "UnderflowTicket", "News/0": null})"},
      {"ChatMegaphoneSendReq", R"({"Message": "Hey"})",
       R"({"TicketChangeList/0/TicketItemChangeCount/NewCount": 1, "News/0/Type": "ChatChangeNoti"})"},
      {"LetterReadReq", R"({"LetterNo": 1})", R"({"LetterDetail/Nickname": "Marlow"})"},
      {"FriendFollowerPaperReq", R"({"PageNo": 1})", R"({"FollowerPaper/ItemList/1/Relation": "Follower"})"},
      {"FriendHelperPaperReq", R"({"PageNo": 2})", R"({"HelperPaper/PageNo": 2})"},
      {"FriendSupplyHelpNeederPaperReq", R"({"PageNo": 1})",
       R"({"SupplyHelpNeederPaper/ItemList/0/Nickname": "Marlow"})"},
      {"FriendCareHelpNeederPaperReq", R"({"PageNo": 1})", R"({"CareHelpNeederPaper/PageNo": 1})"},
      {"FriendRecommendationListReq", "{}", R"({"RecommendationList": {"0/Nickname": "Pike", "3": null}})"},
      {"FriendSearchNicknameReq", R"({"Nickname": "sor"})", R"({"FindFriendList/0/LevelPoint": 31})"},
      {"FriendSearchReq", R"({"AvatarId": 1})", R"({"Result": "Success", "FindFriend": null})"},
      {"InvitationBindReq", R"({"RewardId": 10001})", R"({"Result": "BadInvitationCode"})"},
      {"AvatarPreviewReq", R"({"AvatarId": 1000000000056780000})",
       R"({"Preview": {"SignIcon": "Guild_Emblem_1", "FollowerCount": 1, "Elf/Name": "Ember"}})"},
      {"AvatarPreviewReq", R"({"AvatarId": 1000000000077770000})",
       R"({"Preview": {"Greeting": "The kettle is on.", "GameFriendCount": 1}})"},
      {"RoadShopAdvertPaperReq", "{}", R"({"AdvertPaper/ItemList/0": {"Nickname": "Marlow", "Price": 50}})"},
      {"RoadShopItemAdvertReq", R"({"SlotNo": 1})", R"({"CanAdvertAt": "2026-01-01T12:10:00"})"},
      {"RoadShopItemIncomeCollectReq", R"({"SlotNo": 1})", R"({"Result": "NotYetSoldOut"})"},
      {"RoadShopItemRemoveReq", R"({"SlotNo": 1})", R"({"BarnChangeList/0/BarnItemChangeCount/NewItemCount": 6})"},
      {"RoadShopCapacityIncreaseReq", "{}", R"({"RoadShopChangeList/0/RoadShopChangeCapacity/Capacity": 7})"},
      {"AssociationQueryReq", R"({"AssociationName": "The ", "PageNum": 2, "PageSize": 1})",
       R"({"News/0/Fields": {"Pages": 2, "AssociationInfos/0/ChairmanName": "Pike"}})"},
      {"AssociationDetailReq", R"({"AssociationId": 7})", R"({"News/0/Fields/AssociationMemberInfo/TotalCount": 3})"},
      {"AssociationCreateReq", R"({"AssociationName": "Mine"})", R"({"Result": "AssociationCreateChairmanIdError"})"},
      {"AssociationStorageItemAddReq", R"({"ItemRef": 52001, "Count": 6})",
       R"({"Result": "AssociationStorageCountError"})"},
      {"AssociationStorageItemAddReq", R"({"ItemRef": 52001, "Count": 5})",
       R"({"News/0/Fields/BarnChangeList/0/BarnItemChangeCount/NewItemCount": 0,
           "News/1/Fields/AssociationBarnChangeList/0/BarnItemChangeCount/NewItemCount": 5})"},
      {"AssociationStorageItemQueryReq", R"({"EndTime": "2027-01-01T00:00:00"})",
       R"({"News/0/Fields/AssociationAccessRecordInfo/Records/0/NickName": "Wren"})"},
      {"AssociationStorageBarnItemDetailReq", R"({"ItemRef": 52001})",
       R"({"News/0/Fields/BarnDetailList/0/BarnItemCount": 5})"},
      {"AssociationBarnFreshReq", "{}", R"({"News/0/Fields/Barn/TypeCount": 5})"},
      {"AssociationMemberScoreQueryReq", "{}", R"({"News/0/Fields/ScoreRankInfos/2/NickName": "Marlow"})"},
      {"AssociationPermissionQueryReq", "{}", R"({"News/0/Type": "AssociationPermissionQueryNoti"})"},
      {"AssociationAutoApproveQueryReq", "{}", R"({"News/0/Fields/MinLevel": 12})"},
      {"AssociationAnnouncementReq", R"({"Announcement": "Tea"})",
       R"({"News/1/Fields/AssociationInfo/Announcement": "Tea"})"},
      {"AssociationLrLandQueryReq", "{}", R"({"News/0/Type": "AssociationLrLandQueryNoti"})"},
      {"AssociationFarmCropWaterRecordReq", R"({"FarmNo": 1})", R"({"News/0/Fields/FarmNo": 1})"},
      {"AssociationMemberGradeReq", R"({"AvatarId": 1000000000024680000, "Grade": "Kick"})",
       R"({"Result": "AssociationPermissionDenied"})"},
      {"AssociationDissolveReq", "{}", R"({"Result": "AssociationPermissionDenied"})"},
      {"AssociationQuitReq", "{}", R"({"News/0/Type": "AssociationQuitNoti"})"},
      {"AssociationCreateReq", R"({"AssociationName": "The Reed Cutters"})",
       R"({"Result": "AssociationCreateNameError"})"},
      {"AssociationCreateReq", R"({"AssociationName": "Mine"})",
       R"({"News/0/Fields/AssociationBag/AssociationGrade": "Chairman"})"},
      {"AssociationPermissionEditReq",
       R"({"AssociationPermissions": [{"Grade": "R1", "Permission": "Take", "IsPossess": true}]})",
       R"({"News/1/Type": "AssociationPermissionChangeNoti"})"},
      {"AssociationDissolveReq", "{}", R"({"News/0/Type": "AssociationDissolveNoti"})"},
      {"AssociationApplyReq", R"({"AssociationId": 7})", R"({"News/0/Fields/Result": "AssociationApplyTimeError"})"},
  };
  for (auto& step : steps) {
    SCOPED_TRACE(std::string(step.request) + step.fields);
    Json answer = wren.Ask(step.request, step.fields);
    // Adds the notifications to the answer, so that one expectation can cover both. Taking them
    // after each step also makes "News/0" the first one that this step has caused.
    answer["News"] = wren.TakeNews();
    ExpectHolds(answer, step.holds);
  }
  // Marlow makes this purchase, with -1 as the town that he enters.
  ExpectHolds(Enter(kFriend, -1).Ask("NpcTownRoadShopItemBuyReq", R"({"SlotNo": 4})"),
              R"({"TicketChangeList/0/TicketItemChangeCount/NewCount": 1})");
  // Many steps above are meant to be refused. Even so, the sandbox must not have complained about
  // any request.
  EXPECT_THAT(sandbox_->Complaints(), testing::IsEmpty());
}

// Asks for the same page before and after Wren has cared for the pet in the town she visits.
// Marlow must be on it the first time and gone the second.
TEST_F(SandboxSociety, AFriendNeedsNoHelpWithAPetThatHasGotIt) {
  Begin({.Situation = "Village"});
  Client wren = Enter(kGuest, kMarlow);
  const char *ask = "FriendCareHelpNeederPaperReq", *page = R"({"PageNo": 1})";
  ExpectHolds(wren.Ask(ask, page), R"({"CareHelpNeederPaper/ItemList/0/Nickname": "Marlow"})");
  EXPECT_EQ(wren.Ask("FieldPetCareReq", R"({"FieldPetNo": 1})")["Result"], "Success");
  ExpectHolds(wren.Ask(ask, page), R"({"CareHelpNeederPaper/ItemList/0": null})");
}

// The photograph keeps the old hair even if nobody has loaded it before the change.
TEST_F(SandboxSociety, APhotographStaysAsItWasWhenOnesHairChanges) {
  Begin();
  // Changes the hair from 100007 to 100008 and keeps face 4, hair color 3 and skin color 2, so the
  // old picture and a wrongly renewed one differ in the first number of the file's name. The
  // picture is requested for the first time after this.
  Enter().Ask("OutfitBeautyReplaceReq", R"({"HairRef": 100008, "FaceRef": 4, "HairColorRef": 3, "SkinColorRef": 2})");
  EXPECT_EQ(AskWeb(sandbox_->WebPort(), "GET", "/images/1000000000012340000.jpg").Body,
            engine::Files::Read("sandbox/world/images/faces/100007-4-3-2.png"));
}

// Gathers the outfit of each known person from the preview, then compares it with the other places
// that show the same person: the halls, visitors in the town, shouts in the chat, and the person's
// own town.
TEST_F(SandboxSociety, EverybodyHasOneFaceWhereverTheyAreSeen) {
  Begin({.Situation = "Guild", .Patch = R"({"Operators": {"Visitors": 2, "Guests": ["Marlow", "Pip", "Reed"]}})"});
  Client wren = Enter();
  wren.Ask("TownLoadFinishedReq");
  Json people = wren.Ask("FriendRecommendationListReq")["RecommendationList"];
  // Marlow is added by hand, so that he is checked along with the recommended people.
  people.push_back({{"AvatarId", kMarlow}, {"Nickname", "Marlow"}});
  std::map<std::int64_t, Json> looks;
  std::set<std::string> names;
  for (const Json& one : people) {
    std::int64_t id = one["AvatarId"];
    looks[id] = wren.Ask("AvatarPreviewReq", Json{{"AvatarId", id}}.dump())["Preview"]["Outfit"];
    EXPECT_EQ(AskWeb(sandbox_->WebPort(), "GET", fmt::format("/images/{}.jpg", id)).Status, 200) << one;
    names.insert(one["Nickname"]);
  }
  EXPECT_THAT(names, testing::IsSupersetOf({"Sorrel", "Nell", "Fern", "Pip", "Reed"}));

  // People who were not among those gathered are passed over. The check for contains also keeps
  // operator[] from adding an empty outfit for them.
  auto expectLook = [&](std::int64_t id, const Json& outfit) {
    if (looks.contains(id)) EXPECT_EQ(looks[id], outfit) << id;
  };
  for (int hall = 1; hall <= 2; hall++) {
    const Json records = wren.Ask("FameHallRecordReq", Json{{"HallNo", hall}}.dump())["Hall"]["RecordList"];
    for (const Json& record : records) expectLook(record["AvatarId"], record["Outfit"]);
  }
  // Gives the visitors five minutes to arrive and to shout, as their looks come with the
  // notifications.
  Pass(300);
  for (const Json& news : wren.TakeNews()) {
    const Json& fields = news["Fields"];
    if (fields.contains("PeerInfo")) expectLook(fields["ActorId"], fields["PeerInfo"]["Outfit"]);
    const Json::json_pointer shout("/ChatChangeList/0/ChatChangeSpecialMegaphoneMessage/HairRef");
    // A shout carries the hair but no whole outfit, so just this part is compared, with that of
    // Marlow.
    if (fields.contains(shout)) EXPECT_EQ(fields[shout], looks[kMarlow]["HairRef"]);
  }
  // Wren has to leave her own town before she can see Sorrel at home, whose outfit is in the state
  // of that town.
  wren.Ask("TSAccountByeReq");
  constexpr std::int64_t kSorrel = 1000000000024680000;
  expectLook(kSorrel, Enter(kGuest, kSorrel).State["TownBag"]["Resident"]["Outfit"]);
}

// Marlow is put out of the guild first, as he could not apply to it while he is a member. Then
// Wren refuses him, and he must learn of it by mail.
TEST_F(SandboxSociety, AGuildTellsWhomItDoesNotTake) {
  Begin({.Situation = "Guild"});
  Client wren = Enter(), marlow = Enter(kFriend);
  // Both decisions name Marlow and differ in the request, the field and the verdict.
  auto decide = [&](const char* request, const char* field, const char* verdict) {
    return wren.Ask(request, Json{{"AvatarId", kMarlow}, {field, verdict}}.dump())["Result"];
  };
  EXPECT_EQ(decide("AssociationMemberGradeReq", "Grade", "Kick"), "Success");
  marlow.Ask("AssociationApplyReq", R"({"AssociationId": 9})");
  // Leaves the mail about the refusal as the first news.
  marlow.TakeNews();
  EXPECT_EQ(decide("AssociationApplyAuditReq", "AuditStatus", "Refuse"), "Success");
  ExpectHolds(marlow.TakeNews(), R"({"0/Fields/MailChangeList/0/MailChangeAdd/NewMail/Title": "Ferrymen"})");
  // The refusal has used up the application, so there is none left to withdraw.
  EXPECT_EQ(marlow.Ask("AssociationWithdrawApplyReq", R"({"AssociationId": 9})")["Result"],
            "AssociationWithdrawApplyError");
}

// Follows the score of guild 9 through two weekly rounds, in which goods come in, a giver leaves,
// goods are taken out, and the servers restart.
TEST_F(SandboxSociety, AGuildKeepsItsPointsWhoeverLeaves) {
  // In an older kept town, "GivenBefore" may be larger than all that the guild has been given.
  BeginKept({.Situation = "Guild", .Patch = R"({"Society": {"Guilds": {"9": {"GivenBefore": 9999}}}})"});
  Client wren = Enter(), marlow = Enter(kFriend);
  // Asks for the ranks of one round and picks guild 9 out of them. What Find returns is
  // dereferenced unchecked, so the guild must be listed even if its score is 0.
  auto scoreIn = [&](int round) {
    Json ranks = wren.Ask("ActivityRankReq", fmt::format(R"({{"ActivityId": 1, "SeasonId": 1, "RoundId": {}}})",
                                                         round))["AllianceActivityRanks"];
    return sandbox::Number(*sandbox::Find(ranks, "AssociationId", 9), "TotalScore");
  };
  auto give = [](Client& member, int carrots) {
    return member.Ask("AssociationStorageItemAddReq", Json{{"ItemRef", 50001}, {"Count", carrots}}.dump())["Result"];
  };
  EXPECT_EQ(give(marlow, 5), "Success");
  // A carrot counts 4 points, so 5 carrots give 20.
  EXPECT_EQ(scoreIn(3), 5 * 4);
  Pass(7 * 86'400);
  // A week later round 4 runs, and the points of round 3 must not be carried over.
  EXPECT_EQ(scoreIn(4), 0);
  EXPECT_EQ(give(marlow, 2), "Success");
  marlow.Ask("AssociationQuitReq");
  // Marlow has quit, but the 8 points for his 2 carrots stay with the guild.
  EXPECT_EQ(scoreIn(4), 2 * 4);
  // Goods that are taken out lower the score of this round, but not below 0.
  EXPECT_EQ(wren.Ask("AssociationStorageItemRemoveReq", R"({"ItemRef": 50001, "Count": 20})")["Result"], "Success");
  // The 20 pieces taken out count 80 points, which leads from 8 to -72. The score shown is 0.
  EXPECT_EQ(scoreIn(4), 0);
  StartAnew(60);
  wren = Enter();
  EXPECT_EQ(give(wren, 20), "Success");
  // The 20 pieces that come back lead from -72 to 8. If the 0 had been stored as the score, the
  // guild would now have 80 points for goods that were its own. The restart before it checks that
  // the debt is kept as well.
  EXPECT_EQ(scoreIn(4), 2 * 4) << "what was only borrowed earns nothing";
}

// Marlow is the chairman here. While nobody plays him, the application is accepted without him.
// Once he is played, the decision must be left to him.
TEST_F(SandboxSociety, AGuildWhoseChairmanNobodyPlaysTakesApplicants) {
  Begin({.Patch = R"({"Society": {"Guilds": {"90": {"AssociationName": "Owls",
      "Members": {"Neighbour": {"Grade": "Chairman", "CreateAt": "now"}}}}}})"});
  Client wren = Enter();
  wren.Ask("AssociationApplyReq", R"({"AssociationId": 90})");
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/AuditStatus": "None"})");
  // The first answer leaves the application open, and half a minute later it is decided.
  Pass(31);
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/AuditStatus": "Pass"})");

  wren.Ask("AssociationQuitReq");
  // Two days pass because a guild does not take somebody who has just left one.
  Pass(2 * 86'400);
  wren.Ask("AssociationApplyReq", R"({"AssociationId": 90})");
  Client marlow = Enter(kFriend);
  Pass(31);
  // The same 31 seconds have passed as before, but this time Marlow is there. His verdict can
  // succeed only if the application is still open.
  EXPECT_EQ(marlow.Ask("AssociationApplyAuditReq", Json{{"AvatarId", kWren}, {"AuditStatus", "Pass"}}.dump())["Result"],
            "Success")
      << "it was not decided for him";
}

TEST_F(SandboxSociety, AGuildOfPeopleFarAwayTakesApplicants) {
  Begin(
      {.Patch = R"({"Society": {"Guilds": {"90": {"AssociationId": 90, "AssociationName": "Owls", "Members": {}}}}})"});
  Client wren = Enter();
  // Guild 91 is not the one that the patch describes. The status "None" shows that the application
  // is taken all the same and waits for a decision.
  wren.Ask("AssociationApplyReq", R"({"AssociationId": 91})");
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/AuditStatus": "None"})");
}

// The crowd adds 30 followers. Page 2 begins with number 19 and ends with number 30, which makes
// 12 entries at the indexes 0 to 11, so the first 18 must be on page 1.
TEST_F(SandboxSociety, ACrowdFollowsPageByPage) {
  BeginKept({.Patch = R"({"Society": {"Crowd": 30}})"});
  Client wren = Enter();
  ExpectHolds(
      wren.Ask("FriendFollowerPaperReq", R"({"PageNo": 2})"),
      R"({"FollowerLastPageNo": 2, "FollowerPaper/ItemList": {"0/Nickname": "Fan 19", "11/Nickname": "Fan 30", "12": null}})");
  // A thousand towns in the state would slow down every request.
  wren.Ask("RoadShopAdvertPaperReq");
  // Reads the world as it was written to the folder, which is why this test uses a kept one.
  EXPECT_LT(sandbox::ReadJson(folder_.Path() + "/World.json")["Society"]["Towns"].size(), 10);
}

// Marlow waits in a town to see whether a visitor asks him for a talk. The cases differ in his
// preference, in the town, and in whether Wren asks him first.
TEST_F(SandboxSociety, AVisitorAsksForATalkWhereSheIsUnlessAFriendDoes) {
  Begin({.Patch = R"({"Operators": {"Visitors": 1}})"});
  Client wren = Enter(), marlow = Enter(kFriend);
  // Brings Marlow into the town anew and watches the six seconds from the 40th on. Whatever came
  // before, also through the given action, is thrown away, so the result tells about a question in
  // this short span alone.
  auto isAsked = [&](
                     std::int64_t town, const std::function<void()>& meanwhile = [] {}) {
    marlow.Ask("TSAccountByeReq");
    marlow = Enter(kFriend, town);
    marlow.Ask("TownLoadFinishedReq");
    Pass(40);
    meanwhile();
    marlow.TakeNews();
    Pass(6);
    return marlow.TakeNews().dump().find("OneToOneChatChangePropose") != std::string::npos;
  };
  const char* toMarlow = R"({"TargetAvatarId": 1000000000056780000})";
  EXPECT_FALSE(isAsked(kMarlow)) << "he lets only his friends talk to him";
  marlow.Ask("AvatarPreferenceUpdateReq",
             R"({"AvatarPreferenceList": [{"Type": "OneToOneChatPropose", "Active": true}]})");
  // Wren asks within the action, so her own question is dropped with the old news. What is checked
  // is that the visitor keeps silent while it is open.
  EXPECT_FALSE(isAsked(kMarlow, [&] { wren.Ask("OneToOneChatProposeReq", toMarlow); }));
  // Wren's question is just six seconds old, so it can still be accepted.
  EXPECT_EQ(
      marlow.Ask("OneToOneChatProposeReplyReq", R"({"ProposerId": 1000000000012340000, "Type": "Accept"})")["Result"],
      "Success");
  wren.Ask("TownLoadFinishedReq");
  // Wren's town has been running for 30 seconds when Marlow sets out for it, so the watched span
  // begins after 70 seconds there instead of 40.
  Pass(30);
  EXPECT_FALSE(isAsked(kWren)) << "she has left in the meantime";

  EXPECT_TRUE(isAsked(kMarlow));
  // Lets the visitor's question run out, since Marlow could not ask somebody else while it is
  // open.
  Pass(40);
  EXPECT_EQ(marlow.Ask("OneToOneChatProposeReq", R"({"TargetAvatarId": 1000000000077770000})")["Result"], "Success")
      << "her own question is over";
  Pass(4);
  // Four seconds after his question Marlow counts as being in a talk, so Wren is turned away.
  EXPECT_EQ(wren.Ask("OneToOneChatProposeReq", toMarlow)["Result"], "TargetAlreadyOnChat");
}

// As long as nobody has played Marlow, one of his lands gets closed while Wren visits him. The two
// rounds compare this with a Marlow who has been played before.
TEST_F(SandboxSociety, MarlowKeepsHisLandsOnceSomebodyPlaysHim) {
  for (bool isPlayed : {false, true}) {
    Begin({.Situation = "Village"});
    // The comma makes both calls depend on the condition.
    if (isPlayed) Enter(kGuest), Enter(kFriend).Ask("TSAccountByeReq");
    Client wren = Enter(kGuest, kMarlow);
    wren.Ask("TownLoadFinishedReq");
    // Just over two minutes in his town are enough for the land to be closed.
    Pass(121);
    wren.Ask("TSAccountByeReq");
    // Looks at the second land in the list. One without a "Lock" field counts as open.
    auto isClosed = [](const Client& client) { return client.State["TownBag"]["TownRefList"][1].value("Lock", false); };
    EXPECT_EQ(isClosed(Enter(kGuest, kMarlow)), !isPlayed);
    EXPECT_FALSE(isClosed(Enter(kFriend))) << "whoever comes to play him gets it back";
  }
}

// Marlow must have pet 201 at his side while his other pet stays where it is, in the town or in
// the bag.
TEST_F(SandboxSociety, MarlowGetsAPetAtHisSideBesideTheOneInHisTownOrBag) {
  Begin({.Patch = R"({"Neighbour": {"AvatarLevel": {"Level": 18}}})"});
  Enter();
  // The second visit checks that he does not get the pet once more. A further one would show up in
  // the bag, which has to stay empty.
  for (int visit = 0; visit < 2; visit++) {
    Client marlow = Enter(kFriend);
    ExpectHolds(marlow.State, R"({"AvatarBag": {"MyPet/PetRef": 201, "PetItemList/0": null},
                                  "TownBag/FieldPet/FieldPetList/0/PetRef": 101})");
  }
  // Now his pet 102 lies in the bag and the town has none. The null at index 1 says that the bag
  // still holds this one alone.
  Begin({.Patch = R"({"Neighbour": {"AvatarLevel": {"Level": 18}, "PetItemList": [{"PetItemNo": 1, "PetRef": 102}]},
                      "NeighbourTown": {"FieldPet": null}})"});
  Enter();
  ExpectHolds(Enter(kFriend).State, R"({"AvatarBag": {"MyPet/PetRef": 201, "PetItemList/1": null}})");
}
