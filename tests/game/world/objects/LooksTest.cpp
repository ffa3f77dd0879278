#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "game/world/effects/VFXSelect.h"
#include "game/world/effects/VFXTransparent.h"
#include "game/world/effects/VFXTransparentWall.h"
#include "tests/support/EngineTest.h"

namespace {

using LooksOfAProp = engine::EngineTest;

engine::Renderer* PaintedWith(const char* shader) {
  auto* renderer = engine::SceneObject::New()->AddComponent<engine::MeshRenderer>();
  renderer->SetSharedMaterial(std::make_shared<engine::Material>(shader));
  return renderer;
}

TEST_F(LooksOfAProp, ATouchLightsItsRimForASecond) {
  struct {
    const char *shader, *selected;
  } cases[] = {{"Custom/Prop", "Custom/Prop - Selected"},
               {"Custom/Tree", "Custom/Tree"},
               {"Custom/Prop - (2Tex) Illum", "Custom/Prop - (2Tex) Illum Selected"},
               {"Custom/Prop - Normal Rim", "Custom/Prop - Normal Rim"}};
  for (auto& c : cases) {
    engine::Renderer* renderer = PaintedWith(c.shader);
    auto shared = renderer->SharedMaterial();
    renderer->object->AddComponent<VFXSelect>()->PlayOnce();
    EXPECT_EQ(renderer->SharedMaterial()->Shader(), c.selected);
    EXPECT_FALSE(shared->Has("_RimColor")) << "all others of its kind would light up";
    engine::Scenes::Run(1.1);
    EXPECT_EQ(renderer->SharedMaterial(), shared) << c.shader;
  }
}

TEST_F(LooksOfAProp, IsSeenThroughForAsLongAsTheCameraAsks) {
  engine::Renderer* renderer = PaintedWith("Custom/Prop");
  auto* effect = renderer->object->AddComponent<VFXTransparent>();
  effect->Opaque = "Custom/Prop";
  effect->Transparent = "Custom/Prop - Transparent";
  for (int i = 0; i < 10; i++) {
    effect->Hide();
    engine::Scenes::Run(0.05);
  }
  EXPECT_FLOAT_EQ(renderer->SharedMaterial()->GetFloat("_Alpha"), 0.2f);
  EXPECT_EQ(renderer->SharedMaterial()->Shader(), effect->Transparent);

  engine::Scenes::Run(1.1);
  EXPECT_FALSE(effect->IsHidden());
  EXPECT_EQ(renderer->SharedMaterial()->Shader(), effect->Opaque);
}

TEST_F(LooksOfAProp, AWallGivesWayWhileTheCameraIsBehindIt) {
  engine::Renderer* renderer = PaintedWith("Custom/Indoor");
  auto* collider = renderer->object->AddComponent<engine::BoxCollider>();
  auto* wall = renderer->object->AddComponent<VFXTransparentWall>();
  wall->camera = engine::SceneObject::New()->AddComponent<engine::Camera>();
  wall->Hide();
  for (float yaw : {20.0f, 160.0f, 300.0f}) {
    wall->camera->object->SetAngles({30, yaw, 0});
    engine::Scenes::Run(1.2);
    bool isFaced = yaw == 160;
    EXPECT_EQ(collider->IsEnabled(), isFaced) << yaw;
    EXPECT_EQ(renderer->SharedMaterial()->Shader(), isFaced ? "Custom/Indoor" : "Custom/Indoor - Transparent") << yaw;
  }
}

}  // namespace
