#include "tools/asset-packer/stand-ins/motions/Motion.h"
#include "tools/asset-packer/stand-ins/motions/Repertoire.h"

namespace standins::motions {
namespace {

Pose Braced() { return Crouch(0.035f) + Foot(kLeft, {-0.03f, 0, 0.07f}) + Foot(kRight, {0.03f, 0, -0.07f}); }
// The tool is swung back over the right shoulder, clear of the head.
Pose SwungBack() { return Braced() + Bend(-8, 38, 4) + Look(6, -32, 8) + HeavyTool({0.13f, 0.84f, 0.24f}, 75); }
Pose Struck() { return Braced() + Crouch(0.05f) + Bend(30, -6) + Look(-14) + HeavyTool({0.04f, 0.66f, 0.25f}, 12); }

// The person takes aim and hits after 1.8 seconds, when the blow is heard.
Clip Chop() {
  Pose aiming = Braced() + Bend(8) + HeavyTool({0.04f, 0.68f, 0.24f}, 25);
  return Motion()
      .To(0.35f, aiming)
      .Repeat(0.95f, 1, aiming * 0.6f + SwungBack() * 0.4f)
      .To(1.5f, SwungBack() + Bend(-4, 14))
      .Hold(1.65f)
      .To(1.8f, aiming + Crouch(0.04f) + Bend(14, -14))
      .Sway(2.1f, 2, Look(0, 0, 3))
      .Rest(2.6f)
      .Once("ax_strike01");
}

Clip ShakeTree() {
  Pose poking = Braced() + Bend(-4, 14) + Look(-20, -12) + HeavyTool({0.08f, 0.78f, 0.25f}, 52);
  return Motion().To(0.35f, poking).Sway(1.55f, 4, Bend(6, 9) + Look(-4, -7)).Rest(2).Once("treeshake01");
}

// Two strokes, timed for the two sounds of digging, of which the second comes a second after the first.
Clip Dig() {
  Pose squat = Crouch(0.2f) + Feet({0.03f, 0, 0}) + Bend(34) + Look(-8) + Hand(kLeft, {0.14f, 0.6f, 0.2f});
  Pose in = squat + Bend(10) + Tool({0.14f, 0.72f, 0.29f}, 28), drawn = squat + Tool({0.22f, 0.62f, 0.12f}, 14);
  Pose lifted = squat + Tool({0.26f, 0.84f, 0.22f}, 85);
  return Motion()
      .To(0.28f, in)
      .To(0.58f, drawn)
      .To(0.88f, lifted)
      .To(1.05f, in)
      .To(1.4f, drawn)
      .Rest(2)
      .Once("clamhoe");
}

Pose CanReady() { return Tool({0.22f, 0.7f, 0.24f}, 12) + Arm(kLeft, -8, 14); }
Pose CanTipped() { return Bend(8) + Look(8) + Tool({0.22f, 0.72f, 0.27f}, -18) + Arm(kLeft, -14, 22); }

// The jet of the can runs for 2.6 seconds.
Clip Water() {
  return Motion()
      .To(0.3f, CanReady())
      .To(0.55f, CanTipped())
      .Sway(2.75f, 2, Bend(0, 16))
      .To(3, CanReady())
      .Rest(3.3f)
      .Once("pot_spray01")
      .Event(0.4f, "OnSpray");
}

// The slingshot's stone flies after a second.
Clip Shoot() {
  Pose aiming =
      Braced() + Bend(0, -35) + Look(0, 32) + Pose().Turn("RightArm", {0, 35, 0}) + Tool({0.17f, 0.82f, 0.31f}, 80);
  return Motion()
      .To(0.35f, aiming + Hand(kLeft, {-0.1f, 0.82f, 0.24f}))
      .To(0.9f, aiming + Bend(-6) + Hand(kLeft, {0.06f, 0.82f, 0.15f}))
      .Hold(0.98f)
      .To(1.1f, aiming + Bend(5) + Arm(kLeft, 20, 55, 70))
      .Hold(1.3f)
      .Rest(1.7f)
      .Once("slingshot_fire");
}

Clip Shoo() {
  Pose near = Bend(10) + Arms(35, 5, 70);
  return Motion().To(0.25f, near).Repeat(0.95f, 2, Bend(18) + Look(-12) + Arms(90, 12)).Rest(1.3f).Once("repel");
}

}  // namespace

Clips Work() {
  // The game does not wait for the end of the mining clips, but counts on their lengths. A blow is heard when the loop
  // begins, and the last round of the loop ends early, while the pick rises.
  Pose rising = Struck() * 0.6f + SwungBack() * 0.4f;
  return {
      Chop(),
      ShakeTree(),
      Dig(),
      Water(),
      Shoot(),
      Shoo(),
      Motion().To(0.35f, CanReady()).To(0.6f, CanTipped()).Once("spray_ready01").Event(0.35f, "OnReady"),
      Motion(CanTipped()).Sway(1.6f, 2, Bend(0, 14)).Once("spray_spray01").Event(0, "OnSpray", "1"),
      Motion(CanTipped()).To(0.25f, CanReady()).Rest(0.6f).Once("spray_return01").Event(0, "OnReturn"),
      Motion().To(0.267f, SwungBack()).Once("pickax_mining01_start"),
      Motion(SwungBack()).To(0.11f, Struck()).Hold(0.24f).To(0.567f, SwungBack()).Loop("pickax_mining01_idle"),
      Motion(rising).Rest(0.333f).Once("pickax_mining01_end"),
  };
}

Clips Fishing() {
  auto rod = [](float raised) { return Braced() + HeavyTool({0.06f, 0.66f + raised * 0.001f, 0.22f}, raised); };
  Pose holding = rod(30) + Look(4), pulling = rod(42) + Crouch(0.04f) + Bend(-14) + Look(14);
  Pose dragged = rod(22) + Crouch(0.02f) + Bend(16) + Look(-10), landing = SwungBack() + Bend(-8) + Look(-14);
  Pose showing = Tool({0.38f, 0.64f, 0.14f}, 58) + HoldingOut() + Bend(-3, 0, -5) + Look(-4, -14, -8);
  auto reel = [&](float part) {
    float turn = 6 * engine::kPi * part;
    return pulling + Arm(kLeft, 12 * std::sin(turn), 0, 18 * (1 - std::cos(turn))) + Bend(4 * std::sin(turn / 3));
  };
  Motion strike = Motion(pulling).To(0.25f, dragged).To(0.5f, landing).Hold(0.8f).To(1.2f, rod(55));
  return {
      Motion().To(0.5f, SwungBack()).Hold(0.65f).To(0.85f, dragged).To(1.4f, holding).Once("fish_casting01"),
      Motion(holding).Repeat(3, 1, holding + Bend(3) + Look(0, 0, 4)).Loop("fish_hold01"),
      Motion(holding).To(0.2f, dragged).To(0.5f, pulling).Sway(1.4f, 2, Bend(0, 16, 5)).Once("fish_fight01"),
      Motion(pulling).Follow(1.2f, 24, reel).Loop("fish_looping01"),
      Motion(dragged).Sway(1.2f, 1, Bend(0, 12, 3)).Loop("fish_release01"),
      strike.Once("fish_strike01"),
      strike.Once("fish_releasestrike01"),
      // The catch is shown for as long as the player looks at the result.
      Motion(showing).Repeat(1.2f, 1, showing + Crouch(0.02f) + Arm(kLeft, 8)).Loop("fish_nice01"),
      Motion(showing)
          .To(0.5f, Bend(4, -22) + Look(14, -18) + Arm(kLeft, -38, 12, 35) + Arm(kRight, 10, 10, 50))
          .Rest(1)
          .Once("fish_storage01"),
  };
}

}  // namespace standins::motions
