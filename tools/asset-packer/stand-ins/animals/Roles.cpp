#include "tools/asset-packer/stand-ins/animals/Roles.h"

#include "tools/asset-packer/stand-ins/animals/Eyes.h"
#include "tools/painting/Picture.h"

#include <fmt/format.h>

#include <algorithm>

namespace standins::animals {
namespace {

// The glitter of each level of lucky powder; the levels add up. The first may be on without any powder, so it is faint.
struct Glitter {
  int color;
  float rate;
};
constexpr Glitter kPowderLevels[] = {{kWhite, 0.7f}, {kGold, 4}, {kPink, 5}, {kWater, 6}, {kViolet, 7}};

constexpr const char* kPetEffects[] = {"PET_FX_AbilityToUse01", "PET_FX_Trail01", "PET_FX_Power01"};

Figure Animated(const std::string& name, const Body& body, const Kind& kind, EyeStrip strip = EyeStrip::Pet) {
  Figure figure{.Name = name, .Clips = Animate(body, kind.Moves(body))};
  figure.Add({.Name = "Body",
              .Shape = kind.Blinks ? body.Shape : WithBeadEyes(body),
              .Bones = body.Bones,
              .BonesBelow = ".."});
  figure.Add(body.Bones.Objects());
  if (kind.Blinks) figure.Part(body.Bones.PathOf(body.Gaze.Bone)).Add(PaintedEyes(body, strip));
  return figure;
}

float HeightOf(const Body& body) { return body.Gaze.Head.Skin(0, 90).y; }

// Around trunk and head, and never too small for a finger.
void MakeTouchable(Figure& figure, const Body& body) {
  constexpr float kLeast = 0.7f;
  float rear = body.Trunk.Skin(180, 0).z, front = body.Gaze.Head.Skin(0, 0).z;
  figure.Layer = "Touchable";
  figure.Components = BoxCollider(
      {std::max(body.Trunk.Size.x, kLeast), std::max(HeightOf(body), kLeast), std::max(front - rear, kLeast)},
      {0, 0, (front + rear) / 2});
}

Figure Sparks(std::string name, int color, const std::string& manner) {
  return {.Name = std::move(name),
          .IsActive = false,
          .Components = fmt::format(R"(<ParticleSystem material="Materials/Glitter" color="#{:06X}" shape="Sphere" )"
                                    R"(shapeSize="0.5 0.5 0.5" size="0.14 0.24" lifetime="0.7 1.1" {}/>)",
                                    color, manner)};
}

Figure PowderEffects(const Body& body) {
  Figure effects{.Name = "powder_effect", .Position = {0, HeightOf(body) * 0.7f, 0}};
  for (const Glitter& level : kPowderLevels) {
    effects.Add(Sparks(fmt::format("Powder_effect_{}", effects.Parts.size() + 1), level.color,
                       fmt::format(R"(rate="{}" speed="0 0.1" pull="0 0.6 0")", Short(level.rate))));
  }
  effects.Add(Sparks("Use", kGold, R"(loop="false" duration="0.3" rate="0" burst="24" speed="0.6 1.2" pull="0 -1 0")"));
  return effects;
}

}  // namespace

engine::Image PaintGlitter() {
  return painting::Picture(16, 16).Paint(painting::Star({}, 7.5f, 4, 0.35f), Paint(0xFFFFFF)).ToImage();
}

Figure MakeLivestock(const std::string& name, const Kind& kind) {
  Body body = kind.Knead();
  Figure model = Animated("Model", body, kind, EyeStrip::Livestock);
  model.Add({.Name = "Product", .Shape = kind.Product(), .IsActive = false});
  for (Clip& clip : model.Clips) clip.Line("Product", "active", {{0, clip.Name() == "produce01" ? 1.0f : 0.0f}});
  Figure figure{.Name = name, .Parts = {std::move(model), PowderEffects(body)}};
  MakeTouchable(figure, body);
  return figure;
}

Figure MakeWildAnimal(const std::string& name, const Kind& kind) {
  Body body = kind.Knead();
  Figure figure = Animated(name, body, kind);
  MakeTouchable(figure, body);
  return figure;
}

Figure MakeFish(const std::string& name, const Kind& kind) {
  Figure figure = Animated(name, kind.Knead(), kind);
  figure.Part("Body").Material = "Fish";
  figure.Part("Body").CastsShadows = false;
  return figure;
}

Figure MakePet(const std::string& name, const Kind& kind) {
  Body body = kind.Knead();
  Figure figure = Animated(name, body, kind);
  MakeTouchable(figure, body);
  for (Clip& clip : figure.Clips) clip.Event(0, clip.Name() == "sleep01" ? "SetClosed" : "SetBlink");
  Figure& places = figure.Add({.Name = "FX_position"});
  for (const char* effect : kPetEffects)
    places.Add({.Name = fmt::format("{}_position", effect), .Position = body.Trunk.Middle});
  return figure;
}

Figure MakeCreature(const std::string& name, const Kind& kind) { return Animated(name, kind.Knead(), kind); }

}  // namespace standins::animals
