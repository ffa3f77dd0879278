/*
 * Models hairstyles, each a cap around the head with locks, curls, ribbons or a bun added. A Cut
 * describes the lower edge, HemOf turns it into a height for each lock, and Cap spreads a net from
 * there up to the crown through OnHair. OnHair also places curls and clips, so they follow the
 * same surface. Hair goes into Tinted, ribbons into Dyed, and what stands out on top into Crest.
 * MakeHair chooses the style and binds it all to the head.
 */
#include "tools/asset-packer/stand-ins/craft/Words.h"
#include "tools/asset-packer/stand-ins/people/Curves.h"
#include "tools/asset-packer/stand-ins/people/Wear.h"

#include <algorithm>
#include <cmath>

namespace standins::people {
namespace {

constexpr float kCrown = 1.515f, kWidest = 1.2f, kRadius = 0.335f;
// kLocks has to stay even: longer and shorter locks then alternate all the way round, and both
// sides of the head match.
constexpr int kLocks = 30, kShade = 0xE6E2E0;

// The height down to which the hair reaches on each part of the head.
struct Cut {
  // These are heights, so a larger value means shorter hair.
  float fringe, temple, side, back;
  float jag;      // how much longer every other lock is
  float sweep;    // how much higher the fringe is on the right
  float parting;  // how much higher the fringe is in the middle
};

float HemOf(const Cut& cut, int lock) {
  // Counts locks of 12 degrees from the front on either side, so lock 27 is 3 from the front.
  int fromFront = std::min(lock, kLocks - lock);
  float jag = lock % 2 ? cut.jag : 0, across = static_cast<float>(fromFront) / 4;
  // The sweep raises the edge on one side and lowers it on the other. In Short, lock 4 ends at
  // 1.325 + 0.025 = 1.35, while lock 27 ends at 1.325 - 0.055 - 0.019, about 1.251.
  if (fromFront <= 4)
    return cut.fringe - jag + cut.sweep * (lock == fromFront ? across : -across) + cut.parting * (1 - across);
  if (fromFront <= 6) return cut.temple + (fromFront == 5 ? 0.05f : 0);
  if (fromFront <= 8) return cut.side;
  // Over three locks the edge moves from the side's height to the back's: lock 9 is a third of the
  // way, and from 11 on it stays there.
  return std::lerp(cut.side, cut.back, std::min(static_cast<float>(fromFront - 8) / 3, 1.0f)) - jag * 0.7f;
}

// Returns a point on the hair, which is round above and drawn in a little towards the neck.
Vector3 OnHair(float yaw, float height, float factor = 1) {
  // 0 at the widest height and 1 at the crown, where the radius becomes 0. The limit of 1 keeps
  // the power below from getting a negative base. Under the widest height the value is negative
  // and its square narrows the hair: at 0.96 the radius is about 0.92 of the full one.
  float up = std::min((height - kWidest) / (kCrown - kWidest), 1.0f);
  float radius = kRadius * factor * (up > 0 ? std::pow(1 - std::pow(up, 2.2f), 1 / 2.2f) : 1 - 0.13f * up * up);
  return {Towards(yaw).x * radius, height, Towards(yaw).z * radius * 0.94f - 0.008f};
}

Clay Cap(const Cut& cut) {
  // Parts of the way from the crown down to the hem, starting at the hem because the rows of a net
  // must go upwards.
  constexpr float kWayDown[] = {1, 0.78f, 0.54f, 0.3f, 0.1f, 0};
  std::vector<std::vector<Vector3>> net(std::size(kWayDown) + 1);
  for (int column = 0; column <= kLocks; column++) {
    // The last column repeats lock 0 exactly, which closes the net.
    int lock = column % kLocks;
    float yaw = 360 * static_cast<float>(lock) / kLocks, hem = HemOf(cut, lock);
    // The ends of the hair turn in to the head, so that the hair looks thick.
    net[0].push_back(OnHair(yaw, std::max(hem, 0.98f), 0.7f));
    for (std::size_t row = 0; row < std::size(kWayDown); row++) {
      // Every other lock stands out a little, which gives the cap its ridges.
      net[row + 1].push_back(OnHair(yaw, std::lerp(kCrown, hem, kWayDown[row]), lock % 2 ? 1.012f : 0.99f));
    }
  }
  Clay clay;
  for (const Patch& patch : PatchesOf(net)) {
    // Row 0 is the underside, where the ends turn in, and is darker.
    int shade = patch.row == 0 ? Mix(kShade, kInk, 0.2f) : patch.column % 2 ? kUntinted : Mix(kUntinted, kShade, 0.5f);
    AddPatch(clay, patch, shade);
  }
  return clay;
}

// A lock that hangs down from 0 and ends in a point.
Clay Tail(float length, float radius) {
  // The top stays open, so it has to be stuck into other hair.
  return Turn({{-length, 0, kShade}, {-length * 0.65f, radius * 0.8f}, {-length * 0.3f, radius}, {0, radius * 0.4f}},
              {.sides = 7});
}

Wear Short() {
  Wear wear{.Tinted = Cap({1.325f, 1.13f, 1.18f, 1.03f, 0.055f, 0.025f, 0})};
  // Turned by more than 90 degrees, the hanging lock points upwards as a tuft.
  wear.Crest.AddTurned(Tail(0.17f, 0.04f), {0, 1.485f, -0.05f}, {-128, 70, 0});
  wear.Crest.AddTurned(Tail(0.14f, 0.035f), {0, 1.485f, -0.05f}, {-135, -80, 0});
  return wear;
}

Wear Curls() {
  Wear wear{.Tinted = Cap({1.33f, 1.15f, 1.18f, 1.04f, 0, 0, 0})};
  auto curl = [](float yaw, float height, float size) {
    // A ball of size 1 around 0, so that `size` is its final height. The factor 0.93 below sinks
    // it partly into the cap.
    Clay ball = Turn({{-0.5f, 0, kShade}, {-0.3f, 0.42f}, {0.1f, 0.5f}, {0.38f, 0.32f}, {0.5f, 0}}, {.sides = 6});
    return Clay().Add(ball, OnHair(yaw, height, 0.93f), size, yaw);
  };
  for (float yaw : {-45.0f, -15.0f, 15.0f, 45.0f}) wear.Tinted.Add(curl(yaw, 1.345f, 0.15f));
  for (float yaw = 75; yaw < 300; yaw += 35) wear.Tinted.Add(curl(yaw, 1.25f, 0.17f));
  for (float yaw = 126; yaw < 250; yaw += 36) wear.Tinted.Add(curl(yaw, 1.1f, 0.17f));
  // Seven curls from 0 to 309. The step is slightly more than a seventh of the circle, so no
  // eighth one lands on the first.
  for (float yaw = 0; yaw < 360; yaw += 51.5f) wear.Crest.Add(curl(yaw, 1.43f, 0.19f));
  wear.Crest.Add(curl(0, 1.514f, 0.17f));
  return wear;
}

Wear Long() {
  Wear wear{.Tinted = Cap({1.25f, 1.03f, 1.17f, 1.02f, 0.015f, 0, 0.13f})};
  wear.Tinted.AddTurned(Tail(0.36f, 0.08f), {0, 1.12f, -0.33f}, {4, 0, 0});
  wear.Dyed.Add(Blob({0.11f, 0.07f, 0.11f}, {0, 1.11f, -0.335f}, kBlue));
  return wear;
}

Wear Braids() {
  Wear wear{.Tinted = Cap({1.3f, 1.08f, 1.08f, 1, 0.03f, -0.035f, 0.02f})};
  for (float side : {-1.0f, 1.0f}) {
    // The balls of a braid lie 0.078 apart but are 0.135 to 0.107 high, so they overlap. The
    // ribbon at 2.7 covers the place where the loose end begins.
    auto along = [&](float step) { return Vector3(side * (0.275f + step * 0.014f), 1.04f - step * 0.078f, -0.11f); };
    for (float step : {0.0f, 1.0f, 2.0f}) {
      float size = 0.135f - step * 0.014f;
      wear.Tinted.Add(Turn({{-0.5f, 0, kShade}, {-0.25f, 0.46f}, {0.2f, 0.48f}, {0.5f, 0}}, {.sides = 7}), along(step),
                      size);
    }
    wear.Dyed.Add(Blob({0.085f, 0.05f, 0.085f}, along(2.7f), kRed, 1));
    wear.Tinted.Add(Tail(0.12f, 0.045f), along(2.8f));
  }
  return wear;
}

Wear Bob() {
  Wear wear{.Tinted = Cap({1.29f, 0.97f, 0.96f, 0.96f, 0.012f, 0, 0})};
  // The clip is turned by the same yaw of 46 at which it sits, to lie flat on the hair.
  wear.Dyed.AddTurned(Blob({0.11f, 0.04f, 0.035f}, {}, kYellow, 1), OnHair(46, 1.33f, 1.02f), {-20, 46, -25});
  return wear;
}

Wear Bun() {
  Wear wear{.Tinted = Cap({1.24f, 1.1f, 1.17f, 1.04f, 0, 0, 0.12f})};
  // Tilted backwards, with its lower edge sunk into the cap.
  wear.Crest.AddTurned(
      Turn({{0, 0.07f, kShade}, {0.06f, 0.125f}, {0.14f, 0.125f}, {0.2f, 0.075f}, {0.22f, 0}}, {.sides = 10}),
      {0, 1.45f, -0.11f}, {-25, 0, 0});
  return wear;
}

}  // namespace

Wear MakeHair(std::string_view name) {
  constexpr struct {
    std::string_view word;
    Wear (*make)();
  } kStyles[] = {{"Curls", Curls}, {"Long", Long}, {"Braid", Braids}, {"Bob", Bob},
                 {"Bun", Bun},     {"HairF", Bob}, {"", Short}};
  // The styles bind nothing themselves, as all their parts follow this one bone. Each entry needs
  // a function, since it is called without a check.
  return EntryFor(name, kStyles).make().Follow("Head");
}

}  // namespace standins::people
