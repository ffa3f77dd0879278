/*
 * Checks which state the UI manager is in after films, train rides, lessons, views and arrivals,
 * and what that state lets the player do. The tests put a state in place, let time pass with Run
 * where the manager needs an update, and read the state back. Lessons go through the shared
 * CutsceneManager, so each test that begins one also unloads it.
 */
#include "game/ui/framework/UIManager.h"

#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/interaction/UIStateBase.h"
#include "game/interaction/states/UIStateGUIView.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TutorialBase.h"
#include "tests/support/game/TownWidgetTest.h"

#include <array>
#include <functional>
#include <utility>

namespace {

using enum UIState;

// A state that does nothing but carry its ID and, if given a counter, count how often it is
// entered. The counter belongs to the test and must live as long as the state can still be
// entered.
class Doing final : public UIStateBase {
 public:
  explicit Doing(UIState id, int* entered = nullptr) : UIStateBase(id), entered_(entered) {}
  void Enter() override {
    if (entered_) ++*entered_;
  }

 private:
  int* entered_;
};

class UIManagerTest : public TownWidgetTest {
 protected:
  void Do(UIState state) { ui.ChangeState(std::make_shared<Doing>(state)); }
};

TEST_F(UIManagerTest, AFilmTakesThePlayersHandsOffAndGivesThemBack) {
  EXPECT_EQ(ui.State.Value(), Normal);
  ui.SetCinematicMode(true);
  EXPECT_EQ(ui.State.Value(), Cinematic);
  EXPECT_FALSE(ui.IsAllowCameraMove());
  ui.SetCinematicMode(false);
  EXPECT_EQ(ui.State.Value(), Normal);

  // The film begins only after the conversation has ended.
  Do(Dialog);
  // The wish for a film is kept, not dropped, while the dialog lasts. Run after the dialog lets
  // the manager take it up.
  ui.SetCinematicMode(true);
  Run();
  EXPECT_EQ(ui.State.Value(), Dialog);
  Do(Normal);
  Run();
  EXPECT_EQ(ui.State.Value(), Cinematic);
}

TEST_F(UIManagerTest, ATrainRideIsAFilm) {
  // TALKING is the counterexample, a special player state that is no film. Only the first pair
  // names its type; the second takes it over.
  for (auto [state, isFilm] : {std::pair(E_CHARACTER_STATE::TRAIN_GET_ON, true), {E_CHARACTER_STATE::TALKING, false}}) {
    SetPlayerState(state);
    Run();
    EXPECT_EQ(ui.GetCurrentState(), isFilm ? Cinematic : Normal);
    // Back to IDLE, so that the next round starts from Normal.
    SetPlayerState(E_CHARACTER_STATE::IDLE);
    Run();
    EXPECT_EQ(ui.GetCurrentState(), Normal);
  }
}

TEST_F(UIManagerTest, ACutsceneLeadsThePlayer) {
  CutsceneManager::Instance().Next(std::make_shared<TutorialBase>());
  // The basic state is not fixed: it is Tutorial while a cutscene runs and Normal once it has been
  // unloaded.
  ui.ChangeToBasicState();
  EXPECT_EQ(ui.GetCurrentState(), Tutorial);
  EXPECT_FALSE(ui.IsAllowAvatarMove());
  CutsceneManager::Instance().UnloadGame();
  ui.ChangeToBasicState();
  EXPECT_EQ(ui.GetCurrentState(), Normal);
  EXPECT_TRUE(ui.IsAllowAvatarMove());
}

TEST_F(UIManagerTest, AViewTakesTheScreenUntilThePlayerIsBack) {
  MakeTemplate("First", "WidgetBase");
  MakeTemplate("Second", "WidgetBase");
  int filledIn = 0;
  auto fillIn = [&](WidgetBase&) { filledIn++; };
  // The second request finds the view already open, so fillIn is not called again and the count
  // stays at 1.
  for (int tap = 0; tap < 2; tap++) ui.ChangeToGUIView("First", GUIViewOption::HUD, fillIn);
  EXPECT_EQ(filledIn, 1);
  EXPECT_TRUE(widgets.IsActive("First"));
  EXPECT_FALSE(ui.IsFreeUIState());

  ui.ChangeToGUIView("Second", GUIViewOption::HUD, fillIn);
  // The old view is checked only after an update. The names move on by one: First becomes the view
  // before when Second opens, and Second does when the screen is closed.
  Run();
  EXPECT_FALSE(widgets.IsActive("First"));
  EXPECT_EQ(ui.CurrentViewWidgetID(), "Second");
  EXPECT_EQ(ui.BeforeViewWidgetID(), "First");
  ui.ChangeToBasicState();
  Run();
  EXPECT_FALSE(widgets.IsActive("Second"));
  EXPECT_EQ(ui.CurrentViewWidgetID(), "");
  EXPECT_EQ(ui.BeforeViewWidgetID(), "Second");
  EXPECT_TRUE(ui.IsFreeUIState());
}

TEST_F(UIManagerTest, TheSameStateIsEnteredAnew) {
  int entered = 0;
  // Unlike a view that is already open, a state with the same ID is not skipped.
  for (int i = 0; i < 2; i++) ui.ChangeState(std::make_shared<Doing>(Emotion, &entered));
  EXPECT_EQ(entered, 2);
}

TEST_F(UIManagerTest, WhatComesLateFindsThePlayerFreeOrStillAtTheSameThing) {
  auto beginLesson = [this] {
    CutsceneManager::Instance().Next(std::make_shared<TutorialBase>());
    ui.ChangeToBasicState();
  };
  // In each case the player asks for something in one state, something else happens, and the
  // answer then arrives. It still counts if the player is free again or at the same thing. A
  // lesson that began after the question makes it stale, but returning to a lesson that was
  // already running does not.
  struct {
    const char* since;
    std::function<void()> ask, goOn;
    bool isStillHere;
  } cases[] = {
      {"nothing", [&] { Do(GUIView); }, [] {}, true},
      {"closed it", [&] { Do(GUIView); }, [&] { Do(Normal); }, true},
      {"took the joystick", [&] { Do(GUIView); }, [&] { Do(Joystick); }, true},
      {"closed it and opened it for something else", [&] { Do(GUIView); }, [&] { Do(GUIView); }, false},
      {"took a building in hand", [&] { Do(Normal); }, [&] { Do(PlaceOutdoorReady); }, false},
      {"was called to a lesson", [&] { Do(Normal); }, beginLesson, false},
      {"closed it during a lesson", [&] { beginLesson(), Do(GUIView); }, [&] { ui.ChangeToBasicState(); }, true},
      {"went elsewhere", [&] { Do(Normal); }, [&] { DataManager::Instance().GetWorldScene().TownID++; }, false},
  };
  for (auto& c : cases) {
    c.ask();
    // Must be taken between ask and goOn, since it remembers the player's situation at this moment
    // and compares it when called.
    auto isStillHere = ui.StillHere();
    c.goOn();
    EXPECT_EQ(isStillHere(), c.isStillHere) << c.since;
    CutsceneManager::Instance().UnloadGame();
  }
}

TEST_F(UIManagerTest, OnlyArrivingInATownFreesThePlayer) {
  // Both halves must match: leaving for an indoor scene, or reaching a town from another state,
  // changes nothing. The arrival itself is remembered in all three cases.
  struct {
    UIState state;
    SceneType scene;
    UIState after;
  } cases[] = {{TownLeave, SceneType::Town, Normal},
               {TownLeave, SceneType::Indoor, TownLeave},
               {Transition, SceneType::Town, Transition}};
  for (auto& c : cases) {
    Do(c.state);
    auto arrival = std::make_shared<SceneChangedEventArgs>(c.scene);
    // std::any gives its content back only as the exact type put in, here a shared pointer to
    // SceneChangedEventArgs.
    ui.OnMessage(std::make_shared<WorldEvent>(E_WORLD_EVENT::SCENE_CHANGED, std::vector<std::any>{arrival}));
    EXPECT_EQ(ui.GetCurrentState(), c.after);
    EXPECT_EQ(ui.LastSceneChangedEventArgs, arrival);
  }
}

TEST_F(UIManagerTest, RemembersTabsUntilThePlayerLeavesTheGame) {
  ui.SetTabIndex(UITabs::Chat, 2);
  EXPECT_EQ(ui.GetTabIndex(UITabs::Chat), 2);
  // A tab that was never set reads as 0, the same value that Chat falls back to after unloading.
  EXPECT_EQ(ui.GetTabIndex(UITabs::Storage), 0);
  ui.UnloadGame();
  EXPECT_EQ(ui.GetTabIndex(UITabs::Chat), 0);
}

TEST_F(UIManagerTest, FishingIsForTheOwnTown) {
  Do(CropSeed);
  EXPECT_TRUE(ui.IsAllowFishing());
  Do(BirdsEyeView);
  EXPECT_FALSE(ui.IsAllowFishing());
  // Back to the state that allowed fishing, so that only the visit can be the reason for the
  // refusal.
  Do(CropSeed);
  VisitAnotherTown();
  EXPECT_FALSE(ui.IsAllowFishing());
}

}  // namespace
