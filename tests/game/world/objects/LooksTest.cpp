/*
 * Checks how props change their looks for a time and then return to normal: rim light, see-through
 * props and walls, icons that grow and shrink, and a countdown made of digit textures. Each test
 * puts an effect on a fresh object, triggers it, runs the scenes and reads the result from the
 * material, scale or collider. The shared material matters throughout, since an effect has to
 * alter the look of one renderer without touching others that use the same material.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Scene.h"
#include "game/net/NetworkManager.h"
#include "game/world/effects/VFXSelect.h"
#include "game/world/effects/VFXTransparent.h"
#include "game/world/effects/VFXTransparentWall.h"
#include "game/world/effects/icons/UIPropTweenShowHide.h"
#include "game/world/rooms/WallTimer.h"
#include "tests/support/EngineTest.h"

namespace {

using LooksOfAProp = engine::EngineTest;

engine::Renderer* PaintedWith(const char* shader) {
  auto* renderer = engine::SceneObject::New()->AddComponent<engine::MeshRenderer>();
  renderer->SetSharedMaterial(std::make_shared<engine::Material>(shader));
  return renderer;
}

TEST_F(LooksOfAProp, ATouchLightsItsRimForASecond) {
  // Two shaders are swapped for a selected variant, and two keep their name though they light up
  // too. The variant's name follows no single suffix: compare " - Selected" with " Selected".
  struct {
    const char *shader, *selected;
  } cases[] = {{"Custom/Prop", "Custom/Prop - Selected"},
               {"Custom/Tree", "Custom/Tree"},
               {"Custom/Prop - (2Tex) Illum", "Custom/Prop - (2Tex) Illum Selected"},
               {"Custom/Prop - Normal Rim", "Custom/Prop - Normal Rim"}};
  for (auto& c : cases) {
    engine::Renderer* renderer = PaintedWith(c.shader);
    // Holding the original pointer lets the last check demand the very same material back, not
    // just an equal copy.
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
  // Ten requests 0.05 seconds apart keep the prop hidden for half a second, time enough for its
  // alpha to settle at 0.2. Once the requests cease, 1.1 seconds are enough to bring the opaque
  // shader back.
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
  // One call to Hide serves all three angles. Yaw 160 stands between two that hide the wall, so
  // the loop sees it become solid and then give way again, its collider going on and off with its
  // look.
  for (float yaw : {20.0f, 160.0f, 300.0f}) {
    wall->camera->object->SetAngles({30, yaw, 0});
    engine::Scenes::Run(1.2);
    bool isFaced = yaw == 160;
    EXPECT_EQ(collider->IsEnabled(), isFaced) << yaw;
    EXPECT_EQ(renderer->SharedMaterial()->Shader(), isFaced ? "Custom/Indoor" : "Custom/Indoor - Transparent") << yaw;
  }
}

TEST_F(LooksOfAProp, AnIconThatIsWantedAgainWhileItShrinksStays) {
  auto* icon = engine::SceneObject::New()->AddComponent<UIPropTweenShowHide>();
  icon->target = engine::SceneObject::New("DRT", icon->object);
  // The icon gets 0.2 seconds to shrink before it is wanted again. The full second after the loop
  // would let a leftover shrink switch the target off, if showing it had not cancelled that.
  for (bool visible : {true, false, true}) {
    icon->UpdateVisibility(visible);
    engine::Scenes::Run(0.2);
  }
  engine::Scenes::Run(1);
  EXPECT_TRUE(icon->target->IsActive());
  EXPECT_NEAR(icon->target->LocalScale().x, 1, 1e-3);

  icon->UpdateVisibility(false);
  engine::Scenes::Run(0.4);
  EXPECT_FALSE(icon->target->IsActive());
}

TEST_F(LooksOfAProp, AShopsClockCountsDownWithoutTheDays) {
  auto* timer = engine::SceneObject::New()->AddComponent<WallTimer>();
  // The list holds the addresses of the timer's fields, from the tens of hours to the single
  // seconds, so assigning through it fills the timer itself.
  auto digits = {&timer->hour1, &timer->hour0, &timer->min1, &timer->min0, &timer->sec1, &timer->sec0};
  for (auto* digit : digits) *digit = PaintedWith("Unlit/Texture");
  // 90754 seconds are one day, 1:12:34, and the day is dropped. 61.5 less 2.3 leaves 59.2, shown
  // as 59. A time that is past already, or passes while waiting, stays at zero.
  struct {
    double due, after;
    const char* shown;
  } cases[] = {{25 * 3600 + 754, 0, "011234"}, {61.5, 2.3, "000059"}, {-5, 0, "000000"}, {2, 5, "000000"}};
  for (auto& c : cases) {
    timer->StartTimer(NetworkManager::Instance().Now().AddSeconds(c.due));
    engine::Scenes::Run(c.after);
    std::string shown;
    // A digit is shown by shifting its texture by tenths, so an offset of 0.3 reads as 3. Rounding
    // absorbs the float error.
    for (auto* digit : digits)
      shown += std::to_string(std::lround((*digit)->Material()->TextureOffset("_MainTex").y * 10));
    EXPECT_EQ(shown, c.shown);
  }
}

}  // namespace
