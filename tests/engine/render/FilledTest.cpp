#include "engine/render/camera/OcclusionBuffer.h"
#include "tests/engine/render/PictureTest.h"

namespace engine {
namespace {

// The camera sees an area of 20 by 10 around the origin.
TEST_F(PictureTest, HowMuchWouldFillAPictureIsKnownWithoutDrawingIt) {
  constexpr float kFloor = -3;
  constexpr float kOne = 5.0f * 5 / 200;
  auto put = [](const Vector3& position, const char* shader = "Custom/Prop") {
    auto* box = PutBox(position, kRed, shader);
    box->object->SetLocalScale(Vector3::One() * 2.5f);
    return box;
  };
  auto filled = [&](const Matrix& lens) {
    return camera->OccludersIn({{}, Vector3::One() * 40}).Filled(lens * camera->View(), kFloor);
  };
  put({0, 0, 0});
  put({0, 0, 10});  // hidden behind the first box
  put({7, 0, 10});
  put({7, -6, 0});  // below the floor
  put({-7, 0, 0}, "Custom/Glow");
  EXPECT_NEAR(filled(Matrix::Orthographic(5, 2, 0.1f, 100)), 2 * kOne, kOne / 4);
  EXPECT_NEAR(filled(Matrix::Orthographic(5, 2, 0.1f, 25)), kOne, kOne / 4) << "what is farther does not count";

  // At first the camera is in the wall, which then does not count. Beside the camera, the wall fills its half of the
  // picture, although it begins behind the camera.
  auto* wall = PutBox({-10, 0, -20}, kRed, "Custom/Prop");
  wall->object->SetLocalScale({10, 10, 30});
  camera->isOrthographic = false;
  const Matrix lens = Matrix::Perspective(60, 2, 0.1f, 15);
  EXPECT_NEAR(filled(lens), 0, 0.01f);
  wall->object->SetPosition({-11, 0, -20});
  EXPECT_NEAR(filled(lens), 0.45f, 0.06f);
}

}  // namespace
}  // namespace engine
