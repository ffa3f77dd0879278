#include "tools/asset-packer/stand-ins/effects/Effects.h"

#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/effects/Vocabulary.h"

#include <fmt/format.h>

namespace standins::effects {
namespace {

struct Effect {
  const char* name;
  Sprays sprays;
};

// Returns the spray for each of the four sides of a footprint. Its rate counts for the length of one cell.
Sprays AlongEdges(const Spray& spray, Cells area) {
  Sprays sides;
  auto add = [&](float length, const Vector3& size, const Vector3& at) {
    Spray& side = sides.emplace_back(spray.InBox(size).At(at + spray.Place));
    side.Rate *= length;
  };
  for (float side : {-0.5f, 0.5f}) {
    add(area.Width, {area.Width, 0.1f, 0.4f}, {0, 0, side * area.Depth});
    add(area.Depth, {0.4f, 0.1f, area.Depth}, {side * area.Width, 0, 0});
  }
  return sides;
}

// For a thing of this width in cells that has been put down. The game removes the effect after a second.
Sprays Landing(int cells) {
  auto width = static_cast<float>(cells);
  float scale = 0.7f + width * 0.16f;
  return {Puffs().Burst(8 + 5 * cells).Scaled(scale).OnRing(width * 0.52f).At({0, 0.25f * scale, 0}),
          Sparkles().Burst(3 + 2 * cells).Living(0.6f, 0.9f).Flying(1.5f, 4).Scaled(scale).Fountain(20, width * 0.6f)};
}

// For a building site, while people work there.
Sprays BuildingDust(Cells area) {
  float scale = 1.4f + area.Width * 0.12f;
  return AlongEdges(Puffs().Living(0.9f, 1.3f).At({0, 0.15f, 0}).Scaled(scale).Stream(2.6f), area) +
         Sprays{Chips(kWood, kStraw).Scaled(1.7f).Fountain(25, area.Width * 0.5f).Stream(area.Width * 2),
                Stars().Scaled(1.5f).Fountain(25, area.Width * 0.55f).Stream(area.Width * 0.7f)};
}

// For new land, while it is cleared.
Sprays Clearing(Cells area) {
  Spray dust = Puffs(Mix(kSoil, kSand, 0.55f), kCream).Living(1.1f, 1.6f).At({0, 0.15f, 0}).Scaled(2.3f);
  return AlongEdges(dust.Stream(1.5f), area) +
         Sprays{dust.Fountain(15, area.Width * 0.45f).Stream(14),
                Chips(kSoil, kDarkWood).Living(0.7f, 0.9f).Scaled(1.8f).Fountain(20, area.Width * 0.5f).Stream(24),
                Leaves().Flying(4, 7).Scaled(1.5f).Fountain(25, area.Width * 0.5f).Stream(9)};
}

// For a finished building of this width in cells. The game removes the effect after six seconds.
Sprays Fireworks(float width) {
  constexpr struct {
    Vector3 place;  // in widths of the building
    int color;
  } kRockets[] = {{{-0.35f, 0.6f, 0.2f}, kRosy},   {{0.4f, 0.7f, -0.1f}, kSunny}, {{0, 0.85f, -0.35f}, kAzure},
                  {{-0.4f, 0.75f, -0.2f}, kLilac}, {{0.3f, 0.6f, 0.35f}, kRosy},  {{0, 0.85f, 0}, kSunny}};
  constexpr float kClimb = 0.45f, kPause = 0.6f;  // seconds
  float scale = 1.1f + width * 0.16f, start = 0;
  Sprays sprays = Confetti(static_cast<int>(width * 12), {0, width * 0.45f, 0}, scale);
  for (auto& [place, color] : kRockets) {
    Vector3 top = place * width + Vector3(0, 2, 0);
    Spray rocket{.Look = Speck::Streak, .Color = kCream, .Size = {0.25f, 0.25f}, .Stretch = 0.1f};
    rocket = rocket.Burst(1).Living(kClimb, kClimb).Flying(top.y / kClimb, top.y / kClimb).Fountain(0);
    sprays.push_back(rocket.At({top.x, 0, top.z}).After(start));
    int pale = Mix(color, kWhite, 0.5f);
    for (const Spray& part : {Glow(2.2f, pale), Sparks(color, pale).Burst(36).Living(0.6f, 0.9f).Flying(4.5f, 5.5f),
                              Sparkles(color, pale).Burst(28).Living(1, 1.5f).Flying(3, 4.5f)}) {
      sprays.push_back(part.Scaled(scale).At(top).After(start + kClimb));
    }
    start += kPause;
  }
  return sprays;
}

// Light rises around a person or a thing that has become better.
Sprays Uplift(float scale, float seconds) {
  Sprays sprays = {Ripple(2.6f, kSunny), Ripple(2.6f, kWhite).After(0.25f), Beams(kSunny).Stream(30, seconds),
                   Sparkles().Flying(1.5f, 4).Fountain(12, 0.7f).Stream(20, seconds)};
  for (Spray& spray : sprays) spray = spray.Scaled(scale);
  return sprays;
}

// A person or a thing appears all at once.
Sprays Poof(float scale, int color) {
  return {Puffs(kWhite, Mix(color, kWhite, 0.7f)).Burst(10).InBall(0.25f).Scaled(scale),
          Sparkles(color).Burst(10).Flying(2, 3).InBall(0.2f).Scaled(scale)};
}

// The game does not always remove these effects, so they remove themselves when they are over.
std::vector<Effect> PassingEffects() {
  constexpr Vector3 kGem{0, 1, 0};
  return {
      // The player reaches a new level.
      {"FX_EventScene", Uplift(1.1f, 1.4f) + Confetti(48, {0, 1.5f, 0}, 0.9f, 0.3f) +
                            Sprays{Stars().Burst(10).At({0, 1.5f, 0}).After(0.3f)}},
      // At the head of a player who has won.
      {"FX_Chr_Create", Confetti(36, {}, 0.8f) + Sprays{Sparkles().Burst(16).Flying(2, 3).InBall(0.3f)}},
      {"FX_Gonzales01_Appear", Poof(1, kSunny) + Sprays{Leaves().Burst(5)}},
      // In the crown of a tree that is shaken.
      {"FX_Leaf", {Leaves().Burst(8).Stream(16, 0.6f).InBall(1).At({0, 0.4f, 0})}},
      {"FX_butterflynetEffect0",
       {Sparkles(kWhite, kYellow).Burst(9).Flying(1, 2).InBall(0.3f), Glow(1, kWhite).Faint(0.6f)}},
      {"FX_fish_splash1", Splash(1.25f)},
      // The player has touched water where fishing is not possible.
      {"FX_TargetFishingA02", {Ripple(1.6f), Ripple(1.1f).After(0.2f)}},
      // For the lemur game: over the player's head after a hit and after a miss, and on the gem.
      {"FX_Pow", {Bang(1.5f, kSunny), Stars().Burst(6).InBall(0.3f)}},
      {"FX_lemurA01_AE_miningFail01",
       {Puffs(kGray, kMetal).Burst(6).InBall(0.2f), Drops().Burst(4).Scaled(1.5f).Fountain(60, 0.3f)}},
      {"FX_lemurA01_AE_spark01",
       {Glow(1.2f, kGlow).At(kGem), Sparks().Burst(14).At(kGem), Chips(kStone, kGray).Burst(4).At(kGem)}},
      {"FX_lemurA01_AE_crack01",
       {Puffs(kWhite, kStone).Burst(12).Scaled(1.3f).OnRing(0.5f).At({0, 0.3f, 0}), Glow(2.4f, kGlow).At(kGem),
        Chips(kStone, kGray).Burst(14).Scaled(1.4f).At(kGem),
        Sparkles(kAzure).Burst(14).Flying(2.5f, 4).Scaled(1.3f).At(kGem)}},
      // A pet has eaten, was cared for, or has sped up a workshop.
      {"PET_FX_Full01", {Hearts().Burst(1).Stream(3, 1), Sparkles().InBall(0.4f).Stream(7, 1)}},
      {"PET_FX_SocialCare01", {Hearts().Burst(4).Stream(6, 1.2f), Sparkles(kPink).InBall(0.5f).Stream(6, 1.2f)}},
      {"PET_FX_Power01", Uplift(0.75f, 1.6f) + Sprays{Stars(kLilac).Stream(6, 1.6f).At({0, 0.5f, 0})}},
  };
}

// The game removes these effects itself.
std::vector<Effect> KeptEffects() {
  return {
      {"FX_Place_1b1", Landing(1)},
      {"FX_Place_2b2", Landing(2)},
      {"FX_Place_3b3", Landing(3)},
      {"FX_Place", Landing(4)},
      {"FX_Place_5b5", Landing(5)},
      {"FX_Place_6b6", Landing(6)},
      {"FX_Place_8b8", Landing(8)},
      {"FX_FireWork_01_4b4", Fireworks(4)},
      {"FX_FireWork_01_6b6", Fireworks(6)},
      {"FX_FireWork_01_8b8", Fireworks(8)},
      {"FX_UnderConstruct_4b4_Doing", BuildingDust({4, 4})},
      {"FX_UnderConstruct_6b6_Doing", BuildingDust({6, 6})},
      {"FX_UnderConstruct_8b8_Doing", BuildingDust({8, 8})},
      {"FX_UnderConstruct_Soil_8b8_Doing", Clearing({8, 8})},
      // For an upgraded building: at its foot, and above it.
      {"FX_UpgradePA01", Uplift(2.4f, 1.4f) + Confetti(60, {0, 2.5f, 0}, 1.5f, 0.4f)},
      {"FX_Speciality_UpgradeA01",
       {Rays(3.6f, kGlow), Stars().Burst(10).Scaled(1.3f), Sparkles().Scaled(1.4f).InBall(1.2f).Stream(14, 1.8f)}},
      // A crop is watered.
      {"FX_WaterDropA01",
       {Drops().Flying(0, 0).Living(0.5f, 0.55f).Scaled(1.5f).InBox({1.3f, 0.2f, 1.3f}).At({0, 1.8f, 0}).Stream(34),
        Ripple(0.5f, kGlass)
            .Living(0.4f, 0.4f)
            .Burst(0)
            .InBox({1.3f, 0, 1.3f})
            .At({0, 0.2f, 0})
            .Stream(12)
            .After(0.45f)}},
      {"FX_DailyGiftBox",
       {Sparkles().InBall(0.7f).At({0, 0.6f, 0}).Stream(8), Ripple(2.2f, kGlow).Living(1.4f, 1.4f).Every(1.4f)}},
      // Around the hips of a person who wears a whole set of the rarest clothes.
      {"FX_BuffA01_S", {Sparkles(kSunny, kLilac).Scaled(0.85f).InBall(0.6f).At({0, 0.1f, 0}).Stream(13)}},
      // Behind a fish, around a fish that fights (half a cell above the water), and where the float will land.
      {"FX_fish_move", {Ripple(0.8f).Faint(0.7f).Every(0.25f), Bubbles().InBall(0.1f).Stream(8)}},
      {"FX_fish_stream1", {Bubbles().InBall(0.12f).Stream(16)}},
      {"FX_fish_WaterBounceA01",
       {Ripple(1.6f).At({0, -0.46f, 0}).Every(0.3f), Drops().At({0, -0.5f, 0}).Every(0.22f, 7),
        Puffs(kWhite, kGlass).Living(0.3f, 0.5f).Scaled(0.5f).OnRing(0.15f).At({0, -0.45f, 0}).Stream(12)}},
      {"FX_FishingSpot", {Ripple(1.5f).Living(1.6f, 1.6f).Every(0.55f), Bubbles().Fountain(10, 0.25f).Stream(4)}},
      // A pet sets off to fetch something, is on its way, or gets its food.
      {"PET_FX_AbilityToUse01", Uplift(0.6f, 0.6f) + Sprays{Stars().Burst(6).Scaled(0.8f).At({0, 0.4f, 0})}},
      {"PET_FX_Trail01",
       {Sparkles(kSunny, kRosy).Scaled(0.8f).InBall(0.2f).Stream(22), Puffs().Scaled(0.35f).Stream(8)}},
      {"PET_FX_Food_Appear", Poof(0.6f, kSunny)},
  };
}

// The dust under running feet, on earth, on grass and on sand. Each is a single particle system, which the game
// switches on and off.
std::vector<Figure> FootDust() {
  auto dust = [](int color, int other) {
    return Puffs(color, other).Living(0.4f, 0.6f).Flying(0.3f, 1).InBall(0.2f).Scaled(0.6f).Stream(12);
  };
  Spray blades = Leaves().Living(0.4f, 0.6f).Flying(1, 2).InBall(0.2f).Scaled(0.6f).Stream(12);
  blades.Pull = {0, 1.5f, 0};
  return {dust(Mix(kSoil, kSand, 0.6f), kCream).Object("FX_CharacterWalk0"), blades.Object("FX_CharacterWalk1"),
          dust(kSand, kWhite).Object("FX_CharacterWalk2")};
}

// The tables of buildings. While a building is under construction, the game asks for the dust that fits its footprint.
constexpr struct {
  const char *table, *column = "Exterior";
} kBuildings[] = {{"House", "Name"}, {"Shop"},     {"BeautyShop"}, {"CraftShop"},
                  {"Laboratory"},    {"Aquarium"}, {"Landmark"},   {"WareHouse"}};

void AddBuildingDust(Filler& filler) {
  for (auto [table, column] : kBuildings) {
    for (const Row& row : filler.Rows(table, column)) {
      Cells area = row.Area();
      std::string name = fmt::format("FX_UnderConstruct_{:g}b{:g}_Doing", area.Width, area.Depth);
      filler.AddTemplate("FX", Group(std::move(name), BuildingDust(area)));
    }
  }
}

}  // namespace
}  // namespace standins::effects

void standins::FillEffects(Filler& filler) {
  using namespace effects;
  AddSpecks(filler);
  for (const Effect& effect : PassingEffects()) filler.AddTemplate("FX", Passing(effect.name, effect.sprays));
  for (const Effect& effect : KeptEffects()) filler.AddTemplate("FX", Group(effect.name, effect.sprays));
  for (const Figure& dust : FootDust()) filler.AddTemplate("FX", dust);
  AddBuildingDust(filler);
  AddWeather(filler);
  AddSigns(filler);
  AddMarks(filler);
  AddShows(filler);
}
