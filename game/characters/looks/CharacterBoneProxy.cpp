/*
 * Keeps a map from bone names to the bones of one skeleton and hangs the parts of a character on
 * it. Init() has to come first, as it sets RootBone and fills the map. For a part with bones of
 * its own, ReplaceBones() then puts copies into the skeleton and the map, and ShareBones() points
 * the part's meshes to the bones by name. In the other order, the meshes would be bound to bones
 * that are about to be replaced.
 */
#include "game/characters/looks/CharacterBoneProxy.h"

#include "engine/animation/Animation.h"
#include "engine/animation/SpringBones.h"
#include "engine/platform/log/Log.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/CharacterSpringTest.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/scene/SkinnedMeshBones.h"
#include "game/world/helpers/GOHelper.h"

using engine::SceneObject;

static const engine::DeclaresRecord<ReplaceBones::BoneData> declaredBoneData("BoneData", [](auto& d) {
  d.Field("bone", &ReplaceBones::BoneData::bone);
  d.Field("parent", &ReplaceBones::BoneData::parent);
});

static const engine::Declares<ReplaceBones> declaredReplaceBones("ReplaceBones", [](auto& d) {
  d.Field("bones", &ReplaceBones::bones);
});

static const engine::Declares<CharacterBoneProxy> declaredCharacterBoneProxy("CharacterBoneProxy", [](auto& d) {
  d.Operation("OnReady", &CharacterBoneProxy::OnReady);
  d.Operation("OnSpray", &CharacterBoneProxy::OnSpray);
  d.Operation("OnReturn", &CharacterBoneProxy::OnReturn);
});

void CharacterBoneProxy::Init(SceneObject* rootBone) {
  RootBone = rootBone;
  allBones.clear();
  Index(*rootBone);
}

void CharacterBoneProxy::Index(SceneObject& bone) {
  const std::string& name = bone.Name();
  if (name.ends_with("Spine1")) {
    CharacterHelper::AddBoxCollider(bone, {-0.2f, 0, 0}, {150, 70, 70});
  } else if (name.ends_with("LeftHand_root")) {
    socketAccs[EquipmentSocket::LeftHand] = &bone;
  } else if (name.ends_with("RightHand_root")) {
    socketAccs[EquipmentSocket::RightHand] = &bone;
  }
  // The first bone of a name stays in the map, and a second one is only reported.
  if (FindBone(name)) {
    engine::LogError("Bone nodes with the same name!");
  } else {
    allBones[name] = &bone;
  }
  for (SceneObject* child : bone.Children()) {
    // An inactive child is left out with everything below it.
    if (child->IsActiveSelf()) Index(*child);
  }
}

SceneObject* CharacterBoneProxy::FindBone(const std::string& name) const { return GetOrNull(allBones, name).Get(); }

void CharacterBoneProxy::ReplaceBones(SceneObject& part, Bones& grafted) {
  auto* own = part.GetComponentInChildren<::ReplaceBones>(true);
  if (!own) return;
  for (const auto& [name, parentName] : own->bones) {
    // Goes at once, because Index() below takes the copy only if the name is free.
    if (SceneObject* old = GOHelper::FindChild(RootBone.Get(), name)) old->DestroyNow();
    // Is looked up anew for each entry, so a parent may itself be a copy from an earlier entry,
    // which then has to come first in the list.
    SceneObject* parent = GOHelper::FindChild(RootBone.Get(), parentName);
    SceneObject* original = GOHelper::FindChild(own->object, name);
    if (!original || !parent) continue;
    SceneObject* bone = SceneObject::Instantiate(*original, parent);
    bone->SetName(name);
    Index(*bone);
    grafted.push_back(bone);
  }
  for (auto* springs : RootBone->GetComponentsInChildren<engine::SpringManager>(true)) springs->FindBones();
  if (auto* springTest = RootBone->GetComponent<CharacterSpringTest>()) springTest->CollectSprings();
}

void CharacterBoneProxy::ShareBones(SceneObject& part) {
  for (auto* mesh : part.GetComponentsInChildren<engine::SkinnedMeshRenderer>(true)) {
    if (auto* names = mesh->GetComponent<SkinnedMeshBones>()) Bind(*mesh, *names);
  }
  // The skeleton keeps its pose while no camera sees any of the parts, which are beside it in the scene, not below it.
  if (auto* animation = RootBone->GetComponent<engine::Animation>()) {
    animation->SetCulling(engine::Animation::Culling::BasedOnRenderers, RootBone->Parent());
  }
}

void CharacterBoneProxy::Bind(engine::SkinnedMeshRenderer& mesh, const SkinnedMeshBones& names) const {
  mesh.rootBone = FindBone(names.rootBone);
  mesh.bones.clear();
  for (const std::string& name : names.bones) {
    // Skin weights refer to bones by index, so a missing bone keeps its place as nullptr: with the
    // names A, B and C and no B, the list is A, nullptr, C.
    if (!mesh.bones.emplace_back(FindBone(name))) engine::LogWarning("Cannot found bone: {} @{}", name, object->Name());
  }
  if (!mesh.rootBone) engine::LogWarning("rootBone is null: {}", object->Name());
}

SceneObject* CharacterBoneProxy::GetSocketAcc(EquipmentSocket socket) const {
  return GetOrNull(socketAccs, socket).Get();
}

SceneObject* CharacterBoneProxy::GetHips() const { return object->Find("Hips"); }

void CharacterBoneProxy::TellTools(const char* operation) const {
  for (auto& [socket, hand] : socketAccs) {
    // The message goes to the whole tree below the hand, because the tool's component may be at
    // some depth.
    if (hand) GOHelper::ForeachRecursively(hand.Get(), [&](SceneObject* held) { held->SendMessage(operation); });
  }
}
