#include "tools/asset-packer/stand-ins/animals/Eyes.h"

#include "engine/math/Quaternion.h"
#include "tools/painting/Picture.h"

#include <array>

namespace standins::animals {
namespace {

enum class Look { Open, Drowsy, Closed, Happy };

// The pictures of each strip, from its lower end up.
constexpr std::array kLivestockLooks = {Look::Open, Look::Drowsy, Look::Closed, Look::Happy};
constexpr std::array kPetLooks = {Look::Happy, Look::Closed, Look::Drowsy, Look::Open};
constexpr int kSide = 32;  // the side of one picture

void PaintEye(painting::Picture& picture, Look look, Vector2 at) {
  using namespace painting;
  auto lid = [&](float bend) {
    Shape half = Box(at + Vector2(0, 4 * bend), {kSide, 16});
    return Ring(Circle(at - Vector2(0, 6 * bend), 11), 5) & half;
  };
  if (look == Look::Closed || look == Look::Happy) {
    picture.Paint(lid(look == Look::Happy ? 1 : -1), Paint(kInk));
    return;
  }
  Shape eye = Box(at, {21, 26}, 10.5f);
  bool isDrowsy = look == Look::Drowsy;
  if (isDrowsy)
    eye = (eye - Box(at + Vector2(0, 11), {kSide, 12})) | Line(at + Vector2(-11, 4), at + Vector2(11, 4), 4);
  picture.Paint(eye, Paint(kInk)).Paint(Circle(at + Vector2(3, isDrowsy ? -1 : 5), isDrowsy ? 3 : 4), Paint(kWhite));
}

}  // namespace

Clay WithBeadEyes(const Body& body) {
  const Eyes& eyes = body.Gaze;
  Flesh flesh{body.Shape};
  for (float side : kSides) {
    Vector3 angles = engine::Quaternion::LookRotation(eyes.Head.Outwards(side * eyes.Around, eyes.Up)).Angles();
    Egg eye{Vector3(0.85f, 1, 0.5f) * eyes.Size, eyes.Head.Skin(side * eyes.Around, eyes.Up, 0.98f)};
    Vector3 glint = engine::Quaternion::FromAngles(angles) * Vector3(-0.1f, 0.18f, 0.2f) * eyes.Size;
    flesh.Blob(eye, kInk, Grain::Plain, angles).Bead({Vector3::One() * eyes.Size * 0.3f, eye.Middle + glint}, kWhite);
  }
  return flesh.Follow(eyes.Bone).Shape;
}

Figure PaintedEyes(const Body& body, EyeStrip strip) {
  const Eyes& eyes = body.Gaze;
  // The game shows other pictures by the texture's offset. For livestock it counts up from 0, so the face begins at the
  // lowest picture. For pets it counts down from 1, so the face begins one picture lower, which shows the top one
  // first.
  float low = strip == EyeStrip::Livestock ? 0 : -0.25f, high = low + 0.25f, half = eyes.Size * 0.62f;
  Clay clay;
  for (float side : kSides) {
    Vector3 at = eyes.Head.Skin(side * eyes.Around, eyes.Up, 1.04f) - body.Bones.PlaceOf(eyes.Bone);
    auto turn = engine::Quaternion::LookRotation(eyes.Head.Outwards(side * eyes.Around, eyes.Up));
    Vector3 left = turn * Vector3(half, 0, 0), up = turn * Vector3(0, half, 0);
    clay.Face({at + left - up, at + left + up, at - left + up, at - left - up}, 0xFFFFFF,
              {{0, low}, {0, high}, {1, high}, {1, low}});
  }
  return {.Name = "Eyes",
          .Shape = clay,
          .Material = strip == EyeStrip::Livestock ? "LivestockEyes" : "PetEyes",
          .CastsShadows = false};
}

engine::Image PaintEyeStrip(EyeStrip strip) {
  painting::Picture picture(kSide, 4 * kSide);
  float y = -1.5f * kSide;
  for (Look look : strip == EyeStrip::Livestock ? kLivestockLooks : kPetLooks) {
    PaintEye(picture, look, {0, y});
    y += kSide;
  }
  return picture.ToImage();
}

}  // namespace standins::animals
