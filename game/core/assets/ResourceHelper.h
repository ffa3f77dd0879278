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

// As templates write them.
bool Parse(std::string_view name, E_BUNDLE_TYPE& type);
std::string_view ToString(E_BUNDLE_TYPE type);
// Takes an archive's file name apart: "prop_3.ttrs" is number 3 of Prop, "prop.ttrs" is number -1. Type Max when it is
// the name of no archive.
std::pair<E_BUNDLE_TYPE, int> RecognizeAssetBundleTypeAndNumber(std::string_view name);

// Gets what the game shows out of the asset archives, and keeps objects that were used once for the next time. What
// stands in the town is made by the operations in pools/PooledObjects.h.
namespace ResourceHelper {

// The game's scenes begin, and end.
void Initialize();
void Uninitialize();

// The asset archives; see there.
AssetBundleLoader& GetAssetBundleLoader();
void SetAssetBundleUrls(std::vector<std::string> addresses);
bool IsFullAssetsLoaded();
int GetBundleNumber(E_BUNDLE_TYPE type, std::string_view name);
std::shared_ptr<engine::AssetRequest> LoadAsync(E_BUNDLE_TYPE type, int number, std::string_view name,
                                                const std::type_info& kind);
std::vector<std::shared_ptr<engine::Asset>> LoadAll(E_BUNDLE_TYPE type, std::string_view path,
                                                    const std::type_info& kind);
void UnloadAll(E_BUNDLE_TYPE type, int number, bool includeLoadedObjects);
// Another source in the place of an archive, until it is replaced by nothing.
void SetArchive(E_BUNDLE_TYPE type, int number, std::shared_ptr<engine::AssetSource> archive);

// An asset of an archive; nothing when it has none of that name. Number -1 is the archive without a number.
std::shared_ptr<engine::Asset> Load(E_BUNDLE_TYPE type, int number, std::string_view name, const std::type_info& kind);
template <class T>
std::shared_ptr<T> Load(E_BUNDLE_TYPE type, int number, std::string_view name) {
  return std::static_pointer_cast<T>(Load(type, number, name, typeid(T)));
}

std::shared_ptr<engine::Template> LoadPrefab(E_BUNDLE_TYPE type, int number, std::string_view name);
// Where the models of what is worn there are.
E_BUNDLE_TYPE GetBundleTypeBySocket(EquipmentSocket socket);

// A new object from an archive's template, in its parent's place; nothing when there is no such template.
engine::SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, int number, std::string_view name, engine::SceneObject* parent);
engine::SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, std::string_view name, engine::SceneObject* parent);
// The same later: the handler gets the object. Returns the load's number; 0 when the object was made at once, and then
// the handler has it already.
std::int64_t SpawnPrefabAsync(E_BUNDLE_TYPE type, int number, std::string_view name, engine::SceneObject* parent,
                              std::function<void(engine::SceneObject*)> loadHandler);

// The number under which objects made from a resource are kept. 0, that of no name, means that they are not kept.
std::uint32_t GetResourceHash(std::string_view resName);
// An object that was put aside, or nothing.
engine::SceneObject* LoadPool(E_POOL_TYPE poolType, std::uint32_t refID);
engine::SceneObject* LoadPool(E_POOL_TYPE poolType, std::string_view resName);
// Puts an object aside, or destroys it.
void FreePool(E_POOL_TYPE poolType, std::uint32_t refID, engine::SceneObject* object);
void FreePool(E_POOL_TYPE poolType, std::string_view resName, engine::SceneObject* object);
// Lets go of the objects that nobody has wanted lately, or of all; the scheduled one only where there are many.
void CompactObjectPool(bool trashAll);
void ScheduledCompactObjectPool();
void StopObjectPooling();
bool IsObjectPoolingActive();
void PrintObjectPoolStats();

// One of the application's own atlases.
std::shared_ptr<engine::Atlas> GetUIAtlas(std::string_view name);
// Pictures of the interface, by their names or numbers; nothing when there is none.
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
// One of the pictures that are shown while a place is loaded, and its number, which its tip has, too. Number 0 when
// there is no list of them.
std::shared_ptr<engine::Texture> GetLoadingTipTexture(int& tipNumber);
// Icons, whose absence stands in the log. An item without a name has the icon of a ticket.
std::shared_ptr<engine::Texture> GetItemIconTextureByName(std::string_view itemName);
std::shared_ptr<engine::Texture> GetEventTicketTexture(std::string_view itemName, int number);
std::shared_ptr<engine::Texture> GetBuildingExteriorIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetPropIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetFieldDecoIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetFactoryIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetEquipmentIconTextureByName(int number, std::string_view name);
std::shared_ptr<engine::Texture> GetFurnitureIconTextureByName(int number, std::string_view name);
// Stands in for an icon that is missing.
std::shared_ptr<engine::Texture> GetMissingItemIconTexture();
// The icons of things, by their designs; the stand-in when there is no such design.
std::shared_ptr<engine::Texture> GetStuffIconTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetFieldDecoIconTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetFurnitureIconTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetEquipmentIconTextureById(std::int32_t refID);
// The same from the archive of hair, faces or clothes to which the piece belongs.
std::shared_ptr<engine::Texture> GetEquipmentIconTextureByIdNew(std::int32_t refID);
std::shared_ptr<engine::Texture> GetSpecialtyTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetTicketIconTextureById(std::int32_t ticketRefID);
std::shared_ptr<engine::Texture> GetTicketIconTextureByTicketRef(const Kivra::Blueprint::Ticket& ticket);

// Asks for what nobody uses any more to be forgotten: at once, or only when the memory has grown enough. It is done as
// soon as no load is under way.
void UnloadUnusedAssets(bool forced);
bool HasPendingPurgeUnusedAssets();
void ContinueToPurgeUnusedAssets();

// Gives an object the animation for being touched; nothing when it has no child "DRT".
engine::Animation* AddTouchAnim(engine::SceneObject* object, bool small);
engine::Animation* AddTouchIndoorAnim(engine::SceneObject* object);

}  // namespace ResourceHelper
