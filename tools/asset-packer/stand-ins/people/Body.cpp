/*
 * Builds clothes and bare body parts as Wear values, mostly by turning lists of rings on a lathe
 * around the skeleton's bones. Two outlines, kTorso and kSkirt, give the body's width at a height.
 * Stretch cuts and widens them for layers, while OnTorso and OnSkirt read them to place small
 * things on the same surface. Cloth goes into Dyed, and the neck, hands and bare limbs go into
 * Tinted. Each piece is bound with Follow to the bone that moves it, so the results can be merged
 * as they are. Heights are absolute, not relative to a joint.
 */
#include "tools/asset-packer/stand-ins/people/Body.h"

#include "tools/asset-packer/stand-ins/people/Human.h"

#include <cmath>
#include <span>
#include <string>

namespace standins::people {
namespace {

// Heights must rise strictly from ring to ring, because RadiusAt divides by the difference between
// neighbours.
constexpr Ring kTorso[] = {{0.505f, 0.158f}, {0.62f, 0.152f}, {0.8f, 0.148f}, {0.855f, 0.115f}, {0.885f, 0.045f}};
constexpr Ring kSkirt[] = {{0.2f, 0.245f}, {0.36f, 0.215f}, {0.49f, 0.178f}, {0.57f, 0.158f}};
constexpr float kSkirtDepth = 0.9f;
constexpr int kLimbSides = 8;
constexpr const char* kSides[] = {"Left", "Right"};

// Finds the two rings around a height and interpolates between them. For kTorso at 0.71 these are
// 0.62 and 0.8, so the radius is halfway from 0.152 to 0.148, or 0.15. A height outside the
// outline isn't clamped but continues the slope of the nearest pair. The outline needs at least
// two rings.
float RadiusAt(std::span<const Ring> outline, float height) {
  std::size_t i = 1;
  while (i + 1 < outline.size() && outline[i].height < height) i++;
  const Ring &low = outline[i - 1], &high = outline[i];
  return std::lerp(low.radius, high.radius, (height - low.height) / (high.height - low.height));
}

// Returns the part of an outline between two heights, made wider by `above`.
std::vector<Ring> Stretch(std::span<const Ring> outline, float low, float high, float above, int color) {
  std::vector<Ring> rings{{low, RadiusAt(outline, low) + above, color}};
  for (const Ring& ring : outline) {
    // The strict comparisons leave out rings that lie exactly on a cut, since both cuts add their
    // own. A doubled ring would make a crease.
    if (ring.height > low && ring.height < high) rings.push_back({ring.height, ring.radius + above, color});
  }
  rings.push_back({high, RadiusAt(outline, high) + above, color});
  return rings;
}

// A round body around the vertical line through a bone.
Clay Around(const std::string& bone, const std::vector<Ring>& rings) {
  // Only the bone's x is used, so the axis stays vertical and the rings keep their absolute
  // heights.
  return Turn(rings, {.at = {HumanSkeleton().PlaceOf(bone).x, 0, 0}, .sides = kLimbSides}).Follow(bone);
}

// An arm or a leg from the joint of its bone down to the next joint, round at both ends.
Clay Limb(const std::string& bone, float end, float radius, float radiusAtEnd, int color) {
  // The bone's own joint is the upper end and must lie above `end`, as the rings have to rise.
  // Each ball reaches past its joint into the neighbouring limb: with `end` 0.65 and a radius of
  // 0.05 there, the tip is at 0.605.
  float joint = HumanSkeleton().PlaceOf(bone).y;
  return Around(bone, {{end - radiusAtEnd * 0.9f, 0, color},
                       {end - radiusAtEnd * 0.6f, radiusAtEnd * 0.75f, color},
                       {end, radiusAtEnd, color},
                       {joint, radius, color},
                       {joint + radius * 0.7f, radius * 0.7f, color},
                       {joint + radius, 0}});
}

Clay Cuff(const std::string& bone, float low, float high, float radius, int color) {
  // Two rings at the height `low` make a flat underside with a sharp edge. The top stays open at a
  // radius of 0.03, which disappears inside the thicker limb.
  return Around(bone, {{low, 0, color}, {low, radius, color}, {high, radius, color}, {high + 0.008f, 0.03f}});
}

Clay Seat(int color) {
  // The top closes inside the torso, which begins at 0.505 and is wider there than these rings.
  return Turn({{0.385f, 0, color}, {0.41f, 0.11f, color}, {0.47f, 0.15f, color}, {0.575f, 0.138f, color}, {0.6f, 0}},
              {.depth = kBodyDepth})
      .Follow("Hips");
}

}  // namespace

Vector3 OnTorso(float yaw, float height, float above) {
  // `above` is added before the depth is applied, so it shrinks along z. At yaw 0, height 0.71 and
  // 0.004 above, the point has z = 0.154 * 0.82, about 0.126.
  Vector3 out = Towards(yaw) * (RadiusAt(kTorso, height) + above);
  return {out.x, height, out.z * kBodyDepth};
}

Wear Torso(int color) {
  std::vector<Ring> rings = Stretch(kTorso, 0.505f, 0.885f, 0, color);
  // Closes the torso from below with a point on the axis.
  rings.insert(rings.begin(), {0.49f, 0, color});
  Wear wear{.Dyed = Turn(rings, {.depth = kBodyDepth}).Follow("Spine")};
  wear.Tinted = Around("Neck", {{0.84f, 0.055f, 0xE8DCD8}, {0.96f, 0.05f}});
  return wear;
}

Wear Band(float low, float high, int color, float from, float to, float above) {
  // The span must be at least 30 degrees, as a smaller one gives no sides at all. From -30 to 30
  // there are two faces, and a full circle has twelve like the torso beneath, so the edges of both
  // line up when `from` is a multiple of 30.
  Lathe lathe{.depth = kBodyDepth, .sides = static_cast<int>((to - from) / 30), .from = from, .to = to};
  return {.Dyed = Turn(Stretch(kTorso, low, high, above, color), lathe).Follow("Spine")};
}

Wear Collar(int color) {
  // The yaws from 12 to 348 leave an opening of 24 degrees at the front.
  Clay clay = Turn({{0.825f, 0.1f, color}, {0.835f, 0.145f, color}, {0.875f, 0.115f, color}, {0.9f, 0.05f}},
                   {.depth = 0.88f, .sides = 10, .from = 12, .to = 348});
  return {.Dyed = clay.Follow("Spine")};
}

Wear Buttons(const std::vector<float>& heights, int color, float yaw) {
  Wear wear;
  for (float height : heights) wear.Dyed.Add(Blob({0.032f, 0.032f, 0.024f}, OnTorso(yaw, height, 0.004f), color, 1));
  return wear.Follow("Spine");
}

Wear Arms(Sleeve sleeve, int color, int cuff) {
  Wear wear;
  for (std::string side : kSides) {
    std::string arm = side + "Arm", foreArm = side + "ForeArm", hand = side + "Hand";
    // The sign of x tells the sides apart, so the hand below needs no case for left and right.
    float x = HumanSkeleton().PlaceOf(hand).x;
    if (sleeve == Sleeve::Long) {
      wear.Dyed.Add(Limb(arm, 0.65f, 0.058f, 0.05f, color)).Add(Limb(foreArm, 0.55f, 0.049f, 0.051f, color));
      // The cuff hides the joint at the wrist: it is wider than the sleeve's end, and the top of
      // the fist reaches into it.
      wear.Dyed.Add(Cuff(foreArm, 0.49f, 0.535f, 0.056f, cuff));
    } else {
      float width = sleeve == Sleeve::Puffed ? 0.076f : 0.06f;
      // The first ring lies 0.005 above the second, so the sleeve's underside is slightly hollow.
      wear.Dyed.Add(Around(arm, {{0.71f, 0, cuff},
                                 {0.705f, 0.058f, cuff},
                                 {0.728f, 0.06f, color},
                                 {0.8f, width, color},
                                 {0.858f, width * 0.72f, color},
                                 {0.878f, 0}}));
      // The bare arm ends open at 0.73, hidden in the sleeve, whose edge is at 0.705.
      wear.Tinted.Add(Around(arm, {{0.61f, 0}, {0.635f, 0.042f}, {0.73f, 0.044f}}));
      wear.Tinted.Add(Limb(foreArm, 0.49f, 0.042f, 0.038f, kUntinted));
    }
    wear.Tinted.Add(Blob({0.1f, 0.115f, 0.11f}, {x, kFistHeight, 0}, kUntinted));
    wear.Tinted.Add(Blob({0.042f, 0.05f, 0.055f}, {x * 0.92f, kFistHeight + 0.018f, 0.048f}, kUntinted, 1));
    // The limbs above already follow their own bones; this call is for the two balls of the hand,
    // which have none yet.
    wear.Follow(hand);
  }
  return wear;
}

Wear Trousers(int color, bool areShort) {
  Wear wear{.Dyed = Seat(color)};
  for (std::string side : kSides) {
    wear.Dyed.Add(Limb(side + "UpLeg", areShort ? 0.36f : 0.26f, 0.072f, areShort ? 0.07f : 0.063f, color));
    if (areShort) {
      // The bare thigh runs the whole way under the cloth and is thinner, so it shows only below
      // the shorts.
      wear.Tinted.Add(Limb(side + "UpLeg", 0.26f, 0.058f, 0.052f, kUntinted));
      wear.Tinted.Add(Limb(side + "Leg", 0.08f, 0.051f, 0.045f, kUntinted));
    } else {
      wear.Dyed.Add(Limb(side + "Leg", 0.09f, 0.062f, 0.054f, color));
    }
  }
  return wear;
}

Wear BareLegs(int underwear) {
  Wear wear{.Dyed = Seat(underwear)};
  for (std::string side : kSides) {
    // Open at 0.42, so a skirt has to hang lower than that.
    wear.Tinted.Add(Around(side + "UpLeg", {{0.213f, 0}, {0.245f, 0.052f}, {0.42f, 0.058f}}));
    wear.Tinted.Add(Limb(side + "Leg", 0.08f, 0.051f, 0.045f, kUntinted));
  }
  return wear;
}

Wear Skirt(float hem, int color, int border) {
  std::vector<Ring> rings = Stretch(kSkirt, hem + 0.035f, 0.57f, 0, color);
  Ring edge{hem, RadiusAt(kSkirt, hem), border};
  int lining = Mix(color, kInk, 0.3f);
  // The first step runs down from 0.46 to the hem, which turns its faces inwards as the lining.
  // Giving the edge twice keeps a sharp crease there. The border colour then reaches 0.035 up from
  // the hem: for a hem of 0.32, up to 0.355.
  rings.insert(rings.begin(), {{0.46f, 0.1f, lining}, edge, edge});
  rings.push_back({0.59f, 0.11f});
  Wear wear{.Dyed = Turn(rings, {.depth = kSkirtDepth}).Follow("Hips")};
  // The skirt is stiff, so a knee would come through it. Some cloth around each thigh covers the knee.
  for (std::string side : kSides) {
    wear.Dyed.Add(Around(side + "UpLeg", {{hem + 0.03f, 0, lining},
                                          {hem + 0.01f, 0.092f, border},
                                          {hem + 0.04f, 0.096f, color},
                                          {0.46f, 0.08f, color},
                                          {0.53f, 0}}));
  }
  return wear;
}

Vector3 OnSkirt(float yaw, float height, float above) {
  Vector3 out = Towards(yaw) * (RadiusAt(kSkirt, height) + above);
  return {out.x, height, out.z * kSkirtDepth};
}

Wear Apron(float hem, int color, float halfAngle) {
  // Twice the angle in faces of 30 degrees: 60 gives four faces from -60 to 60. An angle under 15
  // would give none.
  Lathe lathe{.depth = kSkirtDepth, .sides = static_cast<int>(halfAngle / 15), .from = -halfAngle, .to = halfAngle};
  std::vector<Ring> rings = Stretch(kSkirt, hem, 0.57f, 0.006f, color);
  // Starts with the apron's inner side, like the lining of the skirt. The list holds a copy of the
  // front ring, made before the insertion moves it.
  rings.insert(rings.begin(), {{0.5f, 0.1f, color}, rings.front()});
  return {.Dyed = Turn(rings, lathe).Follow("Hips")};
}

Wear Shoes(int color, int shaft, float height) {
  Wear wear;
  int sole = Mix(color, kInk, 0.45f);
  for (std::string side : kSides) {
    Lathe lathe{.at = {HumanSkeleton().PlaceOf(side + "Foot").x, 0, 0.028f}, .depth = 1.45f, .sides = 10};
    wear.Dyed.Add(
        Turn({{0, 0, sole}, {0, 0.066f, sole}, {0.022f, 0.07f, color}, {0.07f, 0.06f, color}, {0.108f, 0}}, lathe));
    // Must come before the shaft is added, because the shaft follows the leg and not the foot.
    wear.Follow(side + "Foot");
    // Above 0.16 the shaft counts as a boot and gets a radius of 0.067, wider than the 0.062 of a
    // trouser leg, so it goes around the trousers. A lower one is a narrow sock.
    wear.Dyed.Add(Cuff(side + "Leg", 0.07f, height, height > 0.16f ? 0.067f : 0.058f, shaft));
  }
  return wear;
}

}  // namespace standins::people
