/*
 * Builds the clips for dealing with things and people, for dances and for cut scenes. Small
 * functions return poses that several clips share, such as holding something out or reaching for
 * the pocket, and each clip chains them with times counted from its start. Movements to one side
 * and back use Repeat, which takes a whole second pose, and movements to both sides use Sway,
 * which takes a difference. Clips that loop have to end in the pose in which they start, or they
 * would jump.
 */
#include "tools/asset-packer/stand-ins/motions/Motion.h"
#include "tools/asset-packer/stand-ins/motions/Repertoire.h"

namespace standins::motions {
namespace {

Pose Offering() { return Bend(12) + Look(-6) + Hands({0.11f, 0.76f, 0.3f}); }
Pose Keeping() { return Look(12) + Hands({0.09f, 0.68f, 0.19f}); }
Pose AtPocket() { return Bend(4, 22) + Look(14, 18) + Arm(kRight, -38, 12, 35); }

Clip Talk() {
  // `one` and `both` are also part of the poses given to Repeat, because Repeat blends towards a
  // whole pose and would otherwise drop the gesture.
  Pose one = Arm(kRight, 25, 14, 62) + Look(-3, 0, -4), both = Arms(18, 22, 58) + Bend(-2) + Look(0, 0, 5);
  return Motion()
      .To(0.4f, one)
      .Repeat(1.4f, 2, one + Arm(kRight, 6, 8, -22) + Look(9))
      .To(1.9f, both)
      .Repeat(2.5f, 1, both + Arms(0, 10, -15) + Look(8))
      .Rest(3.1f)
      .Hold(3.4f)
      .Loop("talk01");
}

// The person who gets the thing reaches for it after half a second.
Clip Give() { return Motion().To(0.25f, Keeping()).To(0.55f, Offering()).Hold(1.1f).Rest(1.6f).Once("sell01"); }

// These times have to fit those of Give. If this clip starts half a second after Give, the hands
// are out from 0.85 to 1.05 seconds, while Give holds the thing out from 0.55 to 1.1.
Clip Take() {
  return Motion().To(0.35f, Offering()).Hold(0.55f).To(0.9f, Keeping() + Bend(10)).Rest(1.4f).Once("buy01");
}

Clip PickUp() {
  Pose down = Crouch(0.2f) + Bend(52) + Look(-18) + Arm(kRight, 62, -8) + Arm(kLeft, -10, 14, 30);
  return Motion().To(0.4f, down).Hold(0.5f).To(0.9f, Keeping()).Rest(1.25f).Once("pick01");
}

Clip Stow() { return Motion().To(0.25f, Keeping()).To(0.6f, AtPocket()).Rest(1).Once("storage01"); }
Clip PutAway() { return Motion().To(0.3f, AtPocket()).Rest(0.7f).Once("chang01"); }

Clip TakeOut() {
  return Motion()
      .To(0.2f, AtPocket())
      .To(0.5f, Tool({0.3f, 0.78f, 0.22f}, 70) + Look(-6, 12))
      .Rest(0.9f)
      .Once("equip01");
}

Clip ReadMessage() {
  // The clip starts in this pose and its sway leads back to it, so the loop closes without a jump.
  Pose reading = Tool({0.1f, 0.72f, 0.25f}, 55) + Hand(kLeft, {0.06f, 0.68f, 0.22f}) + Look(14);
  return Motion(reading).Sway(2.4f, 1, Look(2, 6) + Arm(kLeft, 0, 0, 8)).Loop("read_message01");
}

Clip OpenDoor() {
  Pose atHandle = Bend(8, -14) + Hand(kRight, {0.16f, 0.74f, 0.3f});
  // The left foot is lifted on its way forward and comes down here, 0.18 ahead. On the way back
  // the pose is scaled by 0.4, which leaves the foot 0.072 ahead, and a lift of 0.05 is added so
  // that it does not slide.
  Pose pushing = Hips({0, -0.03f, 0.1f}) + Foot(kLeft, {0, 0, 0.18f}) + Bend(16, -22) + Look(-10, 18) + Arm(kRight, 95);
  return Motion()
      .To(0.3f, atHandle)
      .To(0.55f, atHandle + Foot(kLeft, {0, 0.06f, 0.08f}))
      .To(0.85f, pushing)
      .Hold(1.05f)
      .To(1.25f, pushing * 0.4f + Foot(kLeft, {0, 0.05f, 0}))
      .Rest(1.45f)
      .Once("dooropen01");
}

Clip Worship() {
  Pose praying = Hands({0.08f, 0.78f, 0.2f}) + Look(14);
  // Two bows share 2.6 seconds, so they are deepest at 1.15 and 2.45 seconds. Sway would not do
  // here, as it would also bend the person backwards.
  return Motion().To(0.5f, praying).Repeat(3.1f, 2, praying + Crouch(0.05f) + Bend(30)).Rest(3.6f).Once("worship");
}

Clip Refuse() {
  Pose shrug = Arms(10, 22, 70) + Flap(kLeft, 35) + Flap(kRight, 35) + Bend(-3) + Look(6);
  return Motion().To(0.3f, shrug).Sway(1.2f, 2, Look(0, 24)).Rest(1.6f).Once("notallowed01");
}

Clip LookAround() {
  return Motion()
      .To(0.6f, Bend(0, -18) + Look(-6, -42))
      .Hold(1.2f)
      .To(2, Bend(0, 18) + Look(-6, 42))
      .Hold(2.6f)
      .Rest(3.2f)
      .Once("lookaround01");
}

Clip Peer() {
  Pose peering = HandsBehind() + Crouch(0.015f) + Bend(18) + Look(-24);
  return Motion().To(0.6f, peering).Sway(2.8f, 1, Bend(0, 14) + Look(0, 22, 6)).Rest(3.4f).Once("lookaround02");
}

// Both versions share the crouch, the jump and the landing, and differ in the name and in the pose
// held at the end.
Clip LevelUp(const char* name, const Pose& triumph) {
  return Motion()
      .To(0.3f, Crouch(0.12f) + Bend(18) + Arms(-30, 5, 40))
      .Hop(0.8f, Cheer() + Look(-14), 0.4f)
      .To(0.95f, Cheer() + Crouch(0.08f))
      .To(1.25f, triumph)
      .Hold(1.8f)
      .Rest(2.2f)
      .Once(name);
}

// The person looks down at the new clothes, on one side and on the other.
Clip Change() {
  return Motion()
      .To(0.35f, Arms(0, 32) + Bend(4, 24) + Look(20, 22))
      .To(0.9f, Arms(0, 32) + Bend(4, -24) + Look(20, -22))
      .Rest(1.4f)
      .Once("change01");
}

Clip Wave() { return Motion().To(0.35f, Waving()).Sway(1.55f, 3, Flap(kRight, 24)).Rest(2).Once("welcome01"); }

Clip Present() {
  Pose open = Arms(25, 55) + Tiptoe() + Look(-6, 0, 10);
  return Motion()
      .To(0.4f, Keeping() + Crouch(0.05f))
      .To(0.8f, open)
      .Sway(1.8f, 1, Bend(0, 12))
      .Rest(2.3f)
      .Once("welcome02");
}

// Shifts the hips to `side` and lifts the other foot. `side` also serves as a sign that mirrors
// the offsets and angles, so `-side` has to mean the opposite side.
Pose DanceStep(float side, const Pose& arms) {
  return Hips({side * 0.05f, -0.02f, 0}) + Foot(-side, {-side * 0.05f, 0.09f, 0.06f}, 20) +
         Bend(0, side * 14, side * 9) + Look(0, 0, side * 8) + arms;
}

}  // namespace

Clips Manners() {
  Pose fist = Arm(kRight, -20, 112) + Arm(kLeft, -15, 15, 90) + Bend(-4, 0, 8) + Look(-8, 0, 8);
  Pose skip = HandsAtCheeks() + Foot(kLeft, {0, 0.16f, -0.16f}, 70) + Bend(6, 0, -6) + Look(-6, 0, -10);
  return {Talk(),
          Give(),
          Take(),
          PickUp(),
          Stow(),
          PutAway(),
          TakeOut(),
          ReadMessage(),
          OpenDoor(),
          Worship(),
          Refuse(),
          LookAround(),
          Peer(),
          LevelUp("m_levelup01", fist),
          LevelUp("w_levelup01", skip)};
}

Clips Welcomes() { return {Change(), Wave(), Present()}; }

Clips Dances() {
  constexpr float kBeat = 0.5f;
  Motion dance;
  float time = 0;
  // Each beat has a crouch at its middle and a step at its end: the first at 0.25 and 0.5 seconds.
  // The sides alternate, and from the fifth beat on the arms are held differently. `time` is 4
  // after the loop, and the finale counts from there.
  for (int beat = 0; beat < 8; beat++, time += kBeat) {
    float side = beat % 2 ? kLeft : kRight;
    Pose arms = beat < 4 ? Arm(side, 60, 10, 70) + Arm(-side, -30, 20, 60) : Arm(side, -15, 115) + Arm(-side, 0, 45);
    dance.To(time + kBeat / 2, Crouch(0.08f) + Arms(10, beat < 4 ? 15 : 65, 50))
        .To(time + kBeat, DanceStep(side, arms));
  }
  // The dancer turns half around and back. After a whole turn the body would unwind when the next clip fades in.
  dance.To(time + 0.25f, Crouch(0.1f) + Arms(0, 30))
      .Hop(time + 0.7f, Away({}, 170) + Crouch(0.06f) + Arms(0, 70), 0.22f)
      .Sway(time + 1.5f, 2, Hips({0.05f, 0, 0}) + Bend(0, 0, 8))
      .Hop(time + 1.95f, Crouch(0.06f) + Cheer(), 0.22f)
      .To(time + 2.2f, Cheer() + Look(-8, 0, 10));
  // The pose of the second hop has no turn in it, so blending to it has already brought the dancer
  // back to the front.
  return {dance.Rest(time + 2.8f).Once("dance01")};
}

// Cut scenes repeat the clips that have "idle" or "passout" in their names.
Clips Acting() {
  Pose fallen = Hips({0, -0.35f, 0}, {-82, 0, 0}) + Feet({0.08f, 0.02f, 0.36f}, -65) + Arms(-6, 60) + Look(20, 20);
  Pose waiting = HandsBehind() + Look(-4);
  return {Motion(fallen).Repeat(3, 1, fallen + Look(0, -14) + Arms(0, 4)).Loop("passout01"),
          Motion(waiting).Repeat(2.4f, 1, waiting + Tiptoe()).Loop("wait_idle01")};
}

}  // namespace standins::motions
