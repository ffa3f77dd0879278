/*
 * Checks which pop-ups a UIManager brings up by itself, and in what order: the events' screen, the
 * level guide, the fame effect, spoilt goods, announcements and a chance shop offer. A test fills
 * the player's data, queues with AddEventPopup() or AddLevelGuidePopup(), calls ShowEventPopUp(),
 * lets time run and then looks at which widget is open. What has been shown is remembered in
 * Preferences and in the player's local data, which outlast a UIManager. The fixture therefore
 * erases those marks before and after each test, and tests make a new UIManager when only the
 * stored marks should count.
 */
#include "engine/platform/files/Preferences.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/UIStateBase.h"
#include "game/ui/screens/fame/FameEffectWidget.h"
#include "game/ui/screens/news/AnnouncementDetailWidget.h"
#include "game/ui/screens/shop/ChanceShopWidget.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Barn.h"
#include "schema/wire/ChanceShop.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Notice.h"
#include "schema/wire/Tutorial.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/TownWidgetTest.h"

#include <gmock/gmock.h>

namespace {

using Key = PlayerLocalData::Key;

constexpr std::string_view kEvents = "Login Event Widget", kAnnouncement = "Announcement/AnnouncementDetailWidget";

class EventPopupsTest : public TownWidgetTest {
 protected:
  // The order matters: Forget() deletes EventPopup_Time, so BeAwayForADay() has to write it
  // afterwards. The player starts at level six with the tutorial closed, because the tests below
  // expect no event at level five.
  EventPopupsTest() {
    Forget();
    BeAwayForADay();
    // These tests only open the events' screen. Its component is disabled and never starts.
    MakeTemplate(kEvents, "LoginEventWidget enabled=\"false\"");
    me->EventData = std::make_shared<AvatarEventData>();
    me->Level = me->RewardLevel = 6;
    me->Tutorial = std::make_shared<Kivra::Tutorial>();
    me->Tutorial->SetState(Kivra::TutorialState::Closed);
    Run();  // lets the game look for events while there are none
  }
  // The marks live outside the fixture, so leaving them would hold back pop-ups in whichever test
  // runs next.
  ~EventPopupsTest() override { Forget(); }

  // Afterwards no time of a last pop-up is stored at all, which is the state of a first day and
  // not the same as having been away for a day.
  static void Forget() {
    for (auto* key : {"LastDay", "isPopupDisabledList"}) engine::Preferences::Instance().Remove(key);
    for (Key key : {Key::EventPopup_Time, Key::LevelGuidePopup_Level}) DataManager::Instance().Local->Delete(key);
  }
  // Dates the last event pop-up to this time yesterday, by the local clock, so that today's is due
  // again.
  static void BeAwayForADay() {
    DataManager::Instance().Local->Set(Key::EventPopup_Time, engine::Clock::LocalNow().AddDays(-1));
  }
  // The entry is shared with the player's list, so a caller can still change it through the
  // returned pointer, as the test below does with isNew.
  std::shared_ptr<EventData> AddEvent(PayEventType type, std::int32_t id) {
    return me->EventData->EventList.emplace_back(std::make_shared<EventData>(type, id, nullptr, nullptr));
  }
  // Returns whether the events' screen opens by itself, and closes it again.
  bool ComesUp(UIManager& manager) {
    manager.ShowEventPopUp();
    Run(0.2);
    // Has to be read before the return to the basic state, which closes the screen and leaves the
    // next call the same starting point.
    bool isShown = ui.CurrentViewWidgetID() == kEvents;
    ui.ChangeToBasicState();
    Run(0.1);
    return isShown;
  }
};

TEST_F(EventPopupsTest, AnEventComesUpOnceADay) {
  // Row 1 writes its type in lower case and still has to match PayEventType::GoalItemEvent; its
  // EventID 5 is the id of the event added below. Row 2 has no event in the player's data until
  // AddEvent() is called for it further down.
  tables.Set("UIEvent", R"({"1": {"ID": 1, "Type": "goalitemevent", "EventID": 5, "ShowType": 1},
                            "2": {"ID": 2, "Type": "PeriodItemEvent", "IsNew": true, "ShowType": 1}})");
  AddEvent(PayEventType::GoalItemEvent, 5);
  {
    UIManager today;
    // The event is queued at level five and not queued again before it is expected at level six.
    // The level must therefore be weighed when pop-ups are shown, and a refusal must neither drop
    // the event nor use up the day.
    me->Level = me->RewardLevel = 5;
    today.AddEventPopup();
    EXPECT_FALSE(ComesUp(today));
    me->Level = me->RewardLevel = 6;
    EXPECT_TRUE(ComesUp(today)) << "as soon as the player has come that far";
    // Queueing the same event again on the same day must bring nothing, even within one manager.
    today.AddEventPopup();
    EXPECT_FALSE(ComesUp(today));
  }
  // A new UIManager stands for a new start of the game.
  UIManager again;
  again.AddEventPopup();
  EXPECT_FALSE(ComesUp(again));
  AddEvent(PayEventType::PeriodItemEvent, 1)->isNew = true;
  UIManager withNews;
  withNews.AddEventPopup();
  // Visiting comes after queueing, so the event marked as new is already waiting when ComesUp()
  // asks. It still must not open in another town.
  VisitAnotherTown();
  EXPECT_FALSE(ComesUp(withNews));
}

TEST_F(EventPopupsTest, NoEventComesUpForNewcomers) {
  tables.Set("UIEvent", R"({"1": {"Type": "Attendance", "ShowType": 1}})");
  AddEvent(PayEventType::Attendance, 0);
  // Each call starts with a fresh UIManager, so nothing queued at level five can be what shows up
  // at level six.
  auto comesUp = [&] {
    UIManager started;
    started.AddEventPopup();
    return ComesUp(started);
  };
  me->Level = me->RewardLevel = 5;
  EXPECT_FALSE(comesUp());
  me->Level = me->RewardLevel = 6;
  // Takes away yesterday's mark too, so the second call runs with no stored time, and a missing
  // time must count as due.
  Forget();
  EXPECT_TRUE(comesUp()) << "also on the first day";
}

TEST_F(EventPopupsTest, WhatIsDueComesUpOneAfterTheOther) {
  constexpr std::string_view kFame = "Fame Effect Widget", kSpoilt = "ExpiredStuffWidget";
  MakeTemplate(kFame, "FameEffectWidget enabled=\"false\"");
  MakeTemplate(kSpoilt, "WidgetBase");
  tables.Set("UIEvent", R"({"1": {"Type": "Attendance", "ShowType": 1}})");
  AddEvent(PayEventType::Attendance, 0);
  // RewardLevel falls to 5 while Level stays at 6. The events' screen is still expected, and still
  // first.
  me->RewardLevel--;
  me->FameChangeList = RecordsOf<Kivra::FameChangeBase>(R"([{"FameChangeFame": {"OldFameRef": 1, "NewFameRef": 2}}])");
  me->ExpireBarn = RecordsOf<Kivra::BarnItem>(R"([{"BarnItemRef": 1}])");
  UIManager started;
  started.AddEventPopup();
  started.ShowEventPopUp();
  // ShowEventPopUp() was called only once. Each return to the basic state has to be enough to
  // bring up the next in line: events, then fame, then spoilt goods.
  for (std::string_view next : {kEvents, kFame, kSpoilt}) {
    Run(0.2);
    EXPECT_EQ(ui.CurrentViewWidgetID(), next);
    ui.ChangeToBasicState();
  }
}

TEST_F(EventPopupsTest, TheGuideOfLevelFourGoesBeforeEvents) {
  tables.Set("UIEvent", R"({"1": {"ID": 1, "Type": "GoalItemEvent", "ShowType": 1}})");
  AddEvent(PayEventType::GoalItemEvent, 5);
  UIManager manager;
  manager.AddEventPopup();
  // The events are already queued at this point, yet the guide, added later at level four, has to
  // be served first and leaves its level in the local data.
  me->Level = 4;
  manager.AddLevelGuidePopup();
  manager.ShowEventPopUp();
  EXPECT_EQ(DataManager::Instance().Local->Get(Key::LevelGuidePopup_Level, 0), 4);
  me->Level = 6;
  // The player is back at level six, but the queued event must not follow the guide in the same
  // manager.
  EXPECT_FALSE(ComesUp(manager));

  Forget();
  BeAwayForADay();
  me->Level = 4;
  manager.AddLevelGuidePopup();
  // Unloading has to drop the guide that was queued at level four. Otherwise it would go before
  // the events of the next player, as it did above.
  manager.UnloadGame();
  me->Level = 6;
  manager.AddEventPopup();
  EXPECT_TRUE(ComesUp(manager)) << "the next player has passed that level long ago";
}

TEST_F(EventPopupsTest, SeveralNewRanksAreCelebratedOnce) {
  MakeTemplate("Fame Effect Widget", "FameEffectWidget enabled=\"false\"");
  // One change of points only, then two changes of rank, from 1 to 2 and from 2 to 3. They have to
  // be merged into a single effect that begins at rank 1.
  me->FameChangeList = RecordsOf<Kivra::FameChangeBase>(R"([
      {"FameChangePoint": {"NewFamePoint": 5}},
      {"FameChangeFame": {"OldFameRef": 1, "NewFameRef": 2, "NewFamePoint": 20}},
      {"FameChangeFame": {"OldFameRef": 2, "NewFameRef": 3, "NewFamePoint": 30}}])");
  // Higher than the 30 points of the last record, so a manager that copied the record's points
  // would set the player back from 35 to 30.
  me->FamePoint = 35;
  ui.ShowFameEffect();
  EXPECT_EQ(me->FamePoint.Value(), 35) << "the player has won some since the sign-in";
  Run(0.2);
  auto* shown = widgets.Get<FameEffectWidget>("Fame Effect Widget");
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->oldFameRef, 1);
}

TEST_F(EventPopupsTest, AnnouncementsComeUpOneAfterTheOtherAndOnce) {
  auto announce = [&](std::int64_t id, std::int32_t popupNo) {
    auto info = std::make_shared<Kivra::AnnInfo>();
    info->SetAnnId(id);
    info->SetPopupNo(popupNo);
    me->AnnouncementList.push_back(std::make_shared<AnnouncementData>(info));
  };
  // The popup number decides: 5 goes before 3, and 0 does not come up at all. That is why
  // announcements 1, 2 and 3 are read as 3, 1.
  announce(1, 3);
  announce(2, 0);
  announce(3, 5);
  auto readAll = [&] {
    std::vector<std::int64_t> read;
    UIManager started;
    started.ShowEventPopUp();
    Run(0.3);
    // Destroying the open announcement makes room for the next, which gets a second to appear. The
    // loop ends when none follows, so the list holds the order of reading.
    while (auto* shown = widgets.Get<AnnouncementDetailWidget>(kAnnouncement)) {
      read.push_back(shown->data->ID());
      widgets.Destroy(kAnnouncement);
      Run(1);
    }
    return read;
  };
  UIManager left;
  left.ShowEventPopUp();
  Run(0.3);
  ASSERT_TRUE(widgets.Find(kAnnouncement));
  // Unloading has to break the chain, so that destroying the open announcement brings up no other.
  // Announcement 3 was open here and is still expected from readAll() below, so opening alone must
  // not mark it as read.
  left.UnloadGame();
  widgets.Destroy(kAnnouncement);
  Run(1);
  EXPECT_FALSE(widgets.Find(kAnnouncement)) << "the player has gone back to the title";
  EXPECT_THAT(readAll(), testing::ElementsAre(3, 1));
  // Announcements 1 and 3 are still in the player's list but must not return, although readAll()
  // makes a new UIManager: what was read is remembered outside of it.
  announce(4, 1);
  EXPECT_THAT(readAll(), testing::ElementsAre(4));
}

TEST_F(EventPopupsTest, AnOfferWaitsUntilThePlayerHasBeenBackForAWhile) {
  constexpr std::string_view kShop = "ChanceShop Widget";
  MakeTemplate(kShop, "ChanceShopWidget");
  auto change = std::make_shared<Kivra::ChanceShopChangeAdd>();
  change->SetSaleItemRef(9);
  auto offer = std::make_shared<Kivra::AvatarChanceShop>();
  offer->SetSaleItemRef(9);
  // The change only names sale item 9. The offer itself has to be in the player's list under the
  // same reference, as the last step of this test shows by emptying the list.
  me->AvatarChanceShopList = {offer};
  ui.ChangeToGUIView(kEvents, GUIViewOption::HUD);
  player->StartRoutine(ui.ShowFiveChance(change));
  // Fifteen seconds under an open screen must not count towards the wait. Nine seconds in the
  // basic state are then still too few, and after the interruption by placing something, twelve in
  // a row are enough.
  Run(15);
  ui.ChangeToBasicState();
  Run(9);
  EXPECT_FALSE(widgets.Find(kShop));
  ui.ChangeState(std::make_shared<UIStateBase>(UIState::PlaceOutdoor));
  Run(5);
  EXPECT_FALSE(widgets.Find(kShop)) << "something is in the player's hand";
  ui.ChangeToBasicState();
  Run(12);
  ASSERT_TRUE(widgets.Find(kShop));
  EXPECT_EQ(widgets.Get<ChanceShopWidget>(kShop)->chanceShopRef, 9);

  ui.ChangeToBasicState();
  auto expectNothing = [&](std::string_view reason) {
    player->StartRoutine(ui.ShowFiveChance(change));
    // Longer than the twelve seconds that sufficed above, so an offer that was still valid would
    // have opened the shop by now.
    Run(15);
    EXPECT_TRUE(ui.IsBasicState()) << reason;
  };
  // The offer runs out at this very moment and is over when the wait ends, so validity has to be
  // checked after the wait.
  offer->SetExpireAt(ServerNow());
  expectNothing("the player has found it in the banner");
  me->AvatarChanceShopList.clear();
  expectNothing("another player has signed in, to whom it was not made");
}

}  // namespace
