/*
 * Picks a controller to suit the type of the room data, keeps it in Ctrls under its ID and passes
 * calls on to it. Spawn() adds the entry and Despawn() or ClearAll() takes it out, after telling
 * the room to free its model.
 */
#include "game/world/rooms/InteriorManager.h"

#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/world/rooms/AquariumInteriorController.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "game/world/rooms/ShopInteriorController.h"

// Tries one cast after another and takes the first that fits. Null data fails every cast, so it
// ends in nullptr just like an unknown kind of room.
static std::shared_ptr<InteriorController> MakeRoomController(const std::shared_ptr<InteriorData>& data) {
  if (auto house = std::dynamic_pointer_cast<HouseInteriorData>(data)) {
    return std::make_shared<HouseInteriorController>(house);
  }
  if (auto shop = std::dynamic_pointer_cast<ShopInteriorData>(data)) {
    return std::make_shared<ShopInteriorController>(shop);
  }
  if (auto aquarium = std::dynamic_pointer_cast<AquariumInteriorData>(data)) {
    return std::make_shared<AquariumInteriorController>(aquarium);
  }
  auto beautyShop = std::dynamic_pointer_cast<BeautyShopInteriorData>(data);
  return beautyShop ? std::make_shared<BeautyShopInteriorController>(beautyShop) : nullptr;
}

std::shared_ptr<InteriorController> InteriorManager::Spawn(const std::shared_ptr<InteriorData>& data) {
  auto room = MakeRoomController(data);
  if (!room) return nullptr;
  // Added before Spawn(), so that code which runs while the room loads can already find it here.
  Ctrls.Add(room->ID(), room);
  room->Spawn();
  return room;
}

void InteriorManager::Despawn(InstanceID instanceId) {
  if (auto room = Ctrls.Find(instanceId)) room->Despawn();
  Ctrls.Remove(instanceId);
}

void InteriorManager::ClearAll() {
  // Despawn() is what destroys the model, so it has to run before the entries are dropped.
  for (const auto& [id, room] : Ctrls) room->Despawn();
  Ctrls.Clear();
}

engine::SceneObject* InteriorManager::FindObject(const InstanceID& interiorID) const {
  for (const auto& [id, room] : Ctrls) {
    // The first match decides, and its answer is still nullptr if that room has no model.
    if (id.Type() == interiorID.Type() && id.No() == interiorID.No()) return room->GetSceneObject();
  }
  return nullptr;
}

void InteriorManager::ApplyLuminance(float pointLightValue, float glowValue) {
  for (const auto& [id, room] : Ctrls) room->ApplyLuminance(pointLightValue, glowValue);
}

void InteriorManager::ApplyYardDiffuseColor(const engine::Color& diffuseColor) {
  for (const auto& [id, room] : Ctrls) room->ApplyYardDiffuseColor(diffuseColor);
}
