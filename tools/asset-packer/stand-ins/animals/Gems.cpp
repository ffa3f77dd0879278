/*
 * Builds a rock with crystals inside that can be hit and broken open. Crystals and four shards
 * form one shape, whose skeleton has a bone for the gem and one for each shard. MakeGem() uses
 * that shape twice: as a plain unbroken object and as an inactive one with bones and clips.
 */
#include "tools/asset-packer/stand-ins/animals/Gems.h"

#include "tools/asset-packer/stand-ins/animals/Body.h"
#include "tools/asset-packer/stand-ins/craft/Words.h"

#include <fmt/format.h>

namespace standins::animals {
namespace {

struct GemKind {
  std::string_view word;
  int color, rock;
  int crystals;  // more of them for a gem that scores more
};
constexpr GemKind kGems[] = {{"Pebble", kGreen, kStone, 1},
                             {"Amber", kOrange, kRope, 3},
                             {"Moonstone", kWater, kGray, 4},
                             {"Starstone", kViolet, 0x5E5873, 6},
                             {"", kRed, kStone, 3}};

constexpr int kShards = 4;

Clay Crystals(const GemKind& gem) {
  Clay one, all;
  one.Cone(0.08f, 0.125f, 0.5f, {}, gem.color, 5).Marked(1);
  one.Cone(0.125f, 0, 0.17f, {0, 0.5f, 0}, gem.color, 5).Above(Mix(gem.color, kWhite, 0.7f)).Marked(1);
  // The whole group grows with the count: one crystal is scaled by 0.96, six by 1.26.
  all.Add(one, {0, 0.04f, 0}, 0.9f + 0.06f * static_cast<float>(gem.crystals));
  // The upright crystal is the first, and the others lean outwards around it. Six crystals put
  // five in the ring, 72 degrees apart. A single crystal skips the loop and with it the division
  // by 0.
  for (int i = 1; i < gem.crystals; i++) {
    float yaw = 50 + 360 * static_cast<float>(i) / static_cast<float>(gem.crystals - 1);
    all.AddTurned(one, {0, 0.16f, 0}, {33, yaw, 0}, 0.82f);
  }
  return all;
}

// Returns a quarter of the rock, the one that lies towards z.
Clay Shard(const GemKind& gem, int number) {
  float height = 0.42f + 0.07f * static_cast<float>(number % 2);
  return Clay()
      .Cone(0.22f, 0.27f, height * 0.4f, {0, 0, 0.15f}, Mix(gem.rock, kInk, 0.2f), 5)
      .Above(gem.rock)
      .Cone(0.27f, 0.13f, height * 0.5f, {0, height * 0.4f, 0.15f}, gem.rock, 5);
}

// Each shard moves with its own bone, so that the broken rock is a single shape.
Figure Broken(const GemKind& gem) {
  std::vector<Skeleton::Bone> bones = {{"Rock", "", {}}, {"Gem", "Rock", {}, true}};
  Clay clay = Crystals(gem).Follow("Gem");
  Pose open;
  for (int i = 0; i < kShards; i++) {
    float turn = static_cast<float>(i) / kShards;
    // `out` points the same way as the shard's yaw below: shard 1 has a quarter turn, so it lies
    // towards x.
    Vector3 out(Wave(turn), 0, Wave(turn, 1, -0.25f));
    bones.push_back({fmt::format("Shard{}", i), "Rock", out * 0.15f, true});
    clay.Add(Shard(gem, i), {}, 1, turn * 360).Follow(bones.back().Name);
    open.Shift(bones.back().Name, out * 0.04f - Vector3(0, 0.04f, 0))
        .Turn(bones.back().Name, Vector3(out.z, 0, -out.x) * 50);
  }
  Skeleton skeleton(bones);
  auto tipped = [](float degrees) { return Pose().Turn("Rock", {0, 0, degrees}); };
  auto lifted = [&](float height, float yaw) {
    // Each lifted pose starts from a copy of `open`, so the shards stay apart while the gem sinks
    // back.
    return Pose(open).Shift("Gem", {0, height, 0}).Turn("Gem", {0, yaw, 0});
  };
  Figure broken{.Name = "broken", .Shape = clay, .IsActive = false, .Bones = skeleton, .BonesBelow = "."};
  broken.Clips = {
      skeleton.Animate("hited", Clip::Wrap::Once, {{0, {}}, {0.06f, tipped(9)}, {0.15f, tipped(-6)}, {0.3f, {}}}),
      skeleton.Animate("action01", Clip::Wrap::ClampForever,
                       {{0, {}}, {0.25f, lifted(0.45f, 90)}, {0.6f, lifted(0, 180)}})};
  broken.Add(skeleton.Objects());
  return broken;
}

}  // namespace

Figure MakeGem(const std::string& name) {
  Figure broken = Broken(EntryFor(name, kGems));
  Figure figure{.Name = name};
  Figure& rock = figure.Add({.Name = "DRT", .Layer = "Touchable", .Components = BoxCollider({0.9f, 0.9f, 0.9f})});
  // The shape is copied here before the next statement moves `broken` away, so these two must keep
  // their order.
  rock.Add({.Name = "unbroken", .Shape = broken.Shape});
  rock.Add(std::move(broken));
  return figure;
}

}  // namespace standins::animals
