/*
 * Checks visual effects by looking at what they would draw: the vertices of a sprite, the texture
 * offset of an animation, the colour of a screen layer. The tests for sprites build their own
 * small atlas, and other widgets are made from the prefabs. Since most effects depend on time, the
 * scene is run for short, chosen spans between the checks. The sheet tests add a helper that turns
 * texture offsets back into picture numbers, so a whole animation can be compared with a string.
 */
#include "engine/physics/RigidBody2D.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/components/effects/EffectWidget.h"
#include "game/ui/framework/components/effects/ScreenEffectWidget.h"
#include "game/ui/framework/components/effects/TAddForce.h"
#include "game/ui/framework/components/effects/TPolygonSprite.h"
#include "game/ui/framework/components/effects/TSpriteAnimation.h"
#include "game/ui/framework/components/effects/UIImageLight.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"
#include "tests/support/game/WidgetTest.h"

using engine::Color;
using engine::SceneObject;
using engine::Vector2;
namespace Scenes = engine::Scenes;

namespace {

class EffectsTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();

  template <class T>
  T* MakeSprite(Vector2 size) {
    T* sprite = Make<T>("Sprite", {}, size);
    // The atlas holds one entry that fills its whole texture, so the sprite has something to draw.
    sprite->atlas = std::make_shared<engine::Atlas>(std::make_shared<engine::Texture>(8, 8));
    sprite->atlas->Add("Star", {0, 0, 8, 8});
    sprite->spriteName = "Star";
    return sprite;
  }
  // Makes a widget from the template with this name.
  SceneObject* MakeWidget(std::string_view name) {
    auto found = engine::Resources::Load<engine::Template>(fmt::format("Prefabs/Widgets/{}", name));
    return SceneObject::Instantiate(found->Root(), panel->object);
  }
};

TEST_F(EffectsTest, OutlinesLieUnderTheirSprite) {
  auto* sprite = MakeSprite<engine::Sprite>({10, 10});
  auto* light = sprite->object->AddComponent<UIImageLight>();
  light->SetShadowDistance({2, 3});
  light->SetEffectColor(Color(1, 0, 0, 0.5f));
  Scenes::Run(0.1);
  // 36 vertices are nine quads: eight outline copies and then the sprite, which is drawn over
  // them. The sprite's corner is at (-5, -5), so with a distance of (2, 3) the first copy's corner
  // is at (-5 + 2, -5 - 3) = (-3, -8).
  ASSERT_EQ(sprite->Shown().size(), 36u);
  // Vertex 0 belongs to the outline's first copy, which lies down to the right; vertex 32 to the sprite itself.
  EXPECT_EQ(sprite->Shown()[0].position, engine::Vector3(-3, -8, 0));
  EXPECT_EQ(sprite->Shown()[0].color, engine::PackColor({1, 0, 0, 0.5f}));
  EXPECT_EQ(sprite->Shown()[32].position, engine::Vector3(-5, -5, 0));
  EXPECT_EQ(sprite->Shown()[32].effect, Vector2());

  // Values are limited to the range from 0 to 1. The first pair is spelled out because the list's
  // type is deduced from it.
  for (auto [given, kept] : {std::pair(1.5f, 1.0f), {-2.0f, 0.0f}}) {
    light->SetBlurFactory(given);
    EXPECT_EQ(light->BlurFactory(), kept);
  }
  light->SetIsBlur(true);
  EXPECT_EQ(sprite->material->Shader(), "Unlit/Transparent Colored Light");
  light->SetIsAnim(true);
  Scenes::Run(0.8);
  // The animation changes the shadow distance itself, so the getter no longer returns the 2 that
  // was set.
  EXPECT_NEAR(light->ShadowDistance().x, 5, 0.2f);
  light->SetEnabled(false);
  Scenes::Run(0.1);
  // Switching the effect off removes both of its traces: the outline's 32 vertices and the special
  // material.
  EXPECT_EQ(sprite->Shown().size(), 4u);
  EXPECT_EQ(sprite->material, nullptr);
}

TEST_F(EffectsTest, PolygonsShowTalents) {
  auto* chart = MakeSprite<TPolygonSprite>({100, 100});
  // Sets the number of corners and the values together, since they have to match, and returns the
  // vertices after a frame.
  auto shown = [&](int points, std::vector<float> values) {
    chart->PointsCount = points;
    chart->NormalizedValue = std::move(values);
    Scenes::Run(0);
    return chart->Shown();
  };
  auto pentagon = shown(5, {1, 1, 1, 1, 1});
  // Vertices come in groups of four. Five triangles around the centre, two to a quad, need three
  // quads or 12 vertices, and four triangles need two quads or 8.
  ASSERT_EQ(pentagon.size(), 12u);
  EXPECT_NEAR(pentagon[1].position.x, 0, 0.01f);
  // The value 1 reaches half the sprite's size, which is 50, and the pentagon's first corner
  // points straight up.
  EXPECT_NEAR(pentagon[1].position.y, 50, 0.01f);
  EXPECT_GT(pentagon[2].position.x, 0);  // the corners run clockwise
  auto square = shown(4, {0.5f, 0.5f, 0.5f, 0.5f});
  ASSERT_EQ(square.size(), 8u);
  // Half of 50 is 25. The square's first corner lies at 45 degrees to the upper right and not at
  // the top, so both coordinates are 25 * sqrt(0.5), about 17.7.
  EXPECT_NEAR(square[1].position.x, 25 * std::sqrt(0.5f), 0.01f);
  EXPECT_NEAR(square[1].position.y, 25 * std::sqrt(0.5f), 0.01f);
  // Nothing is drawn for fewer than three corners, or when the number of values differs from the
  // number of corners.
  EXPECT_TRUE(shown(2, {1, 1}).empty());
  EXPECT_TRUE(shown(4, {1, 1, 1}).empty());
}

class SheetTest : public EffectsTest {
 protected:
  // Makes a sheet of two columns and four rows, with a set of three pictures and one of five.
  TSpriteAnimation* MakeSheet() {
    SceneObject* object = SceneObject::New("Splash");
    // Inactive, so that a test can choose the set and the timing before the animation starts. The
    // caller has to activate it.
    object->SetActive(false);
    auto* sheet = object->AddComponent<TSpriteAnimation>();
    sheet->spriteTexture = std::make_shared<engine::Texture>(8, 8);
    sheet->tilingX = 2;
    sheet->tilingY = 4;
    // 3 + 5 pictures fill the 2 * 4 places of the sheet exactly, so the second set begins with
    // picture 3.
    sheet->framesPerSet = {3, 5};
    return sheet;
  }
  // Returns the numbers of the next `pictures` pictures that the animation shows.
  static std::string Watch(const TSpriteAnimation& sheet, int pictures) {
    std::string seen;
    for (int i = 0; i < pictures; i++) {
      Vector2 place = sheet.material->TextureOffset("_MainTex");
      // The offset is a fraction of the sheet: x times 2 columns gives the column, and y times 4
      // rows times 2 pictures per row gives the rest. An offset of (0.5, 0.5) is 1 + 4 = 5.
      seen += static_cast<char>('0' + std::lround(place.x * 2 + place.y * 8));
      Scenes::Run(0.1);
    }
    return seen;
  }
};

TEST_F(SheetTest, PlaysItsPicturesInTheirOrder) {
  using Loop = TSpriteAnimation::LoopMode;
  struct {
    int set;
    Loop loop;
    std::string seen;
  } cases[] = {{0, Loop::Forward, "0120120"}, {1, Loop::Forward, "3456734"}, {0, Loop::PingPong, "0121012"}};
  for (auto& c : cases) {
    TSpriteAnimation* sheet = MakeSheet();
    sheet->currentSet = c.set;
    sheet->loopMode = c.loop;
    // Slightly shorter than the 0.1 that Watch() runs between pictures, so that rounding cannot
    // make a step miss its change. The surplus of 0.001 per step is far too small to skip a
    // picture.
    sheet->frameTime = 0.099f;
    sheet->object->SetActive(true);
    Scenes::Run(0);
    EXPECT_EQ(Watch(*sheet, 7), c.seen);
    sheet->object->DestroyNow();
  }
}

TEST_F(SheetTest, EndsWithTheLastPicture) {
  for (bool isDestroyed : {false, true}) {
    TSpriteAnimation* sheet = MakeSheet();
    // The reference turns false once the object is destroyed, which a plain pointer could not
    // tell.
    engine::Ref<SceneObject> object = sheet->object;
    sheet->playMode = TSpriteAnimation::PlayMode::Once;
    sheet->autoDestruct = isDestroyed;
    sheet->frameTime = 0.099f;
    sheet->object->SetActive(true);
    Scenes::Run(0);
    EXPECT_EQ(Watch(*sheet, 3), "012");
    Scenes::Run(0.2);
    EXPECT_EQ(static_cast<bool>(object), !isDestroyed);
  }
}

TEST_F(EffectsTest, TheSkyTintsTheScreen) {
  auto* sky = SceneObject::New("Sky")->AddComponent<EnvironmentController>();
  GameManager::Scene->EnvironmentController = sky;
  SceneObject* screen = MakeWidget("Screen Effect Widget");
  auto* layer = screen->Find("Layer")->GetComponent<engine::Widget>();
  Scenes::Run(0.1);
  EXPECT_EQ(layer->Size(), Vector2(1280, 721));
  struct {
    Color color;
    bool isSeen;
  } cases[] = {{{1, 0.5f, 0, 0.2f}, true}, {{1, 0.5f, 0, 0}, false}, {{0, 0, 0, 0.1f}, true}};
  for (auto& c : cases) {
    sky->currentSetting.screenEffectColor = c.color;
    Scenes::Run(0.1);
    EXPECT_EQ(layer->IsEnabled(), c.isSeen);
    EXPECT_EQ(layer->color, c.color);
  }
}

TEST_F(EffectsTest, TouchesAreSeenForAMoment) {
  SceneObject* touch = MakeWidget("Effect Widget");
  // The second round shows that the same widget can be used again after it has hidden itself. It
  // is still visible after 0.3 and gone by 0.7.
  for (int time = 0; time < 2; time++) {
    touch->GetComponent<EffectWidget>()->Show();
    Scenes::Run(0.3);
    EXPECT_TRUE(touch->IsActive());
    EXPECT_TRUE(touch->GetComponent<engine::Sprite>()->Entry());
    Scenes::Run(0.4);
    EXPECT_FALSE(touch->IsActive());
  }
}

TEST_F(EffectsTest, PushesOnce) {
  auto* push = MakeObject("Ball")->AddComponent<TAddForce>();
  auto* body = push->object->AddComponent<engine::RigidBody2D>();
  // Without gravity, the push is the only thing that changes the velocity.
  body->useGravity = false;
  push->force = {3, 0};
  push->impluseNow = true;
  Scenes::Run(0.2);
  // The force must act a single time. If it were applied again as the scene runs on, the speed
  // would pass 3.
  EXPECT_EQ(body->Velocity(), Vector2(3, 0));
}

}  // namespace
