/*
 * Creates the objects of the town, from a pool if it holds a matching one and otherwise as a copy
 * of a prefab. Apart from CreateCreature(), each Create function chooses a pool, a bundle and a
 * pool number and passes them to CreatePrefabInstance() or its asynchronous twin. The Destroy
 * functions hand the object to FreePool(). Both sides have to agree on the pool and the number, or
 * the object is not found again or comes back as something else. The number is a reference ID, a
 * gender or the hash of the resource name.
 */
#include "game/core/pools/PooledObjects.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/pools/ObjectPoolManager.h"
#include "game/data/log/EventLogNames.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/services/log/EventLogManager.h"
#include "schema/design/Clothing.h"

using engine::SceneObject;

namespace ResourceHelper {
namespace {

using Pool = E_POOL_TYPE;
using Bundle = E_BUNDLE_TYPE;

Object Copy(const engine::Template& prefab, Name name) {
  Object made = SceneObject::Instantiate(prefab.Root());
  made->SetName(std::string(name));
  return made;
}

// The parent is set before the reset, so that the reset applies relative to the new parent. With a
// null parent, the object gets none.
Object Place(Object object, Object parent) {
  object->SetParent(parent, false);
  TransformExtensions::ResetLocal(object);
  return object;
}

std::uint32_t Hash(Name name) { return GetResourceHash(name); }
// The cast keeps different numbers apart, even negative ones: -1 becomes 4294967295.
std::uint32_t Id(std::int32_t refID) { return static_cast<std::uint32_t>(refID); }

}  // namespace

// If the pool has an object, the bundle and the name are not used, so within a pool one `refID`
// has to stand for one resource. A failed load is logged and gives nullptr, which the functions
// below pass on.
Object CreatePrefabInstance(Pool poolType, Bundle bundleType, int bundleNumber, std::uint32_t refID, Name resName,
                            Object parent) {
  if (Object pooled = LoadPool(poolType, refID)) return Place(pooled, parent);
  auto prefab = LoadPrefab(bundleType, bundleNumber, resName);
  if (prefab) return Place(Copy(*prefab, resName), parent);
  engine::LogError("Can't create object : {}, {}, {}", ToString(bundleType), bundleNumber, resName);
  return nullptr;
}

// A pooled object reaches the handler before this function returns, and the result is then 0.
// Otherwise the result is what the loader returns, and the handler gets its object from the `make`
// callback. A handler therefore cannot count on the caller having the result already.
std::int64_t CreatePrefabInstanceAsync(Pool poolType, Bundle bundleType, int bundleNumber, std::uint32_t refID,
                                       Name resName, Object parent, LoadHandler loadHandler) {
  if (Object pooled = LoadPool(poolType, refID)) {
    loadHandler->Do(Place(pooled, parent));
    return 0;
  }
  // The name is copied into a string, because the callbacks can outlive the caller's text.
  auto load = [=, name = std::string(resName)] {
    return LoadAsync(bundleType, bundleNumber, name, typeid(engine::Template));
  };
  // The callback holds a reference instead of the pointer, so that it notices if the parent was
  // destroyed during the load. A null parent fails the same test, so a fresh copy is delivered
  // only below an existing parent.
  engine::Ref<SceneObject> place = parent;
  auto make = [=, name = std::string(resName)](std::int64_t, const std::shared_ptr<engine::Asset>& prefab) {
    if (!place || !loadHandler->target) return;  // the object is no longer needed
    EventLogManager::Instance().SetSceneData(EventKeys::ResourceName, name);
    loadHandler->Do(Place(Copy(static_cast<const engine::Template&>(*prefab), name), place.Get()));
  };
  return AsyncLoaderManager::Instance().Load(load, make);
}

// The gender serves only as the pool number here, since the resource name is the same for each
// value. These numbers lie in the same pool as the name hashes of the other parts.
Object CreateDefaultCharacterPart(int gender) {
  return CreatePrefabInstance(Pool::CharacterPart, Bundle::CharacterEquipment, -1, Id(gender), "+Character", nullptr);
}
// `EquipmentRef` has to be set even if the pool has the part, because the bundle number is read
// before the lookup. The pool number comes from the name alone, so two items with the same
// resource share a slot.
Object CreateCharacterPart(const EquipmentResource& equipmentResource, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::CharacterPart, GetBundleTypeBySocket(equipmentResource.Socket),
                              equipmentResource.EquipmentRef->BundleNumber(), Hash(resName), resName, parent);
}
std::int64_t CreateCharacterPartAsync(const EquipmentResource& equipmentResource, Name resName, Object parent,
                                      LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::CharacterPart, GetBundleTypeBySocket(equipmentResource.Socket),
                                   equipmentResource.EquipmentRef->BundleNumber(), Hash(resName), resName, parent,
                                   std::move(loadHandler));
}
void DestroyDefaultCharacterPart(int gender, Object object) { FreePool(Pool::CharacterPart, Id(gender), object); }
void DestroyCharacterPart(Name resName, Object object) { FreePool(Pool::CharacterPart, Hash(resName), object); }

// Names that contain "lemur" give nullptr before the pool or a bundle is asked. Place() is not
// called and there is no parent parameter, so the caller has to set the parent and the position. A
// missing prefab is not logged here.
Object CreateCreature(int number, Name resName) {
  if (resName.find("lemur") != Name::npos) return nullptr;
  if (Object pooled = LoadPool(Pool::Creature, resName)) return pooled;
  auto prefab = LoadPrefab(Bundle::Animal, number, resName);
  return prefab ? Copy(*prefab, resName) : nullptr;
}
void DestroyCreature(Name resName, Object object) { FreePool(Pool::Creature, Hash(resName), object); }

// Animals are filed under their `refID`, so two designs with the same resource name still use
// separate slots.
Object CreateAnimal(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Animal, Bundle::Animal, number, Id(refID), resName, parent);
}
std::int64_t CreateAnimalAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Animal, Bundle::Animal, number, Id(refID), resName, parent,
                                   std::move(loadHandler));
}
void DestroyAnimal(std::int32_t refID, Object object) { FreePool(Pool::Animal, Id(refID), object); }

Object CreateFish(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Fish, Bundle::Animal, number, Id(refID), resName, parent);
}
void DestroyFish(std::int32_t refID, Object object) { FreePool(Pool::Fish, Id(refID), object); }

Object CreateWildObject(int number, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::WildObject, Bundle::Prop, number, Hash(resName), resName, parent);
}
std::int64_t CreateWildObjectAsync(int number, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::WildObject, Bundle::Prop, number, Hash(resName), resName, parent,
                                   std::move(loadHandler));
}
void DestroyWildObject(Name resName, Object object) { FreePool(Pool::WildObject, Hash(resName), object); }

Object CreateSite(std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Site, Bundle::Prop, -1, Id(refID), resName, parent);
}
std::int64_t CreateSiteAsync(std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Site, Bundle::Prop, -1, Id(refID), resName, parent, std::move(loadHandler));
}
void DestroySite(std::int32_t refID, Object object) { FreePool(Pool::Site, Id(refID), object); }

// A slot of the Tree pool holds one object, so of two trees of the same design that are free at
// once, only one can be kept.
Object CreateTree(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Tree, Bundle::Prop, number, Id(refID), resName, parent);
}
std::int64_t CreateTreeAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Tree, Bundle::Prop, number, Id(refID), resName, parent,
                                   std::move(loadHandler));
}
void DestroyTree(std::int32_t refID, Object object) { FreePool(Pool::Tree, Id(refID), object); }

// A slot of the Farm pool holds up to 16 objects, so that many fields of one design can wait for
// reuse.
Object CreateFarm(std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Farm, Bundle::Prop, -1, Id(refID), resName, parent);
}
void DestroyFarm(std::int32_t refID, Object object) { FreePool(Pool::Farm, Id(refID), object); }

Object CreateCrop(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Crop, Bundle::Prop, number, Id(refID), resName, parent);
}
std::int64_t CreateCropAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Crop, Bundle::Prop, number, Id(refID), resName, parent,
                                   std::move(loadHandler));
}
void DestroyCrop(std::int32_t refID, Object object) { FreePool(Pool::Crop, Id(refID), object); }

Object CreateRanch(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Ranch, Bundle::Prop, number, Id(refID), resName, parent);
}
void DestroyRanch(std::int32_t refID, Object object) { FreePool(Pool::Ranch, Id(refID), object); }

// Pet houses share the Prop pool with several other kinds. Those that are filed under a `refID`
// use one range of numbers, so a `refID` must not stand for two of these kinds. Otherwise a
// request for a pet house could return a piece of furniture.
Object CreatePetHouse(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::Prop, number, Id(refID), resName, parent);
}
std::int64_t CreatePetHouseAsync(int number, std::int32_t refID, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Prop, Bundle::Prop, number, Id(refID), resName, parent,
                                   std::move(loadHandler));
}
void DestroyPetHouse(std::int32_t refID, Object object) { FreePool(Pool::Prop, Id(refID), object); }

Object CreateFactory(int number, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Factory, Bundle::Factory, number, Hash(resName), resName, parent);
}
std::int64_t CreateFactoryAsync(int number, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Factory, Bundle::Factory, number, Hash(resName), resName, parent,
                                   std::move(loadHandler));
}
void DestroyFactory(Name resName, Object object) { FreePool(Pool::Factory, Hash(resName), object); }

Object CreateBuilding(int number, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Building, Bundle::BuildingExterior, number, Hash(resName), resName, parent);
}
std::int64_t CreateBuildingAsync(int number, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Building, Bundle::BuildingExterior, number, Hash(resName), resName, parent,
                                   std::move(loadHandler));
}
void DestroyBuilding(Name resName, Object object) { FreePool(Pool::Building, Hash(resName), object); }

Object CreateInterior(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Interior, Bundle::Interior, number, Id(refID), resName, parent);
}
void DestroyInterior(std::int32_t refID, Object object) { FreePool(Pool::Interior, Id(refID), object); }

Object CreateScaffolding(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::Scaffolding, number, Id(refID), resName, parent);
}
std::int64_t CreateScaffoldingAsync(int number, std::int32_t refID, Name resName, Object parent,
                                    LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Prop, Bundle::Scaffolding, number, Id(refID), resName, parent,
                                   std::move(loadHandler));
}
void DestroyScaffolding(std::int32_t refID, Object object) { FreePool(Pool::Prop, Id(refID), object); }

// A tile is found again only if it is freed into the FloorTile pool under the same `refID`. The
// Prop pool would be wrong, although other objects from the FieldDeco bundles go there.
Object CreateFloorTile(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::FloorTile, Bundle::FieldDeco, number, Id(refID), resName, parent);
}

Object CreateFieldDeco(int number, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::FieldDeco, number, Hash(resName), resName, parent);
}
std::int64_t CreateFieldDecoAsync(int number, Name resName, Object parent, LoadHandler loadHandler) {
  return CreatePrefabInstanceAsync(Pool::Prop, Bundle::FieldDeco, number, Hash(resName), resName, parent,
                                   std::move(loadHandler));
}
// The caller passes the finished pool number. For an object from CreateFieldDeco(), that is the
// hash of its resource name.
void DestroyFieldDeco(std::uint32_t poolID, Object object) { FreePool(Pool::Prop, poolID, object); }

Object CreateFurniture(int number, std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::Furniture, number, Id(refID), resName, parent);
}
void DestroyFurniture(std::int32_t refID, Object object) { FreePool(Pool::Prop, Id(refID), object); }

// Letters, and the packages, posies, daily gifts and treasure boxes below, use the same pool and
// bundle number 0, so only `refID` and `resName` tell them apart.
Object CreateLetter(std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::Prop, 0, Id(refID), resName, parent);
}
void DestroyLetter(std::int32_t refID, Object object) { FreePool(Pool::Prop, Id(refID), object); }

Object CreatePackage(std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::Prop, 0, Id(refID), resName, parent);
}
void DestroyPackage(std::int32_t refID, Object object) { FreePool(Pool::Prop, Id(refID), object); }

Object CreatePosy(std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::Prop, 0, Id(refID), resName, parent);
}
void DestroyPosy(std::int32_t refID, Object object) { FreePool(Pool::Prop, Id(refID), object); }

Object CreateDailyGift(std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::Prop, 0, Id(refID), resName, parent);
}
void DestroyDailyGift(std::int32_t refID, Object object) { FreePool(Pool::Prop, Id(refID), object); }

// To be found here again, a treasure box has to go back to the Prop pool under its `refID`.
Object CreateTreasureBox(std::int32_t refID, Name resName, Object parent) {
  return CreatePrefabInstance(Pool::Prop, Bundle::Prop, 0, Id(refID), resName, parent);
}

}  // namespace ResourceHelper
