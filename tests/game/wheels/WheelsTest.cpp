/*
 * Turns the prize wheels of a played town, mostly by touch and sometimes directly through their
 * controllers. OpenWheels signs in with enough to stake, Turn confirms a stake and waits for the
 * servers' answer, and WaitForRest waits until the picture stands still. Angle and DegreesOff then
 * compare where the wheel stopped with the segment it was told to reach. The tests make the
 * servers late or unwilling through `servers`, and count the pick requests to see whether a stake
 * was really sent.
 */
#include "engine/platform/files/Preferences.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/TargetSegmentController.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/wheels/RainbowLights.h"
#include "game/ui/screens/wheels/RouletteChallengeWidget.h"
#include "game/ui/screens/wheels/RouletteConfirmationWidget.h"
#include "game/ui/screens/wheels/RouletteWidget.h"
#include "schema/design/Gacha.h"
#include "schema/wire/Gacha.h"
#include "tests/support/game/Openings.h"
#include "tests/support/game/PlayedTown.h"

#include <cmath>

namespace {

class Wheels : public PlayedTown {
 protected:
  // What the player can stake: bought coins, free coins, copper stars, both kinds of seeds, and stardust.
  static constexpr const char* kStakes = R"({"Player": {
      "TicketList": {"+": [{"TicketRef": 20000, "Count": 15, "CreatedAt": "now"},
          {"TicketRef": 20001, "Count": 105, "CreatedAt": "now"}, {"TicketRef": 7000, "Count": 22, "CreatedAt": "now"}]},
      "Silo": {"SiloItemList": {"+": [{"SiloItemRef": 50200, "SiloItemCount": 3},
          {"SiloItemRef": 50100, "SiloItemCount": 3}, {"SiloItemRef": 50101, "SiloItemCount": 10}]}}}})";

  // The chosen tab is static and would otherwise decide which wheel the next test sees first.
  ~Wheels() override { RouletteStaticState::ActiveSideTabIndex = 0; }

  // Signs in and opens the wheels.
  void OpenWheels(const std::string& patch = kStakes) {
    Enter(patch);
    Touch("Main HUD Widget/Roulette");
    WaitForWheels();
  }
  void WaitForWheels() {
    WaitFor("RouletteWidget/Wheel");
    Pass(0.8);
  }
  void ShowWheel(int tab, const std::string& picture) {
    // The touch goes to the part called "Off", so this is meant for a tab other than the one
    // already chosen.
    Touch("RouletteWidget/Tabs/" + std::to_string(tab) + "/Off");
    Pass(0.3);
    Picture(picture);
  }
  // Touches the button for one turn or ten. Returns when the servers have answered `buttons` such requests in all.
  void Turn(const std::string& button, int buttons = 1) {
    // The first touch only opens the confirmation, and the second one sends the request.
    Touch(button);
    Touch("Enough/Turn");
    WaitForAnswer("GachaNewPickReq", buttons);
  }
  static RouletteWidget& Screen() { return *WidgetManager::Instance().Get<RouletteWidget>(); }
  static RainbowLights& Wheel() { return *Screen()._rouletteViewController; }
  // DegreesOff expects segment n at 45 * (n - 1) degrees, so segment 3 belongs at 90. It takes the
  // remainder by 360, so whole turns do not count, and 359.99 is 0.01 away from segment 1.
  static float Angle() { return Wheel()._rouletteRoundel->LocalAngles().z; }
  // Returns the angle between the pointer and one of the eight segments.
  static float DegreesOff(int segment) { return std::remainder(Angle() - 45 * static_cast<float>(segment - 1), 360.f); }
  // Bought and free coins are counted apart and added here. With kStakes that is 15 + 105 = 120.
  int Coins() { return Me().Ticket->GetRouletteCoinCount(true) + Me().Ticket->GetRouletteCoinCount(false); }
  // Returns the seconds until the wheel stops for the first time.
  double WaitForRest() {
    double begin = engine::Clock::Time();
    // The starting value lies far outside a full turn, so the first comparison cannot mistake a
    // wheel for a resting one.
    float angle = 1000;
    // Each check stores the present angle and compares it with the one before. The wheel rests
    // when two checks in a row find the same angle.
    WaitUntil([&] { return std::exchange(angle, Angle()) == Angle(); });
    return engine::Clock::Time() - begin;
  }
};

TEST_F(Wheels, StopAtWhatTheyGive) {
  OpenWheels();
  Picture("coins");
  // Both values are noted before the stake, because the real count changes with the servers'
  // answer while the shown one waits for the wheel.
  int coins = Coins(), shown = Me().Money->FxCoin.Value();
  EXPECT_EQ(TextOf("Coins/Held/Count"), std::to_string(coins));
  Touch("Coins/One");
  Pass(0.8);
  Picture("question");
  EXPECT_EQ(TextOf("Center/Current"), "120");
  // One turn costs 10 coins, so 120 become 110.
  EXPECT_EQ(TextOf("Center/After"), "110");
  Touch("Enough/Turn");
  WaitForAnswer("GachaNewPickReq");
  Pass(2);
  Picture("turning");
  EXPECT_FALSE(Find("RouletteWidget/Tabs")) << "another wheel would be shown than the one that turns";
  EXPECT_EQ(Me().Money->FxCoin.Value(), shown) << "nothing is told before the wheel has stopped";
  EXPECT_NE(Coins(), coins) << "given later, the prizes would undo what comes in during the turn";
  WaitForRest();
  Pass(0.3);
  Picture("stopped");
  EXPECT_NEAR(DegreesOff(Wheel().TargetSegmentController->targetSegmentA), 0, 0.01f);
  WaitFor("RouletteResultWidget/One");
  Pass(0.6);
  Picture("one-prize");
  // After the stake 110 coins are left. A prize of 15 makes them 125, and both leave 5 when
  // divided by 15, so the check holds in either case.
  EXPECT_EQ(Coins() % 15, (coins - 10) % 15) << "or 15 of them were won";

  // The next turn can be started from the screen with the result.
  Turn("Turns/Ten", 2);
  Pass(14);
  Touch("Turning/Skip");
  Pass(1.2);
  Picture("ring");
  // Ten turns for coins bring an eleventh prize. The seeds further down show ten under another
  // name, "Ten".
  WaitFor("RouletteResultWidget/TenAndMore/Item11");
  Pass(0.6);
  Picture("ten-prizes");
  EXPECT_TRUE(Find("TenAndMore/Item10"));
  PressBack();
  WaitForWheels();
  EXPECT_EQ(TextOf("Coins/Held/Count"), std::to_string(Coins()));
  PressBack();
  Pass(8);
  ExpectSameAfterSignIn();
}

// Also tests slow phones, where one frame may turn the wheel past the prize.
TEST_F(Wheels, StopEquallySoonAtAnyFrameRate) {
  // The frames are run by hand here with a fixed length, and the target segment is set directly,
  // so no server takes part and the frame rate is the one thing that differs.
  Enter(kStakes);
  for (int segment : {1, 3, 6}) {
    std::vector<double> seconds;
    for (double frame : {1.0 / 60, 1.0 / 30, 1.0 / 10}) {
      RouletteWidget::Open();
      Pass(1);
      Wheel().TargetSegmentController->targetSegmentA = segment;
      double begin = engine::Clock::Time();
      Wheel().OnRotateOneTimeClicked();
      // Ends when a frame has not moved the wheel, or after 30 seconds of game time. A wheel that
      // never stops is then caught by the limit of 12 seconds below.
      for (float before = 1000; before != Angle() && engine::Clock::Time() < begin + 30;) {
        before = Angle();
        engine::Clock::Turn(frame);
        engine::Scenes::RunFrame();
      }
      seconds.push_back(engine::Clock::Time() - begin);
      EXPECT_NEAR(DegreesOff(segment), 0, 0.01f);
      // Closes the screen, so that the next frame rate starts with a newly opened wheel.
      UIManager::Instance().ChangeToBasicState();
      Pass(1);
    }
    EXPECT_NEAR(seconds[1], seconds[0], 0.5) << segment;
    // The loop notices the rest one frame late, which is 0.1 seconds at this rate but under 0.02
    // at the first. That is part of why more difference is allowed here.
    EXPECT_NEAR(seconds[2], seconds[0], 0.8) << segment;
    EXPECT_LT(seconds[0], 12) << segment;
  }
}

TEST_F(Wheels, LeaveNothingBehindAfterTenTurns) {
  Enter(kStakes);
  EXPECT_EQ(GrowthOverOpenings([this] {
              RouletteWidget::Open();
              Pass(1);
              bool isOver = false;
              // The last target is segment 5, so after the skip the wheel has to stand at 45 * (5
              // - 1) = 180 degrees.
              Wheel().TargetSegmentController->targetSegmentsB = {1, 2, 3, 4, 5, 6, 7, 8, 1, 5};
              Wheel().FinishPostRotationBlinkEvent.Add([&] { isOver = true; });
              Wheel().OnRotateTenTimesClicked();
              Pass(15);
              Wheel().OnSkipButtonClicked();
              EXPECT_NEAR(DegreesOff(5), 0, 0.01f) << "the last one is seen";
              // The handler writes to a local variable of this function, so the function must not
              // return before the event has come.
              WaitUntil([&] { return isOver; });
              UIManager::Instance().ChangeToBasicState();
              Pass(1);
            }),
            "");
}

TEST_F(Wheels, GiveTheirPrizeAlsoToWhoLeaves) {
  OpenWheels();
  Turn("Coins/One");
  // The answer has arrived and the wheel is turning when the player leaves.
  Pass(3);
  PressBack();
  Pass(8);
  EXPECT_FALSE(Find("RouletteWidget"));
  EXPECT_NE(Coins(), 120);

  // The player leaves before the wheel has begun to turn.
  Touch("Main HUD Widget/Roulette");
  WaitForWheels();
  // The answer takes 2 seconds and the player leaves after about 0.7, so it arrives when the
  // screen is gone.
  servers->Misbehave("GachaNewPickReq", {.Delay = 2});
  Touch("Coins/One");
  Touch("Enough/Turn");
  Pass(0.7);
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find("RouletteWidget"));
  Pass(8);
  // One request for each of the two turns: leaving neither cancels a turn nor sends it again.
  EXPECT_EQ(servers->CountOf("GachaNewPickReq"), 2);
  ExpectSameAfterSignIn();
}

TEST_F(Wheels, StayAwayFromWhoHasOpenedSomethingElse) {
  Enter();
  // The answer that opens the wheels comes after the player has opened something else, and must
  // not push that aside.
  servers->Misbehave("RouletteStatusCheckReq", {.Delay = 2});
  Touch("Main HUD Widget/Roulette");
  Touch("FieldDeco");
  Pass(4);
  EXPECT_TRUE(Find("PropSelect Widget"));
}

TEST_F(Wheels, OfStardustTurnAgainAfterMidnight) {
  // An entry from today with an amount of 0 means that no turn is left today.
  OpenWheels(R"({"Player": {"GachaNewChangeList": [
      {"ID": 1003, "GachaType": "Roulette", "PaymentItemId": 7000, "Amount": 0, "LaunchTime": "today"}]}})");
  ShowWheel(3, "no-turns-left");
  EXPECT_TRUE(IsWritten("0 left"));
  PressBack();
  Pass(1);
  // Twelve hours are 43200 seconds. The screen is closed and opened again around them, so that it
  // reads the count anew.
  Skip(12 * 3600);
  Touch("Main HUD Widget/Roulette");
  WaitForWheels();
  ShowWheel(3, "next-day");
  EXPECT_TRUE(IsWritten("5 left"));
}

TEST_F(Wheels, ThatDoNotTurnGiveTheButtonsBack) {
  OpenWheels();
  servers->Misbehave("GachaNewPickReq", {.Result = 9, .Delay = 1});
  Touch("Coins/One");
  Touch("Enough/Turn");
  // Still within the second that the answer takes, so the buttons are replaced by the turning
  // view. The next wait goes past it.
  Pass(0.7);
  EXPECT_TRUE(Find("RouletteWidget/Turning"));
  Pass(1);
  EXPECT_FALSE(Find("RouletteWidget/Turning"));
  // The refused request counts too, so this is the second.
  Turn("Coins/One", 2);
  WaitForRest();
}

TEST_F(Wheels, TellThatTheyRest) {
  OpenWheels();
  servers->Misbehave("GachaNewPickReq", {.Result = static_cast<int>(Kivra::GachaNewResult::InMaintenance)});
  Turn("Coins/One");
  WaitFor("Check Message Widget/Cancel");
  Pass(1);
  // One press has to close the message and do nothing more. If it also reached the screen behind,
  // the question about leaving the game could appear.
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find("Check Message Widget/Cancel"));
  EXPECT_FALSE(Find("Question Widget")) << "nobody wants to end the game";
}

TEST_F(Wheels, TellWhyTheyDoNotTurnBeforeTheLastAnswer) {
  OpenWheels();
  servers->Misbehave("GachaNewPickReq", {.Delay = 12});
  Touch("Coins/One");
  Touch("Enough/Turn");
  Pass(0.6);
  PressBack();
  WaitUntil([] { return !Find("RouletteWidget"); });
  // The screen is new, but the first request is still open, so the game has to remember it outside
  // the closed widget.
  RouletteWidget::Open();
  WaitForWheels();
  Touch("Coins/One");
  Touch("Enough/Turn");
  Pass(0.3);
  Picture("unanswered");
  EXPECT_TRUE(IsWritten("your last turn is still being drawn"));
  // The second attempt was stopped before it reached the servers.
  EXPECT_EQ(servers->CountOf("GachaNewPickReq"), 1);
  Pass(12);
  Turn("Coins/One", 2);
}

TEST_F(Wheels, DoNotTurnForWhoHasDeclined) {
  OpenWheels();
  Touch("Coins/One");
  Pass(0.8);
  // The place is noted while the button is still there, since the tap has to hit the same spot
  // after the dialog was cancelled.
  engine::Vector2 turn = PointOf(WaitFor("Enough/Turn"));
  Touch("Enough/Cancel");
  Tap(turn);
  Pass(1);
  EXPECT_EQ(servers->CountOf("GachaNewPickReq"), 0);
}

TEST_F(Wheels, AskAlsoWhoTouchesTheirButtonTwice) {
  OpenWheels();
  // Both taps go to the same point, whatever lies there by then. The second must neither close the
  // confirmation nor agree to it.
  engine::Vector2 one = PointOf(WaitFor("Coins/One"));
  for (int touch = 0; touch < 2; touch++) {
    Tap(one);
    Pass(0.6);
  }
  EXPECT_EQ(servers->CountOf("GachaNewPickReq"), 0);
  EXPECT_TRUE(Find("Enough/Turn"));
}

TEST_F(Wheels, AreToldApartByWhatPaysForThem) {
  OpenWheels();
  ShowWheel(1, "crops");
  Touch("Crops/One");
  Pass(0.8);
  EXPECT_TRUE(IsWritten("This costs 1 copper star. Turns: 1"));
  PressBack();
  WaitForWheels();
  Touch("Crops/Ten");
  Pass(0.8);
  Picture("too-few-crops");
  // Three copper stars are held and ten turns cost ten, so the preview goes down to -7.
  EXPECT_EQ(TextOf("Center/After"), "-7");
  Touch("ShortOfCrops/Okay");
  Pass(0.6);

  ShowWheel(2, "seeds");
  Touch("Seeds/Ten");
  Pass(0.8);
  Picture("two-sorts-of-seeds");
  // Ten turns use up the 3 seeds of the first kind and take the missing 7 from the 10 of the
  // second, which leaves 3 there.
  EXPECT_EQ(TextOf("Main/After"), "0");
  EXPECT_EQ(TextOf("Sub/After"), "3");
  Touch("Enough/Turn");
  WaitForAnswer("GachaNewPickReq");
  Touch("Turning/Skip");
  WaitFor("RouletteResultWidget/Ten/Item10");
  Pass(0.6);
  Picture("ten-without-more");
  EXPECT_EQ(Me().Seed->FindItemByRefID(50100), 0);
  PressBack();
  WaitForWheels();
  EXPECT_TRUE(Find("Seeds/Ten"));

  // On the last wheel, ten turns are one draw. Only few such draws are left.
  ShowWheel(3, "powder");
  EXPECT_EQ(TextOf("Powder/Ten/Remaining"), "2 left");
  Turn("Powder/Ten", 2);
  WaitForRest();
  // A single draw has one target, so the list for ten turns stays empty and the result shows one
  // prize.
  EXPECT_EQ(Wheel().TargetSegmentController->targetSegmentsB.size(), 0u);
  WaitFor("RouletteResultWidget/One");
  Pass(0.6);
  EXPECT_EQ(TextOf("Turns/Ten/Remaining"), "1 left");
  // The draw of ten uses up its own allowance and leaves that of single turns untouched.
  EXPECT_EQ(TextOf("Turns/One/Remaining"), "5 left");
}

TEST_F(Wheels, TellTheirChancesAndWhereCoinsAreSold) {
  // This player gets crystals instead of the usual stakes, so that the wheel refuses and leads to
  // the shop.
  OpenWheels(R"({"Player": {"AvatarMoney": {"FreeCrystal": 50, "PayCrystal": 0, "Crystal": 50}}})");
  Touch("Coins/Chances");
  WaitFor("RoulettePerviewWidget/Detail");
  Pass(0.8);
  Picture("chances");
  EXPECT_EQ(TextOf("Detail/Chance"), "3.500%");
  PressBack();
  WaitForWheels();
  Touch("Coins/One");
  Pass(0.8);
  Picture("too-few-coins");
  Touch("ShortOfCoins/Store");
  WaitFor("RouletteCoins/Slots/00");
  Pass(1);
  Picture("coin-shop");
  for (int touch = 0; touch < 2; touch++) Touch("RouletteCoins/Slots/00/Button");
  WaitForAnswer("SpecialItemEventBuyReq", 2);
  Pass(3);
  // Two purchases bring 30 coins together, so each is worth 15, and the help page counts all of
  // them as free.
  EXPECT_EQ(Coins(), 30);
  EXPECT_EQ(TextOf("RouletteCoins/Coins/Value"), "30");
  Touch("RouletteCoins/Help");
  Pass(0.8);
  EXPECT_EQ(TextOf("Free/Number"), "30");
  PressBack();
  Pass(0.6);
  PressBack();
  WaitFor("RouletteWidget/Wheel");
}

TEST_F(Wheels, InviteUntilTheBoxIsTicked) {
  Enter(kStakes);
  WaitUntil([] { return UIManager::Instance().IsFreeUIState(); });
  // Asks for the invitation anew each time and tells whether it appeared, so that the same
  // question can be put under different clocks.
  auto invites = [this] {
    ShowProcessRouletteChallengeWidget::TryShow();
    Pass(1);
    return Find("RouletteChallengeWidget") != nullptr;
  };
  ASSERT_TRUE(invites());
  Picture("invitation");
  Touch("RouletteChallengeWidget/NotToday");
  Touch("RouletteChallengeWidget/Deny");
  Pass(1);
  EXPECT_FALSE(invites());
  // The ticked box is tested by moving the local time. 23.9 hours are too few, although a new day
  // has normally begun by then, and 24 are enough.
  engine::Clock::SetTimeZone(engine::TimeSpan::FromHours(23.9));
  EXPECT_FALSE(invites());
  engine::Clock::SetTimeZone(engine::TimeSpan::FromHours(24));
  ASSERT_TRUE(invites());
  Touch("RouletteChallengeWidget/Accept");
  WaitFor("RouletteWidget/Crops");
  UIManager::Instance().ChangeToBasicState();
  Pass(1);
  ShowProcessRouletteChallengeWidget::TryShow();
  // The wheels open right after the invitation was requested, with no frame in between, so the
  // invitation has to give way.
  RouletteWidget::Open();
  Pass(1);
  EXPECT_FALSE(Find("RouletteChallengeWidget")) << "whoever has gone on to something else is left alone";
}

}  // namespace
