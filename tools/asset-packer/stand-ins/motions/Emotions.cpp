/*
 * Builds the clips for emotions. Most come from a table of gestures: each gesture is a held pose
 * plus a small difference that swings around it, and one loop gives them the same way in and out.
 * Movements with several stages, such as hops and falls, have functions of their own that chain
 * the steps of a Motion. The times in those chains count from the start of the clip, so each step
 * has to end later than the one before it.
 */
#include "tools/asset-packer/stand-ins/motions/Motion.h"
#include "tools/asset-packer/stand-ins/motions/Repertoire.h"

namespace standins::motions {
namespace {

// The clip of most emotions: a pose, and a part of the body that moves to and fro in it.
struct Gesture {
  const char* name;
  float seconds;  // how long the pose is held
  Pose pose;
  // The number of full swings within `seconds`. With 7 swings in 1.4 seconds, scare01 trembles
  // five times a second.
  int times;
  // A difference from `pose`, not a pose of its own. Motion::Sway scales it by a sine, so the body
  // goes just as far the opposite way too.
  Pose sway;
};

std::vector<Gesture> Gestures() {
  // The gesture angry01 has `stamp` both in its pose and in its sway. The lift of the foot thus
  // goes from 0.05 - 0.05 = 0 to 0.05 + 0.05 = 0.1 and does not drop below the ground.
  Pose scratching = Arm(kRight, 0, 104) + Flap(kRight, 62), stamp = Foot(kRight, {0, 0.05f, 0.02f});
  Pose clap = Pose().Turn("LeftArm", {0, -16, 0}).Turn("RightArm", {0, 16, 0});
  Pose belly = Hands({0.11f, 0.6f, 0.15f}), clasped = Hands({0.08f, 0.8f, 0.2f}), crossed = Hands({0, 0.7f, 0.16f});
  Pose atChin = Hand(kRight, {0.06f, 0.86f, 0.22f}) + Hand(kLeft, {0, 0.66f, 0.16f});
  // Both hands have the same angle here, while tease01 sways them by 14 and -14, so that one is at
  // 74 when the other is at 46.
  Pose ears = Arms(0, 85) + Flap(kLeft, 60) + Flap(kRight, 60);
  return {
      {"smile01", 1.2f, HandsBehind() + Look(-4, 0, 12), 1, Bend(0, 8, 3)},
      {"angry01", 1.4f, Arms(-18, 24, 35) + Bend(14) + Look(-6) + Crouch(0.02f) + stamp, 4, stamp + Arms(0, 6, 18)},
      {"sad01", 1.8f, Hands({0.11f, 0.9f, 0.23f}) + Bend(12) + Look(14), 4, Bend(2) + Look(2, 5)},
      {"confusion01", 1.8f, scratching + Look(4, 0, 10), 2, Bend(0, 0, 6) + Look(0, 16) + Flap(kRight, 10)},
      {"question01", 1.2f, Arms(8, 24, 70) + Flap(kLeft, 40) + Flap(kRight, 40) + Look(0, 0, 20), 1, Look(0, 0, 3)},
      {"boring01", 1.8f, Hand(kRight, {0.05f, 0.92f, 0.25f}) + Arm(kLeft, -15, 100) + Bend(-9) + Look(-14), 1,
       Bend(3, 0, 4)},
      {"pain01", 1.5f, belly + Crouch(0.1f) + Bend(32) + Look(-6), 3, Bend(0, 7, 3)},
      {"loneliness01", 2.2f, HandsBehind() + Bend(9) + Look(22) + Foot(kRight, {0, 0.03f, 0.04f}, 12), 2,
       Foot(kRight, {0, 0, 0.07f})},
      {"yes01", 1, HandsOnHips() + Look(8), 2, Look(14) + Bend(3)},
      {"no01", 1.1f, Hand(kRight, {0.25f, 0.86f, 0.2f}) + Bend(-4), 3, Look(0, 26) + Flap(kRight, 18)},
      {"laughter01", 1.6f, belly + Bend(-12) + Look(-16) + Crouch(0.02f), 5, Bend(4) + Crouch(0.012f)},
      {"kiss01", 1.2f, Arms(-35, 18) + Tiptoe() + Bend(22) + Look(-26), 1, Look(0, 0, 5)},
      {"pretty01", 1.6f, HandsAtCheeks() + Crouch(0.02f), 2, Bend(0, 0, 7) + Look(0, 0, 12)},
      {"greeting01", 1.3f, Waving(), 3, Flap(kRight, 24)},
      {"bow01", 0.7f, HandsFolded() + Crouch(0.015f) + Bend(42) + Look(8), 1, Bend(1)},
      {"shy01", 1.8f, HandsFolded() + Bend(6) + Look(18, -16, 8) + Foot(kLeft, {0, 0.06f, -0.08f}, 35), 2, Bend(0, 15)},
      {"think01", 2, atChin + Look(-10, 14, 10), 1, Look(0, 8)},
      {"tease01", 1.5f, ears + Crouch(0.03f) + Bend(16) + Look(-16), 3,
       Bend(0, 0, 9) + Flap(kLeft, 14) + Flap(kRight, -14)},
      {"scare01", 1.4f, Hands({0.09f, 0.84f, 0.2f}) + Crouch(0.11f) + Bend(10) + Look(8, 18), 7,
       Hips({0.012f, 0, 0}) + Look(0, 3)},
      {"applaud01", 1.5f, Hands({0.14f, 0.79f, 0.23f}) + Look(-4, 0, 5), 5, clap},
      {"apology01", 1.6f, clasped + Crouch(0.02f) + Bend(20) + Look(10), 2, Bend(12)},
      {"love01", 1.8f, Hands({0.09f, 0.77f, 0.17f}) + Foot(kLeft, {0, 0.15f, -0.15f}, 70) + Look(-8, 0, -10), 2,
       Bend(0, 14, 5)},
      {"limpid01", 1.6f, clasped + Tiptoe() + Bend(5) + Look(-20), 2, Look(0, 0, 6)},
      {"serious01", 1.8f, crossed + Bend(-4) + Look(12), 1, Look(4)},
      {"go01", 1.4f, Arm(kRight, 80, 40, 50) + Arm(kLeft, -20, 12) + Bend(6, -14) + Look(-6, 12), 3,
       Arm(kRight, 8, 0, 40)},
      {"bless01", 1.8f, Arms(45, 50, 50) + Bend(-6) + Look(-16), 1, Arms(10, 10)},
  };
}

// Each hop starts from the crouch `ready` and ends in `up`. The second one is followed by `up`
// with a slight crouch, which softens the landing before the arms come down.
Clip Joy() {
  Pose ready = Crouch(0.1f) + Bend(10) + Arms(20, 20, 80), up = Cheer() + Look(-12);
  return Motion()
      .To(0.25f, ready)
      .Hop(0.65f, up, 0.26f)
      .To(0.85f, ready)
      .Hop(1.25f, up, 0.26f)
      .To(1.4f, up + Crouch(0.06f))
      .Rest(1.9f)
      .Once("joy01");
}

Pose OnTheSeatOfThePants() { return Hips({0, -0.38f, -0.2f}) + Feet({0.05f, 0.02f, 0.14f}, -50) + Arms(-25, 20); }

// Rolls on the ground with laughter.
Clip Roll() {
  Pose onBack =
      Hips({0, -0.35f, -0.2f}, {-76, 0, 0}) + Feet({0.02f, 0.28f, 0}, -70) + Look(20) + Hands({0.1f, 0.62f, 0.16f});
  // The feet get opposite heights, so one goes up while the other goes down, and they change over
  // with each half of the swing.
  Pose kick = Foot(kLeft, {0.08f, 0.06f, 0}) + Foot(kRight, {0.08f, -0.06f, 0}) + Bend(0, 28);
  // Sway ends where it began, in `onBack`. The person then gets up by way of sitting and
  // crouching, since a direct blend from lying to standing would swing the body up stiffly.
  return Motion()
      .To(0.45f, OnTheSeatOfThePants())
      .To(0.8f, onBack)
      .Sway(2.4f, 3, kick)
      .To(2.75f, OnTheSeatOfThePants())
      .To(3.05f, Crouch(0.18f) + Bend(30) + Arms(40))
      .Rest(3.4f)
      .Once("rolling01");
}

Clip HandKiss() {
  return Motion()
      .To(0.4f, Hand(kRight, {0.04f, 0.92f, 0.25f}) + Look(6, 0, 6))
      .Hold(0.8f)
      .To(1.1f, Arm(kRight, 95, 30) + Arm(kLeft, -20, 15) + Tiptoe() + Bend(10) + Look(-14, 0, -6))
      .Hold(1.5f)
      .Rest(2)
      .Once("handkiss01");
}

// The sway has nothing but a turn of the head, so the body stays slumped while the head is shaken
// twice, in 0.6 seconds each.
Clip Despair() {
  Pose slumped = Crouch(0.23f) + Feet({0.02f, 0, 0}) + Bend(38) + Look(14) + Arms(42, 4);
  return Motion()
      .To(0.4f, HandsAtCheeks() + Bend(-8) + Look(-18))
      .Hold(0.6f)
      .To(1.1f, slumped)
      .Sway(2.3f, 2, Look(0, 12))
      .Rest(2.9f)
      .Once("frustration01");
}

// The short crouch gives the jump a start. The hop from 0.1 to 0.42 seconds is at its highest
// halfway, at 0.26 seconds.
Clip Surprise() {
  Pose startled = Arms(20, 70, 45) + Bend(-14) + Look(-4);
  return Motion()
      .To(0.1f, Crouch(0.05f))
      .Hop(0.42f, startled, 0.2f)
      .To(0.55f, startled + Crouch(0.06f))
      .Hold(1.1f)
      .Rest(1.6f)
      .Once("surprise01");
}

// The person has run into something and falls to the ground.
Clip Clash() {
  // The hop blends into the sitting pose while it lifts the body by up to 0.2, so the person is
  // thrown up a little before landing.
  return Motion()
      .To(0.12f, Bend(-16) + Look(-14) + Arms(50, 40))
      .Hop(0.5f, OnTheSeatOfThePants(), 0.2f)
      .Sway(1.7f, 2, Bend(0, 0, 6) + Look(0, 0, 12))
      .To(2.05f, Crouch(0.18f) + Bend(30) + Arms(40))
      .Rest(2.4f)
      .Once("clash01");
}

}  // namespace

Clips Emotions() {
  // The seconds for going into a gesture's pose and for coming back from it. For bow01, which
  // lasts 0.7 seconds, the pose is reached at 0.35, swayed until 1.05 and left by 1.55.
  constexpr float kIn = 0.35f, kOut = 0.5f;
  Clips clips = {Joy(), Roll(), HandKiss(), Despair(), Surprise(), Clash()};
  for (const Gesture& gesture : Gestures()) {
    float until = kIn + gesture.seconds;
    clips.push_back(
        Motion().To(kIn, gesture.pose).Sway(until, gesture.times, gesture.sway).Rest(until + kOut).Once(gesture.name));
  }
  return clips;
}

}  // namespace standins::motions
