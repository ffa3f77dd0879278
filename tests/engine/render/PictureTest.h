/*
 * Gives picture tests a scene with a camera, quick ways to put things before it, and ways to read
 * colours back at places of the world. SetUp() fixes the picture's size and the camera so that ten
 * pixels make one unit, and ExpectColor() and Brightness() count on this when they turn a place
 * into a pixel. The functions that place things return the renderer, through which a test can
 * move, repaint or hide them later.
 */
#pragma once

#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
#include "engine/render/light/Light.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/EngineTest.h"

#include <cmath>

namespace engine {

inline constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1}, kGray{0.5f, 0.5f, 0.5f, 1};

// Draws without a window: a picture of 200 by 100 pixels. The camera looks from the front and sees 20 by 10 around the
// origin.
class PictureTest : public EngineTest {
 protected:
  void SetUp() override {
    Screen::SetSize(200, 100);
    camera = SceneObject::New("Camera")->AddComponent<Camera>();
    camera->object->SetPosition({0, 0, -20});
    camera->isOrthographic = true;
    // This is half the height in units: 10 high and, at 200 by 100 pixels, 20 wide. The sums 100 +
    // x * 10 and 50 - y * 10 below hold only for these values.
    camera->orthographicSize = 5;
    camera->clear = Camera::Clear::Color;
    camera->background = Color::Black();
  }

  static void TearDownTestSuite() { Display::Close(); }

  static MeshRenderer* Put(std::shared_ptr<Mesh> mesh, const Vector3& position, const Color& color,
                           const char* shader = "Unlit/Color") {
    SceneObject* object = SceneObject::New("Thing");
    object->SetPosition(position);
    object->AddComponent<MeshFilter>()->mesh = std::move(mesh);
    // Each call makes a material of its own, so repainting one thing leaves the others alone, even
    // where they share a mesh.
    auto material = std::make_shared<Material>(shader);
    material->Set("_Color", color);
    auto* renderer = object->AddComponent<MeshRenderer>();
    renderer->SetSharedMaterial(material);
    return renderer;
  }
  static MeshRenderer* PutBox(const Vector3& position, const Color& color, const char* shader = "Unlit/Color") {
    MeshBuilder builder;
    // The box is built standing on y = 0. Lowering it by 1 puts its middle at the position, from
    // where it reaches 1 to each side.
    builder.place = Matrix::FromParts({0, -1, 0}, {}, Vector3::One());
    builder.Box({2, 2, 2});
    return Put(std::make_shared<Mesh>(builder.Take()), position, color, shader);
  }

  // Turns the camera to look down on a ground, with the sun in the upper left. The picture's y is then the world's z.
  void LookDownOnSunnyGround(const Color& color = kGray) {
    camera->object->SetPosition({0, 20, 0});
    camera->object->SetAngles({90, 0, 0});
    MeshBuilder builder;
    builder.Plane({40, 40});
    Put(std::make_shared<Mesh>(builder.Take()), {}, color, "Custom/Prop");
    // The rays fall to the right at 45 degrees: a point 2 above the ground throws its shadow 2 to
    // the right.
    SceneObject::New("Sun")->AddComponent<Light>()->object->SetAngles({45, 90, 0});
  }
  // Puts the same box as PutBox(), but it follows its only bone.
  static SkinnedMeshRenderer* PutWalker(const Vector3& position, const Color& color = kGray) {
    MeshBuilder builder;
    builder.Bone();
    builder.place = Matrix::FromParts({0, -1, 0}, {}, Vector3::One());
    builder.Box({2, 2, 2});
    auto* renderer = SceneObject::New("Walker")->AddComponent<SkinnedMeshRenderer>();
    renderer->mesh = std::make_shared<Mesh>(builder.Take());
    renderer->bones = {SceneObject::New("Bone", renderer->object)};
    // Only the bone moves. The renderer's object stays at the origin, so the box gets to its
    // position through the skin alone.
    renderer->bones[0]->SetPosition(position);
    renderer->SetSharedMaterial(std::make_shared<Material>("Custom/Character"));
    renderer->SharedMaterial()->Set("_Color", color);
    return renderer;
  }

  // Expects this colour in the picture at a place of the scene.
  static void ExpectColor(const Image& picture, Vector2 world, const Color& color, const char* what) {
    // The place {-6, 3} becomes column 40 and row 20. It must lie inside the picture.
    int x = static_cast<int>(100 + world.x * 10), y = static_cast<int>(50 - world.y * 10);
    const std::uint8_t* pixel = &picture.Pixels[(y * picture.Width + x) * 4];
    Color seen = Color::FromBytes(pixel[0], pixel[1], pixel[2], pixel[3]);
    // The channel that differs most decides, and alpha is ignored. The bound of 0.03 allows 7
    // steps of 255, which leaves room for rounding in mixed colours.
    float difference = std::max({std::abs(seen.r - color.r), std::abs(seen.g - color.g), std::abs(seen.b - color.b)});
    EXPECT_LT(difference, 0.03f) << what << ": " << seen.r << " " << seen.g << " " << seen.b;
  }
  // Returns the mean of red, green and blue, from 0 to 1, for tests that compare light rather than
  // exact colours.
  static float Brightness(const Image& picture, Vector2 world) {
    int x = static_cast<int>(100 + world.x * 10), y = static_cast<int>(50 - world.y * 10);
    const std::uint8_t* pixel = &picture.Pixels[(y * picture.Width + x) * 4];
    return static_cast<float>(pixel[0] + pixel[1] + pixel[2]) / 3 / 255;
  }

  Camera* camera = nullptr;
};

}  // namespace engine
