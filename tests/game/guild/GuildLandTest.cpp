/*
 * Plays the guild's own land from the player's side: giving and taking goods at the silo, reading
 * the records of it, and sowing and watering a plot with the guild's seeds. The fixture builds on
 * PlayedGuild with helpers that open the silo's two screens and find their rows by item or by day.
 * A test first arrives on the land and then works through touches, checking texts, the client's
 * data and the requests that reached the servers. Steps build on one another, because later
 * amounts, request counts and scores are sums of earlier transfers.
 */
#include "engine/platform/time/Clock.h"
#include "game/ui/screens/guild/fields/GuildCropSeedWidget.h"
#include "game/ui/screens/guild/records/DateSlot.h"
#include "game/ui/screens/guild/records/HistorySlot.h"
#include "game/ui/screens/guild/stores/AssStorageItemSlot.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "schema/wire/AssociationStorage.h"
#include "tests/game/guild/PlayedGuild.h"

#include <fmt/format.h>

namespace {

class GuildLand : public PlayedGuild {
 protected:
  static constexpr std::int32_t kCorn = 50003, kPeach = 51005, kBread = 20120;

  // The result is used as a count: 50 after ten carrots were given, 45 after five were taken out.
  static std::int64_t InGuildsSilo(std::int32_t stuff) { return Guild().AssSilo->FindItemByRefID(stuff); }

  void OpenStores() {
    TouchFixture(IdentifierType::AllianceWarehouse);
    Await("AssociationStorageWidget");
  }
  // The button is reached from the silo's screen, so OpenStores() has to come first.
  void OpenRecords() {
    Press("BtnInquire");
    Await("GuildDonateRecord Widget");
  }
  void Amount(std::string_view number) { Write("Amount/Input", number); }
  // RowOf() searches rows in view and throws when none fits, so the tab that holds the item must
  // be open: bread is looked up after the second tab was pressed.
  engine::SceneObject* Goods(std::int32_t stuff) {
    return RowOf<AssStorageItemData>(WaitFor("AssociationStorageWidget"),
                                     [stuff](auto& goods) { return goods.RefID == stuff; })
        ->At("Child");
  }
  // Slots that are not shown are passed over, so that a hidden one with the same date is not
  // touched.
  engine::SceneObject* Day(engine::DateTime day) {
    return RowOf<DateSlotData>(WaitFor("GuildDonateRecord Widget"),
                               [day](auto& one) { return one.isShow && one.nowtime == day; });
  }
  UIReuseGrid& Records() { return *WaitFor("GuildDonateRecord Widget")->At<UIReuseGrid>("Child/ListPanel/View/Rows"); }
};

TEST_F(GuildLand, KeepsWhatItsMembersStoreAndNotesItDown) {
  // The records are dated by the servers' days, not the device's.
  engine::Clock::SetTimeZone(engine::TimeSpan::FromHours(14));
  ArriveOnGuildLand();
  OpenStores();
  Picture("guild-silo");
  EXPECT_TRUE(Goods(kPeach)->At("Dim")->IsActive()) << "for who is on a higher level";
  PressAt(Goods(kPeach));
  EXPECT_FALSE(Find("FetchWidget"));

  // From here the same screen lists the player's own goods for giving. Its Close button leads back
  // to taking, where a touched row opens FetchWidget.
  Press("BtnSave");
  Picture("guild-give");
  PressAt(Goods(kCarrot));
  // The field keeps the amount between 1 and the 14 carrots the player has: 99 becomes 14, a
  // letter becomes 1, and 9 with one touch on plus becomes 10.
  Amount("99");
  EXPECT_EQ(TextOf("Amount/Input/Label"), "14/14");
  Amount("x");
  EXPECT_EQ(TextOf("Amount/Input/Label"), "1/14");
  Amount("9");
  Press("Button-Plus");
  EXPECT_EQ(TextOf("Amount/Input/Label"), "10/14");
  Picture("guild-give-carrots");

  // After a refusal the button can be touched again.
  constexpr int kStorageError = 33;
  servers->Misbehave("AssociationStorageItemAddReq", {.Result = kStorageError});
  Press("Button-Select");
  WaitForAnswer("AssociationStorageItemAddReq");
  PressAt(Goods(kCarrot));
  Amount("10");
  Press("Button-Select");
  // The 2 counts the refused request as well. The refusal must move nothing, so one gift of ten
  // leaves 14 - 10 = 4 carrots.
  WaitForAnswer("AssociationStorageItemAddReq", 2);
  Pass(0.5);
  EXPECT_EQ(InSilo(kCarrot), 4);
  EXPECT_EQ(InGuildsSilo(kCarrot), 50);

  Press("AssociationStorageWidget/Close");
  PressAt(Goods(kCarrot));
  Amount("5");
  Picture("guild-take");
  std::int64_t room = Me().Seed->Capacity();
  // Leaves room for four, one less than the five asked for. The old capacity has to be back before
  // the second touch, which uses the same open screen and amount.
  Me().Seed->SetCapacity(Me().Seed->TotalCount() + 4);
  Press("FetchWidget/Button-Select");
  EXPECT_TRUE(IsWritten("You have no room for so much."));
  Me().Seed->SetCapacity(room);
  Press("FetchWidget/Button-Select");
  WaitForAnswer("AssociationStorageItemRemoveReq");
  WaitUntil([] { return !Find("FetchWidget"); });
  EXPECT_EQ(InSilo(kCarrot), 9);
  EXPECT_EQ(InGuildsSilo(kCarrot), 45);
  EXPECT_EQ(TextOf("AssociationStorageWidget/Tabs/0/Usage"), "72");

  Press("AssociationStorageWidget/Tabs/1");
  PressAt(Goods(kBread));
  Picture("guild-take-bread");
  EXPECT_TRUE(IsWritten("8")) << "of the newer batch";
  // This refusal closes both screens and leaves one complaint, so the silo must be opened again
  // before the records can be reached.
  servers->Misbehave("AssociationStorageItemRemoveReq", {.Result = 2});
  Press("FetchWidget/Button-Select");
  WaitUntil([] { return !Find("FetchWidget") && !Find("AssociationStorageWidget"); });
  EXPECT_EQ(TakeComplaints().size(), 1u);
  OpenStores();

  // Another member's gift becomes the newest record, which checks that the list names who acted
  // and not just the player.
  EXPECT_EQ(
      servers->AskAsNeighbour("AssociationStorageItemAddReq", R"({"AssociationId": 9, "ItemRef": 50001, "Count": 3})"),
      "Success");
  OpenRecords();
  Picture("guild-records-empty");
  EXPECT_TRUE(IsWritten("Choose the days above"));
  Press("Range");
  // Written out instead of read from the clock, whose zone was moved by 14 hours above.
  engine::DateTime today(2026, 1, 1);
  PressAt(Day(today.AddDays(1)));
  EXPECT_TRUE(IsWritten("That day is yet to come."));
  // One touched day is enough for a range.
  PressAt(Day(today));
  Press("Sure");
  Press("Query");
  WaitForAnswer("AssociationStorageItemQueryReq");
  Pass(0.5);
  Picture("guild-records");
  EXPECT_FALSE(IsWritten("Choose the days above"));
  // Ten carrots given, five taken out and the neighbour's three. The two refused requests leave no
  // record.
  ASSERT_EQ(Records().Items().size(), 3u);
  auto newest = std::dynamic_pointer_cast<HistorySlotData>(Records().GetItem(0));
  EXPECT_EQ(newest->owm + newest->num + newest->opt, "MarlowCarrotx3Stored");
  // A carrot counts four points: 5 x 4 = 20 are lost here, and 10 x 4 = 40 were won by the gift.
  EXPECT_TRUE(IsWritten("-20")) << "for five carrots taken out";
  Press("Rank");
  WaitForAnswer("AssociationMemberScoreQueryReq");
  Pass(0.5);
  Picture("guild-scores");
  EXPECT_TRUE(IsWritten("110")) << "90 before, 40 for ten carrots, and 20 less for five";
}

TEST_F(GuildLand, ShowsLongRecordsPageByPage) {
  std::string records;
  // Records 0 to 59 are dated two days and an hour back, 60 to 119 a day earlier. Every third one
  // is a withdrawal, and the differing counts and scores tell the rows apart.
  for (int i = 0; i < 120; i++) {
    records += fmt::format(R"({}{{"CreateAt": "now-{}.01:00:00", "AccessType": "{}", "ItemRef": 50001, "Count": {},
        "NickName": "Augustus Featherstonehaugh", "Score": {}}})",
                           i ? "," : "", 2 + i / 60, i % 3 ? "Store" : "Collect", i + 1, i * 4);
  }
  ArriveOnGuildLand(R"({"Society": {"Guilds": {"9": {"Records": [)" + records + "]}}}}");
  OpenStores();
  engine::Clock::Turn(30 * 24 * 60 * 60);  // to a 31st, which not every month has
  OpenRecords();
  Press("Range");
  // Going back from 31 January passes November, which has 30 days. A month must be neither skipped
  // nor shown twice on the way.
  for (int month = 0; month < 3; month++) Press("Earlier");
  EXPECT_TRUE(IsWritten("2025-10"));
  for (int month = 0; month < 3; month++) Press("Later");
  EXPECT_TRUE(IsWritten("2026-1")) << "the present month comes last";
  // The first two touches choose a range, and the third begins a new one. Its later day may be touched first.
  PressAt(Day({2025, 12, 3}));
  PressAt(Day({2025, 12, 5}));
  PressAt(Day({2025, 12, 31}));
  // The earlier day is touched second, yet the range must read from the 24th to the 31st. It
  // covers the records, which were dated at arrival, before the clock was turned.
  PressAt(Day({2025, 12, 24}));
  Picture("guild-calendar");
  Press("Sure");
  EXPECT_TRUE(IsWritten("2025-12-24     -     2025-12-31"));
  Press("Range");
  EXPECT_TRUE(Day({2025, 12, 24})->At("Child/bg1")->IsActive()) << "is still marked";
  Press("Sure");
  servers->Misbehave("AssociationStorageItemQueryReq",
                     Refusal<Kivra::AssociationStorageItemQueryNoti>("AssociationStorageItemQueryError"));
  // The first query is refused by a notice, and the second must still go out and fill the list.
  Press("Query");
  Press("Query");
  WaitForAnswer("AssociationStorageItemQueryReq", 2);
  Pass(0.5);
  Picture("guild-many-records");
  // Pages hold 50 records. Jumping to the last row loads the next page, giving 50, 100 and 120.
  // The repeated 120 shows that nothing more is asked for at the end: one refusal and three pages
  // make four requests.
  for (std::size_t rows : {50u, 100u, 120u, 120u}) {
    EXPECT_EQ(Records().Items().size(), rows);
    Records().SetPosition(static_cast<int>(rows) - 1);
    Pass(1);
  }
  EXPECT_EQ(servers->CountOf("AssociationStorageItemQueryReq"), 4) << "one of them refused";
  Picture("guild-last-records");
}

TEST_F(GuildLand, IsSownFromTheGuildsSiloAndWateredByItsMembers) {
  ArriveOnGuildLand();
  GoTo(Soil(3));
  Tap(Soil(3));
  Pass(1.5);
  Picture("guild-seeds");
  // Both counts are taken before sowing, since the ten seeds must come from the guild's silo and
  // leave the player's own untouched.
  std::int64_t own = InSilo(kCorn), guilds = InGuildsSilo(kCorn);
  auto seed = [this](std::int32_t crop) {
    return WaitFor("GuildCrop Seed Widget")->GetComponent<GuildCropSeedWidget>()->GetButton(crop);
  };
  // The finger stays down until Lift(), so the message is checked in the middle of the stroke.
  // Letting go must not send a request either.
  Stroke(seed(kWheat), {Soil(3)});
  EXPECT_TRUE(IsWritten("a plot takes 10"));
  Picture("guild-too-few-seeds");
  Lift();
  Pass(1);
  EXPECT_EQ(servers->CountOf("AssociationFarmCropAddReq"), 0);
  Stroke(seed(kCorn), {Soil(3)});
  Lift();
  WaitForAnswer("AssociationFarmCropAddReq");
  Pass(2);
  EXPECT_TRUE(Plot(3)->Data->HasCrop());
  EXPECT_EQ(InSilo(kCorn), own);
  EXPECT_EQ(InGuildsSilo(kCorn), guilds - 10);

  // The first tap on the sown plot waters it. The next one opens its info, whose time must run on
  // while the screen is open.
  Tap(Soil(3));
  WaitForAnswer("AssociationFarmCropWaterReq");
  Pass(2);
  Picture("guild-watered");
  Tap(Soil(3));
  Pass(1.5);
  Picture("guild-growing");
  EXPECT_EQ(TextOf("GuildCrop Info Widget/Name"), "Corn");
  std::string before = TextOf("GuildCrop Info Widget/Time");
  Pass(2);
  EXPECT_NE(TextOf("GuildCrop Info Widget/Time"), before);
  Skip(3600);
  Pass(1);
  EXPECT_EQ(TextOf("GuildCrop Info Widget/Time"), "Ripe");
  // Closes the info screen before the icon above the plot is tapped.
  PressBack();
  Pass(1);

  auto faces = GameManager::Scene->FXGroup->GetComponentsInChildren<UIPropProfile>();
  // Stops the test here if there is no icon, because front() of an empty list is undefined.
  ASSERT_EQ(faces.size(), 1u);
  Tap(faces.front()->object);
  WaitForAnswer("AssociationFarmCropWaterRecordReq");
  Await("Guild Other Water Info");
  Picture("guild-waterers");
  EXPECT_TRUE(IsWritten("Wren"));
}

}  // namespace
