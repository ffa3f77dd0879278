/*
 * Runs small lessons made for these tests inside a played game and checks how they start, hold the
 * touch input, follow each other and end. The lesson classes write short words into the shared
 * story, and the tests compare it with the expected order. A lesson is registered under a name,
 * and the fixture puts a table that refers to those names in place while the game signs in.
 * CutsceneManager then chooses and plays them. One long test sets traps in which a player would be
 * stuck and checks which of them end the lesson.
 */
#include "engine/platform/device/Input.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/SceneTransitions.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/placement/UIStatePlaceOutdoor.h"
#include "game/net/requests/FriendshipRequests.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialBase.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/buildings/HouseController.h"
#include "sandbox/Sandbox.h"
#include "schema/design/Level.h"
#include "schema/wire/Tutorial.h"
#include "tests/game/rooms/PlayedRooms.h"
#include "tests/support/game/Records.h"

#include <gmock/gmock.h>

#include <functional>

namespace {

using Story = std::vector<std::string>;
// The tests never hold a lesson object, as registration takes just the type, so the lessons report
// through this variable. The fixture clears it before each test.
Story story;

// A lesson in which the player opens the menu. Only the menu's button can be touched.
class T_Menu final : public TutorialBase {
 public:
  bool GetPlayerSpawnPointOnGameStart(engine::Vector3& position, engine::Vector3& eulerAngles) const override {
    position = {-14, 0, 12};
    eulerAngles = {};
    return true;
  }
  engine::Routine Prepare() override {
    // Written before the base class prepares anything, so a lesson that is begun twice leaves two
    // entries even if it is cut off right afterwards.
    story.push_back("prepared");
    co_yield TutorialBase::Prepare();
  }
  engine::Routine Play() override {
    ShowShopButton();
    ShowSocialButton();
    CutsceneUITrigger::SetExclusiveTouchTarget(MainHUDWidget::Find()->GetMenuBarTarget(), true, 0, false);
    co_yield NTAgentHelper::WaitUntil([] { return MainHUDWidget::Find()->IsSubMenuActive(); });
    HideWidgets();
    story.push_back("opened");
    co_yield Close();
  }
};

// A lesson in which the menu's button rings a bell instead of opening the menu.
class T_Bell final : public TutorialBase {
 public:
  engine::Routine Prepare() override {
    story.push_back("prepared");
    co_return;
  }
  engine::Routine Play() override {
    ShowSocialButton();
    // The click callback and the waiting condition both own the counter, so it lives as long as
    // either of them, whatever happens to this routine's locals.
    auto rings = std::make_shared<int>(0);
    CutsceneUITrigger::SetExclusiveTouchTarget(MainHUDWidget::Find()->GetMenuBarTarget(), true, 180, true,
                                               [rings] { ++*rings; });
    co_yield NTAgentHelper::WaitUntil([rings] { return *rings == 2; });
    // Looks at the menu itself: a callback that ran in addition to the normal click would leave
    // the menu open and give the wrong word.
    story.push_back(MainHUDWidget::Find()->IsSubMenuActive() ? "opened" : "rung");
    HideWidgets();
    co_yield Close();
  }
};

// A lesson that begins in a room, leads outside and then plays films, of which one does not exist.
class T_Door final : public TutorialBase, public INeedTutorialId {
 public:
  engine::Routine Prepare() override { co_return; }
  engine::Routine Play() override {
    // The hidden exit has to be kept, because ShowIndoorWarp needs it to bring the same one back.
    // While it is hidden FindExitWarp finds nothing, which is noted as "kept".
    Warp* exit = HideIndoorWarp();
    co_yield engine::WaitForSeconds(2);
    story.push_back(SceneHelper::FindExitWarp() ? "free" : "kept");
    ShowIndoorWarp(exit);
    co_yield NTAgentHelper::WaitUntil([] { return DataManager::Instance().IsOutdoor(); });
    UIManager::Instance().ClearExclusiveTouchTarget();
    // A missing film has to be reported and passed over. If it threw or never finished, "seen"
    // would not be reached.
    co_yield StartMovie("ThatNobodyHasMade");
    co_yield StartMovie("T_Animal");
    story.push_back("seen");
    co_yield Close(TutorialId);
  }
};

// A lesson that never ends by itself. It calls `trap` once, and `again` in every frame.
std::function<void()> trap, again;
class T_Trap final : public TutorialBase {
 public:
  engine::Routine Prepare() override { co_return; }
  engine::Routine Play() override {
    // The destructor runs when the routine is destroyed while it is suspended in its endless loop.
    // It proves that the locals of an aborted lesson are cleaned up, and the expected order puts
    // that before Finally.
    struct Undo {
      ~Undo() { story.push_back("undone"); }
    } undo;
    ShowSocialButton();
    co_yield engine::WaitForSeconds(1);
    trap();
    story.push_back("set");
    // The pause stands in the loop's step, so again is called for the first time in the same frame
    // as trap and then once per frame. It may be set or emptied while the lesson runs.
    for (;; co_yield nullptr) {
      if (again) again();
    }
  }
  void Finally() override {
    // Checked before the base class cleans up: the touch input must stay shut until then, or the
    // player could tap something while the lesson is half taken down.
    story.push_back(CutsceneUITrigger::IsShut() ? "ended" : "free too early");
    TutorialBase::Finally();
  }
};

class T_Mute final : public TutorialBase {
 public:
  engine::Routine Play() override {
    auto ferryman = NTAgentHelper::GetAgent(NpcRefID_TrainStation);
    // The talk must come to an end although its text does not exist, otherwise Close is never
    // reached and the lesson stays open.
    co_yield NTAgentHelper::TalkAndWait(*ferryman, "ThatNobodyHasWritten", false);
    co_yield Close();
  }
};

// These objects register the lessons before any test runs. The table leaves out the prefix: its
// name "Mute" leads to T_Mute.
const TutorialScripts::Declares<T_Mute> declaredT_Mute("T_Mute");
const TutorialScripts::Declares<T_Trap> declaredT_Trap("T_Trap");
const TutorialScripts::Declares<T_Menu> declaredT_Menu("T_Menu");
const TutorialScripts::Declares<T_Bell> declaredT_Bell("T_Bell");
const TutorialScripts::Declares<T_Door> declaredT_Door("T_Door");

class Lessons : public PlayedRooms {
 protected:
  Lessons() {
    story.clear();
    // The log line serves as a signal that a sign-in is loading its tables, which is when the
    // test's own table has to go in. It comes again with each sign-in. If its wording changes, the
    // lessons are no longer installed this way.
    listener_ = engine::AddLogListener([this](engine::LogLevel, std::string_view text) {
      if (text.starts_with("Loading blueprints")) UseTable();
    });
  }
  // The listener holds a pointer to this fixture and must not outlive it.
  ~Lessons() override { engine::RemoveLogListener(listener_); }

  // The scenes are made from the table, so they have to be created again after it is replaced.
  // Tests that change the table during a session call this themselves.
  void UseTable() const {
    BlueprintStorage::Instance().Tables.Tutorial = RecordOf<Kivra::Blueprint::TutorialTable>(table);
    CutsceneManager::Instance().CreateTutorialScenes();
  }
  void WaitForArrow(Line line = Line::current()) {
    WaitFor("Touch Arrow Surface Widget", line);
    EXPECT_EQ(State(), UIState::Tutorial);
    Pass(1);
  }

  // A player without finished lessons. Lessons that the servers list as finished are not given.
  static constexpr const char* kPupil = R"({"Player": {"Tutorials": []}})";
  // The table of lessons, used from the next sign-in on; its numbers must be known to the servers.
  std::string table = "{}";

 private:
  int listener_;
};

TEST_F(Lessons, FollowEachOtherFromTheSignInOn) {
  table = R"({"Records": {"3010": {"ID": 3010, "Activation": true, "Name": "Menu"},
                          "3020": {"ID": 3020, "Activation": true, "Name": "Bell"}}})";
  Enter(kPupil);
  // The current position has two coordinates, x and z, so this is the spawn point {-14, 0, 12}
  // that T_Menu asks for.
  EXPECT_LT(engine::Distance(Player().currentPosition, {-14, 12}), 1);
  WaitForArrow();
  Picture("lesson-menu");

  // A player who leaves in the middle of a lesson begins it anew.
  SignInAgain();
  WaitForArrow();
  EXPECT_EQ(story, Story({"prepared", "prepared"}));

  MainHUDWidget* hud = MainHUDWidget::Find();
  Tap(hud->GetFieldDecoTarget());
  Pass(1);
  EXPECT_EQ(State(), UIState::Tutorial) << "another button was touched";
  // A system message has to stay usable while the lesson allows one button only, or the player
  // could not get rid of it.
  WidgetManager::Instance().SysMessagePopup(SystemMessageType::Info, "A storm is coming.", 0, 0, {}, {});
  Pass(1);
  Touch("System Message Widget/Yes");
  WaitUntil([] { return !Find("System Message Widget"); });

  Tap(hud->GetMenuBarTarget());
  WaitUntil([] { return story.back() == "opened"; });
  WaitForArrow();
  Picture("lesson-bell");
  // T_Bell waits for two rings. A single tap would leave it running.
  for (int times = 0; times < 2; times++) Tap(hud->GetMenuBarTarget());
  WaitUntil([] { return State() == UIState::Normal; });
  EXPECT_EQ(story, Story({"prepared", "prepared", "opened", "rung"}));
  WaitUntil([] { return !Find("Touch Arrow Surface Widget"); }, 1);

  SignInAgain();
  WaitUntil([] { return State() == UIState::Normal; });
  // The servers have kept the last lesson of the main line, so neither lesson is given again after
  // a new sign-in.
  EXPECT_EQ(Me().Tutorial->TutorialRef(), 3020);
  EXPECT_FALSE(CutsceneManager::Instance().HasTutorial());
  Touch("MenuBar");
  WaitUntil([] { return MainHUDWidget::Find()->IsSubMenuActive(); });
}

TEST_F(Lessons, WaitForAPlayerWhoIsAway) {
  Arrive(kPupil);
  SceneHelper::LeaveTown(Sandbox::kNeighbour, 1);
  WaitUntil([] { return !DataManager::Instance().IsInMyTown() && State() == UIState::Normal; }, 60);
  table = R"({"Records": {"3010": {"ID": 3010, "Activation": true, "Name": "Menu"}}})";
  UseTable();
  // The lesson falls due while the player visits a neighbour. It must not play there, nor may its
  // spawn point replace the house's door when the player comes out.
  CutsceneManager::Instance().StartNextTutorial();
  GoInto(IdentifierType::House);
  GoOut();
  engine::SceneObject* house = BuildingManager::Instance().FindHouse()->GetSceneObject();
  engine::Vector3 door = SceneHelper::GetBuildingSpawnPoint(house)->Position();
  EXPECT_LT(engine::Distance(Player().currentPosition, {door.x, door.z}), 1);
  EXPECT_EQ(story, Story());

  SceneHelper::LeaveTown(Me().HomeTownID, 1);
  // Coming home is enough; the lesson starts without a second call of StartNextTutorial.
  WaitUntil([] { return !story.empty(); }, 60);
  WaitForArrow();
}

// A lesson that gives the player nothing to do for half a minute, or nothing that helps, is ended. It begins anew when
// it is asked for.
TEST_F(Lessons, LetGoOfWhoeverIsHeld) {
  auto menu = [] { return MainHUDWidget::Find()->GetMenuBarTarget(); };
  auto show = [](engine::SceneObject* thing, const Core::Action<>& onClick = {}) {
    CutsceneUITrigger::SetExclusiveTouchTarget(thing, true, 0, true, onClick);
  };
  double comesBackAt = 0;
  // Builds the circle together with leadBack. A tap on the menu shows the other button for 0.3
  // seconds, then leadBack shows the menu again. The test taps every 0.35 seconds, so each tap
  // finds the menu and seems to achieve something.
  std::function<void()> leadAway = [&] {
    comesBackAt = engine::Clock::Time() + 0.3;
    show(MainHUDWidget::Find()->GetFieldDecoTarget());
  };
  std::function<void()> leadBack = [&] {
    if (engine::Clock::Time() > comesBackAt) show(menu(), leadAway);
  };
  struct {
    const char* Name;
    std::function<void()> Trap;
    bool IsHeld;
    // The largest number of taps, made after the first 24 seconds. Thirty of them take about 10.5
    // seconds, and they stop early if the lesson ends.
    int Touches = 0;
    double MoreSeconds = 20;  // waited if the player is not held
  } cases[] = {
      {"nothing is shown", [] {}, true},
      {"it is out of sight", [&] { show(MainHUDWidget::Find()->GetFieldDecoTarget()); }, true},
      {"a talk has no buttons",
       [&] {
         show(menu());
         DialogWidget::ShowOverScreens(nullptr, 1000);
         // Moves the buttons out of the picture, so the talk covers the menu and cannot be
         // answered either.
         WaitFor("PageButtons")->SetLocalPosition({0, -1000});
       },
       true},
      {"it does nothing", [&] { show(menu(), [] {}); }, true, 30},
      {"it leads in a circle", [&] { again = leadBack; }, true, 30},
      {"the player answers before anybody looks",
       [&] {
         again = [&] {
           // The menu is offered only in frames in which a finger is down, so whoever looks
           // between touches sees nothing to do. The single tap must count as a sign that the
           // player gets on.
           engine::Input::Touches().empty() ? CutsceneUITrigger::SetDummyExclusiveTouchTarget() : show(menu(), [] {});
         };
       },
       false, 1},
      {"the player waits", [&] { show(menu()); }, false},
      {"the player cannot wait for the servers",
       [&] {
         servers->Misbehave("FriendRecommendationListReq", {.Delay = 3}, Sandbox::kAlways);
         show(menu(), [] { NetworkHelper::SendFriendRecommendationList(); });
       },
       false, 30},
      {"an answer takes its time",
       [&] {
         // The answer stays out for 60 seconds, longer than the 24 + 20 that this case lasts, so
         // the request is pending throughout.
         servers->Misbehave("FriendRecommendationListReq", {.Delay = 60}, Sandbox::kAlways);
         NetworkHelper::SendFriendRecommendationList();
       },
       false},
      {"the player taps what has to be dragged",
       [&] {
         // The same useless button as in the case that does nothing, with the same 30 taps. The
         // finger on the screen makes the difference: it asks for a drag, so taps that change
         // nothing are no reason to end the lesson.
         show(menu(), [] {});
         WidgetManager::Instance().Show("Finger Widget");
       },
       false, 30},
      {"its middle is out of sight",
       [&] {
         show(menu());
         menu()->SetLocalPosition(menu()->LocalPosition() + engine::Vector3(70, 0, 0));
       },
       false},
      {"the player rests with something in hand",
       [] {
         // The player is free to place the thing at any time, so even 24 + 110 = 134 seconds of
         // rest must not end the lesson.
         UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceOutdoor>(
             1009, IdentifierType::Farm, engine::Vector3(640, 360, 0), 0, 0, 0, 0, 0));
       },
       false, 0, 110},
  };
  table = R"({"Records": {"3010": {"ID": 3010, "Activation": true, "Name": "Trap"}}})";
  // The sign-in already starts the lesson, and calling an empty std::function would throw.
  trap = cases[0].Trap;
  Enter(kPupil);
  for (auto& one : cases) {
    SCOPED_TRACE(one.Name);
    trap = one.Trap;
    story.clear();
    CutsceneManager::Instance().StartNextTutorial();
    WaitUntil([] { return !story.empty(); });
    // Nobody may be let go this early. A held player without taps is checked again after 24 + 8 =
    // 32 seconds, so the limit lies between the two.
    Pass(24);
    EXPECT_EQ(story, Story({"set"}));
    for (int touches = 0; touches < one.Touches && story.size() == 1; touches++) {
      Tap(menu());
      Pass(0.35);
    }
    Pass(one.IsHeld ? 8 : one.MoreSeconds);
    // Emptied before the next case, or its lesson would go on calling the function of this one.
    again = {};
    EXPECT_EQ(story, one.IsHeld ? Story({"set", "undone", "ended"}) : Story({"set"}));
    EXPECT_EQ(State() == UIState::Normal, one.IsHeld);
    std::vector<std::string> complaints = TakeComplaints();
    EXPECT_EQ(complaints.size(), one.IsHeld ? 1u : 0u);
    for (const std::string& complaint : complaints) EXPECT_THAT(complaint, testing::HasSubstr("T_Trap"));
    // Where the player was not held the lesson is still running. It has to be cleared away so that
    // the next case begins a new one.
    CutsceneManager::Instance().UnloadTown(false);
    UIManager::Instance().ChangeToBasicState();
  }
}

TEST_F(Lessons, NameWordsThatAreMissing) {
  table = R"({"Records": {"3010": {"ID": 3010, "Activation": true, "Name": "Mute"}}})";
  Enter(kPupil);
  // The short limit makes sure that the missing words do not keep the player waiting.
  WaitUntil([] { return Me().Tutorial && Me().Tutorial->State() == Kivra::TutorialState::Closed; }, 5);
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("ThatNobodyHasWritten")));
}

TEST_F(Lessons, LeadOutOfARoom) {
  Arrive(kPupil);
  GoInto(IdentifierType::House);
  // With TutorialType 1 the lesson stands beside the main line, so its state is looked up in
  // TutorialList at the end and not in Tutorial.
  table = R"({"Records": {"4011": {"ID": 4011, "Activation": true, "Name": "Door", "TutorialType": 1}}})";
  UseTable();
  CutsceneManager::Instance().StartNextTutorial();
  // The marker appears when the exit is shown again, after the two seconds in which it was hidden.
  // Tapping it is what leads the player outside.
  engine::SceneObject* marker = WaitFor("FX_TargetFishingA01");
  Pass(1);
  Picture("lesson-door");
  EXPECT_EQ(story, Story({"kept"}));
  Tap(marker);
  WaitUntil([] { return story.back() == "seen" && State() == UIState::Normal; }, 60);
  // Just the missing film may be complained about; the one that exists has to play and to leave
  // nothing behind.
  EXPECT_EQ(TakeComplaints().size(), 1u) << "of the film that is missing";
  EXPECT_FALSE(Find("T_Animal") || Find("FX_TargetFishingA01"));
  EXPECT_EQ(Me().TutorialList.back()->State(), Kivra::TutorialState::Closed);
}

}  // namespace
