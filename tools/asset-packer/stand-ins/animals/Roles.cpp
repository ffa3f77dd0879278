/*
 * Builds the templates of animals from a Kind: knead() gives the body, moves() its motions, and
 * Animated() joins both into a figure with a skinned "Body", the bones beside it and the clips.
 * The Make functions then add what their sort needs, such as a collider, effects or eye
 * components. MakeTouchable() sets the figure's Components anew, so further XML has to be appended
 * after it.
 */
#include "tools/asset-packer/stand-ins/animals/Roles.h"

#include "tools/asset-packer/stand-ins/animals/Eyes.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"

#include <fmt/format.h>

#include <algorithm>

namespace standins::animals {
namespace {

constexpr const char* kPetEffects[] = {"PET_FX_AbilityToUse01", "PET_FX_Trail01", "PET_FX_Power01"};
constexpr const char* kPetPoses = R"(<restSet>
  <item socketName="Socket_Rest" idleClip="idle01" loop="true" idleRange="4 8"/>
  <item socketName="Socket_Rest" startClip="sleep01_start" idleClip="sleep01" endClip="sleep01_end" loop="true" idleRange="8 15"/>
  <item socketName="Socket_Rest" idleClip="idle02" loop="true" idleRange="2 4"/>
</restSet><eat socketName="Socket_Eat" idleClip="eat01" idleRange="3 3"/>)";

Figure Animated(const std::string& name, const Body& body, const Kind& kind, EyeStrip strip = EyeStrip::Pet) {
  Figure figure{.Name = name, .Clips = Animate(body, kind.moves(body))};
  // "Body" and the bones are siblings, so the way from the shape to its bones starts with "..".
  // Kinds that blink get no bead eyes here, as they receive painted ones below.
  figure.Add({.Name = "Body",
              .Shape = kind.blinks ? body.Shape : WithBeadEyes(body),
              .Bones = body.Bones,
              .BonesBelow = ".."});
  figure.Add(body.Bones.Objects());
  // Part() throws for an unknown path, so the bone objects must be added before the eyes can hang
  // on the gaze bone and move with it.
  if (kind.blinks) figure.Part(body.Bones.PathOf(body.Gaze.Bone)).Add(PaintedEyes(body, strip));
  return figure;
}

float HeightOf(const Body& body) { return body.Gaze.Head.Skin(0, 90).y; }

// Adds a collider around trunk and head that is always large enough for a finger.
void MakeTouchable(Figure& figure, const Body& body) {
  constexpr float kLeast = 0.7f;
  float rear = body.Trunk.Skin(180, 0).z, front = body.Gaze.Head.Skin(0, 0).z;
  figure.Layer = "Touchable";
  // With the rear at -0.2 and the front at 0.3, the length of 0.5 is raised to 0.7, and the box
  // stays centred at z = 0.05.
  figure.Components = BoxCollider(
      {std::max(body.Trunk.Size.x, kLeast), std::max(HeightOf(body), kLeast), std::max(front - rear, kLeast)},
      {0, 0, (front + rear) / 2});
}

}  // namespace

Figure MakeLivestock(const std::string& name, const Kind& kind) {
  Body body = kind.knead();
  Figure model = Animated("Model", body, kind, EyeStrip::Livestock);
  model.Add({.Name = "Product", .Shape = kind.product(), .IsActive = false});
  // Each clip sets the product's state at its start, so a product shown by "produce01" is hidden
  // again once another clip plays.
  for (Clip& clip : model.Clips) clip.Line("Product", "active", {{0, clip.Name() == "produce01" ? 1.0f : 0.0f}});
  Figure figure{.Name = name, .Parts = {std::move(model), town::PowderEffects(HeightOf(body) * 0.6f, 0.45f)}};
  MakeTouchable(figure, body);
  if (kind.blinks) {
    // The component sits on the outer object, so its path begins with "Model".
    figure.Components +=
        fmt::format(R"(<AnimalEye eyes="Model/{}/Eyes" lodDistance="40"/>)", body.Bones.PathOf(body.Gaze.Bone));
  }
  return figure;
}

Figure MakeWildAnimal(const std::string& name, const Kind& kind) {
  Body body = kind.knead();
  Figure figure = Animated(name, body, kind);
  MakeTouchable(figure, body);
  return figure;
}

Figure MakeFish(const std::string& name, const Kind& kind) {
  Figure figure = Animated(name, kind.knead(), kind);
  figure.Part("Body").Material = "Fish";
  figure.Part("Body").CastsShadows = false;
  return figure;
}

Figure MakePet(const std::string& name, const Kind& kind) {
  Body body = kind.knead();
  Figure figure = Animated(name, body, kind);
  MakeTouchable(figure, body);
  // The test is for the exact name, so "sleep01_start" and "sleep01_end" call SetBlink like the
  // waking clips.
  for (Clip& clip : figure.Clips) clip.Event(0, clip.Name() == "sleep01" ? "SetClosed" : "SetBlink");
  Figure& places = figure.Add({.Name = "FX_position"});
  for (const char* effect : kPetEffects)
    places.Add({.Name = fmt::format("{}_position", effect), .Position = body.Trunk.Middle});
  // Elves have no house, and no clips for living in one.
  bool hasHouse = std::ranges::count(figure.Clips, "sleep01", &Clip::Name) > 0;
  const char* pace = kind.strolls ? R"(walkSpeed="1" runSpeed="0")" : "";
  figure.Components += fmt::format(
      R"(<TraitPetAnim idleClip="idle01" walkClip="walk01" runClip="run01" skillClips="skill01" turnSpeed="8" {}>{}</TraitPetAnim>)"
      R"(<TraitTouchable/><TraitPetFX shadowWidth="0.8" shadowHeight="0.9"/><PetEye eyes="{}/Eyes"/>)",
      pace, hasHouse ? kPetPoses : "", body.Bones.PathOf(body.Gaze.Bone));
  return figure;
}

Figure MakeCreature(const std::string& name, const Kind& kind) { return Animated(name, kind.knead(), kind); }

}  // namespace standins::animals
