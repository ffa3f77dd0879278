#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/GridPos.h"
#include "game/tutorial/TutorialBase.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "schema/wire/Forward.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class AgentData;
class CameraController;
class UIReuseGrid;

// Functions that several lessons share.
//
// A lesson never holds the player up: a wait also ends when the player can no longer do what it waits for, and a
// screen that opens by itself is answered before the lesson goes on. Such a screen removes what the lesson has shown,
// so each step checks in every frame whether it is still there. Yield waits from NTAgentHelper::Routines: the
// functions of the same names in NTAgentHelper itself go on after the lesson has ended. Use an Undo for everything
// that a lesson changes outside of itself.
class Lesson : public TutorialBase {
 public:
  // By default, a player who signs in while this lesson is due comes by train. With the other constructors they appear
  // at `start`, or at the distance `away` from the fixture.
  Lesson() = default;
  explicit Lesson(engine::Vector2 start) : start_([start] { return start; }) {}
  Lesson(LessonPlaces::Fixture fixture, engine::Vector2 away)
      : start_([=] { return LessonPlaces::At(fixture, away); }) {}
  bool GetPlayerSpawnPointOnGameStart(engine::Vector3& position, engine::Vector3& eulerAngles) const override;
  void Finally() override;

 protected:
  using SceneObject = engine::SceneObject;
  using Routine = engine::Routine;
  using Vector2 = engine::Vector2;
  using Agent = std::shared_ptr<AgentData>;
  using Condition = std::function<bool()>;

  // Calls `undo` when it is destroyed, and so also when the lesson is broken off.
  class Undo {
   public:
    explicit Undo(std::function<void()> undo) : undo_(std::move(undo)) {}
    ~Undo() { undo_(); }
    Undo(const Undo&) = delete;
    Undo& operator=(const Undo&) = delete;

   private:
    std::function<void()> undo_;
  };

  // -- People. Take() throws if the town has no NPC with this number; then the lesson is not given.
  static Agent Take(std::int32_t npcRefID);
  // Waits until no other screen is open, then holds the talk. With `walksUp`, the player walks to the NPC first.
  static Routine Talk(Agent agent, std::string tag, bool walksUp = true);
  // Place() puts the NPC at `place`, Send() makes them walk there. If the player has built there, both use the nearest
  // free cell.
  static void Place(AgentData& agent, Vector2 place);
  static void Send(AgentData& agent, Vector2 place, bool runs = true, bool looksAtPlayer = false);
  static Routine WaitFor(Agent agent);
  // Sends the NPC back to where they live.
  static void SendHome(AgentData& agent);
  static Routine GoTo(Vector2 place);  // moves the player

  // Whether the player keeps seeds of each crop after giving away or using up these goods. If not, the game would ask
  // them to confirm, and a lesson does not talk them into that.
  static bool LeavesSeeds(const std::vector<std::shared_ptr<Kivra::MaterialItem>>& goods);

  // -- Before a lesson.
  // Leads the player out of doors, where they face the teacher. The teacher stands at `place`, or stays where they are
  // if it is empty.
  static Routine MeetOutdoors(std::int32_t npcRefID, std::optional<Vector2> place = {});
  static Routine WaitUntilIdle();
  // Returns a condition that is true when the player has stood still for a second, because a walk begins a little after
  // the touch. It has to be checked every frame.
  static Condition HasStood();

  // -- The camera.
  static CameraController& Camera();
  static void LookAtPlayer();
  static void LookAtGround(const SceneObject* thing);

  // -- What can be touched. Part() throws an exception that names the part if it does not exist.
  static SceneObject& Part(std::string_view screen, std::string_view path);
  static void Gate(SceneObject& button, bool showArrow = true, bool holdLock = true);
  // Points at the button that puts down what the player holds, if it fits there. A player who gives it back is led to
  // take it again.
  static void GateToPlace(std::string_view bar);
  // Returns a condition that is false while a screen is open that has come up by itself. The player can then touch that
  // screen. The condition has to be checked every frame.
  static Condition GivingWay();
  // Calls `step` every frame until `isOver`, except while a screen is open that has come up by itself.
  static Routine Guide(std::function<void()> step, Condition isOver);
  // Waits until `isOver`. Meanwhile the player can answer the screens that come up by themselves.
  static Routine WaitUntil(Condition isOver);
  // Whether a screen is open that the lesson has not asked for, that is, never checked with IsShown() or IsExpanded().
  // The player answers it before the lesson goes on.
  static bool IsInterrupted();
  // Waits until no screen is open any more. The player can close those that came up by themselves.
  static Routine WaitUntilFree();
  // Closes the screens of the lesson, after the player has closed those that came up by themselves.
  static Routine BackToTown();
  // Waits until `isOver`, but not longer than `seconds`, for something that may not happen.
  static Routine WaitAtMost(float seconds, Condition isOver);
  // Points an arrow at this part of the screen until `isOver`.
  static Routine GuideTo(std::string screen, std::string path, Condition isOver);
  // Like GuideTo(), for a part that may not exist yet. Also ends when the screen has closed.
  static Routine Touch(std::string screen, std::function<SceneObject*()> findPart, Condition isOver);
  static Routine TouchPart(std::string_view screen, std::string path, Condition isOver);
  // Leads the player to their own profile, which opens with the picture in the HUD.
  static Routine GuideToProfile();
  static Condition Shows(std::string_view screen);
  // Returns the cell of the first item, wherever the player has scrolled the list. UIReuseGrid::Reveal() finds other
  // items.
  static SceneObject* FirstCell(UIReuseGrid& grid);
  // Closes the menu of any other thing in the town, because it would cover `thing`.
  static void CloseMenusBefore(const SceneObject* thing);
  // Points an arrow at a thing in the town. The player can touch nothing else there.
  static void PointInTown(SceneObject* thing, float height = 0);
  static void StopPointingInTown();
  // Returns the thing in the town at which the arrow points, or nullptr if there is no arrow.
  static SceneObject* FindPointedAt();
  // Call this every frame to open the thing's menu again. Waits a moment after it has closed, because the player's last
  // action may not have taken effect yet.
  void Reopen(SceneObject* thing);
  // Moves the camera to the thing and points an arrow at it until `isOver`. `thing` is called every frame, because a
  // building replaces its scaffold.
  static Routine LeadTo(std::function<SceneObject*()> thing, Condition isOver, float height = 0);
  static bool IsShown(std::string_view screen);
  static bool IsExpanded(std::string_view screen);

  // -- The demonstrating hand.
  // A hand that drags a button to one goal after the other, again and again. Call Demonstrate() every frame: it lets
  // the player touch the button, wherever they have moved it.
  struct Gesture {
    std::string Screen;                    // the screen that has the button
    std::function<SceneObject*()> Button;  // called again for each pass, like Goals
    std::function<std::vector<engine::Ref<SceneObject>>()> Goals;
    bool CarriesButton = true;
    bool LeavesRings = false;
    int LastPass = 100;  // the hand stops when animIdx reaches this; a touch then starts it again
  };
  void Demonstrate(const Gesture& gesture);

  // -- Buying something from the catalogue, from opening it to the button that puts the thing down.
  struct Purchase {
    int Tab = 0;
    std::int32_t PropRef = 0;
    // Returns the thing in the town to which the player drags the purchase. If empty, they drag it to marked ground.
    std::function<SceneObject*()> Goal;
    GridPos Cell;
    int Width = 0, Height = 0;
    Vector2 Pivot;
    bool FitsNowhereElse = false;
    int LastPass = 100;
  };
  Routine GuideToBuy(Purchase purchase, Condition isOver);

 private:
  Routine MoveHand(Gesture gesture);
  // Returns false if the catalogue does not offer what is to be bought.
  bool GuideThroughCatalogue(const Purchase& purchase);

  std::function<Vector2()> start_;
  double reopensAt_ = 0;
};
