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

// A setting of a run under strain, which is short unless the environment asks for more.
int FromEnvironment(const char* name, int otherwise);

// Plays without a plan, but is curious: it prefers what it has seldom touched, what has just come up, and what has led
// to a rare request, screen or state of the interface.
// KIVRA_MONKEY_SEED and KIVRA_MONKEY_STEPS choose another run; the same seed plays the same way, if each
// monkey has a process of its own. KIVRA_MONKEY_PLAYER says as whom it plays: "Full" stores, "Poor", "Level50", "Kept"
// for 40 days, "New", or the "Neighbour", whom the second guest plays.
class Monkey : public PlayedTown {
 protected:
  void Arrive();
  // The same for a run of many actions: frames are long, and the servers take their turns between them.
  void ArriveInAHurry();
  // The same, in one of the sandbox's worlds: KIVRA_MONKEY_WORLD, or the seed's own.
  void ArriveSomewhere();
  // Nothing for servers that are well.
  void SetServersMood(sandbox::Mood mood);
  // Logs how far into the game it has got: the answers, and the screens and states that it has seen and has not.
  void TellOfTheJourney();
  // Logs what it does. Two runs of a seed have the same notes.
  void Note(const std::string& what);
  // One action, and the pause after it.
  void Act();
  void OpenAScreen();
  // From wherever it has got to, with what a player has: the back key, and buttons.
  void FindTheWayHome();
  static bool IsWalkingAtHome();
  // Which holds the player until it is over.
  static bool IsAtALesson();

  const int seed = FromEnvironment("KIVRA_MONKEY_SEED", 1);
  const int steps = FromEnvironment("KIVRA_MONKEY_STEPS", 300);
  Random chance{seed};

 private:
  void Settle(const sandbox::Json& patch);
  // With what the player has in that world there is no room for more.
  sandbox::Json FullStores(const sandbox::Json& patch) const;
  void Frame();
  // The player looks at another window for a moment: now and then, in a town, a screen, a journey or a sign-in.
  void SwitchWindows();
  static void LeaveLand();
  void ActInTown();
  void ActOnScreen();

  engine::Vector2 Anywhere();
  engine::Vector2 OverAControl();
  engine::Vector2 OverAThing();
  // Mostly the thing that it has gone to.
  engine::Vector2 OverTheThing();
  // Lower for what it would rather touch.
  double Weariness(const std::string& kind);
  void Remember(const std::string& kind);
  void LookAround();
  void NoteState();
  void Learn();

  void VisitAThing();
  // Into a building or to another land, where it would seldom stay for long.
  void TakeATrip();
  void TouchWater();
  void DragAControl(bool isOntoThings);
  void Pinch();
  void Write();
  void GoBack();

  TemporaryFolder folder_;
  bool isNeighbour_ = false;  // that it plays, as the second guest
  double frameSeconds_ = 0.1, serversTurnAt_ = 0;
  Random glances_{seed};  // drawn in each frame, and so apart from the chance by which the monkey acts
  bool hasArrived_ = false, hasFocus_ = true;
  struct Experience {
    int touches = 0;
    double reward = 0;
    int lastSeenAt = 0, cameUpAt = 0;  // in looks at the controls
  };
  std::map<std::string, Experience> experience_;
  std::deque<Experience*> lastTouched_;
  std::map<std::string, int> sights_;
  std::set<std::string> inSight_;
  UIState state_ = UIState::Idle;
  const void* lesson_ = nullptr;
  std::size_t digest_ = 0;
  std::mutex answersLock_;  // the servers count on their own thread
  std::map<std::string_view, int> answers_;
  double reward_ = 0;
  int looks_ = 0, whim_ = 0;
  engine::Ref<engine::SceneObject> visited_;
};
