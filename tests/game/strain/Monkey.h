#pragma once

#include "game/foundation/Random.h"
#include "game/ui/framework/UIState.h"
#include "sandbox/Json.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/game/PlayedTown.h"

#include <deque>
#include <map>
#include <mutex>
#include <set>

// Returns the environment variable `name` as a number, or `otherwise` if it is not set. It makes a strain test longer,
// or chooses another run.
int FromEnvironment(const char* name, int otherwise);

// Plays at random, but is curious: it prefers controls and things that it has seldom touched, that have just appeared,
// or that have led to a rare request, screen or state of the interface. KIVRA_MONKEY_SEED and KIVRA_MONKEY_STEPS choose
// another run. The same seed plays the same way if each monkey has a process of its own. KIVRA_MONKEY_PLAYER chooses
// the player: "Full" (stores), "Poor", "Level50", "Kept" (after 40 days), "New" or "Neighbour" (the second guest).
class Monkey : public PlayedTown {
 protected:
  void Arrive();
  // Enters the town for a run of many actions: frames are long, and the servers take their turns between them.
  void ArriveInAHurry();
  // Does the same as ArriveInAHurry() in the sandbox's world KIVRA_MONKEY_WORLD, or in one that the seed chooses.
  void ArriveSomewhere();
  // Sets how the servers misbehave; nullptr if they do not.
  void SetServersMood(sandbox::Mood mood);
  // Logs the monkey's progress: the answers that came, and the screens and states that it has seen and not seen.
  void TellOfTheJourney();
  // Logs an action. Two runs with the same seed log the same notes.
  void Note(const std::string& what);
  // Does one random action, and waits a moment.
  void Act();
  void OpenAScreen();
  // Returns to walking in the player's own town from anywhere, as a player would: with the back key and buttons.
  void FindTheWayHome();
  static bool IsWalkingAtHome();
  // Whether a lesson is being given. It holds the player until it is over.
  static bool IsAtALesson();

  const int seed = FromEnvironment("KIVRA_MONKEY_SEED", 1);
  const int steps = FromEnvironment("KIVRA_MONKEY_STEPS", 300);
  Random chance{seed};

 private:
  void Settle(const sandbox::Json& patch);
  // Returns a patch that leaves no room in the player's stores, by limiting them to the goods that are there.
  sandbox::Json FullStores(const sandbox::Json& patch) const;
  void Frame();
  // Now and then takes the focus from the game's window for a moment, once the player has arrived.
  void SwitchWindows();
  static void LeaveLand();
  void ActInTown();
  void ActOnScreen();

  engine::Vector2 Anywhere();
  engine::Vector2 OverAControl();
  engine::Vector2 OverAThing();
  // Returns a point over a thing: mostly the one that a lesson points at or that was visited last.
  engine::Vector2 OverTheThing();
  // Returns a random number, which is lower for kinds that the monkey prefers to touch.
  double Weariness(const std::string& kind);
  void Remember(const std::string& kind);
  void LookAround();
  void NoteState();
  void Learn();

  void VisitAThing();
  // Goes into a building or to another land, where the monkey would seldom get by chance.
  void TakeATrip();
  void TouchWater();
  void DragAControl(bool isOntoThings);
  void Pinch();
  void Write();
  void GoBack();

  TemporaryFolder folder_;
  bool isNeighbour_ = false;  // whether the monkey plays as the neighbour, the second guest
  double frameSeconds_ = 0.1, serversTurnAt_ = 0;
  Random glances_{seed};  // drawn in every frame, so apart from `chance`, which decides on the actions
  bool hasArrived_ = false, hasFocus_ = true;
  struct Experience {
    int touches = 0;
    double reward = 0;
    int lastSeenAt = 0, cameUpAt = 0;  // counted in looks at the controls
  };
  std::map<std::string, Experience> experience_;
  std::deque<Experience*> lastTouched_;
  std::map<std::string, int> sights_;
  std::set<std::string> inSight_;
  UIState state_ = UIState::Idle;
  const void* lesson_ = nullptr;
  std::size_t digest_ = 0;
  std::mutex answersLock_;  // the servers count the answers on their own thread
  std::map<std::string_view, int> answers_;
  double reward_ = 0;
  int looks_ = 0, whim_ = 0;
  engine::Ref<engine::SceneObject> visited_;
};
