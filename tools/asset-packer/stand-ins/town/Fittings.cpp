/*
 * Builds the small parts that the makers of the town's models share, and the component text that
 * goes with them. Most functions return a new Figure for the caller to add, while AddLamps,
 * MakeTouchable and MakeSeeThrough change a figure they are given and append to its components.
 * Smoke, Glitter and Burst differ only in the settings they hand to one common helper, which makes
 * the particle system and leaves it inactive. Components refer to parts by name or path, so a
 * renamed part has to be renamed in the text too.
 */
#include "tools/asset-packer/stand-ins/town/Fittings.h"

#include "engine/render/shapes/MeshBuilder.h"
#include "tools/asset-packer/stand-ins/craft/Footprints.h"

#include <fmt/format.h>

#include <algorithm>

namespace standins::town {
namespace {

// The colours of the stardust for each level of luck. A higher level also shows the effects of the lower ones.
constexpr int kPowders[] = {kYellow, kPink, kWater};

// `manner` goes into the element as it is, so it must consist of complete attributes. The colour
// is written with six hexadecimal digits, and leading zeros are kept.
Figure Effect(std::string name, const Vector3& at, int color, std::string_view manner,
              std::string_view material = "Particle") {
  // The effect is turned upwards, because particles leave along z.
  return {.Name = std::move(name),
          .Position = at,
          .Rotation = {-90, 0, 0},
          .IsActive = false,
          .Components =
              fmt::format(R"(<ParticleSystem material="Materials/{}" color="#{:06X}" {}/>)", material, color, manner)};
}

}  // namespace

Figure Spot(std::string name, const Vector3& at, float yaw) {
  return {.Name = std::move(name), .Position = at, .Rotation = {0, yaw, 0}};
}

Vector3 Summit(const Clay& shape) {
  // The shape is written out and read back as a mesh, and the projection compares its vertices by
  // height. The result is the whole vertex, and the first one if several are equally high. The
  // shape must have at least one vertex, because the maximum of an empty range is undefined.
  return std::ranges::max(engine::MeshBuilder::Read(shape.Xml(), "shape").positions, {}, &Vector3::y);
}

Figure Standing(std::string_view name, Clay ground, Clay body) {
  Figure figure{.Name = std::string(name)};
  // An empty ground adds no SRT, so callers can rely on finding DRT but not SRT.
  if (!ground.IsEmpty()) figure.Add({.Name = "SRT", .Shape = std::move(ground), .CastsShadows = false});
  figure.Add({.Name = "DRT", .Shape = std::move(body)});
  return figure;
}

Clay Slab(Cells area, int color) {
  // Taking 0.12 off each dimension leaves 0.06 free at each edge, so slabs on neighbouring
  // footprints are 0.12 apart.
  return Clay().Box({area.Width - 0.12f, 0.05f, area.Depth - 0.12f}, {}, color, 0.02f);
}

Figure Obstacle(const Vector3& size, const Vector3& at) {
  return {.Name = "Collider",
          .Layer = "Collision_Touchable",
          .Components = BoxCollider(size, at),
          .Bulk = engine::Bounds{at, size / 2}};
}

std::string Footprint(Cells area, int freeRows) {
  int width = static_cast<int>(area.Width), depth = static_cast<int>(area.Depth);
  std::vector<bool> covered(static_cast<std::size_t>(width * depth));
  // Cells are filled from the start, so the free rows are the last ones. For 4 by 3 cells with one
  // free row, the first 8 of 12 are covered. `freeRows` must lie between 0 and the depth.
  std::fill_n(covered.begin(), width * (depth - freeRows), true);
  return PropGridsOf(area, covered);
}

void AddLamps(Figure& figure, const std::vector<Vector3>& places, float range) {
  std::string lights, glows;
  for (const Vector3& place : places) {
    // The number is the count of parts so far, which keeps it from repeating as parts are added.
    // On a figure with SRT and DRT the first lamp is Lamp2. Both lists below use this name.
    std::string name = fmt::format("Lamp{}", figure.Parts.size());
    Figure& lamp = figure.Add(Spot(name, place));
    lamp.Components = fmt::format(R"(<Light enabled="false" kind="Lamp" color="#FFC878" range="{}"/>)", Short(range));
    // A ball stands on its given point, so lowering it by half its height centres the glow on the
    // lamp.
    lamp.Add({.Name = "Glow",
              .Shape = Clay().Ball({0.7f, 0.7f, 0.7f}, {0, -0.35f, 0}, Mix(kOrange, 0, 0.78f)),
              .Material = "Glow",
              .CastsShadows = false});
    lights += fmt::format(R"(<lamp light="{}" intensity="0.9"/>)", name);
    glows += name + "/Glow,";
  }
  figure.Components += fmt::format(R"(<VFXLight><lights>{}</lights></VFXLight><VFXGlow glows="{}"/>)", lights, glows);
}

void MakeTouchable(Figure& figure, const Vector3& size) {
  // The layer is replaced, but the collider is appended, so components added earlier survive.
  figure.Layer = "Touchable";
  figure.Components += BoxCollider(size);
}

void MakeSeeThrough(Figure& part, const Vector3& size, const Vector3& at) {
  part.Components += R"(<VFXTransparent Opaque="Custom/Prop" Transparent="Custom/Prop - Transparent"/>)";
  // The box sits on a child of its own and is a trigger, so it notices the player without blocking
  // the way.
  part.Add(Spot("SeeThrough", at)).Components =
      fmt::format(R"(<BoxCollider size="{}" isTrigger="true"/>)", Short(size));
}

Figure Smoke(std::string name, const Vector3& at, int color) {
  return Effect(std::move(name), at, color,
                R"(rate="4" lifetime="1.4 2" speed="0.6 0.8" size="0.5 0.8" shapeSize="0.1 0 0" coneAngle="12" )"
                R"(pull="0.15 0 0" sizeOverLife="0:0.5 1:1.4")",
                "Smoke");
}

Figure Glitter(std::string name, const Vector3& at, float radius, int color, float rate) {
  return Effect(
      std::move(name), at, color,
      fmt::format(R"(rate="{}" lifetime="1 1.6" speed="0.2 0.5" size="0.12 0.24" shapeSize="{} 0 0" coneAngle="5")",
                  Short(rate), Short(radius)));
}

Figure Burst(std::string name, const Vector3& at, int color) {
  // With no steady rate and no loop, the 18 particles leave in one puff each time it plays.
  return Effect(std::move(name), at, color,
                R"(loop="false" duration="0.2" rate="0" burst="18" lifetime="0.6 0.9" speed="1.8 3" size="0.16 0.3" )"
                R"(shapeSize="0.3 0 0" coneAngle="35" pull="0 -5 0")");
}

Figure PowderEffects(float height, float radius) {
  Figure effects = Spot("powder_effect", {0, height, 0});
  int level = 0;
  // Levels follow the order of kPowders, so the first colour becomes Powder_effect_1. Another
  // colour there adds another level.
  for (int color : kPowders) effects.Add(Glitter(fmt::format("Powder_effect_{}", ++level), {}, radius, color, 5));
  effects.Add(Burst("Use", {}, kGlow));
  effects.Components = R"(<UsePowderEffect particle="Use"/>)";
  return effects;
}

Figure MakeHolder(std::string name, float width) {
  Figure holder{.Name = std::move(name),
                .Components = "<TraitDelayLoading/><TraitTouchable/><TraitCoroutineQ/><TraitTimeTrigger/>"};
  // With TraitVisibility, the things that a camera sees are loaded first.
  holder.Add({.Name = "default",
              .Shape = Clay().Cylinder(width / 2, 0.04f, {}, kSand, 8),
              .CastsShadows = false,
              .Components = "<TraitVisibility/>"});
  return holder;
}

}  // namespace standins::town
