/*
 * Describes particle effects step by step and turns them into objects for the game. The methods
 * that adjust a Spray return a changed copy, so a chain can start from a shared spray without
 * altering it. Object then writes the settings as XML, and Group and Passing collect several
 * sprays under one parent. OnScreen has to come before these, because Object chooses the material.
 */
#include "tools/asset-packer/stand-ins/effects/Spray.h"

#include <fmt/format.h>

#include <algorithm>

namespace standins::effects {
namespace {

// The spray is taken by value, so the change never reaches the caller's own.
template <class Change>
Spray With(Spray spray, Change change) {
  change(spray);
  return spray;
}

Spray Shaped(Spray spray, Spray::Source source, const Vector3& extent) {
  spray.From = source;
  spray.Extent = extent;
  return spray;
}

// The names of the shapes, in the order of Spray::Source.
constexpr const char* kShapes[] = {"Sphere", "Cone", "Circle", "Box"};

}  // namespace

// Leaves the rate alone, just as Stream leaves the count. A spray that has both needs Burst(0) to
// become a pure stream.
Spray Spray::Burst(int count) const {
  return With(*this, [&](Spray& spray) { spray.Count = count; });
}
// The duration is the time between bursts, because the count is released anew in each loop.
Spray Spray::Every(float seconds, int count) const {
  Spray spray = Burst(count);
  spray.Duration = seconds;
  spray.Loops = true;
  return spray;
}
// Zero seconds means without end: the spray loops, and its duration of 1 is only the length of a
// loop. Stream(26, 3.5f) runs once for 3.5 seconds.
Spray Spray::Stream(float rate, float seconds) const {
  Spray spray = *this;
  spray.Rate = rate;
  spray.Loops = seconds == 0;
  spray.Duration = spray.Loops ? 1 : seconds;
  return spray;
}
Spray Spray::After(float seconds) const {
  return With(*this, [&](Spray& spray) { spray.Delay = seconds; });
}

Spray Spray::At(const Vector3& place) const {
  return With(*this, [&](Spray& spray) { spray.Place = place; });
}
Spray Spray::InBall(float radius) const { return Shaped(*this, Source::Ball, {radius, 0, 0}); }
Spray Spray::OnRing(float radius) const { return Shaped(*this, Source::Ring, {radius, 0, 0}); }
Spray Spray::InBox(const Vector3& size) const { return Shaped(*this, Source::Box, size); }
Spray Spray::Fountain(float degrees, float radius) const {
  return With(Shaped(*this, Source::Fountain, {radius, 0, 0}), [&](Spray& spray) { spray.Opening = degrees; });
}

// Scales only what has been set so far, so the order of a chain matters. Flying(-4,
// -1).Scaled(150) gives speeds from -600 to -150, while a box or place set afterwards is taken as
// it is. Times and rates do not change.
Spray Spray::Scaled(float factor) const {
  Spray spray = *this;
  for (Vector2* range : {&spray.Size, &spray.Speed}) *range = *range * factor;
  for (Vector3* length : {&spray.Pull, &spray.Extent, &spray.Place}) *length = *length * factor;
  return spray;
}
Spray Spray::Flying(float slowest, float fastest) const {
  return With(*this, [&](Spray& spray) { spray.Speed = {slowest, fastest}; });
}
Spray Spray::Living(float shortest, float longest) const {
  return With(*this, [&](Spray& spray) { spray.Lifetime = {shortest, longest}; });
}
Spray Spray::Faint(float alpha) const {
  return With(*this, [&](Spray& spray) { spray.Alpha = alpha; });
}
Spray Spray::Carried() const {
  return With(*this, [](Spray& spray) { spray.IsCarried = true; });
}

Figure Spray::Object(std::string name) const {
  std::string xml = "<ParticleSystem";
  auto say = [&](const char* field, const auto& value) { xml += fmt::format(R"( {}="{}")", field, value); };
  auto range = [&](const char* field, Vector2 value) { say(field, Short(value.x) + " " + Short(value.y)); };
  say("material", MaterialOf(Look, IsOnScreen));
  // Alpha must lie between 0 and 1 to fit two hex digits. 0.5 becomes 127, written as 7F.
  say("color", fmt::format("#{:06X}{:02X}", Color, static_cast<int>(Alpha * 255)));
  // A negative colour stands for none.
  if (OtherColor >= 0) say("otherColor", fmt::format("#{:06X}", OtherColor));
  say("loop", Loops);
  say("duration", Short(Duration));
  say("startDelay", Short(Delay));
  say("burst", Count);
  say("rate", Short(Rate));
  range("size", Size);
  range("lifetime", Lifetime);
  range("speed", Speed);
  range("startAngle", Angle);
  range("spin", Spin);
  say("pull", Short(Pull));
  say("drag", Short(Drag));
  say("shape", kShapes[static_cast<int>(From)]);
  // The object is turned by 90 degrees about x, so the box's height has to go into z. InBox({4,
  // 2.2f, 1}) is written as "4 1 2.2".
  say("shapeSize", Short(From == Source::Box ? Vector3(Extent.x, Extent.z, Extent.y) : Extent));
  say("coneAngle", Short(Opening));
  say("isLocal", IsCarried);
  // Lying flat takes precedence, so a stretch has no influence on the facing then.
  say("facing", LiesFlat ? "Ground" : Stretch > 0 ? "Stretched" : "Camera");
  say("stretch", Short(Stretch));
  if (!SizeOverLife.empty()) say("sizeOverLife", SizeOverLife);
  if (!AlphaOverLife.empty()) say("alphaOverLife", AlphaOverLife);
  // A particle system emits along its z axis, which has to point to the sky.
  Vector3 angles(From == Source::Ball ? 0 : -90, 0, 0);
  return {.Name = std::move(name), .Position = Place, .Rotation = angles, .Components = xml + "/>"};
}

Sprays operator+(Sprays first, const Sprays& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

Figure Group(std::string name, const Sprays& sprays) {
  Figure group{.Name = std::move(name)};
  // The number comes from the parts added before, so the names start at Particles1.
  for (const Spray& spray : sprays) group.Add(spray.Object(fmt::format("Particles{}", group.Parts.size() + 1)));
  return group;
}

Figure Passing(std::string name, const Sprays& sprays) {
  Figure effect = Group(std::move(name), sprays);
  // The effect lasts as long as its longest spray. There must be at least one, as the maximum of
  // an empty range is undefined.
  float length = std::ranges::max(sprays, {}, &Spray::Length).Length();
  effect.Components = fmt::format(R"(<SelfDestroy lifetime="{}"/>)", Short(length));
  return effect;
}

Sprays OnScreen(Sprays sprays) {
  for (Spray& spray : sprays) spray.IsOnScreen = true;
  return sprays;
}

}  // namespace standins::effects
