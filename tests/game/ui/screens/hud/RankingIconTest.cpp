/*
 * Tests the button that shows a ranking match in the player's town and counts down to its end. The
 * fixture builds the widget from a small inline layout, puts a match with times relative to the
 * server's clock into DataManager, and reads the outcome back as one string through Seen(). Tests
 * change the match, the player's level or the town and then let the game run, or call the icon's
 * SetActive(), so that the icon decides anew. The match is global state, so the destructor clears
 * it for whatever runs next.
 */
#include "engine/reactive/Scheduler.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/ui/screens/ranking/UIIndividualRankingIcon.h"
#include "schema/wire/IndividualRanking.h"
#include "tests/support/game/TownWidgetTest.h"

namespace {

class RankingIcon : public TownWidgetTest {
 protected:
  RankingIcon() {
    engine::Scheduler::SetDefault(nullptr);  // otherwise timers would go on from a town that an earlier test has played
    tables.Set("ActionPermit", R"({"41": {"Action": "IndividualRanking", "Level": 18}})");
    tables.Set("L10N.UIString", R"({"Time_Sec": "s", "Time_Min": "m", "Time_Hour": "h", "Time_Day": "d"})");
    // Equals the level in the permit table above, so the icon is allowed unless a test lowers it.
    me->Level = 18;
    icon = MakeFrom(R"(<object name="Match">
                         <UIIndividualRankingIcon individualRankTrigger="Icon" individualRankTexture="Icon"
                                                  individualRankCountDownLabel="Time"/>
                         <object name="Icon"><TextureWidget/><EventTrigger/></object>
                         <object name="Time"><Label/></object>
                       </object>)")
               ->GetComponent<land::UIIndividualRankingIcon>();
    Run();
    TakeComplaints();  // the icon's picture is in an archive that is not loaded
  }
  ~RankingIcon() override { DataManager::Instance().CurrentIndividualRanking = nullptr; }

  // Announces a match that began `begun` seconds ago and ends in `left` seconds. Its results disappear an hour later.
  static void Announce(double begun, double left) {
    auto match = std::make_shared<Kivra::IndividualRanking>();
    match->SetStartTime(ServerNow().AddSeconds(-begun));
    match->SetEndTime(ServerNow().AddSeconds(left));
    match->SetHideTime(ServerNow().AddSeconds(left + 3600));
    DataManager::Instance().CurrentIndividualRanking = match;
  }
  // The icon is asked first: a time label that is still active beside a hidden icon counts as
  // "nothing". Without a countdown the answer is "icon".
  std::string Seen() const {
    if (!icon->object->At("Icon")->IsActive()) return "nothing";
    return icon->object->At("Time")->IsActive() ? TextOf(icon->object, "Time") : "icon";
  }

  land::UIIndividualRankingIcon* icon;
};

// Tests the longest times, also in languages that write the units in full.
TEST_F(RankingIcon, LongTimesAreWrittenLarge) {
  auto* time = MakeFrom(R"(<object template="UI/HudParts/TimeBelow" name="Time"/>)")->GetComponent<engine::Label>();
  for (const char* text : {"29d 23h 59min", "20h 48min 48s", "71:59:59", "29日 23時間 59分", "23時間 59分 59秒"}) {
    time->text = text;
    // The two limits belong together: a text that fits into 68 might have been printed smaller,
    // and one that keeps its size of 17 might be too wide.
    EXPECT_EQ(time->PrintedFontSize(), 17) << text;
    EXPECT_LE(time->PrintedSize().x, 68) << text;  // the next button also has a time below it
  }
}

TEST_F(RankingIcon, IsThereFromTheBeginningUntilTheResultsGo) {
  constexpr double kHour = 3600, kDay = 24 * kHour;
  struct {
    const char* name;
    double begun, left;
    int level;
    // What is seen at once and 1.1 seconds later. On the last day 5.5 seconds are written as 5,
    // and the 4.4 that remain later as 4; with whole days left, the later text has no seconds.
    const char *first, *then;
  } cases[] = {{"two days", kDay, 2 * kDay + 3 * kHour + 4 * 60 + 5.5, 18, "2d 3h 4m 5s", "2d 3h 4m"},
               {"the last day", kDay, 3 * kHour + 4 * 60 + 5.5, 18, "3h 4m 5s", "3h 4m 4s"},
               {"results", kDay, -kHour / 2, 18, "icon", "icon"},
               {"gone", kDay, -kHour - 1, 18, "nothing", "nothing"},
               {"to come", -10, kDay, 18, "nothing", "nothing"},
               {"for others", kDay, kHour, 17, "nothing", "nothing"}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    me->Level = c.level;
    Announce(c.begun, c.left);
    EXPECT_EQ(Seen(), c.first);
    Run(1.1);
    EXPECT_EQ(Seen(), c.then);
    icon->SetActive();
    EXPECT_EQ(icon->object->IsActive(), std::string_view(c.first) != "nothing");
    // The cases that expect "nothing" leave the whole object switched off, and the next case needs
    // it on.
    icon->object->SetActive(true);
  }
}

TEST_F(RankingIcon, ComesWhenItsTimeOrThePlayersLevelHas) {
  // The match begins in 5 seconds. After the 6 seconds below, 59.5 are left, which gives "59s"
  // once the level suffices.
  Announce(-5, 65.5);
  me->Level = 17;
  Run(6);
  icon->SetActive();
  EXPECT_FALSE(icon->object->IsActive());
  me->Level = 18;
  icon->SetActive();
  EXPECT_EQ(Seen(), "59s");
  Run(1.1);
  // The match is taken away while the countdown runs, and the icon has to notice it without
  // another SetActive().
  DataManager::Instance().CurrentIndividualRanking = nullptr;
  Run(1.1);
  EXPECT_EQ(Seen(), "nothing") << "it was called off";
}

TEST_F(RankingIcon, StaysAtHome) {
  Announce(60, 65.5);
  VisitAnotherTown();
  Run(1.1);
  EXPECT_EQ(Seen(), "nothing");
  // Only the town's ID changes back. Two runs of 1.1 seconds leave 63.3 of the 65.5, hence "1m
  // 3s".
  DataManager::Instance().Town->ID = me->HomeTownID;
  Run(1.1);
  EXPECT_EQ(Seen(), "1m 3s");
}

}  // namespace
