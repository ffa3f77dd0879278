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

// Gives the lessons, one at a time. Those of the main line follow each other, the player is always at one of them; the
// others come by themselves, once each. How far the player is, the server knows: it is told that a lesson begins, and
// its answer starts it; and told again that it is over, which brings the next one.
//
// Nobody is ever held. A lesson begins when the player is free, and is let go when there is nothing left in it that the
// player can do: then it comes again at the next occasion. One that waits for something, for corn or for money, lets
// all others pass. After a while the main line goes on without it, and it comes when it can.
class CutsceneManager final : public ManagerBase<CutsceneManager> {
 public:
  using Script = std::shared_ptr<TutorialBase>;

  void Awake() override;
  // A lesson that is cut off begins anew in the next town.
  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

  // From the design tables, anew.
  void CreateTutorialScenes();
  // Nothing for a lesson that is switched off, or that nobody has written.
  Script GetTutorialCutscene(std::int32_t tutorialRef) const;
  std::shared_ptr<Kivra::Blueprint::Tutorial> GetTutorialRef(const TutorialBase& scene) const;

  // The lesson that the player has to take now, if there is one.
  Script GetHasTutorialScene() const;
  bool HasTutorial() const { return GetHasTutorialScene() != nullptr; }
  // The same, unless that lesson has to wait for something: until then the player is free.
  bool HoldsPlayer() const;
  // Announcements and offers wait for newcomers. A lesson that has to wait itself is in nobody's way.
  bool AllowsNews() const;
  // Goes on with what has begun, or asks the server to begin the next one. True when it was asked.
  bool StartNextTutorial();
  // The server has accepted that.
  void OnTutorialChanged(std::int32_t tutorialRef, Kivra::TutorialState state);
  // The player is free again.
  void Stop();
  // The next lesson cannot be given now. The player is free until it is asked for again and begins.
  void PutOff();
  // By the lesson: the player has done something that leads on, and may have to do the same again.
  void NoteProgress() { watch_.NoteProgress(); }

  // Plays it when those before it are over. One that has to wait makes room for it.
  void Next(Script cutscene);
  // The one that is playing or waits until it can.
  Script GetCurrentTutorial() const { return _current; }
  // A lesson has the player in hand, or is about to.
  bool IsPlaying() const { return _isPlaying || (!_sceneQueue.empty() && !isWaiting_); }

 private:
  Script GetNextExecuteTriggerTutorial() const;
  Script GetNextTutorialCutscene(std::int32_t tutorialRef) const;
  // Begun and not finished: beside the main line, on it, and what it has left behind.
  std::vector<Script> GetOpenTutorials() const;
  bool IsLeftBehind(std::int32_t tutorialRef) const;
  // The next of the main line, unless the player is too low for it, or the one before has not waited long enough.
  Script GetNextInLine() const;
  void NoteMainLine(std::int32_t tutorialRef, Kivra::TutorialState state);
  void ForgetAsked(std::int32_t tutorialRef);
  // 0 for one that is not of the table.
  std::int32_t GetTutorialIndex(const TutorialBase& scene) const;
  bool CheckLevel(const TutorialBase& scene) const;

  void AddToPlayList(const Script& scene);
  bool IsPlayingScene(const std::type_info& script) const;
  void ChangeToTutorialState(bool isPlaying);
  void StartRunning();
  engine::Routine Run();
  engine::Routine Give(bool prepares);
  // The current one has to wait.
  void LetOthersPass();
  // How long the main line has done so, in all visits since its last lesson: some players never stay long.
  float SecondsWaited() const;
  void CountWaiting();
  void ForgetWaiting();
  // The current one, however it was. False when it throws even then.
  bool End();
  engine::Routine Watch();
  // Without its end, which the player cannot reach.
  void LetGo();

  engine::Ref<JobRunner> _runner;
  engine::RoutineHandle run_, watching_;
  LessonWatch watch_;
  Script _current;
  bool _isPlaying = false;
  bool isWaiting_ = false;  // the current one, until it can begin
  bool isPutOff_ = false;
  bool wasPlaying_ = false;
  std::int32_t asked_ = 0;  // which one the server was asked to begin
  double waitsSince_ = 0;   // what is not noted yet of that; 0 when nothing waits
  std::deque<Script> _sceneQueue;
  engine::OrderedMap<std::int32_t, Script> _tutorialCutscenes;
};
