#include "engine/math/Quaternion.h"
#include "tools/asset-packer/stand-ins/motions/Motion.h"
#include "tools/asset-packer/stand-ins/motions/Repertoire.h"

// A person who gets on a seat or a bed first stands at one of its approach points and faces it. The clip moves the body
// over, and only then is the character put on the socket. Getting off works the other way round. So these clips fit
// furniture of the measures below, whose socket is on the floor under the hips and looks to where the feet are.
namespace standins::motions {
namespace {

constexpr float kSeatHeight = 0.3f, kBedHeight = 0.42f;

// The person sits near the edge, so that the short legs dangle.
Pose Seated(float height) { return Hips({0, height - 0.39f, 0.12f}) + Feet({0, height - 0.19f, 0.35f}, 8); }
Pose Sitting() { return Seated(kSeatHeight) + Hands({0.14f, 0.57f, 0.16f}); }
Pose AtTable() { return Seated(kSeatHeight) + Bend(6) + Hands({0.1f, 0.72f, 0.25f}); }

Pose LegsOut(float height) { return Hips({0, height - 0.39f, 0}) + Feet({0.02f, height + 0.01f, 0.37f}, -65); }
Pose SittingUp() { return LegsOut(kBedHeight) + Arms(-15, 15); }
Pose OnSunbed() { return LegsOut(kSeatHeight) + Arms(-15, 15); }
Pose Reclining() { return LegsOut(kSeatHeight) + Hips({}, {-50, 0, 0}) + Look(18) + Hands({0.1f, 0.62f, 0.15f}); }
// The head is raised, because it is so large that it needs a pillow.
Pose Lying() {
  return LegsOut(kBedHeight) + Hips({0, 0.03f, -0.15f}, {-84, 0, 0}) + Feet({0, 0, -0.15f}) + Look(16) + Arms(-4, 8);
}

struct Posture {
  const char* name;
  Pose (*landed)(), (*resting)();
  float before, beside;  // from the socket to the approach points in front and at the sides; 0 if there is none
  float turn;            // how far a person who has got off is turned away from the furniture, in degrees
};
constexpr Posture kPostures[] = {
    {"sit", Sitting, Sitting, 1, 1, 180},
    {"bench", Sitting, AtTable, 1, 0, 90},
    {"sunbed", OnSunbed, Reclining, 1.5f, 1, 180},
    {"lie", SittingUp, Lying, 2, 1.5f, 0},
};

// Where the approach point lies for the person who rests: 0 is ahead, 90 to the right.
constexpr std::pair<const char*, float> kSides[] = {{"", 0}, {"_l", -90}, {"_r", 90}};

Pose Springing() { return Crouch(0.11f) + Bend(20) + Look(-12) + Arms(-35, 8); }

float Flight(float distance) { return 0.28f + 0.19f * distance; }
float Arc(float distance) { return 0.2f + 0.16f * distance; }

Clip GetOn(const Posture& posture, const std::string& name, float bearing, float distance) {
  Pose there = Away({0, 0, distance}, std::remainder(180 - bearing, 360.0f));
  float landing = 0.25f + Flight(distance);
  return Motion()
      .To(0.25f, Springing())
      .Hop(landing, there + posture.landed() + Bend(12), Arc(distance))
      .To(landing + (posture.landed == posture.resting ? 0.25f : 0.6f), there + posture.resting())
      .Once(name);
}

Clip GetOff(const Posture& posture, const std::string& name, float bearing, float distance) {
  Vector3 place = engine::Quaternion::FromAngles({0, bearing, 0}) * Vector3(0, 0, distance);
  Pose there = Away(place, std::remainder(bearing + 180 + posture.turn, 360.0f));
  float landing = 0.35f + Flight(distance);
  return Motion(posture.resting())
      .To(0.35f, posture.landed() + Bend(16))
      .Hop(landing, there + Crouch(0.04f) + Arms(20, 35), Arc(distance))
      .To(landing + 0.12f, there + Crouch(0.1f) + Bend(14) + Arms(15, 20))
      .To(landing + 0.35f, there)
      .Once(name);
}

Clip Dangle(const char* name, const Pose& seated, float kick) {
  Pose legs = Foot(kLeft, {0, 0, kick}, -kick * 200) + Foot(kRight, {0, 0, -kick}, kick * 200);
  return Motion(seated).Sway(3.2f, 2, legs + Look(0, 0, 3)).Loop(name);
}

Clip Doze(const char* name, const Pose& resting) {
  return Motion(resting).Repeat(4, 1, resting + Pose().Turn("Spine", {3, 0, 0}) + Look(-2, 8) + Arms(0, 3)).Loop(name);
}

Clip Row() {
  Pose bench = Hips({0, -0.2f, 0}) + Feet({0.02f, 0, 0.27f});
  return Motion(bench + Bend(24) + Look(-16) + Hands({0.2f, 0.76f, 0.3f}))
      .Repeat(1.8f, 1, bench + Bend(-16) + Look(10) + Hands({0.24f, 0.68f, 0.1f}))
      .Loop("row01");
}

}  // namespace

Clips Postures() {
  Clips clips = {Dangle("sit_idle01", Sitting(), 0.05f),
                 Dangle("bench_idle01", AtTable(), 0.03f),
                 Dangle("beauty_wait01", Sitting(), 0.015f),
                 Doze("sunbed_idle01", Reclining()),
                 Doze("lie_idle01", Lying()),
                 Row()};
  for (const Posture& posture : kPostures) {
    for (auto [side, bearing] : kSides) {
      float distance = bearing == 0 ? posture.before : posture.beside;
      if (distance == 0) continue;
      std::string name = std::string(posture.name) + side;
      clips.push_back(GetOn(posture, name + "_start01", bearing, distance));
      clips.push_back(GetOff(posture, name + "_end01", bearing, distance));
    }
  }
  return clips;
}

}  // namespace standins::motions
