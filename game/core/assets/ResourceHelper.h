#pragma once

#include "engine/scene/Resources.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {
class Animation;
class Atlas;
class SceneObject;
class Template;
class Texture;
}  // namespace engine

class AssetBundleLoader;
enum class E_POOL_TYPE : std::int32_t;
enum class EquipmentSocket : std::int32_t;

// The kinds of asset archives.
enum class E_BUNDLE_TYPE : std::int32_t {
  GameData = 0,
  Animal = 1,
  CharacterAnimation = 6,
  CharacterFaceParts = 7,
  CharacterEquipment = 8,
  CharacterHairParts = 9,
  Scaffolding = 11,
  BuildingExterior = 12,
  Interior = 13,
  Factory = 15,
  FieldDeco = 16,
  Furniture = 17,
  World = 20,
  Prop = 21,
  FX = 22,
  SoundMusic = 23,
  UtilityObject = 24,
  GUITex = 25,
  GUITexFullscreen = 26,
  GUITexItem = 27,
  Max = 28
};

// Names of the types, as they are written in templates.
bool Parse(std::string_view name, E_BUNDLE_TYPE& type);
std::string_view ToString(E_BUNDLE_TYPE type);
// Returns the type and number of an archive from its file name: "prop_3.ttrs" is number 3 of Prop, "prop.ttrs" is
// number -1. The type is Max if this is not the name of an archive.
std::pair<E_BUNDLE_TYPE, int> RecognizeAssetBundleTypeAndNumber(std::string_view name);

// Loads assets from the archives, and keeps unused objects to use them again. The functions that create the town's
// objects are in pools/PooledObjects.h.
namespace ResourceHelper {

// Initialize() is called when a scene of the game begins, Uninitialize() when the game is unloaded.
void Initialize();
void Uninitialize();

// These call the AssetBundleLoader; see there.
AssetBundleLoader& GetAssetBundleLoader();
void SetAssetBundleUrls(std::vector<std::string> addresses);
bool IsFullAssetsLoaded();
int GetBundleNumber(E_BUNDLE_TYPE type, std::string_view name);
std::shared_ptr<engine::AssetRequest> LoadAsync(E_BUNDLE_TYPE type, int number, std::string_view name,
                                                const std::type_info& kind);
std::vector<std::shared_ptr<engine::Asset>> LoadAll(E_BUNDLE_TYPE type, std::string_view path,
                                                    const std::type_info& kind);
void UnloadAll(E_BUNDLE_TYPE type, int number, bool includeLoadedObjects);
// Uses another source instead of an archive, until this is called with nullptr.
void SetArchive(E_BUNDLE_TYPE type, int number, std::shared_ptr<engine::AssetSource> archive);

// Loads an asset from an archive. Returns nullptr if the archive has no asset of that name. Number -1 is the archive
// without a number.
std::shared_ptr<engine::Asset> Load(E_BUNDLE_TYPE type, int number, std::string_view name, const std::type_info& kind);
template <class T>
std::shared_ptr<T> Load(E_BUNDLE_TYPE type, int number, std::string_view name) {
  return std::static_pointer_cast<T>(Load(type, number, name, typeid(T)));
}

std::shared_ptr<engine::Template> LoadPrefab(E_BUNDLE_TYPE type, int number, std::string_view name);
// Returns the type of the archives that have the models for this socket.
E_BUNDLE_TYPE GetBundleTypeBySocket(EquipmentSocket socket);

// Creates an object from an archive's template, at the place of `parent`. Returns nullptr if there is no such template.
engine::SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, int number, std::string_view name, engine::SceneObject* parent);
engine::SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, std::string_view name, engine::SceneObject* parent);
// Creates an object and passes it to `loadHandler`, usually later. Returns the number of the load, or 0 if there is
// nothing to wait for.
std::int64_t SpawnPrefabAsync(E_BUNDLE_TYPE type, int number, std::string_view name, engine::SceneObject* parent,
                              std::function<void(engine::SceneObject*)> loadHandler);

// Returns the number under which the pool keeps objects made from a resource. It is 0 for an empty name, which means
// that the objects are not kept.
std::uint32_t GetResourceHash(std::string_view resName);
// Returns an unused object from the pool, or nullptr if there is none.
engine::SceneObject* LoadPool(E_POOL_TYPE poolType, std::uint32_t refID);
engine::SceneObject* LoadPool(E_POOL_TYPE poolType, std::string_view resName);
// Takes back an object that is no longer needed, usually into the pool.
void FreePool(E_POOL_TYPE poolType, std::uint32_t refID, engine::SceneObject* object);
void FreePool(E_POOL_TYPE poolType, std::string_view resName, engine::SceneObject* object);
// CompactObjectPool() destroys pooled objects that were not needed lately, or all of them. ScheduledCompactObjectPool()
// does so only for pools that are fairly full.
void CompactObjectPool(bool trashAll);
void ScheduledCompactObjectPool();
void StopObjectPooling();
bool IsObjectPoolingActive();
void PrintObjectPoolStats();

// Returns an atlas that came with the application.
std::shared_ptr<engine::Atlas> GetUIAtlas(std::string_view name);
// These return a picture of the interface by its name or number, or nullptr if there is none.
std::shared_ptr<engine::Texture> GetEmotionTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetEmotionSprite(std::string_view name);
std::shared_ptr<engine::Texture> GetActionButtonTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetMiscTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetQuestInfoTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetBingoIconTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetDwellerIconTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetNpcIconTexture(std::string_view name);
std::shared_ptr<engine::Texture> Get3DCharacterBGTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetAchievementTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetMissionCenterTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetPropStoreThemeTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetPropThemeIconTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetSkillTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetFactorySkillTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetFAQTexture(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetGuildRaceTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetSpriteTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetExcitingShotTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetMultiTownTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetEmblemFrameTexture(int frameRefID);
std::shared_ptr<engine::Texture> GetEmblemMaskTexture(int frameRefID);
std::shared_ptr<engine::Texture> GetEmblemPatternTexture(int patternRefID);
std::shared_ptr<engine::Texture> GetEmblemBadgeTexture(int patternRefID);
std::shared_ptr<engine::Texture> GetHairTexture(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetFaceTexture(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetFishIconTexture(std::string_view name);
std::shared_ptr<engine::Texture> GetPetIconTexture(std::string_view name);
// Returns a random picture for the loading screen and its number, which is also that of its tip. The number is 0 if
// there is no list of the pictures.
std::shared_ptr<engine::Texture> GetLoadingTipTexture(int& tipNumber);
// These return an icon, and log a warning if it is missing. GetItemIconTextureByName("") returns the icon of a ticket.
std::shared_ptr<engine::Texture> GetItemIconTextureByName(std::string_view itemName);
std::shared_ptr<engine::Texture> GetEventTicketTexture(std::string_view itemName, int number);
std::shared_ptr<engine::Texture> GetBuildingExteriorIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetPropIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetFieldDecoIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetFactoryIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetEquipmentIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetFurnitureIconTextureByName(int number, std::string_view name);
// Returns the icon that replaces missing ones.
std::shared_ptr<engine::Texture> GetMissingItemIconTexture();
// These return the icon of a design, or the icon for missing ones if there is no such design.
std::shared_ptr<engine::Texture> GetStuffIconTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetFieldDecoIconTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetFurnitureIconTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetEquipmentIconTextureById(std::int32_t refID);
// GetEquipmentIconTextureByIdNew() reads the icon from the archive of hair, faces or clothes.
std::shared_ptr<engine::Texture> GetEquipmentIconTextureByIdNew(std::int32_t refID);
std::shared_ptr<engine::Texture> GetSpecialtyTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetTicketIconTextureById(std::int32_t ticketRefID);
std::shared_ptr<engine::Texture> GetTicketIconTextureByTicketRef(const Kivra::Blueprint::Ticket& ticket);

// Requests that unused assets are freed: always if `forced` is true, otherwise only if the game uses much more memory
// than before. They are freed as soon as no load is running.
void UnloadUnusedAssets(bool forced);
bool HasPendingPurgeUnusedAssets();
void ContinueToPurgeUnusedAssets();

// Adds the animation that an object plays when it is touched. Returns nullptr if the object has no child "DRT".
engine::Animation* AddTouchAnim(engine::SceneObject* object, bool small);
engine::Animation* AddTouchIndoorAnim(engine::SceneObject* object);

}  // namespace ResourceHelper
