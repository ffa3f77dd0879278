#pragma once

#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>
#include <string_view>

class EquipmentResource;

// Makes what stands and lives in the town out of the models in the asset archives, or takes one that was put aside
// before; Destroy puts it aside again. An object comes into its parent's place. Nothing comes back when there is no
// such model. The number is that of the archive, the refID that of the design.
//
// The asynchronous forms give the object to the handler: at once, returning 0, when one was put aside; else later,
// unless the parent or the handler's object is gone by then. What they return can be cancelled at the
// AsyncLoaderManager.
namespace ResourceHelper {

using Object = engine::SceneObject*;
using Name = std::string_view;
using LoadHandler = GOAction<engine::SceneObject*>::Pointer;

Object CreatePrefabInstance(E_POOL_TYPE poolType, E_BUNDLE_TYPE bundleType, int bundleNumber, std::uint32_t refID,
                            Name resName, Object parent);
std::int64_t CreatePrefabInstanceAsync(E_POOL_TYPE poolType, E_BUNDLE_TYPE bundleType, int bundleNumber,
                                       std::uint32_t refID, Name resName, Object parent, LoadHandler loadHandler);

// The parts of which characters are put together: a naked body, and what it wears.
Object CreateDefaultCharacterPart(int gender);
Object CreateCharacterPart(const EquipmentResource& equipmentResource, Name resName, Object parent);
std::int64_t CreateCharacterPartAsync(const EquipmentResource& equipmentResource, Name resName, Object parent,
                                      LoadHandler loadHandler);
void DestroyDefaultCharacterPart(int gender, Object object);
void DestroyCharacterPart(Name resName, Object object);

// Without a place yet. Lemurs are made elsewhere.
Object CreateCreature(int number, Name resName);
void DestroyCreature(Name resName, Object object);

// Wild animals, fish and what grows wild.
Object CreateAnimal(int number, std::int32_t refID, Name resName, Object parent);
std::int64_t CreateAnimalAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler);
void DestroyAnimal(std::int32_t refID, Object object);
Object CreateFish(int number, std::int32_t refID, Name resName, Object parent);
void DestroyFish(std::int32_t refID, Object object);
Object CreateWildObject(int number, Name resName, Object parent);
std::int64_t CreateWildObjectAsync(int number, Name resName, Object parent, LoadHandler loadHandler);
void DestroyWildObject(Name resName, Object object);
// Sites to build on, trees, fields with their crops, ranches and houses for pets.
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
// Buildings and their rooms, and what stands around a building until it is finished.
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
// Decorations. Who puts one aside gives the number under which it is kept: GetResourceHash of its model.
Object CreateFloorTile(int number, std::int32_t refID, Name resName, Object parent);
Object CreateFieldDeco(int number, Name resName, Object parent);
std::int64_t CreateFieldDecoAsync(int number, Name resName, Object parent, LoadHandler loadHandler);
void DestroyFieldDeco(std::uint32_t poolID, Object object);
Object CreateFurniture(int number, std::int32_t refID, Name resName, Object parent);
void DestroyFurniture(std::int32_t refID, Object object);
// What lies about in the town to be found.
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
