#include "tools/asset-packer/stand-ins/animals/Beasts.h"

#include <algorithm>
#include <cmath>

namespace standins::animals {
namespace {

using Wrap = Clip::Wrap;

// The measures of a body that keep it on the ground in each pose.
struct Stance {
  explicit Stance(const Body& body)
      : legs(body.Bones.PlaceOf(kHips).y),
        back(body.Bones.PlaceOf(Paired(1, kForeleg)).z - body.Bones.PlaceOf(kHips).z),
        belly(body.Trunk.Middle.y - body.Trunk.Size.y / 2),
        chin(body.Gaze.Head.Middle.y - body.Gaze.Head.Size.y / 2) {}

  float legs, back;   // length of the legs, and distance from the hips to the shoulders
  float belly, chin;  // height above the ground
};

// Turns and shifts both bones of a pair. The values are those of the right one, which the left one mirrors.
Pose Both(const char* bone, const Vector3& angles, const Vector3& shift = {}) {
  Pose pose;
  for (float side : kSides) {
    pose.Turn(Paired(side, bone), {angles.x, side * angles.y, side * angles.z});
    if (shift != Vector3()) pose.Shift(Paired(side, bone), {side * shift.x, shift.y, shift.z});
  }
  return pose;
}

Pose Part(const Pose& pose, float part) { return Pose().Add(pose, part); }
Pose Wag(float degrees) { return Pose().Turn(kTail, {0, degrees, degrees * 0.5f}); }
Pose Drooping() { return Both(kEar, {10, 0, -35}).Turn(kTail, {-20, 0, 0}); }

Pose Breathe(float t) {
  return Pose().Turn(kSpine, {Wave(t), 0, 0}).Turn(kHead, {3 * Wave(t, 1, 0.15f), 0, 0}).Add(Wag(10 * Wave(t)));
}

Pose Idle(float t) { return Breathe(t).Add(Both(kEar, {0, 0, -20}), Hump(t, 0.55f, 0.7f)); }

Pose LookAround(float t) {
  return Pose().Turn(kHead, {0, 35 * (Hump(t, 0, 0.5f, 0.12f) - Hump(t, 0.5f, 1, 0.12f)), 0});
}

// Legs that are diagonally opposite swing together.
Pose Walk(const Stance& stance, float t) {
  Pose pose = Both(kEar, {0, 0, 7 * Wave(t, 2)}).Add(Wag(14 * Wave(t)));
  for (float side : kSides) {
    pose.Turn(Paired(side, kForeleg), {side * 30 * Wave(t), 0, 0});
    pose.Turn(Paired(side, kHindLeg), {side * -30 * Wave(t), 0, 0});
  }
  return pose.Shift(kHips, {0, -0.07f * stance.legs * Wave(t) * Wave(t), 0})
      .Turn(kSpine, {0, 0, 3 * Wave(t)})
      .Turn(kHead, {3 * Wave(t, 2), 0, -3 * Wave(t)});
}

// The animal runs in bounds: it stretches in the air and gathers its legs on the ground.
Pose Run(float t) {
  float rocking = Wave(t, 1, 0.25f);
  return Both(kForeleg, {-10 - 50 * Wave(t), 0, 0})
      .Add(Both(kHindLeg, {10 + 50 * Wave(t), 0, 0}))
      .Add(Both(kEar, {-25, 0, 12 * rocking}))
      .Shift(kHips, {0, 0.06f + 0.06f * Wave(t), 0})
      .Turn(kSpine, {-3 + 9 * rocking, 0, 0})
      .Turn(kHead, {-6 * rocking, 0, 0})
      .Turn(kTail, {-14 * rocking, 0, 0});
}

// Lowers the hips by `down`, with the hind legs stretched out along the ground.
Pose Haunches(const Stance& stance, float down) {
  return Both(kHindLeg, {-80, 22, 0}, {0.03f, down - stance.legs * 0.76f, 0}).Shift(kHips, {0, -down, 0});
}

Pose Sit(const Stance& stance) {
  float down = stance.belly * 0.95f, tilt = std::asin(down / stance.back) * engine::kDegrees;
  return Haunches(stance, down)
      .Turn(kSpine, {-tilt, 0, 0})
      .Turn(kHead, {tilt, 0, 0})
      .Turn(kTail, {tilt, 0, 0})
      .Add(Both(kForeleg, {tilt, 0, 0}));
}

Pose Lie(const Stance& stance) {
  float down = stance.belly + 0.02f;
  return Haunches(stance, down).Add(Both(kForeleg, {-82, 5, 0}, {0, down - stance.legs * 0.76f, 0.03f}));
}

Pose Sleep(const Stance& stance) {
  return Lie(stance)
      .Shift(kHead, {0, stance.belly + 0.06f - stance.chin, 0.05f})
      .Turn(kHead, {8, 15, 10})
      .Turn(kTail, {-35, 40, 0})
      .Add(Both(kEar, {0, 0, -10}));
}

// The animal stands on its hind legs, with its body tilted by so many degrees.
Pose Rear(float tilt) {
  return Both(kForeleg, {tilt * 0.3f, 0, 0})
      .Turn(kSpine, {-tilt, 0, 0})
      .Turn(kHead, {tilt * 0.9f, 0, 0})
      .Turn(kTail, {tilt, 0, 0});
}

Pose NoseDown(const Stance& stance) {
  return Both(kForeleg, {-7, 0, 0}, {0, stance.back * 0.12f, 0})
      .Turn(kSpine, {7, 0, 0})
      .Turn(kHead, {28, 0, 0})
      .Shift(kHead, {0, -stance.chin * 0.35f, 0.04f});
}

// A leap for joy between the two moments.
Pose Hop(float t, float from, float to, float height) {
  float part = engine::Clamp01((t - from) / (to - from)), air = 4 * part * (1 - part);
  return Part(Both(kForeleg, {-35, 0, 0}).Add(Both(kHindLeg, {30, 0, 0})).Add(Both(kEar, {0, 0, 25})), air)
      .Shift(kHips, {0, height * air, 0})
      .Turn(kSpine, {-12 * air, 0, 0});
}

// Hungry livestock lie with their heads down, and sigh.
Pose Famished(const Stance& stance, float t) {
  return Lie(stance).Add(Drooping()).Turn(kHead, {14 - 16 * Hump(t, 0.1f, 0.6f), 8 * Wave(t), 0});
}

Pose Proud(float t) {
  return Both(kEar, {0, 0, 12 * Wave(t, 2)}).Turn(kHead, {-10, 0, 12 * Wave(t)}).Add(Wag(30 * Wave(t, 2)));
}

Pose Relieved(float t) { return Hop(t, 0.1f, 0.45f, 0.25f).Turn(kHead, {0, 0, 16 * Wave(t, 4) * Hump(t, 0.45f, 1)}); }

// The game moves a foraging pig forward only before kPigStops and after kPigGoesOn. Between them the pig stands and
// sniffs. All three are in seconds.
constexpr float kPigStops = 23 / 30.0f, kPigGoesOn = 2, kPigWalk = kPigGoesOn + kPigStops;

Pose Forage(const Stance& stance, float t) {
  float seconds = t * kPigWalk;
  if (seconds < kPigStops) return Walk(stance, 2 * seconds / kPigStops);
  if (seconds > kPigGoesOn) return Walk(stance, 2 * (seconds - kPigGoesOn) / kPigStops);
  return Part(NoseDown(stance).Turn(kHead, {0, 14 * Wave(t, 7), 0}), Hump(seconds, kPigStops, kPigGoesOn, 0.3f));
}

std::vector<Move> WildMoves(const Stance& stance, const Pose& onGuard) {
  return {{"idle01", 2.4f, Idle},
          {"idle02", 3, [=](float t) { return Breathe(t).Add(onGuard).Add(LookAround(t)); }},
          {"walk01", 0.5f, [=](float t) { return Walk(stance, t); }},
          {"runaway02", 0.38f, Run}};
}

}  // namespace

std::vector<Move> CowMoves(const Body& body) {
  Stance stance(body);
  auto graze = [=](float t) {
    return Idle(t).Add(NoseDown(stance).Turn(kHead, {4 * Wave(t, 6), 0, 0}), Hump(t, 0.1f, 0.9f, 0.2f));
  };
  return {{"idle01", 3, graze},
          {"walk01", 1.1f, [=](float t) { return Walk(stance, t); }},
          {"hungry01", 3, [=](float t) { return Famished(stance, t); }},
          {"produce01", 1.6f, Proud},
          {"complete01", 1.6f, Relieved, Wrap::Once}};
}

std::vector<Move> PigMoves(const Body& body) {
  Stance stance(body);
  return {{"idle01", 2.4f, Idle},
          {"walk01", kPigWalk, [=](float t) { return Forage(stance, t); }},
          {"hungry01", 3, [=](float t) { return Famished(stance, t); }},
          {"produce01", 1.4f, [=](float t) { return Sit(stance).Add(Proud(t)); }},
          {"complete01", 1.3f, Relieved, Wrap::Once}};
}

std::vector<Move> FoxMoves(const Body& body) { return WildMoves(Stance(body), Sit(Stance(body))); }
std::vector<Move> OtterMoves(const Body& body) { return WildMoves(Stance(body), Rear(72).Turn(kTail, {8, 0, 0})); }

std::vector<Move> PetMoves(const Body& body) {
  Stance stance(body);
  Pose sit = Sit(stance), sleep = Sleep(stance), eat = NoseDown(stance);
  auto greet = [=](float t) { return Wag(28 * Wave(t, 5)).Add(sit).Turn(kHead, {-6, 0, 14 * Wave(t)}); };
  auto trick = [](float t) {
    return Hop(t, 0.3f, 0.7f, 0.4f).Add(Rear(45), Hump(t, 0, 0.4f) + Hump(t, 0.65f, 1)).Add(Wag(28 * Wave(t, 5)));
  };
  return {{"idle01", 2, Idle},
          {"idle02", 2, greet},
          {"walk01", 0.36f, [=](float t) { return Walk(stance, t); }},
          {"run01", 0.34f, Run},
          {"eat01", 1, [=](float t) { return Wag(25 * Wave(t, 2)).Add(eat).Turn(kHead, {6 * Wave(t, 3), 0, 0}); }},
          {"sleep01_start", 0.9f, [=](float t) { return Part(sleep, Rise(t, 0, 0.8f)); }, Wrap::Once},
          {"sleep01", 3, [=](float t) { return Part(Breathe(t), 0.7f).Add(sleep); }},
          {"sleep01_end", 0.9f, [=](float t) { return Part(sleep, 1 - Rise(t, 0, 0.8f)); }, Wrap::Once},
          {"skill01", 1.6f, trick, Wrap::Once}};
}

}  // namespace standins::animals
