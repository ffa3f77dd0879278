// Functions that colour the models of parts, and add colliders to bones and characters.

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/CharacterAvoidance.h"
#include "game/characters/looks/PartMarks.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ColorExtensions.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "schema/design/Avatar.h"

namespace CharacterHelper {
namespace {

// Renderers without a material are left out, so callers can use each entry unchecked.
std::vector<std::shared_ptr<engine::Material>> OwnMaterialsOf(const SceneObject& part) {
  std::vector<std::shared_ptr<engine::Material>> materials;
  for (auto* renderer : part.GetComponentsInChildren<engine::Renderer>(true)) {
    if (auto material = renderer->Material()) materials.push_back(material);
  }
  return materials;
}

// A row may lack a colour. The default Color is then written, so the material does not keep an
// earlier tint.
engine::Color TintOf(const std::shared_ptr<Kivra::Color>& color) {
  return color ? ToEngineRGB(*color) : engine::Color();
}

// Reuses a collider of this type if the bone has one, so a second call changes its measures
// instead of stacking another.
template <class Collider>
Collider* MakeTouchable(SceneObject& bone) {
  bone.SetLayer(LayerDef::touchable);
  return GOHelper::GetOrAddComponent<Collider>(&bone);
}

// The body then follows its object's transform, and forces and gravity do not move it.
void MakeKinematic(SceneObject& object) {
  auto* body = GOHelper::GetOrAddComponent<engine::RigidBody>(&object);
  body->isKinematic = true;
  body->useGravity = false;
}

}  // namespace

// An ID of 0 or one without a row leaves the materials as they are. Hair uses the same "_SkinTint"
// property as skin, so if both colours are applied to one model, the later call decides the tint.
void SetHairColor(SceneObject* part, std::int32_t refID) {
  auto row = part && refID != 0 ? Designs().HairColor->Item(refID) : nullptr;
  if (!row) return;
  for (auto& material : OwnMaterialsOf(*part)) material->Set("_SkinTint", TintOf(row->ColorR()));
}

void SetSkinColor(SceneObject* part, std::int32_t refID) {
  auto row = part && refID != 0 ? Designs().SkinColor->Item(refID) : nullptr;
  if (!row) return;
  for (auto& material : OwnMaterialsOf(*part)) {
    material->Set("_SkinTint", TintOf(row->BaseColor()));
    material->Set("_RimColor", TintOf(row->RimColor()));
    material->Set("_RimPower", row->RimPower());
  }
}

// Any value but 0 hides the marked pieces, for example 1 and 2 alike. 0 shows them again, so the
// call also works when a hat has been taken off.
void SetLinkedHairType(SceneObject* part, std::int32_t linkedHairType) {
  if (!part) return;
  for (auto* piece : part->GetComponentsInChildren<CharacterLinkedHairType>(true)) {
    piece->object->SetActive(linkedHairType == 0);
  }
}

void AddBoxCollider(SceneObject& bone, const engine::Vector3& center, const engine::Vector3& size) {
  auto* box = MakeTouchable<engine::BoxCollider>(bone);
  box->SetCenter(center);
  box->SetSize(size);
}

// Unlike the box and the capsule, the sphere also gives its bone a kinematic body.
void AddSphereCollider(SceneObject& bone, const engine::Vector3& center, float radius) {
  auto* sphere = MakeTouchable<engine::SphereCollider>(bone);
  sphere->SetCenter(center);
  sphere->SetRadius(radius);
  MakeKinematic(bone);
}

void AddCapsuleCollider(SceneObject& bone, float radius, float height, int direction) {
  auto* capsule = MakeTouchable<engine::CapsuleCollider>(bone);
  capsule->SetRadius(radius);
  capsule->SetHeight(height);
  capsule->SetDirection(direction);
}

// The trigger sits on a child object because a layer belongs to a whole object: the character
// keeps its own layer. The child is looked up by name first, so repeated calls reuse it. As a
// trigger it reports overlaps but pushes nothing away.
void AddAvoidanceCollider(SceneObject& character) {
  SceneObject* trigger = character.Find("ACollider");
  if (!trigger) trigger = SceneObject::New("ACollider", &character);
  trigger->SetLayer(LayerDef::characterAvoidance);
  auto* capsule = GOHelper::GetOrAddComponent<engine::CapsuleCollider>(trigger);
  capsule->isTrigger = true;
  capsule->SetHeight(0.5f);
  capsule->SetRadius(0.2f);
  capsule->SetCenter({0, 0.5f, 0});
  MakeKinematic(*trigger);
  GOHelper::GetOrAddComponent<CharacterAvoidance>(trigger);
}

}  // namespace CharacterHelper
