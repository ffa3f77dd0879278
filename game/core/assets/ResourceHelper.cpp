/*
 * Gives the game one entry to its archives: it converts between archive types and names, loads
 * assets and places prefabs in the scene. Load() and LoadAsync() look first in `archives`, which
 * SetArchive() fills, and then ask AssetBundleLoader, while the other lookups go straight to the
 * loader. SpawnPrefab() loads and places at once. SpawnPrefabAsync() goes through
 * AsyncLoaderManager and places the object when the asset is handed over.
 */
#include "game/core/assets/ResourceHelper.h"

#include "engine/animation/Animation.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/AssetBundleRef.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/log/EventLogNames.h"
#include "game/design/EquipmentSocket.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/services/log/EventLogManager.h"

#include <algorithm>
#include <charconv>
#include <map>

using engine::SceneObject;

namespace {

// Sorted by the numbers of the types.
constexpr std::pair<std::string_view, E_BUNDLE_TYPE> kNames[] = {
    {"GameData", E_BUNDLE_TYPE::GameData},
    {"Animal", E_BUNDLE_TYPE::Animal},
    {"CharacterAnimation", E_BUNDLE_TYPE::CharacterAnimation},
    {"CharacterFaceParts", E_BUNDLE_TYPE::CharacterFaceParts},
    {"CharacterEquipment", E_BUNDLE_TYPE::CharacterEquipment},
    {"CharacterHairParts", E_BUNDLE_TYPE::CharacterHairParts},
    {"Scaffolding", E_BUNDLE_TYPE::Scaffolding},
    {"BuildingExterior", E_BUNDLE_TYPE::BuildingExterior},
    {"Interior", E_BUNDLE_TYPE::Interior},
    {"Factory", E_BUNDLE_TYPE::Factory},
    {"FieldDeco", E_BUNDLE_TYPE::FieldDeco},
    {"Furniture", E_BUNDLE_TYPE::Furniture},
    {"World", E_BUNDLE_TYPE::World},
    {"Prop", E_BUNDLE_TYPE::Prop},
    {"FX", E_BUNDLE_TYPE::FX},
    {"SoundMusic", E_BUNDLE_TYPE::SoundMusic},
    {"UtilityObject", E_BUNDLE_TYPE::UtilityObject},
    {"GUITex", E_BUNDLE_TYPE::GUITex},
    {"GUITexFullscreen", E_BUNDLE_TYPE::GUITexFullscreen},
    {"GUITexItem", E_BUNDLE_TYPE::GUITexItem},
};

// With a higher number, the index of an archive would belong to the next type.
constexpr int kMaxNumber = 999;

// Lowers only `name`, so `text` must already be in lower case: "prop_012" starts with "Prop", but
// "PROP_012" does not.
bool StartsWithLowered(std::string_view text, std::string_view name) {
  return text.size() >= name.size() && std::ranges::equal(text.substr(0, name.size()), name, {}, {}, [](char letter) {
           return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
         });
}

}  // namespace

// Needs the exact name, including letter case, and leaves `type` unchanged if it is unknown.
bool Parse(std::string_view name, E_BUNDLE_TYPE& type) {
  auto found = std::ranges::find(kNames, name, [](auto& entry) { return entry.first; });
  if (found == std::end(kNames)) return false;
  type = found->second;
  return true;
}

// Returns an empty text for a type outside the table, such as Max. GetNonAssetBundleResourceName()
// relies on this to leave out the folder.
std::string_view ToString(E_BUNDLE_TYPE type) {
  auto found = std::ranges::find(kNames, type, [](auto& entry) { return entry.second; });
  return found == std::end(kNames) ? std::string_view() : found->first;
}

// Splits the file name of an archive. With the extension added, "prop_012" gives {Prop, 12} and
// "prop" gives {Prop, -1}. A name that fits no type gives {Max, -1}.
std::pair<E_BUNDLE_TYPE, int> RecognizeAssetBundleTypeAndNumber(std::string_view name) {
  for (auto& [typeName, type] : kNames) {
    // A matching start is not enough, so the loop goes on when the rest does not fit: "guitexitem"
    // also starts with "guitex", but only GUITexItem leaves just the extension.
    if (!StartsWithLowered(name, typeName)) continue;
    std::string_view rest = name.substr(typeName.size());
    // Compares only the length, so callers must pass names that end with the extension.
    if (rest.size() == kArchiveExtension.size()) return {type, -1};
    // There must be room for the underscore and at least one digit before the extension.
    if (rest.size() < kArchiveExtension.size() + 2 || rest[0] != '_') continue;
    std::string_view digits = rest.substr(1, rest.size() - 1 - kArchiveExtension.size());
    int number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // The digits must be read to their end, so "prop_1x" is refused, and so is "prop_1000".
    if (error == std::errc() && end == digits.data() + digits.size() && number <= kMaxNumber) return {type, number};
  }
  return {E_BUNDLE_TYPE::Max, -1};
}

namespace ResourceHelper {
namespace {

// An archive in here goes before the loader's one of the same type and number, and gets the
// asset's name without any folder. A null entry counts as none, so SetArchive() with nullptr gives
// the loader its turn again.
std::map<std::pair<E_BUNDLE_TYPE, int>, std::shared_ptr<engine::AssetSource>> archives;

SceneObject* Spawn(const engine::Template& prefab, SceneObject* parent) {
  SceneObject* made = SceneObject::Instantiate(prefab.Root(), parent);
  TransformExtensions::ResetLocal(made);
  return made;
}

// Returns nullptr if the object has no "DRT" part. All variants share one clip name, so an object
// keeps the clip that it got first, and a later call with another resource does not replace it. If
// the clip cannot be loaded, the animation is returned without it.
engine::Animation* AddTouchClip(SceneObject* object, std::string_view resource) {
  const std::string kClip = "SelectTarget_Focus";
  SceneObject* visual = object->Find("DRT");
  if (!visual) return nullptr;
  auto* animation = visual->GetComponent<engine::Animation>();
  if (!animation) animation = visual->AddComponent<engine::Animation>();
  animation->playAutomatically = false;
  if (!animation->State(kClip)) {
    if (auto clip = engine::Resources::Load<engine::AnimationClip>(resource)) animation->AddClip(clip, kClip);
  }
  return animation;
}

}  // namespace

AssetBundleLoader& GetAssetBundleLoader() { return AssetBundleLoader::Instance(); }
void SetAssetBundleUrls(std::vector<std::string> addresses) {
  GetAssetBundleLoader().SetAssetBundleUrls(std::move(addresses));
}
bool IsFullAssetsLoaded() { return GetAssetBundleLoader().IsFullAssetsLoaded(); }
int GetBundleNumber(E_BUNDLE_TYPE type, std::string_view name) {
  return GetAssetBundleLoader().GetBundleNumber(type, name);
}
std::shared_ptr<engine::AssetRequest> LoadAsync(E_BUNDLE_TYPE type, int number, std::string_view name,
                                                const std::type_info& kind) {
  auto found = archives.find({type, number});
  if (found != archives.end() && found->second) return found->second->LoadAsync(kind, name);
  return GetAssetBundleLoader().LoadAsync(type, number, name, kind);
}
std::vector<std::shared_ptr<engine::Asset>> LoadAll(E_BUNDLE_TYPE type, std::string_view path,
                                                    const std::type_info& kind) {
  return GetAssetBundleLoader().LoadAll(type, path, kind);
}
void UnloadAll(E_BUNDLE_TYPE type, int number, bool includeLoadedObjects) {
  GetAssetBundleLoader().UnloadAll(type, number, includeLoadedObjects);
}

void SetArchive(E_BUNDLE_TYPE type, int number, std::shared_ptr<engine::AssetSource> archive) {
  archives[{type, number}] = std::move(archive);
}

std::shared_ptr<engine::Asset> Load(E_BUNDLE_TYPE type, int number, std::string_view name, const std::type_info& kind) {
  auto found = archives.find({type, number});
  if (found != archives.end() && found->second) return found->second->Load(kind, name);
  auto& loader = AssetBundleLoader::Instance();
  // Logs no error before the start-up has opened the archives.
  if (loader.AssetBundleRefs().Count() == 0) return nullptr;
  return loader.Load(type, number, name, kind);
}

std::shared_ptr<engine::Template> LoadPrefab(E_BUNDLE_TYPE type, int number, std::string_view name) {
  return Load<engine::Template>(type, number, name);
}

E_BUNDLE_TYPE GetBundleTypeBySocket(EquipmentSocket socket) {
  if (socket == EquipmentSocket::Hair) return E_BUNDLE_TYPE::CharacterHairParts;
  if (socket == EquipmentSocket::Face) return E_BUNDLE_TYPE::CharacterFaceParts;
  return E_BUNDLE_TYPE::CharacterEquipment;
}

SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, int number, std::string_view name, SceneObject* parent) {
  auto prefab = LoadPrefab(type, number, name);
  return prefab ? Spawn(*prefab, parent) : nullptr;
}

SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, std::string_view name, SceneObject* parent) {
  return SpawnPrefab(type, -1, name, parent);
}

std::int64_t SpawnPrefabAsync(E_BUNDLE_TYPE type, int number, std::string_view name, SceneObject* parent,
                              std::function<void(SceneObject*)> loadHandler) {
  // Without asynchronous loading `loadHandler` runs before this returns, and the result is 0
  // whether or not the prefab was found.
  if (!GameConfig::IsSupportedAsyncLoading()) {
    SceneObject* made = SpawnPrefab(type, number, name, parent);
    if (made && loadHandler) loadHandler(made);
    return 0;
  }
  // Copies the name, because the action may wait in the queue until a later frame, when the
  // caller's text may be gone.
  auto load = [type, number, name = std::string(name)] {
    return LoadAsync(type, number, name, typeid(engine::Template));
  };
  engine::Ref<SceneObject> place = parent;
  // An empty `place` could also mean that no parent was given, so this remembers the difference.
  bool hasParent = parent != nullptr;
  auto spawn = [=, name = std::string(name)](std::int64_t, const std::shared_ptr<engine::Asset>& prefab) {
    if (hasParent && !place) return;  // the parent was destroyed meanwhile
    EventLogManager::Instance().SetSceneData(EventKeys::ResourceName, name);
    // The cast relies on the load above having asked for engine::Template. The asset is not null,
    // because AsyncLoaderManager only logs a warning in that case.
    SceneObject* made = Spawn(static_cast<const engine::Template&>(*prefab), place.Get());
    if (loadHandler) loadHandler(made);
  };
  // The result can be given to CancelAsyncOperation(). `loadHandler` is not called if the prefab
  // is missing or the parent is gone.
  return AsyncLoaderManager::Instance().Load(load, spawn);
}

engine::Animation* AddTouchAnim(SceneObject* object, bool small) {
  return AddTouchClip(object, small ? "Animations/SelectTarget_FocusSmall" : "Animations/SelectTarget_Focus");
}
engine::Animation* AddTouchIndoorAnim(SceneObject* object) {
  return AddTouchClip(object, "Animations/SelectTarget_FocusIndoor");
}

}  // namespace ResourceHelper
