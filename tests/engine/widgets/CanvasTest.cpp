/*
 * A canvas below the interface's root is tested for its pixel units, for the hole that the curtain
 * material cuts into an image, and for the fitter that derives a widget's size from an aspect
 * ratio. The tests change a setting, run the scene so that it takes effect, and read the resulting
 * sizes or corners.
 */
#include "engine/widgets/canvas/Canvas.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "tests/support/InterfaceTest.h"

namespace engine {
namespace {

class CanvasTest : public InterfaceTest {
 protected:
  CanvasTest() { canvas = SceneObject::New("Canvas", root->object)->AddComponent<Canvas>(); }
  CanvasImage* MakeImage(Vector2 size) {
    auto* image = Make<CanvasImage>("image", {}, size, canvas->object);
    image->texture = std::make_shared<Texture>(4, 2);
    return image;
  }
  Canvas* canvas;
};

// With 1440 pixels for 720 points, a point is two pixels wide. An image of 1000 by 1440 canvas
// units thus measures 500 by 720 in the root's space.
TEST_F(CanvasTest, ItsPointsArePixels) {
  Screen::SetSize(1000, 1440);
  auto* image = MakeImage({1000, 1440});
  Scenes::Run();
  EXPECT_EQ(canvas->PixelRect(), (Rect{0, 0, 1000, 1440}));
  // Bounds hold half of the size. The screen has 500 by 720 points.
  EXPECT_EQ(image->BoundsIn(*root->object), Bounds({}, {250, 360}));
}

// A radius of 1 stands for half the image's side, here 100. The corners are about 141 away from
// the centre, so at 1.5 the hole reaches 150 and swallows the whole image.
TEST_F(CanvasTest, TheCurtainLeavesARoundHole) {
  auto* image = MakeImage({200, 200});
  image->material = std::make_shared<Material>("Interface/Curtain");
  image->material->Set("_Color", Color::Black());
  struct {
    float radius, hole;
  } cases[] = {{1.5f, -1}, {1, 100}, {0.5f, 50}, {0, 0}};
  for (auto& c : cases) {
    image->material->Set("_Radius", c.radius);
    Scenes::Run();
    // -1 marks an image without corners. 1000 is further away than a corner of this image can be,
    // so the minimum replaces it.
    float nearest = image->Shown().empty() ? -1 : 1000;
    for (auto& corner : image->Shown()) nearest = std::min(nearest, corner.position.XY().Length());
    EXPECT_NEAR(nearest, c.hole, 0.01f);
  }
}

TEST_F(CanvasTest, AFitterKeepsAPicturesShape) {
  auto* frame = Make<Widget>("frame", {}, {400, 100}, canvas->object);
  auto* image = Make<CanvasImage>("image", {}, {60, 60}, frame->object);
  auto* fitter = image->object->AddComponent<AspectRatioFitter>();
  fitter->aspectRatio = 2;
  using Mode = AspectRatioFitter::Mode;
  // The order matters, because each case starts from the size that the one before left. The first
  // keeps the width of 60, and the last keeps the height of 200 that EnvelopeParent produced and
  // doubles it.
  std::pair<Mode, Vector2> cases[] = {{Mode::WidthControlsHeight, {60, 30}},
                                      {Mode::FitInParent, {200, 100}},
                                      {Mode::EnvelopeParent, {400, 200}},
                                      {Mode::HeightControlsWidth, {400, 200}}};
  for (auto& [mode, size] : cases) {
    fitter->aspectMode = mode;
    Scenes::Run();
    EXPECT_EQ(image->Size(), size) << static_cast<int>(mode);
  }
}

}  // namespace
}  // namespace engine
