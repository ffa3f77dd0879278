/*
 * Finds assets by archive type, number and name, and loads them at once or in the background. A
 * lookup turns type and number into an index, takes the opened archive from `assetBundleRefs_` and
 * asks it for the name, which for some types and kinds gets its folder put in front. LoadAsset(),
 * LoadAssetAsync() and LoadAllAssets() do the work, while Load(), LoadAsync() and LoadAll() add a
 * log message when nothing comes back.
 */
#include "engine/platform/log/Log.h"
#include "engine/scene/Resources.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/AssetBundleRef.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

using engine::AssetSource;

namespace {

// Tells whether a maker for this asset type has the given kind. The map keeps only a view of
// `kind`, so callers must pass text that lives as long as the program, such as a literal.
bool IsKind(const std::type_info& assetType, std::string_view kind) {
  // Keeps the results, because each load of an asset checks one of the same few types.
  static std::map<std::pair<const std::type_info*, std::string_view>, bool> answers;
  auto [answer, isNew] = answers.try_emplace({&assetType, kind});
  // A new entry starts as false and stays so for the base type engine::Asset, so a request for it
  // never counts as a texture, template or material.
  if (isNew && assetType != typeid(engine::Asset)) {
    answer->second =
        std::ranges::any_of(engine::AssetMakers::Of(assetType), [&](auto* maker) { return maker->kind == kind; });
  }
  return answer->second;
}

// Numbers below 1 add no suffix: Furniture and "Chair" give "Furniture/Chair" with -1, but
// "Furniture_007/Chair" with 7, each after the root.
std::string InFolder(std::string_view root, E_BUNDLE_TYPE type, int number, std::string_view name) {
  if (number < 1) return fmt::format("{}{}/{}", root, ToString(type), name);
  return fmt::format("{}{}_{:03}/{}", root, ToString(type), number, name);
}

// Returns the name of an asset in its archive. Archives ignore extensions and letter case, and find an asset in any
// folder by its short name.
std::string GetAssetBundleResourceName(E_BUNDLE_TYPE type, int number, std::string_view name,
                                       const std::type_info& assetType) {
  using enum E_BUNDLE_TYPE;
  bool isInFolder = false;
  switch (type) {
    case GameData:
    case GUITex:
    case GUITexFullscreen:
      isInFolder = true;
      break;
    case Animal:
    case CharacterFaceParts:
    case CharacterEquipment:
    case CharacterHairParts:
    case BuildingExterior:
    case Interior:
    case Factory:
    case FieldDeco:
    case Furniture:
    case Prop:
      // Here only textures and names under "Animations/" get the full path. For Prop and number 2,
      // "Box" becomes "Assets/Abs/Prop_002/Box" as a texture but stays "Box" as a template.
      isInFolder = IsKind(assetType, "texture") || name.starts_with("Animations/");
      break;
    default:
      break;
  }
  return isInFolder ? InFolder("Assets/Abs/", type, number, name) : std::string(name);
}

// Returns the name of an asset among the application's own assets, for a build without archives.
std::string GetNonAssetBundleResourceName(E_BUNDLE_TYPE type, int number, std::string_view name,
                                          const std::type_info& assetType) {
  using enum E_BUNDLE_TYPE;
  static constexpr E_BUNDLE_TYPE kAlwaysInFolder[] = {GameData, SoundMusic, GUITex, GUITexFullscreen, GUITexItem};
  bool isInFolder = std::ranges::find(kAlwaysInFolder, type) != std::end(kAlwaysInFolder) ||
                    IsKind(assetType, "template") || IsKind(assetType, "material") || IsKind(assetType, "texture");
  // A type for which ToString() gives no name has no folder, so its assets keep their bare names.
  return isInFolder && !ToString(type).empty() ? InFolder("ABs/", type, number, name) : std::string(name);
}

}  // namespace

// Returns nullptr in three cases: the build uses no archives, there is no entry for this index, or
// the entry holds no archive.
std::shared_ptr<AssetSource> AssetBundleLoader::FindArchive(E_BUNDLE_TYPE type, int number) const {
  if (!GameConfig::Build::UseAssetBundle()) return nullptr;
  auto ref = assetBundleRefs_.Find(GetAssetBundleIndex(type, number));
  return ref ? ref->AssetBundle() : nullptr;
}

std::shared_ptr<AssetSource> AssetBundleLoader::NeedArchive(E_BUNDLE_TYPE type, int number,
                                                            std::string_view name) const {
  auto archive = FindArchive(type, number);
  // A build without archives expects none, so it gets nullptr without an error in the log.
  if (!archive && GameConfig::Build::UseAssetBundle()) {
    engine::LogError("No AssetBundle, BundleType:{} BundleNo:{} Name:{}", ToString(type), number, name);
  }
  return archive;
}

int AssetBundleLoader::GetBundleNumber(E_BUNDLE_TYPE type, std::string_view name) const {
  // Tries -1, 0, 1 and so on, and stops at the first number without an archive. The numbers must
  // therefore have no gap, or the archives after it are not searched.
  for (int number = -1; auto archive = FindArchive(type, number); number++) {
    if (archive->Contains(name)) return number;
  }
  return InvalidBundleNumber;
}

bool AssetBundleLoader::Contains(E_BUNDLE_TYPE type, int number, std::string_view name) const {
  auto archive = FindArchive(type, number);
  return archive && archive->Contains(name);
}

std::shared_ptr<engine::Asset> AssetBundleLoader::LoadAsset(E_BUNDLE_TYPE type, int number, std::string_view name,
                                                            const std::type_info& assetType) const {
  auto archive = NeedArchive(type, number, name);
  if (!archive) return nullptr;
  // An exception from the archive is logged and then looks like a missing asset to the caller, so
  // Load() adds its warning too.
  try {
    return archive->Load(assetType, GetAssetBundleResourceName(type, number, name, assetType));
  } catch (const std::exception&) {
    engine::LogException(name);
    return nullptr;
  }
}

std::shared_ptr<engine::Asset> AssetBundleLoader::Load(E_BUNDLE_TYPE type, int number, std::string_view name,
                                                       const std::type_info& assetType) const {
  auto asset = LoadAsset(type, number, name, assetType);
  if (!asset) engine::LogWarning("couldn't find asset : {} bundle#={}", name, number);
  return asset;
}

std::shared_ptr<engine::AssetRequest> AssetBundleLoader::LoadAssetAsync(E_BUNDLE_TYPE type, int number,
                                                                        std::string_view name,
                                                                        const std::type_info& assetType) const {
  // Without archives the name needs the other folder rules, because the application's own assets
  // lie under "ABs/".
  if (!GameConfig::Build::UseAssetBundle()) {
    return engine::Resources::Local().LoadAsync(assetType,
                                                GetNonAssetBundleResourceName(type, number, name, assetType));
  }
  auto archive = NeedArchive(type, number, name);
  if (!archive) return nullptr;
  return archive->LoadAsync(assetType, GetAssetBundleResourceName(type, number, name, assetType));
}

std::shared_ptr<engine::AssetRequest> AssetBundleLoader::LoadAsync(E_BUNDLE_TYPE type, int number,
                                                                   std::string_view name,
                                                                   const std::type_info& assetType) const {
  // A request only means that loading has begun. It can still end without an asset, which this
  // check does not see.
  auto request = LoadAssetAsync(type, number, name, assetType);
  if (!request) engine::LogWarning("couldn't find asset : {} bundle#={}", name, number);
  return request;
}

std::vector<std::shared_ptr<engine::Asset>> AssetBundleLoader::LoadAllAssets(E_BUNDLE_TYPE type, std::string_view path,
                                                                             const std::type_info& assetType) const {
  auto archive = FindArchive(type, -1);
  if (!archive) return {};
  try {
    // Searches only the archive without a number. World and "Trees" give the folder
    // "Assets/Abs/World/Trees/".
    return archive->LoadAll(assetType, InFolder("Assets/Abs/", type, -1, path) + "/");
  } catch (const std::exception&) {
    engine::LogException(path);
    return {};
  }
}

std::vector<std::shared_ptr<engine::Asset>> AssetBundleLoader::LoadAll(E_BUNDLE_TYPE type, std::string_view path,
                                                                       const std::type_info& assetType) const {
  auto assets = LoadAllAssets(type, path, assetType);
  if (assets.empty()) engine::LogError("couldn't find asset : {}", path);
  return assets;
}

void AssetBundleLoader::UnloadAll(E_BUNDLE_TYPE type, int number, bool includeLoadedObjects) {
  // FindArchive() returns an archive only if the entry exists, so the second search with the same
  // index can be dereferenced. If nothing is open, this does nothing.
  if (FindArchive(type, number)) assetBundleRefs_.Find(GetAssetBundleIndex(type, number))->Unload(includeLoadedObjects);
}
