/*
 * Checks the moves between places: when one may begin, what it does to the interface, the job
 * queue and the listeners, and which scene it loads. The fixture supplies a loaded town, the
 * utility objects and empty scenes to arrive in. A move that has set off is recognised by its
 * transition object, and in some tests by the interface state TransitionPre.
 */
#include "game/core/SceneTransitions.h"

#include "engine/platform/device/Device.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/EventListener.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/JobManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/interaction/UIStateBase.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"
#include "tests/support/game/GameTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

// Takes over the base's constructors, so a test can put the interface into a state by giving just
// its UIState value.
class State final : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;
};

class SceneTransitionsTest : public GameTest {
 protected:
  SceneTransitionsTest() {
    // Tests run in the project's main folder.
    engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::UtilityObject, -1,
                               engine::AssetSource::OpenFolder("assets/utilityobject"));
    // Empty scenes, in which nothing starts.
    for (const char* scene : {"FrontendMenu", "Download", "DownloadHQ"}) {
      engine::Resources::Local().Put(fmt::format("Scenes/{}", scene),
                                     engine::Template::Read(R"(<object name="Scene"/>)"));
    }
    LoadTown();
  }
  // Each() also holds for an empty list: this complaint may come any number of times or not at
  // all, but no other may.
  void TearDown() override { EXPECT_THAT(TakeComplaints(), testing::Each("Cannot find player character")); }
  ~SceneTransitionsTest() override {
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::UtilityObject, -1, nullptr);
    engine::Resources::SetLocal(nullptr);
  }
};

// An open view keeps the player from leaving for another town or house, yet not from entering a
// shop or leaving a house. During either transition state all four moves are refused.
TEST_F(SceneTransitionsTest, WhoIsOnTheWayDoesNotSetOffAgain) {
  const InstanceID shop{IdentifierType::Shop, 5, 0};
  struct {
    UIState state;
    bool canLeaveTown, canEnterShop;
  } cases[] = {
      {UIState::Normal, true, true},
      {UIState::GUIView, false, true},
      {UIState::Transition, false, false},
      {UIState::TransitionPre, false, false},
  };
  // With the queue paused, a job that a move pushes does not begin, so each check sees what the
  // call itself has done.
  JobHelper::Pause();
  auto setsOff = [](auto&& move) {
    // The transition of the move before must be gone at once. If it were still there, a refused
    // move would be taken for one that had set off.
    if (auto* before = SceneHelper::FindSceneTransition()) before->object->DestroyNow();
    move();
    return SceneHelper::FindSceneTransition() != nullptr;
  };
  for (auto& c : cases) {
    auto in = [&c] { UIManager::Instance().ChangeState(std::make_shared<State>(c.state)); };
    // The state is set again before each move, because a move that sets off changes it, and the
    // next one would then be refused whatever the case says.
    in();
    EXPECT_EQ(setsOff([] { SceneHelper::SwitchTown(2, nullptr); }), c.canLeaveTown) << static_cast<int>(c.state);
    in();
    EXPECT_EQ(setsOff([] { SceneHelper::VisitHouse(nullptr); }), c.canLeaveTown) << static_cast<int>(c.state);
    in();
    EXPECT_EQ(setsOff([&] { SceneHelper::VisitBuilding(shop, nullptr); }), c.canEnterShop) << static_cast<int>(c.state);
    in();
    EXPECT_EQ(setsOff([] { SceneHelper::LeaveHouse(nullptr); }), c.canEnterShop) << static_cast<int>(c.state);
  }
}

TEST_F(SceneTransitionsTest, TheTrainWaitsUntilThePlayerIsFree) {
  UIManager& ui = UIManager::Instance();
  ui.ChangeState(std::make_shared<State>(UIState::Dialog));
  // The job itself waits: half a second in a dialog brings no transition, and once the state is
  // Normal it appears within a tenth of a second.
  JobHelper::Push(Jobs::TakeTrain(1));  // to another land of the same town
  RunGame(0.5);
  EXPECT_FALSE(SceneHelper::FindSceneTransition());
  ui.ChangeState(std::make_shared<State>(UIState::Normal));
  RunGame(0.1);
  EXPECT_TRUE(SceneHelper::FindSceneTransition());
  EXPECT_EQ(ui.GetCurrentState(), UIState::TransitionPre);
}

TEST_F(SceneTransitionsTest, AnotherLandOfTheSameTownIsNoJourney) {
  JobHelper::Pause();
  // No frame runs after this call, so both the transition and the new interface state must be
  // there when it returns.
  SceneHelper::LeaveTown(1, 2);
  EXPECT_TRUE(SceneHelper::FindSceneTransition());
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::TransitionPre);
}

// Notes the town that is left, and whether it still existed when the event came.
class SceneTransitionsWitness final : public EventListener {
 public:
  bool OnMessage(const std::shared_ptr<const EventBase>& event) override {
    // GetParam() gives null if the parameter is absent or of another type, so `place` is tested
    // before it is used.
    auto* place = event->GetParam<std::shared_ptr<WorldSceneData>>(0);
    if (event->MsgType() == static_cast<int>(E_WORLD_EVENT::SCENE_BEFORE_CHANGING) && place) town = (*place)->TownID;
    wasTownThere = GameManager::IsTownScene();
    return false;
  }
  std::int64_t town = 0;
  bool wasTownThere = false;
};

TEST_F(SceneTransitionsTest, TheWayBackToTheTitleLeavesAnOpenEmptyQueue) {
  SceneTransitionsWitness witness;
  WorldEventManager::Instance().AddEventListener(witness);
  GameManager::SetCurrentScene(7, 1, InstanceID::InvalidID, 0, InstanceID::InvalidID, 0, 0);
  GameManager::StartState = GameManager::LoginTipType::LoginEnd;
  std::string done;
  // This job and the lock after it are what the old game leaves behind. Going back to the title
  // has to drop the one and lift the other, while the queue stays paused until somebody resumes
  // it.
  JobHelper::Push([&done] { done += "old"; });
  JobHelper::Lock();

  SceneHelper::BackToFrontendMenu();
  EXPECT_EQ(witness.town, 7);
  EXPECT_TRUE(witness.wasTownThere);
  EXPECT_FALSE(GameManager::IsTownScene());
  EXPECT_EQ(GameManager::StartState, GameManager::LoginTipType::Start);
  EXPECT_TRUE(JobManager::Instance().IsPaused());
  // Accepted although Unlock() was not called here, which shows that the lock is gone. The result
  // is "new" and not "oldnew", since the earlier job was dropped.
  JobHelper::Push([&done] { done += "new"; });
  JobHelper::Resume();
  RunGame(1);
  EXPECT_EQ(done, "new");
  WorldEventManager::Instance().RemoveEventListener(witness);
}

// The border lies between the first two systems, API 19 and API 20. A system that names no Android
// at all gets the HQ scene too.
TEST_F(SceneTransitionsTest, OldPhonesGetThePlainerDownload) {
  struct {
    const char *system, *scene;
  } cases[] = {
      {"Android OS 4.4 / API-19 (KTU84)", "Download"},
      {"Android OS 5.0 / API-20 (LRX21)", "DownloadHQ"},
      {"Linux 6.1.0-13-amd64", "DownloadHQ"},
  };
  // The description is global. Each case changes the system alone in a copy, and the real
  // description is put back at the end.
  auto device = engine::Device::Describe();
  for (auto& c : cases) {
    auto other = device;
    other.OperatingSystem = c.system;
    engine::Device::SetDescription(other);
    SceneHelper::LoadDownloadScene();
    engine::Scenes::Run();
    EXPECT_EQ(engine::Scenes::Active().Name(), c.scene) << c.system;
  }
  engine::Device::SetDescription(device);
}

}  // namespace
