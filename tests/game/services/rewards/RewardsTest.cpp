/*
 * Tests the bookkeeping between rewards that fly across the screen and the counters that wait for
 * them. A reward changes the real amount at once, while the shown amount, such as FxCoin or
 * FxTotalCount, follows when the effect lands or can no longer arrive. AssetChangesetManager holds
 * the waiting changes under effect IDs and applies them in its Update, which the fixture drives
 * together with the frames. Besides the normal flight, the tests cover destroyed targets, flushes,
 * late answers from the server, and the order and look of several rewards at once.
 */
#include "game/core/jobs/JobHelper.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/AssetJobs.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/flyins/FlyIns.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Level.h"
#include "schema/wire/Money.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Ticket.h"
#include "tests/support/game/RequestTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

class RewardsTest : public RequestTest {
 protected:
  // Defines just the designs that the tests use: a silo item that gives experience, a rare barn
  // item and two tickets. The manager is a singleton that outlives a test, so it is cleared both
  // here and in the destructor.
  RewardsTest() {
    tables.Set(
        "Stuff",
        R"({"5": {"Name": "Wheat", "Type": "Silo", "Exp": 2}, "6": {"Name": "Nail", "Type": "Barn", "Rare": "ExpandRare"}})");
    tables.Set("Ticket", R"({"20000": {"Name": "Coin"}, "20002": {"Name": "Plan", "Type": "CraftDesign_E"}})");
    changeset.Clear();
  }
  ~RewardsTest() override { changeset.Clear(); }
  // Discards the errors about missing icons, which are not packed for this test.
  void TearDown() override { TakeComplaints(); }

  // Advances in steps of 0.05 seconds and updates the changeset after each, because no game loop
  // does it here. Pass(0.1) therefore gives it two updates.
  void Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.05) {
      Run(0.05);
      changeset.Update();
    }
  }
  // The total and the change are set separately and are not checked against each other, so the
  // caller has to keep them consistent.
  static AssetArgs Coins(int total, int delta) {
    return AssetArgs().Set(RecordsOf<Kivra::AvatarMoneyChangeBase>(
        fmt::format(R"([{{"AvatarMoneyChangeCoin": {{"NewCoin": {}, "DeltaCoin": {}}}}}])", total, delta)));
  }
  // The count fills the new amount, the change and the total of the type alike, so the record
  // describes a silo that was empty before. Another ID yields a different item, even one without a
  // design.
  static Jobs::Changes<Kivra::SiloChangeBase> Wheat(int count, int stuffID = 5) {
    return RecordsOf<Kivra::SiloChangeBase>(fmt::format(
        R"([{{"SiloItemChangeCount": {{"SiloItemRef": {1}, "NewItemCount": {0}, "DeltaItemCount": {0}, "NewTypeCount": {0}}}}}])",
        count, stuffID));
  }
  static void Acquire(const AssetArgs& assets) { JobHelper::Run(Jobs::AcquireAssets({}, assets, false)); }
  // Searches again on every call, so effects that have been destroyed in the meantime are not
  // listed.
  std::vector<FlyInEffect*> Flying() const { return root->object->GetComponentsInChildren<FlyInEffect>(); }

  AssetChangesetManager& changeset = AssetChangesetManager::Instance();
};

TEST_F(RewardsTest, CoinsCountWhenTheyLand) {
  // The purse takes the place of the HUD as the target, so the place of arrival is known exactly.
  engine::SceneObject* purse = engine::SceneObject::New("Purse", root->object);
  purse->SetLocalPosition({400, 300, 0});
  Acquire(Coins(30, 30));
  ASSERT_EQ(Flying().size(), 1u);
  // The reference becomes null when the coin is destroyed, which the last check relies on. The
  // plain pointer from Flying would dangle by then.
  engine::Ref<CounterMagnet> coin = dynamic_cast<CounterMagnet*>(Flying()[0]);
  coin->targetObj = purse;
  coin->finalizeTimeOffset = 0;
  int arrivals = 0;
  // The handler must run exactly once, at the moment when the coin has reached the purse.
  coin->finalizeHandler = [&] {
    ++arrivals;
    EXPECT_NEAR(coin->object->Position().x, purse->Position().x, 0.01f);
  };
  // In mid-flight the two amounts differ: 30 are owned, 0 are shown.
  Pass(0.7);
  EXPECT_EQ(me->Money->Coin(), 30);
  EXPECT_EQ(me->Money->FxCoin.Value(), 0);
  Pass(1);
  EXPECT_EQ(me->Money->FxCoin.Value(), 30);
  EXPECT_EQ(arrivals, 1);
  EXPECT_FALSE(coin);
}

TEST_F(RewardsTest, NoCounterWaitsForAnEffectThatCannotArrive) {
  // In each round something else keeps the coin from landing, from a destroyed or inactive effect
  // to a HUD that is gone. The order matters, since the last round relies on the damage done by
  // the one before.
  const std::function<void()> mishaps[] = {
      [&] { Flying()[0]->object->Destroy(); },
      [&] { Flying()[0]->object->SetActive(false); },
      [&] { changeset.Flush(); },
      [&] {
        // Here the coin is already under way when its target vanishes, unlike in the last round,
        // where the HUD is missing from the start.
        Pass(0.5);
        MainHUDWidget::Find()->object->DestroyNow();
      },
      [] {},  // the mishap before this one has destroyed the HUD
  };
  int total = 0;
  for (const auto& mishap : mishaps) {
    // The total grows within the argument, so the third round sends a total of 30 with a change of
    // 10 and later expects 30 to be shown.
    Acquire(Coins(total += 10, 10));
    mishap();
    Pass(0.3);
    EXPECT_EQ(me->Money->FxCoin.Value(), total);
  }
  // Without a design no effect can show this item, but its count must still arrive, and without
  // the delay of a flight.
  Acquire(AssetArgs().Set(Wheat(3, 999)));  // no design has this number
  Pass(0.1);
  EXPECT_EQ(me->Seed->FxTotalCount, 3);
}

TEST_F(RewardsTest, WhatWasShownAtTheHarvestDoesNotCountAgain) {
  auto basket = std::make_shared<AssetBasketData>();
  const auto& wheat = *Designs().Stuff->Item(5);
  // The harvest shows 40000 at once, and the next line notes 1 more without an effect. The server
  // then reports 40003, so 40003 - 40001 = 2 remain to be shown by an effect of their own. Had the
  // basket been ignored, the harvest would have been counted twice.
  changeset.EnqueueRewardEffectStuff(*basket, 0, 0, wheat, 40000, 3, 0);
  changeset.EnqueueRewardEffectStuffInFieldNotShowEffect(*basket, wheat, 1);
  auto exp = RecordsOf<Kivra::AvatarLevelChangeBase>(R"([{"AvatarLevelChangeExp": {"NewExp": 6, "DeltaExp": 6}}])");
  Acquire(AssetArgs().Set(basket).Set(Wheat(40003)).Set(exp));
  EXPECT_EQ(Flying().size(), 3u) << "the crop, its experience, and the two more that the server gave";
  Pass(2);
  EXPECT_EQ(me->Seed->TotalCount(), 40003);
  // The shown amount must match the real one exactly; a surplus would point to a reward counted
  // twice.
  EXPECT_EQ(me->Seed->FxTotalCount, 40003);
  EXPECT_EQ(me->Stat->FxExp, 6);
  EXPECT_TRUE(Flying().empty());
}

// A flush happens, for example, when another request is refused or the player leaves the town.
TEST_F(RewardsTest, WhatAFlushHasTakenBackCountsWhenTheAnswerComes) {
  const auto& wheat = *Designs().Stuff->Item(5);
  auto exp = RecordsOf<Kivra::AvatarLevelChangeBase>(R"([{"AvatarLevelChangeExp": {"NewExp": 6, "DeltaExp": 6}}])");
  auto basket = std::make_shared<AssetBasketData>();
  changeset.EnqueueRewardEffectStuff(*basket, 0, 0, wheat, 7, 3, 0);
  // Two seconds are enough for the crop to land, so the flush has to take back an amount that was
  // already on show.
  Pass(2);
  changeset.Flush();
  EXPECT_EQ(me->Seed->FxTotalCount, 0);
  // The basket still lists the 7 as shown although the flush has undone them. They must not be
  // subtracted from the answer, or the counter would stay at 0.
  Acquire(AssetArgs().Set(basket).Set(Wheat(7)).Set(exp));
  Pass(2);
  EXPECT_EQ(me->Seed->FxTotalCount, 7);
  EXPECT_EQ(me->Stat->FxExp, 6);
}

TEST_F(RewardsTest, TheHigherOfTwoNewLevelsIsShownAtLast) {
  // Both IDs are taken before anything is queued, so each level waits for an effect of its own:
  // level 2 for the first and level 3 for the second.
  std::int64_t first = changeset.AssignFX(), second = changeset.AssignFX();
  for (auto [level, fxID] : {std::pair(2, first), {3, second}}) {
    changeset.EnqueueLevelFX(level - 1,
                             RecordsOf<Kivra::AvatarLevelChangeBase>(fmt::format(
                                 R"([{{"AvatarLevelChangeLevel": {{"NewLevel": {}}}}}])", level)),
                             fxID);
  }
  // The effects land in reverse. Level 3 is shown first, and the late level 2 must not pull the
  // display back.
  for (std::int64_t landed : {second, first}) {
    changeset.UnassignFX(landed);
    Pass(0.3);
  }
  EXPECT_EQ(me->FXLevel, 3);
}

TEST_F(RewardsTest, AfterASweepOverManyPlotsNothingIsLeftWaiting) {
  AssetBasketData basket;
  const auto& wheat = *Designs().Stuff->Item(5);
  // 200 plots with 2 each make 400. None of it may count after 0.1 seconds, and nothing may be
  // lost among so many effects.
  for (int plot = 0; plot < 200; plot++) changeset.EnqueueRewardEffectStuff(basket, 0, 0, wheat, 2, 0, 0);
  Pass(0.1);
  EXPECT_EQ(me->Seed->FxTotalCount, 0);
  Pass(3);
  EXPECT_EQ(me->Seed->FxTotalCount, 400);
  EXPECT_TRUE(Flying().empty());
}

TEST_F(RewardsTest, RewardsSetOutInColumnsOneAfterTheOther) {
  auto exp = RecordsOf<Kivra::AvatarLevelChangeBase>(R"([{"AvatarLevelChangeExp": {"NewExp": 6, "DeltaExp": 6}}])");
  auto tickets = RecordsOf<Kivra::TicketChangeBase>(R"([
    {"TicketItemChangeCount": {"TicketRef": 20000, "NewCount": 1, "DeltaCount": 1}},
    {"TicketItemChangeCount": {"TicketRef": 20001, "NewCount": 2, "DeltaCount": 2}}])");
  Acquire(Coins(5, 5).Set(exp).Set(Wheat(2)).Set(tickets));
  // Each pair is a horizontal offset and a delay. The first two rewards stand side by side at -50
  // and 50, the last two in the middle, and each starts later than the one before.
  const std::pair<float, float> expected[] = {{-50, 0}, {50, 0.7f}, {0, 1.4f}, {0, 2.4f}};
  auto flying = Flying();
  // The loop indexes the table by the number of effects, so a different count has to end the test
  // here.
  ASSERT_EQ(flying.size(), std::size(expected));
  for (std::size_t i = 0; i < flying.size(); ++i) {
    EXPECT_FLOAT_EQ(flying[i]->object->LocalPosition().x, expected[i].first) << i;
    EXPECT_FLOAT_EQ(flying[i]->startDelayInSec, expected[i].second) << i;
  }
  // Two ticket records with 1 and 2 share one effect that carries 3, while the next line shows
  // that the counts are still booked for each ticket.
  EXPECT_EQ(dynamic_cast<MagnetTicket&>(*flying[3]).value, 3);
  EXPECT_EQ(me->Ticket->GetCount(20001), 2);

  // Until its turn, nothing of a reward is seen, not even its number or the plate behind its icon.
  MagnetFurniture* beds = FlyIns::Furniture(1, 2);
  MagnetTicket* plan = FlyIns::Ticket(20002, 1);
  // Both delays are forced to 1 second, so the loop looks once before the start, at 0.6 seconds,
  // and once after it, at 1.2.
  beds->startDelayInSec = plan->startDelayInSec = 1;
  for (float alpha : {0, 1}) {
    Pass(0.6);
    EXPECT_EQ(beds->object->At<engine::Label>("Label")->FinalAlpha(), alpha);
    EXPECT_EQ(plan->object->At<engine::Sprite>("IconBG/BG_E")->FinalAlpha(), alpha);
  }
}

TEST_F(RewardsTest, SomethingRarePausesUntilItIsTapped) {
  MagnetItem *tapped = FlyIns::Stuff(6, 1), *admired = FlyIns::Stuff(6, 1);
  // HoldFX gives an ID that stays in progress until the effect releases it, which makes the pause
  // measurable.
  std::int64_t tappedID = tapped->HoldFX(), admiredID = admired->HoldFX();
  Pass(2);
  EXPECT_TRUE(changeset.IsInProgress(tappedID));
  // The tap frees the first item within a second. The second is left alone, still waits at 3
  // seconds and has ended by itself at 4.6.
  tapped->OnClickReward();
  Pass(1);
  EXPECT_FALSE(changeset.IsInProgress(tappedID));
  EXPECT_TRUE(changeset.IsInProgress(admiredID));
  Pass(1.6);
  EXPECT_FALSE(changeset.IsInProgress(admiredID));
}

TEST_F(RewardsTest, WhoeverWatchesACounterMayFlushIt) {
  engine::SubscriptionSet watching;
  // Skip(1) passes over the value delivered on subscribing, so the flush happens only when the
  // counter changes. It then runs in the middle of the changeset's own work, which has to cope
  // with its queue being emptied.
  me->Money->FxCoin.Skip(1).Subscribe([&](int) { changeset.Flush(); }).EndWith(watching);
  // ApplyAssets starts no flight here, so all three changes are due almost together, and the last
  // total of 30 must survive the flushes.
  for (int total : {10, 20, 30}) JobHelper::Run(Jobs::ApplyAssets(Coins(total, 10)));
  Pass(0.1);
  EXPECT_EQ(me->Money->FxCoin.Value(), 30);
}

TEST_F(RewardsTest, EveryTemplateEndsAndReleasesItsID) {
  for (const char* name : {"Magnet Coin",
                           "Magnet Crystal",
                           "Magnet Heart",
                           "Magnet Emerald",
                           "Magnet Exp",
                           "Magnet Skill Exp",
                           "Magnet Guild Exp",
                           "Magnet Guild Race Point",
                           "Magnet Fame",
                           "Magnet FieldPoint",
                           "Magnet Favor",
                           "Magnet MailBox",
                           "Magnet Mission",
                           "Magnet Item",
                           "Magnet Equipment",
                           "Magnet FieldDeco",
                           "Magnet Furniture",
                           "Magnet Ticket",
                           "Master/MasterMagnetItem",
                           "Sink Item",
                           "Sink Crystal",
                           "Sink Lucky Powder"}) {
    auto* effect = FlyInEffect::Spawn<FlyInEffect>(name);
    ASSERT_TRUE(effect) << name;
    // Complaints about missing icons are expected and ignored; one that names the template means
    // that the template itself is broken. Taking them each time also keeps one template's
    // complaints from being blamed on the next.
    EXPECT_THAT(TakeComplaints(), testing::Each(testing::Not(testing::HasSubstr(name))));
    std::int64_t id = effect->HoldFX();
    Pass(3);
    // An ID that were never released would keep its counter waiting, so each template has to let
    // go within three seconds.
    EXPECT_FALSE(changeset.IsInProgress(id)) << name;
  }
  EXPECT_TRUE(Flying().empty());
}

}  // namespace
