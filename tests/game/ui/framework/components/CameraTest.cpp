/*
 * Checks components that fit objects to the camera or the screen: pictures that turn towards the
 * camera, pictures as wide as the screen, and a fitter that follows its texture's proportions.
 * They do their work as frames pass, so each test sets fields, runs the scene and then compares
 * directions or sizes. The camera looks at the origin at a slant, and the new objects are expected
 * to face it from there.
 */
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/canvas/Canvas.h"
#include "game/ui/framework/components/placement/AlignToCamera.h"
#include "game/ui/framework/components/placement/LookAtCamera.h"
#include "game/ui/framework/components/placement/TFitToScreen.h"
#include "game/ui/framework/components/placement/UpdateAspectEveryFrame.h"
#include "tests/support/game/WidgetTest.h"

using engine::SceneObject;
using engine::Vector3;
namespace Scenes = engine::Scenes;

namespace {

// The town's camera looks down from the side.
class CameraTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();

  CameraTest() {
    // All three coordinates differ, so a mixed-up axis cannot pass by chance. The direction back
    // to the camera is (-3, 4, -5) / sqrt(50), about (-0.42, 0.57, -0.71).
    townCamera->object->SetPosition({-3, 4, -5});
    townCamera->object->LookAt({});
  }
  static void ExpectNear(const Vector3& a, const Vector3& b) { EXPECT_LT((a - b).Length(), 0.01f); }
};

TEST_F(CameraTest, PicturesFaceTheCamera) {
  auto* flame = SceneObject::New("Flame")->AddComponent<LookAtCamera>();
  flame->target = townCamera->object;
  Vector3 back = -townCamera->object->Forward();
  using Axis = LookAtCamera::AXIS_TYPE;
  // Each case names the axis that should face the camera and how to read it. There are getters for
  // three directions only, so the opposite ones are read with sign -1: for AXIS_LEFT, minus
  // Right() must point back to the camera.
  struct {
    Axis front;
    Vector3 (SceneObject::*side)() const;
    float sign;
  } cases[] = {{Axis::AXIS_FORWARD, &SceneObject::Forward, 1}, {Axis::AXIS_BACK, &SceneObject::Forward, -1},
               {Axis::AXIS_RIGHT, &SceneObject::Right, 1},     {Axis::AXIS_LEFT, &SceneObject::Right, -1},
               {Axis::AXIS_UP, &SceneObject::Up, 1},           {Axis::AXIS_DOWN, &SceneObject::Up, -1}};
  for (auto& c : cases) {
    flame->frontAxis = c.front;
    Scenes::Run(0.1);
    ExpectNear((flame->object->*c.side)() * c.sign, back);
  }
  flame->frontAxis = Axis::AXIS_FORWARD;
  // The camera stands 4 above the picture, yet with fixedStand the picture turns only sideways and
  // stays upright, so its forward direction has no height.
  flame->fixedStand = true;
  Scenes::Run(0.1);
  EXPECT_NEAR(flame->object->Forward().y, 0, 0.001f);

  auto* sign = SceneObject::New("Sign")->AddComponent<AlignToCamera>();
  Scenes::Run(0.1);
  ExpectNear(sign->object->Forward(), back);
}

TEST_F(CameraTest, PicturesCanTurn) {
  auto* star = SceneObject::New("Star")->AddComponent<LookAtCamera>();
  star->target = townCamera->object;
  Scenes::Run(0.1);
  Vector3 up = star->object->Up();
  star->rotationMode = LookAtCamera::ROTATION::ROTATE;
  Scenes::Run(1);
  // One second makes half a turn. The up direction is then reversed, and its sum with the old one
  // is nearly zero.
  EXPECT_LT((star->object->Up() + up).Length(), 0.1f);
}

TEST_F(CameraTest, PicturesAreAsWideAsTheScreen) {
  // At a height of 1080, one unit is 1.5 pixels: 1920 gives 1280 and 2400 gives 1600. 1000 would
  // give about 667, but the width does not go below 1280 here. The picture keeps its proportions
  // of 400 to 100, so its height is a quarter of its width.
  std::pair<int, float> cases[] = {{1920, 1280}, {2400, 1600}, {1000, 1280}};
  for (auto [pixels, width] : cases) {
    engine::Screen::SetSize(pixels, 1080);
    auto* picture = Make<engine::TextureWidget>("Picture", {}, {400, 100});
    picture->object->AddComponent<TFitToScreen>();
    Scenes::Run(0.1);
    EXPECT_EQ(picture->Size(), engine::Vector2(width, width / 4)) << pixels;
  }
}

TEST_F(CameraTest, FittersFollowThePicture) {
  auto* picture = Make<engine::CanvasImage>("Picture");
  auto* fitter = picture->object->AddComponent<engine::AspectRatioFitter>();
  picture->object->AddComponent<UpdateAspectEveryFrame>();
  Scenes::Run(0.1);
  // Without a texture the ratio is 1. The texture set next is noticed in a following frame, with
  // no call to the fitter: 512 / 256 = 2.
  EXPECT_EQ(fitter->aspectRatio, 1);
  picture->texture = std::make_shared<engine::Texture>(512, 256);
  Scenes::Run(0.1);
  EXPECT_EQ(fitter->aspectRatio, 2);
}

}  // namespace
