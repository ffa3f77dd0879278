/*
 * Builds a dressed figure on a skeleton of its own. SetData() collects parts in `datas` without
 * touching the scene; Load() creates the skeleton once, fills empty slots with default parts, and
 * then makes a model for each entry that has a prefab. CharacterBoneProxy, created together with
 * the skeleton, finds the parent for each model and ties its bones to the skeleton. `partChilds`
 * remembers what was spawned, so UnLoad() can destroy it while skeleton and `datas` stay. Call
 * UnLoad() before a second Load(), or the old models stay on the figure.
 */
#include "game/characters/looks/EquipParts.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/CharacterBoneProxy.h"
#include "game/characters/looks/CharacterFace.h"
#include "game/characters/looks/PartRules.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"

#include <algorithm>

using engine::SceneObject;

static const engine::DeclaresRecord<EquipPartData> declaredEquipPartData("EquipPartData", [](auto& d) {
  d.Field("socket", &EquipPartData::socket);
  d.Field("prefab", &EquipPartData::prefab);
  d.Field("rarity", &EquipPartData::rarity);
});

static const engine::Declares<EquipParts> declaredEquipParts("EquipParts", [](auto& d) {
  d.Field("prefabBone", &EquipParts::prefabBone);
  d.Field("datas", &EquipParts::datas);
  d.Field("partParent", &EquipParts::partParent);
  d.Field("linkedHairType", &EquipParts::linkedHairType);
  d.Field("hairColorRefID", &EquipParts::hairColorRefID);
  d.Field("skinColorRefID", &EquipParts::skinColorRefID);
  d.Field("faceBundleNumber", &EquipParts::faceBundleNumber);
  d.Field("gender", &EquipParts::gender);
  d.Field("clothGrade", &EquipParts::clothGrade);
  d.Field("rarity", &EquipParts::rarity);
  d.Field("guiLayer", &EquipParts::guiLayer);
  d.Field("loadOnStart", &EquipParts::loadOnStart);
});

void EquipParts::Start() {
  if (loadOnStart) Load();
}

// An entry is replaced even when the new prefab failed to load: it still occupies its slots, so
// Load() adds no default there and the part stays invisible. A new entry without a prefab is
// dropped instead, which leaves the slot free for a default part.
void EquipParts::SetData(const Kivra::Blueprint::Equipment& equipment) {
  EquipmentSocket socket = EquipmentExtensionMethods::GetSocket(equipment);
  auto prefab = ResourceHelper::LoadPrefab(ResourceHelper::GetBundleTypeBySocket(socket), equipment.BundleNumber(),
                                           equipment.Name());
  EquipPartData part{socket, prefab, equipment.Rarity()};
  if (auto held = std::ranges::find(datas, socket, &EquipPartData::socket); held != datas.end()) {
    *held = part;
  } else if (prefab) {
    datas.push_back(part);
  }
}

void EquipParts::Load() {
  if (!boneParent && prefabBone) {
    boneParent = SceneObject::Instantiate(prefabBone->Root(), partParent ? partParent.Get() : object);
    boneParent->SetName("BONES");
    boneParent->SetLocalPosition({});
    boneParent->SetLocalRotation({});
    characterBoneProxy = GOHelper::GetOrAddComponent<CharacterBoneProxy>(boneParent.Get());
    characterBoneProxy->Init(boneParent.Get());
  }
  // Forgets the references without destroying the objects.
  partChilds.clear();
  // Slots are compared by overlap, so a part whose socket combines UpperBody and LowerBody keeps
  // both default pieces away. The defaults go into `datas` and stay there for later calls.
  for (EquipmentSocket slot : PartRules::kDefaultSlots) {
    if (std::ranges::any_of(datas, [slot](auto& part) { return Overlaps(part.socket, slot); })) continue;
    if (auto plain = PartRules::FindEquipment(PartRules::DefaultPartID(slot, gender))) SetData(*plain);
  }
  // ChangeEquipment() and the set effect use characterBoneProxy unchecked, and it exists only once
  // the skeleton does.
  if (!boneParent) return;
  for (const EquipPartData& part : datas) ChangeEquipment(part);
  LoadClothGradeEffect();
  // Comes last, so that the walk through the tree also reaches the parts made above.
  if (guiLayer) GOHelper::ForeachRecursively(object, GOHelper::SetAs3DGUIObject);
}

void EquipParts::ChangeEquipment(const EquipPartData& part) {
  if (!part.prefab) return;
  SceneObject* hand = characterBoneProxy->GetSocketAcc(part.socket);
  SceneObject* model = SceneObject::Instantiate(part.prefab->Root(), hand ? hand : object);
  TransformExtensions::ResetLocal(model);
  // The model has to be in the list before ReplaceBones() receives that list.
  partChilds.push_back(model);
  characterBoneProxy->ReplaceBones(*model, partChilds);
  characterBoneProxy->ShareBones(*model);
  PartRules::Tint(*model, part.socket, hairColorRefID, skinColorRefID);
  // The model is its own holder here. Fit() has to follow ResetLocal(), which would wipe out its
  // offset.
  PartRules::Fit(*model, *model, part.socket);
  if (part.socket == EquipmentSocket::Hair) CharacterHelper::SetLinkedHairType(model, linkedHairType);
  if (part.socket == EquipmentSocket::Face) {
    GOHelper::GetOrAddComponent<CharacterFace>(object)->SetFacePart(*model, faceBundleNumber,
                                                                    part.prefab->Root().Name());
  }
}

// Adds up slots, not parts: one that counts for two slots adds 2. The sum must be exactly 8, so 7
// gives no effect. The effect joins partChilds, and so UnLoad() removes it with the clothes.
void EquipParts::LoadClothGradeEffect() {
  int slots = 0;
  for (const EquipPartData& part : datas) {
    if (part.rarity == PartRules::kSetRarity) slots += EquipmentExtensionMethods::GetThisPartsSocketCount(part.socket);
  }
  if (slots != PartRules::kSetSize) return;
  if (SceneObject* effect = PartRules::SpawnSetEffect(characterBoneProxy->GetHips())) partChilds.push_back(effect);
}

// Destroys the parts at once, because a portrait may be taken in this frame.
void EquipParts::UnLoad() {
  for (auto& part : partChilds) {
    if (part) part->DestroyNow();
  }
}
