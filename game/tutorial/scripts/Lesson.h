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

// What several lessons do in the same way.
//
// Nobody is ever held: a wait ends when the player can no longer do what it waits for, and a screen that comes up by
// itself has its turn before the lesson goes on. It takes away whatever was shown before, so nothing is shown once: a
// step looks in each frame whether it is still there. Waits are yielded as routines of the lesson
// (NTAgentHelper::Routines, not its twins, which outlive it). What a lesson changes outside of itself lies in an Undo.
class Lesson : public TutorialBase {
 public:
  // Whoever signs in while it is due comes by train, or stands there: in the village, or so far away from that fixture.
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

  // Runs when the lesson ends, however that comes about.
  class Undo {
   public:
    explicit Undo(std::function<void()> undo) : undo_(std::move(undo)) {}
    ~Undo() { undo_(); }
    Undo(const Undo&) = delete;
    Undo& operator=(const Undo&) = delete;

   private:
    std::function<void()> undo_;
  };

  // -- People. Throws when the town has nobody of that number: then there is no lesson today.
  static Agent Take(std::int32_t npcRefID);
  // When nothing else is open any more.
  static Routine Talk(Agent agent, std::string tag, bool walksUp = true);
  // There, or beside it where the player has built.
  static void Place(AgentData& agent, Vector2 place);
  static void Send(AgentData& agent, Vector2 place, bool runs = true, bool looksAtPlayer = false);
  static Routine WaitFor(Agent agent);
  // Back to where it lives.
  static void SendHome(AgentData& agent);
  static Routine GoTo(Vector2 place);  // the player

  // -- Of what is to be given away or worked up: the player keeps something to sow of each crop. Who would not is asked
  // whether they mean it, and a lesson does not talk them into it.
  static bool LeavesSeeds(const std::vector<std::shared_ptr<Kivra::MaterialItem>>& goods);

  // -- Before a lesson: out of doors and idle, face to face with the teacher, who stands at that place
  // or stays where they are.
  static Routine MeetOutdoors(std::int32_t npcRefID, std::optional<Vector2> place = {});
  static Routine WaitUntilIdle();
  // To be asked once a frame. The player has been standing for a moment: a walk begins a little after the touch.
  static Condition HasStood();

  // -- The camera.
  static CameraController& Camera();
  static void LookAtPlayer();
  static void LookAtGround(const SceneObject* thing);

  // -- What can be touched. A part of a screen that is not there is an error that names it.
  static SceneObject& Part(std::string_view screen, std::string_view path);
  static void Gate(SceneObject& button, bool showArrow = true, bool holdLock = true);
  // At the button that puts down what the player holds, wherever that fits. Whoever gives it back is led on to take it
  // again.
  static void GateToPlace(std::string_view bar);
  // To be asked once a frame. False while something has come up, which can then be touched.
  static Condition GivingWay();
  // Once a frame, until it is over.
  static Routine Guide(std::function<void()> step, Condition isOver);
  // By a screen that the lesson has not asked for: that it has never looked for with IsShown or the like. The player
  // answers it first.
  static bool IsInterrupted();
  // Until nothing is open any more. What has come up can be closed.
  static Routine WaitUntilFree();
  // Closes the screens of the lesson. What has come up by itself has its turn before.
  static Routine BackToTown();
  // For what may as well not happen.
  static Routine WaitAtMost(float seconds, Condition isOver);
  // An arrow at that part of a screen, until it is over.
  static Routine GuideTo(std::string screen, std::string path, Condition isOver);
  // The same for what may not be there yet, and until the screen has gone.
  static Routine Touch(std::string screen, std::function<SceneObject*()> findPart, Condition isOver);
  static Routine TouchPart(std::string_view screen, std::string path, Condition isOver);
  // To the player's own page, by their picture.
  static Routine GuideToProfile();
  static Condition Shows(std::string_view screen);
  // Of the first item, wherever the player has pulled the list; UIReuseGrid::Reveal finds another one.
  static SceneObject* FirstCell(UIReuseGrid& grid);
  // The menu of another thing, to which the player was still on the way, would lie over this one.
  static void CloseMenusBefore(const SceneObject* thing);
  // An arrow at a thing of the town, which is all that can be touched there.
  static void PointInTown(SceneObject* thing, float height = 0);
  static void StopPointingInTown();
  // Where that arrow points; nothing when it has been taken away.
  static SceneObject* FindPointedAt();
  // Opens its menu, a moment after it has closed: what the player has done is still on its way.
  void Reopen(SceneObject* thing);
  // The same until it is over, with the camera on it. The thing is asked for anew each time: a scaffold gives way to
  // the building.
  static Routine LeadTo(std::function<SceneObject*()> thing, Condition isOver, float height = 0);
  static bool IsShown(std::string_view screen);
  static bool IsExpanded(std::string_view screen);

  // -- A hand that drags a button to one goal after the other, again and again. To be called in each frame: the button
  // is what can be touched, wherever the player has moved it.
  struct Gesture {
    std::string Screen;                    // of the button; ends with it
    std::function<SceneObject*()> Button;  // asked anew each time, as the goals are
    std::function<std::vector<engine::Ref<SceneObject>>()> Goals;
    bool CarriesButton = true;
    bool LeavesRings = false;
    int LastPass = 100;  // of animIdx, which goes on from one run to the next
  };
  void Demonstrate(const Gesture& gesture);

  // -- Buying something from the catalogue: from the hammer to the place button.
  struct Purchase {
    int Tab = 0;
    std::int32_t PropRef = 0;
    // Where it is dragged: to a thing of the town, or onto marked ground.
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
  // False when the catalogue does not offer it.
  bool GuideThroughCatalogue(const Purchase& purchase);

  std::function<Vector2()> start_;
  double reopensAt_ = 0;
};
