#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "engine/widgets/touch/Finger.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "sandbox/Sandbox.h"
#include "tests/support/EngineTest.h"

#include <functional>
#include <memory>
#include <source_location>
#include <string>
#include <variant>

class PlayerCharacter;
class StartedGame;
class TownData;
namespace engine {
class Component;
}

// A test that plays the whole client with a finger, in the sandbox's town and over real sockets:
//
//   using Workshop = PlayedTown;
//
//   TEST_F(Workshop, GivesWhatItHasMade) {
//     Enter(R"({"Town": {"FactoryList": {"FactoryNo=1": {"Pos": {"X": -3, "Y": -28}}}}})");
//     WaitForAnswer("TownLoadFinishedReq");  // the player has come ashore
//     Skip(180);
//     Tap(InstanceID(IdentifierType::Factory, 1));
//     WaitFor("Factory Widget");
//     Pass(1);
//     Tap(Find("Finished/1"));
//     WaitForAnswer("FactoryProductCollectReq");
//     Picture("collected");
//     Pass(3);
//     ExpectSameAfterSignIn();
//   }
//
// Client and servers share a clock that only the test advances. It starts at noon of 1 January 2026, UTC. An answer
// arrives by the next frame however busy the machine is, and random numbers have a fixed seed, so a test plays the same
// way each time.
//
// A step that cannot be done ends the test and reports the step's line. The test also fails on a warning or an error in
// the log that it does not take (TakeComplaints), on a complaint of the sandbox, and if the game asks for a text,
// sprite, clip or template that is missing.
class PlayedTown : public engine::EngineTest {
 public:
  // Where to touch: a point of the screen, the ground of a cell, a thing of the town, or an object of the town or of
  // the interface.
  struct Place {
    Place(engine::Vector2 point) : What(point) {}
    Place(GridPos cell) : What(cell) {}
    Place(const InstanceID& thing) : What(thing) {}
    Place(const engine::SceneObject* object) : What(object) {}
    Place(const engine::Component* component);
    template <class T>
    Place(const engine::Ref<T>& object) : Place(object.Get()) {}

    std::variant<engine::Vector2, GridPos, InstanceID, const engine::SceneObject*> What;
  };

 protected:
  using Line = std::source_location;
  static constexpr double kPatience = 20;  // seconds of game time until a step gives up

  PlayedTown();
  ~PlayedTown() override;
  void TearDown() override;

  // Starts the servers and signs in as a new guest. `patch` is JSON that is laid over the world's files (see
  // sandbox/README.md). Returns when the town is shown and the player can begin.
  void Enter(const std::string& patch = "", Line line = Line::current());
  // The two halves of Enter(). A test of a new player makes the avatar between them.
  void SignInAsGuest(const std::string& patch = "", Line line = Line::current());
  void WaitForTown(Line line = Line::current());
  // Ends the game and starts it again. The servers go on, with all that the player has done.
  void SignInAgain(Line line = Line::current());
  // Ends the game and starts it as on another device, where a second guest signs in. This guest plays the neighbour.
  void SignInAsNeighbour(Line line = Line::current());
  // Signs in again, and fails the test if the client then knows anything else than before (KnownState.h). Call this
  // when all rewards have landed on the HUD.
  void ExpectSameAfterSignIn(Line line = Line::current());

  // Waits until a finger can reach a button of this name, and taps it. "Shop/Ok" is an "Ok" anywhere below a "Shop".
  void Touch(const std::string& button, Line line = Line::current());
  // Touches a button that costs crystals twice: the first touch asks for confirmation, the second pays.
  void Spend(const std::string& button, Line line = Line::current());
  // Taps a place, which has to be on the screen and not covered by the interface.
  void Tap(const Place& place, Line line = Line::current());
  void Hold(const Place& place, double seconds = 1.5, Line line = Line::current());
  void Drag(const Place& from, const Place& to, double seconds = 0.3, Line line = Line::current());
  void Type(std::string_view text);
  void PressBack();
  // Returns the place's point on the screen, for longer strokes: finger.Press(PointOf(a)); finger.Move(PointOf(b));
  // finger.Move(PointOf(c)); finger.Release().
  engine::Vector2 PointOf(const Place& place, Line line = Line::current());

  // Plays this many seconds, frame by frame.
  void Pass(double seconds);
  // Advances the clocks at once and then plays a moment, so that the game notices. Use this for the hours in which
  // things grow.
  void Skip(double seconds);
  void WaitUntil(const std::function<bool()>& condition, double seconds = kPatience, Line line = Line::current());
  // Waits until there is an active object of this name, and returns it.
  engine::SceneObject* WaitFor(const std::string& name, Line line = Line::current());
  // Waits until the servers have received this request `times` times in all, and the client has had a moment for the
  // answer.
  void WaitForAnswer(std::string_view request, int times = 1, Line line = Line::current());

  // Returns the active object of this name, which may be a path as for Touch(), or the scene object of a thing of the
  // town. nullptr if there is none.
  static engine::SceneObject* Find(std::string_view name);
  static engine::SceneObject* Find(const InstanceID& thing);
  // Returns the text of the first label at or below the object of this name.
  std::string TextOf(const std::string& name, Line line = Line::current());
  // Returns whether any active label contains the text.
  static bool IsWritten(std::string_view text);
  // Saves a picture of the screen if KIVRA_PICTURES names a folder. Otherwise nothing is ever drawn.
  void Picture(const std::string& name);

  static TownData& Town();
  static PlayerCharacter& Player();

  // The name of a situation of sandbox/world/situations/, for the next Enter().
  std::string situation;
  // The file in which the next Enter() keeps the world, or finds it. If empty, the world ends with the test.
  std::string kept;
  std::unique_ptr<Sandbox> servers;
  engine::Finger finger;

 private:
  void NoteMissingSprites();
  [[noreturn]] void Stop(Line line, const std::string& why);

  std::unique_ptr<StartedGame> game_;
  int clipListener_;
};
