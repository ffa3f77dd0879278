/*
 * Checks which lesson CutsceneManager picks, when it asks the server for permission and when the
 * player is free meanwhile. The requests pile up in waiting and the tests answer them by hand,
 * with success, a refusal or nothing, so each moment between request and answer can be examined.
 * Tiny lessons add their number to played when they run. Time passes only through Run, which lets
 * a wait of five minutes be tested quickly. The manager is shared by all tests, so the fixture
 * wakes it with a fresh table and unloads it at the end.
 */
#include "engine/platform/device/Input.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/interaction/states/UIStateIdle.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/tutorial/TutorialScripts.h"
#include "schema/design/Level.h"
#include "schema/wire/TownBag.h"
#include "schema/wire/Tutorial.h"
#include "tests/support/game/RequestTest.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace {

using Kivra::TutorialState;

std::vector<int> played;

// A lesson that adds its number to `played`.
template <int kOther>
class Numbered final : public TutorialBase, public INeedTutorialId {
 public:
  // Ends without calling Close, so no end is saved and the lesson stays unfinished in the player's
  // data.
  engine::Routine Play() override {
    played.push_back(TutorialId);
    co_return;
  }
  // In the table of cases below this drops lesson 50 for a player of level 7 with an old version,
  // while lesson 40 of the same template stays due. So the main line does not go by it.
  bool IsOldVersionGoOn() const override { return !IsSuspendTutor(6); }
};

// The fixture does not reset this, so each test with a T_Rain lesson sets it before starting one.
bool isRaining;

// A lesson that can begin only while it rains.
class T_Rain final : public TutorialBase, public INeedTutorialId {
 public:
  bool IsCanPlay() const override { return isRaining; }
  engine::Routine Play() override {
    played.push_back(TutorialId);
    co_yield Close(TutorialId);
  }
};

// A lesson that can begin in any weather.
class T_Stroll final : public TutorialBase, public INeedTutorialId {
 public:
  engine::Routine Play() override {
    played.push_back(TutorialId);
    co_yield Close();
  }
};

class T_Broken final : public TutorialBase {
 public:
  engine::Routine Play() override {
    // Waits one frame first, so the exception comes out of a routine that is already running and
    // not out of its start.
    co_yield nullptr;
    throw std::runtime_error("Nobody is there.");
  }
  // A second exception during the clean-up. The manager has to survive both.
  void Finally() override { throw std::runtime_error("Nobody was there."); }
};

const TutorialScripts::Declares<T_Rain> kRain("T_Rain");
const TutorialScripts::Declares<T_Stroll> kStroll("T_Stroll");
const TutorialScripts::Declares<T_Broken> kBroken("T_Broken");
// The template argument merely makes four different types to register. What arrives in played is
// the number from the table, not this one.
const TutorialScripts::Declares<Numbered<1>> kFirst("T_First");
const TutorialScripts::Declares<Numbered<2>> kSecond("T_Second");
const TutorialScripts::Declares<Numbered<3>> kBeside("T_Beside");
const TutorialScripts::Declares<Numbered<4>> kBoxes("T_Boxes");

class TutorialSchedule : public RequestTest {
 protected:
  TutorialSchedule() {
    played.clear();
    DataManager::Instance().tutorialVersion = 10702;
    // LevLimit is the lowest level for a lesson, and TutorialType 1 puts it beside the main line.
    // Row 20 is switched off and no lesson is declared for the name in row 30, so the main line
    // goes from 10 straight to 40.
    tables.Set("Tutorial", R"({
        "10": {"Activation": true, "LevLimit": 1, "Name": "First"},
        "20": {"Activation": false, "LevLimit": 1, "Name": "First"},
        "30": {"Activation": true, "LevLimit": 1, "Name": "OfALaterClient"},
        "40": {"Activation": true, "LevLimit": 5, "Name": "Second"},
        "50": {"Activation": true, "LevLimit": 3, "Name": "Beside", "TutorialType": 1},
        "4011": {"Activation": true, "LevLimit": 9, "Name": "Boxes", "TutorialType": 1}})");
    // Comes after the table is set, because the lessons are made from its rows.
    lessons.Awake();
  }
  ~TutorialSchedule() override { lessons.UnloadGame(); }

  // Asks which lesson would be next without starting it. The result is 0 if there is none.
  int Due() const {
    auto lesson = lessons.GetHasTutorialScene();
    auto row = lesson ? lessons.GetTutorialRef(*lesson) : nullptr;
    return row ? row->ID() : 0;
  }
  // Returns the number of the lesson that the server is asked to begin; 0 if there is no request.
  int Asked() {
    if (waiting.empty()) return 0;
    // Looks at the oldest request and leaves it in the queue. That one must be a TutorialSaveReq,
    // as the result of the cast is used unchecked.
    auto request = std::dynamic_pointer_cast<Kivra::TutorialSaveReq>(waiting.front().first);
    EXPECT_EQ(request->State(), TutorialState::Add);
    return request->TutorialRef();
  }
  // Lets `seconds` pass, while the servers agree to all requests.
  void RunAndAgree(double seconds) {
    // Works in whole seconds: 2.5 would give three rounds. The answers come at the start of a
    // round and may cause new requests, which are answered at once. Those made during the last
    // second remain open.
    for (double passed = 0; passed < seconds; passed += 1) {
      while (!waiting.empty()) Answer(RecordOf<Kivra::TutorialSaveAck>(R"({"Result": "Success"})"));
      Run(1);
    }
  }

  CutsceneManager& lessons = CutsceneManager::Instance();
};

TEST_F(TutorialSchedule, FollowsTheMainLineAndTakesWhatComesBesideIt) {
  // Due is the lesson chosen, asked the one requested from the server, and played the one that
  // runs without an answer. A new player has 10, 10, 0, since lesson 10 has to be permitted first.
  // Someone cut off in the middle has 10, 0, 10, since it was permitted before and just goes on.
  struct {
    const char* what;
    int level;
    const char *mainLine, *beside;
    int due, asked, played;
  } cases[] = {
      {"a new player", 1, "", "[]", 10, 10, 0},
      {"one whose servers know of no lesson", 1, "{}", "[]", 10, 10, 0},
      {"cut off in the middle", 1, R"({"TutorialRef": 10, "State": "Opened"})", "[]", 10, 0, 10},
      {"noted and never begun", 1, R"({"TutorialRef": 10})", "[]", 0, 0, 0},
      {"too low for the next", 2, R"({"TutorialRef": 10, "State": "Closed"})", "[]", 0, 0, 0},
      {"one beside the line comes first", 5, R"({"TutorialRef": 10, "State": "Closed"})", "[]", 50, 50, 0},
      {"and only once", 5, R"({"TutorialRef": 10, "State": "Closed"})", R"([{"TutorialRef": 50, "State": "Closed"}])",
       40, 40, 0},
      {"but it goes on", 5, R"({"TutorialRef": 10, "State": "Add"})", R"([{"TutorialRef": 50, "State": "Add"}])", 10, 0,
       50},
      {"past it before it existed", 7, R"({"TutorialRef": 10, "State": "Closed"})", "[]", 40, 40, 0},
      {"a lesson that this client cannot give", 5, R"({"TutorialRef": 30, "State": "Add"})",
       R"([{"TutorialRef": 50, "State": "Closed"}])", 40, 40, 0},
      {"all done", 5, R"({"TutorialRef": 40, "State": "Closed"})", R"([{"TutorialRef": 50, "State": "Closed"}])", 0, 0,
       0},
      {"its servers name the one that was closed last, not the furthest", 5,
       R"({"TutorialRef": 10, "State": "Closed"})",
       R"([{"TutorialRef": 10, "State": "Closed"}, {"TutorialRef": 40, "State": "Closed"},
           {"TutorialRef": 50, "State": "Closed"}])",
       0, 0, 0},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    DataManager::Instance().tutorialVersion = c.level == 7 ? 1 : 10702;
    me->Level = c.level;
    // An empty text stands for a player without any record, while "{}" gives a record with nothing
    // filled in. Both must lead to the first lesson.
    me->Tutorial = *c.mainLine ? RecordOf<Kivra::Tutorial>(c.mainLine) : nullptr;
    me->TutorialList = RecordsOf<Kivra::Tutorial>(c.beside);
    EXPECT_EQ(Due(), c.due);
    // A lesson that is asked for twice before it begins is still played once.
    EXPECT_EQ(lessons.StartNextTutorial(), c.asked != 0);
    // StartNextTutorial returns true if it has sent a request. For a lesson that simply goes on it
    // returns false, although the lesson is played.
    EXPECT_EQ(Asked(), c.asked);
    if (c.asked == 0) lessons.StartNextTutorial();
    Run(0.2);
    EXPECT_EQ(played, c.played ? std::vector{c.played} : std::vector<int>());
    while (!waiting.empty()) Answer(nullptr);
    // Makes the manager drop the lesson of this case, which would otherwise be in the way of the
    // next.
    lessons.UnloadTown(false);
    played.clear();
  }
}

TEST_F(TutorialSchedule, IsSwitchedOff) {
  me->Level = 10;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 40, "State": "Closed"})");
  me->TutorialList = RecordsOf<Kivra::Tutorial>(R"([{"TutorialRef": 50, "State": "Closed"}])");
  // At level 10, with 40 and 50 closed, the lesson with LevLimit 9 is the one that is left.
  EXPECT_EQ(Due(), 4011);
  GameManager::EntryMeta->HidePacking = true;
  // The setting is read when the scenes are made, so they are created again after each change.
  lessons.CreateTutorialScenes();
  EXPECT_EQ(Due(), 0);
  GameManager::EntryMeta->HidePacking = false;
  lessons.CreateTutorialScenes();

  GameConfig::Build::UseTutorial = false;
  EXPECT_FALSE(lessons.HasTutorial() || lessons.StartNextTutorial());
  // Switched on again before the visit, so that the refusal below comes from the other town alone.
  // Later tests need it on as well.
  GameConfig::Build::UseTutorial = true;
  VisitAnotherTown();
  EXPECT_FALSE(lessons.HasTutorial() || lessons.StartNextTutorial());
}

TEST_F(TutorialSchedule, APlayerWhoCannotTakeItHereIsFreeToGoThere) {
  VisitAnotherTown();
  me->Level = 1;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 10, "State": "Add"})");
  lessons.StartNextTutorial();
  Run(2);
  // The lesson is chosen and waits, but it may not hold the player, who has to be able to travel
  // home to take it.
  EXPECT_TRUE(lessons.HasTutorial() && lessons.GetCurrentTutorial());
  ui.ChangeToBasicState();
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
  EXPECT_THAT(played, testing::IsEmpty());

  // A town with the player's own HomeTownID counts as being home. The waiting lesson notices this
  // by itself within about a second.
  DataManager::Instance().Town = std::make_shared<TownData>(me->HomeTownID, Kivra::TownBag(), 1);
  Run(1.1);
  EXPECT_THAT(played, testing::ElementsAre(10));
}

TEST_F(TutorialSchedule, APlayerIsFreeWhileTheServerRefusesOne) {
  me->Level = 1;
  for (int times = 0; times < 2; times++) {
    EXPECT_TRUE(lessons.StartNextTutorial());
    ui.ChangeToBasicState();
    // The first request keeps the player in the tutorial state until it is answered. After a
    // refusal the next attempt runs in the background, so a server that keeps refusing cannot lock
    // the player in again and again.
    EXPECT_EQ(ui.GetCurrentState(), times == 0 ? UIState::Tutorial : UIState::Normal);
    Answer(RecordOf<Kivra::TutorialSaveAck>(R"({"Result": "BadTutorialRef"})"));
    EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
    EXPECT_FALSE(lessons.HasTutorial());
    EXPECT_EQ(TakeComplaints().size(), 1u);
  }
  // The player is also free again when a request is given up without an answer.
  lessons.UnloadTown(false);
  lessons.StartNextTutorial();
  ui.ChangeToBasicState();
  // The tutorial state is back because unloading the town has also made the manager forget the
  // refusal.
  EXPECT_EQ(ui.GetCurrentState(), UIState::Tutorial);
  Answer(nullptr);
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);

  lessons.StartNextTutorial();
  Answer(RecordOf<Kivra::TutorialSaveAck>(R"({"Result": "Success"})"));
  Run(0.2);
  EXPECT_THAT(played, testing::ElementsAre(10));
  // Numbered lessons never close themselves, so the player is still inside this one.
  EXPECT_EQ(ui.GetCurrentState(), UIState::Tutorial);
}

// The player is free before and after the lesson, although the servers refuse to save its end.
TEST_F(TutorialSchedule, OneThatHasWaitedIsGivenOnce) {
  tables.Set("Tutorial", R"({"60": {"Activation": true, "LevLimit": 1, "Name": "Rain", "TutorialType": 1}})");
  me->Level = 1;
  isRaining = false;
  EXPECT_FALSE(lessons.StartNextTutorial());
  ui.ChangeToBasicState();
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);

  isRaining = true;
  ui.ChangeState(std::make_shared<UIStateIdle>());
  // Nobody calls StartNextTutorial here. Returning to the basic state makes the manager look for a
  // lesson again, and now it can rain.
  ui.ChangeToBasicState();
  EXPECT_EQ(ui.GetCurrentState(), UIState::Tutorial);
  EXPECT_EQ(Asked(), 60);
  EXPECT_TRUE(lessons.StartNextTutorial());
  // The second start reports success but must not send the same request twice.
  EXPECT_EQ(waiting.size(), 1u);
  Answer(RecordOf<Kivra::TutorialSaveAck>(R"({"Result": "Success"})"));
  // The lesson runs as soon as it is permitted and closes itself, so the request that is waiting
  // now is the one that saves its end.
  ASSERT_EQ(waiting.size(), 1u);
  Answer(RecordOf<Kivra::TutorialSaveAck>(R"({"Result": "BadTutorialRef"})"));
  Run(1);
  // The refused save must not make the lesson due again, or the player would get it in an endless
  // loop.
  EXPECT_THAT(played, testing::ElementsAre(60));
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

// A waiting lesson holds back neither the lessons beside the main line nor, after a while, the main line. It begins as
// soon as it can.
TEST_F(TutorialSchedule, OneThatWaitsHoldsBackNobody) {
  tables.Set("Tutorial", R"({"10": {"Activation": true, "LevLimit": 1, "Name": "Rain"},
                             "20": {"Activation": true, "LevLimit": 1, "Name": "Stroll"},
                             "30": {"Activation": true, "LevLimit": 2, "Name": "Stroll", "TutorialType": 1}})");
  me->Level = 1;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 10, "State": "Add"})");
  isRaining = false;
  // Lesson 10 was permitted earlier but cannot begin in dry weather, so nothing is requested and
  // nothing plays.
  EXPECT_FALSE(lessons.StartNextTutorial());
  RunAndAgree(5);
  ui.ChangeToBasicState();
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
  EXPECT_TRUE(lessons.AllowsNews());

  me->Level = 2;
  RunAndAgree(5);
  // Ten seconds have passed in all. The lesson beside the main line has been given, while 20 is
  // still held back by 10.
  EXPECT_THAT(played, testing::ElementsAre(30));
  EXPECT_TRUE(lessons.AllowsNews());
  // Long enough for the main line to give up waiting and move on to 20, without lesson 10 being
  // forgotten.
  RunAndAgree(310);
  EXPECT_THAT(played, testing::ElementsAre(30, 20));
  EXPECT_EQ(me->Tutorial->TutorialRef(), 20);

  isRaining = true;
  RunAndAgree(5);
  EXPECT_THAT(played, testing::ElementsAre(30, 20, 10));
  // Lesson 10 is made up for late. Its end must not set the record back from 20 to 10, or 20 would
  // be due a second time.
  EXPECT_EQ(me->Tutorial->TutorialRef(), 20) << "the main line goes on from where it is";
  EXPECT_FALSE(lessons.HasTutorial());
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
}

// The first lesson waits. A new level brings three more, and the first of those has to wait, too.
TEST_F(TutorialSchedule, TheMainLinePassesAllThatWait) {
  tables.Set("Tutorial", R"({"10": {"Activation": true, "LevLimit": 1, "Name": "Rain"},
                             "20": {"Activation": true, "LevLimit": 2, "Name": "Rain"},
                             "30": {"Activation": true, "LevLimit": 2, "Name": "Stroll"},
                             "40": {"Activation": true, "LevLimit": 2, "Name": "Stroll", "TutorialType": 1}})");
  me->Level = 1;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 10, "State": "Add"})");
  isRaining = false;
  lessons.StartNextTutorial();
  // The long wait for lesson 10 is over, but at level 1 there is nothing to move on to.
  RunAndAgree(310);
  me->Level = 2;
  // Five seconds are enough for both lessons: 40 comes first as it is beside the line, then 20 is
  // passed because it cannot begin, and 30 follows. The long wait is not repeated for 20.
  RunAndAgree(5);
  EXPECT_THAT(played, testing::ElementsAre(40, 30));
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
}

TEST_F(TutorialSchedule, TheMainLineStaysWhereItIsWhileThePlayerIsAway) {
  tables.Set("Tutorial", R"({"10": {"Activation": true, "LevLimit": 1, "Name": "Rain"},
                             "20": {"Activation": true, "LevLimit": 1, "Name": "Stroll"},
                             "30": {"Activation": true, "LevLimit": 1, "Name": "Stroll"}})");
  me->Level = 1;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 10, "State": "Add"})");
  isRaining = false;
  lessons.StartNextTutorial();
  RunAndAgree(5);
  VisitAnotherTown();
  // The same 310 seconds move the main line on at home. Away from home they must not count, so the
  // record stays at 10.
  RunAndAgree(310);
  EXPECT_EQ(me->Tutorial->TutorialRef(), 10);
}

// The second lesson begins when the player is free. Until then all buttons work as usual.
TEST_F(TutorialSchedule, OneThatComesWhileAnotherWaitsDisturbsNobody) {
  tables.Set("Tutorial", R"({"10": {"Activation": true, "LevLimit": 1, "Name": "Rain"},
                             "30": {"Activation": true, "LevLimit": 1, "Name": "Stroll", "TutorialType": 1}})");
  me->Level = 1;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 10, "State": "Add"})");
  // Closed at first, so that lesson 30 does not come up until the test sets its state to Add.
  me->TutorialList = RecordsOf<Kivra::Tutorial>(R"([{"TutorialRef": 30, "State": "Closed"}])");
  isRaining = false;
  lessons.StartNextTutorial();
  Run(2);
  // Puts the player into a state that is not the basic one, as if busy with something, before the
  // second lesson arrives.
  ui.ChangeState(std::make_shared<UIStateIdle>());
  me->TutorialList[0]->SetState(TutorialState::Add);
  lessons.StartNextTutorial();
  Run(2);
  EXPECT_FALSE(ui.IsTutorialMode());
  // Returning to the basic state is what makes the player free, and lesson 30 may then begin.
  ui.ChangeToBasicState();
  RunAndAgree(3);
  EXPECT_THAT(played, testing::ElementsAre(30));
}

// News waits even if the lesson has nothing left to show and could not begin again.
TEST_F(TutorialSchedule, NewsWaitsForTheEndOfALesson) {
  tables.Set("Tutorial", R"({"10": {"Activation": true, "LevLimit": 1, "Name": "Rain"}})");
  me->Level = 1;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 10, "State": "Add"})");
  isRaining = true;
  lessons.StartNextTutorial();
  Run(0.2);
  EXPECT_THAT(played, testing::ElementsAre(10));
  isRaining = false;
  // The lesson has been played, but the request that saves its end is still unanswered. It cannot
  // begin again in dry weather, so a check that looked only for lessons able to start would let
  // the news through too early.
  EXPECT_FALSE(lessons.AllowsNews());
  RunAndAgree(2);
  EXPECT_TRUE(lessons.AllowsNews());
}

TEST_F(TutorialSchedule, ABrokenLessonEndsAlone) {
  tables.Set("Tutorial", R"({"10": {"Activation": true, "LevLimit": 1, "Name": "First"},
                             "60": {"Activation": true, "LevLimit": 1, "Name": "Broken"}})");
  me->Level = 1;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 60, "State": "Add"})");
  ui.ChangeToBasicState();
  EXPECT_EQ(ui.GetCurrentState(), UIState::Tutorial);
  lessons.StartNextTutorial();
  Run(0.2);
  // One complaint for the exception in Play and one for that in Finally.
  EXPECT_EQ(TakeComplaints().size(), 2u);
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
  // The clean-up of this lesson threw, so the touch input has to be opened again by somebody other
  // than the lesson.
  EXPECT_TRUE(engine::Input::MayDeliver(*player->object, true)) << "The gate is still shut";

  // Starts lesson 10 directly, to show that the manager can still play one after the broken
  // lesson.
  lessons.Next(lessons.GetTutorialCutscene(10));
  Run(0.2);
  EXPECT_THAT(played, testing::ElementsAre(10));
}

TEST_F(TutorialSchedule, OldPlayersKnowItAlready) {
  using GameConfig::Build::Platform;
  // A player is suspended if the level is above the given 5 and the version at registration is
  // below the store's. Level 8 with 2 against "3" is, while 2 against "2" or level 5 is not. A
  // store text that is no number suspends nobody. In the editor the store's number does not
  // decide: 9 is suspended even with "3", and 10 is not even with "30".
  struct {
    int level, registeredWith;
    Platform platform;
    const char* store;
    bool isSuspended;
  } cases[] = {{8, 2, Platform::Android, "3", true},  {8, 2, Platform::Android, "2", false},
               {5, 2, Platform::Android, "3", false}, {8, 2, Platform::Android, "none", false},
               {8, 9, Platform::Editor, "3", true},   {8, 10, Platform::Editor, "30", false}};
  // The store's version is a global setting, kept here so that it can be put back after the loop.
  std::string store = GameConfig::Version::GooglePlayStore;
  for (auto& c : cases) {
    me->Level = c.level;
    DataManager::Instance().tutorialVersion = c.registeredWith;
    GameConfig::Build::Target = c.platform;
    GameConfig::Version::GooglePlayStore = c.store;
    EXPECT_EQ(TutorialBase::IsSuspendTutor(5), c.isSuspended) << c.level << " " << c.registeredWith << " " << c.store;
  }
  GameConfig::Version::GooglePlayStore = store;
  GameConfig::Build::Target = Platform::Android;
}

}  // namespace
