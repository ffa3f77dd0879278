/*
 * Builds just enough of the game around a widget for it to run without servers: interface panels,
 * job queues, an avatar with a home town, and an idle player in a loaded outdoor town. This state
 * sits in singletons and statics, so the destructor takes it back for the next test. Time moves
 * only when the test calls Run(), and MakeTemplate() supplies a minimal prefab for a screen.
 */
#include "tests/support/game/TownWidgetTest.h"

#include "engine/platform/files/Files.h"
#include "engine/scene/Component.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/UIJobManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/states/StateBase.h"
#include "game/interaction/states/UIStateIdle.h"
#include "game/ui/framework/WidgetBaseEx.h"
#include "schema/wire/TownBag.h"

#include <fmt/format.h>

#include <filesystem>

// Serves as the ID of the avatar, of its home town and of the loaded town, which puts the player
// at home.
constexpr std::int64_t kHome = 7;

namespace {

// Sets up the view of a screen if the screen's class has not done that itself.
class StandInView final : public engine::Component {
 public:
  // A screen that already has a view transform keeps it. The "Child" looked up here is the one
  // that MakeTemplate() writes into its prefab.
  void Start() override {
    auto* screen = GetComponent<WidgetBaseEx>();
    if (screen && !screen->viewTransform) screen->SetupViewTransform(object->Find("Child"));
  }
};
const engine::Declares<StandInView> declaredStandInView("StandInView");

}  // namespace

static IManager* const kQueues[] = {&JobManager::Instance(), &UIJobManager::Instance()};

TownWidgetTest::TownWidgetTest() {
  // Destroyed at once, because a new panel takes the same name below the same root.
  root->object->Find("Panel (Front)")->DestroyNow();
  auto layer = engine::Resources::Load<engine::Template>("UI/Layer");
  for (auto* name : {"Panel (Front)", "Panel (Surface)"}) {
    auto* panel = engine::SceneObject::Instantiate(layer->Root());
    panel->SetName(name);
    panel->SetParent(root->object);
    panel->SetLocalPosition({});
    panel->SetLocalScale(engine::Vector3::One());
  }
  widgets.Start();
  TakeComplaints();
  for (IManager* queue : kQueues) queue->Awake();

  DataManager& data = DataManager::Instance();
  me = data.MyAvatar = std::make_shared<MyAvatarData>(kHome);
  data.MyAvatarID = me->HomeTownID = kHome;
  data.Town = std::make_shared<TownData>(kHome, Kivra::TownBag(), 1);
  player = engine::SceneObject::New("Player")->AddComponent<PlayerCharacter>();
  player->object->SetTag("Player");
  me->Character = player;
  SetPlayerState(E_CHARACTER_STATE::IDLE);
  GameManager::CurrentScene = SceneType::Outdoor;
  GameManager::SetCurrentTownScenePhase(TownScenePhase::Loaded);
  ui.Start();
  ui.ChangeToBasicState();
  ui.Update();  // lets the interface notice that the film of an earlier test is over
}

TownWidgetTest::~TownWidgetTest() {
  // The interface and the queues are unloaded first, while the avatar and the town still exist;
  // the data goes last.
  ui.ChangeState(std::make_shared<UIStateIdle>());
  ui.ClearActionTarget();
  ui.UnloadTown(false);
  ui.UnloadGame();
  for (IManager* queue : kQueues) queue->UnloadGame();
  GameManager::SetCurrentTownScenePhase(TownScenePhase::None);
  GameManager::CurrentScene = SceneType::None;
  DataManager::Instance().Town = nullptr;
  DataManager::Instance().MyAvatar = nullptr;
  DataManager::Instance().MyAvatarID = 0;
}

// Half a frame is taken off the limit so that rounding in the sum cannot add a frame. Run(0.2)
// compares 0, 0.05, 0.1 and 0.15 with 0.175 and plays four frames; anything up to 0.025 plays
// none.
void TownWidgetTest::Run(double seconds) {
  constexpr double kFrame = 0.05;
  for (double passed = 0; passed < seconds - kFrame / 2; passed += kFrame) {
    ui.Update();
    engine::Scenes::Run(kFrame);
  }
}

void TownWidgetTest::VisitAnotherTown() {
  // Only the loaded town changes, to ID 8. The avatar's home stays 7, so the player is now a
  // guest.
  DataManager::Instance().Town = std::make_shared<TownData>(kHome + 1, Kivra::TownBag(), 1);
}

void TownWidgetTest::SetPlayerState(E_CHARACTER_STATE state) {
  player->stateManager.ChangeState(std::make_shared<StateBase>(static_cast<int>(state)), true);
}

void TownWidgetTest::MakeTemplate(std::string_view widgetID, std::string_view component) {
  // The first call copies the application's resources, and later calls find "Prefabs" and only add
  // their own file. The source path is relative, so the test has to run in the project's folder.
  if (!std::filesystem::exists(folder_.Path() + "/Prefabs")) {
    std::filesystem::copy("assets/resources", folder_.Path(), std::filesystem::copy_options::recursive);
  }
  engine::Files::Write(
      fmt::format("{}/Prefabs/Widgets/{}.prefab", folder_.Path(), widgetID),
      fmt::format("<object name=\"{}\"><WidgetPosition/><{}/><StandInView/><object name=\"Child\"/></object>", widgetID,
                  component));
  // Opens the copy in place of the original folder, so the new prefab is found beside all the
  // others.
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder(folder_.Path()));
}
