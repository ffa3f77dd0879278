#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/effects/Effects.h"
#include "tools/asset-packer/stand-ins/effects/Vocabulary.h"

#include <fmt/format.h>

namespace standins::effects {
namespace {

// Returns one kind of weather. Its particles appear only in a box in front of the camera, which moves with it, so they
// seem to be everywhere. They fall towards the ground, with a speed of pull divided by drag. `atOnce` is the number of
// particles at one time.
Figure Sky(const char* name, Spray spray, int atOnce) {
  float life = (spray.Lifetime.x + spray.Lifetime.y) / 2;
  return spray.InBox({20, 13, 11}).At({0, 1.5f, 9}).Stream(static_cast<float>(atOnce) / life).Object(name);
}

Figure Weather() {
  Spray seeds{.Look = Speck::Dot,
              .Color = kWhite,
              .OtherColor = kYellow,
              .Alpha = 0.8f,
              .Size = {0.07f, 0.13f},
              .Lifetime = {4, 6},
              .Speed = {-0.3f, 0.3f},
              .Pull = {0.12f, 0, 0.04f},
              .Drag = 0.4f};
  Spray fireflies{.Look = Speck::Dot,
                  .Color = kYellow,
                  .OtherColor = kYoungLeaf,
                  .Size = {0.1f, 0.18f},
                  .Lifetime = {3, 5},
                  .Speed = {-0.3f, 0.3f},
                  .Pull = {0.04f, 0.03f, 0},
                  .AlphaOverLife = "0:0 0.2:1 0.4:0.25 0.6:1 0.8:0.6 1:0"};
  Spray rain{.Look = Speck::Streak,
             .Color = kGlass,
             .OtherColor = kWhite,
             .Alpha = 0.75f,
             .Size = {0.035f, 0.055f},
             .Lifetime = {0.4f, 0.5f},
             .Pull = {60, -400, 0},
             .Drag = 40,
             .Stretch = 0.06f};
  Spray snow{.Look = Speck::Flake,
             .Size = {0.06f, 0.14f},
             .Lifetime = {3, 4.5f},
             .Speed = {-0.7f, 0.7f},
             .Angle = {0, 60},
             .Spin = {-60, 60},
             .Pull = {0.25f, -1, 0},
             .Drag = 1};
  Spray blossom{.Look = Speck::Petal,
                .Color = kPink,
                .OtherColor = Mix(kPink, kWhite, 0.6f),
                .Size = {0.12f, 0.2f},
                .Lifetime = {3, 4.5f},
                .Speed = {-0.8f, 0.8f},
                .Angle = {0, 360},
                .Spin = {-170, 170},
                .Pull = {0.8f, -0.7f, 0.2f},
                .Drag = 1};
  // When the weather changes, the game raises the highest number of particles from 0 to 1000. Rain and snow have nearly
  // that many, so they begin slowly.
  return {.Name = "FX_Weather",
          .Parts = {Sky("FX_EnvironDay", seeds, 70), Sky("FX_EnvironNight", fireflies, 90),
                    Sky("FX_EnvironRain", rain, 900), Sky("FX_EnvironSnow", snow, 850),
                    Sky("FX_EnvironSakura", blossom, 320)}};
}

// A trail of wind flies along x, draws a line and carries a few leaves. Its component and its clip have the same name.
struct Breath {
  const char* name;
  std::vector<Clip::Key> along, up, across;
};

Figure WindTrail(const Breath& breath) {
  constexpr float kRound = 7, kFlight = 3;  // seconds
  Spray line{.Look = Speck::Dot,
             .Alpha = 0.45f,
             .Size = {0.22f, 0.22f},
             .Lifetime = {0.7f, 0.7f},
             .SizeOverLife = "linear 0:1 1:0.3"};
  Figure trail{.Name = breath.name, .Components = fmt::format("<{}/>", breath.name)};
  trail.Add(Group("Head", {line.Stream(60, kFlight - 0.7f),
                           Leaves().Flying(0.2f, 0.6f).Living(0.5f, 0.7f).Scaled(0.7f).Stream(3, kFlight - 0.7f)}));
  trail.Clips = {Clip(breath.name, kRound, Clip::Wrap::Loop)
                     .Line("Head", "active", {{0, 1}, {kFlight, 1}, {kFlight + 0.01f, 0}, {kRound, 0}})
                     .Curve("Head", "position.x", breath.along)
                     .Curve("Head", "position.y", breath.up)
                     .Curve("Head", "position.z", breath.across)};
  return trail;
}

}  // namespace

void AddWeather(Filler& filler) {
  filler.AddTemplate("FX", Weather());
  // The trails fly in a wave, a loop and a bend.
  const Breath breaths[] = {
      {"WindTrailRendererA01", {{0, -3}, {2.4f, 3}}, {{0, 1.5f}, {0.9f, 2}, {1.5f, 1.5f}, {2.4f, 2}}, {{0, 0}}},
      {"WindTrailRendererB01",
       {{0, -2.5f}, {1, 0.5f}, {1.5f, -0.4f}, {2.4f, 2.5f}},
       {{0, 1.6f}, {0.7f, 1.5f}, {1.25f, 2.4f}, {1.8f, 1.5f}, {2.4f, 1.7f}},
       {{0, 0}}},
      {"WindTrailRendererC01", {{0, -3}, {2.4f, 3}}, {{0, 1}, {2.4f, 2.2f}}, {{0, -0.8f}, {1.2f, 0.8f}, {2.4f, -0.4f}}},
  };
  for (const Breath& breath : breaths) filler.AddTemplate("FX", WindTrail(breath));
}

}  // namespace standins::effects
