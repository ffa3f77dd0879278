#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/effects/Effects.h"
#include "tools/asset-packer/stand-ins/effects/Vocabulary.h"

#include <fmt/format.h>

#include <cmath>

namespace standins::effects {
namespace {

constexpr int kNight = 0x3B3470, kDusk = 0x6B5AA8;

Figure Hidden(std::string name, const Sprays& sprays) {
  Figure group = Group(std::move(name), OnScreen(sprays));
  group.IsActive = false;
  return group;
}

// The opening of lucky bags. Its two effects cover the whole screen, below the "Particle Camera", and their lengths are
// in points.

Figure OverScreen(const char* name, const Sprays& sprays) {
  Figure effect = Passing(name, OnScreen(sprays));
  effect.Layer = "GUI3D";
  for (Figure& part : effect.Parts) part.Layer = effect.Layer;
  return effect;
}

// Shown while the bags fall and shake.
Figure BagsFall() {
  Sprays sprays = {Sparkles().Scaled(130).InBox({1300, 640, 0}).Stream(26, 3.5f)};
  for (const Spray& scraps : {Scraps(kRosy, kSunny), Scraps(kAzure, kMint)}) {
    sprays.push_back(
        scraps.Flying(-4, -1).Living(2, 3).Scaled(150).InBox({1500, 0, 0}).At({0, 380, 0}).Stream(20, 2.5f));
  }
  return OverScreen("FX_Gacha", sprays);
}

// A light grows until it hides the bags. After a second it fades and shows what was in them.
Figure BagsOpen() {
  Spray light = Glow(7000, kWhite).Living(1.6f, 1.6f);
  light.SizeOverLife = "0:0.02 0.3:0.15 0.6:1";
  light.AlphaOverLife = "linear 0:0 0.15:1 0.65:1 1:0";
  return OverScreen("FX_Gacha_White",
                    Sprays{Rays(1100, kGlow).Living(1, 1), light.At({0, 0, -10})} +
                        Sprays{Stars().Burst(26).Flying(4, 9).Scaled(170).InBall(60).After(1),
                               Sparkles().Scaled(150).InBox({1100, 560, 0}).Stream(24, 1.5f).After(1)});
}

// The drawing of a pet. Its carrier drops on a stage, throbs and bursts.

Clay Carrier() {
  Clay clay;
  clay.Box({1.1f, 0.45f, 1.2f}, {}, kCream, 0.1f).Box({1.06f, 0.55f, 1.16f}, {0, 0.4f, 0}, kPink, 0.2f);
  clay.Box({1.16f, 0.07f, 1.26f}, {0, 0.41f, 0}, kWhite, 0.03f);
  clay.Box({0.7f, 0.62f, 0.1f}, {0, 0.14f, 0.6f}, kWhite).Box({0.58f, 0.5f, 0.04f}, {0, 0.2f, 0.64f}, kInk, 0.015f);
  for (float side : {-1.0f, 1.0f}) {
    clay.Ball({0.08f, 0.11f, 0.03f}, {side * 0.1f, 0.44f, 0.66f}, kYellow);
    clay.Box({0.08f, 0.16f, 0.08f}, {0, 0.93f, side * 0.22f}, kGold, 0.02f);
  }
  for (float x : {-0.2f, 0.0f, 0.2f}) clay.Cylinder(0.018f, 0.52f, {x, 0.19f, 0.68f}, kGold, 6);
  return clay.Box({0.11f, 0.08f, 0.58f}, {0, 1.06f, 0}, kGold, 0.03f);
}

// Changes the height of the carrier's body. It gets wider where it is squeezed, so that its volume stays the same.
Clip& Squeeze(Clip& clip, std::vector<Clip::Key> heights) {
  clip.Curve("Body", "scale.y", heights);
  for (Clip::Key& key : heights) key.value = 1 / std::sqrt(key.value);
  return clip.Curve("Body", "scale.x", heights).Curve("Body", "scale.z", heights);
}

std::vector<Clip> CarrierClips() {
  Clip appear("Pet_GachaCarrier01_Appearance", 1.2f), throb("Pet_GachaCarrier02_Throbbing", 1.8f);
  appear.Line(
      "Body", "position.y",
      {{0, 3.4f}, {0.15f, 2.9f}, {0.3f, 1.8f}, {0.45f, 0}, {0.55f, 0}, {0.65f, 0.25f}, {0.75f, 0.25f}, {0.85f, 0}});
  Squeeze(appear, {{0, 1.1f}, {0.42f, 1.15f}, {0.52f, 0.7f}, {0.68f, 1.08f}, {0.9f, 0.9f}, {1.1f, 1}});
  throb.Curve("Body", "rotation.z",
              {{0, 0},
               {0.15f, 6},
               {0.3f, -6},
               {0.45f, 0},
               {0.7f, 0},
               {0.8f, 10},
               {0.92f, -10},
               {1.04f, 12},
               {1.16f, -12},
               {1.3f, 0}});
  Squeeze(throb, {{0, 1}, {0.2f, 1.1f}, {0.5f, 0.92f}, {0.9f, 1.15f}, {1.3f, 1}, {1.6f, 0.65f}, {1.8f, 1.35f}});
  return {appear, throb};
}

// The game shows these effects one after the other. "n" is for a common pet and "u" for a rare one.
Figure PetEffects() {
  constexpr Vector3 kMiddle{0, 0.6f, 0}, kBehind{0, 0.6f, -1.4f};
  auto suspense = [&](int color, int other) {
    return Sprays{Beams(color).Fountain(0, 1.1f).Stream(22, 1.8f),
                  Sparkles(color, other).InBall(1.2f).At(kMiddle).Stream(16, 1.8f),
                  Glow(4, kWhite).At({0, 0.7f, 1}).Living(0.6f, 0.6f).After(1.65f)};
  };
  auto glory = [&](int color, int other, float rate) {
    return Sprays{Rays(5.5f, color).Faint(0.6f).Living(4, 4).At(kBehind).Every(2),
                  Sparkles(color, other).InBox({4, 2.2f, 1}).At({0, 1, -0.6f}).Stream(rate)};
  };
  return {.Name = "FX_AnimationMatching",
          .Parts = {Hidden("FX_01",
                           {Puffs().Burst(16).OnRing(0.65f).At({0, 0.2f, 0}).After(0.45f), Ripple(3.2f).After(0.45f)}),
                    Hidden("FX_02n", suspense(kAzure, kWhite)), Hidden("FX_02u", suspense(kSunny, kRosy)),
                    Hidden("FX_03", {Stars().Burst(16).At(kMiddle), Ripple(3.4f, kSunny)}),
                    Hidden("FX_04n", glory(kGlass, kWhite, 6)),
                    Hidden("FX_04u", glory(kSunny, kRosy, 16) + Confetti(90, {0, 0.6f, -0.6f}))}};
}

Figure PetShow() {
  Clay stage;
  stage.Cylinder(1.55f, 0.25f, {0, -0.4f, 0}, kDusk, 32).Cylinder(1.3f, 0.14f, {0, -0.17f, 0}, kGold, 32);
  stage.Cylinder(1.22f, 0.04f, {0, -0.04f, 0}, kCream, 32);
  Figure show{.Name = "GachaC01_PET_SceneCamera"};
  // This camera draws over the town's and below the interface's.
  show.Add({.Name = "Camera",
            .Position = {0, 1.7f, 6.2f},
            .Rotation = {8, 180, 0},
            .Components = fmt::format(
                R"(<Camera clear="Color" background="#{:06X}" fieldOfView="34" farClip="30" depth="5"/>)", kNight)});
  show.Add({.Name = "Sun", .Rotation = {40, 200, 0}, .Components = R"(<Light castsShadows="false"/>)"});
  show.Add({.Name = "Stage", .Shape = std::move(stage)});
  show.Add({.Name = "Pet_CarrierA01", .Clips = CarrierClips(), .Parts = {{.Name = "Body", .Shape = Carrier()}}});
  // The game places a pet about half a cell below this object.
  show.Add({.Name = "Pet", .Position = {0, 0.5f, 0}});
  show.Add(PetEffects());
  return show;
}

// The harvest of star seeds. Their products shoot up into the night sky, and come down in a second shot.

constexpr int kComets = 10;
constexpr float kShot = 1.6f;  // seconds

// Each product has three tails. The game shows one of them, depending on how rare the product is.
Figure Comet(int number) {
  auto tail = [](const char* name, int color, int other) {
    Spray glow = Glow(0.55f, color).Burst(0).Stream(60),
          head = Stars(other).Flying(0, 0).Living(kShot, kShot).Scaled(1.8f);
    head.Pull = {};
    return Hidden(name, {glow, Sparkles(color, other).InBall(0.2f).Stream(18), head.Burst(1).Carried()});
  };
  return {.Name = std::to_string(number),
          .Parts = {tail("bai_tuowei", kGlass, kWhite), tail("cai_tuowei", kLilac, kAzure),
                    tail("niji_tuowei", kSunny, kRosy)}};
}

Figure StarSeedShow() {
  Figure timeline{.Name = "Timeline",
                  .Components = R"(<StarSeedCollectAnim Step1Cam="Step1Cam" Step2Cam="Step2Cam" )"
                                R"(Step1Node="Step1Node" Step2Node="Step2Node"/>)"};
  Clip clip("collect", 2 * kShot);
  for (int shot : {1, 2}) {
    float from = static_cast<float>(shot - 1) * kShot, until = from + kShot;
    std::string camera = fmt::format("Step{}Cam", shot), node = fmt::format("Step{}Node", shot);
    timeline.Add({.Name = camera,
                  .Position = {0, 0, -12},
                  .IsActive = false,
                  .Components = fmt::format(
                      R"(<Camera clear="Color" background="#{:06X}" fieldOfView="36" farClip="30"/>)", kNight)});
    Figure comets{.Name = node, .IsActive = false};
    for (int i = 0; i < kComets; i++) {
      // The first product flies in the middle, the others farther and farther to both sides.
      float side = static_cast<float>((i + 1) / 2) * (i % 2 ? -1.0f : 1.0f),
            start = from + 0.05f * static_cast<float>(i);
      Vector2 a = shot == 1 ? Vector2(side * 0.2f, -4.5f) : Vector2(side * 1.3f + 4, 5);
      Vector2 b = shot == 1 ? Vector2(side * 1.3f, 5) : Vector2(side * 0.9f, -0.5f - std::abs(side) * 0.2f);
      std::string path = node + "/" + comets.Add(Comet(i)).Name;
      clip.Curve(path, "position.x", {{start, a.x}, {until, b.x}})
          .Curve(path, "position.y", {{start, a.y}, {until, b.y}});
    }
    timeline.Add(std::move(comets));
    for (const std::string& path : {camera, node}) {
      float isFirst = shot == 1 ? 1 : 0;
      clip.Line(path, "active", {{kShot - 0.001f, isFirst}, {kShot, 1 - isFirst}});
    }
    clip.Event(from, fmt::format("OnStep{}CamEnable", shot));
  }
  timeline.Clips = {clip.Event(2 * kShot, "OnAnimStop")};
  timeline.Add(
      Group("Sky", OnScreen({Sparkles(kWhite, kGlass).Flying(0, 0).InBox({17, 9, 0}).At({0, 0, 2}).Stream(40)})));
  return {.Name = "StarSeedCollectEffect", .Parts = {std::move(timeline)}};
}

}  // namespace

void AddShows(Filler& filler) {
  for (auto* make : {BagsFall, BagsOpen, PetShow}) filler.AddTemplate("FX", make());
  filler.AddTemplate("UtilityObject", StarSeedShow());
}

}  // namespace standins::effects
