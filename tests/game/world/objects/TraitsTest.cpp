/*
 * Tests two components that run actions later: a queue that plays routines one after another, and
 * a trigger that runs actions at given times. Actions leave letters in a string, so its content
 * shows both what ran and in which order. Both are also tried while their object is inactive and
 * when an action changes the component that is running it.
 */
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/net/NetworkManager.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "tests/support/EngineTest.h"

namespace {

engine::Routine NoteAround(std::string* notes, char mark, double seconds) {
  *notes += mark;
  // The small letter marks the start and the capital the end of the wait, so "a" alone means a
  // routine that is still waiting.
  co_yield engine::WaitForSeconds(seconds);
  *notes += static_cast<char>(std::toupper(mark));
}

class RoutineQueue : public engine::EngineTest {
 protected:
  TraitCoroutineQ* queue = engine::SceneObject::New()->AddComponent<TraitCoroutineQ>();
  std::string notes;
};

TEST_F(RoutineQueue, RunsOneAfterAnotherOnceItIsResumed) {
  queue->Pause();
  queue->Enqueue(NoteAround(&notes, 'a', 1));
  queue->Enqueue([this] { notes += '-'; });
  queue->Enqueue(NoteAround(&notes, 'b', 1));
  engine::Scenes::Run(5);
  EXPECT_EQ(notes, "");

  queue->Resume();
  // Resuming starts the first routine at once, before any scene time passes.
  EXPECT_EQ(notes, "a");
  engine::Scenes::Run(2.2);
  EXPECT_EQ(notes, "aA-bB");
  EXPECT_FALSE(queue->HasRoutines());
}

TEST_F(RoutineQueue, WaitsAnInterruptedWaitOnceMore) {
  queue->Enqueue(NoteAround(&notes, 'a', 2));
  queue->Enqueue([this] { notes += '-'; });
  engine::Scenes::Run(1.5);
  queue->object->SetActive(false);
  engine::Scenes::Run(5);
  queue->object->SetActive(true);
  // Of the 2 seconds 1.5 had passed, yet 1.8 more do not suffice, as the wait starts over in full.
  // The further 0.4 make 2.2. The single "a" shows that the routine itself is not restarted.
  engine::Scenes::Run(1.8);
  EXPECT_EQ(notes, "a");
  engine::Scenes::Run(0.4);
  EXPECT_EQ(notes, "aA-");
}

TEST_F(RoutineQueue, BearsWhatItsOwnRoutinesDoToIt) {
  // Clearing the queue drops the waiting '2' but keeps what is added afterwards. Switching the
  // object off and on, or throwing, lets '2' still run. Destroying the object has to come last,
  // since the queue is gone after it.
  struct {
    std::function<void()> deed;
    const char* after;
  } cases[] = {
      {[&] { queue->StopAll(), queue->Enqueue([&] { notes += 'n'; }); }, "n"},
      {[&] { queue->object->SetActive(false), queue->object->SetActive(true); }, "2"},
      {[] { throw std::runtime_error("slipped"); }, "2"},
      {[&] { queue->object->DestroyNow(); }, ""},
  };
  for (auto& c : cases) {
    notes.clear();
    // While paused, the queue holds both entries before the deed begins, so the deed always has
    // something waiting behind it.
    queue->Pause();
    queue->Enqueue(c.deed);
    queue->Enqueue([&] { notes += '2'; });
    queue->Resume();
    engine::Scenes::Run(0.1);
    EXPECT_EQ(notes, c.after);
  }
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

class TimeTrigger : public engine::EngineTest {
 protected:
  void NoteIn(double seconds, char mark) {
    trigger->Run(NetworkManager::Instance().Now().AddSeconds(seconds), [this, mark] { notes += mark; });
  }

  TraitTimeTrigger* trigger = engine::SceneObject::New()->AddComponent<TraitTimeTrigger>();
  std::string notes;
};

TEST_F(TimeTrigger, ServesItsTimesInOrderAndOnlyWhileActive) {
  NoteIn(30, 'c');
  NoteIn(5.5, 'b');
  NoteIn(-1, 'a');
  engine::Scenes::Run(5.3);
  EXPECT_EQ(notes, "a");
  engine::Scenes::Run(0.4);
  EXPECT_EQ(notes, "ab");

  trigger->object->SetActive(false);
  engine::Scenes::Run(30);
  NoteIn(-1, 'd');
  EXPECT_EQ(notes, "ab");
  trigger->object->SetActive(true);
  // No scene time is needed after waking. 'c' was due at 30 seconds and 'd' at about 34.7, so they
  // come in the order of their due times.
  EXPECT_EQ(notes, "abcd");
}

TEST_F(TimeTrigger, CanBeArmedAnewFromItsOwnAction) {
  trigger->Run(NetworkManager::Instance().Now().AddSeconds(1), [this] {
    trigger->StopAll();
    NoteIn(2, 'n');
  });
  // This is due at 2 seconds, but the action at 1 second clears it and sets 'n' for 3.
  NoteIn(2, 'x');
  engine::Scenes::Run(4);
  EXPECT_EQ(notes, "n");
}

}  // namespace
