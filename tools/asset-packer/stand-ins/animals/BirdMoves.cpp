/*
 * Makes the clips of the birds and the elves as functions from a moment of the clip to a Pose.
 * Small helpers pose wings, legs or the whole body, and the public functions combine them into
 * named moves with a length in seconds. Turns build on the bone tree of Birds.cpp: the neck
 * follows the spine and the head follows the neck, so several moves turn the head back by what the
 * neck has turned.
 */
#include "tools/asset-packer/stand-ins/animals/Birds.h"

#include <cmath>

namespace standins::animals {
namespace {

using Wrap = Clip::Wrap;

// Lifts the wings away from the body. At 90 degrees they stand straight out.
Pose Wings(float degrees) {
  Pose pose;
  // The sign of the side mirrors the lift, while the turn about x is the same for both wings. At
  // 90 degrees it is -40.5, which swings the wing tips forward.
  for (float side : kSides) pose.Turn(Paired(side, kWing), {-0.45f * degrees, 0, side * degrees});
  return pose;
}

// Spreads the wings and beats them `times` over the clip.
Pose Flap(float t, float times) {
  Pose pose;
  // The beat swings about 30 degrees, from -10 to 70. A whole number of beats lets a looping clip
  // end in the pose it began with.
  for (float side : kSides) pose.Turn(Paired(side, kWing), {30 + 40 * Wave(t, times), side * -75, side * 70});
  return pose;
}

// Both legs get the same angles without mirroring, so only turns about x suit both sides.
// `drawnIn` lifts the legs towards the body.
Pose Legs(const Vector3& angles, float drawnIn = 0) {
  Pose pose;
  for (float side : kSides) pose.Turn(Paired(side, kLeg), angles).Shift(Paired(side, kLeg), {0, drawnIn, 0});
  return pose;
}

Pose BirdMovesBreathe(float t) {
  return Wings(4 + 4 * Wave(t)).Turn(kSpine, {2 * Wave(t), 0, 0}).Turn(kTail, {6 * Wave(t, 1, 0.2f), 0, 0});
}

// The head turns in jerks, as birds' heads do.
Pose BirdMovesLookAround(float t) {
  // The head faces one side, then ahead from 0.45 to 0.55, then the other side. The short ramps of
  // 0.07 make the jerks.
  float turn = Hump(t, 0.1f, 0.45f, 0.07f) - Hump(t, 0.55f, 0.9f, 0.07f);
  return BirdMovesBreathe(t).Turn(kHead, {0, 45 * turn, 10 * turn});
}

Pose Peck(float t) {
  float down = Hump(t, 0.1f, 0.7f, 0.12f);
  // The neck adds its turn to the spine's, about 64 degrees at the lowest. The quick pecking is
  // scaled by `down` too, so it fades out as the bird rises.
  return BirdMovesBreathe(t).Turn(kSpine, {32 * down, 0, 0}).Turn(kNeck, {(32 + 14 * Wave(t, 5)) * down, 0, 0});
}

Pose Strut(float t, float stride) {
  Pose pose = Wings(6).Turn(kSpine, {4, 0, 6 * Wave(t)}).Turn(kTail, {0, 12 * Wave(t), 0});
  for (float side : kSides) pose.Turn(Paired(side, kLeg), {side * stride * Wave(t), 0, 0});
  return pose.Turn(kNeck, {9 * Wave(t, 2), 0, 0}).Turn(kHead, {-9 * Wave(t, 2), 0, 0});
}

Pose Fly(float t, float beats) {
  return Flap(t, beats).Add(Legs({65, 0, 0})).Turn(kNeck, {35, 0, 0}).Turn(kHead, {-35, 0, 0});
}

// The bird jumps and beats its wings.
Pose Flutter(float t, float height) {
  float air = Hump(t, 0.1f, 0.8f);
  return Pose()
      .Add(Flap(t, 4), Hump(t, 0, 0.9f, 0.15f))
      .Shift(kHips, {0, height * air, 0})
      .Turn(kHead, {-20 * air, 0, 0});
}

// The bird sits on its belly, this high above the ground, with its legs out of sight.
Pose Squat(const Body& body, float above) {
  float belly = body.Trunk.Middle.y - body.Trunk.Size.y / 2;
  // The hen's belly is at 0.1, so on the ground she sinks by 0.12 and rests 0.02 deep. Her legs
  // rise by 0.15 and end up inside the body.
  return Legs({}, belly + 0.05f).Shift(kHips, {0, above - belly - 0.02f, 0});
}

}  // namespace

std::vector<Move> HenMoves(const Body& body) {
  Pose onGround = Squat(body, 0), onNest = Squat(body, 0.06f);
  auto famished = [=](float t) {
    return Wings(22).Add(onGround).Turn(kNeck, {42 - 22 * Hump(t, 0.1f, 0.6f), 0, 0}).Turn(kTail, {-40, 0, 0});
  };
  auto proud = [=](float t) {
    return Wings(20 + 18 * Wave(t, 2))
        .Add(onNest)
        .Turn(kSpine, {-6, 0, 5 * Wave(t)})
        .Turn(kHead, {-8, 0, 12 * Wave(t)});
  };
  return {{"idle01", 2, Peck},
          {"walk01", 0.45f, [](float t) { return Strut(t, 38); }},
          {"hungry01", 3, famished},
          {"produce01", 1.4f, proud},
          {"complete01", 1.2f, [](float t) { return Flutter(t, 0.35f); }, Wrap::Once}};
}

std::vector<Move> HeronMoves(const Body&) {
  auto fish = [](float t) {
    float down = Hump(t, 0.2f, 0.9f, 0.25f);
    return BirdMovesBreathe(t)
        .Turn(kSpine, {14 * down, 0, 0})
        .Turn(kNeck, {40 * down, 0, 0})
        .Turn(kHead, {-12 * down, 0, 0});
  };
  auto onOneLeg = [](float t) {
    // The legs hang from the hips, so the standing leg stays upright while the spine leans back.
    return BirdMovesLookAround(t).Turn(kSpine, {-14, 0, 0}).Turn(kHead, {14, 0, 0}).Turn(Paired(1, kLeg), {55, 0, 0});
  };
  return {{"idle01", 3, fish},
          {"idle02", 3, onOneLeg},
          {"walk01", 0.95f, [](float t) { return Strut(t, 26); }},
          {"runaway02", 0.55f, [](float t) { return Fly(t, 1).Shift(kHips, {0, 0.25f - 0.05f * Wave(t), 0}); }}};
}

std::vector<Move> NestBirdMoves(const Body&) {
  auto preen = [](float t) {
    float part = Hump(t, 0, 1, 0.25f);
    return Pose().Turn(kHead, {(22 + 8 * Wave(t, 5)) * part, 75 * part, 0}).Turn(Paired(1, kWing), {0, 0, 45 * part});
  };
  auto flyOut = [](float t) {
    // The climb starts at once but the forward flight builds up slowly: halfway the bird is 1.4 up
    // and 1.1 ahead, at the end 3.4 and 4.5. ClampForever holds it there.
    Vector3 away(0, 2.2f * t + 1.2f * t * t, 4.5f * t * t);
    return Pose().Add(Flap(t, 8).Add(Legs({65, 0, 0})), Rise(t, 0, 0.08f)).Shift(kHips, away);
  };
  return {{"idle01", 2, BirdMovesBreathe},
          {"idle02_random", 2.4f, BirdMovesLookAround, Wrap::Once},
          {"idle03_random", 2, preen, Wrap::Once},
          {"alarm01", 1.2f, [](float t) { return Flutter(t, 0.25f); }, Wrap::Once},
          {"flyout", 2.4f, flyOut, Wrap::ClampForever}};
}

std::vector<Move> ElfMoves(const Body&) {
  auto sway = [](float t) {
    return BirdMovesBreathe(t).Turn(kSpine, {0, 0, 4 * Wave(t)}).Turn(kHead, {0, 0, 5 * Wave(t, 1, 0.1f)});
  };
  auto greet = [=](float t) { return sway(t).Turn(Paired(1, kWing), {-45, 0, 55 + 22 * Wave(t, 4)}); };
  // Squaring the wave keeps the hips from dipping below their rest height and gives two hops per
  // stride, one for each leg.
  auto skip = [](float t) { return Strut(t, 45).Add(Wings(25)).Shift(kHips, {0, 0.05f * Wave(t) * Wave(t), 0}); };
  auto glide = [](float t) {
    return Wings(55 + 15 * Wave(t, 2))
        .Add(Legs({35, 0, 0}))
        .Turn(kHips, {22, 0, 0})
        .Turn(kHead, {-18, 0, 0})
        .Shift(kHips, {0, 0.2f + 0.04f * Wave(t), 0});
  };
  auto cheer = [](float t) { return Wings(90 * Hump(t, 0, 1, 0.2f)).Shift(kHips, {0, 0.3f * std::fabs(Wave(t)), 0}); };
  return {{"idle01", 2, sway},
          {"idle02", 2, greet},
          {"walk01", 0.36f, skip},
          {"run01", 0.7f, glide},
          {"skill01", 1.2f, cheer, Wrap::Once}};
}

}  // namespace standins::animals
