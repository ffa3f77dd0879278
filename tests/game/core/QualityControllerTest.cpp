/*
 * Checks that a change of quality preset reaches the town's environment. The controller is made
 * from its template in the assets and starts at High; after ApplyPreset() and some more running,
 * its current setting has changed and the environment is told to update through `updateNow`.
 */
#include "game/core/QualityController.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"
#include "tests/support/game/GameTest.h"

#include <gtest/gtest.h>

using QualityControllerTest = GameTest;

TEST_F(QualityControllerTest, TheTownFollowsThePlayersChoice) {
  auto environment = engine::SceneObject::New()->AddComponent<EnvironmentController>();
  // The controller is not handed the environment, so it has to be in the global scene data before
  // the game runs.
  GameManager::Scene->EnvironmentController = environment;
  environment->SetEnabled(false);  // an enabled one would update at once and reset `updateNow`
  auto folder = engine::AssetSource::OpenFolder("assets/utilityobject");
  auto* quality = engine::SceneObject::Instantiate(folder->Load<engine::Template>("Quality Controller")->Root())
                      ->GetComponent<QualityController>();
  RunGame(1);
  EXPECT_EQ(quality->currentSetting.qualityLevel, QualityLevel::High);
  // Starting up leaves the flag unset, so the later true comes from the change of preset.
  EXPECT_FALSE(environment->updateNow);

  quality->ApplyPreset("low");
  quality->ApplyPreset("best");  // a preset that does not exist is ignored
  RunGame(1);
  EXPECT_EQ(quality->currentSetting.qualityLevel, QualityLevel::Low);
  EXPECT_FALSE(quality->currentSetting.enableFog);
  EXPECT_TRUE(environment->updateNow);
}
