#pragma once

#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>
#include <string_view>

class EquipmentResource;

// Creates the objects of the town from the models in the asset archives, or takes them from the pool. The Destroy
// functions put them back into the pool. An object is placed at its parent. `number` is that of the archive, `refID`
// that of the design. The functions return nullptr if there is no such model.
//
// The asynchronous functions pass the object to the handler. If the object comes from the pool, this happens at once
// and they return 0. Otherwise it happens later, unless the parent or the handler's object has been destroyed by then,
// and they return a number with which AsyncLoaderManager can cancel the load.
namespace ResourceHelper {

using Object = engine::SceneObject*;
using Name = std::string_view;
using LoadHandler = GOAction<engine::SceneObject*>::Pointer;

Object CreatePrefabInstance(E_POOL_TYPE poolType, E_BUNDLE_TYPE bundleType, int bundleNumber, std::uint32_t refID,
                            Name resName, Object parent);
std::int64_t CreatePrefabInstanceAsync(E_POOL_TYPE poolType, E_BUNDLE_TYPE bundleType, int bundleNumber,
                                       std::uint32_t refID, Name resName, Object parent, LoadHandler loadHandler);

// The parts of which a character consists: the body without clothes, and the equipment on it.
Object CreateDefaultCharacterPart(int gender);
Object CreateCharacterPart(const EquipmentResource& equipmentResource, Name resName, Object parent);
std::int64_t CreateCharacterPartAsync(const EquipmentResource& equipmentResource, Name resName, Object parent,
                                      LoadHandler loadHandler);
void DestroyDefaultCharacterPart(int gender, Object object);
void DestroyCharacterPart(Name resName, Object object);

// Creates an animal without a parent. Returns nullptr for lemurs, which are created elsewhere.
Object CreateCreature(int number, Name resName);
void DestroyCreature(Name resName, Object object);

// Wild animals, fish and wild plants.
Object CreateAnimal(int number, std::int32_t refID, Name resName, Object parent);
std::int64_t CreateAnimalAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler);
void DestroyAnimal(std::int32_t refID, Object object);
Object CreateFish(int number, std::int32_t refID, Name resName, Object parent);
void DestroyFish(std::int32_t refID, Object object);
Object CreateWildObject(int number, Name resName, Object parent);
std::int64_t CreateWildObjectAsync(int number, Name resName, Object parent, LoadHandler loadHandler);
void DestroyWildObject(Name resName, Object object);
// Building sites, trees, fields with their crops, ranches and pet houses.
Object CreateSite(std::int32_t refID, Name resName, Object parent);
std::int64_t CreateSiteAsync(std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler);
void DestroySite(std::int32_t refID, Object object);
Object CreateTree(int number, std::int32_t refID, Name resName, Object parent);
std::int64_t CreateTreeAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler);
void DestroyTree(std::int32_t refID, Object object);
Object CreateFarm(std::int32_t refID, Name resName, Object parent);
void DestroyFarm(std::int32_t refID, Object object);
Object CreateCrop(int number, std::int32_t refID, Name resName, Object parent);
std::int64_t CreateCropAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler);
void DestroyCrop(std::int32_t refID, Object object);
Object CreateRanch(int number, std::int32_t refID, Name resName, Object parent);
void DestroyRanch(std::int32_t refID, Object object);
Object CreatePetHouse(int number, std::int32_t refID, Name resName, Object parent);
std::int64_t CreatePetHouseAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler);
void DestroyPetHouse(std::int32_t refID, Object object);
// Buildings, their rooms, and the scaffolding around a building until it is finished.
Object CreateFactory(int number, Name resName, Object parent);
std::int64_t CreateFactoryAsync(int number, Name resName, Object parent, LoadHandler loadHandler);
void DestroyFactory(Name resName, Object object);
Object CreateBuilding(int number, Name resName, Object parent);
std::int64_t CreateBuildingAsync(int number, Name resName, Object parent, LoadHandler loadHandler);
void DestroyBuilding(Name resName, Object object);
Object CreateInterior(int number, std::int32_t refID, Name resName, Object parent);
void DestroyInterior(std::int32_t refID, Object object);
Object CreateScaffolding(int number, std::int32_t refID, Name resName, Object parent);
std::int64_t CreateScaffoldingAsync(int number, std::int32_t refID, Name resName, Object parent,
                                    LoadHandler loadHandler);
void DestroyScaffolding(std::int32_t refID, Object object);
// Decorations. `poolID` is GetResourceHash() of the decoration's model.
Object CreateFloorTile(int number, std::int32_t refID, Name resName, Object parent);
Object CreateFieldDeco(int number, Name resName, Object parent);
std::int64_t CreateFieldDecoAsync(int number, Name resName, Object parent, LoadHandler loadHandler);
void DestroyFieldDeco(std::uint32_t poolID, Object object);
Object CreateFurniture(int number, std::int32_t refID, Name resName, Object parent);
void DestroyFurniture(std::int32_t refID, Object object);
// Things that lie in the town for the player to find.
Object CreateLetter(std::int32_t refID, Name resName, Object parent);
void DestroyLetter(std::int32_t refID, Object object);
Object CreatePackage(std::int32_t refID, Name resName, Object parent);
void DestroyPackage(std::int32_t refID, Object object);
Object CreatePosy(std::int32_t refID, Name resName, Object parent);
void DestroyPosy(std::int32_t refID, Object object);
Object CreateDailyGift(std::int32_t refID, Name resName, Object parent);
void DestroyDailyGift(std::int32_t refID, Object object);
Object CreateTreasureBox(std::int32_t refID, Name resName, Object parent);

}  // namespace ResourceHelper
