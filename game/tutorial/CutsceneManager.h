#pragma once

#include "engine/routine/Routine.h"
#include "engine/thrift/OrderedMap.h"
#include "game/foundation/ManagerBase.h"
#include "game/tutorial/LessonWatch.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <typeinfo>
#include <vector>

class JobRunner;
class TutorialBase;

// Gives the lessons, one at a time. The lessons of the main line follow each other; every other lesson is given once,
// when its conditions are met. The server keeps the player's progress: its answer to the request for a lesson starts
// the lesson, and its answer to the end of a lesson brings the next one.
//
// A lesson never holds the player up. It begins when the player is free, and is put off if it leaves the player
// nothing to do. A lesson that waits for something, such as corn or money, lets all others pass. After a while the
// main line goes on without it, and it is given when that becomes possible.
class CutsceneManager final : public ManagerBase<CutsceneManager> {
 public:
  using Script = std::shared_ptr<TutorialBase>;

  void Awake() override;
  // Ends the current lesson. It begins anew when the player is in a town in which lessons are given.
  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

  // Creates all lessons anew from the design tables.
  void CreateTutorialScenes();
  // Returns nullptr for a lesson that is switched off or that this client does not implement.
  Script GetTutorialCutscene(std::int32_t tutorialRef) const;
  std::shared_ptr<Kivra::Blueprint::Tutorial> GetTutorialRef(const TutorialBase& scene) const;

  // Returns the lesson that comes next for the player, or nullptr. It may have to wait for something before it can
  // begin.
  Script GetHasTutorialScene() const;
  bool HasTutorial() const { return GetHasTutorialScene() != nullptr; }
  // Whether the player has to take a lesson now and it can begin. While it has to wait for something, the player is
  // free.
  bool HoldsPlayer() const;
  // Whether announcements and offers may be shown. A new player gets none until the due lesson is over, unless that
  // lesson has to wait for something.
  bool AllowsNews() const;
  // Continues a lesson that has begun, or asks the server to begin the next one. Returns true if the server has been
  // asked for one.
  bool StartNextTutorial();
  // Called when the state of a lesson has changed, also if the server has refused to close it.
  void OnTutorialChanged(std::int32_t tutorialRef, Kivra::TutorialState state);
  // Ends the restrictions of a lesson, so that the player is free again.
  void Stop();
  // Called when a lesson cannot be given now. The player is free until a lesson begins again.
  void PutOff();
  // Called by a lesson when the player has made progress and may have to repeat the same steps.
  void NoteProgress() { watch_.NoteProgress(); }

  // Queues a lesson. It is given when the lessons before it are over or have to wait for something.
  void Next(Script cutscene);
  // Returns the lesson that is being given or waits until it can begin, or nullptr.
  Script GetCurrentTutorial() const { return _current; }
  // Whether a lesson is being given or is about to begin.
  bool IsPlaying() const { return stage_ == Stage::Given || (stage_ == Stage::Over && !_sceneQueue.empty()); }

 private:
  // Of the current lesson. It is over when the server has closed it, even if its script has not ended yet.
  enum class Stage { Over, Waiting, Given };

  Script GetNextExecuteTriggerTutorial() const;
  Script GetNextTutorialCutscene(std::int32_t tutorialRef) const;
  // Returns the lessons that have begun and are not finished: those outside the main line of lessons, those that the
  // main line has left behind, and its current one.
  std::vector<Script> GetOpenTutorials() const;
  bool IsLeftBehind(std::int32_t tutorialRef) const;
  // Returns the next lesson in the main line of lessons. Returns nullptr if there is none, if the player's level is too
  // low for it, or if the current lesson has not waited long enough.
  Script GetNextInLine() const;
  void NoteMainLine(std::int32_t tutorialRef, Kivra::TutorialState state);
  void ForgetAsked(std::int32_t tutorialRef);
  // Returns 0 for a lesson that is not in the table.
  std::int32_t GetTutorialIndex(const TutorialBase& scene) const;
  bool CheckLevel(const TutorialBase& scene) const;

  void AddToPlayList(const Script& scene);
  bool IsPlayingScene(const std::type_info& script) const;
  // Changes the state of the interface, too: a player has the town to themselves unless a lesson is given.
  void ChangeStage(Stage stage);
  void StartRunning();
  engine::Routine Run();
  engine::Routine Give(bool prepares);
  // Called regularly while the current lesson has to wait. Starts another one if possible.
  void LetOthersPass();
  // Returns for how many seconds the main line of lessons has waited since its last lesson. All sessions are added up,
  // because some players never stay long.
  float SecondsWaited() const;
  void CountWaiting();
  void ForgetWaiting();
  // Ends the current lesson, whether it was completed or not. Returns false if its Finally() throws.
  bool End();
  engine::Routine Watch();
  engine::Routine BeginLate();
  // Stops the current lesson and puts it off, because the player cannot complete it.
  void LetGo();

  engine::Ref<JobRunner> _runner;
  engine::RoutineHandle run_, watching_, beginningLate_;
  LessonWatch watch_;
  Script _current;
  Stage stage_ = Stage::Over;
  bool isPutOff_ = false;    // no lesson is due until one begins again
  bool wasPlaying_ = false;  // value of IsPlaying() in the last frame
  std::int32_t asked_ = 0;   // number of the lesson that the server was asked to begin, or 0
  double waitsSince_ = 0;    // start of the waiting time that is not stored yet, or 0 if no lesson waits
  std::deque<Script> _sceneQueue;
  engine::OrderedMap<std::int32_t, Script> _tutorialCutscenes;
};
