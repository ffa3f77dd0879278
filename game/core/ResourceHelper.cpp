/*
 * Keeps asset archives in a table under their kind and number, and makes objects out of what they
 * hold. SetArchive fills the table, Load searches it, and both forms of SpawnPrefab build on Load,
 * so an archive has to be registered before anything can be made from it. A missing archive, asset
 * or template travels up to the caller as a null pointer. The touch animations take another way:
 * their clips come from the engine's resources, not from the table.
 */
#include "game/core/ResourceHelper.h"

#include "engine/animation/Animation.h"
#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/foundation/TransformExtensions.h"

#include <map>

using engine::SceneObject;

bool Parse(std::string_view name, E_BUNDLE_TYPE& type) {
  using enum E_BUNDLE_TYPE;
  static constexpr std::pair<std::string_view, E_BUNDLE_TYPE> kNames[] = {
      {"GameData", GameData},
      {"Animal", Animal},
      {"CharacterAnimation", CharacterAnimation},
      {"CharacterFaceParts", CharacterFaceParts},
      {"CharacterEquipment", CharacterEquipment},
      {"CharacterHairParts", CharacterHairParts},
      {"Scaffolding", Scaffolding},
      {"BuildingExterior", BuildingExterior},
      {"Interior", Interior},
      {"Factory", Factory},
      {"FieldDeco", FieldDeco},
      {"Furniture", Furniture},
      {"World", World},
      {"Prop", Prop},
      {"FX", FX},
      {"SoundMusic", SoundMusic},
      {"UtilityObject", UtilityObject},
      {"GUITex", GUITex},
      {"GUITexFullscreen", GUITexFullscreen},
      {"GUITexItem", GUITexItem},
  };
  auto found = std::ranges::find(kNames, name, [](auto& entry) { return entry.first; });
  // The comparison is exact, so "animal" is not found although "Animal" is. `type` is written only
  // on a hit and otherwise keeps the caller's value.
  if (found == std::end(kNames)) return false;
  type = found->second;
  return true;
}

namespace ResourceHelper {
namespace {

// The number is part of the key: {Furniture, -1} and {Furniture, 3} are separate entries, and a
// search for one does not fall back on the other. The table shares the ownership of the archives.
std::map<std::pair<E_BUNDLE_TYPE, int>, std::shared_ptr<engine::AssetSource>> archives;

// All variants store their clip under the same name. The first clip that an object gets therefore
// stays, and a later call with another resource finds the state and loads nothing.
engine::Animation* AddTouchClip(SceneObject* object, std::string_view resource) {
  const std::string kClip = "SelectTarget_Focus";
  SceneObject* visual = object->Find("DRT");
  if (!visual) return nullptr;
  auto* animation = visual->GetComponent<engine::Animation>();
  if (!animation) {
    animation = visual->AddComponent<engine::Animation>();
    // Applies only to the component made here; an existing one keeps its own setting.
    animation->playAutomatically = false;
  }
  if (!animation->State(kClip)) {
    // If the clip cannot be loaded, the component is returned all the same, so a result other than
    // null does not prove that the clip is there.
    if (auto clip = engine::Resources::Load<engine::AnimationClip>(resource)) animation->AddClip(clip, kClip);
  }
  return animation;
}

}  // namespace

void SetArchive(E_BUNDLE_TYPE type, int number, std::shared_ptr<engine::AssetSource> archive) {
  // Replaces an archive that already has this key. A null archive stays as an entry, which Load
  // treats like a missing one.
  archives[{type, number}] = std::move(archive);
}

std::shared_ptr<engine::Asset> Load(E_BUNDLE_TYPE type, int number, std::string_view name, const std::type_info& kind) {
  auto found = archives.find({type, number});
  if (found != archives.end() && found->second) return found->second->Load(kind, name);
  engine::Pending("ResourceHelper.Load");
  return nullptr;
}

SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, int number, std::string_view name, SceneObject* parent) {
  auto prefab = Load<engine::Template>(type, number, name);
  if (!prefab) return nullptr;
  SceneObject* made = SceneObject::Instantiate(prefab->Root(), parent);
  TransformExtensions::ResetLocal(made);
  return made;
}

SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, std::string_view name, SceneObject* parent) {
  return SpawnPrefab(type, -1, name, parent);
}

std::int64_t SpawnPrefabAsync(E_BUNDLE_TYPE type, int number, std::string_view name, SceneObject* parent,
                              std::function<void(SceneObject*)>) {
  engine::Pending("ResourceHelper.SpawnPrefabAsync");
  SpawnPrefab(type, number, name, parent);
  return 0;
}

engine::Animation* AddTouchAnim(SceneObject* object, bool small) {
  return AddTouchClip(object, small ? "Animations/SelectTarget_FocusSmall" : "Animations/SelectTarget_Focus");
}
engine::Animation* AddTouchIndoorAnim(SceneObject* object) {
  return AddTouchClip(object, "Animations/SelectTarget_FocusIndoor");
}

}  // namespace ResourceHelper

std::shared_ptr<engine::Texture> ResourceHelper::GetItemIconTextureByName(std::string_view) {
  engine::Pending("ResourceHelper.GetItemIconTextureByName");
  return nullptr;
}

std::shared_ptr<engine::Texture> ResourceHelper::GetAchievementTexture(std::string_view) {
  engine::Pending("ResourceHelper.GetAchievementTexture");
  return nullptr;
}

std::shared_ptr<engine::Texture> ResourceHelper::GetStuffIconTextureById(std::int32_t) {
  engine::Pending("ResourceHelper.GetStuffIconTextureById");
  return nullptr;
}

std::shared_ptr<engine::Texture> ResourceHelper::GetTicketIconTextureById(std::int32_t) {
  engine::Pending("ResourceHelper.GetTicketIconTextureById");
  return nullptr;
}

std::shared_ptr<engine::Texture> ResourceHelper::GetFactoryIconTextureByName(int, std::string_view) {
  engine::Pending("ResourceHelper.GetFactoryIconTextureByName");
  return nullptr;
}
