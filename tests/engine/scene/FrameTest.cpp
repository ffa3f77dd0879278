/*
 * Runs frames of Scenes and checks the order in which phases, component callbacks, routines and
 * posted functions come. The callbacks append a word to the shared list `told`, which a test
 * clears just before the frame that it judges. The last test checks instead that a frame can be
 * neither started nor reset from within another one.
 */
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> told;
bool isBroken = false;

class Told : public Component {
 public:
  void Start() override { told.push_back("Start"); }
  void FixedUpdate() override { told.push_back("FixedUpdate"); }
  void Update() override { told.push_back("Update"); }
  void LateUpdate() override { told.push_back("LateUpdate"); }
  void OnDestroy() override { told.push_back("OnDestroy"); }
};

Routine Work() {
  co_yield nullptr;
  told.push_back("routine");
  co_yield WaitForEndOfFrame();
  told.push_back("end of frame");
}

class FrameTest : public EngineTest {};

TEST_F(FrameTest, HasItsPhasesInOrder) {
  using Scenes::Phase;
  Scenes::AddToFrame(Phase::Input, [] { told.push_back("input"); });
  Scenes::AddToFrame(Phase::FixedStep, [] { told.push_back("physics"); });
  // Throws only in the frame under test, where the later phases must still run and the exception
  // must end up as a complaint.
  Scenes::AddToFrame(Phase::Update, [] {
    if (isBroken) throw std::runtime_error("broken");
  });
  Scenes::AddToFrame(Phase::Animation, [] { told.push_back("animation"); });
  Scenes::AddToFrame(Phase::Render, [] { told.push_back("drawing"); });
  // It starts in the run below, so the single "Start" in the expected list belongs to the object
  // made afterwards.
  SceneObject::New("before")->AddComponent<Told>();
  Scenes::Run();
  SceneObject* object = SceneObject::New("new");
  object->AddComponent<Told>()->StartRoutine(Work());
  // Though destroyed before its first frame, it still gets its start, update and routine.
  // OnDestroy() comes before drawing, so the routine never gets to tell "end of frame".
  object->Destroy();
  MainThread::Post([] { told.push_back("posted"); });
  told.clear();
  isBroken = true;
  Clock::Turn(0.03);
  Scenes::RunFrame();
  isBroken = false;
  EXPECT_THAT(told, ElementsAre("posted", "input", "FixedUpdate", "physics", "Start", "Update", "Update", "routine",
                                "animation", "LateUpdate", "LateUpdate", "OnDestroy", "drawing"));
  EXPECT_THAT(TakeComplaints(), ElementsAre("[Scenes.RunFrame] broken"));
}

class OnlyStarts : public Component {
 public:
  void Start() override {}
};

// If the list of updates kept the destroyed component, the next frame would read freed memory, which the address
// sanitizer finds.
TEST_F(FrameTest, ForgetsWhatIsDestroyedWhileAnotherComesBack) {
  SceneObject *resting = SceneObject::New("resting"), *doomed = SceneObject::New("doomed");
  resting->AddComponent<OnlyStarts>();
  doomed->AddComponent<Told>();
  Scenes::Run();
  resting->SetActive(false);
  Scenes::Run();
  resting->SetActive(true);
  doomed->Destroy();
  Scenes::Run();
  // The run above destroys the component, so only a frame after its end is judged.
  told.clear();
  Scenes::Run();
  EXPECT_THAT(told, testing::Not(testing::Contains("Update")));
}

TEST_F(FrameTest, CannotRunWithinAFrame) {
  MainThread::Post([] { EXPECT_THROW(Scenes::RunFrame(), std::logic_error); });
  MainThread::Post([] { EXPECT_THROW(Scenes::Reset(), std::logic_error); });
  Scenes::Run();
  TakeComplaints();
}

}  // namespace
}  // namespace engine
