/*
 * Carries out named actions on lists of targets: it switches objects, particles and clips on or
 * off, sets material properties and sends messages. TraitPropAnimEvents sends a message named
 * after the action of its row, and the operation registered here under that name receives the
 * row's id. Each operation passes its own list to ForEachTarget(), which picks the entries to act
 * on. Between calls the components keep nothing but those lists.
 */
#include "game/world/play/events/TraitPropAnimEventActions.h"

#include "engine/animation/Animation.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"

// The names stand in the order of the enumerators, whose values have a gap: Color is 3, but
// TextureOffset is 9 and ShaderKeyword 10.
ENUM_NAMES(TraitPropAnimEventActionMaterialProperty::PropertyTypes, Bool, Float, Vector, Color, TextureOffset,
           ShaderKeyword)

namespace {

using ObjectAction = TraitPropAnimEventActionGameObject;
using ParticleAction = TraitPropAnimEventActionParticle;
using AnimationAction = TraitPropAnimEventActionAnimation;
using MaterialAction = TraitPropAnimEventActionMaterialProperty;
using MessageAction = TraitPropAnimEventActionMessage;

// Works for all five record types because each has members called `id` and `target`, although the
// type of `target` differs. A new record type needs the same two names to use this and
// ForEachTarget().
template <class Target>
void DeclareIdAndTarget(engine::DeclaresRecord<Target>& type) {
  type.Field("id", &Target::id);
  type.Field("target", &Target::target);
}

const engine::DeclaresRecord<ObjectAction::Target> declaredObjectTarget("Target",
                                                                        [](auto& type) { DeclareIdAndTarget(type); });
const engine::Declares<ObjectAction> declaredObjectAction("TraitPropAnimEventActionGameObject", [](auto& type) {
  type.Field("gameObjects", &ObjectAction::gameObjects);
  // The operation names in this file must equal the enumerator names of
  // TraitPropAnimEvents::EventAction, because that component sends the enumerator's name as the
  // message. Renaming one side alone breaks the link.
  type.Operation("GameObjectOn", &ObjectAction::GameObjectOn);
  type.Operation("GameObjectOff", &ObjectAction::GameObjectOff);
});

const engine::DeclaresRecord<ParticleAction::Particle> declaredParticleTarget("Particle", [](auto& type) {
  DeclareIdAndTarget(type);
});
const engine::Declares<ParticleAction> declaredParticleAction("TraitPropAnimEventActionParticle", [](auto& type) {
  type.Field("particles", &ParticleAction::particles);
  type.Operation("ParticleOn", &ParticleAction::ParticleOn);
  type.Operation("ParticleOff", &ParticleAction::ParticleOff);
});

const engine::DeclaresRecord<AnimationAction::Target> declaredAnimationTarget("Target", [](auto& type) {
  DeclareIdAndTarget(type);
  type.Field("clipName", &AnimationAction::Target::clipName);
});
const engine::Declares<AnimationAction> declaredAnimationAction("TraitPropAnimEventActionAnimation", [](auto& type) {
  type.Field("animations", &AnimationAction::animations);
  type.Operation("AnimationPlay", &AnimationAction::AnimationPlay);
  type.Operation("AnimationStop", &AnimationAction::AnimationStop);
});

const engine::DeclaresRecord<MaterialAction::Target> declaredMaterialTarget("Target", [](auto& type) {
  DeclareIdAndTarget(type);
  type.Field("propertyName", &MaterialAction::Target::propertyName);
  type.Field("propertyType", &MaterialAction::Target::propertyType);
  type.Field("boolValue", &MaterialAction::Target::boolValue);
  type.Field("floatValue", &MaterialAction::Target::floatValue);
  type.Field("vectorValue", &MaterialAction::Target::vectorValue);
  type.Field("colorValue", &MaterialAction::Target::colorValue);
});
const engine::Declares<MaterialAction> declaredMaterialAction(
    "TraitPropAnimEventActionMaterialProperty", [](auto& type) {
      type.Field("materialProperties", &MaterialAction::materialProperties);
      type.Operation("MaterialPropertySet", &MaterialAction::MaterialPropertySet);
    });

const engine::DeclaresRecord<MessageAction::Target> declaredMessageTarget("Target", [](auto& type) {
  DeclareIdAndTarget(type);
  type.Field("message", &MessageAction::Target::message);
  type.Field("value", &MessageAction::Target::value);
});
const engine::Declares<MessageAction> declaredMessageAction("TraitPropAnimEventActionMessage", [](auto& type) {
  type.Field("messages", &MessageAction::messages);
  type.Operation("MessageSend", &MessageAction::MessageSend);
});

// Scans the whole list in order, so several entries may share an id. With the ids a, b, a, a call
// for "a" acts on the first and the third. An entry without a target is skipped, and an id that
// matches nothing has no effect.
template <class Target>
void ForEachTarget(const std::vector<Target>& targets, const std::string& id, const auto& act) {
  for (const Target& entry : targets) {
    if (entry.id == id && entry.target) act(entry);
  }
}

// Uses only the value field that belongs to the entry's type; the other value fields are ignored.
// A type outside the listed cases, such as one from the gap in the enum, changes nothing.
void SetProperty(engine::Material& material, const MaterialAction::Target& entry) {
  const std::string& name = entry.propertyName;
  std::vector<float> vector = entry.vectorValue;
  // Pads the copy with zeros or cuts it, so that indices 0 to 3 exist below however many numbers
  // were entered: {0.5} becomes {0.5, 0, 0, 0}.
  vector.resize(4);
  switch (entry.propertyType) {
    case MaterialAction::PropertyTypes::Bool:
      // The flag is written as a number, 1 for true and 0 for false.
      return material.Set(name, entry.boolValue ? 1.f : 0.f);
    case MaterialAction::PropertyTypes::Float:
      return material.Set(name, entry.floatValue);
    case MaterialAction::PropertyTypes::Vector:
      return material.Set(name, engine::Material::Vector{vector[0], vector[1], vector[2], vector[3]});
    case MaterialAction::PropertyTypes::Color:
      return material.Set(name, entry.colorValue);
    case MaterialAction::PropertyTypes::TextureOffset:
      // Only the first two numbers count here.
      return material.SetTextureOffset(name, {vector[0], vector[1]});
    case MaterialAction::PropertyTypes::ShaderKeyword:
      // Here `propertyName` is the keyword itself, and `boolValue` decides whether it is switched
      // on or off.
      return entry.boolValue ? material.EnableKeyword(name) : material.DisableKeyword(name);
  }
}

}  // namespace

void TraitPropAnimEventActionGameObject::GameObjectOn(const std::string& id) {
  ForEachTarget(gameObjects, id, [](auto& entry) { entry.target->SetActive(true); });
}

void TraitPropAnimEventActionGameObject::GameObjectOff(const std::string& id) {
  ForEachTarget(gameObjects, id, [](auto& entry) { entry.target->SetActive(false); });
}

void TraitPropAnimEventActionParticle::ParticleOn(const std::string& id) {
  ForEachTarget(particles, id, [](auto& entry) { entry.target->Play(); });
}

void TraitPropAnimEventActionParticle::ParticleOff(const std::string& id) {
  ForEachTarget(particles, id, [](auto& entry) { entry.target->Stop(); });
}

void TraitPropAnimEventActionAnimation::AnimationPlay(const std::string& id) {
  ForEachTarget(animations, id, [](auto& entry) {
    entry.clipName.empty() ? entry.target->Play() : entry.target->Play(entry.clipName);
  });
}

void TraitPropAnimEventActionAnimation::AnimationStop(const std::string& id) {
  ForEachTarget(animations, id, [](auto& entry) {
    entry.clipName.empty() ? entry.target->Stop() : entry.target->Stop(entry.clipName);
  });
}

void TraitPropAnimEventActionMaterialProperty::MaterialPropertySet(const std::string& id) {
  ForEachTarget(materialProperties, id, [](auto& entry) {
    // A renderer may have no material, and its entry is then passed over while the remaining
    // entries are still handled.
    if (auto material = entry.target->Material()) SetProperty(*material, entry);
  });
}

void TraitPropAnimEventActionMessage::MessageSend(const std::string& id) {
  ForEachTarget(messages, id, [](auto& entry) {
    // An empty `value` is sent as an empty std::any, so the receiver can tell "no argument" from a
    // text. Otherwise the std::any holds a std::string, and that is the type to cast it to.
    entry.target->SendMessage(entry.message, entry.value.empty() ? std::any() : std::any(entry.value));
  });
}
