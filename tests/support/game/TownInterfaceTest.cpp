/*
 * Hooks the test's interface root into the widget manager and sets up a second camera for the town
 * as the scene's main camera. Both the manager and the resources are shared by all tests of the
 * process, so the destructor empties what the constructor has filled in.
 */
#include "tests/support/game/TownInterfaceTest.h"

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"

#include <fmt/format.h>

#include <cstdlib>

TownInterfaceTest::TownInterfaceTest() {
  // Tests run in the folder of the whole project.
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
  auto data = std::make_shared<WidgetManager::UIRootData>();
  data->uiRoot = root;
  data->camera = root->Camera();
  WidgetManager::Instance().roots[0] = data;

  townCamera = engine::SceneObject::New("Town Camera")->AddComponent<engine::Camera>();
  townCamera->object->SetPosition({0, 0, -10});
  townCamera->isOrthographic = true;
  townCamera->orthographicSize = 3.6f;
  townCamera->depth = -1;
  // All bits but the lowest are set, so layer 0 is left out.
  townCamera->layerMask = ~1u;  // without the interface
  GameManager::Scene->SetMainCamera(&*townCamera);
}

TownInterfaceTest::~TownInterfaceTest() {
  engine::Display::Close();
  WidgetManager::Instance().roots = {};
  engine::Resources::SetLocal(nullptr);
}

void TownInterfaceTest::SavePicture(std::string_view name) {
  const char* folder = std::getenv("KIVRA_PICTURES");
  if (!folder) return;
  // Comes after the check of the folder, so this tenth of a second passes only in runs that take
  // pictures.
  engine::Scenes::Run(0.1);
  engine::Display::SavePicture(fmt::format("{}/{}.png", folder, name));
}
