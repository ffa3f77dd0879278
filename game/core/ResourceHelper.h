#pragma once

#include "engine/scene/Resources.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

namespace engine {
class Animation;
class SceneObject;
class Texture;
}  // namespace engine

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

// Gets what the game shows out of the asset archives. (The beginning of it: so far it knows the archives that somebody
// has put in.)
namespace ResourceHelper {

void SetArchive(E_BUNDLE_TYPE type, int number, std::shared_ptr<engine::AssetSource> archive);

// An asset of an archive; nothing when it has none of that name. Number -1 is the archive without a number.
std::shared_ptr<engine::Asset> Load(E_BUNDLE_TYPE type, int number, std::string_view name, const std::type_info& kind);
template <class T>
std::shared_ptr<T> Load(E_BUNDLE_TYPE type, int number, std::string_view name) {
  return std::static_pointer_cast<T>(Load(type, number, name, typeid(T)));
}

// A new object from an archive's template, in its parent's place; nothing when there is no such template.
engine::SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, int number, std::string_view name, engine::SceneObject* parent);
engine::SceneObject* SpawnPrefab(E_BUNDLE_TYPE type, std::string_view name, engine::SceneObject* parent);
// The same later: the handler gets the object. Returns the load's number; 0 when the object was made at once, and then
// the handler is not called.
std::int64_t SpawnPrefabAsync(E_BUNDLE_TYPE type, int number, std::string_view name, engine::SceneObject* parent,
                              std::function<void(engine::SceneObject*)> loadHandler);

// The icon of an item, and one of the achievements.
std::shared_ptr<engine::Texture> GetItemIconTextureByName(std::string_view itemName);
std::shared_ptr<engine::Texture> GetAchievementTexture(std::string_view name);
// The icons of goods and of tickets, by their designs; and a factory's.
std::shared_ptr<engine::Texture> GetStuffIconTextureById(std::int32_t refID);
std::shared_ptr<engine::Texture> GetTicketIconTextureById(std::int32_t ticketRefID);
std::shared_ptr<engine::Texture> GetFactoryIconTextureByName(int number, std::string_view name);

// Gives an object the animation for being touched; nothing when it has no child "DRT".
engine::Animation* AddTouchAnim(engine::SceneObject* object, bool small);
engine::Animation* AddTouchIndoorAnim(engine::SceneObject* object);

}  // namespace ResourceHelper
