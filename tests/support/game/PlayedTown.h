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

// The whole client in the sandbox's town, over real sockets, played with a finger:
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
// All time is the hand-turned clock's, the servers' too; it starts at noon of 1 January 2026, UTC. An answer is there
// by the next frame however busy the machine is, and chance is seeded, so a test plays the same way each time.
//
// A step that cannot be done ends the test, and names its line. The test also fails on a warning or an error in the log
// that it does not take (TakeComplaints), on a complaint of the sandbox, and on a text, sprite, clip or template that
// is asked for and missing.
class PlayedTown : public engine::EngineTest {
 public:
  // Where a finger goes: a point of the screen, the ground of a cell, a thing of the town, or an object of the town or
  // of the interface.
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
  static constexpr double kPatience = 20;  // seconds of game time

  PlayedTown();
  ~PlayedTown() override;
  void TearDown() override;

  // Starts the servers, with this JSON laid over the world's files (see sandbox/README.md), and signs in as a new
  // guest. Returns when the town is shown and the curtain is up.
  void Enter(const std::string& patch = "", Line line = Line::current());
  // The two halves of that, for a newcomer, who makes an avatar between them.
  void SignInAsGuest(const std::string& patch = "", Line line = Line::current());
  void WaitForTown(Line line = Line::current());
  // Ends the game and starts it anew: what the servers have kept is there again.
  void SignInAgain(Line line = Line::current());
  // The same on another device: its first guest is the second one there, and plays the neighbour.
  void SignInAsNeighbour(Line line = Line::current());
  // The same, and expects that the client knows nothing else than before (KnownState.h). Rewards have to have landed.
  void ExpectSameAfterSignIn(Line line = Line::current());

  // Waits until a finger reaches a button of that name, and taps it. "Shop/Ok" is an "Ok" anywhere below a "Shop".
  void Touch(const std::string& button, Line line = Line::current());
  // The same for one that costs crystals: the first touch asks, the second pays.
  void Spend(const std::string& button, Line line = Line::current());
  // The place has to be on the screen, and not under the interface.
  void Tap(const Place& place, Line line = Line::current());
  void Hold(const Place& place, double seconds = 1.5, Line line = Line::current());
  void Drag(const Place& from, const Place& to, double seconds = 0.3, Line line = Line::current());
  void Type(std::string_view text);
  void PressBack();
  // For longer strokes: finger.Press(PointOf(a)); finger.Move(PointOf(b)); finger.Move(PointOf(c)); finger.Release().
  engine::Vector2 PointOf(const Place& place, Line line = Line::current());

  // Plays so many seconds, frame by frame.
  void Pass(double seconds);
  // The clocks jump, and the game plays a moment to notice: for the hours in which things grow.
  void Skip(double seconds);
  void WaitUntil(const std::function<bool()>& condition, double seconds = kPatience, Line line = Line::current());
  // Until an active object of that name is there.
  engine::SceneObject* WaitFor(const std::string& name, Line line = Line::current());
  // Until the servers were asked so often in all, and the client has had a moment for the answer.
  void WaitForAnswer(std::string_view request, int times = 1, Line line = Line::current());

  // The active object of that name, as for Touch; the scene object of a thing of the town. Nothing when there is none.
  static engine::SceneObject* Find(std::string_view name);
  static engine::SceneObject* Find(const InstanceID& thing);
  // What the first label at or below the object of that name says.
  std::string TextOf(const std::string& name, Line line = Line::current());
  // Whether any active label says this, among other things.
  static bool IsWritten(std::string_view text);
  // With KIVRA_PICTURES=folder a picture of the screen is left there; otherwise nothing is ever drawn.
  void Picture(const std::string& name);

  static TownData& Town();
  static PlayerCharacter& Player();

  // For mischief, notices and what was asked: servers->Misbehave("FactoryProductCollectReq", {.Result = 3}).
  // One of sandbox/world/situations/, for the next Enter().
  std::string situation;
  // The file in which the next Enter() keeps the world, or finds it. Empty for a world that ends with the test.
  std::string kept;
  std::unique_ptr<Sandbox> servers;
  engine::Finger finger;

 private:
  void NoteMissingSprites();
  [[noreturn]] void Stop(Line line, const std::string& why);

  std::unique_ptr<StartedGame> game_;
  int clipListener_;
};
